import { StatementTarget } from '@client/contract/statements';
import { PartnerKind } from '@client/contract/values';
import type { BillLine } from '../../book/Bill';
import { skuNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { chargesGoods, type LedgerRow, partnerLedger } from '../../book/ledger';
import type { AccountSet } from '../../core/AccountSet';
import { nameOf } from '../../core/names';
import { Refusal } from '../../core/Refusal';
import { hiddenFields } from '../../core/rights';
import { sumGroups, sumRows } from '../../core/sums';
import { withoutHidden } from '../../core/withoutHidden';
import type { ExportTarget } from '../../exports/ExportTarget';
import { shops } from '../../seed/organisation';
import { partners } from '../../seed/partners';
import { specialGoods } from '../../seed/specialGoods';

/** A bill's goods in the company's detail style: "1" by style, "2" by colour, otherwise by size. */
function goodsRows(set: AccountSet, { bill }: LedgerRow) {
  const depth = Number(set.param('accountcheck_detail_showstyle')) || 3;
  const labelOf = (line: BillLine) => {
    const { style, color, size } = skuNames(set, line);
    return [`${style.code} ${style.name}`, color, size].slice(0, depth).join(' ');
  };
  const groups = sumGroups(bill.lines, {
    by: (line) => `${labelOf(line)} ${line.realprice}`,
    sum: ['num', 'total'],
  });
  return [
    ...[...groups.values()].map(({ rows: [line], num, total }) => ({
      name: labelOf(line),
      num,
      price: line.realprice,
      total,
    })),
    ...bill.charges.map(({ styleId, total }) => ({ name: nameOf(set, specialGoods, styleId), total })),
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
    } = params as Record<string, string | undefined>;
    const partner = set.table(partners).get(clientid || customerid || providerid);
    if (prodate2 && prodate1 > prodate2)
      throw new Refusal(['开始日期不能晚于结束日期', "The start date can't be after the end date."]);
    const ledger = partnerLedger(bookOf(set), { partnerId: partner.id, shopid, prodate1, prodate2 });
    const bills = ledger.rows.map((row) => {
      const { bill, due, paid, balance } = row;
      const hasGoods = chargesGoods(row, partner.id);
      const name = `${set.say(bill.kind.name)} ${bill.billno}`;
      const head = { prodate: bill.prodate, name, num: hasGoods ? bill.totalNum : '', due, paid, balance };
      return byDetail && hasGoods
        ? { head: { ...head, num: '' }, goods: goodsRows(set, row) }
        : { head, goods: [] };
    });
    const right = partner.dwxzcode === PartnerKind.customer ? 'salesshowmoney' : 'purprice';
    const amounts = { price: right, total: right, due: right, paid: right } as const;
    const hidden = hiddenFields(call, { ...amounts, balance: 'show_customer_balance' });
    const charged = ledger.rows.filter((row) => chargesGoods(row, partner.id)).map(({ bill }) => bill);
    return {
      title: `${partner.name} ${set.say(['对账单', 'Statement'])}`,
      notes: [
        `${prodate1} – ${prodate2}  ${shopid ? nameOf(set, shops, shopid) : set.say(['全部门店', 'All shops'])}`,
        set.say(['余额为负数表示欠款', 'A negative balance is a debt.']),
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

const firstColumns: ExportTarget['columns'] = [
  ['prodate', ['日期', 'Date']],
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
