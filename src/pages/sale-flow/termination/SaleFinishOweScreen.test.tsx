/*
 * Plays through two cases in which a colleague changes a bill while its screen is open. The test
 * writes to the shop's book directly, behind the screen's back, so the screen still shows the old
 * state when the user acts. In both cases the first try is refused, and the second has to work
 * with what is left.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { renderPage } from '@/app/testing/renderPage';
import { BillType } from '@/billing/BillType';
import { saleKind } from '../../../../local-server/book/kinds/sale';
import { saleDeliveryKind } from '../../../../local-server/book/kinds/saleDelivery';
import { saleOrderKind } from '../../../../local-server/book/kinds/saleOrder';
import { terminationKind } from '../../../../local-server/book/kinds/termination';
import { pricedLine } from '../../../../local-server/book/lines';
import { finish, followingLine } from '../../../../local-server/book/progress';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { COAT, TestShop } from '../../../../local-server/TestShop';

const BY = { operatorId: '101' };

test('after a refusal because a colleague has delivered a part, what is left can be ended', async () => {
  let shop!: TestShop;
  // The id is unknown until the bill is posted, so beforeLaunch fills it into this same object
  // before the page opens.
  const params = { billId: '', billType: BillType.Sale };
  await renderPage('SaleFinishOwe', params, {
    login: ENGLISH_LOGIN,
    beforeLaunch(service) {
      shop = new TestShop(service);
      shop.set.params.set('sales_deliver_separate_mode', '1');
      const sku = { styleId: COAT, colorId: '1', sizeId: '1' };
      const lines = [pricedLine(sku, { num: '3', price: '100', cost: '50' })];
      const sale = { shopId: '1', partnerId: shop.ann, deliversLater: true, lines };
      params.billId = shop.book.post(saleKind, sale, BY).id;
    },
  });
  // The user chooses while all 3 pieces are open. The delivery of 2 comes only afterwards, so 1 is
  // left.
  fireEvent.press((await screen.findAllByRole('checkbox', { name: 'Select all' }))[0]!);
  const sale = shop.book.get(params.billId);
  const delivery = { shopId: '1', partnerId: shop.ann, lines: [followingLine(sale, sale.lines[0]!, '2')] };
  shop.book.post(saleDeliveryKind, delivery, BY);

  await pressText('End');
  await pressText('Confirm');
  // The refusal names the quantity that is still open. The next press on Confirm closes it, and
  // the second ending covers that 1 piece.
  await screen.findByText(/still open on .* \(1\)\. .* meanwhile, by /);
  await pressText('Confirm');
  await pressText('End');
  await pressText('Confirm');
  await waitFor(() => expect(shop.newBills(terminationKind)).toMatchObject([{ totalNum: '1' }]));
});

test('an ending that a colleague has undone leaves the list when it is refused', async () => {
  let shop!: TestShop;
  const params = { billId: '', billType: BillType.SaleOrder };
  await renderPage('FinishRecord', params, {
    login: ENGLISH_LOGIN,
    beforeLaunch(service) {
      shop = new TestShop(service);
      // Two lines of the same article with different quantities give two records that can be told
      // apart by their text.
      const lines = ['5', '3'].map((num) =>
        pricedLine({ styleId: COAT, colorId: '1', sizeId: '1' }, { num, price: '100', cost: '50' }),
      );
      const order = shop.book.post(saleOrderKind, { shopId: '1', partnerId: shop.ann, lines }, BY);
      params.billId = order.id;
      finish(shop.book, order, BY);
    },
  });
  await screen.findByText('Ended 5');
  // Voids the ending of 5 while the screen still lists it, so the batch contains one record that
  // can no longer be undone.
  shop.book.disable(shop.newBills(terminationKind)[0]!.id, BY);
  await pressText('Undo several');
  await pressText('Select all');
  await pressText('Undo');
  await screen.findByText(/has been voided/);
  await waitFor(() => expect(screen.queryByText('Ended 5')).toBeNull());
  // Nothing is checked again here: the ending of 3 has stayed chosen, and the one that left the
  // list is no longer sent.
  await pressText('Undo');
  await waitFor(() => expect(shop.newBills(terminationKind)).toEqual([]));
});
