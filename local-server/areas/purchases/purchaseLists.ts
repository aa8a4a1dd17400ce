/*
 * Builds the lists of purchase bills, purchase orders and their lines. For each request the rows
 * are made in full from the book, and listOf then searches, filters, sums, sorts and hides fields
 * as its selection says. Rows therefore carry amounts and supplier names at first, and the hidden
 * fields are what keeps them from users without the right. The list of orders and that of orders
 * to receive share one selection.
 */
import { type BillLineRow, BillState } from '@client/contract/bills';
import { providerOps } from '@client/contract/providers';
import { type PurchaseBillRow, type PurchaseLineRow, purchaseBillOps } from '@client/contract/purchaseBills';
import { type PurchaseOrderRow, purchaseOrderOps, ReceiptStatus } from '@client/contract/purchaseOrders';
import type { BillKind } from '../../book/Bill';
import { openBalances } from '../../book/balances';
import { billNames, flagOf, newestFirst, numberFilters, styleFilters } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { isListedFor } from '../../book/dataRights';
import { amountPaid } from '../../book/effects';
import { purchaseKind } from '../../book/kinds/purchase';
import { purchaseOrderKind } from '../../book/kinds/purchaseOrder';
import { lineRow, newestBillFirst } from '../../book/lineRows';
import { listedBills } from '../../book/listedBills';
import { paidAmounts, paidFieldNames } from '../../book/paidAmounts';
import { pendingList } from '../../book/pendingList';
import { hasOpenLines, type Progress, totalProgress, trackedLines } from '../../book/progress';
import { answer, type Call } from '../../core/answer';
import { type Caller, seesAmounts, seesProviders } from '../../core/rights';
import { listOf, type Selection } from '../../core/selectRows';
import { dictionaries } from '../../seed/userData';

/**
 * Gives the fields to hide, or none if the caller may see providers. The callers must pass each
 * name under which their rows carry the supplier, as the same text can be there two or three
 * times.
 */
const hiddenNames = <Field extends string>(caller: Caller, ...fields: Field[]) =>
  seesProviders(caller) ? [] : fields;

/**
 * The same amount can be in a row twice, as total and mat_money, so all of its names have to be
 * listed here.
 */
const LINE_AMOUNTS = ['total', 'price', 'realprice', 'mat_money', 'diffsum'] as const;

/**
 * The right that uncovers amounts depends on the kind of bill, so order lines and purchase lines
 * can be hidden independently of each other.
 */
const hiddenLineAmounts = (caller: Caller, { amounts }: BillKind) =>
  seesAmounts(caller, amounts) ? [] : LINE_AMOUNTS;

function purchaseRows(call: Call): PurchaseBillRow[] {
  const { set } = call;
  const book = bookOf(set);
  // The look-ups for paid amounts and balances are made once for the request and then used for
  // each bill, not built anew per row.
  const paidAmountsOf = paidAmounts(book);
  const balanceOf = openBalances(book);
  return listedBills(call, purchaseKind).map((bill) => {
    const names = billNames(set, bill);
    return {
      ...paidAmountsOf(bill),
      balance: balanceOf(bill),
      optime: bill.createdAt,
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

/**
 * Derives the status of an order from its lines. With 12 and 8 pieces ordered and 5 and 3
 * delivered, lines are still open and something has come, so the order is partial. Quantities are
 * texts, hence the comparison with '0'.
 */
function receiptStatusOf(lines: Progress[]): ReceiptStatus {
  if (hasOpenLines(lines)) {
    return lines.some(({ delivered }) => delivered !== '0') ? ReceiptStatus.partial : ReceiptStatus.none;
  }
  // Nothing is open any more. One line with a terminated quantity is enough to make the whole
  // order terminated, even if the others were delivered in full.
  return lines.some(({ terminated }) => terminated !== '0')
    ? ReceiptStatus.terminated
    : ReceiptStatus.complete;
}

function orderRows(call: Call): PurchaseOrderRow[] {
  const { set } = call;
  const book = bookOf(set);
  const linesOf = trackedLines(book);
  const paidAmountsOf = paidAmounts(book);
  const statuses = dictionaries(set).sql_puredmain_type;
  return listedBills(call, purchaseOrderKind).map((order) => {
    const names = billNames(set, order);
    const lines = linesOf(order);
    // Status and totals come from the same tracked lines, so the flag agrees with the quantities
    // received and still open in the row.
    const { delivered, open } = totalProgress(lines);
    const flag = receiptStatusOf(lines);
    return {
      ...paidAmountsOf(order),
      optime: order.createdAt,
      rem: order.remark,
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

/** A row with the further fields that the list can be filtered by. */
interface FilteredLine
  extends PurchaseLineRow,
    Pick<BillLineRow, 'realprice' | 'mat_money' | 'diffsum' | 'dw_name' | 'provideridname'> {
  /**
   * These fields are not shown under the names below. They hold the ids that filters compare with,
   * while the propdres fields hold the readable names.
   */
  shopid: string;
  dwid: string;
  styleclassid: string;
  season: string;
  colorid: string;
  sizeid: string;
}

const lineRows = (call: Call): FilteredLine[] =>
  bookOf(call.set)
    .lines(purchaseKind)
    .filter(isListedFor(call, purchaseKind))
    .map((line) => {
      // The row's values are repeated under the names that this list's table, search and sums use.
      // Both sets are needed, because exports read the mat_ names and the sums read realnum and
      // total.
      const row = lineRow(call.set, line);
      return {
        ...row,
        propdresStyleCode: row.mat_code,
        propdresStyleName: row.mat_name,
        propdresColorid: row.mat_color,
        propdresSizeid: row.mat_size,
        realnum: row.num,
        total: row.mat_money,
        mainBillno: row.billno,
        mainProdate: row.prodate,
        mainDwxxNameshort: row.dw_name,
        mainShopName: row.shopname,
      };
    });

/**
 * Gives the lines of valid orders with their progress. A line of 12 pieces of which 5 have come
 * has recvnum 5 and restnum 7, if nothing was terminated.
 */
function orderLineRows(call: Call) {
  const { set } = call;
  const book = bookOf(set);
  const linesOf = trackedLines(book);
  return book
    .validBills(purchaseOrderKind)
    .filter(isListedFor(call, purchaseOrderKind))
    .flatMap((bill) =>
      linesOf(bill).map((line) => {
        const row = lineRow(set, { ...line, bill });
        return {
          ...row,
          propdresColorid: row.mat_color,
          propdresSizeid: row.mat_size,
          total: row.mat_money,
          recvnum: line.delivered,
          restnum: line.open,
          main_optime: row.optime,
          opname: billNames(set, bill).operator,
          invname: row.shopname,
          provideridname: row.dw_name,
        };
      }),
    );
}

/**
 * The statuses in which goods can still arrive. They serve both the filter for open orders and the
 * list of orders to receive.
 */
const OPEN: ReceiptStatus[] = [ReceiptStatus.none, ReceiptStatus.partial];

const orderSelection = (call: Call): Selection<PurchaseOrderRow> => ({
  search: { searchToken: ['billno', 'provideridname'], rem: ['rem'] },
  // The names by which columns of the table sort.
  fields: { billNo: 'billno', totalmoney: 'totalsum', opTime: 'optime' },
  filters: {
    ...numberFilters,
    styleid: styleFilters(call.set).byId,
    // ReceiptStatus.open is a value to ask for and not one that a row has: receiptStatusOf gives
    // none or partial for such orders. Other values must match exactly.
    flag: ({ flag }, wanted) => (wanted === ReceiptStatus.open ? OPEN.includes(flag) : flag === wanted),
  },
  sums: ['totalnum', 'totalsum', 'purcost', 'diffnum'],
  // Orders in another state can stay in the list, but they must not add to the totals.
  isSummed: ({ invalidflag }) => invalidflag === BillState.valid,
  hidden: [
    ...(seesAmounts(call, purchaseOrderKind.amounts)
      ? []
      : (['totalsum', 'pricedec', ...paidFieldNames] as const)),
    ...hiddenNames(call, 'provideridname'),
  ],
  order: newestFirst,
});

export const purchaseListAnswers = [
  answer(purchaseBillOps.list, (params, call) =>
    listOf(purchaseRows(call), params, {
      search: { billNoLike: ['billno', 'dwname'] },
      // The name by which a column of the table sorts.
      fields: { billNo: 'billno' },
      sums: ['totalnum', 'totalmoney', 'paysum', 'balance'],
      // The sums cover valid bills only, so a disabled bill in the list leaves the totals as they
      // are.
      isSummed: ({ invalidflag }) => invalidflag === BillState.valid,
      hidden: [
        ...(seesAmounts(call, purchaseKind.amounts)
          ? []
          : (['totalmoney', 'paysum', 'balance', ...paidFieldNames] as const)),
        ...hiddenNames(call, 'dwname'),
      ],
      order: newestFirst,
    }),
  ),
  answer(purchaseBillOps.lineList, (params, call) =>
    listOf(lineRows(call), params, {
      search: { concatPropdresStyleCodePropdresStyleName: ['propdresStyleCode', 'propdresStyleName'] },
      fields: {
        mainShopid: 'shopid',
        mainDwid: 'dwid',
        propdresStyleClassid: 'styleclassid',
        propdresStyleSeason: 'season',
      },
      filters: {
        // The row's field of this name holds the colour's name, while the request sends an id.
        // Without this filter the id would be compared with the name.
        propdresColorid: ({ colorid }, id) => colorid === id,
        propdresSizeid: ({ sizeid }, id) => sizeid === id,
      },
      sums: ['realnum', 'total'],
      hidden: [
        ...hiddenLineAmounts(call, purchaseKind),
        ...hiddenNames(call, 'mainDwxxNameshort', 'dw_name', 'provideridname'),
      ],
      order: newestBillFirst,
    }),
  ),
  answer(purchaseBillOps.pendingList, (params, call) => pendingList(call, purchaseKind, params)),
  answer(purchaseOrderOps.list, (params, call) => listOf(orderRows(call), params, orderSelection(call))),
  answer(providerOps.ordersToReceive, (params, call) => {
    // Reduced before listOf runs, so that the sums cover these orders alone and not the completed
    // or disabled ones.
    const open = orderRows(call).filter(
      ({ flag, invalidflag }) => OPEN.includes(flag) && invalidflag === BillState.valid,
    );
    const list = listOf(open, params, orderSelection(call));
    // A search_list of 0 asks for no rows. The sums and the rest of the result are kept, and
    // String accepts the number as well as the text.
    return String(params.search_list) === '0' ? { ...list, dataList: [] } : list;
  }),
  answer(purchaseOrderOps.lineList, (params, call) =>
    listOf(orderLineRows(call), params, {
      fields: {
        mainInvid: 'shopid',
        mainDwid: 'dwid',
        propdresStyleid: 'styleid',
        propdresStyleClassid: 'styleclassid',
      },
      sums: ['num', 'total', 'recvnum', 'restnum'],
      hidden: [
        ...hiddenLineAmounts(call, purchaseOrderKind),
        ...hiddenNames(call, 'provideridname', 'dw_name'),
      ],
      order: newestBillFirst,
    }),
  ),
];
