/*
 * Tests the store of a receipt against the local service, mostly without a screen. `start` books
 * an order and opens a receipt for it, and `open` opens another on the same order, which stands
 * for a colleague or for the user coming back. The service can lose an answer after storing the
 * bill, disconnect or refuse, and the tests then compare the form, the last request and the
 * server's book. Most sums follow from 10 + 3 pieces at 200, which is 2600.
 */
import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { netRequest } from '@client/base/request/netRequest';
import { CHANGED_MEANWHILE } from '@client/contract/bills';
import type { AnswerOf } from '@client/contract/operation';
import { purchaseBillOps } from '@client/contract/purchaseBills';
import { purchaseOrderOps } from '@client/contract/purchaseOrders';
import { AppMode } from '@client/contract/values';
import { scanSound } from '@client/vek-component/scan/scanSound';
import { runInAction } from 'mobx';
import { resultFilter } from '@/app/network/resultFilter';
import type { CoreBillFormStore } from '@/billing/CoreBillFormStore';
import { M } from '@/billing/goods/testGoods';
import { sameValue } from '@/billing/items/billFormItem';
import { PayKey } from '@/billing/money/payWays';
import { changedBillChoices } from '@/billing/save/changedBillChoices';
import { OnShellTypeEnum } from '@/billing/shelf/OnShellType';
import { PurchaseOrderApi } from '@/core/api/PurchaseOrderApi';
import { UserStore } from '@/core/session/UserStore';
import { bookOf } from '../../../../local-server/book/bookOf';
import { purchaseKind } from '../../../../local-server/book/kinds/purchase';
import { filterRows } from '../../../../local-server/core/sums';
import { skus } from '../../../../local-server/seed/goods';
import { locations } from '../../../../local-server/seed/locations';
import { WAREHOUSE } from '../../../../local-server/seed/params';
import { uniCodeOf } from '../../../../local-server/seed/uniCodes';
import { PurchaseOrderBillFormStore } from '../purchase-order-form/PurchaseOrderBillFormStore';
import { purchaseSession } from '../testPurchaseSession';
import { PurchaseBillByOrderFormStore } from './PurchaseBillByOrderFormStore';

const session = purchaseSession();
// It marks the final refusals.
beforeAll(() => netRequest.setRequestConfig({ defaultResultFilterInterceptor: resultFilter }));

/** An order of 10 pieces in S and 3 in M at 200. */
async function start(params: Record<string, string> = {}, mode = AppMode.VEK) {
  // `mode` decides how the lines start: a shop gets the ordered quantities filled in, a warehouse
  // mode starts them at 0.
  const started = await session.start(params, mode);
  const { line, mill } = started;
  const details = [line({ num: 10 }), line({ num: 3 }, M)];
  const { pk } = await container
    .resolve(PurchaseOrderApi)
    .savePurchaseOrderForm({ jsonparam: { action: 'add', dwid: mill.id, details } });
  const open = () => session.open(PurchaseBillByOrderFormStore, pk);
  return { ...started, open, store: await open() };
}

/**
 * Quantities can be strings or numbers, so they are converted before they are compared.
 */
const nums = (store: PurchaseBillByOrderFormStore) => store.skus.map(({ num }) => Number(num));
/**
 * The body of the latest receipt sent, or undefined if there was none.
 */
const sent = () => session.service.callsOf(purchaseBillOps.saveByOrder).at(-1)?.params['jsonparam'];

test('a shop receives a part, and the next receipt has the rest', async () => {
  const { store, styleId, open } = await start();
  expect([nums(store), store.totalsum]).toEqual([[10, 3], 2600]);
  store.skuDidChnagedAtIndex({ num: 4 }, 0, styleId);
  store.skuDidChnagedAtIndex({ num: 0 }, 1, styleId);
  // Both calls start before a result is kept, so they must share one request. The third comes
  // later and gets the very same object from `savedConfig`.
  const [config, again] = await Promise.all([store.save(), store.save()]);
  expect(await store.save()).toBe(config);
  expect([again.pk, session.service.callsOf(purchaseBillOps.saveByOrder).length]).toEqual([config.pk, 1]);
  // The line set to 0 is left out by `effectiveSkus`, and 4 × 200 gives 800. The order then has 10
  // - 4 = 6 pieces in S and all 3 in M open.
  expect(sent()).toMatchObject({ details: [{ num: 4 }], totalsum: 800 });
  expect(nums(await open())).toEqual([6, 3]);
});

// 13 pieces at 200 make 2600, and a discount of 0.9 makes 2340. A real price and discount of 0
// count as not given, so the price of 200 applies.
test.each([
  [{}, 2600],
  [{ realprice: undefined, discount: '0.9' }, 2340],
  [{ realprice: '0', discount: '0' }, 2600],
  // Without the right to purchase prices.
  [{ realprice: '', price: '' }, 0],
])('an order whose lines are loaded with %j is edited and received at %d', async (fields, total) => {
  const { store } = await start();
  // Without `total` the form has to work out the amount from the prices.
  const change = ({ details }: { details: object[] }) => ({
    details: details.map((line) => ({ ...line, total: undefined, ...fields })),
  });
  const totals = [];
  // Both forms take the order's id, but load it by different operations, so each needs the change
  // for itself.
  for (const [Form, operation] of [
    [PurchaseOrderBillFormStore, purchaseOrderOps.load],
    [PurchaseBillByOrderFormStore, purchaseBillOps.loadByOrder],
  ] as const) {
    session.service.change<AnswerOf<typeof operation>>(operation, change);
    totals.push((await session.open<CoreBillFormStore>(Form, store.id)).totalsum);
  }
  expect(totals).toEqual([total, total]);
});

test('an offset on a phone leaves the payments to the user', async () => {
  const { store } = await start();
  jest.spyOn(container.resolve(UserStore), 'horizontalMode', 'get').mockReturnValue(false);
  // The offset leaves 2600 - 600 = 2000 to pay. It appears as a negative balance, since no payment
  // is filled in.
  store.saveVertifyData({ finpay_verifysum: 600, finpay_verifybillids: '7' });
  expect([store.paywayTotal, store.finpayBalance]).toEqual([0, -2000]);
});

test('a receipt that was stored without a response and voided can be stored anew', async () => {
  const { store, styleId, goods } = await start();
  store.skuDidChnagedAtIndex({ num: 4 }, 0, styleId);
  // The service books the receipt each time it would answer, but the store can't know that.
  session.service.loseAnswer(purchaseBillOps.saveByOrder, 3);
  await expect(store.save()).rejects.toThrow();
  const { id, billno } = bookOf(goods.set).validBills(purchaseKind).at(-1)!;
  bookOf(goods.set).disable(id);
  // The refusal comes back on a second try, so the kept receipt is not dropped by it.
  for (const _ of [1, 2]) await expect(store.save()).rejects.toThrow(`${billno} has been voided`);
  let saved: Promise<{ pk?: string }> | undefined;
  // `saveAsNew` gives up the voided receipt and then runs the callback. The promise is caught
  // there, because the new save starts only inside it.
  await changedBillChoices(store, () => {
    saved = store.save();
  }).saveAsNew();
  expect((await saved)?.pk).not.toBe(id);
  // The corrected count survives: 4 in S and 3 in M.
  expect(bookOf(goods.set).validBills(purchaseKind).at(-1)).toMatchObject({ totalNum: '7' });
});

test('while an attempt is unconfirmed, the form shows what was sent, also when the order is opened again', async () => {
  const { store, styleId, open } = await start();
  store.skuDidChnagedAtIndex({ num: 4 }, 0, styleId);
  store.updateFormItemPropsForKey('remark', sameValue('First truck'));
  // The receipt is booked, its answer is lost, and loading the order fails as well. Nothing can
  // then tell the store what became of the receipt.
  session.service.loseAnswer(purchaseBillOps.saveByOrder);
  session.service.fail(purchaseBillOps.loadByOrder, 'disconnect', 9);
  await expect(store.save()).rejects.toThrow();
  expect(store.isLocked).toBe(true);

  session.service.reset();
  // `requestBill` finds the kept receipt and returns the order stored with it. The lines show 4
  // and 3 as sent, not the 6 that are still open.
  const reopened = await open();
  expect([nums(reopened), reopened.fromItemsMap.get('remark')]).toMatchObject([
    [4, 3],
    { value: 'First truck', disabled: true },
  ]);
  // Saving confirms the receipt that was sent. Only S is left on the order afterwards, with 10 - 4
  // = 6.
  await reopened.save();
  expect(nums(await open())).toEqual([6]);
});

test('a warehouse counts from 0, and scans of half a second change the lines at once', async () => {
  const { store, goods, styleId } = await start({ enable_uni_code: '1' }, AppMode.WMS);
  // Lines at 0 are not sent, so a receipt without any count is refused before a request is made.
  expect([nums(store), store.totalsum, store.effectiveSkus]).toEqual([[0, 0], 0, []]);
  await expect(store.save()).rejects.toThrow('choose some goods');

  const ofSize = (size: string) =>
    goods.set
      .table(skus)
      .all()
      .find(({ styleid, sizeid }) => styleid === styleId && sizeid === size)!;
  const barcode = goods.set.table(skus).change(ofSize(M).id, { barcode: '6900000000017' }).barcode;
  // Scans are looked up in the local data, which must first learn the new barcode.
  await goods.sync();
  const playSound = jest.spyOn(scanSound, 'playSound').mockImplementation(() => {});
  for (const code of [barcode, barcode, barcode, barcode, '0000']) {
    await store.counter.handleBarCodeByTip(code, 'pda');
  }
  // Scans are collected and reach the lines together. `countScans` applies them now instead of
  // waiting for the pause, as `save` does too.
  expect(nums(store)).toEqual([0, 0]);
  store.counter.countScans();
  // More than was ordered: only the service refuses that.
  expect([nums(store), store.totalsum, store.counter.scannedRow]).toEqual([
    [0, 4],
    800,
    { rowKey: `sku_${styleId}_1` },
  ]);
  // Each scan has sounded at once, although the lines changed later.
  expect(playSound.mock.calls.flat()).toEqual([
    ...Array(4).fill(scanSound.ADD_MAT_SUCCESS_FILE),
    scanSound.ADD_MAT_FAILURE_FILE,
  ]);
  // The service names the limit: at most 3 pieces can be received, and 4 were counted.
  await expect(store.save()).rejects.toThrow('最多可入库3件');
  store.counter.matchAll();
  expect([nums(store), store.totalsum]).toEqual([[10, 3], 2600]);

  // A piece with a code of its own counts once.
  const alert = jest.spyOn(alertHelper, 'alert').mockImplementation();
  const scanPiece = () => store.counter.handleBarCodeByTip(uniCodeOf(ofSize(M).id, 1), 'pda');
  // Three scans of one piece add 1 to the 3 in M. The other two raise an alert, whether the first
  // scan was still waiting or already counted.
  await Promise.all([scanPiece(), scanPiece()]);
  store.counter.countScans();
  await scanPiece();
  store.counter.countScans();
  expect([nums(store), alert.mock.calls.length]).toEqual([[10, 4], 2]);
});

test('a receipt is repeated with the warnings that the user has accepted', async () => {
  const { store } = await start();
  // The refusals are used up in order, one for each save, so the third save succeeds.
  for (const msgId of ['late', 'dear'])
    session.service.fail(purchaseBillOps.saveByOrder, {
      code: -1,
      msg: 'No',
      skipInfo: { msg: `Too ${msgId}`, msgId },
    });
  await expect(store.save()).rejects.toMatchObject({ msgId: 'late' });
  // The accepted ids are passed on with each attempt, and the second warning must not make the
  // store forget the lines.
  await expect(store.save({ skipMsgIds: 'late' })).rejects.toMatchObject({ msgId: 'dear' });
  expect(sent()).toMatchObject({ skipMsgIds: 'late', totalsum: 2600 });
  await store.save({ skipMsgIds: 'late,dear' });
  expect(sent()).toMatchObject({ skipMsgIds: 'late,dear', totalsum: 2600 });
});

test('what a warehouse has entered stays when a colleague was faster, and the order is opened again', async () => {
  const { store, styleId, open, goods } = await start({ wms_mode: '1' }, AppMode.WMS_PRO);
  store.skuDidChnagedAtIndex({ num: 4 }, 0, styleId);
  const [shelf] = filterRows(goods.set.table(locations).all(), { invId: WAREHOUSE });
  await store.setShopInfo(WAREHOUSE, 'Warehouse');
  store.shelf.setWmsLocatOnMode(OnShellTypeEnum.ByStyle, 'By style');
  store.setLocatForSPU(store.spus[0]!, shelf!);
  store.updateFormItemPropsForKey('remark', sameValue('One box is torn'));
  // The colleague opens the order while all 10 pieces are still open, and books 8. Only 2 are left
  // for the 4 counted here.
  const colleague = await open();
  colleague.skuDidChnagedAtIndex({ num: 8 }, 0, styleId);
  await colleague.save();
  await expect(store.save()).rejects.toMatchObject({ msgId: CHANGED_MEANWHILE });
  const { dropsInput } = changedBillChoices(store, () => {});
  // Counts, shelf, shop and remark are carried over on reopening, so there is nothing to warn of.
  // Charges and payments are not carried over, and are named once they are entered.
  expect(dropsInput()).toBe('');
  store.setSpecialGoods([{ id: '1', name: 'Freight', value: '20', negative: '0' }]);
  store.enterPayment(PayKey.cash, sameValue(100));
  expect(dropsInput()).toBe('Other charges, Cash');
  await store.reopen();
  // The count of 4 stays beside the 2 that are open now. The user has to lower it before the
  // receipt fits.
  expect(store.skus.map(({ num, originNum }) => [Number(num), Number(originNum)])).toEqual([
    [4, 2],
    [0, 3],
  ]);
  store.skuDidChnagedAtIndex({ num: 2 }, 0, styleId);
  await store.save();
  expect(sent()).toMatchObject({
    invid: WAREHOUSE,
    remark: 'One box is torn',
    wmsLocatOnMode: OnShellTypeEnum.ByStyle,
    details: [{ wmsLocatId: shelf!.id }],
  });
});

test('"Save mine" books a receipt at the present prices of the order', async () => {
  const { store, styleId, goods } = await start({}, AppMode.WMS);
  store.skuDidChnagedAtIndex({ num: 4 }, 0, styleId);
  const book = bookOf(goods.set);
  const { id, lines } = book.get(store.id);
  // The order changes on the server after the form has loaded it at 200.
  book.edit(
    id,
    { lines: lines.map((one) => ({ ...one, price: '180', realprice: '180' })) },
    { operatorId: '101' },
  );
  const { message, extErrorInfo } = await store.save().catch((error) => error);
  // The message shows the new price and what would be booked: 4 × 180 = 720. M was not counted, so
  // it is not part of it.
  expect(message).toMatch(/ S: ¥200 → ¥180\n.*\n\n“Save mine” saves:\nTotal: 4 pcs, ¥720$/);
  await store.saveOver(extErrorInfo.version, '');
  await store.save();
  expect(bookOf(goods.set).validBills(purchaseKind).at(-1)).toMatchObject({ totalNum: '4', total: '720' });
});

// Changing S from 10 to 7 leaves 10 pieces, or 2000. The offset of 600 then lowers the payment to
// 1400, but without the right to amounts it stays at 2600.
test.each([
  ['in full on a pad follows a changed line', true, true, 2000],
  ['in full on a pad stays without the right to amounts', true, false, 2600],
  ['in full on a phone follows, too', false, true, 2000],
])('a receipt that was paid %s', async (_, pad, right, paid) => {
  const { store, styleId } = await start();
  jest.spyOn(store, 'hasMoneyRight', 'get').mockReturnValue(right);
  jest.spyOn(container.resolve(UserStore), 'horizontalMode', 'get').mockReturnValue(pad);
  // A tap on the way to pay fills in the full total of 2600.
  store.onClickPayWayFormItem(store.fromItemsMap.get(PayKey.cash)!);
  runInAction(() => store.skuDidChnagedAtIndex({ num: 7 }, 0, styleId));
  expect(store.paywayTotal).toBe(paid);
  store.saveVertifyData({ finpay_verifysum: 600, finpay_verifybillids: '7' });
  expect(store.paywayTotal).toBe(right ? 1400 : paid);
});

test('a receipt that nobody has paid stays unpaid on a pad when a line is corrected, or an offset is chosen', async () => {
  const { store, styleId } = await start();
  jest.spyOn(container.resolve(UserStore), 'horizontalMode', 'get').mockReturnValue(true);
  store.skuDidChnagedAtIndex({ num: 7 }, 0, styleId);
  store.saveVertifyData({ finpay_verifysum: 600, finpay_verifybillids: '7' });
  // The offset lowers what is due, 2000 - 600 = 1400, but must not fill in a payment.
  expect([store.paywayTotal, store.dueSum]).toEqual([0, 1400]);
});

// Each case gets both open forms: `store`, which can act as the colleague, and the one that has
// stored its counts.
test.each([
  [
    'a colleague has received a part of the order',
    async (colleague: PurchaseBillByOrderFormStore) => {
      // S now has 8 open instead of 10, so the ordered quantities in the stored counts no longer
      // match.
      colleague.skuDidChnagedAtIndex({ num: 2 }, 0, colleague.skus[0]!.mat_propdres_styleid);
      await colleague.save();
    },
  ],
  [
    'they were sent without a response',
    async (_: unknown, store: PurchaseBillByOrderFormStore) => {
      session.service.loseAnswer(purchaseBillOps.saveByOrder);
      session.service.fail(purchaseBillOps.loadByOrder, 'disconnect', 9);
      await expect(store.save()).rejects.toThrow();
      session.service.reset();
    },
  ],
])('the counts of a warehouse are not offered again once %s', async (_, change) => {
  const { store, styleId, open } = await start({}, AppMode.WMS);
  const counted = await open();
  counted.skuDidChnagedAtIndex({ num: 4 }, 0, styleId);
  counted.cacheFormData();
  // Shows that the counts are offered while the order is unchanged. Without this the last check
  // would also pass if nothing had been stored.
  expect(await (await open()).loadCacheFormData()).toBeDefined();
  await change(store, counted);
  const next = await open();
  // In the second case the form opens locked and declines stored counts for that reason alone.
  // Saving confirms the receipt, so the last check is about the changed order.
  if (next.isLocked) await next.save();
  expect(await (await open()).loadCacheFormData()).toBeUndefined();
});
