import type { KeyboardTypeOptions } from 'react-native';

/** What a filter row is, and so how it is shown and what it asks the service for. */
export enum SearchType {
  /** A range of days with quick choices. */
  SearchTypeDate = 'date',
  SearchTypeDateNoQuickly = 'plainDate',
  /** Two typed numbers. */
  SearchTypeRange = 'range',
  /** A value chosen on another page. */
  SearchTypeSearch = 'search',
  SearchTypeDropDown = 'dropDown',
  /** A typed text that drops down matches from the goods on this device. */
  SearchTypeSearchDropDown = 'searchDropDown',
  SearchTypeInput = 'input',
  SearchTypeInputPrice = 'inputPrice',
  SearchTypeInputChoose = 'inputChoose',
  SearchTypeSingleSelect = 'singleSelect',
  SearchTypeMutilSelect = 'multiSelect',
}

/** Which page a search row's value is chosen on. */
export enum SearchPushType {
  SearchPushTypeShop = 'shop',
  SearchPushTypeStaff = 'staff',
  SearchPushTypeProvider = 'provider',
  SearchPushTypeCustomer = 'customer',
  SearchPushTypeCategory = 'category',
  SearchPushTypeBrand = 'brand',
  SearchPushTypeSize = 'size',
  SearchPushTypeMats = 'goods',
  SearchPushTypeColor = 'color',
  SearchPushTypeDepartment = 'department',
  SearchPushTypeCustCate = 'customerCategory',
}

export type FilterValue = string | number | boolean | null | (string | number)[];

export interface FilterOption {
  title: string;
  /** An "all" option has none. */
  paramValue?: string | number;
  isSelected: boolean;
  isSelectedAll?: boolean;
}

export interface DropDownOption {
  name: string;
  paramValue: string | number;
  isSelected?: boolean;
}

/** One row of a filter. Snapshots of it go through JSON: it holds no functions and no instances. */
export interface FilterRow {
  /** Names the request parameter; unique within a filter. */
  key: string;
  type: SearchType;
  title: string;
  subTitle?: string;
  placeholder?: string;
  /** What is shown for the chosen value. */
  value?: string;
  /** What is sent for it. */
  paramValue?: FilterValue;
  /** Days are "YYYY-MM-DD"; an empty text leaves the range open. */
  start?: string;
  end?: string;
  data?: FilterOption[];
  dropDownDatas?: DropDownOption[];
  /** Of the opened drop-down list. */
  height?: number;
  searchPushType?: SearchPushType;
  /** Several values may be chosen; they are joined by ",". */
  canMultiple?: boolean;
  /** For the page that the value is chosen on. */
  extInfo?: Record<string, unknown>;
  screen?: string;
  /** What a typed search looks for: styles, or their categories. */
  dropdownSearchType?: 'goodsClass' | (string & {});
  keyboardType?: KeyboardTypeOptions;
  /** For the pop-over form of the goods selection. */
  popoverVisible?: boolean;
  list?: unknown[];
  /** The chosen value comes back on the next visit. */
  rememberEnabled?: boolean;
  /** Replaces the storage keys made from page and row. */
  rememberKey?: string;
  rememberIgnored?: boolean;
}

/** Values to start with, by row key: a range for days, `value` and `paramValue` for the others. */
export type FilterDefaults = Record<
  string,
  { start?: string; end?: string; value?: string; paramValue?: FilterValue }
>;

/** Filters as request parameters. */
export type FilterParams = Record<string, FilterValue>;
