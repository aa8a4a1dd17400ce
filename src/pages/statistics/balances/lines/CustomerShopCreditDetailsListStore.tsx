/*
 * Configures the open bills of a customer in one shop, with a menu for the export and the full
 * list. There is no shop filter, since the route's shopid already fixes the shop.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { reportScreen } from '@/components/report/reportScreen';
import { CustomerSumApi } from '@/core/api/CustomerSumApi';
import { StatementLinesStore } from './StatementLinesStore';
import { StatementMenu } from './StatementMenu';

/** The open bills that make up a customer's balance in one shop. */
@injectable()
export class CustomerShopCreditDetailsListStore extends StatementLinesStore {
  emptyText = i18n.t('_balance.noOpenBills');

  constructor(api: CustomerSumApi) {
    super({
      title: 'statementDetails',
      request: api.fetchCustomerShopCreditDetailsData,
      opens: ({ id: pk }) => ({ screen: 'CustomerTotalCreditDetailsForm', payLoad: { pk } }),
    });
  }
}

/**
 * The menu hands the customer, the shop and the filters set here to the full list, but clears the
 * title so that list uses its own.
 */
export const CustomerShopCreditDetailsListScreen = reportScreen(CustomerShopCreditDetailsListStore, {
  isSplit: false,
  headerItem: (
    <StatementMenu
      pdfExport="CustomerShopCreditDetailsPdfExport"
      allLines="CustomerShopCreditAllList"
      allLinesTitle="allDetails"
    />
  ),
});
