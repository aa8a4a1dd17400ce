import { injectable } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import type { StockTakeRow } from '@client/contract/inventory';
import { permissionMap } from '@client/contract/permissions';
import { sortItemsOf } from '@client/vek-component/list/sortItems';
import type { FilterRow } from '@/components/list-filter/filterRow';
import { billShopRow, choiceRow, clerkRow, option, styleRow } from '@/components/list-filter/rowMakers';
import type { ListQuestion } from '@/components/page-tableview/PageTableBaseStore';
import { PageTableExtBaseStore } from '@/components/page-tableview/PageTableExtBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { InventoryApi } from '@/core/api/InventoryApi';
import { AppStore } from '@/core/app/AppStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { countState } from '../countState';

/** The saved stock counts. */
@injectable()
export class InventoryListStore extends PageTableExtBaseStore<StockTakeRow> {
  /** Set it before the first load to replace the list's own filter rows. */
  filterOptions?: readonly FilterRow[];

  constructor(
    private readonly api: InventoryApi,
    rights: PermissionSvc,
    appStore: AppStore,
  ) {
    super();
    const { t } = i18n;
    // In the extended warehouse application everybody may count. Elsewhere saving a new count needs both rights.
    const { add, edit } = permissionMap.inventory;
    this.fastAddBtnHidden = !appStore.isVavUzo && ![add, edit].every(({ id }) => rights.hasPermission(id));
    this.updateSearchConfig({ showDate: true, filterHidden: true, placeholder: t('searchByBillNo') });
    const [byDate, ...others] = sortItemsOf([
      ['prodate', t('date')],
      ['billno', t('_sort.bill')],
      ['totalnum', t('num')],
    ]);
    this.sortItems = [{ ...byDate!, sortMode: 1 }, ...others];
  }

  setUpFilterSearchData(): void {
    const { t } = i18n;
    const own = [
      billShopRow('invid'),
      { ...clerkRow('opid'), title: t('opPerson') },
      styleRow('styleid'),
      choiceRow(
        'handleflag',
        t('billStatus'),
        option(t('all'), '', true),
        option(t('_stock.notHandled'), '0'),
        option(t('_stock.handled'), '1'),
      ),
    ];
    this.setFilterRows([...(this.filterOptions ?? own)]);
  }

  protected requestPage({ sort, searchText, filter }: ListQuestion) {
    const jsonparam = { billno: searchText, ...filter };
    return this.api.fetchInventoryList({ ...this.getCommonParam(), ...sort, jsonparam });
  }

  protected getBottomItems({ totalnum = '0' }: Partial<StockTakeRow>) {
    return [{ title: i18n.t('totalNum'), titleValue: totalnum }];
  }

  getItemFormModel(row: StockTakeRow): TableListCellItem<StockTakeRow> {
    const { t } = i18n;
    return {
      key: row.id,
      originData: row,
      header: { title: `#${row.billno}`, tags: [countState(row, this.theme.colors)] },
      contentItems: [
        { title: `${t('num')}:`, titleValue: row.totalnum, isFigure: true },
        { title: `${t('shop')}:`, titleValue: row.invname },
        { title: `${t('opPerson')}:`, titleValue: row.opname },
        { title: `${t('opTime')}:`, titleValue: dateUtil.formatDateCommonSeconds(row.optime) },
        { title: `${t('remark')}:`, titleValue: row.rem, width: '100%', hide: !row.rem },
      ],
    };
  }
}
