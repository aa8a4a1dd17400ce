/*
 * Tests the store of the purchase order form with a local server and no rendered form. Orders are
 * filled in, saved and opened again by their id, so the tests cover both what is sent and what is
 * read back. The session is shared, but each test starts it anew with the parameters it needs.
 */
import { purchaseOrderOps } from '@client/contract/purchaseOrders';
import { waitFor } from '@testing-library/react-native';
import { M } from '@/billing/goods/testGoods';
import { sameValue } from '@/billing/items/billFormItem';
import { withoutHiddenSums } from '@/billing/money/bottomSums';
import { PayKey } from '@/billing/money/payWays';
import type { Navigation } from '@/core/navigation/Navigation';
import { partners } from '../../../../local-server/seed/partners';
import { purchaseSession } from '../testPurchaseSession';
import { PurchaseOrderBillFormStore } from './PurchaseOrderBillFormStore';
import { savedPurchaseOrderActions } from './savedPurchaseOrderActions';

const session = purchaseSession();
const open = (id?: string) => session.open(PurchaseOrderBillFormStore, id);

test('boxes are ordered in pieces, and the order comes back with its deposit, discount and remark', async () => {
  const { line, mill } = await session.start();
  const store = await open();
  await store.chooseProvider(mill);
  // 12 pieces to a box: 3 boxes are sent as 36 pieces and 1 box as 12, together 48.
  const box = { conversionUnit: '7', show_conversionUnit: 'Box', conversionCoefficient: 12 };
  await store.setSkus([
    line({ num: 3, price: 20, ...box }),
    line({ num: 1, price: 20, discount: 0.9, realprice: 18, ...box }, M),
  ]);
  store.handleTotalSumToPayway();
  // The total is not carried over as a payment, so the deposit of 100 below is entered by hand.
  expect(store.paywayTotal).toBe(0);
  store.updateFormItemPropsForKey(PayKey.cash, sameValue(100));
  store.updateFormItemPropsForKey('rem', sameValue('By sea'));
  const { pk } = await store.save();
  const sent = session.service.callsOf(purchaseOrderOps.save).at(-1)?.params['jsonparam'];
  expect(sent).toMatchObject({ totalnum: 48, details: [{ num: 36 }, { num: 12 }] });

  const edited = await open(pk);
  // The prices survive the way through the server: 20 without a discount, and 20 × 0.9 = 18.
  expect(edited.skus.map(({ realprice }) => Number(realprice))).toEqual([20, 18]);
  expect([edited.fromItemsMap.get('rem')?.value, edited.historyPayTotal]).toEqual(['By sea', 100]);
  const openCopy = jest.fn();
  savedPurchaseOrderActions(edited, { navigation: {} as Navigation, openCopy, onChanged() {} }).copy();
  // copy gives no promise to wait for here, so the test waits for the call itself.
  await waitFor(() => expect(openCopy).toHaveBeenCalled());
  // The copy counts in boxes again, 3 and 1, not in the pieces that were sent.
  expect(openCopy.mock.lastCall[1].skus).toMatchObject([{ num: 3 }, { num: 1, discount: '0.9' }]);

  edited.caculateGoodsPrice();
  // 36 × 20 = 720 and 12 × 18 = 216 make 936. Recalculating must leave the second line its own
  // discount.
  expect(edited.totalsum).toBe(36 * 20 + 12 * 18);
});

test('a provider who is chosen after the goods gives them his discount', async () => {
  const { goods, line, mill } = await session.start({ sales_discount_mode: '2' });
  goods.set.table(partners).change(mill.id, { discount: '0.9' });
  await goods.sync();
  const store = await open();
  await store.setSkus([line({ num: 10, price: 20 })]);
  // The promise is dropped on purpose; the line below waits for the change of provider to take
  // effect on the goods.
  void store.chooseProvider(mill);
  await store.customerDidChanged();
  // 10 × 20 = 200, less a tenth, is 180.
  expect(store.totalsum).toBe(180);
});

test('a new order has no menu, and one without a provider is not sent', async () => {
  const { line } = await session.start({ enable_ticket_share_by_image: '1' });
  const store = await open();
  expect(store.navRightItems).toEqual([]);
  await store.setSkus([line()]);
  await expect(store.save()).rejects.toThrow("Supplier can't be empty");
  // The check stops the order before any request is made.
  expect(session.service.callsOf(purchaseOrderOps.save)).toEqual([]);

  // Saved through the api, which passes by the form's check, since this order has no provider
  // either.
  const { pk } = await store.api.savePurchaseOrderForm({ jsonparam: { action: 'add', details: [line()] } });
  expect((await open(pk)).navRightItems.map(({ key }) => key).join(' ')).toBe(
    'print finish copy copyAs printPreview billChangeHistory',
  );
});

test('without the right to purchase prices a verified sum is the only amount', async () => {
  const { line } = await session.start();
  const store = await open();
  store.bizParamStore.updateSensitiveField('purprice', '0');
  await store.setSkus([line({ num: 10 })]);
  store.saveVertifyData({ finpay_verifysum: -40, finpay_verifybillids: '7' });
  const sums = withoutHiddenSums(store.bottomSumItems).flat();
  // What is left is the 10 pieces and the verified sum, shown as 40 although it was stored as -40.
  // The sum of the goods is missing.
  expect(sums.map(({ value }) => value)).toEqual([10, 40]);
});

test('ending an order marks what has not come as terminated', async () => {
  const { line, mill } = await session.start();
  const store = await open();
  await store.chooseProvider(mill);
  await store.setSkus([line({ num: 10 })]);
  const { pk } = await store.save();
  const saved = await open(pk);
  await saved.finishBill();
  const { dataList } = await saved.api.fetchList({ jsonparam: { id: pk } });
  // None of the 10 pieces had come, yet nothing is outstanding once the order is ended.
  expect(dataList).toMatchObject([{ deliveryflag: expect.any(String), flag: '4', diffnum: '0' }]);
});
