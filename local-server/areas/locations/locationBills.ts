import type { Figure } from '@client/contract/bills';
import type { Id } from '@client/contract/session';
import { type Bill, type BillKind, idsOf, type LineInput, type SkuIds, skuKey } from '../../book/Bill';
import { billNames, skuText } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { isListedFor } from '../../book/dataRights';
import { locationIn } from '../../book/effects';
import { readFigure } from '../../book/forms/readLines';
import { freeNum, goodsAtLocations } from '../../book/goodsAtLocations';
import { authorOf } from '../../book/journal';
import { DEFAULT_LOCATION } from '../../book/LocationStock';
import { pricedLine } from '../../book/lines';
import { purchasePrice } from '../../book/purchasePrice';
import type { AccountSet } from '../../core/AccountSet';
import type { Call } from '../../core/answer';
import { sumOf } from '../../core/numbers';
import { Refusal } from '../../core/Refusal';
import { sumRows } from '../../core/sums';
import { skus } from '../../seed/goods';
import { locationName, locations } from '../../seed/locations';
import { stockShop } from '../selectMats/goodsList';
import { isInUse } from './isInUse';

/** What the put-aways, the moves and the counts of locations share. */

export const skuOf = (set: AccountSet, matId: Id | undefined): SkuIds =>
  idsOf(set.table(skus).get(String(matId)));

/** A quantity above 0, or 0 for goods that were counted and are gone. */
export function readCount(num: Figure | undefined, isCounted = false): string {
  const count = readFigure(num, '-1');
  if (Number(count) > 0 || (isCounted && Number(count) === 0)) return count;
  throw new Refusal([`数量“${num ?? ''}”无效`, `"${num ?? ''}" is not a valid quantity.`]);
}

export function locationLine(
  set: AccountSet,
  sku: SkuIds,
  num: string,
  extra: Record<string, string>,
): LineInput {
  const cost = purchasePrice(set, sku);
  return { ...pricedLine(sku, { num, price: cost, cost }), extra };
}

export interface MovedPieces extends SkuIds {
  num: string;
  onLocatId: string;
}

interface Move {
  hashkey?: string;
  invId: string;
  offLocatId: string;
  pieces: MovedPieces[];
  /** The goods stay where they are until the bill is approved. */
  isPending?: boolean;
}

function refuseTarget(set: AccountSet, { invId, offLocatId }: Move, onLocatId: string) {
  if (onLocatId === offLocatId) {
    throw new Refusal([
      '移出库位和移入库位不能相同',
      'Goods cannot be moved to the location where they are.',
    ]);
  }
  const location = set.table(locations).find(onLocatId);
  const isUsable = location?.invId === invId && isInUse(set, location);
  if (isUsable || onLocatId === DEFAULT_LOCATION) return;
  throw new Refusal(['请选择本仓库使用中的库位', 'Choose a location of this warehouse that is in use.']);
}

/**
 * Refuses to take more of a SKU from a location than is free there. `ownNum` returns what the saved bill has taken
 * already.
 */
export function refuseMissing(
  set: AccountSet,
  {
    invId,
    offLocatId,
    pieces,
  }: Pick<Move, 'invId' | 'offLocatId'> & { pieces: (SkuIds & { num: string })[] },
  ownNum: (sku: SkuIds) => string = () => '0',
) {
  const here = goodsAtLocations(bookOf(set), invId).filter(({ locationId }) => locationId === offLocatId);
  for (const sku of pieces) {
    const isSku = (one: SkuIds) => skuKey(one) === skuKey(sku);
    const goods = here.find(isSku);
    const free = sumOf([goods && freeNum(goods), ownNum(sku)]);
    if (Number(sumRows(pieces, 'num', isSku)) <= Number(free)) continue;
    const name = skuText(set, sku);
    const place = locationName(set, offLocatId);
    throw new Refusal(
      Number(free) > 0
        ? [`${name}在${place}的可用库存只有${free}件`, `Only ${free} of ${name} are free at ${place}.`]
        : [`${name}在${place}已没有可用库存`, `No more of ${name} is free at ${place}.`],
    );
  }
}

/** Posts a bill that moves goods from one location to others. */
export function postMove(call: Call, kind: BillKind, move: Move): Bill {
  const { set } = call;
  const { hashkey, invId, offLocatId, pieces, isPending } = move;
  if (!pieces.length) throw new Refusal(['请选择商品', 'Choose some goods.']);
  const targets = [...new Set(pieces.map(({ onLocatId }) => onLocatId))];
  for (const target of targets) refuseTarget(set, move, target);
  refuseMissing(set, move);
  const lines = pieces.map(({ num, onLocatId, ...sku }) =>
    locationLine(set, sku, num, { offLocatId, onLocatId }),
  );
  return bookOf(set).post(kind, { shopId: invId, lines, isPending }, { ...authorOf(call), hashkey });
}

/** The ids and the names, joined by ",", of the locations that a bill or its lines name in `field`. */
export function placesOf(set: AccountSet, bill: Bill, field: string) {
  const ids = [...new Set(bill.lines.map((line) => locationIn(field, bill, line)))];
  return { ids: ids.join(), names: ids.map((id) => locationName(set, id)).join() };
}

/** The fields that the rows of all three lists have. */
export const headRow = (set: AccountSet, bill: Bill) => ({
  id: bill.id,
  totalNum: Number(bill.totalNum),
  opStaffId: bill.operatorId,
  opStaffName: billNames(set, bill).operator,
  optime: bill.createdAt,
});

/** The bills of a warehouse in every state, newest first. Pending ones wait for their approval. */
export const billsOf = (call: Call, kind: BillKind, invId: Id | undefined): Bill[] => {
  const place = stockShop(call, invId);
  return bookOf(call.set)
    .bills(kind)
    .filter(({ stockShopId }) => stockShopId === place)
    .filter(isListedFor(call, kind))
    .reverse();
};
