import { ServerBillType } from '@client/contract/bills';
import { minus, sumOf } from '../core/numbers';
import { sumGroups, sumRows } from '../core/sums';
import type { Bill } from './Bill';
import type { Book } from './Book';
import { amountPaid } from './effects';
import type { Origin } from './entries';

export interface LedgerFilter {
  partnerId: string;
  /** Shop ids joined by ","; empty or "0" for all shops. */
  shopid?: string;
  prodate1?: string;
  prodate2?: string;
}

export interface LedgerRow {
  bill: Bill;
  /** What the bill charged the partner's account with, including debts that it took over from another partner. */
  due: string;
  paid: string;
  /** After this bill. */
  balance: string;
}

/** The goods of an order are not charged, so a statement lists only its deposit. */
const CHARGED_TYPES: readonly ServerBillType[] = [ServerBillType.sale, ServerBillType.purchase];

export const chargesGoods = ({ bill }: LedgerRow, partnerId: string) =>
  bill.partnerId === partnerId && CHARGED_TYPES.includes(bill.kind.type);

export type Dated = Pick<Origin, 'shopId' | 'prodate'>;

/** Whether a bill, line or entry belongs to the filter's shops and period. */
export const isInScope =
  ({ shopid, prodate1, prodate2 }: Omit<LedgerFilter, 'partnerId'>) =>
  ({ shopId, prodate }: Dated) =>
    (!shopid || shopid === '0' || shopid.split(',').includes(shopId)) &&
    prodate >= (prodate1 || '') &&
    prodate <= (prodate2 || '9');

/** A partner's account in a period, the oldest bill first. A negative balance is a debt. */
export function partnerLedger(book: Book, filter: LedgerFilter) {
  const entries = book.partnerEntries.filter(({ partnerId }) => partnerId === filter.partnerId);
  const closing = sumRows(entries, 'amount', isInScope({ ...filter, prodate1: '' }));
  const opening = minus(closing, sumRows(entries, 'amount', isInScope(filter)));
  const changes = sumGroups(entries, {
    where: isInScope(filter),
    by: ({ billId }) => billId,
    sum: ['amount'],
  });

  let balance = opening;
  const rows = [...changes]
    .map(([id, { amount }]) => ({ bill: book.get(id), amount }))
    .sort(
      (a, b) =>
        a.bill.prodate.localeCompare(b.bill.prodate) || a.bill.createdAt.localeCompare(b.bill.createdAt),
    )
    .map(({ bill, amount }): LedgerRow => {
      const paid = bill.partnerId === filter.partnerId ? amountPaid(bill) : '0';
      balance = sumOf([balance, amount]);
      return { bill, due: minus(paid, amount), paid, balance };
    });
  return { opening, closing, rows, due: sumRows(rows, 'due'), paid: sumRows(rows, 'paid') };
}
