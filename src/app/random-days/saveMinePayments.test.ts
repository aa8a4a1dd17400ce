/*
 * Lets two or three clerks change the same saved bill from forms opened at the same state, and
 * checks that the book ends up with the money they really took or handed out. runBill() saves a
 * bill for one of the starts, opens a form for each Clerk, may let a payment come in meanwhile,
 * and then has them serve and save in turn. A clerk keeps his own books and answers the form's
 * questions from them. When his save is refused, he takes over the newer version, learns what the
 * others have booked, and saves again. The Shop object carries the facts that the clerks share.
 */
import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { isRefusal, type KWError } from '@client/base/request/KWError';
import { isStoredAlready } from '@client/base/request/Submission';
import { saleBillOps } from '@client/contract/saleBills';
import { saleOrderOps } from '@client/contract/saleOrders';
import { fieldText } from '@/billing/billRecord';
import type { CoreBillFormStore } from '@/billing/CoreBillFormStore';
import { sameValue } from '@/billing/items/billFormItem';
import { testLine } from '@/billing/lines/testLines';
import { checkMoneyNow, checkRefund } from '@/billing/save/checkPayment';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { SaleBillFormStore } from '@/pages/sale-flow/sale-bill-form/SaleBillFormStore';
import { SaleOrderBillFormStore } from '@/pages/sale-flow/sale-order-form/SaleOrderBillFormStore';
import { salesSession } from '@/pages/sale-flow/testSalesSession';
import { samplePayCodes } from '../../../local-server/areas/sales/codePayments';
import { bookOf } from '../../../local-server/book/bookOf';
import { Dice } from '../../../local-server/core/random';
import { type Amounts, add, change, paid } from './testPayment';
import { readAmounts } from './testQuestions';
import { centsOf, chargeFreight, money, returnGoods } from './testTrade';

const session = salesSession();
/**
 * How many bills each case plays, 8 unless the environment sets BILLS.
 */
const BILLS = Number(process.env['BILLS'] ?? 8);
const WAYS = ['cash', 'card', 'remit'];
/** Each clerk changes goods of his own. */
const STYLES = ['10001', '10002', '10003'];
const PRICE = 3000;
/**
 * 3 styles with 2 pieces at 3000 each: 18000, in hundredths.
 */
const TOTAL = STYLES.length * 2 * PRICE;
/** What some customers don't have to pay. All their goods come back. */
const DISCOUNT = 500;

const starts = [
  'paid',
  'unpaid',
  'in part',
  'on delivery',
  'by code',
  'paid by code meanwhile',
  'paid later meanwhile',
  'order with a deposit',
  'rounded off',
  'let off later',
] as const;
/**
 * The names steer runBill(): "order" picks the order form, "by code" enters a code payment, and "
 * off" makes the first clerk take all goods back. Renaming a start can change what is played.
 */
type Start = (typeof starts)[number];

const isExpected = (key: string) => /agency|aggregate/.test(key);
/**
 * Turns pay fields into amounts by way: "finpay_cash" loses its first 7 characters and becomes
 * "cash". Money that has yet to come in goes under "expected", so it is not mixed up with money
 * received.
 */
const amountsOf = (amounts: Iterable<readonly [key: string, amount: unknown]>): Amounts =>
  [...amounts].reduce(
    (all, [key, amount]) => change(all, isExpected(key) ? 'expected' : key.slice(7), centsOf(amount)),
    {},
  );

/** What is known of the bill's money, whoever has taken it. */
interface Shop {
  /** What was really received before, though another pay way may be noted. */
  earlier: Amounts;
  /** What was paid with another document. */
  later: number;
  /** What was let off with that. */
  letOff: number;
  /** All that was open when people have opened the bill. */
  open: number;
  /** What a logistics company or a payment by code is to bring. */
  isExpected: boolean;
  /** Names the earlier payment as it really was. */
  correction?: Amounts;
  clerks: Clerk[];
}

/** Somebody who has the bill open, and knows what he takes and hands out. */
class Clerk {
  /**
   * What he has taken himself since he opened the bill, below 0 for what he has paid back. The
   * earlier payment is not in it.
   */
  books: Amounts = {};
  isSaved = false;
  private hasEntered = false;
  private hasCorrected = false;
  /**
   * The earlier payment as far as he knows. Somebody else's correction reaches him when his own
   * save is refused.
   */
  private earlier: number;
  /** What this clerk knows to stay open. Below 0 the customer is credited. */
  private leftOpen = 0;
  /** What others have been paid on the bill as this clerk knows it. */
  private byOthers = 0;

  constructor(
    private readonly form: CoreBillFormStore,
    private readonly styleId: string,
    private readonly shop: Shop,
    private readonly dice: Dice,
    private readonly log: (text: string) => void,
  ) {
    this.earlier = paid(shop.earlier);
    // A copy from the time of opening. What is paid later meanwhile stays unknown to him until a
    // refusal, as it would for a clerk with an outdated form.
    this.byOthers = shop.later;
    if (!shop.isExpected) this.leftOpen = shop.open;
  }

  private note(text: string) {
    this.log(`${this.styleId}: ${text}`);
  }

  /** The earlier payment was made in another way. */
  correct() {
    const { form, shop } = this;
    const noted = [...form.payment.received.keys()];
    if (!noted.length) return;
    const way = this.dice.pick(WAYS.filter((one) => !noted.includes(`finpay_${one}`)));
    // There is one truth about the earlier payment, so the first clerk who corrects decides it and
    // the next one enters the same. 5000 by cash may become 4000 by card.
    shop.correction ??= { [way]: paid(shop.earlier) - this.dice.pick([0, 0, 1000]) };
    this.earlier = paid(shop.correction);
    this.hasCorrected = true;
    this.note(`correct to ${JSON.stringify(shop.correction)}`);
    form.correctPayments(
      new Map(Object.entries(shop.correction).map(([way, amount]) => [`finpay_${way}`, amount / 100])),
    );
  }

  private take(way: string, amount: number) {
    this.note(`takes ${way} ${money(amount)}`);
    this.books = add(this.books, { [way]: amount });
    this.hasEntered = true;
  }

  /** Sells a piece more, or takes one back. */
  private changeGoods() {
    // The number is set, not added: each style starts with 2 pieces, so it becomes 3 or 1. Without
    // a change of goods the remark is edited instead.
    const { form, dice, styleId } = this;
    const more = dice.pick([1, -1, 0]);
    this.note(`${more} piece`);
    if (more) form.skuDidChnagedAtIndex({ num: 2 + more }, 0, styleId);
    else form.updateFormItemPropsForKey('remark', sameValue('Call'));
  }

  /** Changes the goods, or takes all of them back, and enters what the customer pays or gets. */
  serve(takesAllBack: boolean) {
    const { form, dice, shop } = this;
    if (takesAllBack) {
      this.note('takes all back');
      returnGoods(form);
    } else this.changeGoods();
    // Read after the goods have changed. On a bill paid with 18000, one piece more leaves 3000
    // open.
    const { open } = this;
    const way = this.hasCorrected ? Object.keys(shop.correction!)[0]! : dice.pick(WAYS);
    const action = dice.pick(['none', 'tap', 'all', 'part', 'unpaid']);
    if (!open || action === 'none') return;
    this.note(action);
    // Leaving it unpaid counts as an entry although no money moves, so the form must not ask about
    // it on the first save.
    if (action === 'unpaid') {
      form.clearPayWaysMoney();
      this.hasEntered = true;
      shop.isExpected = false;
    } else if (action === 'tap') {
      form.onClickPayWayFormItem(form.fromItemsMap.get(`finpay_${way}`)!);
      this.take(way, open);
      shop.isExpected = false;
    } else {
      // A part is half, cut towards 0, which also works for a refund. The rest may still be
      // expected, so `isExpected` is given up only when all is paid.
      const amount = action === 'all' ? open : Math.trunc(open / 2);
      form.enterPayment(`finpay_${way}`, sameValue(money(amount)));
      this.take(way, amount);
      if (action === 'all') shop.isExpected = false;
    }
  }

  /** What the bill still has to receive, as far as this clerk can know. */
  private get open() {
    const total = centsOf(this.form.totalsum);
    // The discount can't exceed the total. If 17500 was paid later with 500 let off and the total
    // falls to 0, then 17500 is to be paid back, and not 18000.
    const letOff = Math.max(0, Math.min(this.shop.letOff, total));
    return total - letOff - this.earlier - this.byOthers - paid(this.books);
  }

  /** Answers truthfully. Throws if the question is wrong. */
  private answer(question: string, isMerged: boolean): boolean {
    this.note(question);
    if (/in addition\?|paid back\?/.test(question)) return true;
    if (/Did you refund/.test(question)) return paid(this.books) < 0;
    // On the first save he knows of nobody else's changes, so what he has entered settles the
    // matter. After a merge a question is legitimate, but it has to name his entry.
    if (this.hasEntered && !isMerged) throw new Error('Asked though all is entered');
    if (this.hasEntered && paid(this.books) && !question.includes('besides'))
      throw new Error('Does not name what was entered');
    const amounts = readAmounts(question);
    const amount = paid(amounts);
    // He can be asked only about what he does not know yet. With 5000 open, of which 3000 was
    // known to stay open, up to 2000 is new. If the two have opposite signs, the whole open amount
    // is new.
    const unknown = this.open - (this.open * this.leftOpen > 0 ? this.leftOpen : 0);
    if (!amount || amount * unknown < 0 || Math.abs(amount) > Math.abs(unknown))
      throw new Error(`${money(this.open)} is open, and ${money(this.leftOpen)} was known`);
    const isPaid = this.dice.chance(0.5);
    if (isPaid) this.books = add(this.books, amounts);
    this.hasEntered = true;
    // Whatever he answers, the rest is known to him from now on and must not be asked about again.
    this.leftOpen = this.open;
    return isPaid;
  }

  /** Presses "Save", and "Save mine" after each refusal. `meanwhile` runs between the first "Save mine" and its save. */
  async save(meanwhile?: () => Promise<void>, isMerged = false): Promise<void> {
    const { form, shop } = this;
    // A wrong question is collected here and answered with yes, so that the check of the form
    // comes to its end. The first error is thrown after the spy is removed.
    const errors: unknown[] = [];
    const ask = jest.spyOn(alertHelper, 'alertConfirm').mockImplementation((question, yes, no) => {
      try {
        (this.answer(String(question), isMerged) ? yes : no)?.();
      } catch (error) {
        errors.push(error);
        yes?.();
      }
    });
    const mayGoOn = (await checkMoneyNow(form, false)) && (await checkRefund(form));
    ask.mockRestore();
    if (errors.length) throw errors[0];
    expect(mayGoOn).toBe(true);
    // A surplus that remains after a merge is fine if some clerk knows that the customer is
    // credited. Otherwise a question must have been asked.
    const isCredited = shop.clerks.some(({ leftOpen }) => leftOpen < 0);
    if (isMerged && this.open < 0 && !isCredited && !form.keepsPayments)
      throw new Error(`Nobody was asked about ${money(this.open)}`);
    const expected = [...form.payment.amountsNow].filter(([key]) => isExpected(key));
    // What a logistics company or a code payment is to bring does not count as left open.
    this.leftOpen = this.open - paid(amountsOf(expected));
    this.note(`save with ${JSON.stringify([...form.payment.amountsNow])}`);
    const refusal = await form.save().then(
      () => undefined,
      (error: KWError) => error,
    );
    // A save is stored, too, if only its response was lost.
    if (!refusal || !isRefusal(refusal)) {
      this.isSaved = true;
      return;
    }
    this.note(`save mine after "${refusal.message.replaceAll('\n', ' ')}"`);
    const [version = '', settled = ''] = ['version', 'settledByOthers'].map((name) =>
      fieldText(refusal.extErrorInfo, name),
    );
    // An earlier save without a response was stored.
    if (!version && !isStoredAlready(refusal)) throw refusal;
    // Without a newer version there is nothing to take over, so the same save is simply repeated.
    if (!version) return this.save(meanwhile, isMerged);
    await form.saveOver(version, settled);
    // A correction counts for him once the clerk who made it has saved.
    if (shop.clerks.some((one) => one.isSaved && one.hasCorrected)) this.earlier = paid(shop.correction!);
    this.byOthers =
      shop.later + shop.clerks.reduce((all, one) => all + (one.isSaved ? paid(one.books) : 0), 0);
    // Another clerk saves between the takeover and the save that follows, so the version just
    // taken over can be outdated again. The repeated call leaves this out, so it happens once.
    await meanwhile?.();
    return this.save(undefined, true);
  }
}

async function runBill(start: Start, dice: Dice, people: number, log: (text: string) => void) {
  const { ann, goods } = await session.start({ sales_agency_mode: '2', sales_onlinePay_method: '1' });
  const open = async (id?: string) =>
    /order/.test(start) ? session.open(SaleOrderBillFormStore, id) : session.open(SaleBillFormStore, id);
  const first = await open();
  await first.chooseCustomer(ann);
  await first.setSkus(STYLES.map((id) => testLine({ sku: `${id}_1_1`, num: 2, price: PRICE / 100 })));
  if (start === 'rounded off') chargeFreight(first, -DISCOUNT);
  first.handleTotalSumToPayway();
  first.clearPayWaysMoney();
  const way = dice.pick(WAYS);
  const due = centsOf(first.totalsum);
  const received =
    { paid: due, 'rounded off': due, 'in part': 5000, 'order with a deposit': 5000 }[start as string] ?? 0;
  if (received) first.enterPayment(`finpay_${way}`, sameValue(money(received)));
  if (start === 'on delivery' && first instanceof SaleBillFormStore)
    first.setAgencyPayData({ finpay_agency: money(TOTAL), logis_dwid: '701' });
  if (/by code/.test(start)) first.enterPayment('aggregate_pay', sameValue(money(TOTAL)));
  const { pk = '' } = await first.save();
  const payLater = (cash: number, payFavor = 0) =>
    container.resolve(SaleFlowApi).saveSalesBillForm({
      jsonparam: { action: 'edit', pk, details: [], cash: cash / 100, payFavor: payFavor / 100 },
    });
  const isLetOff = start === 'let off later';
  // With 18000 due, 17500 is paid and 500 let off, which leaves nothing open.
  if (isLetOff) await payLater(due - DISCOUNT, DISCOUNT);
  const shop: Shop = {
    earlier: change({}, way, received),
    later: isLetOff ? due - DISCOUNT : 0,
    letOff: isLetOff ? DISCOUNT : 0,
    open: isLetOff ? 0 : due - received,
    isExpected: ['on delivery', 'by code'].includes(start),
    clerks: [],
  };

  // The forms are opened before anything else happens to the bill. The payments below therefore
  // find them outdated.
  for (const styleId of STYLES.slice(0, people))
    shop.clerks.push(new Clerk(await open(pk), styleId, shop, dice, log));
  if (start === 'paid later meanwhile') {
    await payLater(TOTAL);
    shop.later = TOTAL;
  }
  const isPaidByCode = start === 'paid by code meanwhile';
  if (isPaidByCode) {
    const authCode = samplePayCodes.paidAtOnce;
    await container.resolve(SaleFlowApi).saveAggregatePay({ pk, bizType: 1100, authCode });
    shop.later = TOTAL;
  }
  for (const clerk of shop.clerks) {
    const takesAllBack = / off/.test(start) && clerk === shop.clerks[0];
    // What he pays back would hide the correction from the others.
    if (!takesAllBack && dice.chance(0.3)) clerk.correct();
    clerk.serve(takesAllBack);
  }
  const [one, two, three] = shop.clerks;
  const isLost = !shop.later && dice.chance(0.3);
  if (isLost) session.service.loseAnswer(/order/.test(start) ? saleOrderOps.save : saleBillOps.save, 3);
  await one!.save();
  // The third clerk, if there is one, saves in the middle of the second one's "Save mine".
  await two!.save(three && (() => three.save()));
  // The first clerk has seen no response, so he presses "Save" again after the others have saved.
  if (isLost) await one!.save();

  const { payments, total } = bookOf(goods.set).get(pk);
  const { expected = 0, ...stored } = amountsOf(payments.map(({ way: key, amount }) => [key, amount]));
  // The book has to hold the earlier payment, or its correction, plus the books of the clerks.
  // Money paid with another document is not among the bill's own payments.
  const taken = shop.clerks.map(({ books }) => books).reduce(add, shop.correction ?? shop.earlier);
  expect(stored).toEqual(taken);
  if (isPaidByCode) return expect(expected).toBe(TOTAL);
  // If the total ends at 21000 and 10500 was taken, at most 10500 may still be expected, and
  // exactly that if nobody has entered anything in its place. A surplus leaves 0.
  const left = Math.max(0, centsOf(total) - paid(taken) - shop.later);
  expect(expected).toBeLessThanOrEqual(left);
  if (shop.isExpected) expect(expected).toBe(left);
}

test.each(starts.flatMap((start) => [2, 3].map((people) => [start, people] as const)))(
  '"Save mine" books what people have really taken and handed out (%s, %i people)',
  async (start, people) => {
    const failures: string[] = [];
    for (let seed = 1; seed <= BILLS; seed += 1) {
      const steps: string[] = [];
      // A failure is caught for each bill, so the remaining seeds still run and the shortest log
      // can be chosen.
      await runBill(start, new Dice(`${start} ${people} ${seed}`), people, (text) => steps.push(text)).catch(
        (error) => failures.push([`Bill ${seed}:`, ...steps, error.message].join('\n  ')),
      );
    }
    const [shortest] = failures.sort((a, b) => a.length - b.length);
    if (shortest) throw new Error(`${failures.length} of ${BILLS} bills fail.\n${shortest}`);
  },
  180_000,
);
