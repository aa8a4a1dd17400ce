import type { CustomerRecord, OtherAddress, SkippedPartner } from '@client/contract/customers';
import { customerOps } from '@client/contract/customers';
import type { ParamsOf } from '@client/contract/operation';
import { permissionMap } from '@client/contract/permissions';
import { PartnerKind } from '@client/contract/values';
import type { AccountSet } from '../../core/AccountSet';
import { answer } from '../../core/answer';
import { nameOf } from '../../core/names';
import { Refusal } from '../../core/Refusal';
import { storedFields } from '../../core/recordAnswers';
import { requireRight } from '../../core/rights';
import { searchKey } from '../../core/searchKey';
import { type Partner, partners } from '../../seed/partners';
import { customPropOptions, customProps } from '../../seed/userData';

/** The further fields of a form are stored beside the partner's own. */
export type StoredPartner = Partner & Partial<Omit<CustomerRecord, keyof Partner>>;

const SUPERIOR_FAULTS = {
  dwxx_super_is_self: ['上级客户不能是自己', 'A customer cannot be its own parent.'],
  dwxx_has_child: ['该客户已有下级客户', 'This customer already has sub-customers.'],
  dwxx_super_has_super: ['所选上级客户已有上级', 'The chosen parent already has a parent.'],
} as const;

/** Why a customer cannot get this superior. Customers form two levels at most. */
function superiorFault(set: AccountSet, id: string | undefined, superid: unknown) {
  if (!Number(superid)) return undefined;
  const table = set.table(partners);
  if (superid === id) return 'dwxx_super_is_self';
  if (table.all().some((other) => other.superid === id)) return 'dwxx_has_child';
  return Number(table.get(String(superid)).superid) ? 'dwxx_super_has_super' : undefined;
}

type WithId = { id?: string | number };

const lastIdOf = (entries: readonly WithId[]) => Math.max(0, ...entries.map(({ id }) => Number(id) || 0));

/** The highest id in all address books, in which ids are unique among all customers. */
export const lastAddressId = (set: AccountSet) =>
  lastIdOf(
    set
      .table(partners)
      .all()
      .flatMap(({ addressBook = [] }: StoredPartner) => addressBook),
  );

/** Gives an id after `last` to each entry that has none. */
function withIds<Entry extends WithId>(entries: readonly Entry[], last = lastIdOf(entries)): Entry[] {
  return entries.map((entry) => (Number(entry.id) ? entry : { ...entry, id: String(++last) }));
}

const defaultText = (addresses: readonly OtherAddress[]) =>
  (addresses.find(({ defaultFlag }) => defaultFlag === '1') ?? addresses[0])?.addr ?? '';

/** The default entry always has the text of the partner's `addr`, which bills and batch edits also change. */
export function addressesOf({ addr, otherAddress = [] }: StoredPartner): OtherAddress[] {
  const main = otherAddress.find(({ defaultFlag }) => defaultFlag === '1') ?? otherAddress[0];
  if (!main) return addr ? [{ id: '1', addr, defaultFlag: '1' }] : [];
  return otherAddress.map((entry) => (entry === main ? { ...entry, addr, defaultFlag: '1' } : entry));
}

type BillAddress = ParamsOf<typeof customerOps.saveBillAddress>['jsonParam'];

/** Changes the address `addrId`, or adds one. An address for the record alone leaves the address book as it is. */
export function withBillAddress(
  partner: StoredPartner,
  { addr, addrId, contactName, mobile, setDefault, syncAddressBook }: BillAddress,
): Partial<StoredPartner> {
  if (syncAddressBook === false) return { addr };
  const known = addressesOf(partner);
  const isDefault = Boolean(setDefault) || !known.length;
  const entry = {
    ...known.find(({ id }) => id === addrId),
    addr,
    ...(contactName && { name: contactName }),
    ...(mobile && { mobile }),
    ...(isDefault && { defaultFlag: '1' }),
  };
  const others = isDefault ? known.map((other) => ({ ...other, defaultFlag: '0' })) : known;
  const otherAddress = entry.id
    ? others.map((other) => (other.id === entry.id ? entry : other))
    : withIds([...others, entry]);
  return { otherAddress, addr: defaultText(otherAddress) };
}

export function withoutAddress(partner: StoredPartner, addrId: string): Partial<StoredPartner> {
  const otherAddress = addressesOf(partner).filter(({ id }) => id !== addrId);
  return { otherAddress, addr: defaultText(otherAddress) };
}

/** Checks a saved form and returns the fields that the service sets itself. */
export function completeForm(partner: StoredPartner, set: AccountSet): Partial<StoredPartner> {
  const table = set.table(partners);
  const stored = table.find(partner.id);
  const name = (partner.nameshort ?? partner.name).trim();
  if (!name) throw new Refusal(['名称不能为空', 'The name cannot be empty.']);
  const isTaken = table.all().some((other) => other.name === name && other.dwxzcode === partner.dwxzcode);
  if (isTaken && name !== stored?.name) throw new Refusal(['该名称已存在', 'This name is already in use.']);
  const fault = partner.superid !== stored?.superid && superiorFault(set, partner.id, partner.superid);
  if (fault) throw new Refusal([...SUPERIOR_FAULTS[fault]]);

  // The form then shows the default address only. Without its emptied entry, another one would take its place.
  const showsOneAddress = set.param('dwxx_multi_addr') !== '1';
  const otherAddress = withIds(
    (partner.otherAddress ?? [])
      .filter(
        ({ addr, flag, defaultFlag }) => (addr || (showsOneAddress && defaultFlag === '1')) && flag !== -1,
      )
      .map(({ id, addr, name, mobile, defaultFlag }) => ({ id, addr, name, mobile, defaultFlag })),
  );
  return {
    name,
    namepy: searchKey(name),
    discount: partner.discount || '1',
    pricetype: partner.pricetype || '0',
    invid: partner.invid || '0',
    sellerid: partner.sellerid || '0',
    typeid: partner.typeid || '0',
    superid: partner.superid || '0',
    // A form sends back the whole record that it loaded, in which these may be out of date.
    ...(stored && { score: stored.score, delflag: stored.delflag, openid: stored.openid }),
    addr: partner.addr || defaultText(otherAddress),
    otherAddress,
    dwxxLinkmanList: withIds(partner.dwxxLinkmanList ?? []),
    addressBook: withIds(
      (partner.addressBook ?? [])
        .filter(({ flag }) => flag !== -1)
        .map(({ isManuadd: _, flag: __, ...entry }) => entry),
      lastAddressId(set),
    ),
  };
}

/** The names of the options that a partner's custom properties have, under "show_" plus their keys. */
export function customPropTexts(set: AccountSet, partner: object): Record<string, string> {
  const texts = set
    .table(customProps)
    .all()
    .filter(({ parenttypeid }) => Number(parenttypeid) >= 3)
    .flatMap(({ code }) => {
      const ids = (partner as Record<string, string | undefined>)[`customizeProps.${code}`];
      const names = ids?.split(',').map((id) => nameOf(set, customPropOptions, id));
      return names ? [[`show_customizeProps.${code}`, names.join()]] : [];
    });
  return Object.fromEntries(texts);
}

export const batchEditAnswer = answer(
  customerOps.batchEdit,
  ({ jsonparam: { pks, type, ...fields } }, call) => {
    const { customer, provider } = permissionMap.basicMessage;
    const ofCustomers = Number(type) === 1;
    requireRight(call, ofCustomers ? customer.edit : provider.edit);
    const table = call.set.table(partners);
    const chosen = pks.split(',').map((id) => table.get(id));
    const skipped: SkippedPartner[] = [];
    for (const { id, name, dwxzcode } of chosen) {
      const isOfKind = dwxzcode === (ofCustomers ? PartnerKind.customer : PartnerKind.provider);
      const reason = isOfKind ? superiorFault(call.set, id, fields['superid']) : 'dwxx_wrong_kind';
      if (reason) skipped.push({ dwid: id, name, reason });
      else table.change(id, storedFields(fields));
    }
    return { successCount: chosen.length - skipped.length, skipped };
  },
);
