/*
 * Renders the app's shared controls and drives them by presses, layout events and a fake clock.
 * Controls that open a dialog are rendered through `withDialogs`, since their content appears in
 * `DialogHost` and not inside the control. `press` also moves the clock on, so the time spent in
 * presses counts towards the delays under test. Measurements are stubbed or sent as events,
 * because the test renderer computes no layout.
 */
import { DialogHost } from '@client/base/dialogs/DialogHost';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';
import { DividerLineH, DividerLineV } from '@client/vek-component/layout/dividers';
import { act, fireEvent, render, screen, within } from '@testing-library/react-native';
import { Dimensions, Pressable, StyleSheet, Text, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { BottomActionBtn } from './bottom-action-btn/BottomActionBtn';
import { Button, type ButtonProps } from './button/Button';
import { ButtonRow } from './button/ButtonRow';
import { DropDownList } from './drop-down/DropDownList';
import { LighText } from './ligh-text/LighText';
import { ModalSelectList } from './modal-select-list/ModalSelectList';
import { showSubMenuModal } from './sub-menu-modal/showSubMenuModal';
import { TopNotifacationView } from './top-notifacation/TopNotifacationView';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/**
 * The async form also lets promises settle between timers, which storage, dialogs and button
 * actions may need before the next check.
 */
const pass = (ms = 300) => act(() => jest.advanceTimersByTimeAsync(ms));

async function press(text: string) {
  fireEvent.press(screen.getByText(text));
  await pass();
}

test('a button fires at most once a second, also across re-renders, and never while disabled', async () => {
  const save = jest.fn();
  // Each call makes a new `onPress` function, so the pause between presses must not depend on the
  // function staying the same.
  const button = (disabled = false) => (
    <BottomActionBtn text="Save" disabled={disabled} onPress={() => save()} />
  );
  render(button());
  // Each press takes 300 ms, so the three presses start at 0, 300 and 600 ms, all within the first
  // second. The wait of 1000 ms below ends the pause, which leaves `disabled` as the only reason
  // for the next press to fail.
  await press('Save');
  screen.update(button());
  await press('Save');
  await press('Save');
  expect(save).toHaveBeenCalledTimes(1);
  await pass(1000);
  screen.update(button(true));
  await press('Save');
  expect(save).toHaveBeenCalledTimes(1);
  screen.update(button());
  await press('Save');
  expect(save).toHaveBeenCalledTimes(2);
});

test('a button is busy until its action succeeds or fails', async () => {
  let refuse = (_reason: Error) => {};
  const send = jest.fn(() => {
    const answer = new Promise<void>((_, reject) => {
      refuse = reject;
    });
    // The caller shows the error; the button only has to become enabled again.
    return answer.catch(() => {});
  });
  render(<Button text="Send" onPress={send} />);
  const isBusy = () => screen.getByRole('button').props.accessibilityState.busy;
  await press('Send');
  // Five seconds are well past the pause of one second, so only the unfinished action can block
  // the second press.
  await pass(5000);
  await press('Send');
  expect([send.mock.calls.length, isBusy()]).toEqual([1, true]);
  // `refuse` belongs to the latest promise. Its rejection frees the button, and the next press
  // starts a new promise that is left open, hence busy again.
  refuse(new Error('no network'));
  await pass();
  await press('Send');
  expect([send.mock.calls.length, isBusy()]).toEqual([2, true]);
});

test('two buttons with labels too long for a row are stacked, main button first', () => {
  const buttons: ButtonProps[] = [{ text: 'Отмена' }, { kind: 'main', text: 'Сохранить и напечатать' }];
  render(<ButtonRow buttons={buttons} />);
  const layoutAt = (width: number) => {
    // The element is looked up anew after the event, because the new width can change its style
    // and the order of its children.
    const row = () => screen.root.find(({ props }) => props.onLayout);
    fireEvent(row(), 'layout', { nativeEvent: { layout: { width } } });
    const titles = screen
      .getAllByRole('button')
      .map((button) => within(button).getByText(/./).props.children);
    return [StyleSheet.flatten(row().props.style).flexDirection ?? 'column', ...titles];
  };
  const [cancel, main] = buttons.map(({ text }) => text);
  // The Tab key follows the order of the buttons, not the direction of the layout.
  expect(layoutAt(700)).toEqual(['row', cancel, main]);
  // At 340 the labels no longer fit side by side, and the main button moves from second to first
  // place.
  expect(layoutAt(340)).toEqual(['column', main, cancel]);
});

// The mark ! stands for a highlighted piece. Adjacent matches stay separate in 'xababy', but a
// text made up of nothing but matches is expected as one piece. An empty or missing keyword leaves
// the text whole, and an empty text gives no piece.
test.each([
  ['abcab', 'ab', ['ab!', 'c', 'ab!']],
  ['xababy', 'ab', ['x', 'ab!', 'ab!', 'y']],
  ['abab', 'ab', ['abab!']],
  ['abc', '', ['abc']],
  ['abc', undefined, ['abc']],
  ['', 'ab', []],
])('%s shows where it has %s', (text, keyWord, expected) => {
  render(
    <LighText keyWord={keyWord} textStyle={{ fontSize: 20 }}>
      {text}
    </LighText>,
  );
  // The outer text holds the pieces as child elements, so keeping only elements with a plain
  // string drops it and leaves the pieces in reading order.
  const pieces = screen
    .UNSAFE_queryAllByType(Text)
    .filter(({ props }) => typeof props.children === 'string')
    .map(({ props }) => props.children + (StyleSheet.flatten(props.style)?.color === '#ff5500' ? '!' : ''));
  expect(pieces).toEqual(expected);
});

test("a divider's height prop overrides its style, while its width may come from the style", () => {
  render(<DividerLineH height={2} style={{ height: 5 }} />);
  expect(screen.root).toHaveStyle({ height: 2 });
  render(<DividerLineV width={2} style={{ width: 5 }} />);
  expect(screen.root).toHaveStyle({ width: 5 });
});

const withDialogs = (page?: React.ReactNode) => (
  <LocalizationProvider>
    {page}
    <DialogHost />
  </LocalizationProvider>
);

// Three choices take 3 * 44 = 132. An empty list keeps a height of 100, and thirty choices, which
// would need 1320, stop at 400.
test.each([
  [3, 132],
  [0, 100],
  [30, 400],
])('a list of %i choices is %i high', async (count, height) => {
  deviceInfoUtil.saveUsedRemValue(1);
  const window = { width: 375, height: 800, scale: 1, fontScale: 1 };
  act(() => Dimensions.set({ window, screen: window }));
  const measure = jest.spyOn(View.prototype as View, 'measureInWindow');
  // Reports x, y, width and height of the button, so the list has a place to open from.
  measure.mockImplementation((report) => report(300, 20, 44, 44));

  const items = Array.from({ length: count }, (_, index) => ({ title: String(index) }));
  render(withDialogs(<DropDownList items={items} onItemClickAtIndex={() => {}} content="More" />));
  await pass();
  await press('More');
  const borders = 2;
  expect(screen.getByTestId('drop_down_list')).toHaveStyle({ width: 108, height: height + borders });
  measure.mockRestore();
});

test('a list near the end of the page stays above the navigation bar', async () => {
  const window = { width: 375, height: 800, scale: 1, fontScale: 1 };
  act(() => Dimensions.set({ window, screen: window }));
  const measure = jest.spyOn(View.prototype as View, 'measureInWindow');
  // The button ends at 644 and the navigation bar starts at 800 - 48 = 752, which leaves 108.
  // Three choices need 132 plus borders, so a list simply placed below the button would run into
  // the bar.
  measure.mockImplementation((report) => report(100, 600, 44, 44));
  const items = ['Spring', 'Summer', 'Autumn'].map((title) => ({ title }));
  render(
    <SafeAreaInsetsContext value={{ top: 24, right: 0, bottom: 48, left: 0 }}>
      {withDialogs(<DropDownList items={items} onItemClickAtIndex={() => {}} content="Season" />)}
    </SafeAreaInsetsContext>,
  );
  await pass();
  await press('Season');
  const { top, height } = StyleSheet.flatten(screen.getByTestId('drop_down_list').props.style);
  expect(top + height).toBeLessThanOrEqual(800 - 48);
  measure.mockRestore();
});

test('one or several rows can be checked and are returned, or none where that is allowed', async () => {
  render(withDialogs());
  await pass();
  // The length of the title identifies the row in the result: Red is 3, Blue 4 and Green 5.
  const datas = ['Red', 'Blue', 'Green'].map((title) => ({
    title,
    data: title.length,
    checked: title === 'Red',
  }));
  const chosen: number[][] = [];
  // In the first run Green replaces Blue and the preset Red, giving 5. With several allowed, Blue
  // and Green join Red. In the last run the second press on Green unchecks it, and confirming
  // returns an empty list.
  for (const options of [{}, { multipleSelect: true }, { canBeEmpty: true }]) {
    act(() =>
      ModalSelectList.show({
        title: 'Colour',
        ...options,
        datas,
        onConfirm: ({ items }) => chosen.push(items.map(({ data }) => data)),
      }),
    );
    await press('Blue');
    await press('Green');
    if (options.canBeEmpty) await press('Green');
    await press('Confirm');
    // The dialog must be gone before the next run, or its rows would be found twice by title.
    expect(screen.queryByText('Colour')).toBeNull();
  }
  expect(chosen).toEqual([[5], [3, 4, 5], []]);
});

test('one notice at a time is shown, and the page below stays interactive', async () => {
  const usePage = jest.fn();
  const openChat = jest.fn();
  render(
    withDialogs(
      <Pressable onPress={usePage}>
        <Text>page</Text>
      </Pressable>,
    ),
  );
  await pass();
  // No time passes between the two calls, so the second notice has to replace the first even
  // before that has settled.
  act(() => TopNotifacationView.show({ content: 'first' }));
  act(() => TopNotifacationView.show({ content: 'second', onClick: openChat }));
  await pass();
  expect([screen.queryByText('first'), screen.getByText('second')]).toEqual([null, expect.anything()]);
  // The page is pressed while the notice is still up; the press must reach the page and leave the
  // notice open for the next one.
  await press('page');
  await press('second');
  expect([usePage.mock.calls.length, openChat.mock.calls.length]).toEqual([1, 1]);
  expect(screen.queryByText('second')).toBeNull();
  TopNotifacationView.dismiss();
});

test('the sub-menu closes with a choice', async () => {
  render(withDialogs());
  await pass();
  const onChange = jest.fn();
  const value = ['Pick', 'Check', 'Send'].map((title) => ({ title, iconName: 'bill' }));
  act(() => showSubMenuModal({ title: 'Stock', value, onChange }));
  await press('Check');
  // One call with one argument: the chosen entry itself, not its index or title.
  expect(onChange.mock.calls).toEqual([[value[1]]]);
  expect(screen.queryByText('Stock')).toBeNull();
});
