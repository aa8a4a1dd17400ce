/*
 * Moves pieces of a bill line to other colours or sizes of the same style, shows such a change and
 * takes it back. Both writes replace the bill's lines through the book's edit and pass the old
 * total along. A change also writes a mark on the bill, keyed by the id of the new line, with the
 * old colour, the old size and the id of the line that the pieces left. Showing and cancelling
 * start from that mark, so they need the id of the new line and not that of the source.
 */
import { type PickableStock, type SkuChange, waitingOrderOps } from '@client/contract/ordersToPick';
import type { Id } from '@client/contract/session';
import { type Bill, type BillLine, skuKey } from '../../book/Bill';
import { skuNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { readFigure } from '../../book/forms/readLines';
import { authorOf } from '../../book/journal';
import { saleKind } from '../../book/kinds/sale';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { withNum } from '../../book/lines';
import { type TrackedLine, trackedLines } from '../../book/progress';
import { skuStock } from '../../book/stock';
import { stockShopOf } from '../../book/stockShopOf';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { minus, sumOf } from '../../core/numbers';
import { Refusal } from '../../core/Refusal';
import { requireRight } from '../../core/rights';
import { styles } from '../../seed/goods';
import { freeStock } from './linesToPick';

interface LineId {
  orderId: Id;
  orderDetId: Id;
}

/**
 * Finds the line among the tracked lines, because the callers need its open and reserved figures
 * as well as its SKU. An id that is no longer on the bill, such as that of a line that was changed
 * whole, is refused with a request to refresh.
 */
function getLine(set: AccountSet, { orderId, orderDetId }: LineId): { bill: Bill; line: TrackedLine } {
  const book = bookOf(set);
  const bill = book.getValid(orderId, saleOrderKind, saleKind);
  const line = trackedLines(book)(bill).find(({ id }) => id === String(orderDetId));
  if (line) return { bill, line };
  throw new Refusal(['订单明细已变化，请刷新', 'This order has changed. Refresh the page.']);
}

interface NewSku {
  colorId: Id;
  sizeId: Id;
  chgNum: string | number;
}

/** The lines of a bill after `changed` has given pieces to other SKUs of its style. */
function withOtherSkus(bill: Bill, changed: BillLine, skus: NewSku[]) {
  // The pieces that stay: a line of 5 that gives 2 away keeps '3'.
  const rest = minus(changed.num, sumOf(skus.map(({ chgNum }) => readFigure(chgNum))));
  return bill.lines.flatMap((line) => {
    if (line.id !== changed.id) return line;
    // The copy goes without its id, since changeSku recognises the new lines by ids that the bill
    // did not have before.
    const { id: _, ...copy } = line;
    const replacing = skus.map(({ colorId, sizeId, chgNum }) =>
      withNum({ ...copy, colorId: String(colorId), sizeId: String(sizeId) }, readFigure(chgNum)),
    );
    // A line with pieces left keeps its id and stands before the new ones. With nothing left it is
    // dropped, so its id leaves the bill.
    return rest === '0' ? replacing : [withNum(line, rest), ...replacing];
  });
}

/** The pieces keep the price of their line, so the bill keeps its rounded total. */
function changeSku(call: Call, lineId: LineId, details: NewSku[]) {
  requireRight(call);
  const { set } = call;
  const { bill, line } = getLine(set, lineId);
  const nums = details.map(({ chgNum }) => readFigure(chgNum));
  // Pieces that may still change: with 4 open and 1 reserved, 3 are free.
  const free = minus(line.open, line.reserved);
  // The sum of all details is held against the free pieces, so two details of 2 are refused when 3
  // are free, though each alone would fit.
  if (!nums.length || nums.some((num) => Number(num) <= 0) || Number(sumOf(nums)) > Number(free)) {
    throw new Refusal([
      '更换数量须大于0且不超过未发未拣的数量',
      'Change pieces that are neither sent nor being picked.',
    ]);
  }
  const { colorids, sizeids } = set.table(styles).get(line.styleId);
  const isOther = ({ colorId, sizeId }: NewSku) =>
    colorids.split(',').includes(String(colorId)) &&
    sizeids.split(',').includes(String(sizeId)) &&
    (String(colorId) !== line.colorId || String(sizeId) !== line.sizeId);
  if (!details.every(isOther)) {
    throw new Refusal(['请选择该商品的其他颜色或尺码', 'Choose other colours or sizes that the goods have.']);
  }
  const book = bookOf(set);
  // Taken before the edit, as the comparison below needs the ids from before it.
  const oldIds = new Set(bill.lines.map(({ id }) => id));
  const lines = withOtherSkus(bill, line, details);
  const changed = book.edit(bill.id, { lines, total: bill.total }, authorOf(call));
  const { colorId, sizeId } = line;
  const added = changed.lines
    .filter(({ id }) => !oldIds.has(id))
    .map(({ id }) => [id, { colorId, sizeId, lineId: line.id }]);
  // The earlier entries are spread in first, so that changes of other lines on this bill can still
  // be cancelled.
  book.mark(
    bill.id,
    { skuChanges: { ...bill.marks.skuChanges, ...Object.fromEntries(added) } },
    authorOf(call),
  );
}

function getChange(set: AccountSet, lineId: LineId) {
  const { bill, line } = getLine(set, lineId);
  // Entries are keyed by the new line, so the line that gave the pieces away has none of its own
  // and is refused here.
  const change = bill.marks.skuChanges?.[line.id];
  if (!change)
    throw new Refusal(['该明细没有更换过颜色或尺码', 'The colour and size of this line are its own.']);
  return { bill, line, change };
}

function changesOf(set: AccountSet, lineId: LineId): SkuChange[] {
  const { line, change } = getChange(set, lineId);
  const { style, color, size } = skuNames(set, line);
  // The entry's colour and size overwrite those of the line, which gives the names from before the
  // change.
  const before = skuNames(set, { ...line, ...change });
  return [
    {
      styleId: style.id,
      styleCode: style.code,
      styleName: style.name,
      fileid: style.fileid,
      color,
      size,
      __preColorName: `${before.color} / ${before.size}`,
      chgNum: Number(line.num),
    },
  ];
}

/** Gives the pieces that are neither sent nor being picked back to the line that they came from, or restores it. */
function cancelChange(call: Call, lineId: LineId) {
  requireRight(call);
  const { bill, line, change } = getChange(call.set, lineId);
  const free = minus(line.open, line.reserved);
  if (free === '0') {
    throw new Refusal(['该明细已拣货或发货，不能取消更换', 'These goods are being picked, or were sent.']);
  }
  const { colorId, sizeId } = change;
  // The source must still have both its id and the old SKU. Otherwise the pieces must not be added
  // to it and get a line of their own.
  const isSource = ({ id, ...sku }: BillLine) =>
    id === change.lineId && skuKey(sku) === skuKey({ ...line, colorId, sizeId });
  const hasSource = bill.lines.some(isSource);
  // Of 5 changed pieces with 1 sent and 1 being picked, 3 are free: the changed line keeps 2 under
  // its id, and 3 go to the source or, if there is none, to a new line in the old colour and size.
  // If all are free, the changed line disappears.
  const lines = bill.lines.flatMap((one) => {
    if (isSource(one)) return withNum(one, sumOf([one.num, free]));
    if (one.id !== line.id) return one;
    const { id: _, ...copy } = one;
    const kept = minus(one.num, free);
    return [
      ...(kept === '0' ? [] : [withNum(one, kept)]),
      ...(hasSource ? [] : [withNum({ ...copy, colorId, sizeId }, free)]),
    ];
  });
  bookOf(call.set).edit(bill.id, { lines, total: bill.total }, authorOf(call));
}

/**
 * Gives a row for each pairing of the style's colours and sizes, also those without stock. A SKU
 * that is missing from the free stock counts as 0, and a negative figure is raised to 0.
 */
function pickableStock(set: AccountSet, styleId: string, warehouseId: string): PickableStock[] {
  const { colorids, sizeids } = set.table(styles).get(styleId);
  const free = freeStock(set, warehouseId);
  return colorids.split(',').flatMap((colorid) =>
    sizeids.split(',').map((sizeid) => {
      const sku = { styleId, colorId: colorid, sizeId: sizeid };
      const { color, size } = skuNames(set, sku);
      return {
        colorid,
        color,
        sizeid,
        size,
        realInvNum: Number(skuStock(bookOf(set), warehouseId, sku)),
        pickableNum: Math.max(0, Number(free.get(skuKey(sku)) ?? 0)),
      };
    }),
  );
}

export const skuChangeAnswers = [
  answer(waitingOrderOps.stock, ({ styleid, invid }, { set }) => ({
    data: { dataList: pickableStock(set, String(styleid), stockShopOf(set, String(invid))) },
  })),
  answer(waitingOrderOps.changeSku, ({ jsonParam }, call) => {
    changeSku(call, jsonParam, jsonParam.details);
    return {};
  }),
  answer(waitingOrderOps.skuChanges, ({ jsonParam }, { set }) => ({
    data: { rows: changesOf(set, jsonParam) },
  })),
  answer(waitingOrderOps.cancelSkuChange, ({ jsonParam }, call) => {
    cancelChange(call, jsonParam);
    return {};
  }),
];
