/*
 * Checks that a few bills with known numbers give the same stock in the lists, the flow, the
 * alerts, the reports and the home figures. Most tests start from a fresh style with 6 pieces left
 * in shop 1 and 1 on its way to shop 2, and post further bills straight to the book before they
 * ask the operations. Where the books hold other goods too, a test compares the figures before and
 * after its own bills. Tests that change a shop or a right put it back at the end.
 */
import { goodsOps } from '@client/contract/goods';
import { goodsStatisticOps } from '@client/contract/goodsStatistics';
import { homeOps } from '@client/contract/home';
import { countHandlingOps, inventoryOps } from '@client/contract/inventory';
import { StockAlertType } from '@client/contract/messages';
import { shopOps } from '@client/contract/shops';
import { statisticsOps } from '@client/contract/statistics';
import { stockOps } from '@client/contract/stock';
import { BacklogMark, taskOps } from '@client/contract/tasks';
import { purchaseKind } from '../../book/kinds/purchase';
import { saleKind } from '../../book/kinds/sale';
import { stockAdjustmentKind } from '../../book/kinds/stockAdjustment';
import { transferOutKind } from '../../book/kinds/transferOut';
import { pricedLine } from '../../book/lines';
import { minus } from '../../core/numbers';
import { dayText } from '../../core/times';
import { SECOND_SHOP_LOGIN } from '../../seed/accounts';
import { styles } from '../../seed/goods';
import { postRights, shops } from '../../seed/organisation';
import { WAREHOUSE } from '../../seed/params';
import { stockLimits } from '../goods/skuSettings';
import { salesCounters } from '../sales/testSales';

const openCounter = salesCounters();
/**
 * The bills that tests post straight to the book, without a request, are entered under this
 * operator.
 */
const owner = { operatorId: '101' };

let count = 0;

/** A new style of which 10 pieces were bought at 60, 3 sold and 1 sent to the second shop. */
async function newStyle() {
  // The number makes each code unique, so a search by code finds the style of one test alone.
  count += 1;
  const code = `NEW-${count}`;
  const counter = await openCounter();
  const { set, book } = counter;
  // The new style takes over what isn't set here from an existing one. It has one colour and one
  // size, so its figures are those of a single SKU.
  const { id: styleId } = set.table(styles).add({
    ...set.table(styles).get('10002'),
    id: '',
    code,
    name: 'New style',
    colorids: '2',
    sizeids: '3',
    purprice: '60',
    stdprice1: '100.5',
  });
  // Price and cost are both 60, so the stock is worth 60 a piece throughout.
  const lines = (num: string) => [
    pricedLine({ styleId, colorId: '2', sizeId: '3' }, { num, price: '60', cost: '60' }),
  ];
  // Must be read before the bills are posted, as the home figures cover all goods and not just
  // this style.
  const before = await homeStock(counter);
  book.post(purchaseKind, { shopId: '1', lines: lines('10') }, owner);
  book.post(saleKind, { shopId: '1', lines: lines('3') }, owner);
  // The transfer is sent but not received. The piece has left shop 1 and isn't yet in the stock of
  // shop 2, which leaves 10 - 3 - 1 = 6.
  book.post(transferOutKind, { shopId: '1', lines: lines('1'), extra: { invidref: '2' } }, owner);
  return { ...counter, code, styleId, before };
}

type Counter = Awaited<ReturnType<typeof openCounter>>;

/**
 * Gives the number and the value of the stock that the sender sees, as text for the exact
 * subtraction in the tests.
 */
async function homeStock({ send }: Pick<Counter, 'send'>) {
  const today = dayText(Date.now());
  const { data } = await send(homeOps.figures, {
    jsonParam: { prodate1: today, prodate2: today, shopIds: [] },
  });
  return [data!.stockNum, data!.stockMoney].map(String);
}

test('a purchase, a sale and a transfer change the stock, its value and the goods in transit', async () => {
  const { send, code, styleId, before } = await newStyle();
  // The 6 pieces left at a cost of 60 are worth 360.
  const change = (await homeStock({ send })).map((figure, index) => minus(figure, before[index]!));
  expect(change).toEqual(['6', '360']);

  const byStyle = await send(stockOps.byStyle, { stylecodename: code });
  // Shop 2 has a row because of the piece in transit alone, though its stock is 0.
  expect(byStyle.dataList).toMatchObject([
    { invid: '1', invnum: '6', onroadnum: '0', totalIn: '10' },
    { invid: '2', invnum: '0', onroadnum: '1', totalIn: '0' },
  ]);
  const skus = await send(stockOps.current, { propdresStyleid: styleId, invid: '1' });
  // The 3 here are the pieces sold.
  expect(skus.dataList).toMatchObject([{ invnum: '6', toltalnum: '3', purchaseToltalnum: '10' }]);

  const value = await send(stockOps.value, { jsonparam: { code } });
  expect(value).toMatchObject({ dataList: [{ invnum: '6', total: '360' }], count: 1 });
  const priced = await send(stockOps.valueByPrice, { jsonparam: { code } });
  // The same 6 pieces are valued at the purchase price, 6 x 60 = 360, and at the first selling
  // price, 6 x 100.5 = 603.
  expect(priced.sumrow).toMatchObject({ invnum: '6', price0: '360', price1: '603' });
});

test('the stock value by price has no price type that the role hides', async () => {
  const { send, set, code } = await newStyle();
  const columns = { stdprice2: '0' };
  set.table(postRights).add({ id: '1', trees: {}, params: {}, dataRights: {}, columns });
  const { sumrow, fieldStatus } = await send(stockOps.valueByPrice, { jsonparam: { code } });
  // Removed before the checks, so that a failing one doesn't leave the price hidden.
  set.table(postRights).remove('1');
  // The field must be gone from the list of price types as well as from the sums.
  expect(Object.keys(fieldStatus!.content!)).toEqual([
    'price0',
    'price1',
    'price3',
    'price4',
    'price5',
    'price10',
  ]);
  expect(sumrow).not.toHaveProperty('price2');
});

test('the flow lists the bills from the latest, each with the stock after it', async () => {
  const { send, code, styleId } = await newStyle();
  const flow = await send(stockOps.flow, { jsonParam: { styleId, invId: '1' } });
  // Read from the bottom: 10 bought, 7 left after the sale of 3, 6 after the transfer of 1.
  expect(flow.data!.rows.map(({ billType, num, afterChangeNum }) => [billType, num, afterChangeNum])).toEqual(
    [
      [25, '-1', '6'],
      [21, '-3', '7'],
      [10, '10', '10'],
    ],
  );
  // The outgoing 4 are the 3 sold and the 1 sent away.
  expect(flow.data!.sum).toEqual({ invNum: '6', inNum: '10', outNum: '4' });

  // The stock after a change also counts the bills that a filter leaves out.
  const sales = await send(stockOps.flowBySku, { jsonParam: { styleId, billType: 21 } });
  // The purchase isn't in this list, yet the stock after the sale is still 10 - 3 = 7.
  expect(sales.data!.rows).toMatchObject([{ num: '-3', afterChangeNum: '7', styleCode: code }]);
  // No shop is named here, but the sums match because the three bills all belong to shop 1.
  const searched = await send(stockOps.flowBySku, { jsonParam: { styleCodeName: code } });
  expect(searched.data!.sum).toEqual(flow.data!.sum);
});

test('a style below a new lower limit is listed with what its colours and sizes lack, and counted among the tasks', async () => {
  const { send, styleId } = await newStyle();
  const limit = { shopid: '1', styleid: styleId, colorid: '2', sizeid: '3' };
  const jsonParam = { stockAlertType: StockAlertType.short, styleid: styleId };
  const shortStyles = async () => (await send(stockOps.alerts, { jsonParam })).data!;
  // The seeded goods may already have styles below their limits, so the test expects one more than
  // before and no fixed number.
  const { count = 0 } = await shortStyles();
  // A lower limit of 8 against a stock of 6 leaves the SKU 2 short.
  await send(goodsOps.saveStockLimits, {
    jsonparam: { details: [{ ...limit, maxstock: '0', minstock: '8' }] },
  });
  expect((await shortStyles()).count).toBe(count + 1);
  const tasks = await send(taskOps.backlog, { needsMark: BacklogMark.lowStock });
  // The task count is asked without a style and must still agree with the count of the alerts.
  expect(tasks.data).toEqual({ lowStock: count + 1 });
  const detail = await send(stockOps.alertDetail, { jsonParam });
  expect(detail.data).toMatchObject({ list: [{ itemList: [{ lessnum: '2', invnum: '6' }] }] });
});

test('the differences of handled counts add up to those of the style report', async () => {
  const { send, styleId } = await newStyle();
  // The count finds 5 where the books have 6, a loss of 1 piece worth 60.
  const details = [{ styleid: styleId, colorid: '2', sizeid: '3', num: 5 }];
  const { pk = '' } = await send(inventoryOps.saveStockTake, {
    jsonparam: { action: 'add', invid: '1', details },
  });
  // The saved count has to be handled before its difference is asked for, since it's the handling
  // that corrects the stock.
  await send(countHandlingOps.save, { jsonparam: { billids: pk, clearflag: 0 } });

  const found = await send(stockOps.differences, { propdresStyleid: styleId });
  const sums = { num: '-1', total: '-60' };
  expect(found).toMatchObject({ dataList: [{ ...sums, checkprenum: '6', recvnum: '5' }], sumrow: sums });
  // Type 1 asks for gains, so the loss must not appear.
  const missing = await send(stockOps.differences, { propdresStyleid: styleId, proAndLoss: '1' });
  expect(missing.dataList).toEqual([]);
  // Without a style, both sides cover all goods, including differences that were in the books
  // before this test.
  const { sumrow: all } = await send(stockOps.differences, {});
  const { sumrow: report } = await send(goodsOps.purchaseSaleStock, { pagesize: 0 });
  expect(all?.num).toBe(report?.breakevennum);
});

test('goods in a disabled shop stay in the stock of their style', async () => {
  const { send, set, book, styleId: styleid } = await newStyle();
  const lines = [
    pricedLine({ styleId: styleid, colorId: '2', sizeId: '3' }, { num: '4', price: '60', cost: '60' }),
  ];
  // Shop 2 gets 4 pieces of its own, so the style has 6 + 4 = 10 in both shops.
  book.post(purchaseKind, { shopId: '2', lines }, owner);
  // A disabled shop that never had the style is the counterpart: it must not show up beside shops
  // 1 and 2.
  const { pk: empty } = await send(shopOps.save, { jsonparam: { name: 'Empty' } });
  await send(shopOps.disable, { pk: `2,${empty}` });
  // Shop 2 is enabled again even if a check fails, as other tests send goods there.
  try {
    const { dataList, sumrow } = await send(stockOps.byStyle, { propdresStyleid: styleid });
    expect([sumrow?.invnum, dataList?.map(({ invid }) => invid)]).toEqual(['10', ['1', '2']]);
    expect((await send(goodsStatisticOps.stockAndSales, { styleid })).dataList).toMatchObject([
      { invnum: '10' },
    ]);
  } finally {
    set.table(shops).change('2', { delflag: '0' });
  }
});

test('the manager of a shop sees the goods of its separate store in all stock figures, and can ask for them alone', async () => {
  const { send, as, book, styleId, code } = await newStyle();
  const { data: store } = await send(shopOps.saveSubStore, { jsonParam: { shopId: '2', name: 'Faulty' } });
  const storeId = store!.id;
  const asManager = as(SECOND_SHOP_LOGIN);
  const today = dayText(Date.now());
  // The manager asks without naming shops, the owner with shop 2, and both must get the same
  // figures.
  const homeOf = async (ask: typeof send, shopIds: string[] = []) =>
    (await ask(homeOps.figures, { jsonParam: { prodate1: today, prodate2: today, shopIds } })).data!;
  const inTransit = async () => String((await homeOf(asManager)).onRoadNum);
  // Read after the new style is made, so its piece on the way to shop 2 is already in the first
  // figures and doesn't count as a change.
  const [stockBefore, transitBefore] = [await homeStock({ send: asManager }), await inTransit()];
  const lines = (num: string) => [
    pricedLine({ styleId, colorId: '2', sizeId: '3' }, { num, price: '60', cost: '60' }),
  ];
  book.post(purchaseKind, { shopId: '2', lines: lines('5') }, owner);
  book.post(purchaseKind, { shopId: storeId, lines: lines('2') }, owner);
  // The piece moves from the shop to its own store. The shop keeps 5 - 1 = 4 and the store has 2,
  // together 6 pieces worth 360, with 1 more in transit.
  book.post(transferOutKind, { shopId: '2', lines: lines('1'), extra: { invidref: storeId } }, owner);

  const change = (await homeStock({ send: asManager })).map((now, index) => minus(now, stockBefore[index]!));
  expect([...change, minus(await inTransit(), transitBefore)]).toEqual(['6', '360', '1']);
  const { stockNum, onRoadNum } = await homeOf(asManager);
  // The owner chooses the shop on the home, which offers no separate stores.
  expect(await homeOf(send, ['2'])).toMatchObject({ stockNum, onRoadNum });
  // The data tab agrees with the report behind it, which lists the shop and its store apart.
  const { data: goods } = await send(statisticsOps.goods, {
    jsonParam: { startDate: today, endDate: today, shopId: '2' },
  });
  const { sumrow: ofShop } = await send(stockOps.value, { jsonparam: { invid: '2' } });
  // The home data for shop 2 must include its store, or it would miss the store's 2 pieces that
  // the report sums.
  expect([goods!.invNum, goods!.invValue]).toEqual([ofShop!.invnum, ofShop!.total]);
  const { sumrow: current } = await asManager(stockOps.byStyle, { stylecodename: code });
  // With the piece that is on its way from the first shop.
  expect(current).toMatchObject({ invnum: '6', onroadnum: '2' });
  const reported = async (invid?: string) =>
    (await asManager(goodsOps.purchaseSaleStock, { stylecodename: code, invid })).sumrow;
  expect(await reported()).toMatchObject({ invnum: '6', onroadnum: '2' });
  // For the store alone, the 2 pieces bought there and the 1 from shop 2 count. The piece from
  // shop 1 is on its way to the shop itself.
  expect(await reported(storeId)).toMatchObject({ invnum: '2', onroadnum: '1' });
});

test('the limits and differences of a shop that sells from a warehouse follow the stock of the warehouse', async () => {
  const { set } = await openCounter();
  const bindShop = (bindinvid: string) => set.table(shops).change('1', { bindinvid });
  // The shop is bound before the new style is made, so that the purchase, sale and transfer are
  // already posted under the binding.
  bindShop(WAREHOUSE);
  try {
    const { send, book, styleId } = await newStyle();
    const sku = { colorid: '2', sizeid: '3', maxstock: '0', minstock: '8' };
    // The limit is kept for shop 1, not for the warehouse. Its id joins shop, style, colour and
    // size, so it has to agree with the fields beside it.
    set.table(stockLimits).add({ id: `1_${styleId}_2_3`, shopid: '1', styleid: styleId, ...sku });
    const jsonParam = { stockAlertType: StockAlertType.short, styleid: styleId };
    // The limit of 8 is held against the 6 pieces left from the shop's bills, which gives 2
    // missing.
    expect((await send(stockOps.alertDetail, { jsonParam })).data?.sum).toEqual({
      lessnum: '2',
      invnum: '6',
    });

    const lost = pricedLine({ styleId, colorId: '2', sizeId: '3' }, { num: '-2', price: '60', cost: '60' });
    book.post(stockAdjustmentKind, { shopId: '1', lines: [lost] }, owner);
    // The adjustment is posted for shop 1 and asked for under shop 1. The 2 lost pieces at 60 make
    // -120.
    const found = await send(stockOps.differences, { propdresStyleid: styleId, mainInvid: '1' });
    expect(found.sumrow).toEqual({ num: '-2', total: '-120' });
  } finally {
    // Runs after a failure too, so that the shop doesn't stay bound to the warehouse.
    bindShop('0');
  }
});
