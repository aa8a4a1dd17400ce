/*
 * Checks the list of earlier bills on the store alone, without a screen, against bills posted to a
 * local session. `customerWith` opens the session, posts the bills and returns their ids with a
 * function that opens a list, so every test has to call it first.
 */
import { container } from '@client/base/container/storeContainer';
import { billPaymentOps } from '@client/contract/billPayments';
import { BillType } from '@/billing/BillType';
import { billSession } from '@/billing/testBillSession';
import { BillVertifyListStore } from './BillVertifyListStore';

const session = billSession();

/** A customer with one unpaid bill per amount, the oldest first. A negative amount is a return, so a surplus. */
async function customerWith(amounts: number[]) {
  await session.open();
  const { goods } = session;
  const dwid = goods.addPartner();
  // The sign goes into the quantity and the price stays positive: -50 becomes -1 piece at 50.
  const ids = amounts.map((amount) =>
    goods.post(dwid, '10001', [{ num: Math.sign(amount), price: Math.abs(amount) }]),
  );
  const openList = (defaultCheckedIds: string[] = []) => {
    const store = container.resolve(BillVertifyListStore);
    store.setRouteParam({ dwid, defaultCheckedIds });
    return store;
  };
  return { ids, openList };
}

/**
 * Sees only the rows that are loaded, whereas the store's totals also count checked bills without
 * a row.
 */
const checkedKeys = (store: BillVertifyListStore) =>
  store.rows.filter(({ checked }) => checked).map(({ key }) => key);

// The sums are decimal: 0.1 and 0.2 give -0.3, where floating point would be slightly off. With
// the surplus, 50 - 0.3 = 49.7; unchecking the first bill leaves 50 - 0.2 = 49.8.
test('debts count as a repayment and a surplus as a deduction, also while a filter hides them', async () => {
  const { ids, openList } = await customerWith([0.1, 0.2, -50]);
  const [first = '', second = '', surplus = ''] = ids;
  const store = openList();
  await store.load(true);
  store.checkItemForKey(first);
  store.checkItemForKey(second);
  expect(store.totalSum).toBe(-0.3);

  store.filterStore.updateFilterRow('balancetype', {
    data: [{ title: '', paramValue: '1', isSelected: true }],
  });
  await store.load(true);
  expect(store.rows.map(({ key }) => key)).toEqual([surplus]);
  store.checkItemForKey(surplus);
  expect(await store.getVertifyData()).toEqual({
    finpay_verifysum: 49.7,
    finpay_verifybillids: ids.join(','),
  });

  // The rows were replaced twice by now, so the check marks must come from the store's own map.
  // The second check of the first bill removes it.
  store.filterStore.onRestFilterDataToInit();
  await store.load(true);
  store.checkItemForKey(first);
  expect([checkedKeys(store), store.totalSum]).toEqual([[surplus, second], 49.8]);
});

test('a bill checked before counts although its page is not loaded, and one that is no longer open does not', async () => {
  const { ids, openList } = await customerWith([10, 20, 30]);
  const [first = '', , last = ''] = ids;
  const store = openList([first, last, '999999']);
  // One row per page, so only the newest bill, 30, gets its amount from the list. The others need
  // the lookup in `getVertifyData`.
  store.pageSize = 1;
  await store.load(true);
  expect(checkedKeys(store)).toEqual([last]);

  // The failure hits one request. The first call must reject instead of returning a sum that lacks
  // the 10, and the next one succeeds with -(10 + 30) and drops the unknown id.
  session.service.fail(billPaymentOps.verifiableBills, { code: -1, msg: 'Try later' });
  await expect(store.getVertifyData()).rejects.toThrow('Try later');
  expect(await store.getVertifyData()).toEqual({
    finpay_verifysum: -40,
    finpay_verifybillids: `${first},${last}`,
  });
});

// The same right is withheld in both checks; only the bill type changes which right counts.
test('the receipt of a purchase order hides amounts without the right to purchase prices', async () => {
  const { openList } = await customerWith([10]);
  const store = openList();
  store.bizParamsStore.updateSensitiveField('purprice', '0');
  expect(store.shownAmount(10)).toBe('¥10');
  store.setRouteParam({ dwid: '9001', defaultCheckedIds: [], billType: BillType.PurchaseByOrder });
  expect(store.shownAmount(10)).toBe('***');
});
