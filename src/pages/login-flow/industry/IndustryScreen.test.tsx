/*
 * Renders the industry page against a local test service and checks how the user gets on when the
 * list or the saving of a choice fails. Each test begins with a cleared container, a new session
 * and the launch state that belongs to this page, and the outcome is read from that state.
 */
import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { paramOps } from '@client/contract/params';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { startTestSession } from '@/core/session/testSession';
import { AppLaunchState, UserStore } from '@/core/session/UserStore';
import { TestService } from '../../../../local-server/testing';
import { IndustryScreen } from './IndustryScreen';

jest.mock('@/components/status-bar/FocusAwareStatusBar', () => ({ StatusBarDark: () => null }));

const REFUSAL = { code: -1, msg: 'Refused' };

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());
beforeEach(() => {
  service.reset();
  clearGlobalData();
  startTestSession(service, '13800000007');
  container.resolve(UserStore).setIsIndustry();
});

const open = () => render(<IndustryScreen />, { wrapper: LocalizationProvider });
const press = async (text: string) => fireEvent.press(await screen.findByText(text));
const launchState = () => container.resolve(UserStore).launchState;

// A refusal makes the request fail, while an empty list is an ordinary answer. Both must lead to
// the same two ways on.
test.each([
  ['the list is refused', () => service.fail(paramOps.options, REFUSAL)],
  ['the list is empty', () => service.change(paramOps.options, { dataList: [] })],
])('when %s, the user can try again, or start without an industry', async (_, prepare) => {
  prepare();
  open();
  await screen.findByText('Start without choosing');
  await press('Try again');
  await screen.findByText('女装');
  expect(screen.queryByText('Start without choosing')).toBeNull();

  // The first fault was used up before the retry succeeded, so it is set again for the second
  // rendering.
  prepare();
  screen.unmount();
  open();
  await press('Start without choosing');
  expect(launchState()).toBe(AppLaunchState.AppLaunchStateLogIn);
  // Going on without an industry must not save an empty one.
  expect(service.callsOf(paramOps.save)).toEqual([]);
});

test('a refused choice stays, and the user can start without it', async () => {
  service.fail(paramOps.save, REFUSAL);
  open();
  await press('女装');
  // A choice alone does not offer the way round it; only the refused save does.
  expect(screen.queryByText('Start without choosing')).toBeNull();
  await press('Start');
  await screen.findByText('Start without choosing');
  expect(screen.getByRole('radio', { checked: true })).toHaveTextContent('女装');
  expect(launchState()).toBe(AppLaunchState.AppLaunchStateIndustry);
  await press('Start without choosing');
  expect(launchState()).toBe(AppLaunchState.AppLaunchStateLogIn);
});
