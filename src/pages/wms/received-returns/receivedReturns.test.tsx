/*
 * Runs the receiving of customer returns through the real pages against a local service, and
 * compares the customer's balance and the stock before and after. Each order test starts with
 * open(), which prepares the data, posts a return order and opens it from the list. The amounts
 * tell which price was used: two coats make 680 at the customer's price type and 180 at the
 * order's own price. Other tests cover warnings, notes on lines, and orders changed by a
 * colleague.
 */
import { dateUtil } from '@client/base/date/dateUtil';
import { returnOrderOps } from '@client/contract/customerReturnOrders';
import type { AnswerOf } from '@client/contract/operation';
import { selectMatOps } from '@client/contract/selectMats';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { renderPage } from '@/app/testing/renderPage';
import { testLine } from '@/billing/lines/testLines';
import { partnerBalances } from '../../../../local-server/book/balances';
import { customerReturnOrderKind } from '../../../../local-server/book/kinds/customerReturnOrder';
import { saleKind } from '../../../../local-server/book/kinds/sale';
import { pricedLine } from '../../../../local-server/book/lines';
import { locationStockOf } from '../../../../local-server/book/stock';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { styles } from '../../../../local-server/seed/goods';
import { WAREHOUSE } from '../../../../local-server/seed/params';
import { COAT, TestShop } from '../../../../local-server/TestShop';
import type { TestService } from '../../../../local-server/testing';
import { testRequester } from '../../../../local-server/testRequester';

/**
 * The colour and size whose stock figures() reads. Pieces in another colour or size don't show in
 * that figure.
 */
const COLORS = { colorId: '1', sizeId: '1' };

/** Opens the order of a customer who returns two coats, which cost 340 at their price type and 90 on the order. */
async function open({
  daysAgo = 0,
  hasPrices = true,
  sizeIds = ['1'],
  shopId = '1',
  prepare = (_shop: TestShop, _service: TestService) => {},
} = {}) {
  // Assigned in beforeLaunch, which has run by the time renderPage resolves; the code after that
  // relies on it.
  let shop!: TestShop;
  const service = await renderPage('ReviceReturnGoods', undefined, {
    login: ENGLISH_LOGIN,
    // The order of steps matters: prepare gets a shop to work with, and its sales and settings are
    // in place before the return is posted and the page asks for prices.
    beforeLaunch(started) {
      shop = new TestShop(started);
      prepare(shop, started);
      // Splits two pieces evenly over the sizes: one size gets 2, two sizes get 1 each. The total
      // stays the same, so tests with one or two sizes can share their sums.
      const lines = sizeIds.map((sizeId) =>
        pricedLine(
          { styleId: COAT, colorId: '1', sizeId },
          { num: String(2 / sizeIds.length), price: '90', cost: '9' },
        ),
      );
      const day = dateUtil.transferDaySinceToday(daysAgo);
      const order = { shopId, stockShopId: WAREHOUSE, partnerId: shop.ann, prodate: day, lines };
      shop.book.post(customerReturnOrderKind, order, { operatorId: '101' });
      if (!hasPrices) started.fail(returnOrderOps.salePrices, { code: -1, msg: 'busy' });
    },
  });
  // The list comes first, so the order is opened by a press on its customer. Waiting for the style
  // makes sure that the lines have loaded before a test acts on them.
  fireEvent.press(await screen.findByText('Ann'));
  await screen.findByTestId(`spu_${COAT}`);
  // Reads the book anew on each call, so a test can keep the figures from before and compare
  // later. The first is Ann's balance, the second the stock at location -2, which counts as 0
  // while there is no entry.
  const figures = () => [
    Number(partnerBalances(shop.book)(shop.ann)),
    Number(
      locationStockOf(shop.book, { shopId: WAREHOUSE, styleId: COAT, ...COLORS }).find(
        ({ locationId }) => locationId === '-2',
      )?.num ?? 0,
    ),
  ];
  return { shop, service, figures };
}

test('returned goods come in at the location for returns, at the prices of the customer', async () => {
  const { service, shop, figures } = await open();
  // Only differences are checked, so the test doesn't depend on what the book held at the start.
  const [balance = 0, stock = 0] = figures();
  await screen.findByText('¥680');
  await pressText('Receive');
  await pressText('Confirm');
  // 2 coats at 340 add 680 to the balance. At the order's price of 90 it would be 180, so the sum
  // proves which price was taken.
  await waitFor(() => expect(figures()).toEqual([balance + 680, stock + 2]));
  // The list has orders of every state.
  await screen.findByText('Received');

  const order = shop.newBills(customerReturnOrderKind)[0]!;
  expect(order).toMatchObject({ total: '680' });
  // Goes straight to the service, past the page, to show that the service itself refuses to
  // receive an order twice.
  const again = testRequester(service, ENGLISH_LOGIN)(returnOrderOps.confirm, {
    jsonparam: { pk: order.id, details: [] },
  });
  await expect(again).rejects.toThrow('has been completed');
});

test('goods that are received before the prices of the customer have arrived are credited at these', async () => {
  // Replaced in prepare by the function that lets the held answer go. It starts as an empty
  // function so that it can be called without a check.
  let release = () => {};
  const { service, figures } = await open({
    prepare: (_, started) => {
      release = started.hold(returnOrderOps.salePrices);
    },
  });
  const [balance = 0] = figures();
  await pressText('Receive');
  await pressText('Confirm');
  // The price request must have been sent and still be waiting when the answer is released. The
  // credit of 680 then shows that receiving used the late prices and not the 180 of the order.
  await waitFor(() => expect(service.callsOf(returnOrderOps.salePrices)).toHaveLength(1));
  release();
  await waitFor(() => expect(figures()[0]).toBe(balance + 680));
});

// The sales below are 340 at 0.8, which is 272, for size 1 and then 103 for size 2. With one price
// per style the last sale counts for both sizes: 2 × 103 = 206. With a price per size each keeps
// its own: 272 + 103 = 375.
test.each([
  ['the style', '0', 206],
  ['each size', '1', 272 + 103],
])('goods are credited at what the customer paid, where %s has a price', async (_, skuPriceFlag, total) => {
  const day = dateUtil.currentDate();
  const { figures } = await open({
    sizeIds: ['1', '2'],
    prepare({ set, book, ann }) {
      set.params.set('sc_enableSkuPrice', '1');
      set.table(styles).change(COAT, { skuPriceFlag });
      const post = (sizeId: string, price: string, discount: string) => {
        const sku = { styleId: COAT, colorId: '1', sizeId };
        const line = pricedLine(sku, { num: '1', price, discount, cost: '9' });
        const head = { shopId: '1', stockShopId: '1', partnerId: ann, prodate: day };
        return book.post(saleKind, { ...head, lines: [line] }, { operatorId: '101' });
      };
      // The order of these two calls decides the first case, since the later sale sets the price
      // of the style.
      post('1', '340', '0.8');
      post('2', '103', '1');
    },
  });
  const [balance = 0] = figures();
  await screen.findByText(`¥${total}`);
  await pressText('Receive');
  await pressText('Confirm');
  await waitFor(() => expect(figures()[0]).toBe(balance + total));
});

// Two coats are returned, and sales have a discount of 0.9. So 328 gives 2 × 295.2 = 590.4, and
// 300 gives 2 × 270 = 540. Where no sale counts, 2 × 340 = 680 remains. The search in other shops
// happens only if the order's shop is also its warehouse, which is why the last case ignores the
// sale in shop 2.
test.each<[string, string, [shopId: string, price: string][], boolean, string]>([
  ['what a shop has sold, if the warehouse enters the return', WAREHOUSE, [['1', '328']], true, '¥590.4'],
  [
    'what the warehouse itself has sold, even if a shop has sold more since',
    WAREHOUSE,
    [
      [WAREHOUSE, '300'],
      ['1', '328'],
    ],
    true,
    '¥540',
  ],
  [
    'the list price, if the service only knows the sales of one shop',
    WAREHOUSE,
    [['1', '328']],
    false,
    '¥680',
  ],
  ["the list price, if another shop than the order's has sold the goods", '1', [['2', '328']], true, '¥680'],
])('goods are credited at %s', async (_, shopId, sales, knowsAllShops, total) => {
  await open({
    shopId,
    prepare({ book, ann }, service) {
      // Leaves the search over all shops without a result: loadPaidPrices reads a missing dataList
      // as empty and turns a refusal into no price, so the goods stay at 680.
      if (!knowsAllShops) {
        service.change(selectMatOps.lastPriceBatch, {});
        service.fail(selectMatOps.lastPriceBatch, { code: -1, msg: 'No shop' });
      }
      // Posts in the order of the table. In the second case shop 1 sells after the warehouse, so
      // 540 shows that the warehouse's own sale wins over a later one.
      for (const [seller, price] of sales) {
        const sku = { styleId: COAT, ...COLORS };
        const lines = [pricedLine(sku, { num: '1', price, discount: '0.9', cost: '9' })];
        const head = { shopId: seller, stockShopId: seller, partnerId: ann, prodate: dateUtil.currentDate() };
        book.post(saleKind, { ...head, lines }, { operatorId: '101' });
      }
    },
  });
  await screen.findByText(total);
});

// 341 at 0.8 is 272.8, but the customer paid the rounded 273. Two pieces must therefore give 546,
// where multiplying without rounding would give 545.6.
test('goods are credited at the rounded price that the customer paid', async () => {
  const day = dateUtil.currentDate();
  const { figures } = await open({
    prepare({ set, book, ann }) {
      set.params.set('sales_discounted_price_mode', '2');
      const line = pricedLine(
        { styleId: COAT, ...COLORS },
        { num: '1', price: '341', discount: '0.8', cost: '9' },
      );
      const head = { shopId: '1', stockShopId: '1', partnerId: ann, prodate: day };
      // Puts the rounded amount on the sale by hand, so that the posted line says what was really
      // paid.
      const paid = { ...line, realprice: '273', total: '273' };
      book.post(saleKind, { ...head, lines: [paid] }, { operatorId: '101' });
    },
  });
  const [balance = 0] = figures();
  await screen.findByText('¥546');
  await pressText('Receive');
  await pressText('Confirm');
  // Waits for any change and then checks the sum once, so a wrong amount fails with its value
  // instead of running into the time limit.
  await waitFor(() => expect(figures()[0]).not.toBe(balance));
  expect(figures()[0]).toBe(balance + 546);
});

// The price request fails, so the lines keep their 90 and two pieces give 180. The order dated 40
// days off also brings up the warning about 30 days.
test('without a price list the goods keep the prices of the order, and an accepted warning is passed over', async () => {
  const { service, figures } = await open({ daysAgo: 40, hasPrices: false });
  const [balance = 0, stock = 0] = figures();
  await pressText('Receive');
  await pressText('Confirm');
  await screen.findByText(/more than 30 days old/);
  // The warning must stop the receipt: neither balance nor stock may have moved before the second
  // Confirm.
  expect(figures()).toEqual([balance, stock]);
  await pressText('Confirm');
  await waitFor(() => expect(figures()).toEqual([balance + 180, stock + 2]));
  // Both attempts reach the service. The first skips nothing; the second repeats the request and
  // names the warning that the user has accepted.
  const calls = service.callsOf(returnOrderOps.confirm).map(({ params }) => params);
  expect(calls).toMatchObject([
    { jsonparam: { enableSkip: 0 } },
    { jsonparam: { enableSkip: 1, skipMsgIds: 'return_order_late' } },
  ]);
});

test.each([
  ['VAVUzo_RecevieReturnOrderForm', true],
  ['VAVUzo_OtherStockOutPicking', false],
] as const)('%s takes notes on lines only if it saves them, and no prices', async (route, savesNotes) => {
  const skus = [testLine({ sku: `${COAT}_1_1`, num: 2, price: 20 })];
  await renderPage(route, { skus }, { login: ENGLISH_LOGIN });
  fireEvent.press(await screen.findByTestId(/^sku_/));
  await screen.findByTestId('line_num');
  // The quantity field has appeared by now, so the editor is open and a missing price field is
  // really absent, not just late.
  expect(screen.queryByTestId('line_price')).toBeNull();
  expect(screen.queryByTestId('line_rem') !== null).toBe(savesNotes);
});

test('an order whose prices were changed is saved without them only after a question', async () => {
  const { service } = await open();
  // The customer's prices must be in before the line is edited, so that the 300 typed below is a
  // change to them.
  await screen.findByText('¥680');
  fireEvent.press(await screen.findByTestId(/^sku_/));
  fireEvent.changeText(await screen.findByTestId('line_price'), '300');
  fireEvent.press(screen.getByTestId('line_save'));
  await pressText('Save');
  await screen.findByText(/only saved when you receive/);
  // While the question is open no save request may have gone out, since saving would lose the
  // changed price.
  expect(service.callsOf(returnOrderOps.save)).toEqual([]);
});

// One coat is counted instead of two, and a colleague adds three of another colour. After
// reopening, 1 + 3 = 4 pieces at 340 make 1360.
test('goods that a colleague has added meanwhile are only received once the order was opened again', async () => {
  const { shop, figures } = await open();
  const [balance = 0, stock = 0] = figures();
  const { id, lines } = shop.newBills(customerReturnOrderKind)[0]!;
  const added = pricedLine(
    { styleId: COAT, colorId: '2', sizeId: '1' },
    { num: '3', price: '90', cost: '9' },
  );
  fireEvent.press(await screen.findByTestId(/^sku_/));
  fireEvent.changeText(await screen.findByTestId('line_num'), '1');
  fireEvent.press(screen.getByTestId('line_save'));
  fireEvent.changeText(screen.getByPlaceholderText('Enter waybill no.'), 'SF100');
  // Happens after the form has loaded and been edited, so the page still holds the old lines when
  // Receive is pressed.
  shop.book.edit(id, { lines: [...lines, added] }, { operatorId: '101' });
  await pressText('Receive');
  await pressText('Confirm');
  await screen.findByText(/has been changed meanwhile, by/);
  // The refused receipt must leave no trace in the book, or the second attempt would count the
  // goods twice.
  expect(figures()).toEqual([balance, stock]);
  await pressText('Open it again');
  // The counted quantity and the waybill number are still there.
  await screen.findByText('¥1,360');
  await pressText('Receive');
  await pressText('Confirm');
  // The balance rises for all 4 pieces, but the stock figure by 1 only, because it covers colour 1
  // and the added pieces have colour 2.
  await waitFor(() => expect(figures()).toEqual([balance + 4 * 340, stock + 1]));
  expect(shop.newBills(customerReturnOrderKind)[0]).toMatchObject({ extra: { logisBillno: 'SF100' } });
});

test('an order keeps its colours and sizes if its lines are named as those of a bill, whatever its state is called', async () => {
  const { shop } = await open({
    sizeIds: ['1', '2'],
    // Rewrites the loaded order so that its state is '0' and its lines carry just the names listed
    // here. If the page looked for colour and size under other names, the lines would lose them on
    // saving.
    prepare: (_, started) =>
      started.change(returnOrderOps.load, ({ data }: AnswerOf<typeof returnOrderOps.load>) => ({
        data: {
          ...data!,
          flag: '0',
          details: data!.details.map((line) => ({
            styleid: line.styleid,
            mat_propdres_styleid: line.mat_propdres_styleid,
            mat_propdres_colorid: line.mat_propdres_colorid,
            mat_propdres_sizeid: line.mat_propdres_sizeid,
            show_mat_propdres_styleid: line.show_mat_propdres_styleid,
            show_mat_propdres_colorid: line.show_mat_propdres_colorid,
            show_mat_propdres_sizeid: line.show_mat_propdres_sizeid,
            num: line.num,
            price: line.price,
          })),
        },
      })),
  });
  await screen.findByText('¥680');
  // Changes the first line only. The second keeps its quantity of 1, which shows that saving
  // doesn't mix up the sizes.
  fireEvent.press((await screen.findAllByTestId(/^sku_/))[0]!);
  fireEvent.changeText(await screen.findByTestId('line_num'), '3');
  fireEvent.press(screen.getByTestId('line_save'));
  await pressText('Save');
  await pressText('Confirm');
  // A function, because waitFor must read the lines from the book again on each try until the save
  // has arrived.
  const linesOf = () => shop.newBills(customerReturnOrderKind)[0]!.lines;
  await waitFor(() =>
    expect(linesOf().map(({ colorId, sizeId, num }) => [colorId, sizeId, num])).toEqual([
      ['1', '1', '3'],
      ['1', '2', '1'],
    ]),
  );
});
