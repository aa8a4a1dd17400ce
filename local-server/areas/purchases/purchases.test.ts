/*
 * Sends purchase requests to a started service and checks the answers: bills, orders, receipts,
 * batches, sale needs and what a user with fewer rights gets to see. One service runs for the
 * whole file, so whatever a test stores is still there for the tests after it; they keep apart by
 * their own ids, filters or a new provider. Most requests go through `send`, and two tests ask the
 * same as a clerk. Where an answer does not prove enough, a test reads account set 7007 or its
 * book directly.
 */
import { incomeExpenseOps } from '@client/contract/incomeExpense';
import { dueAdjustOps } from '@client/contract/moneyBills';
import { providerOps } from '@client/contract/providers';
import { purchaseBillOps } from '@client/contract/purchaseBills';
import { orderNeedOps, purchaseOrderOps, ReceiptStatus } from '@client/contract/purchaseOrders';
import { saleOrderOps } from '@client/contract/saleOrders';
import { stockOps } from '@client/contract/stock';
import { PartnerKind } from '@client/contract/values';
import { bookOf } from '../../book/bookOf';
import { ENGLISH_LOGIN } from '../../seed/accounts';
import { styles } from '../../seed/goods';
import { WAREHOUSE } from '../../seed/params';
import { partners } from '../../seed/partners';
import { TestService } from '../../testing';
import { testRequester } from '../../testRequester';

let service: TestService;
let send: ReturnType<typeof testRequester>;

beforeAll(async () => {
  service = await TestService.start();
  send = testRequester(service, ENGLISH_LOGIN);
});
afterAll(() => service.stop());

const MILL = '9001';
/**
 * `fields` is spread last, so a test can add a price or a link to an order line. Without it the
 * line has no `price` at all, which is not the same as a price of 0.
 */
const goods = (num: number, fields: object = {}) => ({
  mat_propdres_styleid: '10001',
  mat_propdres_colorid: '1',
  mat_propdres_sizeid: '1',
  num,
  ...fields,
});
const add = { action: 'add' as const, dwid: MILL };
/**
 * Looks the style up at each call, so the expected price follows the seed instead of being written
 * down here.
 */
const purpriceOf = (id: string) => service.state.accountSet('7007').table(styles).get(id).purprice;

test('a purchased line without a price takes the purchase price, and a free one does not', async () => {
  const purprice = purpriceOf('10001');
  // Both lines have the same SKU and differ only in the price: one leaves it out, the other sends
  // 0. A check that takes 0 for "missing" would give both the purchase price.
  const { pk } = await send(purchaseBillOps.save, {
    jsonparam: { ...add, details: [goods(2), goods(2, { price: 0 })] },
  });
  const { details, totalsum } = await send(purchaseBillOps.load, { jsonparam: { pk } });
  expect(details.map(({ price }) => price)).toEqual([purprice, '0']);
  // Two pieces at the purchase price and two at 0, so only the first line counts.
  expect(Number(totalsum)).toBe(2 * Number(purprice));
});

test('a debt that the next purchase has taken over is open on that purchase alone', async () => {
  // A new provider has no other bills, so the list and its sum below hold the two purchases of
  // this test alone.
  const { pk: dwid } = await send(providerOps.save, { jsonparam: { nameshort: 'New mill' } });
  const buy = (more: object) =>
    send(purchaseBillOps.save, {
      jsonparam: { ...add, dwid, details: [goods(1, { price: 303.33 })], ...more },
    });
  // 303.33 less 100 in cash leaves 203.33 owed.
  const first = await buy({ finpay_cash: 100 });
  // The amount taken over has the sign of a balance: what is owed to the provider is negative.
  const rest = { finpay_verifysum: -203.33, finpay_verifybillids: first.pk };
  // This purchase owes its own 303.33 and the 203.33 taken over, together 506.66. The 400 in cash
  // leaves 106.66.
  await buy({ ...rest, finpay_cash: 400 });
  const { dataList, sumrow } = await send(purchaseBillOps.list, { jsonparam: { dwid }, search_sum: 1 });
  // The later purchase comes first in the list. If the first one still showed its debt, the sum
  // would be -309.99 and count 203.33 twice.
  expect([dataList?.map(({ balance }) => balance), sumrow?.balance]).toEqual([['-106.66', '0'], '-106.66']);
  expect((await send(purchaseBillOps.load, { jsonparam: { pk: first.pk } })).finpay_balance).toBe('0');
});

test('an order keeps its shop and remark, and its list follows what is received and finished', async () => {
  const order = await send(purchaseOrderOps.save, {
    jsonparam: { ...add, invid: '2', rem: 'By sea', finpay_cash: 50, details: [goods(10, { price: 20 })] },
  });
  const loaded = await send(purchaseOrderOps.load, { jsonparam: { pk: order.pk } });
  expect(loaded).toMatchObject({ invid: '2', rem: 'By sea', finpay_paysum: '50' });
  // A wider filter can match orders of other tests, so the row is picked by its id. The sums cover
  // whatever the filter matches and are therefore compared only with the default filter, which
  // finds this order alone.
  const row = async (filter: object = { id: order.pk }) => {
    const { dataList, sumrow } = await send(purchaseOrderOps.list, { jsonparam: filter, search_sum: 1 });
    return { ...dataList?.find(({ id }) => id === order.pk), sums: sumrow };
  };
  // Nothing has been received yet: 10 pieces at 20 make 200, all 10 are open, and 50 are paid in
  // advance.
  expect(await row()).toMatchObject({
    flag: ReceiptStatus.none,
    pricedec: '50',
    sums: { totalnum: '10', totalsum: '200', purcost: '0', diffnum: '10' },
  });

  // With "add" there is no receipt yet, so the answer is made from the order: `pk` and `billid`
  // are both the id of the order. The 50 paid on the order must not show up as a payment of the
  // receipt.
  const receipt = await send(purchaseBillOps.loadByOrder, {
    jsonparam: { action: 'add', billid: order.pk },
  });
  expect(receipt).toMatchObject({
    pk: order.pk,
    billid: order.pk,
    invid: '2',
    type: '10',
    finpay_paysum: '0',
  });
  // The lines are those of the opened form, so each keeps its link to the order line. Only the
  // amount changes: 4 of the 10 pieces, at 20 each, make 80.
  const { pk } = await send(purchaseBillOps.saveByOrder, {
    jsonparam: {
      ...add,
      hashkey: 'receipt-1',
      billid: order.pk,
      invid: receipt.invid,
      details: receipt.details.map((line) => ({ ...line, num: 4, total: 80 })),
    },
  });
  // With "edit" the id is that of the stored receipt, and the answer has the key with which it was
  // saved.
  expect(await send(purchaseBillOps.loadByOrder, { jsonparam: { action: 'edit', pk } })).toMatchObject({
    pk,
    billid: order.pk,
    hashkey: 'receipt-1',
    epid: '7007',
    invid: '2',
    type: '10',
  });
  // 10 ordered less 4 received leaves 6. The filter for open orders has to find partly received
  // ones too.
  expect(await row({ flag: ReceiptStatus.open })).toMatchObject({
    flag: ReceiptStatus.partial,
    purcost: '4',
    diffnum: '6',
  });
  // The 6 missing pieces never arrive. Finishing the order sets what is open to 0 without another
  // receipt.
  await send(purchaseOrderOps.finish, { pk: order.pk });
  expect(await row()).toMatchObject({ deliveryflag: 'Ended', diffnum: '0' });
});

test('a purchase names the shop that received its goods, and an edit can bring them to another', async () => {
  const { pk: billid } = await send(purchaseOrderOps.save, {
    jsonparam: { ...add, invid: '2', details: [goods(3, { price: 20 })] },
  });
  const { details } = await send(purchaseBillOps.loadByOrder, { jsonparam: { action: 'add', billid } });
  const { pk } = await send(purchaseBillOps.saveByOrder, {
    jsonparam: { ...add, billid, invid: '2', details },
  });
  const load = () => send(purchaseBillOps.load, { jsonparam: { pk } });
  const book = bookOf(service.state.accountSet('7007'));
  // Reads the stock movements and not the form, so the test notices when a bill names one shop but
  // its goods are booked in another.
  const received = () => book.movements.filter((one) => one.billId === pk).map(({ shopId }) => shopId);
  const bill = await load();
  expect([bill.deliverInvid, bill.show_deliverInvid, received()]).toEqual(['2', 'Riverside Arcade', ['2']]);
  // The loaded bill is sent back whole, with nothing but the receiving shop changed.
  await send(purchaseBillOps.save, { jsonparam: { ...bill, action: 'edit', deliverInvid: '1' } });
  // Exactly one movement may be left. A second one for shop 2 would mean that the edit added the
  // goods to shop 1 without taking them out of the old shop.
  expect([(await load()).deliverInvid, received()]).toEqual(['1', ['1']]);
});

test.each([
  ['exact', {}, '10.55', '20.4'],
  ['rounded', { sales_need_roundoff: '1' }, '11', '20'],
  ['cut down', { sales_need_roundoff: '3' }, '10', '20'],
])('the bills of a batch are %s like single purchases', async (_, params, ...totals) => {
  const set = service.state.accountSet('7007');
  for (const [code, value] of Object.entries(params)) set.params.set(code, value);
  const line = { styleid: '10001', colorid: '1', sizeid: '1', num: 1 };
  // Two providers, so the batch makes two bills, each with a single price as its total.
  const details = [
    { ...line, mainDwid: MILL, price: 10.55 },
    { ...line, mainDwid: '9002', price: 20.4 },
  ];
  const { billids } = await send(purchaseBillOps.saveBatch, {
    jsonparam: { action: 'add', roundoffNew: '1', details },
  });
  // The account set is shared with the later tests. The parameters go before the expectation, so
  // that a wrong total does not leave them set, and the totals must already be fixed in the bills
  // by then.
  for (const code of Object.keys(params)) set.params.delete(code);
  expect(billids.split(',').map((id) => bookOf(set).get(id).total)).toEqual(totals);
});

test('a batch makes one bill per provider and removes the parked batch', async () => {
  const line = (mainDwid: string) => ({ styleid: '10001', colorid: '1', sizeid: '1', num: 1, mainDwid });
  // The form's state is parked as JSON text. Its line has ids only, without a style code or the
  // name of a provider.
  const snapshot = { main: { deliver: '101' }, details: [{ ...line(MILL), dwid: MILL }] };
  const parked = { rownum: 1, totalnum: 1, totalsum: 0, snapshot: JSON.stringify(snapshot) };
  await send(purchaseBillOps.saveBatchTemp, parked);
  const { dataList } = await send(purchaseBillOps.batchTempList, { jsonparam: {} });
  // The pattern has no end, so seconds may follow the minutes.
  expect(dataList).toMatchObject([{ optime: expect.stringMatching(/^\d{4}-\d\d-\d\d \d\d:\d\d/) }]);
  const { tempDataJson } = await send(purchaseBillOps.loadBatchTemp, { tempId: '1' });
  const {
    details: [taken],
  } = JSON.parse(tempDataJson);
  // Neither `styleCode` nor `show_dwid` was in the parked text, so both must have been added to
  // the line.
  expect(taken).toMatchObject({
    styleid: '10001',
    styleCode: expect.any(String),
    show_dwid: expect.any(String),
  });

  // The lines of one provider are not next to each other, so the batch has to group them by
  // provider and not by neighbouring lines.
  const details = [line(MILL), line('9002'), line(MILL)];
  // Each call sends the same key and the same parked batch; only the lines differ.
  const save = (lines: object[]) =>
    send(purchaseBillOps.saveBatch, {
      jsonparam: { action: 'add', hashkey: 'batch-1', tempId: '1', details: lines as typeof details },
    });
  // The bad line comes last, after lines that could be stored. The refused batch must not use up
  // the key, or the next save with the same key would fail.
  await expect(save([...details, { ...line(MILL), styleid: '0' }])).rejects.toThrow();
  const { billids } = await save(details);
  const bills = await Promise.all(
    billids.split(',').map((pk) => send(purchaseBillOps.load, { jsonparam: { pk } })),
  );
  // The two lines of the first provider are added up to 2, and the bills come in the order in
  // which the providers first appear.
  expect(bills.map(({ dwid, totalnum }) => [dwid, totalnum])).toEqual([
    [MILL, '2'],
    ['9002', '1'],
  ]);
  // A repeated key is refused with the numbers of all bills that the first save made, not just of
  // one.
  await expect(save(details)).rejects.toThrow(bills.map(({ billno }) => billno).join(', '));
  // The successful save has removed the parked batch, so it cannot be opened and ordered again.
  await expect(send(purchaseBillOps.loadBatchTemp, { tempId: '1' })).rejects.toMatchObject({
    msgId: 'pured_batch_temp_not_found',
  });
});

test('what a sale order needs leaves the list once it has been ordered', async () => {
  const { dwid: offerid } = service.state.accountSet('7007').table(styles).get('10001');
  const sale = await send(saleOrderOps.save, {
    jsonparam: { action: 'add', clientid: '2002', details: [goods(10, { price: 90 })] },
  });
  // The number of the sale keeps the needs of other sales out of the counts.
  const filter = { offerid, billno: sale.billno };
  // Paid is also what was paid later.
  const saved = await send(saleOrderOps.load, { jsonparam: { pk: sale.pk } });
  const countPaid = async () =>
    (await send(orderNeedOps.providers, { jsonparam: { ...filter, isPayed: '1' } })).dataList?.length;
  expect(await countPaid()).toBe(0);
  // 900 pays for all 10 pieces at 90. The edit sends the loaded sale back, so its lines stay as
  // they were.
  await send(saleOrderOps.save, { jsonparam: { ...saved, action: 'edit', cash: 900, finpay_cash: 900 } });
  expect(await countPaid()).toBe(1);
  const needed = async () =>
    (await send(orderNeedOps.providers, { jsonparam: filter })).dataList?.map(({ id, num }) => [id, num]);
  expect(await needed()).toEqual([[offerid, '10']]);

  const { details } = await send(orderNeedOps.load, { jsonparam: filter });
  // Orders 4 pieces less than needed, so 6 of 10. `originNum` is the need that the form has shown,
  // and `billid` is passed on from the need.
  const lines = details.map(({ billid, num }) => goods(Number(num) - 4, { billid, originNum: num }));
  // Each call sends the same lines, so the second one still claims that 10 are needed.
  const order = () =>
    send(orderNeedOps.save, { jsonparam: { action: 'add', dwid: offerid, details: lines } });
  const { billno } = await order();
  // 10 needed less 6 ordered leaves 4, and the provider stays on the list with the rest.
  expect(await needed()).toEqual([[offerid, '4']]);
  // A second buyer has opened the same needs before.
  await expect(order()).rejects.toThrow(`${billno} has been saved for ${sale.billno}`);
  // The refused order must not have taken anything off the need.
  expect(await needed()).toEqual([[offerid, '4']]);
});

test('no list names a provider to a user who may not see providers', async () => {
  await send(dueAdjustOps.save, { jsonparam: { dwid: MILL, money: '5' } });
  // The cash payment and the piece of style 10001 give the other lists an entry that involves the
  // provider, as the adjustment does for its own list.
  await send(purchaseBillOps.save, { jsonparam: { ...add, finpay_cash: 5, details: [goods(1)] } });
  const answersTo = (requester: typeof send) =>
    Promise.all([
      requester(dueAdjustOps.list, {}),
      requester(incomeExpenseOps.flow, { pagesize: 0 }),
      requester(purchaseBillOps.lineList, { pagesize: 0 }),
      requester(stockOps.flow, { jsonParam: { styleId: '10001' } }),
    ]);
  const isProvider = ({ dwxzcode }: { dwxzcode: string }) => dwxzcode === PartnerKind.provider;
  const providers = service.state.accountSet('7007').table(partners).all().filter(isProvider);
  // Searches the whole answer as text, so a name is found in whatever field it turns up. Empty
  // names are left out because every text includes them.
  const namesIn = (answer: object) =>
    providers.map(({ name }) => name).filter((name) => name && JSON.stringify(answer).includes(name));
  // Each list must name a provider to a user who may see them. Otherwise the empty results for the
  // clerk would prove nothing.
  for (const answer of await answersTo(send)) expect(namesIn(answer)).not.toEqual([]);
  const clerk = testRequester(service, '13800000017');
  expect((await answersTo(clerk)).map(namesIn)).toEqual([[], [], [], []]);
});

test('a clerk without the rights gets neither amounts nor providers, and cannot search for them', async () => {
  const clerk = testRequester(service, '13800000017');
  const lists = await Promise.all([
    clerk(purchaseBillOps.list, {}),
    clerk(purchaseBillOps.pendingList, {}),
    clerk(purchaseOrderOps.list, {}),
  ]);
  for (const { dataList = [] } of lists) {
    expect(dataList[0]).toMatchObject({ totalnum: expect.any(String) });
    // The fields must be absent. An empty or zero value would still fail here.
    for (const field of ['dwname', 'provideridname', 'totalmoney', 'totalsum', 'paysum', 'pricedec'])
      expect(dataList[0]).not.toHaveProperty(field);
  }
  // The name always comes from `send`, because the clerk's own rows do not have it. Only the
  // search itself is made by the requester.
  const found = async (requester: typeof send) => {
    const { dwname = '' } = (await send(purchaseBillOps.list, {})).dataList![0]!;
    return (
      (await requester(purchaseBillOps.list, { jsonparam: { billNoLike: dwname } })).dataList!.length > 0
    );
  };
  // The first result shows that a search by provider name works, so the second can only come from
  // the clerk's rights.
  expect([await found(send), await found(clerk)]).toEqual([true, false]);
});

test('received goods stay on their shelf when a form that shows no locations corrects the purchase', async () => {
  const book = bookOf(service.state.accountSet('7007'));
  const receiver = { deliverInvid: WAREHOUSE };
  // All 10 pieces go to location 14 of the warehouse, which the bill names once for all its lines.
  const { pk } = await send(purchaseBillOps.save, {
    jsonparam: { ...add, ...receiver, wmsLocatOnMode: 1, wmsLocatId: '14', details: [goods(10)] },
  });
  // No location is sent at all, as from a form that does not show them. `more` comes after the
  // receiver, so a test can move the goods to another shop.
  const edit = async (more: object) => {
    const edited = { ...add, ...receiver, ...more, action: 'edit' as const, pk, details: [goods(8)] };
    await send(purchaseBillOps.save, { jsonparam: edited });
    return book.get(pk).lines[0]!.locations;
  };
  // The location stays, and its number follows the correction from 10 to 8.
  expect(await edit({})).toEqual([{ locationId: '14', num: '8' }]);
  // Another shop does not have this location.
  expect(await edit({ deliverInvid: '2' })).toBeUndefined();
});
