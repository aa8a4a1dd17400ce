/*
 * Runs the stores of the finance forms against a local test service, without rendering screens.
 * Each test starts a fresh session, fills rows as a user would, saves, and then looks at the
 * requests sent, the reopened bill or the partner's balance in the server's book. Several stores
 * for one bill play colleagues who edit it at the same time. Lost, held and altered answers show
 * how a form behaves when the connection or the data fails it.
 */
import { clearGlobalData, container, type StoreClass } from '@client/base/container/storeContainer';
import type { KWError } from '@client/base/request/KWError';
import { AccountType, accountOps } from '@client/contract/accounts';
import { incomeExpenseOps } from '@client/contract/incomeExpense';
import { accountTransferOps, dueAdjustOps, receivableAdjustOps, topUpOps } from '@client/contract/moneyBills';
import { permissionMap } from '@client/contract/permissions';
import { waitFor } from '@testing-library/react-native';
import type { FormEditStore } from '@/components/form-edit/FormEditStore';
import { sameValue } from '@/components/form-edit/formItem';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { UserStore } from '@/core/session/UserStore';
import { partnerBalances } from '../../../../local-server/book/balances';
import { bookOf } from '../../../../local-server/book/bookOf';
import { ENGLISH_LOGIN as mobile } from '../../../../local-server/seed/accounts';
import { TestService } from '../../../../local-server/testing';
import { IncomeExpenseFormStore } from '../income-expense/form/IncomeExpenseFormStore';
import { IncomeExpenseApi } from '../income-expense/IncomeExpenseApi';
import { TransferBillAddStore } from './account-transfers/TransferBillAddStore';
import { AccountEditStore } from './accounts/AccountEditStore';
import { DueAdjustEditStore } from './balance-adjustments/DueAdjustEditStore';
import { DueAdjustManageStore } from './balance-adjustments/DueAdjustManageStore';
import { ReceivableAdjustBillEditStore } from './balance-adjustments/ReceivableAdjustBillEditStore';
import type { MoneyBillFormStore } from './money-bill/MoneyBillFormStore';
import { RechargeBillEditStore } from './top-ups/RechargeBillEditStore';
import { RechargeBillManageStore } from './top-ups/RechargeBillManageStore';

const partner = { id: '2002', title: 'Ann' };
/** The client sends a request on each server line before it gives up. */
const ATTEMPTS = 3;

let service: TestService;
let userStore: UserStore;
let balance: () => number;

beforeAll(async () => {
  service = await TestService.start();
});
beforeEach(async () => {
  const set = await startLoadedTestSession(service, { mobile });
  userStore = container.resolve(UserStore);
  await userStore.loadAccounts();
  // Reads the book on the server rather than a figure of the client. It is negative while the
  // customer owes.
  balance = () => Number(partnerBalances(bookOf(set))(partner.id));
  // Forgets the requests of the login and the account list, so that each test counts only its own.
  service.calls.length = 0;
});
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});

function fill(store: FormEditStore, values: Record<string, string>) {
  // Sets the shown and the sent value together, as for a typed field.
  for (const [key, value] of Object.entries(values)) store.updateItemPropsForKey(key, sameValue(value));
}

test('an adjustment says what it makes of the debt, and its edit replaces it', async () => {
  const debt = -balance();
  const store = container.resolve(ReceivableAdjustBillEditStore);
  store.setPreset({ partner });
  await store.setID('');
  // The amount that brings the debt to 7, whatever the seed holds: a debt of 10 needs -3.
  fill(store, { money: String(7 - debt) });
  await store.loadDebt(partner.id);
  expect(store.outcome).toBe('They will owe you ¥7');
  const saved = await store.save();
  await store.setID(saved!.pk);
  await store.loadDebt(partner.id);
  // The debt is now 7 and contains the stored 7 - debt. The outcome is 7 + (-3 - debt) - (7 -
  // debt) = -3, a credit of the customer.
  fill(store, { money: String(-3 - debt) });
  expect(store.outcome).toBe('You will owe ¥3');
});

test('a debt that a colleague has written off meanwhile is not written off again', async () => {
  const debt = -balance();
  const open = async () => {
    const store = container.resolve(ReceivableAdjustBillEditStore);
    store.setPreset({ partner });
    await store.setID('');
    await store.loadDebt(partner.id);
    // Brings the debt to 20, if it is still the one that was loaded.
    fill(store, { money: String(20 - debt) });
    return store;
  };
  // Both forms load the debt before either of them saves.
  const [colleague, store] = [await open(), await open()];
  await colleague.save();
  // The second form still sends the old debt as seen, while the server's has become 20.
  await expect(store.save()).rejects.toThrow('It is now ¥20.');
  // Applied twice, the amount would have left a debt of 40 - debt.
  expect(balance()).toBeCloseTo(-20);
  expect(store.rowsMap.get('money')?.value).toBe(String(20 - debt));

  fill(store, { money: '3' });
  // The refusal made the store load the debt again: 20 + 3 = 23.
  expect(store.outcome).toBe('They will owe you ¥23');
  await store.save();
  expect(balance()).toBeCloseTo(-23);
});

test('a second press after a lost response does not adjust the balance twice', async () => {
  const before = balance();
  const store = container.resolve(ReceivableAdjustBillEditStore);
  // Customers of all shops have the shop "0".
  for (const value of ['', '0']) {
    store.setPreset({ partner, shop: { value } });
    await store.setID('');
    // Neither value counts as a shop, so the user's own shop must be filled in.
    expect(store.rowsMap.get('invid')?.paramValue).toBe(String(userStore.user?.invid));
  }
  // Not a number, zero, a thousands separator, and more decimals than money has.
  for (const money of ['abc', '0', '1,000', '0.005']) {
    fill(store, { money });
    // Leaves out the first letter, so that it matches the word with or without a capital.
    await expect(store.save()).rejects.toThrow('mount');
  }
  expect(service.callsOf(receivableAdjustOps.save)).toHaveLength(0);

  fill(store, { money: '50' });
  // Each attempt of the client must go unanswered, or a retry would hide the loss.
  service.loseAnswer(receivableAdjustOps.save, ATTEMPTS);
  await expect(store.save()).rejects.toThrow();
  await store.save();
  // The first save had reached the book, so the second one must be recognised as the same
  // adjustment.
  expect(balance()).toBeCloseTo(before - 50);
});

test('an amount that is corrected after a lost response corrects the stored bill', async () => {
  const before = balance();
  const store = container.resolve(ReceivableAdjustBillEditStore);
  store.setPreset({ partner });
  await store.setID('');
  await store.loadDebt(partner.id);
  fill(store, { money: '50' });
  // The bill of 50 is stored, but the form never hears of it.
  service.loseAnswer(receivableAdjustOps.save, ATTEMPTS);
  await expect(store.save()).rejects.toThrow();
  fill(store, { money: '70' });
  // The form now differs from what is stored, so the user is told before the correction goes out.
  await expect(store.save()).rejects.toThrow(/already been saved.*\n.*save again/);
  expect(store.rowsMap.get('money')?.value).toBe('70');
  // The form has learned the id of the stored bill, which lets a colleague open it.
  const colleague = await edit(ReceivableAdjustBillEditStore, store.storedId);
  fill(colleague, { rem: 'March' });
  await colleague.save();
  await saveMine(store);
  // The 70 replaces the 50; a second bill would have taken 120 off the balance.
  expect(balance()).toBeCloseTo(before - 70);
  // The note comes from the colleague, and the form that saved last had not touched it.
  expect((await edit(ReceivableAdjustBillEditStore, colleague.id)).rowsMap.get('rem')?.value).toBe('March');
});

/** Opens a bill, or a new one without `pk`. */
async function edit<Store extends MoneyBillFormStore>(Form: StoreClass<Store>, pk?: string) {
  const store = container.resolve(Form);
  await store.setID(pk);
  return store;
}

/** Answers the refusal of a save with "Save mine". */
const KEPT = '“Save mine” keeps these changes';

async function saveMine(store: MoneyBillFormStore) {
  // Turns the rejection into a value. If the save goes through after all, its answer has no such
  // message and the next check fails.
  const refusal = await (store.save() as Promise<never>).catch((error: KWError) => error);
  expect(refusal.message).toContain('changed meanwhile');
  // Names the version that the refusal reported, so the next save may replace just that one.
  await store.overwriteVersion(String(refusal.extErrorInfo?.['version']));
  await store.save();
  // Drops the first line and the blank ones, which leaves the list of differences for the caller
  // to compare.
  return refusal.message.split('\n').slice(1).filter(Boolean);
}

test('a saved bill that loads again keeps what is entered meanwhile', async () => {
  const first = await edit(TransferBillAddStore);
  fill(first, { outaccountid: '4', inaccountid: '1', money: '145' });
  const transfer = await edit(TransferBillAddStore, (await first.save())!.pk);
  const api = container.resolve(IncomeExpenseApi);
  const details = [{ catid: '5', money: '30' }];
  const { pk } = await api.saveIncomeEdit({ jsonparam: { inouttype: '2', accountid: '1', details } });
  const expense = container.resolve(IncomeExpenseFormStore);
  expense.setId(pk);
  await expense.loadData();

  // Held before the reloads begin, so that the entries below are made while both are still under
  // way.
  const releases = [service.hold(accountTransferOps.load), service.hold(incomeExpenseOps.load)];
  const reloads = [transfer.reloadUnchanged(), expense.reloadUnchanged()];
  fill(transfer, { rem: 'March' });
  expense.updateBasicItemPropsForKey('rem', { value: 'April', paramValue: 'April' });
  // The old data arrive only now, after the notes were entered, and must not wipe them out.
  for (const release of releases) release();
  await Promise.all(reloads);
  expect(transfer.rowsMap.get('rem')?.value).toBe('March');
  expect(expense.basicRowsMap.get('rem')?.value).toBe('April');
});

test('what is entered on a transfer while the accounts still load is a change', async () => {
  const first = await edit(TransferBillAddStore);
  fill(first, { outaccountid: '4', inaccountid: '1', money: '145' });
  const { pk } = (await first.save())!;
  const store = container.resolve(TransferBillAddStore);
  // Keeps the account list back, so that opening the bill cannot finish.
  const release = service.hold(accountOps.list);
  const opened = store.setID(pk);
  // The bill itself is shown already, although `setID` still waits for the accounts.
  await waitFor(() => expect(store.rowsMap.get('money')?.value).toBe('145'));
  fill(store, { money: '200' });
  release();
  await opened;
  // The comparison must be with the loaded 145, not with what the form holds when the accounts
  // arrive.
  expect(store.hasChanges).toBe(true);
});

type Values = Record<string, string>;

// Each row gives the form, the values of the first save, and the note of the one who saves last.
test.each<[string, StoreClass<MoneyBillFormStore>, Values, Values]>([
  ['an adjustment', ReceivableAdjustBillEditStore, { dwid: partner.id, money: '145' }, { rem: 'March' }],
  [
    'a transfer between accounts',
    TransferBillAddStore,
    { outaccountid: '4', inaccountid: '1', money: '145' },
    { rem: 'March' },
  ],
])('"Save mine" on %s keeps what a colleague has corrected', async (_, Form, values, note) => {
  const first = await edit(Form);
  fill(first, values);
  const { pk } = (await first.save()) as { pk: string };
  // Both open the same version, so the colleague's save makes the other one outdated.
  const [colleague, store] = [await edit(Form, pk), await edit(Form, pk)];
  fill(colleague, { money: '450' });
  await colleague.save();

  fill(store, note);
  // The refusal shows the colleague's amount, and saving mine does not bring the old 145 back.
  expect(await saveMine(store)).toEqual(['Changed meanwhile:', 'Amount: 145 → 450', KEPT]);
  // A newly opened form shows what the server has stored.
  const { rowsMap } = await edit(Form, pk);
  expect(['money', 'rem'].map((key) => rowsMap.get(key)?.value)).toEqual(['450', 'March']);
});

test.each([
  ['an adjustment', DueAdjustEditStore, dueAdjustOps, { dwid: '9001', money: '145' }] as const,
  [
    'a transfer',
    TransferBillAddStore,
    accountTransferOps,
    { outaccountid: '4', inaccountid: '1', money: '145' },
  ] as const,
])('%s that loads without its id is changed', async (_, Form, operations, values) => {
  const first = await edit<MoneyBillFormStore>(Form);
  fill(first, values);
  const { pk } = (await first.save()) as { pk: string };
  // The loaded bill comes without its id, so the form has only the one it was opened with.
  service.change(operations.load, { pk: undefined }, 9);
  const store = await edit<MoneyBillFormStore>(Form, pk);
  fill(store, { rem: 'March' });
  await store.save();
  // Without the `pk`, the save would not say which bill it changes.
  expect(service.callsOf(operations.save).at(-1)?.params).toMatchObject({ pk, jsonparam: { rem: 'March' } });
});

test('"Save mine" on a top-up takes its payments from one side', async () => {
  // The first index is the way that takes the whole sum; the ways at the other indices are emptied
  // before.
  const pay = (store: RechargeBillEditStore, paysum: string, [way, ...others]: number[]) => {
    fill(store, { paysum });
    for (const index of others) store.enterPayment(store.payItems[index]!.key, { value: '', paramValue: '' });
    store.enterPayment(store.payItems[way!]!.key, { value: paysum, paramValue: paysum });
  };
  const first = await edit(RechargeBillEditStore);
  fill(first, { dwid: partner.id });
  pay(first, '200', [0]);
  const { pk } = (await first.save())!;
  const open = () => edit(RechargeBillEditStore, pk);
  const [colleague, noting, paying] = [await open(), await open(), await open()];
  // Moves the payment as well: the first way is cleared and the second takes all 250.
  pay(colleague, '250', [1, 0]);
  await colleague.save();
  const storedAfter = async (store: RechargeBillEditStore) => {
    const texts = await saveMine(store);
    // Opened anew, so the amounts and the note are those of the server.
    const { rowsMap, payItems } = await open();
    const paid = payItems.map(({ paramValue }) => Number(paramValue));
    return [...texts, rowsMap.get('paysum')?.value, paid[0], paid[1], rowsMap.get('remark')?.value];
  };
  fill(noting, { remark: 'March' });
  // Only the note was changed here, so the amount and both payments are the colleague's. Keeping
  // the old 200 on the first way would make 450 against a top-up of 250.
  expect(await storedAfter(noting)).toEqual([
    ...['Changed meanwhile:', 'Top-up amount: 200 → 250', KEPT],
    ...['250', 0, 250, 'March'],
  ]);
  pay(paying, '300', [0]);
  // Here the amount and the payments were changed, so they all come from this form: 300 on the
  // first way and nothing on the second. The note of the save before is kept.
  expect(await storedAfter(paying)).toEqual([
    ...['Changed meanwhile:', 'Top-up amount: 200 → 250', 'Note: - → March'],
    ...['“Save mine” saves:', 'Top-up amount: 300'],
    ...['300', 300, 0, 'March'],
  ]);
  // After the merge, the only payment still follows the amount.
  fill(paying, { paysum: '310' });
  expect(paying.payItems.slice(0, 2).map(({ paramValue }) => Number(paramValue))).toEqual([310, 0]);
});

test('a top-up is saved once its payments cover it, and an edit keeps the hidden bonus', async () => {
  const before = balance();
  const store = container.resolve(RechargeBillEditStore);
  await store.setID('');
  const [weixin, alipay] = store.payItems;
  fill(store, { dwid: partner.id, paysum: '150', givesum: '20' });
  store.onClickPayWayFormItem(weixin!);
  // A second press on the same way must neither add the amount again nor take it away.
  store.onClickPayWayFormItem(weixin!);
  expect(weixin?.paramValue).toBe(150);
  fill(store, { paysum: '200' });
  // A payment that covers the whole amount follows it when it changes.
  expect(weixin?.paramValue).toBe(200);
  store.updateFormItemPropsForKey(weixin!.key, sameValue('140') as { value: string; paramValue: string });
  // 140 does not cover 200, and the refusal comes before any request.
  await expect(store.save()).rejects.toThrow('add up');
  expect(service.callsOf(topUpOps.save)).toHaveLength(0);
  store.updateFormItemPropsForKey(alipay!.key, sameValue('60') as { value: string; paramValue: string });
  const saved = await store.save();
  // The customer gains the 200 paid and the bonus of 20.
  expect(balance()).toBeCloseTo(before + 220);

  // Under this parameter the form has no row for the bonus.
  await startLoadedTestSession(service, { mobile, params: { sales_enable_stored_value: '2' } });
  const edited = container.resolve(RechargeBillEditStore);
  await edited.setID(saved?.pk);
  expect(edited.rowsMap.has('givesum')).toBe(false);
  expect(edited.payItems.map(({ paramValue }) => Number(paramValue)).filter(Boolean)).toEqual([140, 60]);
  fill(edited, { remark: 'Cash later' });
  await edited.save();
  // Had the edit dropped the bonus that it could not show, only 200 would be left.
  expect(balance()).toBeCloseTo(before + 220);
});

test.each(['1', '0'])(
  'the default pay way takes the amount of a top-up (may change it: %s)',
  async (right) => {
    container.resolve(BizParamsStore).updateRoleParam('sale_allow_modify_pagmoney', right);
    const store = await edit(RechargeBillEditStore);
    fill(store, { dwid: partner.id, paysum: '200' });
    // Changing the amount again shows that the default way follows it, with the right to change
    // payments or without.
    fill(store, { paysum: '300' });
    await store.save();
    const sent = service.callsOf(topUpOps.save).at(-1)?.params.jsonparam;
    expect(sent).toMatchObject({ paysum: '300', cash: 300 });
  },
);

test('a saved top-up hides its amounts from users who see none, and keeps them', async () => {
  const first = await edit(RechargeBillEditStore);
  fill(first, { dwid: partner.id, paysum: '200' });
  const { pk } = (await first.save())!;
  // Set before the bill is opened again, so that the form is built for a user who sees no amounts.
  container.resolve(BizParamsStore).updateRoleParam('show_money', '0');
  const store = await edit(RechargeBillEditStore, pk);
  expect(store.rowsMap.get('paysum')).toMatchObject({ value: '***', disabled: true });
  const colleagues = await edit(RechargeBillEditStore, pk);
  // Filling writes to the row directly, so the disabled state does not hinder this change.
  fill(colleagues, { paysum: '300' });
  await colleagues.save();
  fill(store, { remark: 'March' });
  // The refusal lists no differences, since the changed amount must stay hidden from this user.
  expect(await saveMine(store)).toEqual([]);
  const sent = service.callsOf(topUpOps.save).at(-1)?.params.jsonparam;
  // The colleague's 300 goes out, not the mask and not the 200 that was loaded first.
  expect(sent).toMatchObject({ paysum: '300', remark: 'March' });
});

test('a top-up that is loaded with the fields of a save can be changed', async () => {
  // Mixes numbers and strings, and names some fields differently from the rows of the form. The
  // payments add up to 110, the amount of the top-up.
  const payments = { cash: 50, card: '30', cardaccountid: 77, finpayAlipay: '20', finpay_mobilePay: 10 };
  const topUp = { dwid: partner.id, paysum: 110, ...payments, show_cardaccountid: 'Old bank' };
  service.respond(topUpOps.load, topUp as object);
  const store = await edit(RechargeBillEditStore, '7');
  const paid = store.payItems.filter(({ paramValue }) => paramValue);
  // The order is that of the form's pay ways, not of the loaded fields, and the amounts have
  // become numbers.
  expect(paid.map(({ key, value, subTitle }) => [key, value, subTitle])).toEqual([
    ['finpay_alipay', 20, 'Alipay account'],
    ['finpay_cash', 50, undefined],
    ['finpay_card', 30, 'Old bank'],
    ['finpay_mobilePay', 10, 'Online payments'],
  ]);
  fill(store, { remark: 'March' });
  service.respond(topUpOps.save, { pk: '7' } as object);
  await store.save();
  const sent = service.callsOf(topUpOps.save).at(-1)?.params.jsonparam;
  // Amounts go out as numbers and the account id as a string, whichever form they were loaded in.
  expect(sent).toMatchObject({ remark: 'March', cash: 50, card: 30, cardaccountid: '77', finpayAlipay: 20 });
});

test('a saved top-up shows its payment, which follows the amount and moves between pay ways', async () => {
  const first = await edit(RechargeBillEditStore);
  fill(first, { dwid: partner.id, paysum: '200' });
  // One press puts the whole amount on this way.
  first.onClickPayWayFormItem(first.payItems[0]!);
  const { pk } = (await first.save())!;
  const store = await edit(RechargeBillEditStore, pk);
  const [weixin, alipay] = store.payItems;
  const shown = () => [weixin, alipay].map((item) => Number(item!.value));
  expect(shown()).toEqual([200, 0]);
  fill(store, { paysum: '250' });
  // A payment loaded from the server follows the amount just like one entered by hand.
  expect(shown()).toEqual([250, 0]);
  // Pressing another way moves the whole payment there instead of splitting it.
  store.onClickPayWayFormItem(alipay!);
  expect(shown()).toEqual([0, 250]);
  // Splits the amount by hand: 100 + 150 cover the 250.
  store.enterPayment(weixin!.key, { value: '100', paramValue: '100' });
  store.enterPayment(alipay!.key, { value: '150', paramValue: '150' });
  await store.save();
  const { payItems } = await edit(RechargeBillEditStore, pk);
  expect(payItems.slice(0, 2).map(({ value }) => Number(value))).toEqual([100, 150]);
});

test('a new account is offered by the next bill, and a second press does not add another', async () => {
  const store = container.resolve(AccountEditStore);
  await store.setID('');
  fill(store, { name: 'Corner Bank', typeid: AccountType.ONE });
  await store.save();
  await store.save();
  // The list in the user store has the account without being loaded again by the test.
  expect(userStore.accountList.filter(({ name }) => name === 'Corner Bank')).toHaveLength(1);
  // Both presses were sent, so the second request was not just held back, and still only one
  // account exists.
  expect(service.callsOf(accountOps.save)).toHaveLength(2);
});

test('a transfer that failed to load is not overwritten, nor is the last one by a new one', async () => {
  const store = container.resolve(TransferBillAddStore);
  const add = async () => {
    await store.setID('');
    // The form is used again, so the id and the amount of the transfer before must be gone.
    expect([store.pk, store.rowsMap.get('money')?.value]).toEqual([undefined, '']);
    fill(store, { outaccountid: '4', inaccountid: '1', money: '100' });
    return (await store.save())?.pk;
  };
  const first = await add();
  const second = await add();
  expect(second).not.toBe(first);

  await store.setID(first);
  // The store still has the first transfer loaded when opening the second one fails on each
  // attempt.
  service.fail(accountTransferOps.load, 500, ATTEMPTS);
  await store.setID(second);
  // Saving now could write the first transfer's values over the second, so it must be refused.
  await expect(store.save()).rejects.toThrow('load');

  await store.setID(first);
  // Account 4 would then be both the source and the target.
  fill(store, { inaccountid: '4' });
  await expect(store.save()).rejects.toThrow('different');
});

test.each([
  ['top-ups', RechargeBillManageStore, permissionMap.basicMessage.customer.collect],
  ['adjustments of what is owed to suppliers', DueAdjustManageStore, permissionMap.finance.dueAdjust.edit],
])('%s are added by those who may', (_, List, right) => {
  const permissionSvc = container.resolve(PermissionSvc);
  // Builds a new list each time, because the button is decided when the store is constructed.
  const isHidden = () => container.resolve<{ fastAddBtnHidden: boolean }>(List).fastAddBtnHidden;
  expect(isHidden()).toBe(false);
  // Takes away just this right, so the button must depend on it and not on some other one.
  permissionSvc.permissionIds = permissionSvc.permissionIds.filter((id) => id !== right.id);
  expect(isHidden()).toBe(true);
});
