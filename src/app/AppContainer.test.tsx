/*
 * Renders the whole app against a local test service and follows one session from its restoration
 * to its end. A saved login record drives the launch, the screen log tells which pages were
 * visited, and the theme events tell which mode flags the app announces. The steps build on each
 * other: the mode and the server line change only once the home page has appeared, and the session
 * ends last.
 */
import { setNetworkConfig } from '@client/base/config/networkConfig';
import { container } from '@client/base/container/storeContainer';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { localStorage } from '@client/base/storage/localStorage';
import { logFile } from '@client/platform/log-file/simulator';
import { GlobalData } from '@client/vek-component/provider/GlobalData';
import { act, render, screen, waitFor } from '@testing-library/react-native';
import { AppMode, AppStore } from '@/core/app/AppStore';
import { endSession } from '@/core/session/endSession';
import { UserStore } from '@/core/session/UserStore';
import { TestService } from '../../local-server/testing';
import { AppContainer } from './AppContainer';
import { periodicRunner } from './app-state/periodicRunner';

jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);

const SCREENS = 6;

let service: TestService;

beforeAll(async () => {
  service = await TestService.start();
  setNetworkConfig({ confcServerUrl: `${service.origin}/confc/` });
});
afterAll(async () => {
  // Rendering the app starts the periodic task, whose interval would otherwise outlive the test.
  periodicRunner.stop();
  await service.stop();
});

const visited = () =>
  logFile.entries
    .filter(({ category }) => category === SCREENS)
    .map(({ text }) => JSON.parse(text))
    .map(({ prevRoute, currentRoute }) => `${prevRoute} > ${currentRoute}`);

test('the client restores a session, applies its mode, and shows the login page when it ends', async () => {
  const themes: unknown[] = [];
  // Subscribed before the render, because the app emits its first flags in an effect of that
  // render.
  DeviceEventEmitter.addListener(EventTypes.ThemeChanged, (flags: unknown) => themes.push(flags));

  const { sessionId, mobile, extProps } = service.login('13800000012');
  const data = { sessionid: sessionId, mobile, bizUnitId: extProps.bizUnitId };
  await localStorage.save({ key: 'lastUserMessage', data });
  render(<AppContainer />);
  await screen.findByText('Tasks');
  expect(visited()).toEqual(['init route > Launch', 'Launch > HomeTab']);
  expect(themes.at(-1)).toEqual({ isPro: true, isWms: false, isVavUzo: false });
  act(() => container.resolve(AppStore).setCurrentAppMode(AppMode.WMS_PRO));
  // Only `isVavUzo` differs from the flags before. That one change is enough for AppView to emit
  // all three again.
  expect(themes.at(-1)).toEqual({ isPro: true, isWms: false, isVavUzo: true });

  act(() => container.resolve(UserStore).switchServerLine('https://line2'));
  expect(GlobalData.provider?.netWorkConfig?.baseURL).toBe('https://line2');

  await act(endSession);
  // The login page is logged after the launch state has changed and the navigator has been
  // replaced, hence the wait.
  await waitFor(() => expect(visited().at(-1)).toBe('HomeTab > Login'));
  expect(container.resolve(UserStore).user).toBeUndefined();
});
