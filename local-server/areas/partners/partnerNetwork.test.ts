/*
 * Runs the partner network end to end against one test service, mostly with company 7002 as the
 * provider and 7001 as its customer. Most tests post a sale straight into the provider's book,
 * then act for the customer through requests and check in which list the sale turns up. Stock and
 * balances are read from the customer's book before and after. The service and its data are shared
 * and not reset between tests, so bills are found by number, amounts are compared with an earlier
 * reading, and links made by one test stay for the next.
 */
import { CHANGED_MEANWHILE } from '@client/contract/bills';
import { partnerReportOps } from '@client/contract/partnerReports';
import { Identity, ListType, partnerOps } from '@client/contract/partners';
import { purchaseBillOps } from '@client/contract/purchaseBills';
import { SelvoState, selvoOps } from '@client/contract/selvo';
import { type Bill, type BillInput, type SkuIds, skuKey } from '../../book/Bill';
import { partnerBalances } from '../../book/balances';
import { bookOf } from '../../book/bookOf';
import { purchaseKind } from '../../book/kinds/purchase';
import { purchaseOrderKind } from '../../book/kinds/purchaseOrder';
import { saleKind } from '../../book/kinds/sale';
import { saleDeliveryKind } from '../../book/kinds/saleDelivery';
import { pricedLine } from '../../book/lines';
import { finish, followingLine, terminate } from '../../book/progress';
import { skuStock } from '../../book/stock';
import { staff } from '../../seed/organisation';
import { TestService } from '../../testing';
import { testRequester } from '../../testRequester';

/**
 * Not linked to an own style when the tests start, so the first stock-in of it is refused until
 * that test binds it.
 */
const COAT = { styleId: '9001', colorId: '2', sizeId: '4' };
/** Linked from the start. */
const SHIRT = { styleId: '9006', colorId: '3', sizeId: '4' };
const PROVIDER_LOGIN = '13800000019';
const CLERK_LOGIN = '13800000005';
/** Of the company 7004, which no customer stands for at first. */
const COMPANY_LOGIN = '13800000004';

/**
 * Assigned in beforeAll, so helpers that read it have to do so when they are called and not while
 * the module loads.
 */
let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

const by = { operatorId: '101' };
/**
 * Looks the book up on each call, because the service doesn't exist yet when this constant is
 * defined.
 */
const providerBook = () => bookOf(service.state.accountSet('7002'));
/**
 * One line worth 5 x 60 = 300, the amount that the checks on money below count on.
 */
const fivePieces = (sku: SkuIds) => [pricedLine(sku, { num: '5', price: '60', cost: '40' })];

/** The second company sells 5 pieces at 60, by default 5 coats to the first company. */
const deliver = (more: BillInput = {}) =>
  providerBook().post(saleKind, { shopId: '1', partnerId: '7001', lines: fivePieces(COAT), ...more }, by);

/** The row of a provider's bill in one of the lists. */
async function findRow(listType: ListType, { billno }: Bill) {
  // Asks as the default login, which is the customer's side, and reads the list afresh on each
  // call. The row's pk holds the bill's version, so it has to be read again after the provider
  // edits the bill.
  const { data } = await testRequester(service)(partnerOps.orders, { listType, pagesize: 0 });
  // Gives undefined when the bill isn't in that list, which the tests use to show that it has left
  // it.
  return data!.rows!.find((row) => row.billNo === billno);
}

test('a delivery is stocked in once, with linked goods only, until its purchase bill is disabled', async () => {
  const delivery = deliver();
  const { billno } = delivery;
  const send = testRequester(service);
  const book = bookOf(service.state.accountSet('7001'));
  // Pieces of the coat in shop 1, and the customer's balance with its provider. A debt makes the
  // balance smaller.
  const figures = () => [skuStock(book, '1', COAT), partnerBalances(book)('7002')].map(Number);
  const find = (listType: ListType) => findRow(listType, delivery);
  const [stock, balance] = figures();

  // The delivery isn't edited in this test, so this pk stays valid for all later attempts to stock
  // it in.
  const { pk: id } = (await find(ListType.WATING_STOCK_IN))!;
  // The coat has no own colour and size yet. The refusal names the goods by style code, so that
  // the user knows what to link.
  await expect(send(partnerOps.stockIn, { id })).rejects.toThrow('HZ101');
  await send(partnerOps.bindGoods, {
    ...{ isProvider: Identity.CUSTOMER, providerId: '7002', partnerStyleId: '9001', styleId: '9001' },
    skuList: [{ partnerSkuId: skuKey(COAT), skuColorId: COAT.colorId, skuSizeId: COAT.sizeId }],
  });
  // This pk is that of the new purchase bill, while id is that of the provider's delivery.
  const { pk } = await send(partnerOps.stockIn, { id });
  // 5 coats come in, and 5 x 60 = 300 is owed for them.
  expect(figures()).toEqual([stock! + 5, balance! - 300]);
  expect(await find(ListType.HAS_STOCK_IN)).toMatchObject({ puredNum: '5', preInNum: '0', pureMoney: '300' });
  expect(await find(ListType.WATING_STOCK_IN)).toBeUndefined();
  // The same id is still current, so this is refused because of the purchase bill and not because
  // of a changed version.
  await expect(send(partnerOps.stockIn, { id })).rejects.toThrow('已入库');

  // Disabling the purchase bill frees the delivery again: it goes back to the waiting list, and
  // stock and balance return to their first values.
  await send(purchaseBillOps.disable, { pk });
  expect(await find(ListType.WATING_STOCK_IN)).toMatchObject({ preInNum: '5' });
  expect(figures()).toEqual([stock, balance]);

  // A purchase bill that was made from the delivery's code counts as well, and may be repeated for further lines.
  const takeByCode = (skipMsgIds?: string) => {
    // Takes 1 of the 5 coats. The delivery counts as taken all the same, since what matters is
    // that a purchase names it as its source, not how many pieces it has.
    const line = { mat_propdres_styleid: COAT.styleId, mat_propdres_colorid: '2', mat_propdres_sizeid: '4' };
    const source = { srcEpid: '7002', srcBillno: billno, dwid: '7002', skipMsgIds };
    return send(purchaseBillOps.save, {
      jsonparam: { action: 'add', details: [{ ...line, num: 1 }], ...source },
    });
  };
  const first = await takeByCode();
  expect(await find(ListType.WATING_STOCK_IN)).toBeUndefined();
  // Stocking in has no way round a purchase bill that exists already, whereas saving another
  // purchase by code gives a warning that can be skipped.
  await expect(send(partnerOps.stockIn, { id })).rejects.toThrow(first.billno);
  const warning = expect.objectContaining({ enableSkip: 1, msg: expect.stringContaining(first.billno) });
  await expect(takeByCode()).rejects.toEqual(warning);
  // Sending the id of the warning back confirms it, so a second purchase from the same delivery is
  // saved.
  await takeByCode('delivery_already_taken');
});

test('a held purchase keeps the delivery that it was made from, and warns when the goods were taken in meanwhile', async () => {
  const delivery = deliver({ lines: fivePieces(SHIRT) });
  const send = testRequester(service);
  const line = { mat_propdres_styleid: SHIRT.styleId, mat_propdres_colorid: '3', mat_propdres_sizeid: '4' };
  const body = { dwid: '7002', details: [{ ...line, num: 5, price: 60 }] };
  // Kept apart from the body because the later edit leaves it out, and the last check expects to
  // find it on the bill nevertheless.
  const source = { selvoFlag: '1', srcEpid: '7002', srcBillno: delivery.billno };
  // The flag 9 saves the purchase as a held one, which doesn't take the delivery yet.
  const { pk } = await send(purchaseBillOps.save, {
    jsonparam: { action: 'add', invalidflag: '9', ...source, ...body },
  });
  // The delivery is still waiting and can be stocked in without a warning, although the held
  // purchase names it.
  const { pk: id } = (await findRow(ListType.WATING_STOCK_IN, delivery))!;
  const { billno } = await send(partnerOps.stockIn, { id });

  // The edit sends neither the held flag nor the source. The warning can therefore come only from
  // the source that was stored with the held bill.
  const saveForGood = (skipMsgIds?: string) =>
    send(purchaseBillOps.save, { jsonparam: { action: 'edit', pk, skipMsgIds, ...body } });
  // Names the purchase bill of the stock-in, which took the goods while this one was held.
  await expect(saveForGood()).rejects.toMatchObject({ enableSkip: 1, msg: expect.stringContaining(billno) });
  await saveForGood('delivery_already_taken');
  expect(await send(purchaseBillOps.load, { jsonparam: { pk } })).toMatchObject(source);
});

test('a delivery that was saved as an order is taken in by receiving the order, also together with another one', async () => {
  const delivery = deliver({ lines: fivePieces(SHIRT) });
  const book = bookOf(service.state.accountSet('7001'));
  const head = { shopId: '1', partnerId: '7002' };
  // Ties the order to the delivery. Purchases that receive the order count for the delivery
  // through this, without naming it themselves.
  const extra = { srcEpid: '7002', srcBillno: delivery.billno };
  const order = book.post(purchaseOrderKind, { ...head, extra, lines: fivePieces(SHIRT) }, by);
  // An order alone moves no goods, so the delivery is still listed as waiting. Stocking it in
  // directly would bypass the order, hence the warning that can be skipped.
  const { pk: id } = (await findRow(ListType.WATING_STOCK_IN, delivery))!;
  await expect(testRequester(service)(partnerOps.stockIn, { id })).rejects.toMatchObject({
    enableSkip: 1,
    msg: expect.stringContaining(order.billno),
  });
  // A line that receives some pieces of the order's first line and stays connected to it.
  const received = (from: Bill, num: string) => followingLine(from, from.lines[0]!, num);
  // Receives 3 of the 5 pieces, with the order as the source of the whole purchase.
  book.post(purchaseKind, { ...head, sourceId: order.id, lines: [received(order, '3')] }, by);
  // An order that has nothing to do with the delivery. Its 100 pieces would stand out if they were
  // counted by mistake.
  const other = book.post(
    purchaseOrderKind,
    { ...head, lines: [{ ...fivePieces(SHIRT)[0]!, num: '100' }] },
    by,
  );
  // Receives two orders at once, so the purchase has no single source, and only its lines tell
  // which order they follow.
  book.post(purchaseKind, { ...head, lines: [received(order, '2'), received(other, '100')] }, by);
  expect(await findRow(ListType.WATING_STOCK_IN, delivery)).toBeUndefined();
  // 3 + 2 pieces came through the tied order. The 100 pieces in the same purchase belong to the
  // other order and are left out.
  expect(await findRow(ListType.HAS_STOCK_IN, delivery)).toMatchObject({ pureNum: '5', puredNum: '5' });
});

test('a delivery that its provider has changed is not stocked in from an older page', async () => {
  const delivery = deliver({ lines: fivePieces(SHIRT) });
  const send = testRequester(service);
  const { pk: id } = (await findRow(ListType.WATING_STOCK_IN, delivery))!;
  // The edit gives the bill a new version, which makes the id that was read above outdated.
  providerBook().edit(delivery.id, { lines: [{ ...delivery.lines[0]!, num: '8' }] }, by);
  // The bill is still found, as the lookup ignores the version. The comparison of the whole id is
  // what refuses it.
  await expect(send(partnerOps.stockIn, { id })).rejects.toMatchObject({ msgId: CHANGED_MEANWHILE });
  const changed = (await findRow(ListType.WATING_STOCK_IN, delivery))!;
  await send(partnerOps.stockIn, { id: changed.pk });
  expect(await findRow(ListType.HAS_STOCK_IN, delivery)).toMatchObject({ puredNum: '8' });
});

test('a sale that is delivered in part waits for its delivery, and then for the stock-in', async () => {
  // With deliversLater the sale starts with all its pieces open, so it is no delivery yet.
  const sale = deliver({ lines: fivePieces(SHIRT), deliversLater: true });
  const send = testRequester(service);
  const deliverPart = (num: string) => {
    const lines = [followingLine(sale, sale.lines[0]!, num)];
    providerBook().post(saleDeliveryKind, { shopId: '1', partnerId: '7001', sourceId: sale.id, lines }, by);
  };
  deliverPart('3');
  // 5 - 3 = 2 pieces are still open. The 3 delivered ones don't count as ready for stock-in,
  // because a purchase takes in the whole sale.
  const row = (await findRow(ListType.WAITING_DELIVERY, sale))!;
  expect(row).toMatchObject({ pureNum: '5', unDeliverNum: '2', preInNum: '0' });
  expect((await send(partnerOps.order, { id: row.pk })).data).toMatchObject({ billNo: sale.billno });
  // Stock-in looks among complete deliveries only, so a sale with open pieces isn't found there.
  await expect(send(partnerOps.stockIn, { id: row.pk })).rejects.toThrow();
  expect(await findRow(ListType.WATING_STOCK_IN, sale)).toBeUndefined();

  // The last 2 pieces leave nothing open, which moves the sale from one list to the other.
  deliverPart('2');
  expect(await findRow(ListType.WAITING_DELIVERY, sale)).toBeUndefined();
  expect(await findRow(ListType.WATING_STOCK_IN, sale)).toMatchObject({ preInNum: '5', unDeliverNum: '0' });
});

test('ended pieces of a delivery are not taken into stock, but stay owed like its charges', async () => {
  // A charge is a priced line too, with a style of its own. It adds to the debt but not to the
  // stock.
  const freight = pricedLine({ ...SHIRT, styleId: '901' }, { num: '1', price: '12', cost: '0' });
  const sale = deliver({ lines: fivePieces(SHIRT), charges: [freight], deliversLater: true });
  // Delivers 3 of the 5 pieces. The other 2 are ended below in two steps, the first of which
  // leaves the sale open.
  const lines = [followingLine(sale, sale.lines[0]!, '3')];
  providerBook().post(saleDeliveryKind, { shopId: '1', partnerId: '7001', sourceId: sale.id, lines }, by);
  const send = testRequester(service);
  const freightCharge = { name: '运费', total: '12' };

  // The page of an order shows all its pieces.
  terminate(providerBook(), sale, sale.lines[0]!, '1', by);
  // 5 pieces less 3 delivered and 1 ended leaves 1 open, so the sale still waits for its delivery,
  // and its page shows the full line of 5 for 300.
  const { pk } = (await findRow(ListType.WAITING_DELIVERY, sale))!;
  expect((await send(partnerOps.order, { id: pk })).data).toMatchObject({
    styles: [{ details: [{ num: '5', unDeliverNum: '1', total: '300' }] }],
    charges: [freightCharge],
  });

  // Ends the last open piece. Nothing is left to deliver, so the sale now counts as a complete
  // delivery of 3 pieces.
  finish(providerBook(), sale, by);
  const row = (await findRow(ListType.WATING_STOCK_IN, sale))!;
  // The money is still that of the whole sale: 5 x 60 + 12 = 312.
  expect(row).toMatchObject({ pureNum: '3', preInNum: '3', pureMoney: '312' });
  const { data } = await send(partnerOps.delivery, { id: row.pk });
  expect(data!.styles[0]!.details).toMatchObject([{ num: '3', total: '180' }]);
  // The 2 ended pieces show up as a charge of 2 x 60 = 120, so that the page adds up: 180 + 12 +
  // 120 = 312.
  expect(data!.charges).toEqual([freightCharge, { name: '已终止商品', total: '120' }]);

  const book = bookOf(service.state.accountSet('7001'));
  const figures = () => [skuStock(book, '1', SHIRT), partnerBalances(book)('7002')].map(Number);
  const [stock, balance] = figures();
  await send(partnerOps.stockIn, { id: row.pk });
  // Stock grows by the 3 pieces that came, but the debt by the full 312.
  expect(figures()).toEqual([stock! + 3, balance! - 312]);
});

test('a bill of charges alone is taken in as well, at the total that its provider has rounded', async () => {
  const freight = pricedLine({ ...SHIRT, styleId: '901' }, { num: '1', price: '12.5', cost: '0' });
  const send = testRequester(service);
  const balance = () => Number(partnerBalances(bookOf(service.state.accountSet('7001')))('7002'));
  const before = balance();
  const [line] = fivePieces(SHIRT);
  // Prices with four decimals: 7 x 31.6635 + 12.5 is 234.1445.
  const precise = {
    ...line!,
    num: '7',
    price: '33.33',
    discount: '0.95',
    realprice: '31.6635',
    total: '221.645',
  };
  // The first bill has no goods at all and is worth 12.5. The second one states a total of 234.15,
  // which its lines and charges don't give exactly.
  for (const content of [{ lines: [] }, { lines: [precise], total: '234.15' }]) {
    const sale = deliver({ charges: [freight], ...content });
    const { pk: id } = (await findRow(ListType.WATING_STOCK_IN, sale))!;
    // The rounding difference of the second bill isn't listed as a charge of its own.
    expect((await send(partnerOps.delivery, { id })).data!.charges).toEqual([
      { name: '运费', total: '12.5' },
    ]);
    await send(partnerOps.stockIn, { id });
  }
  // Both bills are owed at their stated totals, together 246.65. The comparison is approximate
  // because the balances are turned into floating-point numbers.
  expect(balance()).toBeCloseTo(before - 12.5 - 234.15);
});

// Two ways for a sale to stop being this customer's: its state becomes disabled, or its partner
// becomes somebody else.
test.each([
  ['voids', ({ id }: Bill) => providerBook().disable(id)],
  ['gives to another customer', ({ id }: Bill) => providerBook().edit(id, { partnerId: '2002' }, by)],
])(
  'a delivery that its provider %s after the stock-in stays listed, without its goods',
  async (_, withdraw) => {
    const delivery = deliver({ lines: fivePieces(SHIRT) });
    const send = testRequester(service);
    const { pk: id } = (await findRow(ListType.WATING_STOCK_IN, delivery))!;
    const { pk } = await send(partnerOps.stockIn, { id });
    withdraw(delivery);
    const row = (await findRow(ListType.HAS_STOCK_IN, delivery))!;
    // The provider's side is empty now, while the 5 pieces that the customer took in are still
    // reported from its own purchase bill.
    expect(row).toMatchObject({ pureNum: '0', puredNum: '5', pureMoney: '0' });
    const { data } = await send(partnerOps.delivery, { id: row.pk });
    expect(data).toMatchObject({ remark: '供应商已撤销', styles: [], charges: [] });

    // Only the purchase bill kept the withdrawn delivery in the list. Once that is disabled, the
    // delivery appears in neither list.
    await send(purchaseBillOps.disable, { pk });
    for (const type of [ListType.WATING_STOCK_IN, ListType.HAS_STOCK_IN]) {
      expect(await findRow(type, delivery)).toBeUndefined();
    }
  },
);

test("a provider that scans a customer's order finds the goods that the customer has linked", async () => {
  const order = bookOf(service.state.accountSet('7001')).post(
    purchaseOrderKind,
    { shopId: '1', partnerId: '7002', lines: fivePieces(SHIRT) },
    by,
  );
  // Set for the company that scans the code, not for the one whose order it is.
  service.state.accountSet('7002').params.set('selvo_code_enable', '1');
  // The code consists of the company that holds the bill and the bill's id there.
  const { data } = await testRequester(service, PROVIDER_LOGIN)(selvoOps.preview, {
    code: `SELVO:7001.${order.id}`,
  });
  // The order has the customer's style code, and the preview adds the provider's own one. The link
  // is stored with the customer and read the other way round here.
  expect(data!.details).toMatchObject([
    { styleCode: 'CS206', matchState: SelvoState.related, localStyleCode: 'HZ106' },
  ]);
});

test('a provider sees the links of its customer, confirms suggested ones, and adds what it lacks', async () => {
  const send = testRequester(service, PROVIDER_LOGIN);
  const key = { isProvider: Identity.PROVIDER, customerId: '7001' };
  // Searches the customer's goods as the provider sees them and takes the first hit.
  const goods = async (codeOrName: string) =>
    (await send(partnerOps.goods, { ...key, codeOrName })).data!.rows[0];
  // The customer has linked this one, under a number of its own.
  expect(await goods('CS206')).toMatchObject({ bindRelId: '9006', styleCode: 'HZ106' });
  // Only what a search finds is linked.
  await send(partnerOps.confirmSuggestions, { ...key, codeOrName: 'HZ101' });
  expect(await goods('HZ102')).toMatchObject({ bindRelId: '' });
  // Without a search text the suggestion for HZ102 is confirmed as well, which the call before
  // left alone.
  await send(partnerOps.confirmSuggestions, key);
  expect(await goods('HZ102')).toMatchObject({ bindRelId: '9002', styleCode: 'HZ102' });

  // The provider has no such style yet. Adding it creates one with the same code and links it at
  // once, so adding it again is refused.
  const added = await goods('LY103B');
  const customerSpuIds = JSON.stringify([added!.partnerStyleId]);
  await send(partnerOps.addGoods, { ...key, customerSpuIds });
  expect(await goods('LY103B')).toMatchObject({ styleCode: 'LY103B', bindRelId: added!.partnerStyleId });
  await expect(send(partnerOps.addGoods, { ...key, customerSpuIds })).rejects.toThrow('已存在');
});

test('a company becomes a partner once a customer stands for it', async () => {
  const send = testRequester(service, PROVIDER_LOGIN);
  const key = { isProvider: Identity.PROVIDER, customerId: '2005' };
  // Customer 2005 exists in the provider's book but stands for no company yet, so there are no
  // goods to show, and the refusal names it.
  await expect(send(partnerOps.goods, key)).rejects.toThrow('2005');
  await send(partnerOps.bindCompany, { ...key, companyId: '7004' });
  expect((await send(partnerOps.goods, key)).data!.rows.length).toBeGreaterThan(0);

  // Posted to the provider's own number for the customer. The binding is what lets company 7004
  // open the sale by its code.
  const { id, billno } = deliver({ partnerId: '2005' });
  service.state.accountSet('7004').params.set('selvo_code_enable', '1');
  const customer = testRequester(service, COMPANY_LOGIN);
  const { data } = await customer(selvoOps.preview, { code: `SELVO:7002.${id}` });
  expect(data!.src.billno).toBe(billno);
});

test("a provider's reports follow what its customer sells and holds, down to colour and size", async () => {
  const send = testRequester(service, PROVIDER_LOGIN);
  const set = service.state.accountSet('7001');
  // Takes the sum of ten reports: five on sales and five on stock, by customer, by style and by
  // colour and size. A report without a sum row counts as 0.
  const figures = async () => {
    const sales = [
      await send(partnerReportOps.customerSales, { dwid: '7001' }),
      await send(partnerReportOps.customerSaleDetail, { dwid: '7001' }),
      await send(partnerReportOps.styleSales, { upstyleid: '9006' }),
      await send(partnerReportOps.styleSaleDetail, { styleid: '9006' }),
      await send(partnerReportOps.skuSales, { styleid: '9006' }),
    ].map(({ sumrow }) => Number(sumrow?.salesNum ?? 0));
    const stock = [
      await send(partnerReportOps.customerStock, { dwid: '7001' }),
      await send(partnerReportOps.customerStockDetail, { dwid: '7001' }),
      await send(partnerReportOps.styleStock, { upstyleid: '9006' }),
      await send(partnerReportOps.styleStockDetail, { styleid: '9006' }),
      await send(partnerReportOps.skuStock, { styleid: '9006' }),
    ].map(({ sumrow }) => Number(sumrow?.invNum ?? 0));
    return { sales, stock };
  };
  // The rows of this report have the key of colour and size as their id, so one shirt can be
  // followed apart from the rest of its style.
  const soldOfSku = async () => {
    const { dataList = [] } = await send(partnerReportOps.skuSales, { styleid: '9006' });
    return Number(dataList.find(({ id }) => id === skuKey(SHIRT))?.salesNum);
  };
  // Both readings have to be finished before the sale is posted.
  const [before, sold] = [await figures(), await soldOfSku()];
  const lines = [pricedLine(SHIRT, { num: '2', price: '90', cost: '40' })];
  bookOf(set).post(saleKind, { shopId: '1', lines }, { operatorId: '101' });
  // One sale of 2 shirts in the customer's book must move each of the ten sums by exactly 2.
  expect(await figures()).toEqual({
    sales: before.sales.map((num) => num + 2),
    stock: before.stock.map((num) => num - 2),
  });
  expect(await soldOfSku()).toBe(sold + 2);
});

test('a clerk who sees neither purchase prices nor suppliers gets none with a delivery', async () => {
  const { billno } = deliver();
  const trainee = '7';
  // Leaves employee 103 with this one role. Nothing sets it back, so a test that follows would
  // meet the changed role too.
  service.state.accountSet('7001').table(staff).change('103', { roleids: trainee });
  const send = testRequester(service, CLERK_LOGIN);
  const { data } = await send(partnerOps.orders, { listType: ListType.WATING_STOCK_IN, pagesize: 0 });
  const row = data!.rows!.find((one) => one.billNo === billno)!;
  const { data: detail } = await send(partnerOps.delivery, { id: row.pk });
  // Covers the places where an amount could slip through: the list row, the head of the page, its
  // charges and its lines.
  const amounts = [row.pureMoney, detail!.pureMoney, detail!.charges, detail!.styles[0]!.details[0]!.total];
  // The amounts have to be missing altogether. A zero would fail here as well.
  expect(amounts.filter((amount) => amount !== undefined)).toEqual([]);
  expect([row.providerName, detail!.providerName]).toEqual(['', '']);
});
