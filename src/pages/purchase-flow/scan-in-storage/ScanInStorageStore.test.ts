/*
 * Drives a ScanInStorageStore against a local test service that runs for the whole suite. Before
 * each case a session is loaded, the sample bill is opened by its code and the cash way is tapped,
 * so a case starts with a payment that follows the total. Some cases open a bill by code again;
 * others pass a changed copy of fromData to handlePreviewData, which skips fetching the bill.
 * Results are read from the totals, from what a save would send and, for the exchange, from the
 * purchase that the service has stored.
 */
import { clearGlobalData, container } from '@client/base/container/storeContainer';
import type { PreviewBill } from '@client/contract/scanInStorage';
import { sameValue } from '@/billing/items/billFormItem';
import { payments } from '@/billing/testBillSession';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { sampleBillCode } from '../../../../local-server/areas/scanInStorage/sampleBillCode';
import { bookOf } from '../../../../local-server/book/bookOf';
import { purchaseKind } from '../../../../local-server/book/kinds/purchase';
import { saleKind } from '../../../../local-server/book/kinds/sale';
import { pricedLine } from '../../../../local-server/book/lines';
import { TestService } from '../../../../local-server/testing';
import { ScanInStorageStore } from './ScanInStorageStore';
import type { ScanSpu } from './ScanSpu';

let service: TestService;
let store: ScanInStorageStore;

const open = () => store.loadFormDataFormCode(sampleBillCode(service.state));

beforeAll(async () => {
  service = await TestService.start();
});
// The session comes first because the store's constructor reads business parameters once. The tap
// comes last because loading a bill replaces the form items and would drop it.
beforeEach(async () => {
  await startLoadedTestSession(service);
  store = container.resolve(ScanInStorageStore);
  await open();
  store.onClickPayWayFormItem(store.formItems.get('finpay_cash')!);
});
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});

test('a payment in full follows the prices, the selected goods and the freight', () => {
  const [spu] = store.fromData!.details;
  // The changes add up: the second and third act on the bill that the one before has left.
  for (const change of [
    () => store.updateSKUPrcieForSPU(spu!.key, '77'),
    () => store.checkSPU(spu!.key),
    () => store.setSpecialGoods([{ id: '901', code: 'freight', name: 'Freight', value: 12.5 }]),
  ]) {
    const { totalsum } = store;
    change();
    // Without a changed total, the next check would pass even if the payment had not followed.
    expect(store.totalsum).not.toBe(totalsum);
    expect(payments(store.formItems)).toEqual({ cash: Number(store.totalsum) });
  }
});

test('a bill that is opened again starts without its earlier payment', async () => {
  await open();
  expect(payments(store.formItems)).toEqual({});
  store.enterPayment('finpay_card', sameValue('30'));
  // The rest of the total must not return to cash, which was tapped before the bill was opened
  // again.
  expect(payments(store.formItems)).toEqual({ card: 30 });
});

/**
 * Looks the style up anew each time, since every change replaces the entries of details with
 * copies.
 */
const price1Of = (key: string) => store.fromData!.details.find((spu) => spu.key === key)!.price1;

test('a price that the user has entered stays, and all others follow the bill', async () => {
  // A style without an own id: takeGoodsData treats its purchase price as that of the bill.
  const { key, normalColorSize } = store.fromData!.details.find(({ styleId }) => !Number(styleId))!;
  expect(normalColorSize).toBe(false);
  store.updateSPUPrcie(key, '100', true);
  const derived = price1Of(key);
  // Both pages return all of their fields.
  store.takeGoodsData(key, { styleName: 'Own skirt', purprice: '100', price1: derived });
  // The form gave price1 back unchanged, so it must not count as entered and has to move when the
  // price goes from 100 to 50.
  store.updateSPUPrcie(key, '50', true);
  expect(price1Of(key)).not.toBe(derived);
  // The returned 100 equalled the bill's price and was dropped; kept, it would now contradict the
  // 50.
  expect(store.fromData!.details.find((spu) => spu.key === key)).toMatchObject({ purprice: undefined });

  store.updateSpuSalePrice(key, { price1: '199', priceName1: 'Retail' });
  const styleOf = () => store.fromData!.details.find((spu) => spu.key === key)!;
  // The typed 50 has to survive both switches; otherwise the uniform line would take the mean, and
  // switching back would clear the style's price.
  store.changeSPUNormalColorSize(styleOf());
  expect(styleOf()).toMatchObject({ price: '50', price1: '199' });
  store.changeSPUNormalColorSize(styleOf());
  expect(styleOf()).toMatchObject({ normalColorSize: false, price: '50' });
  await store.onBillProviderChanged({ dwid: '2', dwname: 'Other' });
  // Without a place this sets all lines to 60, which runs the price rules again; they skip the
  // entered price1.
  store.updateSKUPrcieForSPU(key, '60');
  expect(price1Of(key)).toBe('199');
});

test('the price rules also fill the prices of new goods that the user may not see, and leave those of own goods', async () => {
  const styleOf = (isNew: boolean) =>
    store.fromData!.details.find(({ styleId }) => isNew !== Boolean(Number(styleId)))!;
  const { price1 } = styleOf(true);
  // Both prices exist at first, so the missing one below comes from the hidden price type.
  expect([Number(price1) > 0, Number(styleOf(false).price1) > 0]).toEqual([true, true]);
  container.resolve(BizParamsStore).updateSensitiveField('stdprice1', '0');
  // Sale prices are derived while a bill loads, so the changed right shows only after opening it
  // again.
  await open();
  expect(styleOf(true).price1).toBe(price1);
  expect(styleOf(false).price1).toBeUndefined();
});

test('the price of one size changes that size only, and prices keep their decimals', async () => {
  const [spu] = store.fromData!.details;
  const before = spu!.colorSizeDetails.map(({ price }) => price);
  store.updateSKUPrcieForSPU(spu!.key, '7.5', { index: 0 });
  const after = store.fromData!.details[0]!.colorSizeDetails.map(({ price }) => price);
  expect(after).toEqual(['7.50', ...before.slice(1)]);

  const [line] = spu!.colorSizeDetails;
  const received = { ...spu!, colorSizeDetails: [{ ...line!, num: '10', price: '12.345' }] };
  // 10 × 12.345 is 123.45. Rounding the price to 12.35 first would give 123.50.
  await store.handlePreviewData({ ...store.fromData!, details: [received] });
  expect(store.totalsum).toBe('123.45');
});

test('a style without colours and sizes is left out of the purchase', async () => {
  const [first, ...others] = store.fromData!.details;
  const bare = { ...first!, colorSizeDetails: undefined } as unknown as ScanSpu;
  await store.handlePreviewData({ ...store.fromData!, details: [bare, ...others] });
  // Matching an array also compares its length, so a bare style that was still sent would fail
  // here.
  expect(store.getFormDataParam()!.details).toMatchObject(others.map(({ key }) => ({ key })));
});

// A price other than 0 is multiplied by the quantity: 6 × -2 gives -12. Otherwise the total
// counts, and a negative quantity makes it negative: 6 with -1 gives -6.
test.each([
  [{ num: '1', price: '-5', total: '-5' }, -5],
  [{ num: '-2', price: '6', total: '-12' }, -12],
  // 0 may stand for a missing price.
  [{ num: '1', price: '0', total: '6' }, 6],
  [{ num: '-1', price: '', total: '6' }, -6],
])('a received charge of %j is saved as %d', async (figures, total) => {
  const charge = {
    ...store.fromData!.details[0]!,
    ...figures,
    specialFlag: '1' as const,
    colorSizeDetails: [],
  };
  await store.handlePreviewData({ ...store.fromData!, details: [charge] });
  expect(store.getFormDataParam()!.details).toMatchObject([{ total: total.toFixed(2) }]);
});

test('received charges go back with all of their fields, also after they were edited', async () => {
  // With the id 0, a charge can only be matched to its received line by name.
  const charge = (styleName: string, num: string) => ({
    ...store.fromData!.details[0]!,
    ...{ specialFlag: '1' as const, styleId: '0', styleOrigId: `own ${styleName}`, coverFlag: '0' as const },
    ...{ providerStyleCode: `code ${styleName}`, styleName, num, price: '6', total: '0' },
    colorSizeDetails: [],
  });
  const details = [charge('Freight', '1'), charge('Packing', '-2')];
  await store.handlePreviewData({ ...store.fromData!, details });
  const saved = (name: string) => ({
    ...{ styleId: '0', styleOrigId: `own ${name}`, providerStyleCode: `code ${name}`, coverFlag: '0' },
    styleName: name,
  });
  // Packing comes to 6 × -2 = -12, which is saved as a quantity of -1 with a price of 12.
  expect(store.getFormDataParam()!.details).toMatchObject([
    { ...saved('Freight'), total: '6.00' },
    { ...saved('Packing'), num: -1, total: '-12.00' },
  ]);
  // The page of charges returns new entries.
  store.setSpecialGoods([
    { id: '901', name: 'Insurance', value: '3' },
    { id: '0', name: 'Packing', value: '5' },
  ]);
  // Insurance matches no received line and gets no foreign fields. Packing is found by its name
  // and keeps them, with the new amount.
  const [added, edited] = store.getFormDataParam()!.details;
  expect(added).not.toHaveProperty('providerStyleCode');
  expect(edited).toMatchObject({ ...saved('Packing'), total: '5.00' });
});

test('a bill of pieces that were exchanged for as many others is saved, also as uniform lines', async () => {
  const seller = service.state.accountSet('7002');
  // Two pieces at 60 go out and two at 50 come back: 120 - 100 leaves 20 to pay for a quantity of
  // 0.
  const piece = (sizeId: string, num: string, price: string) =>
    pricedLine({ styleId: '9006', colorId: '3', sizeId }, { num, price, cost: '40' });
  const sale = {
    shopId: '1',
    partnerId: '7001',
    lines: [piece('4', '2', '60'), piece('5', '-2', '50')],
    charges: [],
  };
  const { id } = bookOf(seller).post(saleKind, sale, { operatorId: '101' });
  await store.loadFormDataFormCode(
    `https://example.com/bill?epid=7002&billid=${id}&sn=${seller.profile.sn}&type=1`,
  );
  expect([store.totalnum, store.totalsum, store.hasQuantities]).toEqual(['0', '20.00', true]);
  // Dividing 20 by a quantity of 0 gives no mean price, yet the total has to stay.
  store.changeSPUNormalColorSize(store.fromData!.details[0]!);
  expect(store.totalsum).toBe('20.00');
  await store.save();
  const { lines, total } = bookOf(service.state.accountSet('7001')).bills(purchaseKind).at(-1)!;
  // Both lines must reach the stored purchase, although their quantities cancel out.
  expect([total, ...lines.map(({ num }) => num)]).toEqual(['20', '2', '-2']);
});

test('a received bill without lines opens', async () => {
  const { details: _, ...bill } = store.fromData!;
  // The cast stands for a response that lacks the field; handlePreviewData then takes an empty
  // list.
  await store.handlePreviewData(bill as PreviewBill);
  expect(store.fromData!.details).toEqual([]);
});
