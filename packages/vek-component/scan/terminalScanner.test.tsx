import { DiyAlertMode, DiyAlertView } from '@client/base/dialogs/DiyAlertView';
import { DialogField } from '@client/base/dialogs/InputCard';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { HandheldScanner } from '@client/platform/handheld-scanner';
import { codesLeaveField } from '@client/platform/handheld-scanner/codesLeaveField';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { type ReactElement, useState } from 'react';
import { TextInput, type TextInputProps, View } from 'react-native';
import { KeyboardProvider } from '../number-keys/KeyboardProvider';
import { NumberField } from '../number-keys/NumberField';
import { ETextInput } from '../text/ETextInput';

const BARCODE = '6900000000014';
const onDialogText = jest.fn();

let time = 0;

/** Types into a field as Android does: each key changes the native text, and Enter submits it, or is a character. */
function type(keys: string, pause: number, { isSelected = false } = {}) {
  const field = () => screen.getByPlaceholderText('field');
  const { value, multiline, maxLength = Number.POSITIVE_INFINITY } = field().props;
  let text = isSelected ? '' : value;
  time += 500;
  for (const key of keys) {
    time += pause;
    if (key === '\n' && !multiline) {
      fireEvent(field(), 'submitEditing', {
        timeStamp: time,
        nativeEvent: { text },
        currentTarget: { blur() {} },
      });
    } else if (text.length < maxLength) {
      text += key;
      fireEvent(field(), 'change', { timeStamp: time, nativeEvent: { text } });
      fireEvent.changeText(field(), text);
    }
  }
}

/** Changes the text of the scanner's hidden field. */
const changeHidden = (text: string, timeStamp = time) =>
  fireEvent(screen.UNSAFE_getByType(TextInput), 'change', { timeStamp, nativeEvent: { text } });

function showField({ value: first, ...props }: TextInputProps, ignoresTextFields = false) {
  const codes: string[] = [];
  const onSubmit = jest.fn();
  function Field() {
    const [value, setValue] = useState(first);
    return (
      <ETextInput
        placeholder="field"
        value={value}
        onChangeText={setValue}
        onSubmitEditing={onSubmit}
        {...props}
      />
    );
  }
  const scanner = (
    <HandheldScanner ignoresTextFields={ignoresTextFields} onCode={(code) => codes.push(code)} />
  );
  render(<View>{scanner}</View>);
  screen.update(
    <View>
      {scanner}
      <Field />
    </View>,
  );
  return { codes, onSubmit };
}

test.each<[string, TextInputProps, { isSelected?: boolean }]>([
  ['an amount', { value: '50', keyboardType: 'numeric' }, {}],
  ['a selected amount', { value: '50', keyboardType: 'numeric' }, { isSelected: true }],
  ['a short number', { value: '12', maxLength: 4 }, {}],
  ['a note', { value: 'By noon' }, {}],
  ['a note of several lines', { value: 'By noon', multiline: true }, {}],
  ['a search by name', { value: 'Ann', autoCorrect: false, ...codesLeaveField }, {}],
])('a code that a terminal types into %s leaves it as it was', (_, field, options) => {
  const { codes, onSubmit } = showField(field);
  for (const _scan of [1, 2]) type(`${BARCODE}\n`, 6, options);
  expect([codes, screen.getByPlaceholderText('field').props.value]).toEqual([
    [BARCODE, BARCODE],
    field.value,
  ]);
  expect(onSubmit).not.toHaveBeenCalled();
});

test.each<[string, TextInputProps, string[], string]>([
  ['leaves an amount', { value: '50', keyboardType: 'numeric' }, [BARCODE], '50'],
  ['stays in a text', { value: 'No. ' }, [], `No. ${BARCODE}`],
])('on a page without scans, a code %s', (_, field, expected, text) => {
  const { codes } = showField(field, true);
  type(`${BARCODE}\n`, 6);
  expect([codes, screen.getByPlaceholderText('field').props.value]).toEqual([expected, text]);
});

test.each<[string, TextInputProps, string, number]>([
  ['a scan into a search for codes', { value: '', autoCorrect: false }, BARCODE, 6],
  ['an amount that is typed fast', { value: '', keyboardType: 'numeric' }, '12500', 20],
  ['a phone number', { value: '' }, '13800000001', 80],
])('%s stays in its field', (_, field, text, pause) => {
  const { codes, onSubmit } = showField(field);
  type(`${text}\n`, pause);
  expect([codes, screen.getByPlaceholderText('field').props.value]).toEqual([[], text]);
  expect(onSubmit).toHaveBeenCalledTimes(1);
});

test.each<[string, boolean, ReactElement, string[], string]>([
  [
    'stays in one that asks for a code',
    false,
    <DiyAlertView
      key="code"
      options={{ type: DiyAlertMode.SCAN, navigation: { navigate() {} }, plachholder: 'field' }}
      onChangeText={onDialogText}
      handlerScanClick={() => {}}
    />,
    [],
    BARCODE,
  ],
  [
    'leaves one that asks for an amount, also on a page without scans',
    true,
    <DialogField
      key="amount"
      placeholder="field"
      value="50"
      keyboardType="numeric"
      onChangeText={onDialogText}
    />,
    [BARCODE],
    '50',
  ],
])('a code that is scanned into a dialog %s', (_, ignoresTextFields, field, expected, text) => {
  const codes: string[] = [];
  render(
    <View>
      <HandheldScanner ignoresTextFields={ignoresTextFields} onCode={(code) => codes.push(code)} />
      {field}
    </View>,
  );
  type(`${BARCODE}\n`, 6);
  expect(codes).toEqual(expected);
  expect(onDialogText).toHaveBeenLastCalledWith(text);
});

test('what was typed on the number keys is handed over before the code', () => {
  const events: string[] = [];
  render(
    <KeyboardProvider>
      <HandheldScanner onCode={(code) => events.push(code)} />
      <NumberField testID="number" value={3} confirmHandlerOk={(text) => events.push(text)} />
    </KeyboardProvider>,
    { wrapper: LocalizationProvider },
  );
  fireEvent.press(screen.getByTestId('number'));
  fireEvent.press(screen.getByTestId('key_2'));
  const field = screen.UNSAFE_getByType(TextInput);
  act(() => {
    changeHidden(BARCODE);
    fireEvent(field, 'submitEditing', { nativeEvent: { text: BARCODE } });
  });
  expect(events).toEqual(['2', BARCODE]);
});

test('each code counts alone, also if the hidden field still contains the last one', () => {
  const codes: string[] = [];
  render(<HandheldScanner onCode={(code) => codes.push(code)} />);
  const field = screen.UNSAFE_getByType(TextInput);
  const scan = (code: string, text = '') => {
    for (let length = 1; length <= code.length; length += 1) changeHidden(text + code.slice(0, length));
    fireEvent(field, 'submitEditing', { nativeEvent: { text: text + code } });
  };
  scan('A-1');
  scan('A-12', 'A-1');
  scan('A-12');
  scan('A-123');
  fireEvent(field, 'submitEditing', { nativeEvent: { text: 'A-123' } });
  expect(codes).toEqual(['A-1', 'A-12', 'A-12', 'A-123']);
});

test('a code that a terminal inserts at once counts whole, also if it begins like the last one', () => {
  jest.useFakeTimers();
  const codes: string[] = [];
  render(<HandheldScanner onCode={(code) => codes.push(code)} />);
  const field = screen.UNSAFE_getByType(TextInput);
  for (const code of ['A-1', 'A-12']) {
    changeHidden(code);
    fireEvent(field, 'submitEditing', { nativeEvent: { text: code } });
    jest.advanceTimersByTime(500);
  }
  jest.useRealTimers();
  expect(codes).toEqual(['A-1', 'A-12']);
});

test.each([
  ['without a digit that was pressed seconds before', { 5: 0, '5A': 3000, '5A-': 3006, '5A-1': 3012 }],
  ['without such a digit, if it is inserted at once', { 5: 0, '5A-1': 3000 }],
  ['whole, if a busy terminal pauses while it types', { A: 0, 'A-': 900, 'A-1': 906 }],
])('a code counts %s', (_, keys) => {
  jest.useFakeTimers();
  const codes: string[] = [];
  render(<HandheldScanner onCode={(code) => codes.push(code)} />);
  for (const [text, timeStamp] of Object.entries(keys)) {
    changeHidden(text, timeStamp);
    // A busy client handles the keys late.
    jest.advanceTimersByTime(2000);
  }
  const text = Object.keys(keys).at(-1);
  fireEvent(screen.UNSAFE_getByType(TextInput), 'submitEditing', { nativeEvent: { text } });
  jest.useRealTimers();
  expect(codes).toEqual(['A-1']);
});

test.each([
  [false, true],
  [true, false],
])(
  'the hidden field takes the focus back, unless it is a field of a web page that has it (%s)',
  (ignoresTextFields, expected) => {
    jest.useFakeTimers();
    render(<HandheldScanner ignoresTextFields={ignoresTextFields} onCode={() => {}} />);
    const field = screen.UNSAFE_getByType(TextInput);
    fireEvent(field, 'focus');
    fireEvent(field, 'blur');
    const focus = jest.mocked(field.instance.focus).mockClear();
    jest.advanceTimersByTime(1000);
    jest.useRealTimers();
    expect(focus.mock.calls.length > 0).toBe(expected);
  },
);
