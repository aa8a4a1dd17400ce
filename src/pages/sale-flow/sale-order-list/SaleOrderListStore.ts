import { inject, injectable } from '@client/base/container/storeContainer';
import { type LocalizationContextGetter, LocalizationToken } from '@client/base/i18n/localization';
import { BillState } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import type { SaleOrderRow } from '@client/contract/saleOrders';
import { DEFAULT_SORT, sortItemsOf } from '@client/vek-component/list/sortItems';
import { action, makeObservable } from 'mobx';
import { choiceRow, option, todayRow } from '@/components/list-filter/rowMakers';
import { type ListQuestion, PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { SaleOrderFlowApi } from '@/core/api/SaleOrderFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { type OrderDeliveryParams, saleOrderFilters } from './saleOrderFilters';
import { saleOrderRow } from './saleOrderRow';

@injectable()
export class SaleOrderListStore extends PageTableBaseStore<SaleOrderRow> {
  routeParam: OrderDeliveryParams = {};

  constructor(
    readonly api: SaleOrderFlowApi,
    readonly userStore: UserStore,
    @inject(LocalizationToken) private readonly localContext: LocalizationContextGetter,
    readonly permissionSvc: PermissionSvc,
    readonly bizParamsStore: BizParamsStore,
  ) {
    super();
    makeObservable(this);
    const { t } = this.localContext();
    this.fastAddBtnHidden = !this.may('add');
    this.disabled = !this.may('detail');
    this.updateSearchConfig({ hidden: true, placeholder: t('inputHintBillnoOrCustomer') });
    this.sortItems = sortItemsOf([
      [DEFAULT_SORT, t('default')],
      ['billno', t('_sort.bill')],
      ['prodate', t('date')],
      ['num', t('num')],
      ['totalsum', t('money')],
    ]);
  }

  private may(right: 'add' | 'detail' | 'disable' | 'printer'): boolean {
    return this.permissionSvc.hasPermission(permissionMap.saleOrder[right].id);
  }

  /** Makes this the list from which orders are delivered. Call it before the first load. */
  @action setUpForDelivery(params: OrderDeliveryParams = {}) {
    this.routeParam = params;
    this.disabled = !this.permissionSvc.hasPermission(permissionMap.sale.byOrder.id);
  }

  setUpFilterSearchData(): void {
    const { t } = this.localContext();
    const { defaultValue: dates } = this.routeParam;
    this.setFilterRows([
      { ...todayRow(), ...(dates && { start: dates.dateStart, end: dates.dateEnd }) },
      ...saleOrderFilters(this.basicData, this.routeParam),
      choiceRow('invalidflag', t('disable'), option(t('normal'), '0', true), option(t('disable'), '1')),
    ]);
  }

  protected requestPage({ sort, searchText, filter }: ListQuestion) {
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
      { title: t('_list.diffNum'), titleValue: diffnum },
      { title: t('_billing.payWayTotal'), titleValue: this.bizParamsStore.moneyText(paysum) },
    ];
  }

  /** Reloads one order; its row keeps its position. */
  async loadSingle(id: string): Promise<void> {
    const { dataList = [] } = await this.api.fetchList({ jsonparam: { id }, search_sum: 0 });
    for (const order of dataList) this.updateItemPropsForItem(this.getItemFormModel(order));
  }

  async disableBill(pk: string): Promise<void> {
    await this.api.disbaleBill({ pk });
    this.removeItemForKey(pk);
  }

  getItemFormModel(order: SaleOrderRow): TableListCellItem<SaleOrderRow> {
    const { t } = this.localContext();
    const isDisabled = order.invalidflag === BillState.disabled;
    return {
      ...saleOrderRow(order, this),
      swipeoutItems: [
        ...(this.may('disable') && !isDisabled ? [{ key: 'disable', text: t('disable') }] : []),
        ...(this.may('printer') ? [{ key: 'print', text: t('print'), backgroundColor: 'green' }] : []),
      ],
    };
  }
}
