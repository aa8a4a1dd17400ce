/*
 * Joins the answers of the purchase area into one array, so that its user needs a single import. A
 * new group of purchase answers takes part only once it is spread in here.
 */
import { batchAnswers } from './batches';
import { deliveryAheadAnswers } from './deliveriesAhead';
import { mergedReceiptAnswers } from './mergedReceipts';
import { orderNeedAnswers } from './orderNeeds';
import { purchaseBillAnswers } from './purchaseBills';
import { purchaseListAnswers } from './purchaseLists';
import { purchaseOrderAnswers } from './purchaseOrders';
import { receiptAnswers } from './receipts';

export const purchaseAnswers = [
  ...purchaseBillAnswers,
  ...purchaseListAnswers,
  ...purchaseOrderAnswers,
  ...receiptAnswers,
  ...mergedReceiptAnswers,
  ...deliveryAheadAnswers,
  ...batchAnswers,
  ...orderNeedAnswers,
];
