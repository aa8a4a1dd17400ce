import { decimalMath } from '@client/base/math/decimalMath';

interface OrderLine {
  /** Still to receive. */
  rest: number;
  /** To receive now. */
  chosen: number;
}

/**
 * Distributes a new quantity of a SKU over its order lines, and returns the quantity of each line. An increase fills the
 * lines from the last to the first. Intended: the first line takes all that exceeds the orders. A decrease reduces the
 * lines from the first to the last.
 */
export function spreadOverOrders(lines: readonly OrderLine[], quantity: number): number[] {
  const nums = lines.map(({ chosen }) => chosen);
  let difference = decimalMath.minus(quantity, decimalMath.plus(0, ...nums));
  const move = (index: number, change: number) => {
    nums[index] = decimalMath.plus(nums[index]!, change);
    difference = decimalMath.minus(difference, change);
  };
  if (difference < 0) {
    for (let index = 0; index < nums.length && difference < 0; index += 1) {
      move(index, -Math.min(nums[index]!, -difference));
    }
    return nums;
  }
  for (let index = nums.length - 1; index > 0 && difference > 0; index -= 1) {
    const room = decimalMath.minus(lines[index]!.rest, nums[index]!);
    move(index, Math.min(Math.max(room, 0), difference));
  }
  if (nums.length) move(0, difference);
  return nums;
}
