/*
 * Holds the state behind the top-up form: the rows of the bill, and beside them a list of pay
 * items that has to add up to the amount. After a load, setup builds the rows, then the pay items,
 * and then starts the PayEntry, through which typed payments, taps on pay ways and changes of the
 * amount pass. Saving compares both sums, waits for the shop data, and sends the rows together
 * with the payments under the top-up's own field names. The payments also count in the check for
 * unsaved changes.
 */
import { container, injectable } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { i18n } from '@client/base/i18n/i18n';
import { numberUtil } from '@client/base/math/numberUtil';
import { isSameValue } from '@client/base/util/ownChanges';
import { type TopUp, topUpAccountFields, topUpFields } from '@client/contract/moneyBills';
import { action, computed, makeObservable, observable, override, runInAction } from 'mobx';
import { BillType } from '@/billing/BillType';
import type { BillFormItem } from '@/billing/items/billFormItem';
import { topUpKind } from '@/billing/kinds/moneyBillKinds';
import { AccountBanksSvc } from '@/billing/money/AccountBanksSvc';
import { PayEntry } from '@/billing/money/PayEntry';
import { readReceived } from '@/billing/money/payDecision';
import { type PayClickOptions, payTotal } from '@/billing/money/payFill';
import { salesPayKey } from '@/billing/money/payWays';
import { receivedPayItems } from '@/billing/sales/receivedPayItems';
import { DATA_AUTH_MASK } from '@/components/color-size-table/dataAuthMask';
import { ChooseItemType, type FormItem, FormItemType, sameValue } from '@/components/form-edit/formItem';
import { typed } from '@/components/form-edit/RecordFormStore';
import { DocSvc } from '@/core/documents/DocSvc';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { SyncSvc } from '@/core/sync/SyncSvc';
import { amountInput, checkAmount } from '../money-bill/amountInput';
import { partnerItem, remarkItem } from '../money-bill/billItems';
import { isChanged, type LoadedBill, MoneyBillFormStore } from '../money-bill/MoneyBillFormStore';
import { RechargeBillApi } from './RechargeBillApi';
import { withBillPayments } from './withBillPayments';

const { t } = i18n;

/**
 * Sent as actid with a new top-up; save leaves it out of the head of a loaded one.
 */
const TOP_UP = '51';

/**
 * The wider type lets any pay item's key be looked up, with undefined for a key that has no entry.
 * paymentFields relies on this for its fallback.
 */
const amountFields: Partial<Record<string, string>> = topUpFields;
const accountFields: Partial<Record<string, string>> = topUpAccountFields;

/** The form of a top-up: what the customer pays in advance, the bonus, and the pay ways. */
@injectable()
export class RechargeBillEditStore extends MoneyBillFormStore<TopUp & LoadedBill> {
  /**
   * Observed by reference: a new array is noticed here, a change inside one of its items is not
   * noticed by this field.
   */
  @observable.ref payItems: readonly BillFormItem[] = [];
  @observable currentFocusIndex = -1;
  /**
   * The payments as they were at the last markUnchanged, for hasChanges to compare with.
   */
  private knownPayments: Partial<TopUp> = {};
  private readonly payment = new PayEntry(this);

  constructor(
    private readonly api: RechargeBillApi,
    docSvc: DocSvc,
    userStore: UserStore,
    private readonly accountBanksSvc: AccountBanksSvc,
    readonly bizParamsStore: BizParamsStore,
  ) {
    super(topUpKind, userStore, docSvc);
    makeObservable(this);
    // Set in the constructor, so the service has its bill type before setup asks it for pay items.
    accountBanksSvc.setBillType(BillType.Sale);
  }

  protected fetchBill(pk: string) {
    return this.api.getRechargeBillDetail({ pk });
  }

  /**
   * The order matters: totalsum reads the paysum row and PayEntry works on this store's pay items,
   * so both have to be in place before the payment starts.
   */
  @override override setup() {
    super.setup();
    const { user } = this.userStore;
    const bill: Partial<TopUp> = this.model ?? { deliver: String(user?.id ?? ''), show_deliver: user?.name };
    // Spread last into the amount rows, this replaces the visible value and locks the row. It does
    // not touch paramValue, from which totalsum is worked out.
    const hidden = this.hidesAmounts && { value: DATA_AUTH_MASK, disabled: true };
    this.addItems([
      partnerItem(bill, ChooseItemType.customer),
      {
        ...typed(t('clerk')),
        key: 'deliver',
        type: FormItemType.choose,
        chooseType: ChooseItemType.staff,
        placeholder: t('selectSalesperson'),
        value: bill.show_deliver ?? '',
        paramValue: bill.deliver ?? '',
      },
      {
        ...typed(t('topUpAmount')),
        ...amountInput,
        key: 'paysum',
        isRequired: true,
        ...sameValue(bill.paysum),
        ...hidden,
      },
      // Without this field an edited bill keeps its bonus, since the loaded fields are sent again.
      ...(this.bizParamsStore.value('sales_enable_stored_value') === '2'
        ? []
        : [
            {
              ...typed(t('bonusAmount')),
              ...amountInput,
              key: 'givesum',
              ...sameValue(bill.givesum),
              ...hidden,
            },
          ]),
      remarkItem('remark', bill.remark),
    ]);
    this.payItems = receivedPayItems(
      this.model ? withBillPayments(this.model) : undefined,
      this.accountBanksSvc,
    );
    // A loaded bill starts from the amounts it was paid with. A new one also gets the default pay
    // way as the one that takes the rest, if there is such a key.
    const { amounts, defaultKey: rest } = this.payment;
    this.payment.start(undefined, {
      ...readReceived(amounts, this.totalsum),
      ...(!this.model && rest && { rest }),
    });
  }

  /** It pays a new top-up until another one is entered. Who may not enter any has no other choice. */
  getDefaultPayWayItem(): BillFormItem | undefined {
    // If the configured pay way is not among the items, the first disabled item is taken, and
    // without one the result is undefined.
    const defaultKey = salesPayKey(this.bizParamsStore);
    const item = this.payItems.find(({ key }) => key === defaultKey);
    return item ?? this.payItems.find(({ disabled }) => disabled);
  }

  /** A payment in full follows the amount of the top-up. */
  @override override updateItemPropsForKey(key: string | undefined, props: Partial<FormItem> | undefined) {
    // The row has to change first, since due reads the new amount through totalsum.
    super.updateItemPropsForKey(key, props);
    if (key === 'paysum') this.payment.follow(this.due);
  }

  protected override get entered(): Partial<TopUp & LoadedBill> {
    return { ...super.entered, ...this.paymentFields() };
  }

  /** The payments stay together, since they have to add up. */
  protected override async showChangesOn(
    bill: (TopUp & LoadedBill) | null,
    states: readonly Partial<TopUp & LoadedBill>[],
  ): Promise<void> {
    // These are read before super runs, because setup puts a new array into payItems and the
    // user's entries would be gone with the old one.
    const { entered, payItems, payment } = this;
    const { decision } = payment;
    // One changed payment field is enough to keep the whole set. If the user turned a split of 60
    // and 40 into 70 and 30, mixing 70 with a loaded 40 would give 110 for a top-up of 100.
    const hasOwn = Object.keys(this.paymentFields()).some((key) => isChanged(entered, states, key));
    await super.showChangesOn(bill, states);
    if (!hasOwn) return;
    // Code after an await is no longer inside a MobX action, hence the wrapper. The decision goes
    // back together with the items it was made for.
    runInAction(() => (this.payItems = payItems));
    payment.decision = decision;
  }

  markUnchanged(keys?: readonly string[]): void {
    super.markUnchanged(keys);
    // The pay items are not rows of the form, so their state is noted here beside what super
    // notes.
    this.knownPayments = this.paymentFields();
  }

  override get hasChanges(): boolean {
    return super.hasChanges || !isSameValue(this.paymentFields(), this.knownPayments);
  }

  /** The user may not see the amounts of a saved top-up. */
  get hidesAmounts(): boolean {
    // A new top-up has no model, so its amounts stay visible even if the user may not see money:
    // they have to be typed in.
    return Boolean(this.model) && !this.bizParamsStore.isShowMoney();
  }

  @computed get totalsum(): number {
    // The amount is read from paramValue, not from the visible value, which may be a mask. It is
    // rounded to 2 decimals, the form in which the payments are compared with it.
    const paid = this.rowsMap.get('paysum')?.paramValue;
    return numberUtil.toFixed(numberUtil.getNumber(paid), 2);
  }

  get paywayTotal(): number {
    return payTotal(this.payItems);
  }

  /** Below 0 the pay ways do not cover the amount yet. */
  get unpaySum(): number {
    // With 60 on the pay ways and an amount of 100 this is -40, with 120 it is 20, and at 0 the
    // top-up can be saved.
    return numberUtil.minus(this.paywayTotal, this.totalsum);
  }

  get navRightItems(): { title: string; key: 'cancel' }[] {
    // A bill can be voided once it is stored and as long as it is not disabled; otherwise the list
    // is empty and the screen shows no menu.
    return this.model?.pk && !this.isDisabled ? [{ title: t('voidBill'), key: 'cancel' }] : [];
  }

  @action setCurrentFocusIndex(index: number) {
    this.currentFocusIndex = index;
  }

  /** Pay items are changed in place. */
  @action updateFormItemPropsForKey(
    key: string | undefined,
    props: Partial<BillFormItem> | undefined,
  ): undefined {
    // An unknown key or missing props changes nothing.
    const item = this.payItems.find((one) => one.key === key);
    if (item && props) Object.assign(item, props);
  }

  private get due() {
    return { due: this.totalsum, isCredited: false };
  }

  enterPayment(key: string, props: Partial<BillFormItem>) {
    // The change is handed over as a function, so that PayEntry runs it as a part of its own
    // handling of the entry.
    this.payment.enter(key, this.due, () => this.updateFormItemPropsForKey(key, props));
  }

  /** A press on a pay way's title: it takes the amount due, or that of the only pay way in use. */
  onClickPayWayFormItem(item: BillFormItem, options: PayClickOptions = {}) {
    this.payment.tap(item, this.due, options);
  }

  clearPayWaysMoney() {
    this.payment.leaveUnpaid(this.due);
  }

  selectFormItemAccountAtIndex({ key }: BillFormItem, index: number) {
    // The index counts within the accounts of this pay way. One outside that list leaves the item
    // as it is.
    const account = this.accountBanksSvc.accountsFor(key)[index];
    if (account) this.updateFormItemPropsForKey(key, { account });
  }

  private paymentFields(): Partial<TopUp> {
    return Object.fromEntries(
      this.payItems.flatMap(({ key, paramValue, subTitleValue }) => {
        // The amount goes under the top-up's field for the pay way, or under the item's own key if
        // there is none. An account is added if the pay way has a field for it and one is filled
        // in.
        const accountField = accountFields[key];
        return [
          [amountFields[key] ?? key, paramValue],
          ...(accountField && subTitleValue ? [[accountField, subTitleValue]] : []),
        ];
      }),
    );
  }

  @override override async save() {
    // The checks come before anything is sent. The bonus may be missing, empty or '0', and is
    // checked in the other cases.
    checkAmount(this.rowsMap.get('paysum'));
    const bonus = this.rowsMap.get('givesum');
    if (bonus?.paramValue && bonus.paramValue !== '0') checkAmount(bonus);
    // Any difference stops the save, too much as well as too little.
    if (this.unpaySum) throw new Error(t('paymentsMustMatchTopUp'));
    await container.resolve(SyncSvc).awaitShopData();
    // Later spreads win: the payments replace fields of the same name in the record, which for a
    // loaded bill may still hold the old ones. The head gives a new bill its kind and the user's
    // shop.
    const head = this.model ? {} : { actid: TOP_UP, shopid: this.userStore.user?.invid };
    return this.submit(this.api.saveRechargeBill, {
      ...head,
      ...this.recordToSend(),
      ...this.paymentFields(),
    });
  }

  async disableBill(): Promise<void> {
    await this.api.disableRechargeBill({ pk: this.storedId });
  }

  handleSaveSuccess() {
    // An empty id is sent as null.
    EventBus.emit(EventTypes.RECHARGESUCCESS, { pk: this.id || null });
  }
}
