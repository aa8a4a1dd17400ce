/*
 * Describes the filter fields for the list of requisitions as plain configuration, which the
 * filter component turns into inputs. The names are the keys under which the chosen values are
 * stored.
 */
import { i18n } from '@client/base/i18n/i18n';
import type { FilterConfig } from '@client/vek-component/filter/filterConfig';

/** The filters of the requisitions to pick. */
export function requireGoodsFilters(): FilterConfig[] {
  // Labels are looked up on each call, so they follow the language set at that moment.
  const { t } = i18n;
  // Both switches give numbers and start at 0, not as an unset value.
  return [
    {
      name: 'shopIds',
      type: 'shop',
      label: t('requestingShop'),
      placeholder: t('selectRequestingShop'),
      isMulti: true,
    },
    {
      name: 'sellerId',
      type: 'staff',
      label: t('salesperson'),
      placeholder: t('selectSalespersonToPick'),
      searchPlaceholder: t('searchSalesperson'),
    },
    { name: 'combine', type: 'switch', label: t('mergedFilter'), valueType: 'number', initialValue: 0 },
    { name: 'hasStock', type: 'switch', label: t('inStockOnly'), valueType: 'number', initialValue: 0 },
    { name: 'styleIds', type: 'style', label: t('styleNo'), placeholder: t('styleFieldHint') },
    { name: 'remark', type: 'input', label: t('note'), placeholder: t('enterNote') },
  ];
}
