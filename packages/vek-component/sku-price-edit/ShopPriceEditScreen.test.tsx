/*
 * Drives the price grid as a user would, through one long edit: single cells first, then a whole
 * column, then Close. The steps build on each other, and the rows passed to `completeHandler` are
 * checked at the end.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { renderWithSheets } from '../drop-sheet/testSheet';
import { FlowContext } from '../flow/useParams';
import { typeText } from '../testing/typeText';
import { ShopPriceEditScreen } from './ShopPriceEditScreen';

// The factory calls `require` itself because Jest hoists `jest.mock` above the imports.
jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);

test('cells and whole columns take rounded prices, and hidden prices are passed back unchanged', async () => {
  const completeHandler = jest.fn();
  const rows = ['A', 'B'].map((key) => ({
    key,
    pricegroup: '',
    show_invid: key,
    purprice: '4',
    stdprice1: '9',
  }));
  const availablePriceTypeItems = ['Retail', 'Bulk', 'Fixed'].map((name, index) => ({
    priceid: `stdprice${index + 1}`,
    name,
  }));
  renderWithSheets(
    <FlowContext
      value={{ bizParams: { rows, availablePriceTypeItems, readOnlyKeys: ['stdprice3'], completeHandler } }}
    >
      <ShopPriceEditScreen />
    </FlowContext>,
  );
  expect(screen.queryByText('Purchase price')).toBeNull();
  expect(screen.getByRole('button', { name: 'Fixed' })).toBeDisabled();
  fireEvent.changeText(screen.getByLabelText('A: Retail'), '12.50');
  // '12.50x' is no number, so it is refused and the field keeps the last accepted text.
  fireEvent.changeText(screen.getByLabelText('A: Retail'), '12.50x');
  expect(screen.getByLabelText('A: Retail')).toHaveDisplayValue('12.50');
  fireEvent.changeText(screen.getByLabelText('B: Retail'), '');
  // Focus has to come first: it records the price that an ambiguous comma falls back to. These
  // rows have no `stdprice2`, so that price is '0', which blur then reveals in place of '1,000'.
  fireEvent(screen.getByLabelText('A: Bulk'), 'focus');
  typeText(() => screen.getByLabelText('A: Bulk'), '1,000');
  expect(screen.getByLabelText('A: Bulk')).toHaveDisplayValue('1,000');
  fireEvent(screen.getByLabelText('A: Bulk'), 'blur');
  expect(screen.getByLabelText('A: Bulk')).toHaveDisplayValue('0');
  const close = screen.getByText('Close');

  fireEvent.press(screen.getByText('Bulk'));
  // The emptied cell of shop B also shows an empty text, so the prompt's field is taken as the
  // last match.
  fireEvent.changeText(screen.getAllByDisplayValue('').at(-1)!, '1.005');
  fireEvent.press(screen.getByText(/Confirm/));
  // 1.005 has to round up to 1.01. Its binary value lies slightly below 1.005, so plain
  // `toFixed(2)` would give 1.00.
  await screen.findAllByDisplayValue('1.01');
  fireEvent.press(close);
  // `purprice` was never on show, yet it comes back with its '4'. The emptied cell of shop B
  // counts as '0'.
  expect(completeHandler).toHaveBeenCalledWith([
    { ...rows[0], stdprice1: '12.5', stdprice2: '1.01' },
    { ...rows[1], stdprice1: '0', stdprice2: '1.01' },
  ]);
});
