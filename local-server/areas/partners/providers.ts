/*
 * Lists, shows and saves the providers among the partners, through the general answers for
 * records. What is owed to a provider at the start is entered as a positive amount but stored as a
 * negative opening balance. After a save, the opening bill in the book is made to follow that
 * balance, and the balances in the list are then read from the book.
 */
import { permissionMap } from '@client/contract/permissions';
import { type ProviderRecord, type ProviderRow, providerOps } from '@client/contract/providers';
import { PartnerKind } from '@client/contract/values';
import { partnerBalances } from '../../book/balances';
import { bookOf } from '../../book/bookOf';
import { openingBalanceKind } from '../../book/kinds/openingBalance';
import type { AccountSet } from '../../core/AccountSet';
import type { Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { amount, negated } from '../../core/numbers';
import { Refusal } from '../../core/Refusal';
import { recordAnswers } from '../../core/recordAnswers';
import { shops, staff } from '../../seed/organisation';
import { newPartner, type Partner, partners } from '../../seed/partners';
import { completeForm, type StoredPartner } from './partnerForms';

/**
 * `openingPayable` has the opposite sign of the stored `startbalance`.
 */
type Provider = StoredPartner & { openingPayable?: string };

const SEARCHED = ['name', 'phone', 'rem'] as const;

/**
 * Prepares the balances once and returns the function that makes the rows, so a list calls this
 * once and not per provider.
 */
function rowMaker(set: AccountSet) {
  const balanceOf = partnerBalances(bookOf(set));
  return ({ id, name, rem, phone, addr, createoptime, delflag }: Partner): ProviderRow => ({
    id,
    name,
    rem,
    phone,
    addr,
    balance: balanceOf(id),
    createoptime,
    delflag,
  });
}

const providersOf = (set: AccountSet) =>
  set
    .table(partners)
    .all()
    .filter(({ dwxzcode }) => dwxzcode === PartnerKind.provider);

/**
 * Blank text counts as 0, and spaces around a number are ignored. Text such as 'abc' or 'Infinity'
 * is refused.
 */
function amountOf(text: string): string {
  if (!Number.isFinite(Number(text))) throw new Refusal(['金额不正确', 'The amount is not a number.']);
  return amount(text.trim() || 0);
}

/** Keeps the provider's opening bill equal to the opening balance of its record. */
function postOpeningBalance({ id, startbalance }: Provider, { set, session }: Call) {
  const book = bookOf(set);
  const total = negated(startbalance);
  const opening = book.validBills(openingBalanceKind).find(({ partnerId }) => partnerId === id);
  // No bill counts as '0', so a provider without an opening balance gets none. A balance that goes
  // back to 0 edits the existing bill to 0 and does not remove it.
  if (total === (opening?.total ?? '0')) return;
  const { staffId } = session.login;
  const submission = { operatorId: staffId };
  if (opening) book.edit(opening.id, { total }, submission);
  else {
    // The bill needs a shop, which is taken from the staff record of the user who saves.
    const shopId = set.table(staff).get(staffId).depid;
    book.post(openingBalanceKind, { shopId, staffId, partnerId: id, total }, submission);
  }
}

export const providerAnswers = [
  ...recordAnswers<Provider, ProviderRow, ProviderRecord>(providerOps, {
    table: partners,
    rights: permissionMap.basicMessage.provider,
    listed: (set) => providersOf(set).map(rowMaker(set)),
    amounts: { balance: 'show_money' },
    selection: {
      search: { name: SEARCHED, dwname: SEARCHED, searchToken: SEARCHED, addr: ['addr'] },
      filters: {
        // Type '0' asks for balances below 0 and any other for those above. A balance of exactly 0
        // fits neither.
        balanceType: ({ balance }, type) => (type === '0' ? Number(balance) < 0 : Number(balance) > 0),
      },
      sums: ['balance'],
    },
    // The row's fields come after the stored ones and win where both have the same name.
    form: (provider, set) => ({
      ...provider,
      ...rowMaker(set)(provider),
      pk: provider.id,
      nameshort: provider.name,
      show_invid: nameOf(set, shops, provider.invid),
      openingPayable: negated(provider.startbalance),
    }),
    // A form without the field leaves the opening balance to `completeForm`. An entered 300 is
    // stored as -300.
    derived: (provider, set) => ({
      ...completeForm(provider, set),
      ...(provider.openingPayable !== undefined && {
        startbalance: negated(amountOf(provider.openingPayable)),
      }),
    }),
    onSaved: postOpeningBalance,
    blank: (set) => newPartner(set, PartnerKind.provider),
  }),
];
