import { CHANGED_MEANWHILE } from '@client/contract/bills';
import type { OutdatedCount } from '@client/contract/locations';
import type { Id } from '@client/contract/session';
import { type SkuIds, skuKey } from '../../book/Bill';
import { bookOf } from '../../book/bookOf';
import { correctedNums } from '../../book/countedDifferences';
import { describeStockChanges } from '../../book/describeStockChanges';
import { type GoodsAtLocation, numOnShelf } from '../../book/goodsAtLocations';
import { shelfChanges } from '../../book/shelfChanges';
import type { Call } from '../../core/answer';
import { minus, sumOf } from '../../core/numbers';
import { Refusal } from '../../core/Refusal';
import { locationGoods, nothingAt } from './locationGoods';

interface OutdatedGoods {
  goods: GoodsAtLocation;
  /** What the client has shown. */
  booked: string;
}

/** The count of a location, as far as it is compared with what lies there now. */
interface ComparedCount {
  shopId: string;
  locationId: string;
  /** What lies there now. */
  here: readonly GoodsAtLocation[];
  /** With what the client has shown when they were counted. */
  counted: readonly { sku: SkuIds; booked: string; corrected: string }[];
  /** Goods that are taken to be gone, because the count covers the whole location. */
  uncounted: readonly GoodsAtLocation[];
  stockVersion?: Id;
}

function outdatedGoods(call: Call, count: ComparedCount): OutdatedGoods[] {
  const { shopId, locationId, here, stockVersion } = count;
  const book = bookOf(call.set);
  const nums = new Map(here.map((goods) => [skuKey(goods), goods]));
  const correctedNum = correctedNums(book, shopId, locationId);
  const counted = count.counted.flatMap(({ sku, booked, corrected }) => {
    const goods = nums.get(skuKey(sku)) ?? nothingAt(locationId, shopId, sku);
    const expected = sumOf([booked, minus(correctedNum(sku), corrected)]);
    return numOnShelf(goods) === expected ? [] : { goods, booked };
  });
  if (stockVersion === undefined) return counted;
  const changes = shelfChanges(book, count, Number(stockVersion));
  const uncounted = count.uncounted.flatMap((goods) => {
    const change = changes.get(skuKey(goods));
    return change ? { goods, booked: minus(numOnShelf(goods), change) } : [];
  });
  return [...counted, ...uncounted];
}

/** Refuses a count if goods have come or gone since the client showed them, other than by counts. */
export function refuseOutdatedCount(call: Call, count: ComparedCount): void {
  const outdated = outdatedGoods(call, count);
  if (!outdated.length) return;
  const { set } = call;
  const changes = describeStockChanges(
    set,
    outdated.map(({ goods, booked }) => ({ sku: goods, before: booked, after: numOnShelf(goods) })),
  );
  const fields: OutdatedCount = {
    outdated: outdated.map(({ goods }) => goods).map(locationGoods(call, count.shopId, count.locationId)),
    stockVersion: bookOf(set).journal.length,
  };
  throw new Refusal(
    [
      `以下商品的库存在盘点期间有变动，请重新核对：\n${changes}`,
      `The stock of these goods has changed during the count. Please check them again:\n${changes}`,
    ],
    -1,
    { msgId: CHANGED_MEANWHILE, ...fields },
  );
}
