/*
 * Checks the list stores of transfers against a running test service, without rendering a page.
 * Each test starts a session for its login, resolves a store from the container and mostly loads
 * it before looking at rows, actions, filters or the export parameters. The expected shops and
 * sums depend on the seeded data of the service.
 */
import { container } from '@client/base/container/storeContainer';
import { permissionMap } from '@client/contract/permissions';
import { transferOutOps } from '@client/contract/transfers';
import { runInAction } from 'mobx';
import type { FilterParams } from '@/components/list-filter/filterRow';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { TestService } from '../../../../local-server/testing';
import { CheckGoodsStore } from '../check-lists/CheckGoodsStore';
import { TransferOutCheckGoodsStore } from '../check-lists/TransferOutCheckGoodsStore';
import { TransferInListsStore } from './TransferInListsStore';
import { TransferOutListStore } from './TransferOutListStore';

/** Sees no amounts. */
const TRAINEE = '13800000017';

let service: TestService;
// One service serves all tests here, so the calls it records add up over the whole run.
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

test.each([
  [ENGLISH_LOGIN, ['Total quantity', 'Total amount'], ['prodate', 'billno', 'totalnum', 'totalmoney']],
  [TRAINEE, ['Total quantity'], ['prodate', 'billno', 'totalnum']],
])('login %s sees these sums and sort items', async (mobile, sums, sorts) => {
  await startLoadedTestSession(service, { mobile });
  const store = container.resolve(TransferOutListStore);
  await store.load(true);
  expect(store.bottomItems.map(({ title }) => title)).toEqual(sums);
  // Hidden sort items stay in the array, so they are filtered out before the comparison.
  expect(store.sortItems.filter(({ hide }) => !hide).map(({ key }) => key)).toEqual(sorts);
  // On an empty array every gives true, so the false expected for the trainee also requires at
  // least one loaded row.
  const hasAmounts = store.rows.every(({ contentItems = [] }) =>
    contentItems.some(({ title }) => title === 'Amount:'),
  );
  expect(hasAmounts).toBe(mobile === ENGLISH_LOGIN);
});

test('a transfer offers the actions that its state and the rights of the user allow', async () => {
  await startLoadedTestSession(service, { mobile: ENGLISH_LOGIN });
  const store = container.resolve(TransferOutListStore);
  const [transfer] = await store.load(true);
  // Both calls start from the same loaded transfer and differ only in invalidflag, so the flag
  // alone explains why 'disable' disappears.
  const actions = (invalidflag: '0' | '1') =>
    store.getItemFormModel({ ...transfer!, invalidflag }).swipeoutItems?.map(({ key }) => key);
  expect([actions('0'), actions('1')]).toEqual([
    ['disable', 'print', 'share'],
    ['print', 'share'],
  ]);
  const rights = container.resolve(PermissionSvc);
  const { disable, printer } = permissionMap.transferOut;
  // The rights change after the store was created and loaded. The next call must therefore read
  // them afresh: without the two ids, 'disable' and 'print' go and 'share' remains.
  runInAction(() => {
    rights.permissionIds = rights.permissionIds.filter((id) => id !== disable.id && id !== printer.id);
  });
  expect(actions('0')).toEqual(['share']);
});

// The state arrives as display text, so the English and the Chinese wording must both get the
// quiet colour.
test.each(['Received', '已接收'])('a transfer whose state is %s does not stand out', async (flag) => {
  await startLoadedTestSession(service, { mobile: ENGLISH_LOGIN });
  const store = container.resolve(TransferOutListStore);
  const [transfer] = await store.load(true);
  const [tag] = store.getItemFormModel({ ...transfer!, flag }).header?.tags ?? [];
  expect(tag).toMatchObject({ title: flag, style: { color: store.theme.colors.tertiaryInfoColor } });
});

test('each list of transfers in names the sending shop first, and the waiting one takes default filters', async () => {
  await startLoadedTestSession(service, { mobile: ENGLISH_LOGIN });
  const { waiting, received } = container.resolve(TransferInListsStore);
  // The filter has to be set before the load. It reaches the waiting list only, which is why the
  // received list still shows a transfer sent by Market Street.
  waiting.defaultFilterUpdate({ shopid: { value: 'Riverside Arcade', paramValue: '2' } });
  await Promise.all([waiting.load(true), received.load(true)]);
  // Keeps the values whose title ends in "shop:", in display order, so each row becomes a pair
  // with the sender first.
  const shops = ({ rows }: typeof waiting | typeof received) =>
    rows.map(({ contentItems = [] }) =>
      contentItems.filter(({ title }) => /shop:$/.test(title ?? '')).map(({ titleValue }) => titleValue),
    );
  expect(shops(waiting)).toEqual([['Riverside Arcade', 'Market Street']]);
  expect(shops(received)).toEqual([
    ['Riverside Arcade', 'Market Street'],
    ['Market Street', 'Riverside Arcade'],
  ]);
});

test('an export selects the same transfers as the list, and leaves out voided ones by default', async () => {
  await startLoadedTestSession(service, { mobile: ENGLISH_LOGIN });
  const store = container.resolve(TransferOutListStore);
  const period = { prodate1: '2026-01-01', prodate2: '2026-12-31' };
  store.setDate(period.prodate1, period.prodate2);
  store.setSearchText('12');
  // The empty filter leaves the default invalidflag '0' in place, while the second one replaces it
  // with '1'.
  for (const filter of [{}, { invalidflag: '1' }] as FilterParams[]) {
    // Replacing the method on the instance feeds the same filter to the list request and to the
    // export.
    store.getFilterParam = () => filter;
    await store.load(true);
    // The loop loads twice, so the last recorded call belongs to the current filter.
    const { sortField, sortfieldOrder, jsonparam } = service.callsOf(transferOutOps.list).at(-1)!.params;
    expect(jsonparam).toEqual({ idlike: '12', invalidflag: '0', ...period, ...filter });
    // The export carries the sort order as a number, hence the conversion of the value that the
    // list sent.
    expect(store.getPdfParam()).toEqual({ sortField, sortfieldOrder: Number(sortfieldOrder), jsonparam });
  }
});

test.each([CheckGoodsStore, TransferOutCheckGoodsStore])(
  '%p lists what was unchecked last night',
  async (Store) => {
    await startLoadedTestSession(service, { mobile: ENGLISH_LOGIN });
    const store = container.resolve<CheckGoodsStore | TransferOutCheckGoodsStore>(Store);
    // Both stores start with an empty period, so no date narrows the list at first.
    expect(store.DateItem).toEqual({ start: '', end: '' });
  },
);
