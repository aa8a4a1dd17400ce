/*
 * Runs the scan-in operations against a started service, with company 7001 taking over a sale of
 * company 7002. The usual path is to preview the partner's bill, alter the preview as a user
 * would, save it, and then look into the tables and the book of 7001. One service is shared and
 * not reset between tests, so styles, relations and bills pile up and the order matters: the first
 * test needs goods that are still new. Each test saves under hashkeys of its own, because a
 * repeated one is refused.
 */
import { CHANGED_MEANWHILE } from '@client/contract/bills';
import { type PreviewBill, scanInStorageOps, TicketFlag, ticketOps } from '@client/contract/scanInStorage';
import { bookOf } from '../../book/bookOf';
import { skusOf } from '../../book/findSku';
import { openingStockKind } from '../../book/kinds/openingStock';
import { purchaseKind } from '../../book/kinds/purchase';
import { purchaseOrderKind } from '../../book/kinds/purchaseOrder';
import { nameOf } from '../../core/names';
import { colorEntries } from '../../seed/dictionaries';
import { skus, styles } from '../../seed/goods';
import { TestService } from '../../testing';
import { testRequester } from '../../testRequester';
import { skuPriceRows, unitsOf } from '../goods/styleRecord';
import { partnerIdOf } from '../partners/linkedCompanies';
import { ownSkuOf, relatedGoods } from '../partners/relatedGoods';
import { sampleBillCode } from './sampleBillCode';

let service: TestService;
let send: ReturnType<typeof testRequester>;
beforeAll(async () => {
  service = await TestService.start();
  send = testRequester(service);
});
afterAll(() => service.stop());

/** A bill that 7002 has written for 7001, by the way its code names it. */
function soldBill() {
  // Reads the parameters back out of the link, so the code is tested along with the preview.
  const query = new URL(sampleBillCode(service.state)).searchParams;
  return { targetepid: query.get('epid')!, billid: query.get('billid')!, sn: query.get('sn')! };
}

/**
 * Asks for the partner id first, as the preview is given the dwid under which 7001 knows the
 * seller.
 */
const preview = async () => {
  const source = soldBill();
  const { dwid } = await send(scanInStorageOps.param, { targetepid: source.targetepid, src: '' });
  const { data } = await send(scanInStorageOps.preview, { ...source, dwid, src: '', doc_sign: 1 });
  return data!;
};

/**
 * Builds the request for both a purchase and an order. The preview goes back as the body, with
 * whatever the test has changed in it.
 */
const saving = (bill: PreviewBill, hashkey: string) => ({
  jsonparam: { ...bill, needsMark: 11 },
  billType: '1',
  hashkey,
  // All tests take in the same bill.
  skipMsgIds: 'delivery_already_taken',
});

test('a partner’s bill becomes a purchase once, and its new goods are matched afterwards', async () => {
  const set = service.state.accountSet('7001');
  const bill = await preview();
  // previewOf gives the styleId '0' to goods for which it finds no own style.
  const isNew = ({ styleId }: { styleId: string }) => styleId === '0';
  expect(bill.details.some(isNew)).toBe(true);
  // Only new lines get a number and a price. The prefix keeps the number apart from the partner's
  // own.
  const details = bill.details.map((line) =>
    isNew(line) ? { ...line, styleCode: `N${line.providerStyleCode}`, price1: '99' } : line,
  );
  const before = bookOf(set).bills(purchaseKind).length;
  const save = () => send(scanInStorageOps.savePurchase, saving({ ...bill, details }, 'k1'));
  await save();
  // The second call has the same hashkey and is refused before any goods are created, so the count
  // below rises by one and not by two.
  await expect(save()).rejects.toThrow('请勿重复提交');
  expect(bookOf(set).bills(purchaseKind)).toHaveLength(before + 1);
  const purchase = bookOf(set).bills(purchaseKind).at(-1)!;
  expect([purchase.totalNum, purchase.partnerId]).toEqual([bill.totalnum, partnerIdOf(set, '7002')]);
  const created = set
    .table(styles)
    .all()
    .find(({ code }) => code === details.find(isNew)!.styleCode);
  expect(created).toMatchObject({ stdprice1: '99' });

  // The same bill now shows no new goods, because the save has related the partner's goods to the
  // created styles.
  expect((await preview()).details.filter(isNew)).toEqual([]);
});

test('new goods that were booked as one colour and size are matched afterwards', async () => {
  const bill = await preview();
  const line = bill.details.find(({ colorSizeDetails }) => colorSizeDetails.length > 1)!;
  const [sku] = line.colorSizeDetails;
  // Swaps the style part of each key, so '12_3_4' becomes '777_3_4'. The matches found below
  // therefore can't stem from the goods that the first test saved.
  const providerSku = line.colorSizeDetails.map((one) => one.providerSku!.replace(/^\d+/, '777')).join();
  // One own colour and size stands for several of the partner's, whose keys are joined by commas.
  const details = [
    { ...line, styleId: '0', styleCode: 'ONE1', colorSizeDetails: [{ ...sku!, colorId: '1', providerSku }] },
  ];
  // The totals must fit the single line that is left, or the save would be refused for them.
  await send(
    scanInStorageOps.savePurchase,
    saving({ ...bill, totalnum: sku!.num, totalsum: sku!.total, details }, 'k9'),
  );
  const set = service.state.accountSet('7001');
  const matched = providerSku.split(',').map((key) => {
    const [styleId = '', colorId = '', sizeId = ''] = key.split('_');
    return nameOf(set, styles, ownSkuOf(set, bill.targetepid!, { styleId, colorId, sizeId })?.styleId);
  });
  // A set of one name shows that every key of the partner leads to the same new style.
  expect(new Set(matched)).toEqual(new Set([line.styleName]));
});

test('new goods whose lines were split are matched afterwards, and own goods keep their prices unless overwritten', async () => {
  const set = service.state.accountSet('7001');
  const received = await preview();
  const [first] = received.details;
  const [sku] = first!.colorSizeDetails;
  // Without providerSku the line doesn't say which goods of the partner it came from.
  const { providerSku: _, ...split } = sku!;
  const bill = { ...received, totalnum: sku!.num, totalsum: sku!.total };
  const source = set
    .table(styles)
    .all()
    .find(({ code }) => code === first!.providerStyleCode);
  // Neither a relation nor the style number leads to the new style.
  for (const { id } of set.table(relatedGoods).all()) set.table(relatedGoods).remove(id);
  // previewOf would otherwise find an own style by the partner's number before it tries orgCode
  // and partner.
  if (source) set.table(styles).change(source.id, { code: 'OTHER' });
  const line = {
    ...first!,
    styleId: '0',
    coverFlag: '1' as const,
    styleCode: 'SPLIT1',
    colorSizeDetails: [split],
  };
  const priced = { ...line, price1: '50' };
  await send(scanInStorageOps.savePurchase, saving({ ...bill, details: [priced] }, 'k10'));
  const created = set
    .table(styles)
    .all()
    .find(({ code }) => code === 'SPLIT1')!;

  // Only orgCode together with the partner can lead here now. The preview takes the last such
  // style, which is the one just created.
  const again = (await preview()).details.find(({ styleId }) => styleId === created.id)!;
  expect(again).toMatchObject({ coverFlag: '0', styleCode: 'SPLIT1' });
  const kept = { ...line, styleId: created.id, coverFlag: '0' as const, price1: '77' };
  await send(scanInStorageOps.savePurchase, saving({ ...bill, details: [kept] }, 'k11'));
  // The second save sent 77 with coverFlag '0', so the 50 from the creation stands.
  expect(set.table(styles).get(created.id).stdprice1).toBe('50');
});

test('a style number in use is told by style, and nothing is saved', async () => {
  const set = service.state.accountSet('7001');
  const bill = await preview();
  const used = set.table(styles).all()[0]!.code;
  // The styleId is '' here and not '0'; the line is still treated as new goods.
  const [first] = bill.details;
  const count = bookOf(set).bills().length;
  const answer = await send(
    scanInStorageOps.savePurchase,
    saving({ ...bill, details: [{ ...first!, styleId: '', styleCode: used }] }, 'k2'),
  );
  // The request is answered and not rejected, with the message filed under the partner's style
  // number so that it can be shown at the right line.
  expect(answer).toMatchObject({
    val: 'error',
    mapError: { [first!.providerStyleCode]: expect.stringContaining(used) },
  });
  expect(bookOf(set).bills()).toHaveLength(count);
});

test('the goods data that the user has entered are stored with a new style', async () => {
  const set = service.state.accountSet('7001');
  const received = await preview();
  const [first] = received.details;
  const [sku] = first!.colorSizeDetails;
  const bill = { ...received, totalnum: sku!.num, totalsum: sku!.total };
  // Fills in the fields a user can add to new goods: names, prices, units, prices by colour and
  // size, opening stock and barcodes.
  const line = {
    ...first!,
    ...{ styleId: '0', styleCode: 'OWN1', styleName: 'Coat', brandId: '2', exectdId: '1', price2: '88' },
    ...{ price12: '70', extPrices: '[{"stdprice11":"60"},{"stdprice12":"0"}]' },
    multiUnit: [
      { key: 'unit', unitId: '1', num: '1' },
      { key: 'unit1', unitId: '2', num: '12' },
    ],
    unit: '1',
    colorSizeDetails: [{ ...sku!, ...{ colorId: '1', sizeId: '1', providerSku: undefined } }],
    ...{ multiSpecification: '1', skuPriceDTOList: [{ colorId: '1', sizeId: '1', stdprice1: '77' }] },
    purinjson: [{ colorid: '1', sizeid: '1', num: '3' }],
    colorsizeBarCode: [{ key: '1_1', code: 'OWN-BARCODE' }],
  };
  await send(scanInStorageOps.savePurchase, saving({ ...bill, details: [line] }, 'k4'));
  const style = set
    .table(styles)
    .all()
    .find(({ code }) => code === 'OWN1')!;
  // The 70 from price12 replaces the '0' that extPrices holds for stdprice12, while the 60 of
  // stdprice11 stays.
  expect(style).toMatchObject({
    ...{ name: 'Coat', brandid: '2', execstdid: '1', stdprice2: '88', dwid: bill.dwid },
    extPrices: '[{"stdprice11":"60"},{"stdprice12":"70"}]',
  });
  expect(unitsOf(set, style)).toMatchObject([{ unitId: '1' }, { unitId: '2', num: '12' }]);
  // The first price is the 77 given for this colour and size; the second comes from the style's
  // price2.
  expect(skuPriceRows(set, style)).toMatchObject([{ stdPrice1: '77', stdPrice2: '88' }]);
  expect(skusOf(set, style.id)).toMatchObject([{ barcode: 'OWN-BARCODE' }]);
  // The opening stock is a bill of its own, posted after the purchase has gone through.
  expect(bookOf(set).bills(openingStockKind).at(-1)).toMatchObject({ totalNum: '3' });

  // The style number is free this time, but the barcode is already taken by OWN1.
  const again = { ...line, styleCode: 'OWN2' };
  expect(
    await send(scanInStorageOps.savePurchase, saving({ ...bill, details: [again] }, 'k5')),
  ).toMatchObject({ mapError: { [line.providerStyleCode]: expect.stringContaining('OWN-BARCODE') } });
});

test('a refused bill leaves no new goods behind, and can be saved once it is corrected', async () => {
  const set = service.state.accountSet('7001');
  const received = await preview();
  const [style] = received.details;
  // A colorId of '0' with a name asks for a new colour, so a refused save could leave a colour
  // behind as well as styles.
  const newSku = { ...style!.colorSizeDetails[0]!, colorId: '0', color: 'Petrol', providerSku: undefined };
  const [first, second] = ['RETRY1', 'RETRY2'].map((code) => ({
    ...{ ...style!, styleId: '0', styleCode: code, providerStyleCode: code, colorSizeDetails: [newSku] },
    purinjson: [{ colorid: '1', sizeid: '1', num: '3' }],
  }));
  // Empty totals are accepted, as the last save of this test shows.
  const bill = { ...received, totalnum: '', totalsum: '', details: [first!, second!] };
  const contents = () => ({
    styles: set.table(styles).all(),
    skus: set.table(skus).all(),
    colors: set.table(colorEntries).all(),
    bills: bookOf(set).bills().length,
  });
  const before = contents();
  const save = (changes: object) =>
    send(scanInStorageOps.savePurchase, saving({ ...bill, ...changes }, 'k6'));

  // The first style is valid and only the second has a bad price, so whatever was created for the
  // first must be undone too.
  await expect(save({ details: [first, { ...second, price1: '-1' }] })).rejects.toThrow('价格');
  // Here the goods are fine and the total is wrong.
  await expect(save({ totalsum: '1' })).rejects.toThrow('单据总额');
  expect(contents()).toEqual(before);
  // Uses the same hashkey and style numbers as the refused attempts, which shows that those used
  // up neither.
  await save({});
  expect(bookOf(set).bills(purchaseKind).at(-1)!.lines).toHaveLength(2);
});

test('a bill for another company can’t be opened', async () => {
  // The seller is looked up by company id and serial number together, so a wrong serial number is
  // enough for a refusal.
  const source = { ...soldBill(), sn: '1', src: '', doc_sign: 1 as const };
  await expect(send(scanInStorageOps.preview, source)).rejects.toThrow('不是开给本公司的');
});

test('a recognised ticket becomes an order, and then counts as stocked in', async () => {
  const { dataList } = await send(ticketOps.list, {});
  const { id } = dataList!.find(({ flag }) => flag === TicketFlag.recognised)!;
  const { data } = await send(ticketOps.preview, { id });
  // Marks the ticket as stocked in within the same atomic step that posts the order.
  await send(scanInStorageOps.saveOrder, saving(data!, 'k3'));
  const orders = bookOf(service.state.accountSet('7001')).bills(purchaseOrderKind);
  expect(orders.at(-1)).toMatchObject({ totalNum: '12', total: '540' });
  const ordered = service.state.accountSet('7001').table(styles).get(orders.at(-1)!.lines[0]!.styleId);
  expect(ordered.code).toBe(data!.details[0]!.styleCode);
  // The saved ticket can't be previewed a second time.
  await expect(send(ticketOps.preview, { id })).rejects.toThrow('不能入库');

  // A colleague had the ticket open as well, and corrects the number that is in use by now.
  const details = data!.details.map((line) => ({ ...line, styleCode: 'AI0001-2' }));
  // The hashkey is new and the operation is another one, so the refusal can only come from the
  // state of the ticket, which purchases and orders both check.
  const again = send(scanInStorageOps.savePurchase, saving({ ...data!, details }, 'k7'));
  await expect(again).rejects.toMatchObject({ msgId: CHANGED_MEANWHILE });
});
