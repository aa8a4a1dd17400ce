/*
 * Defines the views behind the sales analysis: the goods of a pressed row by style, provider,
 * class or brand, or one style by colour and size and by buyer. The type in the route parameters
 * decides which of these groups is offered. Pressing a style opens the same page again with type
 * 'byStyleCode', which switches to the second group. modeOf gives each view its key and builds its
 * request from the route, the view's own parameters and that key.
 */
import { container, injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { isIdSet } from '@client/base/util/isIdSet';
import {
  type CustomerPurchase,
  DetailSortItemOptions,
  orderedSkus,
  type SaleDetailRow,
  SaleSumTarget,
  type StyleSalesRow,
} from '@client/contract/saleSums';
import type { Id } from '@client/contract/session';
import { override } from 'mobx';
import { pdfAndExcel } from '@/components/page-tableview/ExportMenu';
import { fullMode, mixedModes } from '@/components/report/mixedModes';
import type { ReportView } from '@/components/report/ReportDefinition';
import { ReportStore } from '@/components/report/ReportStore';
import { quantity, type ReportText, salesMoney, textOf } from '@/components/report/reportFields';
import { goods, name } from '@/components/report/reportHeads';
import { SaleSumApi } from '@/core/api/SaleSumApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { term } from '@/core/params/term';
import { purchasesByDate } from './purchasesByDate';
import { type SaleDetailsParams, SortItemOptions } from './SaleAnalysisParams';
import { saleDetailsLink, styleSalesLink } from './saleDetailsLink';

const { t } = i18n;
/**
 * These keys serve twice, as the key of a mode and as the charttype sent with its request.
 */
const { byStyleCode, byProvider, byClass, byBrand, byStyleCodeDetail, byCustomerBuy } = DetailSortItemOptions;

/**
 * Tells the two uses of the page apart. Without a type it is false, so the page shows goods.
 */
const isOfStyle = ({ type }: SaleDetailsParams) => type === 'byStyleCode';

/** What the page keeps for itself. All else that it was opened with goes to the service. */
const filtersOf = ({ type, title, goodsHeader, ...filters }: SaleDetailsParams) => filters;

/**
 * Gives the order of the figures in a row and of the totals.
 */
const FIGURES = ['salenum', 'salesum', 'backnum', 'backsum', 'totalnum', 'totalsum'] as const;

/** Sales by style, provider, class or brand. */
const groupedSales = (api: SaleSumApi): ReportView<SaleDetailRow> => ({
  request: api.fetchSaleAnalysisDetail,
  head: name('name'),
  fields: {
    salenum: quantity('saleNum'),
    salesum: salesMoney('saleSum'),
    backnum: quantity('backNum'),
    backsum: salesMoney('backSum'),
    totalnum: quantity('realSaleNum'),
    totalsum: salesMoney('realSaleSum'),
  },
  sort: [],
  row: FIGURES,
  sums: FIGURES,
  exports: pdfAndExcel(SaleSumTarget.details),
});

/**
 * Shared, because the row and the header of the page that it opens must describe the style alike.
 */
const head = goods<SaleDetailRow>('code', 'name', 'fileid');

/**
 * Takes all of the grouped sales and changes only the head and what a press does.
 */
const salesOfStyles = (api: SaleSumApi): ReportView<SaleDetailRow> => ({
  ...groupedSales(api),
  head,
  // Opens the details of one style within the current filters. type 'byStyleCode' makes isOfStyle
  // true on the page that opens, and goodsHeader gives it the style to show on top.
  opens: (style, filter) =>
    saleDetailsLink(filter, {
      type: 'byStyleCode',
      styleid: style.id,
      goodsHeader: { ...head(style), originData: style },
    }),
  // The title has a link of its own, which needs only the id and leaves the filters behind.
  titleOpens: ({ id }) => styleSalesLink(id),
});

/** One style's sales by colour and size, which the page shows as a table. */
const salesOfSkus = (api: SaleSumApi): ReportView<StyleSalesRow> => ({
  request: api.fetchSaleAnalysisDetailByStyle,
  // These parameters are added to the route's filters by modeOf and do not replace them.
  params: () => orderedSkus,
  head: name('mat_color'),
  fields: {
    salenum: quantity('saleNum'),
    backnum: quantity('backNum'),
    num: quantity('realSaleNum'),
    mat_money: salesMoney('realSaleSum'),
    backsum: salesMoney('backSum'),
    invnum: quantity('saleAnalysisStock'),
  },
  sort: [],
  row: [],
  sums: ['salenum', 'backnum', 'num', 'mat_money', 'backsum', 'invnum'],
  exports: pdfAndExcel(SaleSumTarget.colorAndSize),
});

/** The customers who bought one style, the largest quantity first. A press lists their purchases. */
const buyers = (api: SaleSumApi): ReportView<CustomerPurchase> => ({
  request: api.fetchSaleAnalysisDetailByCustomerBuy,
  // The order is fixed in the request, as this view offers no sort choices.
  params: () => ({ sortField: 'salenum', sortfieldOrder: 1 }),
  head: name('dwname'),
  // Rows are told apart by the customer, since each stands for one buyer of the style.
  keyOf: ({ clientid }) => clientid,
  fields: { salenum: quantity('takeTotal') },
  sort: [],
  row: ['salenum'],
  sums: ['salenum'],
  opens: 'lines',
  lines: {
    heads: [
      'date',
      () => container.resolve(BizParamsStore).getColorName(),
      () => container.resolve(BizParamsStore).getSizeName(),
      'num',
    ],
    // The filters received are those built by modeOf, so the mode key and the order of the buyers
    // list are taken out again. What remains, such as the style and the period, still limits the
    // lines.
    async load({ clientid }, { charttype: _, sortField: __, sortfieldOrder: ___, ...filters }) {
      // Without a customer, the request would list the purchases of all.
      if (!isIdSet(clientid)) return [];
      // Order matters in this object. deliverId and shopid come before the spread, so filters that
      // already bear these names win. clientid comes after it, so the pressed customer replaces
      // one from the filters. A missing dataList counts as empty.
      const { dataList = [] } = await api.fetchSaleSumByStyleCodeData({
        // This operation has other names for them.
        deliverId: filters['deliver'] as Id | undefined,
        shopid: filters['shopId'] as Id | undefined,
        ...filters,
        clientid,
        pagesize: 0,
        groupByDate: 1,
      });
      // Turns the flat rows of the answer into the lines shown under the customer.
      return purchasesByDate(dataList);
    },
  },
  exports: pdfAndExcel(SaleSumTarget.buyers),
});

/**
 * Makes a mode out of a view. Row is generic so that views with different row types can stand side
 * by side in one store.
 */
const modeOf = <Row extends object>(
  key: DetailSortItemOptions,
  title: ReportText,
  view: ReportView<Row>,
  isOffered: (route: SaleDetailsParams) => boolean,
) =>
  fullMode({
    ...view,
    key,
    title,
    isOffered,
    // Later parts win. For the buyers of style '7' the result is { styleid: '7', sortField:
    // 'salenum', sortfieldOrder: 1 } with charttype set to the key of the mode. The key comes
    // last, so a charttype in the route cannot change which view is requested.
    params: (route) => ({ ...filtersOf(route), ...view.params?.(route), charttype: key }),
  });

/**
 * Returns a function, so both the word and the phrase around it are looked up when the title is
 * shown.
 */
const by = (what: ReportText) => () => t('by', { name: textOf(what) });

/** The goods behind a row of the sales analysis, or the sales of one style. */
@injectable()
export class SaleAnalyseDetailsListStore extends ReportStore<object> {
  constructor(api: SaleSumApi) {
    // Read once for the life of the store, unlike the titles, which are worked out at each call.
    const seesProviders = container.resolve(BizParamsStore).isSensitiveProvide();
    // The exact opposite of isOfStyle, so a view for goods and a view for one style are never
    // offered together.
    const isOfGoods = (route: SaleDetailsParams) => !isOfStyle(route);
    const goodsWord = () => term.byGoodsName;
    // The list by provider has two more conditions: the user may see providers, and the page was
    // not opened from a provider's row, where grouping by provider would give just that one.
    const views = mixedModes(
      modeOf(byStyleCode, by(goodsWord), salesOfStyles(api), isOfGoods),
      modeOf(
        byProvider,
        by('provider'),
        groupedSales(api),
        (route) => isOfGoods(route) && seesProviders && route.type !== SortItemOptions.byProvider,
      ),
      modeOf(byClass, by('class'), groupedSales(api), isOfGoods),
      modeOf(byBrand, by('brand'), groupedSales(api), isOfGoods),
      modeOf(
        byStyleCodeDetail,
        () => t('someOneClear', { name: term.byGoodsName }),
        salesOfSkus(api),
        isOfStyle,
      ),
      modeOf(byCustomerBuy, 'goodsBycust', buyers(api), isOfStyle),
    );
    super({
      // A function for the same reason as the mode titles.
      title: () => t('someOneClear', { name: t('_table.saleAnalysisForm') }),
      hasModesInSortBar: true,
      isClassic: true,
      ...views,
    });
  }

  /**
   * Both fields are set at each opening, so nothing stays from the one before: without a
   * goodsHeader the header is cleared. For one style the top style code is hidden.
   */
  @override setRouteParam(params: SaleDetailsParams = {}): void {
    super.setRouteParam(params);
    this.topStyleCodeHidden = isOfStyle(params);
    this.goodsHeader = params.goodsHeader;
  }
}
