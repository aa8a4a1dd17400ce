/*
 * Checks what `loganLogger` hands to the simulated log file and to its listener: the category, the
 * masked text and the configuration, and the order in which it lists the days.
 */
import { logFile } from '@client/platform/log-file/simulator';
import { LogTypeEnum, loganLogger } from './loganLogger';

test('entries are written under their category and passed to listeners', () => {
  const heard = jest.fn();
  loganLogger.setLogInterceptor(heard);
  loganLogger.log(LogTypeEnum.NetworkLog, '{}');
  // The global goes through the same `log` method, under `CodeLog`, so the listener hears it too.
  kwlog('开单');
  expect(logFile.entries.slice(-2)).toEqual([
    { category: 3, text: '{}' },
    { category: 1, text: '开单' },
  ]);
  expect(heard.mock.calls).toEqual([['{}'], ['开单']]);
});

test('no session id, token or password reaches the log', () => {
  const lineWith = (value: string) =>
    `登录 http://a?sessionId=${value}&id=2&access_token=${value} ${JSON.stringify({ sessionid: value, pwd: value, id: 1 })}`;
  kwlog(lineWith('secret'));
  // A name without "=" or a quoted JSON value after it is not masked.
  kwlog('saveLastSessionId:');
  expect(logFile.entries.slice(-2).map(({ text }) => text)).toEqual([lineWith('*'), 'saveLastSessionId:']);
});

test('extra info is reset to the initial configuration on each call', () => {
  loganLogger.setup({ product: 'vek', uploadUrl: 'https://logs' });
  loganLogger.setExtraInfo({ userId: '138', groupdId: '7' });
  // The user id of the first call is dropped, while the product and the URL remain.
  loganLogger.setExtraInfo({ groupdId: '8' });
  expect(logFile.config).toEqual({ product: 'vek', uploadUrl: 'https://logs', groupdId: '8' });
});

test('lists the days of the log, newest first', async () => {
  // ISO dates sort chronologically as plain text.
  logFile.files = { '2024-01-31': [], '2024-02-01': [], '2023-12-31': [] };
  await expect(loganLogger.allFilesInfo()).resolves.toEqual(['2024-02-01', '2024-01-31', '2023-12-31']);
});
