import { container } from '@client/base/container/storeContainer';
import { customerOps } from '@client/contract/customers';
import { permissionMap } from '@client/contract/permissions';
import { BillType } from '@/billing/BillType';
import type { BillPartner } from '@/billing/billRecord';
import { billSession } from '@/billing/testBillSession';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { BillSettlementStore } from './BillSettlementStore';

const session = billSession();

async function openWithDebt() {
  await session.open();
  const customer: BillPartner = { id: session.goods.addPartner() };
  const billId = session.goods.post(String(customer.id), '10001', [{ num: 1, price: 30 }]);
  return { customer, billId, store: container.resolve(BillSettlementStore) };
}

const withhold = ({ id }: { id: string }) =>
  jest.spyOn(container.resolve(PermissionSvc), 'hasPermission').mockImplementation((right) => right !== id);

test("a missing balance is loaded once, into the form's own record", async () => {
  const { store, customer } = await openWithDebt();
  const requests = () => session.service.callsOf(customerOps.balanceAndScore).length;
  const before = requests();
  await store.setCustomer(customer);
  await store.setCustomer(customer);
  expect([customer.balance, store.customer.balance, requests() - before]).toEqual(['-30', '-30', 1]);
});

test('verification is offered for other open bills, to a user with its right', async () => {
  const { store, customer, billId } = await openWithDebt();
  await store.checkCustomerHasVertifyBill(customer, billId);
  expect(store.canVerify).toBe(false);
  await store.checkCustomerHasVertifyBill(customer);
  expect(store.canVerify).toBe(true);
  withhold(permissionMap.sale.verify);
  expect(store.canVerify).toBe(false);
});

test("a provider's balance needs its own right", async () => {
  const { store } = await openWithDebt();
  const shownFor = () =>
    [BillType.Sale, BillType.PurchaseBatch, BillType.check].map((billType) => {
      store.billType = billType;
      return store.hasBalancePermission();
    });
  expect(shownFor()).toEqual([true, true, false]);
  withhold(permissionMap.basicMessage.provider.credit);
  expect(shownFor()).toEqual([true, false, false]);
});

test.each([
  [100, -30.1, 130.1],
  [100, 30.1, 69.9],
  [100, 150, 0],
  [-40, -30, -10],
])('a total of %d with a verified sum of %d leaves %d due', async (total, finpay_verifysum, due) => {
  await session.open();
  const store = container.resolve(BillSettlementStore);
  store.setBottomSumItems([[], [{ title: '', value: total }]]);
  store.setVertifyData({ finpay_verifysum });
  expect(store.amountDue).toBe(due);
});
