import { type SkuIds, skuKey } from '../../book/Bill';
import { bookOf } from '../../book/bookOf';
import { linesToDeliver } from '../../book/openLines';
import { shopFilter, stockShopFilter } from '../../book/shopFilter';
import { salesLines } from '../../book/tradeLines';
import type { Call } from '../../core/answer';
import { minus } from '../../core/numbers';
import { sumGroups } from '../../core/sums';

interface Shops {
  /** Where the goods were sold. Default: all shops that the user may see. */
  invId?: string | number;
  /** Where the stock is. Default: where the selling shops take their goods from. */
  stockInvIds?: string;
}

interface Period {
  prodate1?: string;
  prodate2?: string;
}

const idsIn = (ids: unknown) =>
  String(ids ?? '')
    .split(',')
    .filter((id) => Number(id) > 0);

/** Looks up what is owed, in stock and sold, by SKU or by style. */
export function replenishFigures(
  call: Call,
  { invId, stockInvIds, prodate1 = '', prodate2 = '' }: Shops & Period,
  by: 'sku' | 'style',
) {
  const book = bookOf(call.set);
  const sells = shopFilter(call, idsIn(invId));
  const stockShops = idsIn(stockInvIds);
  const holdsStock = stockShopFilter(call, stockShops.length ? stockShops : idsIn(invId));
  const keyOf = by === 'sku' ? skuKey : ({ styleId }: SkuIds) => styleId;

  const owed = sumGroups(linesToDeliver(book), {
    where: ({ shopId }) => sells(shopId),
    by: keyOf,
    sum: ['open'],
  });
  const stock = sumGroups(book.movements, {
    where: ({ shopId }) => holdsStock(shopId),
    by: keyOf,
    sum: ['num'],
  });
  const sold = sumGroups(salesLines(book), {
    where: ({ shopId, prodate }) =>
      sells(shopId) && prodate >= prodate1 && (!prodate2 || prodate <= prodate2),
    by: keyOf,
    sum: ['num'],
  });
  return (key: string) => {
    const owing = owed.get(key);
    const oweNum = owing?.open ?? '0';
    const invNum = stock.get(key)?.num ?? '0';
    return {
      oweNum,
      invNum,
      availableInvNum: minus(invNum, oweNum),
      salesNum: sold.get(key)?.num ?? '0',
      oweDwxxNum: String(new Set(owing?.rows.map(({ partnerId }) => partnerId)).size),
    };
  };
}
