/*
 * Checks that the launch page restores a stored session by itself after a failed start, with no
 * press on the retry button.
 */
import { setNetworkConfig } from '@client/base/config/networkConfig';
import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { paramOps } from '@client/contract/params';
import { networkInfo } from '@client/platform/network/simulator';
import { render, screen, waitFor } from '@testing-library/react-native';
import { storedSession } from '@/core/session/storedSession';
import { userOfLogin } from '@/core/session/User';
import { AppLaunchState, UserStore } from '@/core/session/UserStore';
import { TestService } from '../../../../local-server/testing';
import { LaunchScreen } from './LaunchScreen';

jest.mock('@/components/status-bar/FocusAwareStatusBar', () => ({ StatusBarDark: () => null }));

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
  setNetworkConfig({ confcServerUrl: `${service.origin}/confc/` });
});
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});

test('an app that was started offline continues by itself once the network is back', async () => {
  // Saved before rendering, because the page starts restoring as soon as it is mounted.
  await storedSession.save(userOfLogin(service.login()));
  service.fail(paramOps.system, 500, 9);
  render(<LaunchScreen />, { wrapper: LocalizationProvider });
  await screen.findByRole('alert');

  // The order matters: the page listens to the network only after a failure, hence the wait for
  // the alert above. The service must then work again before the network returns, since that event
  // starts the next attempt.
  service.reset();
  networkInfo.goOnline();
  await waitFor(() =>
    expect(container.resolve(UserStore).launchState).toBe(AppLaunchState.AppLaunchStateLogIn),
  );
});
