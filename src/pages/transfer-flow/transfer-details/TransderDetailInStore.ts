import { injectable } from '@client/base/container/storeContainer';
import type { TransferLineRow } from '@client/contract/transfers';
import { ReportStore } from '@/components/report/ReportStore';
import { reportScreen } from '@/components/report/reportScreen';
import { TransferInApi } from '@/core/api/TransferInApi';
import { transferLineReport } from './transferLineReport';

/** The goods that the shops have received from each other. */
@injectable()
export class TransderDetailInStore extends ReportStore<TransferLineRow> {
  constructor(api: TransferInApi) {
    super(
      transferLineReport({
        title: '_home.transferInDetails',
        request: api.fetchTransferInDetailList,
        filters: {
          sender: 'invidref',
          receiver: 'shopid',
          class: 'classid',
          color: 'colorid',
          size: 'sizeid',
        },
        otherShop: 'sender',
        sender: 'inventoryrefName',
        receiver: 'shopname',
        target: '18661',
      }),
    );
  }
}

export const TransferDetailInScreen = reportScreen(TransderDetailInStore);
