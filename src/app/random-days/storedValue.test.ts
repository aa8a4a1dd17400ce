import { alertHelper } from '@client/base/dialogs/alertHelper';
import { BillState } from '@client/contract/bills';
import { sameValue } from '@/billing/items/billFormItem';
import { PayKey } from '@/billing/money/payWays';
import { storedValuePay } from '@/billing/sales/storedValue';
import { checkMoneyNow } from '@/billing/save/checkPayment';
import { SaleBillFormStore } from '@/pages/sale-flow/sale-bill-form/SaleBillFormStore';
import { salesSession } from '@/pages/sale-flow/testSalesSession';
import { scarves } from '../../../local-server/areas/sales/testSales';
import { Dice } from '../../../local-server/core/random';
import { type Amounts, change, paid } from './testPayment';
import { seedsOf } from './testSeeds';
import { chargeFreight, offset } from './testTrade';

const session = salesSession();
afterEach(() => jest.restoreAllMocks());

const SEEDS = seedsOf('BALANCES', 40);

const STEPS = 12;
const CORRECTIONS = 4;
/** The earlier return that a bill may offset. */
const RETURNED = 20;
const { cash, card, agency } = PayKey;

interface Due {
  due: number;
  /** What the customer's balance has for the bill. */
  credit: number;
}

/** What a cashier expects of the pay ways, until the bill is saved for good. */
class Expected {
  /** Typed money stays what was typed. */
  private typed: Amounts = {};
  /** What the form or a press has filled in is all that is left. */
  private rest: string | undefined = cash;
  /** Stored value was pressed, so only what it does not cover is left. */
  private isBalanceFirst = false;

  private left({ due, credit }: Due) {
    return Math.max(0, due - (this.isBalanceFirst ? Math.min(due, credit) : 0) - paid(this.typed));
  }

  amounts(now: Due): Amounts {
    return this.rest ? change(this.typed, this.rest, this.left(now)) : this.typed;
  }

  pressBalance() {
    this.isBalanceFirst = true;
  }

  /** Moves the only amount in use. The pay way that has all that is left takes back what the balance pays. */
  press(way: string, now: Due) {
    const amounts = this.amounts(now);
    const [used, ...others] = Object.keys(amounts);
    if (others.length) return;
    if (used && used !== this.rest) {
      this.typed = { [way]: paid(amounts) };
      this.rest = undefined;
      return;
    }
    if (used === way || !this.left(now)) this.isBalanceFirst = false;
    this.typed = {};
    this.rest = way;
  }

  /** An amount that is all that is left follows, unless another pay way does. */
  type(way: string, amount: number, now: Due) {
    this.typed = change(this.typed, way, 0);
    if (this.rest === way) this.rest = undefined;
    if (!this.rest && amount === this.left(now)) this.rest = way;
    else this.typed = change(this.typed, way, amount);
  }

  /** The logistics company collects all that nobody has typed. */
  collect() {
    this.rest = agency;
  }

  leaveUnpaid() {
    this.typed = {};
    this.rest = undefined;
    this.isBalanceFirst = false;
  }

  changeCustomer() {
    this.isBalanceFirst = false;
  }

  /** A held bill only has its amounts. One that pays all, or all that the balance leaves, goes on doing so. */
  takeUp(now: Due) {
    const amounts = this.amounts(now);
    const left = now.due - Math.min(now.due, now.credit);
    const isAll = [now.due, left].includes(paid(amounts));
    this.rest = isAll ? ([agency, cash, card].find((way) => amounts[way]) ?? cash) : undefined;
    this.isBalanceFirst = this.rest !== undefined && paid(amounts) !== now.due;
    this.typed = this.rest ? change(amounts, this.rest, 0) : amounts;
  }
}

interface Customer {
  id: string;
  name: string;
  credit: number;
  returnId: string;
}

/** A bill, from its first piece to a few corrections, with random steps of a cashier. */
class Walk {
  readonly log: string[] = [];
  private form!: SaleBillFormStore;
  private readonly expected = new Expected();
  private goods = 100;
  private freight = 0;
  private offset = 0;
  /** What the saved bill has received, and what the balance has paid of it. */
  private received = 0;
  private fromBalance = 0;
  /** The cashier has left money open, or has typed what was paid. */
  private isOpenKnown = false;

  constructor(
    private readonly dice: Dice,
    private readonly shop: Awaited<ReturnType<typeof session.start>>,
    private readonly customers: readonly Customer[],
    private customer = customers[0]!,
  ) {}

  private get now(): Due {
    return {
      due: this.goods + this.freight - this.offset,
      credit: this.customer.credit - this.offset,
    };
  }

  async run() {
    this.form = await session.open(SaleBillFormStore);
    await this.changeCustomer(this.customer);
    for (let step = 0; step < STEPS; step += 1) await this.enter();
    // Money that is still to come is tested elsewhere.
    if (this.expected.amounts(this.now)[agency]) return;
    await this.save();
    for (let visit = 0; visit < CORRECTIONS; visit += 1) await this.correct();
  }

  /** Does a step, and compares what the pay ways hold, what the balance pays, and what is named as a debt. */
  private async step(text: string, act: () => unknown, expected = () => this.expected.amounts(this.now)) {
    this.log.push(text);
    await act();
    const { form, now } = this;
    const amounts = expected();
    const left = now.due - this.received - paid(amounts);
    const fromBalance = Math.max(0, Math.min(left, now.credit));
    this.log.push(`  ${now.due} = ${JSON.stringify(amounts)} + ${fromBalance}`);
    const debt = form.getBottomSumItems()[3]?.find(({ title }) => title.startsWith('Bill debt'))?.value ?? 0;
    expect([Object.fromEntries(form.payment.amountsNow), form.unpaySum, debt]).toEqual([
      amounts,
      fromBalance,
      Math.max(0, left - fromBalance),
    ]);
  }

  // A new bill

  private enter() {
    const { dice, expected } = this;
    const way = dice.pick([cash, card]);
    return dice.pick([
      () => this.step('press stored value', () => this.press(undefined)),
      () => this.step('press stored value while the balance loads', () => this.pressEarly()),
      () => this.step(`press ${way}`, () => this.press(way)),
      () => this.step(`press ${way}`, () => this.press(way)),
      () => this.type(way, dice.pick([3, 13, 23, 333, expected.amounts(this.now)[way] ?? 33])),
      () => this.collect(),
      () =>
        this.step('leave unpaid', () => {
          expected.leaveUnpaid();
          this.isOpenKnown = true;
          storedValuePay(this.form).handleUnPay();
        }),
      () => this.step('other goods', () => this.countGoods()),
      () => this.step('other goods', () => this.countGoods()),
      () => this.step('freight', () => this.charge()),
      () => this.step('offset', () => this.offsetReturn()),
      () => this.changeCustomer(dice.pick(this.customers)),
      () => this.step('hold', () => this.hold()),
      () => this.step('restart', () => this.restart()),
    ])();
  }

  private press(way: string | undefined) {
    const { form, expected } = this;
    if (way) expected.press(way, this.now);
    else expected.pressBalance();
    storedValuePay(form).onFormItemTitleClick(way ? form.fromItemsMap.get(way)! : form.balancePayItem!);
  }

  private async pressEarly() {
    this.form.saveCustomerItem({ ...this.customer, balance: undefined });
    this.press(undefined);
    await this.form.loadCustomerInfo();
  }

  private async type(way: string, amount: number) {
    const { expected, form } = this;
    // Beside cash on delivery, or too much beside another pay way: tested elsewhere.
    const others = change(expected.amounts(this.now), way, 0);
    if (others[agency] || (amount > 100 && paid(others))) return;
    await this.step(`type ${way} ${amount}`, () => {
      expected.type(way, amount, this.now);
      this.isOpenKnown = true;
      for (const [at] of [...String(amount)].entries())
        storedValuePay(form).completeHandler(way, sameValue(String(amount).slice(0, at + 1)));
    });
  }

  private async collect() {
    const { form, expected } = this;
    if (!form.amountToCollect) return;
    await this.step('cash on delivery', () => {
      expected.collect();
      form.setAgencyPayData({ finpay_agency: form.amountToCollect });
    });
  }

  private countGoods() {
    const { form, shop, dice } = this;
    this.goods = 10 * dice.int(4, dice.pick([20, 40]));
    void form.setSkus([shop.line({ num: this.goods / 10, price: 10, realprice: 10 })]);
    form.handleTotalSumToPayway();
  }

  private charge() {
    this.freight = this.dice.pick([0, 20]);
    chargeFreight(this.form, this.freight * 100);
    this.form.handleTotalSumToPayway();
  }

  private async offsetReturn() {
    this.offset = this.dice.pick([0, RETURNED]);
    await offset(this.form, this.offset ? [this.customer.returnId] : []);
  }

  private changeCustomer(customer: Customer) {
    return this.step(`${customer.name}, who has ${customer.credit}`, async () => {
      this.customer = customer;
      this.offset = 0;
      this.expected.changeCustomer();
      await this.form.chooseCustomer(customer);
      if (!this.form.skus.length) this.countGoods();
    });
  }

  private async hold() {
    this.expected.takeUp(this.now);
    const { pk } = await this.form.save({ invalidflag: BillState.pending });
    await this.open(pk, true);
  }

  private async restart() {
    const draft = JSON.parse(JSON.stringify(this.form.buildDraft()));
    this.form = await session.open(SaleBillFormStore);
    this.form.restoreDraft(draft);
    await this.form.reloadCustomer();
  }

  private async open(pk: unknown, isFromPending = false) {
    this.form = await session.open(SaleBillFormStore, String(pk));
    this.form.isFromPending = isFromPending;
    // Goods may be added before the balance is loaded.
    if (isFromPending && this.dice.chance(0.3)) this.countGoods();
    await this.form.reloadCustomer();
  }

  // A saved bill

  /** Changes what is due. The cashier takes the difference, leaves it to the balance, or saves without a look. */
  private async correct() {
    const { dice, form } = this;
    const isPaidInMoney = this.received === this.now.due;
    this.countGoods();
    this.charge();
    const { due, credit } = this.now;
    this.log.push(`${due} instead`);
    const open = Math.max(0, due - this.fromBalance) - this.received;
    const left = due - this.received;
    /** What is named as a debt or a credit. */
    const named = left - Math.max(0, Math.min(left, credit));
    const way = dice.pick([cash, card]);
    const pay = storedValuePay(form);
    if (dice.chance(0.6)) {
      const press = () => pay.onFormItemTitleClick(form.fromItemsMap.get(way)!);
      // If nothing is named, the press takes what the balance would pay, or else what it has paid.
      const expected = isPaidInMoney ? open : named || open || Math.min(due, this.fromBalance);
      await this.step(`press ${way}`, press, () => change({}, way, expected));
      const pressBalance = () => pay.onFormItemTitleClick(form.balancePayItem!);
      if (dice.chance(0.4)) {
        await this.step('press stored value', pressBalance, () => change({}, way, Math.max(0, named)));
        if (named > 0) await this.step(`press ${way} again`, press, () => change({}, way, open));
      }
    }
    await this.save();
  }

  /** Nothing is left as a debt in silence: the cashier has left it open, has typed what was paid, or is asked. */
  private async save() {
    const { form, dice, now } = this;
    const ask = jest.spyOn(alertHelper, 'alertConfirm').mockImplementation((question, yes, no, options) => {
      const isYes = dice.chance(0.5);
      this.log.push(`${question} ${isYes ? options?.confirmTitle : options?.cancleTitle}`);
      if (!isYes) this.isOpenKnown = true;
      (isYes ? yes : no)?.();
    });
    expect(await checkMoneyNow(form, false)).toBe(true);
    ask.mockRestore();
    this.received += paid(Object.fromEntries(form.payment.amountsNow));
    const { pk } = await form.save();
    await this.open(pk || form.id);
    const left = now.due - this.received;
    this.log.push(`save: received ${this.received} of ${now.due}`);
    expect([
      paid(Object.fromEntries(this.form.payment.received)),
      Number(this.form.customer?.balance),
    ]).toEqual([this.received, now.credit - left]);
    if (!this.isOpenKnown) expect(left).toBeLessThanOrEqual(now.credit);
    this.isOpenKnown = left > now.credit || left < 0;
    this.fromBalance = Math.max(0, Math.min(left, now.credit));
  }
}

test('the balance pays what is left, typed money stays, and what was pressed follows', async () => {
  const shop = await session.start({ sales_enable_stored_value: '1', sales_agency_mode: '2' });
  const { api } = await session.open(SaleBillFormStore);
  const failures: string[] = [];
  for (const seed of SEEDS) {
    const dice = new Dice(`balance ${seed}`);
    const customers: Customer[] = [];
    for (const name of ['Ann', 'Bob']) {
      const id = shop.goods.addPartner({ name });
      const bringBack = (sum: number) =>
        api.saveSalesBillForm({ jsonparam: { action: 'add', dwid: id, details: [scarves(-1, sum)] } });
      const { pk } = await bringBack(RETURNED);
      const more = dice.pick([10, 30, 70, 280]);
      await bringBack(more);
      customers.push({ id, name, credit: RETURNED + more, returnId: String(pk) });
    }
    const walk = new Walk(dice, shop, customers);
    await walk
      .run()
      .catch((error) => failures.push([`Bill ${seed}:`, ...walk.log, error.message].join('\n  ')));
  }
  const [shortest] = failures.sort((one, other) => one.length - other.length);
  if (shortest) throw new Error(`${failures.length} of ${SEEDS.length} bills fail.\n${shortest}`);
}, 180_000);
