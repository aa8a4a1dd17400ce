import type { CommissionScope } from '@client/contract/commission';
import Decimal from 'decimal.js';
import { bookOf } from '../../book/bookOf';
import { saleKind } from '../../book/kinds/sale';
import { trackedLines } from '../../book/progress';
import type { AccountSet } from '../../core/AccountSet';
import { amount, minus, times } from '../../core/numbers';
import { sumGroups, sumRows } from '../../core/sums';
import { type Style, styles } from '../../seed/goods';

/** A goods line of a valid sales bill. Other charges earn no commission. */
export interface Sale {
  shopId: string;
  staffId: string;
  prodate: string;
  /** Absent on the entry for money that belongs to no line. */
  style?: Style;
  num: string;
  total: string;
  profit: string;
  delivered: string;
  /** The line's share of the money received with its bill. */
  received: string;
}

const shareOf = (value: string, part: string, whole: string) =>
  Number(whole) ? amount(new Decimal(value).times(part).dividedBy(whole)) : '0';

export function salesOf(
  set: AccountSet,
  { shopid, prodate1, prodate2 }: Partial<Omit<CommissionScope, 'ruleType'>>,
): Sale[] {
  const book = bookOf(set);
  const linesOf = trackedLines(book);
  const receipts = sumGroups(book.accountEntries, { by: ({ billId }) => billId, sum: ['amount'] });
  const bills = book
    .validBills(saleKind)
    .filter(({ shopId }) => !Number(shopid) || shopId === String(shopid))
    .filter(({ prodate }) => (!prodate1 || prodate >= prodate1) && (!prodate2 || prodate <= prodate2));

  return bills.flatMap((bill) => {
    const { shopId, staffId, prodate } = bill;
    const received = receipts.get(bill.id)?.amount ?? '0';
    const goodsTotal = sumRows(bill.lines, 'total');
    const sales = linesOf(bill).map(
      ({ styleId, num, total, cost, delivered }): Sale => ({
        shopId,
        staffId,
        prodate,
        style: set.table(styles).find(styleId),
        num,
        total,
        profit: minus(total, times(cost, num)),
        delivered: shareOf(total, delivered, num),
        received: shareOf(received, total, goodsTotal),
      }),
    );
    const rest = minus(received, sumRows(sales, 'received'));
    if (!Number(rest)) return sales;
    return [
      ...sales,
      { shopId, staffId, prodate, num: '0', total: '0', profit: '0', delivered: '0', received: rest },
    ];
  });
}
