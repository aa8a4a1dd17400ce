/*
 * Checks what the form controls report to `onChange` and, for chips and entity fields, what they
 * show. Each case renders a control with a fixed value, makes one change or press and compares the
 * reported value. The values never feed back into the control, so a case covers a single step.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { CustomerForm, StaffForm } from './entityForms';
import type { ToggleType, ToggleValue } from './fieldValues';
import { NumberInputForm, RangeInputForm } from './numberForms';
import { CheckForm, SingleGridForm } from './toggleForms';

const onChange = jest.fn();
// The mock is shared, so without this the calls of one case would count in the next.
beforeEach(() => onChange.mockClear());

const chips = { CheckForm, SingleGridForm };

// Columns: control, `valueType`, stored value, expected state, value reported by a press. With
// type number, 2 is off for `CheckForm` but on for `SingleGridForm`, and both report 1.
test.each<[keyof typeof chips, ToggleType, ToggleValue | undefined, boolean, ToggleValue]>([
  ['CheckForm', 'string', '1', true, '0'],
  ['CheckForm', 'number', 2, false, 1],
  ['CheckForm', 'number', '0', true, 0],
  ['CheckForm', 'boolean', undefined, false, true],
  ['SingleGridForm', 'number', 2, true, 1],
  ['SingleGridForm', 'number', 1, true, 0],
  ['SingleGridForm', 'number', undefined, false, 1],
  ['SingleGridForm', 'string', '0', false, '1'],
])('%s of type %s with %j is on: %s, and a press reports %j', (name, valueType, value, isOn, reported) => {
  // The role query also checks the state, since it throws when no checkbox has the expected
  // `checked` value.
  const Chip = chips[name];
  render(<Chip title="x" valueType={valueType} value={value} onChange={onChange} />);
  fireEvent.press(screen.getByRole('checkbox', { checked: isOn }));
  expect(onChange).toHaveBeenCalledWith(reported);
});

test.each([
  [{}, '1.', false],
  [{}, '-', false],
  [{}, '1e3', false],
  [{}, '', true],
  [{ allowDecimals: true }, '1.23', true],
  [{ allowDecimals: true }, '1.234', false],
  [{ min: 10 }, '1', false],
])('NumberInputForm with %j takes %j: %s', (props, text, isTaken) => {
  // Comparing the whole call list also proves that a refused text reports nothing.
  render(<NumberInputForm {...props} placeholder="n" onChange={onChange} />);
  fireEvent.changeText(screen.getByPlaceholderText('n'), text);
  expect(onChange.mock.calls).toEqual(isTaken ? [[text]] : []);
});

// Going from '15' to '1' passes under a `min` of 10 because it is a deletion, while typing '1'
// into an empty field does not.
test.each([
  [0, '', '-', true],
  [0, '-', '-5', false],
  [10, '15', '1', true],
  [10, '', '1', false],
  [undefined, '1.2', '1.2.', false],
])('RangeInputForm with min %j changes %j to %j: %s', (min, start, text, isTaken) => {
  render(<RangeInputForm min={min} value={{ start, end: '99' }} onChange={onChange} />);
  fireEvent.changeText(screen.getByPlaceholderText('From'), text);
  expect(onChange.mock.calls).toEqual(isTaken ? [[{ start: text, end: '99' }]] : []);
});

const [ann, bob] = [
  { id: 1, name: 'Ann' },
  { id: 2, name: 'Bob' },
];

// The last column is the cleared value: undefined for a single entity, an empty list for several.
test.each([
  [StaffForm, false, ann, 'Ann', undefined],
  [StaffForm, true, [ann, bob], 'Ann,Bob', []],
  [CustomerForm, true, [ann, bob], 'Ann', []],
])(
  'an entity field shows its names and clears to its own kind of empty value (%#)',
  (Field, isMulti, value, text, cleared) => {
    render(<Field isMulti={isMulti} value={value} onChange={onChange} />);
    screen.getByText(text);
    fireEvent.press(screen.getByLabelText('Clear'));
    expect(onChange.mock.calls).toEqual([[cleared]]);
  },
);
