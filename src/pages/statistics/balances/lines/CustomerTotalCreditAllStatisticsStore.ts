/*
 * Configures the list of all bills of one customer, filtered by date and shop. The columns and the
 * route handling come from StatementLinesStore.
 */
import { injectable } from '@client/base/container/storeContainer';
import { dateRow, shopRow } from '@/components/list-filter/rowMakers';
import { reportScreen } from '@/components/report/reportScreen';
import { CustomerSumApi } from '@/core/api/CustomerSumApi';
import { StatementLinesStore } from './StatementLinesStore';

/** All bills that changed a customer's balance. */
@injectable()
export class CustomerTotalCreditAllStatisticsStore extends StatementLinesStore {
  constructor(api: CustomerSumApi) {
    super({
      title: 'allDetails',
      request: api.fetchCustomerTotalCreditAllStatisticsList,
      // The same rows as in CustomerTotalCreditDetailsStore, whose menu passes its filters on by
      // the keys of their rows.
      filters: () => [dateRow(), shopRow('shopid')],
      opens: ({ id: pk }) => ({ screen: 'CustomerTotalCreditDetailsForm', payLoad: { pk } }),
    });
  }
}

export const CustomerTotalCreditAllStatisticsScreen = reportScreen(CustomerTotalCreditAllStatisticsStore, {
  isSplit: false,
});
