/*
 * Carries a purchase bill through loading, saving, listing, disabling, printing and sharing,
 * including bills that receive an order and batch forms with their temporary saves. Members are
 * function-valued fields rather than methods, which is what lets them be passed on without the
 * instance; a new member that uses this needs an arrow function.
 */
import { injectable } from '@client/base/container/storeContainer';
import { send, sender } from '@client/base/request/send';
import type { BillId } from '@client/contract/bills';
import { customerOps } from '@client/contract/customers';
import { barcodeOps, printOps } from '@client/contract/printing';
import { purchaseBillOps } from '@client/contract/purchaseBills';
import { saleBillOps } from '@client/contract/saleBills';
import type { Id } from '@client/contract/session';
import { printSender } from '@/core/print/PrintApi';

/** Purchase bills. Every member may be called without the instance. */
@injectable()
export class PurchaseFlowApi {
  fetchPurchaseBillForm = sender(purchaseBillOps.load);
  savePurchaseBillForm = sender(purchaseBillOps.save);
  disbaleBill = sender(purchaseBillOps.disable);
  /**
   * Sends the same operation as disbaleBill, so both names have the same effect.
   */
  cancelPurchaseBill = sender(purchaseBillOps.disable);
  fetchCustomerBalanceAndScore = sender(customerOps.balanceAndScore);
  fetchPurchaseList = sender(purchaseBillOps.list);
  fetchPrucahgeBillDetailsList = sender(purchaseBillOps.lineList);
  fetchPendingList = sender(purchaseBillOps.pendingList);
  fetchGoodsLocationInfo = sender(purchaseBillOps.styleLocations);
  fetchMsgCode = () => send(purchaseBillOps.messageCodes, {});

  // Printing and sharing
  printPureTrade = printSender(printOps.purchase);
  fetchPrintBarCodeData = printSender(barcodeOps.purchase);
  fetchPurchaseBillTicketCardImgHtml = sender(purchaseBillOps.ticketPage);
  /**
   * Borrows the sale bills' operation. typeid comes after the spread and is therefore '4' whatever
   * the caller's object holds.
   */
  fetchPurchaseBillShareInfo = (params: BillId) => send(saleBillOps.shareInfo, { ...params, typeid: '4' });

  // Bills that receive an order
  fetchPurchaseBillByOrderForm = sender(purchaseBillOps.loadByOrder);
  /**
   * PurchaseFromSalesApi has a pair with these same names that works on orderNeedOps, so check
   * which class a caller holds.
   */
  savePurchaseBillByOrderForm = sender(purchaseBillOps.saveByOrder);

  // Goods of several providers in one form
  batchSavePurchaseBill = sender(purchaseBillOps.saveBatch);
  saveBatchTemp = sender(purchaseBillOps.saveBatchTemp);
  fetchBatchTempList = sender(purchaseBillOps.batchTempList);
  /**
   * Takes the bare id and wraps it as { tempId }; getBatchTemp does the same.
   */
  disableBatchTemp = (tempId: Id) => send(purchaseBillOps.disableBatchTemp, { tempId });
  getBatchTemp = (tempId: Id) => send(purchaseBillOps.loadBatchTemp, { tempId });
}
