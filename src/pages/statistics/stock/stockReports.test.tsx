/*
 * Renders whole stock pages against a local test service and uses them as a user would, by
 * pressing texts and waiting for others. `renderPage` takes the route, its parameters and the
 * login, and returns the service, whose recorded calls show what a page has asked for. Data that a
 * page needs from the start is put in place by the `beforeLaunch` or `beforeOpen` hook.
 */
import { BillType } from '@client/contract/BillType';
import { permissionMap } from '@client/contract/permissions';
import { stockOps } from '@client/contract/stock';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { stockTakeKind } from '@/billing/kinds/stockTake';
import { saleKind } from '../../../../local-server/book/kinds/sale';
import { pricedLine } from '../../../../local-server/book/lines';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { COAT, TestShop } from '../../../../local-server/TestShop';

test('a shop that the data tab hands over filters the stock value, also with departments, and by price', async () => {
  const service = await renderPage(
    'InvValueList',
    { isFromStatistics: true, shopId: '1', shopName: 'Market Street' },
    { login: '13800000018' },
  );
  fireEvent.press(await screen.findByText('By price'));
  // The request by price is sent only after the press, so the test waits for it before it reads
  // both operations.
  await waitFor(() => expect(service.callsOf(stockOps.valueByPrice)).not.toHaveLength(0));
  for (const operation of [stockOps.value, stockOps.valueByPrice]) {
    // The route has the shop as the text '1', the request has it as a number.
    expect(service.callsOf(operation)[0]!.params['jsonparam']).toMatchObject({ invid: 1 });
  }
});

test('a change of the stock unfolds to its colours and opens its bill', async () => {
  const sku = { styleId: COAT, colorId: '2', sizeId: '3' };
  await renderPage(
    'CurrentInventoryList',
    { propdresStyleid: COAT, invid: '1' },
    {
      login: ENGLISH_LOGIN,
      // Posts a sale of three coats before the app starts, so the flow already has a change of -3
      // when the page loads it.
      beforeLaunch(service) {
        const lines = [pricedLine(sku, { num: '3', price: '10', cost: '10' })];
        new TestShop(service).book.post(saleKind, { shopId: '1', lines }, { operatorId: '101' });
      },
    },
  );
  fireEvent.press(await screen.findByText('Stock movements'));
  fireEvent.press((await screen.findAllByText('Expand'))[0]!);
  // The space matters: it matches the line of a size, such as 'M  -3', but not the card's own
  // quantity, which is just '-3'.
  await screen.findByText(/ -3$/);
  fireEvent.press(screen.getAllByText(/^Sales bill #/)[0]!);
  // This login gets the read-only detail, which stockBillLink chooses for users who can't edit
  // bills.
  await waitFor(() =>
    expect(currentRoute()).toMatchObject({ name: 'NewBillDetail', params: { billType: BillType.Sale } }),
  );
});

test('a change of the stock is shown without the number and the time of its bill', async () => {
  await renderPage(
    'CurrentInventoryList',
    { propdresStyleid: COAT, invid: '1' },
    {
      login: ENGLISH_LOGIN,
      beforeOpen(service) {
        // Number, time, person and the stock afterwards are all missing, and none of them may show
        // up as 'undefined' or 'NaN'.
        const rows = [{ billId: '7', billTypeName: 'Write-off', num: '-3' }];
        service.change(stockOps.flow, { data: { rows } });
      },
    },
  );
  fireEvent.press(await screen.findByText('Stock movements'));
  await screen.findByText('Write-off');
  expect(screen.queryByText(/undefined|NaN/)).toBeNull();
});

test('the stock flow is refused without its right', async () => {
  await renderPage(
    'CurrentInventoryList',
    { propdresStyleid: '10001', invid: '1' },
    { login: '13800000015', withoutRights: [permissionMap.inv.invFlow.id] },
  );
  // Pressing a size asks for its stock flow. Without the right there is a message, and the page
  // stays where it is.
  fireEvent.press(await screen.findByText('One size'));
  await screen.findByText(/permission/);
  expect(currentRoute().name).toBe('CurrentInventoryList');
});

test('the stock of a style follows the bills that change it', async () => {
  const service = await renderPage(
    'CurrentInventoryList',
    { propdresStyleid: COAT, invid: '1' },
    { login: ENGLISH_LOGIN },
  );
  await waitFor(() => expect(service.callsOf(stockOps.flow)).toHaveLength(1));
  // A stocktake event has to make the open page load its flow once more: one call from opening, a
  // second one from the event.
  act(() => stockTakeKind.event.emit());
  await waitFor(() => expect(service.callsOf(stockOps.flow)).toHaveLength(2));
});

// The first answer brings its sums along. The second has none, so they have to come from the
// sizes: 5 + 7 = 12 and 2 + 4 = 6, with Green adding nothing as it has no sizes.
test.each([
  [{ goodsBaseInfo: { style_name: 'Winter coat' }, list: [], sum: { lessnum: '12', invnum: '6' } }],
  [
    {
      goodsBaseInfo: { style_name: 'Winter coat' },
      list: [
        { colorid: 'Red', itemList: [{ sizeid: 'S', lessnum: '5', invnum: '2' }] },
        { colorid: 'Blue', itemList: [{ sizeid: 'S', lessnum: '7', invnum: '4' }] },
        { colorid: 'Green' },
      ],
    },
  ],
])('a style below its lower limit shows its sums, and no price if the service has none', async (data) => {
  await renderPage(
    'StockOutDetail',
    { styleid: COAT },
    {
      login: ENGLISH_LOGIN,
      beforeOpen(service) {
        service.change(stockOps.alertDetail, { data });
      },
    },
  );
  await screen.findByText('Winter coat');
  for (const sum of ['12', '6']) screen.getByText(sum);
  // Matches a zero amount with or without a currency sign, such as '0' or '$0.00', which must not
  // stand in for a missing price.
  expect(screen.queryByText(/^\D?0(\.0+)?$/)).toBeNull();
});

test('a stock alert without any details is an empty list', async () => {
  // The answer has neither goods, list nor sums, and the page must still render.
  await renderPage(
    'StockInDetail',
    { styleid: COAT },
    { login: ENGLISH_LOGIN, beforeOpen: (service) => service.change(stockOps.alertDetail, { data: {} }) },
  );
  await screen.findByText('Nothing to show yet');
});
