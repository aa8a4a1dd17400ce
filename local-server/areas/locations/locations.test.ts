/*
 * Tests put-aways, moves, counts and the upkeep of locations by sending requests to a running
 * service and reading back what lies where. One service and one account set serve all the tests,
 * while the book is emptied and filled with the same two SKUs before each. Some steps, such as
 * approvals and sales, are done directly on the book, so the tests can place them between two
 * requests. Locations are kept in a table of the set, not in the book.
 */
import { ServerBillType } from '@client/contract/bills';
import {
  locationCountOps,
  locationOps,
  onShelfOps,
  TInventoryFlag,
  TOnShellBillFlag,
} from '@client/contract/locations';
import { PickingBillType } from '@client/contract/warehouse';
import { approve } from '../../book/approvals';
import type { Book } from '../../book/Book';
import { bookOf, emptyBookOf } from '../../book/bookOf';
import { purchaseKind } from '../../book/kinds/purchase';
import { saleKind } from '../../book/kinds/sale';
import { stockAdjustmentKind } from '../../book/kinds/stockAdjustment';
import { pricedLine } from '../../book/lines';
import { createPickings } from '../../book/picking/createPickings';
import { finishPicking } from '../../book/picking/pickGoods';
import { sendPicked } from '../../book/picking/sendPicked';
import { skuStock } from '../../book/stock';
import type { AccountSet } from '../../core/AccountSet';
import { ENGLISH_LOGIN } from '../../seed/accounts';
import { skus } from '../../seed/goods';
import { WAREHOUSE } from '../../seed/params';
import { TestService } from '../../testing';
import { testRequester } from '../../testRequester';

/**
 * The shelf named A-01; the other one is A-02. The messages and names expected below rely on this.
 */
const SHELF = '13';
const OTHER_SHELF = '14';
const DEFAULT = -1;

let service: TestService;
let set: AccountSet;
let book: Book;
let send: ReturnType<typeof testRequester>;
beforeAll(async () => {
  service = await TestService.start();
  send = testRequester(service, ENGLISH_LOGIN);
  set = service.state.accountSet(service.login(ENGLISH_LOGIN).extProps.bizUnitId);
});
afterAll(() => service.stop());
// Clears the settings, so that the audit switched on in one test does not hold back the put-aways
// of the next.
afterEach(() => set.params.clear());

const skuAt = (index: number) => set.table(skus).all()[index]!;
const idsAt = (index: number) => {
  const { styleid: styleId, colorid: colorId, sizeid: sizeId } = skuAt(index);
  return { styleId, colorId, sizeId };
};

/** Eight pieces of one SKU and five of another, at the default location. */
beforeEach(() => {
  // The book has to be fetched again after the emptying, so that the tests post to the one that
  // the service now reads.
  emptyBookOf(set);
  book = bookOf(set);
  const lines = [8, 5].map((num, index) =>
    pricedLine(idsAt(index), { num: String(num), price: '6', cost: '6' }),
  );
  book.post(purchaseKind, { shopId: WAREHOUSE, lines }, { operatorId: '106' });
});

/**
 * Reads the goods at a location as rows of SKU id, pieces and locked pieces. A row without a
 * locked number counts as 0.
 */
async function goodsAt(locatId: number | string, more = {}) {
  const jsonParam = { locatId, invId: WAREHOUSE, hasInvStock: 1, ...more };
  const { data } = await send(locationOps.jobGoods, { jobType: 'CHECK', jsonParam });
  return data!.rows!.map(({ matId, invNum, lockNum = 0 }) => [matId, invNum, lockNum]);
}

/**
 * Puts pieces of the first SKU on the shelf. The extra fields are spread last, so they can also
 * replace the location.
 */
const putAway = (actualNum: number, more = {}) =>
  send(onShelfOps.createBill, {
    jsonParam: { invId: WAREHOUSE, locatId: SHELF, details: [{ matId: skuAt(0).id, actualNum }], ...more },
  });

// Of the 8 pieces, 5 are put away. The repeat with the same key is refused, and then 4 more are
// too many, as only 3 are left.
test('goods are put on a shelf once per submission, and never more than are free', async () => {
  await putAway(5, { hashkey: 'once' });
  await expect(putAway(5, { hashkey: 'once' })).rejects.toThrow('already been saved');
  await expect(putAway(4)).rejects.toThrow('Only 3 of');
  await expect(putAway(-1)).rejects.toThrow('not a valid quantity');
  expect(await goodsAt(SHELF)).toEqual([[skuAt(0).id, 5, 0]]);
  // The barcode narrows the rows to the first SKU, because the second lies at the default location
  // too.
  expect(await goodsAt(DEFAULT, { barcode: skuAt(0).barcode })).toEqual([[skuAt(0).id, 3, 0]]);
  // A put-away changes only the place, so the stock of the shop is still 8.
  expect(skuStock(book, WAREHOUSE, idsAt(0))).toBe('8');
});

test('a put-away under audit holds its pieces until it is approved', async () => {
  set.params.set('wms_locat_on_need_confirm', '1');
  const { pk = '' } = await putAway(8);
  // The waiting bill holds all 8 pieces, so only the other SKU is offered. With includeAuditing
  // the 8 are shown, and all of them as locked.
  expect(await goodsAt(DEFAULT, { hasStock: 1 })).toEqual([[skuAt(1).id, 5, 0]]);
  expect(await goodsAt(DEFAULT, { hasStock: 1, includeAuditing: 1 })).toContainEqual([skuAt(0).id, 8, 8]);
  await expect(putAway(1)).rejects.toThrow('No more of');
  const flag = async () =>
    (await send(onShelfOps.bills, { jsonParam: { invId: WAREHOUSE, onLocatIds: SHELF } })).data!.rows![0]!
      .flag;
  expect(await flag()).toBe(TOnShellBillFlag.Auditing);
  // Approving turns the same bill from auditing to finished, and only then do the goods show on
  // the shelf.
  approve(book, pk);
  expect(await flag()).toBe(TOnShellBillFlag.Finished);
  expect(await goodsAt(SHELF)).toEqual([[skuAt(0).id, 8, 0]]);
});

test('goods move between two shelves, and the flow of a location shows it', async () => {
  await putAway(5);
  const move = (num: number, onLocatId = OTHER_SHELF) =>
    send(locationOps.createMoveBill, {
      jsonParam: {
        invId: WAREHOUSE,
        offLocatId: SHELF,
        onLocatId,
        details: [{ matId: skuAt(0).id, invNum: 5, num }],
      },
    });
  // The shelf holds 5, so a move of 6 is refused, and so is a move to the shelf that the goods are
  // on. Neither changes anything: the move of 2 then leaves 3 and 2.
  await expect(move(6)).rejects.toThrow('Only 5 of');
  await expect(move(1, SHELF)).rejects.toThrow('where they are');
  const { pk = '' } = await move(2);
  expect([await goodsAt(SHELF), await goodsAt(OTHER_SHELF)]).toEqual([
    [[skuAt(0).id, 3, 0]],
    [[skuAt(0).id, 2, 0]],
  ]);
  expect((await send(locationOps.moveBill, { id: pk })).data).toMatchObject({
    offLocatName: 'A-01',
    onLocatName: 'A-02',
    details: [{ num: 2 }],
  });
  const { data } = await send(locationOps.history, { jsonParam: { invId: WAREHOUSE, locatId: SHELF } });
  // The newest change comes first: 2 moved off, after 5 were put on.
  expect(data!.rows!.map(({ num }) => num)).toEqual([-2, 5]);
});

describe('a count of a location', () => {
  // Each entry gives the index of the SKU, the number shown to the counter and the number counted.
  // With checkAll set to 1, the count covers the whole location, and goods that are not listed are
  // taken to be gone.
  const count = (checkAll: 0 | 1, details: [index: number, invNum: number, num: number][], more = {}) =>
    send(locationCountOps.create, {
      jsonParam: {
        invId: WAREHOUSE,
        locatId: DEFAULT,
        checkAll,
        details: details.map(([index, invNum, num]) => ({
          ...idsAt(index),
          matId: skuAt(index).id,
          invNum,
          num,
        })),
        ...more,
      },
    });

  // The first SKU was counted as 7 instead of 8, a difference of -1. After 2 pieces are put away,
  // the approval applies this -1 to the 6 that are left, which gives 5, not 7.
  test('changes the books once it is approved, by what differed when it was made', async () => {
    const { pk = '' } = await count(1, [
      [0, 8, 7],
      [2, 0, 1],
    ]);
    await putAway(2);
    approve(book, pk);
    expect(await goodsAt(DEFAULT)).toEqual([
      [skuAt(0).id, 5, 0],
      [skuAt(2).id, 1, 0],
    ]);
    await expect(send(locationCountOps.cancel, { jsonParam: { id: pk } })).rejects.toThrow('decided on');
    // Three movements: -1 for the first SKU, +1 for the third, and -5 for the second, which the
    // full count did not list.
    expect(book.movements.filter(({ type }) => type === ServerBillType.locationCount)).toHaveLength(3);
    const { data } = await send(locationCountOps.detail, { id: pk });
    expect(data!.details.map(({ invNum, num }) => [invNum, num])).toEqual([
      [8, 7],
      [0, 1],
      [5, 0],
    ]);
  });

  // The second count covers only the first SKU, so it replaces that part of the first count and
  // leaves the other. The result is 9 and 6 in both orders of approval.
  test.each([[[0, 1]], [[1, 0]]])(
    'replaces one of the same goods that still waited (approved: %s)',
    async (order) => {
      const first = await count(0, [
        [0, 8, 10],
        [1, 5, 6],
      ]);
      const second = await count(0, [[0, 8, 9]]);
      for (const index of order) approve(book, [first, second][index]!.pk!);
      expect(await goodsAt(DEFAULT)).toEqual([
        [skuAt(0).id, 9, 0],
        [skuAt(1).id, 6, 0],
      ]);
    },
  );

  test('leaves out goods whose stock was adjusted before the approval', async () => {
    const { pk = '' } = await count(0, [
      [0, 8, 6],
      [1, 5, 4],
    ]);
    // The adjustment brings the first SKU from 8 to 6. The count also found 2 missing, and
    // applying that as well would leave 4; the second SKU still goes from 5 to 4.
    const missing = pricedLine(idsAt(0), { num: '-2', price: '6', cost: '6' });
    book.post(stockAdjustmentKind, { shopId: WAREHOUSE, lines: [missing] }, { operatorId: '106' });
    approve(book, pk);
    expect(await goodsAt(DEFAULT)).toEqual([
      [skuAt(0).id, 6, 0],
      [skuAt(1).id, 4, 0],
    ]);
  });

  test('expects no goods that were picked and wait to be sent', async () => {
    const line = pricedLine(idsAt(0), { num: '3', price: '6', cost: '6' });
    const picking = { billType: PickingBillType.Other, partnerId: '', lines: [line], sourceId: '' };
    const by = { operatorId: '106' };
    const places = { shopId: WAREHOUSE, stockShopId: WAREHOUSE };
    const [bill] = createPickings(book, set, [{ ...picking, ...places }], by);
    // Two of the three ordered pieces are picked. They still belong to the stock of the shop but
    // are no longer expected at the location.
    finishPicking(book, bill!, by, [{ lineId: bill!.lines[0]!.id, num: '2' }]);
    // The full count does not list the first SKU, so its 6 remaining pieces are written off.
    // Sending the 2 picked ones then brings the stock to exactly 0; a count that wrote off 8 would
    // end at -2.
    const { pk = '' } = await count(1, [[1, 5, 5]]);
    approve(book, pk);
    sendPicked(book, [book.get(bill!.id)], by);
    expect((await goodsAt(DEFAULT))[0]).toEqual([skuAt(1).id, 5, 0]);
    expect(skuStock(book, WAREHOUSE, idsAt(0))).toBe('0');
  });

  test('can be cancelled before, and then changes nothing', async () => {
    await expect(count(0, [[0, 8, -3]])).rejects.toThrow('not a valid quantity');
    const { pk = '' } = await count(0, [[0, 8, 1]]);
    await send(locationCountOps.cancel, { jsonParam: { id: pk } });
    // An approval that comes after the cancelling must have no effect, so the 8 pieces stay.
    approve(book, pk);
    expect((await goodsAt(DEFAULT))[0]).toEqual([skuAt(0).id, 8, 0]);
    const { data } = await send(locationCountOps.list, {
      jsonParam: { invId: WAREHOUSE, flag: TInventoryFlag.Cancel },
    });
    expect(data!.rows).toMatchObject([{ id: pk, totalNum: 1 }]);
  });
});

test('locations are created in a row, disabled, and then take no goods', async () => {
  const create = (startNo: number, endNo: number, hashkey?: string) =>
    send(locationOps.create, {
      jsonParam: { invId: WAREHOUSE, areaCode: 'C', startNo, endNo, capacity: 50, hashkey },
    });
  const { data } = await create(1, 3);
  // The range is refused as a whole: C-04 was not created, which is why 4 to 5 succeeds next.
  await expect(create(3, 4)).rejects.toThrow('C-03 exists already');
  const repeated = [await create(4, 5, 'new-1'), await create(4, 5, 'new-1')].map(
    (one) => one.data!.locatIds,
  );
  expect(repeated[1]).toBe(repeated[0]);
  // The same key with a longer range is not a repeat, so the names that exist are refused.
  await expect(create(4, 6, 'new-1')).rejects.toThrow('C-04 exists already');
  await expect(create(5, 4)).rejects.toThrow('range');
  const [first = ''] = data!.locatIds.split(',');
  await putAway(1);
  // One of the two locations is empty, but the piece on A-01 stops the request for both.
  await expect(send(locationOps.disable, { locatIds: `${first},${SHELF}` })).rejects.toThrow(
    'still goods at A-01',
  );
  await send(locationOps.disable, { locatIds: first });
  await expect(putAway(1, { locatId: first })).rejects.toThrow('in use');
  const { rows } = (
    await send(locationOps.list, {
      jsonParam: { invId: WAREHOUSE, areaCode: 'C', showInvNum: 1, delFlag: 0, orderByOrderId: 1 },
    })
  ).data!;
  // C-01 is missing because it was disabled and the list asks for locations in use.
  expect(rows!.map(({ name, invNum }) => [name, invNum])).toEqual([
    ['C-02', 0],
    ['C-03', 0],
    ['C-04', 0],
    ['C-05', 0],
  ]);
});

test('a disabled location is in use again once goods have come back to it', async () => {
  await putAway(8);
  const line = pricedLine(idsAt(0), { num: '8', price: '6', cost: '6' });
  // The sale takes the 8 pieces off the shelf, which has to be empty before it can be disabled.
  const sale = book.post(saleKind, { shopId: WAREHOUSE, lines: [line] }, { operatorId: '106' });
  await send(locationOps.disable, { locatIds: SHELF });
  const isListed = async () => {
    const { data } = await send(locationOps.list, { jsonParam: { invId: WAREHOUSE, delFlag: 0 } });
    return data!.rows!.some(({ id }) => id === SHELF);
  };
  expect(await isListed()).toBe(false);
  // Disabling the sale brings its goods back to the shelf. It is listed again without having been
  // enabled.
  book.disable(sale.id);
  expect(await isListed()).toBe(true);
  // The shelf also takes new goods in this state, here one piece of the other SKU.
  await send(locationOps.createMoveBill, {
    jsonParam: {
      invId: WAREHOUSE,
      offLocatId: DEFAULT,
      onLocatId: SHELF,
      details: [{ matId: skuAt(1).id, invNum: 5, num: 1 }],
    },
  });
  // The stored flag is still off, as only the goods brought the shelf back into use.
  await send(locationOps.enable, { locatIds: SHELF });
});
