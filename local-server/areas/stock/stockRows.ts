/*
 * Computes the stock figures of one style, SKU by SKU, for one shop at a time. It works in two
 * stages: `stockRows` gathers what is the same for all shops, and the function it returns narrows
 * those lines to a shop and sums them per SKU. The lines of the whole book are grouped by style
 * once and cached on the book, so asking for many styles does not search all lines each time. Each
 * row comes with a flag that tells whether the SKU has moved in the shop.
 */
import type { ShopStockRow } from '@client/contract/goodsStatistics';
import type { CurrentStockRow } from '@client/contract/stock';
import { WMSMode } from '@client/contract/warehouse';
import { type SkuIds, skuKey } from '../../book/Bill';
import type { Book } from '../../book/Book';
import { bookOf } from '../../book/bookOf';
import { findSku } from '../../book/findSku';
import { linesInTransit, linesToDeliver, linesToReceive } from '../../book/openLines';
import { goodsBeingPicked } from '../../book/picking/goodsBeingPicked';
import { stockPlaceName } from '../../book/stockPlaces';
import { stockShopOf } from '../../book/stockShopOf';
import { purchaseLines, salesLines } from '../../book/tradeLines';
import type { AccountSet } from '../../core/AccountSet';
import { firstPictureUrl } from '../../core/addresses';
import type { Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { minus } from '../../core/numbers';
import { sumGroups, sumRows } from '../../core/sums';
import { colorEntries, sizeEntries, units } from '../../seed/dictionaries';
import { type Style, styles } from '../../seed/goods';
import { positionIdsOf } from '../../seed/goodsPositions';
import { locations } from '../../seed/locations';
import { shippingSpaces } from '../../seed/userData';
import { stylePrice } from '../selectMats/stylePrice';

/** The SKUs that the style is offered in, and those that were removed from it but have moved; by size. */
function skusInOrder(set: AccountSet, { id: styleId, colorids, sizeids }: Style, moved: SkuIds[]): SkuIds[] {
  // Each colour is combined with each size: colours "1,2" and sizes "7,8" give 1/7, 1/8, 2/7 and
  // 2/8.
  const offered = colorids
    .split(',')
    .flatMap((colorId) => sizeids.split(',').map((sizeId) => ({ styleId, colorId, sizeId })));
  // Keyed by SKU, so one that is both offered and moved, or moved several times, appears once. A
  // later entry replaces the value but keeps the first position.
  const distinct = new Map([...offered, ...moved].map((sku) => [skuKey(sku), sku]));
  const sizeIds = set
    .table(sizeEntries)
    .all()
    .map(({ sid }) => sid);
  // Follows the order of the size table rather than the text of the ids. Sorting is stable, so
  // colours keep their order within a size. A size that is not in the table gets index -1 and
  // comes first.
  return [...distinct.values()].sort((a, b) => sizeIds.indexOf(a.sizeId) - sizeIds.indexOf(b.sizeId));
}

/**
 * Nothing is summed, since the groups serve only as an index from a style to its lines.
 */
const byStyle = <Line extends SkuIds>(lines: readonly Line[]) =>
  sumGroups(lines, { by: ({ styleId }) => styleId, sum: [] });

/**
 * Depends on nothing but the book, which is what allows the result to be cached there. Anything
 * specific to a user or a shop must stay out of it.
 */
const linesByStyle = (book: Book) => ({
  movements: byStyle(book.movements),
  sold: byStyle(salesLines(book)),
  purchased: byStyle(purchaseLines(book)),
  toDeliver: byStyle(linesToDeliver(book)),
  toReceive: byStyle(linesToReceive(book)),
  inTransit: byStyle(linesInTransit(book)),
  picked: byStyle(goodsBeingPicked(book)),
});

/** Returns a function that computes the stock, sales, purchases and open quantities of a style's SKUs in one shop. */
export function stockRows({ set, origin }: Pick<Call, 'set' | 'origin'>, styleId: string) {
  const lines = bookOf(set).cached(linesByStyle);
  const style = set.table(styles).get(styleId);
  const pictureUrl = firstPictureUrl(origin, style.fileid);
  const styleUnitName = nameOf(set, units, style.unit);
  const price = stylePrice(set, style, undefined);
  // A style without lines of some kind has no group, so it gets an empty list.
  const movements = lines.movements.get(styleId)?.rows ?? [];
  const sold = lines.sold.get(styleId)?.rows ?? [];
  const purchased = lines.purchased.get(styleId)?.rows ?? [];
  const toDeliver = lines.toDeliver.get(styleId)?.rows ?? [];
  const toReceive = lines.toReceive.get(styleId)?.rows ?? [];
  const inTransit = lines.inTransit.get(styleId)?.rows ?? [];
  const picked = lines.picked.get(styleId)?.rows ?? [];
  // Decides per shop where `locationName` comes from: the locations that hold stock, or the
  // positions assigned to the SKU.
  const hasLocations = (shopId: string) => set.param('wms_mode', shopId) === WMSMode.OPEN;

  return (shopId: string) => {
    const inShop = movements.filter((movement) => movement.shopId === shopId);
    // Sales, purchases and open orders belong to the shop whose stock the bill uses. Goods in
    // transit are counted by the shop on the line instead, resolved to the shop that keeps its
    // stock.
    const isFromHere = ({ bill }: { bill: { stockShopId: string } }) => bill.stockShopId === shopId;
    const isForHere = (line: { shopId: string }) => stockShopOf(set, line.shopId) === shopId;
    const shopName = stockPlaceName(set, shopId);
    // Only this shop's movements are passed, so a colour or size that was removed from the style
    // shows up just in the shops where it has moved.
    return skusInOrder(set, style, inShop).map((sku) => {
      const { colorId, sizeId } = sku;
      // The style need not be compared, because the lines were already picked by style.
      const isSku = (line: SkuIds) => line.colorId === colorId && line.sizeId === sizeId;
      const ofSku = inShop.filter(isSku);
      // Stock per location, used to name only the locations where something is left. A location
      // that received 5 and gave out 5 is not named.
      const places = sumGroups(ofSku, { by: ({ locationId }) => locationId, sum: ['num'] });
      // Kept as a list because two figures are read from it: the open quantity and the part of it
      // that is reserved.
      const owed = toDeliver.filter((line) => isSku(line) && isFromHere(line));
      const invnum = sumRows(ofSku, 'num');
      const ordernum = sumRows(owed, 'open');
      // Goods still to be delivered are no longer available: 10 in stock with 4 open leave 6.
      // Goods being picked do not count here; they reduce `availablePickNum`.
      const available = minus(invnum, ordernum);
      const row = {
        id: `${shopId}_${skuKey(sku)}`,
        matid: findSku(set, sku)?.id ?? '',
        invid: shopId,
        invname: shopName,
        inventoryName: shopName,
        styleid: styleId,
        colorid: colorId,
        sizeid: sizeId,
        propdresColorName: nameOf(set, colorEntries, colorId),
        propdresSizeName: nameOf(set, sizeEntries, sizeId),
        propdresStyleCode: style.code,
        propdresStyleName: style.name,
        styleUnitName,
        price,
        stylefileid: style.fileid,
        stylefileidSigned: pictureUrl,
        thumbUrl: pictureUrl,
        invnum,
        ordernum,
        availStockNum: available,
        availSaleStockNum: available,
        toltalnum: sumRows(sold, 'num', (line) => isSku(line) && isFromHere(line)),
        purchaseToltalnum: sumRows(purchased, 'num', (line) => isSku(line) && isFromHere(line)),
        purednum: sumRows(toReceive, 'open', (line) => isSku(line) && isFromHere(line)),
        onroadnum: sumRows(inTransit, 'open', (line) => isSku(line) && isForHere(line)),
        disNum: sumRows(owed, 'reserved'),
        availablePickNum: minus(
          invnum,
          sumRows(picked, 'num', (goods) => goods.shopId === shopId && isSku(goods)),
        ),
        locationName: (hasLocations(shopId)
          ? [...places].filter(([, { num }]) => Number(num) > 0).map(([id]) => nameOf(set, locations, id))
          : positionIdsOf(set, shopId, sku).map((id) => nameOf(set, shippingSpaces, id))
        )
          .filter(Boolean)
          .join(),
      } satisfies ShopStockRow & CurrentStockRow;
      // `hasMoved` lets a caller tell a SKU that never moved in this shop from one whose movements
      // add up to zero, as `invnum` alone does not show the difference.
      return { row, hasMoved: ofSku.length > 0 };
    });
  };
}

/**
 * The element type of the list that the inner function returns: a row together with its `hasMoved`
 * flag.
 */
export type StockOfSku = ReturnType<ReturnType<typeof stockRows>>[number];
