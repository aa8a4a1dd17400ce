/*
 * Checks what the book holds after a sale bill has been saved, opened again and changed, with
 * scripted cases first and random ones after them. A scripted case is a list of steps on a shared
 * Counter, whose form is replaced after a save, and it compares the final payments and the
 * questions asked. In the random part a Clerk keeps his own books, answers questions from them and
 * compares them with the stored payments after each save. Steps in the table use whole currency
 * units, while the clerk reckons in hundredths.
 */
import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { M } from '@/billing/goods/testGoods';
import { sameValue } from '@/billing/items/billFormItem';
import { checkMoneyNow, checkRefund } from '@/billing/save/checkPayment';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { SaleBillFormStore } from '@/pages/sale-flow/sale-bill-form/SaleBillFormStore';
import { salesSession } from '@/pages/sale-flow/testSalesSession';
import { samplePayCodes } from '../../../local-server/areas/sales/codePayments';
import { openAmounts } from '../../../local-server/book/balances';
import { bookOf } from '../../../local-server/book/bookOf';
import { Dice } from '../../../local-server/core/random';
import { type Amounts, add, change, paid } from './testPayment';
import { readAmounts } from './testQuestions';
import { seedsOf } from './testSeeds';
import { centsOf, chargeFreight, money, offset, returnGoods } from './testTrade';

const session = salesSession();
// Removes spies that outlive a step, such as the one of hideMoney or one left behind by a failed
// check.
afterEach(() => jest.restoreAllMocks());

const SEEDS = seedsOf('CLERKS', 12);

const VISITS = 3;
const WAYS = ['cash', 'card', 'remit'];
/**
 * In hundredths: 5000 is the 50 that goes into the form as price / 100.
 */
const PRICES = [5000, 9500, 20000];

// What people enter at the counter

interface Counter {
  shop: Awaited<ReturnType<typeof session.start>>;
  /**
   * Replaced by a newly opened form after a save or a later payment. A step has to take it from
   * the counter when it runs, because an earlier one is outdated.
   */
  form: SaleBillFormStore;
  pk: string;
  /**
   * Gathers the questions of all saves in a case, in their order.
   */
  questions: string[];
}
type Step = (counter: Counter) => unknown;

/**
 * Sets the number of pieces on the first line; it does not add to it.
 */
const count =
  (num: number): Step =>
  ({ form, shop }) =>
    form.skuDidChnagedAtIndex({ num }, 0, shop.styleId);
const type =
  (way: string, text: string): Step =>
  ({ form }) => {
    // Enters the text as it grows: "100" arrives as "1", "10", "100", so the form has to cope with
    // the amounts in between.
    for (const [at] of [...text].entries()) form.enterPayment(way, sameValue(text.slice(0, at + 1)));
  };
const tap =
  (way: string): Step =>
  ({ form }) =>
    form.onClickPayWayFormItem(form.fromItemsMap.get(way)!);
/** The logistics company collects what its page proposes, or `amount`. */
const collect =
  (amount?: number): Step =>
  ({ form }) =>
    form.setAgencyPayData({ finpay_agency: String(amount ?? form.amountToCollect), logis_dwid: '701' });
const takeOff =
  (amount: number): Step =>
  ({ form }) => {
    // The amount turns into a negative freight in hundredths, so 5 becomes -500 and a bill of 400
    // comes to 395. The pay fields have to follow the new total afterwards.
    chargeFreight(form, -100 * amount);
    form.handleTotalSumToPayway();
  };
const roundOff = takeOff(5);
const returnAll: Step = ({ form }) => returnGoods(form);
/**
 * Deletes the goods from the bill, whereas returnAll keeps them there as returned lines.
 */
const removeAll: Step = ({ form, shop }) => form.deleteSPUForID(shop.styleId);
const offsetReturn =
  (num: number): Step =>
  async ({ form, shop }) => {
    // The deduction needs a saved bill of its own for the same customer. At 200 each, 3 returned
    // pieces can offset 600.
    const returned = await session.open(SaleBillFormStore);
    await returned.chooseCustomer(shop.ann);
    await returned.setSkus([shop.line({ num: -num })]);
    await offset(form, [String((await returned.save()).pk)]);
  };
/** Presses "Save", and gives these answers. "correct" confirms the dialog that the question leads to. */
const save =
  (...answers: ('yes' | 'no' | 'correct')[]): Step =>
  async (counter) => {
    const { form, questions } = counter;
    // A copy, because shift() uses it up while the last of the original answers is still needed
    // below.
    const given = [...answers];
    // Keeps the dialog from opening. A step with "correct" checks that it was asked for and then
    // does itself what confirming it would do.
    const dialog = jest.spyOn(modalPortal, 'show').mockReturnValue({ hide() {} } as never);
    const ask = jest.spyOn(alertHelper, 'alertConfirm').mockImplementation((question, yes, no, options) => {
      questions.push(String(question));
      const isMain = options?.confirmTitle === 'Correct earlier payments';
      // An answer is used up by each question, even if the title of the confirm button decides.
      // Once the answers run out, it is no.
      (given.shift() === 'yes' || isMain ? yes : no)?.();
    });
    const mayGoOn = await checkMoneyNow(form, false);
    if (answers.at(-1) === 'correct') {
      expect(dialog).toHaveBeenCalled();
      // Puts the meant payments in place of the earlier ones and drops what was typed, which would
      // otherwise count in addition.
      form.correctPayments(form.payment.meant, { dropsEntered: true });
    } else expect(mayGoOn).toBe(true);
    // Nothing may be in doubt any more. A further question would also be recorded and make the
    // case fail.
    expect(await checkMoneyNow(form, false)).toBe(true);
    for (const spy of [ask, dialog]) spy.mockRestore();
    counter.pk = String((await form.save()).pk);
    // The next step works on the bill as it was stored, like somebody who opens it later.
    counter.form = await session.open(SaleBillFormStore, counter.pk);
  };
const leaveUnpaid: Step = ({ form }) => form.clearPayWaysMoney();
/** The customer pays what is `due` with another document, but for what he is let off. Both are below 0 for a refund. */
const payLater =
  (payFavor = 0, due = 400): Step =>
  async (counter) => {
    const { pk } = counter;
    // What is let off is part of `due`: 400 with 20 let off brings 380 in cash. For a refund, -100
    // with -20 gives -80 in cash.
    const jsonparam = { action: 'edit' as const, pk, details: [], cash: due - payFavor, payFavor };
    await container.resolve(SaleFlowApi).saveSalesBillForm({ jsonparam });
    counter.form = await session.open(SaleBillFormStore, pk);
  };
/**
 * Stays in force for the rest of the case, including forms that are opened later.
 */
const hideMoney: Step = () =>
  void jest.spyOn(container.resolve(BizParamsStore), 'isShowMoney').mockReturnValue(false);
const payByCode: Step = async (counter) => {
  counter.form.clearPayWaysMoney();
  counter.form.enterPayment('aggregate_pay', sameValue('400'));
  // The code can only be paid for a stored bill, so this save comes first and sets the `pk` that
  // is read below.
  await save()(counter);
  const { pk } = counter;
  const { paidAtOnce } = samplePayCodes;
  await container.resolve(SaleFlowApi).saveAggregatePay({ pk, bizType: 1100, authCode: paidAtOnce });
  // The form that save() has opened does not know of the payment yet.
  counter.form = await session.open(SaleBillFormStore, pk);
};
const [cash, card, alipay] = ['finpay_cash', 'finpay_card', 'finpay_alipay'] as const;

/** The bill has two pieces for 200 each. */
test.each<[string, Step[], object, string[]?, Record<string, string>?]>([
  [
    'a typed deposit stays when the rest is paid on delivery',
    [type(cash, '100'), collect(), save()],
    { finpay_cash: 100, finpay_agency: 300 },
  ],
  [
    'money on delivery takes the place of what was tapped',
    [tap(card), collect(300), save()],
    { finpay_agency: 300 },
  ],
  [
    'a payment that was noted in the wrong pay way is corrected by the typed one',
    [save(), type(alipay, '400'), save('correct')],
    { finpay_alipay: 400 },
    ['Earlier payments: Cash ¥400. Was ¥400 paid in addition?'],
  ],
  [
    'a part of an earlier payment was made in another pay way',
    [save(), type(alipay, '100'), save('correct')],
    { finpay_cash: 300, finpay_alipay: 100 },
    ['Earlier payments: Cash ¥400. Was ¥100 paid in addition?'],
  ],
  [
    'a typed amount takes the place of the earlier one in its pay way',
    [save(), type(cash, '450'), save('correct')],
    { finpay_cash: 450 },
    ['Earlier payments: Cash ¥400. Was ¥450 paid in addition?'],
  ],
  [
    'cash was noted, but the logistics company collects it',
    [save(), collect(400), save('correct')],
    { finpay_agency: 400 },
    ['Earlier payments: Cash ¥400\nNothing is open on this bill.'],
  ],
  [
    'a refund that was noted in the wrong pay way is corrected by an amount without its sign',
    [count(-2), tap(cash), save(), type(card, '400'), save('correct')],
    { finpay_card: -400 },
    ['Earlier payments: Cash -¥400. Was ¥400 paid in addition?'],
  ],
  [
    'what was typed for one piece stays when another one is left unpaid',
    [save(), count(3), type(card, '200'), count(4), save('no')],
    { finpay_cash: 400, finpay_card: 200 },
    ['To collect now, besides what you have entered (Received: ¥200): ¥200 by card'],
  ],
  [
    'what was tapped for one piece stays when another one is tapped in another pay way',
    [save(), count(3), tap(card), count(4), tap(alipay), save()],
    { finpay_cash: 400, finpay_card: 200, finpay_alipay: 200 },
  ],
  [
    'what was typed for a piece that is taken off again is paid back only after a question',
    [save(), count(3), type(card, '200'), count(2), save('no')],
    { finpay_cash: 400, finpay_card: 200 },
    ['To pay back now, besides what you have entered (Received: ¥200): ¥200 by card'],
  ],
  [
    'more goods on a bill that was paid by code are paid in cash',
    [payByCode, count(3), save('yes')],
    { aggregate_pay: 400, finpay_cash: 200 },
    ['To collect now: ¥200 by cash'],
    { sales_cash_autosum: '2' },
  ],
  [
    'less goods on a bill that was paid by code are paid back in cash',
    [payByCode, count(1), save('yes')],
    { aggregate_pay: 400, finpay_cash: -200 },
    ['To pay back now: ¥200 by cash'],
    { sales_cash_autosum: '2' },
  ],
  [
    'a logistics company collects less for less goods, whoever takes them off',
    [collect(400), save(), hideMoney, count(1), save()],
    { finpay_agency: 200 },
  ],
  [
    'a logistics company collects less for less goods, though no pay way takes the total',
    [collect(400), save(), count(1), save()],
    { finpay_agency: 200 },
    [],
    { sales_cash_autosum: '0' },
  ],
  [
    'a logistics company collects less for less goods of a new bill, though no pay way takes the total',
    [collect(400), count(1), save()],
    { finpay_agency: 200 },
    [],
    { sales_cash_autosum: '0' },
  ],
  [
    'a tap pays out what a deduction leaves over after a question',
    [offsetReturn(2), save(), count(1), tap(cash), save('no')],
    {},
    ['To pay back now: ¥200 by cash'],
  ],
  [
    'a bill without goods owes what it has received, whatever was rounded off',
    [roundOff, save(), removeAll, save('no')],
    { finpay_cash: 395 },
    ['To pay back now: ¥395 by cash'],
  ],
  [
    'what was paid later stays on the balance if all goods come back',
    [leaveUnpaid, save(), payLater(), removeAll, leaveUnpaid, save()],
    {},
  ],
  [
    'returned goods are paid back as they were paid, whatever was rounded off',
    [roundOff, type(card, '100'), save(), returnAll, save('yes')],
    {},
    ['To pay back now: Cash ¥295, Card ¥100'],
  ],
  [
    'what the shop takes over when all goods come back is paid back, too',
    [save(), returnAll, takeOff(15), save('yes')],
    { finpay_cash: -15 },
    ['To pay back now: ¥415 by cash'],
  ],
  [
    'what was let off later is not paid back with the returned goods',
    [leaveUnpaid, save(), payLater(20), returnAll, save('yes')],
    { finpay_cash: -380 },
    ['To pay back now: ¥380 by cash'],
  ],
  [
    'what was let off later is not paid back either if more goods come back than were sold',
    [leaveUnpaid, save(), payLater(20), count(-1), save('yes')],
    { finpay_cash: -580 },
    ['To pay back now: ¥580 by cash'],
  ],
  [
    'what the customer has left of a surplus is paid back with the returned goods',
    [type(cash, '500'), save(), payLater(-20, -100), returnAll, save('yes')],
    { finpay_cash: 80 },
    ['To pay back now: ¥420 by cash'],
  ],
  [
    'money that is paid back takes with it what a deduction leaves over',
    [count(5), offsetReturn(3), save(), count(1), save('yes')],
    { finpay_cash: -400 },
    ['To pay back now: ¥800 by cash'],
  ],
  [
    'a tap pays back the same',
    [count(5), offsetReturn(3), save(), count(1), tap(cash), save()],
    { finpay_cash: -400 },
  ],
  [
    'a deduction that is chosen for a paid bill pays back what was paid, and no more',
    [save(), offsetReturn(3), save('yes')],
    {},
    ['To pay back now: ¥400 by cash'],
  ],
])('%s', async (_, steps, expected, questions = [], params = {}) => {
  // Parameters of a case come last, so they override the common ones.
  const shop = await session.start({ sales_agency_mode: '2', sales_onlinePay_method: '1', ...params });
  const counter: Counter = { shop, form: await session.open(SaleBillFormStore), pk: '', questions: [] };
  await counter.form.chooseCustomer(shop.ann);
  await counter.form.setSkus([shop.line({ num: 2 })]);
  // Puts the total into the pay fields, so a case that starts with save() begins as a bill paid
  // with 400 in cash.
  counter.form.handleTotalSumToPayway();
  // One after another, since a step relies on the form that the one before has left.
  for (const step of steps) await step(counter);
  const { payments } = bookOf(shop.goods.set).get(counter.pk);
  expect(Object.fromEntries(payments.map(({ way, amount }) => [way, Number(amount)]))).toEqual(expected);
  // A case that lists no questions demands that none was asked.
  expect(counter.questions).toEqual(questions);
});

test('a bill that was saved with a deduction alone keeps it', async () => {
  const shop = await session.start();
  const form = await session.open(SaleBillFormStore);
  await form.chooseCustomer(shop.ann);
  // The deduction of 500 hundredths is all there is on this bill. Opened again, it still has a
  // total of -5 and does not count as emptied.
  chargeFreight(form, -500);
  const saved = await session.open(SaleBillFormStore, String((await form.save()).pk));
  expect([saved.totalsum, saved.isEmptied]).toEqual([-5, false]);
});

// Random bills

const starts = [
  'paid',
  'unpaid',
  'in part',
  'on delivery',
  'deposit and on delivery',
  'deposit, then on delivery',
  'by code',
  'later',
  'rounded off',
  'let off later',
] as const;
/**
 * The names steer the play: sell() compares them, and " off" in a name allows all goods to come
 * back. Renaming one can change what is tested.
 */
type Start = (typeof starts)[number];

/** What these customers don't have to pay. */
const DISCOUNT = 500;

/**
 * A clerk who knows what he has taken and handed out, and answers each question truthfully. He keeps his own books by pay way.
 */
class Clerk {
  readonly log: string[] = [];
  /** What has changed hands. */
  private books: Amounts = {};
  /** What a logistics company will collect, or what is to be paid by code. */
  private expected = 0;
  /** Nobody has entered anything in place of that, so it comes back once more is open again. */
  private isAwaited = false;
  /** What was paid with another document. */
  private later = 0;
  private pk = '';
  /**
   * Set by sell() and again at each visit, before anything reads it.
   */
  private form!: SaleBillFormStore;
  private num = 2;
  private price = 0;
  /** All goods have come back, and are on the bill as returned lines. */
  private isReturned = false;
  /** Answers "In advance". */
  private isInAdvance = false;
  /** Has typed what the earlier payment really was. */
  private isCorrection = false;
  /** Has entered what has changed hands, so a question about further money is wrong. */
  private hasEntered = false;
  /** Has changed the goods after that. */
  private isChangedSince = false;

  constructor(
    private readonly dice: Dice,
    private readonly start: Start,
    private readonly shop: Awaited<ReturnType<typeof session.start>>,
  ) {}

  /**
   * Two pieces at 5000 that are rounded off make 9500. Once the goods are returned the deduction
   * is gone as well.
   */
  private get total() {
    if (this.isReturned) return 0;
    return this.num * this.price - (this.start === 'rounded off' ? DISCOUNT : 0);
  }

  private get open() {
    // Applies only once the later payment is made, and not beyond the total. At 2 × 5000, 9500 is
    // paid and 500 let off, so 0 is open; after a return of all goods it is -9500.
    const letOff = this.later && this.start === 'let off later' ? Math.min(DISCOUNT, this.total) : 0;
    return this.total - letOff - this.later - paid(this.books);
  }

  async run() {
    await this.sell();
    // The visit on which all goods come back is still settled, saved and compared. After it there
    // is nothing left to change.
    for (let visit = 0; visit < VISITS && !this.isReturned; visit += 1) {
      this.form = await session.open(SaleBillFormStore, this.pk);
      // The notes about entries and questions belong to one visit, so they start afresh with the
      // newly opened form.
      this.isAwaited = this.expected > 0;
      this.isInAdvance = false;
      this.isCorrection = false;
      this.hasEntered = false;
      this.isChangedSince = false;
      this.changeGoods();
      const isOrdinary = this.settle();
      // A second change of goods makes further questions legitimate. It is left out after typing
      // on a settled bill, where the amount is not an ordinary payment.
      if (isOrdinary && this.dice.chance(0.4)) {
        this.changeGoods();
        this.isChangedSince = true;
      }
      await this.save();
      this.compare();
    }
  }

  private tap(way: string) {
    this.form.onClickPayWayFormItem(this.form.fromItemsMap.get(`finpay_${way}`)!);
  }

  private type(way: string, amount: number) {
    this.log.push(`type ${way} ${money(amount)}`);
    for (const [at] of [...money(amount)].entries())
      this.form.enterPayment(`finpay_${way}`, sameValue(money(amount).slice(0, at + 1)));
    this.hasEntered = true;
  }

  private collect(amount: number) {
    this.log.push(`${money(amount)} on delivery`);
    this.form.setAgencyPayData({ finpay_agency: money(amount), logis_dwid: '701' });
  }

  private take(way: string, amount: number) {
    // Money that is entered takes the place of what was awaited, so an expected amount of 0 no
    // longer grows with the goods.
    this.isAwaited = false;
    this.books = add(this.books, { [way]: amount });
  }

  private async sell() {
    const { dice, shop, start } = this;
    this.price = dice.pick(PRICES);
    this.log.push(`sell 2 × ${money(this.price)}, ${start}`);
    const form = await session.open(SaleBillFormStore);
    this.form = form;
    await form.chooseCustomer(shop.ann);
    await form.setSkus([shop.line({ num: 2, price: this.price / 100, realprice: this.price / 100 })]);
    if (start === 'rounded off') chargeFreight(form, -DISCOUNT);
    form.handleTotalSumToPayway();
    const way = dice.pick(WAYS);
    const deposit = 2000;
    if (start === 'paid' || start === 'rounded off') {
      this.tap(way);
      this.take(way, this.total);
    } else if (['unpaid', 'later', 'let off later'].includes(start)) form.clearPayWaysMoney();
    else if (start === 'in part') {
      form.clearPayWaysMoney();
      this.type(way, deposit);
      this.take(way, deposit);
    } else if (start === 'by code') {
      form.clearPayWaysMoney();
      form.enterPayment('aggregate_pay', sameValue(money(this.total)));
      this.expected = this.total;
    } else if (start === 'deposit, then on delivery') {
      this.type(way, deposit);
      this.take(way, deposit);
      // The deposit is typed first, so the page proposes the rest. With 10000 and a deposit of
      // 2000, 8000 is to be collected.
      this.collect(centsOf(form.amountToCollect));
      this.expected = this.open;
    } else {
      // Here the whole total is collected first and a deposit typed afterwards. The expectation is
      // the same as in the other order: what is open after the deposit.
      this.collect(this.total);
      if (start !== 'on delivery') {
        this.type(way, deposit);
        this.take(way, deposit);
      }
      this.expected = this.open;
    }
    this.pk = String((await form.save()).pk);
    // Checks the bill as it was first saved, before a later payment changes what is open.
    this.compare();
    if (start !== 'later' && start !== 'let off later') return;
    const letOff = start === 'later' ? 0 : DISCOUNT;
    // Has to be derived while `later` is still 0. From then on `open` takes both this and the
    // discount into account.
    this.later = this.total - letOff;
    const amounts = { cash: this.later / 100, payFavor: letOff / 100 };
    await container
      .resolve(SaleFlowApi)
      .saveSalesBillForm({ jsonparam: { action: 'edit', pk: this.pk, details: [], ...amounts } });
  }

  private returnAll() {
    this.log.push('all goods come back');
    returnGoods(this.form);
    // Set before the expected amount follows, because `open` needs the total of 0.
    this.isReturned = true;
    this.letExpectedFollow(false);
  }

  private changeGoods() {
    const { dice, form, shop } = this;
    if (this.isReturned) return;
    if (/ off/.test(this.start) && dice.chance(0.4)) return this.returnAll();
    // The number stays the same in two of five choices and does not fall below 1, since 1 - 1 is
    // replaced by 1.
    const num = dice.pick([this.num, this.num, this.num + 1, this.num - 1 || 1, 1]);
    this.log.push(`${num} × ${money(this.price)} instead of ${this.num}`);
    if (num === this.num) {
      // Swaps the size.
      void form.setSkus([shop.line({ num, price: this.price / 100, realprice: this.price / 100 }, M)]);
      form.handleTotalSumToPayway();
    } else form.skuDidChnagedAtIndex({ num }, 0, shop.styleId);
    // Compared before the new number is set. Afterwards `open` would belong to the new goods, and
    // an amount that covered everything would look like a part.
    const isInFull = this.expected === Math.max(0, this.open);
    this.num = num;
    this.letExpectedFollow(isInFull);
  }

  /** What is still to come stays all that is open, or else is at most that. */
  private letExpectedFollow(isInFull: boolean) {
    if (!this.expected && !this.isAwaited) return;
    // If all 8000 was expected and a piece for 5000 is added, 13000 is expected. A part of 3000
    // stays 3000, and falls only when less than that is open.
    this.expected = Math.max(0, isInFull ? this.open : Math.min(this.expected, this.open));
  }

  private get isSettled() {
    return !this.open && !this.expected;
  }

  /** The customer pays, or not, and the clerk enters it. False if that was no ordinary payment. */
  private settle(): boolean {
    const { dice } = this;
    const way = dice.pick(WAYS);
    // Of 100 rolls about 20 enter nothing, 25 tap, 10 leave unpaid, 15 correct the earlier payment
    // and 30 type an amount.
    const action = dice.next();
    if (action < 0.2) return true;
    if (action < 0.45) {
      this.log.push(`tap ${way}`);
      this.tap(way);
      // With nothing open or expected a tap moves no money, so it does not count as an entry.
      if (this.isSettled) return true;
      this.hasEntered = true;
      // What is still to come is paid now, in place of all that is open.
      this.take(way, this.expected || this.open);
      this.expected = 0;
      return true;
    }
    if (action < 0.55) {
      this.log.push('leave unpaid');
      this.form.clearPayWaysMoney();
      if (!this.isSettled) this.hasEntered = true;
      this.isAwaited = false;
      this.expected = 0;
      return true;
    }
    if (action < 0.7) {
      this.correct(way);
      return true;
    }
    // Nothing is due, so a typed amount is either an advance, a correction, or a mistake. A
    // mistake does not enter the books, and save() empties the fields again.
    if (this.isSettled) {
      this.isInAdvance = dice.chance(0.4);
      if (!this.isInAdvance && dice.chance(0.7)) this.typeCorrection(way);
      else this.type(way, 3000);
      if (this.isInAdvance) this.take(way, 3000);
      return false;
    }
    const amount = dice.chance(0.5) ? this.open : Math.trunc(this.open / 2);
    this.type(way, amount);
    this.take(way, amount);
    // After half of 8000 is typed, the other 4000 is expected. Too little or nothing open gives 0.
    if (this.expected) this.expected = Math.max(0, this.open);
    return true;
  }

  /** The earlier payment was made by `way`, or is collected on delivery, at least in part. */
  private typeCorrection(way: string) {
    const { dice, books } = this;
    const [[noted = '', before = 0] = [], ...others] = Object.entries(books);
    // Which payment was meant is clear only with a single earlier one above 0. Otherwise 3000 is
    // typed and has to be taken back.
    if (others.length || before <= 0) return this.type(way, 3000);
    const amount = dice.pick([before, Math.trunc(before / 2)]);
    this.isCorrection = true;
    if (dice.chance(0.3)) {
      this.collect(amount);
      this.expected = amount;
      // The part that the logistics company collects was not received after all, so it leaves the
      // books and is expected instead.
      this.books = change(books, noted, before - amount);
    } else {
      this.type(way, amount);
      // 10000 in cash, of which 5000 was really by card, becomes 5000 each. If both ways are the
      // same, the outer change comes last and the typed amount stands.
      this.books = change(change(books, noted, before - amount), way, amount);
    }
  }

  /** The earlier payment was made otherwise. */
  private correct(way: string) {
    const received = Object.entries(this.books);
    if (!received.length) return;
    const before = paid(this.books);
    // Has to be known before the books change, since a corrected sum changes what is open.
    const isInFull = this.expected === Math.max(0, this.open);
    // Half of the choices keep the sum and correct the way alone. The others also record 1000 more
    // or only half.
    this.books = change({}, way, this.dice.pick([before, before, before + 1000, Math.trunc(before / 2)]));
    this.log.push(`correct to ${way} ${money(paid(this.books))}`);
    this.form.correctPayments(new Map([[`finpay_${way}`, paid(this.books) / 100]]));
    this.letExpectedFollow(isInFull);
  }

  /** Answers what the form asks before it saves the bill. */
  private answer(question: string, yes: string): boolean {
    // An amount typed on a settled bill is confirmed only as an advance. A correction or a mistake
    // is denied, and save() then deals with it.
    if (/in addition\?|paid back\?/.test(question)) return this.isInAdvance;
    if (/Nothing is open/.test(question)) return false;
    if (/Did you refund/.test(question)) return true;
    // What he entered for these goods settles the matter, so only a later change of the goods
    // justifies a question.
    if (this.hasEntered && !this.isChangedSince) throw new Error(`Asked for no reason: ${question}`);
    const amounts = readAmounts(question);
    const asked = paid(amounts);
    // The question has to point the same way as the open amount and must not exceed it. With 3000
    // open, a question about -1000 or 4000 fails, and so does one when nothing is open.
    if (asked * this.open <= 0 || Math.abs(asked) > Math.abs(this.open))
      throw new Error(`${money(this.open)} is open: ${question} ${yes}`);
    const isPaid = this.dice.chance(0.5);
    if (isPaid) this.books = add(this.books, amounts);
    return isPaid;
  }

  private async save() {
    const { form, dice } = this;
    /** The settlement page has named what is to be collected. */
    const isNamed = dice.chance(0.4);
    const ask = jest.spyOn(alertHelper, 'alertConfirm').mockImplementation((question, yes, no, options) => {
      const isYes = this.answer(String(question), String(options?.confirmTitle));
      this.log.push(`${question} ${isYes ? 'Yes' : 'No'}`);
      if (isYes) yes?.();
      else no?.();
    });
    let mayGoOn = (await checkMoneyNow(form, isNamed)) && (await checkRefund(form));
    // The first check may stop the save because of an amount that nobody owes. The clerk then
    // confirms his correction or empties the fields, and the second check has to pass.
    if (!mayGoOn) {
      if (this.isCorrection) {
        this.log.push('confirm the correction');
        form.correctPayments(form.payment.meant, { dropsEntered: true });
      } else {
        this.log.push('empty the fields');
        for (const [key] of form.payment.amountsNow) form.enterPayment(key, sameValue(''));
      }
      mayGoOn = (await checkMoneyNow(form, isNamed)) && (await checkRefund(form));
    }
    expect(mayGoOn).toBe(true);
    const isAsked = ask.mock.calls.length > 0;
    ask.mockRestore();
    // On the settlement page the amounts shown in the fields count as taken if nobody was asked
    // and nothing was entered. Expected money is left out, since it has not changed hands.
    if (isNamed && !isAsked && !this.hasEntered) {
      const shown = [...form.payment.amountsNow].filter(([key]) => !/agency|aggregate/.test(key));
      this.books = shown.reduce(
        (all, [key, amount]) => add(all, { [key.replace('finpay_', '')]: centsOf(amount) }),
        this.books,
      );
    }
    this.log.push(`save${isNamed ? ' on the settlement page' : ''}`);
    await form.save();
  }

  private compare() {
    const book = bookOf(this.shop.goods.set);
    const { payments } = book.get(this.pk);
    const stored = payments.reduce<Amounts>(
      (all, { way, amount }) =>
        change(all, /agency|aggregate/.test(way) ? 'expected' : way.slice(7), centsOf(amount)),
      {},
    );
    // Received money has to match by pay way, and money still to come is compared as one amount
    // under "expected".
    expect(stored).toEqual(change(this.books, 'expected', this.expected));
    const onDelivery = payments.find(({ way }) => way === 'finpay_agency')?.amount;
    // The book shows a debt below 0, but takes money on delivery as covered: with 8000 open and
    // 8000 to collect it shows 0. An unpaid bill of 10000 shows -10000, and so does one awaiting
    // payment by code.
    expect(centsOf(openAmounts(book)(this.pk))).toBe(centsOf(onDelivery) - this.open);
  }
}

test.each(starts)(
  'a saved bill holds what its clerk has taken and handed out (%s)',
  async (start) => {
    const failures: string[] = [];
    for (const seed of SEEDS) {
      // Each bill gets a newly started shop, so one seed does not depend on what another has left.
      const shop = await session.start({ sales_agency_mode: '2', sales_onlinePay_method: '1' });
      const clerk = new Clerk(new Dice(`${start} ${seed}`), start, shop);
      await clerk
        .run()
        .catch((error) => failures.push([`Bill ${seed}:`, ...clerk.log, error.message].join('\n  ')));
    }
    // The seeds have all run by now. The shortest report is shown, with the number of bills that
    // failed.
    const [shortest] = failures.sort((a, b) => a.length - b.length);
    if (shortest) throw new Error(`${failures.length} of ${SEEDS.length} bills fail.\n${shortest}`);
  },
  180_000,
);
