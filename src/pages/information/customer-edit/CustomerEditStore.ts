/*
 * Holds the form for a new customer, an existing one or a batch, and turns it into requests.
 * `setup` builds the items from the record, if there is one, and from the parameters, then fills
 * in defaults for a new customer. Typed text lives in the items, while addresses also live in a
 * list that has to keep step with the address item. A save sends both, brings the local table up
 * to date and then announces the change. Change tracking and the common part of sending come from
 * the base class, which this one extends with addresses.
 */
import { injectable } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import type { PartnerChanged } from '@client/base/events/eventMaps';
import { i18n } from '@client/base/i18n/i18n';
import { isSameValue, type Merges, mergeStoredRows } from '@client/base/util/ownChanges';
import { sameId } from '@client/base/util/sameId';
import type { BatchEditResult, CustomerRecord, OtherAddress } from '@client/contract/customers';
import type { LogisticsAddressItem } from '@client/contract/logistics';
import type { SaveResult } from '@client/contract/operation';
import { permissionMap } from '@client/contract/permissions';
import type { DictEntry } from '@client/contract/session';
import { PartnerKind } from '@client/contract/values';
import { action, makeObservable, override } from 'mobx';
import { textOf } from '@/components/form-edit/cells/FormCellProps';
import { customPropItems } from '@/components/form-edit/customPropItems';
import { DropDownType, type FormItem, FormItemType, sameValue } from '@/components/form-edit/formItem';
import { CustomerApi } from '@/core/api/CustomerApi';
import { UserApi } from '@/core/api/UserApi';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';
import { StaffDao } from '@/core/database/dao/StaffDao';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { loadFieldView } from '@/core/session/loadFieldView';
import { UserStore } from '@/core/session/UserStore';
import { splitPriceTypes } from '@/core/session/userData';
import { PartnerEditStore } from '../partner-form/PartnerEditStore';
import { inGroup, prefixField } from '../partner-form/partnerItems';
import { syncPartners } from '../partner-form/syncPartners';
import { addressBookToSend, addressesToSend, shownAddress, withAddressText } from './customerAddresses';
import { customerItems } from './customerItems';

const { t } = i18n;
/**
 * Items left out of a batch, as one name, number or card cannot fit several customers.
 */
const PERSONAL_KEYS = ['nameshort', 'phone', 'buyerPhone', 'nickName', 'idCardFiled', 'vipcode'];

/**
 * Shared by all stores of this module, so a key is not repeated when another form is opened.
 */
let lastAddressKey = 0;

/**
 * Gives the fields that the one phone item stands for. Contacts without a number are dropped, and
 * a nameless one gets the word for a custom option. An item without a contact list leaves
 * `dwxxLinkmanList` out, whereas an empty list is sent as an empty list.
 */
function phoneFields(item: Readonly<FormItem>) {
  const linkmen = item.extraItems
    ?.filter(({ inputVal2 }) => inputVal2)
    .map(({ id, inputVal1, inputVal2, roleType }) => ({
      id,
      name: inputVal1 || t('customOption'),
      phone: inputVal2,
      roleType,
    }));
  return {
    ...prefixField('dwxxextendPhonePrefix', item),
    phone: item.paramValue || '',
    ...(linkmen && { dwxxLinkmanList: linkmen }),
  };
}

/** The form that adds a customer, edits one, or sets the same values on several. */
@injectable()
export class CustomerEditStore extends PartnerEditStore<CustomerRecord> {
  readonly menuCode = 'altimo_customer_prop';
  readonly discoThanOneOpen: boolean;
  customerPropsTds: string[] = [];
  /** The customers that may not be picked as the superior. */
  batchExcludeIds?: string;
  /** The addresses of a new customer. Those of a loaded one are in its record. */
  otherAddress: OtherAddress[] = [];
  /** The entry that the address item edits: its `id` if the type is "old", otherwise its `$$key`. */
  editingAddressId?: string;
  editingAddressType: 'old' | 'new' = 'old';

  protected readonly kind = PartnerKind.customer;
  protected readonly rights = permissionMap.basicMessage.customer;
  /**
   * Rows are identified by their contents, because a newly typed one has no stored id. An address
   * `Depot` without name and mobile gets the key `Depot,,`, the same as one where both are empty
   * texts.
   */
  protected override readonly merges: Merges<Partial<CustomerRecord>> = {
    otherAddress: mergeStoredRows(({ addr, name = '', mobile = '' }) => [addr, name, mobile].join()),
    dwxxLinkmanList: mergeStoredRows(({ name, phone }) => [name, phone].join()),
    addressBook: mergeStoredRows(({ name, mobile, detail }) => [name, mobile, detail].join()),
  };

  constructor(
    readonly userStore: UserStore,
    readonly api: CustomerApi,
    dbSvc: DBSyncSvc,
    permissionSvc: PermissionSvc,
    readonly bizParamsStore: BizParamsStore,
    readonly userApi: UserApi,
    readonly staffStore: StaffDao,
  ) {
    super(dbSvc, permissionSvc);
    makeObservable(this);
    // Read once per store, so a parameter that changes while the form is open does not move its
    // discount limit.
    this.discoThanOneOpen = this.bizParamsStore.isOn('sales_allow_discount_morethan1');
  }

  get customerModel(): CustomerRecord | undefined {
    return this.model ?? undefined;
  }

  // Loading

  async getCustPropSelfView(): Promise<void> {
    // A failure is logged and goes no further, so the form can still open. If the field view
    // fails, the custom properties are not requested in this run either.
    try {
      const keys = await loadFieldView(this.userStore, this.userApi, this.menuCode);
      if (keys) this.showFields(keys);
      // Kept in the user store for later forms. An empty list is requested again at the next call.
      if (!this.userStore.customerProps.length) await this.userStore.loadCustomerProps();
    } catch (error) {
      kwlog(`getCustPropSelfView: ${error}`);
    }
  }

  /**
   * An action of its own, because MobX does not treat the code after an `await` as part of one.
   */
  @action private showFields(keys: string[]): void {
    this.customerPropsTds = keys;
    this.filterProps = keys;
  }

  protected async fetchRecord(id = this.id): Promise<CustomerRecord> {
    const request = this.api.getCustomerMessage({ pk: id, action: 'edit', needAddressBook: '1' });
    const { idCardParam: _, ...customer } = await request;
    return customer;
  }

  @override async loadGoodsForm(): Promise<void> {
    const payload = await this.showRecord(this.fetchRecord());
    EventBus.emit(EventTypes.CustomerDetaillDidLoadSuccessEvent, { payload });
  }

  // Items

  @override async setup(): Promise<void> {
    super.setup();
    this.otherAddress = [];
    // The items have to exist before the address, name, shop and seller are written into them
    // below.
    this.addItems(
      customerItems(this.model ?? {}, {
        discountMayExceedOne: this.discoThanOneOpen,
        usesDiscount:
          this.bizParamsStore.isCustomerDiscount() ||
          (this.bizParamsStore.isBillDiscount() && this.userStore.isProProductMode),
        priceTypes: this.offeredPriceTypes,
        hidesPhones: Boolean(this.model) && !this.bizParamsStore.seesCustomerPhones(),
        address: {
          titleAction: { title: t('addressBook'), onPress: () => this.openAddressBook() },
          // Keeps the list in step with the text. Otherwise a save would send the new `addr`
          // beside an old list.
          onTextareaInput: (text) => this.onAddressInput(text),
        },
      }),
    );
    this.createCustomerPropFormItems();
    // Forgets the entry edited before. If the customer has no address, the first typing then
    // starts a new one.
    this.stopEditingAddress();
    // A record with one address may have no list.
    if (this.addresses.length) this.updateAddressVal();
    // What follows are defaults for a new customer and would overwrite the values of a loaded one.
    if (this.model) return;
    this.initName();
    this.initAddInvid();
    // If the staff cannot be read, the seller stays open and the form remains usable.
    await this.initAddStaff().catch((error) => kwlog(`initAddStaff: ${error}`));
  }

  /** Without their parameter no bill uses the extra price types. A customer who has one may keep it. */
  private get offeredPriceTypes(): DictEntry[] {
    const { standard, extra } = splitPriceTypes(this.userStore.basicDictModel.pricename ?? []);
    const isUsed = ({ sid }: DictEntry) =>
      this.bizParamsStore.isShowExtPrice() || sameId(sid, this.model?.pricetype);
    return [...standard, ...extra.filter(isUsed)];
  }

  createCustomerPropFormItems(): void {
    // Spreading turns an absent record into an empty object, so a new customer gets these items
    // too.
    this.addItems(inGroup('8', customPropItems(this.userStore.customerProps, { ...this.model })));
  }

  /** What a new customer's name starts with. */
  private get namePrefix(): string {
    // Hyphens in the shop's name become blanks, which leaves the prefix with a single one: `A-B`
    // gives `A B-`. `updateCustomerName` relies on this to find where the shop's part ends.
    const shopName = this.userStore.user?.invname?.replaceAll('-', ' ');
    return shopName && this.bizParamsStore.isOn('dwxx_name_carries_shop_name') ? `${shopName}-` : '';
  }

  /**
   * With a prefix this takes two steps: the item first holds `Shop-`, then the name is put behind
   * the hyphen, as in `Shop-Lee`. Without a name the bare prefix remains, which `fault` reports.
   */
  private initName(): void {
    this.updateItemPropsForKey('nameshort', sameValue(this.namePrefix || this.name));
    if (this.namePrefix) this.updateCustomerName(this.name);
  }

  /** Replaces the name and keeps the shop's part of it. A name with several hyphens is left alone. */
  updateCustomerName(name?: string): void {
    const current = textOf(this.rowsMap.get('nameshort')?.value);
    const parts = current.split('-');
    // An empty name is left alone as well, so a suggestion does not refill an item that was
    // cleared.
    if (typeof name !== 'string' || !current || parts.length > 2) return;
    // With the parameter off a hyphen belongs to the name itself: `North-Mill` is replaced by
    // `Lee`, not by `North-Lee`.
    const keepsShop = parts.length === 2 && this.bizParamsStore.isOn('dwxx_name_carries_shop_name');
    this.updateItemPropsForKey('nameshort', sameValue(keepsShop ? `${parts[0]}-${name}` : name));
  }

  initAddInvid(): void {
    const item = this.rowsMap.get('invid');
    if (!item) return;
    // Fills `oprationList` with the choices for this item, which the next line searches. If the
    // user's shop is not among them, nothing is preselected.
    this.getDropDownOprationList(item, this.userStore.basicDictModel);
    const shop = this.oprationList.findLast(({ value }) => value === String(this.userStore.user?.invid));
    if (shop) this.updateItemPropsForKey('invid', { value: shop.name, paramValue: shop.value });
  }

  async initAddStaff(): Promise<void> {
    if (this.id || !this.bizParamsStore.isOn('add_dwxx_auto_bind_deliver')) return;
    const staff = await this.staffStore.getStaffItems({ filterStr: '' });
    const own = staff.findLast(({ id }) => sameId(id, this.userStore.user?.id));
    // `ids` is tested after the wait, when the form may have become one for a batch. A preset
    // seller would then be sent to all chosen customers.
    if (own && !this.ids) this.updateItemPropsForKey('sellerid', { value: own.name, paramValue: own.id });
  }

  /**
   * Turns a form that is already built into one for several customers, so call it once the items
   * exist. The chosen customers are barred as superior because one of them would otherwise become
   * its own.
   */
  @action setIds(ids: string): void {
    this.startBatch(ids, PERSONAL_KEYS);
    this.batchExcludeIds = ids;
    this.updateItemPropsForKey('superid', { extInfo: { pk: this.model?.pk, excludeIds: ids } });
    // The address book works on the addresses of a single customer, so its button goes.
    this.updateItemPropsForKey('addr', { titleAction: undefined });
    // A switch cannot be left empty.
    this.updateItemPropsForKey('special', {
      type: FormItemType.dropDown,
      dropDownType: DropDownType.custom,
      dropdownItems: [
        { id: '1', name: t('Yes') },
        { id: '0', name: t('No') },
      ],
    });
  }

  // Addresses

  /** The addresses when the form was last opened or saved. */
  private knownAddresses: readonly OtherAddress[] = [];

  /**
   * Decides which list counts, for reading as well as for comparing. A loaded record without a
   * list falls back to the store's own, which `setup` has emptied.
   */
  private get addresses(): OtherAddress[] {
    return this.model?.otherAddress ?? this.otherAddress;
  }

  markUnchanged(keys?: readonly string[]): void {
    super.markUnchanged(keys);
    // Keeps a reference and no copy. Code that changes addresses must therefore set a new list, as
    // an entry altered in place would look unchanged to `hasChanges`.
    this.knownAddresses = this.addresses;
  }

  get hasChanges(): boolean {
    // Further addresses are not items of the form, so the base class cannot notice a change in
    // them.
    return super.hasChanges || !isSameValue(this.addresses, this.knownAddresses);
  }

  private setAddresses(otherAddress: OtherAddress[]): void {
    // Has to write to the same place that `addresses` reads first. The record is replaced, not
    // altered.
    if (this.model) this.model = { ...this.model, otherAddress };
    else this.otherAddress = otherAddress;
  }

  private stopEditingAddress(): void {
    this.editingAddressId = undefined;
    this.editingAddressType = 'old';
  }

  @action private onAddressInput(text: string): void {
    // Nothing is being edited yet, so the text starts an entry with a key such as `typed-1`. The
    // next keystrokes find it by that key instead of adding an address each time.
    if (this.editingAddressId === undefined) {
      lastAddressKey += 1;
      this.editingAddressId = `typed-${lastAddressKey}`;
      this.editingAddressType = 'new';
    }
    const field = this.editingAddressType === 'old' ? 'id' : '$$key';
    this.setAddresses(withAddressText(this.addresses, field, this.editingAddressId, text));
  }

  /** Shows the default address in the address item, which edits that entry from then on. */
  @action updateAddressVal(): void {
    // An entry with the id `0` is edited by its id; one that has just a `$$key` is edited by that
    // key. If there is no address to show, the editing id becomes undefined, and the next typing
    // starts a new entry.
    const { id, $$key, addr = '' } = shownAddress(this.addresses) ?? {};
    this.editingAddressId = id === undefined ? $$key : String(id);
    this.editingAddressType = id === undefined && $$key ? 'new' : 'old';
    this.updateItemPropsForKey('addr', sameValue(addr));
  }

  updateMupltiAddress(list: LogisticsAddressItem[]): void {
    this.updateItemPropsForKey('addr', { extraItems: list });
  }

  @action updateOtherAddress(list: OtherAddress[]): void {
    this.setAddresses(list);
    // The entry shown before may be gone from the new list, so the text and the entry to edit are
    // chosen again.
    this.updateAddressVal();
  }

  /** The address item holds the structured addresses as its further items. */
  private get addressBook() {
    return (this.rowsMap.get('addr')?.extraItems ?? []) as readonly LogisticsAddressItem[];
  }

  private openAddressBook(): void {
    // An empty id means a new customer, for whom the book can be changed. An existing one is
    // read-only without the right to edit.
    master_navigate('LogisticsAddressListV2', {
      tag: 'customer',
      dwid: this.id,
      isReadOnly: this.id !== '' && !this.mayEdit,
      contacts: this.rowsMap.get('phone')?.extraItems,
      adressItems: this.addressBook,
      otherAddressItems: this.addresses,
      // The two kinds of address come back separately: the structured ones go into the address
      // item, the others into the list that is saved beside it.
      updateDataHandle: (list) => this.updateMupltiAddress(list),
      updateOtherAddressHandle: (list) => this.updateOtherAddress(list),
    });
  }

  // Saving

  get fault(): string | undefined {
    // A new customer's name item may hold nothing but `Shop-`, which the general check would
    // accept as a name. Without a prefix the comparison is with an empty text.
    const isOnlyPrefix = !this.model && this.rowsMap.get('nameshort')?.paramValue === this.namePrefix;
    return isOnlyPrefix ? t('name') + t('cannotBeEmptySuffix') : super.fault;
  }

  @override async save(): Promise<SaveResult & BatchEditResult> {
    if (this.ids) return this.saveMultiEdit();
    try {
      // Throws before anything is sent if the right is lacking or the record could not be loaded.
      this.assertMaySave();
      const { fields, response } = await this.sendPartner((customer, pk) => {
        // An empty list would delete the further addresses of an existing customer.
        const hasOneAddress = !pk && !this.bizParamsStore.isMultiAddr() && this.addresses.length < 2;
        // A new customer with `Main` alone is sent with an empty list and the text in `addr`. With
        // `Main` and `Depot` the list is sent even if the parameter allows one address.
        const jsonparam = { ...customer, ...(hasOneAddress && { otherAddress: [] }) };
        return this.api.editCustomerMessage({ ...(pk && { pk }), jsonparam });
      });
      kwlog(`新增客户成功 ${JSON.stringify(response)}`);
      const { nameshort: title, addr, pricetype, discount } = fields;
      // The id comes from the response, because a new customer has none before. The rest is taken
      // from the fields that were sent.
      await this.handleSaveSuccess({ id: response.val, title, addr, pricetype, discount });
      return response;
    } catch (error) {
      // The array limits the log to these names. It also brings in `message`, which
      // `JSON.stringify` leaves out of an `Error` by default.
      kwlog(`新增客户出错 ${JSON.stringify(error, ['message', 'type', 'errorCode'])}`);
      throw error;
    }
  }

  async saveMultiEdit(): Promise<BatchEditResult> {
    this.assertMaySave();
    // The service may skip some of the customers and still succeed, so the response has to reach
    // the caller, who reports them.
    const response = await this.api.batchEditGoodsProperty({
      jsonparam: { pks: this.ids ?? '', type: 1, ...this.batchFields() },
    });
    // Bills read a customer's price type and discount from the local table.
    await syncPartners(this.dbSvc);
    return response;
  }

  async handleSaveSuccess(summary: PartnerChanged): Promise<void> {
    // Listeners may read the customer from the local table, so the event has to wait for this. A
    // failed synchronisation does not reject, and the event follows all the same.
    await syncPartners(this.dbSvc);
    EventBus.emit(EventTypes.CustomerDidChangedEvent, summary);
  }

  protected override merge(
    mine: Partial<CustomerRecord>,
    loaded: Partial<CustomerRecord>,
    stored: Partial<CustomerRecord>,
  ): Partial<CustomerRecord> {
    const merged = super.merge(mine, loaded, stored);
    const { otherAddress = [] } = merged;
    // A list taken whole from one side keeps the text that was merged with it. A mixture of both
    // may have another default address, so `addr` is derived from it again. If no address is left,
    // it becomes empty.
    if ([mine, stored].some((record) => isSameValue(record.otherAddress, otherAddress))) return merged;
    // The service gives the default address the text of `addr`.
    return { ...merged, addr: shownAddress(otherAddress)?.addr ?? '' };
  }

  protected fieldsToSend(): Partial<CustomerRecord> {
    const record = this.recordToSend({
      idCardFiled: ({ paramValue, paramValue1 }) => ({ idCardFiled1: paramValue, idCardFiled2: paramValue1 }),
      phone: phoneFields,
      // The address book is sent if the item holds a list, even an empty one. Without a list the
      // key is left out.
      addr: ({ paramValue, extraItems }) => ({
        addr: paramValue || '',
        ...(extraItems && { addressBook: addressBookToSend(this.addressBook) }),
      }),
    });
    // `birthdayShowName` accompanies the birthday and is emptied with it. The address list stands
    // last, so it replaces one that the record may carry.
    return {
      ...record,
      ...('birthday' in record && { birthdayShowName: record.birthday || '' }),
      otherAddress: addressesToSend(this.addresses),
    };
  }
}
