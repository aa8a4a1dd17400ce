/*
 * Lists the deliveries behind one row of the delivery analysis, either by colour and size or by
 * day. The route's parameters become the query of whichever mode is chosen. A day unfolds into
 * lines, which a second request fetches with the same query narrowed to that day. The class itself
 * only hands this declaration to `ReportStore`, and the screen is made from the class.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { DeliveredRecord } from '@client/contract/deliveryAnalysis';
import type { ReportMode } from '@/components/report/ReportDefinition';
import { ReportStore } from '@/components/report/ReportStore';
import { name } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { term } from '@/core/params/term';
import { deliveredFields, deliveredStyleHead, deliveredSums, withSecondPeriod } from './deliveredRows';
import { colorName, sizeName } from './owedRows';

const { t } = i18n;

const modesOf = (api: SaleFlowApi, bizParamsStore: BizParamsStore): ReportMode<DeliveredRecord>[] => [
  {
    key: 'bySku',
    title: '_stock.bySku',
    // A customer's deliveries are shown day by day.
    isOffered: ({ dwId }) => !dwId,
    request: api.fetchSaleDeliverNewAnalysisBySku,
    head: deliveredStyleHead,
    keyOf: 'content',
    row: ['colorName', 'sizeName', 'deliverNum', 'deliverMoney'],
  },
  {
    key: 'byDay',
    // Translated when called, not when the list of modes is built.
    title: () => t('by', { name: t('date') }),
    request: api.fetchSaleDeliverNewAnalysisByDay,
    head: name('proDate'),
    keyOf: ({ proDate }) => proDate,
    row: ['deliverNum', 'deliverMoney'],
    opens: 'lines',
    lines: {
      heads: [() => term.styleNumName, colorName, sizeName, 'sendNum', 'sendSum'],
      // The day of the row is spread after the query, so it replaces the query's own period. A row
      // of 2026-01-05 asks for 2026-01-05 to 2026-01-05, and `withSecondPeriod` then overwrites
      // the second pair of names too, which would otherwise still hold the whole period.
      async load({ proDate }, query) {
        const { data } = await api.fetchSaleDeliverNewAnalysisBySku({
          pageSize: 0,
          jsonParam: withSecondPeriod({ ...query, prodate1: proDate, prodate2: proDate }),
        });
        // The cells follow the order of `heads`. They bypass the report's fields, so the amount
        // must go through `moneyText` here, or it would be readable for users who may not see
        // amounts. An answer without rows gives no lines.
        return (data?.rows ?? []).map((row) => [
          { key: 'styleCode', value: row.styleCode },
          { key: 'colorName', value: row.colorName },
          { key: 'sizeName', value: row.sizeName },
          { key: 'deliverNum', value: row.deliverNum },
          {
            key: 'deliverMoney',
            value: bizParamsStore.moneyText(deliveredFields.deliverMoney!.show(row.deliverMoney)),
          },
        ]);
      },
    },
  },
];

/** The deliveries behind a row of their analysis: by colour and size, and by day. */
@injectable()
export class SaleDeliverNewAnalyseDetailsListStore extends ReportStore<DeliveredRecord> {
  constructor(api: SaleFlowApi, bizParamsStore: BizParamsStore) {
    super({
      title: '_table.deliverDetails',
      request: api.fetchSaleDeliverNewAnalysisBySku,
      filtersIn: 'jsonParam',
      // The title is taken out, and the rest of the route is the query.
      params: ({ title: _, ...route }) => withSecondPeriod(route),
      hasModesInSortBar: true,
      head: deliveredStyleHead,
      fields: deliveredFields,
      sort: [],
      row: [],
      figure: 'deliverNum',
      sums: deliveredSums,
      modes: modesOf(api, bizParamsStore),
    });
  }
}

export const SaleDeliverNewAnalyseDetailsListScreen = reportScreen(SaleDeliverNewAnalyseDetailsListStore, {
  isSplit: false,
});
