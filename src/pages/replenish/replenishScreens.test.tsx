import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { providerReturnNoticeKind } from '../../../local-server/book/kinds/providerReturnNotice';
import { purchaseOrderKind } from '../../../local-server/book/kinds/purchaseOrder';
import { ENGLISH_LOGIN } from '../../../local-server/seed/accounts';
import { styles } from '../../../local-server/seed/goods';
import { COAT, TestShop } from '../../../local-server/TestShop';

async function step(sku: number, steps: number) {
  const buttons = await screen.findAllByLabelText(steps > 0 ? /\+1$/ : /-1$/);
  for (let count = 0; count < Math.abs(steps); count += 1) fireEvent.press(buttons[sku]!);
}

test('goods to buy and to return become an order and a notice, and leave the cart', async () => {
  let shop!: TestShop;
  await renderPage('SmartReplenishList', undefined, {
    login: ENGLISH_LOGIN,
    beforeLaunch(service) {
      shop = new TestShop(service);
      shop.set.params.set('pured_smart_replenish_default_num', '0');
    },
  });
  const { code, dwid } = shop.set.table(styles).get(COAT);
  fireEvent.changeText(await screen.findByPlaceholderText('Search style no. or name'), code);
  await pressText(code);
  await screen.findAllByLabelText(/\+1$/);
  await pressText('Add to cart');
  await screen.findByText('Please enter a quantity above 0', { includeHiddenElements: true });
  await step(0, 3);
  await step(1, -2);
  await step(2, 1);
  await screen.findByText('Restock 4 · Return 2');
  fireEvent.press(screen.getAllByTestId('layer_mask')[0]!);
  await screen.findByText(/not saved/);
  await pressText('Cancel');
  await pressText('Add and open cart');
  await waitFor(() => expect(currentRoute().name).toBe('ReplenishList'));
  const note = await screen.findByLabelText('Note');

  // What is entered in the cart stays while the user adds goods, and sizes without a quantity leave it.
  await step(0, 1);
  fireEvent.changeText(note, 'By sea');
  fireEvent.press(screen.getAllByLabelText('Back').at(-1)!);
  await pressText(code);
  await screen.findByText('Restock 5 · Return 2');
  await step(2, -1);
  await pressText('Add and open cart');
  await waitFor(() => expect(currentRoute().name).toBe('ReplenishList'));
  await screen.findByDisplayValue('By sea');
  await pressText('Save');
  await screen.findByText('Ordered: 4 pcs, styles: 1');
  const [order] = shop.newBills(purchaseOrderKind);
  const [notice] = shop.newBills(providerReturnNoticeKind);
  expect([order, notice]).toMatchObject([
    { partnerId: dwid, totalNum: '4', remark: 'By sea' },
    { partnerId: dwid, totalNum: '2' },
  ]);
  await pressText('Purchase orders');
  await waitFor(() => expect(currentRoute()).toMatchObject({ name: 'BillCenter' }));
});
