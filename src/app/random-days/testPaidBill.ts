import '@/app/start-up/catalogues';
import { clearGlobalData, container, type StoreClass } from '@client/base/container/storeContainer';
import { BillState } from '@client/contract/bills';
import { PartnerKind } from '@client/contract/values';
import type { CoreBillFormStore } from '@/billing/CoreBillFormStore';
import { sameValue } from '@/billing/items/billFormItem';
import { testLine } from '@/billing/lines/testLines';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { UserStore } from '@/core/session/UserStore';
import { PurchaseBillFormStore } from '@/pages/purchase-flow/purchase-bill-form/PurchaseBillFormStore';
import { PurchaseOrderBillFormStore } from '@/pages/purchase-flow/purchase-order-form/PurchaseOrderBillFormStore';
import { SaleBillFormStore } from '@/pages/sale-flow/sale-bill-form/SaleBillFormStore';
import { SaleOrderBillFormStore } from '@/pages/sale-flow/sale-order-form/SaleOrderBillFormStore';
import { emptyBookOf } from '../../../local-server/book/bookOf';
import { ENGLISH_LOGIN } from '../../../local-server/seed/accounts';
import { newPartner, partners } from '../../../local-server/seed/partners';
import { TestService } from '../../../local-server/testing';
import type { Partner } from './testFigures';
import type { Amounts } from './testPayment';
import { centsOf, money } from './testTrade';

type FormClass = StoreClass<CoreBillFormStore>;

const forms = {
  sale: SaleBillFormStore as unknown as FormClass,
  purchase: PurchaseBillFormStore as unknown as FormClass,
  order: SaleOrderBillFormStore as unknown as FormClass,
  purchaseOrder: PurchaseOrderBillFormStore as unknown as FormClass,
};
export type PaidKind = keyof typeof forms;

const customer = { id: '', name: 'Ann' };
const provider = { id: '', name: 'Mill' };

/** For tests: starts the local service for the file, and a session with a customer and a provider. */
export function paidBillSession() {
  let service: TestService;
  const setOf = () => service.state.accountSet('7007');

  beforeAll(async () => {
    service = await TestService.start();
    const set = setOf();
    emptyBookOf(set);
    const add = (kind: PartnerKind, { name }: Partner) =>
      set.table(partners).add({ ...newPartner(set, kind), name }).id;
    customer.id = add(PartnerKind.customer, customer);
    provider.id = add(PartnerKind.provider, provider);
    await startLoadedTestSession(service, { mobile: ENGLISH_LOGIN });
    await container.resolve(UserStore).loadAccounts();
  });
  afterAll(async () => {
    clearGlobalData();
    await service.stop();
  });

  return {
    get set() {
      return setOf();
    },
  };
}

const amountsOf = (amounts: readonly [key: string, amount: unknown][]): Amounts =>
  Object.fromEntries(
    amounts
      .map(([key, amount]) => [key.replace('finpay_', ''), centsOf(amount as string)] as const)
      .filter(([, amount]) => amount),
  );

/** For tests: a bill that is entered as on its pages. Amounts are in cents. */
export class PaidBill {
  private form!: CoreBillFormStore;

  constructor(readonly kind: PaidKind) {
    this.openNew();
  }

  private openNew() {
    this.form = container.resolve(forms[this.kind]);
    this.form.setID('');
    this.form.setModel(null);
  }

  /** What each pay way pays, by its key without "finpay_". */
  get paid(): Amounts {
    return amountsOf(this.form.payItems.map(({ key, paramValue }) => [key, paramValue]));
  }

  get pk(): string {
    return this.form.id;
  }

  get styleIds(): readonly string[] {
    return this.form.spus.map((group) => String(group.mat_propdres_styleid));
  }

  get total(): number {
    return centsOf(this.form.totalsum);
  }

  /** Above 0 a deduction. */
  get offsetSum(): number {
    return centsOf(this.form.finpayVerifySum);
  }

  /** Saved for good. */
  get isSaved(): boolean {
    return this.form.isEdit && !this.form.isFromPending;
  }

  /** What the pay fields show. */
  get fields(): Amounts {
    return amountsOf(this.form.payItems.map(({ key, value }) => [key, value]));
  }

  /** The next save asks about money that nobody has entered. */
  get asksAboutMoney(): boolean {
    return this.form.payment.unseenMoney !== undefined;
  }

  /** The next save asks whether an amount was paid in advance. */
  get asksAboutAdvance(): boolean {
    return this.form.payment.isUnclear;
  }

  /**
   * Answers the questions before a save. What was not paid in advance corrects the earlier payments. Returns whether there was a
   * question about money that nobody has entered.
   */
  answer({ isPaid, isInAdvance }: { isPaid: boolean; isInAdvance: boolean }): boolean {
    const { payment } = this.form;
    if (payment.isUnclear) {
      if (isInAdvance) payment.takeInAdvance();
      else this.form.correctPayments(payment.meant, { dropsEntered: true });
    }
    const { unseenMoney } = payment;
    if (unseenMoney) payment.decideUnseen(unseenMoney, isPaid);
    return Boolean(unseenMoney);
  }

  get isPurchase(): boolean {
    return this.kind === 'purchase' || this.kind === 'purchaseOrder';
  }

  get partner(): Partner {
    return this.isPurchase ? provider : customer;
  }

  async choosePartner() {
    const { form, partner } = this;
    if (form instanceof SaleBillFormStore || form instanceof SaleOrderBillFormStore)
      await form.chooseCustomer(partner);
    else await (form as PurchaseBillFormStore).chooseProvider(partner);
  }

  // Goods, other charges and offset

  /** Adds pieces of a style; less than none for a return. */
  async add(styleId: string, price: number, num = 1) {
    await this.form.setSkus([
      ...this.form.skus,
      testLine({ sku: `${styleId}_1_1`, num, price: price / 100 }),
    ]);
    this.form.handleTotalSumToPayway();
  }

  count(styleId: string, num: number) {
    this.form.skuDidChnagedAtIndex({ num }, 0, styleId);
  }

  remove(styleId: string) {
    this.form.deleteSPUForID(styleId);
  }

  charge(freight: number) {
    this.form.setSpecialGoods(freight ? [{ id: '901', name: 'Freight', value: money(freight) }] : []);
    this.form.handleTotalSumToPayway();
  }

  /** Above 0 a deduction. */
  offset(sum: number, ids: readonly string[]) {
    this.form.saveVertifyData({ finpay_verifysum: sum / 100, finpay_verifybillids: ids.join() });
  }

  // The payment

  /** Each text is what the field holds after a key. */
  type(way: string, ...texts: string[]) {
    for (const text of texts)
      expect(this.form.enterPayment(`finpay_${way}`, sameValue(text))).toBeUndefined();
  }

  tap(way: string) {
    this.form.onClickPayWayFormItem(this.form.fromItemsMap.get(`finpay_${way}`)!);
  }

  leaveUnpaid() {
    this.form.clearPayWaysMoney();
  }

  /** Replaces what was received before. */
  correct(received: Amounts) {
    this.form.correctPayments(
      new Map(Object.entries(received).map(([way, amount]) => [`finpay_${way}`, amount / 100])),
    );
  }

  // The life of the bill

  /** The app is closed and opened again, and the draft restored. A held bill without changes has none. */
  async restart() {
    const { id } = this.form;
    this.form.cacheFormData();
    await this.form.draft.written;
    this.close();
    this.openNew();
    const draft = await this.form.loadCacheFormData();
    if (!draft) return this.open(id, true);
    this.form.restoreDraft(draft);
    await this.form.repriceMissingPricesAfterRestore();
  }

  /** Holds the bill, and takes it up again. */
  async hold() {
    const { pk } = await this.form.save({ invalidflag: BillState.pending });
    await this.open(pk, true);
  }

  /** Saves the bill for good. A new one is opened again, as from its page. */
  async save() {
    const { pk } = await this.form.save();
    if (!this.form.isEdit) await this.open(pk);
  }

  /** Drops what was not saved. */
  reopen() {
    return this.open(this.form.id);
  }

  async open(pk: unknown, isFromPending = false) {
    this.form.forceCleanCache();
    this.close();
    this.openNew();
    this.form.setID(String(pk));
    this.form.isFromPending = isFromPending;
    await this.form.loadForm();
    if (isFromPending) this.form.initLocalCache();
  }

  /** What the form still loads must not write its draft again. */
  private close() {
    this.form.draft.cancelTimer();
    this.form.draft.cacheFormData = () => {};
  }

  /** Leaves no draft behind. */
  async discard() {
    this.form.forceCleanCache();
    this.close();
    await this.form.draft.written;
  }
}
