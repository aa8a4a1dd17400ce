/*
 * Lists, saves and removes the postal addresses of senders and receivers, and splits pasted ones
 * into their parts. Senders are rows of their own table, while receivers sit in the addressBook of
 * their customer in the partners table, so saving and removing take a different path for each
 * kind. For reading, both are brought into the shape of StoredAddress. The default flag is shared
 * knowledge: sendersOf and receiverOf choose by it, and withAddress maintains it on saving.
 */
import type { OtherAddress } from '@client/contract/customers';
import { AddressKind, type LogisticsAddressItem, logisticsOps } from '@client/contract/logistics';
import { permissionMap } from '@client/contract/permissions';
import { type AccountSet, defineTable } from '../../core/AccountSet';
import { answer } from '../../core/answer';
import { Refusal } from '../../core/Refusal';
import { requireRight } from '../../core/rights';
import { partners } from '../../seed/partners';
import { regionsOf, senders } from '../../seed/regions';
import { addressesOf, lastAddressId, type StoredPartner } from '../partners/partnerForms';
import { formatAddress } from './formatAddress';

type StoredAddress = LogisticsAddressItem & { id: string };

/** Their ids must differ from those of the receivers, because a removal names only the id. */
const FIRST_SENDER = 900_001;

/**
 * The ids count up from FIRST_SENDER, so the first two senders get '900001' and '900002', and the
 * first one starts as the default.
 */
const senderAddresses = defineTable<StoredAddress>('senderAddresses', (set) =>
  senders.map(([name, mobile, region, detail], index) => {
    // A region text with fewer than three parts leaves the rest empty: 'A/B' gives province A,
    // city B and no area.
    const [province = '', city = '', area = ''] = set.say(region).split('/');
    return {
      id: String(FIRST_SENDER + index),
      type: AddressKind.sender,
      name: set.say(name),
      mobile,
      province,
      city,
      area,
      detail: set.say(detail),
      contactId: '',
      defaultFlag: index === 0 ? '1' : '0',
    };
  }),
);

/**
 * The flag may be text or missing. Number(undefined) is NaN, which counts as not the default.
 */
const isDefault = ({ defaultFlag }: { defaultFlag?: string }) => Number(defaultFlag) === 1;

const customerOf = (set: AccountSet, id: string): StoredPartner => set.table(partners).get(id);

/**
 * The fields after the spread win over the stored entry, so id is text and contactId names the
 * owning customer whatever the entry holds. A customer without a book gives an empty list.
 */
const receiversOf = ({ id: contactId, addressBook = [] }: StoredPartner): StoredAddress[] =>
  addressBook.map((entry) => ({ ...entry, id: String(entry.id), type: AddressKind.receiver, contactId }));

export const sendersOf = (set: AccountSet) => {
  const all = set.table(senderAddresses).all();
  // The default sender comes first, and the stable sort leaves the others in their order.
  // senderInfo relies on this by taking the first entry.
  return all.sort((a, b) => Number(isDefault(b)) - Number(isDefault(a)));
};

export const receiverOf = (set: AccountSet, customerId: string, id?: string): StoredAddress | undefined => {
  const all = receiversOf(customerOf(set, customerId));
  // A given id must match exactly and does not fall back to another address. Without one, the
  // default is taken, else the first entry, else undefined for an empty book.
  return id ? all.find((entry) => entry.id === id) : (all.find(isDefault) ?? all[0]);
};

/** One of the customer's addresses that are one text: the entry `id`, or the default. */
export const plainAddressOf = (
  set: AccountSet,
  customerId: string,
  id?: string,
): OtherAddress | undefined => {
  const all = addressesOf(customerOf(set, customerId));
  // Unlike receiverOf, this does not fall back to the first entry, so the result is undefined when
  // none is the default.
  return all.find((entry) => (id ? entry.id === id : isDefault(entry)));
};

/**
 * The fields are joined without a separator, so a search text may run from one field into the
 * next, such as a province followed directly by its city.
 */
const joined = ({ name, mobile, province, city, area, detail }: LogisticsAddressItem) =>
  [name, mobile, province, city, area, detail].join('');

/** Makes the address the only default one, if it is to be the default. */
const withAddress = <Entry extends LogisticsAddressItem>(list: readonly Entry[], saved: Entry): Entry[] => {
  // Flags are cleared before the saved entry is put in, so its own flag survives. With 1 as the
  // default, saving 2 as the default gives 1 with '0' and 2 with '1'. Saving an entry that is not
  // the default leaves the other flags alone.
  const others = list.map((entry) => (isDefault(saved) ? { ...entry, defaultFlag: '0' } : entry));
  return others.some(({ id }) => id === saved.id)
    ? others.map((entry) => (entry.id === saved.id ? saved : entry))
    : [...others, saved];
};

const withoutId = ({ id: _, ...address }: LogisticsAddressItem) => address;

function saveSender(set: AccountSet, address: LogisticsAddressItem): string {
  const table = set.table(senderAddresses);
  const known = table.find(String(address.id));
  // A new address goes in without an id and gets it from the table, which is why the row is saved
  // before the default flags are settled.
  const saved = known ? table.change(known.id, { ...address, id: known.id }) : table.add(withoutId(address));
  // Writing the rows back is what takes the flag from the former default sender.
  for (const entry of withAddress(table.all(), saved)) table.change(entry.id, entry);
  return saved.id;
}

function saveReceiver(set: AccountSet, { isManuadd: _, ...address }: LogisticsAddressItem): string {
  const customer = customerOf(set, String(address.contactId));
  const book = receiversOf(customer);
  const known = book.find(({ id }) => id === String(address.id));
  // A new id follows the last one of the whole account set, not of this customer: after 57 comes
  // '58'.
  const id = known?.id ?? String(lastAddressId(set) + 1);
  // Later spreads win: submitted fields replace the known ones, fields that were not submitted
  // stay, and the id is fixed last.
  const changes: Partial<StoredPartner> = { addressBook: withAddress(book, { ...known, ...address, id }) };
  set.table(partners).change(customer.id, changes);
  return id;
}

function removeAddress(set: AccountSet, id: string) {
  if (set.table(senderAddresses).find(id)) return set.table(senderAddresses).remove(id);
  // Ids in a stored book need not be text, so they are converted before the comparison.
  const isRemoved = (entry: LogisticsAddressItem) => String(entry.id) === id;
  const all: StoredPartner[] = set.table(partners).all();
  const customer = all.find(({ addressBook }) => addressBook?.some(isRemoved));
  if (!customer) throw new Refusal(['地址不存在', 'This address does not exist.']);
  const changes: Partial<StoredPartner> = {
    addressBook: customer.addressBook?.filter((entry) => !isRemoved(entry)),
  };
  set.table(partners).change(customer.id, changes);
}

export const addressAnswers = [
  answer(logisticsOps.regions, (_, { set }) => ({ data: { rows: regionsOf(set) } })),
  answer(logisticsOps.formatAddress, ({ address }, { set }) => {
    const data = formatAddress(address, regionsOf(set));
    return data ? { data } : {};
  }),
  answer(logisticsOps.addresses, ({ jsonParam: { type, contactId, contactIds, searchKey } }, { set }) => {
    // Empty pieces are dropped, so no contactId and contactIds '5,,7' give ['5', '7']. For senders
    // the ids play no part.
    const ids = [contactId, ...(contactIds?.split(',') ?? [])].filter(Boolean).map(String);
    const rows =
      Number(type) === AddressKind.sender
        ? sendersOf(set)
        : ids.flatMap((id) => receiversOf(customerOf(set, id)));
    return { data: { rows: searchKey ? rows.filter((row) => joined(row).includes(searchKey)) : rows } };
  }),
  answer(logisticsOps.saveAddress, ({ jsonParam }, call) => {
    // The empty texts fill in for fields that were not sent, so leaving out a field blanks it in
    // an existing address as well.
    const address = { name: '', mobile: '', province: '', city: '', area: '', detail: '', ...jsonParam };
    const isSender = Number(address.type) === AddressKind.sender;
    // The right to edit customers is asked for receivers alone, because saving one changes the
    // customer's record.
    if (!isSender) requireRight(call, permissionMap.basicMessage.customer.edit);
    const save = isSender ? saveSender : saveReceiver;
    return { data: { id: save(call.set, address as LogisticsAddressItem) } };
  }),
  answer(logisticsOps.deleteAddress, ({ id }, { set }) => {
    removeAddress(set, String(id));
    return {};
  }),
];
