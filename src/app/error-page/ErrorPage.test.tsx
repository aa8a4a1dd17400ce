/*
 * Renders ErrorPage around a component that throws, and follows the error through the log, the
 * crash report, the log upload, the chat alert and the restart. Simulators stand in for the
 * platform and a mock for fetch. Time is faked, because the restart after an upload waits two
 * seconds. The page is rendered anew before each test, so the automatic report has already run
 * when a test begins.
 */
import { settings } from '@client/base/config/settings';
import { container } from '@client/base/container/storeContainer';
import { DialogHost } from '@client/base/dialogs/DialogHost';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { appControl } from '@client/platform/app-control/simulator';
import { logFile } from '@client/platform/log-file/simulator';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { UserStore } from '@/core/session/UserStore';
import { ErrorPage } from './ErrorPage';

const error = new TypeError('no shop');
// A fixed stack makes the shown and logged texts predictable; a real one would contain file paths.
error.stack = 'at Home';

/**
 * Throws whenever it is rendered, so the boundary has to show its fallback.
 */
const Broken = () => {
  throw error;
};

const post = jest.fn();
const realFetch = globalThis.fetch;
/**
 * React writes errors caught by a boundary to the console, which would clutter the test output.
 */
const silenced = jest.spyOn(console, 'error').mockImplementation(() => {});

beforeEach(() => {
  jest.useFakeTimers();
  globalThis.fetch = post.mockReset().mockResolvedValue(new Response('{}'));
  settings.chatRobot = { server: 'https://robot', accessToken: 'a1' };
  // The simulators are shared by the tests of this file, so their records are emptied by hand.
  appControl.restarts = 0;
  logFile.entries.length = 0;
  logFile.uploads.length = 0;
  logFile.files = {};
  container.resolve(UserStore).user = { sn: '88', mac: '600', mobile: '138' };
  // DialogHost stands outside ErrorPage, so alerts and toasts have a place to appear although the
  // content of the page has failed.
  render(
    <LocalizationProvider>
      <ErrorPage>
        <Broken />
      </ErrorPage>
      <DialogHost />
    </LocalizationProvider>,
  );
});
afterEach(() => {
  jest.useRealTimers();
  globalThis.fetch = realFetch;
});
afterAll(() => silenced.mockRestore());

/**
 * Moves the time on by 1900 ms, just under the 2000 ms pause of handIn. That lets the upload and
 * the alert finish while the restart is still to come.
 */
const press = (text: string) =>
  act(async () => {
    fireEvent.press(screen.getByText(text));
    await jest.advanceTimersByTimeAsync(1900);
  });

test('a render error is shown and reported, and the client can be restarted', async () => {
  expect(screen.getByText('TypeError')).toBeTruthy();
  expect(screen.getByText('at Home')).toBeTruthy();
  // The effect writes two lines of its own, and the crash report adds a third entry.
  const [first, second, report] = logFile.entries;
  expect([first?.text, second?.text]).toEqual(['errorType：$no shop', 'errorStack：$"at Home"']);
  expect(JSON.parse(report!.text)).toMatchObject({ message: 'no shop', tags: { type: 'business' } });
  await press('Back');
  expect(appControl.restarts).toBe(1);
});

test('submitting alerts the support group, even without a log, and then restarts', async () => {
  // Of two log files only the later one may be uploaded.
  logFile.files = { '2026-01-30': [], '2026-01-31': [] };
  await press('Upload log');
  expect(logFile.uploads).toEqual([{ date: '2026-01-31', type: 0 }]);
  const [url, { body }] = post.mock.calls[0];
  expect(url).toBe('https://robot/robot/send?access_token=a1');
  const { msgtype, text } = JSON.parse(body);
  expect(msgtype).toBe('text');
  // The time differs from run to run, so it is cut out. The dot doesn't match a line break, so the
  // lines after it stay.
  expect(text.content.replace(/时间：.*/, '时间：')).toBe(
    'Lumaroapp\n时间：\n用户编号：88\nTavro号：600\n手机号：138\n版本号：1.0.0 (1)\nerrorType：no shop\nerrorStack：at Home',
  );
  expect(appControl.restarts).toBe(0);
  // 1900 + 200 ms is past the 2000 ms pause.
  await act(() => jest.advanceTimersByTimeAsync(200));
  expect(appControl.restarts).toBe(1);

  // Without a log file the upload is skipped, yet a second alert goes out. The page is still there
  // to press, since the simulator merely counts restarts.
  logFile.files = {};
  await press('Upload log');
  expect(post).toHaveBeenCalledTimes(2);
});

test('a failed log upload shows an error and keeps the page open', async () => {
  logFile.files = { '2026-01-31': [] };
  logFile.uploadFailure = new Error('no connection');
  await press('Upload log');
  // Cleared here because beforeEach doesn't do it, and the failure would reach later tests.
  logFile.uploadFailure = undefined;
  expect(screen.getByText('no connection')).toBeTruthy();
  // Far longer than the pause before a restart, so a restart that was merely late would be
  // noticed.
  await act(() => jest.advanceTimersByTimeAsync(5000));
  expect(appControl.restarts).toBe(0);
  expect(post).not.toHaveBeenCalled();
});
