/*
 * Seeds stock and several weeks of sale bills, and derives partner balances from them. The bills
 * draw on the styles, SKUs, partners, staff and shops tables, and their headers are summed from
 * their own lines, so totals and details agree. Balances are computed from the stored bills on
 * each call instead of being kept, so a disabled bill drops out by itself. Seeded bills do not
 * touch the seeded stock; that changes only through moveStock.
 */
import type { SaleBillRow } from '@client/contract/saleBills';
import { PartnerKind } from '@client/contract/values';
import dayjs from 'dayjs';
import { type AccountSet, defineTable } from '../core/AccountSet';
import { amount, sumOf } from '../core/numbers';
import { dayText, timeText } from '../core/times';
import { type Sku, skus, styles } from './goods';
import { shops, staff } from './organisation';
import { type Partner, partners } from './partners';

export interface BillLine {
  skuId: string;
  styleId: string;
  colorid: string;
  sizeid: string;
  num: string;
  price: string;
  discount: string;
  realprice: string;
  total: string;
}

export interface SaleBill extends SaleBillRow {
  details: BillLine[];
}

/** Pieces of a SKU in a shop. */
export interface Stock {
  id: string;
  shopId: string;
  skuId: string;
  styleId: string;
  num: string;
}

/**
 * The pair forms the key, so a shop holds one record per SKU: shop "2" and SKU "500001" give
 * "2_500001".
 */
export const stockId = (shopId: string, skuId: string) => `${shopId}_${skuId}`;

export const stocks = defineTable<Stock>('stocks', (set, dice) =>
  set
    .table(shops)
    .all()
    .flatMap(({ id: shopId, isWarehouse }) =>
      set
        .table(skus)
        .all()
        .map(({ id: skuId, styleid: styleId }) => {
          const num = isWarehouse === '1' ? dice.int(0, 60) : dice.int(0, 14);
          return { id: stockId(shopId, skuId), shopId, skuId, styleId, num: String(num) };
        }),
    ),
);

/** Books pieces into a shop, or out of it when there are fewer than none. */
export function moveStock(set: AccountSet, shopId: string, skuId: string, num: number) {
  const table = set.table(stocks);
  const id = stockId(shopId, skuId);
  // A SKU that the shop has never held gets a new record, with its style looked up from the SKU.
  // The sum has no lower limit: 3 held and -5 booked leave -2.
  const held = table.find(id);
  if (held) table.change(id, { num: String(Number(held.num) + num) });
  else table.add({ id, shopId, skuId, styleId: set.table(skus).get(skuId).styleid, num: String(num) });
}

const DAYS = 45;
const priceOf = (style: { stdprice2: string }, partner: Partner) => {
  // The partner's price type picks the price field, so type "3" reads stdprice3. The cast only
  // satisfies the compiler. A style without that field falls back to stdprice2.
  const field = `stdprice${partner.pricetype}` as 'stdprice2';
  return style[field] ?? style.stdprice2;
};

/** The last weeks up to today: a page that opens on today's bills has some. */
export const saleBills = defineTable<SaleBill>('saleBills', (set, dice) => {
  const goods = new Map(
    set
      .table(styles)
      .all()
      .map((style) => [style.id, style]),
  );
  // Each style that can be sold needs at least one SKU here, because the lines look it up without
  // a fallback.
  const skusOf = new Map<string, Sku[]>();
  for (const sku of set.table(skus).all()) {
    if (!skusOf.has(sku.styleid)) skusOf.set(sku.styleid, []);
    skusOf.get(sku.styleid)!.push(sku);
  }
  const sold = [...goods.values()].filter(({ delflag }) => delflag === '0').slice(0, 290);
  const customers = set
    .table(partners)
    .all()
    .filter(({ dwxzcode, delflag }) => dwxzcode === PartnerKind.customer && delflag === '0');
  const sellers = ['103', '104', '109'].map((id) => set.table(staff).get(id));

  const line = (styleId: string, partner: Partner, back: boolean): BillLine[] => {
    const style = goods.get(styleId)!;
    const price = priceOf(style, partner);
    return dice.pickSome(skusOf.get(styleId)!, dice.int(1, 6)).map((sku) => {
      // A return is marked by the sign of the pieces alone while prices stay positive. Three
      // pieces at 200 with discount 0.9 have a real price of 180 and a total of -540 when they
      // come back. Partners of price type "1" take one piece per SKU.
      const num = (back ? -1 : 1) * dice.int(1, partner.pricetype === '1' ? 1 : 6);
      const realprice = amount(Number(price) * Number(partner.discount));
      return {
        skuId: sku.id,
        styleId,
        colorid: sku.colorid,
        sizeid: sku.sizeid,
        num: String(num),
        price,
        discount: partner.discount,
        realprice,
        total: amount(num * Number(realprice)),
      };
    });
  };

  const bills: SaleBill[] = [];
  // Counts down from 45 to 0, which makes 46 days with the oldest first, so bill ids rise with the
  // date.
  for (let age = DAYS; age >= 0; age -= 1) {
    const day = dayjs().subtract(age, 'day').startOf('day');
    const count = dice.int(4, 9);
    for (let number = 1; number <= count; number += 1) {
      const partner = dice.pick(customers);
      const seller = dice.pick(sellers);
      const shop = set.table(shops).get(seller.depid);
      const back = dice.chance(0.08);
      const details = dice.pickSome(sold, dice.int(1, 5)).flatMap(({ id }) => line(id, partner, back));
      const totalmoney = sumOf(details.map(({ total }) => total));
      const paid = dice.pick(['all', 'all', 'all', 'half', 'none']);
      // A half payment is rounded to whole hundreds: 1530 / 200 is 7.65, which rounds to 8 and
      // gives 800. A total of 90 rounds to 0, and the bill then gets the flag of an unpaid one.
      const actualpay =
        paid === 'all'
          ? totalmoney
          : paid === 'none'
            ? '0'
            : String(Math.round(Number(totalmoney) / 200) * 100);
      // Today's bills were made since the morning, however early the service is started.
      const opened = age ? day.add(9, 'hour') : day;
      // Earlier days space their bills 50 minutes apart from 9:00. Today's are spread over the
      // minutes since midnight, and dividing by count + 1 keeps the last one before now: at 10:00
      // with 4 bills they fall at 2:00, 4:00, 6:00 and 8:00.
      const minutes = age ? number * 50 : (dayjs().diff(day, 'minute') * number) / (count + 1);
      const time = timeText(opened.add(minutes, 'minute').toDate());
      const disabled = dice.chance(0.04);
      // The id runs on over all days, whereas the serial in billno starts again at 0001 each day.
      bills.push({
        id: String(800_001 + bills.length),
        billno: `XS${day.format('YYMMDD')}${String(number).padStart(4, '0')}`,
        type: '21',
        prodate: dayText(day.toDate()),
        dwid: partner.id,
        dwname: partner.name,
        maininvid: shop.id,
        maininvname: shop.name,
        deliver: seller.id,
        delivername: seller.name,
        opname: seller.name,
        optime: time,
        updateoptime: '',
        totalnum: sumOf(details.map(({ num }) => num)),
        totalmoney,
        actualpay,
        restNum: '0',
        paywayid: dice.pick(['1', '2', '2', '3']),
        flag: Number(actualpay) === 0 && Number(totalmoney) !== 0 ? '0' : '1',
        printflag: dice.chance(0.7) ? '1' : '0',
        modifyShowName: '',
        invalidflag: disabled ? '1' : '0',
        invalidname: disabled ? '已禁用' : '',
        rem: dice.chance(0.1) ? dice.pick(['加急', '周五发货', '发顺丰', '样衣不拍照']) : '',
        details,
      });
    }
  }
  return bills;
});

/** What stands open with each partner: below 0 when the partner owes. */
export function balances(set: AccountSet): Map<string, string> {
  const entries = new Map<string, string[]>();
  for (const { id, startbalance } of set.table(partners).all()) entries.set(id, [startbalance]);
  for (const { dwid, invalidflag, actualpay, totalmoney } of set.table(saleBills).all()) {
    // A bill adds what was paid and subtracts its total: from 0, a bill of 1000 with 400 paid
    // leaves -600. Disabled bills count for nothing, and a bill whose partner is not in the table
    // is skipped.
    if (invalidflag !== '1') entries.get(dwid)?.push(actualpay, amount(-Number(totalmoney)));
  }
  return new Map([...entries].map(([id, amounts]) => [id, sumOf(amounts)]));
}
