import { alertHelper } from '@client/base/dialogs/alertHelper';
import type { KWError } from '@client/base/request/KWError';
import { fieldText } from '@/billing/billRecord';
import type { CoreBillFormStore } from '@/billing/CoreBillFormStore';
import { sameValue } from '@/billing/items/billFormItem';
import { testLine } from '@/billing/lines/testLines';
import { checkMoneyNow } from '@/billing/save/checkPayment';
import { SaleBillFormStore } from '@/pages/sale-flow/sale-bill-form/SaleBillFormStore';
import { salesSession } from '@/pages/sale-flow/testSalesSession';
import { bookOf } from '../../../local-server/book/bookOf';
import { Dice } from '../../../local-server/core/random';
import { type Amounts, add, change, paid } from './testPayment';
import { centsOf, money } from './testTrade';

const session = salesSession();
const BILLS = Number(process.env['BILLS'] ?? 20);
const WAYS = ['cash', 'card', 'remit'];
/** Each clerk changes goods of his own. */
const STYLES = ['10001', '10002', '10003'];
const PRICE = 3000;

const amountsOf = (amounts: Iterable<readonly [way: string, amount: unknown]>): Amounts =>
  [...amounts].reduce((all, [way, amount]) => change(all, way.replace('finpay_', ''), centsOf(amount)), {});

/** Somebody who has the bill open, and notes what he takes and hands out. */
class Clerk {
  /** What he has taken less what he has handed out. */
  books: Amounts = {};
  correction: Amounts = {};

  constructor(
    private readonly form: CoreBillFormStore,
    private readonly styleId: string,
    private readonly dice: Dice,
    private readonly log: (text: string) => void,
  ) {}

  /** The earlier payment was made in another way. */
  correctWay() {
    const earlier = amountsOf(this.form.payment.received);
    const way = this.dice.pick(WAYS.filter((one) => !earlier[one]));
    this.log(`${this.styleId}: correct to ${way}`);
    this.form.correctPayments(new Map([[`finpay_${way}`, paid(earlier) / 100]]));
    this.correction = Object.keys(earlier).reduce((all, one) => change(all, one, -earlier[one]!), {
      [way]: paid(earlier),
    });
  }

  /** Sells a piece more, or takes one back. */
  changeGoods() {
    const { form, dice, styleId } = this;
    const more = dice.pick([1, -1]);
    this.log(`${styleId}: ${more} piece`);
    form.skuDidChnagedAtIndex({ num: 2 + more }, 0, styleId);
    if (dice.chance(0.5)) return;
    for (const [key] of form.payment.amountsNow) form.enterPayment(key, sameValue(''));
    const way = dice.pick(WAYS);
    this.log(`${styleId}: type ${way} ${money(more * PRICE)}`);
    form.enterPayment(`finpay_${way}`, sameValue(money(more * PRICE)));
  }

  /** Presses "Save", and "Save mine" after each refusal. `meanwhile` runs between the first "Save mine" and its save. */
  async save(meanwhile?: () => Promise<void>): Promise<void> {
    const { form, dice, styleId } = this;
    const ask = jest.spyOn(alertHelper, 'alertConfirm').mockImplementation((question, yes, no) => {
      const isYes = dice.chance(0.5);
      this.log(`${styleId}: ${question} ${isYes}`);
      (isYes ? yes : no)?.();
    });
    await checkMoneyNow(form, false);
    ask.mockRestore();
    // What was entered before a refused save is still in the fields.
    this.books = amountsOf(form.payment.amountsNow);
    this.log(`${styleId}: save with ${JSON.stringify(this.books)}`);
    const refusal = await form.save().then(
      () => undefined,
      (error: KWError) => error,
    );
    if (!refusal) return;
    this.log(`${styleId}: save mine after "${refusal.message.replaceAll('\n', ' ')}"`);
    const [version = '', settled = ''] = ['version', 'settledByOthers'].map((name) =>
      fieldText(refusal.extErrorInfo, name),
    );
    await form.saveOver(version, settled);
    await meanwhile?.();
    return this.save();
  }
}

async function runBill(dice: Dice, people: number, log: (text: string) => void) {
  const { ann, goods } = await session.start();
  const first = await session.open(SaleBillFormStore);
  await first.chooseCustomer(ann);
  await first.setSkus(STYLES.map((id) => testLine({ sku: `${id}_1_1`, num: 2, price: PRICE / 100 })));
  first.handleTotalSumToPayway();
  const { pk = '' } = await first.save();
  const paymentsOf = () => bookOf(goods.set).get(pk).payments;
  const stored = () => amountsOf(paymentsOf().map(({ way, amount }) => [way, amount]));
  const before = stored();

  const clerks: Clerk[] = [];
  for (const styleId of STYLES.slice(0, people))
    clerks.push(new Clerk(await session.open(SaleBillFormStore, pk), styleId, dice, log));
  const corrector = dice.pick([undefined, ...clerks]);
  corrector?.correctWay();
  for (const clerk of clerks) clerk.changeGoods();
  const [one, two, three] = clerks;
  await one!.save();
  await two!.save(three && (() => three.save()));

  const expected = [...clerks.map(({ books }) => books), corrector?.correction ?? {}].reduce(add, before);
  expect(stored()).toEqual(expected);
}

test.each([2, 3])(
  '"Save mine" books what each of %i people has taken and handed out',
  async (people) => {
    const failures: string[] = [];
    for (let seed = 1; seed <= BILLS; seed += 1) {
      const steps: string[] = [];
      await runBill(new Dice(`${people} ${seed}`), people, (text) => steps.push(text)).catch((error) =>
        failures.push([`Bill ${seed}:`, ...steps, error.message].join('\n  ')),
      );
    }
    const [shortest] = failures.sort((a, b) => a.length - b.length);
    if (shortest) throw new Error(`${failures.length} of ${BILLS} bills fail.\n${shortest}`);
  },
  180_000,
);
