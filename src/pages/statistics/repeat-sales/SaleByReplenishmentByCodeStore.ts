/*
 * Reports which styles returning customers bought, with the number of customers, the quantity and
 * the money for each. The constructor gives ReportStore the complete definition, and reportTab
 * turns the store into a view that the repeat sales page shows as a tab. The period starts as the
 * last 30 days and is set in the search bar.
 */
import { injectable } from '@client/base/container/storeContainer';
import { TimeRangeValue } from '@client/base/date/periods';
import type { RepeatSalesByStyle } from '@client/contract/saleSums';
import { clerkRow, customerRow, shopRow, styleRow } from '@/components/list-filter/rowMakers';
import { ReportStore } from '@/components/report/ReportStore';
import { quantity, salesMoney } from '@/components/report/reportFields';
import { goods } from '@/components/report/reportHeads';
import { reportTab } from '@/components/report/reportTab';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';

/**
 * Used for sorting and for the row, but not for the totals: a customer who bought two styles
 * counts in both rows, so adding up customers would count that person twice.
 */
const FIGURES = ['customers', 'num', 'mat_money'] as const;

/** The styles that returning customers bought. */
@injectable()
export class SaleByReplenishmentByCodeStore extends ReportStore<RepeatSalesByStyle> {
  constructor(api: SaleFlowApi) {
    super({
      request: api.fetchRepeatSalesByStyle,
      search: 'stylename',
      hasPeriodInSearchBar: true,
      firstPeriod: TimeRangeValue.LAST_30_DAYS,
      filters: () => [shopRow('shopid'), customerRow('dwid'), clerkRow('deliver'), styleRow('styleid')],
      head: goods('mat_code', 'mat_name', 'fileid'),
      // Rows are told apart by styleid.
      keyOf: ({ styleid }) => styleid,
      fields: {
        customers: { ...quantity('customer'), unitOf: undefined },
        num: quantity('realSaleNum'),
        mat_money: salesMoney('realSaleSum'),
      },
      sort: FIGURES,
      row: FIGURES,
      sums: ['num', 'mat_money'],
    });
  }
}

export const SaleSumByReplenishmentByCodeView = reportTab(SaleByReplenishmentByCodeStore);
