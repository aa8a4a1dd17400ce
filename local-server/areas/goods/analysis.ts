/*
 * Sums sales, purchases and stock per brand, class, colour or size and answers with one row for
 * each group. The asked dimension picks a grouping, whose idOf keys all three sums and whose
 * nameOf labels the rows. The sums are then joined by id and handed to listOf for search and
 * totals.
 */
import { type AnalysisDimension, type GoodsAnalysisRow, goodsOps } from '@client/contract/goods';
import type { SkuIds } from '../../book/Bill';
import { bookOf } from '../../book/bookOf';
import { isInScope } from '../../book/ledger';
import { shopFilter, stockShopFilter } from '../../book/shopFilter';
import { isGoods, purchaseLines, salesLines, type TradeLine } from '../../book/tradeLines';
import type { AccountSet } from '../../core/AccountSet';
import { answer } from '../../core/answer';
import { nameOf } from '../../core/names';
import { hiddenFields } from '../../core/rights';
import { listOf, pagingOf } from '../../core/selectRows';
import { sumGroups } from '../../core/sums';
import { brands, colorEntries, goodsClasses, sizeEntries } from '../../seed/dictionaries';
import { styles } from '../../seed/goods';

interface Grouping {
  idOf(sku: SkuIds): string;
  nameOf(id: string): string;
}

/**
 * Brand and class are read from the SKU's style, while colour and size stand in the SKU itself. An
 * empty brand or class id becomes '0', so goods without one share a single row.
 */
function groupingOf(set: AccountSet, dimension: AnalysisDimension): Grouping {
  const styleOf = ({ styleId }: SkuIds) => set.table(styles).get(styleId);
  const groupings: Record<AnalysisDimension, Grouping> = {
    brand: { idOf: (sku) => styleOf(sku).brandid || '0', nameOf: (id) => nameOf(set, brands, id) },
    class: { idOf: (sku) => styleOf(sku).classid || '0', nameOf: (id) => nameOf(set, goodsClasses, id) },
    color: { idOf: ({ colorId }) => colorId, nameOf: (id) => nameOf(set, colorEntries, id) },
    size: { idOf: ({ sizeId }) => sizeId, nameOf: (id) => nameOf(set, sizeEntries, id) },
  };
  return groupings[dimension];
}

export const analysisAnswer = answer(goodsOps.analysis, (params, call) => {
  const { set } = call;
  const { prodate1, prodate2, shopid: shopId, name } = params.jsonparam ?? {};
  const book = bookOf(set);
  // An absent or zero shop id gives an empty list, so the filters are told of no particular shop.
  const shopIds = Number(shopId) ? [String(shopId)] : [];
  const isShop = shopFilter(call, shopIds);
  const holdsStock = stockShopFilter(call, shopIds);
  const isInPeriod = isInScope({ prodate1, prodate2 });
  const isAsked = (line: TradeLine) => isGoods(line) && isShop(line.shopId) && isInPeriod(line);
  const grouping = groupingOf(set, params.dimension);
  const by = grouping.idOf;
  const sales = sumGroups(salesLines(book), { where: isAsked, by, sum: ['num', 'total'] });
  const purchases = sumGroups(purchaseLines(book), { where: isAsked, by, sum: ['num'] });
  // Stock has no period: all movements of the stock shops count, whatever dates were asked for.
  const stock = sumGroups(book.movements, {
    where: (movement) => holdsStock(movement.shopId),
    by,
    sum: ['num'],
  });

  // The union of the keys keeps a group that occurs in one sum only. A brand with stock '5' and no
  // trade gets saleNum '0', purchaseNum '0' and invnum '5'.
  const rows = [...new Set([...sales.keys(), ...purchases.keys(), ...stock.keys()])].map(
    (id): GoodsAnalysisRow => ({
      id,
      name: grouping.nameOf(id),
      saleNum: sales.get(id)?.num ?? '0',
      saleTotal: sales.get(id)?.total ?? '0',
      purchaseNum: purchases.get(id)?.num ?? '0',
      invnum: stock.get(id)?.num ?? '0',
    }),
  );
  return listOf(
    rows,
    { ...pagingOf(params), name },
    {
      search: { name: ['name'] },
      sums: ['saleNum', 'saleTotal', 'purchaseNum', 'invnum'],
      hidden: hiddenFields(call, { saleTotal: 'salesshowmoney' }),
    },
  );
});
