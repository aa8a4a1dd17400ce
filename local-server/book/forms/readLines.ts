/*
 * Reads the detail rows of a request into goods lines and charges whose figures are all plain
 * decimal text. Rows are split by their flag, and each figure passes one check that refuses the
 * whole request if it is no number. That check also serves the payments, totals and counts of the
 * other forms.
 */
import { type BillLineBody, CHARGE_LINE, type Figure } from '@client/contract/bills';
import Decimal from 'decimal.js';
import type { AccountSet } from '../../core/AccountSet';
import { amount, times } from '../../core/numbers';
import { Refusal } from '../../core/Refusal';
import { specialGoods } from '../../seed/specialGoods';
import type { LineInput, SkuIds } from '../Bill';
import { purchasePrice } from '../purchasePrice';

/**
 * Zero counts as given, so a price of 0 is kept and not replaced by a fallback.
 */
export const isGiven = (value: unknown) => value !== undefined && value !== null && value !== '';

/** A quantity or an amount of a request as text. Refuses what is no number. */
export function readFigure(value: Figure | undefined, fallback = '0'): string {
  // The fallback is returned as it is, without the check below.
  if (!isGiven(value)) return fallback;
  const text = String(value).trim();
  // Decimal itself would also take NaN, Infinity and hexadecimal text. This admits "5.", "-.5" and
  // "1e3", but not "1,000" or blanks alone.
  if (!/^[-+]?(\d+\.?\d*|\.\d+)(e[-+]?\d+)?$/i.test(text)) {
    throw new Refusal([`“${value}”不是有效的数字`, `"${value}" is not a number.`]);
  }
  // Gives one spelling per value: "1e3" becomes "1000" and "0.00" becomes "0". Callers compare
  // these texts directly, for example with '0'.
  return new Decimal(text).toFixed();
}

/**
 * Only these further fields of a row are stored with the line; others are dropped.
 */
const storedFields = [
  'rowid',
  'capability',
  'billid',
  'originalPrice',
  'stdpricetype',
  'specialpriceflag',
  'unitId',
  'unitName',
  'conversionNum',
  'wmsLocatId',
  'wmsLocatName',
] as const;

export const codesOf = (codes: string | string[] = []) =>
  [codes]
    .flat()
    .flatMap((text) => text.split(','))
    .filter(Boolean);

const skuIn = (line: BillLineBody): SkuIds => ({
  styleId: String(line.mat_propdres_styleid),
  colorId: String(line.mat_propdres_colorid),
  sizeId: String(line.mat_propdres_sizeid),
});

/**
 * Each missing figure is derived from those before it, so the order matters: 3 pieces at 10 with
 * discount 0.9 give a real price of 9 and a total of 27. A figure that was sent is kept, even if
 * it differs.
 */
function readLine(line: BillLineBody, cost: string, listPrice = '0'): LineInput {
  const num = readFigure(line.num);
  const price = readFigure(line.price, listPrice);
  const discount = readFigure(line.discount, '1');
  const realprice = readFigure(line.realprice, times(price, discount));
  return {
    id: isGiven(line.pk) ? String(line.pk) : undefined,
    ...skuIn(line),
    num,
    price,
    discount,
    realprice,
    total: readFigure(line.total, amount(times(num, realprice))),
    cost,
    remark: line.rem ?? '',
    uniCodes: [...new Set([...codesOf(line.uniCodes ?? []), ...codesOf(line._fromUniCode ?? [])])],
    extra: Object.fromEntries(
      storedFields.filter((field) => isGiven(line[field])).map((field) => [field, String(line[field])]),
    ),
  };
}

/**
 * The goods and the other charges of a save. Refuses a style or a kind of charge that does not exist. With
 * `isAtCost`, a line without a price takes the purchase price: users who may not see prices send none.
 */
export function readLines(set: AccountSet, details: BillLineBody[], isAtCost = false) {
  const isCharge = ({ flag }: BillLineBody) => String(flag) === CHARGE_LINE;
  const lines = details
    .filter((line) => !isCharge(line))
    .map((line) => {
      const cost = purchasePrice(set, skuIn(line));
      return readLine(line, cost, isAtCost ? cost : undefined);
    });
  const charges = details.filter(isCharge).map((line) => readLine(line, '0'));
  // Only the lookup matters here: it refuses an unknown kind of charge before anything is saved.
  for (const { styleId } of charges) set.table(specialGoods).get(styleId);
  return { lines, charges };
}
