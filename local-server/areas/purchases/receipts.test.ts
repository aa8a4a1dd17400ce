/*
 * Checks how goods of orders are received, one order at a time or several at once, and above all
 * what happens when somebody else has received them first. The tests store orders, read what is
 * open, and send it back with the version or number that was shown. One service and its shop serve
 * the whole file, so receipts of earlier tests still count, and each test needs orders of its own.
 */
import { CHANGED_MEANWHILE } from '@client/contract/bills';
import { mergedReceiptOps, type SkuToReceive } from '@client/contract/mergedReceipts';
import { providerOps } from '@client/contract/providers';
import { purchaseBillOps } from '@client/contract/purchaseBills';
import { purchaseOrderOps } from '@client/contract/purchaseOrders';
import { purchaseKind } from '../../book/kinds/purchase';
import { ENGLISH_LOGIN } from '../../seed/accounts';
import { TestShop } from '../../TestShop';
import { TestService } from '../../testing';
import { testRequester } from '../../testRequester';
import { charge } from '../sales/testSales';

let service: TestService;
let send: ReturnType<typeof testRequester>;
let shop: TestShop;

beforeAll(async () => {
  service = await TestService.start();
  shop = new TestShop(service);
  send = testRequester(service, ENGLISH_LOGIN);
});
afterAll(() => service.stop());

/**
 * Each piece costs 20, so the total of a receipt tells how many pieces it has.
 */
const sku = (size: string, num: number) => ({
  mat_propdres_styleid: '10001',
  mat_propdres_colorid: '1',
  mat_propdres_sizeid: size,
  num,
  price: 20,
});

/** Stores an order of a provider, which is one of the test's partners. */
const order = async (dwid: string, ...details: (ReturnType<typeof sku> | ReturnType<typeof charge>)[]) =>
  (await send(purchaseOrderOps.save, { jsonparam: { action: 'add', dwid, details } })).pk;

/**
 * Each row has its SKUs as JSON text. They are joined into one list over all providers, next to
 * the sum of the open pieces.
 */
const toReceive = async (dwids: string) => {
  const { dataList = [], sumrow } = await send(mergedReceiptOps.list, { dwids });
  const skus = dataList.flatMap((row): SkuToReceive[] => JSON.parse(row.skus!));
  return { skus, sum: sumrow?.restNum };
};

test.each([
  ['purin_over_delivery', { details: [sku('1', 11)] }],
  ['purin_not_in_order', { details: [sku('2', 1)] }],
  ['supplier_must_same_as_order', { dwid: '9002' }],
  ['locatId_not_set', { wmsLocatOnMode: 1 }],
  ['locat_deleted', { wmsLocatOnMode: 1, wmsLocatId: 999 }],
])('a receipt is refused for good with "%s"', async (msgId, fields) => {
  const billid = await order('9001', sku('1', 10));
  // This receipt fits the order. Each case changes one thing about it, such as 11 pieces where 10
  // were ordered, so the expected id can only come from that change.
  const body = { action: 'add' as const, billid, dwid: '9001', invid: '1', details: [sku('1', 10)] };
  await expect(
    send(purchaseBillOps.saveByOrder, { jsonparam: { ...body, ...fields } }),
  ).rejects.toMatchObject({ msgId, error: expect.any(String) });
});

test('one SKU of several orders is received at once, with one bill for each provider, and never twice', async () => {
  const { ann, bob } = shop;
  await order(ann, sku('1', 2), sku('2', 9));
  await order(ann, sku('1', 3));
  await order(bob, sku('1', 4));
  // Ann's 2 and 3 pieces of size 1 are one SKU with two order lines. Bob's 4 of the same size stay
  // separate, because he is another provider. 5, 9 and 4 make 18.
  const { skus, sum } = await toReceive(`${ann},${bob}`);
  expect([skus.map(({ restNum, details }) => [restNum, details.length]), sum]).toEqual([
    [
      ['5', 2],
      ['9', 1],
      ['4', 1],
    ],
    '18',
  ]);

  // Takes the first and the third SKU, so Ann's 9 pieces of size 2 stay open. Each order line is
  // sent with the version that was shown.
  const details = [skus[0]!, skus[2]!].flatMap((one) =>
    one.details.map(({ detId, restNum, version }) => ({ detId, num: Number(restNum), version })),
  );
  const jsonParam = { remark: 'Truck 7', details };
  await send(mergedReceiptOps.save, { jsonParam });
  expect(shop.bills(purchaseKind)).toMatchObject([
    { customer: 'Ann', num: '5', total: '100' },
    { customer: 'Bob', num: '4', total: '80' },
  ]);
  // The very same request again: its versions are outdated since the first save.
  await expect(send(mergedReceiptOps.save, { jsonParam })).rejects.toThrow(/saved for .* meanwhile/);

  // Ann's second order is complete and has left the list. Her first one remains with the 9 pieces
  // of size 2.
  const { sumrow, dataList } = await send(providerOps.ordersToReceive, { dwid: ann });
  expect([dataList?.length, sumrow?.diffnum]).toEqual([1, '9']);
});

test('the first receipt of several orders has their charges', async () => {
  const { ann } = shop;
  await order(ann, sku('3', 5), charge('901', 1, 8));
  await order(ann, sku('3', 4), charge('901', 1, 3.5));
  // Reads the open lines anew each time, because the receipt before has changed their versions.
  // The SKU with two order lines is the one that both orders share.
  const receive = async (pieces: number) => {
    const { details } = (await toReceive(ann)).skus.find((one) => one.details.length === 2)!;
    const lines = details.map(({ detId, version }) => ({ detId, num: pieces, version }));
    await send(mergedReceiptOps.save, { jsonParam: { remark: '', details: lines } });
    return shop.bills(purchaseKind).at(-1)?.total;
  };
  // First one piece of each order: 2 × 20 and the charges of 8 and 3.5 make 51.5. Then three of
  // each: 6 × 20 make 120, without charges.
  expect([await receive(1), await receive(3)]).toEqual(['51.5', '120']);
});

test('a receipt is refused only for lines that a colleague has received', async () => {
  const { bob } = shop;
  await order(bob, sku('1', 4), sku('2', 6));
  // Read once, before any receipt, so all three requests below send versions from this moment.
  const { skus } = await toReceive(bob);
  const receive = (restNum: string, num: number) => {
    const { detId, version } = skus.find((one) => one.restNum === restNum)!.details[0]!;
    return send(mergedReceiptOps.save, { jsonParam: { remark: '', details: [{ detId, num, version }] } });
  };
  await receive('4', 1);
  // This line belongs to the order that has just been received in part, yet it is accepted,
  // because nobody has touched the line itself.
  await receive('6', 6);
  // 3 pieces are still open, so the number would fit. It is the outdated version of the line that
  // refuses it.
  await expect(receive('4', 1)).rejects.toThrow(/saved for .* meanwhile/);
});

test('who receives goods that a colleague has received first can open the order again', async () => {
  const billid = await order('9001', sku('1', 5));
  const open = async () =>
    (await send(purchaseBillOps.loadByOrder, { jsonparam: { billid, action: 'add' } })).details[0]!;
  // `originNum` is the open number that the form has shown. It lets the service tell an outdated
  // form from a plain mistake.
  const receive = (num: number, { billid: lineId, num: originNum }: Awaited<ReturnType<typeof open>>) => {
    const details = [{ ...sku('1', num), billid: lineId, originNum }];
    return send(purchaseBillOps.saveByOrder, {
      jsonparam: { action: 'add', billid, dwid: '9001', invid: '1', details },
    });
  };
  const shown = await open();
  const { billno } = await receive(3, shown);
  // The first line of the message says that 2 of 5 are left, and the next one names the receipt
  // that took the other 3.
  const refusal = { msgId: CHANGED_MEANWHILE, message: expect.stringMatching(`only 2 .*\\n.*${billno}`) };
  await expect(receive(5, shown)).rejects.toMatchObject(refusal);
  // The form has shown that only 2 are open.
  await expect(receive(5, await open())).rejects.toMatchObject({ msgId: 'purin_over_delivery' });
});
