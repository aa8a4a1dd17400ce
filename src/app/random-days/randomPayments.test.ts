/*
 * Plays random user steps on one bill of each of four kinds and checks after each step that its
 * total and payment match a model kept beside it. RandomBill holds its own goods, freight and
 * chosen offsets, derives from them what is due, and applies a step both to the PaidBill and to
 * ExpectedPayment. Its step() is the common path: log, act, compare. A save feeds the paid amounts
 * back into the model through receive(). The test runs the bills one after another on a shared
 * session, gathers failures by seed and throws them together at the end.
 */
import { bookOf, emptyBookOf } from '../../../local-server/book/bookOf';
import { purchaseKind } from '../../../local-server/book/kinds/purchase';
import { saleKind } from '../../../local-server/book/kinds/sale';
import { pricedLine } from '../../../local-server/book/lines';
import { Dice } from '../../../local-server/core/random';
import { sum } from './testLedger';
import { PaidBill, type PaidKind, paidBillSession } from './testPaidBill';
import { type Amounts, change, ExpectedPayment, sumDue } from './testPayment';
import { seedsOf } from './testSeeds';
import { money } from './testTrade';

/**
 * Rolls per bill, not compared steps: an undo adds a step, and a roll of 0.85 or more does nothing
 * while `canPay` is false.
 */
const STEPS = 14;
/** The shortest failures are printed. */
const SHOWN = 5;
const WAYS = ['cash', 'card', 'remit'];
const STYLES = ['10001', '10002', '10003', '10004', '10005', '10006'];
/**
 * In hundredths, like the other amounts here. 1995 does not halve evenly, so the half payment
 * becomes 997 through Math.trunc.
 */
const PRICES = [5000, 2500, 10000, 1995, 27500];

const SEEDS = seedsOf('PAYMENTS', 40);

interface Goods {
  styleId: string;
  price: number;
  num: number;
}

/** One bill, from the first piece on, with random steps of a user. */
class RandomBill {
  readonly log: string[] = [];
  private readonly bill: PaidBill;
  private readonly expected: ExpectedPayment;
  /**
   * Replaced and not mutated, so that a Goods object kept by an undo can still be found by
   * identity or put back unchanged.
   */
  private goods: readonly Goods[] = [];
  private freight = 0;
  /** The earlier bills that it offsets. */
  private chosen: readonly string[] = [];
  private readonly earlier: Readonly<Record<string, number>>;
  private received: Amounts = {};
  /**
   * The offset as of the last save. Until receive() moves it forward, `due` hands the model both
   * this and the offset that is chosen now.
   */
  private storedOffset = 0;

  constructor(
    private readonly dice: Dice,
    kind: PaidKind,
  ) {
    // The bills share one session, so the book has to be emptied before the earlier bills go in.
    // Those in turn need the partner of the PaidBill, which is therefore made first.
    emptyBookOf(session.set);
    this.bill = new PaidBill(kind);
    this.earlier = this.postEarlierBills();
    this.expected = new ExpectedPayment(this.due, kind === 'order' || kind === 'purchaseOrder');
  }

  /** One that the partner owes, and a return that he is credited with. */
  private postEarlierBills() {
    const { isPurchase, partner } = this.bill;
    const post = (num: number, price: number) => {
      const sku = { styleId: STYLES[0]!, colorId: '1', sizeId: '1' };
      const line = pricedLine(sku, { num: String(num), price: money(price), discount: '1', cost: '40' });
      const content = { shopId: '1', partnerId: partner.id, lines: [line] };
      return bookOf(session.set).post(isPurchase ? purchaseKind : saleKind, content, { operatorId: '101' })
        .id;
    };
    return { [post(1, 3000)]: -3000, [post(-1, 2000)]: 2000 };
  }

  /**
   * Worked out anew on each read, so a step has to change the fields before step() compares. Two
   * pieces at 5000 with freight 800 give a total of 10800; both earlier bills together give an
   * offset of -3000 + 2000 = -1000.
   */
  private get due() {
    return {
      total: sum(this.goods.map(({ price, num }) => price * num)) + this.freight,
      offset: sum(this.chosen.map((id) => this.earlier[id]!)),
      storedOffset: this.storedOffset,
    };
  }

  /** What an offset leaves over is paid out by a tap, which is tested elsewhere. */
  private get canPay() {
    const { total, offset } = this.due;
    // On a saved bill with a total of 1995 and an offset of 2000, 5 would be left over, so no
    // payment is tried. A total of 5000 with the same offset passes, and so does a total below 0.
    const isDue = this.bill.isSaved ? total < 0 || total >= offset : sumDue(this.due) > 0;
    return this.goods.length > 0 && isDue;
  }

  async run() {
    await this.choosePartner();
    await this.addGoods();
    for (let step = 0; step < STEPS; step += 1) {
      const { dice } = this;
      const kind = dice.next();
      // If nothing can be paid, a roll below 0.45 falls through to changeDue(), so a bill without
      // goods gets new ones more often.
      if (kind < 0.45 && this.canPay) await this.pay();
      else if (kind < 0.85) await this.changeDue();
      else if (this.canPay) await this.store();
    }
  }

  /** Does a step, and compares the payment. */
  private async step(text: string, act: () => unknown) {
    // Logged before acting, so that a step that throws is the last one in the printed log.
    this.log.push(text);
    await act();
    expect(this.bill.total).toBe(this.due.total);
    this.expected.compare(this.due, this.bill.fields, this.bill.paid);
  }

  // The payment

  private pay(): Promise<void> {
    const { dice, expected, bill } = this;
    // `received` is empty until the first save, so before that the whole sum due is entered. The
    // chance is rolled only when a correction is allowed.
    if (!expected.mayCorrect || dice.chance(0.8))
      return this.enter(sumDue(this.due, sum(Object.values(this.received))));
    const before = sum(Object.values(this.received));
    // Two of the four choices keep the sum, so that at most the pay way changes. The others
    // replace the whole payment with 2000 or nothing.
    const received = change({}, dice.pick(WAYS), dice.pick([before, before, 2000, 0]));
    return this.step(`correct to ${JSON.stringify(received)}`, () => {
      bill.correct(received);
      expected.correct(received);
    });
  }

  /** Makes an entry in the pay fields, which have to pay about `due`. */
  private enter(due: number): Promise<void> {
    const { dice, bill, expected } = this;
    const way = dice.pick(WAYS);
    const action = dice.next();
    if (action < 0.1) {
      return this.step('leave unpaid', () => {
        bill.leaveUnpaid();
        expected.leaveUnpaid();
      });
    }
    if (action < 0.35) {
      return this.step(`tap ${way}`, () => {
        bill.tap(way);
        expected.tap(way);
      });
    }
    // Covers exact, half, fixed, too high and cleared amounts, and the amount already received in
    // this way. A 0 is typed as an empty field, for which keysOf() returns a single empty text.
    const amount = dice.pick([due, due, Math.trunc(due / 2), 2000, due + 2000, 0, this.received[way] ?? 0]);
    const keys = this.keysOf(amount ? money(amount) : '');
    return this.step(`type ${way} ${keys.map((text) => `"${text}"`).join(' ')}`, () => {
      bill.type(way, ...keys);
      expected.type(way, amount);
    });
  }

  /** What the field holds after each key, sometimes with a wrong key that is taken back. */
  private keysOf(text: string): string[] {
    // One text for each key pressed: "20" becomes "2", "20".
    const texts = [...text].map((_, index) => text.slice(0, index + 1));
    if (!text) return [''];
    if (this.dice.chance(0.7)) return texts;
    const at = this.dice.int(0, texts.length - 1);
    const before = texts.slice(0, at);
    // With "20" and `at` 1 this gives "2", "29", "2", "20": a wrong 9 is typed, taken back, and
    // typing goes on. At 0 the field is empty again after the 9.
    return [...before, `${before.at(-1) ?? ''}9`, before.at(-1) ?? '', ...texts.slice(at)];
  }

  // What is due

  private async changeDue() {
    // Each change returns its own undo. That runs through step() as well, so the payment is
    // compared both after the change and after its reversal.
    const { dice } = this;
    const undo = await dice.pick([
      () => this.addGoods(),
      () => this.addGoods(),
      () => this.removeGoods(),
      () => this.countGoods(),
      () => this.charge(dice.pick([0, 800, 1500])),
      () => this.offsetBills(),
      () => this.choosePartner(),
    ])();
    if (dice.chance(0.4)) await undo();
  }

  private async addGoods(one?: Goods) {
    const { dice, bill, goods } = this;
    // A style is on the bill once at most, because removing and counting address a line by its
    // style. With all six in use there is nothing to add, and the undo does nothing either.
    const free = STYLES.filter((id) => goods.every(({ styleId }) => styleId !== id));
    // The first piece is a sale; later ones may be returns, which can bring the total below 0.
    const num = goods.length ? dice.pick([1, 1, 1, 2, -1]) : 1;
    const added = one ?? { styleId: free[0] ?? '', price: dice.pick(PRICES), num };
    const { styleId, price } = added;
    if (!styleId) return async () => {};
    await this.step(`add ${added.num} × ${money(price)}`, () => {
      this.goods = [...goods, added];
      return bill.add(styleId, price, added.num);
    });
    return () => this.removeGoods(added);
  }

  private async removeGoods(removed = this.dice.pick(this.goods)): Promise<() => Promise<unknown>> {
    if (!removed) return async () => {};
    await this.step(`remove ${removed.num} × ${money(removed.price)}`, () => {
      this.goods = this.goods.filter((one) => one !== removed);
      this.bill.remove(removed.styleId);
    });
    return () => this.addGoods(removed);
  }

  private async countGoods() {
    const counted = this.dice.pick(this.goods);
    if (!counted) return async () => {};
    const count = (from: Goods, num: number) => {
      const next = { ...from, num };
      return this.step(`${num} × ${money(from.price)} instead of ${from.num}`, () => {
        this.goods = this.goods.map((one) => (one.styleId === from.styleId ? next : one));
        this.bill.count(from.styleId, num);
      });
    };
    const num = this.dice.int(1, 4);
    await count(counted, num);
    // The undo starts from a copy with the new number, since count() has replaced the picked
    // object in the list. It may lead back to -1, which the roll itself does not give.
    return () => count({ ...counted, num }, counted.num);
  }

  private async charge(freight: number) {
    const before = this.freight;
    // Sets the freight and does not add to it, so the undo only has to set the earlier amount.
    const charge = (amount: number) =>
      this.step(`freight ${money(amount)}`, () => {
        this.freight = amount;
        this.bill.charge(amount);
      });
    await charge(freight);
    return () => charge(before);
  }

  private async offsetBills() {
    const { dice, earlier, chosen } = this;
    if (!this.goods.length) return async () => {};
    await this.offsetChosen(dice.pickSome(Object.keys(earlier), dice.int(0, 2)));
    return () => this.offsetChosen(chosen);
  }

  private offsetChosen(ids: readonly string[]) {
    return this.step(`offset ${ids.map((id) => money(this.earlier[id]!)).join(' and ') || 'nothing'}`, () => {
      // Has to come before bill.offset(), because `due.offset` is summed from the chosen ids.
      this.chosen = ids;
      this.bill.offset(this.due.offset, ids);
    });
  }

  /** Also drops the offset, which might be another partner's. */
  private async choosePartner() {
    const { chosen } = this;
    await this.step('choose the partner', () => {
      this.chosen = [];
      return this.bill.choosePartner();
    });
    return () => this.offsetChosen(chosen);
  }

  // The life of the bill

  private store(): Promise<void> {
    const { dice, bill, expected } = this;
    if (bill.isSaved) {
      return this.step('save again', async () => {
        this.answer();
        await bill.save();
        if (dice.chance(0.5)) await bill.reopen();
        this.receive();
      });
    }
    const action = dice.next();
    // The model is left as it is, so the comparison after a restart demands the same total and
    // payment as before.
    if (action < 0.4) return this.step('restart', () => bill.restart());
    // A purchaseOrder is not held. Its rolls from 0.4 to 0.6 go on to the save.
    if (action < 0.6 && bill.kind !== 'purchaseOrder') {
      return this.step('hold', async () => {
        await bill.hold();
        expected.takeUp();
      });
    }
    return this.step('save', async () => {
      await bill.save();
      this.receive();
    });
  }

  /** Answers what the form asks before it saves the bill again. */
  private answer() {
    const { bill, dice, expected } = this;
    // Read before bill.answer(), because the model compares what was paid before the answers with
    // what is paid after them.
    const { paid, asksAboutMoney, asksAboutAdvance } = bill;
    if (asksAboutAdvance !== expected.asksAboutAdvance)
      throw new Error(`The form ${asksAboutAdvance ? 'asks' : 'does not ask'} about a payment in advance.`);
    if (asksAboutMoney !== expected.asksAboutMoney)
      throw new Error(
        `The form ${asksAboutMoney ? 'asks' : 'does not ask'} about money that nobody has entered.`,
      );
    const answers = { isPaid: dice.chance(0.5), isInAdvance: dice.chance(0.5) };
    // A correction may leave money open.
    const isAsked = bill.answer(answers);
    this.log.push(`answer ${JSON.stringify(answers)}`);
    expected.checkAnswered(paid, bill.paid, {
      isPaid: isAsked ? answers.isPaid : undefined,
      isInAdvance: asksAboutAdvance ? answers.isInAdvance : undefined,
    });
  }

  private receive() {
    expect(this.bill.offsetSum).toBe(this.due.offset);
    // Follows the check of the bill's own sum. From here on the model treats this offset as the
    // saved one.
    this.storedOffset = this.due.offset;
    this.received = this.bill.paid;
    this.expected.receive(this.received);
  }

  end() {
    return this.bill.discard();
  }
}

/**
 * Declared below the class that uses it, which works because RandomBill touches it only when a
 * test runs.
 */
const session = paidBillSession();

test.each<PaidKind>(['sale', 'purchase', 'order', 'purchaseOrder'])(
  'a payment stays as it was entered, whatever becomes of the bill (%s)',
  async (kind) => {
    const failures = new Map<number, string>();
    for (const seed of SEEDS) {
      // The kind and the seed make up the dice, so a reported bill can be played again exactly.
      const bill = new RandomBill(new Dice(`${kind} ${seed}`), kind);
      try {
        await bill.run();
      } catch (error) {
        failures.set(seed, [`Bill ${seed}: ${(error as Error).message}`, ...bill.log].join('\n  '));
      }
      // Runs after a failed bill, too, before the next one starts on the same session.
      await bill.end();
    }
    if (!failures.size) return;
    const shortest = [...failures.values()].sort((one, other) => one.length - other.length).slice(0, SHOWN);
    throw new Error(
      [`These of ${SEEDS.length} bills fail: ${[...failures.keys()]}`, ...shortest].join('\n\n'),
    );
  },
  180_000,
);
