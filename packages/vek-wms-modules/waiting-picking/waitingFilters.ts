import { i18n } from '@client/base/i18n/i18n';
import type { FilterConfig } from '@client/vek-component/filter/filterConfig';
import { GlobalData } from '@client/vek-component/provider/GlobalData';
import { FILTER_PAY_STATUS } from '../orderStatus';

const inMainList = (order: number) => ({ showInMainList: true, order });

/** The filters of the orders that wait to be picked. */
export function waitingFilters(): FilterConfig[] {
  const { t } = i18n;
  const several = { isMulti: true, allowEmpty: true };
  const precise: FilterConfig = {
    name: 'stylePreciseSearch',
    type: 'switch',
    label: t('KaK6SQ'),
    valueType: 'string',
  };
  const barcode = t('barCode');
  return [
    { name: 'combine', type: 'switch', label: t('uq/VeQ'), valueType: 'number', filterConfig: inMainList(0) },
    {
      name: 'hasStock',
      type: 'switch',
      label: t('RyQqBg'),
      valueType: 'number',
      filterConfig: inMainList(1),
    },
    ...(GlobalData.provider?.appName === 'vavuzo' ? [precise] : []),
    {
      name: 'styleIds',
      type: 'style',
      label: t('p0IK4g'),
      placeholder: t('V7RHUw'),
      showCheckbox: true,
      ...several,
    },
    {
      name: 'invId',
      type: 'shop',
      label: t('KkFcIw'),
      placeholder: t('treSug'),
      searchPlaceholder: t('Px32Nw'),
      allowEmpty: true,
    },
    { name: 'dwPhone', type: 'input', label: t('pSRpJw'), placeholder: t('bEcD+Q') },
    { name: 'shopIds', type: 'shop', label: t('dynkwA'), placeholder: t('kfWpoQ'), isMulti: true },
    {
      name: 'sellerIds',
      type: 'staff',
      label: t('lA3kyg'),
      placeholder: t('PUvPGw'),
      searchPlaceholder: t('9AY3hw'),
      isMulti: true,
    },
    { name: 'billNo', type: 'input', label: t('j+S8Tw'), placeholder: t('2oL6kQ') },
    { name: 'barcode', type: 'input', label: barcode, placeholder: `${t('inputHintPrefix')}${barcode}` },
    {
      name: 'colorIds',
      type: 'color',
      label: t('3oNwSw'),
      placeholder: t('vKkyZg'),
      searchPlaceholder: t('b/f0hw'),
      ...several,
    },
    {
      name: 'sizeIds',
      type: 'size',
      label: t('Bcu+BA'),
      placeholder: t('42rsuQ'),
      searchPlaceholder: t('WBcWAA'),
      ...several,
    },
    {
      name: 'payStatus',
      type: 'select',
      label: t('m73KIg'),
      placeholder: t('WappIw'),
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
    { name: 'remark', type: 'input', label: t('KDTiig'), placeholder: t('uMClWQ') },
  ];
}
