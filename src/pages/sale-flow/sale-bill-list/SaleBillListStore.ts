/*
 * Supplies what is special to sales bills in the shared bill list: the sort choices, the filters,
 * the requests, and how bills and sums are shown. Page requests are composed from common
 * parameters, the sorting, the search text and the filter, in an order that decides which value
 * wins. Rows, filters and sums are built by plain functions in neighbouring modules, which get
 * what they need from this store.
 */
import { inject, injectable } from '@client/base/container/storeContainer';
import { type LocalizationContextGetter, LocalizationToken } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import type { SaleBillRow } from '@client/contract/saleBills';
import { DEFAULT_SORT, sortItemsOf } from '@client/vek-component/list/sortItems';
import { saleKind } from '@/billing/kinds/sale';
import { BillKindListStore } from '@/billing/screen/BillKindListStore';
import { todayRow } from '@/components/list-filter/rowMakers';
import type { ListQuestion } from '@/components/page-tableview/PageTableBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { saleBillFilters } from './saleBillFilters';
import { saleBillRow } from './saleBillRow';
import { saleBillSums } from './saleBillSums';

/** The service's type code of a sales bill. */
export const SALES_BILL = '21';

@injectable()
export class SaleBillListStore extends BillKindListStore<SaleBillRow> {
  constructor(
    readonly bizParamsStore: BizParamsStore,
    readonly userStore: UserStore,
    readonly api: SaleFlowApi,
    @inject(LocalizationToken) private readonly localContext: LocalizationContextGetter,
    permissionSvc: PermissionSvc,
  ) {
    super(permissionSvc, permissionMap.sale);
    const { t } = this.localContext();
    this.updateSearchConfig({ placeholder: t('inputHintBillnoOrCustomer') });
    // The keys go to the service as sortField, so choosing the date sends 'prodate1'; the default
    // sorting sends no such field.
    this.sortItems = sortItemsOf([
      [DEFAULT_SORT, t('default')],
      ['billno', t('billNo')],
      ['prodate1', t('date')],
      ['totalnum', t('num')],
      ['totalmoney', t('money')],
    ]);
  }

  /**
   * The period is added here because saleBillFilters leaves it out. The list therefore opens with
   * the bills of today.
   */
  setUpFilterSearchData(): void {
    this.setFilterRows([todayRow(), ...saleBillFilters(this.basicData)]);
  }

  /**
   * Reads the page number and size at the time of the call, so the result must not be kept for a
   * later page.
   */
  getCommonParam() {
    return {
      curpageno: this.pageNo,
      pagesize: this.pageSize,
      type: SALES_BILL,
      invalidflag: '0,1,9',
      jsonparam: { invalidflag: '0' },
      search_sum: 1 as const,
    };
  }

  /**
   * The filter is spread last so that it wins: a chosen invalidflag '1' replaces the default '0'.
   * Spreading jsonparam along with the rest would lose either the defaults or the filter, so it is
   * taken out and merged.
   */
  protected requestPage({ sort, searchText, filter }: ListQuestion) {
    const { jsonparam, ...common } = this.getCommonParam();
    return this.api.fetchSalesList({
      ...common,
      ...sort,
      jsonparam: { billNoOrClientName: searchText, ...jsonparam, ...filter },
    });
  }

  protected getBottomItems(sums: Partial<SaleBillRow>) {
    return saleBillSums(sums, this.bizParamsStore);
  }

  /**
   * Asks by id alone, without period, filter or sums, so the request does not depend on what the
   * list is currently narrowed to.
   */
  protected requestBill(id: string) {
    return this.api.fetchSalesList({ type: SALES_BILL, jsonparam: { id }, search_sum: 0 });
  }

  /**
   * The order matters: a refused request throws before the row is removed, so the bill stays
   * listed and no event is sent. Listeners hear of the change only after the row is gone.
   */
  async disableBill(pk: string): Promise<void> {
    await this.api.disbaleBill({ pk });
    this.removeItemForKey(pk);
    saleKind.event.emit({ pk });
  }

  /**
   * The store itself serves as the row's context. The actions are added here because they depend
   * on the user's rights, which saleBillRow does not know.
   */
  getItemFormModel(bill: SaleBillRow): TableListCellItem<SaleBillRow> {
    return { ...saleBillRow(bill, this), swipeoutItems: this.actionsOf(bill) };
  }
}
