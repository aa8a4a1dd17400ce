import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { BillState } from '@client/contract/bills';
import type { BatchTempRow } from '@client/contract/purchaseBills';
import { SearchPushType } from '@/components/list-filter/filterRow';
import {
  billShopRow,
  clerkRow,
  dateRow,
  inputRow,
  pickerRow,
  providerRow,
} from '@/components/list-filter/rowMakers';
import { type ListQuestion, PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import type { ContentItem, TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { PurchaseFlowApi } from '@/core/api/PurchaseFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';

/** The parked batches of the business. */
@injectable()
export class BatchTempListStore extends PageTableBaseStore<BatchTempRow> {
  constructor(
    private readonly api: PurchaseFlowApi,
    private readonly params: BizParamsStore,
  ) {
    super();
    this.title = i18n.t('batch_temp_list');
    this.searchConfig = { placeholder: i18n.t('searchStyleNoOrName') };
  }

  setUpFilterSearchData() {
    const { t } = i18n;
    this.setFilterRows([
      dateRow(),
      billShopRow('shopid'),
      ...(this.params.isSensitiveProvide() ? [providerRow('dwid')] : []),
      clerkRow('deliver'),
      inputRow('remark', t('remark')),
      pickerRow('creatorid', SearchPushType.SearchPushTypeStaff, t('opPerson')),
    ]);
  }

  protected requestPage({ searchText, filter }: ListQuestion) {
    return this.api.fetchBatchTempList({
      curpageno: this.pageNo,
      pagesize: this.pageSize,
      jsonparam: { ...(searchText && { styleCodeName: searchText }), ...filter },
    });
  }

  getItemFormModel(batch: BatchTempRow): TableListCellItem<BatchTempRow> {
    return buildBatchTempListCell(batch, this.params);
  }

  async disable(id: string): Promise<void> {
    await this.api.disableBatchTemp(id);
    await this.reloadShown();
  }
}

const HALF = { width: '50%' } as const;
const FULL = { width: '100%' } as const;

function buildBatchTempListCell(
  batch: BatchTempRow,
  params: Pick<BizParamsStore, 'isShowMoney' | 'isSensitivePurprice' | 'moneyText'>,
): TableListCellItem<BatchTempRow> {
  const { t } = i18n;
  const isDisabled = batch.invalidflag === BillState.disabled;
  const showsMoney = params.isShowMoney() && params.isSensitivePurprice();
  const items: ContentItem[] = [
    { title: t('clerk'), titleValue: batch.deliverName, wrapperStyle: HALF },
    { title: t('batch_temp_col_rows'), titleValue: batch.rownum, wrapperStyle: HALF },
    { title: t('num'), titleValue: batch.totalnum, wrapperStyle: HALF },
    { title: t('date'), titleValue: batch.prodate, wrapperStyle: HALF },
    { title: t('opPerson'), titleValue: batch.staffName, wrapperStyle: HALF },
    { title: t('remark'), titleValue: batch.remark, wrapperStyle: HALF, hide: !batch.remark },
    { title: t('recordedAt'), titleValue: batch.optime, wrapperStyle: FULL },
  ];
  if (showsMoney)
    items.unshift({ title: t('money'), titleValue: params.moneyText(batch.totalsum), isFigure: true });
  return {
    key: batch.id,
    header: { title: batch.shopName, tags: isDisabled ? [{ title: t('voided') }] : [] },
    contentItems: items,
    swipeoutItems: isDisabled ? [] : [{ key: 'disable', text: t('void') }],
    originData: batch,
  };
}
