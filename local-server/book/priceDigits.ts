import type { AccountSet } from '../core/AccountSet';

/** How many decimals the company's prices have. */
export const priceDigits = (set: AccountSet): number => Number(set.param('sc_price_digits') ?? 2);
