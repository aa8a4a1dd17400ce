/*
 * Supplies the choices offered on the goods list: sort orders, corner labels, sales periods,
 * search fields and batch actions. The lists are built by functions, so translated titles are
 * looked up at each call and not when the module loads. Search fields and batch actions also
 * depend on conditions that the caller passes in. Keys and field names identify a choice, while
 * titles are only for display.
 */
import { i18n } from '@client/base/i18n/i18n';
import { GoodsSearchLabel } from '@client/contract/selectMats';
import { searchTypeTitles } from '@/pages/select-mat-flow/list/listOptions';

const { t } = i18n;

export interface SmartSortItem {
  title: string;
  checked: boolean;
  /**
   * Missing, like the order, on the default entry, which therefore asks for no particular field.
   */
  sortField?: string;
  /** "1": the largest first, except for the price, which the service reads the other way round. */
  sortfieldOrder?: '0' | '1';
}

/**
 * Returns new objects at each call, with the default entry first and as the only checked one, so
 * changing a returned item does not affect a later list.
 */
export function smartSortItems(): SmartSortItem[] {
  // Each field stands here twice, once per order, and the position in this array is the position
  // in the returned list. A title and its order belong together: swapping one alone would sort
  // against what the title says.
  const orders: [title: string, sortField: string, sortfieldOrder: '0' | '1'][] = [
    [t('_goods.byDateMin'), 'marketdate', '0'],
    [t('_goods.byDateMax'), 'marketdate', '1'],
    [t('_goods.byInvMax'), 'invnum', '1'],
    [t('_goods.byInvMin'), 'invnum', '0'],
    [t('availableStockDescending'), 'availableNum', '1'],
    [t('availableStockAscending'), 'availableNum', '0'],
    [t('salesHighToLow'), 'saleNum', '1'],
    [t('salesLowToHigh'), 'saleNum', '0'],
    [t('_goods.byOweMax'), 'ordernum', '1'],
    [t('_goods.byOweMin'), 'ordernum', '0'],
    [t('_goods.byOptimeMax'), 'optime', '1'],
    [t('_goods.byOptimeMin'), 'optime', '0'],
    [t('_goods.byPriceMin'), 'price', '1'],
    [t('_goods.byPriceMax'), 'price', '0'],
    [t('_goods.byStyleNoAsc'), 'code', '0'],
    [t('_goods.byStyleNoDesc'), 'code', '1'],
  ];
  return [
    { title: t('_goods.smartSort'), checked: true },
    ...orders.map(([title, sortField, sortfieldOrder]) => ({
      title,
      sortField,
      sortfieldOrder,
      checked: false,
    })),
  ];
}

/** The labels of the sort fields that a cell does not show by itself. */
export const cornerLabels = (): Partial<Record<string, string>> => ({
  marketdate: '',
  availableNum: t('sellableInv'),
  saleNum: t('soldQuantity'),
  ordernum: t('owedGoods'),
});

/** The periods of the sort by sales. */
export const salePeriods = () => [
  { days: 7, title: t('_filter.inSevenDays') },
  { days: 15, title: t('lastFifteenDays') },
  { days: 30, title: t('_filter.inThirtyDays') },
];

export function searchTypesOf(showMatCode: boolean) {
  const { styleName, remark, price, providerCode } = GoodsSearchLabel;
  // The provider code is offered last, and only if showMatCode is true; the other three are
  // offered in either case.
  return [styleName, remark, price, ...(showMatCode ? [providerCode] : [])].map((type) => {
    const title = searchTypeTitles()[type] ?? '';
    // The style name has a hint of its own. For the others the placeholder is put together from
    // the word for input, the title and a suffix, so a type without a title would leave a gap in
    // the middle.
    const placeHolder =
      type === styleName ? t('_goodsList.searchHint') : `${t('input')}${title}${t('toSearchSuffix')}`;
    return { type, title, placeHolder };
  });
}

export type BatchActionKey =
  | 'printBarCode'
  | 'syncToMicroMall'
  | 'enable'
  | 'disable'
  | 'adjustPrice'
  | 'share'
  | 'editProperty'
  | 'cloudBillUp'
  | 'cloudBillDown'
  | 'resetBarCode';

export interface BatchActionItem {
  key: BatchActionKey;
  title: string;
}

type Conditions = Record<'isMallOpen' | 'pricesAreByStyle' | 'mayEdit' | 'mayList', boolean>;

/**
 * Keeps the order of the table and drops the actions whose condition is false. With all four
 * conditions false, printBarCode, share and resetBarCode remain.
 */
export function batchActionsOf({
  isMallOpen,
  pricesAreByStyle,
  mayEdit,
  mayList,
}: Conditions): BatchActionItem[] {
  const actions: [BatchActionKey, title: string, isOffered: boolean][] = [
    ['printBarCode', t('printBarcode'), true],
    ['syncToMicroMall', t('sendToOnlineShop'), isMallOpen],
    ['enable', t('enable'), mayEdit],
    ['disable', t('disableStop'), mayEdit],
    ['adjustPrice', t('adjustPrices'), pricesAreByStyle],
    ['share', t('share'), true],
    ['editProperty', t('editGoodsDetails'), mayEdit],
    ['cloudBillUp', t('addToCatalogue'), mayList],
    ['cloudBillDown', t('removeFromCatalogue'), mayList],
    ['resetBarCode', t('resetBarcodes'), true],
  ];
  // The condition is needed only for filtering and is not passed on with the item.
  return actions.filter(([, , isOffered]) => isOffered).map(([key, title]) => ({ key, title }));
}
