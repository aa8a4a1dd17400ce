/*
 * Corrects a stored check through the page. Each case opens a transfer of 3 coats of which 1 was
 * counted, presses one button and confirms, and the new count is then read from the book and not
 * from the screen.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { renderPage } from '@/app/testing/renderPage';
import { transferOutKind } from '../../../../local-server/book/kinds/transferOut';
import { pricedLine } from '../../../../local-server/book/lines';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { COAT, TestShop } from '../../../../local-server/TestShop';

test.each([
  ['2', 'plus'],
  ['0', 'minus'],
])('the count of a checked transfer is corrected to %s', async (corrected, button) => {
  let shop!: TestShop;
  // The same object is filled with the id in `beforeLaunch`, since the bill does not exist before.
  const params = { id: '', type: 'transferOut' as const };
  await renderPage('CheckGoodsForm', params, {
    login: ENGLISH_LOGIN,
    beforeLaunch(service) {
      shop = new TestShop(service);
      const line = pricedLine(
        { styleId: COAT, colorId: '1', sizeId: '1' },
        { num: '3', price: '20', cost: '9' },
      );
      const transfer = { shopId: '1', lines: [line], extra: { invidref: '2' } };
      const bill = shop.book.post(transferOutKind, transfer, { operatorId: '101' });
      // The counts of a check are kept by the id of the line, not by its goods.
      const nums = { [bill.lines[0]!.id]: '1' };
      shop.book.mark(bill.id, { checked: { staffId: '101', time: '2026-01-02 13:00:00', nums } });
      params.id = bill.id;
    },
  });
  const field = await screen.findByTestId(`count_sku_${COAT}_0`);
  expect(field).toHaveTextContent('1');
  fireEvent.press(screen.getByTestId(`count_sku_${COAT}_0_${button}`));
  // Both 2 and 0 differ from the 3 of the bill, so a question follows that has to be confirmed
  // too.
  await pressText('Confirm check');
  await pressText('Confirm');
  await waitFor(() =>
    expect(Object.values(shop.book.get(params.id).marks.checked!.nums)).toEqual([corrected]),
  );
});
