/*
 * Ends open quantities of sales bills, sales orders and purchase orders, lists these terminations
 * and revokes them. A termination is a bill of its own that points to the ended bill by sourceId.
 * The three terminate operations share one handler, made for a kind, and both revoke operations
 * share another. Handlers that write run their checks over the whole request before the first
 * write.
 */
import { BillState } from '@client/contract/bills';
import { owedGoodsOps, type Termination, type TerminationRow } from '@client/contract/owedGoods';
import { permissionMap } from '@client/contract/permissions';
import { purchaseOrderOps } from '@client/contract/purchaseOrders';
import type { Bill, BillKind } from '../../book/Bill';
import { billNames, flagOf, skuNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { readFigure } from '../../book/forms/readLines';
import { authorOf } from '../../book/journal';
import { purchaseOrderKind } from '../../book/kinds/purchaseOrder';
import { saleKind } from '../../book/kinds/sale';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { terminationKind } from '../../book/kinds/termination';
import { openLine } from '../../book/openLine';
import { terminate, trackedLines } from '../../book/progress';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { requireRight } from '../../core/rights';
import { listOf } from '../../core/selectRows';

/**
 * The right depends on the kind of the bill being ended, not on the termination. A kind that is
 * neither a purchase order nor a sale falls to the right for sales orders.
 */
function rightToFinish(kind: BillKind) {
  if (kind === purchaseOrderKind) return permissionMap.purchaseOrder.finish;
  return (kind === saleKind ? permissionMap.sale : permissionMap.saleOrder).finish;
}

/**
 * Makes the handler for one kind, which is used for the right and for finding the bill. An id of
 * another kind therefore does not pass as this one.
 */
const terminatePartly =
  (kind: BillKind) =>
  ({ mainId, hashkey, jsonparam }: Termination, call: Call) => {
    requireRight(call, rightToFinish(kind));
    const book = bookOf(call.set);
    book.refuseRepeat(hashkey);
    const bill = book.getValid(mainId, kind);
    // The lines are opened and checked in a pass of their own, so a refusal at the third line
    // leaves the first two without a termination.
    const checked = jsonparam.partlyTerminalDetails.map(({ detId, cancelNum }) => {
      const num = readFigure(cancelNum);
      return { line: openLine(call.set, bill, String(detId), num), num };
    });
    // One request may write several terminations but has one hashkey, so it goes with the first of
    // them. With three lines, index 0 carries it and 1 and 2 do not.
    checked.forEach(({ line, num }, index) => {
      terminate(book, bill, line, num, { ...authorOf(call), ...(index === 0 && { hashkey }) });
    });
    return {};
  };

/**
 * Gives one row per line of a termination. The operator, time and flag come from the bill, so its
 * rows share them; the flag marks a disabled termination.
 */
const terminationRows = (set: AccountSet, bill: Bill) =>
  bill.lines.map((line): TerminationRow => {
    const { style, color, size } = skuNames(set, line);
    return {
      id: bill.id,
      salesOrderId: bill.sourceId,
      stylename: style.name,
      stylecode: style.code,
      fileid: style.fileid,
      colorid: line.colorId,
      colorname: color,
      sizeid: line.sizeId,
      sizename: size,
      cancelnum: line.num,
      opName: billNames(set, bill).operator,
      prodate: bill.createdAt,
      flag: flagOf(bill.state === BillState.disabled),
    };
  });

function revoke(pk: string, call: Call) {
  const book = bookOf(call.set);
  // The Set drops repeated ids: "7,7,8" gives two records, so 7 is not disabled twice.
  const records = [...new Set(pk.split(','))].map((id) => book.getValid(id, terminationKind));
  // The records may end bills of different kinds, so the right is looked up through each source
  // bill. This loop finishes before the first record is disabled.
  for (const { sourceId } of records) requireRight(call, rightToFinish(book.get(sourceId).kind));
  for (const { id } of records) book.disable(id, authorOf(call));
  return {};
}

/**
 * In the general list, pagesize stands after the client's params so that 0 replaces whatever page
 * size they sent.
 */
export const terminationAnswers = [
  answer(owedGoodsOps.terminateSale, terminatePartly(saleKind)),
  answer(owedGoodsOps.terminateOrder, terminatePartly(saleOrderKind)),
  answer(purchaseOrderOps.terminate, terminatePartly(purchaseOrderKind)),
  answer(owedGoodsOps.terminations, (params, { set }) =>
    listOf(
      bookOf(set)
        .bills(terminationKind)
        .flatMap((bill) => terminationRows(set, bill)),
      { ...params, pagesize: 0 },
    ),
  ),
  answer(owedGoodsOps.revokeTerminations, ({ pk }, call) => revoke(pk, call)),
  answer(purchaseOrderOps.revokeTerminations, ({ pk }, call) => revoke(pk, call)),
  answer(purchaseOrderOps.terminations, ({ puredMainId }, { set }) => ({
    data: bookOf(set)
      .validBills(terminationKind)
      .filter(({ sourceId }) => sourceId === String(puredMainId))
      .flatMap((bill) => terminationRows(set, bill)),
  })),
  answer(purchaseOrderOps.openLines, ({ mainId }, { set }) => {
    const book = bookOf(set);
    const lines = trackedLines(book)(book.getValid(mainId, purchaseOrderKind));
    // Open quantities are texts, hence the comparison with '0'. A line with nothing open is left
    // out; for the others num is the line's quantity and restNum what is still open.
    return {
      list: lines
        .filter(({ open }) => open !== '0')
        .map((line) => {
          const { style, color, size } = skuNames(set, line);
          return {
            detId: line.id,
            styleId: style.id,
            styleCode: style.code,
            stylename: style.name,
            fileid: style.fileid,
            colorId: line.colorId,
            colorName: color,
            sizeId: line.sizeId,
            sizeName: size,
            num: line.num,
            restNum: line.open,
          };
        }),
    };
  }),
];
