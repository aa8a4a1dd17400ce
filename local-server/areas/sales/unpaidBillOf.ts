import type { Bill } from '../../book/Bill';
import type { Book } from '../../book/Book';
import { openAmounts } from '../../book/balances';
import { saleKind } from '../../book/kinds/sale';

const delivers = ({ sourceId, lines }: Bill, orderId: string) =>
  sourceId === orderId || lines.some(({ source }) => source?.billId === orderId);

/** The id of an unpaid sales bill of an order, or empty. Its payment comes before a refund of the deposit. */
export function unpaidBillOf(book: Book, order: Bill): string {
  const openAmount = book.cached(openAmounts);
  const isUnpaid = (bill: Bill) => bill.partnerId && Number(openAmount(bill.id)) < 0;
  return book.validBills(saleKind).find((bill) => delivers(bill, order.id) && isUnpaid(bill))?.id ?? '';
}
