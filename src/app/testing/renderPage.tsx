import '@/app/start-up/catalogues';
import { getNetworkConfig, setNetworkConfig } from '@client/base/config/networkConfig';
import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { localStorage } from '@client/base/storage/localStorage';
import { deviceInfo } from '@client/platform/device/simulator';
import { keyValueStore } from '@client/platform/key-value/simulator';
import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';
import type { NavigationState, PartialState } from '@react-navigation/native';
import { act, cleanup, render, screen, waitFor } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { Dimensions } from 'react-native';
import { AppContainer } from '@/app/AppContainer';
import { periodicRunner } from '@/app/app-state/periodicRunner';
import { DBSvc } from '@/core/database/DBSvc';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import type { RouteName, RouteParams } from '@/core/navigation/RouteParamList';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { TestService } from '../../../local-server/testing';

jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);

/**
 * Lets `act` wait for the page that it opens. The original uses timers, which `act` doesn't wait for, so that a test could
 * go on before the page has rendered.
 */
jest.mock('@/hooks/afterNextFrame', () => ({
  afterNextFrame(callback: () => void) {
    let isCancelled = false;
    queueMicrotask(() => isCancelled || callback());
    return () => {
      isCancelled = true;
    };
  },
}));

const PHONE = { width: 390, height: 844, scale: 2, fontScale: 1 };
const PAD = { ...PHONE, width: 1280, height: 800 };

/** The first test of a file also compiles and loads the app, which is slow on a cold cache. */
jest.setTimeout(90_000);

export interface PageOptions {
  /** The mobile number of a sample login. */
  login?: string;
  /** A tablet in landscape. */
  pad?: boolean;
  /** Permission ids that the user lacks. */
  withoutRights?: string[];
  /** Runs before the app starts: change the service's data or parameters, or the device's storage. */
  beforeLaunch?(service: TestService): unknown;
  /** Runs when the session is loaded, just before the page opens: set up stores, or delay and fail responses. */
  beforeOpen?(service: TestService): unknown;
}

let service: TestService | undefined;

/**
 * Jest prints an element that a failed matcher received, with the whole tree of its fibers. That takes seconds for each
 * attempt of a `waitFor` that expects an element to disappear.
 */
function printElementsBriefly() {
  Object.assign(Object.getPrototypeOf(screen.root), {
    toJSON(this: typeof screen.root) {
      return `<${this.type} ${JSON.stringify(this.props['testID'] ?? this.props['children'])}>`;
    },
  });
}

function closeApp() {
  toast.dismiss();
  cleanup();
  periodicRunner.stop();
}

afterEach(async () => {
  if (!service) return;
  closeApp();
  // Fails after a test that logged out. The next service's first synchronisation replaces the data anyway.
  await container
    .resolve(DBSvc)
    .clearData()
    .catch(() => {});
  clearGlobalData();
  await keyValueStore.clear();
  await service.stop();
  service = undefined;
});

/**
 * Launches the whole app against a fresh local service, waits for the session and the local database, and opens a
 * route. Query the result with `screen`; it sees only the page on top. Call it once per test.
 */
export async function renderPage<Name extends RouteName>(
  route: Name,
  params: RouteParams<Name>,
  { login, pad = false, withoutRights = [], beforeLaunch, beforeOpen }: PageOptions = {},
): Promise<TestService> {
  service = await TestService.start();
  deviceInfo.isTablet = pad;
  deviceInfoUtil.isTablet = pad;
  const window = pad ? PAD : PHONE;
  Dimensions.set({ window, screen: window });
  await beforeLaunch?.(service);
  await launch(service, login);

  await act(async () => {
    const permissionSvc = container.resolve(PermissionSvc);
    runInAction(() => {
      permissionSvc.permissionIds = permissionSvc.permissionIds.filter((id) => !withoutRights.includes(id));
    });
    await beforeOpen?.(service!);
  });
  // The navigator of a foldable is loaded when it is first rendered.
  await waitFor(() => expect(masterNavigator.knows(route)).toBe(true), { timeout: 60_000 });
  await act(async () => masterNavigator.navigate(route, params));
  return service;
}

/** Closes the app without letting it store anything, as a kill does, and launches it again on the same device. */
export async function killAndRelaunch(login?: string): Promise<void> {
  const stored = new Map(keyValueStore.values);
  closeApp();
  clearGlobalData();
  await keyValueStore.clear();
  for (const [key, value] of stored) await keyValueStore.set(key, value);
  await launch(service!, login);
}

async function launch(service: TestService, login?: string): Promise<void> {
  setNetworkConfig({
    confcServerUrl: `${service.origin}/confc/`,
    amktServerUrl: `${service.origin}/amkt/api.do`,
    lightTags: { ...getNetworkConfig().lightTags, serverUrl: service.origin },
  });
  const { sessionId, mobile, extProps } = service.login(login);
  const session = { sessionid: sessionId, mobile, bizUnitId: extProps.bizUnitId };
  await localStorage.save({ key: 'lastUserMessage', data: session });

  const onSynced = jest.fn();
  EventBus.on(EventTypes.DBSyncFirstTimeFinished, onSynced);
  render(<AppContainer />);
  printElementsBriefly();
  await waitFor(() => expect(onSynced).toHaveBeenCalled(), { timeout: 60_000 });
  EventBus.off(EventTypes.DBSyncFirstTimeFinished, onSynced);
}

type AnyState = NavigationState | PartialState<NavigationState>;

function topRouteOf(state: AnyState | undefined): { name?: string; params?: object } {
  const route = state?.routes[state.index ?? 0];
  return route?.state ? topRouteOf(route.state) : { name: route?.name, params: route?.params };
}

/** The page on top. */
export const currentRoute = () => topRouteOf(masterNavigator.getRootState());
