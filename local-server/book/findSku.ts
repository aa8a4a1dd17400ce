/*
 * Finds the SKU records of a style, and among them the one whose colour and size both match;
 * without such a record the result is undefined.
 */
import type { AccountSet } from '../core/AccountSet';
import { type Sku, skus } from '../seed/goods';
import type { SkuIds } from './Bill';

const styleIdOf = ({ styleid }: Sku) => styleid;

export const skusOf = (set: AccountSet, styleId: string): readonly Sku[] =>
  set.table(skus).allBy(styleIdOf, styleId);

/** The record of a colour and size of a style. */
export const findSku = (set: AccountSet, { styleId, colorId, sizeId }: SkuIds): Sku | undefined =>
  skusOf(set, styleId).find(({ colorid, sizeid }) => colorid === colorId && sizeid === sizeId);
