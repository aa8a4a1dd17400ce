import { injectable } from '@client/base/container/storeContainer';
import { send, sender } from '@client/base/request/send';
import type { BillId } from '@client/contract/bills';
import { customerOps } from '@client/contract/customers';
import { purchaseBillOps } from '@client/contract/purchaseBills';
import { saleBillOps } from '@client/contract/saleBills';

/** Purchase bills. Every member may be called without the instance. */
@injectable()
export class PurchaseFlowApi {
  fetchPurchaseBillForm = sender(purchaseBillOps.load);
  savePurchaseBillForm = sender(purchaseBillOps.save);
  disbaleBill = sender(purchaseBillOps.disable);
  cancelPurchaseBill = sender(purchaseBillOps.disable);
  fetchCustomerBalanceAndScore = sender(customerOps.balanceAndScore);
  fetchPendingList = sender(purchaseBillOps.pendingList);
  fetchPurchaseBillTicketCardImgHtml = sender(purchaseBillOps.ticketPage);
  fetchPurchaseBillShareInfo = (params: BillId) => send(saleBillOps.shareInfo, { ...params, typeid: '4' });
}
