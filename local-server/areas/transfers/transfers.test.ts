/*
 * Tests the way of goods between shops through the requests that a client sends: a transfer
 * leaves, waits, is received, and waits again after the receipt is cancelled. Each test runs
 * against a service of its own, started before it and stopped after it. Where other stock or bills
 * may already be there, the tests compare with figures taken before or look for their own bill
 * numbers.
 */
import type { BillLineBody } from '@client/contract/bills';
import { goodsStatisticOps } from '@client/contract/goodsStatistics';
import { shopOps } from '@client/contract/shops';
import { ReceiptState, transferCountOps, transferInOps, transferOutOps } from '@client/contract/transfers';
import { transferInKind } from '../../book/kinds/transferIn';
import { linesInTransit } from '../../book/openLines';
import { sumRows } from '../../core/sums';
import { ENGLISH_LOGIN, SECOND_SHOP_LOGIN } from '../../seed/accounts';
import { WAREHOUSE } from '../../seed/params';
import { COAT, TestShop } from '../../TestShop';
import { TestService } from '../../testing';
import { testRequester } from '../../testRequester';

const MAIN = '1';
const SECOND = '2';

let service: TestService;
let shop: TestShop;
let send: ReturnType<typeof testRequester>;

beforeEach(async () => {
  service = await TestService.start();
  shop = new TestShop(service);
  send = testRequester(service, ENGLISH_LOGIN);
});
afterEach(() => service.stop());

const coats = (num: number, more: Partial<BillLineBody> = {}): BillLineBody => ({
  mat_propdres_styleid: COAT,
  mat_propdres_colorid: '1',
  mat_propdres_sizeid: '1',
  num,
  price: 100,
  ...more,
});

/**
 * Since more comes last, it can replace any of the defaults, such as the shop or the action; a pk
 * with the action edit changes a saved transfer.
 */
const sendCoats = (invidref: string, details = [coats(5)], more: object = {}) =>
  send(transferOutOps.save, { jsonparam: { action: 'add', shopid: MAIN, invidref, details, ...more } });

const stockOf = (shopId: string) => Number(sumRows(shop.book.movements, 'num', { shopId, styleId: COAT }));
/**
 * Counts the coats that have left one shop and not yet reached another, over all shops.
 */
const onTheirWay = () => Number(sumRows(linesInTransit(shop.book), 'open', { styleId: COAT }));

test('a transfer is on its way until it is received, and again once the receipt is cancelled', async () => {
  const receiver = testRequester(service, SECOND_SHOP_LOGIN);
  const before = [stockOf(MAIN), stockOf(SECOND), onTheirWay()];
  // Differences from the start, in the order sender, receiver, on the way.
  const changes = () => [stockOf(MAIN), stockOf(SECOND), onTheirWay()].map((now, i) => now - before[i]!);
  const { pk, billno } = await sendCoats(SECOND);
  // The sender loses the 5 coats at once, but the receiver gains none until the receipt.
  expect(changes()).toEqual([-5, 0, 5]);

  const waiting = async () =>
    (await receiver(transferInOps.waitingList, { jsonparam: { idlike: billno } })).count;
  // Opened for receipt, the transfer gives the sender as invid, which is where the goods come
  // from.
  const bill = await receiver(transferInOps.loadWaiting, { jsonparam: { pk } });
  expect([await waiting(), bill.invid, bill.invidref]).toEqual([1, MAIN, SECOND]);
  // One piece is missing.
  const details = bill.details.map((line) => ({ ...line, billid: line.pk, recvnum: 4 }));
  const receive = () => receiver(transferInOps.save, { jsonparam: { action: 'add', billid: pk, details } });
  const receipt = await receive();
  // Of 5 pieces sent 4 arrived, yet none is left on the way: the receipt closes the whole
  // transfer, and the missing piece is in neither shop.
  expect(changes()).toEqual([-5, 4, 0]);
  expect(await waiting()).toBe(0);
  expect(await receiver(transferInOps.load, { jsonparam: { pk: receipt.pk } })).toMatchObject({
    invid: SECOND,
    invidref: MAIN,
    show_invidref: 'Market Street',
    totalnum: '4',
  });

  // This body carries no sourceVersion, so it is the check for an earlier receipt that answers.
  await expect(receive()).rejects.toThrow('already been received');
  await expect(sendCoats(SECOND, [coats(9)], { action: 'edit', pk })).rejects.toThrow('has been received');
  // The receipt depends on the transfer, so it has to be cancelled first.
  await expect(send(transferOutOps.disable, { pk })).rejects.toThrow(
    /^Transfer in DR\w+ depends on this bill/,
  );

  await receiver(transferInOps.disable, { pk: receipt.pk });
  // Back to the figures before the receipt, including the piece that was missing.
  expect(changes()).toEqual([-5, 0, 5]);
  expect(await waiting()).toBe(1);
});

test('a receipt without goods of its transfer is refused', async () => {
  const { pk } = await sendCoats(SECOND);
  // The line has no billid, so it links to nothing in the transfer though the coat is the same.
  const receive = send(transferInOps.save, { jsonparam: { action: 'add', billid: pk, details: [coats(5)] } });
  await expect(receive).rejects.toThrow('not from the transfer');
  expect(shop.newBills(transferInKind)).toHaveLength(0);
});

test('a receipt of a transfer that the sender has corrected meanwhile is refused', async () => {
  const { pk, billno } = await sendCoats(SECOND);
  const open = () => send(transferInOps.loadWaiting, { jsonparam: { pk } });
  const receive = ({ version, details }: Awaited<ReturnType<typeof open>>) => {
    const lines = details.map((line) => ({ ...line, billid: line.pk }));
    return send(transferInOps.save, {
      jsonparam: { action: 'add', billid: pk, sourceVersion: version, details: lines },
    });
  };
  const seen = await open();
  await sendCoats(SECOND, [coats(2)], { action: 'edit', pk });
  // The version was read when 5 coats were on the bill, and the edit to 2 has made it outdated.
  await expect(receive(seen)).rejects.toThrow(`${billno} has been changed meanwhile, by`);
  const corrected = await open();
  await receive(corrected);
  // The first receipt changes the version as well, so repeating it names whoever saved that
  // receipt.
  await expect(receive(corrected)).rejects.toThrow(`saved for ${billno} meanwhile, by`);
  expect(shop.newBills(transferInKind)).toMatchObject([{ totalNum: '2' }]);
});

test('only managers see what is on its way to other shops', async () => {
  const toWarehouse = await sendCoats(WAREHOUSE);
  const isWaiting = async (mobile: string) =>
    (
      await testRequester(service, mobile)(transferInOps.waitingList, {
        jsonparam: { idlike: toWarehouse.billno },
      })
    ).count === 1;
  // The goods go to the warehouse, so the user of the second shop must not see them.
  expect([await isWaiting(ENGLISH_LOGIN), await isWaiting(SECOND_SHOP_LOGIN)]).toEqual([true, false]);
});

test('an edited transfer can leave another shop, and goods can be kept in a separate store', async () => {
  const { data } = await send(shopOps.saveSubStore, { jsonParam: { shopId: MAIN, name: 'Second choice' } });
  const store = data!.id;
  const stock = stockOf(MAIN);
  const { pk } = await sendCoats(MAIN, [coats(2)], { shopid: store });
  // The goods left the store, whose stock may fall below zero, and MAIN gains nothing before a
  // receipt.
  expect([stockOf(MAIN) - stock, stockOf(store)]).toEqual([0, -2]);
  const { dataList = [] } = await send(goodsStatisticOps.stock, { styleid: COAT });
  expect(dataList).toContainEqual(expect.objectContaining({ invname: 'Second choice', invnum: '-2' }));
  await sendCoats(store, [coats(2)], { action: 'edit', pk });
  // The edit turns the direction round: the store gets its 2 pieces back and MAIN gives them.
  expect([stockOf(MAIN) - stock, stockOf(store)]).toEqual([-2, 0]);
  expect(await send(transferOutOps.load, { jsonparam: { pk } })).toMatchObject({
    shop_name: 'Market Street',
    show_invidref: 'Second choice',
  });
  await expect(sendCoats('99')).rejects.toThrow();
});

test.each([
  [{ flag: ReceiptState.inTransit }, ['waiting']],
  [{ flag: ReceiptState.received }, ['received']],
  [{ invidref: SECOND }, ['received']],
  [{ id1: 'waiting', id2: 'waiting' }, ['waiting']],
])('the list of transfers is filtered by %j', async (filter, expected) => {
  const waiting = await sendCoats(WAREHOUSE);
  const received = await sendCoats(SECOND);
  const bill = await send(transferInOps.loadWaiting, { jsonparam: { pk: received.pk } });
  const details = bill.details.map((line) => ({ ...line, billid: line.pk }));
  await send(transferInOps.save, { jsonparam: { action: 'add', billid: received.pk, details } });

  const names = new Map([
    [waiting.billno, 'waiting'],
    [received.billno, 'received'],
  ]);
  // The table of cases is built before any bill exists, so the word waiting is replaced here by
  // the real bill number.
  const jsonparam = Object.fromEntries(
    Object.entries(filter).map(([name, value]) => [name, value === 'waiting' ? waiting.billno : value]),
  );
  const { dataList = [] } = await send(transferOutOps.list, { pagesize: 0, jsonparam });
  // Bills that the test did not create have no name in the map, and flatMap drops them.
  expect(dataList.flatMap(({ billno }) => names.get(billno) ?? [])).toEqual(expected);
});

// The row must show the mark that the save left on the bill, with the name of the user who is
// logged in.
test('a counted transfer is marked with the user', async () => {
  const { pk, billno } = await sendCoats(SECOND);
  const { details } = await send(transferOutOps.load, { jsonparam: { pk } });
  await send(transferCountOps.save, {
    jsonparam: { pk, details: details.map((line) => ({ ...line, recvnum: 5 })) },
  });
  const { dataList } = await send(transferCountOps.list, { jsonparam: { billNoOrDwName: billno } });
  expect(dataList).toMatchObject([{ id: pk, invdisflag: '1', invdisopStaff_name: 'George Carter' }]);
});
