/*
 * Checks the way from sale orders to a purchase order: first the arithmetic of a single line, then
 * the list and form stores together with a session that has goods, stock and orders. `start` books
 * sale orders for 10 and 5 pieces, so Mill's need is 15, and hands each test the stores and the
 * goods to change. Stock and discounts are changed before the form is opened, because it takes its
 * figures when it loads.
 */
import { container } from '@client/base/container/storeContainer';
import { orderNeedOps } from '@client/contract/purchaseOrders';
import { BLACK, S } from '@/billing/goods/testGoods';
import { openingStockKind } from '../../../../local-server/book/kinds/openingStock';
import { partners } from '../../../../local-server/seed/partners';
import { purchaseSession } from '../testPurchaseSession';
import { calcDeductedSku } from './calcDeductedSku';
import { PurchaseOrderBySaleOrderFormStore } from './PurchaseOrderBySaleOrderFormStore';
import { PurchaseOrderBySaleOrderListStore } from './PurchaseOrderBySaleOrderListStore';

const session = purchaseSession();

// With 5 in stock, 5 of the 10 are missing, which makes two packs of 3 and so 6 pieces. In packs
// of 6 the missing 10 would round up to 12, but the need caps it at 10, which holds one whole
// pack. Stock of -3 counts as none.
test.each([
  ['less the stock', { availableNum: 4 }, { num: 6 }],
  ['nothing that is in stock', { availableNum: 12 }, { num: 0 }],
  ['all, if other sales are owed more than there is', { availableNum: -3 }, { num: 10 }],
  ['whole packs', { availableNum: 5, numberOfGroup: 3, useByGroup: true }, { num: 6, groupnum: 2 }],
  [
    'no more than is needed',
    { availableNum: 0, numberOfGroup: 6, useByGroup: true },
    { num: 10, groupnum: 1 },
  ],
  ['all, with the stock left as it is', { availableNum: 4, deductInventory: false }, { num: 10 }],
])('for 10 pieces it orders %s', (_name, fields, quantity) => {
  // The fields of the case come last, so each case names just what differs from these defaults.
  const line = { origin: '10', deductInventory: true, useByGroup: false, ...fields };
  expect(calcDeductedSku(line)).toEqual(quantity);
});

/** Two sale orders of Mill's goods, for 10 and 5 pieces. */
async function start(params?: Record<string, string>) {
  const started = await session.start(params);
  const { goods, mill } = started;
  // The style belongs to Mill, and that makes Mill the provider from whom the need is bought.
  const styleId = goods.addStyle({ dwid: mill.id, skuPriceFlag: '0' });
  goods.addSku(styleId, BLACK, S);
  await goods.sync();
  const line = (num: number) => started.line({ mat_propdres_styleid: styleId, num });
  await started.order({ details: [line(10)] });
  await started.order({ details: [line(5)] });
  // Keeps the order that the form store requires: params, then the id, then loadForm.
  const form = () => {
    const store = container.resolve(PurchaseOrderBySaleOrderFormStore);
    store.params = { offerid: mill.id };
    store.setID(mill.id);
    return store.loadForm().then(() => store);
  };
  const list = container.resolve(PurchaseOrderBySaleOrderListStore);
  // Loads the list again on each call, so the figure is current. It is undefined when Mill is not
  // in the list.
  const needed = async () => (await list.load(true)).find(({ id }) => id === mill.id)?.num;
  return { ...started, styleId, form, list, needed };
}

test('the stock is shared among the orders, each line keeps its quantity, and what is ordered leaves the list', async () => {
  const { goods, styleId, form, needed } = await start({ puremain_pdf_mode: '1' });
  // Twelve pieces cover the first order's 10 and leave 2 for the second one's 5, so 3 are to be
  // bought, for 120 at a price of 40.
  goods.post('', styleId, [{ num: 12 }], { kind: openingStockKind });
  // The list gives the whole need, without deducting the stock.
  expect(await needed()).toBe('15');
  const store = await form();
  const quantities = () => store.skus.map(({ num, total }) => [Number(num), Number(total)]);
  store.setDeductInventory(true);
  expect(quantities()).toEqual([
    [0, 0],
    [3, 120],
  ]);
  // Switching off must bring back the needs of 10 and 5, although the lines held 0 and 3 just
  // before.
  store.setDeductInventory(false);
  expect(quantities()).toEqual([
    [10, 400],
    [5, 200],
  ]);

  store.setDeductInventory(true);
  const success = await store.save();
  const sent = session.service.callsOf(orderNeedOps.save).at(-1)?.params['jsonparam'];
  // The line of zero pieces is not sent, so one line is left in the details.
  expect(sent).toMatchObject({
    action: 'add',
    hashkey: expect.any(String),
    totalnum: 3,
    details: [{ num: 3 }],
  });
  expect(success.bottomItems?.[0]).toMatchObject({ type: 'exportPdf', payload: { target: '144372' } });
  // Of the 15 pieces needed, 3 have now been ordered.
  expect(await needed()).toBe('12');
  // The ordered goods are on their way, so the rest is still covered by the stock.
  const next = await form();
  next.setDeductInventory(true);
  expect(next.totalnum).toBe(0);
});

test("the goods have the provider's discount", async () => {
  const { goods, mill, form } = await start({ sales_discount_mode: '2' });
  // The discount is changed in the table of partners and then synced, before the form looks up the
  // provider.
  goods.set.table(partners).change(mill.id, { discount: '0.9' });
  await goods.sync();
  const store = await form();
  store.setDeductInventory(false);
  // The price of 40 becomes 36 at a discount of 0.9, and the two lines have 15 pieces together.
  expect([store.totalnum, store.totalsum]).toEqual([15, 15 * 36]);
});

// The mode decides which of the two requests the list sends, and both have to lead to the same
// count.
test.each(['0', '1'])(
  'goods without a provider are counted beside the list, in owe mode %s',
  async (mode) => {
    const { goods, order, line, list, needed } = await start({ sales_deliver_separate_mode: mode });
    await needed();
    // Goods without a provider may already be there, so the test compares with the earlier count
    // and not with a fixed number.
    const before = list.unlistedNum;
    const orphan = goods.addStyle({ dwid: '0' });
    goods.addSku(orphan, BLACK, S);
    await order({ details: [line({ mat_propdres_styleid: orphan, num: 4 })] });
    // This load starts the count over, so the 4 new pieces are added once, and Mill's own need
    // stays as it was.
    expect(await needed()).toBe('15');
    expect(list.unlistedNum).toBe(before + 4);
  },
);

test('where goods are sold before they are there, owed goods are requested under their own names', async () => {
  const { list, mill, needed } = await start({ sales_deliver_separate_mode: '1' });
  // The filter and the sort are set under the list's names, clientid and num; the request must
  // carry dwId and restNum.
  list.changeFilterParam('clientid', '2002', 'Ann');
  list.onSortItemClick({ key: 'num' });
  await needed();
  const sent = session.service.callsOf(orderNeedOps.owedByProvider).at(-1)?.params;
  expect(sent).toMatchObject({
    orderBy: 'restNum',
    orderByDesc: '1',
    jsonParam: { dwId: '2002', transferFind: 1 },
  });
  // toMatchObject ignores additional keys, so the absence of the list's own name is checked
  // separately.
  expect(sent).not.toHaveProperty('sortField');
  // needsOf reads nothing but the id from the row, so the other two fields do not matter.
  expect(list.needsOf({ id: mill.id, dwname: '', num: '' })).toMatchObject({
    offerid: mill.id,
    transferFind: 1,
  });
});

test('needs without lines open as an empty order', async () => {
  const { form } = await start();
  // The answer now lacks its details, and requestBill has to treat that as an empty list instead
  // of failing.
  session.service.change(orderNeedOps.load, { details: undefined });
  expect((await form()).skus).toEqual([]);
});
