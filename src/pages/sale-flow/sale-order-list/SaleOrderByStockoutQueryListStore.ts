/*
 * Supplies the shared table page with the SKUs that are short in stock. The constructor sets the
 * title, the search field and the sort choices. `requestPage` turns the user's search, sort and
 * filter into a request, and the rows and sums of the answer become cells and a bottom line.
 */
import { inject, injectable } from '@client/base/container/storeContainer';
import { type LocalizationContextGetter, LocalizationToken } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import type { StockoutRow } from '@client/contract/saleOrders';
import { DEFAULT_SORT, sortItemsOf } from '@client/vek-component/list/sortItems';
import { type ListQuestion, PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { SaleOrderFlowApi } from '@/core/api/SaleOrderFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { term } from '@/core/params/term';
import { skuFilterRows, skuHeader } from './skuRow';

/** The SKUs of which a shop has less in stock than its orders still need. */
@injectable()
export class SaleOrderByStockoutQueryListStore extends PageTableBaseStore<StockoutRow> {
  constructor(
    readonly api: SaleOrderFlowApi,
    @inject(LocalizationToken) private readonly localContext: LocalizationContextGetter,
    readonly permissionSvc: PermissionSvc,
    private readonly bizParamsStore: BizParamsStore,
  ) {
    // `this` may not be touched before `super()`. The parameter properties are assigned right
    // after it, so `localContext` is ready on the next line.
    super();
    const { t } = this.localContext();
    this.title = t('orderShortages');
    this.disabled = true;
    this.fastAddBtnHidden = true;
    // The bottom line with the sums is hidden from a user who lacks the right to them.
    this.bottomDataHidden = !permissionSvc.hasPermission(permissionMap.saleOrder.sumData.id);
    this.updateSearchConfig({ placeholder: t('inputOne', { name: term.styleNumName }) });
    // Each pair holds the sort key and its title. Apart from the default, the keys are field
    // names, of which `diffnum` and `lacknum` are also shown in each row.
    this.sortItems = sortItemsOf([
      [DEFAULT_SORT, t('default')],
      ['mat_code', term.styleNumName],
      ['diffnum', t('orderToDeliver')],
      ['lacknum', t('shortage')],
    ]);
  }

  setUpFilterSearchData(): void {
    this.setFilterRows(skuFilterRows(this.bizParamsStore));
  }

  /**
   * Later parts win: a filter named `stylename` would replace the search text, and a key in `sort`
   * one of the common parameters.
   */
  protected requestPage({ sort, searchText, filter }: ListQuestion) {
    const jsonparam = { stylename: searchText, ...filter };
    return this.api.fetchStockoutList({ ...this.getCommonParam(), ...sort, jsonparam });
  }

  /**
   * A sum missing from the answer is shown as 0. The defaults replace `undefined` only, so a
   * `null` would pass through.
   */
  protected getBottomItems({ diffnum = '0', invnum = '0', lacknum = '0' }: Partial<StockoutRow>) {
    const { t } = this.localContext();
    return [
      { title: t('orderToDeliver'), titleValue: diffnum },
      { title: t('stock'), titleValue: invnum },
      { title: t('shortage'), titleValue: lacknum },
    ];
  }

  /**
   * The shortage comes first and in red, as it is the reason why the SKU is listed. `originData`
   * keeps the whole row with its cell.
   */
  getItemFormModel(row: StockoutRow): TableListCellItem<StockoutRow> {
    const { t } = this.localContext();
    const red = { color: this.theme.colors.redColor };
    return {
      key: row.id,
      originData: row,
      header: skuHeader(row),
      contentItems: [
        { title: t('shortage'), titleValue: row.lacknum, titleValueStlye: red, isFigure: true },
        { title: t('orderToDeliver'), titleValue: row.diffnum },
        { title: t('stock'), titleValue: row.invnum },
        { title: t('shop'), titleValue: row.shopname },
      ],
    };
  }
}
