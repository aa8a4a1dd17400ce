import { dateUtil } from '@client/base/date/dateUtil';
import { offered, press, pressText, renderWithSheets } from '@client/vek-component/drop-sheet/testSheet';
import { act, screen } from '@testing-library/react-native';
import { type ComponentProps, createRef } from 'react';
import { CalendarMode } from './CalendarMode';
import { type CalendarHandle, CalendarViewV2 } from './CalendarViewV2';
import { calendarDateUtil } from './calendarDateUtil';

const onDateSelected = jest.fn();

beforeEach(() => {
  // A Wednesday.
  jest.useFakeTimers({ now: new Date(2026, 4, 20, 23, 50) });
  onDateSelected.mockClear();
});
afterEach(() => jest.useRealTimers());

const show = (props: Partial<ComponentProps<typeof CalendarViewV2>> = {}) =>
  renderWithSheets(<CalendarViewV2 onDateSelected={onDateSelected} {...props} />);

/** Returns and clears the calls since the last check. */
const told = () => onDateSelected.mock.calls.splice(0);
const previous = () => press(screen.getByTestId('calendar-previous'));

async function choose(...texts: string[]) {
  await press(screen.getByTestId('calendar-mode'));
  for (const text of texts) await press(screen.getAllByText(text).at(-1)!);
  await pressText('Confirm');
}

test('steps back from the current period by the chosen unit', async () => {
  show();
  expect([told(), screen.getByText('26-05-20')]).toEqual([[], expect.anything()]);
  await previous();
  expect([told(), screen.getByText('26-05-19')]).toEqual([[['2026-05-19', '2026-05-19']], expect.anything()]);

  for (const [mode, present, before, head] of [
    ['Week', ['2026-05-18', '2026-05-24'], ['2026-05-11', '2026-05-17'], '05-11/05-17'],
    ['Month', ['2026-05-01', '2026-05-31'], ['2026-04-01', '2026-04-30'], '2026-04'],
    ['Year', ['2026-01-01', '2026-12-31'], ['2025-01-01', '2025-12-31'], '2025'],
  ] as const) {
    await choose(mode);
    expect(told()).toEqual([present]);
    await press(screen.getByTestId('calendar-next'));
    expect(told()).toEqual([]);
    await previous();
    expect(told()).toEqual([before]);
    expect(screen.getAllByText(head)[0]).toBeVisible();
  }
});

test('confirming the same mode keeps its period, unless the mode was pressed', async () => {
  show();
  await choose('Week');
  await previous();
  told();
  await choose();
  expect(told()).toEqual([['2026-05-11', '2026-05-17']]);
  await choose('Week');
  expect(told()).toEqual([['2026-05-18', '2026-05-24']]);
  await choose('Reset');
  expect(told()).toEqual([['2026-05-20', '2026-05-20']]);
});

test('a custom period has no strip', async () => {
  show();
  await choose('Custom', '4', '12');
  expect(told()).toEqual([['2026-05-04', '2026-05-12']]);
  screen.getByText('26-05-04/26-05-12');
  expect(screen.queryByTestId('calendar-previous')).toBeNull();
  await choose('Custom', '12');
  expect(told()).toEqual([['2026-05-12', '2026-05-12']]);
  screen.getByText('2026-05-12');
});

test('a new mode from the parent is shown and changes nothing else', async () => {
  const { update } = show();
  await previous();
  told();
  update(<CalendarViewV2 mode={CalendarMode.month} onDateSelected={onDateSelected} />);
  expect([told(), screen.getByText('26-05-19')]).toEqual([[], expect.anything()]);
  await press(screen.getByTestId('calendar-mode'));
  expect(offered()).toEqual(['Day', 'Week', 'Month*', 'Year', 'Custom']);
});

test('the range calendar opens once, and leaves the mode as it is', async () => {
  const ref = createRef<CalendarHandle>();
  show({ ref });
  await act(async () => {
    ref.current!.show();
    ref.current!.show();
    await jest.advanceTimersByTimeAsync(300);
  });
  await press(screen.getAllByText('19').at(-1)!);
  await press(screen.getAllByText('8').at(-1)!);
  await pressText('Confirm');
  expect(told()).toEqual([['2026-05-08', '2026-05-19']]);
  screen.getByText('26-05-08/26-05-19');
  screen.getByTestId('calendar-previous');
  expect(screen.queryByText('Confirm')).toBeNull();
});

test('weeks end on Sunday', () => {
  jest.setSystemTime(new Date(2026, 4, 24, 1));
  expect([calendarDateUtil.weekStartDate(), calendarDateUtil.weekEndDate()]).toEqual([
    '2026-05-18',
    dateUtil.currentDate(),
  ]);
});

test.each([
  ['2026-02-27', '2026-03-02', ['2026-02-28', '2026-03-01']],
  ['2026-02-27', '2026-02-28', []],
  ['2026-02-27', '2026-02-01', []],
  ['', '2026-02-01', []],
  ['soon', '2026-02-01', []],
])('the days between %s and %s are %s', (a, b, days) => {
  expect(calendarDateUtil.dateDiff(a, b)).toEqual(days);
});
