import type { LogisticsAddressItem } from '@client/contract/logistics';
import type { Id } from '@client/contract/session';
import type { FormContact } from '@/components/form-edit/formItem';
import type { AddressListTag, OtherAddressItem } from './addressListParams';

export interface LogisticsAddressEditParams {
  /** An `AddressKind`. */
  type: number;
  /** "customer": the caller keeps the address, which is not saved here. */
  tag: AddressListTag;
  /** Edits a one-line address, which the caller keeps. */
  isSimple?: boolean;
  /** The entry to edit. */
  originItem?: Partial<LogisticsAddressItem> & OtherAddressItem;
  id?: string;
  contactId?: Id;
  /** The customer, or several customers joined by ",". */
  dwid?: Id;
  dwids?: string;
  /** The customer's contacts, as choices for the name. */
  contacts?: readonly FormContact[];
  /** Receives the address before the page closes. */
  callBack(address: Partial<LogisticsAddressItem> & OtherAddressItem): void;
}
