/*
 * Builds the list of filters for waiting orders as plain data: the key of each filter, its kind of
 * input, its texts and whether it takes several values. Two switches also carry a position in the
 * main list. The result depends on the running app, as one of them gets an additional switch for
 * exact style numbers.
 */
import { i18n } from '@client/base/i18n/i18n';
import type { FilterConfig } from '@client/vek-component/filter/filterConfig';
import { GlobalData } from '@client/vek-component/provider/GlobalData';
import { FILTER_PAY_STATUS } from '../orderStatus';

/**
 * Positions count from 0: `combine` comes first and `hasStock` second.
 */
const inMainList = (order: number) => ({ showInMainList: true, order });

/** The filters of the orders that wait to be picked. */
export function waitingFilters(): FilterConfig[] {
  // The texts are looked up on each call, not once when the module loads, so a later call can give
  // them in another language.
  const { t } = i18n;
  // Shared by styles, colours, sizes and customer categories. Shops and salespersons take several
  // values too, but do not set `allowEmpty`; the warehouse sets `allowEmpty` and stays a single
  // choice.
  const several = { isMulti: true, allowEmpty: true };
  // Kept apart because the list takes it in on a condition: spreading an empty array adds nothing,
  // so other apps get no gap before the style filter.
  const precise: FilterConfig = {
    name: 'stylePreciseSearch',
    type: 'switch',
    label: t('exactStyleNo'),
    valueType: 'string',
  };
  const barcode = t('barCode');
  // Each `name` is the key under which a value is set, as `invId` and `billNo` in the store's
  // `setFilterValue`, so renaming one affects the code that sets or reads it. The ids of the
  // payment statuses are strings, since `Object.entries` gives keys as strings.
  return [
    {
      name: 'combine',
      type: 'switch',
      label: t('mergeOrders'),
      valueType: 'number',
      filterConfig: inMainList(0),
    },
    {
      name: 'hasStock',
      type: 'switch',
      label: t('inStockOnly'),
      valueType: 'number',
      filterConfig: inMainList(1),
    },
    ...(GlobalData.provider?.appName === 'vavuzo' ? [precise] : []),
    {
      name: 'styleIds',
      type: 'style',
      label: t('styleNo'),
      placeholder: t('styleFieldHint'),
      showCheckbox: true,
      ...several,
    },
    {
      name: 'invId',
      type: 'shop',
      label: t('warehouse'),
      placeholder: t('selectWarehouse'),
      searchPlaceholder: t('searchWarehouse'),
      allowEmpty: true,
    },
    { name: 'dwPhone', type: 'input', label: t('customerPhone'), placeholder: t('enterCustomerPhone') },
    { name: 'shopIds', type: 'shop', label: t('shopField'), placeholder: t('selectHint'), isMulti: true },
    {
      name: 'sellerIds',
      type: 'staff',
      label: t('salesperson'),
      placeholder: t('selectSalespersonToPick'),
      searchPlaceholder: t('searchSalesperson'),
      isMulti: true,
    },
    { name: 'billNo', type: 'input', label: t('billNoField'), placeholder: t('pickingBillNoHint') },
    { name: 'barcode', type: 'input', label: barcode, placeholder: `${t('inputHintPrefix')}${barcode}` },
    {
      name: 'colorIds',
      type: 'color',
      label: t('colorField'),
      placeholder: t('colorFieldHint'),
      searchPlaceholder: t('searchColorToPick'),
      ...several,
    },
    {
      name: 'sizeIds',
      type: 'size',
      label: t('sizeField'),
      placeholder: t('sizeFieldHint'),
      searchPlaceholder: t('searchSizeToPick'),
      ...several,
    },
    {
      name: 'payStatus',
      type: 'select',
      label: t('paymentStatus'),
      placeholder: t('selectPaymentStatus'),
      options: Object.entries(FILTER_PAY_STATUS).map(([id, { title }]) => ({ id, name: title })),
    },
    {
      name: 'dwTypeIds',
      type: 'customerType',
      label: t('customerCategory'),
      placeholder: t('customerCategoryPlaceholder'),
      searchPlaceholder: t('customerCategorySearchPlaceholder'),
      showCheckbox: true,
      ...several,
    },
    { name: 'remark', type: 'input', label: t('note'), placeholder: t('enterNote') },
  ];
}
