import { skuKey } from '../../book/Bill';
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

/** What is owed, in stock and sold of each style, or of each SKU of one style. */
export function replenishFigures(
  call: Call,
  { invId, stockInvIds, prodate1 = '', prodate2 = '' }: Shops & Period,
  styleId?: string,
) {
  const book = bookOf(call.set);
  const sells = shopFilter(call, idsIn(invId));
  const stockShops = idsIn(stockInvIds);
  const holdsStock = stockShopFilter(call, stockShops.length ? stockShops : idsIn(invId));
  const by = styleId ? skuKey : (line: { styleId: string }) => line.styleId;
  const isAsked = (line: { styleId: string }) => !styleId || line.styleId === styleId;

  const owed = sumGroups(linesToDeliver(book), {
    where: (line) => isAsked(line) && sells(line.shopId),
    by,
    sum: ['open'],
  });
  const stock = sumGroups(book.movements, {
    where: (line) => isAsked(line) && holdsStock(line.shopId),
    by,
    sum: ['num'],
  });
  const sold = sumGroups(salesLines(book), {
    where: (line) =>
      isAsked(line) &&
      sells(line.shopId) &&
      line.prodate >= prodate1 &&
      (!prodate2 || line.prodate <= prodate2),
    by,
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
