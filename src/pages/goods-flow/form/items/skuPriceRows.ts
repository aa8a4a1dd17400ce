import type { GoodsRecord, SkuPriceRow } from '@client/contract/goods';
import type { PriceType } from '@client/contract/session';
import { priceKeyOf } from '@/core/price-rules/priceRules';
import { colorSizeKey } from '../../record/goodsRecord';
import { type SkuAxes, skusOf } from '../sku-table/skuAxes';

export type SkuPriceField = 'purPrice' | `stdPrice${number}`;

export const skuPriceFieldOf = ({ sid }: PriceType) => `stdPrice${sid}` as `stdPrice${number}`;

/** One row per colour and size, with the prices of `record`, or with zeros. */
export function assembleSKuPriceMap(
  axes: SkuAxes,
  priceTypes: readonly PriceType[],
  record: Partial<GoodsRecord> = {},
): Map<string, SkuPriceRow> {
  const prices = Object.fromEntries(
    priceTypes.map((type) => [skuPriceFieldOf(type), record[priceKeyOf(type.sid)] || '0']),
  );
  return new Map(
    skusOf(axes).map(({ key, colorId, sizeId, colorName, sizeName }) => [
      key,
      {
        key,
        colorId,
        sizeId,
        show_colorId: colorName,
        show_sizeId: sizeName,
        purPrice: record.purprice || '0',
        ...prices,
      },
    ]),
  );
}

/** The rows of `generated`, with the prices of those that existed before. */
export function keepSkuPrices(generated: Map<string, SkuPriceRow>, existing: readonly SkuPriceRow[]) {
  const known = new Map(existing.map((row) => [colorSizeKey(row.colorId, row.sizeId), row]));
  return [...generated].map(([key, row]): SkuPriceRow => ({ ...row, ...known.get(key), key }));
}

const pricesIn = (row: SkuPriceRow | undefined) =>
  Object.fromEntries(Object.entries(row ?? {}).filter(([field]) => /^(purPrice|stdPrice\d+)$/.test(field)));

/** As `keepSkuPrices`, but a new row starts with the prices of its size in another colour, or else of its colour. */
export function extendSkuPrices(generated: Map<string, SkuPriceRow>, existing: readonly SkuPriceRow[]) {
  const rowWith = (field: 'colorId' | 'sizeId', id: unknown) =>
    existing.find((row) => String(row[field]) === String(id));
  const started = [...generated].map(([key, row]): [string, SkuPriceRow] => {
    const sibling = rowWith('sizeId', row.sizeId) ?? rowWith('colorId', row.colorId) ?? existing[0];
    return [key, { ...row, ...pricesIn(sibling) }];
  });
  return keepSkuPrices(new Map(started), existing);
}

/** The rows after the style's prices have changed. Prices that differed from those of the style stay. */
export function followStylePrices(
  rows: readonly SkuPriceRow[],
  former: Partial<GoodsRecord>,
  current: Partial<GoodsRecord>,
): SkuPriceRow[] {
  return rows.map((row) => {
    const followed = Object.entries(pricesIn(row)).map(([field, price]) => {
      const key = field.toLowerCase() as 'purprice';
      return [field, Number(price) === Number(former[key] || 0) ? current[key] || '0' : price];
    });
    return { ...row, ...Object.fromEntries(followed) };
  });
}

/** The rows as they are saved. The extra price types have no prices per SKU. */
export const filterColorSizeName = (rows: readonly SkuPriceRow[]): SkuPriceRow[] =>
  rows.map((row) => ({
    colorId: row.colorId,
    sizeId: row.sizeId,
    ...Object.fromEntries(
      Object.entries(row).filter(([field]) => /^(purPrice|stdPrice[1-5]|skuId)$/.test(field)),
    ),
  }));
