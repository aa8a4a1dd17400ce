import type { AccountSet } from '../core/AccountSet';
import { partners } from '../seed/partners';
import type { Book } from './Book';
import { openAmounts } from './balances';

/** Whether a partner is `superiorId` itself or one of its child units. */
export const belongsTo = (set: AccountSet, partnerId: string, superiorId: string) =>
  partnerId === superiorId || set.table(partners).find(partnerId)?.superid === superiorId;

/** The bills with an open amount, as the bill `ownId` finds them when it is saved again. */
export function verifiableBills(book: Book, ownId?: string) {
  const openAmountOf = openAmounts(book, ownId);
  return book
    .validBills()
    .filter(
      ({ id, partnerId, verifications }) =>
        partnerId && id !== ownId && !verifications.some(({ billId }) => billId === ownId),
    )
    .map((bill) => ({ bill, openAmount: openAmountOf(bill.id) }))
    .filter(({ openAmount }) => openAmount !== '0');
}
