/*
 * Feeds the list of purchase orders: its filters, page requests, sums and rows. The filter answers
 * and the search text go into the request for a page, and purchaseOrderRow words each order that
 * comes back. Disabling an order reloads that one row, so that its tags and actions follow the new
 * state.
 */
import { inject, injectable } from '@client/base/container/storeContainer';
import { type LocalizationContextGetter, LocalizationToken } from '@client/base/i18n/localization';
import { BillState } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import type { PurchaseOrderRow } from '@client/contract/purchaseOrders';
import { DEFAULT_SORT, sortItemsOf } from '@client/vek-component/list/sortItems';
import { BillKindListStore } from '@/billing/screen/BillKindListStore';
import { choiceRow, option, todayRow, validBillsRow } from '@/components/list-filter/rowMakers';
import type { ListQuestion } from '@/components/page-tableview/PageTableBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { PurchaseOrderApi } from '@/core/api/PurchaseOrderApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { purchaseOrderFilters } from './purchaseOrderFilters';
import { purchaseOrderRow } from './purchaseOrderRow';
import { shownFigure, shownMoney } from './rowFigures';

@injectable()
export class PurchaseOrderListStore extends BillKindListStore<PurchaseOrderRow> {
  /**
   * The store itself is the context of purchaseOrderRow and hands its parameters to shownMoney,
   * hence the public userStore and bizParamsStore.
   */
  constructor(
    readonly api: PurchaseOrderApi,
    readonly userStore: UserStore,
    readonly bizParamsStore: BizParamsStore,
    @inject(LocalizationToken) private readonly localContext: LocalizationContextGetter,
    permissionSvc: PermissionSvc,
  ) {
    super(permissionSvc, permissionMap.purchaseOrder);
    const { t } = this.localContext();
    this.updateSearchConfig({ hidden: true, placeholder: t('inputHintBillnoOrCustomer') });
    this.sortItems = sortItemsOf([
      [DEFAULT_SORT, t('default')],
      ['billno', t('billNo')],
      ['prodate', t('date')],
      ['totalnum', t('num')],
      ['totalsum', t('money')],
    ]);
  }

  setUpFilterSearchData(): void {
    const { t } = this.localContext();
    // Without loaded statuses the status row is still there, only with no choices. The ids become
    // strings for use as option values.
    const statuses = this.basicData.sql_puredmain_type ?? [];
    this.setFilterRows([
      todayRow(),
      ...purchaseOrderFilters(),
      validBillsRow(),
      choiceRow(
        'flag',
        t('_filter.purchaseStatus'),
        ...statuses.map(({ name, sid }) => option(name, String(sid))),
      ),
    ]);
  }

  protected requestPage({ sort, searchText, filter }: ListQuestion) {
    // The filter is spread last, so a chosen invalidflag replaces the default of valid orders
    // only.
    const jsonparam = { searchToken: searchText, invalidflag: BillState.valid, ...filter };
    return this.api.fetchList({ ...this.getCommonParam(), ...sort, jsonparam });
  }

  /**
   * Count and sum are masked when the server leaves them out, whereas a missing received quantity
   * reads as '0'.
   */
  protected getBottomItems({ totalnum, totalsum, purcost, diffnum }: Partial<PurchaseOrderRow>) {
    const { t } = this.localContext();
    return [
      { title: t('totalNum'), titleValue: shownFigure(totalnum) },
      { title: t('totalSum'), titleValue: shownMoney(totalsum, this.bizParamsStore) },
      { title: t('someOneNumber', { name: t('_list._inv.received') }), titleValue: purcost || '0' },
      { title: t('orderToReceive'), titleValue: diffnum },
    ];
  }

  /**
   * Asks for one order by its id alone, without the filters of the list, so an order that no
   * longer matches them can still be fetched.
   */
  protected requestBill(id: string) {
    return this.api.fetchList({ jsonparam: { id }, search_sum: 0 });
  }

  /** The row stays, marked as disabled. */
  async disableBill(pk: string): Promise<void> {
    await this.api.disbaleBill({ pk });
    // Not awaited: disableBill resolves before the row has changed, so callers must wait for the
    // row itself. A failed reload is only logged, because the order is already disabled by then.
    this.loadSingle(pk).catch((error) => kwlog(`loadSingle: ${error}`));
  }

  getItemFormModel(order: PurchaseOrderRow): TableListCellItem<PurchaseOrderRow> {
    return { ...purchaseOrderRow(order, this), swipeoutItems: this.actionsOf(order) };
  }
}
