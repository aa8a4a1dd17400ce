/*
 * Sums up the billing of each customer over the period in the search bar, optionally for one
 * customer or clerk. A row leads to its bills with the dates and the clerk of the current filter,
 * so that the bills add up to the row.
 */
import { injectable } from '@client/base/container/storeContainer';
import type { CustomerBilling } from '@client/contract/balances';
import { clerkRow, customerRow } from '@/components/list-filter/rowMakers';
import type { ReportParams } from '@/components/report/ReportParams';
import { ReportStore } from '@/components/report/ReportStore';
import { text } from '@/components/report/reportFields';
import { name } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import { CustomerSumApi } from '@/core/api/CustomerSumApi';
import { BILLING_FIGURES, billingFields } from './billingFields';

/** What each customer bought, returned and paid in a period. */
@injectable()
export class CustomerOpenSheetStore extends ReportStore<CustomerBilling> {
  constructor(api: CustomerSumApi) {
    super({
      title: '_table.CustomerOpenSheet',
      request: api.fetchCustomerOpenData,
      hasPeriodInSearchBar: true,
      filters: () => [customerRow('dwid'), clerkRow('deliver')],
      head: name('dwname'),
      fields: { dwname: text('customer'), ...billingFields },
      sort: ['dwname', ...BILLING_FIGURES],
      row: BILLING_FIGURES,
      sums: BILLING_FIGURES,
      // The period and the clerk come from the filter, not from the row. Missing dates become
      // empty strings, because the details need both keys. A missing or empty deliver adds no key
      // at all, since spreading false adds nothing.
      opens: ({ id: dwid, dwname: title }, { prodate1 = '', prodate2 = '', deliver }) => ({
        screen: 'CustomerOpenDetailSheet',
        payLoad: {
          ...{ dwid, title, prodate1: String(prodate1), prodate2: String(prodate2) },
          ...(Boolean(deliver) && { deliver: String(deliver) }),
        },
      }),
    });
  }

  /** A page can pass a period. */
  setRouteParam(params: ReportParams = {}): void {
    // Without params the default {} applies, and setParam then gets undefined for both dates.
    super.setRouteParam(params);
    this.setParam(params.prodate1, params.prodate2);
  }
}

export const CustomerOpenSheetScreen = reportScreen(CustomerOpenSheetStore);
