import { type PurchaseBillRow, purchaseBillOps } from '@client/contract/purchaseBills';
import { type PurchaseOrderRow, purchaseOrderOps, ReceiptStatus } from '@client/contract/purchaseOrders';
import { billNames, flagOf, newestFirst, numberFilters } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { isListedFor } from '../../book/dataRights';
import { amountPaid } from '../../book/effects';
import { purchaseKind } from '../../book/kinds/purchase';
import { purchaseOrderKind } from '../../book/kinds/purchaseOrder';
import { pendingList } from '../../book/pendingList';
import { hasOpenLines, type Progress, totalProgress, trackedLines } from '../../book/progress';
import { answer, type Call } from '../../core/answer';
import { type Caller, hiddenFields, seesProviders } from '../../core/rights';
import { listOf } from '../../core/selectRows';
import { dictionaries } from '../../seed/userData';

const hiddenNames = <Field extends string>(caller: Caller, field: Field) =>
  seesProviders(caller) ? [] : [field];

function purchaseRows(call: Call): PurchaseBillRow[] {
  const { set } = call;
  return bookOf(set)
    .bills(purchaseKind)
    .filter(({ isPending }) => !isPending)
    .filter(isListedFor(call, purchaseKind))
    .map((bill) => {
      const names = billNames(set, bill);
      return {
        id: bill.id,
        billno: bill.billno,
        prodate: bill.prodate,
        dwid: bill.partnerId,
        dwname: names.partner,
        deliver: bill.staffId,
        opname: names.operator,
        shopid: bill.shopId,
        shopname: names.shop,
        totalnum: bill.totalNum,
        totalmoney: bill.total,
        paysum: amountPaid(bill),
        printflag: flagOf(bill.marks.printCount),
        modifyShowName: bill.updatedAt && set.say(['已修改', 'Edited']),
        invalidflag: bill.state,
      };
    });
}

function receiptStatusOf(lines: Progress[]): ReceiptStatus {
  if (hasOpenLines(lines)) {
    return lines.some(({ delivered }) => delivered !== '0') ? ReceiptStatus.partial : ReceiptStatus.none;
  }
  return lines.some(({ terminated }) => terminated !== '0')
    ? ReceiptStatus.terminated
    : ReceiptStatus.complete;
}

function orderRows(call: Call): PurchaseOrderRow[] {
  const { set } = call;
  const book = bookOf(set);
  const linesOf = trackedLines(book);
  const statuses = dictionaries(set).sql_puredmain_type;
  return book
    .bills(purchaseOrderKind)
    .filter(({ isPending }) => !isPending)
    .filter(isListedFor(call, purchaseOrderKind))
    .map((order) => {
      const names = billNames(set, order);
      const lines = linesOf(order);
      const { delivered, open } = totalProgress(lines);
      const flag = receiptStatusOf(lines);
      return {
        id: order.id,
        billno: order.billno,
        prodate: order.prodate,
        dwid: order.partnerId,
        provideridname: names.partner,
        respopid: order.staffId,
        respstaffName: names.staff,
        invid: order.shopId,
        invname: names.shop,
        totalnum: order.totalNum,
        totalsum: order.total,
        purcost: delivered,
        diffnum: open,
        pricedec: amountPaid(order),
        flag,
        deliveryflag: statuses.find(({ sid }) => String(sid) === flag)?.name ?? '',
        printflag: flagOf(order.marks.printCount),
        invalidflag: order.state,
      };
    });
}

const OPEN: ReceiptStatus[] = [ReceiptStatus.none, ReceiptStatus.partial];

export const purchaseListAnswers = [
  answer(purchaseBillOps.list, (params, call) =>
    listOf(purchaseRows(call), params, {
      search: { billNoLike: ['billno', 'dwname'] },
      sums: ['totalnum', 'totalmoney'],
      hidden: [
        ...hiddenFields(call, { totalmoney: purchaseKind.amounts, paysum: purchaseKind.amounts }),
        ...hiddenNames(call, 'dwname'),
      ],
      order: newestFirst,
    }),
  ),
  answer(purchaseBillOps.pendingList, (params, call) => pendingList(call, purchaseKind, params)),
  answer(purchaseOrderOps.list, (params, call) =>
    listOf(orderRows(call), params, {
      search: { searchToken: ['billno', 'provideridname'] },
      filters: {
        ...numberFilters,
        flag: ({ flag }, wanted) => (wanted === ReceiptStatus.open ? OPEN.includes(flag) : flag === wanted),
      },
      sums: ['totalnum', 'totalsum', 'purcost', 'diffnum'],
      hidden: [
        ...hiddenFields(call, { totalsum: purchaseOrderKind.amounts, pricedec: purchaseOrderKind.amounts }),
        ...hiddenNames(call, 'provideridname'),
      ],
      order: newestFirst,
    }),
  ),
];
