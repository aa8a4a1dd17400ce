/*
 * Turns the book's account entries into movements and answers the account flow, the totals per
 * account, the classes, the category sums and their details. Two row sources feed these answers:
 * `movements` has a row per account entry, `categoryLines` a row per charge of an income or
 * expense bill. Both drop the shops that the user may not see before anything is matched or
 * summed. Signed amounts become a positive `money` with a direction in `inouttype`.
 */
import { ServerBillType } from '@client/contract/bills';
import {
  type AccountMovement,
  type AccountTotals,
  type CategorySum,
  incomeExpenseOps,
  type MovementClass,
  MovementType,
  type SumDetail,
} from '@client/contract/incomeExpense';
import type { Bill } from '../../book/Bill';
import { bookOf } from '../../book/bookOf';
import { cachedRows } from '../../book/cachedRows';
import { incomeExpenseKind } from '../../book/kinds/incomeExpense';
import { shopFilter } from '../../book/shopFilter';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { magnitude } from '../../core/numbers';
import { hiddenFields, seesProviders } from '../../core/rights';
import { flattened, listOf, matchingRows, pagingOf } from '../../core/selectRows';
import { filterRows, sumGroups, sumRows } from '../../core/sums';
import type { ExportTarget } from '../../exports/ExportTarget';
import { allRowsOf } from '../../exports/ExportTarget';
import { EXPENSE, INCOME, incomeExpenseCategories } from '../../seed/incomeExpense';
import { shops } from '../../seed/organisation';
import { partners } from '../../seed/partners';
import { accounts } from '../../seed/settlementAccounts';

const typeCodes: Partial<Record<ServerBillType, MovementType>> = {
  [ServerBillType.sale]: MovementType.sale,
  [ServerBillType.saleOrder]: MovementType.saleOrder,
  [ServerBillType.collection]: MovementType.collection,
  [ServerBillType.agencyReceipt]: MovementType.agencyReceipt,
  [ServerBillType.purchase]: MovementType.purchase,
  [ServerBillType.purchaseOrder]: MovementType.purchaseOrder,
  [ServerBillType.topUp]: MovementType.topUp,
  [ServerBillType.accountTransfer]: MovementType.accountTransfer,
};

/**
 * A kind that is missing from `typeCodes` has no type of its own here and is told apart by its
 * direction alone.
 */
const movementTypeOf = ({ kind }: Bill, inouttype: string): MovementType =>
  typeCodes[kind.type] ?? (inouttype === INCOME ? MovementType.income : MovementType.expense);

type Movement = Omit<AccountMovement, 'id'>;

/**
 * An amount of -80.5 becomes an expense with `money` and `outMoney` 80.5 and `inMoney` '0'. The
 * sign is tested before it is dropped, and zero would count as income.
 */
function movementOf(set: AccountSet, bill: Bill, accountId: string, amount: string): Movement {
  const account = set.table(accounts).get(accountId);
  const inouttype = Number(amount) < 0 ? EXPENSE : INCOME;
  return {
    billid: bill.id,
    billno: bill.billno,
    billtypeCode: movementTypeOf(bill, inouttype),
    billtype: set.say(bill.kind.name),
    inouttype,
    prodate: bill.prodate,
    dwname: nameOf(set, partners, bill.partnerId),
    accountid: account.id,
    accountname: account.name,
    invid: account.invid,
    invname: nameOf(set, shops, account.invid),
    money: magnitude(amount),
    inMoney: inouttype === INCOME ? amount : '0',
    outMoney: inouttype === EXPENSE ? magnitude(amount) : '0',
    rem: bill.remark,
  };
}

/**
 * Within one date the higher bill id comes first. Ids are compared as numbers, since as text bill
 * 9 would come before bill 10.
 */
const latestFirst = (a: Movement, b: Movement) =>
  b.prodate.localeCompare(a.prodate) || Number(b.billid) - Number(a.billid);

/**
 * One bill can have several rows, such as the two sides of a transfer, so its id alone is not
 * unique. Rows 4 and 5 of bill 17 become 17_4 and 17_5. The index is the place in the list, so
 * number the rows after sorting.
 */
const numbered = <Row extends Movement>(rows: Row[]): (Row & { id: string })[] =>
  rows.map((row, index) => ({ ...row, id: `${row.billid}_${index}` }));

/**
 * Takes the account set alone because its rows go through `cachedRows`. Whatever depends on the
 * user belongs in `movements`.
 */
function allMovements(set: AccountSet): AccountMovement[] {
  const book = bookOf(set);
  const all = book.accountEntries
    .filter(({ amount }) => Number(amount))
    .map(({ billId, accountId, amount }) => movementOf(set, book.get(billId), accountId, amount));
  return numbered(all.sort(latestFirst));
}

const PROVIDER_BILLS: readonly MovementType[] = [MovementType.purchase, MovementType.purchaseOrder];

/**
 * What came into the accounts of the shops that the user may see, and what left them, without names that the user may
 * not see. The latest come first.
 */
function movements(call: Call): AccountMovement[] {
  const isSeen = shopFilter(call);
  const rows = cachedRows(call.set, allMovements).filter(({ invid }) => isSeen(invid));
  if (seesProviders(call)) return rows;
  // The name is blanked on a copy, because the row itself comes through `cachedRows` and must stay
  // whole for users who may see providers.
  return rows.map((row) => (PROVIDER_BILLS.includes(row.billtypeCode) ? { ...row, dwname: '' } : row));
}

/** The lines of the bills outside the trade. */
function categoryLines(call: Call): (AccountMovement & { catid: string })[] {
  const { set } = call;
  const isSeen = shopFilter(call);
  const lines = bookOf(set)
    .validBills(incomeExpenseKind)
    .flatMap((bill) => {
      // The first payment gives the account and the direction for all charges of the bill.
      const { accountId = '', amount = '0' } = bill.payments[0] ?? {};
      const movement = movementOf(set, bill, accountId, amount);
      // The charge's own values must come after the spread to replace those of the bill. `inMoney`
      // and `outMoney` still hold the whole payment: charges of 1000 and 80.50 both carry an
      // `outMoney` of 1080.5, so only `money` may be summed over these rows.
      return bill.charges.map(({ styleId: catid, total, remark }) => ({
        ...movement,
        catid,
        billtype: nameOf(set, incomeExpenseCategories, catid),
        money: total,
        rem: remark || bill.remark,
      }));
    })
    .filter(({ invid }) => isSeen(invid))
    .sort(latestFirst);
  return numbered(lines);
}

/**
 * Ties the given fields to the one right `salesshowmoney`. The cast restores the field names,
 * which `Object.fromEntries` widens to plain strings.
 */
const hidden = <Field extends string>(call: Call, ...fields: Field[]) =>
  hiddenFields(
    call,
    Object.fromEntries(fields.map((field) => [field, 'salesshowmoney' as const])),
  ) as Field[];

export const accountMovementAnswers = [
  answer(incomeExpenseOps.flow, (params, call) =>
    listOf(movements(call), params, {
      search: { searchToken: ['billno', 'dwname', 'rem'] },
      sums: ['inMoney', 'outMoney'],
      hidden: hidden(call, 'money', 'inMoney', 'outMoney'),
    }),
  ),
  answer(incomeExpenseOps.accountTotals, (params, call) => {
    // The conditions name fields of movements, so they are applied here, and the finished totals
    // get only the paging. An account without a matching movement has no row.
    const found = matchingRows(movements(call), params);
    const rows = filterRows(call.set.table(accounts).all(), (account) =>
      found.some(({ accountid }) => accountid === account.id),
    ).map(
      ({ id, name, typeid, invid }): AccountTotals => ({
        id,
        name,
        typeid,
        invname: nameOf(call.set, shops, invid),
        inTotalMoney: sumRows(found, 'money', { accountid: id, inouttype: INCOME }),
        outTotalMoney: sumRows(found, 'money', { accountid: id, inouttype: EXPENSE }),
      }),
    );
    const sums = ['inTotalMoney', 'outTotalMoney'] as const;
    return listOf(rows, pagingOf(params), { sums, hidden: hidden(call, ...sums) });
  }),
  answer(incomeExpenseOps.classes, (params, call) => {
    // The key holds the direction as well as the type, so transfers form two classes, one for the
    // money in and one for the money out. The first row of a group supplies its names.
    const classes = sumGroups(matchingRows(movements(call), params), {
      by: ({ billtypeCode, inouttype }) => `${inouttype}_${billtypeCode}`,
      sum: ['money'],
    });
    const rows = [...classes].map(
      ([
        id,
        {
          money,
          rows: [first],
        },
      ]): MovementClass => ({
        id,
        accountcate: first.billtype,
        billtype: first.billtypeCode,
        inouttype: first.inouttype,
        money,
      }),
    );
    return listOf(rows, pagingOf(params), { sums: ['money'], hidden: hidden(call, 'money') });
  }),
  answer(incomeExpenseOps.categorySums, (params, call) => {
    const sums = sumGroups(matchingRows(categoryLines(call), params), {
      by: ({ catid }) => catid,
      sum: ['money'],
    });
    const rows = [...sums].map(
      ([
        id,
        {
          money,
          rows: [first],
        },
      ]): CategorySum => ({
        id,
        name: first.billtype,
        inouttype: first.inouttype,
        money,
      }),
    );
    return listOf(rows, pagingOf(params), { sums: ['money'], hidden: hidden(call, 'money') });
  }),
  answer(incomeExpenseOps.sumDetails, (params, call) => {
    // Only category lines have a `catid`, so a question about a category needs them instead of the
    // account entries.
    const all = flattened(params)['catid'] ? categoryLines(call) : movements(call);
    // The two one-sided amounts are left out, as on category lines they cover the whole bill.
    const rows = all.map(
      ({ billid: mainId, inMoney: _, outMoney: __, ...row }): SumDetail => ({
        ...row,
        mainId,
      }),
    );
    // The `billtype` asked for is a code, as the classes return it, while the row's own `billtype`
    // is the displayed name.
    return listOf(rows, params, {
      fields: { billtype: 'billtypeCode' },
      sums: ['money'],
      hidden: hidden(call, 'money'),
    });
  }),
];

/**
 * Loads its rows through the flow operation, so the sheet is built from the same rows as the list.
 */
export const accountFlowExport: ExportTarget = {
  id: '13521',
  title: ['账户流水', 'Account statement'],
  columns: [
    ['prodate', ['日期', 'Date']],
    ['billno', ['单号', 'Bill no.']],
    ['billtype', ['类型', 'Type']],
    ['dwname', ['往来单位', 'Partner']],
    ['accountname', ['账户', 'Account']],
    ['invname', ['门店', 'Shop']],
    ['inMoney', ['收入', 'Income'], 'number'],
    ['outMoney', ['支出', 'Expense'], 'number'],
    ['rem', ['备注', 'Note']],
  ],
  load: allRowsOf(incomeExpenseOps.flow),
};
