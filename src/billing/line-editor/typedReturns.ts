import { numberOf } from '@client/base/math/numberOf';
import type { BillLine } from '../lines/billLine';
import type { QuantityLimits } from './editorRules';

/** Whether a quantity of the line that is typed without a sign is a returned one. */
export const takesReturns = (
  { num }: Pick<BillLine, 'num'>,
  { isOnlyReturnGoods, noBeNegative }: QuantityLimits,
): boolean => Boolean(isOnlyReturnGoods) || (!noBeNegative && numberOf(num) < 0);

export const withReturnSign = (text: string): string => (numberOf(text) > 0 ? `-${text}` : text);
