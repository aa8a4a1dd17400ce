/*
 * Describes forms that record money, such as top-ups, transfers, expenses and collections, and
 * runs two shared suites over them: one for lost responses, one for leaving the form. Each
 * description says how to enter a record A, change it and enter a different record B, together
 * with the content that the bill in the book must then have. Money bill forms share `openNew` and
 * `fill`; the others have steps of their own. The shop is passed as a function, because it exists
 * only once `beforeAll` has run.
 */
import { clearGlobalData, container, type StoreClass } from '@client/base/container/storeContainer';
import { billPaymentOps } from '@client/contract/billPayments';
import { incomeExpenseOps } from '@client/contract/incomeExpense';
import { accountTransferOps, dueAdjustOps, receivableAdjustOps, topUpOps } from '@client/contract/moneyBills';
import type { Operation } from '@client/contract/operation';
import { saleBillOps } from '@client/contract/saleBills';
import {
  billsOf,
  type RecordForm,
  recordForm,
  testLeaving,
  testLostResponses,
} from '@/app/testing/lostResponses';
import { sameValue } from '@/components/form-edit/formItem';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { UserStore } from '@/core/session/UserStore';
import { CollectPaymentStore } from '@/pages/bill-settlement/collection/CollectPaymentStore';
import { TransferBillAddStore } from '@/pages/mine/finance/account-transfers/TransferBillAddStore';
import { DueAdjustEditStore } from '@/pages/mine/finance/balance-adjustments/DueAdjustEditStore';
import { ReceivableAdjustBillEditStore } from '@/pages/mine/finance/balance-adjustments/ReceivableAdjustBillEditStore';
import type { MoneyBillFormStore } from '@/pages/mine/finance/money-bill/MoneyBillFormStore';
import { RechargeBillEditStore } from '@/pages/mine/finance/top-ups/RechargeBillEditStore';
import { IncomeExpenseFormStore } from '@/pages/mine/income-expense/form/IncomeExpenseFormStore';
import { IncomeExpenseType } from '@/pages/mine/income-expense/IncomeExpenseType';
import { SaleBillAgencyVertifyStore } from '@/pages/sale-flow/agency/SaleBillAgencyVertifyStore';
import type { Bill, BillKind } from '../../../local-server/book/Bill';
import { accountTransferKind } from '../../../local-server/book/kinds/accountTransfer';
import { agencyReceiptKind } from '../../../local-server/book/kinds/agencyReceipt';
import { collectionKind } from '../../../local-server/book/kinds/collection';
import { customerAdjustmentKind } from '../../../local-server/book/kinds/customerAdjustment';
import { incomeExpenseKind } from '../../../local-server/book/kinds/incomeExpense';
import { providerAdjustmentKind } from '../../../local-server/book/kinds/providerAdjustment';
import { topUpKind } from '../../../local-server/book/kinds/topUp';
import { sumRows } from '../../../local-server/core/sums';
import { ENGLISH_LOGIN } from '../../../local-server/seed/accounts';
import { incomeExpenseCategories } from '../../../local-server/seed/incomeExpense';
import { partners } from '../../../local-server/seed/partners';
import { TestShop } from '../../../local-server/TestShop';
import { TestService } from '../../../local-server/testing';

let service: TestService;
let shop: TestShop;
beforeAll(async () => {
  service = await TestService.start();
  shop = new TestShop(service);
  await startLoadedTestSession(service, { mobile: ENGLISH_LOGIN });
  // Loaded after the session has started and before any form opens, as some of the forms choose
  // among the accounts.
  await container.resolve(UserStore).loadAccounts();
});
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});

/**
 * Updates only the fields named, in the order given; the others keep what they have. `changeA` and
 * `reenterA` build on this.
 */
const fill = (store: MoneyBillFormStore, values: Record<string, string>) => {
  for (const [key, value] of Object.entries(values)) store.updateItemPropsForKey(key, sameValue(value));
};

/**
 * Returns a function that opens the form, so that one helper can serve as both `open` and `next`.
 * The empty ID stands for a new bill, and the form is handed over only when `setID` has finished.
 */
const openNew =
  <Store extends MoneyBillFormStore>(Form: StoreClass<Store>) =>
  async () => {
    const store = container.resolve(Form);
    await store.setID('');
    return store;
  };

/**
 * Payment ways are addressed by their place in `payItems`: 0 is expected to be posted as
 * `finpay_weixinpay` and 1 as `finpay_alipay`. An empty value clears a way.
 */
const pay = (store: RechargeBillEditStore, index: number, value: string) =>
  store.enterPayment(store.payItems[index]!.key, { value, paramValue: value });

/**
 * The total stays a string, so the contents expected below are strings too.
 */
const contentOf = ({ partnerId, total, remark }: Bill) => ({ partnerId, total, remark });

/** A correction of what `partners` owe, or are owed. */
const adjustment = (
  Store: StoreClass<MoneyBillFormStore>,
  operation: Pick<Operation, 'id'>,
  kind: BillKind,
  [first, second]: [string, string],
): RecordForm<unknown> => {
  const open = openNew(Store);
  return recordForm<MoneyBillFormStore>({
    open,
    next: open,
    save: (store) => store.save(),
    operation,
    enterA: (store) => fill(store, { dwid: first, money: '50', rem: 'Deposit' }),
    a: { partnerId: first, total: '50', remark: 'Deposit' },
    // Only the amount goes from 50 to 70. `change` likewise names just the field that differs from
    // `a`.
    changeA: (store) => fill(store, { money: '70' }),
    change: { total: '70' },
    enterB: (store) => fill(store, { dwid: second, money: '30' }),
    b: { partnerId: second, total: '30', remark: '' },
    // Enters A as it is after `changeA`, with 70 rather than 50, into a form that may hold B.
    // Customer or provider and amount are therefore both set again.
    reenterA: (store) => fill(store, { dwid: first, money: '70' }),
    records: billsOf(() => shop, kind, contentOf),
    colleague: { remark: 'Checked' },
  });
};

const topUp = recordForm<RechargeBillEditStore>({
  open: openNew(RechargeBillEditStore),
  next: openNew(RechargeBillEditStore),
  save: (store) => store.save(),
  operation: topUpOps.save,
  // The sum and the payment are separate entries and have to agree, so both are set to 500 here
  // and both to 450 in `changeA`.
  enterA(store) {
    fill(store, { dwid: '2001', paysum: '500', remark: 'Deposit' });
    pay(store, 0, '500');
  },
  a: { partnerId: '2001', total: '500', remark: 'Deposit', ways: ['finpay_weixinpay'] },
  changeA(store) {
    fill(store, { paysum: '450' });
    pay(store, 0, '450');
  },
  change: { total: '450' },
  // Pays by another way than A, so `ways` shows whether a payment of A was left in the form.
  enterB(store) {
    fill(store, { dwid: '2002', paysum: '300' });
    pay(store, 1, '300');
  },
  b: { partnerId: '2002', total: '300', remark: '', ways: ['finpay_alipay'] },
  reenterA(store) {
    fill(store, { dwid: '2001', paysum: '450' });
    // Takes out the 300 that B paid the second way; otherwise the bill would have payments of 750
    // for a sum of 450.
    pay(store, 1, '');
    pay(store, 0, '450');
  },
  records: billsOf(
    () => shop,
    topUpKind,
    (bill) => ({ ...contentOf(bill), ways: bill.payments.map(({ way }) => way) }),
  ),
  colleague: { remark: 'Checked' },
});

/**
 * The bill has one payment per account, first the one the money leaves, then the one it reaches,
 * so A reads '4,1'. The amount is taken from the second; if that were absent, the result would be
 * undefined and the comparison would fail.
 */
const transfer = recordForm<TransferBillAddStore>({
  open: openNew(TransferBillAddStore),
  next: openNew(TransferBillAddStore),
  save: (store) => store.save(),
  operation: accountTransferOps.save,
  enterA: (store) => fill(store, { outaccountid: '4', inaccountid: '1', money: '100', rem: 'Takings' }),
  a: { accounts: '4,1', amount: '100', remark: 'Takings' },
  changeA: (store) => fill(store, { money: '120' }),
  change: { amount: '120' },
  // Swaps the accounts of A, so a mix of both entries would show in `accounts`.
  enterB: (store) => fill(store, { outaccountid: '1', inaccountid: '4', money: '30' }),
  b: { accounts: '1,4', amount: '30', remark: '' },
  records: billsOf(
    () => shop,
    accountTransferKind,
    ({ payments, remark }) => ({
      accounts: payments.map(({ accountId }) => accountId).join(),
      amount: payments[1]?.amount,
      remark,
    }),
  ),
  colleague: { remark: 'Checked' },
});

/**
 * Fills the first section, which has to exist already: `open` adds it, and `save` adds another
 * after a success.
 */
function enterLine(store: IncomeExpenseFormStore, category: string, amount: string) {
  const { key } = store.sections[0]!;
  // The category is looked up by its name, while the form gets its title to show and its key to
  // send.
  const { title: value, key: paramValue } = store.finCategorys.find(({ name }) => name === category)!;
  store.updateSectionItemPropsForKey(key, 'catid', { value, paramValue });
  // The key is read afresh, so the amount goes to whatever section is first after the update.
  store.setAmount(store.sections[0]!.key, amount);
}

const expense = recordForm<IncomeExpenseFormStore>({
  async open() {
    const store = container.resolve(IncomeExpenseFormStore);
    // Set before loading, so that the data is loaded for a form of expenses.
    store.type = IncomeExpenseType.expense;
    await store.loadData();
    store.addSection();
    return store;
  },
  async save(store) {
    // A failed save throws here, so no empty section is added and the entered one remains for the
    // next try.
    await store.save();
    // As the page does.
    store.addSection();
  },
  operation: incomeExpenseOps.save,
  enterA(store) {
    enterLine(store, 'Rent', '145');
    store.setAccount(store.finAccounts[0]!);
    store.updateBasicItemPropsForKey('rem', { value: 'March', paramValue: 'March' });
  },
  a: { total: '145', categories: 'Rent', remark: 'March' },
  changeA: (store) => store.setAmount(store.sections[0]!.key, '450'),
  change: { total: '450' },
  enterB(store) {
    enterLine(store, 'Cleaning', '80');
    store.setAccount(store.finAccounts[1]!);
  },
  b: { total: '80', categories: 'Cleaning', remark: '' },
  // Replaces category and amount in the first section, which gives A as changed: Rent with 450.
  // Account and remark are not entered again.
  reenterA: (store) => enterLine(store, 'Rent', '450'),
  records: billsOf(
    () => shop,
    incomeExpenseKind,
    ({ total, charges, remark }) => ({
      total,
      categories: charges
        .map(({ styleId }) => shop.set.table(incomeExpenseCategories).get(styleId).name)
        .join(),
      remark,
    }),
  ),
  colleague: { remark: 'Checked' },
});

/**
 * Collections are sent with the save operation of sales bills, yet are posted under a kind of
 * their own. So `operation` and `records` name different things on purpose.
 */
const collection = recordForm<CollectPaymentStore>({
  async open() {
    const store = container.resolve(CollectPaymentStore);
    store.setRouteParams({ isFromBill: false });
    return store;
  },
  save: (store) => store.save(),
  operation: saleBillOps.save,
  async enterA(store) {
    // Finished before the amount is entered, so that nothing still under way for the customer can
    // interfere with it.
    await store.setCustomer({ id: shop.ann });
    store.setAmount('finpay_cash', '500');
    store.setNotes({ remark: 'Deposit' });
  },
  a: { customer: 'Ann', paid: '500', ways: 1, remark: 'Deposit' },
  // Cash again, so the 450 replaces the 500 and `ways` stays at 1. A second payment beside the
  // first would change both `paid` and `ways`.
  changeA: (store) => store.setAmount('finpay_cash', '450'),
  change: { paid: '450' },
  async enterB(store) {
    await store.setCustomer({ id: shop.bob });
    store.setAmount('finpay_card', '300');
  },
  b: { customer: 'Bob', paid: '300', ways: 1, remark: '' },
  neverCorrects: true,
  records: billsOf(
    () => shop,
    collectionKind,
    ({ partnerId, payments, remark }) => ({
      remark,
      customer: shop.set.table(partners).get(partnerId).name,
      paid: sumRows(payments, 'amount'),
      ways: payments.length,
    }),
  ),
});

/**
 * The company is found in the extra fields of the bill, not in `partnerId`. Only its ID is
 * compared; the name passed to `setCompany` is not.
 */
const receipt = recordForm<SaleBillAgencyVertifyStore>({
  open: async () => container.resolve(SaleBillAgencyVertifyStore),
  save: (store) => store.save(),
  operation: billPaymentOps.saveAgencyReceipt,
  enterA(store) {
    store.setCompany('701', 'Tongda');
    store.updateFormItemPropsForKey('remark', { value: 'March', paramValue: 'March' });
    store.enterPayment('finpay_cash', { value: '500', paramValue: '500' });
  },
  a: { company: '701', total: '500', remark: 'March' },
  // Enters the same way of payment as A, so the total becomes 450 and not 950.
  changeA: (store) => store.enterPayment('finpay_cash', { value: '450', paramValue: '450' }),
  change: { total: '450' },
  // Differs from A in company, way of payment and amount, and has no remark, so leftovers of A
  // would be noticed.
  enterB(store) {
    store.setCompany('703', 'Swift');
    store.enterPayment('finpay_remit', { value: '300', paramValue: '300' });
  },
  b: { company: '703', total: '300', remark: '' },
  neverCorrects: true,
  records: billsOf(
    () => shop,
    agencyReceiptKind,
    ({ extra, total, remark }) => ({ company: extra['logis_dwid'], total, remark }),
  ),
});

/**
 * Kept in one object because both suites below run over the same forms. The two adjustments differ
 * only in form, operation, kind and partners.
 */
const forms = {
  collection,
  'receipt of cash on delivery': receipt,
  expense,
  'top-up': topUp,
  'transfer between accounts': transfer,
  'adjustment of what a customer owes': adjustment(
    ReceivableAdjustBillEditStore,
    receivableAdjustOps.save,
    customerAdjustmentKind,
    ['2001', '2002'],
  ),
  'adjustment of what a provider is owed': adjustment(
    DueAdjustEditStore,
    dueAdjustOps.save,
    providerAdjustmentKind,
    ['9001', '9002'],
  ),
};

testLostResponses(() => service, forms);
testLeaving(() => service, forms);
