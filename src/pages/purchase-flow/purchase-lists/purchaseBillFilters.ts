import type { FilterRow } from '@/components/list-filter/filterRow';
import { billShopRow, clerkRow, providerRow } from '@/components/list-filter/rowMakers';

/** The provider whose bills the list shows, of all dates. */
export type ProviderFilter = { dwid?: string; dwName?: string };

/** The filters of a list of purchase bills, without its period and the state of the bills. */
export const purchaseBillFilters = ({ dwid = '', dwName = '' }: ProviderFilter = {}): FilterRow[] => [
  billShopRow('shopid'),
  { ...providerRow('dwid'), value: dwName, paramValue: dwid },
  clerkRow('deliver'),
];
