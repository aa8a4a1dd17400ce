/*
 * Renders whole pages against a local test service and follows presses from a list to the page or
 * tab behind it. The assertions look at the requests that reached the service and at the current
 * route.
 */
import { saleBillOps } from '@client/contract/saleBills';
import { saleSumOps } from '@client/contract/saleSums';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { saleKind } from '../../../../local-server/book/kinds/sale';
import { pricedLine } from '../../../../local-server/book/lines';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { COAT, TestShop } from '../../../../local-server/TestShop';

const period = { prodate1: '2026-12-01', prodate2: '2026-12-20' };

test('each tab starts with the period and the shop of the statistics page', async () => {
  const service = await renderPage('SaleReturnTable', {
    ...period,
    isFromStatistics: true,
    shopId: '2',
    shopName: 'Second shop',
    tabMode: 'byCustomer',
  });
  // Waits until the operation has been called and takes its first call, so what counts is how a
  // tab starts and not what a later reload sends.
  const paramsOf = async (operation: keyof typeof saleSumOps) => {
    await waitFor(() => expect(service.callsOf(saleSumOps[operation])).not.toHaveLength(0));
    return service.callsOf(saleSumOps[operation])[0]!.params;
  };
  expect(await paramsOf('returnsByCustomer')).toMatchObject({ ...period, shopid: '2' });
  await screen.findAllByText('Quantity bought');
  // The customer tab is on screen by now, so this shows that a tab sends no request before it is
  // opened.
  expect(service.callsOf(saleSumOps.returnsByShop)).toHaveLength(0);

  fireEvent.press(screen.getByText('By style no.'));
  expect(await paramsOf('returnsByStyle')).toMatchObject({ ...period, shopid: '2' });
  fireEvent.press(screen.getByText('By shop'));
  expect(await paramsOf('returnsByShop')).toMatchObject({ ...period, shopid: '2' });
});

test('a returned style opens its own returns', async () => {
  const service = await renderPage('SaleSumByReturnGoods', undefined, {
    login: ENGLISH_LOGIN,
    // The bill is posted before the page starts, so that its first load already contains it.
    beforeLaunch(started) {
      const shop = new TestShop(started);
      // A negative quantity makes the line a return. The page shows it without the sign, which is
      // why the test looks for 900 further down.
      const line = pricedLine(
        { styleId: COAT, colorId: '1', sizeId: '1' },
        { num: '-900', price: '1', cost: '1' },
      );
      const sale = { shopId: '1', partnerId: shop.ann, lines: [line] };
      shop.book.post(saleKind, sale, { operatorId: '101' });
    },
  });
  fireEvent.press(await screen.findByText('900'));
  await waitFor(() =>
    expect(service.callsOf(saleBillOps.reportLineList)[0]?.params).toMatchObject({ styleid: COAT }),
  );
});

test('a shop opens its returned goods with the filters of the list', async () => {
  await renderPage('SaleReturnTable', undefined);
  // The page opens without parameters, so this press lands on a row of the shop tab.
  fireEvent.press(await screen.findByText('四季青总店'));
  await waitFor(() => expect(currentRoute().name).toBe('SaleSumByReturnGoodsDetail'));
  // Only the presence of the shop and the end date is checked, as their values depend on the seed
  // data and the current day.
  expect(currentRoute().params).toMatchObject({
    payload: { invid: expect.any(String), prodate2: expect.any(String) },
  });
});
