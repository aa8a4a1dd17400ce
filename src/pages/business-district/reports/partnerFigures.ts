import { brandRow, classRow, styleSearchRow } from '@/components/list-filter/rowMakers';
import type { ReportParams } from '@/components/report/ReportParams';
import { quantity } from '@/components/report/reportFields';

const SALES = ['takenNum', 'backNum', 'salesNum'] as const;
const STOCK = ['invNum'] as const;

/** The figures of the reports about sales. */
export const salesFigures = {
  fields: {
    takenNum: quantity('_list._inv.salesnum'),
    backNum: quantity('backNum'),
    salesNum: quantity('realSaleNum'),
  },
  sort: SALES,
  row: SALES,
  figure: 'salesNum',
  sums: SALES,
} as const;

/** The figures of the reports about stock. */
export const stockFigures = {
  fields: { invNum: quantity('stock') },
  sort: STOCK,
  row: STOCK,
  figure: 'invNum',
  sums: STOCK,
} as const;

export const styleFilters = () => [styleSearchRow('upstyleid'), classRow('classid'), brandRow('brandid')];

export interface CustomerReportParams extends ReportParams {
  /** The customer whose goods are listed. */
  dwid: string;
}

export interface StyleReportParams extends ReportParams {
  styleid: string;
}

/** Opens a detail with the period of its list. */
export const withPeriodOf = ({ prodate1 = '', prodate2 = '' }: Record<string, unknown>): ReportParams => ({
  defaultFilterParams: { prodate: { start: String(prodate1), end: String(prodate2) } },
});
