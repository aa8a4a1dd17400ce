/*
 * Supplies what is particular to customers in a partner list: filters, sort fields, requests, row
 * form and totals. `startWith` fixes the debtor mode and the shop, on which the filters, the
 * requests and the totals then depend, so it belongs before a load. A load without an id follows
 * the base class and comes back here for the page request. A load with an id asks for one customer
 * and updates the rows already shown.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { CustomerRow } from '@client/contract/customers';
import { permissionMap } from '@client/contract/permissions';
import { sortItemsOf } from '@client/vek-component/list/sortItems';
import { action, makeObservable } from 'mobx';
import { TicketBinding } from '@/components/customer-ticket/TicketBinding';
import { SearchPushType, SearchType } from '@/components/list-filter/filterRow';
import { choiceRow, inputRow, option, pickerRow } from '@/components/list-filter/rowMakers';
import { type ListQuestion, type PageAnswer } from '@/components/page-tableview/PageTableBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { CustomerApi } from '@/core/api/CustomerApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { balanceSum, ENABLED, PartnerListStore } from '../partner-list/PartnerListStore';
import type { CustomerListParams } from './CustomerListParams';

export type CustomerItemModel = TableListCellItem<CustomerRow>;

const customerRights = permissionMap.basicMessage.customer;

@injectable()
export class CustomerStore extends PartnerListStore<CustomerRow> {
  /** The label of the filter's initial shop. */
  shopName = '';
  /**
   * Read by the filter rows, the requests and the balance total. After a change the filter rows
   * must be rebuilt, as `startWith` does.
   */
  debtorsOnly = false;
  readonly ticket: TicketBinding;

  constructor(
    readonly api: CustomerApi,
    readonly bizParamsStore: BizParamsStore,
    userStore: UserStore,
    private readonly permissionSvc: PermissionSvc,
  ) {
    super();
    this.ticket = new TicketBinding(api, userStore, bizParamsStore);
    makeObservable(this);
    this.fastAddBtnHidden = !permissionSvc.hasPermission(customerRights.add.id);
    this.updateSearchConfig({ placeholder: i18n.t('customerSearchHint') });
    // Reads the points parameter once. If it changes later, the sort items stay as they are until
    // `initSortItems` runs again.
    this.initSortItems();
  }

  get mayEdit(): boolean {
    return this.permissionSvc.hasPermission(customerRights.edit.id);
  }

  get showUserScore(): boolean {
    return this.bizParamsStore.isOn('usescore');
  }

  /**
   * Pairs of the server's sort field and its label: six with points in use, otherwise five.
   */
  @action.bound initSortItems(): void {
    this.sortItems = sortItemsOf([
      ['dwname', i18n.t('name')],
      ['lastbalance', i18n.t('balance')],
      ...(this.showUserScore ? [['totalscore', i18n.t('score')] as const] : []),
      // The trailing space is part of the server's field name.
      ['createoptime ', i18n.t('createTime')],
      ['lastBuyDays', i18n.t('daysSincePurchase')],
      ['lastPaidDate', i18n.t('lastPayment')],
    ]);
  }

  /**
   * Uses `debtorsOnly` and `shopName` as they are now, so both must be set beforehand. Among
   * debtors the status starts at all customers; otherwise it starts at the enabled ones and there
   * is no choice for all.
   */
  setUpFilterSearchData(): void {
    const { t } = i18n;
    const showsTicketState = this.bizParamsStore.isOn('sc_dwxxShowXpUserFlag');
    this.setFilterRows([
      { key: 'prodate', type: SearchType.SearchTypeDate, title: t('createTime'), start: '', end: '' },
      { ...pickerRow('shopid', SearchPushType.SearchPushTypeShop, t('shop')), value: this.shopName },
      pickerRow('sellerid', SearchPushType.SearchPushTypeStaff, t('clerk')),
      pickerRow('typeid', SearchPushType.SearchPushTypeCustCate, t('_customer.customerClass')),
      choiceRow(
        'delflag',
        t('status'),
        // A disabled customer may still owe.
        ...(this.debtorsOnly ? [option(t('all'), '', true)] : []),
        option(t('stateEnabled'), ENABLED, !this.debtorsOnly),
        option(t('stateDisabled'), '1'),
      ),
      ...(showsTicketState
        ? [
            choiceRow(
              'xpUserFlag',
              t('eReceiptLinked'),
              option(t('allFilter'), '', true),
              option(t('yesOption'), '1'),
              option(t('noOption'), '0'),
            ),
          ]
        : []),
      choiceRow(
        'special',
        t('specialCustomer'),
        option(t('all'), '', true),
        option(t('Yes'), '1'),
        option(t('No'), '0'),
      ),
      inputRow('extCity', t('_customer.city')),
    ]);
  }

  /** Where the list starts. The filters of an earlier start are dropped. */
  startWith({ debtorsOnly = false, shopId, shopName }: CustomerListParams = {}): void {
    // The order matters: the mode and the emptied label go into the rebuilt rows, and the shop is
    // set on those rows afterwards. A rebuild after `setParam` would work with the new label but
    // come too late for the shop's id.
    this.debtorsOnly = debtorsOnly;
    this.shopName = '';
    this.rebuildFilterRows();
    this.setParam(shopId, shopName);
  }

  /** Sets the initial shop filter; "0" means all shops. */
  setParam(shopId?: string, shopName?: string): void {
    if (!shopId || shopId === '0') return;
    if (shopName) this.shopName = shopName;
    // Changes the default and not just the current choice, so resetting the filters comes back to
    // this shop. `value` is the label shown, `paramValue` the id that is sent.
    this.defaultFilterUpdate({ shopid: { value: this.shopName, paramValue: shopId } });
  }

  /**
   * The filter is spread last, so its entries win over the others. Debtors of shop "2" searched
   * for with "ann" are requested with `dwname: 'ann'`, `debtFlag: '1'` and `shopid: '2'`.
   */
  protected requestPage({ sort, searchText, filter }: ListQuestion) {
    return this.api.getCustomerListData({
      ...this.getCommonParam(),
      ...sort,
      jsonparam: { dwname: searchText, ...(this.debtorsOnly && { debtFlag: '1' }), ...filter },
    });
  }

  /** The shop whose debts are listed, if it is a single one. */
  get debtShop(): { name?: string; value: string } | undefined {
    const { value: name, paramValue } = this.filterRowsMap.get('shopid') ?? {};
    const value = String(paramValue ?? '');
    // Number() gives 0 for an empty value and for "0", and NaN for one such as "2,5", so none of
    // these counts as a single shop. "2" does, but only in a list of debtors.
    return this.debtorsOnly && Number(value) ? { name, value } : undefined;
  }

  /** With an id, reloads only that customer, who keeps the position, or leaves a list of debts without owing any more. */
  async load(refresh = false, id?: string): Promise<CustomerRow[]> {
    if (!id) return super.load(refresh);
    const { shopid } = this.getFilterParam();
    // Repeats the debt and shop conditions, so the customer comes back with the debt in that shop
    // and not with the total. The search text and the other filters are left out and cannot make
    // the customer drop out of the list.
    const debts = this.debtorsOnly && { debtFlag: '1', ...(shopid && { shopid: String(shopid) }) };
    const { dataList = [] } = await this.api.getCustomerListData({ jsonparam: { id, ...debts } });
    this.showReloaded(dataList);
    // An empty answer removes the row only among debtors, where it means that nothing is owed any
    // more under these conditions.
    if (debts && !dataList.length) this.removeItemForKey(id);
    return dataList;
  }

  /**
   * The customer's id is also the row's key, which `load` relies on when it removes a row by id.
   */
  getItemFormModel(originData: CustomerRow): CustomerItemModel {
    return {
      key: originData.id,
      header: { title: originData.dwname },
      swipeoutItems: this.swipeItemsOf(originData),
      originData,
    };
  }

  protected getBottomItems(
    { lastbalance }: Partial<CustomerRow>,
    { count = 0 }: PageAnswer<CustomerRow, unknown>,
  ) {
    // The balance total appears only where customers have a balance. The number of customers is
    // there in both cases, and is 0 if the answer has no count.
    return [
      ...(this.bizParamsStore.hasCustomerBalance() ? [balanceSum(lastbalance, this.debtorsOnly)] : []),
      { title: i18n.t('customerListTitle'), titleValue: count },
    ];
  }

  protected requestEnabled(pk: string, isEnabled: boolean) {
    return isEnabled ? this.api.enableCustomer({ pk }) : this.api.disableCustomer({ pk });
  }

  /** Disables the customer, or enables a disabled one. */
  disableCustomer(row: CustomerItemModel): Promise<void> {
    return this.toggleEnabled(row);
  }
}
