import { injectable } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { orderNeedOps } from '@client/contract/purchaseOrders';

/** The form that orders from a provider what sale orders still need. */
@injectable()
export class PurchaseFromSalesApi {
  fetchPurchaseBillByOrderForm = sender(orderNeedOps.load);
  savePurchaseBillByOrderForm = sender(orderNeedOps.save);
}
