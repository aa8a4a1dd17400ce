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
const addCustomer = (superid = '0') =>
  set.table(partners).add({ ...newPartner(set, PartnerKind.customer), superid }).id;
const charge = (input: BillInput & { shopId: string }) => book.post(saleKind, input, by);

test('a later collection counts as received, as paid on its bill, and in the account', () => {
  const { accountId } = cash('0');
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
  expect(paidOnBills(book)(sale)).toBe('100');
});

test('a bill takes from a top-up what it needs, and leaves the rest for the next bill', () => {
  const partnerId = addCustomer();
  const sell = (total: string, paid: string, offset: string, amount: string) =>
    charge({
      ...{ shopId: '1', partnerId, total, payments: [cash(paid)] },
      verifications: [{ billId: offset, partnerId, amount }],
    });
  const { id } = book.post(topUpKind, { shopId: '1', partnerId, total: '110', payments: [cash('100')] }, by);
  const first = sell('70', '10', id, '110');
  const second = sell('80', '0', first.id, '50');
  const third = sell('5', '0', second.id, '-30');
  const spentOn = (bill: Bill) => paidAmounts(book)(bill).storedValueCost;
  expect([first, second, third].map(spentOn)).toEqual(['60', '50', '0']);
});

test('a logistics company owes what it collected until it pays it over', () => {
  const extra = { logis_dwid: 'new' };
  charge({ shopId: '1', total: '30', payments: [payment(set, '1', 'finpay_agency', '30')], extra });
  // A deposit is not collected with the goods.
  book.post(saleOrderKind, { shopId: '1', payments: [payment(set, '1', 'finpay_agency', '7')], extra }, by);
  expect(agencyBalances(book)('new')).toBe('30');
  book.post(agencyReceiptKind, { shopId: '1', total: '20', payments: [cash('20')], extra }, by);
  expect(agencyBalances(book)('new')).toBe('10');
});

test("a parent's balance includes its child units, and can be that of one shop", () => {
  const parent = addCustomer();
  const child = addCustomer(parent);
  charge({ shopId: '1', partnerId: parent, total: '10' });
  charge({ shopId: '2', partnerId: child, total: '5' });
  expect([parent, child].map(familyBalances(set))).toEqual(['-15', '-5']);
  expect(familyBalances(set, { shopId: '1' })(parent)).toBe('-10');
});
