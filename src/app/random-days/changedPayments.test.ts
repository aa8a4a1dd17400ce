import { container } from '@client/base/container/storeContainer';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { samplePayCodes } from '../../../local-server/areas/sales/codePayments';
import { PaidBill, paidBillSession } from './testPaidBill';
import type { Amounts } from './testPayment';

paidBillSession();

const STYLES = ['10001', '10002', '10003'];

type Step = (bill: PaidBill) => unknown;

/** Adds a piece for each price. */
const add =
  (...prices: number[]): Step =>
  async (bill) => {
    for (const price of prices) {
      const free = STYLES.find((styleId) => !bill.styleIds.includes(styleId))!;
      await bill.add(free, price * 100);
    }
  };
const remove =
  (index: number): Step =>
  (bill) =>
    bill.remove(bill.styleIds[index]!);
const type =
  (way: string, text: string): Step =>
  (bill) =>
    bill.type(way, text);
const offset =
  (amount: number): Step =>
  (bill) =>
    bill.offset(amount * 100, ['1']);
const save: Step = (bill) => bill.save();

async function billOf(steps: readonly Step[]) {
  const bill = new PaidBill('sale');
  await bill.choosePartner();
  for (const step of steps) await step(bill);
  return bill;
}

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
  await api.saveSalesBillForm({ jsonparam: { ...stored, action: 'edit', aggregate_pay: 100 } });
  await api.saveAggregatePay({ pk, bizType: 1100, authCode: samplePayCodes.paidAtOnce });
  await bill.reopen();
  await add(50)(bill);
  expect(bill.paid).toEqual({ aggregate_pay: 10000 });
  await bill.save();
});
