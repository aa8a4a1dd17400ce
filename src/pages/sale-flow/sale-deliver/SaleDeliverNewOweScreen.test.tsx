/*
 * Runs the page for owed goods against a service that the tests can make fail or lose its answers.
 * Each test opens the page through openPage, which first stores a sale so that there is something
 * to deliver. Most then tick goods and press the deliver button. Two of them also deliver through
 * SaleFlowApi behind the page's back, so that what the page shows is out of date when it sends.
 */
import { container } from '@client/base/container/storeContainer';
import { permissionMap } from '@client/contract/permissions';
import { type DeliveryBody, MORE_THAN_OWED, saleDeliveryOps } from '@client/contract/saleDeliveries';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, type PageOptions, renderPage } from '@/app/testing/renderPage';
import { testLine } from '@/billing/lines/testLines';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { SEPARATE_DELIVERY_LOGIN } from '../../../../local-server/seed/accounts';

/**
 * The same id goes into the sale, the page parameters and the direct deliveries. With different
 * ids the page would not list what sell() has just sold.
 */
const CUSTOMER = { id: '2002', title: 'Regular', addr: '', pricetype: '', discount: '', sellerid: '' };

/**
 * Every call adds one more bill with 2 pieces owed. Tests count on that 2: delivering 1 elsewhere
 * leaves 1.
 */
const sell = () =>
  container.resolve(SaleFlowApi).saveSalesBillForm({
    jsonparam: { action: 'add', dwid: CUSTOMER.id, details: [testLine({ sku: '10001_1_1', num: 2 })] },
  });

/**
 * The options are spread last, so a test can replace the login or beforeOpen, for example to sell
 * twice.
 */
const openPage = (options: PageOptions = {}) =>
  renderPage(
    'SaleDeliverNewOwe',
    { customerItem: CUSTOMER },
    { login: SEPARATE_DELIVERY_LOGIN, beforeOpen: sell, ...options },
  );

test('a warning about the quantity is passed only with a consent', async () => {
  const service = await openPage();
  fireEvent.press((await screen.findAllByTestId('check-all')).at(-1)!);
  // The refusal hits the first call only. The second one, sent after the consent, has to get
  // through for BillSuccess to open.
  service.fail(saleDeliveryOps.deliverSales, { code: -1, msg: 'More than owed', enableSkip: 1 });
  fireEvent.press(screen.getByTestId('owe_deliver_btn'));
  await screen.findByText('More than owed');
  fireEvent.press(screen.getByText('Continue delivery'));
  await waitFor(() => expect(currentRoute().name).toBe('BillSuccess'));
  // The first attempt must go out without a consent, and only the repeat may name the warning that
  // was passed.
  expect(service.callsOf(saleDeliveryOps.deliverSales).map(({ params }) => params['skipMsgIds'])).toEqual([
    undefined,
    MORE_THAN_OWED,
  ]);
});

test('a delivery that was stored although its response was lost is not reported as a new one', async () => {
  const service = await openPage();
  fireEvent.press((await screen.findAllByTestId('check-all')).at(-1)!);
  // With an infinite count, repeated attempts lose their answers too, until service.reset() below.
  // The delivery itself is stored all the same.
  service.loseAnswer(saleDeliveryOps.deliverSales, Number.POSITIVE_INFINITY);
  fireEvent.press(screen.getByTestId('owe_deliver_btn'));
  await screen.findByText(/network|connect/i);
  await pressText('Confirm');
  service.reset();
  // Sends the same delivery once more, now with answers arriving, so the page learns that it had
  // been stored before.
  fireEvent.press(await screen.findByTestId('owe_deliver_btn'));
  await screen.findByText(/already been saved/);
  expect(screen.queryByText('Goods delivered')).toBeNull();
  expect(currentRoute().name).toBe('SaleDeliverNewOwe');
});

test('after a warning, a delivery that is given up shows what is still owed', async () => {
  await openPage();
  fireEvent.press((await screen.findAllByTestId('check-all')).at(-1)!);
  const { fetchNewSaleDeliverList, saveSaleDeliverDetail } = container.resolve(SaleFlowApi);
  const { data } = await fetchNewSaleDeliverList({ jsonParam: { dwId: CUSTOMER.id } });
  const { id: detId } = data!.rows[0]!.spuDetails[0]!.skus[0]!;
  // Delivers 1 of the 2 pieces while the page still shows 2, so its own delivery asks for more
  // than the 1 left.
  await saveSaleDeliverDetail({ jsonParam: [{ dwId: CUSTOMER.id, details: [{ detId, num: 1 }] }] });
  fireEvent.press(screen.getByTestId('owe_deliver_btn'));
  await screen.findByText(/more than the 1 that/);
  await pressText('Cancel');
  // 2 sold less 1 delivered elsewhere is 1, which the line can only show once the page has read
  // the goods again.
  await waitFor(() => expect(screen.getByTestId(`line_${detId}`)).toHaveTextContent('1'));
});

test('after a refusal because a colleague was faster, the rest can be delivered', async () => {
  // Two sales are needed here: one line is used up by the other delivery, and something must
  // remain for the second attempt.
  const service = await openPage({ beforeOpen: () => Promise.all([sell(), sell()]) });
  fireEvent.press((await screen.findAllByTestId('check-all')).at(-1)!);
  const { fetchNewSaleDeliverList, saveSaleDeliverDetail } = container.resolve(SaleFlowApi);
  const { data } = await fetchNewSaleDeliverList({ jsonParam: { dwId: CUSTOMER.id } });
  const skus = data!.rows.flatMap(({ spuDetails }) => spuDetails.flatMap((spu) => spu.skus));
  const { id: detId, owingNum: num } = skus[0]!;
  // Takes the whole owed quantity of the first line, so nothing of it is left when the page
  // delivers.
  await saveSaleDeliverDetail({ jsonParam: [{ dwId: CUSTOMER.id, details: [{ detId, num }] }] });

  fireEvent.press(screen.getByTestId('owe_deliver_btn'));
  await screen.findByText(/^Nothing is left to deliver on .* meanwhile, by /);
  await pressText('Confirm');
  // Waits until the used-up line can no longer be changed. Pressing earlier could send the old
  // choice again.
  await waitFor(() => expect(screen.queryByTestId(`line_${detId}_minus`)).toBeNull());
  fireEvent.press(await screen.findByTestId('owe_deliver_btn'));
  await waitFor(() => expect(currentRoute().name).toBe('BillSuccess'));
  const [{ details }] = service.callsOf(saleDeliveryOps.deliverSales).at(-1)!.params['jsonParam'] as [
    DeliveryBody,
  ];
  // The last call must hold every line but the used-up one: with two lines listed, 2 - 1 = 1.
  expect(details).toHaveLength(skus.length - 1);
});

test('a user without the right to deliver can only set goods aside', async () => {
  await openPage({ withoutRights: [permissionMap.sendGoods.send.id] });
  // Waiting for this button first proves that the foot is drawn. Otherwise the missing deliver
  // button could just mean that the page was not ready.
  await screen.findByTestId('set-aside');
  expect(screen.queryByTestId('owe_deliver_btn')).toBeNull();
});
