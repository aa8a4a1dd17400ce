/*
 * Lists the bills that make up one row of the billing sheet. The route brings the customer, the
 * dates and perhaps a clerk, and these go into the request, so the definition has no filters of
 * its own. The figures come from the same BILLING_FIGURES as the sheet's, which keeps the totals
 * comparable.
 */
import { injectable } from '@client/base/container/storeContainer';
import type { BilledBill } from '@client/contract/balances';
import { ReportStore } from '@/components/report/ReportStore';
import { text } from '@/components/report/reportFields';
import { name } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import { CustomerSumApi } from '@/core/api/CustomerSumApi';
import { BILLING_FIGURES, billingFields } from './billingFields';

export interface OpenDetailParams {
  /** The customer. */
  dwid: string;
  /** The customer's name. */
  title?: string;
  /**
   * Both dates may be empty strings, and the list then has the bills of all days.
   */
  prodate1: string;
  prodate2: string;
  /** The clerk of the bills. */
  deliver?: string;
}

/** The bills behind a row of the billing sheet. */
@injectable()
export class CustomerOpenDetailSheetStore extends ReportStore<BilledBill> {
  constructor(api: CustomerSumApi) {
    super({
      title: '_balance.billed',
      request: api.fetchCustomerOpenDetailData,
      // Names the request's fields one by one, which keeps title out of them.
      params: ({ dwid, prodate1, prodate2, deliver }) => ({ dwid, prodate1, prodate2, deliver }),
      head: name('typeName', 'billno'),
      fields: { prodate: text('date'), shopname: text('shop'), ...billingFields },
      sort: ['prodate', 'totalmoney', 'paysum', 'specmoney'],
      row: ['prodate', 'shopname', ...BILLING_FIGURES],
      sums: BILLING_FIGURES,
    });
  }
}

export const CustomerOpenDetailSheetScreen = reportScreen(CustomerOpenDetailSheetStore, { isSplit: false });
