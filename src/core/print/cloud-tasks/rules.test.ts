/*
 * Checks the pure rules behind cloud printing with plain values: which requests count as cloud
 * prints, how responses are read, when polling stops or slows down, and what the ball shows. No
 * store or service is needed.
 */
import { pickUnnotifiedFailIds } from '@client/print-module/task-list/cloudRows';
import {
  chunkRetryIds,
  decidePolling,
  EMPTY_PRINT_TASK_SUMMARY,
  resolveBackoffPlan,
} from '@client/print-module/task-list/pollRules';
import { isCloudPrintRequest, pickPrinterConfigIds } from './cloudPrintRequests';
import { getPrintBallState } from './getPrintBallState';
import { extractPrintTaskListData } from './taskResponses';

// '1, 3' is split and trimmed before the comparison, while '13' stays one item and does not match
// '3'. An empty `apiKey` still wins over `interfaceid`, because only null or undefined falls
// through.
test.each([
  [{ apiKey: 'qv-print-pdf-cloudBox' }, true],
  [{ interfaceid: 'cs-printSaleTrade', connectTypeIds: '1, 3' }, true],
  [{ interfaceid: 'cs-printSaleTrade', connectTypeIds: '13' }, false],
  [{ apiKey: 'qv-print-sale-preview', connectTypeIds: 3 }, false],
  [{ apiKey: 'qv-print-listPrintTasks', connectTypeIds: 3 }, false],
  [{ apiKey: '', interfaceid: 'cs-printSaleTrade', connectTypeIds: 3 }, false],
])('%j submits a cloud print: %s', (params, expected) => {
  expect(isCloudPrintRequest(params)).toBe(expected);
});

// Items are trimmed before duplicates are removed, so 12 and ' 13' become '12' and '13', and null
// drops out as empty text.
test.each([{ printerConfigIds: '12, 13,12' }, { printConfigIds: [12, ' 13', null] }])(
  '%j names each printer once',
  (params) => expect(pickPrinterConfigIds(params)).toEqual(['12', '13']),
);

test('a malformed page is read as empty, and its counts as whole numbers', () => {
  const empty = { total: 0, rows: [], summary: EMPTY_PRINT_TASK_SUMMARY, meta: {} };
  expect(extractPrintTaskListData({ data: {} })).toEqual(empty);
  const summary = {
    unfinishedCount: '3.7',
    failCount: '-2',
    unnotifiedFailCount: 'abc',
    recentDoneCount: null,
  };
  expect(
    extractPrintTaskListData({ data: { val: { summary, rows: 'none', meta: null } as object } }),
  ).toEqual({
    ...empty,
    summary: { ...EMPTY_PRINT_TASK_SUMMARY, unfinishedCount: 3 },
  });
});

// 0 is a valid id, but an empty text is not. A null id falls back to `clientTaskId`, and
// `notified: '0'` counts as not told.
test('only failures that have an id and were not told are offered', () => {
  const rows = [
    { id: 0, status: 'FAIL' },
    { id: null, clientTaskId: 'c', status: 'fail' },
    { id: '', status: 'fail' },
    { id: 4, status: 'fail', notified: true },
    { id: 5, status: 'success' },
    { id: 6, status: 'fail', notified: '0' },
    null,
  ];
  expect(pickUnnotifiedFailIds(rows)).toEqual([0, 'c', 6]);
});

// The timeout 'x' is unusable, so the limit of 180 s applies: 180 still runs and 181 stops, even
// with a print pending. Failures that were already told end the poll without a popup.
test.each([
  [{ unfinishedCount: 1, unnotifiedFailCount: 2 }, 180, false, 'running', 0],
  [{ unfinishedCount: 1, unnotifiedFailCount: 2 }, 181, true, 'timeout', 2],
  [{ recentDoneCount: 1 }, 0, false, 'running', 0],
  [{}, 0, true, 'running', 0],
  [{ failCount: 1 }, 0, false, 'finished', 0],
])('%j after %d s, pending %s: %s', (summary, elapsedSeconds, pendingActive, stopReason, popupCount) => {
  expect(decidePolling({ summary, elapsedSeconds, pendingActive, pollTimeoutSeconds: 'x' })).toEqual({
    stopReason,
    popupCount,
    shouldContinue: stopReason === 'running',
    shouldPopup: popupCount > 0,
  });
});

// 5 s doubles to 10 and 20; nine failures would give 2560 s and are cut to 60.
test('failures double the wait up to a minute', () => {
  const waitAfter = (consecutiveFailures: number) =>
    resolveBackoffPlan({ consecutiveFailures, baseIntervalSeconds: 5 }).intervalSeconds;
  expect([0, 1, 2, 9].map(waitAfter)).toEqual([5, 10, 20, 60]);
});

// 50 is cut to 20 per call, 7.9 is rounded down to 7, and 0.5 falls back to 10.
test.each([
  [50, [20, 5]],
  [7.9, [7, 7, 7, 4]],
  [0.5, [10, 10, 5]],
])('25 ids with the batch size %d go in calls of %j', (size, lengths) => {
  expect(chunkRetryIds([...Array(25).keys()], size).map(({ length }) => length)).toEqual(lengths);
});

test('the ball shows only after a failure, and counts all unfinished tasks', () => {
  expect(getPrintBallState({ unfinishedCount: 5, hasFail: false }).visible).toBe(false);
  // Without a `badgeText` the text is formatted from the count, and 150 becomes '99+'.
  expect(getPrintBallState({ unfinishedCount: 150, hasFail: true })).toEqual({
    visible: true,
    danger: true,
    text: '99+',
    count: 150,
  });
});
