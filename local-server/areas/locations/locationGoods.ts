/*
 * Lists the goods at a location for the jobs done there, and tells where goods were last put and
 * how they moved. `jobGoods` selects with `soughtGoods`, cuts out a page and then describes its
 * rows, adding other shelves or an empty one on request. SKUs are compared by `skuKey` throughout,
 * as stock, requests and movements name them by style, colour and size. The history and the last
 * locations are read from the movements of the book instead of the present stock.
 */
import { type LocationGoods, locationOps, type OtherLocation, type Sku } from '@client/contract/locations';
import type { ParamsOf } from '@client/contract/operation';
import { idsOf, type SkuIds, skuKey } from '../../book/Bill';
import { billNames, newestFirst } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { correctedNums } from '../../book/countedDifferences';
import { freeNum, type GoodsAtLocation, goodsAtLocations } from '../../book/goodsAtLocations';
import { skuGoods } from '../../book/skuGoods';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { periodFilters } from '../../core/periodFilters';
import { containsText, pageOf, pagingOf, selectRows } from '../../core/selectRows';
import { sumGroups } from '../../core/sums';
import { skus, styles } from '../../seed/goods';
import { locationName, locations } from '../../seed/locations';
import { skuOfUniCode } from '../../seed/uniCodes';
import { stockShop } from '../selectMats/goodsList';

type JobFilter = NonNullable<ParamsOf<typeof locationOps.jobGoods>['jsonParam']>;

/**
 * Flags arrive as numbers, texts or booleans: 1, "1", true and "true" are on, while anything else,
 * such as a missing flag, is off.
 */
const isOn = (flag: unknown) => ['1', 'true'].includes(String(flag ?? ''));

/** A test for the SKUs that a text means: a unique code, or a part of a barcode, a style's code or its name. */
function codeFilter(set: AccountSet, text: string): (sku: SkuIds) => boolean {
  // A unique code stands for one SKU and rules out the other matches, so its text is not also
  // sought in barcodes and style names.
  const piece = skuOfUniCode(set, text);
  const found = new Set(
    piece
      ? [skuKey(idsOf(piece))]
      : set
          .table(skus)
          .all()
          .filter(({ barcode }) => containsText(barcode, text))
          .map((sku) => skuKey(idsOf(sku))),
  );
  return (sku) => {
    if (found.has(skuKey(sku))) return true;
    const { code, name } = set.table(styles).get(sku.styleId);
    return !piece && (containsText(code, text) || containsText(name, text));
  };
}

/** The SKUs that a request names by id, or by style, colour and size. */
const namedSkus = (
  set: AccountSet,
  matIds: readonly unknown[] = [],
  matKeys: readonly Sku[] = [],
): SkuIds[] => [
  ...matIds.flatMap((id) => set.table(skus).find(String(id)) ?? []).map(idsOf),
  ...matKeys.map(({ styleId, colorId, sizeId }) => ({
    styleId: String(styleId),
    colorId: String(colorId),
    sizeId: String(sizeId),
  })),
];

/**
 * A row of zeros for goods that a location does not hold, in the same shape as real stock, so that
 * both can be described alike.
 */
export const nothingAt = (locationId: string, shopId: string, sku: SkuIds): GoodsAtLocation => ({
  ...sku,
  shopId,
  locationId,
  num: '0',
  locked: '0',
  auditing: '0',
  picked: '0',
});

/** The goods that a query lists, in stock or not. */
function soughtGoods({ set }: Call, shopId: string, filter: JobFilter): GoodsAtLocation[] {
  const locationId = String(filter.locatId);
  const { barcode = '', matIds, matKeys } = filter;
  const named = namedSkus(set, matIds, matKeys);
  const namedKeys = new Set(named.map(skuKey));
  const isSought = barcode ? codeFilter(set, barcode) : () => true;
  const listed = goodsAtLocations(bookOf(set), shopId).filter((goods) => {
    if (goods.locationId !== locationId) return false;
    // An empty set of names means no restriction, not that nothing is sought.
    if (namedKeys.size && !namedKeys.has(skuKey(goods))) return false;
    // `hasStock` drops goods of which nothing is free, but keeps those with pieces in `auditing`
    // when `includeAuditing` is on. `hasInvStock` looks at the booked quantity and spares goods
    // that were asked for by name.
    const isAudited = isOn(filter.includeAuditing) && Number(goods.auditing) > 0;
    if (isOn(filter.hasStock) && Number(freeNum(goods)) <= 0 && !isAudited) return false;
    if (isOn(filter.hasInvStock) && Number(goods.num) === 0 && !namedKeys.size) return false;
    return isSought(goods);
  });
  if (!isOn(filter.needNoneLocatSkus)) return listed;

  // Goods that are not here are added only for a whole barcode or a unique code. A part of a
  // barcode, which is enough for goods in the list, could add a great many.
  const ofCode = barcode
    ? set
        .table(skus)
        .all()
        .filter((sku) => sku.barcode === barcode || sku === skuOfUniCode(set, barcode))
        .map(idsOf)
    : [];
  const known = new Set(listed.map(skuKey));
  // The map removes repeats, so a SKU that is both named and found by its barcode is added once.
  const others = new Map([...named, ...ofCode].map((sku) => [skuKey(sku), sku]));
  const missing = [...others].filter(([key]) => !known.has(key));
  return [...listed, ...missing.map(([, sku]) => nothingAt(locationId, shopId, sku))];
}

/** Finds the other shelves with the same goods, the fullest first. */
function otherShelves(set: AccountSet, shopId: string) {
  // Groups the stock once per request; the returned function then only looks up the SKU. Ids that
  // are not above 0 do not count as shelves here.
  const onShelves = sumGroups(goodsAtLocations(bookOf(set), shopId), {
    where: ({ locationId, num }) => Number(locationId) > 0 && Number(num) > 0,
    by: skuKey,
    sum: [],
  });
  // `filter` makes a new array, so the sort does not reorder the rows of the shared groups.
  return (goods: GoodsAtLocation): OtherLocation[] =>
    (onShelves.get(skuKey(goods))?.rows ?? [])
      .filter(({ locationId }) => locationId !== goods.locationId)
      .sort((one, other) => Number(other.num) - Number(one.num))
      .map(({ locationId }) => ({ locatId: locationId, locatName: locationName(set, locationId) }));
}

/**
 * Takes the first enabled shelf of the warehouse without any booked goods, and returns it as a
 * list of one or none.
 */
function emptyShelf(set: AccountSet, shopId: string): OtherLocation[] {
  const filled = goodsAtLocations(bookOf(set), shopId).filter(({ num }) => Number(num));
  const shelf = set
    .table(locations)
    .all()
    .find(
      ({ id, invId, delFlag }) =>
        invId === shopId && delFlag === '0' && !filled.some(({ locationId }) => locationId === id),
    );
  return shelf ? [{ locatId: shelf.id, locatName: shelf.name }] : [];
}

/** Describes goods at a location of a shop or warehouse, with what other work holds there. */
export function locationGoods(call: Call, shopId: string, locationId: string) {
  const goodsOf = skuGoods(call);
  const correctedNum = correctedNums(bookOf(call.set), shopId, locationId);
  return (goods: GoodsAtLocation): LocationGoods => ({
    ...goodsOf(goods),
    invNum: Number(goods.num),
    lockNum: Number(goods.locked),
    auditingNum: Number(goods.auditing),
    pickedNum: Number(goods.picked),
    correctedNum: Number(correctedNum(goods)),
  });
}

function jobGoods(call: Call, params: { jsonParam?: JobFilter }) {
  const { set } = call;
  const { jsonParam = {} } = params;
  const shopId = stockShop(call, jsonParam.invId);
  // The page is cut before the rows are described, so names and shelves are looked up for the
  // visible rows alone. `count` still covers all that was found.
  const { rows, count } = selectRows(soughtGoods(call, shopId, jsonParam), pagingOf(params));
  const describe = locationGoods(call, shopId, String(jsonParam.locatId));
  const elsewhere = otherShelves(set, shopId);
  const empty = isOn(jsonParam.needRecommendLocat) ? emptyShelf(set, shopId) : [];
  const described = rows.map((goods): LocationGoods => {
    const otherLocats = elsewhere(goods);
    // A flag that is off spreads `false`, which adds no field. Shelves that already hold the goods
    // are recommended first, and the empty one only if there are none: the same empty shelf for
    // all such rows.
    return {
      ...describe(goods),
      ...(isOn(jsonParam.needOtherLocatNum) && { otherLocats }),
      ...(isOn(jsonParam.needRecommendLocat) && {
        recommendLocats: otherLocats.length ? otherLocats : empty,
      }),
    };
  });
  // The length of the journal grows with each entry, so it serves as a version of the stock.
  // `locationCountOps.create` takes a `stockVersion` back.
  return { data: { rows: described, count, stockVersion: bookOf(set).journal.length } };
}

/** All that came to the locations of a warehouse or left them. */
function locationFlow(call: Call, invId: unknown) {
  const { set } = call;
  const book = bookOf(set);
  const shopId = stockShop(call, invId as string | undefined);
  const goodsOf = skuGoods(call);
  // Movements of 0 are left out before numbering, so `id` is the position among the remaining ones
  // and not in the whole book.
  return book.movements
    .filter((movement) => movement.shopId === shopId && Number(movement.num))
    .map((movement, index) => {
      const bill = book.get(movement.billId);
      const { styleid: styleId, ...goods } = goodsOf(movement);
      return {
        ...goods,
        id: String(index),
        styleId,
        billId: bill.id,
        billNo: bill.billno,
        billTypeName: set.say(bill.kind.name),
        locatId: movement.locationId,
        locatName: locationName(set, movement.locationId),
        num: Number(movement.num),
        opStaffId: bill.operatorId,
        opStaffName: billNames(set, bill).operator,
        optime: movement.time,
      };
    });
}

export const locationGoodsAnswers = [
  answer(locationOps.jobGoods, (params, call) => jobGoods(call, params)),
  answer(locationOps.goods, (params, call) =>
    jobGoods(call, { ...params, jsonParam: { ...params.jsonParam, hasInvStock: 1 } }),
  ),
  answer(locationOps.lastSkuLocations, ({ jsonParam }, { set }) => {
    // Goods that arrived, at a location whose id is above 0; what left a shelf does not tell where
    // it was put.
    const putOn = bookOf(set).movements.filter(
      ({ num, locationId }) => Number(num) > 0 && Number(locationId) > 0,
    );
    const rows = jsonParam.flatMap(({ styleId, colorId, sizeId }) => {
      const sku = { styleId: String(styleId), colorId: String(colorId), sizeId: String(sizeId) };
      // Takes the last arrival in the order of the movements, even if the goods have left that
      // shelf since. A SKU that never arrived on one gets no row.
      const last = putOn.findLast((movement) => skuKey(movement) === skuKey(sku));
      return last
        ? [{ ...sku, locatId: last.locationId, locatName: locationName(set, last.locationId) }]
        : [];
    });
    return { data: { rows } };
  }),
  answer(locationOps.history, (params, call) =>
    pageOf(locationFlow(call, params.jsonParam?.invId), params, {
      search: { keyWord: ['styleCode', 'styleName', 'billNo', 'locatName'] },
      ignores: ['invId'],
      filters: periodFilters('optime'),
      // The latest time comes first; entries with the same time are left to `newestFirst`.
      order: (a, b) => (a.optime === b.optime ? newestFirst(a, b) : a.optime < b.optime ? 1 : -1),
    }),
  ),
];
