import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { sameId } from '@client/base/util/sameId';
import { type BillLine, isOtherCharge, type StyleGroup } from '../lines/billLine';
import { cancelOut } from '../lines/cancelOut';
import { chargesSum } from '../lines/chargeLines';
import { linesOf } from '../lines/groups';
import type { RoundingSettings } from './rounding';
import type { LineSums } from './totals';

interface EditedBill {
  /** All lines of the bill as it was saved. */
  saved: readonly BillLine[];
  goods: readonly StyleGroup[];
  charges: readonly BillLine[];
  sums: Pick<LineSums, 'amount' | 'negativeAmount'>;
  rounding: RoundingSettings;
}

/**
 * Whether nothing of a saved bill is left to pay. All its lines were removed, or all goods were removed or returned on the
 * bill itself, and the charges that are left only lower its total. What they deducted has never been received.
 */
export function dropsDeductions({ saved, goods, charges, sums, rounding }: EditedBill): boolean {
  if (!saved.length) return false;
  const savedGoods = saved.filter((line) => !isOtherCharge(line));
  if (goods.length) {
    // At the prices that they were sold for.
    const isAllReturned =
      decimalMath.plus(sums.amount, sums.negativeAmount) === 0 && cancelOut(linesOf(goods));
    if (!isAllReturned || cancelOut(savedGoods)) return false;
  }
  const isReturn = savedGoods.every(({ num }) => numberOf(num) < 0);
  // On a return, a charge is a part of what was paid back for its goods, whether it has lowered or raised that.
  const amountOf = (line: BillLine) => {
    const amount = chargesSum([line], rounding);
    return isReturn ? -Math.abs(amount) : amount;
  };
  // A further deduction is money that the shop pays.
  const wasDeducted = (line: BillLine) =>
    saved.some(
      (one) =>
        isOtherCharge(one) &&
        sameId(one.mat_propdres_styleid, line.mat_propdres_styleid) &&
        amountOf(one) <= amountOf(line),
    );
  return charges.every((line) => savedGoods.length > 0 && amountOf(line) <= 0 && wasDeducted(line));
}
