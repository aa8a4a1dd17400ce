import { container } from '@client/base/container/storeContainer';
import { saleBillOps } from '@client/contract/saleBills';
import { testLine } from '@/billing/lines/testLines';
import { settlementParamsOf } from '@/billing/save/settlementParams';
import { billSession, payments } from '@/billing/testBillSession';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { bookOf } from '../../../../local-server/book/bookOf';
import { collectionKind } from '../../../../local-server/book/kinds/collection';
import { CollectPaymentStore } from './CollectPaymentStore';

const session = billSession();

async function openStore(oweMoney: string, params: Record<string, string> = {}) {
  await session.open(params);
  const store = container.resolve(CollectPaymentStore);
  store.setRouteParams({ isFromBill: false, billId: '1', oweMoney });
  const item = (key: string) => store.payItems.find((one) => one.key === key)!;
  const press = (key: string) => store.onClickPayWayFormItem(item(key));
  return { store, item, press };
}

const sums = ({ shouldReceivableMoney, payTotal, finpayBalance, bottomBtnText }: CollectPaymentStore) => [
  ...[shouldReceivableMoney, payTotal, finpayBalance],
  bottomBtnText,
];

test('a charge lowers what is collected, and what is paid back', async () => {
  const debt = await openStore('-120.5');
  debt.press('finpay_cash');
  expect(sums(debt.store)).toEqual([120.5, 120.5, 0, 'Received: ¥120.5 / Settled']);
  expect(debt.store.setChargeMoney('0.5')).toBe(true);
  expect(sums(debt.store)).toEqual([120, 120, 0, 'Received: ¥120 / Settled']);
  expect(debt.store.getJsonParams()).toMatchObject({ payFavor: 0.5, cash: '120', finpay_cash: '120' });

  const surplus = await openStore('30');
  expect(surplus.store.setChargeMoney('5')).toBe(true);
  surplus.press('finpay_cash');
  expect(surplus.item('finpay_cash').value).toBe('25');
  expect(sums(surplus.store)).toEqual([-25, -25, 0, 'Refunded: ¥25 / Settled']);
  expect(surplus.store.getJsonParams()).toMatchObject({ payFavor: -5, cash: '-25' });
});

test.each([
  ['', 'Received: ¥0 / Still owed: ¥5,554'],
  ['3000', 'Received: ¥3,000 / Still owed: ¥2,554'],
  ['6000', 'Received: ¥6,000 / Credit: ¥446'],
])('a payment of "%s" for no bill says what the customer still owes', async (amount, text) => {
  const { store } = await openStore('');
  store.setRouteParams({ isFromBill: false, customer: { id: '2002', name: 'Aurora', balance: '-5554' } });
  store.setAmount('finpay_cash', amount);
  expect(store.bottomBtnText).toBe(text);
  store.setVertifyData({ finpay_verifysum: -54, finpay_verifybillids: '7' });
  expect([store.debtWithoutBill, store.shouldReceivableMoney]).toEqual([0, 54]);
});

test('a payment for no bill does not call a balance settled that the user may not see', async () => {
  const { store } = await openStore('');
  store.setRouteParams({ isFromBill: false, customer: { id: '2002', name: 'Aurora', balance: '-5554' } });
  jest.spyOn(BizParamsStore.prototype, 'hasCustomerBalance').mockReturnValue(false);
  expect(store.bottomBtnText).toBe('Received: ¥0');
});

test('a press on a pay way takes the whole debt of a payment for no bill, less what is typed elsewhere', async () => {
  const { store, press } = await openStore('');
  store.setRouteParams({ isFromBill: false, customer: { id: '2002', name: 'Aurora', balance: '-5554' } });
  press('finpay_cash');
  store.setAmount('finpay_card', '554');
  expect(store.getJsonParams()).toMatchObject({ cash: '5000', card: '554', finpay_balance: 5554 });
  expect(store.bottomBtnText).toBe('Received: ¥5,554 / Still owed: ¥0');
});

test('a payment in full follows the bills that are chosen after it, but a typed amount stays', async () => {
  const { store, press } = await openStore('');
  const choose = (due: number, ids: string) =>
    store.setVertifyData({ finpay_verifysum: -due, finpay_verifybillids: ids });
  store.setRouteParams({ isFromBill: false, customer: { id: '2002', name: 'Aurora', balance: '-12953' } });
  press('finpay_cash');
  choose(7308, '7,8');
  expect(store.bottomBtnText).toBe('Received: ¥7,308 / Settled');
  choose(1900, '7');
  expect(store.bottomBtnText).toBe('Received: ¥1,900 / Settled');
  choose(-500, '9');
  expect(store.bottomBtnText).toBe('Refunded: ¥500 / Settled');
  choose(0, '');
  expect(store.bottomBtnText).toBe('Received: ¥12,953 / Still owed: ¥0');
  store.setAmount('finpay_cash', '1500');
  choose(7308, '7,8');
  expect(store.bottomBtnText).toBe('Received: ¥1,500 / Bill debt: ¥5,808');
});

test('of the payment by another customer, only what was typed stays', async () => {
  const { store, press } = await openStore('');
  store.setRouteParams({ isFromBill: false, customer: { id: '2002', name: 'Aurora', balance: '-12953' } });
  press('finpay_cash');
  store.setAmount('finpay_card', '500');
  await store.setCustomer({ id: session.goods.addPartner(), name: 'Ben' });
  expect([store.getJsonParams()['cash'], store.getJsonParams()['card'], store.payTotal]).toEqual([
    undefined,
    '500',
    500,
  ]);
});

test('an amount to pay back means the same with and without its sign', async () => {
  const { store, item } = await openStore('30');
  store.setAmount('finpay_cash', '-30');
  expect([item('finpay_cash').value, sums(store)]).toEqual(['30', [-30, -30, 0, 'Refunded: ¥30 / Settled']]);
  expect(store.getJsonParams()).toMatchObject({ cash: '-30' });
});

test.each([
  ['collected', '-60', 60],
  ['paid back', '60', -60],
])('a typed amount and a charge lower what the pay way that paid all has %s', async (_, open, total) => {
  const { store, item, press } = await openStore(open);
  press('finpay_cash');
  store.setAmount('finpay_card', '20');
  expect([Number(item('finpay_cash').value), store.payTotal]).toEqual([40, total]);
  store.setChargeMoney('5');
  expect([Number(item('finpay_cash').value), store.finpayBalance]).toEqual([35, 0]);
});

test('a typed amount stays when a second one is typed, unless the page has written it again since', async () => {
  const { store, item, press } = await openStore('-60');
  const amounts = () => ['finpay_cash', 'finpay_card'].map((key) => Number(item(key).value));
  store.setAmount('finpay_cash', '60');
  store.setAmount('finpay_card', '60');
  expect(amounts()).toEqual([60, 60]);
  store.clearPayWaysMoney();
  press('finpay_cash');
  store.setAmount('finpay_card', '20');
  expect(amounts()).toEqual([40, 20]);
});

test.each(['abc', '70', '-1', '1,000', '0.005'])('refuses "%s" as a charge on a debt of 60', async (text) => {
  const { store } = await openStore('-60');
  store.setChargeMoney('5');
  expect(store.setChargeMoney(text)).toBe(false);
  expect(store.shouldReceivableMoney).toBe(55);
});

test('bills that turn a payment into a refund negate the sent amounts and reset the charge', async () => {
  const { store, item } = await openStore('-60', { sales_agency_mode: '2' });
  store.setChargeMoney('10');
  store.setAmount('finpay_cash', '20');
  // Without the charge 60 are due, so that a surplus of 55 does not turn the direction yet.
  store.setVertifyData({ finpay_verifysum: 55, finpay_verifybillids: '7' });
  expect([store.chargeMoney, item('finpay_cash').paramValue, store.isRefund]).toEqual([0, '20', false]);
  store.setVertifyData({ finpay_verifysum: 80, finpay_verifybillids: '7,8' });
  expect(item('finpay_cash')).toMatchObject({ value: '20', paramValue: '-20' });
  expect(sums(store)).toEqual([-20, -20, 0, 'Refunded: ¥20 / Settled']);
  expect(store.shouldReceivableText).toBe('Due on this bill ¥60 - Offset amount ¥80');
});

test('chosen bills are input that leaving the page would lose', async () => {
  const { store } = await openStore('-60');
  expect(store.hasChanges).toBe(false);
  // The list was confirmed without a bill.
  store.setVertifyData({ finpay_verifysum: 0, finpay_verifybillids: '' });
  expect(store.hasChanges).toBe(false);
  store.setVertifyData({ finpay_verifysum: 60, finpay_verifybillids: '7' });
  expect(store.hasChanges).toBe(true);
});

test('a press on a pay way moves the amount of the only other one in use to it, also that of the logistics company', async () => {
  const { store, item, press } = await openStore('-60', { sales_agency_mode: '2' });
  store.setAgencyPayData({ finpay_agency: '45', logis_dwid: 3, show_logis_dwid: 'Swift' });
  expect([store.payTotal, store.getJsonParams()]).toMatchObject([45, { agency: '45', logis_dwid: 3 }]);
  press('finpay_alipay');
  expect([item('finpay_alipay').value, Number(item('finpay_agency').value)]).toEqual([45, 0]);
  expect(store.getJsonParams()).not.toHaveProperty('agency');

  store.setAmount('finpay_cash', '5');
  press('finpay_card');
  expect([item('finpay_card').value, store.payTotal]).toEqual(['', 50]);
  store.setAmount('finpay_cash', '');
  press('finpay_alipay');
  expect(store.isEmpty).toBe(true);
});

test('money that a logistics company collects leaves a typed amount, and gives way to further ones', async () => {
  const { store, press } = await openStore('-60', { sales_agency_mode: '2' });
  press('finpay_card');
  store.setAmount('finpay_cash', '20');
  expect(store.amountToCollect).toBe(40);
  store.setAgencyPayData({ finpay_agency: '40', logis_dwid: 3 });
  expect(store.getJsonParams()).toMatchObject({ cash: '20', agency: '40' });
  store.setAmount('finpay_alipay', '30');
  expect(store.getJsonParams()).toMatchObject({ cash: '20', finpayAlipay: '30', agency: '10' });
  store.setVertifyData({ finpay_verifysum: 5, finpay_verifybillids: '7' });
  expect([store.getJsonParams()['agency'], store.finpayBalance]).toEqual(['5', 0]);
});

test('money that is paid back for a debt keeps its sign in each pay way, and after bills that make it a refund', async () => {
  const { store, item, press } = await openStore('-60');
  store.setAmount('finpay_cash', '-50');
  press('finpay_card');
  expect([String(item('finpay_card').value), store.payTotal]).toEqual(['-50', -50]);
  store.setVertifyData({ finpay_verifysum: 110, finpay_verifybillids: '7' });
  expect([String(item('finpay_card').value), store.payTotal]).toEqual(['50', -50]);
});

test('accounts are sent with their amounts, that of scan payments always', async () => {
  const { store, press } = await openStore('-60');
  press('finpay_card');
  const fields = store.getJsonParams();
  expect(Object.keys(fields).filter((key) => /account/i.test(key))).toEqual([
    'finpay_cardaccountid',
    'finpay_mobilePayAccountid',
  ]);
  expect(store.getJsonParams()['hashkey']).toBe(fields['hashkey']);
});

test('a collection resolves with the saved record, and is stored once if the response is lost', async () => {
  const { store } = await openStore('');
  store.setRouteParams({ isFromBill: false, customer: { id: session.goods.addPartner() } });
  const collected = () =>
    bookOf(session.set)
      .validBills(collectionKind)
      .filter(({ partnerId }) => partnerId === store.routeParam.customer?.id)
      .map(({ id }) => id);
  store.setAmount('finpay_cash', '50');
  session.service.loseAnswer(saleBillOps.save);
  expect(await store.saveCollect()).toBeUndefined();
  expect(collected()).toHaveLength(1);

  const saved = await store.saveCollect();
  expect(collected()).toEqual([expect.anything(), String(saved?.pk)]);
});

test('a page that opens before the accounts are known loads them for its pay items', async () => {
  const { store, item } = await openStore('-60');
  const account = item('finpay_card').subTitleValue;
  await container.resolve(UserStore).loadAccounts({});
  store.initPayItems();
  expect(item('finpay_card').subTitleValue).toBeUndefined();
  await store.requireAccounts();
  expect(item('finpay_card').subTitleValue).toBe(account);
});

test('on a bill form, the form keeps the amounts and takes the chosen bills', async () => {
  const form = await session.open();
  await form.setSkus([testLine({ num: 4, price: 20, realprice: 20, total: 80 })]);
  const store = container.resolve(CollectPaymentStore);
  store.setRouteParams({ ...settlementParamsOf(form), isFromBill: true, historyPayTotal: 30 });
  expect(store.shouldReceivableMoney).toBe(50);
  store.setAmount('finpay_cash', '20');
  expect(payments(form)).toEqual({ cash: 20 });
  store.setVertifyData({ finpay_verifysum: 10, finpay_verifybillids: '7' });
  expect([form.finpayVerifySum, store.shouldReceivableMoney]).toEqual([10, 40]);
});
