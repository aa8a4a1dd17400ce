import { ServerBillType } from '@client/contract/bills';
import { minus, sumOf } from '../core/numbers';
import { sumGroups, sumRows } from '../core/sums';
import type { Bill } from './Bill';
import type { Book } from './Book';
import { amountPaid } from './effects';
import type { Origin } from './entries';

export interface LedgerFilter {
  /** One partner, or several whose accounts are joined, such as a parent customer with its child units. */
  partnerId: string | readonly string[];
  /** Shop ids joined by ","; empty or "0" for all shops. */
  shopid?: string;
  prodate1?: string;
  prodate2?: string;
}

export interface LedgerRow {
  /** The partner whose account the bill changed. */
  partnerId: string;
  bill: Bill;
  /** What the bill charged the account with, including debts that it took over from another partner or shop. */
  due: string;
  paid: string;
  /** After this bill. */
  balance: string;
}

/** The goods of an order are not charged, so a statement lists only its deposit. */
const CHARGED_TYPES: readonly ServerBillType[] = [ServerBillType.sale, ServerBillType.purchase];

export const chargesGoods = ({ bill, partnerId }: LedgerRow) =>
  bill.partnerId === partnerId && CHARGED_TYPES.includes(bill.kind.type);

export type Dated = Pick<Origin, 'shopId' | 'prodate'>;

/** Whether a bill, line or entry belongs to the filter's shops and period. */
export const isInScope =
  ({ shopid, prodate1, prodate2 }: Omit<LedgerFilter, 'partnerId'>) =>
  ({ shopId, prodate }: Dated) =>
    (!shopid || shopid === '0' || shopid.split(',').includes(shopId)) &&
    prodate >= (prodate1 || '') &&
    prodate <= (prodate2 || '9');

type Change = Omit<LedgerRow, 'balance'> & {
  /** What the bill added to the balance. */
  change: string;
};

/** A later payment counts for the shop whose bill it settles, whichever shop took the money. */
export const onAccount = (book: Book, { kind, sourceId, shopId, prodate }: Bill): Dated => ({
  shopId: (kind.paysSource && book.find(sourceId)?.shopId) || shopId,
  prodate,
});

/** The bills that changed the accounts of these partners, the oldest first. */
export function accountChanges(book: Book, filter: LedgerFilter): Change[] {
  const partnerIds = new Set([filter.partnerId].flat());
  const isAsked = isInScope(filter);
  const changes = sumGroups(book.partnerEntries, {
    where: (entry) => partnerIds.has(entry.partnerId) && isAsked(entry),
    by: ({ partnerId, billId }) => `${partnerId}_${billId}`,
    sum: ['amount'],
  });
  return [...changes.values()]
    .map(({ rows: [{ partnerId, billId }], amount: change }) => {
      const bill = book.get(billId);
      const isOwn = bill.partnerId === partnerId && isAsked(onAccount(book, bill));
      const paid = isOwn ? amountPaid(bill) : '0';
      return { partnerId, bill, due: minus(paid, change), paid, change };
    })
    .sort(
      (a, b) =>
        a.bill.prodate.localeCompare(b.bill.prodate) || a.bill.createdAt.localeCompare(b.bill.createdAt),
    );
}

/**
 * The joined account of these partners in a period, in the given order of its bills, by default the oldest first. A
 * negative balance is a debt.
 */
export function partnerLedger(
  book: Book,
  filter: LedgerFilter,
  order?: (a: Pick<LedgerRow, 'bill'>, b: Pick<LedgerRow, 'bill'>) => number,
) {
  const partnerIds = new Set([filter.partnerId].flat());
  const entries = book.partnerEntries.filter(({ partnerId }) => partnerIds.has(partnerId));
  const closing = sumRows(entries, 'amount', isInScope({ ...filter, prodate1: '' }));
  const opening = minus(closing, sumRows(entries, 'amount', isInScope(filter)));
  const inAllShops = sumRows(entries, 'amount', isInScope({ prodate2: filter.prodate2 }));
  const changes = accountChanges(book, filter);
  if (order) changes.sort(order);

  let balance = opening;
  const rows = changes.map(({ change, ...row }): LedgerRow => {
    balance = sumOf([balance, change]);
    return { ...row, balance };
  });
  return {
    opening,
    closing,
    /** The balance at the end of the period in the shops that the filter leaves out. */
    atOtherShops: minus(inAllShops, closing),
    rows,
    due: sumRows(rows, 'due'),
    paid: sumRows(rows, 'paid'),
  };
}
