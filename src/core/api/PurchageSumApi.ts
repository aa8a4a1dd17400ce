/*
 * Groups purchases by provider, code, class or brand, and purchase orders by style, provider or
 * shop. Returns by provider and the detail of orders have members of their own. Each member sends
 * its own operation and leaves filters to the caller.
 */
import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { purchaseSumOps } from '@client/contract/purchaseSums';

/** Summaries of purchases and purchase orders. */
@singleton()
export class PurchageSumApi {
  readonly fetchPurchageSumByProviderData = sender(purchaseSumOps.byProvider);
  readonly fetchPurchageSumByProviderReturnData = sender(purchaseSumOps.returnsByProvider);
  readonly fetchPurchaseOrderByStyleData = sender(purchaseSumOps.ordersByStyle);
  readonly fetchPurchageSumByCode = sender(purchaseSumOps.byCode);
  readonly fetchPurchageSumByClass = sender(purchaseSumOps.byClass);
  readonly fetchPurchageSumByBrand = sender(purchaseSumOps.byBrand);
  readonly fetchPurchaseOrderByProvData = sender(purchaseSumOps.ordersByProvider);
  readonly fetchPurchaseOrderByShopData = sender(purchaseSumOps.ordersByShop);
  readonly fetchPurchaseOrderDetailData = sender(purchaseSumOps.orderDetail);
}
