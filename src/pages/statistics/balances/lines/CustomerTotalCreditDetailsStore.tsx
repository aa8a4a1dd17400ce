/*
 * Configures the statement of a customer's open bills over all shops, with a menu that leads to
 * the export and to the full list.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { dateRow, shopRow } from '@/components/list-filter/rowMakers';
import { reportScreen } from '@/components/report/reportScreen';
import { CustomerSumApi } from '@/core/api/CustomerSumApi';
import { StatementLinesStore } from './StatementLinesStore';
import { StatementMenu } from './StatementMenu';

/** The open bills that make up a customer's balance. */
@injectable()
export class CustomerTotalCreditDetailsStore extends StatementLinesStore {
  emptyText = i18n.t('_balance.noOpenBills');

  constructor(api: CustomerSumApi) {
    super({
      title: 'statementDetails',
      request: api.fetchCustomerTotalCreditDetails,
      // A shop chosen here also reaches the export, where it takes precedence over the route's
      // shopid.
      filters: () => [dateRow(), shopRow('shopid')],
      opens: ({ id: pk }) => ({ screen: 'CustomerTotalCreditDetailsForm', payLoad: { pk } }),
    });
  }
}

/**
 * Unlike the parent customer's statement, this menu keeps the customer and the current filters
 * when it opens the full list.
 */
export const CustomerTotalCreditDetailsScreen = reportScreen(CustomerTotalCreditDetailsStore, {
  isSplit: false,
  headerItem: (
    <StatementMenu
      pdfExport="CustomerTotalCreditDetailsPdfExport"
      allLines="CustomerTotalCreditAllStatistics"
      allLinesTitle="allDetails"
    />
  ),
});
