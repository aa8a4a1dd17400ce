/*
 * Carries edits made on the bill over to the lines picked in the goods list. Each handler takes
 * the store and one event, builds new lines from the store's picked ones and writes them back per
 * style through setDetailsForSpu. Price and discount changes go through priceLine, with the
 * event's rounding digits laid over the store's own.
 */
import type { BusEvents } from '@client/base/events/eventMaps';
import { numberOf } from '@client/base/math/numberOf';
import { type BillLine, getSkuIndexKey, isSpecialPriceSKU } from '@/billing/lines/billLine';
import type { GoodsChanged, GoodsRemoved, StylePriceChanged } from '@/billing/lines/lineEvents';
import { priceLine } from '@/billing/money/priceLine';
import { type RoundingSettings, round } from '@/billing/money/rounding';
import { roundingOfKind } from '@/billing/money/roundingOfKind';
import type { SelectMatsStore } from '../list/SelectMatsStore';

/** How the bill rounds its lines. */
export const roundingOf = ({ navigateParam, bizParamsStore }: SelectMatsStore): RoundingSettings =>
  roundingOfKind(navigateParam.billType, bizParamsStore);

/**
 * The key begins with the style id and also depends on the line's position, so two lines of one
 * SKU stay distinct. An empty replacement removes the line; a key that matches nothing writes the
 * same lines back.
 */
function replaceLine(store: SelectMatsStore, skuKey: string, replacement: (line: BillLine) => BillLine[]) {
  const [styleId = ''] = skuKey.split('_');
  const lines = store
    .pickedLinesOf(styleId)
    .flatMap((line, index) => (getSkuIndexKey(line, index) === skuKey ? replacement(line) : [line]));
  store.setDetailsForSpu(styleId, lines);
}

export function handleDeleteMatData(store: SelectMatsStore, { spuId, skuKey }: GoodsRemoved) {
  if (spuId) store.setDetailsForSpu(spuId, []);
  else if (skuKey) replaceLine(store, skuKey, () => []);
}

export function handleChgMatData(store: SelectMatsStore, { skuKey, skuChanged }: GoodsChanged) {
  replaceLine(store, skuKey, (line) => [{ ...line, ...skuChanged }]);
}

export function handleChgSpuPrice(store: SelectMatsStore, event: StylePriceChanged) {
  const { spuID, discountPriceRound, skuPriceRound } = event;
  const price = round(event.spuPrice, event.round);
  const rounding = { ...roundingOf(store), discountPriceRound, skuPriceRound };
  store.setDetailsForSpu(
    spuID,
    store.pickedLinesOf(spuID).map((line) => priceLine({ ...line, price }, rounding)),
  );
}

/** A discount of 0 keeps each line's own. */
export function handleChgMainDiscount(
  store: SelectMatsStore,
  event: BusEvents['BillFormDidChgMainDiscountEvent'],
) {
  const own = roundingOf(store);
  // The store's digits stand in only where the event leaves a field undefined; a 0 is kept.
  const { maindiscount, priceRound = own.discountPriceRound, skuPriceRound = own.skuPriceRound } = event;
  const rounding = { ...own, discountPriceRound: String(priceRound), skuPriceRound: String(skuPriceRound) };
  const discounted = (line: BillLine) =>
    isSpecialPriceSKU(line)
      ? line
      : priceLine(
          { ...line, price: round(numberOf(line.price), priceRound) },
          rounding,
          numberOf(maindiscount),
        );
  store.updateNavigateParam({ maindiscount });
  // The entries are copied first, so writes made during the loop cannot change which styles it
  // visits.
  for (const [styleId, { details }] of [...store.selectedItemsMap]) {
    store.setDetailsForSpu(styleId, details.map(discounted));
  }
}
