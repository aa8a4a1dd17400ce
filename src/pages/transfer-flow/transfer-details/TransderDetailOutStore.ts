import { injectable } from '@client/base/container/storeContainer';
import type { TransferLineRow } from '@client/contract/transfers';
import { ReportStore } from '@/components/report/ReportStore';
import { reportScreen } from '@/components/report/reportScreen';
import { TransferInApi } from '@/core/api/TransferInApi';
import { transferLineReport } from './transferLineReport';

/** The goods that the shops have sent to each other. */
@injectable()
export class TransderDetailOutStore extends ReportStore<TransferLineRow> {
  constructor(api: TransferInApi) {
    super(
      transferLineReport({
        title: '_home.transferOutDetails',
        request: api.fetchTransferOutDetailList,
        filters: {
          sender: 'mainShopid',
          receiver: 'mainInvidref',
          class: 'propdresStyleClassid',
          color: 'propdresColorid',
          size: 'propdresSizeid',
        },
        otherShop: 'receiver',
        sender: 'shopname',
        receiver: 'inventoryrefName',
        target: '1865',
      }),
    );
  }
}

export const TransferDetailOutScreen = reportScreen(TransderDetailOutStore);
