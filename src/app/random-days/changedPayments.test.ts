/*
 * Checks how the payment of a bill follows later changes to its goods, freight, offsets and typed
 * amounts. Each case is a list of steps, small functions on a `PaidBill`, which `billOf` awaits in
 * order on a new bill, so that a step works on what the one before has left. The tests then
 * compare `paid`, or ask whether the bill still wants an answer about money. Steps take whole
 * units of money and the expected amounts are in cents, so `add(50)` goes with 5000; only
 * `correct` takes cents.
 */
import { container } from '@client/base/container/storeContainer';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { samplePayCodes } from '../../../local-server/areas/sales/codePayments';
import { sum } from './testLedger';
import { PaidBill, paidBillSession } from './testPaidBill';
import type { Amounts } from './testPayment';

paidBillSession();

/**
 * `add` and `bringBack` give each piece a style of its own, so a bill in these tests can hold
 * three pieces at a time.
 */
const STYLES = ['10001', '10002', '10003'];

type Step = (bill: PaidBill) => unknown;

/**
 * Each piece is awaited before the next free style is looked up, because the search reads the
 * styles already on the bill. On an empty bill `add(60, 40)` gives 10001 at 6000 cents and 10002
 * at 4000.
 */
const addEach =
  (prices: readonly number[], num: number): Step =>
  async (bill) => {
    for (const price of prices) {
      const free = STYLES.find((styleId) => !bill.styleIds.includes(styleId))!;
      await bill.add(free, price * 100, num);
    }
  };
/** Adds a piece for each price. */
const add = (...prices: number[]) => addEach(prices, 1);
/** Adds a returned piece for each price. */
const bringBack = (...prices: number[]) => addEach(prices, -1);
/**
 * The index counts from 0 in the goods as they are when the step runs: after `add(60, 40)`,
 * `remove(1)` takes off the piece for 40.
 */
const remove =
  (index: number): Step =>
  (bill) =>
    bill.remove(bill.styleIds[index]!);
const type =
  (way: string, text: string): Step =>
  (bill) =>
    bill.type(way, text);
const charge =
  (freight: number): Step =>
  (bill) =>
    bill.charge(freight * 100);
const tap =
  (way: string): Step =>
  (bill) =>
    bill.tap(way);
const leaveUnpaid: Step = (bill) => bill.leaveUnpaid();
/** Offsets an earlier bill. Above 0 that is a return that was not paid back, else a sale that was not paid. */
const offset =
  (amount: number): Step =>
  async (bill) => {
    // The earlier bill has to be saved first, since the offset refers to its `pk`. `offset(20)`
    // saves a return of 20 that is still owed to the customer, and `offset(-300)` an unpaid sale
    // of 300.
    const earlier = await billOf([amount > 0 ? bringBack(amount) : add(-amount), leaveUnpaid, save]);
    bill.offset(amount * 100, [earlier.pk]);
  };
const save: Step = (bill) => bill.save();
/**
 * Takes cents, as it passes the amounts on without multiplying them.
 */
const correct =
  (received: Amounts): Step =>
  (bill) =>
    bill.correct(received);
/** Answers the question before the save: the money has changed hands, or what was typed is paid in advance. */
const answer =
  (yes: boolean): Step =>
  (bill) =>
    bill.answer({ isPaid: yes, isInAdvance: yes });

/**
 * The partner is chosen before the first step, so that steps such as `offset` find one on the
 * bill. A walk-in bill goes without.
 */
async function billOf(steps: readonly Step[], { isWalkIn = false } = {}) {
  const bill = new PaidBill('sale');
  if (!isWalkIn) await bill.choosePartner();
  for (const step of steps) await step(bill);
  return bill;
}

/**
 * The typed 100 is exactly the total of 60 and 40, which is why the payment follows later changes.
 * In the last case below, 70 is typed for goods of 50, and it stays 70 even when the total grows
 * to 200.
 */
const cardTakesAll = [add(60, 40), type('card', '100')];

test.each<[string, Step[], Amounts]>([
  ['pays for another piece', [...cardTakesAll, add(50)], { card: 15000 }],
  ['no longer pays for a removed piece', [...cardTakesAll, remove(1)], { card: 6000 }],
  ['is lowered by a deduction', [...cardTakesAll, offset(20)], { card: 8000 }],
  ['stays if it was too much', [add(50), type('card', '70'), add(50, 100)], { card: 7000 }],
])('a typed payment %s', async (_, steps, expected) => {
  const bill = await billOf(steps);
  expect(bill.paid).toEqual(expected);
  await bill.discard();
});

// What is typed or tapped after a save comes on top of what was received before. A bill that is
// saved without a typed payment is paid in cash, so `add(50), save` starts at 5000. With freight
// of 8, a tap on card puts 800 there, and 3 typed in cash leaves 500 of it: cash 5300, card 500.
// In the refund by one pay way, 50 in cash less 60 gives -1000, and the card keeps its 5000.
test.each<[string, Step[], Amounts]>([
  [
    'a refund that is typed on a bill paid in part',
    [add(90, 90), type('cash', '100'), save, remove(1), type('cash', '-10')],
    { cash: 9000 },
  ],
  ['a payment in advance', [add(50), save, type('card', '50'), answer(true)], { cash: 5000, card: 5000 }],
  [
    'a typed amount as the correction of the earlier one',
    [add(50), save, type('card', '50'), answer(false)],
    { card: 5000 },
  ],
  [
    'a refund by one pay way in place of two',
    [add(40, 60), type('card', '50'), save, remove(1), type('cash', '-60')],
    { cash: -1000, card: 5000 },
  ],
  [
    'a new payment in cash, which then is changed to card',
    [add(400), save, add(200), type('cash', '200'), tap('card')],
    { cash: 40000, card: 20000 },
  ],
  [
    'a new payment by two pay ways',
    [add(50), save, charge(8), tap('card'), type('cash', '3')],
    { cash: 5300, card: 500 },
  ],
  [
    'what the customer pays for a piece that he has returned, but keeps after all',
    [bringBack(85, 85), type('cash', '-170'), save, remove(1), type('cash', '85')],
    { cash: -8500 },
  ],
  [
    'a correction, and further money',
    [add(50), save, correct({ cash: 3000, card: 2000 }), add(40), tap('card')],
    { cash: 3000, card: 6000 },
  ],
  [
    'a new payment, which stays when the earlier one is corrected',
    [add(50), save, charge(8), type('cash', '8'), correct({ cash: 4000 })],
    { cash: 4800 },
  ],
])('a paid bill takes %s', async (_, steps, expected) => {
  const bill = await billOf(steps);
  expect(bill.paid).toEqual(expected);
  await bill.discard();
});

test('goods that are changed by a user who sees no amounts change no payment', async () => {
  const bill = await billOf([add(95, 95, 95), save]);
  // The amounts are hidden just for the removal and its save. Two pieces cost 190, yet the payment
  // stays at the 285 of three.
  const isShown = jest.spyOn(container.resolve(BizParamsStore), 'isShowMoney').mockReturnValue(false);
  await remove(2)(bill);
  await save(bill);
  isShown.mockRestore();
  expect(bill.paid).toEqual({ cash: 28500 });
});

// Goods of 9 less a credit of 40 leave 31 to pay out. Another piece for 20 lowers that to 11, so
// 20 of the money is open again and the bill asks.
test('a tap pays out what an old credit leaves over, and the saved bill asks for nothing', async () => {
  const bill = await billOf([add(9), offset(40), tap('cash')]);
  expect(bill.paid).toEqual({ cash: -3100 });
  await bill.save();
  expect([bill.fields, bill.asksAboutMoney]).toEqual([{}, false]);
  await add(20)(bill);
  expect(bill.asksAboutMoney).toBe(true);
  await bill.discard();
});

// Of the 31 to pay out, 10 go in cash before the save, and the tap on card takes the other 21.
test('what an old credit leaves over can be paid out in parts', async () => {
  const bill = await billOf([add(9), offset(40), type('cash', '-10'), save, tap('card')]);
  expect(bill.paid).toEqual({ cash: -1000, card: -2100 });
  await bill.save();
  expect([bill.fields, bill.asksAboutMoney, bill.asksAboutAdvance]).toEqual([{}, false, false]);
  await bill.discard();
});

const paidCash = [add(90), save];

// A saved payment is money that has changed hands, so a lower total doesn't reduce it. With the
// old credit, 90 + 295 - 300 leaves 85, paid in cash; without the piece for 295 the credit covers
// everything, and the 8500 still stay. Money paid back stands by itself too: 60 returned by card
// remain -6000 while the next 100 go to cash.
test.each<[string, Step[], Amounts]>([
  ['stays when all goods come back', [...paidCash, bringBack(90)], { cash: 9000 }],
  ['stays when more comes back than was bought', [...paidCash, bringBack(60, 275)], { cash: 9000 }],
  [
    'stays when an old credit covers what is left of the bill',
    [add(90, 295), offset(300), save, remove(1)],
    { cash: 8500 },
  ],
  [
    'stays when a wrong return was saved and is deleted again',
    [...paidCash, bringBack(275), save, remove(1)],
    { cash: 9000 },
  ],
  [
    'of a return stays when less comes back than was offset',
    [bringBack(90, 295), offset(-300), type('cash', '-85'), save, remove(1)],
    { cash: -8500 },
  ],
  ['stays when added goods are left unpaid', [...paidCash, add(295), leaveUnpaid], { cash: 9000 }],
  [
    'stays in its pay way when added goods are paid in another one',
    [...paidCash, add(295), tap('card')],
    { cash: 9000, card: 29500 },
  ],
  [
    'stays in the pay way to which it was corrected',
    [...paidCash, correct({ card: 9000 }), add(295), leaveUnpaid],
    { card: 9000 },
  ],
  [
    'stays if a pay way is tapped or "Leave unpaid" is pressed',
    [...paidCash, tap('card'), leaveUnpaid],
    { cash: 9000 },
  ],
  [
    'stays in each pay way when money was paid back in one of them',
    [...paidCash, bringBack(60), tap('card'), save, add(100)],
    { cash: 19000, card: -6000 },
  ],
  [
    'stays beside a further part payment when the added goods are removed',
    [...paidCash, add(295), leaveUnpaid, type('card', '200'), remove(1)],
    { cash: 9000, card: 20000 },
  ],
])('what a saved bill has received %s', async (_, steps, expected) => {
  const bill = await billOf(steps);
  expect(bill.paid).toEqual(expected);
  await bill.discard();
});

// These steps follow a bill of 90 that was paid in cash and saved. A correction to 40 leaves 50
// open without a question, but goods that change after an answer bring the question back.
test.each<[string, Step[], boolean]>([
  ['of goods that are added to a saved bill', [add(295)], true],
  ['of added goods, until a pay way is tapped', [add(295), tap('card')], false],
  ['of added goods after a correction of the earlier payment', [correct({ card: 4000 }), add(295)], true],
  ['that a correction leaves open', [correct({ card: 4000 })], false],
  [
    'of returned goods after that of added ones was entered',
    [add(295), tap('card'), remove(1), bringBack(50)],
    true,
  ],
])('nobody has entered the money %s', async (_, steps, expected) => {
  const bill = await billOf([...paidCash, ...steps]);
  expect(bill.asksAboutMoney).toBe(expected);
  await bill.discard();
});

// Choosing the partner again drops the offset of 20, so the payment rises from 80 to 100. The bill
// is reopened to read what was stored, not what the form still holds.
test('an offset that is dropped from a saved bill with its partner stays off', async () => {
  const bill = await billOf([add(100), offset(20), save]);
  await bill.choosePartner();
  await bill.save();
  await bill.reopen();
  expect([bill.offsetSum, bill.paid]).toEqual([0, { cash: 10000 }]);
  await bill.discard();
});

// The card has received 60, less than the 80 to pay back. The tap takes all 80 from it, 60 - 80 =
// -20, and leaves the cash alone.
test('a tap pays back in one pay way what would come from two', async () => {
  const inTwoWays = [add(100), type('cash', '40'), type('card', '60'), save];
  const bill = await billOf([...inTwoWays, bringBack(80), tap('card')]);
  expect(bill.paid).toEqual({ cash: 4000, card: -2000 });
  await bill.discard();
});

// Removing the piece for 398 leaves 125. How the two pay ways share it is left open: their sum
// must fit and both must stay above 0. A return of 175 then makes the sum 125 - 175 = -50.
test('a walk-in who has paid in two ways is paid back what his goods cost', async () => {
  const paidInTwoWays = [add(125, 398), type('cash', '223'), type('card', '300'), save];
  const bill = await billOf([...paidInTwoWays, remove(1)], { isWalkIn: true });
  const amounts = Object.values(bill.paid);
  expect([sum(amounts), Math.min(...amounts) > 0]).toEqual([12500, true]);
  await bringBack(175)(bill);
  expect(sum(Object.values(bill.paid))).toBe(-5000);
  await bill.discard();
});

// Either pay way may take the further 50, so both results pass.
test('a piece that is added to a saved bill is paid in one of the ways in use', async () => {
  const bill = await billOf([add(100), type('remit', '80'), type('card', '20'), save, add(50)]);
  expect([
    { remit: 8000, card: 7000 },
    { remit: 13000, card: 2000 },
  ]).toContainEqual(bill.paid);
});

test('a sale that was paid by code can be changed, and keeps the payment', async () => {
  const api = container.resolve(SaleFlowApi);
  const bill = await billOf([add(100)]);
  bill.leaveUnpaid();
  await bill.save();
  const { pk } = bill;
  const stored = await api.fetchSalesBillFormSilently({ jsonparam: { pk } });
  // The bill is stored again with its 100 under `aggregate_pay` before the code is charged.
  // Reopening then loads that payment, and the added piece goes to cash beside it.
  await api.saveSalesBillForm({ jsonparam: { ...stored, action: 'edit', aggregate_pay: 100 } });
  await api.saveAggregatePay({ pk, bizType: 1100, authCode: samplePayCodes.paidAtOnce });
  await bill.reopen();
  await add(50)(bill);
  expect(bill.paid).toEqual({ aggregate_pay: 10000, cash: 5000 });
  await bill.save();
});
