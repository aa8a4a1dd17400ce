import Decimal from 'decimal.js';
import type { AccountSet } from '../core/AccountSet';
import { minus, sumOf, times } from '../core/numbers';
import { sumRows } from '../core/sums';
import type { Wording } from '../core/wording';
import type { Bill, BillKind, LineInput } from './Bill';
import { purchaseKind } from './kinds/purchase';
import { saleKind } from './kinds/sale';
import { type PricedContent, withNum, withSum } from './lines';
import { priceDigits } from './priceDigits';

export const exactSum = ({ lines, charges }: PricedContent) =>
  sumOf([...lines, ...charges].map(({ num, realprice }) => times(num, realprice)));

/** The name of what `roundedBy` returns. */
export const ROUNDING: Wording = ['取整', 'Rounding of totals'];

/** What rounding has added to a bill's total: the difference to the sum of its lines. */
export const roundedBy = ({ total, lines, charges }: Pick<Bill, 'total' | 'lines' | 'charges'>): string =>
  minus(total, sumRows([...lines, ...charges], 'total'));

const hasWholeLines = (set: AccountSet) => set.param('sales_smalltotal_need_roundoff') === '1';

/** Where a total is cut down, so is each charge before it is added. */
const cutDownCharges = ({ lines, charges }: PricedContent): PricedContent => ({
  lines,
  charges: charges.map((charge) =>
    withNum({ ...charge, realprice: new Decimal(charge.realprice).floor().toFixed() }, charge.num),
  ),
});

/** What a form makes of the content under the account's rounding parameters. Only purchases are cut down. */
export function roundedSum(set: AccountSet, content: PricedContent, isPurchase: boolean): string {
  const mode = set.param('sales_need_roundoff');
  const isCutDown = isPurchase && mode === '3';
  const isWhole = mode === '1' || isCutDown || hasWholeLines(set);
  const counted = isCutDown ? cutDownCharges(content) : content;
  const sum = hasWholeLines(set)
    ? sumRows([...counted.lines, ...counted.charges], 'total')
    : exactSum(counted);
  return new Decimal(sum)
    .toDecimalPlaces(
      isWhole ? 0 : Math.min(priceDigits(set), 2),
      isCutDown ? Decimal.ROUND_FLOOR : Decimal.ROUND_HALF_UP,
    )
    .toFixed();
}

/** The amounts of a bill that the service posts by itself: those of sales and purchases are rounded as in their forms. */
export function postedAmounts<Line extends LineInput>(
  set: AccountSet,
  kind: BillKind,
  content: PricedContent<Line>,
): PricedContent<Line> & { total: string } {
  if (kind !== saleKind && kind !== purchaseKind) return withSum(content);
  const whole = (line: Line) => ({ ...line, total: new Decimal(line.total).toDecimalPlaces(0).toFixed() });
  const rounded = hasWholeLines(set) ? { ...content, lines: content.lines.map(whole) } : content;
  return { ...rounded, total: roundedSum(set, rounded, kind === purchaseKind) };
}
