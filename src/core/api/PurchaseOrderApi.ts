/*
 * Handles purchase orders from form to finish, and lists what sale orders still need. Lines can be
 * terminated partly: a caller reads the open lines, terminates some, and can later list and revoke
 * the terminations.
 */
import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { customerOps } from '@client/contract/customers';
import { orderNeedOps, purchaseOrderOps } from '@client/contract/purchaseOrders';

/** Purchase orders. Every member may be called without the instance. */
@singleton()
export class PurchaseOrderApi {
  fetchPurchaseOrderForm = sender(purchaseOrderOps.load);
  savePurchaseOrderForm = sender(purchaseOrderOps.save);
  disbaleBill = sender(purchaseOrderOps.disable);
  finishBill = sender(purchaseOrderOps.finish);
  /**
   * Ends part of an order, whereas finishBill works through a separate operation.
   * getPuredDetForTerminal supplies the open lines to choose from.
   */
  partlyTerminal = sender(purchaseOrderOps.terminate);
  getPuredDetForTerminal = sender(purchaseOrderOps.openLines);
  queryTerminalDetail = sender(purchaseOrderOps.terminations);
  revertByDetail = sender(purchaseOrderOps.revokeTerminations);
  fetchCustomerBalanceAndScore = sender(customerOps.balanceAndScore);
  fetchList = sender(purchaseOrderOps.list);
  fetchPurchageOrderBillDetailList = sender(purchaseOrderOps.lineList);

  // What sale orders still need
  fetchPurchaseBillByOrderList = sender(orderNeedOps.providers);
  /**
   * ProviderApi has a fetchPurchaseBillByOrderList too, but that one sends
   * providerOps.ordersToReceive, unlike the member above.
   */
  fetchPurchaseBillByOrderListInOwe = sender(orderNeedOps.owedByProvider);
}
