import { container } from '@client/base/container/storeContainer';
import type { BillLineRow } from '@client/contract/bills';
import type { ReportView } from '@/components/report/ReportDefinition';
import { bySign, quantity, salesMoney, text } from '@/components/report/reportFields';
import { goods } from '@/components/report/reportHeads';
import type { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';

/** The lines of sales bills that are behind a row of a report. `params` are the filters of the page's route. */
export const soldLines = (
  api: SaleFlowApi,
  params: ReportView<BillLineRow>['params'],
): ReportView<BillLineRow> => ({
  request: api.fetchSaleReportLines,
  params,
  head: goods('mat_code', 'mat_name', 'fileid'),
  fields: {
    dw_name: text('customer'),
    prodate: text('date'),
    billno: text('billNo'),
    mat_color: text(() => container.resolve(BizParamsStore).getColorName()),
    mat_size: text(() => container.resolve(BizParamsStore).getSizeName()),
    num: bySign(quantity('num')),
    mat_money: bySign(salesMoney('money')),
  },
  sort: ['prodate', 'num', 'mat_money'],
  row: ['dw_name', 'prodate', 'mat_color', 'mat_size', 'num', 'mat_money', 'billno'],
  sums: ['num', 'mat_money'],
});
