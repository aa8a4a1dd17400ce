import type { PickingRequest } from '@client/contract/pickingBills';
import { PickingBillType } from '@client/contract/warehouse';
import type { Bill } from '../../book/Bill';
import type { Book } from '../../book/Book';
import { bookOf } from '../../book/bookOf';
import { readFigure } from '../../book/forms/readLines';
import { authorOf } from '../../book/journal';
import { saleKind } from '../../book/kinds/sale';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { createPickings, type Picking } from '../../book/picking/createPickings';
import { followingLine, nothingOpen, trackedLines } from '../../book/progress';
import { stockShopOf } from '../../book/stockShopOf';
import type { Call } from '../../core/answer';
import { minus, sumOf } from '../../core/numbers';
import { Refusal } from '../../core/Refusal';

type Items = PickingRequest['rows'][number]['items'];

/**
 * The goods of one row, which may come from several orders of a customer. `chosen` has the quantities that the
 * request has named so far, by order line.
 */
function pickingOf(book: Book, items: Items, chosen: Map<string, string>): Picking {
  const linesOf = trackedLines(book);
  const lines = items.map(({ orderId, orderDetId, planNum }) => {
    const source = book.getValid(orderId, saleOrderKind, saleKind);
    const line = linesOf(source).find(({ id }) => id === String(orderDetId));
    const num = readFigure(planNum);
    const before = chosen.get(String(orderDetId)) ?? '0';
    const pickable = line ? minus(line.open, sumOf([line.reserved, before])) : '0';
    if (line && Number(num) > 0 && Number(num) <= Number(pickable)) {
      chosen.set(line.id, sumOf([before, num]));
      return { source, line: followingLine(source, line, num) };
    }
    throw new Refusal([
      `订单${source.billno}的拣货数量须大于0且不超过未发未拣的数量（${pickable}）`,
      `The quantity to pick of order ${source.billno} must be above 0 and within what is open (${pickable}).`,
    ]);
  });
  if (!lines[0]) throw nothingOpen();
  const { id: sourceId, partnerId, shopId, stockShopId, remark } = lines[0].source;
  return {
    billType: PickingBillType.Order,
    sourceId,
    partnerId,
    shopId,
    stockShopId,
    remark,
    lines: lines.map(({ line }) => line),
  };
}

/** Posts a picking bill per row, after all rows have been checked. */
export function postRequestedPickings(call: Call, request: PickingRequest): Bill[] {
  const { set } = call;
  const book = bookOf(set);
  const { rows, targetInvId, assignStaffId, combineFlag, specifiedLocatIds } = request;
  const chosen = new Map<string, string>();
  const pickings = rows.map(({ items }) => {
    const picking = pickingOf(book, items, chosen);
    return targetInvId ? { ...picking, stockShopId: stockShopOf(set, String(targetInvId)) } : picking;
  });
  if (!pickings.length) throw nothingOpen();
  const tasks = new Map<string | number | undefined, Picking[]>();
  for (const [index, picking] of pickings.entries()) {
    const key = String(combineFlag) === 'true' ? picking.partnerId : index;
    tasks.set(key, [...(tasks.get(key) ?? []), picking]);
  }
  const options = {
    pickerId: String(assignStaffId ?? ''),
    locationIds: specifiedLocatIds?.map(String),
  };
  return [...tasks.values()].flatMap((task) => createPickings(book, set, task, authorOf(call), options));
}
