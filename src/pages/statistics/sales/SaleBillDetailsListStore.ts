/*
 * Defines the page that lists single lines of sales bills. The inherited store loads, searches and
 * sorts them, while the fields, details and exports come from definitions kept with the sales
 * flow. The search text is sent as stylename, and a press on a row opens the details of the line.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { BillLineRow } from '@client/contract/bills';
import {
  classRow,
  clerkRow,
  customerRow,
  providerRow,
  shopRow,
  styleRow,
  todayRow,
} from '@/components/list-filter/rowMakers';
import { ReportStore } from '@/components/report/ReportStore';
import { goods } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { saleLineExports } from '@/pages/sale-flow/saleLineExports';
import { SALE_LINE_DETAILS, saleLineFields } from '@/pages/sale-flow/saleLineFields';

const { t } = i18n;

/** The lines of sales bills. */
@injectable()
export class SaleBillDetailsListStore extends ReportStore<BillLineRow> {
  /**
   * The company's parameters go into both the fields and the exports. The order of the fields in
   * row is the order in which a row shows its figures.
   */
  constructor(api: SaleFlowApi, bizParamsStore: BizParamsStore) {
    super({
      // Translated when it is shown, not when the store is constructed.
      title: () => t('someOneClear', { name: t('sale') }),
      request: api.fetchSaleBillDetailsList,
      search: 'stylename',
      // The keys are the names that the request uses. The first row limits a fresh list to today,
      // sent as prodate1 and prodate2.
      filters: () => [
        todayRow(),
        styleRow('styleid'),
        shopRow('shopid'),
        clerkRow('deliver'),
        customerRow('dwid'),
        providerRow('styledwid'),
        classRow('styleclassid'),
      ],
      head: goods('mat_code', 'mat_name', 'fileid'),
      fields: saleLineFields(bizParamsStore),
      sort: ['billno', 'prodate', 'mat_code', 'num', 'mat_money'],
      row: ['mat_color', 'mat_size', 'billno', 'prodate', 'num', 'diffsum', 'mat_money', 'dw_name'],
      sums: ['num', 'mat_money', 'diffsum'],
      details: SALE_LINE_DETAILS,
      opens: 'details',
      exports: saleLineExports(bizParamsStore),
    });
  }
}

export const SaleBillDetailsListScreen = reportScreen(SaleBillDetailsListStore, { isSplit: false });
