/*
 * Configures the list of all bills across parent customers. StatementLinesStore supplies the
 * columns, sums and sorting; this class adds the request, the filters and the page a bill opens.
 */
import { injectable } from '@client/base/container/storeContainer';
import { dateRow, shopRow } from '@/components/list-filter/rowMakers';
import { reportScreen } from '@/components/report/reportScreen';
import { CustomerSumApi } from '@/core/api/CustomerSumApi';
import { StatementLinesStore } from './StatementLinesStore';

/** All bills of all parent customers and their child customers. */
@injectable()
export class CustomerBySuperAllStatisticsListsStore extends StatementLinesStore {
  constructor(api: CustomerSumApi) {
    super({
      title: 'allStatementLines',
      request: api.fetchBySuperCustomerAllStatisticsList,
      // Replaces the base default, which has the date row alone.
      filters: () => [dateRow(), shopRow('shopid')],
      hasSeveralPartners: true,
      // The line's id is the pk that the bill page loads by.
      opens: ({ id: pk }) => ({ screen: 'CustomerBySuperDetailsForm', payLoad: { pk } }),
    });
  }
}

export const CustomerBySuperAllStatisticsListScreen = reportScreen(CustomerBySuperAllStatisticsListsStore, {
  isSplit: false,
});
