import { alertHelper } from '@client/base/dialogs/alertHelper';
import { BillState } from '@client/contract/bills';
import { bookOf } from '../../../local-server/book/bookOf';
import { skus } from '../../../local-server/seed/goods';
import { accounts } from '../../../local-server/seed/settlementAccounts';
import {
  type BillProfile,
  purchaseOrderProfile,
  purchaseProfile,
  saleOrderProfile,
  salesProfile,
} from '../billProfiles';
import { sameValue } from '../items/billFormItem';
import { testLine } from '../lines/testLines';
import { checkMoneyNow } from '../save/checkPayment';
import { settlementParamsOf } from '../save/settlementParams';
import { billSession, chooseCustomer, payments } from '../testBillSession';
import type { TestBillStore } from '../testBillStore';

const session = billSession();

// What a user does on the settlement page, and with the lines.

const type = (way: string, text: string) => (store: TestBillStore) =>
  void settlementParamsOf(store).completeHandler(`finpay_${way}`, sameValue(text));
const tap = (way: string) => (store: TestBillStore) =>
  settlementParamsOf(store).onFormItemTitleClick(store.fromItemsMap.get(`finpay_${way}`)!);
const chooseAccount = (store: TestBillStore, index = 0) =>
  settlementParamsOf(store).selectFormItemAccountAtIndex(store.fromItemsMap.get('finpay_card')!, index);
const leaveUnpaid = (store: TestBillStore) => settlementParamsOf(store).handleUnPay();
const offset =
  (sum: number, id = '7') =>
  (store: TestBillStore) =>
    settlementParamsOf(store).vertifyChange?.({ finpay_verifysum: sum, finpay_verifybillids: id });
const freight = (value: string) => (store: TestBillStore) =>
  settlementParamsOf(store).onSpecialGoodsChange?.([{ id: 7, name: 'Freight', value }]);

/** One piece of the style `index`. */
function skuOf(index: number) {
  const all = session.set.table(skus).all();
  const styleIds = [...new Set(all.map(({ styleid }) => styleid))];
  return all.find(({ styleid }) => styleid === styleIds[index])!;
}

/** Replaces the goods by a piece of another style for each price. A price below 0 is a return. */
const goods =
  (...prices: number[]) =>
  (store: TestBillStore) => {
    const lines = prices.map((price, index) => {
      const { styleid, colorid, sizeid } = skuOf(index);
      return testLine({
        sku: `${styleid}_${colorid}_${sizeid}`,
        price: Math.abs(price),
        num: Math.sign(price),
      });
    });
    void store.setSkus(lines);
    store.handleTotalSumToPayway();
  };
const remove = (index: number) => (store: TestBillStore) => store.deleteSPUForID(skuOf(index).styleid);

type Step = (store: TestBillStore) => void;

async function billOf(steps: readonly Step[], profile = salesProfile) {
  const store = await session.open({}, profile);
  for (const step of steps) step(store);
  return store;
}

const onGrowth: [string, Step[], object][] = [
  ['nobody has touched follows the total', [goods(100), goods(100, 50)], { cash: 150 }],
  ['covers a part stays', [goods(100), type('cash', '30'), goods(100, 50)], { cash: 30 }],
  ['covers a part stays when freight is added', [goods(100), type('cash', '30'), freight('8')], { cash: 30 }],
  ['was left out stays out', [goods(100), leaveUnpaid, goods(100, 50)], {}],
  ['was left out of an empty bill stays out', [leaveUnpaid, goods(100)], {}],
  ['was emptied by hand stays out', [goods(100), type('cash', ''), goods(100, 50)], {}],
  ['covers all follows the total', [goods(100), tap('card'), goods(100, 50)], { card: 150 }],
  [
    'covers all in two ways follows the total',
    [goods(100), tap('card'), type('cash', '40'), goods(100, 50)],
    { cash: 40, card: 110 },
  ],
  [
    'was left out stays out while the only piece is replaced',
    [goods(100), leaveUnpaid, remove(0), goods(70)],
    {},
  ],
  [
    'covers one of two pieces stays while the other one is replaced',
    [goods(50, 50), type('cash', '50'), remove(1), goods(50, 70)],
    { cash: 50 },
  ],
  [
    'covers all keeps its pay way while the only piece is replaced',
    [goods(100), tap('card'), remove(0), goods(70)],
    { card: 70 },
  ],
];

test.each(onGrowth)('a payment that %s', async (_, steps, expected) => {
  expect(payments(await billOf(steps))).toEqual(expected);
});

test('a purchase keeps a part payment, too', async () => {
  const store = await billOf([goods(100), type('cash', '30'), goods(100, 50)], purchaseProfile);
  expect(payments(store)).toEqual({ cash: 30 });
});

test.each<[string, Step[], object]>([
  ['is credited, until the bill is to be paid', [goods(-30), goods(-30, 50)], { cash: 20 }],
  ['stays credited if the bill was left unpaid', [goods(-30), leaveUnpaid, goods(-30, 50)], {}],
  ['keeps a typed refund', [goods(-30), type('cash', '-30'), goods(-30, -10)], { cash: -30 }],
  ['keeps a part of a refund', [goods(-30), type('cash', '-10'), goods(-30, -10)], { cash: -10 }],
  [
    'is paid back again once the piece that was sold with it is removed',
    [goods(-30), tap('cash'), goods(-30, 50), goods(-30, 50), goods(-30)],
    { cash: -30 },
  ],
  ['leaves the pay way in use', [goods(100), tap('card'), goods(-30), goods(-30, 50)], { card: 20 }],
  ['is paid back in part', [goods(100), tap('card'), goods(-30), type('cash', '-10')], { cash: -10 }],
])('a return of a customer %s', async (_, steps, expected) => {
  const store = await session.open();
  const [customer] = await store.customerDao.getCustomerItems({}, 1);
  await chooseCustomer(store, customer!.id);
  for (const step of steps) step(store);
  expect(payments(store)).toEqual(expected);
});

test('a return that was to be paid back is credited once its customer is known, unless the refund was entered', async () => {
  const store = await billOf([goods(100), tap('card'), goods(-30)]);
  const [customer] = await store.customerDao.getCustomerItems({}, 1);
  const choose = async (id: string) => {
    await chooseCustomer(store, id);
    store.handleTotalSumToPayway();
    return payments(store);
  };
  expect(payments(store)).toEqual({ card: -30 });
  expect(await choose(customer!.id)).toEqual({});
  await choose('');
  tap('cash')(store);
  expect(await choose(customer!.id)).toEqual({ cash: -30 });
});

test('a refund that was entered before the customer was known keeps what it has followed', async () => {
  const store = await saveAndOpen(await billOf([goods(-30)]), BillState.pending);
  tap('cash')(store);
  goods(-30, -10)(store);
  const [customer] = await store.customerDao.getCustomerItems({}, 1);
  await chooseCustomer(store, customer!.id);
  store.handleTotalSumToPayway();
  expect(payments(store)).toEqual({ cash: -40 });
  goods(-30, -10, -5)(store);
  expect(payments(store)).toEqual({ cash: -40 });
  const restored = await comeBack(store);
  restored.handleTotalSumToPayway();
  expect(payments(restored)).toEqual({ cash: -40 });
});

test('what a deduction leaves over stays paid out when the payment follows the total again', async () => {
  const store = await session.open();
  const [customer] = await store.customerDao.getCustomerItems({}, 1);
  await chooseCustomer(store, customer!.id);
  for (const step of [goods(100), offset(150), tap('cash')]) step(store);
  for (let round = 0; round < 3; round += 1) store.handleTotalSumToPayway();
  expect(payments(store)).toEqual({ cash: -50 });
});

const oldDebt = offset(-4291.42);

test.each<[string, Step[], object, BillProfile?]>([
  ['goes to the default pay way if nothing was entered', [oldDebt], { cash: 4471.42 }],
  ['leaves a part payment as it is', [type('cash', '50'), oldDebt], { cash: 50 }],
  ['leaves an unpaid bill unpaid', [leaveUnpaid, oldDebt], {}],
  ['is paid by the pay way that pays all', [tap('card'), oldDebt], { card: 4471.42 }],
  ['leaves a typed amount as it is', [tap('card'), type('cash', '40'), oldDebt], { cash: 40, card: 4431.42 }],
  ['leaves the pay way in use after a mistake', [tap('card'), offset(200), offset(50)], { card: 130 }],
  ['leaves an order without a deposit', [oldDebt], {}, saleOrderProfile],
  ['raises the payment in full of an order', [tap('card'), oldDebt], { card: 4471.42 }, saleOrderProfile],
])('an offset %s', async (_, steps, expected, profile = salesProfile) => {
  expect(payments(await billOf([goods(180), ...steps], profile))).toEqual(expected);
});

/** Saves the bill, and opens it again. */
async function saveAndOpen(store: TestBillStore, invalidflag: BillState, profile?: BillProfile) {
  const loaded = session.reopen(profile);
  loaded.setID((await store.save({ invalidflag })).pk);
  await loaded.loadForm();
  loaded.isFromPending = invalidflag === BillState.pending;
  return loaded;
}

/** The same for a customer. */
async function reload(store: TestBillStore, invalidflag: BillState = BillState.valid, profile?: BillProfile) {
  const [customer] = await store.customerDao.getCustomerItems({}, 1);
  await chooseCustomer(store, customer!.id);
  return saveAndOpen(store, invalidflag, profile);
}

const takeUp = (store: TestBillStore) => reload(store, BillState.pending);

const comeBack = async (store: TestBillStore) => {
  const restored = session.reopen();
  restored.restoreDraft(JSON.parse(JSON.stringify(store.buildDraft())));
  return restored;
};

const comeBackFromOldDraft = async (store: TestBillStore) => {
  const { payment: _, ...draft } = store.buildDraft();
  const restored = session.reopen();
  restored.restoreDraft(draft);
  return restored;
};

const openings = { reload, takeUp, comeBack, comeBackFromOldDraft };

describe.each(Object.entries(openings))('after %s', (_, open) => {
  test.each<[string, Step[], object]>([
    ['a part payment stays', [type('cash', '30')], { cash: 30 }],
    ['an unpaid bill stays unpaid', [leaveUnpaid], {}],
    ['a payment in full follows the total', [tap('card')], { card: 150 }],
  ])('%s', async (_, entry, expected) => {
    const store = await open(await billOf([goods(100), ...entry]));
    goods(100, 50)(store);
    expect(payments(store)).toEqual(expected);
  });
});

test('a held return is credited to the customer who is chosen later, until he has to pay', async () => {
  const held = await saveAndOpen(await billOf([goods(-30)]), BillState.pending);
  expect(payments(held)).toEqual({ cash: -30 });
  const [customer] = await held.customerDao.getCustomerItems({}, 1);
  await chooseCustomer(held, customer!.id);
  goods(-20)(held);
  expect(payments(held)).toEqual({});
  const heldAgain = await takeUp(held);
  goods(-20, 50)(heldAgain);
  expect(payments(heldAgain)).toEqual({ cash: 30 });
});

test('a saved bill keeps what it has received while only a return is left on it, and after that was saved', async () => {
  const store = await reload(await billOf([goods(100), tap('card')]));
  for (const step of [goods(-30), goods(-30, 120)]) step(store);
  expect(payments(store)).toEqual({ card: 90 });
  goods(-30)(store);
  expect(payments(store)).toEqual({ card: 100 });
  await store.save();
  goods(-30, 120)(store);
  expect(payments(store)).toEqual({ card: 100 });
});

test('a draft keeps a payment in full that has an offset', async () => {
  for (const open of [comeBack, comeBackFromOldDraft]) {
    const store = await open(await billOf([goods(100), offset(20)]));
    goods(100, 50)(store);
    expect(payments(store)).toEqual({ cash: 130 });
  }
});

test('a held bill that a colleague has voided goes on with its offset, and its payment in full', async () => {
  const owing = await reload(await billOf([goods(20), leaveUnpaid]));
  const held = session.reopen();
  for (const step of [goods(100), offset(-20, owing.id)]) step(held);
  const store = await takeUp(held);
  bookOf(session.set).disable(store.id);
  await expect(store.save()).rejects.toThrow(/Your input is still here/);
  goods(100, 50)(store);
  expect([payments(store), store.finpayBalance]).toEqual([{ cash: 170 }, 0]);
});

const isUntouched = (store: TestBillStore) => store.buildDraft().payment?.isUntouched;

test.each<[string, Step]>([
  ['a typed amount', type('cash', '30')],
  ['a tapped amount', tap('card')],
  ['"Leave unpaid"', leaveUnpaid],
  ['another account', (store) => chooseAccount(store)],
])('%s tells the payment from one that has only followed the total', async (_, step) => {
  const store = await reload(await billOf([goods(100)]));
  goods(100, 50)(store);
  expect([isUntouched(store), isUntouched(await comeBack(store))]).toEqual([true, true]);
  step(store);
  expect([isUntouched(store), isUntouched(await comeBack(store))]).toEqual([false, false]);
});

test('a saved payment counts as untouched', async () => {
  const store = await reload(await billOf([goods(100)]));
  type('cash', '30')(store);
  await store.save();
  expect(isUntouched(store)).toBe(true);
});

test('a role that may not change payments takes money on a saved bill, but does not correct what was received', async () => {
  const saved = await reload(await billOf([goods(100), type('cash', '60')]));
  expect(saved.mayCorrectPayments).toBe(true);
  saved.bizParamStore.updateRoleParam('sale_allow_modify_pagmoney', '0');
  expect([saved.mayCorrectPayments, saved.earlierPayments]).toEqual([false, 'Cash ¥60']);
  type('cash', '40')(saved);
  expect([payments(saved), await checkMoneyNow(saved, false)]).toEqual([{ cash: 100 }, true]);
});

test('a payment by code that the customer has not made yet does not change hands with a save', async () => {
  const store = await billOf([goods(100), leaveUnpaid]);
  store.enterPayment('aggregate_pay', sameValue('100'));
  const saved = await reload(store);
  const now = () => [payments(saved), saved.moneyNow, saved.payment.unseenMoney];
  expect(now()).toEqual([{ aggregate_pay: 100 }, 0, undefined]);
  goods(100, 50)(saved);
  expect(now()).toEqual([{ aggregate_pay: 150 }, 0, undefined]);
});

test('a save asks before another account takes the earlier money, whatever is paid now', async () => {
  const first = await billOf([goods(100), tap('card')]);
  const table = session.set.table(accounts);
  const [account] = table.all().filter(({ id }) => id === first.cardBanks[0]?.id);
  table.add({ ...account!, id: '', name: 'Second Bank' });
  await first.usertStore.loadAccounts();
  const saved = await reload(first);
  const confirm = jest.spyOn(alertHelper, 'alertConfirm').mockImplementation((_, __, no) => no?.());
  expect(await checkMoneyNow(saved, false)).toBe(true);
  chooseAccount(saved, 1);
  for (const step of [goods(100, 50), type('cash', '50')]) step(saved);
  expect(await checkMoneyNow(saved, false)).toBe(false);
  expect(confirm.mock.calls.map(([question]) => question)).toEqual([
    expect.stringMatching(/^Card: .*The earlier ¥100 will move from .+ to .+\.$/),
  ]);

  const correctedEntry = await reload(await billOf([goods(100), tap('card')]));
  for (const step of [goods(100, 50), type('card', '50')]) step(correctedEntry);
  chooseAccount(correctedEntry, 1);
  expect(await checkMoneyNow(correctedEntry, false)).toBe(false);
  for (const step of [type('card', ''), type('cash', '50')]) step(correctedEntry);
  expect(await checkMoneyNow(correctedEntry, false)).toBe(true);
  expect(correctedEntry.fromItemsMap.get('finpay_card')?.subTitleValue).toBe(account!.id);
  confirm.mockRestore();

  const paidInCash = await reload(await billOf([goods(100), tap('cash')]));
  paidInCash.correctPayments(new Map([['finpay_card', 100]]));
  chooseAccount(paidInCash, 1);
  expect(paidInCash.payment.movedAccounts).toEqual([]);
});

test.each([
  ['a sale', saleOrderProfile],
  ['a purchase', purchaseOrderProfile],
])('a deposit that is typed on %s order is added to the earlier one', async (_, profile) => {
  const order = await billOf([goods(100), type('cash', '50')], profile);
  const saved = await reload(order, BillState.valid, profile);
  type('cash', '20')(saved);
  expect([payments(saved), saved.moneyNow, saved.payment.unseenMoney]).toEqual([{ cash: 70 }, 20, undefined]);
});

test('a save of an order asks about what was typed, and not about what is to be paid by code', async () => {
  const order = await billOf([goods(100), type('cash', '20')], saleOrderProfile);
  order.enterPayment('aggregate_pay', sameValue('30'));
  const saved = await reload(order, BillState.valid, saleOrderProfile);
  const confirm = jest.spyOn(alertHelper, 'alertConfirm').mockImplementation((_, yes) => yes?.());
  type('cash', '10')(saved);
  expect(await checkMoneyNow(saved, false)).toBe(true);
  expect(confirm.mock.calls.map(([question]) => question)).toEqual([expect.stringMatching(/ ¥10 /)]);
  expect(payments(saved)).toEqual({ cash: 30, aggregate_pay: 30 });
  confirm.mockRestore();
});

test('a return is paid back in cash where the total is to be paid by code', async () => {
  const store = await session.open({ sales_cash_autosum: '2', sales_onlinePay_method: '1' });
  goods(-30)(store);
  expect(payments(store)).toEqual({ cash: -30 });
});
