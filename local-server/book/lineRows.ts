/*
 * Flattens a bill line into the row shown by lists with one row per line, and describes how such
 * lists are searched, summed, sorted and hidden. The row joins the line with the head of its bill,
 * the names of its SKU and two seeded tables. The selection then works on the field names of that
 * row, so a field renamed in one has to be renamed in the other.
 */
import type { BillLineRow } from '@client/contract/bills';
import type { AccountSet } from '../core/AccountSet';
import { nameOf } from '../core/names';
import { amount, minus, times } from '../core/numbers';
import { type Caller, seesAmounts, seesProviders } from '../core/rights';
import type { Selection } from '../core/selectRows';
import { units } from '../seed/dictionaries';
import { partners } from '../seed/partners';
import type { Bill, BillKind, BillLine } from './Bill';
import { billNames, flagOf, skuNames } from './billRows';

/** A row of a list that has one row per bill line. */
export function lineRow(set: AccountSet, line: BillLine & { bill: Bill }): BillLineRow {
  const { bill } = line;
  const names = billNames(set, bill);
  const { style, color, size } = skuNames(set, line);
  // `diffsum` is what the line costs less than its full price: 3 pieces at 100 with a total of 270
  // give 30. On a return of the same pieces num and total are negative, so it is -30.
  return {
    id: line.id,
    mainid: bill.id,
    billno: bill.billno,
    prodate: bill.prodate,
    optime: bill.createdAt,
    shopid: bill.shopId,
    shopname: names.shop,
    dwid: bill.partnerId,
    dw_name: names.partner,
    deliver: bill.staffId,
    seller: names.staff,
    styleid: style.id,
    mat_code: style.code,
    mat_name: style.name,
    fileid: style.fileid,
    styleUnitName: nameOf(set, units, style.unit),
    styledwid: style.dwid,
    provideridname: nameOf(set, partners, style.dwid),
    styleclassid: style.classid,
    season: style.season,
    colorid: line.colorId,
    mat_color: color,
    sizeid: line.sizeId,
    mat_size: size,
    num: line.num,
    price: line.price,
    discount: line.discount,
    realprice: line.realprice,
    mat_money: line.total,
    diffsum: amount(minus(times(line.num, line.price), line.total)),
    rem: line.remark,
    returnFlag: flagOf(Number(line.num) < 0),
  };
}

/** The order of a list that has one row per bill line. */
export const newestBillFirst = (a: { mainid: string }, b: { mainid: string }) =>
  Number(b.mainid) - Number(a.mainid);

/**
 * Callers without the right to amounts also lose `diffsum`, since it is derived from the price and
 * the total. The provider's name depends on a right of its own.
 */
export const lineSelection = <Row extends BillLineRow>(
  caller: Caller,
  { amounts }: BillKind,
  ...furtherSums: (keyof Row & string)[]
): Selection<Row> => ({
  search: { stylename: ['mat_code', 'mat_name'], styleName: ['mat_code', 'mat_name'], rem: ['rem'] },
  fields: { sendinvids: 'shopid' },
  sums: ['num', 'mat_money', 'diffsum', ...furtherSums],
  hidden: [
    ...(seesAmounts(caller, amounts)
      ? []
      : (['price', 'discount', 'realprice', 'mat_money', 'diffsum'] as const)),
    ...(seesProviders(caller) ? [] : (['provideridname'] as const)),
  ],
  order: newestBillFirst,
});
