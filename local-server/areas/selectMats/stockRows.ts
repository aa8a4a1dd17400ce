/*
 * Builds the stock rows of one style, with a row for each SKU in each shop. stockRows first
 * collects the style's movements, trade lines and open lines from the book, then returns a
 * function that narrows them to one shop. That function asks skusInOrder which SKUs to show and
 * sums each figure per SKU. Calling stockRows once and reusing its result for several shops saves
 * filtering the whole book again.
 */
import type { ShopStockRow } from '@client/contract/goodsStatistics';
import type { CurrentStockRow } from '@client/contract/inventory';
import { type SkuIds, skuKey } from '../../book/Bill';
import { bookOf } from '../../book/bookOf';
import { linesInTransit, linesToDeliver, linesToReceive } from '../../book/openLines';
import { stockPlaceName } from '../../book/stockPlaces';
import { stockShopOf } from '../../book/stockShopOf';
import { purchaseLines, salesLines } from '../../book/tradeLines';
import type { AccountSet } from '../../core/AccountSet';
import { nameOf } from '../../core/names';
import { minus } from '../../core/numbers';
import { filterRows, sumGroups, sumRows } from '../../core/sums';
import { colorEntries, sizeEntries } from '../../seed/dictionaries';
import { type Style, skus, styles } from '../../seed/goods';
import { locations } from '../../seed/locations';

/** The SKUs that the style is offered in, and those that were removed from it but have moved; by size. */
function skusInOrder(set: AccountSet, { id: styleId, colorids, sizeids }: Style, moved: SkuIds[]): SkuIds[] {
  // Every color is paired with every size: colors "1,2" and sizes "5,6" give 1/5, 1/6, 2/5 and
  // 2/6. An empty list splits into one empty id, so it still yields a pair.
  const offered = colorids
    .split(',')
    .flatMap((colorId) => sizeids.split(',').map((sizeId) => ({ styleId, colorId, sizeId })));
  // The map keeps one entry per SKU key, so many movements of a SKU, or one that is also offered,
  // lead to a single row.
  const distinct = new Map([...offered, ...moved].map((sku) => [skuKey(sku), sku]));
  const sizeIds = set
    .table(sizeEntries)
    .all()
    .map(({ sid }) => sid);
  // The sort is stable, so colors keep their order within a size. A size that is missing from the
  // dictionary has index -1 and comes first.
  return [...distinct.values()].sort((a, b) => sizeIds.indexOf(a.sizeId) - sizeIds.indexOf(b.sizeId));
}

/** Looks up what of a style lies in a shop or warehouse, was traded from there and is expected there, per SKU. */
export function stockRows(set: AccountSet, styleId: string) {
  const book = bookOf(set);
  const style = set.table(styles).get(styleId);
  const skuRows = filterRows(set.table(skus).all(), { styleid: styleId });
  const ofStyle = <Row extends SkuIds>(rows: readonly Row[]) => rows.filter((row) => row.styleId === styleId);
  const movements = ofStyle(book.movements);
  const sold = ofStyle(salesLines(book));
  const purchased = ofStyle(purchaseLines(book));
  const toDeliver = ofStyle(linesToDeliver(book));
  const toReceive = ofStyle(linesToReceive(book));
  const inTransit = ofStyle(linesInTransit(book));

  // Movements carry the shop they happened in, sales and purchases the stock shop of their bill.
  // Goods in transit count for the stock shop of their destination.
  return (shopId: string) => {
    const inShop = movements.filter((movement) => movement.shopId === shopId);
    const isFromHere = ({ bill }: { bill: { stockShopId: string } }) => bill.stockShopId === shopId;
    const isForHere = (line: { shopId: string }) => stockShopOf(set, line.shopId) === shopId;
    // Only movements in this shop are passed, so a SKU removed from the style shows up just where
    // it has moved.
    return skusInOrder(set, style, inShop).map((sku) => {
      const { colorId, sizeId } = sku;
      const isSku = (line: SkuIds) => line.colorId === colorId && line.sizeId === sizeId;
      const ofSku = inShop.filter(isSku);
      const places = sumGroups(ofSku, { by: ({ locationId }) => locationId, sum: ['num'] });
      // These lines are used twice: their open quantity is what is still to deliver, and their
      // reserved quantity becomes disNum.
      const owed = toDeliver.filter((line) => isSku(line) && isFromHere(line));
      const invnum = sumRows(ofSku, 'num');
      const ordernum = sumRows(owed, 'open');
      // With 10 pieces in stock and 4 still to deliver, 6 are available.
      const available = minus(invnum, ordernum);
      // A SKU without a stored record gets an empty matid. Locations are named only while their
      // movements add up to more than zero, and those without a name drop out, because flatMap
      // removes the empty list.
      const row = {
        matid: skuRows.find(({ colorid, sizeid }) => colorid === colorId && sizeid === sizeId)?.id ?? '',
        invid: shopId,
        invname: stockPlaceName(set, shopId),
        styleid: styleId,
        colorid: colorId,
        sizeid: sizeId,
        propdresColorName: nameOf(set, colorEntries, colorId),
        propdresSizeName: nameOf(set, sizeEntries, sizeId),
        propdresStyleCode: style.code,
        propdresStyleName: style.name,
        invnum,
        ordernum,
        availStockNum: available,
        availSaleStockNum: available,
        toltalnum: sumRows(sold, 'num', (line) => isSku(line) && isFromHere(line)),
        purchaseToltalnum: sumRows(purchased, 'num', (line) => isSku(line) && isFromHere(line)),
        purednum: sumRows(toReceive, 'open', (line) => isSku(line) && isFromHere(line)),
        onroadnum: sumRows(inTransit, 'open', (line) => isSku(line) && isForHere(line)),
        disNum: sumRows(owed, 'reserved'),
        locationName: [...places]
          .filter(([, { num }]) => Number(num) > 0)
          .flatMap(([id]) => nameOf(set, locations, id) || [])
          .join(),
      } satisfies ShopStockRow & CurrentStockRow;
      // hasMoved depends on movements, not on stock: 5 pieces in and 5 out leave 0, yet the SKU
      // still counts as moved.
      return { row, cost: sumRows(ofSku, 'cost'), hasMoved: ofSku.length > 0 };
    });
  };
}
