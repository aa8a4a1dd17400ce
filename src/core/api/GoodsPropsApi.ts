import { singleton } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import { goodsPropOps } from '@client/contract/goodsProps';
import type { ParamsOf } from '@client/contract/operation';
import { userDataOps } from '@client/contract/userData';

/** Properties that an account set defines itself, and named storage locations. */
@singleton()
export class GoodsPropsApi {
  fetchCustomPropDataTypes(params: ParamsOf<typeof userDataOps.customPropDataTypes>) {
    return send(userDataOps.customPropDataTypes, params);
  }
  fetchCustomPropList(params: ParamsOf<typeof userDataOps.customProps>) {
    return send(userDataOps.customProps, params);
  }
  fetchCustomPropDetail(params: ParamsOf<typeof goodsPropOps.loadCustomProp>) {
    return send(goodsPropOps.loadCustomProp, params);
  }
  saveCustomProp(params: ParamsOf<typeof goodsPropOps.saveCustomProp>) {
    return send(goodsPropOps.saveCustomProp, params);
  }
  fetchShippingSpaceList(params: ParamsOf<typeof goodsPropOps.shippingSpaces>) {
    return send(goodsPropOps.shippingSpaces, params);
  }
}
