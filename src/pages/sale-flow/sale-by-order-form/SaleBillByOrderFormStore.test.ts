/*
 * Tests delivering a sales order as a sales bill, from the quantities and payments on the form to
 * the bill that the service has stored. Each test starts a session with its own account
 * parameters, writes an order, and opens it by id in a new form store. Changes by others are
 * played through a second store or by editing the book directly, and some tests replace or lose an
 * answer of the service. Unless a test says otherwise, an order has 10 pieces at 200, and a single
 * line has 1 piece at 200.
 */
import { CHANGED_MEANWHILE } from '@client/contract/bills';
import { customerOps } from '@client/contract/customers';
import { type SaleBillBody, saleBillOps } from '@client/contract/saleBills';
import { AppMode } from '@client/contract/values';
import { waitFor } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { M, S } from '@/billing/goods/testGoods';
import { sameValue } from '@/billing/items/billFormItem';
import { locationsText } from '@/billing/lines/billLine';
import { PayKey } from '@/billing/money/payWays';
import { changedBillChoices } from '@/billing/save/changedBillChoices';
import { checkQuantities } from '@/billing/save/saveChecks';
import { bookOf } from '../../../../local-server/book/bookOf';
import { saleKind } from '../../../../local-server/book/kinds/sale';
import { shops } from '../../../../local-server/seed/organisation';
import { SaleBillFormStore } from '../sale-bill-form/SaleBillFormStore';
import { SaleOrderBillFormStore } from '../sale-order-form/SaleOrderBillFormStore';
import { salesSession } from '../testSalesSession';
import { SaleBillByOrderFormStore } from './SaleBillByOrderFormStore';

const session = salesSession();
const open = (id: string) => session.open(SaleBillByOrderFormStore, id);
/**
 * Fetches the saved bill again, so that the expectations see what the service has stored and not
 * what the form had worked out.
 */
const readBill = (store: SaleBillByOrderFormStore, pk = '') =>
  store.api.fetchSalesBillFormSilently({ jsonparam: { pk } });

test('delivers part of an order against its deposit, and leaves the draft of another order alone', async () => {
  const { styleId, ann, line, order } = await session.start();
  const unfinished = await session.open(SaleOrderBillFormStore);
  await unfinished.setSkus([line()]);
  // Leaves a draft of a new order behind. The delivery below caches and saves a form of its own,
  // and the last expectation checks that this draft has survived it.
  unfinished.cacheFormData();

  const id = await order({ finpay_cash: 300 });
  const store = await open(id);
  expect(store.getAutoBackEnable().canBack).toBe(true);
  store.skuDidChnagedAtIndex({ num: 4 }, 0, styleId);
  expect(store.getAutoBackEnable().canBack).toBe(false);
  // Choosing cash fills in the whole 4 × 200 = 800. Offsetting the deposit of 300 in the next step
  // brings the cash down to 500.
  store.onClickPayWayFormItem(store.fromItemsMap.get(PayKey.cash)!);
  store.saveVertifyData({ finpay_verifysum: 300, finpay_verifybillids: id });
  store.cacheFormData();
  const config = await store.save();

  expect(config).toMatchObject({ dwid: ann.id, customerName: 'Ann' });
  expect(config.bottomItems?.map(({ type }) => type)).toEqual(['print', 'backRoot']);
  expect(config.subTitles?.map(({ value }) => value)).toEqual(['¥500', '¥500']);
  // The 800 are covered by 500 in cash and the deposit of 300, so the balance is 0.
  expect(await readBill(store, config.pk)).toMatchObject({
    totalsum: '800',
    finpay_paysum: '500',
    finpay_balance: '0',
  });
  // Opening the order again offers only what is left of it: 10 − 4 = 6 pieces.
  expect((await open(id)).skus).toMatchObject([{ num: '6', originNum: '6' }]);
  expect((await unfinished.loadCacheFormData())?.spu).toHaveLength(1);
});

test('what stored value pays of a delivery is no debt', async () => {
  const { order } = await session.start({ sales_enable_stored_value: '1' });
  const store = await open(await order({ finpay_cash: 300 }));
  await store.loadCustomerInfo();
  const { subTitles } = await store.save();
  // The order costs 10 × 200 = 2000, and the 300 paid on it count as stored value here, so only
  // 1700 remain as debt.
  expect(subTitles).toContainEqual({ title: 'Bill debt', value: '¥1,700' });
});

test('a payment in full follows the total, and nothing is filled in before', async () => {
  const { styleId, order } = await session.start();
  const store = await open(await order());
  // Sets the quantity of the only line and returns the sum of the payments that follows from it.
  const payAfter = (num: number) => {
    store.skuDidChnagedAtIndex({ num }, 0, styleId);
    return store.paywayTotal;
  };
  // The bill costs 8 × 200 = 1600, but no way of paying has been chosen yet, so nothing is filled
  // in.
  expect(payAfter(8)).toBe(0);
  store.onClickPayWayFormItem(store.fromItemsMap.get(PayKey.cash)!);
  // From the choice of cash on, the payment follows the total: 9 × 200 = 1800.
  expect(payAfter(9)).toBe(1800);
  // Two tags set the quantity to 2, and the payment has to follow a scan just like a typed
  // quantity: 2 × 200 = 400.
  store.checkMatsByRFIDScan([{ ...store.skus[0]!, num: 2, bindRfidList: ['a', 'b'] }]);
  expect(store.paywayTotal).toBe(400);
  // A typed amount no longer follows the total, so 8 pieces leave it at 500 instead of 1600.
  store.enterPayment(PayKey.cash, sameValue(500));
  expect(payAfter(8)).toBe(500);
});

test('an order that a colleague has delivered meanwhile leaves nothing to save or to ask about', async () => {
  const { order } = await session.start();
  const id = await order();
  // Both forms are opened before either is saved, so both start from the same state of the order.
  const [mine, theirs] = [await open(id), await open(id)];
  await theirs.save();
  await expect(mine.save()).rejects.toMatchObject({ msgId: CHANGED_MEANWHILE });
  // Reopening loads the order afresh. Everything has been delivered, so no lines are left and the
  // user can go back without being asked.
  await changedBillChoices(mine, () => {}).reopen?.();
  expect([mine.showConfirm, mine.skus.length, mine.getAutoBackEnable().canBack]).toEqual([false, 0, true]);
});

// On the form the bill costs 4 × 95 + 90 = 470, and after the price change 4 × 80 + 90 = 410.
// Payments of 500 and 470 therefore leave a credit of 90 and 60. The second case switches off
// sales_cash_autosum, so that a payment equal to the old total stays as it is.
test.each([
  ['too much', '1', 500, 90],
  ['in full, where payments follow no total', '0', 470, 60],
])(
  '"Save mine" bills the present prices of the order, but those that the user has changed (paid %s)',
  async (_, sales_cash_autosum, payment, credit) => {
    const { goods, styleId, line, order } = await session.start({ sales_cash_autosum });
    const store = await open(
      await order({ details: [line({ price: 95, num: 10 }), line({ price: 95 }, M)] }),
    );
    store.skuDidChnagedAtIndex({ num: 4 }, 0, styleId);
    // Only the second line gets a price from the user. It has to keep its 90, while the first line
    // takes over the new price of the order.
    store.skuDidChnagedAtIndex({ price: 90, realprice: 90 }, 1, styleId);
    store.enterPayment(PayKey.cash, sameValue(payment));
    const book = bookOf(goods.set);
    const { id, lines } = book.get(store.id);
    const cheaper = lines.map((one) => ({ ...one, price: '80', realprice: '80' }));
    // Lowering both prices behind the form's back makes the next save fail as a conflict.
    book.edit(id, { lines: cheaper }, { operatorId: '101' });
    const { message, extErrorInfo } = await store.save().catch((error) => error);
    // The first line of the message is skipped. The rest lists what has changed on the order, then
    // what saving would store, ending with the price that the user keeps.
    expect(message.split('\n').slice(1)).toEqual([
      '',
      'Changed meanwhile:',
      expect.stringMatching(/ M: ¥95 → ¥80$/),
      expect.stringMatching(/ S: ¥95 → ¥80$/),
      '',
      '“Save mine” saves:',
      'Total: 5 pcs, ¥410',
      `Bill credit: ¥${credit}`,
      expect.stringMatching(/ M: ¥90$/),
    ]);
    // Passing on the version from the refusal accepts the colleague's change, so the next save is
    // no longer refused for it.
    await store.saveOver(extErrorInfo.version, '');
    const { pk } = await store.save();
    expect(await readBill(store, pk)).toMatchObject({
      totalsum: '410',
      details: [
        { num: '4', realprice: '80', total: '320' },
        { num: '1', realprice: '90', total: '90' },
      ],
    });
  },
);

test('an order can be delivered again after its delivery had no response and was voided', async () => {
  const { goods, order } = await session.start();
  const store = await open(await order());
  // The bill is written although three answers in a row are lost, so the user sees an error while
  // the book already holds the delivery.
  session.service.loseAnswer(saleBillOps.saveByOrder, 3);
  await expect(store.save()).rejects.toThrow();
  const { id, billno } = bookOf(goods.set).validBills(saleKind).at(-1)!;
  bookOf(goods.set).disable(id);
  // Saving again must not pass off the voided bill as a success; the refusal names it instead.
  const refusal = await store.save().catch((error) => error);
  expect([refusal.msgId, refusal.message]).toEqual([CHANGED_MEANWHILE, `${billno} has been voided`]);
  // Only after the order has been reopened does saving create a new bill, which the different pk
  // shows.
  await changedBillChoices(store, () => {}).reopen?.();
  expect((await store.save()).pk).not.toBe(id);
});

test('the open quantity of an order counts the unit that its line was written in', async () => {
  const { line, order } = await session.start();
  // 36 pieces in boxes of 12 make 3 boxes. The form's lines count boxes, while skuDetails counts
  // pieces, and the open quantity has to use the same unit as the quantity beside it.
  const boxes = { ...line({ num: 36 }), unitId: '5', unitName: 'box', conversionNum: '12' };
  const store = await session.open(SaleOrderBillFormStore, await order({ details: [boxes] }));
  expect(store.skus).toMatchObject([{ num: 3, restNum: 3 }]);
  expect(store.skuDetails).toMatchObject([{ num: 36, restNum: 36 }]);
});

test('the sales bill keeps the price type of its order, for goods that are added later', async () => {
  const { order } = await session.start();
  const { pk } = await (await open(await order({ pricetype: '3' }))).save();
  // The bill is opened by its own pk alone, so the price type must have been stored with it.
  expect((await session.open(SaleBillFormStore, pk)).pricing.priceTypeSid).toBe('3');
});

test("a delivery is rounded by the account's settings", async () => {
  const { styleId, line, order } = await session.start({ sales_need_roundoff: '1' });
  const store = await open(await order({ details: [line({ num: 10, price: 10.3 })] }));
  store.skuDidChnagedAtIndex({ num: 3 }, 0, styleId);
  // 3 × 10.3 = 30.9, which is rounded to 31.
  expect((await readBill(store, (await store.save()).pk)).totalsum).toBe('31');
});

test('a line that is delivered as a whole costs the subtotal that was typed on the order', async () => {
  const { styleId, line, order } = await session.start();
  // 30 × 33.32 would be 999.6, but a subtotal of 1000 was typed on the order, and delivering the
  // whole line has to keep it.
  const agreed = line({ num: 30, price: 49, discount: 0.68, realprice: 33.32, total: 1000 });
  const store = await open(await order({ details: [agreed] }));
  expect(store.totalsum).toBe(1000);
  // A part of the line cannot use the agreed subtotal, so it is priced by the piece: 10 × 33.32 =
  // 333.2.
  store.skuDidChnagedAtIndex({ num: 10 }, 0, styleId);
  expect(store.totalsum).toBe(333.2);
});

// A shop sends the line with 0 pieces along, and a warehouse leaves it out. Either way the stored
// bill has only the line with 2 pieces.
test.each([
  ['a shop', AppMode.VEK, 2],
  ['a warehouse', AppMode.WMS, 1],
])('in %s a line set to 0 is not on the bill, which can be edited', async (_, mode, sentLines) => {
  const { styleId, line, order } = await session.start({}, mode);
  const store = await open(await order({ details: [line(), line({ num: 2 }, M)] }));
  store.skuDidChnagedAtIndex({ num: 0 }, 0, styleId);
  const { pk } = await store.save();
  const sent = session.service.callsOf(saleBillOps.saveByOrder).at(-1)?.params['jsonparam'];
  expect((sent as SaleBillBody).details).toHaveLength(sentLines);
  const bill = await session.open(SaleBillFormStore, pk);
  // checkQuantities has to pass as well; a leftover line with 0 pieces could otherwise stand in
  // the way of editing the bill.
  expect([bill.skus.map(({ num }) => num), checkQuantities(bill)]).toEqual([['2'], true]);
});

test.each(['0', '1'])("remote delivery %s decides between the user's and the order's shop", async (mode) => {
  const { goods, order } = await session.start({ sales_remote_deliver_mode: mode });
  // An empty order form is opened just to learn the shop of the signed-in user.
  const ownShop = (await session.open(SaleOrderBillFormStore)).usertStore.user?.invid;
  const other = goods.set
    .table(shops)
    .all()
    .find(({ id }) => id !== ownShop)!.id;
  const store = await open(await order({ shopid: other }));
  // With mode '1' the bill belongs to the order's shop, and with '0' to the user's own, even
  // though the order names another.
  expect((await readBill(store, (await store.save()).pk)).shopid).toBe(mode === '1' ? other : ownShop);
});

test("an emptied address leaves the customer's own, and a changed one replaces it", async () => {
  const { styleId, ann, order } = await session.start();
  const id = await order({ addr: 'Ann Road 1' });
  // Both rounds deliver from the same order. Each takes a single piece, so that there is something
  // left to deliver in the second.
  for (const addr of ['', 'New Street 5']) {
    const store = await open(id);
    store.skuDidChnagedAtIndex({ num: 1 }, 0, styleId);
    store.updateFormItemPropsForKey('addr', sameValue(addr));
    await store.save();
  }
  // The customer's address is saved by a request of its own, which may still be under way when
  // save returns. The emptied address must send none, so exactly one call is expected.
  await waitFor(() =>
    expect(
      session.service.callsOf(customerOps.saveBillAddress).map(({ params }) => params['jsonParam']),
    ).toEqual([{ dwId: ann.id, addr: 'New Street 5', syncAddressBook: false }]),
  );
});

test('each RFID read is shared out against the ordered quantities', async () => {
  const { line, order } = await session.start();
  // The first two lines hold the same goods, 3 pieces at 200 and 2 at 100, so a read has to be
  // split between them. The third line is another size.
  const store = await open(
    await order({ details: [line({ num: 3 }), line({ num: 2, price: 100 }), line({}, M)] }),
  );
  // Each character stands for one tag, so 'abcd' is a read of 4 pieces.
  const read = (tags: string, size: string = S) => ({
    ...line({ num: tags.length }, size),
    bindRfidList: [...tags],
  });
  const counted = () => store.skus.map(({ num, uniCodes }) => `${num}:${uniCodes ?? ''}`);

  expect(store.checkMatsByRFIDScan([read('a')])).toEqual([]);
  // A read replaces the one before: tag a is not counted twice. Three tags fill the first line and
  // the fourth goes to the second, which makes 3 × 200 + 100 = 700.
  expect(store.checkMatsByRFIDScan([read('abcd')])).toEqual([]);
  expect([counted(), store.totalsum]).toEqual([['3:a,b,c', '1:d', '0:'], 700]);

  // Six tags meet 3 + 2 = 5 ordered pieces. The extra one is still counted on the second line but
  // reported as too many, while a size that no line has is reported and not counted.
  const misfits = store.checkMatsByRFIDScan([read('abcdef'), read('x', '99')]);
  expect(counted()).toEqual(['3:a,b,c', '3:d,e,f', '0:']);
  expect(misfits.map(({ checkError }) => checkError)).toEqual([
    'Over the quantity allowed',
    'Not on this bill',
  ]);
});

test('tags of an order in boxes are billed as pieces, and saved with the bill', async () => {
  const { line, order } = await session.start();
  // The order has 2 boxes of 3 pieces. Four tags make no whole number of boxes, so the bill counts
  // 4 pieces: 4 × 10.01 = 40.04.
  const boxes = { ...line({ num: 6, price: 10.01 }), unitId: '5', unitName: 'box', conversionNum: '3' };
  const store = await open(await order({ details: [boxes] }));
  expect(store.checkMatsByRFIDScan([{ ...line({ num: 4 }), bindRfidList: [...'abcd'] }])).toEqual([]);
  expect(await readBill(store, (await store.save()).pk)).toMatchObject({
    totalsum: '40.04',
    details: [{ num: '4', uniCodes: 'a,b,c,d' }],
  });
});

// The order has 10 pieces and a pack holds 3. Three packs are 9 pieces and fit, four are 12 and do
// not, unless the parameters of the last case allow delivering more than was ordered.
test.each([
  [{}, 3, false],
  [{}, 4, true],
  [{ sales_order_deliver_mode: '7', delver_mode7_allow_over_deliver: '1' }, 4, false],
])('a warehouse entry counts packs times their size (%#)', async (params, packs, isRefused) => {
  const { order } = await session.start(params, AppMode.WMS);
  const store = await open(await order());
  // useByGroup is observable state, so it is changed inside a MobX action.
  runInAction(() => {
    store.useByGroup = true;
  });
  const line = { ...store.skus[0]!, numberOfGroup: 3 };
  const entered = store.quantityOfEntry(line, packs);
  expect([entered, store.isOverOrder(line, entered.num)]).toEqual([
    { groupnum: packs, num: packs * 3 },
    isRefused,
  ]);
});

test('the loaded quantities are the ordered ones, also where the service does not repeat them', async () => {
  const { line, order } = await session.start();
  const id = await order();
  // This answer gives the quantity of 10 just once, so the form has to take it as the ordered
  // quantity too.
  session.service.change(saleBillOps.loadByOrder, { details: [line({ num: 10 })] });
  const store = await open(id);
  // The limit itself is allowed: 10 pieces pass, and 11 are over the order.
  expect([1, 10, 11].map((num) => store.isOverOrder(store.skus[0]!, num))).toEqual([false, false, true]);
  expect(store.checkMatsByRFIDScan([{ ...line(), bindRfidList: ['a'] }])).toEqual([]);
});

test.each([
  ['3', 'A-1, B-2'],
  ['1', ''],
])('in the location mode %s a line shows the locations "%s"', async (mode, text) => {
  const { line, order } = await session.start({ dres_location_mode: mode }, AppMode.WMS);
  const id = await order();
  // The locations arrive as a JSON array in a text. Mode '3' shows them joined by commas and mode
  // '1' shows none. The answer has to be replaced before the order is opened, since it is read
  // then.
  session.service.change(saleBillOps.loadByOrder, { details: [line({ locationNames: '["A-1","B-2"]' })] });
  expect((await open(id)).skus.map(locationsText)).toEqual([text]);
});
