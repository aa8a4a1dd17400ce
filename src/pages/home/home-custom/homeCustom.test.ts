/*
 * Tests both home menu editors against a local test service, from the stored text to the layout
 * and back. Each test starts with a loaded session and the custom home switched on. Tests that
 * need another stored layout change the service's data, fetch it into the session and then load
 * the store, in that order, because the store reads only the session's copy.
 */
import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { userDataOps } from '@client/contract/userData';
import { runInAction } from 'mobx';
import '@/app/start-up/catalogues';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { UserStore } from '@/core/session/UserStore';
import { TestService } from '../../../../local-server/testing';
import { TabsViewPageStore } from '../home-tab/TabsViewPageStore';
import { FunctionCustomerStore } from './FunctionCustomerStore';
import { HomeFuncSortStore } from './HomeFuncSortStore';

let service: TestService;
let store: HomeFuncSortStore;

/**
 * `1` selects the custom layout and `0` the classic one. It has to be set before `load`, which
 * checks it on each call.
 */
const setCustomHome = (val: string) =>
  runInAction(() => container.resolve(BizParamsStore).systemParamMap.set('sc_custom_home', { val }));
const names = () => store.groups.map(({ name }) => name);

beforeAll(async () => {
  service = await TestService.start();
});
// The store is resolved after the session has started, so it belongs to that session.
beforeEach(async () => {
  await startLoadedTestSession(service);
  setCustomHome('1');
  store = container.resolve(HomeFuncSortStore);
});
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});

// The three default groups become five, and only `Group 5`, at index 4, gets a function. `New
// sale` loses its only one and goes at once, while `Group 4` is still empty and goes on saving.
// The reset in between shows that `load` restores the saved layout. The guide was never finished,
// so its flag is `0`.
test('a first arrangement survives the next load, without its empty groups, and is kept per user', async () => {
  await store.startEditing();
  store.addCustomGroup();
  store.addCustomGroup();
  store.changeGroup(4, { itemKeys: ['Scan'] });
  store.removeFromGroup(0, 'SaleBillForm');
  await store.save();
  store.resetCustomData();
  await store.load();
  expect(names()).toEqual(['Sales', 'Tools', 'Group 5']);
  expect(store.customData.guideFlag).toBe('0');

  await startLoadedTestSession(service, { mobile: '13800000005' });
  expect(await container.resolve(UserStore).loadCustomHomePageConfig()).toEqual({});
});

// The first row keeps the three default groups and takes the stored `0` for the goods list. The
// second has no groups and keeps the classic `1`.
test.each([
  ['a stored part replaces only its default', '1', '{"goodsList":{"visibleFlag":"0"}}', 3, '0'],
  ['the stored layout is unused without the custom home', '0', '{"goodsList":{"visibleFlag":"0"}}', 0, '1'],
])('%s', async (_, isCustom, tds, groups, visibleFlag) => {
  setCustomHome(isCustom);
  service.change(userDataOps.homePage, { data: { superHomeSet: { tds } } });
  await container.resolve(UserStore).loadCustomHomePageConfig();
  await store.load();
  expect([store.groups.length, store.customData.goodsList]).toEqual([groups, { visibleFlag }]);
});

// A lone `{` is not valid JSON, so parsing throws, but the default layout has been set by then.
test('a broken stored layout is reported and leaves the default', async () => {
  service.change(userDataOps.homePage, { data: { superHomeSet: { tds: '{' } } });
  await container.resolve(UserStore).loadCustomHomePageConfig();
  await expect(store.load()).rejects.toThrow();
  expect(names()).toEqual(['New sale', 'Sales', 'Tools']);
});

// The default top row already has its 5 functions, so a sixth is refused. The loop goes over the
// array made at its start, so removing items does not disturb it.
test('the classic menu keeps its limits, and a saved one reaches the home at once', async () => {
  const editor = container.resolve(FunctionCustomerStore);
  await editor.load();
  expect(editor.add('Setting')).toBe(false);
  for (const { key } of editor.chosenItems) editor.remove(key);
  await expect(editor.save()).rejects.toThrow('at least one');
  editor.add('Setting');
  editor.change({ showsMore: false });
  await editor.save();

  const tabs = container.resolve(TabsViewPageStore);
  await tabs.getMoreFunctionFlag();
  expect(tabs.moreFunctionFlag).toBe(false);
  // The emptied top row now has one key, the centre rows still begin with their default, and the
  // final `0` is the hidden search button.
  expect(tabs.userStore.customHomePageConfig?.['superHomePage']?.tds).toMatch(/^Setting;GoodsList,.*;0$/);
});
