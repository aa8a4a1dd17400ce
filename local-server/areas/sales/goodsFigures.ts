import type { Id } from '@client/contract/session';
import { type SkuIds, skuKey } from '../../book/Bill';
import { bookOf } from '../../book/bookOf';
import { linesToReceive } from '../../book/openLines';
import { stockShopOf } from '../../book/stockShopOf';
import type { AccountSet } from '../../core/AccountSet';
import { sumGroups } from '../../core/sums';

/** Looks up what is in stock, in one shop or in all, and what providers have yet to deliver: by SKU or by style. */
export function goodsFigures(set: AccountSet, shopId: Id | undefined, by: 'sku' | 'style') {
  const keyOf = by === 'sku' ? skuKey : ({ styleId }: SkuIds) => styleId;
  const book = bookOf(set);
  const stock = sumGroups(book.movements, {
    where: { shopId: Number(shopId) ? stockShopOf(set, String(shopId)) : undefined },
    by: keyOf,
    sum: ['num'],
  });
  const orders = sumGroups(linesToReceive(book), { by: keyOf, sum: ['open'] });
  return {
    inStock: (goods: SkuIds) => stock.get(keyOf(goods))?.num ?? '0',
    onOrder: (goods: SkuIds) => orders.get(keyOf(goods))?.open ?? '0',
  };
}
