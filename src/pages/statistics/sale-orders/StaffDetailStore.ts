/*
 * Shows the orders one clerk took, in two modes that share the request, fields and columns. A mode
 * differs from the other in its title and in the searchType it adds to the parameters from
 * ordersOf, which tells the service how to group the rows.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { StaffDetailSearchType, type StaffOrderRow } from '@client/contract/saleOrders';
import { ReportStore } from '@/components/report/ReportStore';
import { salesMoney, text } from '@/components/report/reportFields';
import { name } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import { SaleOrderFlowApi } from '@/core/api/SaleOrderFlowApi';
import { term } from '@/core/params/term';
import { ordersOf } from './ordersOf';

const { t } = i18n;

/**
 * A count is built as a text field and then marked as a figure, unlike the amounts below, which
 * come from salesMoney.
 */
const count = (title: TextKey) => ({ ...text(title, '0'), isFigure: true });

const fields = {
  name: text('name'),
  total: count('orderNum'),
  sent: count('hasDeliverNum'),
  rest: count('unDeliverNum'),
  restsum: salesMoney('amountToDeliver'),
  totalsum: salesMoney('orderAmount'),
};

/** The orders that one staff member took, by customer or by style. */
@injectable()
export class StaffDetailStore extends ReportStore<StaffOrderRow> {
  constructor(api: SaleOrderFlowApi) {
    // The two amounts are shown and summed, but the rows cannot be sorted by them.
    super({
      title: 'orderDetails',
      request: api.fetchStaffDetailData,
      isClassic: true,
      keyOf: 'content',
      head: name('name'),
      fields,
      sort: ['name', 'total', 'sent', 'rest'],
      row: ['total', 'sent', 'rest', 'restsum', 'totalsum'],
      sums: ['total', 'sent', 'rest', 'restsum', 'totalsum'],
      modes: [
        {
          key: 'byCustomer',
          title: () => t('by', { name: t('customer') }),
          // searchType is spread last, so the mode decides it even if the route's parameters hold
          // one.
          params: (route) => ({ ...ordersOf(route), searchType: StaffDetailSearchType.customer }),
        },
        {
          key: 'byStyle',
          // The name for styles comes from `term` and not from a fixed text key, and is read when
          // the title is needed.
          title: () => t('by', { name: term.byGoodsName }),
          params: (route) => ({ ...ordersOf(route), searchType: StaffDetailSearchType.style }),
        },
      ],
    });
  }
}

export const StaffDetailScreen = reportScreen(StaffDetailStore, { isSplit: false });
