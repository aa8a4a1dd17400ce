import { DialogHost } from '@client/base/dialogs/DialogHost';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { act, fireEvent, render as renderBare, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { type ContextType, createRef, type ReactNode } from 'react';
// biome-ignore lint/style/noRestrictedImports: the back key is a React Native event
import { DeviceEventEmitter, Dimensions, ScrollView, StyleSheet, Text, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { type InputHandle, KeyboardAvoidContext } from './KeyboardAvoidContext';
import { KeyboardAvoidScrollView } from './KeyboardAvoidScrollView';
import { KeyboardProvider } from './KeyboardProvider';
import { KeyboardSearchPanel } from './KeyboardSearchPanel';
import { NumberField } from './NumberField';
import { confirmedText, type NumberRules, typeKey } from './numberText';
import { PopoverKeyboard } from './PopoverKeyboard';
import { placePopover } from './placePopover';
import { pressKeys } from './testKeys';

const render = (content: ReactElement) => renderBare(content, { wrapper: LocalizationProvider });

const renderWithKeys = (content: ReactNode) =>
  render(
    <KeyboardProvider>
      {content}
      <DialogHost />
    </KeyboardProvider>,
  );

/** The capture phase of a touch outside the keys. The touched control gets its press afterwards. */
function touchElsewhere() {
  const [content] = screen.UNSAFE_root.findAll(({ props }) => props.onStartShouldSetResponderCapture);
  act(() => void content?.props.onStartShouldSetResponderCapture());
}

test.each<[keys: string, confirmed: string | undefined, rules?: NumberRules]>([
  ['1 2', '12'],
  ['0 0 7', '7'],
  ['. 5 . 0', '0.5'],
  ['- 2', '-2'],
  ['2 -', '-2'],
  ['2 - -', '2'],
  ['- 0', '0'],
  ['-', undefined],
  ['<-', '3'],
  ['Clear', ''],
  ['1 2 3 4 5 6 7 8 9 . 1 2 3 4 5', '12345678.1234'],
  ['- 2 . 5', '25', { isNegative: false, isPrecision: false }],
  ['.', undefined, { isPrecision: false }],
])('on a field that shows 35, the keys %s confirm %p', (keys, confirmed, rules = {}) => {
  const pending = keys
    .split(' ')
    .reduce<string | undefined>(
      (text, key) => typeKey(text, '35', /\d/.test(key) ? Number(key) : key, rules),
      undefined,
    );
  expect(confirmedText(pending)).toBe(confirmed);
});

describe.each([
  ['bar', false],
  ['popover', true],
])('the keys in the %s', (_, usePoperKeyBoard) => {
  function renderTwoFields() {
    const values: string[] = [];
    const second = createRef<InputHandle>();
    const field = (name: string) => ({
      usePoperKeyBoard,
      testID: name,
      value: 7,
      confirmHandlerOk: (value: string) => values.push(`${name} ${value}`),
    });
    renderWithKeys(
      <>
        <NumberField {...field('first')} onSubmitEditing={() => second.current?.focus()} />
        <NumberField {...field('second')} ref={second} />
      </>,
    );
    fireEvent.press(screen.getByTestId('first'));
    return values;
  }

  test('show what is typed, hand it over once and follow the focus', () => {
    const values = renderTwoFields();
    pressKeys('12');
    expect(screen.getByTestId('first', { includeHiddenElements: true })).toHaveTextContent('12');
    expect(values).toEqual([]);
    pressKeys('\n-3\n');
    expect(values).toEqual(['first 12', 'second -3']);
    expect(screen.queryByTestId('key_confirm')).toBeNull();
  });

  test('hand nothing over from a field that was only passed', () => {
    const values = renderTwoFields();
    pressKeys('\n4');
    touchElsewhere();
    expect(values).toEqual(['second 4']);
    expect(screen.queryByTestId('keyboard_popover')).toBeNull();
  });
});

test('the back key closes the popover and discards the entry', () => {
  const onValue = jest.fn();
  renderWithKeys(<NumberField usePoperKeyBoard testID="field" value={7} confirmHandlerOk={onValue} />);
  fireEvent.press(screen.getByTestId('field'));
  pressKeys('9');
  act(() => DeviceEventEmitter.emit('hardwareBackPress'));
  expect(screen.queryByTestId('keyboard_popover')).toBeNull();
  expect(onValue).not.toHaveBeenCalled();
  expect(screen.getByTestId('field')).toHaveTextContent('7');
});

test('a touch elsewhere hands the entry over and keeps the bar; a dialog closes the bar', () => {
  const onValue = jest.fn();
  renderWithKeys(<NumberField testID="field" confirmHandlerOk={onValue} />);
  fireEvent.press(screen.getByTestId('field'));
  pressKeys('9');
  touchElsewhere();
  expect(onValue.mock.calls).toEqual([['9']]);
  expect(screen.getByTestId('keyboard_bar')).toBeOnTheScreen();

  act(() => void modalPortal.show(<Text>Dialog</Text>, { animation: false }));
  expect(screen.queryByTestId('keyboard_bar', { includeHiddenElements: true })).toBeNull();
});

test.each([
  ['last', false, 120],
  ['first', true, 20],
])('the scroll view lifts a covered input, and returns to the %s one', (_, returnsToFirst, opened) => {
  jest.useFakeTimers();
  let avoidance!: ContextType<typeof KeyboardAvoidContext>;
  render(
    <KeyboardAvoidScrollView mode="ScrollView" testID="rows" returnsToFirst={returnsToFirst}>
      <KeyboardAvoidContext.Consumer>
        {(value) => {
          avoidance = value;
          return null;
        }}
      </KeyboardAvoidContext.Consumer>
    </KeyboardAvoidScrollView>,
  );
  const scrollTo = jest.spyOn(screen.UNSAFE_getByType(ScrollView).instance, 'scrollTo').mockClear();
  const padding = () =>
    StyleSheet.flatten(screen.getByTestId('rows').props.contentContainerStyle).paddingBottom;
  const scroll = (y: number) =>
    fireEvent.scroll(screen.getByTestId('rows'), { nativeEvent: { contentOffset: { y } } });
  const settle = (work: () => void) =>
    act(() => {
      work();
      jest.advanceTimersByTime(50);
    });

  scroll(20);
  settle(() => avoidance.onFocus(-5));
  expect([padding(), scrollTo.mock.calls]).toEqual([undefined, []]);

  settle(() => avoidance.onFocus(100));
  scroll(120);
  settle(() => {
    avoidance.onBlur();
    avoidance.onFocus(-44);
  });
  expect([padding(), scrollTo.mock.calls]).toEqual([224, [[{ y: 120, animated: false }]]]);

  scroll(300);
  settle(avoidance.onBlur);
  expect([padding(), scrollTo.mock.lastCall]).toEqual([undefined, [{ y: opened, animated: true }]]);

  // A value beside which the keys open next must not move any more.
  settle(() => avoidance.onFocus(100));
  const reveal = () => avoidance.reveal({} as View, () => {});
  settle(() => {
    avoidance.onBlur();
    reveal();
  });
  expect([padding(), scrollTo.mock.lastCall]).toEqual([undefined, [{ y: 300, animated: false }]]);
  scrollTo.mockClear();
  settle(reveal);
  expect(scrollTo).not.toHaveBeenCalled();
  jest.useRealTimers();
});

test.each([
  ['left', { x: 900, y: 400 }, { x: 574, y: 300 }],
  ['left', { x: 100, y: 760 }, { x: 166, y: 552 }],
  ['bottom', { x: 1200, y: 700 }, { x: 952, y: 454 }],
  ['top', { x: 500, y: 20 }, { x: 370, y: 66 }],
] as const)(
  'a popover wanted at the %s of %p stays in the window and off its value',
  (placement, anchor, corner) => {
    const window = { width: 1280, height: 800 };
    expect(
      placePopover({ ...anchor, width: 60, height: 40 }, { width: 320, height: 240 }, window, placement, 6),
    ).toEqual(corner);
  },
);

test('the popover stays above the navigation bar', () => {
  const { height } = Dimensions.get('window');
  render(
    <SafeAreaInsetsContext value={{ top: 24, right: 0, bottom: 48, left: 0 }}>
      <PopoverKeyboard
        measure={(tell) => tell({ x: 20, y: height - 150, width: 60, height: 40 })}
        placement="left"
        offset={6}
        onItemClick={() => {}}
      />
    </SafeAreaInsetsContext>,
  );
  const { top, height: own } = StyleSheet.flatten(screen.getByTestId('keyboard_popover').props.style);
  expect(top + own).toBeLessThanOrEqual(height - 48);
});

test('the popover follows its value when the system keyboard closes', () => {
  let y = 100;
  render(
    <PopoverKeyboard
      measure={(tell) => tell({ x: 20, y, width: 60, height: 40 })}
      placement="bottom"
      offset={6}
      onItemClick={() => {}}
    />,
  );
  const top = () => StyleSheet.flatten(screen.getByTestId('keyboard_popover').props.style).top;
  act(() => void DeviceEventEmitter.emit('keyboardDidShow', { endCoordinates: { height: 260 } }));
  const before = top();
  y = 180;
  act(() => void DeviceEventEmitter.emit('keyboardDidHide'));
  expect(top() - before).toBe(80);
});

test('an input clears the keyboard again after the phone was turned', () => {
  jest.useFakeTimers();
  const onFocus = jest.fn();
  const measure = jest
    .spyOn(View.prototype as unknown as View, 'measureInWindow')
    .mockImplementation((tell) => tell(0, 300, 100, 40));
  const before = Dimensions.get('window');
  renderWithKeys(
    <KeyboardAvoidContext value={{ offsetTop: 0, onFocus, onBlur() {}, reveal() {} }}>
      <NumberField testID="field" />
    </KeyboardAvoidContext>,
  );
  fireEvent.press(screen.getByTestId('field'));
  expect(onFocus.mock.calls).toEqual([[expect.any(Number)]]);
  expect(onFocus.mock.lastCall[0]).toBeLessThan(0);

  act(() => Dimensions.set({ window: { ...before, width: 844, height: 390 } }));
  act(() => jest.runAllTimers());
  expect(onFocus).toHaveBeenCalledTimes(2);
  expect(onFocus.mock.lastCall[0]).toBeGreaterThan(0);
  act(() => Dimensions.set({ window: before }));
  measure.mockRestore();
  jest.useRealTimers();
});

test('the search panel treats the keys as text', () => {
  const onSearch = jest.fn();
  render(<KeyboardSearchPanel tabs={['All']} onSearch={onSearch} />);
  pressKeys('00-1');
  fireEvent.press(screen.getByTestId('key_<-'));
  expect(onSearch).toHaveBeenLastCalledWith('00-');
});
