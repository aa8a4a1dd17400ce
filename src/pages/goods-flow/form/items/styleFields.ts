import type { GoodsRecord } from '@client/contract/goods';
import { textOf } from '@/components/form-edit/cells/FormCellProps';
import { isExtraPriceType } from '@/core/session/userData';
import type { GoodsFormUnit } from '@/pages/pickers/unit/unitSet';
import { type GoodsFormItem, isPriceKey, listIn, priceSidOf } from './goodsFormItem';
import { filterColorSizeName } from './skuPriceRows';

type Fields = Record<string, unknown>;

/** Saved by requests of their own. */
const SAVED_APART = ['colorsizeBarCode', 'maxminInv'];

function fieldsOfItem(item: Readonly<GoodsFormItem>): Fields {
  const { key, paramValue, valueCheckProcessHandler: check } = item;
  if (SAVED_APART.includes(key)) return {};
  if (key === 'multiUnit') {
    const units = listIn<GoodsFormUnit>(item).map(({ key: _, ...unit }) => unit);
    return { [key]: JSON.stringify(units) };
  }
  if (Array.isArray(paramValue)) return { [key]: paramValue };
  const text = textOf(paramValue).trim();
  const { errorMsg, value = text } = check?.(text) ?? {};
  // Only an item that is no longer visible can hold an invalid text here.
  if (errorMsg) return {};
  return { [key]: value || (isPriceKey(key) ? '0' : '') };
}

/** The loaded record with the items' values, so that whatever has no item stays as it is. */
export const styleValuesOf = (
  items: Iterable<Readonly<GoodsFormItem>>,
  record?: GoodsRecord | null,
): Partial<GoodsRecord> => Object.assign({}, record, ...[...items].map(fieldsOfItem));

/** The values in the form in which a style is saved. */
export function styleFieldsOf({ skuPriceDTOList, ...values }: Partial<GoodsRecord>): Fields {
  const entries = Object.entries(values).filter(([key]) => !key.startsWith('show_'));
  const isExtra = ([key]: [string, unknown]) => isExtraPriceType(priceSidOf(key) ?? 0);
  const extraPrices = entries.filter(isExtra).map(([key, price]) => ({ [key]: price }));
  return {
    ...Object.fromEntries(entries.filter((entry) => !isExtra(entry))),
    ...(extraPrices.length > 0 && { extPrices: JSON.stringify(extraPrices) }),
    ...(skuPriceDTOList && { skuPriceDTOList: filterColorSizeName(skuPriceDTOList) }),
  };
}
