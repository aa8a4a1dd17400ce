import { dateUtil } from '@client/base/date/dateUtil';
import type { Period } from '@client/base/date/periods';
import { type PaneOverlay, PaneOverlayContext } from '@client/base/window/PaneOverlayContext';
import { act, screen, within } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
// biome-ignore lint/style/noRestrictedImports: the back key is a React Native event
import { DeviceEventEmitter } from 'react-native';
import { offered, press, pressText, renderWithSheets } from '../drop-sheet/testSheet';
import { DateDisplay } from './DateDisplay';

const onConfirm = jest.fn<void, [Period]>();

beforeEach(() => {
  jest.useFakeTimers({ now: new Date(2026, 4, 20, 23, 50) });
  onConfirm.mockClear();
});
afterEach(() => jest.useRealTimers());

const chip = () => screen.getByTestId('date');
const label = () => within(chip()).getByText(/./).props['children'];

async function open(props: Partial<ComponentProps<typeof DateDisplay>>) {
  renderWithSheets(<DateDisplay testID="date" onConfirm={onConfirm} {...props} />);
  await press(chip());
}

/** The confirmed periods, in the form that pages store. */
const told = () =>
  onConfirm.mock.calls.map(([{ start, end }]) => [start, end].map((day) => dateUtil.stringFromDate(day)));

test('a named period is reported on confirmation and then displayed', async () => {
  await open({ date: { start: '2026-05-14', end: '2026-05-20' } });
  expect(offered()).toEqual([
    'Today',
    'Yesterday',
    'Last 7 days*',
    'Last 15 days',
    'Last 30 days',
    'Last 12 months',
    'Custom',
  ]);
  await pressText('Yesterday');
  expect([told(), label()]).toEqual([[], 'Last 7 days']);
  await pressText('Confirm');
  expect([told(), label()]).toEqual([[['2026-05-19', '2026-05-19']], 'Yesterday']);
  expect(screen.queryByText('Confirm')).toBeNull();
});

test('a start after the end moves the end; days out of bounds can’t be chosen', async () => {
  await open({
    date: { start: '2026-05-02', end: '2026-05-03' },
    minDate: '2026-03-20',
    maxDate: new Date(),
  });
  expect(offered()).toEqual(['Today', 'Yesterday', 'Last 7 days', 'Last 15 days', 'Last 30 days', 'Custom*']);
  await press(screen.getByTestId('date-start'));
  await pressText('21');
  await pressText('12');
  await pressText('Confirm');
  expect(told()).toEqual([['2026-05-12', '2026-05-12']]);
});

test('the end is chosen in the month of the new start, or in its own if it alone is changed', async () => {
  await open({ date: { start: '2026-05-02', end: '2026-05-03' } });
  await press(screen.getByTestId('date-start'));
  await press(screen.getByTestId('calendar-back'));
  await pressText('15');
  await pressText('20');
  await press(screen.getByTestId('date-start'));
  await press(screen.getByTestId('date-end'));
  await pressText('25');
  await pressText('Confirm');
  expect(told()).toEqual([['2026-04-15', '2026-04-25']]);
});

test('the back key closes the sheet, and the next press opens it again', async () => {
  const onVisibleChange = jest.fn();
  await open({ onVisibleChange });
  act(() => void DeviceEventEmitter.emit('hardwareBackPress'));
  expect(screen.queryByText('Confirm')).toBeNull();
  await press(chip());
  expect(screen.getByText('Confirm')).toBeVisible();
  expect(onVisibleChange.mock.calls).toEqual([[true], [false], [true]]);
});

test('reset restores all dates', async () => {
  await open({ showAll: true, resetDate: { start: '', end: '' } });
  await pressText('Reset');
  expect(offered()).toContain('All*');
  await pressText('Confirm');
  expect([onConfirm.mock.calls, label()]).toEqual([[[{ start: '', end: '' }]], 'All']);
});

test('choosing by month selects whole months', async () => {
  await open({ pickerPrecision: 'month', showDetail: true });
  expect(offered()).toEqual(['This month*', 'Last 3 months', 'Last 6 months', 'Custom']);
  await pressText('Custom');
  await pressText('February');
  await pressText('March');
  await pressText('Confirm');
  expect([told(), label()]).toEqual([[['2026-02-01', '2026-03-31']], '26-02 to 26-03']);
});

test('the sheet opens inside its pane, or over the window if the pane cannot be measured', async () => {
  const overlay: PaneOverlay = {
    getOrigin: jest.fn().mockResolvedValue({ pageX: 0, pageY: 60 }),
    show: jest.fn(),
    hide: jest.fn(),
  };
  const inPane = (
    <PaneOverlayContext value={overlay}>
      <DateDisplay testID="date" onConfirm={onConfirm} />
    </PaneOverlayContext>
  );
  const { unmount } = renderWithSheets(inPane);
  await press(chip());
  expect(overlay.show).toHaveBeenCalledTimes(1);
  expect(screen.queryByText('Confirm')).toBeNull();
  unmount();
  expect(overlay.hide).toHaveBeenCalledTimes(1);

  jest.mocked(overlay.getOrigin).mockRejectedValue(new Error('not measured'));
  renderWithSheets(inPane);
  await press(chip());
  await pressText('Confirm');
  expect(told()).toEqual([['2026-05-20', '2026-05-20']]);
});
