import { alertHelper } from '@client/base/dialogs/alertHelper';
import { purchaseBillOps } from '@client/contract/purchaseBills';
import { PartnerKind } from '@client/contract/values';
import { waitFor } from '@testing-library/react-native';
import { BLACK, M, S } from '@/billing/goods/testGoods';
import { sameValue } from '@/billing/items/billFormItem';
import { testLine } from '@/billing/lines/testLines';
import { purchaseOpening } from '@/billing/purchase/purchaseOpening';
import type { Bill } from '../../../../local-server/book/Bill';
import { bookOf } from '../../../../local-server/book/bookOf';
import { purchaseKind } from '../../../../local-server/book/kinds/purchase';
import { skus, styles } from '../../../../local-server/seed/goods';
import { partners } from '../../../../local-server/seed/partners';
import { PurchaseBillFormStore } from '../purchase-bill-form/PurchaseBillFormStore';
import { purchaseSession } from '../testPurchaseSession';
import { PurchaseBatchBillFormStore } from './PurchaseBatchBillFormStore';

const session = purchaseSession();
const open = () => session.open(PurchaseBatchBillFormStore);

/** Goods of Mill, of Dyer and of nobody. */
async function start(params?: Record<string, string>) {
  const { goods, mill } = await session.start(params);
  const dyer = { id: goods.addPartner({ name: 'Dyer', dwxzcode: PartnerKind.provider }), name: 'Dyer' };
  const [coat, scarf, orphan] = [mill.id, dyer.id, '0'].map((dwid) =>
    goods.addStyle({ dwid, skuPriceFlag: '0' }),
  ) as [string, string, string];
  for (const style of [coat, scarf, orphan]) goods.addSku(style, BLACK, S);
  await goods.sync();
  const line = (style: string, fields = {}) =>
    testLine({ sku: `${style}_${BLACK}_${S}`, price: 40, ...fields });
  return { goods, mill, dyer, coat, scarf, orphan, line };
}

const sentBatch = () => session.service.callsOf(purchaseBillOps.saveBatch).at(-1)?.params['jsonparam'];

test('boxes and pieces of two providers become a bill for each, and nothing is paid', async () => {
  const { mill, dyer, coat, scarf, line } = await start();
  const store = await open();
  const box = { conversionUnit: '7', show_conversionUnit: 'Box', conversionCoefficient: 12 };
  await store.setSkus([
    line(coat, { num: 3, discount: 0.9, realprice: 36, ...box }),
    line(scarf, { num: 2, _fromUniCode: 'U1,U2' }),
  ]);
  store.handleTotalSumToPayway();
  store.updateFormItemPropsForKey('fileid', sameValue('11,12'));
  const success = await store.save();
  expect(sentBatch()).toMatchObject({
    totalnum: 38,
    totalsum: 36 * 36 + 80,
    details: [
      { num: 36, discount: 0.9, realprice: 36, mainDwid: mill.id },
      { mainDwid: dyer.id, _fromUniCode: 'U1,U2', uniCodes: 'U1,U2' },
    ],
  });
  expect(sentBatch()).not.toHaveProperty('finpay_paysum');
  expect(success.subTitles?.map(({ value }) => value)).toEqual(['¥1,376', '¥0', '¥1,376']);
  const bills = await Promise.all(
    success.pk!.split(',').map((pk) => store.api.fetchPurchaseBillForm({ jsonparam: { pk } })),
  );
  expect(bills.map(({ dwid, totalsum, fileid }) => [dwid, totalsum, fileid])).toEqual([
    [mill.id, '1296', '11,12'],
    [dyer.id, '80', '11,12'],
  ]);
});

test('the total is that of the bills, which are rounded one by one', async () => {
  const { goods, coat, scarf, line } = await start({ sales_need_roundoff: '3' });
  const store = await open();
  await store.setSkus([line(coat, { price: 40.6 }), line(scarf, { price: 40.6 })]);
  await waitFor(() => expect(store.totalsum).toBe(80));
  await store.save();
  expect(
    bookOf(goods.set)
      .bills(purchaseKind)
      .slice(-2)
      .map(({ total }) => total),
  ).toEqual(['40', '40']);
});

test('after a lost response, the success page has no sums of changes that are not saved, and no bill is doubled', async () => {
  const alert = jest.spyOn(alertHelper, 'alert').mockImplementation();
  const { goods, coat, scarf, line } = await start();
  const store = await open();
  await store.setSkus([line(coat), line(scarf)]);
  session.service.loseAnswer(purchaseBillOps.saveBatch, 3);
  await expect(store.save()).rejects.toThrow();
  const book = bookOf(goods.set);
  const [first, second] = book.validBills(purchaseKind).slice(-2) as [Bill, Bill];
  // The rest of the batch is still valid.
  book.disable(first.id);
  store.skuDidChnagedAtIndex({ num: 5 }, 0, scarf);
  expect(await store.save()).toMatchObject({ pk: first.id, subTitles: [], items: [] });
  const { message } = alert.mock.calls[0]![0] as Error;
  expect(message).toMatch(new RegExp(`${first.billno}.*${second.billno}.*\\n.*changed since is not saved`));
  expect([store.skus, book.validBills(purchaseKind).at(-1)]).toMatchObject([[], { id: second.id }]);
});

test('goods without a provider are refused by a scan and by a save', async () => {
  const { goods, coat, orphan, line, mill } = await start();
  const store = await open();
  const codeOf = (style: string) => {
    const sku = goods.set
      .table(skus)
      .all()
      .find(({ styleid }) => styleid === style)!;
    const barcode = `77${sku.id}`;
    goods.set.table(skus).change(sku.id, { barcode });
    return barcode;
  };
  const [good, bad] = [codeOf(coat), codeOf(orphan)];
  await goods.sync();
  await expect(store.handleBarCode(bad)).rejects.toThrow('No supplier set');
  await store.handleBarCode(good);
  expect(store.skus).toMatchObject([{ mainDwid: mill.id, orgName: 'Mill' }]);

  await store.setSkus([line(orphan)]);
  await expect(store.save()).rejects.toThrow('No supplier set');
  await expect(store.saveBatchTemp()).rejects.toThrow(/^A\d+: No supplier set/);
  // The goods get their provider while the form is open.
  goods.set.table(styles).change(orphan, { dwid: mill.id });
  await goods.sync();
  await store.save();
  expect(sentBatch()).toMatchObject({ details: [{ mainDwid: mill.id }] });
});

test('colours and sizes that are entered again get the provider of their style', async () => {
  const { mill, coat, line } = await start();
  const store = await open();
  const provider = { mainDwid: mill.id, orgName: 'Mill' };
  await store.setSkus([line(coat)]);
  await waitFor(() => expect(store.skus).toMatchObject([provider]));
  store.replaceSkuForSpu(coat, [line(coat, { num: 5 })]);
  await waitFor(() => expect(store.skus).toMatchObject([{ num: 5, ...provider }]));
});

test("each provider's goods have his discount, and go to the provider that they have when they are saved", async () => {
  const { goods, mill, dyer, coat, scarf, line } = await start({ sales_discount_mode: '2' });
  goods.set.table(partners).change(mill.id, { discount: '0.9' });
  goods.set.table(partners).change(dyer.id, { discount: '0.5' });
  await goods.sync();
  const store = await open();
  await store.setSkus([line(coat), line(scarf, { discount: 0.8, realprice: 32 })]);
  await waitFor(() => expect(store.skus.map(({ realprice }) => realprice)).toEqual([36, 32]));
  // The colour and size page knows no provider.
  await store.setSkus(store.addDetailsForSpu(coat, [line(coat, { sku: `${coat}_${BLACK}_${M}` })])!);
  await waitFor(() => expect(store.skus.map(({ realprice }) => realprice)).toEqual([36, 36, 32]));
  store.deleteSKU(coat, 1);

  // Another device corrects the style.
  goods.set.table(styles).change(coat, { dwid: dyer.id });
  await expect(store.save()).rejects.toThrow(/supplier was updated.*A\d+/);
  expect(store.skus[0]).toMatchObject({ mainDwid: dyer.id, orgName: 'Dyer', realprice: 20 });
  await store.save();
  expect(sentBatch()).toMatchObject({ details: [{ mainDwid: dyer.id, total: 20 }, { mainDwid: dyer.id }] });
});

test('a parked batch is taken up with the providers and prices of today, and disappears once it is saved', async () => {
  const { goods, dyer, coat, scarf, line } = await start({
    sales_by_group: '1',
    sales_aclist_use_processprice: '1',
  });
  const clerk = await open();
  clerk.bizParamStore.updateSensitiveField('purprice', '0');
  await clerk.setSkus([line(coat, { num: 3 }), line(scarf)]);
  clerk.updateFormItemPropsForKey('remark', sameValue('Spring'));
  session.service.loseAnswer(purchaseBillOps.saveBatchTemp);
  await clerk.saveBatchTemp();
  expect([clerk.skus, clerk.hasBillContent]).toEqual([[], false]);

  clerk.bizParamStore.updateSensitiveField('purprice', '1');
  goods.set.table(styles).change(coat, { dwid: dyer.id, purprice: '41.5' });
  // The company pays for the making of the scarf.
  goods.set.table(styles).change(scarf, { isprocess: '1', processunitprice: '12' });
  await goods.sync();
  const store = await open();
  const parked = (await store.api.fetchBatchTempList({ jsonparam: {} })).dataList ?? [];
  expect(parked).toMatchObject([{ totalnum: '4', totalsum: '0', remark: 'Spring', rownum: '2' }]);
  const { id } = parked[0]!;
  const taken = await store.loadBatchTemp(id);
  expect(taken.providerMismatchStyles).toHaveLength(1);
  expect(store.skus).toMatchObject([
    { mainDwid: dyer.id, price: 41.5, total: 124.5, groupnum: 3 },
    { price: 12 },
  ]);

  const otherDevice = await open();
  await otherDevice.loadBatchTemp(id);
  // The draft of a killed app must not park the batch a second time.
  const restored = await open();
  restored.restoreDraft(store.buildDraft());
  session.service.fail(purchaseBillOps.saveBatch, { code: -1, msg: 'busy' });
  await expect(restored.save()).rejects.toThrow('busy');
  await restored.save();
  expect(sentBatch()).toMatchObject({ tempId: id });
  expect(restored.tempId).toBe('');

  const gone = { msgId: 'pured_batch_temp_not_found' };
  await expect(otherDevice.saveBatchTemp()).rejects.toMatchObject(gone);
  await expect(otherDevice.save()).rejects.toMatchObject(gone);
  expect(otherDevice.tempId).toBe('');
});

test('of two people who hold the same batch again, the second is told, and may hold it as another one', async () => {
  const { coat, scarf, line } = await start();
  const parked = async () => (await (await open()).api.fetchBatchTempList({ jsonparam: {} })).dataList ?? [];
  const first = await open();
  await first.setSkus([line(coat)]);
  await first.saveBatchTemp();
  const { id } = (await parked())[0]!;
  const [colleague, own] = [await open(), await open()];
  for (const store of [colleague, own]) await store.loadBatchTemp(id);

  await colleague.setSkus([...colleague.skus, line(scarf)]);
  session.service.loseAnswer(purchaseBillOps.saveBatchTemp, 3);
  await expect(colleague.saveBatchTemp()).rejects.toThrow();
  await colleague.saveBatchTemp();
  await expect(own.saveBatchTemp()).rejects.toThrow(/将另外生成/);
  expect(await parked()).toMatchObject([{ rownum: '2' }]);
  own.clearTempId();
  await own.saveBatchTemp();
  expect((await parked()).map(({ rownum }) => rownum).sort()).toEqual(['1', '2']);
});

test('a parked batch and a copied purchase keep their amounts and the bill discount, which new goods take', async () => {
  const { goods, coat, scarf, orphan, mill, line } = await start({
    sales_discount_mode: '1',
    sc_price_digits: '0',
  });
  goods.set.table(styles).change(orphan, { dwid: mill.id, special: '1' });
  await goods.sync();
  const first = await open();
  first.updateFormItemPropsForKey('maindiscount', sameValue('0.85'));
  await first.setSkus([line(coat, { num: 100, price: 45 }), line(scarf)]);
  first.prices.applyDiscount();
  const { skus: copied } = first.getCopyData();
  await first.setSkus([...first.skus, line(orphan, { specialpriceflag: '1' })]);
  // 100 at 38, 34 and 40.
  expect(first.totalsum).toBe(3874);
  await first.saveBatchTemp();
  const store = await open();
  const [{ id } = { id: '' }] = (await store.api.fetchBatchTempList({ jsonparam: {} })).dataList ?? [];
  await store.loadBatchTemp(id);
  expect([store.maindiscountValue, store.totalsum]).toEqual(['0.85', 3874]);
  store.prices.applyDiscount();
  expect(store.totalsum).toBe(3874);

  const purchase = await session.open(PurchaseBillFormStore);
  await purchaseOpening(purchase, { isFromCopy: true }).takeLines?.(copied);
  expect(purchase.pricing).toMatchObject({ maindiscount: '0.85' });

  // A style that was last bought at half price.
  const other = await session.open(PurchaseBillFormStore);
  await purchaseOpening(other, {}).takeLines?.([line(coat, { discount: 0.5, realprice: 20 })]);
  expect([other.totalsum, other.pricing]).toMatchObject([20, { maindiscount: '1' }]);
});
