import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { permissionMap } from '@client/contract/permissions';
import { AppMode } from '@client/contract/values';
import { warehouseHomeOps } from '@client/contract/warehouseHome';
import { waitFor } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { moveToShop } from '@/components/switch-shop/moveToShop';
import { AppStore } from '@/core/app/AppStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import type { AccountSet } from '../../../../local-server/core/AccountSet';
import { staff } from '../../../../local-server/seed/organisation';
import { WAREHOUSE } from '../../../../local-server/seed/params';
import { warehouseHomes } from '../../../../local-server/seed/userData';
import { TestService } from '../../../../local-server/testing';
import { SettingStore } from '../home-setting/SettingStore';
import { HomeStore } from './HomeStore';

const { searchGoods, pages } = permissionMap.warehouse;

let service: TestService;
let set: AccountSet;

beforeAll(async () => {
  service = await TestService.start();
});
beforeEach(async () => {
  set = await startLoadedTestSession(service);
  const homes = set.table(warehouseHomes);
  for (const { id } of homes.all()) homes.remove(id);
  container.resolve(AppStore).setLoginMode(AppMode.WMS_PRO);
  await container.resolve(PermissionSvc).loadPermissionIds();
  service.reset();
});
afterEach(() => {
  set.table(staff).change('101', { depid: '1' });
});
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});

const idsOf = (menus: readonly { menuPermissionId: string }[]) =>
  menus.map(({ menuPermissionId }) => menuPermissionId);
const saves = () => service.callsOf(warehouseHomeOps.saveConfig).length;

async function openedHome() {
  const store = container.resolve(HomeStore);
  await store.loadHomePageData();
  await waitFor(() => expect(store.homePageData.transferInNum).toBeDefined());
  return store;
}

test('the first visit saves the tiles once, and counts that arrive late do not empty the home', async () => {
  const release = service.hold(warehouseHomeOps.data);
  const store = container.resolve(HomeStore);
  await store.loadHomePageData();
  release();
  await waitFor(() => expect(store.homePageData.transferInNum).toBeDefined());
  expect(idsOf(store.homePageMenus)).toContain(searchGoods.id);

  await store.loadHomePageData();
  expect(saves()).toBe(1);
  const setting = container.resolve(SettingStore);
  setting.setSettingFormConfig({ ...store.defaultConfig, menus: store.allMenus });
  expect(setting.getAutoBackEnable()).toBe(true);
});

test('who lacks the right to edit stock counts keeps their tile, because everybody may count here', async () => {
  const { id } = permissionMap.inventory.edit;
  const permissionSvc = container.resolve(PermissionSvc);
  runInAction(() => {
    permissionSvc.permissionIds = permissionSvc.permissionIds.filter((held) => held !== `wms${id}`);
  });
  const store = await openedHome();
  expect(idsOf(store.homePageMenus)).toContain(id);
  await store.loadHomePageData();
  expect(saves()).toBe(1);
});

test('a hidden and moved tile keeps its place, and a new tile is added at the end', async () => {
  const store = await openedHome();
  const [first, second, ...others] = store.allMenus;
  const last = others.pop()!;
  await store.saveHomePageData(store.getSaveHomePageParams([second!, first!.shown('0'), ...others]));
  await store.loadHomePageData();
  // The response with the counts may be the one that shows the repaired arrangement.
  await waitFor(() => expect(idsOf(store.allMenus)).toEqual(idsOf([second!, first!, ...others, last])));
  expect(store.homePageMenus[0]).toMatchObject({ menuPermissionId: second!.menuPermissionId });
  expect(idsOf(store.homePageMenus)).not.toContain(first!.menuPermissionId);
});

test('a saved arrangement that cannot be read shows the default tiles', async () => {
  set.table(warehouseHomes).add({ id: '101 1', tds: '{"menus":' });
  const store = await openedHome();
  expect(idsOf(store.allMenus)).toEqual(idsOf(store.defaultConfig.menus));
});

test('each warehouse has its own tiles and keeps its arrangement', async () => {
  const store = await openedHome();
  const [first, ...others] = store.allMenus;
  await store.saveHomePageData(store.getSaveHomePageParams([...others, first!]));
  await store.loadHomePageData();
  expect(idsOf(store.allMenus)).not.toContain(pages.putAway.id);

  await moveToShop(WAREHOUSE);
  await store.shopChanged();
  expect(idsOf(store.allMenus)).toContain(pages.putAway.id);
  expect(store.allMenus[0]).toMatchObject({ menuPermissionId: first!.menuPermissionId });

  await moveToShop('1');
  // A push about changed rights, in place of the switch, must not save the other warehouse's tiles here.
  await store.permissionHasChanged();
  expect(idsOf(store.allMenus)).toEqual(idsOf([...others, first!]));
});
