/*
 * Holds the six figures that the return reports share, ready to be spread into the definition of a
 * store. Both rates can be shown and sorted by but are missing from the sums, since rates of
 * single rows do not add up.
 */
import type { SaleReturnFigures } from '@client/contract/saleSums';
import type { ReportView } from '@/components/report/ReportDefinition';
import { quantity, type ReportText, rate, salesMoney } from '@/components/report/reportFields';

/**
 * Request, filters and head stay with each store.
 */
type Figures = Pick<ReportView<SaleReturnFigures>, 'fields' | 'sort' | 'row' | 'figure' | 'sums'>;

/** Goods sold and returned. The first two titles differ for customers. */
export const returnFigures = (saleNum: ReportText = 'saleNum', saleSum: ReportText = 'saleSum'): Figures => ({
  fields: {
    saleNum: quantity(saleNum),
    saleSum: salesMoney(saleSum),
    backNum: quantity('backNum'),
    backSum: salesMoney('backSum'),
    backRate: rate('returnRateByNum'),
    // It would reveal the amounts.
    backRate2: { ...salesMoney('returnRateBySum'), isMoney: false },
  },
  sort: ['saleNum', 'saleSum', 'backNum', 'backSum', 'backRate', 'backRate2'],
  row: ['saleNum', 'saleSum', 'backNum', 'backSum', 'backRate', 'backRate2'],
  figure: 'backNum',
  sums: ['saleNum', 'saleSum', 'backNum', 'backSum'],
});
