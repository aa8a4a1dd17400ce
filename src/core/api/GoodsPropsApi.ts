/*
 * Reads and saves self-defined properties and lists shipping spaces. The list and the data types
 * come from userDataOps, while loading and saving one property belong to goodsPropOps, so a change
 * to the property's shape may concern both contracts.
 */
import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { goodsPropOps } from '@client/contract/goodsProps';
import { userDataOps } from '@client/contract/userData';

/** Properties that an account set defines itself, and named storage locations. */
@singleton()
export class GoodsPropsApi {
  fetchCustomPropDataTypes = sender(userDataOps.customPropDataTypes);
  fetchCustomPropList = sender(userDataOps.customProps);
  fetchCustomPropDetail = sender(goodsPropOps.loadCustomProp);
  saveCustomProp = sender(goodsPropOps.saveCustomProp);
  fetchShippingSpaceList = sender(goodsPropOps.shippingSpaces);
}
