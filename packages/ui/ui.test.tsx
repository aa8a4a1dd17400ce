/*
 * Exercises the kit's popups and switch through rendered output. The popup tests render a
 * `DialogHost`, open something through its imperative API or a trigger, then press a visible text
 * and check what the caller was told. Timers are faked throughout, so `open` and `press` both
 * finish by running the pending ones, which lets the next line assert at once. List placement and
 * switch colours are checked from tables of cases.
 */
import { DialogHost } from '@client/base/dialogs/DialogHost';
import { slideModal } from '@client/base/dialogs/slideModal';
import { showBottomModalMenus } from '@client/vek-component/bottom-menus/showBottomModalMenus';
import { optionPickerModal } from '@client/vek-component/option-picker/optionPickerModal';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Platform, Switch as PlatformSwitch, Text, View } from 'react-native';
import { actionSheet } from './action-sheet/actionSheet';
import { DropDownBase, type DropDownProps } from './drop-down/dropDownBase';
import { placePopup } from './drop-down/placePopup';
import { Switch } from './switch/Switch';

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

/**
 * Running the timers inside `act` makes React apply the state updates they cause before the next
 * query.
 */
const settle = () => act(() => jest.runAllTimers());

function press(text: string) {
  fireEvent.press(screen.getByText(text));
  settle();
}

function open(show: () => void) {
  act(show);
  settle();
}

test("an action sheet reports the option's index, or the next index for cancel", () => {
  render(<DialogHost />);
  const onSelect = jest.fn();
  const options = { options: ['Camera', 'Album'], cancelText: 'Cancel' };
  // 'Album' is index 1. Cancel has no index of its own and reports the number of options, here 2.
  // The sheet must be gone after either press, before the loop opens it again.
  for (const choice of ['Album', 'Cancel']) {
    open(() => actionSheet.showActionSheetWithOptions(options, onSelect));
    press(choice);
    expect(screen.queryByText('Album')).toBeNull();
  }
  expect(onSelect.mock.calls).toEqual([[1], [2]]);

  // The custom container has to wrap the sheet's content, so the option is looked up inside it.
  // Without a `cancelText` the sheet shows no cancel entry.
  actionSheet.setSafeAreaContainer(({ children }) => <View testID="own">{children}</View>);
  open(() => actionSheet.showActionSheetWithOptions({ options: ['Camera'] }, onSelect));
  expect(screen.getByTestId('own')).toContainElement(screen.getByText('Camera'));
  expect(screen.queryByText('Cancel')).toBeNull();
  press('Camera');
});

test('a chip menu reports either the choice or a cancellation', () => {
  render(<DialogHost />);
  const told: unknown[] = [];
  const menus = { topTitle: 'More', options: ['Print', 'Share'] };
  const show = () =>
    open(() =>
      showBottomModalMenus(
        menus,
        (index) => told.push(index),
        () => told.push('none'),
      ),
    );
  // Each showing must add exactly one entry to `told`: the index 1 for 'Share', then 'none'. The
  // menu supplies the 'Cancel' entry itself, as `menus` doesn't name one.
  show();
  press('Share');
  show();
  press('Cancel');
  expect(told).toEqual([1, 'none']);
});

test('an option picker returns the original option and leaves lower modals open', () => {
  render(<DialogHost />);
  // This modal lies beneath the picker for the whole test and must survive each `dismiss` of the
  // picker.
  open(() => slideModal.show(<Text>Bill</Text>));
  const slot = { title: '09:00-10:00', start: '09:00:00' };
  const confirmHandler = jest.fn(() => optionPickerModal.dismiss());
  const cancelHandler = jest.fn(() => optionPickerModal.dismiss());
  const picker = { scale: 0.6, viewTitle: 'Pickup time', optionItems: [slot], confirmHandler, cancelHandler };
  const show = () => open(() => optionPickerModal.show(picker));
  show();
  press('09:00-10:00');
  show();
  // Closing the picker from code is not a cancellation, so `cancelHandler` must stay silent here.
  open(() => optionPickerModal.dismiss());
  expect(cancelHandler).not.toHaveBeenCalled();
  show();
  press('Cancel');
  // The confirm handler receives the slot with its extra `start` field intact, and the cancel
  // handler is called once with no arguments.
  expect([confirmHandler.mock.calls, cancelHandler.mock.calls]).toEqual([[[slot]], [[]]]);
  expect(screen.queryByText('Pickup time')).toBeNull();
  expect(screen.getByText('Bill')).toBeOnTheScreen();
});

test('an open drop-down shows entries that arrive later', () => {
  // The test renderer does no layout, so the trigger's box is given by hand: x 10, y 100, width
  // 80, height 30.
  jest
    .spyOn(View.prototype as unknown as { measureInWindow: unknown }, 'measureInWindow' as never)
    .mockImplementation(((report: (...box: number[]) => void) => report(10, 100, 80, 30)) as never);
  const onSelect = jest.fn();
  const page = (props: DropDownProps) => (
    <>
      <DropDownBase onSelect={onSelect} {...props}>
        <Text>Shop</Text>
      </DropDownBase>
      <DialogHost />
    </>
  );
  // Returning false from `onDropdownWillShow` keeps the list closed.
  render(page({ options: ['Main store'], onDropdownWillShow: () => false }));
  press('Shop');
  expect(screen.queryByText('Main store')).toBeNull();

  // This update leaves `onDropdownWillShow` out, so the next press opens the list while it is
  // still empty. The entries then arrive with the list already open, and 'Outlet' must report
  // index 1.
  screen.update(page({ options: [] }));
  press('Shop');
  screen.update(page({ options: ['Main store', 'Outlet'] }));
  press('Outlet');
  expect(onSelect.mock.calls).toEqual([[1]]);
  expect(screen.queryByText('Outlet')).toBeNull();
});

const window = { width: 400, height: 800 };
// A list normally starts at the trigger's lower edge: 100 + 30 = 130. At y 700 it would end at
// 930, beyond 800, so it moves above to 700 - 200 = 500. A gap of 8 remains at the window's edges:
// x becomes 400 - 100 - 8 = 292, and a list 700 high is cut to 800 - 330 - 8 = 462.
test.each([
  ['below its trigger', { x: 20, y: 100 }, 200, 'down', { x: 20, y: 130, height: 200 }],
  ['above it near the lower edge', { x: 20, y: 700 }, 200, 'down', { x: 20, y: 500, height: 200 }],
  ['above it when asked', { x: 20, y: 300 }, 200, 'up', { x: 20, y: 100, height: 200 }],
  ['inside the right edge', { x: 380, y: 100 }, 200, 'down', { x: 292, y: 130, height: 200 }],
  ['as high as there is room', { x: 20, y: 300 }, 700, 'down', { x: 20, y: 330, height: 462 }],
] as const)('a list opens %s', (_, place, height, direction, expected) => {
  const trigger = { ...place, width: 80, height: 30 };
  expect(placePopup(trigger, { width: 100, height }, window, direction)).toEqual({ width: 100, ...expected });
});

// `toEqual` ignores undefined properties, so the iOS row without a `false` colour also matches a
// track whose `false` is undefined. The last row checks that a caller's `thumbColor` passes
// through.
test.each([
  ['android', {}, { trackColor: { true: '#FF5500' }, thumbColor: '#FF5500' }],
  [
    'android',
    { color: 'red', disabled: true },
    { trackColor: { true: '#E6E6E6', false: '#E6E6E6' }, thumbColor: '#E6E6E6' },
  ],
  ['ios', { color: 'red' }, { trackColor: { true: 'red' } }],
  [
    'ios',
    { disabled: true, thumbColor: 'blue' },
    { trackColor: { true: '#FF5500', false: '#E6E6E6' }, thumbColor: 'blue' },
  ],
])('the switch on %s with %j', (os, props, colors) => {
  // The platform is read during render, so it must be replaced before `render` and can be restored
  // straight after.
  const platform = jest.replaceProperty(Platform, 'OS', os as typeof Platform.OS);
  const onChange = jest.fn();
  render(<Switch value onChange={onChange} {...props} />);
  platform.restore();
  const { trackColor, thumbColor, onValueChange } = screen.UNSAFE_getByType(PlatformSwitch).props;
  expect({ trackColor, thumbColor }).toEqual(colors);
  // A disabled switch gets no `onValueChange` at all, hence the optional call and the empty list
  // of calls.
  onValueChange?.(false);
  expect(onChange.mock.calls).toEqual('disabled' in props ? [] : [[false]]);
});
