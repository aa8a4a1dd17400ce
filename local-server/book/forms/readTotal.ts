import type { Figure } from '@client/contract/bills';
import Decimal from 'decimal.js';
import type { AccountSet } from '../../core/AccountSet';
import { amount } from '../../core/numbers';
import { Refusal } from '../../core/Refusal';
import { sumRows } from '../../core/sums';
import type { Bill } from '../Bill';
import type { PricedContent } from '../lines';
import { priceDigits } from '../priceDigits';
import { exactSum, roundedSum } from '../roundedTotal';
import { readFigure } from './readLines';

/** Decimals of a bill total under the account's rounding parameters. */
function totalDigits(set: AccountSet): number {
  const isWhole =
    ['1', '3'].includes(set.param('sales_need_roundoff') ?? '') ||
    set.param('sales_smalltotal_need_roundoff') === '1';
  return isWhole ? 0 : Math.min(priceDigits(set), 2);
}

/**
 * The total of a save. Refused unless it is what the parameters make of the lines and charges, or less than one unit of
 * its last decimal away from their sum, which may be exact or that of their rounded amounts. If none was sent, it is
 * their sum, which `rounds` makes subject to the parameters.
 */
export function readTotal(
  set: AccountSet,
  sent: Figure | undefined,
  content: PricedContent,
  stored: Bill | undefined,
  rounds: boolean,
): string {
  const exact = exactSum(content);
  // The rounding parameters may have changed since the bill was saved.
  const unchangedTotal = stored && exact === exactSum(stored) ? stored.total : undefined;
  const rounded = roundedSum(set, content, true);
  const total = readFigure(sent, unchangedTotal ?? (rounds ? rounded : amount(exact)));
  if (total === unchangedTotal || total === rounded) return total;

  const digits = totalDigits(set);
  const tolerance = content.charges.reduce(
    (sum, { realprice }) => sum.plus(new Decimal(realprice).toDecimalPlaces(digits).minus(realprice).abs()),
    new Decimal(10).pow(-digits),
  );
  const sums = [exact, sumRows([...content.lines, ...content.charges], 'total')];
  if (sums.some((sum) => new Decimal(total).minus(sum).abs().lessThan(tolerance))) return total;
  throw new Refusal([
    `单据总额${total}与明细合计${amount(exact)}不符`,
    `The total of ${total} is not the sum of the lines, ${amount(exact)}.`,
  ]);
}
