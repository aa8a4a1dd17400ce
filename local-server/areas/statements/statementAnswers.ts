/*
 * Answers requests for a partner's statement, either as data for the client or as an HTML page.
 * Both forms take their balances from partnerLedger, so they agree on opening debt, amount due and
 * payments for the same filter. billFlow adds what the ledger does not break down: goods taken and
 * returned, special charges, terminated quantities and totals per style. Each answer that shows
 * figures calls requireBalances before it works them out.
 */
import { type BillFlow, type BillFlowFilter, statementOps } from '@client/contract/statements';
import { partnerBalances } from '../../book/balances';
import { billNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { saleKind } from '../../book/kinds/sale';
import { terminationKind } from '../../book/kinds/termination';
import { chargesGoods, isInScope, partnerLedger } from '../../book/ledger';
import { ROUNDING } from '../../book/roundedTotal';
import { isGoods, salesLines } from '../../book/tradeLines';
import type { AccountSet } from '../../core/AccountSet';
import { answer } from '../../core/answer';
import { nameOf } from '../../core/names';
import { minus, negated } from '../../core/numbers';
import { sumGroups, sumRows } from '../../core/sums';
import { styles } from '../../seed/goods';
import { partners } from '../../seed/partners';
import { specialGoods } from '../../seed/specialGoods';
import { requireBalances } from '../balances/requireBalances';
import { documentHtml } from '../printing/printDocument';
import { statementExports } from './statementExports';
import { statementScope } from './statementRules';

/**
 * Returns a test for sale lines, terminated lines and whole bills alike, as all of them carry
 * partner, shop and date. Without a dwid, every partner passes.
 */
const ofPartner =
  (filter: Partial<BillFlowFilter>) => (row: { partnerId: string; shopId: string; prodate: string }) =>
    (!filter.dwid || row.partnerId === filter.dwid) && isInScope(filter)(row);

/**
 * The ledger and the lines must be limited by the same filter, because adjustSum below compares
 * their totals.
 */
function billFlow(set: AccountSet, filter: BillFlowFilter): BillFlow {
  const book = bookOf(set);
  const partnerId = set.table(partners).get(filter.dwid).id;
  const ledger = partnerLedger(book, { ...filter, partnerId });
  const sales = salesLines(book).filter(ofPartner(filter));
  // Goods are counted in pieces and money, while the remaining sale lines enter only through
  // beyondGoods.
  const lines = sales.filter(isGoods);
  const terminated = book.lines(terminationKind).filter(ofPartner(filter));

  const charges = book
    .validBills(saleKind)
    .filter(ofPartner(filter))
    .flatMap((bill) => bill.charges);
  // For charges, styleId holds the id of a special charge, which is why its name is looked up in
  // specialGoods below.
  const byKind = sumGroups(charges, { by: ({ styleId }) => styleId, sum: ['total'] });
  const beyondGoods = sumRows(sales, 'total', (line) => !isGoods(line));
  // Rounding is what the lines beyond goods hold apart from the charges. If those lines total 19.5
  // and the charges 20, it is -0.5. Entries that come to zero are left out.
  const specialMoneyList = [
    ...[...byKind].map(([id, { total }]) => ({ name: nameOf(set, specialGoods, id), totalSum: total })),
    {
      name: set.say(ROUNDING),
      totalSum: minus(beyondGoods, sumRows(charges, 'total')),
    },
  ].filter(({ totalSum }) => totalSum !== '0');

  // adjustSum is the part of the amount due that does not come from sale lines: 120 due and 100 in
  // sales give 20. The bills appear in the reverse of the ledger's order; reverse works in place,
  // on rows that nothing reads afterwards. Styles are sorted by money, highest first, and
  // converted to numbers, because as text "9" would come before "10".
  return {
    balance: partnerBalances(book)(partnerId),
    summary: {
      openingBalance: ledger.opening,
      receivable: ledger.due,
      received: ledger.paid,
      closingBalance: ledger.closing,
      saleNum: sumRows(lines, 'takenNum'),
      salesSum: sumRows(lines, 'takenSum'),
      backNum: sumRows(lines, 'backNum'),
      backSum: sumRows(lines, 'backSum'),
      specialMoneySum: { totalSum: beyondGoods },
      specialMoneyList,
      adjustSum: minus(ledger.due, sumRows(sales, 'total')),
      terminatedNum: sumRows(terminated, 'num'),
      terminatedMoney: sumRows(terminated, 'total'),
    },
    billList: ledger.rows.reverse().map((row) => ({
      id: row.bill.id,
      billno: row.bill.billno,
      typeName: set.say(row.bill.kind.name),
      shopName: billNames(set, row.bill).shop,
      prodate: row.bill.prodate,
      createoptime: row.bill.createdAt,
      totalnum: chargesGoods(row) ? row.bill.totalNum : '0',
      receivable: row.due,
      received: row.paid,
    })),
    goodsList: [...sumGroups(lines, { by: ({ styleId }) => styleId, sum: ['num', 'total'] })]
      .map(([styleid, { num, total }]) => {
        // The group holds only the style id and the sums, so code, name and picture come from the
        // style itself.
        const { code, name, fileid } = set.table(styles).get(styleid);
        return { styleid, code, name, fileid, num, money: total };
      })
      .sort((a, b) => Number(b.money) - Number(a.money)),
  };
}

/**
 * The ledger's balances are negated to be shown as debts: an opening balance of -100 is printed as
 * 100. The line for other shops appears only if something is open there.
 */
function billFlowPage(set: AccountSet, filter: BillFlowFilter): string {
  const ledger = partnerLedger(bookOf(set), { ...filter, partnerId: filter.dwid });
  return documentHtml({
    title: `${nameOf(set, partners, filter.dwid)} ${set.say(['对账单', 'Statement'])}`,
    head: [statementScope(set, filter)],
    rows: [
      [set.say(['期初欠款', 'Opening debt']), negated(ledger.opening)],
      [set.say(['应收', 'Amount due']), ledger.due],
    ],
    sums: [
      [set.say(['实收', 'Received']), ledger.paid],
      [set.say(['期末欠款', 'Closing debt']), negated(ledger.closing)],
      ...(ledger.atOtherShops === '0'
        ? []
        : [[set.say(['其他门店欠款', 'Debt at other shops']), negated(ledger.atOtherShops)] as const]),
    ],
  });
}

/**
 * Each template is listed with its id twice, as a text key and as a numeric target, so template
 * ids must be numeric.
 */
export const statementAnswers = [
  answer(statementOps.templates, (_, { set }) => ({
    data: {
      rows: statementExports.map(({ id, title }) => ({ key: id, target: Number(id), title: set.say(title) })),
    },
  })),
  answer(statementOps.billFlow, (filter, call) => {
    // This has to come first, so that a refused user causes no figures to be worked out.
    requireBalances(call);
    return { data: billFlow(call.set, filter) };
  }),
  answer(statementOps.billFlowPage, (filter, call) => {
    requireBalances(call);
    return { data: { val: billFlowPage(call.set, filter) } };
  }),
];
