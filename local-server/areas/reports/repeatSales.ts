import type { Book } from '../../book/Book';
import { saleKind } from '../../book/kinds/sale';
import type { TradeLine } from '../../book/tradeLines';

/** The first sales bill of each customer. */
function firstSales(book: Book): Map<string, string> {
  const bills = book
    .validBills(saleKind)
    .sort((a, b) => a.prodate.localeCompare(b.prodate) || a.createdAt.localeCompare(b.createdAt));
  // The last entry of a customer counts.
  return new Map(bills.reverse().map(({ partnerId, id }) => [partnerId, id]));
}

/** Whether a line was sold to a customer who had an earlier sales bill. */
export function isRepeatSale(book: Book): (line: TradeLine) => boolean {
  const first = book.cached(firstSales);
  return ({ partnerId, billId }) => partnerId !== '' && first.get(partnerId) !== billId;
}
