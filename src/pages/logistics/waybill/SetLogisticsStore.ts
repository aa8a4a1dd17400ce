/*
 * Holds the state of one waybill form and turns it into requests: an order for one bill or a
 * batch, or the registration of a typed number. initRouteParam must finish before
 * getLastLogisticsInfo, whose prefill reads the customer's name and phone from routeParams.
 * Receiver look-ups may run on after these promises resolve, and they drop their result if
 * receiveItem has been replaced meanwhile. The form and save share one cached company look-up for
 * the typed number. Saving keeps whatever waybill code and bill id come back.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { isIdSet } from '@client/base/util/isIdSet';
import { randomUuid } from '@client/base/util/randomUuid';
import {
  AddressKind,
  type ExpressItem,
  type LogisticsAddressItem,
  type LogisticsInfo,
  type WaybillResult,
} from '@client/contract/logistics';
import type { Id } from '@client/contract/session';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { CustomerDao } from '@/core/database/dao/CustomerDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { type ChosenProvider, joinedAddress, LogisticsSvc } from '../LogisticsSvc';
import { seesPhones } from '../seesPhones';
import { AddressType } from './AddressType';
import { getReceiveItem, getSendItem, isSentTo, needsSplit } from './logisticsInfo';
import type { PickupTime } from './pickupTimes';
import type { SetLogisticsParams } from './SetLogisticsParams';

/** The company whose labels have several sizes. */
const WITH_LABEL_SIZES = '90';

export const LogisticsTab = { order: 0, fillNumber: 1 } as const;

/** The waybill of a bill, or of several bills that are sent together: ordered here, or typed. */
@injectable()
export class SetLogisticsStore {
  @observable activeTabIndex: number = LogisticsTab.order;
  @observable.ref sendItem?: LogisticsAddressItem;
  /**
   * Late look-ups compare this by identity, which works because observable.ref keeps the very
   * object that was set. Replace it to change it: edits inside it notify no observer.
   */
  @observable.ref receiveItem?: LogisticsAddressItem;
  /** The company that the waybill is ordered from. */
  @observable.ref providerItem?: ChosenProvider;
  /** 1: the consignee pays. */
  @observable payType = 0;
  @observable.ref serviceTime?: PickupTime;
  @observable sfTemplateIndex = 0;
  /** The bills of a batch. */
  @observable.ref expressItems: readonly ExpressItem[] = [];
  @observable number = '';
  /**
   * Undefined while neither the route nor the user has given a number; mobile then follows the
   * receiver.
   */
  @observable private typedMobile?: string;
  /** The company that the typed number belongs to. */
  @observable.ref numberProvider?: ChosenProvider;
  @observable.ref routeParams: SetLogisticsParams = {};
  logisticsBillCode = '';
  logisticsBillId: Id = '';

  /** Names the order until its waybill has arrived. */
  private hashkey = randomUuid();
  /**
   * The latest company look-up and the number it was started for. Keeping the promise lets callers
   * that come while it runs share one request.
   */
  private lookup?: { number: string; company: Promise<ChosenProvider | undefined> };

  constructor(
    private readonly svc: LogisticsSvc,
    private readonly saleFlowApi: SaleFlowApi,
    private readonly customerDao: CustomerDao,
    private readonly bizParamsStore: BizParamsStore,
  ) {
    makeObservable(this);
  }

  /**
   * The order must match the values of LogisticsTab, because the tab bar reports a position. The
   * titles are translated once, when the store is created.
   */
  readonly tabItems = [
    { key: 'expressDelivery', item: { title: i18n.t('arrangeShipping') } },
    { key: 'fillLogisticsNumber', item: { title: i18n.t('enterWaybillNo') } },
  ];

  @computed get isSfLogistics(): boolean {
    return String(this.providerItem?.providerId) === WITH_LABEL_SIZES;
  }

  /** The phone number for tracking a typed waybill: the receiver's, unless the user types another. */
  @computed get mobile(): string {
    // With ??, a typed number that was cleared to '' stays empty; with ||, an empty mobile falls
    // through to phone.
    return this.typedMobile ?? (this.receiveItem?.mobile || this.receiveItem?.phone || '');
  }

  /** The user may not see the receiver's phone number, which is used all the same. */
  get isMobileHidden(): boolean {
    return this.typedMobile === undefined && this.mobile !== '' && !seesPhones(AddressKind.receiver);
  }

  get isBatchOrder(): boolean {
    return this.routeParams.isMerge === true;
  }

  /**
   * With isMerge, "12,15" gives ["12", "15"]; otherwise the whole id is one entry, and without an
   * id there are none.
   */
  getBillIds(): string[] {
    const { id } = this.routeParams;
    if (!id) return [];
    return this.isBatchOrder ? String(id).split(',') : [String(id)];
  }

  // Set-up

  async initRouteParam(params: SetLogisticsParams): Promise<void> {
    // Runs before the first await, so the right tab is set at once. typedMobile takes the route's
    // phone here, before readCustomer puts the customer's own into routeParams.
    runInAction(() => {
      this.routeParams = { ...params };
      this.activeTabIndex = params.type === 'fillCode' ? LogisticsTab.fillNumber : LogisticsTab.order;
      this.number = params.logisNo ?? '';
      this.typedMobile = params.mobile;
    });
    // The save reports a failure.
    if (this.number) this.getProviderInfo().catch((error) => kwlog(`getProviderInfo: ${error}`));
    if (this.isBatchOrder) await this.prefillBatchSender();
    else if (isIdSet(params.dwid)) await this.readCustomer(params.dwid);
  }

  /**
   * A failure is only logged: the form opens without sender and list, but the order can still use
   * the ids from the route.
   */
  private async prefillBatchSender() {
    const ids = this.getBillIds();
    if (!ids.length) return;
    try {
      const info = await this.svc.preBatchSave(ids);
      if (!info) return;
      runInAction(() => {
        this.sendItem = getSendItem(info);
        this.expressItems = info.bills ?? [];
      });
    } catch (error) {
      kwlog(`preBatchSave error:${error}`);
    }
  }

  /**
   * The customer's record wins over the route's name and phone. A failed read counts as no
   * customer, and an empty phone leaves the route's in place.
   */
  private async readCustomer(id: Id) {
    const customer = await this.customerDao.getCustomerWithID(id).catch(() => undefined);
    if (!customer) return;
    const { name: customerName, phone: mobile } = customer;
    this.changeRouteParams({ customerName, ...(mobile && { mobile }) });
  }

  @action private changeRouteParams(changes: SetLogisticsParams) {
    this.routeParams = { ...this.routeParams, ...changes };
  }

  /** 1 if the shop's setting makes the consignee pay. */
  async getLogisticsConfig(): Promise<number> {
    const { data } = await this.saleFlowApi.getLogisMerchantParams({});
    return data?.consigneePay === true ? 1 : 0;
  }

  async refreshLogisticsConfig(): Promise<void> {
    const payType = await this.getLogisticsConfig();
    runInAction(() => {
      this.payType = payType;
    });
  }

  /** Fills in the sender, the receiver and who pays. The receiver may follow after the promise resolves. */
  async getLastLogisticsInfo(): Promise<void> {
    // Read first but applied last: prefill may set payType from the information it loads, and the
    // shop's setting has to win over that.
    const consigneePays = await this.getLogisticsConfig();
    if (!this.isBatchOrder) await this.prefill();
    if (consigneePays) runInAction(() => (this.payType = 1));
  }

  private async prefill() {
    const { dwid, id, addr, customerName, mobile, logisAddressId } = this.routeParams;
    // A missing, zero or non-numeric id becomes 0 or NaN here, and so means that no address was
    // chosen.
    const addressId = Number(logisAddressId) ? logisAddressId : undefined;
    const info = await this.svc.getLastLogisticsInfo(
      dwid,
      addressId,
      !this.bizParamsStore.isLogisGetCustAddr(),
      id,
    );
    const isAddressKnown = addr && customerName && mobile && !this.bizParamsStore.isMultiAddr();
    const given = { addr, name: customerName, phone: mobile };
    const query = { type: AddressKind.receiver, contactId: dwid };

    if (info && (isAddressKnown || isIdSet(info.senderId))) {
      const sender = getSendItem(info);
      if (sender) this.setLogisticsAddressItem(sender, AddressType.SEND);
    }
    // Empty values are left out, so that spreading this over info doesn't wipe the name and phone
    // there.
    const customer = {
      ...(customerName && { receiverName: customerName }),
      ...(mobile && { receiverMobile: mobile }),
    };
    // The customer's last parcel may have gone to another address than that of this bill, or to a former phone number.
    const receiver =
      info && !addr
        ? info
        : { ...(info && addr && isSentTo(info, addr) ? info : { receiverNeedSplitAddr: addr }), ...customer };
    // An address picked by id is shown as the service returned it. A fully known one is matched
    // with the customer's addresses or added to them. Otherwise the address look-up goes first,
    // and the receiver built above is the fallback.
    if (isIdSet(addressId)) {
      if (info) this.showReceiver(info);
    } else if (isAddressKnown) {
      const lookup = this.svc.saveNotSameAddr(given, query);
      this.fillReceiver(lookup.then((address) => address ?? getReceiveItem(receiver)));
    } else if (info) {
      runInAction(() => {
        this.payType = info.payType ?? 0;
      });
      this.fillReceiver(this.svc.getLogisAddrItem(given, query), () => this.showReceiver(receiver));
    }
  }

  /** Takes a receiver that is still being looked up, unless the user has chosen one by then. */
  private fillReceiver(lookup: Promise<LogisticsAddressItem | undefined>, otherwise?: () => void) {
    // A choice by the user puts another object in receiveItem, and the late result is then
    // dropped.
    const before = this.receiveItem;
    const take = (address?: LogisticsAddressItem) => {
      if (this.receiveItem !== before) return;
      if (address) this.setLogisticsAddressItem(address, AddressType.RECEIVE);
      else otherwise?.();
    };
    // A failed look-up counts as one that found nothing, so a fallback still runs.
    lookup.then(take, (error) => {
      kwlog(`receiver lookup: ${error}`);
      take();
    });
  }

  private showReceiver(info: LogisticsInfo) {
    // Without a name or address, an earlier receiver must not be replaced by an empty one.
    if (!info.receiverName && !info.receiverAddress && !info.receiverNeedSplitAddr) return;
    kwlog(`getReceiveItem raw data:${JSON.stringify(info)}`);
    const receiver = getReceiveItem(info);
    this.setLogisticsAddressItem(receiver, AddressType.RECEIVE);
    if (needsSplit(info) && this.bizParamsStore.isLogisGetCustAddr())
      void this.validateAndFallbackReceiveAddress(receiver, info);
  }

  /** Lets the service split an address that was not split completely here. */
  private async validateAndFallbackReceiveAddress(
    receiver: LogisticsAddressItem,
    { receiverAddress, receiverNeedSplitAddr }: LogisticsInfo,
  ): Promise<void> {
    kwlog(`[validateFallback] province=${JSON.stringify(receiver)}`);
    const text = receiverAddress || receiverNeedSplitAddr || '';
    // The local split stands only if the region is complete and the joined parts give the whole
    // text again. If parsing lost or changed anything, the service is asked.
    const isComplete = receiver.province && receiver.city && receiver.area;
    if (isComplete && joinedAddress(receiver) === text) return;
    const found = await this.svc.recognizeAddress(text);
    // Checked after the wait, as another receiver may have been chosen meanwhile. A result without
    // province or detail is ignored.
    if (this.receiveItem !== receiver || !found?.province || !found.detail) return;
    const { province, city, area, detail } = found;
    this.setLogisticsAddressItem({ ...receiver, province, city, area, detail }, AddressType.RECEIVE);
  }

  // Changes

  /** Takes a bill out of the batch, unless it is the last one. */
  @action leaveOut(billId: string) {
    if (this.expressItems.length < 2) return;
    this.expressItems = this.expressItems.filter(({ id }) => id !== billId);
    // getBillIds reads the ids from here, so the order drops the bill too: "a,b,c" without b
    // becomes "a,c".
    this.changeRouteParams({ id: this.expressItems.map(({ id }) => id).join(',') });
  }

  @action setActiveTabIndex(index: number) {
    this.activeTabIndex = index;
  }

  @action setLogisticsAddressItem(address: LogisticsAddressItem, type: AddressType) {
    if (type === AddressType.SEND) this.sendItem = address;
    else this.receiveItem = address;
  }

  @action setProvider(provider: ChosenProvider | undefined) {
    this.providerItem = provider;
  }

  @action setPayType(payType: number) {
    this.payType = payType;
  }

  @action setServiceTime(time: PickupTime) {
    this.serviceTime = time;
  }

  @action setLabelSize(index: number) {
    this.sfTemplateIndex = index;
  }

  @action setNumber(number: string) {
    this.number = number.trim();
    // Another number's company must not stay on display; if trimming leaves the number unchanged,
    // its company is kept.
    if (this.lookup?.number !== this.number) this.numberProvider = undefined;
  }

  @action setMobile(mobile: string) {
    this.typedMobile = mobile.trim();
  }

  // Saving

  async logisticsBilling(): Promise<void> {
    const { sendItem, receiveItem, providerItem, payType, serviceTime, routeParams } = this;
    const order = {
      sendItem,
      receiveItem,
      providerItem,
      payType,
      dwid: routeParams.dwid ?? '',
      pickStartTime: serviceTime?.start,
      pickEndTime: serviceTime?.end,
      hashkey: this.hashkey,
    };
    this.takeResult(
      this.isBatchOrder
        ? await this.svc.batchLogisticsBilling({ ...order, bizOrderIds: this.getBillIds() })
        : await this.svc.logisticsBilling({
            ...order,
            bizOrderId: routeParams.id,
            ...(this.isSfLogistics && { printSize: this.sfTemplateIndex }),
          }),
    );
    // Reached only after success, so a retry after an error sends the same key, and the next order
    // gets a new one.
    this.hashkey = randomUuid();
  }

  private takeResult({ logisBillCode, bizOrderId }: WaybillResult) {
    if (logisBillCode) this.logisticsBillCode = logisBillCode;
    if (isIdSet(bizOrderId)) this.logisticsBillId = bizOrderId;
  }

  /** Looks up the company of the typed number, once for each number. */
  async getProviderInfo(): Promise<ChosenProvider | undefined> {
    const { number } = this;
    // A look-up for the same number is reused, finished or not; changing TD1 to HY2 starts a new
    // one.
    if (this.lookup?.number !== number) this.lookup = { number, company: this.requestCompany(number) };
    const { lookup } = this;
    try {
      const company = await lookup.company;
      // If the number has changed meanwhile, the caller still gets the answer, but it isn't shown.
      if (this.number === number) runInAction(() => (this.numberProvider = company));
      return company;
    } catch (error) {
      // Forgets the failure so that the next call asks again, unless a newer look-up has taken its
      // place.
      if (this.lookup === lookup) this.lookup = undefined;
      throw error;
    }
  }

  private async requestCompany(number: string): Promise<ChosenProvider | undefined> {
    const company = await this.svc.saveOtherLogisticsBill(number);
    return isIdSet(company?.id) ? { providerId: company.id, name: company.name } : undefined;
  }

  /** Registers the typed number, and resolves with its company. A number that no company knows is only stored. */
  async save(): Promise<ChosenProvider | undefined> {
    const { number, mobile } = this;
    const pk = String(this.routeParams.id);
    // A failed look-up throws here, before any request that changes the bill, so the number stored
    // on it stays.
    const company = await this.getProviderInfo();
    if (company) {
      const { providerId, name } = company;
      this.takeResult(
        await this.svc.subscribeLogisTrack({ providerId, company: name, number, billId: pk, mobile }),
      );
      return company;
    }
    // A failed cancel is only logged and doesn't stop the new number from being stored.
    await this.saleFlowApi
      .cacelLogisNoOfSaleDeliver({ pk })
      .catch((error) => kwlog(`cancelWaybill: ${error}`));
    await this.saleFlowApi.setLogisNoToSaleDeliver({
      pk,
      jsonparam: { 'logis.billno': number, action: 'edit' },
    });
    return undefined;
  }
}
