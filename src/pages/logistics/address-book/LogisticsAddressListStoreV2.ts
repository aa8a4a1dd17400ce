/*
 * Keeps the two lists of an address book and decides, from the route params, where they come from
 * and where changes go. With the tag 'customer' the lists are taken from the params and changed
 * only in memory; with the other tags they are loaded from the service. The params must be set
 * before load(), which reads them. Each change replaces a whole array, and the computed lists
 * derive from it what the screen shows, without the removed entries and narrowed by the search
 * text.
 */
import { injectable } from '@client/base/container/storeContainer';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { randomUuid } from '@client/base/util/randomUuid';
import type { OtherAddress } from '@client/contract/customers';
import { AddressKind, type LogisticsAddressItem } from '@client/contract/logistics';
import type { Id } from '@client/contract/session';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { CustomerApi } from '@/core/api/CustomerApi';
import { LogisticsSvc } from '../LogisticsSvc';
import type { LogisticsAddressListParams, OtherAddressItem } from './addressListParams';

/**
 * A missing flag becomes NaN and so counts as not default; "1" is default and "0" is not.
 */
export const isDefaultAddress = ({ defaultFlag }: { defaultFlag?: string }) => Number(defaultFlag) === 1;

/**
 * The id decides if the first entry has one, otherwise the local key. Two entries with neither are
 * never the same.
 */
const isSame = (a: OtherAddressItem, b: OtherAddressItem) =>
  a.id !== undefined ? a.id === b.id : a.$$key !== undefined && a.$$key === b.$$key;

/**
 * Replaces a matching entry in its place, or appends the entry if there is none. The result is a
 * new array, which the observable refs need to notice a change.
 */
const put = <Entry>(list: readonly Entry[], entry: Entry, isEntry: (other: Entry) => boolean): Entry[] =>
  list.some(isEntry) ? list.map((other) => (isEntry(other) ? entry : other)) : [...list, entry];

/**
 * The fields are joined without a separator, so "LeedsHolbeck" matches a city followed by its
 * area. Missing fields count as empty, and upper and lower case differ.
 */
const withText = (text: string) => (entry: Partial<LogisticsAddressItem & OtherAddress>) =>
  [entry.name, entry.mobile, entry.province, entry.city, entry.area, entry.detail, entry.addr]
    .join('')
    .includes(text);

/** The senders' addresses, or those of customers. For the customer form it only changes the form's working list. */
@injectable()
export class LogisticsAddressListStoreV2 {
  /** All entries; those that the customer form has removed keep their place with the flag -1. */
  @observable.ref list: readonly LogisticsAddressItem[] = [];
  /**
   * With observable.ref only a new array is noticed, not a change inside it, so the methods below
   * assign and never modify in place.
   */
  @observable.ref otherAddressItems: readonly OtherAddress[] = [];
  @observable refreshState = RefreshState.Idle;
  @observable searchText = '';
  routeParams: LogisticsAddressListParams = { tag: 'receive' };
  /**
   * Lets load() find out whether a later load has started in the meantime.
   */
  private readonly requests = new LatestRequest();

  constructor(
    private readonly svc: LogisticsSvc,
    private readonly customerApi: CustomerApi,
  ) {
    makeObservable(this);
  }

  get isCustomerAdd(): boolean {
    return this.routeParams.tag === 'customer';
  }

  /**
   * The customer form's addresses count as receiver addresses too.
   */
  get type(): AddressKind {
    return this.routeParams.tag === 'send' ? AddressKind.sender : AddressKind.receiver;
  }

  get showsOtherAddresses(): boolean {
    return !this.routeParams.onlyStructured && this.type === AddressKind.receiver;
  }

  /**
   * Outside the customer form the service has already applied the search text, so only removed
   * entries are filtered out here.
   */
  @computed get shownItems(): LogisticsAddressItem[] {
    const kept = this.list.filter(({ flag }) => flag !== -1);
    return this.isCustomerAdd && this.searchText ? kept.filter(withText(this.searchText)) : kept;
  }

  /**
   * The request for these addresses carries no search text, so they are filtered here for every
   * tag.
   */
  @computed get shownOtherItems(): OtherAddress[] {
    const kept = this.otherAddressItems.filter(({ flag }) => flag !== -1);
    return this.searchText ? kept.filter(withText(this.searchText)) : kept;
  }

  /**
   * The customer form's arrays are used directly, not copied. They stay unchanged because later
   * edits build new ones. For the other tags the lists wait for load().
   */
  @action setRouteParams(params: LogisticsAddressListParams) {
    this.routeParams = params;
    if (!this.isCustomerAdd) return;
    this.list = params.adressItems ?? [];
    this.otherAddressItems = params.otherAddressItems ?? [];
  }

  @action setRefreshState(state: RefreshState) {
    this.refreshState = state;
  }

  @action setSearchText(text: string) {
    this.searchText = text;
  }

  /**
   * Customer ids are sent only for the tag 'receive'; a sender's request has just the type and the
   * search text. Both requests run side by side, and if one fails neither list changes.
   */
  async load(): Promise<void> {
    if (this.isCustomerAdd) return;
    const { tag, dwid, dwids } = this.routeParams;
    const isLatest = this.requests.start();
    const [list, others] = await Promise.all([
      this.svc.getLogisticsAddressList({
        type: this.type,
        ...(tag === 'receive' && dwid && { contactId: dwid }),
        ...(tag === 'receive' && dwids && { contactIds: dwids }),
        ...(this.searchText && { searchKey: this.searchText }),
      }),
      this.showsOtherAddresses && dwid ? this.loadOtherAddresses(dwid) : [],
    ]);
    // Drops an overtaken answer: if the one for "a" arrives after the search for "ab" has started,
    // it must not replace the newer result.
    if (!isLatest()) return;
    // Code after an await is outside any action, so the two assignments are wrapped to take effect
    // together.
    runInAction(() => {
      this.list = list;
      this.otherAddressItems = others;
    });
  }

  private async loadOtherAddresses(pk: string) {
    // The default covers a customer record without this field, which then gives an empty list.
    const { otherAddress = [] } = await this.customerApi.getCustomerMessage({
      pk,
      action: 'edit',
      needAddressBook: '1',
    });
    return otherAddress;
  }

  // Structured addresses

  async deleteAddress(id: Id): Promise<void> {
    // The list itself is left as it is; the caller has to load again.
    await this.svc.deleteLogisticsAddress(id);
  }

  /**
   * A new default entry first sets the flag of all others to "0", so at most this one has "1". An
   * entry that is not default leaves the other flags alone.
   */
  @action addListItem(entry: LogisticsAddressItem) {
    const isEntry = (other: LogisticsAddressItem) => other.id === entry.id;
    const others = isDefaultAddress(entry)
      ? this.list.map((other) => ({ ...other, defaultFlag: '0' }))
      : this.list;
    this.list = put(others, entry, isEntry);
  }

  /**
   * An entry with isManuadd disappears entirely. Any other one with this id stays with the flag
   * -1, so the form can still see that it was removed.
   */
  @action deleteListItem(id: Id) {
    this.list = this.list
      .filter((entry) => entry.id !== id || !entry.isManuadd)
      .map((entry) => (entry.id === id ? { ...entry, flag: -1 } : entry));
  }

  // Addresses that are one text

  /** Takes an address from the edit page. A default one is the only default. */
  @action putOtherAddrItem(returned: OtherAddressItem): OtherAddress {
    // An address without an id gets a random key, unless it already has one from an earlier edit.
    // Without it isSame() could not find the entry again.
    const { id, $$key = id === undefined ? randomUuid() : undefined } = returned;
    const entry: OtherAddress = { addr: '', ...returned, ...($$key && { $$key }) };
    this.otherAddressItems = put(this.otherAddressItems, entry, (other) => isSame(entry, other));
    // Runs after put(), because it goes through the list and the entry has to be in it to receive
    // the "1".
    if (isDefaultAddress(entry)) this.markLocalDefaultAddr(entry);
    return entry;
  }

  @action markLocalDefaultAddr(entry: OtherAddress) {
    this.otherAddressItems = this.otherAddressItems.map((other) => ({
      ...other,
      defaultFlag: isSame(entry, other) ? '1' : '0',
    }));
  }

  async saveOtherAddrItem(entry: OtherAddress): Promise<void> {
    const { dwid } = this.routeParams;
    // In the customer form, or without a customer, the entry remains in memory only.
    if (this.isCustomerAdd || !dwid) return;
    await this.customerApi.saveBillAddress({
      dwId: dwid,
      addrId: entry.id,
      addr: entry.addr,
      contactName: entry.name,
      mobile: entry.mobile,
      setDefault: isDefaultAddress(entry),
    });
    // Replaces the local entry by the stored one, which has its id from the service.
    await this.load();
  }

  /**
   * The request comes first, so a failure leaves the list untouched. An entry without an id was
   * not stored and needs no request.
   */
  async deleteOtherAddrItem(entry: OtherAddress): Promise<void> {
    const { dwid } = this.routeParams;
    if (!this.isCustomerAdd && dwid && entry.id)
      await this.customerApi.removeBillAddress({ dwId: dwid, addrId: entry.id });
    // Only a stored entry of the customer form keeps its place with a flag; in the other cases the
    // entry leaves the list.
    const isStored = this.isCustomerAdd && entry.id !== undefined;
    runInAction(() => {
      this.otherAddressItems = isStored
        ? this.otherAddressItems.map((other) => (isSame(entry, other) ? { ...other, flag: -1 } : other))
        : this.otherAddressItems.filter((other) => !isSame(entry, other));
    });
  }
}
