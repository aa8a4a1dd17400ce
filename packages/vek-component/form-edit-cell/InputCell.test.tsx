/*
 * Tests the input row through a parent that owns the text, so that the assertions see what a real
 * form would receive as well as what is on screen. The helpers imitate a user who focuses, types
 * and leaves. Focusing comes first where normalising matters, because it marks the text as not yet
 * typed and blur changes only typed text. The caret calculation is also tested directly.
 */
import { formatPhone } from '@client/base/util/appUtils';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from 'react-native';
import { ThrottleButton } from '../controls/ThrottleButton';
import { typeText } from '../testing/typeText';
import { InputCell, type InputCellProps } from './InputCell';
import { InputValidatorType } from './InputValidatorType';
import { keptCaret } from './keptCaret';

/**
 * Refreshed at each render of `Owner`, so it is to be read after the update has been rendered.
 */
const owner = { text: '', replace: (_: string) => {} };

/** A parent that holds the text and lets a test replace it. */
function Owner({ start, ...props }: Partial<InputCellProps> & { start: string }) {
  const [text, setText] = useState(start);
  owner.text = text;
  owner.replace = setText;
  // `value` and `onChangeText` follow the spread, so a case can't replace them. The placeholder is
  // how `field` finds the input.
  return <InputCell placeholder="amount" {...props} value={text} onChangeText={setText} />;
}

const field = () => screen.getByPlaceholderText('amount');
const enter = () => fireEvent(field(), 'focus');
const type = (text: string) => fireEvent.changeText(field(), text);
/**
 * The blur handler is async. Awaiting `act` lets a check that resolves at once finish before the
 * assertions.
 */
const leave = () =>
  act(async () => {
    fireEvent(field(), 'blur');
  });

// The long account number has 19 digits, more than a JavaScript number holds exactly, so it must
// not pass through one. "abc" stays although the row starts with 5, because only typed numbers are
// remembered for putting back.
test.each<[string, string, Partial<InputCellProps>, string]>([
  ['a number', '007', { keyboardType: 'numeric' }, '7'],
  ['decimals', '1.50', { keyboardType: 'decimal-pad' }, '1.5'],
  ['a long account number', '6222021234567890123', { keyboardType: 'numeric' }, '6222021234567890123'],
  ['a text', '007', {}, '007'],
  ['a code', '08', { keyboardType: 'numeric', validatorType: InputValidatorType.numString }, '08'],
  ['a phone number', '0108', { keyboardType: 'numeric', validatorType: InputValidatorType.phone }, '0108'],
  ['nothing', '', { keyboardType: 'numeric' }, ''],
  ['no number at all', 'abc', { keyboardType: 'numeric' }, 'abc'],
  [
    'what a check puts in its place',
    '12.345',
    { keyboardType: 'numeric', validator: () => ({ value: '12.35' }) },
    '12.35',
  ],
  [
    'what a last check puts in its place',
    'a-1',
    { validatorOnBlur: async (text) => ({ value: text.toUpperCase() }) },
    'A-1',
  ],
])('normalises %s on blur', async (_, typed, props, expected) => {
  render(<Owner start="5" {...props} />);
  enter();
  type(typed);
  await leave();
  expect(owner.text).toBe(expected);
});

// "1,000" can mean one or a thousand, so it is kept and reported. "0,125" can only be a decimal.
test.each([
  ['10,50', '10.5'],
  ['0,125', '0.125'],
  ['1234,5', '1234.5'],
  ['1,000', '1,000'],
  ['1,234.50', '1,234.50'],
  ['1.234,5', '1.234,5'],
])('%s, typed key by key, becomes %s', async (typed, expected) => {
  render(<Owner start="" keyboardType="decimal-pad" />);
  enter();
  typeText(field, typed);
  // Nothing is rewritten while typing; the comma is replaced on blur.
  expect(field().props.value).toBe(typed);
  await leave();
  expect(owner.text).toBe(expected);
  // An expected text that still has its comma is one that was left for the user to clear up, so
  // the error must be visible.
  expect(Boolean(screen.queryByText('Please enter a number'))).toBe(expected.includes(','));
});

// "012" is remembered as 12, and "012x" is no number, so blur restores 12 and notes the
// replacement. The first press uses up that note and only shows the field, and the second one
// saves.
test('puts the last number back for invalid input, and a button that saves shows this first', async () => {
  const save = jest.fn();
  render(
    <>
      <Owner start="" keyboardType="numeric" />
      <ThrottleButton waitsForNotice onPress={save}>
        <Text>Save</Text>
      </ThrottleButton>
    </>,
  );
  const press = () => fireEvent.press(screen.getByText('Save'));
  enter();
  type('012');
  type('012x');
  await leave();
  expect(owner.text).toBe('12');
  screen.getByText('“012x” is not a number, so 12 was put back');
  press();
  expect(save).not.toHaveBeenCalled();
  press();
  expect(save).toHaveBeenCalledTimes(1);
});

test('does not change text that was only focused, or that the parent replaced meanwhile', async () => {
  render(<Owner start="007" keyboardType="numeric" />);
  enter();
  await leave();
  expect(owner.text).toBe('007');
  enter();
  type('5');
  // The parent clears the text while 5 is still the last typed one. Blur must go by the parent's
  // value and not bring the 5 back.
  act(() => owner.replace(''));
  await leave();
  expect(owner.text).toBe('');
});

test('shows an error below the input and still passes the text on', () => {
  render(<Owner start="" validatorType={InputValidatorType.zeroToOne} />);
  // A string query matches the whole text, so the shorter message is not found inside the longer
  // one.
  const told = () =>
    ['Please enter a number', 'Please enter a number from 0 to 1'].filter((text) => screen.queryByText(text));
  const seen = ['1.2', '0.5', '', 'x', '1', '-0.1'].map((text) => {
    type(text);
    return told().join();
  });
  expect(seen).toEqual([
    'Please enter a number from 0 to 1',
    '',
    'Please enter a number',
    'Please enter a number',
    '',
    'Please enter a number from 0 to 1',
  ]);
  expect(owner.text).toBe('-0.1');
});

test('validates on blur, and ignores a stale result after the text has changed', async () => {
  // Holds the resolver of the latest check, so the test decides when the answer arrives.
  let answer = (_: { errorMsg: string }) => {};
  const validatorOnBlur = jest.fn(
    () =>
      new Promise<{ errorMsg: string }>((resolve) => {
        answer = resolve;
      }),
  );
  render(<Owner start="" validatorOnBlur={validatorOnBlur} />);
  enter();
  type('taken');
  await leave();
  await act(async () => answer({ errorMsg: 'in use' }));
  expect(screen.getByText('in use')).toBeTruthy();

  // This blur starts a second check of "taken". Typing "free" raises the check counter, so the
  // late answer no longer matches and is dropped.
  await leave();
  type('free');
  await act(async () => answer({ errorMsg: 'in use' }));
  expect(screen.queryByText('in use')).toBeNull();
});

// The zero is hidden only until the first change after focus. From then on the typed text is shown
// as it is, even while it still equals zero.
test('hides a zero on focus, but not one typed as part of 0.05', () => {
  render(<Owner start="0.00" noDisplayZero />);
  expect(field().props.value).toBe('0.00');
  enter();
  expect(field().props.value).toBe('');
  for (const text of ['0', '0.', '0.0', '0.05']) {
    type(text);
    expect(field().props.value).toBe(text);
  }
  expect(owner.text).toBe('0.05');
});

// In the first case "571 1002" follows the caret, which is 7 digits. In the regrouped text the
// last 7 digits begin at position 6.
test.each([
  ['a digit in the middle', '139 0571 1002', '139 01571 1002', '139 0157 11002', 6],
  ['a digit taken away there', '139 0571 1002', '139 071 1002', '139 0711 002', 5],
  ['a digit at the end', '139 0', '139 05', '139 05', undefined],
  ['another number in its place', '139 0571 1002', '13800000001', '138 0000 0001', undefined],
])('keeps the caret after %s', (_, before, typed, shown, place) => {
  expect(keptCaret(before, typed, shown)).toBe(place);
});

function Phone() {
  const [text, setText] = useState('139 0571 1002');
  return (
    <InputCell placeholder="amount" value={text} onChangeText={(typed) => setText(formatPhone(typed))} />
  );
}

test('keeps the caret position when the parent groups the digits', () => {
  render(<Phone />);
  enter();
  type('139 01571 1002');
  expect(field().props).toMatchObject({ value: '139 0157 11002', selection: { start: 6, end: 6 } });
});

test('suggests matching texts while the input is focused', async () => {
  // The list opens from a timer after focus, so the timers have to run before a suggestion can be
  // found.
  jest.useFakeTimers();
  const onSelectItem = jest.fn();
  render(<Owner start="" dropListDatas={['Anna', 'Boris', 'Hanna']} onSelectItem={onSelectItem} />);
  enter();
  act(() => jest.runAllTimers());
  type('nna');
  expect(screen.queryByText('Boris')).toBeNull();
  fireEvent.press(screen.getByText('Hanna'));
  // "Hanna" is second among the matches but has index 2 in the full list, and that is the index
  // reported.
  expect(onSelectItem).toHaveBeenCalledWith(2);
  expect(screen.queryByText('Anna')).toBeNull();
  jest.useRealTimers();
});
