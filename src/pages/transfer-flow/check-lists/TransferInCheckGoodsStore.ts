import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { CountedTransferRow } from '@client/contract/transfers';
import { ReportStore } from '@/components/report/ReportStore';
import { TransferApi } from '@/core/api/TransferApi';
import { transferCheckList, transferFilters } from './transferCheckList';

/** The transfers that wait to be received. */
@injectable()
export class TransferInCheckGoodsStore extends ReportStore<CountedTransferRow> {
  constructor(api: TransferApi) {
    super({
      ...transferCheckList,
      title: 'checkTransfersIn',
      request: api.fetchUnPurList,
      filters: () => transferFilters('shopid'),
      head: ({ billno, shop_name }) => ({ header: { title: `#${billno}`, subTitle: shop_name } }),
      row: ['inventoryref_name', 'opstaff_name', 'optime', 'totalnum'],
      opens: ({ id }) => ({ screen: 'CheckGoodsForm', payLoad: { id, type: 'transferIn' } }),
    });
    this.updateSearchConfig({ placeholder: i18n.t('inputHintBillOrder') });
    // Goods may have been sent days ago.
    this.setDate('', '');
  }
}
