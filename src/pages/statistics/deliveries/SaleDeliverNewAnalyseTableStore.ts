/*
 * Lists what was delivered, grouped by style or by customer, with a total of pieces and money.
 * Each grouping has its own request, and pressing a row opens the details list with the filters
 * that are set here. The query and those filters share the lower-case names `shopid`, `stylename`
 * and `dwname`, which `detailsParams` reads, so renaming one here would silently drop it from the
 * details. Exports reuse the same parameters with a few changes.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { type DeliveredRecord, DeliveryTarget } from '@client/contract/deliveryAnalysis';
import { permissionMap } from '@client/contract/permissions';
import { inputRow, shopRow, todayRow } from '@/components/list-filter/rowMakers';
import { pdfAndExcel } from '@/components/page-tableview/ExportMenu';
import type { ListQuestion } from '@/components/page-tableview/PageTableBaseStore';
import type { ReportMode } from '@/components/report/ReportDefinition';
import { ReportStore } from '@/components/report/ReportStore';
import { name } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { term } from '@/core/params/term';
import { deliveredFields, deliveredStyleHead, deliveredSums, withSecondPeriod } from './deliveredRows';
import { detailsParams } from './detailsParams';
import { SortItemOptions } from './owedModes';

const { t } = i18n;

/**
 * The filters that hold free text; shop and dates are exported as they are.
 */
const ENCODED = ['stylename', 'dwname', 'providerName'];

/** The export has the templates of owed goods. Search texts are encoded. */
const exportsTo = (target: string): Pick<ReportMode<DeliveredRecord>, 'exports' | 'exportParams'> => ({
  exports: pdfAndExcel(target),
  // The sort order is dropped. Texts that are set replace their plain values: "A & B" becomes
  // "A%20%26%20B", while a missing one is not added. `isDelivered` and `target` come last, so no
  // filter can override them.
  exportParams: ({ sortField: _, sortfieldOrder: __, ...params }) => ({
    ...params,
    ...Object.fromEntries(
      ENCODED.filter((name) => params[name]).map((name) => [name, encodeURIComponent(String(params[name]))]),
    ),
    ...{ isDelivered: 1, target },
  }),
});

const modesOf = (api: SaleFlowApi): ReportMode<DeliveredRecord>[] => [
  {
    key: SortItemOptions.byStyleCode,
    title: () => t('by', { name: term.byGoodsName }),
    request: api.fetchSaleDeliverNewAnalysisByStyle,
    head: deliveredStyleHead,
    // Rows are told apart by id, as names and codes are only for display.
    keyOf: ({ styleId }) => styleId,
    // The row's code becomes the title of the details. `tabHidden: false` overrides the `true`
    // that `detailsParams` sets first, because a style can be viewed both by colour and size and
    // by day.
    opens: ({ styleId, styleCode: title }, filter) => ({
      screen: 'SaleDeliverNewAnalyseDetailsList',
      payLoad: detailsParams(filter, { title, styleId, tabHidden: false }),
    }),
    ...exportsTo(DeliveryTarget.byStyle),
  },
  {
    key: SortItemOptions.byCustomer,
    title: () => t('by', { name: t('customer') }),
    request: api.fetchSaleDeliverNewAnalysisByCustomer,
    head: name('dwName'),
    keyOf: ({ dwId }) => dwId,
    // `tabHidden` stays `true` here: with a `dwId`, the details offer only the grouping by day, so
    // there is nothing to switch between.
    opens: ({ dwId, dwName: title }, filter) => ({
      screen: 'SaleDeliverNewAnalyseDetailsList',
      payLoad: detailsParams(filter, { title, dwId }),
    }),
    ...exportsTo(DeliveryTarget.byCustomer),
  },
];

/** What was delivered, by style or by customer. */
@injectable()
export class SaleDeliverNewAnalyseTableStore extends ReportStore<DeliveredRecord> {
  constructor(api: SaleFlowApi, permissionSvc: PermissionSvc) {
    super({
      title: '_table.saleDeliverNewAnalyse',
      request: api.fetchSaleDeliverNewAnalysisByStyle,
      filtersIn: 'jsonParam',
      filters: () => [
        todayRow(),
        shopRow('shopid'),
        inputRow('stylename', term.byGoodsName),
        inputRow('dwname', t('customer')),
      ],
      head: deliveredStyleHead,
      fields: deliveredFields,
      sort: ['deliverNum', 'deliverMoney'],
      row: ['deliverNum', 'deliverMoney'],
      figure: 'deliverNum',
      sums: deliveredSums,
      modes: modesOf(api),
    });
    // Set after `super`, since `this` can't be used before it. Without the permission the totals
    // are hidden, while the rows stay.
    this.bottomDataHidden = !permissionSvc.hasPermission(permissionMap.sendGoods.sendBillAnalysis.sum.id);
  }

  /**
   * The base class puts the parameters together first, so that the period is already in them when
   * it is copied to its second names.
   */
  protected paramsOf(question: ListQuestion): Record<string, unknown> {
    return withSecondPeriod(super.paramsOf(question));
  }
}

export const SaleDeliverNewAnalyseTableScreen = reportScreen(SaleDeliverNewAnalyseTableStore);
