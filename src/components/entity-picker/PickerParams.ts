import type { Id, ShopEntry } from '@client/contract/session';
import type { ReactElement } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import type { Customer } from '@/core/database/entities/Customer';
import type { IdList, PickerRow } from './pickerRow';

/** Route parameters that every picker takes. */
export interface PickerParams<Entity = unknown> {
  /** Receives one row after a single pick, and the checked rows (possibly none) after a confirm. */
  completeHanlder?(rows: PickerRow<Entity>[]): void;
  canMultiple?: boolean;
  selectIds?: IdList;
  /** The field of `originData` that `selectIds` refers to; row ids by default. */
  selectedKey?: 'sid';
  /** Rows to leave out. */
  filterIDs?: IdList;
  /** Replaces the default rendering of every row. */
  render?(row: PickerRow<Entity>, completeHanlder?: (rows: PickerRow<Entity>[]) => void): ReactElement | null;
}

/** A row's `title` is the name, followed by "," and the phone number if there is one. */
export interface CustomerSelectParams extends PickerParams<Customer> {
  /** Lists only this customer and its sub-customers. */
  superId?: Id;
  excludeIds?: IdList;
  hiddenAdd?: boolean;
  /** The search field takes the focus if the user's billing settings ask for that. */
  isFromBill?: boolean;
}

export interface ShopSelectParams extends PickerParams<ShopEntry> {
  /** Offers the sort button; true by default. */
  canSort?: boolean;
  /** Lists every shop of the account set, not only the user's. */
  isShowAllInv?: boolean;
  /** Lists only the user's own shop. */
  filterOtherShop?: boolean;
  options?: {
    /** Adds the tab of separate stores. */
    showSepStoreData?: boolean;
    tabStyle?: StyleProp<ViewStyle>;
    /** Leaves out the "none" row. */
    disableTopBlank?: boolean;
    /** Lists the shops whose stock the user may see. */
    isInvByStock?: boolean;
    /** Filter rows pass the route parameter of the same name here. */
    isShowAllInv?: boolean;
  };
}

/** A page that manages a dictionary, opened to pick one of its entries. */
export interface DictionarySelectParams {
  mode: 'select';
  completeHanlder(rows: PickerRow<{ name?: string; sid?: Id }>[]): void;
}

export interface PickedColorOrSize {
  sid: Id;
  name: string;
}
