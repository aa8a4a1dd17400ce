import { BillState } from '@client/contract/bills';
import type { Bill } from '../../book/Bill';
import type { Book } from '../../book/Book';
import { bookOf } from '../../book/bookOf';
import { purchaseKind } from '../../book/kinds/purchase';
import type { AccountSet } from '../../core/AccountSet';
import { refuseUnlessSkipped } from '../../core/refuseUnlessSkipped';

/** The bill of a partner whose goods a purchase bill takes in. All purchase bills store these fields alike. */
export interface DeliverySource {
  srcEpid?: unknown;
  srcBillno?: unknown;
}

const ALREADY_TAKEN = 'delivery_already_taken';

const keyOf = ({ srcEpid, srcBillno }: DeliverySource) =>
  srcEpid && srcBillno ? `${srcEpid}-${srcBillno}` : '';

const purchasesBySource = (book: Book): ReadonlyMap<string, Bill> =>
  new Map(book.validBills(purchaseKind).map((bill) => [keyOf(bill.extra), bill]));

/** The newest purchase bill with goods of a partner's bill, unless it has been disabled. */
export function purchaseOf(set: AccountSet, source: DeliverySource): Bill | undefined {
  const key = keyOf(source);
  return key ? bookOf(set).cached(purchasesBySource).get(key) : undefined;
}

/**
 * The user may take in goods of the same bill again, since an earlier purchase may have only some of its lines. `stored` is
 * the edited purchase. A held one has taken in nothing yet.
 */
export function warnOfTakenDelivery(
  set: AccountSet,
  { skipMsgIds, invalidflag, ...source }: DeliverySource & Record<string, unknown>,
  stored?: Bill,
) {
  if (String(invalidflag) === BillState.pending || (stored && !stored.isPending)) return;
  const earlier = purchaseOf(set, { ...stored?.extra, ...source });
  if (!earlier) return;
  refuseUnlessSkipped(skipMsgIds as string | undefined, ALREADY_TAKEN, [
    `该单据的商品已入库，采购单号${earlier.billno}。仍要保存吗？`,
    `Goods of this delivery have been taken in already, with purchase bill ${earlier.billno}. Save anyway?`,
  ]);
}
