import type { Id } from '@client/contract/session';
import { observable } from 'mobx';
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
  subTitleValue?: Id;
  /** A pay item that pays what the typed amounts leave open: see `payRest`. */
  takesRest?: boolean;
  /** What a pay item showed when its amount was last typed. */
  typedText?: string;
  customerSubInfoObj?: { balance: string; balanceFlag: boolean };
  extraProps?: AddressProps;
  multiline?: boolean;
  /** The most pictures that an attachment item takes. */
  imgNum?: number;
}

export type BillItemFields = Partial<BillFormItem>;

/** A new observable item. Items are changed in place, since the settlement page holds them. */
export const getFormItem = (fields: BillItemFields = {}): BillFormItem =>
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
      subTitle: undefined,
      subTitleValue: undefined,
      customerSubInfoObj: undefined,
      extraProps: undefined,
      takesRest: undefined,
      typedText: undefined,
      ...fields,
    },
    undefined,
    { deep: false },
  );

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
