import { sender } from '@client/base/request/send';
import { mergedReceiptOps } from '@client/contract/mergedReceipts';

/** Receiving the goods of several purchase orders at once. */
export const MultiStockInApi = {
  fetchStockInList: sender(mergedReceiptOps.list),
  saveMergeStockIn: sender(mergedReceiptOps.save),
};
