import type { GoodsRecord, SkuPriceRow } from '@client/contract/goods';
import { ownFieldNames, salePricesOf } from '@client/contract/scanInStorage';
import { textOf } from '@/components/form-edit/cells/FormCellProps';
import { isExtraPriceType } from '@/core/session/userData';
import {
  type GoodsFormItem,
  GoodsFormItemType,
  listIn,
  priceSidOf,
} from '@/pages/goods-flow/form/items/goodsFormItem';
import { filterColorSizeName } from '@/pages/goods-flow/form/items/skuPriceRows';
import { styleFieldsOf, styleValuesOf } from '@/pages/goods-flow/form/items/styleFields';
import type { SkuBarcode } from '@/pages/goods-flow/record/goodsRequests';
import type { GoodsFormUnit } from '@/pages/pickers/unit/unitSet';
import type { ScanSpu } from '../ScanSpu';
import { priceFieldOf } from '../salePriceFields';
import { commonPrice } from '../spuLines';

/** Pictures and the style's barcode are set on the page of the bill, and stock limits need a stored style. */
const NOT_EDITED = ['fileid', 'colorDocs', 'barcode', 'maxminInv'];

/** They follow from the lines of the received style. */
const SKU_AXES = ['colorids', 'sizeids'];

const CHOICES: unknown[] = [GoodsFormItemType.choose, GoodsFormItemType.dropDown];

const receivedNames = new Map<string, string>(
  Object.entries(ownFieldNames).map(([received, own]) => [own, received]),
);

/** The field with the name of a chosen entry. */
const labelFieldOf = (key: string) => ({ classId: 'className', season: 'seasonName' })[key] ?? `show_${key}`;

const filled = (fields: Record<string, unknown>) =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== undefined));

/** A received style as the goods form reads it, over the values of the own goods or of new ones. */
export function recordOfSpu(spu: ScanSpu, own: Partial<GoodsRecord>): Partial<GoodsRecord> {
  const line: Record<string, unknown> = { ...spu };
  const stored: Record<string, unknown> = own;
  const renamed = [...receivedNames, ['season', 'season'] as const].flatMap(([name, received]) => {
    const value = line[received];
    const label = line[labelFieldOf(received)] || (value === stored[name] ? stored[`show_${name}`] : '');
    return value === undefined
      ? []
      : [
          [name, value],
          [`show_${name}`, label],
        ];
  });
  const extraPrices: object[] = JSON.parse(spu.extPrices || '[]');
  const prices = salePricesOf(spu).map(({ sid, price }) => [`stdprice${sid}`, price]);
  return Object.assign(
    {
      orgCode: spu.providerStyleCode,
      ...own,
      ...filled({
        ...line,
        ...Object.fromEntries(renamed),
        purprice: spu.purprice ?? own.purprice ?? commonPrice(spu)?.toString(),
        skuPriceFlag: spu.multiSpecification,
        // An empty tag price is sent as 0.
        tagprice: line['tagprice'] === '0' ? '' : line['tagprice'],
        multiUnit: Array.isArray(line['multiUnit']) ? JSON.stringify(line['multiUnit']) : line['multiUnit'],
      }),
    },
    ...extraPrices,
    Object.fromEntries(prices),
  );
}

/** The items of the goods form under the names that their fields have on the line of a received style. */
export const receivedItems = (items: readonly GoodsFormItem[]): GoodsFormItem[] =>
  items
    .filter(({ key }) => !NOT_EDITED.includes(key))
    .map((item) => ({
      ...item,
      key: receivedNames.get(item.key) ?? item.key,
      // The layout knows the item by its former key.
      propShowKey: item.propShowKey ?? item.key,
      ...(SKU_AXES.includes(item.key) && { disabled: true }),
    }));

const isStandardPrice = ({ key }: Readonly<GoodsFormItem>) => {
  const sid = priceSidOf(key);
  return sid !== undefined && !isExtraPriceType(sid);
};

/** The service reads "stdprice1", where the goods form has "stdPrice1". */
const withServicePrices = (row: SkuPriceRow) => ({
  ...row,
  ...Object.fromEntries(
    Object.entries(row).flatMap(([field, price]) =>
      field.startsWith('stdPrice') ? [[field.toLowerCase(), price]] : [],
    ),
  ),
});

/** The base unit and the extra prices go back even if they are hidden. */
const isReturned = ({ key, hidden }: Readonly<GoodsFormItem>) =>
  !hidden || key === 'unit' || isExtraPriceType(priceSidOf(key));

/** The fields that go back to the line. An empty sale price stays empty, so that own goods keep theirs. */
export function fieldsOfItems(all: readonly Readonly<GoodsFormItem>[]): Partial<ScanSpu> {
  const items = all.filter(isReturned);
  const edited = items.filter(({ key }) => !SKU_AXES.includes(key) && key !== 'colorsizeBarCode');
  const prices = edited.filter(({ key, hidden }) => !hidden && priceSidOf(key) !== undefined);
  const choices = edited.filter(({ type }) => CHOICES.includes(type));
  const itemOf = (wanted: string) => items.find(({ key }) => key === wanted);
  const { skuPriceDTOList, ...values } = styleValuesOf(edited.filter((item) => !isStandardPrice(item)));
  return {
    ...styleFieldsOf(values),
    // Undefined for a style that has no such prices any more, so that the line loses those that it had.
    ...(all.some(({ key }) => key === 'skuPriceDTOList') && {
      skuPriceDTOList: skuPriceDTOList
        ? filterColorSizeName(skuPriceDTOList).map(withServicePrices)
        : undefined,
    }),
    ...(itemOf('multiUnit') && { multiUnit: listIn<GoodsFormUnit>(itemOf('multiUnit')) }),
    ...Object.fromEntries(choices.map(({ key, value }) => [labelFieldOf(key), textOf(value)])),
    ...Object.fromEntries(
      prices.map(({ key, paramValue, valueCheckProcessHandler: check }) => {
        const text = textOf(paramValue);
        return [priceFieldOf(priceSidOf(key)!), check?.(text)?.value ?? text];
      }),
    ),
    ...(itemOf('classId') && { fullClassName: textOf(itemOf('classId')?.value) }),
    ...(itemOf('colorsizeBarCode') && {
      colorsizeBarCode: listIn<SkuBarcode>(itemOf('colorsizeBarCode')),
    }),
  };
}
