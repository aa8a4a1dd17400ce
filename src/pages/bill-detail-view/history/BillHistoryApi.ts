/*
 * Offers the requests for a bill's history as functions: the paged records, and the print and
 * share counts.
 */
import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { billHistoryOps } from '@client/contract/billHistory';

@singleton()
export class BillHistoryApi {
  fetchSalesBillChangeHistory = sender(billHistoryOps.list);
  fetchPrintCount = sender(billHistoryOps.printCount);
  fetchShareCount = sender(billHistoryOps.shareCount);
}
