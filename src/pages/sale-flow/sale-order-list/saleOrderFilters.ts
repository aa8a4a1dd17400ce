import { i18n } from '@client/base/i18n/i18n';
import { DeliverStatus } from '@client/contract/saleOrders';
import { optionId } from '@/components/form-edit/formItem';
import { type FilterRow, SearchType } from '@/components/list-filter/filterRow';
import { billShopRow, choiceRow, clerkRow, customerRow, option } from '@/components/list-filter/rowMakers';
import type { BasicDict } from '@/core/session/UserStore';

const { t } = i18n;

/** The filters that a list of orders starts with. */
export interface OrderListParams {
  shopId?: string;
  shopName?: string;
  customer?: { id: string; name: string };
  defaultValue?: { dateStart: string; dateEnd: string };
  /** Leaves out the orders that have nothing left to deliver. */
  openOnly?: boolean;
}

const OPEN_STATUSES = `${DeliverStatus.none},${DeliverStatus.partial}`;

/** The filters of a list of sale orders, without its period and the state of the orders. */
export const saleOrderFilters = (
  { dict_deliverStatus: statuses = [] }: BasicDict,
  { shopId = '', shopName = '', customer, openOnly }: OrderListParams = {},
): FilterRow[] => [
  { key: 'id', type: SearchType.SearchTypeRange, title: t('_sort.bill'), start: '', end: '' },
  { ...billShopRow('shopid'), value: shopName, paramValue: shopId },
  { ...customerRow('clientid'), value: customer?.name ?? '', paramValue: customer?.id ?? '' },
  clerkRow('sellerid'),
  choiceRow(
    'flag',
    t('_filter.shippingStatus'),
    ...(openOnly ? [option(t('toBeDelivered'), OPEN_STATUSES, true)] : []),
    ...statuses.map((status) => option(status.name, optionId(status))),
  ),
];
