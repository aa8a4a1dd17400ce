/*
 * Lists sale orders, either for looking them up or as the list from which they are delivered. The
 * route parameters have to be set before the first load, because setUpFilterSearchData turns them
 * into the starting filters. Those filters then reach requestPage, and the rows that come back are
 * drawn by saleOrderRow with swipe actions added. Voiding an order takes it off the list and tells
 * the listeners of saleOrderKind.
 */
import { inject, injectable } from '@client/base/container/storeContainer';
import { type LocalizationContextGetter, LocalizationToken } from '@client/base/i18n/localization';
import { BillState } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import type { SaleOrderRow } from '@client/contract/saleOrders';
import { DEFAULT_SORT, sortItemsOf } from '@client/vek-component/list/sortItems';
import { action, makeObservable } from 'mobx';
import { saleOrderKind } from '@/billing/kinds/saleOrder';
import { BillKindListStore } from '@/billing/screen/BillKindListStore';
import { todayRow, validBillsRow } from '@/components/list-filter/rowMakers';
import type { ListQuestion } from '@/components/page-tableview/PageTableBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { SaleOrderFlowApi } from '@/core/api/SaleOrderFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { type OrderListParams, saleOrderFilters } from './saleOrderFilters';
import { saleOrderRow } from './saleOrderRow';

@injectable()
export class SaleOrderListStore extends BillKindListStore<SaleOrderRow> {
  /**
   * Holds only starting values. Changing it after the filter rows are made does not alter them.
   */
  routeParam: OrderListParams = {};

  constructor(
    readonly api: SaleOrderFlowApi,
    readonly userStore: UserStore,
    @inject(LocalizationToken) private readonly localContext: LocalizationContextGetter,
    permissionSvc: PermissionSvc,
    readonly bizParamsStore: BizParamsStore,
  ) {
    super(permissionSvc, permissionMap.saleOrder);
    makeObservable(this);
    const { t } = this.localContext();
    // The search box stays hidden until setUpForDelivery shows it.
    this.updateSearchConfig({ hidden: true, placeholder: t('inputHintBillnoOrCustomer') });
    this.sortItems = sortItemsOf([
      [DEFAULT_SORT, t('default')],
      ['billno', t('_sort.bill')],
      ['prodate', t('date')],
      ['num', t('num')],
      ['totalsum', t('money')],
    ]);
  }

  /** Call it before the first load. */
  @action setRouteParam(params: OrderListParams = {}) {
    this.routeParam = params;
  }

  /**
   * Makes this the list from which orders are delivered. Without a period it starts with the open orders of all days.
   * Call it before the first load.
   */
  @action setUpForDelivery(params: OrderListParams = {}) {
    const allOpen = { defaultValue: { dateStart: '', dateEnd: '' }, openOnly: true };
    // A caller that gives a period keeps its parameters unchanged, openOnly included. Otherwise
    // the defaults are spread last: { customer } becomes that customer with empty dates and
    // openOnly set.
    this.setRouteParam(params.defaultValue ? params : { ...params, ...allOpen });
    this.updateSearchConfig({ hidden: false });
    // Delivering from an order has its own permission, and without it the list is disabled.
    this.disabled = !this.permissionSvc.hasPermission(permissionMap.sale.byOrder.id);
  }

  setUpFilterSearchData(): void {
    const { defaultValue: dates } = this.routeParam;
    // Without route dates the spread adds nothing and today stays. Empty dates still form an
    // object, so they replace today and leave the period open.
    this.setFilterRows([
      { ...todayRow(), ...(dates && { start: dates.dateStart, end: dates.dateEnd }) },
      ...saleOrderFilters(this.basicData, this.routeParam),
      validBillsRow(),
    ]);
  }

  protected requestPage({ sort, searchText, filter }: ListQuestion) {
    // Valid orders are the default. The filter comes after it, so a state chosen in the filter row
    // replaces it, which is how voided orders can be listed.
    const jsonparam = { searchToken: searchText, invalidflag: BillState.valid, ...filter };
    return this.api.fetchList({ ...this.getCommonParam(), ...sort, jsonparam });
  }

  protected getBottomItems({
    num = '0',
    totalsum = '0',
    recvnum = '0',
    diffnum,
    paysum,
  }: Partial<SaleOrderRow>) {
    const { t } = this.localContext();
    return [
      { title: t('totalNum'), titleValue: num },
      { title: t('totalSum'), titleValue: this.bizParamsStore.moneyText(totalsum) },
      { title: t('hasDeliverNum'), titleValue: recvnum },
      { title: t('orderToDeliver'), titleValue: diffnum },
      { title: t('_billing.payWayTotal'), titleValue: this.bizParamsStore.moneyText(paysum) },
    ];
  }

  protected requestBill(id: string) {
    // Asks for one order by its id alone, without the period or state of the current filters, and
    // with search_sum set to 0.
    return this.api.fetchList({ jsonparam: { id }, search_sum: 0 });
  }

  async disableBill(pk: string): Promise<void> {
    await this.api.disbaleBill({ pk });
    // Reached only when the service has accepted the call. If that fails, the row stays and no
    // event is sent.
    this.removeItemForKey(pk);
    saleOrderKind.event.emit({ pk });
  }

  getItemFormModel(order: SaleOrderRow): TableListCellItem<SaleOrderRow> {
    // The store passes itself as the context, from which saleOrderRow takes the theme, the
    // parameters and the user store.
    return { ...saleOrderRow(order, this), swipeoutItems: this.actionsOf(order) };
  }
}
