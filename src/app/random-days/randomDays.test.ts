/*
 * Plays random trade of two shops through the real form stores against a local test service, and
 * checks after each step that the app shows what is owed. A step saves a document in the app and
 * posts the same deal to a `Ledger`, which works out the balances on its own; `check` then
 * compares the two. A login has to come before the first step, as it sets the shop that the steps
 * post under. Amounts are in cents here and are converted where a form takes them. The dice are
 * seeded, so adding, removing or reordering rolls changes all that follows in a run.
 */
import '@/app/start-up/catalogues';
import { clearGlobalData, container, type StoreClass } from '@client/base/container/storeContainer';
import { PartnerKind } from '@client/contract/values';
import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';
import type { CoreBillFormStore } from '@/billing/CoreBillFormStore';
import { sameValue } from '@/billing/items/billFormItem';
import { testLine } from '@/billing/lines/testLines';
import { PayKey } from '@/billing/money/payWays';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { UserStore } from '@/core/session/UserStore';
import { DueAdjustEditStore } from '@/pages/mine/finance/balance-adjustments/DueAdjustEditStore';
import { ReceivableAdjustBillEditStore } from '@/pages/mine/finance/balance-adjustments/ReceivableAdjustBillEditStore';
import { RechargeBillEditStore } from '@/pages/mine/finance/top-ups/RechargeBillEditStore';
import { PurchaseBillFormStore } from '@/pages/purchase-flow/purchase-bill-form/PurchaseBillFormStore';
import { PurchaseBillByOrderFormStore } from '@/pages/purchase-flow/purchase-by-order-form/PurchaseBillByOrderFormStore';
import { PurchaseOrderBillFormStore } from '@/pages/purchase-flow/purchase-order-form/PurchaseOrderBillFormStore';
import { SaleBillFormStore } from '@/pages/sale-flow/sale-bill-form/SaleBillFormStore';
import { SaleBillByOrderFormStore } from '@/pages/sale-flow/sale-by-order-form/SaleBillByOrderFormStore';
import { SaleOrderBillFormStore } from '@/pages/sale-flow/sale-order-form/SaleOrderBillFormStore';
import { bookOf, emptyBookOf } from '../../../local-server/book/bookOf';
import type { AccountSet } from '../../../local-server/core/AccountSet';
import { Dice } from '../../../local-server/core/random';
import { ENGLISH_LOGIN, SECOND_SHOP_LOGIN } from '../../../local-server/seed/accounts';
import { newPartner, partners } from '../../../local-server/seed/partners';
import { TestService } from '../../../local-server/testing';
import {
  compareCustomer,
  comparePage,
  compareReports,
  compareSums,
  hasBillPage,
  type Partner,
} from './testFigures';
import { type Held, Ledger, SHOPS, sum } from './testLedger';
import {
  centsOf,
  chargeFreight,
  discountBill,
  money,
  offset,
  openDocument,
  PaymentPage,
  payInCash,
  tapOnCash,
  voidDocument,
  withForm,
} from './testTrade';

/**
 * The shops take turns, so each one meets documents that the other has left open. Four days of
 * twelve steps make 48 steps for each seed.
 */
const DAYS = [ENGLISH_LOGIN, SECOND_SHOP_LOGIN, ENGLISH_LOGIN, SECOND_SHOP_LOGIN];
const STEPS_A_DAY = 12;
/** The days take seconds, but a busy machine may be ten times slower. */
const TIME_LIMIT = 180_000;
const STYLE = '10001';
/**
 * All orders use this one price, so what is still to come, divided by it, is a whole number of
 * pieces.
 */
const ORDER_PRICE = 2500;
/**
 * The empty id stands for a walk-in: `bill` then chooses no partner and offsets nothing.
 */
const NOBODY: Partner = { id: '', name: 'nobody' };

/** The price after the discount, in cents. */
const discounted = (price: number, discount: number) => Math.round(price * discount);

/**
 * There is one line of one SKU, which is why later edits can address it by `STYLE` at index 0.
 */
const goods = (num: number, price: number) => [testLine({ sku: `${STYLE}_1_1`, num, price: price / 100 })];

type FormClass = StoreClass<CoreBillFormStore>;

/**
 * The keys are also the kinds under which the ledger keeps bills, and `order` is the kind of their
 * orders. The casts let the steps treat all stores as `CoreBillFormStore`; `choose` casts back,
 * because the stores name that method differently.
 */
const sides = {
  sale: {
    order: 'order',
    Form: SaleBillFormStore as unknown as FormClass,
    OrderForm: SaleOrderBillFormStore as unknown as FormClass,
    DeliveryForm: SaleBillByOrderFormStore as unknown as FormClass,
    choose: (form: CoreBillFormStore, customer: Partner) =>
      (form as SaleBillFormStore).chooseCustomer(customer),
  },
  purchase: {
    order: 'purchaseOrder',
    Form: PurchaseBillFormStore as unknown as FormClass,
    OrderForm: PurchaseOrderBillFormStore as unknown as FormClass,
    DeliveryForm: PurchaseBillByOrderFormStore as unknown as FormClass,
    choose: (form: CoreBillFormStore, provider: Partner) =>
      (form as PurchaseBillFormStore).chooseProvider(provider),
  },
} as const;
type Side = keyof typeof sides;

/** Random steps of two shops. Each returns what it did, or nothing if there was nothing to do. */
class RandomDays {
  readonly ledger = new Ledger();
  readonly customers: readonly Partner[];
  readonly providers: readonly Partner[];
  private shop = '';

  constructor(
    private readonly dice: Dice,
    private readonly set: AccountSet,
  ) {
    // The book has to start as empty as the ledger, or older documents would count in the sums of
    // only one side.
    emptyBookOf(set);
    const add = (kind: PartnerKind, name: string) => ({
      name,
      id: set.table(partners).add({ ...newPartner(set, kind), name }).id,
    });
    this.customers = [add(PartnerKind.customer, 'Ann'), add(PartnerKind.customer, 'Bob')];
    this.providers = [add(PartnerKind.provider, 'Mill')];
  }

  /**
   * Starts a new session for each day, while the ledger and the partners carry on from the day
   * before.
   */
  async logIn(mobile: string) {
    // The goods of a sale can come from the other shop.
    await startLoadedTestSession(service, { mobile, params: { sales_remote_deliver_mode: '1' } });
    const userStore = container.resolve(UserStore);
    await userStore.loadAccounts();
    // Kept as a string, because `bill` compares it with the other shop by `!==`.
    this.shop = String(userStore.user?.invid);
  }

  /**
   * The entries are functions, so partners are rolled only for the step that is picked. Both
   * customers are listed twice beside `NOBODY`, which makes one sale in five a walk-in.
   */
  private readonly steps: readonly (() => Promise<string | undefined>)[] = [
    () => this.bill('sale', this.dice.pick([...this.customers, ...this.customers, NOBODY])),
    () => this.bill('purchase', this.dice.pick(this.providers)),
    () => this.order('sale', this.dice.pick(this.customers)),
    () => this.order('purchase', this.dice.pick(this.providers)),
    () => this.deliver('sale'),
    () => this.deliver('purchase'),
    () => this.settle(),
    () => this.settleSeveral(this.dice.pick(this.customers)),
    () => this.topUp(this.dice.pick(this.customers)),
    () => this.adjust('adjustment', this.dice.pick(this.customers)),
    () => this.adjust('providerAdjustment', this.dice.pick(this.providers)),
    () => this.end(),
    () => this.editOrder('sale'),
    () => this.editOrder('purchase'),
    () => this.edit('sale'),
    () => this.edit('purchase'),
    () => this.void(),
  ];

  /**
   * Picks again until a step has done something. This ends because a new sale or purchase needs no
   * earlier document.
   */
  async step(): Promise<string> {
    for (;;) {
      const done = await this.dice.pick(this.steps)();
      if (done) return done;
    }
  }

  /** The response to a payment doesn't tell its id. */
  private lastId(): string {
    // Takes the last bill in the book, so it must be read right after the save, before another
    // document is made.
    return bookOf(this.set).bills().at(-1)!.id;
  }

  private openOf({ id }: Partner): string[] {
    return this.ledger.find(({ partner, open }) => partner === id && open !== 0).map((held) => held.id);
  }

  /** Pays what a tap on Cash fills in, a part of it, or nothing. */
  private pay(form: CoreBillFormStore, due: number): number {
    // The form must arrive at the ledger's amount before anything is paid.
    expect(tapOnCash(form)).toBe(due);
    // `trunc` rounds towards 0, so a part keeps its sign: 1995 gives 665, and a refund of -333
    // gives -111.
    const paid = this.dice.pick([due, due, Math.trunc(due / 3), 0]);
    payInCash(form, paid);
    return paid;
  }

  /**
   * A quantity of -1 is a return, which gets no freight and offsets nothing.
   */
  private async bill(side: Side, partner: Partner) {
    const { dice, ledger, shop } = this;
    const { Form, choose } = sides[side];
    const [num, price] = [dice.pick([3, 2, 1, -1]), dice.pick([1995, 10000, 333])];
    const offsets = partner.id && num > 0 && dice.chance(0.6) ? dice.pickSome(this.openOf(partner), 2) : [];
    const discount = dice.pick([1, 1, 0.85]);
    const freight = num > 0 ? dice.pick([0, 0, 700, -95]) : 0;
    // The discount is rounded for each piece, not for the total: 3 pieces at 1995 with 0.85 cost 3
    // * 1696 = 5088, where rounding at the end would give 5087.
    const charged = num * discounted(price, discount) + freight;
    // `open` is above 0 for money in the partner's favour and below 0 for a debt, so a credit
    // lowers what is due and an old debt raises it.
    const due = charged - sum(offsets.map((id) => ledger.get(id).open));
    // Only the goods come from this shop. The sale is still posted under the shop that is logged
    // in.
    const stockShop = side === 'sale' && dice.chance(0.3) ? dice.pick(SHOPS) : shop;
    const form = container.resolve(Form);
    let text = '';
    await withForm(form, '', async () => {
      if (partner.id) await choose(form, partner);
      if (stockShop !== shop) form.updateFormItemPropsForKey('invid', sameValue(stockShop));
      await form.setSkus(goods(num, price));
      if (freight) chargeFreight(form, freight);
      discountBill(form, discount);
      if (offsets.length) await offset(form, offsets);
      // If the offsets cover the whole charge, nothing is paid: a sale of 1995 against a credit of
      // 5000 gives a due of -3005, which is left as credit and not paid out.
      const paid = due > 0 === charged > 0 ? this.pay(form, due) : 0;
      // An explicit 0 keeps the saved payment equal to the posted one, whatever the form fills in
      // by itself.
      if (!paid) payInCash(form, 0);
      const { pk = '' } = await form.save();
      const entry = { id: pk, kind: side, partner: partner.id, shop };
      ledger.post({ ...entry, charged, freight, paid }, offsets);
      text = `${side} ${pk} with ${partner.name}, from shop ${stockShop}: ${money(charged)}, paid ${money(paid)}, offset ${offsets}`;
    });
    return text;
  }

  /**
   * An order charges nothing yet. Its value is kept as `toCome`, and what is paid is an open
   * deposit until a delivery uses it.
   */
  private async order(side: Side, partner: Partner) {
    const { dice, ledger, shop } = this;
    const { OrderForm, choose, order: kind } = sides[side];
    const num = dice.int(2, 5);
    const toCome = num * ORDER_PRICE;
    const paid = dice.pick([0, 5000, toCome]);
    const form = container.resolve(OrderForm);
    let text = '';
    await withForm(form, '', async () => {
      await choose(form, partner);
      await form.setSkus(goods(num, ORDER_PRICE));
      payInCash(form, paid);
      const { pk = '' } = await form.save();
      ledger.post({ id: pk, kind, partner: partner.id, shop, charged: 0, paid, toCome });
      text = `${kind} ${pk} with ${partner.name}: ${money(toCome)}, paid ${money(paid)}`;
    });
    return text;
  }

  /** Delivers a part of an order, or all of it, and uses its deposit or leaves it. */
  private async deliver(side: Side) {
    const { dice, ledger, shop } = this;
    const { DeliveryForm, order: kind } = sides[side];
    const order = dice.pick(ledger.find((held) => held.kind === kind && held.toCome! > 0));
    if (!order) return undefined;
    // With 7500 still to come, this delivers one to three pieces.
    const num = dice.int(1, order.toCome! / ORDER_PRICE);
    const charged = num * ORDER_PRICE;
    const offsets = order.open && dice.chance(0.7) ? [order.id] : [];
    // A deposit may exceed the delivery: one piece of 2500 against 5000 gives -2500, so nothing is
    // paid below.
    const due = charged - (offsets.length ? order.open : 0);
    const form = container.resolve(DeliveryForm);
    let text = '';
    await withForm(form, order.id, async () => {
      form.skuDidChnagedAtIndex({ num }, 0, STYLE);
      if (offsets.length) await offset(form, offsets);
      const paid = due > 0 ? this.pay(form, due) : 0;
      if (!paid) payInCash(form, 0);
      const { pk = '' } = await form.save();
      const entry = { id: pk, kind: side, partner: order.partner, charged, paid, orderId: order.id };
      // A sale belongs to the shop of its order, even when the other shop delivers it, while the
      // money goes to the shop that is logged in. A purchase belongs to the shop that is logged
      // in.
      ledger.post({ ...entry, shop: side === 'sale' ? order.shop : shop, paidIn: shop }, offsets);
      text = `${side} ${pk} of order ${order.id}: ${money(charged)}, paid ${money(paid)}, offset ${offsets}`;
    });
    return text;
  }

  /** Cancels what is still to come of an order. Its deposit stays. */
  private async end() {
    const held = this.dice.pick(this.ledger.find(({ toCome = 0 }) => toCome > 0));
    if (!held) return undefined;
    await (await openDocument(held)).finishBill();
    this.ledger.end(held.id);
    return `ended ${held.kind} ${held.id}`;
  }

  /** A payment or a refund on a document's page, also in the other shop. */
  private async settle() {
    const { dice, ledger, shop } = this;
    // Only sales and customer orders are settled here, and only while their balance isn't 0.
    const canSettle = (held: Held) =>
      (held.kind === 'sale' || held.kind === 'order') && ledger.balanceOn(held) !== 0;
    const held = dice.pick(ledger.find(canSettle));
    const payment = held && PaymentPage.of(await openDocument(held));
    if (!payment) return undefined;
    const way = dice.pick([PayKey.cash, PayKey.card]);
    const [due, charged] = this.letOff(payment, payment.tap(way));
    // Half of a single cent truncates to 0, so `|| due` takes the whole amount instead of saving
    // an empty payment.
    const paid = dice.pick([due, Math.trunc(due / 2) || due]);
    if (paid !== due) payment.type(way, paid);
    await payment.save();
    const id = this.lastId();
    const { partner } = held;
    ledger.post({ id, kind: 'payment', partner, shop, charged, paid, paidId: held.id });
    return `payment ${id}: ${money(paid)} on ${held.id}, let off ${money(-charged)}`;
  }

  /** Returns what is left to pay, and what the payment charges: less than nothing if it lets the customer off. */
  private letOff(payment: PaymentPage, due: number): [due: number, charged: number] {
    // Amounts under 500 are not reduced, so letting off 137 can't turn the sign. A due of 2000
    // becomes 1863 with a charge of -137, and a refund of -2000 becomes -1863 with 137.
    if (Math.abs(due) < 500 || this.dice.chance(0.7)) return [due, 0];
    const amount = 137 * Math.sign(due);
    payment.letOff(amount);
    return [due - amount, -amount];
  }

  private async settleSeveral(customer: Partner) {
    const { dice, ledger, shop } = this;
    const ids = dice.pickSome(this.openOf(customer), dice.int(1, 3));
    if (!ids.length) return undefined;
    // Subtracting from 0 avoids the -0 that a minus sign would give for a sum of 0, since Jest
    // tells the two apart.
    const open = 0 - sum(ids.map((id) => ledger.get(id).open));
    const payment = await PaymentPage.for(customer, ids);
    // A debt and a credit of the same size cancel out. There is nothing to tap then, but the
    // payment is still saved to settle them against each other.
    if (open) expect(payment.tap()).toBe(open);
    const [due, charged] = this.letOff(payment, open);
    const paid = dice.pick([due, Math.trunc(due / 2)]);
    if (paid !== due) payment.type(PayKey.cash, paid);
    await payment.save();
    const id = this.lastId();
    ledger.post({ id, kind: 'payment', partner: customer.id, shop, charged, paid }, ids);
    return `payment ${id} of ${customer.name}: ${money(paid)} for ${ids}, let off ${money(-charged)}`;
  }

  private async topUp(customer: Partner) {
    const { dice, ledger, shop } = this;
    const [paid, bonus] = [dice.int(1, 3) * 5000, dice.pick([0, 500])];
    const form = container.resolve(RechargeBillEditStore);
    await form.setID('');
    form.updateItemPropsForKey('dwid', sameValue(customer.id));
    form.updateItemPropsForKey('paysum', sameValue(money(paid)));
    if (bonus) form.updateItemPropsForKey('givesum', sameValue(money(bonus)));
    form.onClickPayWayFormItem(form.payItems.find(({ key }) => key === PayKey.cash)!);
    const { pk: id = '' } = (await form.save()) ?? {};
    // The bonus is posted as a negative charge, so 5000 paid with a bonus of 500 gives the
    // customer a credit of 5500.
    ledger.post({ id, kind: 'topUp', partner: customer.id, shop, charged: -bonus, paid });
    return `top-up ${id} of ${customer.name}: ${money(paid)} and ${money(bonus)}`;
  }

  /** Corrects a balance, which only the owner may do. */
  private async adjust(kind: 'adjustment' | 'providerAdjustment', { id: partner, name }: Partner) {
    // Returning nothing makes `step` pick another one.
    if (!container.resolve(UserStore).isGM) return undefined;
    const charged = this.dice.pick([500, -333]);
    const form = container.resolve<ReceivableAdjustBillEditStore | DueAdjustEditStore>(
      kind === 'adjustment' ? ReceivableAdjustBillEditStore : DueAdjustEditStore,
    );
    await form.setID('');
    form.updateItemPropsForKey('dwid', sameValue(partner));
    form.updateItemPropsForKey('money', sameValue(money(charged)));
    await form.save();
    const id = this.lastId();
    this.ledger.post({ id, kind, partner, shop: this.shop, charged, paid: 0 });
    return `${kind} ${id} of ${name}: ${money(charged)}`;
  }

  /** Adds a piece, and may change the discount. A tap on Cash then takes what was paid with the bill, and all that is open. */
  private async edit(side: Side) {
    const { dice, ledger } = this;
    const editable = ledger.find(({ kind, charged }) => kind === side && charged > 0);
    const offsetting = editable.filter(({ taken }) => taken.length);
    // Bills that offset others get half of the picks when there are any, so they are edited even
    // if they are few.
    const held = dice.pick(offsetting.length && dice.chance(0.5) ? offsetting : editable);
    if (!held) return undefined;
    const form = container.resolve(sides[side].Form);
    let text = '';
    await withForm(form, held.id, async () => {
      const line = form.skus[0]!;
      // Of an order, only what is still to come can be added.
      const order = held.orderId && ledger.get(held.orderId);
      // When the order has nothing left to come, the quantity stays, and only the payment may
      // change.
      const num = Number(line.num) + (order && !order.toCome ? 0 : 1);
      const discount = order ? 1 : dice.pick([Number(line.discount), 0.57]);
      const charged = num * discounted(centsOf(line.price), discount) + (held.freight ?? 0);
      // Undoes the old charge and applies the new one. A sale of 4000 that a later payment has
      // settled has 0 in both `paid` and `open`; raised to 6000, it is due 0 - 0 + 6000 - 4000 =
      // 2000.
      const due = held.paid - held.open + charged - held.charged;
      form.skuDidChnagedAtIndex({ num }, 0, STYLE);
      discountBill(form, discount);
      const paid = due > 0 && dice.chance(0.5) ? this.pay(form, due) : held.paid;
      // The amount is typed even if it is the old one, because the form may have raised the
      // payment along with the goods.
      payInCash(form, paid);
      await form.save();
      ledger.edit(held.id, { charged, paid }, this.shop);
      text = `edited ${held.id}: ${money(charged)}, paid ${money(paid)}`;
    });
    return text;
  }

  /** Orders another piece. */
  private async editOrder(side: Side) {
    const { dice, ledger } = this;
    const { OrderForm, order: kind } = sides[side];
    const held = dice.pick(ledger.find((one) => one.kind === kind && one.toCome! > 0));
    if (!held) return undefined;
    const form = container.resolve(OrderForm);
    await withForm(form, held.id, async () => {
      form.skuDidChnagedAtIndex({ num: Number(form.skus[0]!.num) + 1 }, 0, STYLE);
      // Types the old deposit again, so that the further piece doesn't add to it.
      payInCash(form, held.paid);
      await form.save();
    });
    // A negative delivery raises what is still to come by one piece.
    ledger.deliver({ orderId: held.id }, -ORDER_PRICE);
    return `added a piece to ${held.id}`;
  }

  private async void() {
    const { dice, ledger } = this;
    // Without its first letter, the ending matches both `adjustment` and `providerAdjustment`.
    // Documents that others build on are left out too.
    const isVoidable = (one: Held) => !one.kind.endsWith('djustment') && !ledger.isFollowed(one);
    const held = dice.pick(ledger.find(isVoidable));
    if (!held) return undefined;
    await voidDocument(held);
    ledger.void(held.id);
    return `voided ${held.kind} ${held.id}`;
  }

  /** Compares the documents that the last step has changed, the customers and all sums with the ledger. */
  async check() {
    const { ledger, customers, providers } = this;
    const documents = ledger.takeChanged().filter(hasBillPage);
    const compared = await Promise.all([
      ...documents.map((held) => comparePage(ledger, held)),
      ...customers.map((customer) => compareCustomer(ledger, customer)),
      compareSums(ledger, customers, providers),
      compareReports(ledger),
    ]);
    // Each comparison gives a pair of objects, what is shown and what is expected. Merging them
    // reports all differences in one failure, but the keys must differ between comparisons, as a
    // later one would overwrite an earlier one.
    const [shown, expected] = [0, 1].map((side) => Object.assign({}, ...compared.map((pair) => pair[side]!)));
    expect(shown).toEqual(expected);
  }
}

let service: TestService;
beforeAll(async () => {
  jest.replaceProperty(deviceInfoUtil, 'isTablet', false);
  service = await TestService.start();
});
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});

test.each([
  ['a', undefined],
  ['b', 'numbers'],
  ['d', 'mixed:d'],
])(
  'every page says what is owed after each step of random days (%s, responses: %s)',
  async (seed, answers) => {
    service.answerIn(answers);
    // The cases share one service, so each sets its form of response and starts with an emptied
    // book.
    const days = new RandomDays(new Dice(seed), service.state.accountSet('7007'));
    const log: string[] = [];
    try {
      for (const mobile of DAYS) {
        await days.logIn(mobile);
        log.push(`login ${mobile}`);
        for (let step = 0; step < STEPS_A_DAY; step += 1) {
          // The step is logged before the check, so a failed comparison lists the step that led to
          // it as the last one.
          log.push(await days.step());
          await days.check();
        }
      }
    } catch (error) {
      // Adds the history to the same error, which keeps its type and stack.
      (error as Error).message += `\n\n${log.join('\n')}`;
      throw error;
    }
  },
  TIME_LIMIT,
);
