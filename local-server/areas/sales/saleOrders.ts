/*
 * Answers loading, saving, disabling, finishing and auditing of sales orders. Most of the work
 * lies in the shared book functions, to which the answers hand the order kind and the rights
 * needed. Loading adds progress measured in two ways: the header tells what sales bills have
 * taken, the lines what has really left. A save whose body is a collection takes a path of its own
 * and settles orders instead of writing one.
 */
import { permissionMap } from '@client/contract/permissions';
import { DeliverStatus, type SaleOrderRecord, saleOrderOps } from '@client/contract/saleOrders';
import type { Id } from '@client/contract/session';
import type { Bill } from '../../book/Bill';
import { billNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { disableBill, finishBill } from '../../book/forms/billActions';
import { billRecord } from '../../book/forms/billRecord';
import { saveBill } from '../../book/forms/saveBill';
import { authorOf } from '../../book/journal';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { hasOpenLines, type Progress, shippedLines, totalProgress, trackedLines } from '../../book/progress';
import { stockPlaceName } from '../../book/stockPlaces';
import { answer, type Call } from '../../core/answer';
import { requireRight } from '../../core/rights';
import { isCollection, saveCollection } from './collections';
import { unpaidBillOf } from './unpaidBillOf';

const rights = permissionMap.saleOrder;

/**
 * Open lines are checked first, so an order with nothing delivered but nothing open either, such
 * as one that was finished early, is complete.
 */
export function deliverStatusOf(lines: Progress[]): DeliverStatus {
  if (!hasOpenLines(lines)) return DeliverStatus.complete;
  return lines.every(({ delivered }) => delivered === '0') ? DeliverStatus.none : DeliverStatus.partial;
}

function orderRecord(call: Call, order: Bill): SaleOrderRecord {
  const book = bookOf(call.set);
  const names = billNames(call.set, order);
  const lines = trackedLines(book)(order);
  const record = billRecord(call, order);
  // Keyed by line id to match the lines of the record. If 4 of 10 pieces are billed and 1 is sent,
  // a line shows 9 open, while `restnum` of the whole order is 6.
  const shipped = new Map(
    book
      .cached(shippedLines)(order)
      .map(({ id, open, delivered }) => [id, { restNum: open, restnum: open, deliverNum: delivered }]),
  );
  // `details` must follow `record`, whose plain lines it replaces. A line without a match in
  // `shipped` stays as it was.
  return {
    ...record,
    details: record.details.map((line) => ({ ...line, ...shipped.get(line.pk ?? '') })),
    orderno: order.billno,
    clientid: order.partnerId,
    show_clientid: names.partner,
    sellerid: order.staffId,
    show_sellerid: names.staff,
    invid: order.stockShopId,
    show_invid: stockPlaceName(call.set, order.stockShopId),
    flag: deliverStatusOf(lines),
    restnum: totalProgress(lines).open,
    unpaidbillid: unpaidBillOf(book, order),
  };
}

/** Changes nothing if one of the orders is refused. */
const setAudited = (isAudited: boolean) => (params: { pk: Id }, call: Call) => {
  // Auditing and taking it back need different rights.
  requireRight(call, isAudited ? rights.audit : rights.cancelAudit);
  const book = bookOf(call.set);
  // `pk` may hold several ids joined by commas. They are all looked up before the first is marked,
  // so a refusal comes before any change.
  const orders = String(params.pk)
    .split(',')
    .map((pk) => book.getValid(pk, saleOrderKind));
  for (const { id } of orders) book.mark(id, { isAudited }, authorOf(call));
  return {};
};

export const saleOrderAnswers = [
  answer(saleOrderOps.load, ({ jsonparam }, call) =>
    orderRecord(call, bookOf(call.set).get(jsonparam.pk, saleOrderKind)),
  ),
  answer(saleOrderOps.save, ({ jsonparam: body }, call) =>
    isCollection(body)
      ? saveCollection(call, body, { settles: saleOrderKind, partnerId: body.clientid })
      : saveBill(call, body, {
          kind: saleOrderKind,
          rights,
          partnerId: body.clientid,
          staffId: body.sellerid,
          shownStockShop: ({ stockShopId }) => stockShopId,
        }),
  ),
  answer(saleOrderOps.disable, disableBill(saleOrderKind, rights.disable)),
  answer(saleOrderOps.finish, finishBill(saleOrderKind, rights.finish)),
  answer(saleOrderOps.audit, setAudited(true)),
  answer(saleOrderOps.cancelAudit, setAudited(false)),
];
