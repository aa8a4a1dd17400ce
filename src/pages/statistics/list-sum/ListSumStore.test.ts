/*
 * Checks, with the list of sums by seller, what stays on screen when a reload fails. Old figures
 * may remain for the same shop, but must not be shown under another one.
 */
import { container } from '@client/base/container/storeContainer';
import { saleSumOps } from '@client/contract/saleSums';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { TestService } from '../../../../local-server/testing';
import { SellerListSumStore } from '../data-tab/SellerListSumStore';

let service: TestService;

beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

test('a failed reload keeps the rows and totals, but not those of another shop', async () => {
  await startLoadedTestSession(service);
  const store = container.resolve(SellerListSumStore);
  await store.refresh();
  const shown = [store.tableRows, store.headerFigures];
  expect(store.tableRows.length).toBeGreaterThan(0);

  // Two failures are prepared: one for the reload and one for the other shop. The third refresh
  // succeeds again.
  service.fail(saleSumOps.byStaff, { code: -1, msg: 'Closed' }, 2);
  await store.refresh();
  // While old rows are still shown, the failure is not reported as `hasFailed`.
  expect([store.tableRows, store.headerFigures, store.hasFailed]).toEqual([...shown, false]);

  store.setShop({ value: '2' });
  await store.refresh();
  expect([store.tableRows, store.headerFigures[0]?.value, store.hasFailed]).toEqual([[], '-', true]);
  await store.refresh();
  expect(store.hasFailed).toBe(false);
  // The retry asks for the new shop from its first page.
  expect(service.callsOf(saleSumOps.byStaff).at(-1)?.params).toMatchObject({ shopid: '2', curpageno: '1' });
});
