/** @jest-environment jsdom */
import { LocalizationProvider } from '@client/base/i18n/localization';
import { HandheldScanner } from '@client/platform/handheld-scanner/index.web';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { KeyboardProvider } from '../number-keys/KeyboardProvider';
import { NumberField } from '../number-keys/NumberField';
import { VAREdavider } from '../provider/VAREdavider';
import { hearScans } from './scanChannel';

// The provider's scanner imports the package without `.web`, so this gives it the same web
// implementation that the tests import directly.
jest.mock('@client/platform/handheld-scanner', () =>
  jest.requireActual('@client/platform/handheld-scanner/index.web'),
);
jest.mock('../number-keys/useHardwareKeys', () => jest.requireActual('../number-keys/useHardwareKeys.web'));

const BARCODE = '6900000000014';
const UNIQUE_CODE = 'U5000010001';

/**
 * A clock for the key events that only moves forward, also from one test to the next.
 */
let time = 10_000;
// `showText` adds its field outside the rendered tree, so unmounting does not remove it.
afterEach(() => document.body.replaceChildren());

/** Presses a key `pause` milliseconds after the last one. A text field takes the character, as in a browser. */
function press(key: string, pause: number) {
  time += pause;
  const target = document.activeElement ?? document.body;
  const event = new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true });
  // The event's own time is read-only and would show how fast the test runs, not the intended
  // pause.
  Object.defineProperty(event, 'timeStamp', { value: time });
  // `dispatchEvent` returns false if a listener has prevented the default, so a key that the
  // scanner takes is not typed. "Enter" is longer than one character and adds no text either.
  const isTyped = target.dispatchEvent(event) && key.length === 1;
  if (isTyped && target instanceof HTMLInputElement) target.value += key;
}

const type = (text: string, pause: number) => act(() => [...text].forEach((key) => void press(key, pause)));

/** Scans a code with a slow key after each of the given numbers of characters. */
const scan = (code: string, slowAfter: readonly number[] = []) =>
  act(() => {
    // Separates the code from whatever was typed before it.
    time += 500;
    // Index 1 is the second character, which then comes 60 ms after the first instead of 8. For
    // the 13 digits of `BARCODE`, index 13 is Enter.
    [...code, 'Enter'].forEach((key, index) => void press(key, slowAfter.includes(index) ? 60 : 8));
  });

function showNumber(value: number) {
  const codes: string[] = [];
  const confirmed: string[] = [];
  render(
    <KeyboardProvider>
      <HandheldScanner onCode={(code) => codes.push(code)} />
      <NumberField testID="field" value={value} confirmHandlerOk={(text) => confirmed.push(text)} />
    </KeyboardProvider>,
    { wrapper: LocalizationProvider },
  );
  fireEvent.press(screen.getByTestId('field'));
  return { codes, confirmed };
}

function showText(isSearch = false, ignoresTextFields = false) {
  const codes: string[] = [];
  render(<HandheldScanner ignoresTextFields={ignoresTextFields} onCode={(code) => codes.push(code)} />);
  const field = document.body.appendChild(document.createElement('input'));
  // The mark by which a field lets codes go to `onCode` even when the scanner ignores text fields.
  if (isSearch) {
    field.setAttribute('autocorrect', 'off');
    field.dataset['scans'] = 'leave';
  }
  // `press` sends its keys to the focused element.
  field.focus();
  return { codes, field };
}

const SLOW_KEYS = [
  ['no slow key', BARCODE, []],
  ['a slow key after the first', BARCODE, [1]],
  ['a slow key after the fifth', BARCODE, [5]],
  ['two slow keys', BARCODE, [4, 9]],
  ['a slow Enter', BARCODE, [13]],
  ['a letter before the slow key', UNIQUE_CODE, [1]],
] as const;

test.each(SLOW_KEYS)('a code with %s leaves the typed number as it was', (_, code, slowAfter) => {
  const { codes, confirmed } = showNumber(7);
  type('12', 150);
  scan(code, slowAfter);
  // The typed 12 is confirmed once, without any digit of the code, and the code is reported once.
  expect([codes, confirmed]).toEqual([[code], ['12']]);
});

test.each(SLOW_KEYS)('a code with %s leaves the text of a note and of a search', (_, code, slowAfter) => {
  for (const isSearch of [false, true]) {
    const { codes, field } = showText(isSearch);
    type('By noon', 150);
    scan(code, slowAfter);
    expect([codes, field.value]).toEqual([[code], 'By noon']);
    // Without this, the second round would run with two scanners listening.
    screen.unmount();
    field.remove();
  }
});

// With `ignoresTextFields`, an unmarked field keeps the digits as text and no code is reported.
test.each([
  [true, [[BARCODE], '']],
  [false, [[], BARCODE]],
])('on a page without scans, a code leaves a field with `codesLeaveField` (%s)', (leaves, expected) => {
  const { codes, field } = showText(leaves, true);
  scan(BARCODE);
  expect([codes, field.value]).toEqual(expected);
});

// Even eight digits followed by Enter must stay a quantity at a typist's pace, and replace the 7
// shown at first.
test.each([
  ['1250', 45],
  ['1234567', 70],
  ['12345678', 80],
])('the quantity %s, typed with %s ms between the keys, is no code', (text, pause) => {
  const { codes, confirmed } = showNumber(7);
  type(text, pause);
  act(() => press('Enter', pause));
  expect([codes, confirmed]).toEqual([[], [text]]);
});

// Five digits at 20 ms are quick but still a note, and so are eleven digits at 80 ms.
test.each([
  ['delivery before noon', 50],
  ['12500', 20],
  ['13800000001', 80],
])('the note "%s", typed with %s ms between the keys, is no code', (text, pause) => {
  const { codes, field } = showText();
  type(text, pause);
  act(() => press('Enter', pause));
  expect([codes, field.value]).toEqual([[], text]);
});

test('a code reaches the page that opens before its end, and without such a page the host is told', () => {
  const onUnawaitedScan = jest.fn();
  const onScan = jest.fn();
  render(<VAREdavider value={{ isPDA: true, onUnawaitedScan }} />);
  scan(BARCODE);
  // No page has called `hearScans` yet, so the code goes to the host.
  expect(onUnawaitedScan).toHaveBeenCalledTimes(1);

  // Nine of the 13 digits arrive before the page starts to listen, and the other four and Enter
  // after it.
  type(BARCODE.slice(0, 9), 8);
  // Declared out here because `act` does not hand back what its callback obtains.
  let stop = () => {};
  act(() => {
    stop = hearScans(onScan);
  });
  type(BARCODE.slice(9), 8);
  act(() => press('Enter', 8));
  // The page gets the whole code, not just the last four digits, and the host's count stays at 1.
  expect([onScan.mock.calls, onUnawaitedScan.mock.calls.length]).toEqual([[[BARCODE]], 1]);
  act(stop);
});
