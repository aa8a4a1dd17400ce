import { BillState } from '@client/contract/bills';
import type { Bill } from '../../book/Bill';
import type { Book } from '../../book/Book';
import { bookOf } from '../../book/bookOf';
import { purchaseKind } from '../../book/kinds/purchase';
import { purchaseOrderKind } from '../../book/kinds/purchaseOrder';
import { hasOpenLines, trackedLines } from '../../book/progress';
import type { AccountSet } from '../../core/AccountSet';
import { refuseUnlessSkipped } from '../../core/refuseUnlessSkipped';
import { sumGroups } from '../../core/sums';

/** The bill of a partner whose goods a purchase bill takes in. All purchase bills store these fields alike. */
export interface DeliverySource {
  srcEpid?: unknown;
  srcBillno?: unknown;
}

const ALREADY_TAKEN = 'delivery_already_taken';

const keyOf = ({ srcEpid, srcBillno }: DeliverySource) =>
  srcEpid && srcBillno ? `${srcEpid}-${srcBillno}` : '';

/** The partners' bills whose goods a purchase takes in, also by receiving an order that was made from them. */
function sourceKeysOf(book: Book, { extra, sourceId, lines }: Bill): string[] {
  const orderIds = new Set([sourceId, ...lines.map(({ source }) => source?.billId)]);
  const orders = [...orderIds].map((id) => book.find(id, purchaseOrderKind)?.extra ?? {});
  return [...new Set([extra, ...orders].map(keyOf))].filter(Boolean);
}

const purchasesBySource = (book: Book) =>
  sumGroups(
    book
      .validBills(purchaseKind)
      .flatMap((bill) => sourceKeysOf(book, bill).map((key) => ({ key, ...bill }))),
    { by: ({ key }) => key, sum: ['totalNum'] },
  );

/** The quantity that was taken in of a partner's bill, and the newest purchase bill that did. Disabled ones do not count. */
export function takenFrom(
  set: AccountSet,
  source: DeliverySource,
): { num: string; billno: string } | undefined {
  const taken = bookOf(set).cached(purchasesBySource).get(keyOf(source));
  return taken && { num: taken.totalNum, billno: taken.rows.at(-1)!.billno };
}

/** The order that was made from a partner's bill and still has goods to receive. */
export function openOrderFrom(set: AccountSet, source: DeliverySource): Bill | undefined {
  const book = bookOf(set);
  const linesOf = book.cached(trackedLines);
  return book
    .validBills(purchaseOrderKind)
    .find((order) => keyOf(order.extra) === keyOf(source) && hasOpenLines(linesOf(order)));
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
  const earlier = takenFrom(set, { ...stored?.extra, ...source });
  if (!earlier) return;
  refuseUnlessSkipped(skipMsgIds as string | undefined, ALREADY_TAKEN, [
    `该单据的商品已入库，采购单号${earlier.billno}。仍要保存吗？`,
    `Goods of this delivery have been taken in already, with purchase bill ${earlier.billno}. Save anyway?`,
  ]);
}
