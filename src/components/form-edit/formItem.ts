import type { Id } from '@client/contract/session';
import type { InputValidator } from '@client/vek-component/form-edit-cell/InputValidatorType';
import type { KeyboardTypeOptions } from 'react-native';
import type { RouteName } from '@/core/navigation/RouteParamList';

export enum FormMode {
  add,
  edit,
}

/** Selects the cell that renders an item. */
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
  /** Multi-line text. */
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
  season,
  year,
  fabric,
  theme,
  shop,
  /** The item's own `dropdownItems`. */
  custom,
}

export type FormValue = string | number | boolean | object | null | undefined;

/** A drop-down entry, identified by `sid` or else `id`, and labelled by `name` or else `title`. */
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

/** A payment code as returned by its page. */
export interface FormQRCode {
  /** The encoded text. */
  qrContent: string;
  /** File id of the small image in the centre. */
  qrImg?: string;
  /** The caption. */
  rem?: string;
  /** File id of the finished image. */
  qrFullImg?: string;
  shopId?: Id;
  id?: Id;
}

export interface FormContact {
  id?: Id;
  /** "default" for one added by hand. */
  type?: string | number;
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

/** One form row. The displayed value is separate from the value that is sent. */
export interface FormItem {
  /** The name under which `paramValue` is sent. An item without a key is display-only. */
  key?: string;
  /** Defaults to an input. */
  type?: FormItemType;
  title?: string;
  /** The displayed value. For an image item, the thumbnail URLs joined by ",". */
  value: FormValue;
  /** What is sent; several ids are joined by ",". */
  paramValue: FormValue;
  placeholder: string;
  keyboardType: KeyboardTypeOptions;
  arrowHidden: boolean;
  disabled: boolean;
  handler: (() => void) | null;
  valueCheckProcessHandler: InputValidator | null;
  /** A hidden item is neither rendered nor checked by `canSave`. */
  hidden: boolean;
  isRequired: boolean;
  /** The section. Integer names come first, in numeric order. */
  groupName?: string | number;
  /** Shown only when the store's `filterProps` holds this code. */
  propShowKey?: string;
  /** On a phone item the dialling prefix ("+86"), on a commission rule its description. */
  subTitle?: string;
  /** Of an input: a remark below the field. */
  hint?: string;
  needCopy?: boolean;
  maxLength?: number;
  /** Hides the clear button. */
  noDel?: boolean;
  chooseType?: ChooseItemType;
  /** Extra picker options: `pk` and `excludeIds` for customers, the offered entries for price types. */
  extInfo?: object;
  dropDownType?: DropDownType;
  dropdownItems?: readonly FormOption[];
  /** Called with the chosen option, or with undefined when the value is cleared. */
  onSelected?(option?: object): void;
  pushScreen?: RouteName;
  /** Passed to `pushScreen` as its `callback` parameter. */
  pushCallBack?(...results: never[]): void;
  /** A link beside the title of a multi-line input. */
  titleAction?: { title: string; onPress(): void };
  onTextareaInput?(text: string): void;
  /** Maximum number of images or codes. */
  maxNumber?: number;
  qrcodes?: readonly FormQRCode[];
  /** Help text for a switch. */
  question?: string;
  /** Rows of a multi-row input, 1 to 3. */
  mutiCellNum?: number;
  /** Texts of its second and later rows. */
  subArr?: readonly string[];
  /** The image URL and file id of an identity card's back. */
  value1?: string;
  paramValue1?: string;
  extraItems?: readonly FormContact[];
}

/** Fills in the fields that `props` lacks. */
export function formItemOf<Item extends FormItem>(props: Partial<Item>): Item {
  const item: FormItem = {
    value: '',
    paramValue: '',
    placeholder: '',
    keyboardType: 'default',
    arrowHidden: false,
    disabled: false,
    handler: null,
    valueCheckProcessHandler: null,
    hidden: false,
    isRequired: false,
    ...props,
  };
  return item as Item;
}

/** The option's id as a string. */
export const optionId = ({ sid, id }: FormOption): string => String(sid ?? id ?? '');

export const optionName = ({ name, title }: FormOption): string => name ?? title ?? '';

/** For an item whose displayed and sent values are the same. */
export const sameValue = (value: FormValue): Pick<FormItem, 'value' | 'paramValue'> => ({
  value: value ?? '',
  paramValue: value ?? '',
});
