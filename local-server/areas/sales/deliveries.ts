import { permissionMap } from '@client/contract/permissions';
import { type DeliveryRow, saleDeliveryOps } from '@client/contract/saleDeliveries';
import type { Id } from '@client/contract/session';
import type { Bill, BillInput } from '../../book/Bill';
import type { Book } from '../../book/Book';
import { billNames, flagOf, newestFirst, styleFilters } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { isListedFor } from '../../book/dataRights';
import { billRecord } from '../../book/forms/billRecord';
import { saveResult } from '../../book/forms/saveBill';
import { saleKind } from '../../book/kinds/sale';
import { saleDeliveryKind } from '../../book/kinds/saleDelivery';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { lineRow, lineSelection } from '../../book/lineRows';
import { answer, type Call } from '../../core/answer';
import { Refusal } from '../../core/Refusal';
import { hiddenFields, requireRight, seesAmounts } from '../../core/rights';
import { listOf } from '../../core/selectRows';
import { withoutHidden } from '../../core/withoutHidden';
import { deliverOwed } from './deliverOwed';

const servedBills = (book: Book, { lines }: Bill) =>
  [...new Set(lines.flatMap(({ source }) => source?.billId ?? []))].map((id) => book.get(id));

function servedFields(book: Book, delivery: Bill) {
  const served = servedBills(book, delivery);
  return {
    salesBillNo: served.map(({ billno }) => billno).join(),
    salesBillInfos: JSON.stringify(
      served.map(({ id, billno }) => ({ salesBillId: id, salesBillNo: billno })),
    ),
  };
}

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
    staffName: names.staff,
    totalNum: bill.totalNum,
    totalSum: bill.total,
    remark: bill.remark,
    printCount: String(bill.marks.printCount),
    shareFlag: flagOf(bill.marks.isShared),
    invalidFlag: bill.state,
  };
}

function editDelivery(call: Call, pk: Id, changes: (bill: Bill) => BillInput, hashkey?: string) {
  requireRight(call, permissionMap.sendGoods.bill.edit);
  const book = bookOf(call.set);
  const bill = book.get(pk, saleDeliveryKind);
  return saveResult(book.edit(bill.id, changes(bill), { operatorId: call.session.login.staffId, hashkey }));
}

/** `version` is the one that the user has seen. */
function refuseIfChanged(order: Bill, version: number | undefined) {
  if (version === undefined || Number(version) === order.version) return;
  throw new Refusal([
    `订单${order.billno}已被修改，请刷新`,
    `Order ${order.billno} has been changed meanwhile. Refresh the page.`,
  ]);
}

export const deliveryAnswers = [
  answer(saleDeliveryOps.load, ({ pk, jsonparam }, call) => {
    const book = bookOf(call.set);
    const bill = book.get(jsonparam?.pk ?? pk, saleDeliveryKind);
    const names = billNames(call.set, bill);
    return {
      ...billRecord(call, bill),
      finpay_balance: '0',
      dwid: bill.partnerId,
      show_dwid: names.partner,
      deliver: bill.staffId,
      show_deliver: names.staff,
      ...servedFields(book, bill),
    };
  }),
  answer(saleDeliveryOps.update, ({ jsonParam: { pk, remark, fileid, hashkey } }, call) =>
    editDelivery(
      call,
      pk,
      (bill) => ({
        remark: remark ?? bill.remark,
        extra: { ...bill.extra, ...(fileid !== undefined && { fileid }) },
      }),
      hashkey,
    ),
  ),
  answer(saleDeliveryOps.saveFile, ({ pk, fileid }, call) => {
    editDelivery(call, pk, ({ extra }) => ({ extra: { ...extra, fileid } }));
    return {};
  }),
  answer(saleDeliveryOps.deliverSales, ({ jsonParam, skipMsgIds }, call) => {
    const options = { from: saleKind, to: saleDeliveryKind, skipMsgIds };
    const { ids, total, time } = deliverOwed(call, jsonParam, options);
    return { data: { rows: ids, total }, time };
  }),
  answer(saleDeliveryOps.deliverOrders, ({ jsonParam, skipMsgIds }, call) => {
    const book = bookOf(call.set);
    const entries = jsonParam.map(({ billList, ...head }) => {
      for (const { id, ver } of billList) refuseIfChanged(book.getValid(id, saleOrderKind), ver);
      const details = billList.flatMap((order) =>
        order.details.map(({ id: detId, deliverNum: num, ...sku }) => ({ ...sku, detId, num })),
      );
      return { ...head, details };
    });
    const { ids, total, time } = deliverOwed(call, entries, {
      from: saleOrderKind,
      to: saleKind,
      skipMsgIds,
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
      search: { billNoOrClientName: ['billNo', 'salesBillNo', 'clientName'] },
      fields: { mainId: 'id', invalidflag: 'invalidFlag' },
      filters: {
        styleName: styleFilters(call.set).byText,
        salesBillId: (row, saleId) => servedBills(book, book.get(row.id)).some(({ id }) => id === saleId),
      },
      ignores: ['withDetailsFlag', 'returnDresCountFlag'],
      sums: ['totalNum', 'totalSum'],
      hidden: hiddenFields(call, { totalSum: saleDeliveryKind.amounts }),
      order: newestFirst,
    });
    if (!(params.jsonparam?.withDetailsFlag ?? params.withDetailsFlag)) return list;
    const hiddenPrices = seesAmounts(call, saleDeliveryKind.amounts)
      ? []
      : ['price', 'discount', 'realprice', 'total'];
    const detailsOf = (id: string) =>
      JSON.stringify(billRecord(call, book.get(id)).details.map((line) => withoutHidden(line, hiddenPrices)));
    return { ...list, dataList: list.dataList.map((row) => ({ ...row, details: detailsOf(row.id) })) };
  }),
  answer(saleDeliveryOps.lineList, (params, call) =>
    listOf(
      bookOf(call.set)
        .lines(saleDeliveryKind)
        .filter(isListedFor(call, saleDeliveryKind))
        .map((line) => lineRow(call.set, line)),
      params,
      lineSelection(call, saleDeliveryKind),
    ),
  ),
];
