/*
 * Compares what the given bills are about to send with what lies on the shelves of their stock
 * shops. Nothing happens when the stock suffices. Otherwise one refusal lists all the short SKUs,
 * unless skipMsgIds lets this message pass.
 */
import { MORE_THAN_STOCK } from '@client/contract/pickingBills';
import { type Bill, skuKey } from '../../book/Bill';
import { skuNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { goodsAtLocations, numOnShelf } from '../../book/goodsAtLocations';
import { isPickedFrom } from '../../book/LocationStock';
import type { AccountSet } from '../../core/AccountSet';
import { sumOf } from '../../core/numbers';
import { refuseUnlessSkipped } from '../../core/refuseUnlessSkipped';
import { sumGroups } from '../../core/sums';

/** Goods that are sent without being picked may not be there. The user must confirm more than is on the shelves. */
export function warnOfShortage(set: AccountSet, bills: Bill[], skipMsgIds?: string): void {
  // Each line takes its bill's stock shop along, as the bills are flattened away.
  const lines = bills.flatMap(({ stockShopId, lines: planned }) =>
    planned.map((line) => ({ ...line, stockShopId })),
  );
  // Lines are summed by shop and SKU across the bills: two lines of 2 would each pass with 3 in
  // stock, but together they need 4.
  const groups = sumGroups(lines, {
    by: (line) => `${line.stockShopId}_${skuKey(line)}`,
    sum: ['num'],
  });
  const missing = [...groups.values()].flatMap(({ rows: [sku], num }) => {
    const here = goodsAtLocations(bookOf(set), sku.stockShopId).filter(
      (goods) => skuKey(goods) === skuKey(sku) && isPickedFrom(goods.locationId, []),
    );
    const stock = sumOf(here.map(numOnShelf));
    // Sending exactly what is there is no shortage.
    if (Number(num) <= Number(stock)) return [];
    const { style, color, size } = skuNames(set, sku);
    return { name: `${style.code} ${color} ${size}`, num, stock };
  });
  if (!missing.length) return;
  const listed = (describe: (goods: (typeof missing)[number]) => string) => missing.map(describe).join('\n');
  refuseUnlessSkipped(skipMsgIds, MORE_THAN_STOCK, [
    `以下商品的发货数量超过库存，仍要发货吗？\n${listed(({ name, num, stock }) => `${name}：${num}（库存${stock}）`)}`,
    `There are fewer of these goods in stock than you are delivering. Deliver them?\n${listed(({ name, num, stock }) => `${name}: ${num} (stock ${stock})`)}`,
  ]);
}
