import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import type { SaleReturnFigures } from '@client/contract/saleSums';
import type { ReportView } from '@/components/report/ReportDefinition';
import { quantity, type ReportText, rate, salesMoney } from '@/components/report/reportFields';

const { t } = i18n;

type Figures = Pick<ReportView<SaleReturnFigures>, 'fields' | 'sort' | 'row' | 'figure' | 'sums'>;

const rateOf = (name: TextKey) => () => `${t('_statistics.backGoodsRate')}(${t(name)})`;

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
  sort: [
    'saleNum',
    'saleSum',
    'backNum',
    'backSum',
    { field: 'backRate', title: rateOf('num') },
    { field: 'backRate2', title: rateOf('money') },
  ],
  row: ['saleNum', 'saleSum', 'backNum', 'backSum', 'backRate', 'backRate2'],
  figure: 'backNum',
  sums: ['saleNum', 'saleSum', 'backNum', 'backSum'],
});
