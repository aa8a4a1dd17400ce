/*
 * Tests requisitions from the request to the transfer that answers it, with two shops working on
 * one local service. openShops supplies a requester for each: asks belongs to the shop that wants
 * goods, sends to the shop that has them. The usual course is to save a requisition with request,
 * load the proposal with propose and save what answerWith makes of it. Steps build on each other
 * within a test, because each saved transfer changes what the next proposal contains.
 */
import { type BillLineBody, RESUBMITTED } from '@client/contract/bills';
import { requireGoodsPickingOps } from '@client/contract/ordersToPick';
import { printOps } from '@client/contract/printing';
import { requireGoodsOps, requisitionTransferOps } from '@client/contract/requisitions';
import { MORE_THAN_OWED } from '@client/contract/saleDeliveries';
import { PickingBillType } from '@client/contract/warehouse';
import { bookOf } from '../../book/bookOf';
import { findSku } from '../../book/findSku';
import { transferOutKind } from '../../book/kinds/transferOut';
import type { Caller } from '../../core/rights';
import { sumRows } from '../../core/sums';
import { ENGLISH_LOGIN, SECOND_SHOP_LOGIN } from '../../seed/accounts';
import { skuPrices, styles } from '../../seed/goods';
import { TestService } from '../../testing';
import { testRequester } from '../../testRequester';
import { documentsByOperation } from '../printing/documents';
import { scarves } from '../sales/testSales';

let service: TestService;
// One service is started for all tests, so bills of earlier tests remain. That is why stock is
// compared with a reading taken before, and rows are looked up by their key.
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

function openShops() {
  const asks = testRequester(service, SECOND_SHOP_LOGIN);
  const sends = testRequester(service, ENGLISH_LOGIN);
  const { sessionId, extProps } = service.login(ENGLISH_LOGIN);
  const set = service.state.accountSet(extProps.bizUnitId);
  // The printed document is made by a direct call and not by a request, so the test has to put
  // together the caller itself.
  const owner: Caller = { set, session: service.state.session(sessionId) };
  const book = bookOf(set);
  // scarves names the SKU in its mat_propdres fields, while a requisition's lines also need the
  // short names, so the line carries both. The price is 0, as only pieces are asked for.
  const requested = (num: number, more: Partial<BillLineBody> = {}) => {
    const line = scarves(num, 0, more);
    const {
      mat_propdres_styleid: styleid,
      mat_propdres_colorid: colorid,
      mat_propdres_sizeid: sizeid,
    } = line;
    return { ...line, styleid, colorid, sizeid };
  };
  return {
    asks,
    sends,
    owner,
    set,
    book,
    // Asks shop 1 for goods. more is spread last, so that a test can add or replace fields of the
    // body.
    request: (num: number, more: object = {}) =>
      asks(requireGoodsOps.save, {
        jsonparam: {
          action: 'add',
          actid: 28,
          targetinvid: 1,
          rem: 'For Saturday',
          details: [requested(num)],
          ...more,
        },
      }),
    propose: (pk: string) => sends(requisitionTransferOps.load, { jsonparam: { pk, action: 'add' } }),
  };
}

type Proposal = Awaited<ReturnType<ReturnType<typeof openShops>['propose']>>;

/**
 * Sets the same quantity on each line of a proposal. The proposed total belongs to the old
 * quantity and is cleared, and the version goes back as sourceVersion.
 */
const answerWith = ({ billid, details, version }: Proposal, num: number, hashkey?: string) => ({
  jsonparam: {
    action: 'add' as const,
    billid,
    sourceVersion: version,
    hashkey,
    details: details.map((line) => ({ ...line, num, total: undefined })),
  },
});

test('a requisition proposes what has not been sent yet, until it is ended', async () => {
  const { asks, sends, owner, book, request, propose } = openShops();
  const { key: pk } = await request(10);
  // Stock is the sum of the movements of one SKU in shop 1, so a transfer out shows up as a fall.
  const stock = () =>
    Number(sumRows(book.movements, 'num', { shopId: '1', styleId: '10001', colorId: '1', sizeId: '1' }));
  const before = stock();
  const first = await propose(pk);
  expect(first).toMatchObject({
    billid: pk,
    invidref: '2',
    show_invidref: 'Riverside Arcade',
    remark: 'For Saturday',
  });
  expect(first.details).toMatchObject([{ num: '10', restNum: '10' }]);

  const answer = answerWith(first, 6, 'answer-1');
  const { pk: transferId } = await sends(requisitionTransferOps.save, answer);
  expect(book.get(transferId, transferOutKind)).toMatchObject({
    shopId: '1',
    totalNum: '6',
    extra: { invidref: '2' },
  });
  expect(stock()).toBe(before - 6);
  // The repeated hashkey marks this as the same submission. The next attempt has no hashkey but
  // still carries the old version, and fails because 6 pieces were saved in between.
  await expect(sends(requisitionTransferOps.save, answer)).rejects.toMatchObject({ msgId: RESUBMITTED });
  await expect(sends(requisitionTransferOps.save, answerWith(first, 2))).rejects.toThrow(
    /has been saved for .* meanwhile/,
  );

  // Of the 10 requested pieces 6 are sent, so a fresh proposal has 4.
  expect((await propose(pk)).details).toMatchObject([{ num: '4' }]);
  const isWaiting = async () =>
    (await sends(requisitionTransferOps.list, { pagesize: 0 })).dataList?.find(({ id }) => id === pk);
  expect(await isWaiting()).toMatchObject({ invName: 'Riverside Arcade', totalSendnum: '6', restnum: '4' });

  const [, printed] = documentsByOperation.find(([operation]) => operation === printOps.requireGoods)!;
  // The totals are the pieces requested, sent and still open: 10, 6 and 4.
  expect(printed(owner, { pk })).toMatchObject([
    { head: [expect.any(String), 'From: Market Street'], sums: [['Total', '10', '6', '4']] },
  ]);

  // Ending gives up the remaining 4 pieces. The requisition is no longer waiting, and neither a
  // proposal nor a second ending has anything left to work on.
  await asks(requireGoodsOps.end, { pk });
  expect(await isWaiting()).toBeUndefined();
  await expect(propose(pk)).rejects.toThrow('Nothing is left to deliver');
  await expect(asks(requireGoodsOps.end, { pk })).rejects.toThrow('Nothing is left to deliver');
});

test('a transfer takes goods from a picking list of its requisition only after a warning', async () => {
  const { sends, book, request, propose } = openShops();
  const { key: billId } = await request(10);
  // Plans 4 of the 10 pieces on a picking list, which leaves 6 that a transfer can take freely.
  const items = [{ orderId: billId, orderDetId: book.get(billId).lines[0]!.id, planNum: 4 }];
  const rows = [{ billId, shopId: '1', receiverId: '2', items }];
  const jsonParam = { billType: PickingBillType.Transfer as const, combineFlag: false, rows };
  await sends(requireGoodsPickingOps.create, { jsonParam });
  // Sending 6 raises no warning, as the 4 that remain are just those on the picking list.
  await sends(requisitionTransferOps.save, answerWith(await propose(billId), 6));
  // One more piece has to come out of those 4. The refusal is marked as one that can be skipped,
  // and the same body passes once it names the warning in skipMsgIds.
  const { jsonparam } = answerWith(await propose(billId), 1);
  await expect(sends(requisitionTransferOps.save, { jsonparam })).rejects.toMatchObject({ enableSkip: 1 });
  await sends(requisitionTransferOps.save, { jsonparam: { ...jsonparam, skipMsgIds: MORE_THAN_OWED } });
});

test('a requisition that is sent back with a new quantity keeps its shop and its line', async () => {
  const { asks, request } = openShops();
  const { key: pk } = await request(3);
  const loaded = await asks(requireGoodsOps.load, { jsonparam: { pk } });
  expect(loaded).toMatchObject({
    shopid: '2',
    invid: '2',
    targetinvid: '1',
    show_targetinvid: 'Market Street',
  });
  const [line] = loaded.details!;
  expect(line).toMatchObject({ styleid: '10001', stylecode: 'S8001', num: '3' });
  // The order of the spreads matters: the loaded line overrides the sample values, and the new
  // quantity overrides both. The line keeps its pk, so the edit changes it instead of adding
  // another.
  const details = [{ ...scarves(5), ...line!, num: 5, total: 0 }];
  // The loaded totalsum is dropped, since it belongs to the old quantity.
  await asks(requireGoodsOps.save, {
    jsonparam: { ...loaded, action: 'edit', actid: 28, details, totalsum: undefined },
  });
  const edited = await asks(requireGoodsOps.load, { jsonparam: { pk } });
  expect(edited.details).toMatchObject([{ pk: line!.pk, num: '5' }]);
});

test('a transfer for a requisition has the price of its colour and size', async () => {
  const { set, request, propose } = openShops();
  const style = { styleId: '10001', colorId: '1', sizeId: '1' };
  const { id } = findSku(set, style)!;
  // Gives the style a price of 90 in stdprice1 and one of 70 for price type 10.
  set
    .table(styles)
    .change('10001', { stdprice1: '90', skuPriceFlag: '1', extPrices: '[{"stdprice10":"70"}]' });
  // An existing record serves as a pattern for the fields that do not matter here; the ids and the
  // price of 95 are replaced.
  const [sample] = set.table(skuPrices).all();
  set.table(skuPrices).add({ ...sample!, id, skuId: id, styleId: '10001', stdPrice1: '95' });
  const { key: pk } = await request(3);
  const prices = [];
  // Each pair holds the price type and the switch for SKU prices. Type 1 gives the SKU's 95 with
  // the switch on and the style's 90 with it off; type 10 gives the style's 70 even with the
  // switch on.
  for (const [movesumprice, sc_enableSkuPrice] of [
    ['1', '1'],
    ['1', '0'],
    ['10', '1'],
  ]) {
    set.params.set('movesumprice', movesumprice!).set('sc_enableSkuPrice', sc_enableSkuPrice!);
    prices.push((await propose(pk)).details[0]!.price);
  }
  // The parameters are shared with later tests, so they are cleared before the expectation, which
  // would end the test if it failed.
  set.params.clear();
  expect(prices).toEqual(['95', '90', '70']);
});

test('only the shop that is asked finds a requisition among those to answer', async () => {
  const { asks, sends, request } = openShops();
  const { key: pk } = await request(1);
  const idsOf = async (send: typeof asks) =>
    (await send(requisitionTransferOps.list, { pagesize: 0 })).dataList?.map(({ id }) => id);
  // The requisition reaches the shop that has the goods. The shop that made the request does not
  // find it among those to answer.
  expect(await idsOf(sends)).toContain(pk);
  expect(await idsOf(asks)).not.toContain(pk);
});

test('the list tells which requisitions were made from a bill of a partner', async () => {
  const { asks, request } = openShops();
  const { key: pk } = await request(1, { selvoFlag: '1' });
  const { key: plain } = await request(1);
  const { dataList = [] } = await asks(requireGoodsOps.list, { pagesize: 0 });
  // A requisition that was saved without the flag is listed with '0'.
  const flagOf = (key?: string) => dataList.find(({ id }) => id === key)?.selvoFlag;
  expect([flagOf(pk), flagOf(plain)]).toEqual(['1', '0']);
});
