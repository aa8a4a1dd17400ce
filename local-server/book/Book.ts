import { BILL_DISABLED, BillState, RESUBMITTED } from '@client/contract/bills';
import { negated } from '../core/numbers';
import { Refusal } from '../core/Refusal';
import { sumGroups, sumRows } from '../core/sums';
import { timeText } from '../core/times';
import {
  type Bill,
  type BillInput,
  type BillKind,
  type BillLine,
  type BillMarks,
  type LineInput,
  skuKey,
} from './Bill';
import { advance, locationIn, refuseUnrefunded } from './effects';
import type {
  AccountEntry,
  Effects,
  Origin,
  PartnerEntry,
  ProgressEntry,
  StockChange,
  StockMovement,
} from './entries';
import type { Author, BillChange, JournalEntry, Output } from './journal';
import { locationMoveKind } from './kinds/locationMove';
import { putAwayKind } from './kinds/putAway';
import { LocationStock, withLocations } from './LocationStock';
import { lapsedLetOffs } from './letOffs';
import { type PricedContent, pricedLine, withNum, withSum } from './lines';
import { goodsBeingPicked } from './picking/goodsBeingPicked';
import { keepSent } from './picking/keepSent';

/** Who saves, and which submission it is. */
export interface Submission extends Author {
  /** A save is refused when a stored one had the same key. */
  hashkey?: string;
}

/** A line of a valid bill, with the fields of its bill that reports filter and group by. */
export type PostedLine = BillLine & Origin & { bill: Bill; partnerId: string; staffId: string };

interface Entries {
  stock: StockMovement[];
  partners: PartnerEntry[];
  accounts: AccountEntry[];
  progress: ProgressEntry[];
}

/** What the book needs to know about the shops. */
export interface StockShops {
  /** The warehouse that a shop is bound to, or the shop itself. */
  stockShopOf(shopId: string): string;
  isWarehouse(shopId: string): boolean;
}

/** Completes a bill that is saved without a total. May also round the amounts of its lines. */
type AddTotal = <Line extends LineInput>(
  kind: BillKind,
  content: PricedContent<Line>,
) => PricedContent<Line> & { total: string };

const unboundShops: StockShops = { stockShopOf: (shopId) => shopId, isWarehouse: () => false };

const NOBODY: Author = { operatorId: '' };

const FIRST_BILL_ID = 800_001;
const FIRST_LINE_ID = 7_000_001;

/** The `hashkey` of one of several bills that a submission makes. The first one has that of the submission. */
export const hashkeyOfPart = (hashkey: string | undefined, index: number) =>
  hashkey && index ? `${hashkey}/${index}` : hashkey;

/** What the entries and lines of a bill say about it. */
export const originOf = ({ id, kind, prodate, createdAt, shopId }: Bill): Origin => ({
  billId: id,
  type: kind.type,
  prodate,
  time: createdAt,
  shopId,
});

type LocatedEffects = Effects & { stock: Required<StockChange>[] };

function entriesOf(bill: Bill, effects: LocatedEffects): Entries {
  const origin = originOf(bill);
  // Several times faster than two spreads, which matters for the opening stock.
  const stamped = <Change extends object>(changes: Change[] = []) =>
    changes.map((change) => Object.assign({}, origin, change));
  return {
    stock: stamped(effects.stock),
    partners: stamped(effects.partners),
    accounts: stamped(effects.accounts),
    progress: stamped(effects.progress),
  };
}

function effectsOf(bill: Bill): Effects {
  const effects = bill.kind.effects(bill);
  if (!bill.removedPicked) return effects;
  return { ...effects, progress: [...(effects.progress ?? []), ...advance(bill.removedPicked, 'delivered')] };
}

/** The lines of picked goods that a bill no longer has once it has only `kept`. */
function removedPicked(bill: Bill, kept: readonly BillLine[]): BillLine[] | undefined {
  const keptIds = new Set(kept.map(({ id }) => id));
  const removed = bill.lines.filter(({ id, picked }) => picked?.length && !keptIds.has(id));
  if (!removed.length) return bill.removedPicked;
  return [...(bill.removedPicked ?? []), ...removed.map((line) => withNum(line, '0'))];
}

/**
 * The bills of all kinds of one account set, and the entries that the valid ones write. Stock, balances and
 * reports are sums over these entries. Every list is in the order in which the bills were first saved.
 */
export class Book {
  private readonly records = new Map<string, { bill: Bill; entries: Entries }>();
  /** Each as the submission has stored it. */
  private readonly billsByHashkey = new Map<string, Bill>();
  private readonly lastNumbers = new Map<string, number>();
  private readonly changes: JournalEntry[] = [];
  private nextLineId = FIRST_LINE_ID;
  private readonly figures = new Map<(book: Book) => unknown, unknown>();
  private joined: Partial<Entries> = {};
  private readonly locationStock: LocationStock;

  constructor(
    private readonly shops = unboundShops,
    readonly addTotal: AddTotal = (_, content) => withSum(content),
  ) {
    this.locationStock = new LocationStock(shops.isWarehouse, (sku) =>
      goodsBeingPicked(this).filter((one) => one.shopId === sku.shopId && skuKey(one) === skuKey(sku)),
    );
  }

  /** Everything that has happened to the bills, oldest first. */
  get journal(): readonly JournalEntry[] {
    return this.changes;
  }

  get movements(): readonly StockMovement[] {
    this.joined.stock ??= this.join(({ stock }) => stock);
    return this.joined.stock;
  }

  movementsOf(billId: string): readonly StockMovement[] {
    return this.records.get(billId)?.entries.stock ?? [];
  }

  get partnerEntries(): readonly PartnerEntry[] {
    const entries = () => [...this.join(({ partners }) => partners), ...this.lapsedEntries];
    this.joined.partners ??= entries().map((entry) =>
      entry.openBillId === entry.billId ? entry : { ...entry, shopId: this.get(entry.openBillId).shopId },
    );
    return this.joined.partners;
  }

  private get lapsedEntries(): PartnerEntry[] {
    return lapsedLetOffs(this).flatMap(({ payment, sale: { id: openBillId, partnerId }, amount }) =>
      partnerId ? { ...originOf(payment), partnerId, openBillId, amount: negated(amount) } : [],
    );
  }

  get accountEntries(): readonly AccountEntry[] {
    this.joined.accounts ??= this.join(({ accounts }) => accounts);
    return this.joined.accounts;
  }

  get progressEntries(): readonly ProgressEntry[] {
    this.joined.progress ??= this.join(({ progress }) => progress);
    return this.joined.progress;
  }

  /** The result of `compute`, kept until a bill changes. It must depend on nothing but the book. */
  cached<Figure>(compute: (book: Book) => Figure): Figure {
    if (!this.figures.has(compute)) this.figures.set(compute, compute(this));
    return this.figures.get(compute) as Figure;
  }

  /** The bills of the given kinds, or of all kinds, in every state. */
  bills(...kinds: BillKind[]): Bill[] {
    const all = [...this.records.values()].map(({ bill }) => bill);
    return kinds.length ? all.filter(({ kind }) => kinds.includes(kind)) : all;
  }

  validBills(...kinds: BillKind[]): Bill[] {
    return this.bills(...kinds).filter(({ state }) => state === BillState.valid);
  }

  /** The goods lines of the valid bills. */
  lines(...kinds: BillKind[]): PostedLine[] {
    return this.validBills(...kinds).flatMap((bill) => {
      const head = { ...originOf(bill), bill, partnerId: bill.partnerId, staffId: bill.staffId };
      return bill.lines.map((line) => Object.assign({}, line, head));
    });
  }

  find(id: string | number | undefined, ...kinds: BillKind[]): Bill | undefined {
    const bill = this.records.get(String(id))?.bill;
    return bill && (!kinds.length || kinds.includes(bill.kind)) ? bill : undefined;
  }

  /** Refuses the request when there is no such bill of one of the kinds. */
  get(id: string | number | undefined, ...kinds: BillKind[]): Bill {
    const bill = this.find(id, ...kinds);
    if (!bill) throw new Refusal([`单据不存在（${id ?? ''}）`, `There is no such bill (${id ?? ''}).`]);
    return bill;
  }

  /** As `get`, and refuses a pending or disabled bill too. */
  getValid(id: string | number | undefined, ...kinds: BillKind[]): Bill {
    const bill = this.getEnabled(id, ...kinds);
    if (bill.isPending) throw new Refusal(['挂单不能进行此操作', 'This is not possible for a pending bill.']);
    return bill;
  }

  /** Call it before checks that the stored first attempt would make fail, such as that of verified bills. */
  refuseRepeat(hashkey: string | undefined) {
    const stored = hashkey && this.billsByHashkey.get(hashkey);
    if (!stored) return;
    const further = [...this.billsByHashkey].filter(([key]) => key.startsWith(`${hashkey}/`));
    const bills = [stored, ...further.map(([, bill]) => bill)];
    const numbers = bills.map(({ billno }) => billno);
    // With a part of them voided, a client that saved the rest again would double it.
    const isVoided = bills.every(({ id }) => this.get(id).state === BillState.disabled);
    const invalidflag = isVoided ? BillState.disabled : stored.state;
    throw new Refusal(
      [
        `该单据已保存（${numbers.join('、')}），请勿重复提交`,
        `This bill has already been saved as ${numbers.join(', ')}.`,
      ],
      -1,
      { msgId: RESUBMITTED, pk: stored.id, version: String(stored.version), invalidflag },
    );
  }

  /** The key of the submission that stored the bill last, if it had one. */
  hashkeyOf(id: string): string | undefined {
    return [...this.billsByHashkey].findLast(([, bill]) => bill.id === id)?.[0];
  }

  post(kind: BillKind, input: BillInput & { shopId: string }, submission: Submission): Bill {
    const { operatorId, hashkey, time = timeText(Date.now()) } = submission;
    this.refuseRepeat(hashkey);
    const blank: Bill = {
      id: String(FIRST_BILL_ID + this.records.size),
      kind,
      billno: this.nextNumber(kind, time),
      version: 1,
      state: BillState.valid,
      isPending: false,
      prodate: time.slice(0, 10),
      shopId: input.shopId,
      stockShopId: input.shopId,
      partnerId: '',
      staffId: operatorId,
      sourceId: '',
      lines: [],
      charges: [],
      totalNum: '0',
      total: '0',
      payments: [],
      verifications: [],
      deliversLater: false,
      remark: '',
      extra: {},
      marks: { printCount: 0, isShared: false, isAllotted: false, isShipped: false },
      operatorId,
      createdAt: time,
      updatedAt: '',
    };
    const bill = this.store(this.withInput(blank, input), hashkey);
    return this.record(bill, { action: 'post' }, { operatorId, time });
  }

  /** Replaces the given fields, and the bill's entries with those of the result. */
  edit(id: string, input: BillInput, submission: Submission): Bill {
    const { operatorId, hashkey, time = timeText(Date.now()) } = submission;
    this.refuseRepeat(hashkey);
    const old = this.getEnabled(id);
    if (input.isPending && !old.isPending) {
      throw new Refusal(['已保存的单据不能挂单', 'A saved bill cannot become a pending bill.']);
    }
    // Posting a pending bill is its first save, not a change.
    const updatedAt = old.isPending && !input.isPending ? '' : time;
    const bill = { ...this.withInput(old, input), version: old.version + 1, updatedAt };
    if (bill.partnerId !== old.partnerId) this.refuseIfReferenced(old);
    this.refuseIfBelowProgress(old, bill);
    const moved = this.movementsOf(id);
    const author = { operatorId, time };
    const edited = this.record(this.store(bill, hashkey), { action: 'edit', before: old }, author);
    this.refillLocations([...old.lines, ...edited.lines], [...moved, ...this.movementsOf(id)], author);
    return edited;
  }

  /** Withdraws the bill's entries. */
  disable(id: string, author = NOBODY): Bill {
    const bill = this.getEnabled(id);
    refuseUnrefunded(bill);
    this.refuseIfReferenced(bill);
    for (const other of this.validBills()) {
      if (other.kind.followsSource && other.sourceId === id) this.disable(other.id, author);
    }
    const moved = this.movementsOf(id);
    const disabled = this.store({ ...bill, state: BillState.disabled, version: bill.version + 1 });
    this.record(disabled, { action: 'disable' }, author);
    keepSent(this, disabled, author);
    this.refillLocations(bill.lines, moved, author);
    return disabled;
  }

  mark(id: string, marks: Partial<BillMarks>, author = NOBODY): Bill {
    const bill = this.get(id);
    const marked = this.store({ ...bill, marks: { ...bill.marks, ...marks } });
    return this.record(marked, { action: 'mark', marks }, author);
  }

  /** Adds a print or a share to the journal. */
  recordOutput(id: string, output: Output, author: Author): void {
    this.record(this.get(id), { action: 'output', ...output }, author);
  }

  private record(bill: Bill, change: BillChange, { operatorId, time = timeText(Date.now()) }: Author): Bill {
    const movements = this.movementsOf(bill.id);
    this.changes.push({ ...change, bill, movements, operatorId, time });
    return bill;
  }

  /**
   * A bill that was changed or disabled may leave a location below 0, if its goods have been moved on since. Books the
   * move of others in their place.
   */
  private refillLocations(changed: BillLine[], movements: readonly StockMovement[], author: Author) {
    const costs = new Map(changed.map(({ id, cost }) => [id, cost]));
    const shops = sumGroups(movements, { by: ({ shopId }) => shopId, sum: [] });
    for (const [shopId, { rows }] of shops) {
      const goods = new Map(rows.map((movement) => [skuKey(movement), movement]));
      const lines = [...goods.values()].flatMap((sku) => {
        const cost = costs.get(sku.lineId)!;
        return this.locationStock
          .refills(sku, (locationId) => this.movedFrom(locationId, sku))
          .map(({ num, ...extra }) => ({ ...pricedLine(sku, { num, price: cost, cost }), extra }));
      });
      if (lines.length) this.post(locationMoveKind, { shopId, lines }, author);
    }
  }

  /** Where goods of a location have been moved to, the latest first. */
  private movedFrom(locationId: string, sku: StockMovement): string[] {
    return this.validBills(putAwayKind, locationMoveKind)
      .filter(({ stockShopId }) => stockShopId === sku.shopId)
      .flatMap((bill) =>
        bill.lines
          .filter(
            (line) => skuKey(line) === skuKey(sku) && locationIn('offLocatId', bill, line) === locationId,
          )
          .map((line) => locationIn('onLocatId', bill, line)),
      )
      .reverse();
  }

  private getEnabled(id: string | number | undefined, ...kinds: BillKind[]): Bill {
    const bill = this.get(id, ...kinds);
    if (bill.state === BillState.disabled) {
      const { kind, billno, id: pk } = bill;
      const [zh, en] = kind.name;
      throw new Refusal([`${zh}${billno}已作废`, `${en} ${billno} has been voided.`], -1, {
        msgId: BILL_DISABLED,
        pk,
      });
    }
    return bill;
  }

  private join<Entry>(select: (entries: Entries) => Entry[]): Entry[] {
    return [...this.records.values()].flatMap(({ entries }) => select(entries));
  }

  private store(bill: Bill, hashkey?: string): Bill {
    this.locationStock.withdraw(this.records.get(bill.id)?.entries.stock ?? []);
    const effects = bill.state === BillState.valid ? effectsOf(bill) : {};
    const stock = this.locationStock.book(bill, effects.stock ?? []);
    const stored = withLocations(bill, stock);
    this.records.set(bill.id, { bill: stored, entries: entriesOf(stored, { ...effects, stock }) });
    if (hashkey) this.billsByHashkey.set(hashkey, stored);
    this.joined = {};
    this.figures.clear();
    return stored;
  }

  private nextNumber({ prefix }: BillKind, time: string): string {
    const series = prefix + time.slice(2, 10).replaceAll('-', '');
    const number = (this.lastNumbers.get(series) ?? 0) + 1;
    this.lastNumbers.set(series, number);
    return series + String(number).padStart(4, '0');
  }

  private withInput(old: Bill, input: BillInput): Bill {
    const hasMoved = input.shopId !== undefined && input.shopId !== old.shopId;
    const stockShopId = this.shops.stockShopOf(
      input.stockShopId || (hasMoved && input.shopId) || old.stockShopId,
    );
    // Locations belong to one shop.
    const stored =
      stockShopId === old.stockShopId
        ? old.lines
        : old.lines.map((line) => ({ ...line, locations: undefined }));
    const lines = input.lines ? this.withIds(input.lines, stored) : stored;
    const charges = input.charges
      ? this.withIds(input.charges, old.charges).map((charge) => ({
          ...charge,
          // Forms don't send which order a charge was taken from.
          source: charge.source ?? old.charges.find(({ id }) => id === charge.id)?.source,
        }))
      : old.charges;
    const total = input.total ?? (input.lines || input.charges ? undefined : old.total);
    const amounts =
      total === undefined ? this.addTotal(old.kind, { lines, charges }) : { lines, charges, total };
    const state = (input.isPending ?? old.isPending) ? BillState.pending : BillState.valid;
    return {
      ...old,
      ...input,
      stockShopId,
      state,
      ...amounts,
      removedPicked: removedPicked(old, lines),
      totalNum: sumRows(lines, 'num'),
    };
  }

  /** A line without an id takes that of a dropped line of the same SKU, so that its deliveries stay with it. */
  private withIds(lines: LineInput[], stored: BillLine[]): BillLine[] {
    const unused = new Map(stored.map((line) => [line.id, skuKey(line)]));
    const claim = (id: string | undefined, line: LineInput) =>
      id !== undefined && unused.get(id) === skuKey(line) && unused.delete(id) ? id : undefined;
    const kept = lines.map((line) => claim(line.id, line));
    const storedById = new Map(stored.map((line) => [line.id, line]));
    return lines.map((line, index) => {
      const id = kept[index] ?? [...unused.keys()].find((id) => claim(id, line)) ?? String(this.nextLineId++);
      const { locations, picked, cost } = storedById.get(id) ?? line;
      return { ...line, id, locations, picked, cost };
    });
  }

  private refuseIfReferenced({ id }: Bill) {
    const referringId =
      this.progressEntries.find(
        ({ sourceId, billId }) => sourceId === id && !this.get(billId).kind.followsSource,
      )?.billId ??
      this.partnerEntries.find(({ openBillId, billId }) => openBillId === id && billId !== id)?.billId ??
      this.validBills().find(
        (bill) =>
          // Without a customer a payment writes no partner entry.
          (bill.kind.paysSource && bill.sourceId === id) || bill.kind.refersTo?.(bill).includes(id),
      )?.id;
    if (!referringId) return;
    const { billno, kind } = this.get(referringId);
    throw new Refusal([
      `已有关联的${kind.name[0]}${billno}，请先作废它`,
      `${kind.name[1]} ${billno} depends on this bill. Void it first.`,
    ]);
  }

  private refuseIfBelowProgress(old: Bill, edited: Bill) {
    const progress = sumGroups(this.progressEntries, {
      where: { sourceId: old.id },
      by: ({ sourceLineId }) => sourceLineId,
      sum: ['delivered', 'reserved'],
    });
    const numOf = ({ lines }: Bill, lineId: string) =>
      Number(lines.find(({ id }) => id === lineId)?.num ?? 0);
    // Goods that were ended without a credit may be taken off, which removes their debt.
    const isCredit = ({ billId }: ProgressEntry) => !this.get(billId).kind.followsSource;
    for (const [lineId, { delivered, reserved, rows }] of progress) {
      const num = numOf(old, lineId);
      const credited = sumRows(rows, 'terminated', isCredit);
      // A line may have been over-delivered.
      const least = Math.min(Number(delivered) + Number(reserved) + Number(credited), Math.abs(num));
      if (numOf(edited, lineId) * Math.sign(num) >= least) continue;
      throw new Refusal([
        '数量不能少于已发货、已配货或已冲减的数量',
        'A quantity cannot be less than what has been delivered, reserved or credited.',
      ]);
    }
  }
}
