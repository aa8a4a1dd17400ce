/*
 * Runs the sale order store against a test session with a simulated service. A test starts the
 * session with the parameters it needs, then opens a store on a new or an existing order. Several
 * tests save and open the order again in a fresh store, so that the values they compare have gone
 * through both the request and the load.
 */
import { customerOps } from '@client/contract/customers';
import { saleOrderOps } from '@client/contract/saleOrders';
import { selectMatOps } from '@client/contract/selectMats';
import { AppMode } from '@client/contract/values';
import { waitFor } from '@testing-library/react-native';
import { M } from '@/billing/goods/testGoods';
import { sameValue } from '@/billing/items/billFormItem';
import { withoutHiddenSums } from '@/billing/money/bottomSums';
import { PayKey } from '@/billing/money/payWays';
import { salesSession } from '../testSalesSession';
import { SaleOrderBillFormStore } from './SaleOrderBillFormStore';

const session = salesSession();
/**
 * Without an id the store opens on a new order, with one it loads that order.
 */
const open = (id?: string) => session.open(SaleOrderBillFormStore, id);

test('an order comes back with its customer, type and deposit, which no change of the lines moves', async () => {
  const { styleId, ann, line } = await session.start({ sales_multi_order_type: '1' });
  const store = await open();
  await store.chooseCustomer(ann);
  // Twelve pieces in two lines; the total of 2400 further down makes them 200 apiece.
  await store.setSkus([line({ num: 10 }), line({ num: 2 }, M)]);
  store.handleTotalSumToPayway();
  // The total is not carried over to the pay ways of an order: the deposit stays 0 until somebody
  // enters one.
  expect(store.paywayTotal).toBe(0);
  const [, type] = store.getOrderTypesDict();
  store.updateFormItemPropsForKey('orderType', { value: type!.name, paramValue: String(type!.sid) });
  store.updateFormItemPropsForKey(PayKey.cash, sameValue(300));
  const { pk, subTitles = [] } = await store.save();
  // Only the digits are compared, first those of the total and then those of the deposit, so
  // currency signs and separators do not matter.
  expect(subTitles.map(({ value }) => value.replace(/\D/g, ''))).toEqual(['2400', '300']);

  const edited = await open(pk);
  const shown = ['clientid', 'orderType', 'addr'].map((key) => edited.fromItemsMap.get(key)?.value);
  expect([...shown, edited.getAutoBackEnable().canBack]).toEqual(['Ann', type!.name, 'Ann Road 1', true]);
  edited.deleteSKU(styleId, 1);
  // One line is deleted and the other raised from 10 to 12 pieces, so the total is again 12 × 200
  // = 2400. The undelivered number has to follow the new quantity, and the deposit of 300 must
  // stay as it was.
  edited.skuDidChnagedAtIndex({ num: 12 }, 0, styleId);
  expect(edited.skus).toMatchObject([{ restNum: 12 }]);
  await edited.save();
  expect((await open(pk)).getModel()).toMatchObject({ totalsum: '2400', restnum: '12', finpay_cash: '300' });
});

test('a deposit that was paid later counts as received', async () => {
  const { order } = await session.start();
  const pk = await order({ finpay_cash: 100 });
  const { orderApi } = await open(pk);
  // This payment goes straight to the API and not through the form. A fresh store must then show
  // 100 + 200 = 300 as received.
  await orderApi.saveSaleOrderForm({ jsonparam: { action: 'edit', pk, details: [], cash: 200 } });
  const received = (await open(pk)).bottomSumItems.flat().find(({ title }) => title === 'Received:');
  expect(received?.value).toBe(300);
});

test.each(['0', '1'])(
  'an edit keeps the selling shop and the delivering one (shop item: %s)',
  async (mode) => {
    const { order } = await session.start({ sales_remote_deliver_mode: mode });
    const shops = { shopid: '2', invid: '3' };
    const store = await open(await order(shops));
    expect(store.savedBill).toMatchObject({ invid: '3', invName: '九堡仓库' });
    // Only the remark is edited. Both shops must therefore come back from what the store itself
    // sends, whether or not the form has a shop item.
    store.updateFormItemPropsForKey('remark', sameValue('urgent'));
    const { pk } = await store.save();
    expect((await open(pk)).getModel()).toMatchObject({ ...shops, remark: 'urgent' });
  },
);

test('a held order of another shop stays there when it is saved from its draft', async () => {
  const { order } = await session.start();
  const pk = await order({ invalidflag: '9', shopid: '2' });
  const held = await open(pk);
  const restored = await open();
  // The draft goes into a store that was opened without an id, so shop 2 can only come from what
  // the draft carries. Saving also turns the held flag 9 into 0.
  restored.restoreDraft(held.buildDraft());
  await restored.save();
  expect((await open(pk)).getModel()).toMatchObject({ shopid: '2', invalidflag: '0' });
});

test("a failed balance request does not keep the next customer's prices away", async () => {
  const { goods, line, order } = await session.start();
  const bob = { id: goods.addPartner({ pricetype: '3' }), pricetype: '3' };
  const pk = await order({ pricetype: '2', details: [line()] });
  // The failure is set before the store opens, because loading the order sends the balance request
  // by itself. The wait below makes sure that it was sent before the prices are compared.
  session.service.fail(customerOps.balanceAndScore, { code: -1, msg: 'busy' });
  const store = await open(pk);
  await waitFor(() => expect(session.service.callsOf(customerOps.balanceAndScore)).toHaveLength(1));
  expect([store.priceTypeSid, store.totalsum]).toEqual(['2', 200]);

  await store.chooseCustomer(bob);
  await store.caculatePriceDiscountForCustomerChanged(true);
  // Bob's price type 3 makes the single piece cost 300, where the order's own type 2 made it 200.
  expect(store.totalsum).toBe(300);
  expect(session.service.callsOf(selectMatOps.lastPriceBatch).at(-1)?.params).toMatchObject({
    biztype: '150',
    pk,
  });
});

test('the second-sale marks go with the customer', async () => {
  const { goods, styleId, ann, line } = await session.start({ sales_secondsale_check: '1' });
  // This earlier sale to Ann is what makes the style a second sale for her.
  goods.post(ann.id, styleId, [{ num: 1, price: 150 }]);
  const store = await open();
  // The line arrives with the mark '1' and must lose it, as no customer has been chosen yet.
  await store.setSkus([line({ repFlag: '1' })]);
  expect(store.skus[0]?.repFlag).toBe('0');
  for (const [customer, mark] of [
    [ann, '1'],
    [undefined, '0'],
  ] as const) {
    // Choosing `undefined` removes the customer, and the mark has to fall back to '0'.
    await store.chooseCustomer(customer);
    await store.loadSecondSaleData();
    expect(store.skus[0]?.repFlag).toBe(mark);
  }
});

/**
 * The keys are compared as one joined string, so their order in the menu counts as well.
 */
const SAVED = 'billETicket copy copyAs billChangeHistory';

test.each<[string, Record<string, string> | undefined, Record<string, string>, string]>([
  ['a new order', undefined, {}, 'pending loadPending'],
  ['a pending order', { invalidflag: '9' }, {}, 'pending share print loadPending'],
  ['an open order', {}, {}, `share print finish ${SAVED} wmsPick`],
  [
    'a finished order paid by code',
    { flag: '3', finpay_paystat: '8' },
    {},
    `share print ${SAVED} refund wmsPick`,
  ],
  ['separate delivery', {}, { sales_deliver_separate_mode: '1' }, `share print finish ${SAVED}`],
])('the menu of %s', async (_, fields, params, keys) => {
  const { order } = await session.start({
    enable_ticket_share_by_image: '0',
    sales_deliver_separate_mode: '0',
    ...params,
  });
  // A row without fields stands for a new order and opens without an id. An empty object is
  // truthy, so that row still creates an order and loads it.
  if (fields) session.service.change(saleOrderOps.load, fields);
  const store = await open(fields && (await order()));
  expect(store.navRightItems.map(({ key }) => key).join(' ')).toBe(keys);
});

// Either condition is enough to hide the money: the warehouse row has `show_money` switched on,
// the other row has it off in the ordinary mode.
test.each([
  ['a warehouse', AppMode.WMS, '1'],
  ['a user without the right to amounts', AppMode.VEK, '0'],
])('%s sees the quantity and a verified sum, but no other money', async (_, mode, showMoney) => {
  const { order } = await session.start({}, mode);
  const store = await open(await order({ finpay_cash: 300 }));
  store.bizParamStore.updateRoleParam('show_money', showMoney);
  // The verified sum is entered as -40 and displayed as 40. Next to the quantity of 10 it must be
  // the only figure left, so the deposit of 300 may not appear.
  store.saveVertifyData({ finpay_verifysum: -40, finpay_verifybillids: '7' });
  expect(
    withoutHiddenSums(store.bottomSumItems)
      .flat()
      .map(({ value }) => value),
  ).toEqual([10, 40]);
});
