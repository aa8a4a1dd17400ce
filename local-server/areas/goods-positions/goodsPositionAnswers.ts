/*
 * Shows which goods belong on which positions of a shop and changes these bindings. The location
 * model of the account set decides where a binding lives: under LocationModel.location it is a
 * field of the style, otherwise it is a row in goodsPositions for a shop, a position and goods.
 * `bind` and stylesByPosition branch on the model themselves, while the other readers ask
 * positionIdsOf. Changes need the right to set locations, and goods pass through `boundAs` before
 * they are bound or unbound.
 */
import {
  type BoundSku,
  goodsPositionOps,
  type PositionGoodsRow,
  type ShelfRow,
  ShellFlag,
} from '@client/contract/goodsPositions';
import { locationOps, onShelfOps } from '@client/contract/locations';
import { permissionMap } from '@client/contract/permissions';
import type { Id } from '@client/contract/session';
import { LocationModel } from '@client/contract/warehouse';
import { idsOf, type SkuIds } from '../../book/Bill';
import { skusOf } from '../../book/findSku';
import { firstPictureUrl } from '../../core/addresses';
import { answer, type Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { requireRight } from '../../core/rights';
import { pageOf } from '../../core/selectRows';
import { filterRows } from '../../core/sums';
import { colorEntries, sizeEntries } from '../../seed/dictionaries';
import { type Sku, skus, styles } from '../../seed/goods';
import { boundAs, goodsPositions, locationModelOf, positionIdsOf } from '../../seed/goodsPositions';
import { shippingSpaces } from '../../seed/userData';
import { ownShop } from '../goods/styleRecord';
import { locatedStyles } from './locatedStyles';

const right = permissionMap.warehouse.searchGoods.setLocation;

/**
 * A missing colour or size becomes an empty string; String alone would turn it into the text
 * "undefined".
 */
const skuIdsOf = (goods: BoundSku): SkuIds => ({
  styleId: String(goods.styleId),
  colorId: String(goods.colorId ?? ''),
  sizeId: String(goods.sizeId ?? ''),
});

interface Binding {
  shopId: string;
  locationId: string;
  goods: SkuIds;
}

/**
 * Removes goodsPositions rows. Without a location the goods lose all their positions in the shop,
 * which replacePositions relies on.
 */
function unbind(
  { set }: Call,
  { shopId, locationId, goods }: Omit<Binding, 'locationId'> & { locationId?: string },
) {
  const table = set.table(goodsPositions);
  for (const held of filterRows(table.all(), { shopId, locationId, ...goods })) table.remove(held.id);
}

function bind(call: Call, { shopId, locationId, goods }: Binding) {
  const { set } = call;
  // The result is not used: the lookup is there so that an unknown position fails before anything
  // is bound.
  set.table(shippingSpaces).get(locationId);
  // In this model a style has one location for all its SKUs and all shops, so binding overwrites
  // the former one.
  if (locationModelOf(set) === LocationModel.location) {
    set.table(styles).change(goods.styleId, { locationid: locationId });
    return;
  }
  const table = set.table(goodsPositions);
  // Putting the same goods on the same position twice keeps a single row.
  const isKnown = filterRows(table.all(), { shopId, locationId, ...goods }).length > 0;
  if (!isKnown) table.add({ shopId, locationId, ...goods });
}

/** The positions in the request replace those that the goods had. */
function replacePositions(call: Call, invId: Id, skuInfos: (BoundSku & { locationId: Id })[]) {
  requireRight(call, right);
  const shopId = String(invId);
  // The goods are converted once, so unbinding and binding look for the same ids.
  const bindings = skuInfos.map(({ locationId, ...sku }) => ({
    shopId,
    locationId: String(locationId),
    goods: boundAs(call.set, skuIdsOf(sku)),
  }));
  // All unbinding comes before the first binding. If the request puts one SKU on positions A and
  // B, a single loop would bind A and then remove it again while handling B.
  for (const { goods } of bindings) unbind(call, { shopId, goods });
  for (const binding of bindings) bind(call, binding);
}

/**
 * Carries out `bind` or `unbind` for each of the goods. Both fit the type because `unbind` merely
 * makes the location optional.
 */
function changeShelf(
  call: Call,
  change: typeof bind,
  { invId, locationId }: { invId: Id; locationId: Id },
  goods: SkuIds[],
) {
  requireRight(call, right);
  for (const sku of goods) {
    change(call, {
      shopId: String(invId),
      locationId: String(locationId),
      goods: boundAs(call.set, sku),
    });
  }
  return {};
}

function shelfRow({ set }: Call, { id, styleid, colorid, sizeid }: Sku, flag: ShellFlag): ShelfRow {
  return {
    id,
    flag,
    styleId: styleid,
    colorId: colorid,
    colorName: nameOf(set, colorEntries, colorid),
    sizeId: sizeid,
    sizeName: nameOf(set, sizeEntries, sizeid),
    matId: id,
  };
}

/**
 * Starts from the SKUs rather than from goodsPositions, which has no rows for goods bound through
 * their style. Each SKU of the account set is tested, whatever its stock.
 */
function goodsOn(call: Call, shopId: string, locationId: string): PositionGoodsRow[] {
  const { set, origin } = call;
  return set
    .table(skus)
    .all()
    .filter((sku) => positionIdsOf(set, shopId, idsOf(sku)).includes(locationId))
    .map((sku) => {
      const { code, name, fileid } = set.table(styles).get(sku.styleid);
      return {
        ...shelfRow(call, sku, ShellFlag.up),
        styleCode: code,
        styleName: name,
        fileId: fileid,
        fileidSigned: firstPictureUrl(origin, fileid),
      };
    });
}

/** The styles on each position of a shop. */
function stylesByPosition(call: Call): Map<string, Set<string>> {
  const { set } = call;
  const found = new Map<string, Set<string>>();
  // Goods without a location are skipped. The set counts a style once per position: three SKUs of
  // one style on position A add 1, not 3.
  const add = (locationId: string | undefined, styleId: string) =>
    locationId && found.set(locationId, (found.get(locationId) ?? new Set()).add(styleId));
  if (locationModelOf(set) === LocationModel.location) {
    for (const { id, locationid } of set.table(styles).all()) add(locationid, id);
  } else {
    // These bindings belong to a shop, so the rows are narrowed to the own one; the locations of
    // styles above are the same for all shops.
    const held = filterRows(set.table(goodsPositions).all(), { shopId: ownShop(call) });
    for (const { locationId, styleId } of held) add(locationId, styleId);
  }
  return found;
}

/**
 * The on-shelf list accepts a shop from the request, whereas the goods position search sticks to
 * the own shop.
 */
export const goodsPositionAnswers = [
  answer(onShelfOps.styles, (params, call) =>
    locatedStyles(call, params, String(params.jsonParam?.invId || ownShop(call))),
  ),
  answer(goodsPositionOps.search, (params, call) => locatedStyles(call, params, ownShop(call))),
  answer(onShelfOps.putOn, ({ invId, skuInfos }, call) => {
    replacePositions(call, invId, skuInfos);
    return {};
  }),

  answer(locationOps.goodsLocations, (params, call) => {
    // Collected once for the whole list instead of anew for each position.
    const held = stylesByPosition(call);
    // Starts from the positions, so those without goods are listed too, with 0 styles.
    const rows = call.set
      .table(shippingSpaces)
      .all()
      .map(({ sid, name, delflag }) => ({
        locationId: sid,
        locationName: name,
        delFlag: delflag,
        styleNum: held.get(sid)?.size ?? 0,
      }));
    // Only the value '1' narrows the list to empty positions; with any other value every position
    // passes.
    return pageOf(rows, params, {
      search: { searchKey: ['locationName'] },
      filters: { onlyEmpty: ({ styleNum }, only) => only !== '1' || styleNum === 0 },
    });
  }),
  answer(goodsPositionOps.shelf, ({ styleId, locationId }, call) => {
    const { set } = call;
    // Returns all SKUs of the style, those not on the position as well, and tells them apart by
    // the flag.
    const rows = skusOf(set, styleId).map((sku) => {
      const isUp = positionIdsOf(set, ownShop(call), idsOf(sku)).includes(locationId);
      return shelfRow(call, sku, isUp ? ShellFlag.up : ShellFlag.down);
    });
    return { data: { rows } };
  }),
  answer(goodsPositionOps.goods, ({ jsonParam, ...page }, call) => {
    const { invId = ownShop(call), locationId = '' } = jsonParam ?? {};
    return pageOf(goodsOn(call, String(invId), String(locationId)), page);
  }),
  answer(goodsPositionOps.putUp, ({ jsonParam }, call) =>
    changeShelf(call, bind, jsonParam, jsonParam.skuInfos.map(skuIdsOf)),
  ),
  answer(goodsPositionOps.takeDown, ({ jsonParam }, call) =>
    changeShelf(
      call,
      unbind,
      jsonParam,
      jsonParam.pks.map((id) => idsOf(call.set.table(skus).get(id))),
    ),
  ),
];
