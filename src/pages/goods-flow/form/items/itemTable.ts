/*
 * Builds the definitions of the goods form's cells: key, title, kind of cell, placeholder and
 * check, but no values. Two base builders, one for typed and one for chosen values, fill in
 * defaults and spread the caller's `props` last; the narrower builders pass through them, so a
 * later layer can override an earlier one. Definitions are made by functions, so titles are
 * translated at each call, whereas the closing list for edits of several styles holds untranslated
 * label keys.
 */
import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberUtil } from '@client/base/math/numberUtil';
import { type InputValidator, inputRules } from '@client/vek-component/form-edit-cell/InputValidatorType';
import { customPropFields } from '@/components/form-edit/customPropItems';
import { DropDownType } from '@/components/form-edit/formItem';
import type { GoodsCustomProp } from '@/core/session/userData';
import { GoodsPropTypes } from '../../record/goodsLayout';
import { type GoodsFormItem, GoodsFormItemType } from './goodsFormItem';

const { t } = i18n;

/** An item without its values. */
export type ItemDefinition = Partial<GoodsFormItem> & { key: string };

type Props = Partial<GoodsFormItem>;

/** Refuses a text that is not a number, and rounds a number to `decimals`. */
export const numberCheck =
  (decimals?: number): InputValidator =>
  (text) => {
    // An empty text passes here, because whether an item must be filled is checked apart, in
    // `checkItems`. Without a `value` the saving code falls back to the text itself, and then to
    // "0" for a price.
    if (!text) return {};
    if (!numberUtil.isNumber(text)) return { errorMsg: t('enterNumberForGoods') };
    // The returned `value` is what gets saved in place of the typed text. Without `decimals` the
    // number is not rounded, only rewritten by `decimalMath`.
    return { value: decimalMath.toText(decimals === undefined ? text : numberUtil.toFixed(text, decimals)) };
  };

/**
 * `props` comes last so that it can replace any default; the remark, for example, turns its type
 * into a textarea and keeps the placeholder.
 */
export const input = (key: string, title: string, props?: Props): ItemDefinition => ({
  key,
  title,
  type: GoodsFormItemType.input,
  placeholder: t('inputOne', { name: title }),
  ...props,
});

/**
 * A `valueCheckProcessHandler` in `props` replaces the number check as a whole, and `decimals`
 * then has no effect.
 */
export const numberInput = (key: string, title: string, decimals?: number, props?: Props) =>
  input(key, title, { keyboardType: 'numeric', valueCheckProcessHandler: numberCheck(decimals), ...props });

export const choose = (key: string, title: string, props?: Props): ItemDefinition => ({
  key,
  title,
  type: GoodsFormItemType.choose,
  placeholder: t('selectOne', { name: title }),
  ...props,
});

/**
 * Goes through `choose` for the "select one" placeholder and overrides only the type; `shopid` in
 * turn overrides the placeholder, since no shop there means all shops.
 */
const dropDown = (key: string, title: string, dropDownType: DropDownType, props?: Props) =>
  choose(key, title, { type: GoodsFormItemType.dropDown, dropDownType, ...props });

export const toggle = (key: string, title: string): ItemDefinition => ({
  key,
  title,
  type: GoodsFormItemType.switch,
});

/** An item that is edited on a page with one row per SKU. */
export const perSku = (key: string, title: string, props?: Props) =>
  choose(key, title, { placeholder: t('_goodsForm.perSku'), noDel: true, ...props });

/**
 * The title is empty, so `checkItems` names the pictures itself in its messages. The group given
 * here counts only if the layout has no place for the key, as for the other items with a
 * `groupName`.
 */
export const mediaItem = (): ItemDefinition => ({
  key: 'fileid',
  type: GoodsFormItemType.imageOrVideo,
  title: '',
  groupName: '1',
});

/** Not a cell: it holds which image belongs to which colour. */
export const colorDocsItem = (): ItemDefinition => ({ key: 'colorDocs', hidden: true });

/**
 * `fieldsOfItem` skips this key when the style's values are collected, because barcodes are saved
 * by a request of their own.
 */
export const barcodesItem = () =>
  perSku('colorsizeBarCode', t('_goods.barcodeSetting'), {
    propShowKey: GoodsPropTypes.BARCODE,
    groupName: '4',
  });

export const locationItem = () =>
  choose('locationid', t('_goods.storagePosition'), { propShowKey: GoodsPropTypes.LOCATION, groupName: '8' });

export const marketDateItem = () =>
  choose('marketdate', t('_filter.marketDate'), { type: GoodsFormItemType.date });

/**
 * Passes `undefined` for `decimals` because the check that would use it is replaced below; the
 * numeric keyboard stays.
 */
export const discountItem = () =>
  numberInput('discount', t('_goods.goodsDiscount'), undefined, {
    // An empty discount is let through before the range rule sees it, just as `numberCheck` lets
    // an empty number through.
    valueCheckProcessHandler: (text) => (text ? inputRules.zeroToOne(text) : {}),
  });

/** The descriptive properties, in the order of the default layout. */
export const propertyItems = (): ItemDefinition[] => [
  choose('classid', t('class'), { propShowKey: GoodsPropTypes.CLASS }),
  choose('brandid', t('brand'), { propShowKey: GoodsPropTypes.BRAND }),
  choose('dwid', t('provider'), { propShowKey: GoodsPropTypes.PROVIDER }),
  dropDown('shopid', t('shop'), DropDownType.shop, { placeholder: t('allShops') }),
  choose('accessShopIds', t('accessShopIds')),
  dropDown('season', t('season'), DropDownType.season),
  dropDown('year1', t('particularYear'), DropDownType.year, { propShowKey: GoodsPropTypes.YEAR }),
  choose('designer', t('_goods.designer')),
  choose('unit', t('unit'), { noDel: true }),
  choose('multiUnit', t('unit'), { propShowKey: GoodsPropTypes.UNIT, noDel: true }),
  input('lining', t('_goods.lining')),
  choose('execstdid', t('_goods.execstdid'), { propShowKey: GoodsPropTypes.EXECSTD }),
  choose('safetycatid', t('_goods.safetycatid'), { propShowKey: GoodsPropTypes.SAFETYCATE }),
  dropDown('fabric', t('_goodsForm.fabric'), DropDownType.fabric),
  input('insideCloth', t('_goodsForm.insideCloth')),
  dropDown('theme', t('_goodsForm.theme'), DropDownType.theme),
  input('origin', t('_goodsForm.origin')),
  locationItem(),
  choose('washingrem', t('_goodsForm.washing')),
  input('rem', t('remark'), { type: GoodsFormItemType.textarea }),
];

/**
 * Turns the user's own goods properties into items, one for each field that `customPropFields`
 * returns, in the same order. `kind` picks the builder and is not passed on to the item.
 */
export function createGoodsCustomPropFormItems(props: readonly GoodsCustomProp[]): ItemDefinition[] {
  return customPropFields(props).map(({ kind, key, title, ...field }) => {
    // The group is set after the spread, so it wins over a `groupName` that the field might bring.
    const more = { ...field, groupName: '10' };
    if (kind === 'number') return numberInput(key, title, undefined, more);
    if (kind === 'text') return input(key, title, more);
    if (kind === 'choice') return dropDown(key, title, DropDownType.custom, more);
    // Reached by every kind not handled above, so a new kind would become a multiple choice unless
    // it gets a line of its own.
    return choose(key, title, { ...more, type: GoodsFormItemType.multipleChoice });
  });
}

/** The properties that an edit of several styles can set, in the order in which its history lists them. */
export const propertyOrder = [
  { key: 'classid', label: 'class' },
  { key: 'brandid', label: 'brand' },
  { key: 'dwid', label: 'provider' },
  { key: 'shopid', label: 'shop' },
  { key: 'season', label: 'season' },
  { key: 'year1', label: 'particularYear' },
  { key: 'locationid', label: '_goods.storagePosition' },
  { key: 'designer', label: '_goods.designer' },
  { key: 'unit', label: 'unit' },
  { key: 'lining', label: '_goods.lining' },
  { key: 'execstdid', label: '_goods.execstdid' },
  { key: 'safetycatid', label: '_goods.safetycatid' },
  { key: 'accessShopIds', label: 'accessShopIds' },
  { key: 'rem', label: 'remark' },
  { key: 'marketdate', label: '_filter.marketDate' },
] as const;
