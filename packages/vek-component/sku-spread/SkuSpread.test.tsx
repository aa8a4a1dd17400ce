/*
 * Checks the quantity arithmetic on small maps, then drives the whole sheet through its dialog
 * host. The pure cases write each quantity as one digit, so a result reads as a string such as
 * '21', or as the refusal's text key. The sheet test is one sequence in which each tap relies on
 * the quantities left by the taps before it.
 */
import { DialogHost } from '@client/base/dialogs/DialogHost';
import { toast } from '@client/base/dialogs/toast';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { KeyboardProvider } from '../number-keys/KeyboardProvider';
import { typeNumber } from '../number-keys/testKeys';
import { showSkuSpread } from './SkuSpread';
import { stepQuantities, typeQuantities } from './spreadQuantity';

/**
 * '20' becomes the map 0 → 2, 1 → 0, so this only works for quantities of one digit.
 */
const quantities = (text: string) => new Map([...text].map((digit, index) => [String(index), Number(digit)]));

// The limit is 3 throughout. From '11', a plus on both rows would make 2 + 2 = 4, so neither row
// changes.
test.each([
  ['plus within the quantity', '11', [0], 1, '21'],
  ['plus on all rows beyond it', '11', [0, 1], 1, 'overQuantityAllowed'],
  ['minus', '11', [0, 1], -1, '00'],
  ['minus on all rows with one at 0', '20', [0, 1], -1, 'quantityBelowZero'],
])('%s', (_, from, rows, step, expected) => {
  const result = stepQuantities(quantities(from), rows.map(String), step as 1 | -1, 3);
  expect('refusal' in result ? result.refusal : [...result.quantities.values()].join('')).toBe(expected);
});

// 2.9 is cut to 2, and 2 + 1 just fits the limit of 3. A typed 3 makes 4 and is refused.
test.each([
  [2.9, 3, '21'],
  [3, 3, 'moreThanNeeded'],
  [5, Number.POSITIVE_INFINITY, '51'],
])('typing %d with at most %d', (typed, limit, expected) => {
  const result = typeQuantities(quantities('11'), ['0'], typed, limit);
  expect('refusal' in result ? result.refusal : [...result.quantities.values()].join('')).toBe(expected);
});

test('the tabs show the same quantities, and only those above 0 are confirmed', async () => {
  const skus = ['Red', 'Blue'].flatMap((colorName, colorId) =>
    ['S', 'M'].map((sizeName, sizeId) => ({ colorId, sizeId, colorName, sizeName, invnum: 9 })),
  );
  const onConfirm = jest.fn();
  const toasts = jest.spyOn(toast, 'show');
  render(
    <LocalizationProvider>
      <KeyboardProvider>
        <DialogHost />
      </KeyboardProvider>
    </LocalizationProvider>,
  );
  await act(async () => {
    showSkuSpread({
      title: 'Change',
      style: { picture: {}, code: 'A-1' },
      colorId: '0',
      sizeId: '0',
      skus,
      stockTitle: 'Stock',
      num: 3,
      chosen: [{ colorId: 0, sizeId: 1, chooseNum: 1 }],
      onConfirm,
    });
  });
  // The first tab keeps size 0 and lists the colours, so the row for colour 1 in size 1 is absent.
  expect(screen.queryByTestId('spread_1_1')).toBeNull();
  typeNumber('spread_1_0', '2');
  // The total is already 1 + 2 = 3, so this plus is refused and leaves the quantities alone.
  fireEvent.press(screen.getByTestId('spread_0_0_plus'));
  expect(toasts).toHaveBeenCalledWith('Over the quantity allowed', 2);

  fireEvent.press(screen.getByText('By size'));
  // Takes the earlier choice down to 0, which frees one piece for the plus on the third tab and
  // drops that SKU from the confirmed list.
  fireEvent.press(screen.getByTestId('spread_0_1_minus'));
  fireEvent.press(screen.getAllByRole('tab')[2]!);
  fireEvent.press(screen.getByTestId('spread_1_1_plus'));
  await act(async () => fireEvent.press(screen.getByText('Confirm')));
  expect(onConfirm).toHaveBeenCalledWith([
    { ...skus[2], chooseNum: 2 },
    { ...skus[3], chooseNum: 1 },
  ]);
});
