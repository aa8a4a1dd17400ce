import { type LocationGoods, locationOps, type Sku } from '@client/contract/locations';
import type { ParamsOf } from '@client/contract/operation';
import { type SkuIds, skuKey } from '../../book/Bill';
import { billNames, newestFirst } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { freeNum, type GoodsAtLocation, goodsAtLocations } from '../../book/goodsAtLocations';
import { skuGoods } from '../../book/skuGoods';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call, type Received } from '../../core/answer';
import { containsText, pageOf, pagingOf } from '../../core/selectRows';
import { skus, styles } from '../../seed/goods';
import { locationName, locations } from '../../seed/locations';
import { skuOfUniCode } from '../../seed/uniCodes';
import { stockShop } from '../selectMats/goodsList';
import { periodFilters } from './locationBills';

type JobQuery = Received<ParamsOf<typeof locationOps.jobGoods>>;

const isOn = (flag: unknown) => ['1', 'true'].includes(String(flag ?? ''));

const idsOf = ({ styleid, colorid, sizeid }: { styleid: string; colorid: string; sizeid: string }) => ({
  styleId: styleid,
  colorId: colorid,
  sizeId: sizeid,
});

/** A test for the SKUs that a text means: a unique code, or a part of a barcode, a style's code or its name. */
function codeFilter(set: AccountSet, text: string): (sku: SkuIds) => boolean {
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

const nothingAt = (locationId: string, shopId: string, sku: SkuIds): GoodsAtLocation => ({
  ...sku,
  shopId,
  locationId,
  num: '0',
  cost: '0',
  locked: '0',
  auditing: '0',
});

function jobGoods(call: Call, { jsonParam = {} }: JobQuery): LocationGoods[] {
  const { set } = call;
  const shopId = stockShop(call, jsonParam.invId);
  const all = goodsAtLocations(bookOf(set), shopId);
  const locationId = String(jsonParam.locatId);
  const { barcode = '', matIds, matKeys } = jsonParam;
  const named = namedSkus(set, matIds, matKeys);
  const namedKeys = new Set(named.map(skuKey));
  const isSought = barcode ? codeFilter(set, barcode) : () => true;

  const here = all.filter((goods) => goods.locationId === locationId);
  const listed = here.filter((goods) => {
    if (namedKeys.size && !namedKeys.has(skuKey(goods))) return false;
    const isFree = Number(freeNum(goods)) > 0;
    const isAudited = isOn(jsonParam.includeAuditing) && Number(goods.auditing) > 0;
    if (isOn(jsonParam.hasStock) && !isFree && !isAudited) return false;
    if (isOn(jsonParam.hasInvStock) && Number(goods.num) === 0 && !namedKeys.size) return false;
    return isSought(goods);
  });
  if (isOn(jsonParam.needNoneLocatSkus)) {
    const known = new Set(listed.map(skuKey));
    const withBarcode = barcode
      ? set
          .table(skus)
          .all()
          .filter((sku) => sku.barcode === barcode)
          .map(idsOf)
      : [];
    const others = new Map([...named, ...withBarcode].map((sku) => [skuKey(sku), sku]));
    for (const [key, sku] of others) if (!known.has(key)) listed.push(nothingAt(locationId, shopId, sku));
  }

  const goodsOf = skuGoods(call);
  const elsewhere = (goods: SkuIds) =>
    all
      .filter(
        (other) =>
          skuKey(other) === skuKey(goods) &&
          other.locationId !== locationId &&
          Number(other.locationId) > 0 &&
          Number(other.num) > 0,
      )
      .sort((a, b) => Number(b.num) - Number(a.num))
      .map((other) => ({ locatId: other.locationId, locatName: locationName(set, other.locationId) }));
  const emptyShelf = set
    .table(locations)
    .all()
    .find(
      ({ id, invId, delFlag }) =>
        invId === shopId &&
        delFlag === '0' &&
        !all.some((goods) => goods.locationId === id && Number(goods.num)),
    );
  return listed.map((goods) => {
    const others =
      isOn(jsonParam.needOtherLocatNum) || isOn(jsonParam.needRecommendLocat) ? elsewhere(goods) : [];
    const recommended =
      others.length || !emptyShelf ? others : [{ locatId: emptyShelf.id, locatName: emptyShelf.name }];
    return {
      ...goodsOf(goods),
      invNum: Number(goods.num),
      lockNum: Number(goods.locked),
      auditingNum: Number(goods.auditing),
      ...(isOn(jsonParam.needOtherLocatNum) && { otherLocats: others }),
      ...(isOn(jsonParam.needRecommendLocat) && { recommendLocats: recommended }),
    };
  });
}

/** All that came to the locations of a warehouse or left them. */
function locationFlow(call: Call, invId: unknown) {
  const { set } = call;
  const book = bookOf(set);
  const shopId = stockShop(call, invId as string | undefined);
  const goodsOf = skuGoods(call);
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
  answer(locationOps.jobGoods, (params, call) => pageOf(jobGoods(call, params), pagingOf(params))),
  answer(locationOps.goods, (params, call) => {
    const rows = jobGoods(call, {
      ...params,
      jobType: 'CHECK',
      jsonParam: { ...params.jsonParam, hasInvStock: 1 },
    });
    return pageOf(rows, pagingOf(params), { sums: [] });
  }),
  answer(locationOps.lastSkuLocations, ({ jsonParam }, { set }) => {
    const putOn = bookOf(set).movements.filter(
      ({ num, locationId }) => Number(num) > 0 && Number(locationId) > 0,
    );
    const rows = jsonParam.flatMap(({ styleId, colorId, sizeId }) => {
      const sku = { styleId: String(styleId), colorId: String(colorId), sizeId: String(sizeId) };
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
      filters: periodFilters,
      order: (a, b) => (a.optime === b.optime ? newestFirst(a, b) : a.optime < b.optime ? 1 : -1),
    }),
  ),
];
