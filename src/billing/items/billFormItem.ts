import type { Id, NamedId } from '@client/contract/session';
import { extendObservable, observable } from 'mobx';
import type { KeyboardTypeOptions } from 'react-native';

export enum BillFormItemType {
  input,
  date,
  choose,
  switch,
  imagePicker,
  /** Rendered by the form itself. */
  diy,
  textAreaLabel,
  /** An input with a scan button. */
  inputScan,
  tag,
}

export enum BillFormSectionType {
  basic,
  goods,
  secondary,
  payway,
  accessary,
  basicPersonal,
}

export interface BillTag {
  id: Id;
  /** The tag's colour. */
  code: string;
  name: string;
}

/** The address-book entry behind an address item. */
export interface AddressProps {
  id?: Id;
  addr?: string;
  name?: string;
  mobile?: string;
  detail?: string;
}

/** Anything on a bill form that is not a goods line. */
export interface BillFormItem {
  /** The field under which a save sends `paramValue`. */
  key: string;
  type: BillFormItemType;
  title: string;
  /** What is shown; a list only on a tag item. */
  value: string | number | BillTag[];
  /** What is sent. */
  paramValue: string | number;
  placeholder: string;
  keyboardType: KeyboardTypeOptions;
  arrowHidden: boolean;
  disabled: boolean;
  hidden: boolean;
  groupName: BillFormSectionType;
  isRequired: boolean;
  needCopy: boolean;
  handler?(item: BillFormItem): void;
  /** A typed text is taken only when this returns true. */
  valueCheckProcessHandler?(text: string): boolean;
  /** A partner's balance, or the name of a pay item's account. */
  subTitle?: string;
  /** Id of a pay item's account. */
  readonly subTitleValue?: Id;
  /** A pay item's account, if it was chosen or its bill was saved with it. Otherwise the default one takes the money. */
  account?: NamedId;
  /** The amount is what the typed ones leave open. Without the right to amounts, its 0 is hidden, too. */
  takesRest?: boolean;
  /** What a pay item showed when its amount was last typed. */
  typedText?: string;
  customerSubInfoObj?: { balance: string; balanceFlag: boolean };
  extraProps?: AddressProps;
  multiline?: boolean;
  /** A code that is scanned into the input stays there. */
  takesCodes?: boolean;
  /** The most pictures that an attachment item takes. */
  imgNum?: number;
}

export type BillItemFields = Partial<BillFormItem>;

const observableItem = (fields: BillItemFields): BillFormItem =>
  observable.object<BillFormItem>(
    {
      key: '',
      type: BillFormItemType.input,
      title: 'title',
      value: '',
      paramValue: '',
      placeholder: '',
      keyboardType: 'default',
      arrowHidden: false,
      disabled: false,
      hidden: false,
      groupName: BillFormSectionType.basic,
      isRequired: false,
      needCopy: false,
      // Declared so that a later value is observed.
      account: undefined,
      customerSubInfoObj: undefined,
      extraProps: undefined,
      takesRest: undefined,
      typedText: undefined,
      ...fields,
    },
    undefined,
    { deep: false },
  );

/** A new observable item. Items are changed in place, since the settlement page holds them. */
export const getFormItem = (fields: BillItemFields = {}): BillFormItem =>
  observableItem({ subTitle: undefined, ...fields });

/** A new pay item. Without an account of its own it has the default one of the moment. */
export function getPayItem(fields: BillItemFields, defaultAccount: () => NamedId | undefined): BillFormItem {
  const item = observableItem({ ...fields, groupName: BillFormSectionType.payway });
  // A spread would read the getters once.
  return extendObservable(item, {
    get subTitle() {
      return (item.account ?? defaultAccount())?.name;
    },
    get subTitleValue() {
      return (item.account ?? defaultAccount())?.id;
    },
  });
}

/** The account that takes the money of a pay item now. */
export const accountOf = ({ subTitleValue: id, subTitle = '' }: BillFormItem): NamedId | undefined =>
  id === undefined ? undefined : { id, name: subTitle };

/** Fields for an item that sends what it shows. */
export const sameValue = (value: string | number | undefined) => ({
  value: value ?? '',
  paramValue: value ?? '',
});

/** What an item shows, as text. */
export function itemText(item: BillFormItem | undefined): string {
  const value = item?.value ?? '';
  return Array.isArray(value) ? value.map(({ name }) => name).join(',') : String(value);
}
