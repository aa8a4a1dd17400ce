/*
 * Checks against a local test service how a session ends, on the client alone or at the service,
 * by looking at the UserStore that the container resolves afterwards.
 */
import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { TestService } from '../../../local-server/testing';
import { dropStoresAtLogout, onSessionEnded } from './endSession';
import { startTestSession } from './testSession';
import { AppLaunchState, UserStore } from './UserStore';

let service: TestService;

beforeAll(async () => {
  service = await TestService.start();
});
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});

const launchState = () => container.resolve(UserStore).launchState;

test('ending a session by its launch state alone drops its stores', () => {
  const userStore = startTestSession(service);
  const stop = dropStoresAtLogout(userStore);
  // dropStoresAtLogout ignores a logout that comes straight from the initial state, so the test
  // logs in first.
  userStore.setIsLogin(true);
  userStore.setIsLogin(false);
  expect(container.resolve(UserStore)).not.toBe(userStore);
  expect(launchState()).toBe(AppLaunchState.AppLaunchStateLogOut);
  stop();
});

test('only the end of the current session leads to the login page', async () => {
  const userStore = startTestSession(service);
  // onSessionEnded returns without asking the service unless the launch state is logged in or
  // industry.
  userStore.setIsIndustry();
  await onSessionEnded();
  expect(launchState()).toBe(AppLaunchState.AppLaunchStateIndustry);

  service.state.endSession(userStore.user?.sessionid ?? '');
  await onSessionEnded();
  expect(launchState()).toBe(AppLaunchState.AppLaunchStateLogOut);
});
