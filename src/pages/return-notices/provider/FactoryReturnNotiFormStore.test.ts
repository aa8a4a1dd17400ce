/*
 * Posts a notice of shop 2 straight into the book of the local server, lets the form store of a
 * user from shop 1 load it and stock it out, and looks at the purchase bill that results.
 */
import { container } from '@client/base/container/storeContainer';
import { billSession } from '@/billing/testBillSession';
import { bookOf } from '../../../../local-server/book/bookOf';
import { providerReturnNoticeKind } from '../../../../local-server/book/kinds/providerReturnNotice';
import { purchaseKind } from '../../../../local-server/book/kinds/purchase';
import { pricedLine } from '../../../../local-server/book/lines';
import { FactoryReturnNotiFormStore } from './FactoryReturnNotiFormStore';

const session = billSession();

test('goods leave the shop that has announced them, whoever confirms it', async () => {
  const { usertStore } = await session.open();
  // Without two different shops the test would prove nothing, so it first makes sure of the user's
  // own.
  expect(usertStore.user?.invid).toBe('1');
  const book = bookOf(session.set);
  const lines = [
    pricedLine(
      { styleId: session.goods.addStyle(), colorId: '1', sizeId: '1' },
      { num: '5', price: '20', cost: '20' },
    ),
  ];
  const notice = { shopId: '2', partnerId: session.goods.addPartner({}), lines, extra: { invid: '2' } };
  const { id } = book.post(providerReturnNoticeKind, notice, { operatorId: '101' });

  const store = container.resolve(FactoryReturnNotiFormStore);
  store.setID(id);
  await store.loadForm();
  await store.stockOut();
  // Stops the timer of the draft, which could otherwise fire after the test.
  store.draft.cancelTimer();
  // The 5 announced pieces are booked as a purchase of -5. The stock shop counts if the bill has
  // one, or else its shop.
  const { shopId, stockShopId, totalNum } = book.validBills(purchaseKind).at(-1)!;
  expect([totalNum, stockShopId ?? shopId]).toEqual(['-5', '2']);
});
