/*
 * Tests how buttons throttle presses: the wait on a new page, the confirmation after some free
 * presses, and the busy state during a promise. The first test moves a mocked clock and checks at
 * once, while the others let real timers run so that promises and dialogs can settle. The dialog
 * test renders a DialogHost next to the button, because the question appears there and not in the
 * button.
 */
import { DialogHost } from '@client/base/dialogs/DialogHost';
import { NOTICE_MS } from '@client/base/util/PressGuard';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { ActionButton } from './ActionButton';
import { ThrottleButton } from './ThrottleButton';

const press = async (title: string) => {
  // A closing dialog still shows its buttons.
  fireEvent.press(screen.getAllByText(title).at(-1)!);
  // The pause lets promise callbacks run inside `act`, so their state updates are rendered before
  // the next check.
  await act(() => new Promise((resolve) => setTimeout(resolve, 5)));
};

test('presses that begin as the page appears are ignored, and do not delay the next one', () => {
  const onPress = jest.fn();
  render(
    <ThrottleButton waitsForNotice onPress={onPress}>
      <Text>Save</Text>
    </ThrottleButton>,
  );
  // The button decides at `pressIn` whether the page has been noticed. A bare `press` would skip
  // that decision and count at once.
  const tap = () => {
    fireEvent(screen.getByText('Save'), 'pressIn');
    fireEvent.press(screen.getByText('Save'));
  };
  const start = Date.now();
  // The tap at 0.7 is ignored and must not restart the wait: the one at 1.1 follows it by just 0.4
  // of the notice time, yet counts.
  for (const [time, presses] of [
    [0, 0],
    [0.7, 0],
    [1.1, 1],
  ] as const) {
    jest.spyOn(Date, 'now').mockReturnValue(start + time * NOTICE_MS);
    tap();
    expect(onPress).toHaveBeenCalledTimes(presses);
  }
  // Without this the clock would stand still for the tests that follow.
  jest.restoreAllMocks();
});

test('acts without confirmation the configured number of times, then asks first', async () => {
  const onPress = jest.fn();
  const onOk = jest.fn();
  const onCancel = jest.fn();
  const calls = () => [onPress, onOk, onCancel].map(({ mock }) => mock.calls.length);
  render(
    <>
      <ThrottleButton
        onPress={onPress}
        confirmConfig={{ message: 'Sure?', triggerClickTimes: 2, onOk, onCancel }}
      >
        <Text>Send</Text>
      </ThrottleButton>
      <DialogHost />
    </>,
  );

  await press('Send');
  await press('Send');
  expect(calls()).toEqual([0, 2, 0]);
  expect(screen.queryByText('Sure?')).toBeNull();

  // Both free runs are used up, so the third press asks. Cancelling doesn't give one back: the
  // fourth press asks again.
  await press('Send');
  await press('Cancel');
  expect(calls()).toEqual([0, 2, 1]);

  await press('Send');
  await press('Confirm');
  expect(calls()).toEqual([0, 3, 1]);
});

test('a button ignores presses until its promise settles, also within one frame', async () => {
  let finish = () => {};
  const save = jest.fn(() => new Promise<void>((resolve) => (finish = resolve)));
  render(<ActionButton title="Save" onPress={save} />);
  const tick = () => new Promise((resolve) => setTimeout(resolve, 5));

  // Both presses share one `act`, so the second can arrive before the busy state is rendered. It
  // has to be stopped by more than the `disabled` prop.
  await act(async () => {
    fireEvent.press(screen.getByText('Save'));
    await tick();
    fireEvent.press(screen.getByText('Save'));
  });
  expect(save).toHaveBeenCalledTimes(1);
  expect(screen.getByRole('button')).toBeBusy();

  await act(async () => finish());
  await press('Save');
  expect(save).toHaveBeenCalledTimes(2);
});
