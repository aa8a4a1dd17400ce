/*
 * Configures the list of all bills for a customer in one shop. It sets no filters, so the base
 * default of a date row applies; the shop comes from the route's shopid, which the base class puts
 * into the request parameters.
 */
import { injectable } from '@client/base/container/storeContainer';
import { reportScreen } from '@/components/report/reportScreen';
import { CustomerSumApi } from '@/core/api/CustomerSumApi';
import { StatementLinesStore } from './StatementLinesStore';

/** All bills that changed a customer's balance in one shop. */
@injectable()
export class CustomerShopCreditAllListStore extends StatementLinesStore {
  constructor(api: CustomerSumApi) {
    super({
      title: 'allDetails',
      request: api.fetchCustomerShopCreditAllData,
      opens: ({ id: pk }) => ({ screen: 'CustomerTotalCreditDetailsForm', payLoad: { pk } }),
    });
  }
}

export const CustomerShopCreditAllListScreen = reportScreen(CustomerShopCreditAllListStore, {
  isSplit: false,
});
