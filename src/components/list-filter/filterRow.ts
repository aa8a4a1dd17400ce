import type { TimeRangeValue } from '@client/base/date/periods';
import type { KeyboardTypeOptions } from 'react-native';

/** The type of a filter row, which determines its field and its request parameters. */
export enum SearchType {
  /** A date range with quick choices. */
  SearchTypeDate = 'date',
  SearchTypeDateNoQuickly = 'plainDate',
  /** Two number inputs. */
  SearchTypeRange = 'range',
  /** A value chosen on another page. */
  SearchTypeSearch = 'search',
  SearchTypeDropDown = 'dropDown',
  /** A text input that suggests matching goods from the local database. */
  SearchTypeSearchDropDown = 'searchDropDown',
  SearchTypeInput = 'input',
  SearchTypeInputPrice = 'inputPrice',
  SearchTypeInputChoose = 'inputChoose',
  SearchTypeSingleSelect = 'singleSelect',
  SearchTypeMutilSelect = 'multiSelect',
}

/** The picker page of a search row. */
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
  /** Needs `labelType` in the row's `extInfo`, where the chosen tags are kept as `value`. */
  SearchPushTypeColorTag = 'colorTag',
  SearchPushTypeDesigner = 'designer',
  SearchPushTypeLocation = 'location',
  SearchPushTypeExecStandard = 'execStandard',
  SearchPushTypePackStatus = 'packStatus',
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

/** One row of a filter. It is copied through JSON, so it must not contain functions or class instances. */
export interface FilterRow {
  /** Names the request parameter; unique within a filter. */
  key: string;
  type: SearchType;
  title: string;
  subTitle?: string;
  placeholder?: string;
  /** The label of the chosen value. */
  value?: string;
  /** The value that is sent. */
  paramValue?: FilterValue;
  /** Dates are "YYYY-MM-DD"; an empty string leaves the range open. */
  start?: string;
  end?: string;
  /** The name of the dates on the day on which they were set. `FilterRowsStore` sets it. */
  period?: TimeRangeValue;
  data?: FilterOption[];
  dropDownDatas?: DropDownOption[];
  /** Height of the open drop-down list. */
  height?: number;
  searchPushType?: SearchPushType;
  /** Several values may be chosen; they are joined by ",". */
  canMultiple?: boolean;
  /** Extra parameters for the picker page. */
  extInfo?: Record<string, unknown>;
  screen?: string;
  /** What a text search looks for: styles or their categories. */
  dropdownSearchType?: 'goodsClass' | (string & {});
  keyboardType?: KeyboardTypeOptions;
  /** For the pop-over form of the goods selection. */
  popoverVisible?: boolean;
  list?: unknown[];
  /** The chosen value is restored on the next visit. */
  rememberEnabled?: boolean;
  /** Replaces the storage keys derived from the page and the row. */
  rememberKey?: string;
  rememberIgnored?: boolean;
}

/** Initial values by row key: a range for dates, `value` and `paramValue` for other rows. */
export type FilterDefaults = Record<
  string,
  { start?: string; end?: string; value?: string; paramValue?: FilterValue }
>;

/** Filters as request parameters. */
export type FilterParams = Record<string, FilterValue>;
