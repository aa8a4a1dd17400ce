/*
 * Derives the amounts of bill lines and sums them up, always from `realprice`, the price after the
 * discount.
 */
import { amount, times } from '../core/numbers';
import { sumRows } from '../core/sums';
import type { LineInput, SkuIds } from './Bill';

/**
 * Returns a copy, so the given line keeps its old num and total.
 */
export const withNum = <Line extends LineInput>(line: Line, num: string): Line => ({
  ...line,
  num,
  total: amount(times(num, line.realprice)),
});

export interface PricedContent<Line = LineInput> {
  lines: Line[];
  charges: Line[];
}

/** The content with the sum of its amounts. */
export const withSum = <Line extends LineInput>({ lines, charges }: PricedContent<Line>) => ({
  lines,
  charges,
  total: sumRows<LineInput>([...lines, ...charges], 'total'),
});

interface Pricing {
  num: string;
  price: string;
  discount?: string;
  cost: string;
}

/** A line that the service prices itself. */
export function pricedLine({ styleId, colorId, sizeId }: SkuIds, pricing: Pricing): LineInput {
  // Without a discount, `realprice` is the price as given. A price of 80 with a discount of 0.9
  // gives 72, and 3 pieces then total 216. The total uses the finished `realprice`, so both agree
  // on the line.
  const { num, price, discount = '1', cost } = pricing;
  const realprice = discount === '1' ? price : amount(times(price, discount));
  const total = amount(times(num, realprice));
  return {
    styleId,
    colorId,
    sizeId,
    num,
    price,
    discount,
    realprice,
    total,
    cost,
    remark: '',
    uniCodes: [],
    extra: {},
  };
}
