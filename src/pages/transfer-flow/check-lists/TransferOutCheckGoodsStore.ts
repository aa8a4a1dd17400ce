import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { CountedTransferRow } from '@client/contract/transfers';
import { option } from '@/components/list-filter/rowMakers';
import { ReportStore } from '@/components/report/ReportStore';
import { TransferApi } from '@/core/api/TransferApi';
import { checkedTag, checkStateRow, staffRow } from './checkList';
import { transferCheckList, transferFilters } from './transferCheckList';

const { t } = i18n;

/** The transfers whose goods are to be checked before they leave. */
@injectable()
export class TransferOutCheckGoodsStore extends ReportStore<CountedTransferRow> {
  constructor(api: TransferApi) {
    super({
      ...transferCheckList,
      title: 'checkTransfersOut',
      request: api.transferOutList,
      filters: () => [
        ...transferFilters(
          'invidref',
          checkStateRow(option(t('unchecked'), '0', true), option(t('checkedStatus'), '1')),
        ),
        staffRow('invdisopid', t('checker')),
      ],
      head: (bill, colors) => ({
        header: { title: `#${bill.billno}`, subTitle: bill.shop_name, tags: [checkedTag(bill, colors)] },
      }),
      row: [
        'shop_name',
        'inventoryref_name',
        'opstaff_name',
        'optime',
        'invdisopStaff_name',
        'invdisoptime',
        'totalnum',
      ],
      opens: ({ id }) => ({ screen: 'CheckGoodsForm', payLoad: { id, type: 'transferOut' } }),
    });
    this.updateSearchConfig({ placeholder: t('inputHintBillOrder') });
    // Goods of earlier days may still be unchecked.
    this.setDate('', '');
  }
}
