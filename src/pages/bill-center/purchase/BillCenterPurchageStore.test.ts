/*
 * Tests the purchase section at store level, without rendering, against a local server that both
 * tests share. The first test follows checked bills through the copy into a sales bill, the second
 * looks for amounts that leak to a user without the price right.
 */
import { container } from '@client/base/container/storeContainer';
import { purchaseBillOps } from '@client/contract/purchaseBills';
import { testLine } from '@/billing/lines/testLines';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { TestService } from '../../../../local-server/testing';
import { testRequester } from '../../../../local-server/testRequester';
import { BillCenterPurchageByBillsStore } from './BillCenterPurchageByBillsStore';
import { BillCenterPurchageStore } from './BillCenterPurchageStore';
import { purchaseCenterKind } from './purchaseCenterKind';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

/**
 * Saves a purchase with one line per quantity and resolves with its id. `buy(2.5, 4)` gives 2.5 of
 * SKU 10001_1_1 and 4 of 10001_1_2, so two purchases overlap from their first SKU on. The provider
 * is borrowed from the first bill listed, so the server must already hold one.
 */
async function buy(...quantities: number[]): Promise<string> {
  const send = testRequester(service);
  const { dataList = [] } = await send(purchaseBillOps.list, {});
  const details = quantities.map((num, index) => testLine({ sku: `10001_1_${index + 1}`, num }));
  return (
    await send(purchaseBillOps.save, { jsonparam: { action: 'add', dwid: dataList[0]!.dwid, details } })
  ).pk;
}

async function openList() {
  const list = container.resolve(BillCenterPurchageByBillsStore);
  await list.load(true);
  return list;
}

test('the checked bills that are valid are copied into one line per SKU, with the exact quantities', async () => {
  // The server outlives each test, so bills from an earlier one are cleared first.
  service.reset();
  await startLoadedTestSession(service);
  const first = await buy(2.5, 4);
  const second = await buy(1);
  const voided = await buy(9);
  await testRequester(service)(purchaseBillOps.disable, { pk: voided });
  const kind = new BillCenterPurchageStore(purchaseCenterKind.tabs);
  const list = await openList();
  kind.addList('byBill', list);
  // Nothing is checked yet, and that gives undefined, not an empty copy.
  expect(await kind.copyToSaleOrder()).toBeUndefined();

  const rowOf = (id: string) => list.rows.find(({ key }) => key === id)!;
  // The later purchase is checked first, yet the result below is expected in the order of the
  // sizes.
  list.checkRow(rowOf(second), true);
  list.checkRow(rowOf(first), true);
  list.checkRow(rowOf(voided), true);
  const copy = await kind.copyToSaleOrder();
  expect(copy).toMatchObject({ isFromCopy: true, isCopyFormPurchage: true });
  // Size 1 is 2.5 + 1 = 3.5 and size 2 comes from the first purchase alone. Had the voided bill
  // counted, size 1 would be 12.5.
  expect(copy?.skus?.map(({ mat_propdres_sizeid, num }) => [mat_propdres_sizeid, Number(num)])).toEqual([
    ['1', 3.5],
    ['2', 4],
  ]);
});

test('a user without the price right sees no amount, neither in rows and sums nor in the lines', async () => {
  service.reset();
  await startLoadedTestSession(service, { mobile: '13800000017' });
  const list = await openList();
  // Expanding fills in the bill's lines, so the check below covers them too.
  const row = await list.onExpandItemClick(list.rows[0]!);
  const shown = JSON.stringify([row.contentItems, row.tableData, row.expandContentItems, list.bottomItems]);
  expect(shown).toContain('***');
  // NaN is ruled out as well, since calculating with a masked text would produce it.
  expect(shown).not.toMatch(/¥\d|NaN/);
});
