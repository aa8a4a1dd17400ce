import { numberUtil } from '@client/base/math/numberUtil';

type Limit = number | string | null | undefined;

/**
 * Whether a step to the quantity `next` is allowed. Minus only needs `lowest`, so that a quantity above its limit can
 * be lowered. Plus needs a limit: `Infinity` for none.
 */
export function acceptStep(next: number, highest: Limit, step: number, lowest = 0): boolean {
  if (next < lowest) return false;
  if (step < 0) return true;
  return isLimit(highest) && next <= Number(highest);
}

/** A typed quantity, cut to the limit if there is one. NaN if the text isn't a number. */
export function clampInputNum(typed: string | number, highest: Limit): { num: number; isCut: boolean } {
  if (!numberUtil.isNumber(typed)) return { num: Number.NaN, isCut: false };
  const num = Number(typed);
  const isCut = isLimit(highest) && num > Number(highest);
  return { num: isCut ? Number(highest) : num, isCut };
}

const isLimit = (limit: Limit) =>
  limit !== null && limit !== undefined && limit !== '' && !Number.isNaN(Number(limit));
