import { container } from '@client/base/container/storeContainer';
import type { AnswerOf } from '@client/contract/operation';
import { customerReturnNoticeOps } from '@client/contract/returnNotices';
import { BLACK, S } from '@/billing/goods/testGoods';
import type { BillLine } from '@/billing/lines/billLine';
import { testLine } from '@/billing/lines/testLines';
import { billSession } from '@/billing/testBillSession';
import { VoidedAttempt } from '@/components/save-failure/VoidedAttempt';
import { AppMode, AppStore } from '@/core/app/AppStore';
import { bookOf } from '../../../../local-server/book/bookOf';
import { customerReturnNoticeKind } from '../../../../local-server/book/kinds/customerReturnNotice';
import { saleKind } from '../../../../local-server/book/kinds/sale';
import { skus } from '../../../../local-server/seed/goods';
import { SaleReturnNotiFormStore } from './SaleReturnNotiFormStore';

const session = billSession();
let store: SaleReturnNotiFormStore;

afterEach(() => {
  store.draft.cancelTimer();
  store.forceCleanCache();
});

/** A new notice of a new customer, and the SKU of a new style that costs 100 and has a barcode. */
async function open(params?: Record<string, string>) {
  await session.open(params);
  const { goods, set } = session;
  const styleId = goods.addStyle({ special: '0', skuPriceFlag: '0', discount: '1' });
  const sample = set.table(skus).get('500001');
  const ids = { styleid: styleId, colorid: BLACK, sizeid: S };
  set.table(skus).add({ ...sample, ...ids, id: '', barcode: `B${styleId}` });
  const customerId = goods.addPartner({ pricetype: '1', discount: '0.8' });
  await goods.sync();
  store = container.resolve(SaleReturnNotiFormStore);
  store.setModel(null);
  await store.chooseCustomer({ id: customerId, name: 'Ann' });
  return { sku: `${styleId}_${BLACK}_${S}`, code: `B${styleId}`, styleId, customerId };
}

const counts = () => store.skus.map(({ num, recvnum = 0 }) => [Number(num), Number(recvnum)]);

test('scans count what they add, and a saved notice keeps its prices', async () => {
  const { sku, code } = await open();
  container.resolve(AppStore).setCurrentAppMode(AppMode.VEK);
  await store.usertStore.loadPersonalSettingMessage();
  await store.usertStore.chooseOption('scan_num', '5');
  await store.handleBarCodeByTip(code, 'pda');
  expect([counts(), store.skus[0]?.price]).toEqual([[[5, 5]], 100]);
  await store.setSkus([testLine({ sku, num: 6, price: 80 })]);
  expect(counts()).toEqual([[6, 5]]);
  const { pk } = await store.save();
  store.setID(pk);
  await store.loadForm();
  await store.handleBarCodeByTip(code, 'pda');
  expect([counts(), Number(store.skus[0]?.price), store.totalsum]).toEqual([[[11, 10]], 80, 880]);
});

test('goods are taken back at the discount of their sale, not at the one of the customer', async () => {
  const { code, styleId, customerId } = await open({ sales_discount_mode: '2' });
  session.goods.post(customerId, styleId, [{ num: 1, price: 100, discount: 0.5 }]);
  await store.scanner.add(code);
  expect(store.totalsum).toBe(50);
  await store.caculatePriceDiscountForCustomerChanged(true);
  expect(store.totalsum).toBe(50);
});

test('the counts of a new notice survive a failed stock-out, and only they are credited', async () => {
  const { sku } = await open();
  container.resolve(AppStore).setCurrentAppMode(AppMode.VEK);
  await store.usertStore.loadPersonalSettingMessage();
  const uncounted = testLine({ sku: `10001_${BLACK}_${S}`, num: 3, price: 50 });
  await store.setSkus([testLine({ sku, num: 10, price: 50 }), uncounted]);
  store.changeLine(store.skus[0]!, { recvnum: 4 });
  session.service.fail(customerReturnNoticeOps.stockOut, { code: -1, msg: 'Busy' });
  await expect(store.stockOut()).rejects.toThrow('Busy');
  const expected = [
    [10, 4],
    [3, 0],
  ];
  expect([store.isEdit, counts()]).toEqual([true, expected]);

  await store.loadForm();
  expect(counts()).toEqual(expected);
  await store.stockOut();
  expect(bookOf(session.set).validBills(saleKind).at(-1)).toMatchObject({ totalNum: '-4', total: '-200' });
});

test.each([
  [
    'in the line editor',
    (line: BillLine) => store.skuDidChnagedAtIndex({ ...line, num: 3 }, 0, line.mat_propdres_styleid),
  ],
  [
    'on the page of the style',
    (line: BillLine) => store.replaceSkuForSpu(line.mat_propdres_styleid, [{ ...line, num: 3 }]),
  ],
])('only the rest is credited after a quantity was lowered %s', async (_, lower) => {
  const { sku } = await open();
  container.resolve(AppStore).setCurrentAppMode(AppMode.VEK);
  await store.usertStore.loadPersonalSettingMessage();
  await store.setSkus([testLine({ sku, num: 5, price: 50 })]);
  const { pk } = await store.save();
  store.setID(pk);
  await store.loadForm();
  expect(counts()).toEqual([[5, 5]]);
  lower(store.skus[0]!);
  await store.stockOut();
  expect(bookOf(session.set).validBills(saleKind).at(-1)).toMatchObject({ totalNum: '-3', total: '-150' });
});

test('a notice whose save had no response is edited, or stored anew if it was voided', async () => {
  const { sku } = await open();
  await store.setSkus([testLine({ sku, num: 3, price: 50 })]);
  session.service.loseAnswer(customerReturnNoticeOps.save, 3);
  await expect(store.save()).rejects.toThrow();
  const book = bookOf(session.set);
  const { id } = book.validBills(customerReturnNoticeKind).at(-1)!;
  store.changeLine(store.skus[0]!, { num: 5 });
  await expect(store.save()).rejects.toThrow(/save again/);
  book.disable(id);
  await expect(store.save()).rejects.toBeInstanceOf(VoidedAttempt);
  store.continueAsNew();
  const { pk } = await store.save();
  expect([pk === id, book.get(pk).totalNum]).toEqual([false, '5']);
});

test('goods of a notice without prices are saved and taken back without an amount', async () => {
  const { sku } = await open();
  await store.setSkus([testLine({ sku, num: 3, price: 50 })]);
  const { pk } = await store.save();
  session.service.change<AnswerOf<typeof customerReturnNoticeOps.load>>(
    customerReturnNoticeOps.load,
    ({ details }) => ({
      details: details!.map(({ pk: id, styleid, colorid, sizeid, num }) => ({
        pk: id,
        styleid,
        colorid,
        sizeid,
        num,
      })),
    }),
    2,
  );
  store.setID(pk);
  await store.loadForm();
  store.changeLine(store.skus[0]!, { num: 4, recvnum: 2 });
  await store.stockOut();
  const { save, stockOut } = customerReturnNoticeOps;
  const sent = [save, stockOut].map((operation) => {
    const { params } = session.service.callsOf(operation).at(-1)!;
    const [{ num, total }] = (params['jsonparam'] as { details: [BillLine] }).details;
    return { num, total };
  });
  expect(sent).toEqual([
    { num: 4, total: undefined },
    { num: 2, total: undefined },
  ]);
});
