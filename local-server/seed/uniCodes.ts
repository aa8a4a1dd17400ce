import type { AccountSet } from '../core/AccountSet';
import { type Sku, skus } from './goods';

/** The sample business labels a piece "U", the id of its SKU and a serial of four digits: "U5000010001". */
export const uniCodeOf = (skuId: string, serial: number) => `U${skuId}${String(serial).padStart(4, '0')}`;

export function skuOfUniCode(set: AccountSet, uniCode: string): Sku | undefined {
  return set.table(skus).find(/^U(\d+)\d{4}$/.exec(uniCode)?.[1]);
}
