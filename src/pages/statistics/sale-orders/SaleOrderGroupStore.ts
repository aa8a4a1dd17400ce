import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { isIdSet } from '@client/base/util/isIdSet';
import { OrderGroup, type OrderGroupRow } from '@client/contract/saleOrders';
import { ReportStore } from '@/components/report/ReportStore';
import { name } from '@/components/report/reportHeads';
import type { SaleOrderFlowApi } from '@/core/api/SaleOrderFlowApi';
import type { RouteLink } from '@/core/navigation/RouteParamList';
import type { OrderDetailsParams } from './OrderDetailsParams';
import { ORDER_FIGURES, ORDER_SUMS, orderFields } from './orderFigures';
import { orderFilters } from './orderFilters';
import { withoutEmpty } from './withoutEmpty';

interface Grouping {
  group: OrderGroup;
  /** What the orders are grouped by. */
  searched: TextKey;
  /** The orders of one group. `filter` has the list's filters and the group's name as title. */
  link(id: string, filter: OrderDetailsParams): RouteLink;
}

/** How far the orders of each customer, staff member, provider or shop have been delivered. */
export abstract class SaleOrderGroupStore extends ReportStore<OrderGroupRow> {
  constructor(api: SaleOrderFlowApi, { group, searched, link }: Grouping) {
    super({
      request: (params) => api.fetchSaleOrderByGroupData(withoutEmpty(params)),
      params: () => ({ groupType: group }),
      hasPeriodInSearchBar: true,
      isClassic: true,
      search: 'name',
      searched,
      ...(group === OrderGroup.shop && { shopParam: 'invid' }),
      filters: () => orderFilters().filter(({ key }) => group !== OrderGroup.shop || key !== 'invid'),
      head: name('name'),
      fields: orderFields,
      sort: ORDER_FIGURES,
      row: ORDER_FIGURES,
      figure: 'totalnumsum',
      sums: ORDER_SUMS,
      opens: ({ id, name: title }, { groupType: _, ...filter }) =>
        isIdSet(id) ? link(id, { ...withoutEmpty(filter), title }) : undefined,
    });
    this.updateSearchConfig({ filterHidden: true, sortFilterHidden: false });
  }
}
