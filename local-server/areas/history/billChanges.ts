/*
 * Compares two states of a bill and describes the differences as text for its history. Head fields
 * are read through a table of readers, lines are matched by id, and charges by id and amount
 * together. Nothing is stored here: both states come from the caller, and the results hold only
 * what differs.
 */
import type { ColorSizeChange, LineEntry, MainEntry } from '@client/contract/billHistory';
import type { Bill, BillLine } from '../../book/Bill';
import { billNames, skuNames } from '../../book/billRows';
import { paymentsMade } from '../../book/effects';
import { payTypeIdOf } from '../../book/payments';
import type { AccountSet } from '../../core/AccountSet';
import { nameOf } from '../../core/names';
import type { Wording } from '../../core/wording';
import { logisticsCompanies } from '../../seed/logistics';
import { specialGoods } from '../../seed/specialGoods';
import { dictionaryBySource, PAY_TYPES } from '../../seed/userData';
import { companyOn } from '../logistics/waybills';

/**
 * Counts the non-empty parts: 'a,b,' gives 2, and a missing or empty value gives 0, because
 * splitting '' yields one empty part that the filter drops.
 */
const pictureCount = ({ extra }: Bill) =>
  String(extra['fileid'] ?? '')
    .split(',')
    .filter(Boolean).length;

/** By pay way. A held bill has received nothing yet. */
function paidText(bill: Bill, set: AccountSet): string {
  const payTypes = dictionaryBySource(set, PAY_TYPES);
  // When a held bill with a payment of 50 is completed, the text goes from '0' to the pay way's
  // name and 50, so the completion shows as a change of the paid amount.
  const paid = (bill.isPending ? [] : paymentsMade(bill)).map((payment) => {
    const id = payTypeIdOf(payment);
    return `${payTypes.find(({ sid }) => sid === id)?.name} ${payment.amount}`;
  });
  return paid.join(', ') || '0';
}

/**
 * Each reader returns the text that the user will see, and changes are detected on that text.
 * Replacing one attachment by another therefore gives no entry, as the count stays the same. A new
 * row here is enough to track another field.
 */
const headFields: [field: string, name: Wording, read: (bill: Bill, set: AccountSet) => string][] = [
  ['dwid', ['往来单位', 'Partner'], (bill, set) => billNames(set, bill).partner],
  ['deliver', ['店员', 'Salesperson'], (bill, set) => billNames(set, bill).staff],
  ['prodate', ['日期', 'Date'], ({ prodate }) => prodate],
  ['totalnum', ['总数量', 'Total quantity'], ({ totalNum }) => totalNum],
  ['totalsum', ['总金额', 'Total amount'], ({ total }) => total],
  ['paysum', ['已付金额', 'Paid'], paidText],
  [
    'logis_dwid',
    ['物流公司', 'Logistics company'],
    (bill, set) => nameOf(set, logisticsCompanies, companyOn(bill)),
  ],
  ['addr', ['地址', 'Address'], ({ extra }) => String(extra['addr'] ?? '')],
  ['remark', ['备注', 'Note'], ({ remark }) => remark],
  ['fileid', ['附件数', 'Attachments'], (bill) => String(pictureCount(bill))],
];

/**
 * The entries keep the order of the table, and a field with equal texts is dropped.
 */
export const headChanges = (set: AccountSet, before: Bill, after: Bill): MainEntry[] =>
  headFields
    .map(([field, name, read]) => ({
      field,
      name: set.say(name),
      oldVal: read(before, set),
      newVal: read(after, set),
    }))
    .filter(({ oldVal, newVal }) => oldVal !== newVal);

/**
 * The change is spread last, next to the colour and size that tell which SKU it concerns. There is
 * one element in `colorSizeDets` for each entry.
 */
export function goodsEntry(set: AccountSet, line: BillLine, change: ColorSizeChange): LineEntry {
  const { style, color, size } = skuNames(set, line);
  return {
    styleCode: style.code,
    styleName: style.name,
    price: line.price,
    colorSizeDets: [{ color, size, ...change }],
  };
}

/**
 * A pair of keys is present only if its value differs, since spreading `false` adds nothing. A
 * quantity going from 5 to 3 at the same price gives just oldVal '5' and newVal '3'. An empty
 * object thus means an unchanged line, which lineChanges relies on.
 */
function modification(old: BillLine, line: BillLine): ColorSizeChange {
  return {
    ...(old.num !== line.num && { oldVal: old.num, newVal: line.num }),
    ...(old.price !== line.price && { priceOldVal: old.price, priceNewVal: line.price }),
    ...(old.discount !== line.discount && { discountOldVal: old.discount, discountNewVal: line.discount }),
    ...(old.remark !== line.remark && { oldRem: old.remark, newRem: line.remark }),
  };
}

/**
 * Lines are matched by id, not by goods: the same SKU entered again under another id appears as
 * one added and one deleted line.
 */
export function lineChanges(set: AccountSet, before: Bill, after: Bill): LineEntry[] {
  const oldLines = new Map(before.lines.map((line) => [line.id, line]));
  const keptIds = new Set(after.lines.map(({ id }) => id));
  const addedOrModified = after.lines.flatMap((line) => {
    const old = oldLines.get(line.id);
    if (!old) return goodsEntry(set, line, { opType: 'add', oldVal: '0', newVal: line.num });
    const change = modification(old, line);
    return Object.keys(change).length ? goodsEntry(set, line, change) : [];
  });
  const deleted = before.lines
    .filter(({ id }) => !keptIds.has(id))
    .map((line) => goodsEntry(set, line, { opType: 'delete', oldVal: line.num, newVal: '0' }));

  // A charge whose amount changed counts as deleted and added.
  const chargesOnlyIn = (one: Bill, other: Bill, opType: 'add' | 'delete'): LineEntry[] =>
    one.charges
      .filter(({ id, total }) => !other.charges.some((charge) => charge.id === id && charge.total === total))
      .map(({ styleId, total }) => ({
        styleName: nameOf(set, specialGoods, styleId),
        price: total,
        colorSizeDets: [{ opType }],
      }));
  // A charge raised from 10 to 15 fails the match in both directions, giving an 'add' with 15 and
  // a 'delete' with 10.
  return [
    ...addedOrModified,
    ...deleted,
    ...chargesOnlyIn(after, before, 'add'),
    ...chargesOnlyIn(before, after, 'delete'),
  ];
}
