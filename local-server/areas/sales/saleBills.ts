/*
 * Answers the client's calls about sales bills: loading, saving, voiding, marking and finishing
 * them, and the customer's balance. A call gets the book of its account set, checks the bill and
 * changes it through that book. Plain saves and saves by order meet in saveSale, which leaves the
 * posting to saveBill and passes it a callback that ties the lines to what they deliver: an order
 * if the bill has one, owed goods otherwise. The marks for goods made ready and shipped depend on
 * each other and have to be set and cleared in turn.
 */
import { BillState, CHARGE_LINE } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { type SaleBillBody, saleBillOps } from '@client/contract/saleBills';
import type { Id } from '@client/contract/session';
import type { Bill, LineInput } from '../../book/Bill';
import type { Book } from '../../book/Book';
import { partnerBalances } from '../../book/balances';
import { bookOf } from '../../book/bookOf';
import { finishBill } from '../../book/forms/billActions';
import { isGiven, readFigure } from '../../book/forms/readLines';
import { saveBill, withStoredSources } from '../../book/forms/saveBill';
import { authorOf } from '../../book/journal';
import { endsOwed, saleKind } from '../../book/kinds/sale';
import { saleDeliveryKind } from '../../book/kinds/saleDelivery';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { sampleLendingKind } from '../../book/kinds/sampleLending';
import { withNum } from '../../book/lines';
import { linkToOrder } from '../../book/linkToOrder';
import { openLine, refuseNothingOpen } from '../../book/openLine';
import { openCharges } from '../../book/orderDelivery';
import { warnOfPickedGoods } from '../../book/pickedGoodsWarning';
import { hasOpenLines, trackedLines } from '../../book/progress';
import { refuseOutdated, sourceVersion } from '../../book/refuseOutdated';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { deliversSeparately } from '../../core/deliversSeparately';
import { magnitude, minus } from '../../core/numbers';
import { Refusal } from '../../core/Refusal';
import { requireRight } from '../../core/rights';
import { filterRows } from '../../core/sums';
import { checkStoredValueCode } from './codePayments';
import { isCollection, saveCollection } from './collections';
import { owedLineFinder } from './deliverOwed';
import { saleByOrderRecord } from './saleByOrder';
import { saleRecord } from './saleRecord';

const rights = permissionMap.sale;

/** Links the lines that end an owed line with it. They can't end more than is owed. */
function linkToOwed(set: AccountSet, lines: LineInput[], stored: Bill | undefined): LineInput[] {
  // Most of the work below concerns owed goods, so a form without such lines goes back unchanged.
  if (!lines.some(endsOwed)) return lines;
  const find = owedLineFinder(set, saleKind);
  return lines.map((line) => {
    if (!endsOwed(line)) return line;
    const owedId = line.extra['billid'];
    // A line that the stored bill already ties to this owed line keeps its source, and just the
    // increase has to be checked.
    const known = stored?.lines.find(({ source }) => source?.lineId === owedId);
    if (known?.source) {
      // A pending bill has not used up anything, so its whole quantity counts as added. For a
      // posted bill, going from 3 to 5 checks 2 more, and going from 3 to 2 gives -1 and needs no
      // check.
      const added = minus(magnitude(line.num), stored!.isPending ? '0' : magnitude(known.num));
      if (Number(added) > 0) {
        openLine(set, bookOf(set).get(known.source.billId), known.source.lineId, added);
      }
      return { ...line, source: known.source };
    }
    const { source, line: owed } = find(String(owedId));
    // A line that is new to the bill has to find its full quantity still open.
    openLine(set, source, owed.id, magnitude(line.num));
    return { ...line, source: { billId: source.id, lineId: owed.id } };
  });
}

/** Whether the order has the customer of the form, and what the form delivers is still open as it has shown it. */
function isOpenAsShown(book: Book, order: Bill, { dwid, details }: SaleBillBody): boolean {
  // The form may send the customer as a number or not at all, so it is turned into text before it
  // is compared.
  if (String(dwid || '') !== order.partnerId) return false;
  const open = new Map(trackedLines(book)(order).map((line) => [line.id, line.open]));
  // Lines that did not show an open quantity are passed over, so a form without any such line
  // agrees with the order. A goods line that the order no longer tracks has no open quantity and
  // fails. For a charge it is enough that the order has some charge open.
  return details
    .filter(({ originNum }) => isGiven(originNum))
    .every(({ flag, billid, originNum }) =>
      String(flag) === CHARGE_LINE
        ? openCharges(book, order, saleKind).length > 0
        : readFigure(originNum) === open.get(String(billid)),
    );
}

function saveSale(call: Call, body: SaleBillBody, orderId?: Id) {
  const { set } = call;
  const book = bookOf(set);
  // The right to add depends on the way in: a save by order asks for another one than a plain
  // sale.
  const result = saveBill(call, body, {
    kind: saleKind,
    rights: { add: orderId ? rights.byOrder : rights.add, pending: rights.pending },
    partnerId: body.dwid,
    staffId: body.deliver,
    shownStockShop: ({ stockShopId }) => stockShopId,
    complete: (lines, stored) => {
      checkStoredValueCode(body.finpay_verifycode);
      const isPosted = stored && !stored.isPending;
      // A posted bill keeps the way of delivery it was saved with, even if the setting has changed
      // since. A new or pending one follows the current setting.
      const deliversLater = isPosted ? stored.deliversLater : deliversSeparately(set);
      // The stored order comes first, so a bill made from an order stays with it when it is edited
      // through the plain save.
      const sourceId = stored?.sourceId ?? orderId;
      const linked = withStoredSources(lines, stored);
      if (!sourceId) return { deliversLater, lines: linkToOwed(set, linked, stored) };
      const order = book.getValid(sourceId, saleOrderKind);
      // A posted bill is exempt, because it may be the one that delivered the last open goods, and
      // it must remain editable.
      if (!isPosted && !hasOpenLines(trackedLines(book)(order))) refuseNothingOpen(set, order);
      // The user may override this refusal as long as the customer and the quantities on the form
      // still agree with the order.
      refuseOutdated(set, order, body.sourceVersion, {
        current: sourceVersion(book, order),
        mayOverride: isOpenAsShown(book, order, body),
      });
      const ordered = linkToOrder(book, order, linked, stored?.id);
      // A pending bill takes no goods, so the warning waits until it is posted. The lines of a
      // bill already posted are passed along as what it held before.
      if (String(body.invalidflag) !== BillState.pending) {
        const before = isPosted ? stored.lines : [];
        warnOfPickedGoods(book, { source: order, lines: ordered, before }, body.skipMsgIds);
      }
      return {
        deliversLater,
        sourceId: order.id,
        // What is not delivered yet comes with a quantity of 0. The form that edits the bill refuses such lines.
        lines: ordered.filter(({ num }) => Number(num) !== 0),
        // A form without a choice of the shop sends the goods from where the order promised them.
        ...(!stored && !body['invid'] && { stockShopId: order.stockShopId }),
      };
    },
  });
  // The form holds the waybill number, and may have changed it.
  if (body.logis_billno !== undefined && book.get(result.pk).marks.waybill !== undefined)
    book.mark(result.pk, { waybill: undefined, waybillCompany: undefined }, authorOf(call));
  return result;
}

/**
 * The kind is looked at before the state, so a pending delivery or lending still needs the right
 * of its own kind.
 */
function rightToDisable({ kind, isPending }: Bill) {
  if (kind === saleDeliveryKind) return permissionMap.sendGoods.bill.edit;
  if (kind === sampleLendingKind) return permissionMap.sampleLending.disable;
  return isPending ? rights.pending.disable : rights.disable;
}

/**
 * Builds the answers for setting and clearing the flag, which differ in nothing but the value.
 */
const setAllotted = (isAllotted: boolean) => (params: { pk: string }, call: Call) => {
  requireRight(call);
  const book = bookOf(call.set);
  const { id, marks } = book.getValid(params.pk, saleKind);
  // This holds for clearing too: a shipped bill has to lose its shipped mark before the goods can
  // stop being ready.
  if (marks.isShipped) throw new Refusal(['单据已发货', 'This bill has been shipped.']);
  book.mark(id, { isAllotted }, authorOf(call));
  return {};
};

const setShipped = (isShipped: boolean) => (params: { pk: string }, call: Call) => {
  requireRight(call, isShipped ? rights.markShipped : rights.unmarkShipped);
  const book = bookOf(call.set);
  const { id, marks } = book.getValid(params.pk, saleKind);
  // Shipping comes after making ready. Together with the check in setAllotted this keeps a bill
  // from being shipped without being ready.
  if (!marks.isAllotted) throw new Refusal(['请先标记配货', 'Mark the goods as ready first.']);
  book.mark(id, { isShipped }, authorOf(call));
  return {};
};

export const saleBillAnswers = [
  answer(saleBillOps.load, ({ jsonparam }, call) =>
    saleRecord(call, bookOf(call.set).get(jsonparam.pk, saleKind, saleDeliveryKind)),
  ),
  answer(saleBillOps.save, ({ jsonparam }, call) =>
    isCollection(jsonparam)
      ? saveCollection(call, jsonparam, { settles: saleKind, partnerId: jsonparam.dwid })
      : saveSale(call, jsonparam),
  ),
  answer(saleBillOps.loadByOrder, ({ jsonparam }, call) =>
    saleByOrderRecord(call, bookOf(call.set).getValid(jsonparam.billid, saleOrderKind)),
  ),
  answer(saleBillOps.saveByOrder, ({ jsonparam }, call) => saveSale(call, jsonparam, jsonparam.billid)),

  answer(saleBillOps.disable, ({ pk }, call) => {
    const book = bookOf(call.set);
    // The bill is read before the right is checked, since its kind and state decide which right is
    // needed.
    const bill = book.get(pk, saleKind, saleDeliveryKind, sampleLendingKind);
    requireRight(call, rightToDisable(bill));
    book.disable(bill.id, authorOf(call));
    return {};
  }),
  answer(saleBillOps.finish, finishBill(saleKind, rights.finish)),
  answer(saleBillOps.setAllotted, setAllotted(true)),
  answer(saleBillOps.cancelAllotted, setAllotted(false)),
  answer(saleBillOps.setShipped, setShipped(true)),
  answer(saleBillOps.cancelShipped, setShipped(false)),
  answer(saleBillOps.deleteOweAndReopen, ({ pk }, call) => {
    requireRight(call, rights.deleteOweReopen);
    const { set } = call;
    const book = bookOf(set);
    const bill = book.getValid(pk, saleKind);
    // The tracked lines stand in the order of the bill's lines, and the code below pairs the two
    // by index.
    const tracked = trackedLines(book)(bill);
    if (!hasOpenLines(tracked)) refuseNothingOpen(set, bill);
    // Cuts each line down to what has been delivered. With 5 sold and 2 open, 3 remain; with all 5
    // open, nothing remains and the line is dropped. Quantities are decimal texts, hence the
    // comparison with '0'.
    const lines = bill.lines
      .map((line, index) => ({ line, open: tracked[index]!.open }))
      .map(({ line, open }) => (open === '0' ? line : withNum(line, minus(line.num, open))))
      .filter(({ num }) => num !== '0');
    book.edit(bill.id, { lines }, authorOf(call));
    return { data: { pk: bill.id, billno: bill.billno } };
  }),

  answer(saleBillOps.customerBalance, ({ dwid, invid, billtype }, { set }) => {
    const book = bookOf(set);
    // Type 2 looks among the orders, any other type among the sales, and just in the shop that was
    // asked for.
    const bills = filterRows(book.bills(billtype === '2' ? saleOrderKind : saleKind), {
      state: BillState.pending,
      shopId: invid,
    });
    // If the customer has several pending bills, the one that stands last in the book is offered.
    // Without one, the id stays undefined.
    return {
      balance: partnerBalances(book)(dwid),
      pendingid: bills.findLast(({ partnerId }) => partnerId === dwid)?.id,
    };
  }),
];
