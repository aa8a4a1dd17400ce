/*
 * Builds the ordered filter rows for a goods list and decides separately whether a row's key
 * belongs to the user's goods view. Fixed rows come first, with some depending on the user store
 * or the business parameters, and the account's own properties follow through `customPropRow`. The
 * builder does not apply the view itself: `isInGoodsView` has to be asked per key.
 */
import { i18n } from '@client/base/i18n/i18n';
import { type FilterRow, SearchPushType, SearchType } from '@/components/list-filter/filterRow';
import { dictionaryRow, inputRow, pickerRow } from '@/components/list-filter/rowMakers';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import type { UserStore } from '@/core/session/UserStore';
import { customPropRow } from './customPropRow';

/** The names of a row's property in the user's goods view. Rows that are not listed are always offered. */
const VIEW_KEYS: Partial<Record<string, string[]>> = {
  classid: ['class'],
  brandid: ['brand'],
  firmid: ['provider', 'dwid'],
  season: [],
  year1: ['year'],
  locationid: ['location'],
  designer: [],
  execstdid: ['execstd'],
  lining: [],
};

/** A view that is empty or "1" hides nothing. */
export function isInGoodsView(key: string, view: ReadonlySet<string>): boolean {
  // An empty list, as for `season`, is still truthy, so that row is checked under its own key. A
  // key without an entry gives undefined and passes.
  const names = VIEW_KEYS[key];
  // With a view of only "dwid", `firmid` is shown through its second name, while `classid` is
  // hidden because neither "classid" nor "class" is in the view.
  return !names || !view.size || view.has('1') || [key, ...names].some((name) => view.has(name));
}

/** A row whose page is opened by `openGoodsFilterPicker`. */
const pageRow = (key: string, title: string): FilterRow => ({
  ...pickerRow(key, SearchPushType.SearchPushTypeMats, title),
  searchPushType: undefined,
});

export function stockRow(): FilterRow {
  const { t } = i18n;
  return dictionaryRow('stockFlag', t('_goods.invCondition'), [
    { name: t('goodsList.inStock'), sid: '1' },
    { name: t('goodsList.soldOut'), sid: '0' },
  ]);
}

/** Everything that the goods of a bill can be filtered by. `customCodes` names the account's own properties. */
export function goodsFilterRows(
  userStore: UserStore,
  bizParamsStore: BizParamsStore,
  customCodes: readonly string[],
): FilterRow[] {
  const { t } = i18n;
  const { sql_matseason, sql_year } = userStore.basicDictModel;
  // A code without a matching property adds nothing, since `flatMap` flattens the empty array
  // away. The rows keep the order of `customCodes`, and a repeated code would give a repeated row.
  const custom = customCodes.flatMap(
    (code) => userStore.goodsCustomProps.find((prop) => prop.code === code) ?? [],
  );
  return [
    pageRow('classid', t('class')),
    pickerRow('brandid', SearchPushType.SearchPushTypeBrand, t('brand')),
    ...(bizParamsStore.isSensitiveProvide()
      ? [pickerRow('firmid', SearchPushType.SearchPushTypeProvider, t('provider'))]
      : []),
    ...(userStore.hasShopChoice ? [pickerRow('invids', SearchPushType.SearchPushTypeShop, t('shop'))] : []),
    pageRow('colorids', bizParamsStore.getColorName()),
    pageRow('sizeid', bizParamsStore.getSizeName()),
    { key: 'price', type: SearchType.SearchTypeRange, title: t('price') },
    stockRow(),
    dictionaryRow('season', t('season'), sql_matseason),
    dictionaryRow('year1', t('particularYear'), sql_year),
    { key: 'marketdate', type: SearchType.SearchTypeDate, title: t('_filter.marketDate') },
    pickerRow('locationid', SearchPushType.SearchPushTypeLocation, t('_goods.storagePosition')),
    pickerRow('designer', SearchPushType.SearchPushTypeDesigner, t('_goods.designer')),
    pickerRow('execstdid', SearchPushType.SearchPushTypeExecStandard, t('_goods.execstdid')),
    inputRow('lining', t('_goods.lining')),
    ...custom.map(customPropRow),
  ];
}
