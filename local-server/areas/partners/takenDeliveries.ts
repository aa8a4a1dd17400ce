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
import type { Wording } from '../../core/wording';

/** The bill of a partner whose goods a purchase bill takes in. All purchase bills store these fields alike. */
export interface DeliverySource {
  srcEpid?: unknown;
  srcBillno?: unknown;
}

const ALREADY_TAKEN = 'delivery_already_taken';

const keyOf = ({ srcEpid, srcBillno }: DeliverySource) =>
  srcEpid && srcBillno ? `${srcEpid}-${srcBillno}` : '';

/**
 * What each purchase takes in of the partners' bills, also by receiving an order that was made from one. A purchase can
 * receive several orders.
 */
function purchasesBySource(book: Book) {
  const orderSource = (id?: string) => keyOf(book.find(id, purchaseOrderKind)?.extra ?? {});
  const parts = book.validBills(purchaseKind).flatMap(({ billno, extra, sourceId, lines }) => {
    const key = keyOf(extra) || orderSource(sourceId);
    return [
      // A purchase may have charges only.
      { key, num: '0', billno },
      ...lines.map(({ source, num }) => ({ key: orderSource(source?.billId) || key, num, billno })),
    ];
  });
  return sumGroups(parts, { where: ({ key }) => key !== '', by: ({ key }) => key, sum: ['num'] });
}

/** The quantity that was taken in of a partner's bill, and the newest purchase bill that did. Disabled ones do not count. */
export function takenFrom(
  set: AccountSet,
  source: DeliverySource,
): { num: string; billno: string } | undefined {
  const taken = bookOf(set).cached(purchasesBySource).get(keyOf(source));
  return taken && { num: taken.num, billno: taken.rows.at(-1)!.billno };
}

/** The order that was made from a partner's bill and still has goods to receive. */
function openOrderFrom(set: AccountSet, source: DeliverySource): Bill | undefined {
  const book = bookOf(set);
  const linesOf = book.cached(trackedLines);
  return book
    .validBills(purchaseOrderKind)
    .find((order) => keyOf(order.extra) === keyOf(source) && hasOpenLines(linesOf(order)));
}

/**
 * Asks before a purchase or an order takes the goods of a partner's bill a second time. The user may do so, since the
 * earlier one may have only some of its lines. `stored` is the edited bill. A held one has taken in nothing yet.
 */
export function warnOfTakenDelivery(
  set: AccountSet,
  { skipMsgIds, invalidflag, ...body }: DeliverySource & Record<string, unknown>,
  stored?: Bill,
) {
  const source = { ...stored?.extra, ...body };
  if (!keyOf(source) || String(invalidflag) === BillState.pending || (stored && !stored.isPending)) return;
  const reasons: Wording[] = [];
  const earlier = takenFrom(set, source);
  if (earlier) {
    reasons.push([
      `该单据的商品已入库，采购单号${earlier.billno}。`,
      `Goods of this delivery have been taken in already, with purchase bill ${earlier.billno}.`,
    ]);
  }
  const order = openOrderFrom(set, source);
  if (order) {
    reasons.push([
      `该单据已生成采购订单${order.billno}，商品可在该订单中入库。`,
      `Purchase order ${order.billno} was made from this delivery, and its goods can be received there.`,
    ]);
  }
  if (!reasons.length) return;
  const question: Wording = ['仍要继续吗？', 'Continue anyway?'];
  refuseUnlessSkipped(skipMsgIds as string | undefined, ALREADY_TAKEN, ...reasons, question);
}
