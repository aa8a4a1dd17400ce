import type { Id } from '@client/contract/session';
import type { KeyboardTypeOptions } from 'react-native';
import type { RouteName } from '@/core/navigation/RouteParamList';
import type { InputValidator } from './InputValidatorType';

export enum FormMode {
  add,
  edit,
}

/** Which cell draws an item. */
export enum FormItemType {
  input,
  /** Opens the picker of `chooseType`. */
  choose,
  /** Opens the route `pushScreen`. */
  push,
  /** Calls `handler`. */
  click,
  dropDown,
  multiSelectDropDown,
  date,
  switch,
  /** A text of several lines. */
  textarea,
  /** Up to three inputs under one title. */
  multiRowInput,
  pictures,
  qrcodes,
  idCard,
  contacts,
  staffCommissionRule,
}

/** Which picker a choose item opens. */
export enum ChooseItemType {
  provider,
  colorids,
  sizeids,
  category,
  brand,
  area,
  customer,
  staff,
  account,
  country,
  address,
}

/** Where the options of a drop-down come from. */
export enum DropDownType {
  invtype_list,
  inv_type_list,
  pricename,
  dwtype_self,
  invbyuser,
  inv,
  dep,
  accountPay_type,
  account_type,
  yesNo,
  dep_Auth,
  account_typeid,
  role_list,
  role_list_Auth,
  busi_type,
  app_mode,
  /** The item's own `dropdownItems`. */
  custom,
}

export type FormValue = string | number | boolean | object | null | undefined;

/** An entry of a drop-down: known by `sid`, else `id`, and shown by `name`, else `title`. */
export interface FormOption {
  id?: Id;
  sid?: Id;
  name?: string;
  title?: string;
  /** The contact role that a contacts item offers. */
  roleType?: Id;
}

/** An option as an open drop-down lists it. */
export interface MarkedOption extends FormOption {
  value?: string;
  selected?: boolean;
}

/** A payment code as its page gives it back. */
export interface FormQRCode {
  /** The text that the code holds. */
  qrContent: string;
  /** File id of the small picture in the middle. */
  qrImg?: string;
  /** The caption. */
  rem?: string;
  /** File id of the finished picture. */
  qrFullImg?: string;
  shopId?: Id;
  id?: Id;
}

export interface FormContact {
  id?: Id;
  /** "default" for one added by hand. */
  type?: string;
  /** The label. */
  inputVal1?: string;
  /** The phone number. */
  inputVal2?: string;
  roleType?: Id;
}

/** The kind of a staff commission: codes of its calculation method, type and rule. */
export interface CommissionRule {
  method?: Id;
  type?: Id;
  rule?: Id;
}

/** One row of a form: what is shown is kept apart from what is sent. */
export interface FormItem {
  /** The name under which `paramValue` is sent. Without a key an item is only shown. */
  key?: string;
  /** An input without one. */
  type?: FormItemType;
  title?: string;
  /** What the cell shows; of a picture item the thumbnail addresses joined by ",". */
  value: FormValue;
  /** What is sent; several ids are joined by ",". */
  paramValue: FormValue;
  placeholder: string;
  keyboardType: KeyboardTypeOptions;
  arrowHidden: boolean;
  disabled: boolean;
  handler: (() => void) | null;
  valueCheckProcessHandler: InputValidator | null;
  /** A hidden item is neither drawn nor counted by `canSave`. */
  hidden: boolean;
  isRequired: boolean;
  /** The section. Whole numbers come first, in their order. */
  groupName?: string | number;
  /** Shown only when the store's `filterProps` holds this code. */
  propShowKey?: string;
  /** On a phone item the dialling prefix ("+86"), on a commission rule its description. */
  subTitle?: string;
  needCopy?: boolean;
  maxLength?: number;
  /** Leaves out the control that clears the value. */
  noDel?: boolean;
  chooseType?: ChooseItemType;
  /** Further wishes of a picker: `pk` and `excludeIds` of customers, the offered entries of price types. */
  extInfo?: object;
  dropDownType?: DropDownType;
  dropdownItems?: readonly FormOption[];
  /** Told the chosen option, or nothing when the value is cleared. */
  onSelected?(option?: object): void;
  pushScreen?: RouteName;
  /** Handed to `pushScreen` as its parameter `callback`. */
  pushCallBack?(...results: never[]): void;
  /** A link beside the title of a text of several lines. */
  titleAction?: { title: string; onPress(): void };
  onTextareaInput?(text: string): void;
  /** The most pictures or codes. */
  maxNumber?: number;
  qrcodes?: readonly FormQRCode[];
  /** Help on a switch. */
  question?: string;
  /** Rows of a multi-row input, 1 to 3. */
  mutiCellNum?: number;
  /** Texts of its second and later rows. */
  subArr?: readonly string[];
  /** Of an identity card's back: the picture's address and its file id. */
  value1?: string;
  paramValue1?: string;
  extraItems?: readonly FormContact[];
}

/** An identity of its own, as text. */
export const optionId = ({ sid, id }: FormOption): string => String(sid ?? id ?? '');

export const optionName = ({ name, title }: FormOption): string => name ?? title ?? '';

/** The two values of an item that sends what it shows. */
export const sameValue = (value: FormValue): Pick<FormItem, 'value' | 'paramValue'> => ({
  value: value ?? '',
  paramValue: value ?? '',
});
