/*
 * Drives the adjustment page as a user would, from a refused save to a booked one. The test
 * follows one quantity field through no change, an invalid number and a valid one, and then looks
 * at the bill in the service's book.
 */
import type { GoodsRecord } from '@client/contract/goods';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { stockAdjustmentKind } from '../../../../local-server/book/kinds/stockAdjustment';
import { skuStock } from '../../../../local-server/book/stock';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { skus } from '../../../../local-server/seed/goods';
import { COAT, TestShop } from '../../../../local-server/TestShop';

test('a typed quantity is booked as the difference to the stock that was shown', async () => {
  let shop!: TestShop;
  await renderPage(
    'GoodsInvAdjust',
    { model: {} as GoodsRecord, pk: COAT, name: 'Coat', code: 'A3' },
    {
      login: ENGLISH_LOGIN,
      // The shop is needed later for reading the book, and the service exists only from here on.
      beforeLaunch: (service) => {
        shop = new TestShop(service);
      },
    },
  );
  const { colorid, sizeid } = shop.set
    .table(skus)
    .all()
    .find(({ styleid }) => styleid === COAT)!;
  const field = await screen.findByTestId(`sku_${colorid}_${sizeid}_num`);
  await pressText('Save');
  await screen.findByText('No quantity was changed');
  // A negative stock is refused with a message about the number.
  fireEvent.changeText(field, '-1');
  await screen.findByText(/number/);

  const stock = Number(skuStock(shop.book, '1', { styleId: COAT, colorId: colorid, sizeId: sizeid }));
  fireEvent.changeText(field, String(stock + 6));
  await pressText('Save');
  await waitFor(() => expect(currentRoute().name).not.toBe('GoodsInvAdjust'));
  // The bill has the difference of 6, not the typed total.
  expect(shop.newBills(stockAdjustmentKind)).toMatchObject([{ totalNum: '6' }]);
});
