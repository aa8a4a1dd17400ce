/*
 * Checks how `AppStore` settles on a mode from the service's grant, a staff record and the
 * persisted login choice. The last test also clears the container's stores, to imitate a logout.
 */
import { clearGlobalData, useGlobalData } from '@client/base/container/storeContainer';
import { AppMode, AppStore } from './AppStore';

const flags = ({ isVEK, isWms, isVavUzo }: AppStore) => [isVEK, isWms, isVavUzo];

test('the session uses the mode that the service grants, and keeps its mode if several are granted', () => {
  const store = new AppStore();
  expect(flags(store)).toEqual([true, false, false]);
  store.setAccessAppMode('1');
  expect(flags(store)).toEqual([false, true, false]);
  store.setAccessAppMode('0,1');
  // The current mode "1" is among the granted "0" and "1", so there is no switch.
  expect(flags(store)).toEqual([false, true, false]);
  store.setAccessAppMode(AppMode.WMS_PRO);
  expect(flags(store)).toEqual([false, false, true]);
  store.setAccessAppMode('');
  expect(flags(store)).toEqual([true, false, false]);
});

test('a staff record stores its modes in a fixed order, whatever order they were checked in', () => {
  const store = new AppStore();
  const saved = store.appModeClientToService([AppMode.WMS, AppMode.VEK]);
  expect(store.appModeServiceToClient(saved)).toEqual([AppMode.VEK, AppMode.WMS]);
  // Passing the bare method to `map` works because it doesn't use `this`.
  expect([1, null, ''].map(store.appModeServiceToClient)).toEqual([[AppMode.WMS], [], []]);
});

test('the login mode survives logout and restart, but does not overwrite a newer choice', async () => {
  useGlobalData(AppStore).setLoginMode(AppMode.WMS_PRO);
  clearGlobalData();
  const next = useGlobalData(AppStore);
  await next.loginModeLoaded;
  expect([next.loginMode, next.isVavUzo]).toEqual([AppMode.WMS_PRO, true]);

  const later = new AppStore();
  later.setLoginMode(AppMode.VEK);
  // The choice was made while the stored mode was still loading, so the load must leave it alone
  // when it finishes.
  await later.loginModeLoaded;
  expect(later.loginMode).toBe(AppMode.VEK);
});
