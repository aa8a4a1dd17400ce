import { i18n } from '@client/base/i18n/i18n';
import { numberOf } from '@client/base/math/numberOf';
import { action, computed, makeObservable, observable } from 'mobx';
import { PayKey } from '../money/payWays';
import { ADDRESS_KEY } from '../sales/BillAddress';
import { accountOf, type BillFormItem, BillFormSectionType, type BillItemFields } from './billFormItem';

export type ItemEntries = Iterable<readonly [key: string, item: BillFormItem]>;

export interface ItemRefusal {
  errorMsg: string;
}

/** What a draft brings back of an item. Titles, rights and handlers are those of the current form. */
export const enteredFields = (item: BillFormItem): BillItemFields => {
  const { value, paramValue, customerSubInfoObj, extraProps } = item;
  if (item.groupName === BillFormSectionType.payway) {
    const { account, takesRest, typedText } = item;
    return { value, paramValue, account, takesRest, typedText };
  }
  return { value, paramValue, subTitle: item.subTitle, customerSubInfoObj, extraProps };
};

/** Items that start empty on a new bill. */
const ENTERED_KEYS = ['remark', 'rem', 'fileid', 'labelIds', 'orderType', 'rentalScheduledDate'];

/** Whether the items hold input that leaving the form would lose. A partner alone is quickly chosen again. */
export const checkRequiresPrompts = (items: ItemEntries): boolean =>
  [...items].some(([key, { paramValue, groupName, extraProps }]) => {
    if (groupName === BillFormSectionType.payway) return numberOf(paramValue) !== 0;
    // The partner's own address is filled in.
    if (key === ADDRESS_KEY) return Boolean(paramValue) && paramValue !== extraProps?.addr;
    return ENTERED_KEYS.includes(key) && Boolean(paramValue);
  });

/** The form items of a bill, by key and by section. */
export class BillItems {
  readonly fromItemsMap = observable.map<string, BillFormItem>(undefined, { deep: false });

  constructor() {
    makeObservable(this);
  }

  @computed get basicItems() {
    return this.section(BillFormSectionType.basic);
  }
  @computed get basicPersonalItems() {
    return this.section(BillFormSectionType.basicPersonal);
  }
  @computed get secondaryItems() {
    return this.section(BillFormSectionType.secondary);
  }
  @computed get accessaryItems() {
    return this.section(BillFormSectionType.accessary);
  }
  @computed get payItems() {
    return this.section(BillFormSectionType.payway);
  }

  /** The shop whose stock the bill changes. */
  get shopItem(): BillFormItem | undefined {
    return this.get('deliverInvid') ?? this.get('invid');
  }

  @computed get otherInfoItems(): BillFormItem[] {
    const places = [this.get('deliverSite'), this.shopItem];
    const items = new Set([...places.flatMap((item) => item ?? []), ...this.accessaryItems]);
    return [...items].filter(({ key }) => key !== 'prodate');
  }

  get(key: string | undefined): BillFormItem | undefined {
    return key ? this.fromItemsMap.get(key) : undefined;
  }

  @action replace(items: readonly BillFormItem[]) {
    this.fromItemsMap.clear();
    for (const item of items) this.fromItemsMap.set(item.key, item);
  }

  /** Puts earlier item objects back, with the values of the present ones. An open settlement page holds them. */
  @action keepObjects(items: readonly BillFormItem[]) {
    for (const item of items) {
      const current = this.get(item.key);
      if (!current) continue;
      Object.assign(item, enteredFields(current), { hidden: current.hidden });
      this.fromItemsMap.set(item.key, item);
    }
  }

  /** Aggregate payment and mobile payment exclude each other: the second one is refused. */
  @action update(key: string | undefined, fields: BillItemFields | undefined): ItemRefusal | undefined {
    const item = this.get(key);
    if (!item || !fields) return undefined;
    const holdsAmount = (other: string) => numberOf(this.get(other)?.value) !== 0;
    if (key === PayKey.aggregate && holdsAmount(PayKey.mobilePay))
      return { errorMsg: i18n.t('clearScanPaymentFirst') };
    if (key === PayKey.mobilePay && holdsAmount(PayKey.aggregate))
      return { errorMsg: i18n.t('clearOnlinePaymentFirst') };
    Object.assign(item, fields);
    return undefined;
  }

  /** Keeps the accounts that the stored bill was paid into, whatever becomes of the defaults. */
  @action keepAccounts() {
    for (const item of this.payItems) if (numberOf(item.paramValue)) item.account = accountOf(item);
  }

  /** Puts a draft's values back. Items that the form does not have are ignored. */
  @action restore(stored: ItemEntries) {
    for (const [key, storedItem] of stored) {
      const item = this.get(key);
      if (item) Object.assign(item, enteredFields(storedItem));
    }
  }

  private section(name: BillFormSectionType): BillFormItem[] {
    return [...this.fromItemsMap.values()].filter(({ groupName, hidden }) => groupName === name && !hidden);
  }
}
