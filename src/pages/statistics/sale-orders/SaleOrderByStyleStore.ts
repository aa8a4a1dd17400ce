/*
 * Lists the orders of each style with its stock and how much has been delivered, and opens a style
 * on its orders by customer. Empty filters are removed twice, before the request and before the
 * link, so neither carries blank values.
 */
import { injectable } from '@client/base/container/storeContainer';
import type { OrderAnalysisRow } from '@client/contract/saleOrders';
import { ReportStore } from '@/components/report/ReportStore';
import { styleNo, text } from '@/components/report/reportFields';
import { goods } from '@/components/report/reportHeads';
import { reportTab } from '@/components/report/reportTab';
import { SaleOrderFlowApi } from '@/core/api/SaleOrderFlowApi';
import { ORDER_FIGURES, ORDER_SUMS, orderFields } from './orderFigures';
import { orderFilters } from './orderFilters';
import { withoutEmpty } from './withoutEmpty';

/** How far the orders of each style have been delivered. */
@injectable()
export class SaleOrderByStyleStore extends ReportStore<OrderAnalysisRow> {
  constructor(api: SaleOrderFlowApi) {
    super({
      // The call is wrapped to take out empty values before they reach the service.
      request: (params) => api.fetchSaleOrderByStyleData(withoutEmpty(params)),
      hasPeriodInSearchBar: true,
      isClassic: true,
      search: 'stylename',
      placeholder: 'inputCodeOrNameForSearch',
      filters: orderFilters,
      head: goods('stylecode', 'stylename', 'imgUrl'),
      fields: { ...orderFields, stylecode: styleNo(), stylename: text('name') },
      sort: [
        'totalnumsum',
        { field: 'stylecode', serverName: 'styleCode' },
        { field: 'stylename', serverName: 'styleName' },
        'invnum',
        'delivernumsum',
        'restnumsum',
        'cancelnum',
        'restsum',
        'totalsum',
      ],
      row: ['invnum', 'availStockNum', ...ORDER_FIGURES],
      sums: ORDER_SUMS,
      // Shop, period and order type go along, and the other filters do not. The shop changes its
      // name from invid to shopId, which StyleDetailByCustomerStore reads and sends as shopid.
      opens: ({ id }, { invid, prodate1, prodate2, orderType }) => ({
        screen: 'StyleDetailByCustomer',
        payLoad: { id: String(id), ...withoutEmpty({ shopId: invid, prodate1, prodate2, orderType }) },
      }),
    });
    // The search settings are changed on the finished store, so this has to come after super().
    this.updateSearchConfig({ filterHidden: true, sortFilterHidden: false });
  }
}

export const SaleOrderByStyleScreen = reportTab(SaleOrderByStyleStore);
