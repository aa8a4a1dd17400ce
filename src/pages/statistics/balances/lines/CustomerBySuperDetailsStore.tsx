/*
 * Configures the statement of one parent customer, listing bills of several customers, and adds a
 * header menu for the export and the list of all bills.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { dateRow, shopRow } from '@/components/list-filter/rowMakers';
import { reportScreen } from '@/components/report/reportScreen';
import { CustomerSumApi } from '@/core/api/CustomerSumApi';
import { StatementLinesStore } from './StatementLinesStore';
import { StatementMenu } from './StatementMenu';

/** The open bills of a parent customer and its child customers. */
@injectable()
export class CustomerBySuperDetailsStore extends StatementLinesStore {
  /**
   * Replaces the text for an empty list, as no open bills is a normal result here.
   */
  emptyText = i18n.t('_balance.noOpenBills');

  constructor(api: CustomerSumApi) {
    super({
      title: 'statementDetails',
      request: api.fetchBySuperCustomerDetailsList,
      filters: () => [dateRow(), shopRow('shopid')],
      hasSeveralPartners: true,
      // Opens the parent customer's form, which has its own request for the bill.
      opens: ({ id: pk }) => ({ screen: 'CustomerBySuperDetailsForm', payLoad: { pk } }),
    });
  }
}

/**
 * With isForAllPartners the menu opens the list of all bills with empty parameters, so neither the
 * partner nor the filters chosen here are carried over.
 */
export const CustomerBySuperDetailsScreen = reportScreen(CustomerBySuperDetailsStore, {
  isSplit: false,
  headerItem: (
    <StatementMenu
      pdfExport="CustomerBySuperDetailPdfExport"
      allLines="CustomerBySuperAllStatisticsList"
      allLinesTitle="allStatementLines"
      isForAllPartners
    />
  ),
});
