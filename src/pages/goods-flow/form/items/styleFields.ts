import type { GoodsRecord, SkuPriceRow } from '@client/contract/goods';
import { textOf } from '@/components/form-edit/cells/FormCellProps';
import type { GoodsFormUnit } from '@/pages/pickers/unit/unitSet';
import { isExtraPriceType } from '../../record/goodsRecord';
import { type GoodsFormItem, isPriceKey, listIn, priceSidOf } from './goodsFormItem';
import { filterColorSizeName } from './skuPriceRows';

type Fields = Record<string, unknown>;

/** Saved by requests of their own. */
const SAVED_APART = ['colorsizeBarCode', 'maxminInv'];

function fieldsOfItem(item: Readonly<GoodsFormItem>): Fields {
  const { key, paramValue, valueCheckProcessHandler: check } = item;
  if (SAVED_APART.includes(key)) return {};
  if (key === 'skuPriceDTOList') return { [key]: filterColorSizeName(listIn<SkuPriceRow>(item)) };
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

/** The style to save: the loaded record with the items' values, so that whatever has no item stays as it is. */
export function styleFieldsOf(items: Iterable<Readonly<GoodsFormItem>>, record?: GoodsRecord | null): Fields {
  const fields: Fields = Object.assign({}, record, ...[...items].map(fieldsOfItem));
  const entries = Object.entries(fields).filter(([key]) => !key.startsWith('show_'));
  const isExtra = ([key]: [string, unknown]) => isExtraPriceType(priceSidOf(key) ?? 0);
  const extraPrices = entries.filter(isExtra).map(([key, price]) => ({ [key]: price }));
  return {
    ...Object.fromEntries(entries.filter((entry) => !isExtra(entry))),
    ...(extraPrices.length > 0 && { extPrices: JSON.stringify(extraPrices) }),
  };
}
