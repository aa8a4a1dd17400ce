/*
 * Runs `ProviderStore` against a local test service, covering tabs, rights, disabling and the
 * reload of one provider. The service starts once for all tests, and `newStore` resets it and
 * builds a fresh store, so changes made by one test do not reach the next. Each test then loads
 * the list before it looks at rows or totals.
 */
import { container } from '@client/base/container/storeContainer';
import { providerOps } from '@client/contract/providers';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { startTestSession } from '@/core/session/testSession';
import { partners } from '../../../../local-server/seed/partners';
import { TestService } from '../../../../local-server/testing';
import { ProviderStore } from './ProviderStore';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

/**
 * The order matters: the rights must be in place before the store is resolved, because its
 * constructor reads them to set the add button and `disabled`.
 */
function newStore(powerids = '36011,36012,36013,46013-1'): ProviderStore {
  service.reset();
  startTestSession(service);
  container.resolve(PermissionSvc).onGetPermissionData({ powerids });
  return container.resolve(ProviderStore);
}

test.each([
  [1, -1, 'Debt'],
  [2, 1, 'Balance'],
])('tab %i lists only balances of the sign %i', async (index, sign, title) => {
  const store = newStore();
  store.handleIndexChange(index);
  const providers = await store.load(true);
  // Reducing the balances to their distinct signs checks two things at once: a wrong sign adds a
  // second entry, and an empty list gives [] instead of [sign].
  expect([...new Set(providers.map(({ balance }) => Math.sign(Number(balance))))]).toEqual([sign]);
  expect(store.bottomItems).toEqual([
    { title, titleValue: expect.stringMatching(/^¥\d/) },
    { title: 'Suppliers', titleValue: String(providers.length) },
  ]);
});

test('a disabled supplier to whom money is owed is among the debts', async () => {
  const store = newStore();
  store.handleIndexChange(1);
  const [supplier] = await store.load(true);
  // Disables a supplier the debt tab has just listed, then reloads both tabs. The tab of all
  // suppliers leaves it out because its status filter is preset to enabled.
  service.state.accountSet('7001').table(partners).change(supplier!.id, { delflag: '1' });
  const ids = async () => (await store.load(true)).map(({ id }) => id);
  expect(await ids()).toContain(supplier!.id);
  store.handleIndexChange(0);
  expect(await ids()).not.toContain(supplier!.id);
});

test('without rights there is no balance, no swipe button, no add button and no page to open', async () => {
  const store = newStore('360');
  await store.load(true);
  expect(store.bottomItems.map(({ title }) => title)).toEqual(['Suppliers']);
  expect(store.rows.flatMap(({ swipeoutItems }) => swipeoutItems)).toEqual([]);
  expect(store).toMatchObject({ fastAddBtnHidden: true, disabled: true });
});

test('a disabled provider gets its tag and the enable button; a refusal changes nothing', async () => {
  const store = newStore();
  await store.load(true);
  const row = store.rowsMap.get('9003')!;
  // The failure applies to one call, so the second `toggleEnabled` below goes through. `toBe`
  // compares identity: after the refusal the very same row object must still be in the map.
  service.fail(providerOps.disable, { code: -1, msg: 'Refused' });
  await expect(store.toggleEnabled(row)).rejects.toThrow('Refused');
  expect(store.rowsMap.get('9003')).toBe(row);

  await store.toggleEnabled(row);
  const { header, swipeoutItems } = store.rowsMap.get('9003')!;
  expect(header?.tags?.[0]?.title).toBe('Disabled');
  expect(swipeoutItems).toEqual([{ text: 'Enable', backgroundColor: 'green' }]);
});

test('reloading one provider keeps its position, or appends it', async () => {
  const store = newStore();
  store.setSearchText('制衣');
  await store.load(true);
  const keys = store.rows.map(({ key }) => key);
  // 9001 is already among the search results and keeps its place. 9002 is not, and lands at the
  // end, since a single reload does not apply the search text.
  await store.loadSingle('9001');
  await store.loadSingle('9002');
  expect(store.rows.map(({ key }) => key)).toEqual([...keys, '9002']);
});
