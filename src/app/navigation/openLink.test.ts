import { clearGlobalData, container } from '@client/base/container/storeContainer';
import '@/app/start-up/catalogues';
import type { NavigationState } from '@react-navigation/native';
import { setMasterNavigator } from '@/core/navigation/masterNavigator';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { startTestSession } from '@/core/session/testSession';
import type { UserStore } from '@/core/session/UserStore';
import { TestService } from '../../../local-server/testing';
import { openAddressedPage } from './addressedPage';
import { openLink } from './openLink';

/**
 * The refused routes are listed too, so their refusal can't be put down to a route that the
 * navigator lacks.
 */
const routeNames = ['HomeTab', 'CustomerList', 'SaleBillList', 'WebView', 'AuthcodeManager'];
const opened: unknown[] = [];

let service: TestService;

beforeAll(async () => {
  service = await TestService.start();
  setMasterNavigator({
    dispatch: ({ type, payload }) => opened.push([type, payload]),
    getRootState: () =>
      ({ key: 'main', routeNames, routes: [{ name: 'HomeTab' }] }) as unknown as NavigationState,
  });
});
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});
beforeEach(() => {
  opened.length = 0;
});

async function loadSession(mobile: string): Promise<UserStore> {
  const userStore = startTestSession(service, mobile);
  await userStore.loadUserInfo();
  await container.resolve(PermissionSvc).loadPermissionIds();
  return userStore;
}

test('a link opens only functions that the user may open, as a new page', async () => {
  (await loadSession('13800000005')).setIsLogin(true);
  for (const link of [
    'vek://open?route=SaleBillList&params={"customerId":"7"}',
    'https://client/?route=WebView&params={"url":"https://elsewhere"}',
    'vek://open?route=AuthcodeManager',
    'vek://open?route=HomeTab',
    'vek://open',
  ]) {
    openLink(link);
  }
  // One of the five links gets through, and its `customerId` is dropped on the way.
  expect(opened).toEqual([['PUSH', { name: 'SaleBillList', params: undefined }]]);
});

test('a launch link waits for the session to be restored, and is ignored without one', async () => {
  const restored = await loadSession('13800000001');
  openLink('vek://open?route=CustomerList');
  // The launch state is still the initial one, so the link is kept for a later attempt.
  expect(opened).toEqual([]);
  restored.setIsLogin(true);
  // Called by hand, because no real navigation takes place here to trigger the retry.
  openAddressedPage();
  expect(opened).toHaveLength(1);

  // Being logged out is a settled state, unlike the initial one, so the next link is discarded at
  // once and the later login does not bring it back.
  restored.setIsLogin(false);
  openLink('vek://open?route=CustomerList');
  restored.setIsLogin(true);
  openAddressedPage();
  expect(opened).toHaveLength(1);
});
