import type { Bill } from '../../book/Bill';
import type { Book } from '../../book/Book';
import { openAmounts } from '../../book/balances';
import { collectionKind } from '../../book/kinds/collection';
import { saleKind } from '../../book/kinds/sale';
import { negated, sumOf } from '../../core/numbers';

/** The bills that customers can owe: sales, and payments for several bills, which take over what they leave unpaid. */
export const owedBills = (book: Book): Bill[] =>
  book.validBills(saleKind, collectionKind).filter(({ kind, sourceId }) => !(kind.paysSource && sourceId));

/** Adds up what is unpaid on bills. What is left over on others does not reduce it. */
export function unpaidOn(book: Book): (bills?: readonly Bill[]) => string {
  const openOn = openAmounts(book);
  return (bills = []) => negated(sumOf(bills.map(({ id }) => openOn(id)).filter((open) => Number(open) < 0)));
}
