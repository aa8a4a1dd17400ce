import { injectable } from '@client/base/container/storeContainer';
import type { DeliveryAheadRow } from '@client/contract/deliveriesAhead';
import { billShopRow, dateRow, providerRow } from '@/components/list-filter/rowMakers';
import { ReportStore } from '@/components/report/ReportStore';
import { optionalText, provider, quantity, text } from '@/components/report/reportFields';
import { TransferApi } from '@/core/api/TransferApi';

/** The goods that providers have delivered ahead of their purchase bills, and that are still to be received. */
@injectable()
export class WaitPurchaseStore extends ReportStore<DeliveryAheadRow> {
  constructor(api: TransferApi) {
    super({
      title: 'purchasesToReceive',
      request: api.getWaitPurchaseList,
      filtersIn: 'jsonparam',
      search: 'billno',
      placeholder: 'inputHintBillOrder',
      // Goods may have been delivered days ago, so no period is set.
      filters: () => [dateRow(), billShopRow('invid'), providerRow('dwid')],
      head: ({ billno, invname }) => ({
        header: { title: billno ? `#${billno}` : '', subTitle: invname },
      }),
      fields: {
        billno: text('billNo'),
        prodate: text('date'),
        dwname: provider(),
        totalnum: quantity('purchasesToReceive'),
        rem: { ...optionalText('remark'), hasOwnLine: true },
      },
      sort: ['billno', 'prodate', 'totalnum'],
      row: ['prodate', 'dwname', 'totalnum', 'rem'],
      figure: 'totalnum',
      sums: ['totalnum'],
      opens: ({ id }) => ({ screen: 'WaitPurchaseForm', payLoad: { id } }),
    });
  }
}
