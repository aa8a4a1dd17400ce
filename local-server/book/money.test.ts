/*
 * Checks how payments, top-ups and balances follow from bills posted to one book, which the tests
 * share. Each test posts its own sales, collections or receipts and then reads the derived
 * figures. Figures that other bills can change are compared with their value before the test; the
 * others are read for a new customer or for a company id that no other test uses.
 */
import { PartnerKind } from '@client/contract/values';
import { AccountSet } from '../core/AccountSet';
import { minus } from '../core/numbers';
import { sumRows } from '../core/sums';
import { accountSets } from '../seed/accounts';
import { newPartner, partners } from '../seed/partners';
import type { Bill, BillInput } from './Bill';
import { bookOf } from './bookOf';
import { familyBalances } from './familyBalances';
import { agencyReceiptKind } from './kinds/agencyReceipt';
import { collectionKind } from './kinds/collection';
import { saleKind } from './kinds/sale';
import { saleOrderKind } from './kinds/saleOrder';
import { topUpKind } from './kinds/topUp';
import { accountBalances, agencyBalances, paidOnBills, paymentsReceived } from './money';
import { paidAmounts } from './paidAmounts';
import { payment } from './payments';

const set = new AccountSet(accountSets.find(({ epid }) => epid === '7007')!);
const book = bookOf(set);
const by = { operatorId: '101' };
const cash = (amount: string) => payment(set, '1', 'finpay_cash', amount);
/**
 * A new customer has no earlier bills, so tests can expect exact figures. Passing the id of
 * another customer as `superid` makes a child unit of it.
 */
const addCustomer = (superid = '0') =>
  set.table(partners).add({ ...newPartner(set, PartnerKind.customer), superid }).id;
const charge = (input: BillInput & { shopId: string }) => book.post(saleKind, input, by);

test('a later collection counts as received, as paid on its bill, and in the account', () => {
  // This payment is never posted. It only tells which account takes the cash of shop 1.
  const { accountId } = cash('0');
  // A function, because both figures have to be read again after the bills are posted.
  const figures = () => [sumRows(paymentsReceived(book), 'amount'), accountBalances(book)(accountId)];
  const before = figures();
  const partnerId = addCustomer();
  const sale = charge({ shopId: '1', partnerId, total: '100', payments: [cash('40')] });
  book.post(
    collectionKind,
    { shopId: '1', partnerId, sourceId: sale.id, total: '0', payments: [cash('60')] },
    by,
  );
  expect(figures().map((figure, index) => minus(figure, before[index]!))).toEqual(['100', '100']);
  // 40 came with the sale and 60 by the collection that names it as its source.
  expect(paidOnBills(book)(sale)).toBe('100');
});

describe('a bill takes from a top-up what it needs, and leaves the rest for the next bill', () => {
  const begin = () => {
    const partnerId = addCustomer();
    const bill = { shopId: '1', partnerId };
    // The amount is what the verified bill still has in the customer's favour; a negative one is a
    // debt that the new bill takes over.
    const offset = (billId: string, amount: string) => ({
      verifications: [{ billId, partnerId, amount }],
    });
    // The customer pays 100 and gets 110 to spend, so the tests expect up to 110 to be used, not
    // 100.
    const topUp = () => book.post(topUpKind, { ...bill, total: '110', payments: [cash('100')] }, by).id;
    return { bill, offset, topUp };
  };
  const spentOn = (...bills: Bill[]) => bills.map((bill) => paidAmounts(book)(bill).storedValueCost);

  test('in the order of the bills', () => {
    const { bill, offset, topUp } = begin();
    // Cash covers 10 of the 70, so 60 comes from the top-up and 50 of it is left.
    const first = charge({ ...bill, total: '70', payments: [cash('10')], ...offset(topUp(), '110') });
    // The remaining 50 is used up and 30 of the 80 stays owed, which the third bill takes over
    // without any top-up to spend.
    const second = charge({ ...bill, total: '80', ...offset(first.id, '50') });
    const third = charge({ ...bill, total: '5', ...offset(second.id, '-30') });
    expect(spentOn(first, second, third)).toEqual(['60', '50', '0']);
  });

  test('where the next bill was held before', () => {
    const { bill, offset, topUp } = begin();
    // Held first but made valid last, so it must draw on what `first` has left: 110 less 70 is 40,
    // of which it needs 30.
    const held = charge({ ...bill, total: '30', isPending: true });
    const first = charge({ ...bill, total: '70', ...offset(topUp(), '110') });
    book.edit(held.id, { isPending: false, ...offset(first.id, '40') }, by);
    expect(spentOn(first, held)).toEqual(['70', '30']);
  });

  test('where it pays a bill later, and a part of the rest is paid back', () => {
    const { bill, offset, topUp } = begin();
    const sale = charge({ ...bill, total: '100' });
    const settle = (input: BillInput) =>
      book.post(collectionKind, { ...bill, sourceId: sale.id, total: '0', ...input }, by);
    settle({ payments: [cash('30')] });
    // After 30 in cash the sale has 70 open. The top-up pays that, and the 70 counts on this
    // collection, not on the sale.
    const later = settle(offset(topUp(), '110'));
    settle({ payments: [cash('-10')] });
    // Of the 40 left over, 10 was paid back in cash, so 30 remains for this bill.
    const next = charge({ ...bill, total: '50', ...offset(sale.id, '30') });
    expect(spentOn(sale, later, next)).toEqual(['0', '70', '30']);
  });
});

test('a logistics company owes what it collected until it pays it over', () => {
  const extra = { logis_dwid: 'new' };
  charge({ shopId: '1', total: '30', payments: [payment(set, '1', 'finpay_agency', '30')], extra });
  // A deposit is not collected with the goods.
  book.post(saleOrderKind, { shopId: '1', payments: [payment(set, '1', 'finpay_agency', '7')], extra }, by);
  // Only the 30 of the sale counts; the 7 on the order would make it 37.
  expect(agencyBalances(book)('new')).toBe('30');
  book.post(agencyReceiptKind, { shopId: '1', total: '20', payments: [cash('20')], extra }, by);
  expect(agencyBalances(book)('new')).toBe('10');
});

test("a parent's balance includes its child units, and can be that of one shop", () => {
  const parent = addCustomer();
  const child = addCustomer(parent);
  charge({ shopId: '1', partnerId: parent, total: '10' });
  charge({ shopId: '2', partnerId: child, total: '5' });
  // A balance is negative when the customer owes: 10 of its own and 5 of the child make -15. In
  // shop 1 only the parent has bought, so -10 is left there.
  expect([parent, child].map(familyBalances(set))).toEqual(['-15', '-5']);
  expect(familyBalances(set, { shopId: '1' })(parent)).toBe('-10');
});
