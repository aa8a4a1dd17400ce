import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import type { SkuStockRow } from '@client/contract/selectMats';
import { type LineUnit, unitOf } from '@/billing/lines/billLine';
import { colorSizeKeyOf, isReturnItem, mapItems, type Sections } from './colorSections';
import { withAmount } from './itemPrices';

/** A stock row with its `colorSizeKey`. */
export type KeyedStockRow = SkuStockRow & { key: string };

/** Quantities count the unit from now on, so the amounts change. */
export function applyUnit(sections: Sections, unit: LineUnit, digits: number): Sections {
  const fields = unitOf(unit);
  return mapItems(sections, (item) => withAmount(item, fields, digits)).map((section) => ({
    ...section,
    ...fields,
  }));
}

/** Items without a row keep their stock. A colour without any row has no `colorInvNum`. */
export function applyStock(sections: Sections, stock: ReadonlyMap<string, SkuStockRow>): Sections {
  return mapItems(sections, (item) => {
    const row = stock.get(colorSizeKeyOf(item));
    return row ? { ...item, invnum: numberOf(row.invnum), onroadnum: numberOf(row.onroadnum) } : item;
  }).map((section) => {
    const counts = section.detailItems
      .filter((item) => !isReturnItem(item) && stock.has(colorSizeKeyOf(item)))
      .map(({ invnum }) => invnum);
    return { ...section, colorInvNum: counts.length ? decimalMath.plus(0, ...counts) : undefined };
  });
}
