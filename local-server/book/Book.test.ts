/*
 * Checks the book against a much simpler model. `rules` states for each bill type which way it
 * moves stock, money, balances and progress; random steps post, edit and disable bills, and after
 * each step the sums of the book must equal those computed afresh from the valid bills. A second
 * suite builds the sample bills of the account sets and checks that they are repeatable, dated in
 * opening hours and never leave negative stock at a location.
 */
import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { BillState, ServerBillType } from '@client/contract/bills';
import dayjs from 'dayjs';
import { AccountSet } from '../core/AccountSet';
import { magnitude, minus, negated, sumOf } from '../core/numbers';
import { Refusal } from '../core/Refusal';
import { Dice } from '../core/random';
import { sumRows } from '../core/sums';
import { accountSets } from '../seed/accounts';
import { type Bill, type BillInput, type BillKind, skuKey } from './Bill';
import { Book } from './Book';
import { openAmounts, partnerBalances } from './balances';
import { bookOf } from './bookOf';
import { pricedLine } from './lines';
import { locationStockOf, stockOf } from './stock';

/** What the valid bills of a kind add to the sums. */
interface Rule {
  /**
   * Without a direction, bills of the kind must leave the stock untouched.
   */
  stock?: 'in' | 'out';
  money?: 'in' | 'out';
  /** The balance of its partner. */
  balance?: (paid: string, total: string) => string;
  /**
   * The column of the progress entries in which lines with a source are counted.
   */
  progress?: 'delivered' | 'terminated' | 'reserved';
}

/**
 * What was paid less what was charged: 30 paid on a total of 100 gives -70, a debt.
 */
const charged = minus;
/**
 * An order charges nothing yet, so only the money paid on it counts.
 */
const deposited = (paid: string) => paid;

/**
 * Typed by the keys of `ServerBillType`, so a new bill type does not compile until it has a rule.
 * An empty rule is a statement too: such bills must change none of the sums.
 */
const rules: Record<keyof typeof ServerBillType, Rule> = {
  openingStock: { stock: 'in' },
  openingBalance: { balance: charged, money: 'in' },
  purchase: { stock: 'in', balance: charged, money: 'out', progress: 'delivered' },
  sale: { stock: 'out', balance: charged, money: 'in', progress: 'delivered' },
  transferOut: { stock: 'out', progress: 'delivered' },
  transferIn: { stock: 'in', progress: 'delivered' },
  saleDelivery: { stock: 'out', progress: 'delivered' },
  termination: { progress: 'terminated' },
  stockTake: {},
  countHandling: { stock: 'in' },
  stockAdjustment: { stock: 'in' },
  otherStockOut: { stock: 'out', progress: 'delivered' },
  agencyReceipt: { money: 'in' },
  collection: { balance: charged, money: 'in' },
  topUp: { balance: (_, total) => total, money: 'in' },
  customerAdjustment: { balance: charged, money: 'in' },
  providerAdjustment: { balance: charged, money: 'out' },
  accountTransfer: { money: 'in' },
  incomeExpense: { money: 'in' },
  requisition: {},
  providerReturnNotice: {},
  customerReturnNotice: {},
  customerReturnOrder: {},
  deliveryAhead: {},
  setAside: { progress: 'reserved' },
  sampleLending: { stock: 'out' },
  sampleReturn: { stock: 'in', progress: 'delivered' },
  pickingBill: { progress: 'reserved' },
  putAway: {},
  locationMove: {},
  locationCount: { stock: 'in' },
  purchaseOrder: { balance: deposited, money: 'out' },
  saleOrder: { balance: deposited, money: 'in' },
};

/**
 * Every export with `effects` in the folder takes part, so a new kind is tested without being
 * listed here.
 */
const kinds = readdirSync(join(__dirname, 'kinds')).flatMap((file) =>
  Object.values(require(`./kinds/${file}`) as Record<string, BillKind>).filter(({ effects }) => effects),
);
/**
 * Bills carry the value of the type, while `rules` is keyed by its name.
 */
const rulesByType = new Map(
  Object.entries(ServerBillType).map(([name, type]) => [type, rules[name as keyof typeof rules]]),
);
const ruleOf = ({ kind }: Bill) => rulesByType.get(kind.type)!;

const by = { operatorId: '101' };
const shopIds = ['1', '2'];
const partnerIds = ['2001', '2002', '9001'];
/**
 * Shops, partners and goods are few on purpose of the checks: random bills then keep hitting the
 * same stock and balances.
 */
const skus = ['1', '2', '3'].map((sizeId) => ({ styleId: '10001', colorId: '1', sizeId }));

/**
 * For an edit, `ownId` leaves the edited bill out of the open amounts and the possible sources, so
 * that it can't follow or settle itself.
 */
function randomInput(dice: Dice, book: Book, ownId?: string): BillInput & { shopId: string } {
  const partnerId = dice.pick(partnerIds);
  const openAmount = openAmounts(book, ownId);
  const earlier = book.validBills().filter((bill) => bill.partnerId === partnerId && bill.id !== ownId);
  // Undefined while the partner has no other valid bill; the new bill then has no source.
  const source = dice.pick(earlier);
  return {
    isPending: dice.chance(0.15),
    shopId: dice.pick(shopIds),
    partnerId,
    sourceId: source?.id ?? '',
    lines: dice.pickSome(skus, dice.int(0, 3)).map((sku) => {
      // A line follows the source line with the same style, colour and size. If there is none, its
      // `source` stays undefined and it counts for no progress.
      const followed = source?.lines.find((line) => skuKey(line) === skuKey(sku));
      return {
        ...pricedLine(sku, { num: String(dice.int(-2, 9)), price: '19.9', discount: '0.85', cost: '7.1' }),
        source: followed && { billId: source!.id, lineId: followed.id },
      };
    }),
    payments: [{ way: 'finpay_cash', accountId: '1', amount: (dice.int(0, 9999) / 100).toString() }],
    verifications: dice
      .pickSome(earlier, dice.int(0, 1))
      .map(({ id }) => ({ billId: id, partnerId, amount: openAmount(id) })),
  };
}

function randomStep(dice: Dice, book: Book) {
  const { id } = dice.pick(book.bills()) ?? {};
  // Repeated entries are weights: two in five steps post, two edit and one disables.
  const step = dice.pick(['post', 'post', 'edit', 'edit', 'disable']);
  try {
    // An empty book has no bill to edit or disable, so any step becomes a post.
    if (!id || step === 'post') book.post(dice.pick(kinds), randomInput(dice, book), by);
    else if (step === 'edit') book.edit(id, randomInput(dice, book, id), by);
    else book.disable(id);
  } catch (error) {
    // A refusal is a normal outcome, as random input often breaks a rule of the book. The checks
    // still run afterwards and so cover the state after a refused step. Any other error fails the
    // test.
    if (!(error instanceof Refusal)) throw error;
  }
}

/** The sum over the bills whose rule has a direction, negative for those that it leads out. */
const flow = (bills: Bill[], what: 'stock' | 'money', value: (bill: Bill) => string) =>
  sumOf(
    bills.map((bill) => {
      // A value that is itself negative keeps its meaning: -2 pieces on a sale, which leads out,
      // add 2 to the stock.
      const direction = ruleOf(bill)[what];
      if (!direction) return '0';
      return direction === 'in' ? value(bill) : negated(value(bill));
    }),
  );

test.each(['a', 'b', 'c'])(
  'stock, balances, cash and progress follow the valid bills of all kinds through random changes (%s)',
  (seed) => {
    const dice = new Dice(seed);
    const book = new Book();
    for (let step = 0; step < 120; step += 1) {
      randomStep(dice, book);
      // Pending and disabled bills must leave no mark on any of the sums below.
      const valid = book.bills().filter(({ state }) => state === BillState.valid);

      for (const shopId of shopIds) {
        const ofShop = valid.filter((bill) => bill.shopId === shopId);
        for (const sku of skus) {
          const numOf = ({ lines }: Bill) => sumRows(lines, 'num', (line) => skuKey(line) === skuKey(sku));
          // The book may have no stock row at all for these goods, which equals a flow of 0.
          expect(stockOf(book, { shopId, ...sku })[0]?.num ?? '0').toBe(flow(ofShop, 'stock', numOf));
        }
      }
      for (const partnerId of partnerIds) {
        const own = valid.filter((bill) => bill.partnerId === partnerId);
        // Kinds without a balance rule yield undefined here and add nothing.
        const balance = sumOf(
          own.map((bill) => ruleOf(bill).balance?.(sumRows(bill.payments, 'amount'), bill.total)),
        );
        expect(partnerBalances(book)(partnerId)).toBe(balance);
        // The open amounts of the partner's bills must add up to the same balance. Verifications
        // move amounts between bills, so they may change the parts but not the sum.
        expect(sumOf(own.map(({ id }) => openAmounts(book)(id)))).toBe(balance);
      }
      const cash = flow(valid, 'money', ({ payments }) => sumRows(payments, 'amount'));
      expect(sumRows(book.accountEntries, 'amount')).toBe(cash);

      for (const outcome of ['delivered', 'terminated', 'reserved'] as const) {
        const lines = valid.filter((bill) => ruleOf(bill).progress === outcome).flatMap((bill) => bill.lines);
        // Progress counts pieces without their sign, so a line of -2 with a source adds 2. Lines
        // without a source add nothing.
        const pieces = lines.map(({ source, num }) => (source ? magnitude(num) : '0'));
        expect(sumRows(book.progressEntries, outcome)).toBe(sumOf(pieces));
      }
      // No progress entry may point to a bill that is pending or disabled, so a bill that others
      // follow has to stay valid.
      const followed = new Set(book.progressEntries.map(({ sourceId }) => sourceId));
      expect([...followed].filter((id) => !valid.some((bill) => bill.id === id))).toEqual([]);
    }
    // Guards the test itself: a run that never produced all three states would prove too little.
    expect(new Set(book.bills().map(({ state }) => state)).size).toBe(3);
  },
);

// Huge account sets are skipped, since each test builds all sample bills twice.
describe.each(accountSets.filter(({ isHuge }) => !isHuge))(
  'the sample bills of account set $epid',
  (profile) => {
    // Each call starts from a new account set, so the two books compared below are generated
    // independently.
    const sample = () => bookOf(new AccountSet(profile));
    // Today's bills are dated before the start of the service.
    beforeAll(() => jest.useFakeTimers({ now: dayjs().hour(20).toDate() }));
    afterAll(() => jest.useRealTimers());

    it('are the same at each start, made in opening hours, and sell nothing that is out of stock', () => {
      const book = sample();
      const summary = (bills: Bill[]) =>
        bills.map(({ billno, createdAt, total }) => [billno, createdAt, total].join());
      expect(summary(sample().bills())).toEqual(summary(book.bills()));
      // Characters 11 and 12 of the time are the hour: "09" becomes 9. Hours 8 to 18 pass, so
      // 18:59 is still accepted.
      const hours = book.bills().map(({ createdAt }) => Number(createdAt.slice(11, 13)));
      expect(hours.filter((hour) => hour < 8 || hour > 18)).toEqual([]);
      // Looks at each storage location, since a sum per shop could hide a shortage at one of them.
      expect(locationStockOf(book).filter(({ num }) => Number(num) < 0)).toEqual([]);
    });
  },
);
