/*
 * Tells the client whether order lines need approval before picking, records or withdraws that
 * approval, and swaps pieces of a line for other colours and sizes. Approval is held as a list of
 * line ids in the mark `approvedLineIds` of a bill, so approving and withdrawing both go through
 * `billsWith` to turn the line ids of a request into bills. A swap doesn't touch that mark: it
 * checks the tracked figures of one line and then replaces the lines of its bill. Each of these
 * changes is written to the book under the author of the request.
 */
import { pickingOrderOps } from '@client/contract/pickingBills';
import type { Id } from '@client/contract/session';
import type { Bill, BillLine } from '../../book/Bill';
import { bookOf } from '../../book/bookOf';
import { readFigure } from '../../book/forms/readLines';
import { authorOf } from '../../book/journal';
import { saleKind } from '../../book/kinds/sale';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { withNum } from '../../book/lines';
import { trackedLines } from '../../book/progress';
import { stockShopOf } from '../../book/stockShopOf';
import { answer, type Call } from '../../core/answer';
import { minus, sumOf } from '../../core/numbers';
import { Refusal } from '../../core/Refusal';
import { requireRight } from '../../core/rights';
import { styles } from '../../seed/goods';
import { staff } from '../../seed/organisation';

/** The bills that hold the lines, each with the ids of its own. */
function billsWith({ set }: Call, lineIds: Id[]): [Bill, string[]][] {
  // Requests may bring ids as numbers, while lines hold strings, so both are compared as strings.
  const wanted = new Set(lineIds.map(String));
  // Ids found on no valid order or sale are passed over without an error, and bills with none of
  // the wanted lines drop out.
  return bookOf(set)
    .validBills(saleOrderKind, saleKind)
    .map((bill): [Bill, string[]] => [bill, bill.lines.map(({ id }) => id).filter((id) => wanted.has(id))])
    .filter(([, ids]) => ids.length);
}

function approve(call: Call, lineIds: Id[]) {
  requireRight(call);
  for (const [{ id, marks }, ids] of billsWith(call, lineIds)) {
    // The set keeps an id once: with a and b approved, approving b and c gives a, b, c, so a
    // repeated request changes nothing in the list.
    const approvedLineIds = [...new Set([...(marks.approvedLineIds ?? []), ...ids])];
    bookOf(call.set).mark(id, { approvedLineIds }, authorOf(call));
  }
  return {};
}

function withdrawApproval(call: Call, lineIds: Id[]) {
  requireRight(call);
  const book = bookOf(call.set);
  // The bills are collected and checked as a whole before the first mark is written, so a refusal
  // leaves the approval of every line as it was.
  const bills = billsWith(call, lineIds);
  const linesOf = trackedLines(book);
  // Only the lines named in the request count here; another line of the same bill may be reserved
  // without blocking the withdrawal.
  const isBeingPicked = ([bill, ids]: [Bill, string[]]) =>
    linesOf(bill).some(({ id, reserved }) => ids.includes(id) && reserved !== '0');
  if (bills.some(isBeingPicked)) {
    throw new Refusal(['已在拣货的明细不能取消审核', 'Lines that are being picked keep their approval.']);
  }
  for (const [{ id, marks }, ids] of bills) {
    const approvedLineIds = marks.approvedLineIds?.filter((approved) => !ids.includes(approved));
    book.mark(id, { approvedLineIds }, authorOf(call));
  }
  return {};
}

interface NewSku {
  colorId: Id;
  sizeId: Id;
  chgNum: string | number;
}

/** The lines of a bill after `changed` has given pieces to other SKUs of its style. */
function withOtherSkus(bill: Bill, changed: BillLine, skus: NewSku[]) {
  // What stays on the changed line: 10 pieces less 3 and 2 for other SKUs leave 5. The caller has
  // made sure that this doesn't fall below zero.
  const rest = minus(changed.num, sumOf(skus.map(({ chgNum }) => readFigure(chgNum))));
  return bill.lines.flatMap((line) => {
    if (line.id !== changed.id) return line;
    // The copies go without an id, since the old one stays with the pieces that aren't changed.
    // Two lines with one id could not be told apart.
    const { id: _, ...copy } = line;
    const replacing = skus.map(({ colorId, sizeId, chgNum }) =>
      withNum({ ...copy, colorId: String(colorId), sizeId: String(sizeId) }, readFigure(chgNum)),
    );
    // A line that is given away entirely disappears together with its id; otherwise it keeps its
    // place, and the new lines follow directly behind it.
    return rest === '0' ? replacing : [withNum(line, rest), ...replacing];
  });
}

export const pickingOrderAnswers = [
  answer(pickingOrderOps.settings, (_, { set, session }) => {
    const warehouse = stockShopOf(set, set.table(staff).get(session.login.staffId).depid);
    // The parameter is read for the stock shop of the user's department, so two users can get
    // different settings.
    const needsApproval = set.param('wms_audit_order_lines', warehouse) === '1';
    return {
      data: { param: { auditEnd: needsApproval ? 1 : 0, pickingRequireOrderAudit: needsApproval ? 2 : 0 } },
    };
  }),
  answer(pickingOrderOps.approve, ({ jsonParam }, call) => approve(call, jsonParam.orderDetIds)),
  answer(pickingOrderOps.withdrawApproval, ({ jsonParam }, call) =>
    withdrawApproval(call, jsonParam.orderDetIds),
  ),
  answer(pickingOrderOps.changeSku, ({ jsonParam: { orderId, orderDetId, details } }, call) => {
    requireRight(call);
    const book = bookOf(call.set);
    const bill = book.getValid(orderId, saleOrderKind, saleKind);
    const line = trackedLines(book)(bill).find(({ id }) => id === String(orderDetId));
    const nums = details.map(({ chgNum }) => readFigure(chgNum));
    // With 8 pieces open and 3 of them reserved, 5 can be changed. An unknown line has none, and
    // is refused below.
    const free = line ? minus(line.open, line.reserved) : '0';
    // Each number is checked as well as the sum, because 7 and -2 would add up to an allowed 5.
    if (!line || nums.some((num) => Number(num) <= 0) || Number(sumOf(nums)) > Number(free)) {
      throw new Refusal([
        '更换数量须大于0且不超过未发未拣的数量',
        'Change pieces that are neither sent nor being picked.',
      ]);
    }
    // Both columns are lists joined by ",". They are split so that whole ids are compared: colour
    // 1 must not match 12.
    const { colorids, sizeids } = call.set.table(styles).get(line.styleId);
    const isOffered = ({ colorId, sizeId }: NewSku) =>
      colorids.split(',').includes(String(colorId)) && sizeids.split(',').includes(String(sizeId));
    if (!details.every(isOffered)) {
      throw new Refusal(['该商品没有此颜色或尺码', 'The goods have no such colour or size.']);
    }
    // The new pieces have the price of the line, so the bill keeps its rounded total.
    book.edit(bill.id, { lines: withOtherSkus(bill, line, details), total: bill.total }, authorOf(call));
    return {};
  }),
];
