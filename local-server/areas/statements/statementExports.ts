/*
 * Builds the two exported statements of a partner's account: one row per bill, or the same bills
 * with their goods listed below them. Both share one loader, which finds the partner, reads the
 * ledger for the period and shops in the order asked for, and turns each ledger row into a head
 * row with optional goods rows. Fields that the caller may not see are then stripped from rows and
 * sums alike. The columns name the fields of those rows, so a field renamed in the loader must be
 * renamed in the columns too.
 */
import { StatementOrder, StatementTarget } from '@client/contract/statements';
import type { Bill, BillLine } from '../../book/Bill';
import { billNames, skuNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { familyOf } from '../../book/familyBalances';
import { chargesGoods, type LedgerRow, partnerLedger } from '../../book/ledger';
import { ROUNDING, roundedBy } from '../../book/roundedTotal';
import type { AccountSet } from '../../core/AccountSet';
import { nameOf } from '../../core/names';
import { Refusal } from '../../core/Refusal';
import { hiddenFields, seesAmounts } from '../../core/rights';
import { sumGroups, sumRows } from '../../core/sums';
import { withoutHidden } from '../../core/withoutHidden';
import type { ExportTarget } from '../../exports/ExportTarget';
import { partners } from '../../seed/partners';
import { specialGoods } from '../../seed/specialGoods';
import { balanceRight, OTHER_SHOPS, statementRight, statementScope } from './statementRules';

/** The lowest style number of a bill's goods. Bills without goods come last. */
const firstStyle = (set: AccountSet, { lines }: Bill) =>
  lines.map((line) => skuNames(set, line).style.code).sort()[0] ?? '\uffff';

/** The order that a statement asks for, within which the bills stay in the order of their dates. */
function orderOf(set: AccountSet, orderby?: string) {
  // With another value, or none, no comparator is passed on and the ledger keeps its own order.
  if (orderby !== StatementOrder.shop && orderby !== StatementOrder.style) return undefined;
  const keyOf = (bill: Bill) => (orderby === StatementOrder.shop ? bill.shopId : firstStyle(set, bill));
  // The numeric comparison puts shop 2 before shop 10, which a plain comparison of text would
  // reverse.
  return (a: Pick<LedgerRow, 'bill'>, b: Pick<LedgerRow, 'bill'>) =>
    keyOf(a.bill).localeCompare(keyOf(b.bill), undefined, { numeric: true });
}

/** A bill's goods in the company's detail style: "1" by style, "2" by colour, otherwise by size. */
function goodsRows(set: AccountSet, { bill }: LedgerRow) {
  // A setting that is missing, 0 or not a number falls back to 3, which shows style, colour and
  // size.
  const depth = Number(set.param('accountcheck_detail_showstyle')) || 3;
  const labelOf = (line: BillLine) => {
    const { style, color, size } = skuNames(set, line);
    // The style's code and name are one part, so a depth of 1 still shows both.
    return [`${style.code} ${style.name}`, color, size].slice(0, depth).join(' ');
  };
  const groups = sumGroups(bill.lines, {
    // The price belongs to the key. The same goods at 50 and at 45 make two rows, so the price of
    // a group's first line holds for the whole group.
    by: (line) => `${labelOf(line)} ${line.realprice}`,
    sum: ['num', 'total'],
  });
  // Charges and rounding follow the goods as rows without a quantity or price. A rounding of '0'
  // adds no row.
  const rounding = roundedBy(bill);
  return [
    ...[...groups.values()].map(({ rows: [line], num, total }) => ({
      name: labelOf(line),
      num,
      price: line.realprice,
      total,
    })),
    ...bill.charges.map(({ styleId, total }) => ({ name: nameOf(set, specialGoods, styleId), total })),
    ...(rounding === '0' ? [] : [{ name: set.say(ROUNDING), total: rounding }]),
  ];
}

const load =
  (byDetail: boolean): ExportTarget['load'] =>
  (params, call) => {
    const { set } = call;
    const {
      clientid,
      customerid,
      providerid,
      shopid,
      prodate1 = '',
      prodate2 = '',
      orderby,
      withChildren,
    } = params as Record<string, string | undefined>;
    // The partner's id can come under three names. The first that isn't empty counts.
    const partner = set.table(partners).get(clientid || customerid || providerid);
    // The dates are compared as text, which works for dates such as 2020-01-31 that start with the
    // year. An empty end date leaves the period open and passes.
    if (prodate2 && prodate1 > prodate2)
      throw new Refusal(['开始日期不能晚于结束日期', "The start date can't be after the end date."]);
    const hasChildren = withChildren === '1';
    const partnerId = hasChildren ? familyOf(set, partner.id) : partner.id;
    const scope = { partnerId, shopid, prodate1, prodate2 };
    const ledger = partnerLedger(bookOf(set), scope, orderOf(set, orderby));
    const bills = ledger.rows.map((row) => {
      const { bill, due, paid, balance } = row;
      const hasGoods = chargesGoods(row);
      // The rows of a family can belong to different partners, so each then names its own.
      // Otherwise the name stays empty and the trim below removes the space before it.
      const buyer = hasChildren ? nameOf(set, partners, row.partnerId) : '';
      const name = `${set.say(bill.kind.name)} ${bill.billno} ${buyer}`.trim();
      const head = {
        prodate: bill.prodate,
        shop: billNames(set, bill).shop,
        name,
        num: hasGoods ? bill.totalNum : '',
        due,
        paid,
        balance,
      };
      // With goods listed, the quantity moves from the head to the goods rows. A bill of 2 and 1
      // pieces shows 2 and 1, not also 3, so the column still adds up to the sum.
      return byDetail && hasGoods
        ? { head: { ...head, num: '' }, goods: goodsRows(set, row) }
        : { head, goods: [] };
    });
    const right = statementRight(partner);
    const amounts = { price: right, total: right, due: right, paid: right } as const;
    // The balances before and after a bill tell its total.
    const balance = seesAmounts(call, right) ? balanceRight(partner) : right;
    // Without the right to the amounts, the balance is tied to that same right and disappears with
    // them. Other callers need the separate right to balances.
    const hidden = hiddenFields(call, { ...amounts, balance });
    // This balance goes into a note, which the removal of hidden fields from rows and sums doesn't
    // reach, so the right is checked here.
    const hasOtherShops = ledger.atOtherShops !== '0' && !hidden.includes('balance');
    // The same test that fills the quantity of a row picks the bills for its sum, so the two
    // agree.
    const charged = ledger.rows.filter((row) => chargesGoods(row)).map(({ bill }) => bill);
    return {
      title: `${partner.name} ${set.say(['对账单', 'Statement'])}`,
      notes: [
        statementScope(set, scope),
        set.say(['余额为负数表示欠款', 'A negative balance is a debt.']),
        ...(hasOtherShops ? [`${set.say(OTHER_SHOPS)}: ${ledger.atOtherShops}`] : []),
      ],
      rows: [
        { name: set.say(['期初余额', 'Opening balance']), balance: ledger.opening },
        ...bills.flatMap(({ head, goods }) => [head, ...goods]),
      ].map((row) => withoutHidden(row, hidden)),
      sums: withoutHidden(
        {
          num: sumRows(charged, 'totalNum'),
          due: ledger.due,
          paid: ledger.paid,
          balance: ledger.closing,
        },
        hidden,
      ),
    };
  };

/**
 * An entry holds the row's field, its title in both languages and, for figures, the type.
 */
const firstColumns: ExportTarget['columns'] = [
  ['prodate', ['日期', 'Date']],
  ['shop', ['门店', 'Shop']],
  ['name', ['摘要', 'Description']],
  ['num', ['数量', 'Qty'], 'number'],
];
const goodsColumns: ExportTarget['columns'] = [
  ['price', ['单价', 'Price'], 'number'],
  ['total', ['金额', 'Amount'], 'number'],
];
const accountColumns: ExportTarget['columns'] = [
  ['due', ['应付', 'Due'], 'number'],
  ['paid', ['已付', 'Paid'], 'number'],
  ['balance', ['余额', 'Balance'], 'number'],
];

export const statementExports: ExportTarget[] = [
  {
    id: String(StatementTarget.byBill),
    title: ['标准对账单', 'Standard statement'],
    columns: [...firstColumns, ...accountColumns],
    load: load(false),
  },
  {
    id: String(StatementTarget.byDetail),
    title: ['商品明细对账单', 'Statement with goods'],
    columns: [...firstColumns, ...goodsColumns, ...accountColumns],
    load: load(true),
  },
];
