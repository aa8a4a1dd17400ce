import { decimalMath } from '@client/base/math/decimalMath';
import { groupBy } from '@client/base/util/groupBy';
import { isIdSet } from '@client/base/util/isIdSet';
import type { LineToPick } from '@client/contract/ordersToPick';
import type { ChosenLine } from '@client/vek-component/line-choice/LineChoice';

type Line = Pick<
  LineToPick,
  'styleId' | 'colorId' | 'color' | 'sizeId' | 'size' | 'planNum' | 'pickableNum' | 'invNum' | 'freeNum'
>;

/** Without `freeNum`, a line that can't be picked whole tells what is free. */
const freeStock = ({ freeNum, pickableNum, planNum, invNum }: Line): number =>
  freeNum ?? (pickableNum < planNum ? pickableNum : invNum);

const skuKey = ({ styleId, colorId, color, sizeId, size }: Line) =>
  [styleId, isIdSet(colorId) ? colorId : color, isIdSet(sizeId) ? sizeId : size].join('_');

/** Whether more is chosen than can be picked. Several orders may ask for the same goods. */
export function exceedsStock(chosen: readonly ChosenLine<Line>[]): boolean {
  const skus = groupBy(chosen, ({ line }) => skuKey(line));
  return [...skus.values()].some(
    (lines) =>
      decimalMath.plus(0, ...lines.map(({ quantity }) => quantity)) >
      Math.min(...lines.map(({ line }) => freeStock(line))),
  );
}
