/*
 * Finds the styles that match a filter and shows their stock in a shop or its warehouse, down to
 * SKUs and places. The stock is first gathered per style in heldStyles, then filtered and paged,
 * and the rows of the page get their details last. Whether the shop runs in warehouse mode decides
 * what a detail row means: stock at one location, or the whole stock of an SKU repeated for each
 * position bound to it.
 */
import type {
  LocatedSku,
  LocatedStockSums,
  LocatedStyle,
  LocatedStyleFilter,
} from '@client/contract/goodsPositions';
import { WMSMode } from '@client/contract/warehouse';
import { skuKey } from '../../book/Bill';
import { bookOf } from '../../book/bookOf';
import { freeNum, type GoodsAtLocation, goodsAtLocations } from '../../book/goodsAtLocations';
import { isPickedFrom } from '../../book/LocationStock';
import { stockShopOf } from '../../book/stockShopOf';
import { firstPictureUrl } from '../../core/addresses';
import type { Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { sumOf } from '../../core/numbers';
import { containsText, selectRows } from '../../core/selectRows';
import { sumGroups } from '../../core/sums';
import { colorEntries, sizeEntries } from '../../seed/dictionaries';
import { type Style, styles } from '../../seed/goods';
import { positionIdsOf } from '../../seed/goodsPositions';
import { locationName } from '../../seed/locations';
import { shippingSpaces } from '../../seed/userData';
import { sharesId } from '../goods/styleFilters';

const byStyle = (goods: readonly GoodsAtLocation[]) =>
  sumGroups(goods, { by: ({ styleId }) => styleId, sum: ['num', 'locked'] });

/**
 * The SKUs of a style at their locations. A shop without warehouse mode binds them to positions, but does not know how
 * much lies on each: every position of an SKU has a row with all of its stock.
 */
function detailsOf({ set }: Call, shopId: string, goods: readonly GoodsAtLocation[]): LocatedSku[] {
  const hasLocations = set.param('wms_mode', shopId) === WMSMode.OPEN;
  // With 3 pieces at A and 5 at B, warehouse mode gives two groups of 3 and 5. Without it the SKU
  // forms one group of 8, which is repeated for each of its positions.
  const by = (row: GoodsAtLocation) => `${skuKey(row)}${hasLocations ? `_${row.locationId}` : ''}`;
  // The first row can speak for its group, because the fields read from it are part of the
  // grouping key.
  return [...sumGroups(goods, { by, sum: ['num', 'locked', 'auditing'] }).values()].flatMap(
    ({ rows: [row], num, locked, auditing }) => {
      // In warehouse mode a group has exactly one place. Otherwise the places come from the
      // bindings, and there may be none.
      const places = hasLocations
        ? [{ locationId: row.locationId, locationName: locationName(set, row.locationId) }]
        : positionIdsOf(set, shopId, row).map((id) => ({
            locationId: id,
            locationName: nameOf(set, shippingSpaces, id),
          }));
      // The names of all places are joined here, so each row of an SKU bound to several positions
      // carries the full list and a text search can match any of them.
      const sku = {
        colorId: row.colorId,
        colorName: nameOf(set, colorEntries, row.colorId),
        sizeId: row.sizeId,
        sizeName: nameOf(set, sizeEntries, row.sizeId),
        locationNames: places.map((place) => place.locationName).join(),
        invNum: num,
        lockNum: locked,
        auditingNum: auditing,
      };
      // Goods without a position still get one row with an empty place; otherwise their stock
      // would vanish from the details.
      const placed = places.length > 0 ? places : [{ locationId: '', locationName: '' }];
      return placed.map((place) => ({ ...sku, ...place }));
    },
  );
}

interface HeldStyle extends LocatedStockSums {
  style: Style;
  styleId: string;
  styleCode: string;
  goods: readonly GoodsAtLocation[];
}

/** All styles with their stock in a shop, or in the warehouse that it is bound to. */
function heldStyles({ set }: Call, shopId: string): HeldStyle[] {
  // Rows at zero are dropped here, but negative stock stays in.
  const stock = byStyle(goodsAtLocations(bookOf(set), shopId).filter(({ num }) => Number(num) !== 0));
  return set
    .table(styles)
    .all()
    .map((style) => {
      // A style without stock has no group. It stays in the list with zeros, so that the hasStock
      // filter can decide about it.
      const held = stock.get(style.id);
      const goods = held?.rows ?? [];
      // Available stock leaves out locations that goods are not picked from, so it can be lower
      // than the stock less the locked pieces.
      return {
        style,
        styleId: style.id,
        styleCode: style.code,
        goods,
        invNum: held?.num ?? '0',
        lockNum: held?.locked ?? '0',
        availableNum: sumOf(goods.filter(({ locationId }) => isPickedFrom(locationId)).map(freeNum)),
      };
    });
}

type StyleTest = (held: HeldStyle, sought: string) => boolean;

/** A page of the goods of a shop or warehouse, with the places where they lie. */
export function locatedStyles(call: Call, params: object, invId: string) {
  const { set, origin } = call;
  const shopId = stockShopOf(set, invId);
  // The location filters go through the details because a place is known only there. They
  // therefore build the details of each style they test.
  const details = ({ goods }: HeldStyle) => detailsOf(call, shopId, goods);
  const filters: { [Name in keyof LocatedStyleFilter]?: StyleTest } = {
    // Only '1' asks for styles with stock. A style with 3 at one location and -3 at another sums
    // to 0 and does not count.
    hasStock: ({ invNum }, hasStock) => hasStock !== '1' || Number(invNum) !== 0,
    styleFlag: ({ style }, flag) => style.delflag === flag,
    dwIds: ({ style }, ids) => sharesId(style.dwid, ids),
    // Styles without an original code are searched by their own code instead.
    orgCodeLikeName: ({ style }, text) => containsText(style.orgCode || style.code, text),
    styleLikeName: ({ style }, text) =>
      [style.code, style.codepy, style.name].some((held) => containsText(held, text)),
    locationLikeName: (held, text) =>
      details(held).some(({ locationNames }) => containsText(locationNames, text)),
    locatId: (held, id) => details(held).some(({ locationId }) => locationId === id),
  };
  // searchType and invId are parameters without a filter of their own; the shop was already
  // settled above.
  const { rows, count, sums } = selectRows(heldStyles(call, shopId), params, {
    filters,
    ignores: ['searchType', 'invId'],
    sums: ['invNum', 'lockNum', 'availableNum'],
  });
  // The internal `style` and `goods` are taken out of the row, and details are built just for the
  // rows that were selected.
  const page = rows.map(
    ({ style, goods, ...row }): LocatedStyle => ({
      ...row,
      styleName: style.name,
      fileId: style.fileid,
      fileidSigned: firstPictureUrl(origin, style.fileid),
      details: detailsOf(call, shopId, goods),
    }),
  );
  return { data: { rows: page, count, sum: sums as LocatedStockSums } };
}
