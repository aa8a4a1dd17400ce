import { i18n } from '@client/base/i18n/i18n';
import { type FilterRow, SearchType } from '@/components/list-filter/filterRow';
import { billShopRow, clerkRow, providerRow } from '@/components/list-filter/rowMakers';

/** The filters that all lists of purchase orders have. */
export const purchaseOrderFilters = (): FilterRow[] => [
  { key: 'id', type: SearchType.SearchTypeRange, title: i18n.t('billNo'), start: '', end: '' },
  billShopRow('invid'),
  providerRow('dwid'),
  clerkRow('respopid'),
];
