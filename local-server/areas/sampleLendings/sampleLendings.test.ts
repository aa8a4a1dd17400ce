/*
 * Tests sample lendings through the service's operations: stock, returned quantities, refusals and
 * voiding. Small helpers send the requests and read back the stock, the open bill and the listed
 * row. Each test starts its own service, so hashkeys and bills of one test do not reach another.
 */
import { saleBillOps } from '@client/contract/saleBills';
import { sampleLendingOps } from '@client/contract/sampleLendings';
import { partnerBalances } from '../../book/balances';
import { sumRows } from '../../core/sums';
import { ENGLISH_LOGIN } from '../../seed/accounts';
import { COAT, TestShop } from '../../TestShop';
import { TestService } from '../../testing';
import { testRequester } from '../../testRequester';

let service: TestService;
let shop: TestShop;
let send: ReturnType<typeof testRequester>;

beforeEach(async () => {
  service = await TestService.start();
  shop = new TestShop(service);
  send = testRequester(service, ENGLISH_LOGIN);
});
afterEach(() => service.stop());

/**
 * The size can be changed so that one lending can hold two distinct lines.
 */
const coats = (num: number, size = 1) => ({
  mat_propdres_styleid: COAT,
  mat_propdres_colorid: '1',
  mat_propdres_sizeid: size,
  num,
  price: 100,
});
/**
 * Fields in more come last and can replace the customer or the goods.
 */
const lend = (details = [coats(3)], more: object = {}) =>
  send(sampleLendingOps.save, { jsonparam: { action: 'add', dwid: shop.ann, details, ...more } });
/**
 * Counts coats of all colours and sizes in shop 1, so tests compare differences, not absolute
 * figures.
 */
const stock = () => Number(sumRows(shop.book.movements, 'num', { shopId: '1', styleId: COAT }));
/**
 * Gives undefined once the lending is no longer among the open bills.
 */
const openBill = async (billId: string) =>
  (await send(sampleLendingOps.openBills, { jsonParam: { billIds: [billId] } })).data!.rows[0];
const register = (hashkey: string, ...details: { detId: string; num: number }[]) =>
  send(sampleLendingOps.register, { jsonParam: { hashkey, bills: [{ details }] } });
const listed = async (id: string) =>
  (await send(sampleLendingOps.list, { pagesize: 0 })).dataList!.find((row) => row.id === id);

test('lent goods leave the stock until they are registered as returned, and nobody owes money for them', async () => {
  // Three coats lent make the stock fall by 3 while the customer's balance stays '0'.
  const before = stock();
  const { pk } = await lend();
  expect([stock() - before, partnerBalances(shop.book)(shop.ann)]).toEqual([-3, '0']);
  expect(await listed(pk)).toMatchObject({ totalNum: '3', backNum: '0', restNum: '3', status: '0' });

  const { detId } = (await openBill(pk))!.spus[0]!.skus[0]!;
  // Two of three come back, so the stock is 1 below its start, 1 is still out and the status moves
  // from '0' to '1'.
  await register('a', { detId, num: 2 });
  expect(stock() - before).toBe(-1);
  expect(await listed(pk)).toMatchObject({ backNum: '2', restNum: '1', status: '1' });
  // One piece would still fit, so the refusal comes from the repeated key 'a'. The next call has a
  // new key but asks for 2 where 1 is open.
  await expect(register('a', { detId, num: 1 })).rejects.toThrow('already been saved');
  await expect(register('b', { detId, num: 2 })).rejects.toThrow('still open');
  // The registered return depends on the lending, so the lending cannot be voided any more.
  await expect(send(saleBillOps.disable, { pk })).rejects.toThrow(
    /^Sample return HY\w+ depends on this bill/,
  );

  // Key 'c' is new and 1 is the open rest, so this return closes the lending.
  await register('c', { detId, num: 1 });
  expect(await openBill(pk)).toBeUndefined();
  expect(await listed(pk)).toMatchObject({ restNum: '0', status: '2' });
  // The newest record comes first: the returns of 1 and 2, then the lending of 3.
  const { rows } = (await send(sampleLendingOps.records, { pageSize: 3 })).data!;
  expect(rows.map(({ backFlag, num }) => [backFlag, num])).toEqual([
    ['1', '1'],
    ['1', '2'],
    ['0', '3'],
  ]);
});

test('a voided lending gives its goods back, and returned goods on a lending are not lent', async () => {
  const before = stock();
  const { pk } = await lend([coats(3), coats(-1, 2)]);
  // Three coats go out and one comes in, 3 - 1 = 2, while the list below counts just the 3 lent.
  expect(stock() - before).toBe(-2);
  expect(await listed(pk)).toMatchObject({ totalNum: '3', restNum: '3' });
  await send(saleBillOps.disable, { pk });
  expect(stock()).toBe(before);
});

test.each([
  ['a customer', { dwid: '' }],
  ['goods', { details: [] }],
])('a lending without %s is refused', async (_, more) => {
  // Passing undefined selects the default coats, so the field replaced by more is the sole cause
  // of the refusal.
  await expect(lend(undefined, more)).rejects.toThrow();
});
