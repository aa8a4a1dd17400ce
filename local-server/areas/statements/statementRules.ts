import { PartnerKind } from '@client/contract/values';
import type { LedgerFilter } from '../../book/ledger';
import type { AccountSet } from '../../core/AccountSet';
import { nameOf } from '../../core/names';
import type { AmountRight, BalanceRight } from '../../core/rights';
import type { Wording } from '../../core/wording';
import { shops } from '../../seed/organisation';
import type { Partner } from '../../seed/partners';

export const OTHER_SHOPS: Wording = ['其他门店余额', 'Balance at other shops'];

/** The right to the amounts of a partner's statement. */
export const statementRight = ({ dwxzcode }: Partner): AmountRight =>
  dwxzcode === PartnerKind.customer ? 'salesshowmoney' : 'purprice';

/** The right to see a partner's balance. */
export const balanceRight = ({ dwxzcode }: Partner): BalanceRight =>
  dwxzcode === PartnerKind.provider ? 'show_money' : 'show_customer_balance';

/** The period and the shops that a statement covers. */
export function statementScope(
  set: AccountSet,
  { prodate1 = '', prodate2 = '', shopid = '' }: Omit<LedgerFilter, 'partnerId'>,
): string {
  const names = shopid.split(',').flatMap((id) => nameOf(set, shops, id) || []);
  return `${prodate1} – ${prodate2}  ${names.join(', ') || set.say(['全部门店', 'All shops'])}`;
}
