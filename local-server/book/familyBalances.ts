import type { AccountSet } from '../core/AccountSet';
import { sumOf } from '../core/numbers';
import type { Where } from '../core/sums';
import { partners } from '../seed/partners';
import { partnerBalances } from './balances';
import { bookOf } from './bookOf';
import type { PartnerEntry } from './entries';

/** A partner and its child units. */
export const familyOf = (set: AccountSet, id: string): string[] =>
  set
    .table(partners)
    .all()
    .filter((partner) => partner.id === id || partner.superid === id)
    .map((partner) => partner.id);

/** Looks up the balance of a partner together with its child units, as statements of parent customers show it. */
export function familyBalances(set: AccountSet, where?: Where<PartnerEntry>): (partnerId: string) => string {
  const balanceOf = partnerBalances(bookOf(set), where);
  return (id) => sumOf(familyOf(set, id).map(balanceOf));
}
