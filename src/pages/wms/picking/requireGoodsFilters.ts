import { i18n } from '@client/base/i18n/i18n';
import type { FilterConfig } from '@client/vek-component/filter/filterConfig';

/** The filters of the requisitions to pick. */
export function requireGoodsFilters(): FilterConfig[] {
  const { t } = i18n;
  return [
    { name: 'shopIds', type: 'shop', label: t('lk0t1g'), placeholder: t('red7Pw'), isMulti: true },
    {
      name: 'sellerId',
      type: 'staff',
      label: t('lA3kyg'),
      placeholder: t('PUvPGw'),
      searchPlaceholder: t('9AY3hw'),
    },
    { name: 'combine', type: 'switch', label: t('yRXrrw'), valueType: 'number', initialValue: 0 },
    { name: 'hasStock', type: 'switch', label: t('RyQqBg'), valueType: 'number', initialValue: 0 },
    { name: 'styleIds', type: 'style', label: t('p0IK4g'), placeholder: t('V7RHUw') },
    { name: 'remark', type: 'input', label: t('KDTiig'), placeholder: t('uMClWQ') },
  ];
}
