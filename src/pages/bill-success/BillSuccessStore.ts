/*
 * Holds the state of the page shown after saving bills and decides what it offers. `open` stores
 * the config first, then loads the ticket and the logistics facts according to getters that read
 * this config. Waybills are tracked per bill id, because one page can stand for several bills, and
 * booking results update that list. A waybill number typed in by the user is stored on the bills
 * and then shown by replacing the config.
 */
import { container, injectable } from '@client/base/container/storeContainer';
import type { BusEvents } from '@client/base/events/eventMaps';
import { i18n } from '@client/base/i18n/i18n';
import { logFailure } from '@client/base/log/logFailure';
import type { TicketInfo } from '@client/contract/customers';
import { DeliverType } from '@client/contract/DeliverType';
import type { SaleBillRecord } from '@client/contract/saleBills';
import type { Id } from '@client/contract/session';
import { action, makeObservable, observable, runInAction } from 'mobx';
import { BillType } from '@/billing/BillType';
import type { BillSuccessConfig } from '@/billing/save/BillSuccessConfig';
import { splitIds } from '@/components/entity-picker/pickerRow';
import { BizParamApi } from '@/core/api/BizParamApi';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { AppStore } from '@/core/app/AppStore';
import { DocSvc } from '@/core/documents/DocSvc';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { UserEventStatisticsSvc } from '@/core/usage/UserEventStatisticsSvc';
import { isWaybillOf } from '@/pages/logistics/isWaybillOf';

@injectable()
export class BillSuccessStore {
  /**
   * Observed by reference: observers notice a new object but not a change inside the current one.
   * Whoever changes the config must pass a copy to `setConfig`, as `setLogisNoToSaleDeliver` does.
   */
  @observable.ref config: BillSuccessConfig = {};
  @observable.ref eTicketData?: TicketInfo;
  @observable.ref billInfo?: Pick<SaleBillRecord, 'logisAddressId'>;
  /** The bills that have a waybill. */
  @observable.ref private shippedIds: readonly string[] = [];
  /** The bill's payment by code has been made. */
  @observable aggregatePayBillStatus = false;
  /**
   * Not observable, so a change of it alone redraws nothing.
   */
  bizOrderId?: Id;
  /** The waybill number being entered. */
  logisNo = '';
  /** The last detail row is a waybill number that was entered on this page. */
  hasSetLogisNo = false;

  /**
   * Once true it stays true for the life of the store, even after `setConfig`, and keeps the
   * logistics entry hidden.
   */
  @observable private hasManualWaybill = false;

  constructor(
    private readonly api: SaleFlowApi,
    private readonly bizParamsStore: BizParamsStore,
    readonly appStore: AppStore,
    readonly userStore: UserStore,
    readonly docSvc: DocSvc,
    readonly userEventStatisticsSvc: UserEventStatisticsSvc,
  ) {
    makeObservable(this);
  }

  /** Shows a saved bill, and loads its electronic ticket and logistics facts in the background. */
  @action open(config: BillSuccessConfig) {
    // Must come first, since the getters used below read the stored config and not the argument.
    this.setConfig(config);
    const { pk = '', billType } = config;
    // The ticket needs exactly one bill, so `pk` is a single id here. A failure is logged and the
    // page simply stays without a ticket.
    if (this.isShowETicket) this.loadTicket(pk, billType).catch(logFailure('loadTicket'));
    if (this.showSetLogistics && billType === BillType.Sale)
      this.loadBillInfo(pk).catch(logFailure('loadBillInfo'));
  }

  @action setConfig(config: BillSuccessConfig) {
    this.config = config;
  }

  /** Deliveries and purchase batches save several bills at once. */
  get billIds(): string[] {
    // A `pk` of '1,2' gives two ids, and the rules for ticket and logistics depend on their
    // number.
    return splitIds(this.config.pk);
  }

  // The electronic ticket

  get isShowETicket(): boolean {
    const { billType, deliverType } = this.config;
    if (this.billIds.length !== 1) return false;
    if (billType === BillType.Sale) return this.bizParamsStore.isOn('sc_shareUseNewWay');
    // Without separate sales every delivery counts as delivering an order. With them, only one
    // whose `deliverType` is `SaleOrder` does.
    const deliversOrder =
      billType === BillType.SaleDeliver &&
      (!this.bizParamsStore.getUseSaleSeparate() || deliverType === DeliverType.SaleOrder);
    return (
      (billType === BillType.SaleOrder || deliversOrder) &&
      this.bizParamsStore.isOn('sc_salesOrderShareUseNewWay')
    );
  }

  async loadTicket(billid: string, billType?: BillType): Promise<void> {
    // Delivering the goods of an order makes a sales bill.
    const type = billType === BillType.SaleOrder ? '2' : '1';
    const ticket = await container.resolve(BizParamApi).fetchBillETicketData({ billid, type });
    // Code after an `await` no longer runs inside the calling action, so the change needs an
    // action of its own.
    runInAction(() => {
      this.eTicketData = ticket;
    });
  }

  // Logistics

  /** Goods that a logistics company collects the money for have their waybill already. */
  get showSetLogistics(): boolean {
    const { billType, isAgencyPay } = this.config;
    const isShipped = billType === BillType.Sale || billType === BillType.SaleDeliver;
    return isShipped && this.billIds.length > 0 && !isAgencyPay && !this.hasManualWaybill;
  }

  /** The bills that have no waybill yet. */
  get unshippedIds(): string[] {
    return this.billIds.filter((id) => !this.shippedIds.includes(id));
  }

  get isSetLogistics(): boolean {
    // Also true when there is no bill at all. `showSetLogistics` checks for that case separately,
    // so no entry appears then.
    return this.unshippedIds.length === 0;
  }

  private async loadBillInfo(pk: string) {
    const bill = await this.api.fetchSalesBillFormSilently({ jsonparam: { pk } });
    runInAction(() => {
      this.billInfo = bill;
      // A stored waybill number means the goods were booked before, so the page starts with the
      // details instead of the booking.
      if (bill.logis_billno) this.shippedIds = this.billIds;
    });
  }

  @action setBizOrderId(result: BusEvents['LogisticsBillingSuccessed']) {
    // The event bus reaches every open page, and a result for other bills must not change this
    // one.
    if (!isWaybillOf(result, this.billIds)) return;
    const { isCancel, bizOrderId, manually, billIds } = result;
    // A result without `billIds` covers all bills of the page. With bills 1 and 2, a report for
    // '1' leaves 2 unshipped; a cancellation without ids then leaves both unshipped.
    const ids = billIds === undefined ? this.billIds : splitIds(String(billIds));
    // The reported ids are taken out before they are added again, so a repeated report creates no
    // duplicates.
    const others = this.shippedIds.filter((id) => !ids.includes(id));
    this.shippedIds = isCancel ? others : [...others, ...ids];
    // A result without an order id keeps the earlier one, while a cancellation clears it.
    this.bizOrderId = isCancel ? undefined : (bizOrderId ?? this.bizOrderId);
    // Relies on `shippedIds` being updated above: the entry disappears only once the last bill has
    // its waybill.
    if (manually && this.isSetLogistics) this.hasManualWaybill = true;
  }

  /** Stores `logisNo` on every bill, and shows it as the last detail row. */
  async setLogisNoToSaleDeliver(): Promise<void> {
    // Copied before the first request, so typing meanwhile can't give the bills different numbers.
    const { logisNo } = this;
    for (const pk of this.billIds) {
      // The old number is removed before the new one is set. A failed removal is only logged, but
      // a failed store ends the loop and rejects: earlier bills keep the new number and the row
      // stays unchanged.
      await this.api.cacelLogisNoOfSaleDeliver({ pk }).catch(logFailure('cacelLogisNoOfSaleDeliver'));
      await this.api.setLogisNoToSaleDeliver({ pk, jsonparam: { 'logis.billno': logisNo, action: 'edit' } });
    }
    const { items } = this.config;
    // A config that uses sections has no `items`; the number is stored but gets no row.
    if (!items) return;
    // After '111' the rows are Quantity and 111. Entering '222' cuts off the last row first,
    // giving Quantity and 222.
    const others = this.hasSetLogisNo ? items.slice(0, -1) : items;
    this.setConfig({
      ...this.config,
      items: [...others, { title: i18n.t('deliveryWaybillNo'), value: logisNo }],
    });
    this.hasSetLogisNo = true;
  }

  // Payment by code

  @action setAggregatePayStatus(isPaid: boolean) {
    this.aggregatePayBillStatus = isPaid;
  }

  async getBillPayStatus(): Promise<boolean> {
    const { billType, pk = '' } = this.config;
    const { data } = await this.api.fetchBillPayStatus({ billType, pk });
    // An answer without data counts as unpaid.
    return Boolean(data?.paid);
  }
}
