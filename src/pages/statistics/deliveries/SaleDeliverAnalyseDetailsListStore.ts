/*
 * Lists the goods behind a row of a delivery analysis, grouped by style, by colour and size, or by
 * customer. The route's parameters serve twice: they go to the service as filters, and they decide
 * which groupings are offered. Each grouping has its own request and row key. Opening a row loads
 * its lines through a request that another grouping uses for its rows, narrowed to the id of that
 * row.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { OwedRecord } from '@client/contract/deliveryAnalysis';
import type { ReportMode } from '@/components/report/ReportDefinition';
import { ReportStore } from '@/components/report/ReportStore';
import { name } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { term } from '@/core/params/term';
import { type DeliveryDetailsParams, DetailSortItemOptions } from './DeliveryDetailsParams';
import { colorName, linesOf, owedFields, sizeName, styleHead } from './owedRows';

const { t } = i18n;
const { byStyle, byStyleCode, byCustomer } = DetailSortItemOptions;
/**
 * Grouping by style is left out, so it appears only if the route names it in sortItemKeys.
 */
const DEFAULT_MODES = [byStyleCode, byCustomer];
/**
 * Also fills the cells of the opened lines, so the order must fit their heads: saleNum,
 * hasDeliverNum, owedGoodsPrefix.
 */
const FIGURES = ['totalNum', 'deliverNum', 'restNum'] as const;
const GOODS_FIGURES = ['invNum', 'totalNum', 'deliverNum', 'puredNum', 'restNum'] as const;

const isOffered = (mode: string) => (route: Record<string, unknown>) => {
  // The default applies only when the route has no sortItemKeys; an empty list offers no grouping.
  // A hidden tab bar overrides the list: byStyleCode alone remains, even if the list names only
  // byCustomer.
  const { tabHidden, sortItemKeys = DEFAULT_MODES } = route as Partial<DeliveryDetailsParams>;
  return tabHidden ? mode === byStyleCode : sortItemKeys.some((key) => key === mode);
};

function modesOf(api: SaleFlowApi): ReportMode<OwedRecord>[] {
  /** All lines behind a row, in one response. */
  const everything = (query: object, subject: object) => ({
    ...{ pageNo: 1, pageSize: 99_999, search_sum: 0 as const, doc_sign: 1 as const },
    jsonParam: { ...query, ...subject },
  });
  const colorSizeHeads = [colorName, sizeName];
  const modes: ReportMode<OwedRecord>[] = [
    {
      key: byStyle,
      // A function, so the text is put together when the title is asked for and not when the modes
      // are built.
      title: () => t('by', { name: term.byGoodsName }),
      request: api.fetchSaleDeliverAnalyseListByCode,
      head: styleHead,
      keyOf: ({ styleId }) => styleId,
      row: GOODS_FIGURES,
      lines: {
        heads: [...colorSizeHeads, 'owedGoodsPrefix', 'deliveryAnalysisStock', 'saleNum', 'hasDeliverNum'],
        async load({ styleId }, query) {
          const request = everything({ styleId, ...query }, {});
          const { data } = await api.fetchSaleDeliverAnalyseListByCodeDetails(request);
          // The fields follow the heads above by position: restNum stands under owedGoodsPrefix
          // and invNum under deliveryAnalysisStock.
          return linesOf(data?.rows, 'color', 'size', 'restNum', 'invNum', 'totalNum', 'deliverNum');
        },
      },
    },
    {
      key: byStyleCode,
      title: '_stock.bySku',
      request: api.fetchSaleDeliverAnalyseListByCodeDetails,
      head: styleHead,
      keyOf: ({ matId }) => matId,
      row: ['color', 'size', ...GOODS_FIGURES],
      lines: {
        heads: ['customer', 'saleNum', 'hasDeliverNum', 'owedGoodsPrefix'],
        async load({ matId }, query) {
          const { data } = await api.fetchSaleDeliverAnalyseDetailsListByCustomer(
            everything(query, { matId }),
          );
          return linesOf(data?.rows, 'dwName', ...FIGURES);
        },
      },
    },
    {
      key: byCustomer,
      title: () => t('by', { name: t('customer') }),
      request: api.fetchSaleDeliverAnalyseDetailsListByCustomer,
      head: name('dwName'),
      keyOf: ({ dwId }) => dwId,
      row: FIGURES,
      lines: {
        heads: [...colorSizeHeads, 'saleNum', 'hasDeliverNum', 'owedGoodsPrefix'],
        async load({ dwId }, query) {
          // The row's dwId is spread after the filters, so it replaces a dwId that came with the
          // route.
          const { data } = await api.fetchSaleDeliverAnalyseListByCodeDetails(everything(query, { dwId }));
          return linesOf(data?.rows, 'color', 'size', ...FIGURES);
        },
      },
    },
  ];
  // Ties each mode to the route check by its own key, so a new mode needs no check of its own.
  return modes.map((mode) => ({ ...mode, isOffered: isOffered(mode.key) }));
}

/** The goods behind a row of an analysis of owed goods. */
@injectable()
export class SaleDeliverAnalyseDetailsListStore extends ReportStore<OwedRecord> {
  constructor(api: SaleFlowApi) {
    super({
      title: 'oweAnalyseDetail',
      request: api.fetchSaleDeliverAnalyseListByCodeDetails,
      filtersIn: 'jsonParam',
      // Intended: the service also gets what concerns only the page.
      params: ({ title: _, ...route }) => route,
      hasModesInSortBar: true,
      head: styleHead,
      fields: owedFields,
      sort: [],
      row: [],
      figure: 'restNum',
      sums: ['restNum'],
      opens: 'lines',
      modes: modesOf(api),
    });
  }
}

export const SaleDeliverAnalyseDetailsListScreen = reportScreen(SaleDeliverAnalyseDetailsListStore, {
  isSplit: false,
});
