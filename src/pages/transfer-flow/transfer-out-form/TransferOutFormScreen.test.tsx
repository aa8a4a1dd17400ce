/*
 * Follows one new transfer from copied goods to the saved bill: a save refused for want of a
 * receiving shop, the choice of that shop, the question, and the cleared page.
 */
import { dateUtil } from '@client/base/date/dateUtil';
import { act, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { testLine } from '@/billing/lines/testLines';
import { transferOutKind } from '../../../../local-server/book/kinds/transferOut';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { COAT, TestShop } from '../../../../local-server/TestShop';

test('a transfer is saved to the chosen shop after a question, and the page is ready for the next one', async () => {
  // Assigned in beforeLaunch while the page is being rendered, so it can be used only after
  // renderPage.
  let shop!: TestShop;
  const skus = [testLine({ sku: `${COAT}_1_1`, num: 5 })];
  await renderPage(
    'TransferOutForm',
    { skus, isFromCopy: true },
    {
      login: ENGLISH_LOGIN,
      beforeLaunch: (service) => {
        shop = new TestShop(service);
      },
    },
  );
  await screen.findByTestId(`spu_${COAT}`);
  await pressText('Save');
  await screen.findByText("Receiving shop can't be empty");

  await pressText(/^Receiving shop\*?$/);
  await waitFor(() => expect(currentRoute().name).toBe('ShopSelect'));
  await pressText('Market Street');
  await screen.findByTestId('item_invidref');
  await pressText('Save');
  await screen.findByText(/Save this transfer/);
  // While the question is open nothing may have been saved yet.
  expect(shop.newBills(transferOutKind)).toHaveLength(0);
  await pressText('Confirm');
  await waitFor(() => expect(shop.newBills(transferOutKind)).toHaveLength(1));
  await waitFor(() => expect(screen.queryByTestId(`spu_${COAT}`)).toBeNull());
  // The copied goods must also leave the route parameters, not just the screen.
  expect(currentRoute().params).toMatchObject({ skus: undefined });
  expect(shop.newBills(transferOutKind)[0]).toMatchObject({ totalNum: '5', prodate: dateUtil.currentDate() });
  // Lets pending updates finish first; otherwise a late question about a draft would be missed.
  await act(async () => {});
  // The draft of the saved transfer is gone.
  expect(screen.queryByText(/unsaved transfer/)).toBeNull();
});
