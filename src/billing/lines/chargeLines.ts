import { punctuate } from '@client/base/i18n/punctuate';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { sameId } from '@client/base/util/sameId';
import { CHARGE_LINE } from '@client/contract/bills';
import type { Id } from '@client/contract/session';
import { POINTS_DISCOUNT } from '@client/contract/specialGoods';
import { lineAmount } from '../money/lineAmount';
import { cutDown, type RoundingSettings, round } from '../money/rounding';
import { type Amount, type BillLine } from './billLine';

/** A kind of other charge with the amount entered for it. */
export interface ChargeItem {
  id: Id;
  code?: string;
  name: string;
  value: Amount;
  /** "1": the amount is subtracted from the bill total. */
  negative?: Id;
}

/** One line per charge. A charge that the bill had before keeps its `billid`. */
export const toChargeLines = (items: readonly ChargeItem[], previous: readonly BillLine[]): BillLine[] =>
  items.map(({ id, code, name, value, negative }) => {
    const num = String(negative) === '1' ? -1 : 1;
    return {
      flag: CHARGE_LINE,
      mat_propdres_styleid: id,
      show_mat_propdres_styleid: code,
      mat_propdres_style_name: name,
      mat_propdres_colorid: '0',
      mat_propdres_sizeid: '0',
      show_mat_propdres_colorid: '',
      show_mat_propdres_sizeid: '',
      num,
      price: value,
      realprice: value,
      discount: '1',
      total: lineAmount({ num, realprice: value }, 2),
      billid: previous.find((line) => sameId(line.mat_propdres_styleid, id))?.billid,
    };
  });

export const toChargeItem = (line: BillLine): ChargeItem => ({
  id: line.mat_propdres_styleid,
  code: line.show_mat_propdres_styleid,
  name: line.mat_propdres_style_name ?? '',
  value: line.realprice ?? '',
  negative: numberOf(line.num) < 0 ? '1' : '0',
});

/**
 * What a part of the goods has of a charge. No more decimals than the whole amount, so that a deduction that rounds a bill off
 * leaves no small change.
 */
export function shareOfCharge(amount: Amount | undefined, share: number): number {
  const whole = numberOf(amount);
  const [, decimals = ''] = decimalMath.toText(whole).split('.');
  return round(decimalMath.times(whole, share), decimals.length);
}

export const isPointsDiscount = (line: BillLine): boolean =>
  line.show_mat_propdres_styleid === POINTS_DISCOUNT;

function unitAmount({ realprice }: BillLine, rounding: RoundingSettings): number {
  if (rounding.totalSumRound === '0') return numberOf(realprice);
  if (rounding.totalMoneyRound === '1') return cutDown(realprice);
  return round(numberOf(realprice), rounding.skuPriceRound);
}

export const chargesSum = (charges: readonly BillLine[], rounding: RoundingSettings): number =>
  decimalMath.plus(
    0,
    ...charges.map((line) => decimalMath.times(unitAmount(line, rounding), numberOf(line.num))),
  );

/** The text of the other-charges form item: "Freight: ¥15, Discount: -¥2". */
export const chargesText = (
  charges: readonly BillLine[],
  rounding: RoundingSettings,
  moneyText: (amount: number) => string,
): string =>
  charges
    .map(({ mat_propdres_style_name: name, realprice, num }) => {
      const price = numberOf(realprice);
      const amount = rounding.totalSumRound === '2' ? round(price, rounding.skuPriceRound) : price;
      return punctuate`${name}：${moneyText(numberOf(num) < 0 ? -amount : amount)}`;
    })
    .join(punctuate`，`);
