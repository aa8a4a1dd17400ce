/*
 * Tests the change history and the delivery list of a bill: the tabs, the request parameters, the
 * texts made from records, and the stores' handling of late or broken answers. Tests that need a
 * store start a session, take the store from the container, load it and read its rows; two others
 * call `recordCard` and `colorSizeGrid` directly. One `session` serves them all, and its `service`
 * can hold, change or fail the answer to an operation and lists the calls made.
 */
import { container } from '@client/base/container/storeContainer';
import { billHistoryOps } from '@client/contract/billHistory';
import { permissionMap } from '@client/contract/permissions';
import { saleDeliveryOps } from '@client/contract/saleDeliveries';
import { waitFor } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { M, WHITE } from '@/billing/goods/testGoods';
import { purchaseOrderKind } from '@/billing/kinds/purchaseOrder';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { SaleOrderFlowApi } from '@/core/api/SaleOrderFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { salesSession } from '@/pages/sale-flow/testSalesSession';
import { bookOf } from '../../../../local-server/book/bookOf';
import { saleDeliveryKind } from '../../../../local-server/book/kinds/saleDelivery';
import { SEPARATE_DELIVERY_LOGIN } from '../../../../local-server/seed/accounts';
import { DeliverRecordStore } from '../deliveries/DeliverRecordStore';
import { colorSizeGrid } from '../deliveries/deliveryCard';
import { BillChangeTrackStore } from './BillChangeTrackStore';
import type { BillHistoryParams } from './BillHistoryParams';
import { changeHistoryOf } from './changeHistoryOf';
import { changedLines, headFields } from './changeTexts';
import { recordCard } from './recordCard';

const session = salesSession();

/**
 * The parameters are set before anything is loaded, because the tabs and the request follow from
 * them.
 */
function track(param: BillHistoryParams) {
  const store = container.resolve(BillChangeTrackStore);
  store.setParam(param);
  return store;
}

/**
 * A row wraps its card in `originData`; the tests compare the cards.
 */
const cardsOf = (store: BillChangeTrackStore) => store.rows.map(({ originData }) => originData);
/**
 * The key must belong to a visible tab, or `findIndex` gives -1.
 */
const showTab = (store: BillChangeTrackStore, key: string) =>
  store.setActiveItemIndex(store.tabItems.findIndex((tab) => tab.key === key));

/** A delivery of a sales bill that was also corrected and shared. */
async function sampleDelivery() {
  const set = await startLoadedTestSession(session.service, { mobile: SEPARATE_DELIVERY_LOGIN });
  const book = bookOf(set);
  // Relies on the seed: the account needs a valid delivery whose source bill is marked as shared,
  // or the result is undefined in spite of the `!`.
  return book.validBills(saleDeliveryKind).findLast(({ sourceId }) => book.get(sourceId).marks.isShared)!;
}

// A row holds the bill type, whether the user has the right to the changes of sale orders, and the
// tab keys in order. Without that right, type 150 has neither `all` nor `change`, while type 25
// keeps both.
test.each([
  [21, true, 'all send change ver print share'],
  [10, true, 'all change ver print share'],
  [150, false, 'send ver print share'],
  [25, false, 'all change ver print share'],
])('the tabs of bill type %d (right to changes: %s) are %s', async (billType, hasRight, keys) => {
  await session.start();
  const rights = container.resolve(PermissionSvc);
  runInAction(() => {
    const lacking = hasRight ? '' : permissionMap.saleOrder.changeHistory.id;
    rights.permissionIds = rights.permissionIds.filter((id) => id !== lacking);
  });
  // No tab has the key "unknown", so the store falls back to its first one. The kinds it asks for
  // show which: "21,22,23" for `send`, empty for `all`.
  const store = track({ billid: '1', billType, activeKey: 'unknown' });
  expect(store.tabItems.map(({ key }) => key).join(' ')).toBe(keys);
  expect(store.opTypes).toBe(keys.startsWith('send') ? '21,22,23' : '');
});

test('an edit is recorded with its added, changed and deleted lines, and a finish with the owed quantity', async () => {
  const { line, order, styleId } = await session.start();
  const api = container.resolve(SaleOrderFlowApi);
  const pk = await order({ details: [line({ num: 10 }), line({ num: 1 }, M)] });
  const white = line({ num: 2, mat_propdres_colorid: WHITE, mat_propdres_styleid: styleId });
  // Compared with the saved order, the first line falls from 10 to 8 pieces at 190 each (total
  // 1520), the M line is absent and a white one is new. The edit thus yields one line of each
  // kind.
  const details = [line({ num: 8, price: 190, realprice: 190, total: 1520 }), white];
  await api.saveSaleOrderForm({ jsonparam: { action: 'edit', pk, remark: 'Less', details } });
  await api.finishBill({ pk });

  const store = track({ billid: pk, billType: 150, type: 'saleOrder', activeKey: 'change' });
  await store.load(true);
  const params = container.resolve(BizParamsStore);
  // The records of the finish come before the edit, as the newest is first.
  const [, ended, edit] = cardsOf(store);
  expect(cardsOf(store).map(({ opType }) => opType)).toEqual(['11', '11', '1', '2']);
  // The first text of a line names the goods and is cut off, which leaves the changes.
  expect(changedLines(edit!, 'history', params).map(({ kind, texts }) => [kind, ...texts.slice(1)])).toEqual([
    ['added', 'Quantity: 0 -> 2'],
    ['modified', 'Quantity: 10 -> 8', 'Price: 200 -> 190'],
    ['deleted', 'Quantity: 1 -> 0'],
  ]);
  // The remark had no old value: "track" then shows the new one alone, "history" keeps the arrow.
  expect(headFields(edit!, 'change', 'track').at(-1)?.value).toBe('Less');
  expect(headFields(edit!, 'change', 'history').at(-1)?.value).toBe('-> Less');
  // The edit left 8 pieces owed, and the finish brings them to 0. The label depends on the "track"
  // page.
  expect(changedLines(ended!, 'track', params)[0]?.texts[1]).toBe('Owed quantity: 8 -> 0');
  expect(store.generalInfoItems.map(({ title }) => title)).toEqual([
    'Created by',
    'Created at',
    'Operator',
    'Operation time',
    'Times changed',
  ]);
});

test('the change history of a purchase order names its creator, not its last editor', async () => {
  await session.start();
  const generalInfo = { createrName: 'Ann', opname: 'Bob' };
  // Sets the whole answer. Its code is 0, so the load succeeds in spite of the method's name.
  session.service.fail(billHistoryOps.list, { code: 0, msg: '', dataList: [], generalInfo });
  const store = track(changeHistoryOf(purchaseOrderKind, '1'));
  await store.load(true);
  // `toMatchObject` also compares the length of a list, so facts missing from the answer, such as
  // the times, must not appear as items.
  expect(store.generalInfoItems).toMatchObject([
    { title: 'Created by', titleValue: 'Ann' },
    { title: 'Operator', titleValue: 'Bob' },
  ]);
});

test('the request has all parameters of the page', async () => {
  await session.start();
  session.service.fail(billHistoryOps.list, { code: 0, msg: '' });
  // The bill type goes in as a number and is sent as text; the active tab adds `opTypes`.
  const param = { billid: '1', billno: 'A1', orderno: 'B1', billType: 21, activeKey: 'send', shopid: '3' };
  await track(param).load(true);
  expect(session.service.callsOf(billHistoryOps.list)).toMatchObject([
    { params: { ...param, billType: '21', opTypes: '21,22,23' } },
  ]);
});

test('a record has no prices or amounts for a user who may not see them', () => {
  // The amount 777 stands in the head, in the line's price and in its price change, so one search
  // through the card's JSON finds it wherever it is left over.
  const record = {
    ...{ id: '1', opName: 'Ann', updatedDate: '2020-01-02 03:04:05', opType: '1', opTypeName: '' },
    mainDatas: JSON.stringify([
      { field: 'totalsum', newVal: '777' },
      { field: 'remark', newVal: 'Less' },
    ]),
    detDatas: JSON.stringify([{ price: '777', colorSizeDets: [{ newVal: '2', priceNewVal: '777' }] }]),
  };
  expect(JSON.stringify(recordCard(record, false))).not.toContain('777');
  // The line itself stays. Its entry names no kind, which puts it among the modified ones.
  expect(recordCard(record, false)).toMatchObject({ mainData: [{ newVal: 'Less' }], modifyData: [{}] });
});

test('late records and counts stay with the tab that asked for them', async () => {
  const store = track({ billid: (await sampleDelivery()).sourceId, billType: 21, activeKey: 'print' });
  // Both answers for the `print` tab are held back until the `share` tab has loaded.
  const releases = [
    session.service.hold(billHistoryOps.list),
    session.service.hold(billHistoryOps.printCount),
  ];
  const late = [store.load(true), store.loadSummaryData()];
  // The list request must be out before the tab changes, or it would already ask for the `share`
  // records.
  await waitFor(() => expect(session.service.callsOf(billHistoryOps.list)).toHaveLength(1));
  showTab(store, 'share');
  await Promise.all([store.load(true), store.loadSummaryData()]);
  // Now the older answers arrive last, the order in which they could overwrite the newer ones.
  for (const release of releases) release();
  await Promise.all(late);

  // The rows are still those of `share`. The counts are kept by tab, so the late ones land under
  // `print` and leave `share` as it was.
  expect(cardsOf(store).map(({ opType }) => opType)).toEqual(['30', '29']);
  expect(store.summaryData.share?.map(({ opCount }) => opCount)).toEqual([1, 1]);
  expect(store.summaryData.print?.map(({ opType }) => opType)).toEqual([5, 26, 27, 28]);
});

test('a page with a broken record fails as a whole and is requested again', async () => {
  const store = track({ billid: (await sampleDelivery()).sourceId, billType: 21 });
  // Small pages make the bill's records fill more than one.
  store.pageSize = 2;
  await store.load(true);
  // The text "{" is no complete JSON, so building the card throws and the load rejects.
  session.service.change(billHistoryOps.list, { dataList: [{ id: '99', mainDatas: '{' }] });
  await expect(store.load()).rejects.toThrow();
  expect(store.rows).toHaveLength(2);
  await store.load();
  // The failed load did not move the page number on: page 2 is requested twice, and the rows then
  // grow from 2 to 4.
  expect(session.service.callsOf(billHistoryOps.list).map(({ params }) => params['curpageno'])).toEqual([
    '1',
    '2',
    '2',
  ]);
  expect(store.rows).toHaveLength(4);
});

test("a bill's deliveries are listed, and a disabled one leaves the totals", async () => {
  const delivery = await sampleDelivery();
  const store = container.resolve(DeliverRecordStore);
  store.billid = delivery.sourceId;
  // Segment 1 leaves out disabled deliveries and segment 0 includes them, as the end of the test
  // shows.
  store.changeSegment(1);
  expect((await store.load(true)).map(({ id, details }) => [id, details.length])).toEqual([
    [delivery.id, delivery.lines.length],
  ]);
  expect(store.orderSumrow).toEqual({ num: delivery.totalNum, mat_money: delivery.total });

  await container.resolve(SaleFlowApi).disbaleBill({ pk: delivery.id });
  expect(await store.load(true)).toEqual([]);
  store.changeSegment(0);
  expect(await store.load(true)).toHaveLength(1);
});

test('the sizes of a delivery are in dictionary order even if its goods have only names', async () => {
  await startLoadedTestSession(session.service, { mobile: SEPARATE_DELIVERY_LOGIN });
  // The SKUs carry names without ids, so the order must come from matching names with `allSizes`.
  // "Unknown" is not among them and goes last.
  const skus = ['XL', 'Unknown', 'S', 'M'].map((sizeName) => ({ colorName: 'Red', sizeName, num: 1 }));
  const dataList = [{ id: '1', details: JSON.stringify([{ styleCode: 'A', skus }]) }];
  session.service.change(saleDeliveryOps.list, { dataList });
  const store = container.resolve(DeliverRecordStore);
  await store.load(true);
  expect(colorSizeGrid(skus, store.allSizes).sizes).toEqual(['S', 'M', 'XL', 'Unknown']);
});

test('the grid of a delivery adds up its SKUs, with the sizes in dictionary order', () => {
  // The two red L entries mix a number and a text: 0.1 and "0.2" must give "0.3", without the
  // rounding error of a plain addition. The blue one has no quantity and counts as 0.
  const skus = [
    { colorName: 'Red', sizeName: 'XXL', num: 1 },
    { colorName: 'Red', sizeName: 'L', num: 0.1 },
    { colorName: 'Blue', sizeName: 'S' },
    { colorName: 'Red', sizeName: 'L', num: '0.2' },
  ];
  // L is listed before S, yet S comes first because its `sid` 9 is below 10. Compared as text,
  // "10" would precede "9". XXL is not listed and follows at the end.
  expect(
    colorSizeGrid(skus, [
      { name: 'L', sid: '10' },
      { name: 'S', sid: 9 },
    ]),
  ).toEqual({
    sizes: ['S', 'L', 'XXL'],
    rows: [
      { color: 'Red', nums: ['0', '0.3', '1'] },
      { color: 'Blue', nums: ['0', '0', '0'] },
    ],
  });
});
