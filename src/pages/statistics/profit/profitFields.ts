import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { punctuate } from '@client/base/i18n/punctuate';
import { numberUtil } from '@client/base/math/numberUtil';
import type { ProfitFigures, ProfitRow } from '@client/contract/profits';
import type { ReportEntry } from '@/components/report/ReportDefinition';
import { cost, quantity, type ReportField, salesMoney, textOf } from '@/components/report/reportFields';

const ratio = (title: TextKey): ReportField => {
  const field = cost(title);
  const show: ReportField['show'] = (value) => {
    const shown = field.show(value);
    return numberUtil.isNumber(shown) ? Number(shown).toFixed(1) : shown;
  };
  return { ...field, show, isMoney: false, width: 110 };
};

/** What a group of sales has earned. */
export const profitFields: Record<keyof ProfitFigures, ReportField> = {
  // Room for the title and its sort arrow.
  profitval: { ...cost('_statistics.profit'), width: 96 },
  costProfitRatio: ratio('_statistics.costProfitRatio'),
  saleProfitRatio: ratio('_statistics.saleProfitRatio'),
  num: quantity('realSaleNum'),
  total: salesMoney('realSaleSum'),
  costsum: cost('costFee'),
};

const inPercent = (field: 'costProfitRatio' | 'saleProfitRatio'): ReportEntry<ProfitRow> => ({
  field,
  title: () => punctuate`${textOf(profitFields[field].title)}（%）`,
});

export const profitColumns: readonly ReportEntry<ProfitRow>[] = [
  'profitval',
  inPercent('costProfitRatio'),
  inPercent('saleProfitRatio'),
  'num',
  'total',
  'costsum',
];
