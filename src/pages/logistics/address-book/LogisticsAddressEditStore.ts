/*
 * Holds the input for one address and turns it into the address that the opener gets back. `open`
 * keeps the route's parameters, finds the entry to edit, fills either the form rows or the single
 * text, and then takes a snapshot for `hasChanges` to compare with. `finish` only returns a
 * one-line address or a customer's address, while it sends others to the server first. The
 * parameters also decide which rows and contact numbers are visible, so `open` must come before
 * the other calls.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { isSameValue } from '@client/base/util/ownChanges';
import { randomUuid } from '@client/base/util/randomUuid';
import { AddressKind, type LogisticsAddressItem, type Region } from '@client/contract/logistics';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import type { KeyboardTypeOptions } from 'react-native';
import type { FormContact } from '@/components/form-edit/formItem';
import { LogisticsApi } from '../LogisticsApi';
import { joinedAddress, LogisticsSvc } from '../LogisticsSvc';
import { seesPhones } from '../seesPhones';
import type { LogisticsAddressEditParams } from './LogisticsAddressEditParams';

type ItemKey = 'name' | 'mobile' | 'addr' | 'detail';

export interface AddressItem {
  key: ItemKey;
  title: string;
  placeHolder: string;
  type: 'input' | 'inputAndDrop' | 'region';
  keyboardType?: KeyboardTypeOptions;
  /** The text of the field. That of the region joins its names by "/". */
  value: string;
  /** Its value is saved, but the user may not see it. */
  isHidden?: boolean;
}

type ReturnedAddress = Parameters<LogisticsAddressEditParams['callBack']>[0];

const REGION_SEPARATOR = '/';

/**
 * Skips missing levels, so that ["A", "B", undefined, undefined] becomes "A/B" without trailing
 * separators.
 */
const regionText = (names: readonly (string | undefined)[]) => names.filter(Boolean).join(REGION_SEPARATOR);

/** One address of the address book. */
@injectable()
export class LogisticsAddressEditStore {
  /**
   * The insertion order is the order of the rows on the page. Only the entries of the map are
   * observed, not the fields of an item.
   */
  @observable.shallow formItemsMap = new Map<ItemKey, AddressItem>();
  @observable defaultFlag = '0';
  @observable.ref addrTreeList: readonly Region[] = [];
  /** A pasted text to recognise. */
  @observable formatAddress = '';
  /** The address that is one text. */
  @observable detailAddress = '';
  @observable.ref routeParam?: LogisticsAddressEditParams;

  /**
   * Undefined until the first load is done, so a page that is still loading or has failed to load
   * reports no changes.
   */
  private loadedInput?: unknown[];

  constructor(
    private readonly api: LogisticsApi,
    private readonly svc: LogisticsSvc,
  ) {
    makeObservable(this);
  }

  @computed get isSimple(): boolean {
    return this.routeParam?.isSimple === true;
  }

  get isCustomerAdd(): boolean {
    return this.routeParam?.tag === 'customer';
  }

  get rows(): AddressItem[] {
    return [...this.formItemsMap.values()].filter(({ isHidden }) => !isHidden);
  }

  private get showsPhones(): boolean {
    return seesPhones(this.routeParam?.type ?? AddressKind.sender);
  }

  /** The contacts to choose from. Without their numbers only those with a name can be told apart. */
  get contacts(): readonly FormContact[] {
    const { contacts = [] } = this.routeParam ?? {};
    return this.showsPhones ? contacts : contacts.filter(({ inputVal1 }) => inputVal1);
  }

  get contactTexts(): string[] {
    return this.contacts.map(({ inputVal1 = '', inputVal2 = '' }) =>
      this.showsPhones ? `${inputVal1} ${inputVal2}` : inputVal1,
    );
  }

  /**
   * An empty region gives [""], since splitting an empty text yields one part. The empty list
   * occurs only before the rows are set up.
   */
  get currentAddrValue(): string[] {
    return this.formItemsMap.get('addr')?.value.split(REGION_SEPARATOR) ?? [];
  }

  async open(params: LogisticsAddressEditParams): Promise<void> {
    runInAction(() => {
      this.routeParam = params;
    });
    await this.load();
  }

  async load(): Promise<void> {
    const entry = await this.entryToEdit();
    runInAction(() => {
      if (this.isSimple) this.detailAddress = entry?.addr ?? '';
      else {
        // Without a province or a city the region row stays empty, so the whole address is put
        // into the box for pasted text, where the user can have it recognised.
        if (entry && (!entry.province || !entry.city)) this.formatAddress = joinedAddress(entry);
        this.setup(entry);
      }
      this.setAddrDefaultFlag(entry?.defaultFlag ?? '0');
      // Must come last: the values that were just loaded, including a prefilled text to recognise,
      // then do not count as changes.
      this.loadedInput = this.input;
    });
  }

  /**
   * Builds new arrays on each read, so two results must be compared by content. Hidden rows are
   * left out.
   */
  private get input() {
    return [this.rows.map(({ value }) => value), this.defaultFlag, this.formatAddress, this.detailAddress];
  }
  /** Whether leaving the page would lose input. */
  get hasChanges(): boolean {
    return this.loadedInput !== undefined && !isSameValue(this.input, this.loadedInput);
  }

  /** An entry that was passed is always the one to edit: a sender's has no `contactId`. */
  private async entryToEdit(): Promise<ReturnedAddress | undefined> {
    const { originItem, contactId, type = 0 } = this.routeParam ?? {};
    // Only an entry of the address book that is known by its contact alone is looked up. In the
    // other cases a missing `originItem` means a new address and an empty form.
    if (originItem || this.isSimple || this.isCustomerAdd || contactId === undefined) return originItem;
    // The lookup knows two types, so each type other than 0 is asked for as 1. An empty answer
    // leaves `first` undefined, which also opens an empty form.
    const [first] = await this.svc.getLogisticsAddressList({ type: type === 0 ? 0 : 1, contactId });
    return first;
  }

  @action setup(entry?: Partial<LogisticsAddressItem>) {
    const { t } = i18n;
    // A region that lacks its upper levels must be chosen again.
    const region = entry?.province && entry.city ? [entry.province, entry.city, entry.area, entry.town] : [];
    // The number is hidden only if there is one that the user may not see. A missing number keeps
    // its row, so that it can be entered.
    const items: AddressItem[] = [
      {
        key: 'name',
        title: t('contactName'),
        placeHolder: t('enterContactName'),
        type: 'inputAndDrop',
        value: entry?.name ?? '',
      },
      {
        key: 'mobile',
        title: t('addressPhoneNumber'),
        placeHolder: t('addressPhoneHint'),
        type: 'input',
        keyboardType: 'phone-pad',
        value: entry?.mobile ?? '',
        isHidden: Boolean(entry?.mobile) && !this.showsPhones,
      },
      {
        key: 'addr',
        title: t('addressRegion'),
        placeHolder: t('chooseRegion'),
        type: 'region',
        value: regionText(region),
      },
      {
        key: 'detail',
        title: t('addressDetails'),
        placeHolder: t('streetAddressHint'),
        type: 'input',
        value: entry?.detail ?? '',
      },
    ];
    this.formItemsMap = new Map(items.map((item) => [item.key, item]));
  }

  async getAddresData(): Promise<void> {
    const tree = await this.svc.getAddressInitData();
    runInAction(() => {
      this.addrTreeList = tree;
    });
  }

  // Changes

  @action updateFormItemsMap(key: ItemKey, change: Partial<AddressItem>) {
    // Replaces the item by a changed copy, because a change inside the item would not be noticed.
    // Setting an existing key keeps its place among the rows. Before the rows are set up the call
    // does nothing.
    const item = this.formItemsMap.get(key);
    if (item) this.formItemsMap.set(key, { ...item, ...change });
  }

  /** Takes the names of a region and of those above it, from the top. */
  @action setRegion(names: readonly string[]) {
    this.updateFormItemsMap('addr', { value: regionText(names) });
  }

  @action setupContact(index: number) {
    // An unknown index gives an empty object and changes nothing. A contact without a name or a
    // number leaves that field as it was.
    const { inputVal1: name, inputVal2: mobile } = this.contacts[index] ?? {};
    if (name) this.updateFormItemsMap('name', { value: name });
    // A number that the user may not see is still taken over and saved, but its row disappears.
    if (mobile) this.updateFormItemsMap('mobile', { value: mobile, isHidden: !this.showsPhones });
  }

  @action setAddrDefaultFlag(flag: string) {
    this.defaultFlag = flag;
  }

  @action setFormatAddress(text: string) {
    this.formatAddress = text;
  }

  @action setDetailAddress(text: string) {
    this.detailAddress = text;
  }

  /** Fills the form from the pasted text. Resolves with false if the region must be chosen by hand. */
  async getFormatAddressData(): Promise<boolean> {
    const text = this.formatAddress.replace(/[\r\n]/g, '');
    if (!text) throw new Error(i18n.t('pasteAddressFirst'));
    const found = await this.svc.recognizeAddress(text, { throwOnError: true });
    if (!found) return true;
    const { province, city, area, matched } = found;
    // All three levels have to match. If only the province and the city do, the region is cleared,
    // not filled in part, and the blank row then blocks saving until a region is chosen.
    const isMatched = matched.province && matched.city && matched.area;
    runInAction(() => {
      this.setRegion(isMatched ? [province, city, area] : []);
      if (found.person) this.updateFormItemsMap('name', { value: found.person });
      // This number comes from text that the user can read anyway, so its row is shown even if an
      // earlier number was hidden.
      if (found.phoneNum) this.updateFormItemsMap('mobile', { value: found.phoneNum, isHidden: false });
      if (found.detail) this.updateFormItemsMap('detail', { value: found.detail });
    });
    return isMatched;
  }

  // Saving

  /** The address to hand back to the caller, which is stored first if it belongs to the address book. */
  async finish(): Promise<ReturnedAddress> {
    const { originItem, id } = this.routeParam ?? {};
    if (this.isSimple) {
      const addr = this.detailAddress.trim();
      if (!addr) throw new Error(i18n.t('inputOne', { name: i18n.t('addressDetails') }));
      // The order matters: `flag` is a default that `originItem` may override, while the default
      // flag and the text from the page replace those of `originItem`.
      return { flag: 1, ...originItem, defaultFlag: this.defaultFlag, addr };
    }
    if (!this.isCustomerAdd) return this.save();
    // The form's values win, and fields that the form does not know are kept from `originItem`.
    const address = { ...originItem, ...this.getJsonParams() };
    // A customer's new address gets no id from a server, so a random one is made here for the
    // opener to tell it by.
    return id === undefined ? { ...address, id: randomUuid(), flag: 1 } : address;
  }

  async save(): Promise<ReturnedAddress> {
    const address = this.getJsonParams();
    const { data } = await this.api.editLogisticsAddress({ jsonParam: address });
    // A new entry has no id until the server answers, so the id from the answer is added. Without
    // data the address is returned as it was sent.
    return { ...address, ...(data && { id: data.id }) };
  }

  getJsonParams(): Partial<LogisticsAddressItem> {
    // The contact is the first one given of `contactId`, `dwid` and the first customer in `dwids`:
    // with only "12,15" it is "12". If `dwids` is missing too, it is an empty text.
    const { type = 0, id, contactId, dwid, dwids = '' } = this.routeParam ?? {};
    return {
      ...this.getFormItemsMapParam(),
      defaultFlag: this.defaultFlag,
      type,
      contactId: contactId ?? dwid ?? dwids.split(',')[0],
      ...(id === undefined ? { isManuadd: true } : { id }),
    };
  }

  private getFormItemsMapParam() {
    // Checks the visible rows from the top and names the first blank one. A hidden number needs no
    // check, since its row is hidden only when it has a value.
    const missing = this.rows.find(({ value }) => !value.trim());
    if (missing) throw new Error(missing.title + i18n.t('cannotBeEmptySuffix'));
    const textOf = (key: ItemKey) => this.formItemsMap.get(key)?.value.trim() ?? '';
    // `town` gets no default, so that "A/B/C" leaves it undefined. It is then sent only if the
    // entry had a town, as an empty text that replaces the old one.
    const [province = '', city = '', area = '', town] = this.currentAddrValue;
    return {
      name: textOf('name'),
      mobile: textOf('mobile'),
      province,
      city,
      area,
      // Another region has no town of the former one.
      ...((town || this.routeParam?.originItem?.town) && { town: town ?? '' }),
      detail: textOf('detail'),
    };
  }
}
