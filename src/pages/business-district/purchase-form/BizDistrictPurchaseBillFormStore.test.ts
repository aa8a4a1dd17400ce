/*
 * Drives the purchase store through a test session and checks what reaches the save operation,
 * rather than how the form looks. The cases cover the required provider, discount arithmetic,
 * saving again as an edit, goods in boxes, and the sums left to a user without the price right.
 */
import { purchaseBillOps } from '@client/contract/purchaseBills';
import { sameValue } from '@/billing/items/billFormItem';
import { withoutHiddenSums } from '@/billing/money/bottomSums';
import { purchaseSession } from '@/pages/purchase-flow/testPurchaseSession';
import { BizDistrictPurchaseBillFormStore } from './BizDistrictPurchaseBillFormStore';

const session = purchaseSession();
const open = (id?: string) => session.open(BizDistrictPurchaseBillFormStore, id);
/**
 * Undefined until a save has been sent, which is how the first test proves that a refused save
 * never reaches the service.
 */
const lastSave = () => session.service.callsOf(purchaseBillOps.save).at(-1)?.params['jsonparam'] as object;

test('a purchase needs a provider, sends its empty items, and fills the chat app for "card"', async () => {
  const { line, mill } = await session.start({ sales_cash_autosum: '5' });
  const store = await open();
  await store.setSkus([line({ num: 3, price: 20.55 })]);
  await expect(store.save()).rejects.toThrow('Supplier is empty');
  expect(lastSave()).toBeUndefined();

  await store.chooseProvider(mill);
  // The order matters: the discount is set, the lines are priced again with it, and then the new
  // total is put into the pay field.
  store.updateFormItemPropsForKey('maindiscount', sameValue('0.333'));
  store.caculateGoodsPrice();
  store.handleTotalSumToPayway();
  const { bottomItems = [], pk } = await store.save();
  // 20.55 x 0.333 x 3, of which only the amount is rounded.
  expect(lastSave()).toMatchObject({
    remark: '',
    fileid: '',
    finpay_weixinpay: 20.53,
    details: [{ realprice: 6.84315, total: 20.53 }],
  });
  expect(lastSave()).not.toHaveProperty('roundoffNew');
  expect(bottomItems.at(-1)).toMatchObject({ type: 'billAgain', screen: 'PurchaseBillForm' });

  // Opening the bill by the pk that the save returned makes the next save an edit of the same
  // bill.
  const saved = await open(pk);
  await saved.save();
  expect(lastSave()).toMatchObject({ action: 'edit', pk });
});

test('goods in boxes are bought by the piece', async () => {
  const { line, mill } = await session.start();
  const store = await open();
  await store.chooseProvider(mill);
  // Three boxes of 12 pieces must be sent as 36, both in the line and in the total.
  await store.setSkus([line({ num: 3, price: 20, conversionCoefficient: 12 })]);
  await store.save();
  expect(lastSave()).toMatchObject({ totalnum: 36, details: [{ num: 36 }] });
});

test('without the right to purchase prices a verified sum is the only amount', async () => {
  const { line } = await session.start();
  const store = await open();
  store.bizParamStore.updateSensitiveField('purprice', '0');
  await store.setSkus([line({ num: 10 })]);
  // The verified sum is stored as -40 but shown as 40. With the price right gone, the quantity of
  // 10 is the only other sum left.
  store.saveVertifyData({ finpay_verifysum: -40, finpay_verifybillids: '7' });
  const sums = withoutHiddenSums(store.bottomSumItems).flat();
  expect(sums.map(({ value }) => value)).toEqual([10, 40]);
});
