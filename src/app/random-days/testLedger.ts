export type DocumentKind =
  'sale' | 'order' | 'purchase' | 'purchaseOrder' | 'payment' | 'topUp' | 'adjustment' | 'providerAdjustment';

/** Amounts are in cents. */
interface Entry {
  id: string;
  kind: DocumentKind;
  /** Empty for a sale without a customer. */
  partner: string;
  /** The shop where its amount is owed. */
  shop: string;
  /** Nothing for an order, and less than nothing for a return, a bonus or what a payment lets a customer off. */
  charged: number;
  /** The part of `charged` that is not for goods. */
  freight?: number;
  /** With the document itself. */
  paid: number;
  /** The shop that took this money, or paid it. By default `shop`. */
  paidIn?: string;
  /** The order that it delivers. */
  orderId?: string;
  /** The document that a later payment is for: its open amount changes, and nothing is open on the payment. */
  paidId?: string;
  /** Of an order: the value of the goods still to come. */
  toCome?: number;
}

export interface Held extends Entry {
  /** Below 0 it is still owed, above 0 money is left over. */
  open: number;
  /** What it took over from earlier documents. */
  taken: { id: string; amount: number }[];
}

/** Those of the two logins. */
export const SHOPS = ['1', '2'];

export const sum = (amounts: readonly number[]) => amounts.reduce((total, amount) => total + amount, 0);

const isPurchase = ({ kind }: Pick<Entry, 'kind'>) =>
  kind === 'purchase' || kind === 'purchaseOrder' || kind === 'providerAdjustment';

const takenIn = ({ paidIn, shop }: Entry) => paidIn ?? shop;

/** What everybody owes and holds, by plain arithmetic. */
export class Ledger {
  /** The money that each shop has taken, less what it has paid. */
  readonly accounts: Record<string, number> = {};
  /** What customers have paid in each shop. */
  readonly received: Record<string, number> = {};
  /** Documents that changed since the last `takeChanged`. */
  private changed = new Set<string>();
  private readonly documents = new Map<string, Held>();

  find(matches: (held: Held) => boolean): Held[] {
    return [...this.documents.values()].filter(matches);
  }

  get(id: string): Held {
    return this.documents.get(id)!;
  }

  takeChanged(): Held[] {
    const ids = this.changed;
    this.changed = new Set();
    return this.find(({ id }) => ids.has(id));
  }

  private update(id: string, change: (held: Held) => Partial<Held>) {
    const held = this.get(id);
    Object.assign(held, change(held));
    this.changed.add(id);
    if (held.orderId) this.changed.add(held.orderId);
  }

  private pay(entry: Pick<Entry, 'kind'>, amount: number, shop: string) {
    const add = (sums: Record<string, number>, change: number) => {
      sums[shop] = (sums[shop] ?? 0) + change;
    };
    add(this.accounts, isPurchase(entry) ? -amount : amount);
    if (!isPurchase(entry)) add(this.received, amount);
  }

  /** Less is still to come of the order. */
  deliver({ orderId }: Pick<Entry, 'orderId'>, amount: number) {
    if (orderId) this.update(orderId, ({ toCome = 0 }) => ({ toCome: toCome - amount }));
  }

  /** Adds a document that takes over what is open on `offsets`. */
  post(entry: Entry, offsets: readonly string[] = []) {
    const taken = offsets.map((id) => ({ id, amount: this.get(id).open }));
    for (const { id } of taken) this.update(id, () => ({ open: 0 }));
    const open = entry.paidId ? 0 : entry.paid - entry.charged + sum(taken.map(({ amount }) => amount));
    this.documents.set(entry.id, { ...entry, taken, open });
    this.changed.add(entry.id);
    this.pay(entry, entry.paid, takenIn(entry));
    this.deliver(entry, entry.charged);
    this.settle(entry, entry.paid - entry.charged);
  }

  /** A later document depends on it, so that it can't be voided. */
  isFollowed({ id }: Held): boolean {
    const follows = ({ taken, orderId, paidId }: Held) =>
      orderId === id || paidId === id || taken.some((earlier) => earlier.id === id);
    return this.find(follows).length > 0;
  }

  private settle({ paidId }: Entry, amount: number) {
    if (paidId) this.update(paidId, ({ open }) => ({ open: open + amount }));
  }

  /** `shop` takes the money if nothing was paid before. What was paid is corrected where it was taken. */
  edit(id: string, { charged, paid }: Pick<Entry, 'charged' | 'paid'>, shop: string) {
    const old = this.get(id);
    const paidIn = old.paid ? takenIn(old) : shop;
    this.pay(old, paid - old.paid, paidIn);
    const open = old.open + (paid - old.paid) - (charged - old.charged);
    this.deliver(old, charged - old.charged);
    this.update(id, () => ({ charged, paid, paidIn, open }));
  }

  /** Nothing more comes of an order. */
  end(id: string) {
    this.update(id, () => ({ toCome: 0 }));
  }

  void(id: string) {
    const held = this.get(id);
    this.documents.delete(id);
    for (const { id: earlier, amount } of held.taken) {
      this.update(earlier, ({ open }) => ({ open: open + amount }));
    }
    this.deliver(held, -held.charged);
    this.settle(held, held.charged - held.paid);
    this.pay(held, -held.paid, takenIn(held));
  }

  /** What the page of a document says: below 0 to pay, above 0 to pay back. */
  balanceOn({ id, open, toCome = 0 }: Held): number {
    const left = open - toCome;
    const isUnpaid = this.find((bill) => bill.orderId === id && bill.open < 0).length > 0;
    // What is left of the deposit is kept for the unpaid bills of the order.
    return left > 0 && isUnpaid ? 0 : left;
  }

  /** Below 0 for a debt. */
  balance(partner: string, shop?: string): number {
    const own = this.find((held) => held.partner === partner && (!shop || held.shop === shop));
    return sum(own.map(({ open }) => open));
  }
}
