/*
 * Walks through the way of paying a supplier that the hint on the adjustment form describes, and
 * compares the server's books before and after. The debt is posted before the app launches; then a
 * purchase bill without goods offsets it, and both the supplier's balance and the cash account
 * must move.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { renderPage } from '@/app/testing/renderPage';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import { partnerBalances } from '../../../../../local-server/book/balances';
import { providerAdjustmentKind } from '../../../../../local-server/book/kinds/providerAdjustment';
import { accountBalances } from '../../../../../local-server/book/money';
import { ENGLISH_LOGIN } from '../../../../../local-server/seed/accounts';
import { TestShop } from '../../../../../local-server/TestShop';

const supplier = { id: '9001', title: 'Redgate Garments' };
const CASH_ACCOUNT = '1';

test('"Adjust debt" says that it pays nothing, and a supplier is paid in the way that it describes', async () => {
  let shop!: TestShop;
  await renderPage(
    'DueAdjustEdit',
    { providerItem: supplier },
    {
      login: ENGLISH_LOGIN,
      // Has to happen before the launch, so that the debt exists when the first page asks for it.
      beforeLaunch(service) {
        shop = new TestShop(service);
        const debt = { shopId: '1', partnerId: supplier.id, total: '61.5' };
        shop.book.post(providerAdjustmentKind, debt, { operatorId: '101' });
      },
    },
  );
  // The hint must name the very steps that are pressed below.
  await screen.findByText(/no money is paid.*“Purchase bill”.*no goods.*“···”.*“Offset”/);
  // Read from the server's book at each call, so the same function serves before and after the
  // payment.
  const figures = () => [partnerBalances(shop.book)(supplier.id), accountBalances(shop.book)(CASH_ACCOUNT)];
  const [balance, cash] = figures().map(Number);

  const dwItem = { dwid: supplier.id, dwName: supplier.title };
  await act(async () => masterNavigator.navigate('PurchaseBillForm', { dwItem }));
  await screen.findByText('Purchase bill');
  fireEvent.press(await screen.findByTestId('purchase_bill_nav_more_btn'));
  await pressText('Offset');
  await pressText('¥61.5');
  await pressText('Confirm');
  await pressText('Settle');
  await pressText('Save');
  await screen.findByText('Purchase saved');
  // A balance of -61.5 with 500 in cash would end as 0 and 438.5. An adjustment alone would leave
  // the cash as it was.
  expect(figures().map(Number)).toEqual([balance! + 61.5, cash! - 61.5]);
});
