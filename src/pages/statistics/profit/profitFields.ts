import type { ProfitFigures, ProfitRow } from '@client/contract/profits';
import type { ReportEntry } from '@/components/report/ReportDefinition';
import { cost, quantity, type ReportField, salesMoney, textOf } from '@/components/report/reportFields';

const ratio = (title: string): ReportField => ({ ...cost(title), isMoney: false, width: 110 });

/** What a group of sales has earned. */
export const profitFields: Record<keyof ProfitFigures, ReportField> = {
  profitval: cost('_statistics.profit'),
  costProfitRatio: ratio('_statistics.costProfitRatio'),
  saleProfitRatio: ratio('_statistics.saleProfitRatio'),
  num: quantity('realSaleNum'),
  total: salesMoney('realSaleSum'),
  costsum: cost('costFee'),
};

const inPercent = (field: 'costProfitRatio' | 'saleProfitRatio'): ReportEntry<ProfitRow> => ({
  field,
  title: () => `${textOf(profitFields[field].title)}(%)`,
});

export const profitColumns: readonly ReportEntry<ProfitRow>[] = [
  'profitval',
  inPercent('costProfitRatio'),
  inPercent('saleProfitRatio'),
  'num',
  'total',
  'costsum',
];
