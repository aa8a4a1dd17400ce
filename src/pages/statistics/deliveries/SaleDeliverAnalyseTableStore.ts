/*
 * Defines the report of sold, delivered and still owed goods, with its filters, sorting and
 * groupings. The filters travel to the service in jsonParam, and the modes come from owedModes.
 * Some filters are remembered under keys that this store builds, and the user's permissions decide
 * whether the totals at the bottom are shown.
 */
import { container, injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { OwedRecord } from '@client/contract/deliveryAnalysis';
import { permissionMap } from '@client/contract/permissions';
import { choiceRow, inputRow, option, shopRow, todayRow } from '@/components/list-filter/rowMakers';
import { ReportStore } from '@/components/report/ReportStore';
import { reportScreen } from '@/components/report/reportScreen';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { term } from '@/core/params/term';
import { owedModes } from './owedModes';
import { owedFields, styleHead } from './owedRows';

const { t } = i18n;

const onlyRow = (key: string, title: string) =>
  choiceRow(key, title, option(t('all'), '', true), option(t('Yes'), '1'));

/**
 * A function, so the business settings are read when the filters are built and not when the module
 * loads. The provider filter is there only if isSensitiveProvide allows it.
 */
const filters = () => [
  todayRow(),
  shopRow('shopid'),
  inputRow('stylename', term.byGoodsName),
  inputRow('dwname', t('customer')),
  ...(container.resolve(BizParamsStore).isSensitiveProvide()
    ? [inputRow('providerName', t('provider'))]
    : []),
  onlyRow('hasRestSumOnly', t('_deliver.stillOwed')),
  onlyRow('onlyOutOfStock', t('outOfStock')),
];

/** What was sold, delivered and is still owed, by style, customer, provider, or colour and size. */
@injectable()
export class SaleDeliverAnalyseTableStore extends ReportStore<OwedRecord> {
  constructor(api: SaleFlowApi, permissionSvc: PermissionSvc) {
    super({
      title: '_table.saleDeliverAnalyse',
      request: api.fetchSaleDeliverAnalyseListByCode,
      filtersIn: 'jsonParam',
      filters,
      head: styleHead,
      fields: owedFields,
      sort: ['totalNum', 'restNum', 'deliverNum'],
      row: [],
      figure: 'restNum',
      sums: ['restNum'],
      modes: Object.values(owedModes(api)),
      remembers: {
        page: 'SaleDeliverAnalyseTableStore',
        filters: ['hasRestSumOnly', 'prodate1', 'prodate2', 'onlyOutOfStock'],
      },
    });
    // Without this permission the list still opens, but its bottom totals are hidden.
    this.bottomDataHidden = !permissionSvc.hasPermission(permissionMap.sendGoods.oweBillAnalysis.sum.id);
  }

  localKeyForFilterKey(key: string): string {
    // Both ends of the period share one key: in a given tab, prodate1 and prodate2 both end in
    // -prodate. The tab mode is part of the key, so each tab remembers its own values. An empty
    // key is returned as it is, without a prefix.
    return key && `${this.pageKey}-${this.tabMode}-${key.replace(/^(prodate)[12]$/, '$1')}`;
  }
}

export const SaleDeliverTableScreen = reportScreen(SaleDeliverAnalyseTableStore);
