/*
 * Supplies the choices offered above a goods list: sort orders, scenes and the fields a text
 * search can look in. Each list is built anew on request from shop mode, the bill and the display
 * options passed in, so callers may mark their copy without changing another. Outside shop mode,
 * price sorting, price search and the hot and special scenes are left out.
 */
import { i18n } from '@client/base/i18n/i18n';
import { isIdSet } from '@client/base/util/isIdSet';
import { GoodsSearchLabel, GoodsSearchType } from '@client/contract/selectMats';
import { BillType } from '@/billing/BillType';
import { hasPartnerHistory, usesPurchasePrice } from '@/billing/goods/billKinds';
import type { BillContext } from '@/billing/goods/pickingParams';

export interface SortItem {
  title: string;
  checked: boolean;
  /**
   * Missing on the default order, which therefore asks for no particular field.
   */
  sortField?: 'invNum' | 'price' | 'ordernum' | 'num';
  /** "1": the largest first. */
  sortfieldOrder?: '0' | '1';
  searchType?: string;
}

export interface Scene {
  key: 'all' | 'hot' | 'Special' | 'hadBuy' | 'notBuy';
  title: string;
  searchType?: number;
}

export interface SearchTypeItem {
  title: string;
  field?: string;
  type: GoodsSearchLabel;
  placeHolder: string;
}

const { t } = i18n;

/**
 * `searchType` becomes text here and stays undefined when none is given, as for the `ordernum` and
 * `num` orders.
 */
const sortItem = (
  title: string,
  sortField: SortItem['sortField'],
  sortfieldOrder: SortItem['sortfieldOrder'],
  searchType?: number,
): SortItem => ({ title, checked: false, sortField, sortfieldOrder, searchType: searchType?.toString() });

/**
 * Outside shop mode nine entries shrink to seven. The default order survives the filter because
 * its `sortField` is undefined, so one entry is checked in either mode.
 */
export function sortItemsOf(isShopMode: boolean): SortItem[] {
  return [
    { title: t('defaultSortOrder'), checked: true },
    sortItem(t('stockHighToLow'), 'invNum', '1', GoodsSearchType.byStock),
    sortItem(t('stockLowToHigh'), 'invNum', '0', GoodsSearchType.byStock),
    sortItem(t('priceHighToLow'), 'price', '1', GoodsSearchType.priceDescending),
    sortItem(t('priceLowToHigh'), 'price', '0', GoodsSearchType.priceAscending),
    sortItem(t('_goods.byOweMax'), 'ordernum', '1'),
    sortItem(t('_goods.byOweMin'), 'ordernum', '0'),
    sortItem(t('salesHighToLow'), 'num', '1'),
    sortItem(t('salesLowToHigh'), 'num', '0'),
  ].filter((item: SortItem) => isShopMode || item.sortField !== 'price');
}

export function scenesOf(isShopMode: boolean, { dwid, billType }: BillContext): Scene[] {
  const scenes: Scene[] = [{ key: 'all', title: t('all') }];
  if (isShopMode) {
    scenes.push(
      { key: 'hot', title: t('hotGoods'), searchType: GoodsSearchType.hot },
      { key: 'Special', title: t('specialOffer'), searchType: GoodsSearchType.special },
    );
  }
  // The bought and not bought scenes need both a chosen partner and a bill type that keeps partner
  // history. They follow the shop scenes, so the list has one, three or five entries.
  if (isIdSet(dwid) && hasPartnerHistory(billType)) {
    scenes.push(
      { key: 'hadBuy', title: t('hasBuy'), searchType: GoodsSearchType.bought },
      { key: 'notBuy', title: t('notBought'), searchType: GoodsSearchType.notBought },
    );
  }
  return scenes;
}

/** The titles of all search types, indexed by `GoodsSearchLabel`. */
export const searchTypeTitles = (): string[] => [
  t('styleName'),
  t('remark'),
  t('price'),
  t('providerCode'),
  t('provider'),
];

export function searchTypesOf(options: {
  isShopMode: boolean;
  billType?: BillType;
  showMatCode: boolean;
}): SearchTypeItem[] {
  const { isShopMode, billType, showMatCode } = options;
  // Price search needs this as well as shop mode: bills that use the purchase price, outgoing
  // transfers and checks do not offer it.
  const hasSalePrice =
    !usesPurchasePrice(billType) && billType !== BillType.transferOut && billType !== BillType.check;
  // Looked up by enum value below, so the order of `searchTypeTitles` must match the values of
  // `GoodsSearchLabel`. Reordering either one alone would put wrong titles on the search types.
  const titles = searchTypeTitles();
  return [
    { type: GoodsSearchLabel.styleName, field: 'styleName', isShown: true },
    { type: GoodsSearchLabel.price, field: 'price', isShown: isShopMode && hasSalePrice },
    { type: GoodsSearchLabel.remark, field: 'remark', isShown: true },
    { type: GoodsSearchLabel.providerCode, isShown: showMatCode },
  ]
    .filter(({ isShown }) => isShown)
    .map(({ type, field }, index) => {
      const title = titles[type] ?? '';
      // `index` counts after the filter. The style name is first and is shown in every case, so it
      // gets the combined hint, and the others get a hint made from their own title.
      const placeHolder =
        index === 0 ? t('inputHintStyleAndName') : `${t('input')}${title}${t('toSearchSuffix')}`;
      return { title, field, type, placeHolder };
    });
}
