/*
 * Opens the wait-deliver page on a local service and checks the requests it sends, not just what
 * it shows. The tests cover the filter taken from the route, a delivery that is refused and then
 * repeated with consent, and a delivery that the page stops by itself.
 */
import { container } from '@client/base/container/storeContainer';
import { waitDeliverOps } from '@client/contract/owedGoods';
import { MORE_THAN_OWED, saleDeliveryOps } from '@client/contract/saleDeliveries';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { testLine } from '@/billing/lines/testLines';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { SEPARATE_DELIVERY_LOGIN } from '../../../../local-server/seed/accounts';

test('the list is limited to the customer that the page is opened for', async () => {
  const dwxx = { dwId: '2002', dwName: 'Regular' };
  const service = await renderPage('SaleWaitDeliverList', { dwxx }, { login: SEPARATE_DELIVERY_LOGIN });
  await waitFor(() => expect(service.callsOf(waitDeliverOps.saleList)).toHaveLength(1));
  // The route brings the customer as an object, while the request has to carry the bare id.
  expect(service.callsOf(waitDeliverOps.saleList)[0]!.params['jsonParam']).toMatchObject({ dwId: '2002' });
});

test('goods that are being picked are delivered from the list only with a consent', async () => {
  const dwxx = { dwId: '2002', dwName: 'Regular' };
  const service = await renderPage(
    'SaleWaitDeliverList',
    { dwxx },
    {
      login: SEPARATE_DELIVERY_LOGIN,
      // The list shows what was set aside, so a bill alone is not enough. The bill creates the
      // owed line, whose `id` then serves as `detId` for setting both pieces aside before the page
      // loads.
      async beforeOpen() {
        const api = container.resolve(SaleFlowApi);
        const details = [testLine({ sku: '10001_1_1', num: 2 })];
        await api.saveSalesBillForm({ jsonparam: { action: 'add', dwid: dwxx.dwId, details } });
        const { data } = await api.fetchNewSaleDeliverList({ jsonParam: { dwId: dwxx.dwId } });
        const { id: detId } = data!.rows[0]!.spuDetails[0]!.skus[0]!;
        await api.saveToWaitDeliver({ jsonParam: [{ detId, disNum: 2 }] });
      },
    },
  );
  // The refusal comes with `enableSkip`, and the page answers it with an offer to continue rather
  // than a plain error.
  service.fail(saleDeliveryOps.deliverSales, { code: -1, msg: 'On a picking list', enableSkip: 1 });
  fireEvent.press(await screen.findByTestId('owe_deliver_btn'));
  await screen.findByText('On a picking list');
  await pressText('Continue delivery');
  await waitFor(() => expect(currentRoute().name).toBe('BillSuccess'));
  // The last call is the repeated one. It has to name the warning that the user has accepted.
  expect(service.callsOf(saleDeliveryOps.deliverSales).at(-1)?.params['skipMsgIds']).toBe(MORE_THAN_OWED);
});

test('goods that are set aside without a quantity are not delivered', async () => {
  const line = {
    billId: '1',
    detId: '5',
    styleCode: 'A1',
    color: 'Red',
    size: 'M',
    restNum: '2',
    disNum: '0',
  };
  const service = await renderPage('SaleWaitDeliverList', undefined, {
    login: SEPARATE_DELIVERY_LOGIN,
    beforeOpen(opened) {
      const group = { dwId: '2002', dwName: 'Ann', shopId: '1', shopName: 'Main', proDate: '2026-03-04' };
      // The response is replaced as a whole, which gives a line with `restNum` 2 but `disNum` 0.
      opened.change(waitDeliverOps.saleList, { data: { rows: [{ ...group, detailList: [line] }] } });
    },
  });
  fireEvent.press(await screen.findByTestId('owe_deliver_btn'));
  // The line starts out checked, so the page gets past its test for chosen lines and stops at the
  // total of 0.
  await screen.findByText('Enter the quantity to deliver first');
  expect(service.callsOf(saleDeliveryOps.deliverSales)).toEqual([]);
});
