import { DiyAlertMode, DiyAlertView } from '@client/base/dialogs/DiyAlertView';
import { DialogField } from '@client/base/dialogs/InputCard';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { HandheldScanner } from '@client/platform/handheld-scanner';
import { codesLeaveField } from '@client/platform/handheld-scanner/codesLeaveField';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef, type ReactElement, useState } from 'react';
import { TextInput, type TextInputProps, View } from 'react-native';
import type { InputHandle } from '../number-keys/KeyboardAvoidContext';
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

/** Opens the number keys of a field. Returns what it and the scanner have reported. */
function openNumberKeys(): string[] {
  const events: string[] = [];
  render(
    <KeyboardProvider>
      <HandheldScanner onCode={(code) => events.push(`code ${code}`)} />
      <NumberField testID="number" value={3} confirmHandlerOk={(text) => events.push(text)} />
    </KeyboardProvider>,
    { wrapper: LocalizationProvider },
  );
  fireEvent.press(screen.getByTestId('number'));
  return events;
}

const enterHidden = (text: string) =>
  fireEvent(screen.UNSAFE_getByType(TextInput), 'submitEditing', { timeStamp: time, nativeEvent: { text } });

test('what was typed on the number keys is handed over before the code', () => {
  const events = openNumberKeys();
  fireEvent.press(screen.getByTestId('key_2'));
  act(() => {
    changeHidden(BARCODE);
    enterHidden(BARCODE);
  });
  expect(events).toEqual(['2', `code ${BARCODE}`]);
});

/** Keys that follow the last ones after `wait` milliseconds, in which a blocked terminal delivers nothing. */
type Keys = [wait: number | 'blocked', keys: string, pause: number];

/** Presses keys that reach the hidden field. "<" is Backspace. */
function pressHidden(runs: readonly Keys[], onEnter = () => {}) {
  let text = '';
  const pass = (pause: number) => {
    time += pause;
    act(() => jest.advanceTimersByTime(pause));
  };
  for (const [wait, keys, pause] of runs) {
    if (wait === 'blocked') time += 2000;
    else pass(wait);
    for (const key of keys) {
      pass(pause);
      if (key === '\n') {
        enterHidden(text);
        text = '';
        onEnter();
      } else {
        text = key === '<' ? text.slice(0, -1) : text + key;
        changeHidden(text);
      }
    }
  }
}

test.each<[string, Keys[], string[]]>([
  ['a quantity', [[0, '12\n', 200]], ['12']],
  ['a quantity by two quick thumbs', [[0, '120\n', 80]], ['120']],
  ['an amount with a comma', [[0, '12500,50\n', 150]], ['12500.5']],
  [
    'a price with some quick keys',
    [
      [0, '12.', 60],
      [0, '50\n', 150],
    ],
    ['12.5'],
  ],
  [
    'a corrected quantity',
    [
      [0, '12', 150],
      [900, '<<35<\n', 150],
    ],
    ['3'],
  ],
  [
    'the same quantity twice',
    [
      [0, '15\n', 200],
      [0, '15\n', 200],
    ],
    ['15', '15'],
  ],
  [
    'a quantity, and a code soon after',
    [
      [0, '8', 200],
      [400, `${BARCODE}\n`, 5],
    ],
    ['8', `code ${BARCODE}`],
  ],
  ['a code that comes slowly', [[0, `${BARCODE}\n`, 150]], [`code ${BARCODE}`]],
  [
    'a code with a pause',
    [
      [0, '6', 5],
      ['blocked', `${BARCODE.slice(1)}\n`, 5],
    ],
    [`code ${BARCODE}`],
  ],
  [
    'a short code with a pause',
    [
      [0, '1', 5],
      ['blocked', '203\n', 5],
    ],
    ['code 1203'],
  ],
  ['a short code with letters that comes slowly', [[0, 'A-1\n', 150]], ['code A-1']],
])("a terminal's own keys press the number keys, and codes do not: %s", (_, runs, expected) => {
  jest.useFakeTimers();
  const events = openNumberKeys();
  pressHidden(runs, () => fireEvent.press(screen.getByTestId('number')));
  jest.useRealTimers();
  expect(events).toEqual(expected);
});

test.each([
  ['keys that a busy client handles all at once', 1],
  // Android also submits a field when the Enter key of a numeric keypad is released.
  ['keys of a numeric keypad', 2],
])('%s reach the input that Enter leads to', (_, submits) => {
  const typed: string[] = [];
  const next = createRef<InputHandle>();
  render(
    <KeyboardProvider>
      <HandheldScanner onCode={(code) => typed.push(`code ${code}`)} />
      <NumberField
        testID="number"
        confirmHandlerOk={(text) => typed.push(text)}
        onSubmitEditing={() => next.current?.focus()}
      />
      <NumberField ref={next} confirmHandlerOk={(text) => typed.push(`next ${text}`)} />
    </KeyboardProvider>,
    { wrapper: LocalizationProvider },
  );
  fireEvent.press(screen.getByTestId('number'));
  act(() => {
    for (const text of ['12', '125']) {
      time += 200;
      changeHidden(text);
      time += 100;
      for (let count = 0; count < submits; count += 1) {
        time += 90;
        enterHidden(text);
      }
    }
  });
  expect(typed).toEqual(['12', 'next 5']);
});

test.each([
  ['once', 200, []],
  ['also when it is released', 200, [90]],
])('Enter skips fields if it is pressed quickly and reported %s', (_, pause, releases) => {
  const typed: string[] = [];
  const fields = ['S', 'M', 'L'].map((size) => ({ size, ref: createRef<InputHandle>() }));
  render(
    <KeyboardProvider>
      <HandheldScanner onCode={(code) => typed.push(`code ${code}`)} />
      {fields.map(({ size, ref }, index) => (
        <NumberField
          key={size}
          ref={ref}
          confirmHandlerOk={(text) => typed.push(`${size} ${text}`)}
          onSubmitEditing={() => fields[index + 1]?.ref.current?.focus()}
        />
      ))}
    </KeyboardProvider>,
    { wrapper: LocalizationProvider },
  );
  act(() => {
    fields[0]?.ref.current?.focus();
    changeHidden('1');
    const start = time + 200;
    for (const at of [0, pause].flatMap((press) => [press, ...releases.map((after) => press + after)])) {
      time = start + at;
      enterHidden('1');
    }
    time += 300;
    changeHidden('13');
    time += 200;
    enterHidden('13');
  });
  expect(typed).toEqual(['S 1', 'L 3']);
});

test('a number whose keys were pressed quickly by hand is taken by "Done"', () => {
  const events = openNumberKeys();
  for (const [pause, text] of [
    [180, '1'],
    [180, '12'],
    [65, '125'],
  ] as const) {
    time += pause;
    changeHidden(text);
  }
  fireEvent.press(screen.getByTestId('key_confirm'));
  expect(events).toEqual(['125']);
});

test.each<[string, string, number, string[]]>([
  ['keep a price', '12.50', 200, ['12.5']],
  ['drop the beginning of a code', '12345', 20, []],
  ['drop a code that no number can be, however late', BARCODE, 2000, []],
])('number keys that close after quick keys without Enter %s', (_, keys, wait, expected) => {
  jest.useFakeTimers();
  const events = openNumberKeys();
  pressHidden([
    [0, keys, 50],
    [wait, '', 0],
  ]);
  fireEvent.press(screen.getByTestId('key_confirm'));
  jest.useRealTimers();
  expect(events).toEqual(expected);
});

test('a short code that arrives at once is no quantity, even if Enter comes late', () => {
  const events = openNumberKeys();
  changeHidden('1203');
  time += 150;
  enterHidden('1203');
  expect(events).toEqual(['code 1203']);
});

test('a code whose first keys came before the number keys opened is no quantity', () => {
  const events = openNumberKeys();
  fireEvent.press(screen.getByTestId('key_confirm'));
  changeHidden('69000000000');
  fireEvent.press(screen.getByTestId('number'));
  changeHidden(BARCODE);
  enterHidden(BARCODE);
  expect(events).toEqual([`code ${BARCODE}`]);
});

test('a code that is being typed when the number keys close is no quantity', () => {
  const events = openNumberKeys();
  fireEvent.press(screen.getByTestId('key_8'));
  for (let length = 1; length <= BARCODE.length; length += 1) {
    time += 15;
    changeHidden(BARCODE.slice(0, length));
    if (length === 5) fireEvent.press(screen.getByTestId('key_confirm'));
  }
  enterHidden(BARCODE);
  expect(events).toEqual(['8', `code ${BARCODE}`]);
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
