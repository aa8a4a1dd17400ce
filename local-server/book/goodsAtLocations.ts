import { BillState } from '@client/contract/bills';
import { minus, sumOf } from '../core/numbers';
import { sumGroups } from '../core/sums';
import { type SkuIds, skuKey } from './Bill';
import type { Book } from './Book';
import { locationIn } from './effects';
import { putAwayKind } from './kinds/putAway';
import { goodsBeingPicked } from './picking/goodsBeingPicked';
import { type LocationSkuStock, locationStockOf } from './stock';

/** What lies at a location, and how much of it other work holds. */
export interface GoodsAtLocation extends LocationSkuStock {
  /** Held by picking bills and by put-aways under audit. */
  locked: string;
  /** The part of `locked` that put-aways under audit hold. */
  auditing: string;
  /** The part of `locked` that has been picked already, and is no longer at the location. */
  picked: string;
}

type Held = SkuIds & { shopId: string; locationId: string; num: string };

const keyOf = (goods: Omit<Held, 'num'>) => `${goods.shopId}_${goods.locationId}_${skuKey(goods)}`;

function sumByKey(all: readonly Held[]): Map<string, string> {
  const sums = new Map<string, string>();
  for (const held of all) sums.set(keyOf(held), sumOf([sums.get(keyOf(held)), held.num]));
  return sums;
}

const underAudit = (book: Book): Held[] =>
  book
    .bills(putAwayKind)
    .filter(({ state }) => state === BillState.pending)
    .flatMap((bill) =>
      bill.lines.map((line) => ({
        ...line,
        shopId: bill.stockShopId,
        locationId: locationIn('offLocatId', bill, line),
      })),
    );

function withHeld(book: Book, stocks: readonly LocationSkuStock[]): GoodsAtLocation[] {
  const auditing = sumByKey(underAudit(book));
  const beingPicked = goodsBeingPicked(book);
  const reserved = sumByKey(beingPicked);
  const picked = sumByKey(beingPicked.map((goods) => ({ ...goods, num: goods.taken })));
  return stocks.map((stock) => {
    const key = keyOf(stock);
    return {
      ...stock,
      locked: sumOf([auditing.get(key), reserved.get(key)]),
      auditing: auditing.get(key) ?? '0',
      picked: picked.get(key) ?? '0',
    };
  });
}

const allGoods = (book: Book) =>
  sumGroups(withHeld(book, locationStockOf(book)), { by: ({ shopId }) => shopId, sum: [] });

/** The goods of a shop or warehouse by location, including those that are gone. */
export const goodsAtLocations = (book: Book, shopId: string): readonly GoodsAtLocation[] =>
  book.cached(allGoods).get(shopId)?.rows ?? [];

/** The same for some SKUs only, which is faster where the book changes between two calls. */
export function skusAtLocations(book: Book, shopId: string, skus: readonly SkuIds[]): GoodsAtLocation[] {
  const keys = new Set(skus.map(skuKey));
  const isSought = (movement: SkuIds & { shopId: string }) =>
    movement.shopId === shopId && keys.has(skuKey(movement));
  return withHeld(book, locationStockOf(book, isSought));
}

export const freeNum = ({ num, locked }: GoodsAtLocation) => minus(num, locked);

/** What a count of the location should find. */
export const numOnShelf = ({ num, picked }: GoodsAtLocation) => minus(num, picked);
