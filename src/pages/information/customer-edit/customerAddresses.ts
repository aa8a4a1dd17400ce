import type { OtherAddress } from '@client/contract/customers';
import type { LogisticsAddressItem } from '@client/contract/logistics';
import type { FormContact } from '@/components/form-edit/formItem';

/** The parameters of the address book page when the customer form opens it. It saves nothing itself. */
export interface CustomerAddressBookParams {
  tag: 'customer';
  /** Empty for a new customer. */
  dwid: string;
  /** The addresses can only be read. */
  isReadOnly?: boolean;
  contacts?: readonly FormContact[];
  adressItems?: readonly LogisticsAddressItem[];
  otherAddressItems?: readonly OtherAddress[];
  updateDataHandle(list: LogisticsAddressItem[]): void;
  updateOtherAddressHandle(list: OtherAddress[]): void;
}

const isDefault = ({ defaultFlag }: OtherAddress) => Number(defaultFlag) === 1;

/** The entry that the address item shows and edits. */
export function shownAddress(list: readonly OtherAddress[]): OtherAddress | undefined {
  const kept = list.filter(({ flag }) => flag !== -1);
  return kept.find(isDefault) ?? kept[0];
}

/** Sets the text of the entry with this `id` or `$$key`, and appends that entry if it is missing. */
export function withAddressText(
  list: readonly OtherAddress[],
  field: 'id' | '$$key',
  key: string,
  addr: string,
): OtherAddress[] {
  const isEdited = (entry: OtherAddress) => String(entry[field]) === key;
  if (!list.some(isEdited)) return [...list, { [field]: key, addr, flag: 1 }];
  return list.map((entry) => (isEdited(entry) ? { ...entry, addr } : entry));
}

/** Drops local ids. The entry with the id "0" is the default unless another one is. */
export function addressesToSend(list: readonly OtherAddress[]): OtherAddress[] {
  const hasDefault = list.some(isDefault);
  return list.map(({ id, ...entry }) => ({
    ...entry,
    ...(/^\d+$/.test(String(id)) && { id }),
    ...(id === '0' && !hasDefault && { defaultFlag: '1' }),
  }));
}

/** An entry that was added on the address book page has only a local id. */
export const addressBookToSend = (entries: readonly LogisticsAddressItem[]): LogisticsAddressItem[] =>
  entries.map(({ id, ...entry }) => (entry.isManuadd ? entry : { ...entry, id }));
