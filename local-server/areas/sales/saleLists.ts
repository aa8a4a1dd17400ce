/*
 * Answers the lists of sales bills, of pending bills and of bill lines. Rows of bills are built
 * once for the whole account set and cached, and what the user may see is applied afterwards per
 * call. Lists of lines start from the valid bills instead, and look up matching bills when a
 * filter concerns the bill rather than the line. Both ways share `billSelection`, so a bill filter
 * means the same in the list and in an export of its lines.
 */
import { BillState } from '@client/contract/bills';
import { type SaleBillRow, type SaleLineRow, saleBillOps } from '@client/contract/saleBills';
import type { Bill } from '../../book/Bill';
import { openAmounts } from '../../book/balances';
import { billNames, flagOf, newestFirst, styleFilters } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { cachedRows } from '../../book/cachedRows';
import { isListedFor } from '../../book/dataRights';
import { saleKind } from '../../book/kinds/sale';
import { lineRow, lineSelection } from '../../book/lineRows';
import { paidOnBills, paymentsOnBills } from '../../book/money';
import { paidAmounts, paidFieldNames } from '../../book/paidAmounts';
import { payTypeIdOf } from '../../book/payments';
import { pendingList } from '../../book/pendingList';
import { totalProgress, trackedLines } from '../../book/progress';
import { isReportedFor } from '../../book/shopFilter';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { seesAmounts } from '../../core/rights';
import { listOf, matchingRows, type Selection } from '../../core/selectRows';

/**
 * Takes the set and not the call, because the cached result is shared between users. Anything that
 * depends on the user belongs in `saleRows` or `billSelection`.
 */
function allSaleRows(set: AccountSet): SaleBillRow[] {
  const book = bookOf(set);
  // Below zero while the customer owes: 20 sold with 5 paid leaves -15, which makes `flag` '0',
  // and paying 15 more makes it '1'.
  const openAmount = openAmounts(book);
  const linesOf = trackedLines(book);
  const paidOn = paidOnBills(book);
  const paymentsOn = book.cached(paymentsOnBills);
  const paidAmountsOf = paidAmounts(book);
  // Pending bills have a list of their own; disabled ones stay in here.
  const bills = book.bills(saleKind).filter(({ isPending }) => !isPending);
  return bills.map((bill) => {
    const names = billNames(set, bill);
    return {
      ...paidAmountsOf(bill),
      id: bill.id,
      billno: bill.billno,
      type: bill.kind.type,
      prodate: bill.prodate,
      dwid: bill.partnerId,
      dwname: names.partner,
      maininvid: bill.shopId,
      maininvname: names.shop,
      deliver: bill.staffId,
      delivername: names.staff,
      opname: names.operator,
      optime: bill.createdAt,
      updateoptime: bill.updatedAt,
      totalnum: bill.totalNum,
      totalmoney: bill.total,
      actualpay: paidOn(bill),
      restNum: bill.deliversLater ? totalProgress(linesOf(bill)).open : '0',
      paywayid: [...bill.payments, ...paymentsOn(bill)].map(payTypeIdOf).join(),
      flag: flagOf(Number(openAmount(bill.id)) >= 0),
      printflag: flagOf(bill.marks.printCount),
      printCount: String(bill.marks.printCount),
      shareFlag: flagOf(bill.marks.isShared),
      modifyShowName: bill.updatedAt && set.say(['已修改', 'Edited']),
      invalidflag: bill.state,
      invalidname: names.state,
      invdisflag: flagOf(bill.marks.isAllotted),
      shipFlag: flagOf(bill.marks.isShipped),
      rem: bill.remark,
    };
  });
}

/** The valid and disabled bills that the user may see. */
function saleRows(call: Call): SaleBillRow[] {
  const isListed = isListedFor(call, saleKind);
  // A row without a shop is checked as shop '', so the user's rights still decide about it.
  return cachedRows(call.set, allSaleRows).filter(({ maininvid = '' }) => isListed({ shopId: maininvid }));
}

/**
 * The filter passes bills with an open line. With a style, that same line must be of the style: a
 * bill that owes style A and has fully delivered style B does not match B.
 */
function owesGoods(set: AccountSet, styleId: string | undefined) {
  const book = bookOf(set);
  const linesOf = trackedLines(book);
  return ({ id }: SaleBillRow) =>
    linesOf(book.get(id)).some((line) => line.open !== '0' && (!styleId || line.styleId === styleId));
}

/**
 * State '2' looks at shipping, other states at allotment, so a bill that is both allotted and
 * shipped matches '1' as well as '2'.
 */
const hasGoodsState = ({ invdisflag, shipFlag }: SaleBillRow, state: string) =>
  state === '2' ? shipFlag === '1' : invdisflag === state;

/**
 * Amounts are hidden here and not in the cached rows, since the right to see them belongs to the
 * user.
 */
const billSelection = (call: Call, styleId?: string): Selection<SaleBillRow> => ({
  search: { billNoOrClientName: ['billno', 'dwname'], dwxxNameLike: ['dwname'], rem: ['rem'] },
  fields: {
    shopid: 'maininvid',
    // The names by which columns of tables sort.
    billNo: 'billno',
    opTime: 'optime',
    invname: 'maininvname',
    seller: 'delivername',
  },
  filters: {
    styleid: styleFilters(call.set).byId,
    // Looks at the bill alone, not at the value that was asked for.
    deliverFlag: ({ id }) => bookOf(call.set).get(id).deliversLater,
    hasRestSumOnly: owesGoods(call.set, styleId),
    // The field joins several ids with commas. Comparing whole parts keeps '1' from matching '11'.
    paywayid: ({ paywayid }, id) => paywayid.split(',').includes(id),
    invdisflag: hasGoodsState,
  },
  ignores: ['returnDresCountFlag', 'searchSpecialSum'],
  sums: ['totalnum', 'totalmoney', 'actualpay'],
  // Disabled bills are listed but do not add to the sums.
  isSummed: ({ invalidflag }) => invalidflag === BillState.valid,
  hidden: seesAmounts(call, saleKind.amounts) ? [] : ['totalmoney', 'actualpay', ...paidFieldNames],
  order: newestFirst,
});

/**
 * Gives one row per line of the valid bills that `isSeen` passes. `restNum` is '0' unless the
 * goods of the bill are delivered later.
 */
function lineRows(set: AccountSet, isSeen: (bill: Bill) => boolean): SaleLineRow[] {
  const book = bookOf(set);
  const linesOf = trackedLines(book);
  return book
    .validBills(saleKind)
    .filter(isSeen)
    .flatMap((bill) =>
      linesOf(bill).map((line) => {
        const row = lineRow(set, { ...line, bill });
        return {
          ...row,
          restNum: bill.deliversLater ? line.open : '0',
          invname: row.shopname,
          propdresColorCode: row.colorid,
        };
      }),
    );
}

/** Filters of the list of bills that an export of their lines sends, too. */
const billFilters = ['billNoOrClientName', 'flag', 'invalidflag', 'invdisflag', 'mainRemark', 'paywayid'];

function isOnMatchingBill(call: Call, params: object): (line: SaleLineRow) => boolean {
  // Drops empty filters and those that are not about the bill, and hands on `mainRemark` as `rem`,
  // the name it has in rows of bills.
  const { mainRemark: rem, ...asked } = Object.fromEntries(
    Object.entries(params).filter(([name, value]) => billFilters.includes(name) && value),
  );
  // Without a bill filter there is no need to go through the bills.
  if (!rem && !Object.keys(asked).length) return () => true;
  // Goes through `saleRows`, so a bill filter also limits the lines to bills that the user may see
  // in the list, even for the report.
  const bills = new Set(
    matchingRows(saleRows(call), { ...asked, rem }, billSelection(call)).map(({ id }) => id),
  );
  return ({ mainid }) => bills.has(mainid);
}

/** Answers a list of the lines of the bills that `isSeenBy` passes. */
const lineAnswer = (
  operation: typeof saleBillOps.lineList,
  isSeenBy: (call: Call) => (bill: Bill) => boolean,
) =>
  answer(operation, (params, call) => {
    const { fields, ...selection } = lineSelection<SaleLineRow>(call, saleKind);
    const rows = lineRows(call.set, isSeenBy(call));
    // The bill filters have been applied by `isOnMatchingBill` already, so the selection of lines
    // has to pass over them.
    return listOf(rows.filter(isOnMatchingBill(call, params)), params, {
      ...selection,
      fields: { ...fields, billNo: 'billno', totalnum: 'num', totalmoney: 'mat_money' },
      ignores: billFilters,
    });
  });

export const saleListAnswers = [
  answer(saleBillOps.list, (params, call) =>
    listOf(saleRows(call), params, billSelection(call, params.jsonparam?.styleid)),
  ),
  answer(saleBillOps.pendingList, (params, call) => pendingList(call, saleKind, params)),
  lineAnswer(saleBillOps.lineList, (call) => isListedFor(call, saleKind)),
  lineAnswer(saleBillOps.reportLineList, isReportedFor),
];
