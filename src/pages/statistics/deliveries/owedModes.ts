/*
 * Defines the four groupings of owed goods: what each one requests, shows, opens and exports. The
 * stores of owed goods take these modes from `owedModes` and may override parts of them. Pressing
 * a row either opens the details list, with the filters passed through `detailsParams`, or unfolds
 * lines that are fetched on demand. The keys are also the tab modes that stores compare with.
 */
import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { isIdSet } from '@client/base/util/isIdSet';
import { DeliveryTarget, type OwedRecord } from '@client/contract/deliveryAnalysis';
import { pdfAndExcel } from '@/components/page-tableview/ExportMenu';
import type { ReportMode } from '@/components/report/ReportDefinition';
import { name } from '@/components/report/reportHeads';
import type { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { term } from '@/core/params/term';
import { DetailSortItemOptions } from './DeliveryDetailsParams';
import { detailsParams } from './detailsParams';
import { linesOf, styleHead } from './owedRows';

const { t } = i18n;

/** What an analysis of owed goods is grouped by. */
export enum SortItemOptions {
  byStyleCode = 'byStyleCode',
  byCustomer = 'byCustomer',
  /**
   * The value is spelled like the name. Tab modes are set and compared by this text, so a change
   * must reach every place that writes it out.
   */
  byProvder = 'byProvder',
  byStyleCodeDetails = 'byStyleCodeDetails',
}

/** The export reads some filters under other names, and the customer's name encoded. */
const exportParams = (target: string) => (params: Record<string, unknown>) => {
  // The sort order is dropped, and the five filters are taken out and put back only if they are
  // set. A `shopid` of "1" goes out as both `shopid` and `shopId`, and a `dwname` of "A & B" as
  // "A%20%26%20B". The target comes last and can't be overridden.
  const { sortField: _, sortfieldOrder: __, stylename, dwname, providerName, shopid, ...others } = params;
  return {
    ...others,
    ...(Boolean(stylename) && { stylename, styleName: stylename }),
    ...(Boolean(dwname) && { dwname: encodeURIComponent(String(dwname)) }),
    ...(Boolean(providerName) && { providerName, providername: providerName }),
    ...(Boolean(shopid) && { shopid, shopId: shopid }),
    target,
  };
};

/**
 * The order matters: it is the order of the columns and also of the cells in the unfolded lines.
 */
const FIGURES = ['totalNum', 'deliverNum', 'restNum'] as const;

/**
 * Narrows the key, so that a mode can't be declared with a key outside the enum.
 */
type OwedMode = ReportMode<OwedRecord> & { key: SortItemOptions };

/** The groupings of owed goods, each with its rows and the pages that a press opens. */
export function owedModes(api: SaleFlowApi): Record<SortItemOptions, OwedMode> {
  // The return type requires a mode for each option, so a new option doesn't compile until it has
  // one here.
  return {
    [SortItemOptions.byStyleCode]: {
      key: SortItemOptions.byStyleCode,
      title: () => t('by', { name: term.byGoodsName }),
      request: api.fetchSaleDeliverAnalyseListByCode,
      head: styleHead,
      keyOf: ({ styleId }) => styleId,
      row: ['invNum', ...FIGURES],
      // `tabHidden: false` overrides the default of `detailsParams` and keeps the tabs of the
      // details visible.
      opens: ({ styleId, styleCode: title }, filter) => ({
        screen: 'SaleDeliverAnalyseDetailsList',
        payLoad: detailsParams(filter, { title, styleId, tabHidden: false }),
      }),
      // The title has its own link, to the goods, apart from the one of the row.
      titleOpens: ({ styleId: id }) => ({ screen: 'GoodsDetails', payLoad: { id } }),
      exports: pdfAndExcel(DeliveryTarget.byStyle),
      exportParams: exportParams(DeliveryTarget.byStyle),
    },
    [SortItemOptions.byCustomer]: {
      key: SortItemOptions.byCustomer,
      title: () => t('by', { name: t('customer') }),
      request: api.fetchSaleDeliverAnalyseListByCustomer,
      params: () => ({ showDwxxBalance: 1 }),
      head: name('dwName'),
      keyOf: ({ dwId }) => dwId,
      row: FIGURES,
      opens: ({ dwId, dwName: title }, filter) => ({
        screen: 'SaleDeliverAnalyseDetailsList',
        payLoad: detailsParams(filter, { title, dwId }),
      }),
      // A row whose customer has no id that is set gets no link from its title.
      titleOpens: ({ dwId: id }) =>
        isIdSet(id) ? { screen: 'CustomerInfoNew2', payLoad: { id } } : undefined,
      exports: pdfAndExcel(DeliveryTarget.byCustomer),
      exportParams: exportParams(DeliveryTarget.byCustomer),
    },
    [SortItemOptions.byProvder]: {
      key: SortItemOptions.byProvder,
      title: () => t('by', { name: t('provider') }),
      // Looked up when it is called, so the tab follows the user's current right to see providers
      // and not the one at the time of building.
      isOffered: () => container.resolve(BizParamsStore).isSensitiveProvide(),
      request: api.fetchSaleDeliverAnalyseListByProvider,
      head: name('providerName'),
      keyOf: ({ providerId }) => providerId,
      row: FIGURES,
      // The keys give the details their tabs in this order, and the first one, by style, is
      // selected at the start.
      opens: ({ providerId, providerName: title }, filter) => ({
        screen: 'SaleDeliverAnalyseDetailsList',
        payLoad: detailsParams(filter, {
          ...{ title, providerId, tabHidden: false },
          sortItemKeys: [DetailSortItemOptions.byStyle, DetailSortItemOptions.byStyleCode],
        }),
      }),
      titleOpens: ({ providerId: id }) =>
        isIdSet(id) ? { screen: 'ProviderInfo', payLoad: { id } } : undefined,
      exports: pdfAndExcel(DeliveryTarget.byProvider),
      exportParams: exportParams(DeliveryTarget.byProvider),
    },
    [SortItemOptions.byStyleCodeDetails]: {
      key: SortItemOptions.byStyleCodeDetails,
      title: '_stock.bySku',
      request: api.fetchSaleDeliverAnalyseListByCodeDetails,
      head: styleHead,
      // A style appears in several rows here, one per colour and size, so `styleId` would not be
      // unique.
      keyOf: ({ matId }) => matId,
      row: ['color', 'size', 'invNum', 'totalNum', 'deliverNum', 'puredNum', 'restNum'],
      opens: 'lines',
      titleOpens: ({ styleId: id }) => ({ screen: 'GoodsDetails', payLoad: { id } }),
      lines: {
        heads: ['customer', 'saleNum', 'hasDeliverNum', 'owedGoodsPrefix'],
        // Intended: the first page of customers, whatever the filters are.
        async load({ matId }) {
          // Sends the `matId` of the row and nothing of the list's query. At most 20 customers
          // come back, so with more than that the lines add up to less than the row.
          const { data } = await api.fetchSaleDeliverAnalyseDetailsListByCustomer({
            ...{ pageNo: 1, pageSize: 20, search_sum: 1, doc_sign: 1 },
            jsonParam: { matId },
          });
          // The cells must stay in the order of `heads`: customer, then sold, delivered and owed.
          // Missing rows give no lines.
          return linesOf(data?.rows, 'dwName', ...FIGURES);
        },
      },
      exports: pdfAndExcel(DeliveryTarget.bySku),
      exportParams: exportParams(DeliveryTarget.bySku),
    },
  };
}
