import { BillState } from '@client/contract/bills';
import type { Bill } from '../../book/Bill';
import type { Book } from '../../book/Book';
import { openAmounts } from '../../book/balances';
import { saleKind } from '../../book/kinds/sale';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { sumRows } from '../../core/sums';

const sourcesOf = ({ sourceId, lines }: Bill) =>
  new Set([sourceId, ...lines.flatMap(({ source }) => source?.billId ?? [])]);

/** What the orders of an unpaid sales bill have left of their deposits. Its payment offers to offset them. */
export function depositFields(book: Book, bill: Bill) {
  const openAmount = book.cached(openAmounts);
  const isUnpaid = bill.partnerId && bill.state === BillState.valid && Number(openAmount(bill.id)) < 0;
  const deposits = [...(isUnpaid ? sourcesOf(bill) : [])]
    .filter((id) => book.find(id, saleOrderKind)?.partnerId === bill.partnerId)
    .map((id) => ({ id, amount: openAmount(id) }))
    .filter(({ amount }) => Number(amount) > 0);
  return { depositbillids: deposits.map(({ id }) => id).join(), depositsum: sumRows(deposits, 'amount') };
}

/** The id of an unpaid sales bill of an order, or empty. Its payment comes before a refund of the deposit. */
export function unpaidBillOf(book: Book, order: Bill): string {
  const openAmount = book.cached(openAmounts);
  const bills = book.validBills(saleKind).filter((bill) => sourcesOf(bill).has(order.id));
  return bills.find(({ id, partnerId }) => partnerId && Number(openAmount(id)) < 0)?.id ?? '';
}
