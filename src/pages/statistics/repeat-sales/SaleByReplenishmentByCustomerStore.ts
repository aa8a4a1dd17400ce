/*
 * Reports the customers who bought again, with how often, how much and for what money. It is set
 * up like the report by style, with the period in the search bar and the last 30 days to begin
 * with, and becomes a tab of the same page. Here the rows are customers, and the sum of money is
 * the main figure.
 */
import { injectable } from '@client/base/container/storeContainer';
import { TimeRangeValue } from '@client/base/date/periods';
import type { RepeatSalesByCustomer } from '@client/contract/saleSums';
import { clerkRow, customerRow, shopRow } from '@/components/list-filter/rowMakers';
import { ReportStore } from '@/components/report/ReportStore';
import { quantity, salesMoney } from '@/components/report/reportFields';
import { name } from '@/components/report/reportHeads';
import { reportTab } from '@/components/report/reportTab';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';

/**
 * All three can be added up over customers, so the same list also serves for the totals.
 */
const FIGURES = ['billcount', 'num', 'mat_money'] as const;

/** The customers who bought again. */
@injectable()
export class SaleByReplenishmentByCustomerStore extends ReportStore<RepeatSalesByCustomer> {
  constructor(api: SaleFlowApi) {
    // The search text is sent as dwxxname, while the name shown in a row is read from dwname.
    super({
      request: api.fetchRepeatSalesByCustomer,
      search: 'dwxxname',
      searched: 'customer',
      hasPeriodInSearchBar: true,
      firstPeriod: TimeRangeValue.LAST_30_DAYS,
      // The customer filter stays although the rows are customers, and narrows the list to the
      // chosen one.
      filters: () => [shopRow('shopid'), customerRow('dwid'), clerkRow('deliver')],
      head: name('dwname'),
      fields: {
        billcount: quantity('_goods.buyTimes'),
        num: quantity('realSaleNum'),
        mat_money: salesMoney('realSaleSum'),
      },
      sort: FIGURES,
      row: FIGURES,
      figure: 'mat_money',
      sums: FIGURES,
    });
  }
}

export const SaleSumByReplenishmentByCustomerView = reportTab(SaleByReplenishmentByCustomerStore);
