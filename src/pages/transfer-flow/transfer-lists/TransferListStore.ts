/*
 * Turns the user's search, sort and filter into a request for transfers, and each answered row
 * into a list cell. Subclasses supply `request`, and may add filter rows, tags and row actions
 * through the `state...` methods and `actionsOf`. `senderKey` and `otherKey` tell the shared code
 * what the two shop fields mean in a given list. Whether amounts appear is decided in one place,
 * `showsAmounts`, for sorting, totals and cells alike.
 */
import { i18n } from '@client/base/i18n/i18n';
import { BillState } from '@client/contract/bills';
import type { ListResult } from '@client/contract/operation';
import { permissionMap } from '@client/contract/permissions';
import type { TransferFilter, TransferRow } from '@client/contract/transfers';
import { sortItemsOf } from '@client/vek-component/list/sortItems';
import { transferOutKind } from '@/billing/kinds/transferOut';
import { isSelvoBill } from '@/billing/selvoUtils';
import { type FilterRow, SearchPushType, SearchType } from '@/components/list-filter/filterRow';
import { pickerRow } from '@/components/list-filter/rowMakers';
import type { ListQuestion } from '@/components/page-tableview/PageTableBaseStore';
import { PageTableExtBaseStore } from '@/components/page-tableview/PageTableExtBaseStore';
import type { CellAction, CellTag, TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import type { PermissionSvc } from '@/core/params/PermissionSvc';

/**
 * The paging fields stand beside `jsonparam`, which holds the filter. The chosen sort is spread in
 * on the same level as the paging.
 */
interface TransferListParams {
  curpageno: number;
  pagesize: number;
  jsonparam: Partial<TransferFilter>;
}

/** What the lists of sent, waiting and received transfers have in common. */
export abstract class TransferListStore extends PageTableExtBaseStore<TransferRow> {
  /** The field with the sending shop; the other one has the receiving shop. */
  protected readonly senderKey: 'shopid' | 'invidref' = 'shopid';
  /** The field with the shop that need not be the user's. */
  protected readonly otherKey: 'shopid' | 'invidref' = 'invidref';
  readonly mayExport: boolean;

  constructor(
    protected readonly params: BizParamsStore,
    protected readonly rights: PermissionSvc,
  ) {
    // `has` reads `rights`, which is assigned only when `super()` has returned. A permission check
    // cannot come before this line, here or in the base constructor.
    super();
    const { t } = i18n;
    this.mayExport = this.has(permissionMap.billCenter.inventory.export);
    this.enableDeduplicate = true;
    this.updateSearchConfig({ showDate: true, filterHidden: true, placeholder: t('searchByBillNo') });
    const [byDate, ...others] = sortItemsOf([
      ['prodate', t('date')],
      ['billno', t('_sort.bill')],
      ['totalnum', t('num')],
      ['totalmoney', t('money')],
    ]);
    // Only the date is given `sortMode` here. The `!` relies on the date pair being first in the
    // list above, so a new first entry would take over that role.
    this.sortItems = [{ ...byDate!, sortMode: 1 }, ...others];
  }

  protected abstract request(params: TransferListParams): Promise<ListResult<TransferRow>>;

  /** Filter rows of one list only. */
  protected stateRows(): FilterRow[] {
    return [];
  }

  protected stateTags(_row: TransferRow): CellTag[] {
    return [];
  }

  /** The actions of a row besides "share". */
  protected actionsOf(_row: TransferRow): CellAction[] {
    return [];
  }

  /**
   * Takes an entry of `permissionMap` rather than a bare id, so that callers can pass entries such
   * as `transferOut.add` directly.
   */
  protected has({ id }: { id: string }): boolean {
    return this.rights.hasPermission(id);
  }

  /**
   * Worked out anew on each read, so it follows rights and parameters that arrive late. Both the
   * right of sent transfers and the general money setting must allow it.
   */
  private get showsAmounts(): boolean {
    return transferOutKind.moneyRight(this.params) && this.params.isShowMoney();
  }

  /** The rights may have loaded after the page opened. */
  protected onPageLoaded() {
    // `hide` is written in both directions, so an amount hidden earlier comes back once the rights
    // allow it. Sorting by amount would otherwise hint at figures that the cells leave out.
    const hide = !this.showsAmounts;
    this.sortItems = this.sortItems.map((item) => (item.key === 'totalmoney' ? { ...item, hide } : item));
  }

  /**
   * The order of the two shop rows is fixed, and only their titles depend on `senderKey`. By
   * default `shopid` is titled as the sending shop and `invidref` as the receiving one; with
   * `senderKey` set to `invidref` the titles change places. The `otherKey` row also asks for all
   * shops, since that shop need not be the user's.
   */
  setUpFilterSearchData() {
    const { t } = i18n;
    const shop = (key: 'shopid' | 'invidref'): FilterRow => ({
      ...pickerRow(
        key,
        SearchPushType.SearchPushTypeShop,
        t(key === this.senderKey ? '_billing.transOutShop' : 'receivingShop'),
      ),
      placeholder: t('selectOne', { name: t('shop') }),
      ...(key === this.otherKey && { extInfo: { isShowAllInv: true } }),
    });
    this.setFilterRows([
      shop('shopid'),
      shop('invidref'),
      { key: 'id', type: SearchType.SearchTypeRange, title: t('_sort.bill'), start: '', end: '' },
      ...this.stateRows(),
    ]);
  }

  /** The list and its export select the same bills. */
  protected paramsOf({ sort, searchText, filter }: ListQuestion) {
    // The filter is spread last, so an `invalidflag` chosen there replaces the default of valid
    // bills only.
    return { ...sort, jsonparam: { idlike: searchText, invalidflag: BillState.valid, ...filter } };
  }

  protected requestPage(question: ListQuestion) {
    return this.request({ curpageno: this.pageNo, pagesize: this.pageSize, ...this.paramsOf(question) });
  }

  /**
   * An answer without totals shows a count of 0 but leaves the sum out altogether, so a missing
   * amount is not mistaken for zero.
   */
  protected getBottomItems({ totalnum = '0', totalmoney }: Partial<TransferRow>) {
    const { t } = i18n;
    const hasAmount = this.showsAmounts && totalmoney !== undefined;
    return [
      { title: t('totalNum'), titleValue: totalnum },
      ...(hasAmount ? [{ title: t('totalSum'), titleValue: this.params.moneyText(totalmoney) }] : []),
    ];
  }

  getItemFormModel(row: TransferRow): TableListCellItem<TransferRow> {
    const { t } = i18n;
    const { colors } = this.theme;
    // The row names shops by field, not by role. If `invidref` is the sender, its name goes first
    // here, so the two shop lines of the cell stay correct in every list.
    const [sender, receiver] =
      this.senderKey === 'shopid'
        ? [row.shopname, row.inventoryrefName]
        : [row.inventoryrefName, row.shopname];
    // An empty or missing amount drops the line from the cell, whereas the text '0' still counts
    // as an amount.
    const hasAmount = this.showsAmounts && Boolean(row.totalmoney);
    return {
      key: row.id,
      originData: row,
      header: {
        title: `#${row.billno}`,
        tags: [
          ...this.stateTags(row),
          ...(row.invalidflag === '1' ? [{ title: t('voided'), style: { color: colors.redColor } }] : []),
          ...(isSelvoBill(row.selvoFlag)
            ? [{ title: t('selvoBadgeText'), style: { color: colors.primaryThemeColor } }]
            : []),
        ],
      },
      contentItems: [
        { title: `${t('num')}:`, titleValue: row.totalnum, isFigure: true },
        { title: `${t('clerk')}:`, titleValue: row.staffName },
        { title: `${t('date')}:`, titleValue: row.prodate },
        { title: `${t('_billing.transOutShop')}:`, titleValue: sender },
        { title: `${t('transferListReceivingShop')}:`, titleValue: receiver },
        ...(hasAmount
          ? [{ title: `${t('money')}:`, titleValue: this.params.moneyText(row.totalmoney) }]
          : []),
        { title: `${t('remark')}:`, titleValue: row.remark, width: '100%', hide: !row.remark },
      ],
      swipeoutItems: [...this.actionsOf(row), { key: 'share', text: t('share'), backgroundColor: 'blue' }],
    };
  }
}
