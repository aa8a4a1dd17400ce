/*
 * Changes a given choice in the sheet and reads what confirmation hands over. It starts with types
 * 2 and 4, takes 2 away and adds 1.
 */
import { DialogHost } from '@client/base/dialogs/DialogHost';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { showBillTypeSelector } from './showBillTypeSelector';

test('changes the chosen types of picking bills on confirmation', () => {
  const onChange = jest.fn();
  render(
    <LocalizationProvider>
      <DialogHost />
    </LocalizationProvider>,
  );
  // One id is text and the other a number on purpose: both have to show up as checked chips.
  act(() => showBillTypeSelector({ value: [{ id: '2' }, { id: 4 }], onChange }));
  fireEvent.press(screen.getByRole('checkbox', { name: 'Transfer out', checked: true }));
  fireEvent.press(screen.getByRole('checkbox', { name: 'Sales order', checked: false }));
  fireEvent.press(screen.getByText('Confirm'));
  // Type 1 was chosen last but comes first, because the result follows the order of the options
  // and not that of the taps.
  expect(onChange.mock.calls).toEqual([
    [
      [
        { id: 1, name: 'Sales order' },
        { id: 4, name: 'Other stock out' },
      ],
    ],
  ]);
});
