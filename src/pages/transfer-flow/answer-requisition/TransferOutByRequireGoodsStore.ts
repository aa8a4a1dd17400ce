/*
 * Describes the list of waiting requisitions as data: the request that fills it, its filters, its
 * search and how a row looks. The base store gets all of this in one configuration, and the
 * constructor then adjusts the search field and the period. A pressed row leads to the form on
 * which the requisition is answered.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { WaitingRequisitionRow } from '@client/contract/requisitions';
import { inputRow, otherShopRow, rangeRow } from '@/components/list-filter/rowMakers';
import { ReportStore } from '@/components/report/ReportStore';
import { optionalText, quantity, text } from '@/components/report/reportFields';
import { TransferApi } from '@/core/api/TransferApi';

const { t } = i18n;

/** The requisitions that ask the user's shop for goods and have not been answered in full. */
@injectable()
export class TransferOutByRequireGoodsStore extends ReportStore<WaitingRequisitionRow> {
  constructor(api: TransferApi) {
    super({
      title: 'transferOutByRequest',
      request: api.fetchTransterListByRequireGoods,
      filtersIn: 'jsonparam',
      search: 'billno',
      hasPeriodInSearchBar: true,
      // A function, so the labels are looked up when it is called and not while the configuration
      // is written.
      filters: () => [
        rangeRow('billno', t('_sort.bill')),
        otherShopRow('invid', t('requestingShop')),
        inputRow('rem', t('remark')),
      ],
      head: ({ billno, invName }) => ({ header: { title: `#${billno}`, subTitle: invName } }),
      fields: {
        billno: text('_sort.bill'),
        prodate: text('date'),
        staffName: text('clerk'),
        totalnum: quantity('requestedQuantity'),
        totalSendnum: quantity('deliveredQuantity'),
        restnum: quantity('_statistics.unDeliver'),
        rem: { ...optionalText('remark'), hasOwnLine: true },
      },
      sort: ['billno', 'prodate', 'totalnum'],
      row: ['prodate', 'staffName', 'totalnum', 'totalSendnum', 'restnum', 'rem'],
      figure: 'restnum',
      sums: ['totalnum', 'totalSendnum', 'restnum'],
      // The number goes along with the id because the transfer that the form loads may lack it.
      opens: ({ id, billno }) => ({ screen: 'TransferOutFormByRequireGoods', payLoad: { id, billno } }),
    });
    // This call and the next one work on the finished base store, so they have to follow `super`.
    this.updateSearchConfig({ placeholder: t('inputHintBillOrder') });
    // Goods may have been requested days ago.
    this.setDate('', '');
  }
}
