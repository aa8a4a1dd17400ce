/*
 * Tests the detail store, and the buttons, actions and side panel that work with a bill, against
 * the local server's book. A test typically starts a session, saves a bill through the API classes
 * or picks one from the book, opens it, and compares the store or the book with what is expected.
 * Where a special answer is needed, `session.service` changes or holds back the response of a
 * single operation. The session object and the container are shared by the tests, so parameters
 * set on a resolved store reach the code under test.
 */
import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { type SaleBillBody, saleBillOps } from '@client/contract/saleBills';
import { saleDeliveryOps } from '@client/contract/saleDeliveries';
import { PartnerKind } from '@client/contract/values';
import { waitFor } from '@testing-library/react-native';
import { when } from 'mobx';
import { BillType } from '@/billing/BillType';
import { M } from '@/billing/goods/testGoods';
import { testLine } from '@/billing/lines/testLines';
import { copyAsDialog } from '@/billing/screen/copyAsDialog';
import { PurchaseFlowApi } from '@/core/api/PurchaseFlowApi';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { AppMode, AppStore } from '@/core/app/AppStore';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { SaleBillFormStore } from '@/pages/sale-flow/sale-bill-form/SaleBillFormStore';
import { SaleBillByOrderFormStore } from '@/pages/sale-flow/sale-by-order-form/SaleBillByOrderFormStore';
import { salesSession } from '@/pages/sale-flow/testSalesSession';
import type { BillKind } from '../../../../local-server/book/Bill';
import { partnerBalances } from '../../../../local-server/book/balances';
import { bookOf } from '../../../../local-server/book/bookOf';
import { purchaseKind } from '../../../../local-server/book/kinds/purchase';
import { purchaseOrderKind } from '../../../../local-server/book/kinds/purchaseOrder';
import { saleDeliveryKind } from '../../../../local-server/book/kinds/saleDelivery';
import { stockTakeKind } from '../../../../local-server/book/kinds/stockTake';
import { transferOutKind } from '../../../../local-server/book/kinds/transferOut';
import { receivedTransfers } from '../../../../local-server/book/openLines';
import { stockOf } from '../../../../local-server/book/stock';
import type { AccountSet } from '../../../../local-server/core/AccountSet';
import { sumRows } from '../../../../local-server/core/sums';
import { SEPARATE_DELIVERY_LOGIN } from '../../../../local-server/seed/accounts';
import { BillDetailModalStore } from '../panel/BillDetailModalStore';
import { type ActionHost, billActions } from './billActions';
import { billButtons, MORE_KEYS } from './billButtons';
import { headerItems } from './headerItems';
import { NewBillDetailStore } from './NewBillDetailStore';

const session = salesSession();
const SALESPERSON = '13800000005';

/**
 * `setBill` comes before `load`, which needs to know the bill. The tests leave out the type for a
 * sale.
 */
async function open(id: string, billType?: BillType) {
  const store = container.resolve(NewBillDetailStore);
  store.setBill(id, billType);
  await store.load();
  return store;
}

const sell = async (body: Omit<SaleBillBody, 'action'> & Pick<SaleBillBody, 'details'>) =>
  (await container.resolve(SaleFlowApi).saveSalesBillForm({ jsonparam: { ...body, action: 'add' } })).pk;

/**
 * Takes the last valid bill of the kind. The `!` relies on the loaded account set having at least
 * one.
 */
const sample = (set: AccountSet, kind: BillKind) => bookOf(set).validBills(kind).at(-1)!;
/**
 * Gives the keys that the menu would offer, so that a test can check what is allowed without
 * rendering the page.
 */
const menuOf = (store: NewBillDetailStore) =>
  billButtons(store, [...MORE_KEYS, 'discard']).map(({ key }) => key);

// 10.126 × 0.85 is 8.6071, and three of them are 25.8213, saved as 25.82. The page has to show
// these decimals, while the copy rounds the price to 10.13 and has an empty `billid`, so it
// doesn't point to an earlier line.
test('prices are shown as they were saved, and rounded for a copy', async () => {
  const { line, styleId } = await session.start();
  const id = await sell({
    details: [line({ num: 3, price: 10.126, discount: 0.85, realprice: 8.6071, total: 25.82 })],
  });
  const store = await open(id);
  expect(store.lines[0]).toMatchObject({ price: '10.126', realprice: '8.6071', total: '25.82' });
  expect(store.getCopyData()[0]).toMatchObject({ price: 10.13, billid: '' });

  // A save sends the loaded lines back along with the remark, so a price that was rounded for
  // display would show up here as a changed price.
  await store.save({ remark: 'Call first' });
  await store.load();
  expect(store.data).toMatchObject({ remark: 'Call first', totalsum: '25.82' });
  expect(store.data?.details?.[0]).toMatchObject({ price: '10.126', realprice: '8.6071' });

  const panel = container.resolve(BillDetailModalStore);
  panel.setBill(id);
  await panel.load();
  expect(panel.getSPUPriceDesc(styleId)).toBe('10.126');
});

// The second bill takes 3 off one owed line, adds 2 to the other and sells 1 more. A copy keeps
// the 2 and the 1 and drops the -3. The copy as a return is empty, because only delivered goods
// can come back.
test('a copy of a bill that changed what is owed has only the goods it sold, and can be saved', async () => {
  const { line, ann, goods } = await session.start({ sales_deliver_separate_mode: '1' });
  const dwid = ann.id;
  const earlier = await sell({ dwid, details: [line({ num: 5 }), line({ num: 4 }, M)] });
  const [ended, raised] = bookOf(goods.set).get(earlier).lines;
  const change = { capability: '4' };
  const id = await sell({
    dwid,
    details: [
      line({ num: -3, billid: ended!.id, ...change }),
      line({ num: 2, billid: raised!.id, ...change }, M),
      line({ num: 1 }),
    ],
  });
  const store = await open(id);
  const copied = [false, true].map((asReturn) => store.getCopyData('SaleBillForm', asReturn));
  expect(copied.map((lines) => lines.map(({ num }) => Number(num)))).toEqual([
    [2, 1],
    // Nothing has been delivered yet.
    [],
  ]);
  // Passes only if the server accepts the copied lines as a new bill, without the earlier lines
  // they changed.
  await sell({ dwid, details: copied[0] ?? [] });
});

// Without the right the supplier's item is left out altogether, not masked, so the list is one
// shorter.
test('the supplier of a purchase is shown only to those who may see suppliers', () => {
  const bill = { billno: 'CG1', dwid: '3', show_dwid: 'Blue Mill' };
  const shown = ['1', '0'].map((right) => {
    container.resolve(BizParamsStore).updateSensitiveField('styleproviderid', right);
    return headerItems(bill, ['purdwid', 'billno']).map(({ value }) => value);
  });
  expect(shown).toEqual([['Blue Mill', 'CG1'], ['CG1']]);
});

// Each save gives one thing only, and must keep what the saves before it wrote. The line costs
// 200, so 50 in cash leaves a balance of -150: what the customer owes is negative.
test('a save keeps the remark and the attachments that it does not give', async () => {
  const { line, ann } = await session.start();
  const store = await open(await sell({ dwid: ann.id, details: [line({ num: 1 })] }));
  for (const fields of [{ isFile: true, fileid: 'a,b' }, { remark: 'Fragile' }, { finpay_cash: 50 }]) {
    await store.save(fields);
    await store.load();
  }
  expect(store.data).toMatchObject({ fileid: 'a,b', remark: 'Fragile', finpay_balance: '-150' });

  // An empty remark is a given value and clears the old one, unlike a missing one. The paid sum
  // stays at 50, so sending the bill again doesn't count the payment twice.
  await store.save({ remark: '' });
  await store.load();
  expect(store.data).toMatchObject({ fileid: 'a,b', remark: '', finpay_paysum: '50' });
});

// Different prices of one style read as lowest to highest, whatever their order, and 0 counts as a
// price. Equal prices read as one. A single missing price masks the whole text.
test.each([
  [['10', '0', '12'], '0~12'],
  [['10', '10'], '10'],
  [['10', undefined], '***'],
])('the prices %j read %s', async (prices, text) => {
  const { line, styleId } = await session.start();
  const id = await sell({ details: [line()] });
  session.service.change(saleBillOps.load, { details: prices.map((price) => ({ ...line(), price })) });
  expect((await open(id)).getSPUPriceDesc(styleId)).toBe(text);
});

// Ann has bought the style once before in the default size, so the line of 2 is marked as a repeat
// sale and the M line isn't. The row of the style adds up 2 and 4 to 6, and is marked as soon as
// one of its lines is. Its list price of 100 comes from the goods record.
test("an order's customer gives the list price and the repeat-sale marks", async () => {
  const { goods, styleId, ann, line, order } = await session.start({
    sales_secondsale_check: '1',
    sales_secondsale_level: '3',
  });
  goods.post(ann.id, styleId, [{ num: 1 }]);
  const store = await open(
    await order({ details: [line({ num: 2 }), line({ num: 4 }, M)] }),
    BillType.SaleOrder,
  );
  expect(store.customerInfo).toMatchObject({ id: ann.id, name: 'Ann', pricetype: '1' });
  // The marks can arrive after `load` has ended. The wait is for a defined flag of either value,
  // since '0' is an answer as well.
  await when(() => store.lines[0]?.repFlag !== undefined);
  expect(store.lines.map(({ repFlag }) => repFlag)).toEqual(['1', '0']);
  expect(store.listData[0]?.overData).toMatchObject({
    originalPrice: '100',
    num: 6,
    totalRestNum: 6,
    repFlag: '1',
  });

  // Finishing the order cancels what was still to be delivered: the rest goes from 6 to 0 and
  // `cancelnum` becomes 6. In the menu `finish` gives way to the record of the cancelled goods.
  await store.finishBill();
  await store.load();
  expect(store.listData[0]?.overData).toMatchObject({ totalRestNum: 0, cancelnum: 6 });
  expect(menuOf(store)).toContain('partlyTerminalRecord');
  expect(menuOf(store)).not.toContain('finish');
});

test.each([
  ['1', [false, true]],
  ['0', [false, false]],
])('with the repeat-sale check %s, the first and second bill are marked %j', async (check, marks) => {
  const { ann, line } = await session.start({ sales_secondsale_check: check });
  const body = { dwid: ann.id, details: [line()] };
  // The awaits in the array run one after the other, so the first id is surely the older bill,
  // which has no earlier sale to repeat.
  const ids = [await sell(body), await sell(body)];
  const isMarked = async (id: string) => {
    const store = await open(id);
    // Awaited directly, so that an unmarked line means "no repeat" and not "not known yet".
    await store.loadSecondSaleData();
    return store.lines[0]?.repFlag === '1';
  };
  expect([await isMarked(ids[0]!), await isMarked(ids[1]!)]).toEqual(marks);
});

// The line comes to 12.4 and the bill was saved with 12, so the difference is -0.4: negative when
// rounded down.
test('a bill says how its total was rounded', async () => {
  const { line } = await session.start({ sales_need_roundoff: '1' });
  const details = [line({ num: 1, price: 12.4, realprice: 12.4, total: 12.4 })];
  expect((await open(await sell({ details, totalsum: 12 }))).roundedBy).toBe(-0.4);
});

// The bill sells 3 for 300 and takes back 2 for 200. Copied as a return, only the 3 sold become
// -3, and the line that was a return already is left out. The discount of 0.5 is kept, except when
// mode 3 copies to a purchase form, where it becomes 1. Without a `pk` the line counts as new.
test.each([
  ['3', undefined, 0.5],
  ['3', 'PurchaseBillForm', 1],
  ['1', undefined, 0.5],
])('in discount mode %s a return copied to %s has the discount %d', async (mode, route, discount) => {
  const { line } = await session.start({ sales_discount_mode: mode });
  const half = { discount: 0.5, realprice: 100 };
  const details = [line({ ...half, num: 3, total: 300 }), line({ ...half, num: -2, total: -200 }, M)];
  const store = await open(await sell({ details }));
  expect(store.sides).toMatchObject({ taken: { num: 3, amount: 300 }, returned: { num: -2, amount: -200 } });
  expect(store.getCopyData(route, true).map((copy) => [copy.num, Number(copy.discount), copy.pk])).toEqual([
    [-3, discount, undefined],
  ]);
});

// 36 pieces in boxes of 12 are 3 boxes, and 24 are 2. Delivering 5 pieces leaves 31, which is no
// whole number of boxes; the copy still has 3, as it goes by what was ordered.
test('an order of boxes is copied in boxes, also after a part of a box was delivered', async () => {
  const { line, order } = await session.start();
  const unit = { unitId: '2', unitName: 'Box', conversionNum: 12 };
  const id = await order({ details: [line({ num: 36, ...unit }), line({ num: 24, ...unit }, M)] });
  const boxes = [3, 2].map((num) => ({ num, conversionUnit: '2', conversionCoefficient: '12' }));
  expect((await open(id, BillType.SaleOrder)).getCopyData('SaleOrderBillForm')).toMatchObject(boxes);
  const delivery = await session.open(SaleBillByOrderFormStore, id);
  await delivery.setSkus([{ ...delivery.skus[0]!, num: 5 }]);
  await delivery.save();
  expect((await open(id, BillType.SaleOrder)).getCopyData('SaleOrderBillForm')).toMatchObject(boxes);
});

// Three at 22 are 66, less the deduction of 6 makes 60, and the return has to credit just that.
// Working from price and discount instead would give 27 × 0.85 × 3 = 68.85.
test('a return that is copied from the side panel credits what was paid', async () => {
  const { line } = await session.start({ sales_discounted_price_mode: '3' });
  const sold = { num: 3, price: 27, discount: 0.85, realprice: 22, total: 66 };
  const panel = container.resolve(BillDetailModalStore);
  const rounding = testLine({ sku: '903_0_0', flag: '2', num: -1, price: 6 });
  panel.setBill(await sell({ details: [line(sold), rounding] }));
  await panel.load();
  const form = await session.open(SaleBillFormStore);
  await form.setSkus(panel.getCopyData('SaleBillForm', true));
  expect(form.totalsum).toBe(-60);
});

// The bill has one goods line and one deduction, so a count of 2 means that the deduction came
// along and 1 that it was dropped. The parameter is '1' in all three cases; it takes WMS mode as
// well to drop the deduction of a sale.
test.each([
  ['takes a deduction along', BillType.Sale, AppMode.VEK, 2],
  ['takes none along from a purchase', BillType.Purchase, AppMode.VEK, 1],
  ['takes none along where returns are free', BillType.Sale, AppMode.WMS, 1],
])('a copy as a return %s', async (_, billType, mode, count) => {
  const { goods, line, ann } = await session.start({ wms_sales_back_price_zero: '1' });
  container.resolve(AppStore).setCurrentAppMode(mode);
  const details = [line(), testLine({ sku: '903_0_0', flag: '2', num: -1, price: 6 })];
  const dwid = billType === BillType.Sale ? ann.id : goods.addPartner({ dwxzcode: PartnerKind.provider });
  const jsonparam = { action: 'add' as const, dwid, details };
  const { pk } = await (billType === BillType.Sale
    ? container.resolve(SaleFlowApi).saveSalesBillForm({ jsonparam })
    : container.resolve(PurchaseFlowApi).savePurchaseBillForm({ jsonparam }));
  const openCopy = jest.fn<void, Parameters<ActionHost['openCopy']>>();
  // Both dialogs are answered at once: the question is confirmed, and the first option is chosen.
  // The host offers a return as its only target, so that is what is copied.
  jest.spyOn(alertHelper, 'alertConfirm').mockImplementation((_text, confirm) => confirm?.());
  jest
    .spyOn(copyAsDialog, 'show')
    .mockImplementation(({ optionItems: [item], confirmHandler }) =>
      confirmHandler(item!.key, item!.options),
    );
  const host = { openCopy, close() {}, copyTargets: ['saleReturn'] } as unknown as ActionHost;
  billActions(await open(pk, billType), host).copyas();
  // `copyas` isn't awaited, so the test waits for the call before it reads its arguments.
  await waitFor(() => expect(openCopy).toHaveBeenCalled());
  expect(openCopy.mock.calls[0]![1].skus).toHaveLength(count);
});

// 40 at a discount of 0.9 is 36. The copy must open the purchase order form with this agreed
// price, not with one worked out anew.
test('a copied purchase order keeps the discount that was agreed with the provider', async () => {
  const { goods, styleId } = await session.start();
  const provider = goods.addPartner({ dwxzcode: PartnerKind.provider });
  const sold = [{ num: 2, price: 40, discount: 0.9 }];
  const store = await open(
    goods.post(provider, styleId, sold, { kind: purchaseOrderKind }),
    BillType.PurchaseOrder,
  );
  const openCopy = jest.fn<void, Parameters<ActionHost['openCopy']>>();
  await billActions(store, { openCopy, close() {} } as unknown as ActionHost).copy();
  const [route, { skus = [] }] = openCopy.mock.calls[0]!;
  expect([route, skus.map(({ realprice }) => Number(realprice))]).toEqual(['PurchaseOrderBillForm', [36]]);
});

// The field is understood in both spellings. The bill has an ordinary line too, which would be
// copyable by itself: a single owed-goods line is enough to take both `copy` and `copyas` from the
// menu.
test.each(['srcType', 'srctype'])('a bill with an owed-goods line (%s) cannot be copied', async (field) => {
  const { line } = await session.start();
  const id = await sell({ details: [line()] });
  expect(menuOf(await open(id))).toEqual(expect.arrayContaining(['copy', 'copyas']));
  const owed = { ...line(), billid: '7', capability: '4', [field]: '22' };
  session.service.change(saleBillOps.load, { details: [line(), owed] });
  expect(menuOf(await open(id)).filter((key) => key.startsWith('copy'))).toEqual([]);
});

// Setting the shipped flag is offered only once the bill is allotted. Once it is shipped, the
// allotted flag can't be changed any more.
test('the shipped flag follows the allotted one, and locks it', async () => {
  const { line } = await session.start({ sales_mark_ship: '1' });
  const store = await open(await sell({ details: [line()] }));
  expect(menuOf(store)).not.toContain('setShipflag');

  // Only the response is turned into an error. The store has to pass it on, and the load that
  // follows still finds the bill allotted, as the menu shows.
  session.service.change(saleBillOps.setAllotted, { error: 'Picking has begun' });
  await expect(store.setInvdisflag()).rejects.toThrow('Picking has begun');
  await store.load();
  expect(menuOf(store)).toContain('setShipflag');

  await store.setShipFlag();
  await store.load();
  await expect(store.setInvdisflag()).rejects.toThrow('Already shipped');
  // The refusal came without a request to cancel the allotting.
  expect(session.service.callsOf(saleBillOps.cancelAllotted)).toEqual([]);
});

// A response without data counts as a failure even if its code reports none, and its message
// becomes the error's text.
test('reopening without the owed goods fails unless the response has data', async () => {
  const { line } = await session.start({ sales_deliver_separate_mode: '1' });
  const store = await open(await sell({ details: [line()] }));
  session.service.change(saleBillOps.deleteOweAndReopen, { data: undefined, msg: 'Not now' });
  await expect(store.deleteOweAndReopen()).rejects.toThrow('Not now');
});

// The first load is held back while the second one runs to its end, so the old answer arrives
// last. The held load is awaited before the check; otherwise a wrong overwrite could come too late
// to be noticed.
test('a late response does not replace a newer load', async () => {
  const { line } = await session.start();
  const store = await open(await sell({ remark: 'New', details: [line()] }));
  const release = session.service.hold(saleBillOps.load, { remark: 'Old' });
  const late = store.load();
  await store.load();
  release();
  await late;
  expect(store.data?.remark).toBe('New');
});

// The role may open these bills but sees no amounts, so prices are masked while quantities stay
// visible. The quantities of the rows must add up to the bill's own total, which shows that
// grouping by style loses no line. A stock take can't be discarded from here.
test.each([
  ['purchase', BillType.Purchase, purchaseKind],
  ['purchase order', BillType.PurchaseOrder, purchaseOrderKind],
  ['transfer', BillType.transferOut, transferOutKind],
  ['stock take', BillType.check, stockTakeKind],
])('a salesperson opens a %s', async (_, billType, kind) => {
  const bill = sample(await startLoadedTestSession(session.service, { mobile: SALESPERSON }), kind);
  const store = await open(bill.id, billType);
  expect(store.showsAmounts).toBe(false);
  expect(store.getSPUPriceDesc(bill.lines[0]!.styleId)).toBe('***');
  expect(
    sumRows(
      store.listData.map(({ overData }) => ({ num: String(overData.num) })),
      'num',
    ),
  ).toBe(bill.totalNum);
  expect(store.listData[0]?.overData.show_mat_propdres_styleid).toBeTruthy();
  expect(menuOf(store).includes('discard')).toBe(billType !== BillType.check);
});

test("a delivery's remark and attachments go through their own operations, and leave a colleague's corrections", async () => {
  const set = await startLoadedTestSession(session.service, { mobile: SEPARATE_DELIVERY_LOGIN });
  // Each line must have more than 1, so that setting it to 1 is a real change.
  const { id, lines } = bookOf(set)
    .validBills(saleDeliveryKind)
    .findLast((bill) => bill.lines.every(({ num }) => Number(num) > 1))!;
  const store = await open(id, BillType.SaleDeliver);
  const details = lines.map((line) => ({ pk: line.id, num: 1 }));
  // Changes the delivery behind the back of the store, which still holds the old quantities. If
  // its saves sent those lines back, the total would no longer equal the number of lines, at 1
  // each.
  await container.resolve(SaleFlowApi).updateSaleDeliverBillForm({ jsonParam: { pk: id, details } });
  for (const fields of [{ remark: 'Gate 2' }, { isFile: true, fileid: 'a' }]) {
    await store.save(fields);
    await store.load();
  }
  expect(bookOf(set).get(id).totalNum).toBe(String(lines.length));
  expect(store.data).toMatchObject({ fileid: 'a', remark: 'Gate 2' });
  expect(session.service.callsOf(saleDeliveryOps.saveFile)).toHaveLength(1);
});

// Missing lines count as no lines: the head of the bill is there and the list is empty, with no
// error.
test('a delivery opens, too, if the service names no lines', async () => {
  const set = await startLoadedTestSession(session.service, { mobile: SEPARATE_DELIVERY_LOGIN });
  const { id, billno } = sample(set, saleDeliveryKind);
  session.service.change(saleDeliveryOps.load, { details: undefined });
  const store = await open(id, BillType.SaleDeliver);
  expect([store.data?.billno, store.listData]).toEqual([billno, []]);
});

// The order's rest depends on the purchases linked to it. A save sends the purchase's lines again,
// and if they lost their link, the rest would change.
test('a remark keeps a purchase linked to its order', async () => {
  const { goods } = await session.start();
  const book = bookOf(goods.set);
  const purchase = book
    .validBills(purchaseKind)
    .find(({ sourceId }) => book.find(sourceId)?.kind === purchaseOrderKind)!;
  const restNum = async () => (await open(purchase.sourceId, BillType.PurchaseOrder)).data?.restnum;
  const before = await restNum();
  await (await open(purchase.id, BillType.Purchase)).save({ remark: 'Checked' });
  expect(await restNum()).toBe(before);
});

test('a transfer can be edited until it is received', async () => {
  const { goods } = await session.start();
  const book = bookOf(goods.set);
  const received = receivedTransfers(book);
  const transfers = book.validBills(transferOutKind);
  // Checks a received transfer and an open one; the `!` relies on the book having both.
  for (const isReceived of [true, false]) {
    const { id } = transfers.find((bill) => received.has(bill.id) === isReceived)!;
    expect(billButtons(await open(id, BillType.transferOut), ['edit'])).toHaveLength(isReceived ? 0 : 1);
  }
});

// With '0' the role loses `edit` and `remark` once the bill has been printed, but not before, and
// can still print. With '2' the printed bill can be changed again.
test('a printed bill offers no change to a role that may not change it', async () => {
  const { line, goods } = await session.start();
  const id = await sell({ details: [line({ num: 1 })] });
  const offered = async () => billButtons(await open(id), ['edit', 'remark', 'print']).map(({ key }) => key);
  container.resolve(BizParamsStore).updateRoleParam('modifyafterprint', '0');
  expect(await offered()).toEqual(['edit', 'remark', 'print']);
  bookOf(goods.set).mark(id, { printCount: 1 });
  expect(await offered()).toEqual(['print']);
  container.resolve(BizParamsStore).updateRoleParam('modifyafterprint', '2');
  expect(await offered()).toEqual(['edit', 'remark', 'print']);
});

// The same '0' that locks a printed sale has no effect on a delivery.
test('a printed delivery can be changed by every role that may change deliveries', async () => {
  const set = await startLoadedTestSession(session.service, { mobile: SEPARATE_DELIVERY_LOGIN });
  const { id } = sample(set, saleDeliveryKind);
  bookOf(set).mark(id, { printCount: 1 });
  container.resolve(BizParamsStore).updateRoleParam('modifyafterprint', '0');
  const buttons = billButtons(await open(id, BillType.SaleDeliver), ['edit', 'remark']);
  expect(buttons.map(({ key }) => key)).toEqual(['edit', 'remark']);
});

// Disabling a purchase takes its goods out of stock again and moves the partner's balance by its
// total. Disabling a transfer puts the goods back into the sending shop and leaves the balance
// alone.
test.each([
  ['purchase', BillType.Purchase, purchaseKind, 'PurchaseBillDidChangedEvent', -1, true],
  ['transfer', BillType.transferOut, transferOutKind, 'TransferOutDidChangedSuccessEvent', 1, false],
] as const)(
  'disabling a %s books it back and tells its list',
  async (_, billType, kind, event, sign, owes) => {
    const { goods } = await session.start();
    const book = bookOf(goods.set);
    const bill = sample(goods.set, kind);
    // Stock and balance are functions, as both are read from the book before and after the bill is
    // disabled.
    const stock = () => Number(sumRows(stockOf(book, { shopId: bill.shopId }), 'num'));
    const balance = () => Number(partnerBalances(book)(bill.partnerId));
    const [stockBefore, balanceBefore] = [stock(), balance()];
    const store = await open(bill.id, billType);
    const listener = jest.fn();
    const subscription = DeviceEventEmitter.addListener(event, listener);

    await store.disableBill();
    subscription.remove();
    // The list hears of it exactly once, with the key of the bill. The listener is gone before the
    // load below, so only the disabling itself is counted.
    expect(listener.mock.calls).toEqual([[{ pk: bill.id }]]);
    expect(stock() - stockBefore).toBe(sign * Number(bill.totalNum));
    expect(balance() - balanceBefore).toBe(owes ? Number(bill.total) : 0);
    await store.load();
    expect(billButtons(store, ['edit', 'remark', 'print', 'discard'])).toEqual([]);
  },
);

// Ten at 10 make 100. Payments of 40 and 30 cover 70, 5.5 is let off, and the second bill offsets
// 24.5, which brings the balance to 0. The part settled other than by payment is 5.5 + 24.5 = 30.
test('what a bill was let off and what other bills have offset explain its balance', async () => {
  const { line, ann } = await session.start();
  const add = (num: number, more = {}) =>
    sell({ dwid: ann.id, details: [line({ num, price: 10, realprice: 10 })], ...more });
  const id = await add(10, { finpay_cash: 40 });
  await (await open(id)).save({ cash: 30, payFavor: 5.5 });
  await add(1, { finpay_verifybillids: id, finpay_verifysum: -24.5 });
  const store = await open(id);
  expect(store.data).toMatchObject({ totalsum: '100', finpay_paysum: '70', finpay_balance: '0' });
  expect(store.settledOtherwise).toBe(30);
});
