/*
 * Answers the requests that load, correct and list deliveries, and those that deliver goods from
 * sales bills or orders. New bills are made by `deliverOwed`; the answers here only bring the
 * request into its form and choose the kinds. Corrections go through `editDelivery`, which checks
 * the right and hands the current bill to a function that returns the changes. Which sales bills a
 * delivery serves is worked out from the `source` of its lines, both for the rows and for the
 * filter by sales bill.
 */
import { permissionMap } from '@client/contract/permissions';
import { type CorrectedLine, type DeliveryRow, saleDeliveryOps } from '@client/contract/saleDeliveries';
import type { Id } from '@client/contract/session';
import type { Bill, BillInput, BillLine } from '../../book/Bill';
import type { Book } from '../../book/Book';
import { billNames, flagOf, newestFirst, styleFilters } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { isListedFor } from '../../book/dataRights';
import { billRecord } from '../../book/forms/billRecord';
import { plainLine } from '../../book/forms/plainLines';
import { readFigure } from '../../book/forms/readLines';
import { saveResult } from '../../book/forms/saveBill';
import { saleKind } from '../../book/kinds/sale';
import { saleDeliveryKind } from '../../book/kinds/saleDelivery';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { lineRow } from '../../book/lineRows';
import { withNum } from '../../book/lines';
import { trackedLines } from '../../book/progress';
import { refuseOutdated } from '../../book/refuseOutdated';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { deliversSeparately } from '../../core/deliversSeparately';
import { nameOf } from '../../core/names';
import { minus } from '../../core/numbers';
import { Refusal } from '../../core/Refusal';
import { hiddenFields, requireRight, seesAmounts } from '../../core/rights';
import { listOf } from '../../core/selectRows';
import { sumRows } from '../../core/sums';
import { withoutHidden } from '../../core/withoutHidden';
import { shops } from '../../seed/organisation';
import { deliverOwed } from './deliverOwed';

/**
 * A bill that several lines come from is returned once, in the order in which the lines first name
 * it. Lines without a source are skipped.
 */
const servedBills = (book: Book, { lines }: Bill) =>
  [...new Set(lines.flatMap(({ source }) => source?.billId ?? []))].map((id) => book.get(id));

/**
 * One delivery can serve several sales bills, so the numbers are joined by commas for display and
 * search, and also given as JSON text that pairs each number with its id.
 */
function servedFields(book: Book, delivery: Bill) {
  const served = servedBills(book, delivery);
  return {
    salesBillNo: served.map(({ billno }) => billno).join(),
    salesBillInfos: JSON.stringify(
      served.map(({ id, billno }) => ({ salesBillId: id, salesBillNo: billno })),
    ),
  };
}

/**
 * `shopName` is the shop of the bill, and `invName` the shop or warehouse that the goods leave.
 * The two can differ.
 */
function deliveryRow(call: Call, bill: Bill): DeliveryRow {
  const names = billNames(call.set, bill);
  return {
    id: bill.id,
    billNo: bill.billno,
    ...servedFields(bookOf(call.set), bill),
    prodate: bill.prodate,
    optime: bill.createdAt,
    clientId: bill.partnerId,
    clientName: names.partner,
    shopId: bill.shopId,
    shopName: names.shop,
    invName: nameOf(call.set, shops, bill.stockShopId),
    staffName: names.staff,
    totalNum: bill.totalNum,
    totalSum: bill.total,
    remark: bill.remark,
    printCount: String(bill.marks.printCount),
    shareFlag: flagOf(bill.marks.isShared),
    invalidFlag: bill.state,
  };
}

/**
 * Each row stands for one delivered line, but its `id` is that of the whole delivery, so several
 * rows can share an id. The sales bill is looked up from the line's own source, and its number is
 * empty if there is none.
 */
function deliveredLine(set: AccountSet, line: BillLine & { bill: Bill }) {
  const { bill } = line;
  const row = lineRow(set, line);
  return {
    id: bill.id,
    deliverbillno: row.billno,
    salesbillno: bookOf(set).find(line.source?.billId)?.billno ?? '',
    prodate: row.prodate,
    clientId: row.dwid,
    dwname: row.dw_name,
    sellerName: row.seller,
    shopid: row.shopid,
    shopName: row.shopname,
    invid: bill.stockShopId,
    invName: nameOf(set, shops, bill.stockShopId),
    styleId: row.styleid,
    styleclassid: row.styleclassid,
    season: row.season,
    mat_code: row.mat_code,
    mat_name: row.mat_name,
    mat_colorid: row.colorid,
    mat_color: row.mat_color,
    mat_size: row.mat_size,
    fileid: row.fileid,
    num: row.num,
    mat_money: row.mat_money,
    rem: row.rem,
  };
}

/** What is no longer delivered is owed again. */
function correctLines(book: Book, delivery: Bill, details: readonly CorrectedLine[]): BillInput {
  const linesOf = trackedLines(book);
  // `details` must name every line that is to stay: a line that it doesn't mention is dropped from
  // the delivery.
  const lines = delivery.lines.flatMap((line) => {
    const sent = details.find(({ pk }) => String(pk) === line.id);
    if (!sent) return [];
    // Without a quantity the line keeps the one it has, so a remark can be changed alone.
    const num = sent.num === undefined ? line.num : readFigure(sent.num);
    // A line that is already negative may stay so; only a line of 0 or more can't be turned into a
    // negative one.
    if (Number(num) < 0 && Number(line.num) >= 0)
      throw new Refusal(['发货数量不能小于0', 'A delivered quantity cannot be below 0.']);
    const source = book.find(line.source?.billId);
    const open = source && linesOf(source).find(({ id }) => id === line.source?.lineId)?.open;
    // What is still open doesn't contain the pieces of this line, so the increase is compared and
    // not the new quantity. With 4 delivered and 5 open, 9 is accepted because 5 are added, and 10
    // is refused. A line whose source line isn't found has no upper limit.
    const added = minus(num, line.num);
    if (open !== undefined && Number(added) > Number(open))
      throw new Refusal([`最多还能发货${open}件`, `Only ${open} more can be delivered.`]);
    return num === '0' ? [] : [{ ...withNum(line, num), remark: sent.rem ?? line.remark }];
  });
  // Lines that were left out and lines set to 0 are both gone by now, so either way of emptying
  // the delivery ends here.
  if (!lines.length)
    throw new Refusal(['发货单不能没有商品，请作废', 'A delivery needs goods. Void it instead.']);
  // The total is summed from the corrected lines, since the old one still includes the dropped
  // pieces.
  return { lines, total: sumRows(lines, 'total') };
}

/**
 * `changes` is given the bill as it is in the book now, so values that the request leaves out can
 * be taken from it. Only deliveries are accepted: an id of another kind can't be edited this way.
 */
function editDelivery(call: Call, pk: Id, changes: (bill: Bill) => BillInput, hashkey?: string) {
  requireRight(call, permissionMap.sendGoods.bill.edit);
  const book = bookOf(call.set);
  const bill = book.get(pk, saleDeliveryKind);
  return saveResult(book.edit(bill.id, changes(bill), { operatorId: call.session.login.staffId, hashkey }));
}

export const deliveryAnswers = [
  answer(saleDeliveryOps.load, ({ pk, jsonparam }, call) => {
    const book = bookOf(call.set);
    // Elsewhere the sales bill is what is delivered.
    const kinds = deliversSeparately(call.set) ? [saleDeliveryKind] : [saleDeliveryKind, saleKind];
    // An id inside `jsonparam` takes precedence over the outer one.
    const bill = book.get(jsonparam?.pk ?? pk, ...kinds);
    const names = billNames(call.set, bill);
    const record = billRecord(call, bill);
    return {
      ...record,
      details: record.details.map((line) => ({
        ...plainLine(line),
        mat_propdres_style_unit: line.mat_propdres_style_unit,
      })),
      finpay_balance: '0',
      dwid: bill.partnerId,
      show_dwid: names.partner,
      deliver: bill.staffId,
      show_deliver: names.staff,
      ...servedFields(book, bill),
    };
  }),
  answer(saleDeliveryOps.update, ({ jsonParam: { pk, remark, fileid, hashkey, details } }, call) =>
    editDelivery(
      call,
      pk,
      (bill) => ({
        ...correctLines(bookOf(call.set), bill, details),
        remark: remark ?? bill.remark,
        extra: { ...bill.extra, ...(fileid !== undefined && { fileid }) },
      }),
      hashkey,
    ),
  ),
  answer(saleDeliveryOps.saveFile, ({ pk, fileid }, call) => {
    // `extra` is spread first so that its other entries stay with the bill when the file changes.
    editDelivery(call, pk, ({ extra }) => ({ extra: { ...extra, fileid } }));
    return {};
  }),
  answer(saleDeliveryOps.deliverSales, ({ jsonParam, skipMsgIds, hashkey }, call) => {
    const options = { from: saleKind, to: saleDeliveryKind, skipMsgIds, hashkey };
    const { ids, total, time } = deliverOwed(call, jsonParam, options);
    return { data: { rows: ids, total }, time };
  }),
  answer(saleDeliveryOps.deliverOrders, ({ jsonParam, skipMsgIds, hashkey }, call) => {
    const book = bookOf(call.set);
    // The first attempt has changed the orders.
    book.refuseRepeat(hashkey);
    // All entries are mapped, and with them all versions checked, before `deliverOwed` posts
    // anything. One outdated order therefore refuses the whole request.
    const entries = jsonParam.map(({ billList, ...head }) => {
      for (const { id, ver } of billList) refuseOutdated(call.set, book.getValid(id, saleOrderKind), ver);
      // The lines of all orders in an entry become one list. `deliverOwed` finds the order of a
      // line by `detId` and makes one bill for each shop that goods leave, so two orders can end
      // up in one sales bill.
      const details = billList.flatMap((order) =>
        order.details.map(({ id: detId, deliverNum: num, ...sku }) => ({ ...sku, detId, num })),
      );
      return { ...head, details };
    });
    // Delivering an order makes a sales bill, whereas `deliverSales` makes a delivery from a sales
    // bill.
    const { ids, total, time } = deliverOwed(call, entries, {
      from: saleOrderKind,
      to: saleKind,
      skipMsgIds,
      hashkey,
    });
    return { data: { rows: ids.map((billId) => ({ billId })), total }, time };
  }),

  answer(saleDeliveryOps.list, (params, call) => {
    const book = bookOf(call.set);
    const rows = book
      .bills(saleDeliveryKind)
      .filter(isListedFor(call, saleDeliveryKind))
      .map((bill) => deliveryRow(call, bill));
    const list = listOf(rows, params, {
      search: {
        billNoOrClientName: ['billNo', 'salesBillNo', 'clientName'],
        search: ['billNo', 'salesBillNo', 'clientName'],
      },
      fields: { mainId: 'id', invalidflag: 'invalidFlag', opTime: 'optime', totalnum: 'totalNum' },
      filters: {
        styleName: styleFilters(call.set).byText,
        styleId: styleFilters(call.set).byId,
        // The row has the ids of the sales bills only inside JSON text, so the bills are worked
        // out again from the delivery.
        salesBillId: (row, saleId) => servedBills(book, book.get(row.id)).some(({ id }) => id === saleId),
      },
      ignores: ['withDetailsFlag', 'returnDresCountFlag'],
      sums: ['totalNum', 'totalSum'],
      hidden: hiddenFields(call, { totalSum: saleDeliveryKind.amounts }),
      order: newestFirst,
    });
    // The flag may be sent inside `jsonparam` or beside it, and the inner one takes precedence.
    if (!(params.jsonparam?.withDetailsFlag ?? params.withDetailsFlag)) return list;
    // The details are turned into JSON text, where the list's own `hidden` can't reach them. The
    // prices must be taken out of each line before that.
    const hiddenPrices = seesAmounts(call, saleDeliveryKind.amounts)
      ? []
      : ['price', 'discount', 'realprice', 'total'];
    const detailsOf = (id: string) =>
      JSON.stringify(billRecord(call, book.get(id)).details.map((line) => withoutHidden(line, hiddenPrices)));
    // Added after `listOf`, so the details are built only for the rows that are returned and not
    // for every delivery.
    return { ...list, dataList: list.dataList.map((row) => ({ ...row, details: detailsOf(row.id) })) };
  }),
  answer(saleDeliveryOps.lineList, (params, call) => {
    // The data rights are applied to each line before the rows and their sums are made.
    const rows = bookOf(call.set)
      .lines(saleDeliveryKind)
      .filter(isListedFor(call, saleDeliveryKind))
      .map((line) => deliveredLine(call.set, line));
    return listOf(rows, params, {
      search: { styleName: ['mat_code', 'mat_name'], stylename: ['mat_code', 'mat_name'], rem: ['rem'] },
      fields: { deliverBillNo: 'deliverbillno' },
      ignores: ['search_list', 'invalidflag'],
      sums: ['num', 'mat_money'],
      hidden: hiddenFields(call, { mat_money: saleDeliveryKind.amounts }),
      order: newestFirst,
    });
  }),
];
