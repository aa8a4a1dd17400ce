import { injectable } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import type { CountHandlingRow } from '@client/contract/inventory';
import { splitIds } from '@/components/entity-picker/pickerRow';
import { billShopRow, dateRow } from '@/components/list-filter/rowMakers';
import { type ListQuestion, PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { InventoryApi } from '@/core/api/InventoryApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { visibleAmount } from '@/core/params/visibleAmount';
import { mayHandleCounts } from './mayHandleCounts';

/** The differences that handled stock counts have booked. */
@injectable()
export class InventoryHandleListStore extends PageTableBaseStore<CountHandlingRow> {
  constructor(
    private readonly api: InventoryApi,
    private readonly params: BizParamsStore,
  ) {
    super();
    this.disabled = true;
    this.fastAddBtnHidden = true;
    this.updateSearchConfig({ placeholder: i18n.t('searchByBillNo') });
  }

  setUpFilterSearchData(): void {
    this.setFilterRows([dateRow(), billShopRow('invid')]);
  }

  protected requestPage({ sort, searchText, filter }: ListQuestion) {
    const jsonparam = { billno: searchText, ...filter };
    return this.api.fetchInventoryHandleList({ ...this.getCommonParam(), ...sort, jsonparam });
  }

  protected getBottomItems({ surplusnum = '0', missingnum = '0' }: Partial<CountHandlingRow>) {
    const { t } = i18n;
    return [
      { title: t('_stock.surplus'), titleValue: surplusnum },
      { title: t('_stock.missing'), titleValue: missingnum },
    ];
  }

  getItemFormModel(row: CountHandlingRow): TableListCellItem<CountHandlingRow> {
    const { t } = i18n;
    const amount = visibleAmount(this.params, 'cost', row.totalmoney);
    return {
      key: row.id,
      originData: row,
      header: { title: `#${row.billno}` },
      contentItems: [
        { title: `${t('_list._inv.differenceAmount')}:`, titleValue: amount, isFigure: true },
        { title: `${t('_stock.surplus')}:`, titleValue: row.surplusnum },
        { title: `${t('_stock.missing')}:`, titleValue: row.missingnum },
        { title: `${t('shop')}:`, titleValue: row.invname },
        { title: `${t('opPerson')}:`, titleValue: row.opname },
        { title: `${t('opTime')}:`, titleValue: dateUtil.formatDateCommonSeconds(row.optime) },
        {
          title: `${t('_table.stockCounts')}:`,
          titleValue: splitIds(row.countbillnos).join(', '),
          width: '100%',
        },
      ],
      swipeoutItems: mayHandleCounts() ? [{ key: 'delete', text: t('delete') }] : [],
    };
  }

  async deleteInventory(key: string): Promise<void> {
    await this.api.deleteInventoryHandle({ pk: key });
  }
}
