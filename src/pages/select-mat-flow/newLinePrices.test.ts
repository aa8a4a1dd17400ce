import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { syncBaseData } from '@client/contract/baseData';
import type { GoodsRow } from '@client/contract/selectMats';
import { runInAction, when } from 'mobx';
import { BillType } from '@/billing/BillType';
import { purchaseProfile } from '@/billing/billProfiles';
import { addFromPictureSearch } from '@/billing/goods/addFromPictureSearch';
import { BLACK, S } from '@/billing/goods/testGoods';
import { sameValue } from '@/billing/items/billFormItem';
import type { BillLine } from '@/billing/lines/billLine';
import { billSession, chooseCustomer } from '@/billing/testBillSession';
import { ScanBillingStore } from '@/pages/scan/scan-billing/ScanBillingStore';
import { skus, styles } from '../../../local-server/seed/goods';
import { SelectMatDetailStore } from './detail/SelectMatDetailStore';
import { SelectMatsStore } from './list/SelectMatsStore';
import { changeQuickQuantity } from './quick-billing/changeQuickQuantity';

const session = billSession();

const pricesOf = (line: BillLine | undefined) => [line?.price, line?.discount, line?.realprice].map(Number);

const [BILL, CUSTOMER, GOODS] = ['1', '2', '0'].map((mode) => ({ sales_discount_mode: mode }));
const FIXED = { sales_fix_discount: '1' };

/**
 * One SKU at 300 for the customer. Discounts: 0.5 of the bill, 0.7 of the customer, 0.6 of the style.
 * The colour and size page keeps the discount of the last sale, where scans take that of the bill or the customer.
 */
test.each<[string, object | undefined, { price: number; discount: number } | undefined, number[], number[]?]>(
  [
    ['a list price at the bill discount', BILL, undefined, [300, 0.5, 150]],
    ['a list price at the customer discount', CUSTOMER, undefined, [300, 0.7, 210]],
    ['a list price at the goods discount', GOODS, undefined, [300, 0.6, 180]],
    ['a last price, bill discount', BILL, { price: 250, discount: 1 }, [250, 0.5, 125], [250, 1, 250]],
    [
      'a last price, customer discount',
      CUSTOMER,
      { price: 250, discount: 0.8 },
      [250, 0.7, 175],
      [250, 0.8, 200],
    ],
    ['a last price without a discount', GOODS, { price: 250, discount: 1 }, [250, 1, 250]],
    ['a last price with a discount', GOODS, { price: 250, discount: 0.8 }, [250, 0.8, 200]],
    ['a fixed price, bill discount', { ...BILL, ...FIXED }, undefined, [210, 1, 210]],
    ['a fixed price, customer discount', { ...CUSTOMER, ...FIXED }, undefined, [210, 1, 210]],
    ['a fixed price, goods discount', { ...GOODS, ...FIXED }, undefined, [210, 1, 210]],
  ],
)('every way into a bill gives %s', async (_, params, lastSale, expected, onPage = expected) => {
  const form = await session.open({ ...params });
  const { goods, set } = session;
  const style = { colorids: BLACK, sizeids: S, discount: '0.6', special: '0', skuPriceFlag: '0' };
  const styleid = goods.addStyle(style);
  const barcode = `B${styleid}`;
  const table = set.table(skus);
  table.add({ ...table.get('500001'), id: '', styleid, colorid: BLACK, sizeid: S, barcode });
  const dwid = goods.addPartner({ pricetype: '3', discount: '0.7' });
  if (lastSale) goods.post(dwid, styleid, [{ num: 1, ...lastSale }]);
  await goods.sync();
  await chooseCustomer(form, dwid);
  form.updateFormItemPropsForKey('maindiscount', sameValue('0.5'));
  const bill = { billType: BillType.Sale, maindiscount: 0.5 };

  const { sku: scanned } = await form.loadBuildSKU(barcode);

  const camera = container.resolve(ScanBillingStore);
  camera.setBillingParam({ ...bill, dwxxId: dwid });
  const byCamera = await camera.setupSKUFormCode(barcode);

  const list = container.resolve(SelectMatsStore);
  list.setup();
  list.setNavigationParam({ ...bill, dwid });
  await when(() => list.dwxx !== undefined);
  await changeQuickQuantity(list, { id: styleid, ...style } as GoodsRow, { opType: 'replace', val: 1 });
  const [quick] = list.pickedLinesOf(styleid);

  await addFromPictureSearch(form, [{ id: styleid, __number: 1 }]);

  const page = container.resolve(SelectMatDetailStore);
  page.setRouteParams({ ...bill, styleid, dwid, isFromBill: true });
  await page.loadData();
  page.initColorSizeItemsNum();
  await when(() => page.loadLastPriceFlag === true);
  const [onColorSizePage] = page.allSizeItems;
  page.dispose();

  expect({
    scanned: pricesOf(scanned),
    byCamera: pricesOf(byCamera),
    quick: pricesOf(quick),
    byPicture: pricesOf(form.skus[0]),
    onColorSizePage: pricesOf(onColorSizePage),
  }).toEqual({
    scanned: expected,
    byCamera: expected,
    quick: expected,
    byPicture: expected,
    onColorSizePage: onPage,
  });
});

/** Scans a style that is made for the company into a purchase. Its purchase price is 40. */
async function scanMadeGoods(processunitprice: string) {
  const form = await session.open({ sales_aclist_use_processprice: '1' }, purchaseProfile);
  const { goods, set } = session;
  const style = { colorids: BLACK, sizeids: S, isprocess: '1', processunitprice, purprice: '40' };
  const styleid = goods.addStyle({ ...style, special: '0', skuPriceFlag: '0' });
  const barcode = `B${styleid}`;
  const table = set.table(skus);
  table.add({ ...table.get('500001'), id: '', styleid, colorid: BLACK, sizeid: S, barcode });
  await goods.sync();
  await form.scanner.add(barcode);
  return { form, styleid };
}

test('scanned goods that are made for the company cost the purchase price if they have no processing price', async () => {
  const { form } = await scanMadeGoods('0');
  expect(pricesOf(form.skus[0])).toEqual([40, 1, 40]);
});

test('goods that are made for the company are bought at their processing price, scanned as well as picked', async () => {
  const { form, styleid } = await scanMadeGoods('12');
  const page = container.resolve(SelectMatDetailStore);
  page.setRouteParams({ billType: BillType.Purchase, styleid, isFromBill: true });
  await page.loadData();
  const prices = [form.skus[0], page.allSizeItems[0]].map(pricesOf);
  page.dispose();
  // A copied sale has sales prices, which the form replaces.
  form.updateLines((line) => ({ ...line, price: 200 }));
  await form.prices.takeListPrices();
  expect([...prices, pricesOf(form.skus[0])]).toEqual(Array(3).fill([12, 1, 12]));
});

test('a return that is entered in the goods list credits the discount of its sale, not the one of the customer', async () => {
  await session.open({ sales_discount_mode: '2' });
  const { goods } = session;
  const style = { colorids: BLACK, sizeids: S, special: '0', skuPriceFlag: '0' };
  const styleid = goods.addStyle(style);
  const dwid = goods.addPartner({ discount: '0.7' });
  goods.post(dwid, styleid, [{ num: 1, price: 250, discount: 0.5 }]);
  await goods.sync();
  const list = container.resolve(SelectMatsStore);
  list.setup();
  list.setNavigationParam({ billType: BillType.Sale, dwid });
  await when(() => list.dwxx !== undefined);
  await changeQuickQuantity(list, { id: styleid, ...style } as GoodsRow, { opType: 'minus' });
  expect(list.pickedLinesOf(styleid)).toMatchObject([{ num: -1, price: 250, discount: 0.5, total: -125 }]);
});

test("after a change of shop, no way into a bill takes the previous shop's price", async () => {
  const form = await session.open({ dres_style_pricemode: '2' });
  const { goods, set, service } = session;
  const style = { colorids: BLACK, sizeids: S, special: '0', skuPriceFlag: '0' };
  const styleid = goods.addStyle(style);
  await goods.sync();
  runInAction(() => {
    form.usertStore.user = { ...form.usertStore.user, invid: '2' };
  });
  set.table(styles).change(styleid, { stdprice2: '222' });

  const list = container.resolve(SelectMatsStore);
  list.setup();
  list.setNavigationParam({ billType: BillType.Sale });
  const page = container.resolve(SelectMatDetailStore);
  page.setRouteParams({ billType: BillType.Sale, styleid, isFromBill: true });
  const enterQuickly = () =>
    changeQuickQuantity(list, { id: styleid, ...style } as GoodsRow, { opType: 'replace', val: 1 });
  const missing = i18n.t('goodsOfShopMissing');
  for (const enter of [enterQuickly, () => page.loadData()]) {
    // One refusal for each table.
    service.fail(syncBaseData, { code: -1, msg: 'Busy' }, 5);
    await expect(enter()).rejects.toThrow(missing);
  }

  await enterQuickly();
  await page.loadData();
  page.initColorSizeItemsNum();
  expect([list.pickedLinesOf(styleid)[0], page.allSizeItems[0]].map((line) => Number(line?.price))).toEqual([
    222, 222,
  ]);
  page.dispose();
});
