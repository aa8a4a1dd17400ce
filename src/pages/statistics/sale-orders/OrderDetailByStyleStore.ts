/*
 * Lists the orders behind one customer, shop or provider by style, with ordersOf making the
 * request's parameters from those of the route. The page for a provider inherits the whole report
 * and changes only the name under which the id is sent.
 */
import { injectable } from '@client/base/container/storeContainer';
import type { OrderAnalysisRow } from '@client/contract/saleOrders';
import { ReportStore } from '@/components/report/ReportStore';
import { goods } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import { SaleOrderFlowApi } from '@/core/api/SaleOrderFlowApi';
import type { OrderDetailsParams } from './OrderDetailsParams';
import { ORDER_FIGURES, ORDER_SUMS, orderFields } from './orderFigures';
import { ordersOf } from './ordersOf';

/** The orders of one customer or one shop, by style. */
@injectable()
export class OrderDetailByStyleStore extends ReportStore<OrderAnalysisRow> {
  constructor(api: SaleOrderFlowApi) {
    super({
      title: 'orderDetails',
      request: api.fetchSaleOrderByStyleData,
      params: ordersOf,
      isClassic: true,
      head: goods('stylecode', 'stylename', 'imgUrl'),
      fields: orderFields,
      sort: ORDER_FIGURES,
      row: ORDER_FIGURES,
      sums: ORDER_SUMS,
    });
  }
}

/** The orders of goods from one provider, by style. */
@injectable()
export class ProviderDetailByStyleStore extends OrderDetailByStyleStore {
  /**
   * The route gives the provider as dwid, the name that also stands for a customer. It is sent as
   * styledwid instead, and dwid is taken out, so that the orders are not narrowed to a customer
   * with that id.
   */
  protected get furtherParams(): object {
    const { dwid, ...others } = super.furtherParams as OrderDetailsParams;
    return { ...others, styledwid: dwid };
  }
}

export const OrderDetailByStyleScreen = reportScreen(OrderDetailByStyleStore, { isSplit: false });
export const ProviderDetailByStyleScreen = reportScreen(ProviderDetailByStyleStore, { isSplit: false });
