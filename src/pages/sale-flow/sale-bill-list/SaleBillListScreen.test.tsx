import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { saleBillOps } from '@client/contract/saleBills';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { renderPage } from '@/app/testing/renderPage';
import { testLine } from '@/billing/lines/testLines';
import { testRequester } from '../../../../local-server/testRequester';

test('the list reloads when a sales bill has changed', async () => {
  const service = await renderPage('SaleBillList', undefined, { beforeOpen: (service) => service.reset() });
  const firstPages = () =>
    service.callsOf(saleBillOps.list).filter(({ params }) => params['curpageno'] === '1');
  await waitFor(() => expect(firstPages()).toHaveLength(1));

  act(() => DeviceEventEmitter.emit(EventTypes.saleBillDidChangedSuccessEvent, { pk: '1' }));
  await waitFor(() => expect(firstPages()).toHaveLength(2));
});

test('voiding a bill from its row shows the one that it had offset as unpaid again', async () => {
  const details = [testLine({ sku: '10001_1_1', num: 3, price: 100 })];
  const customer = { action: 'add', dwid: '2002' } as const;
  await renderPage('SaleBillList', undefined, {
    async beforeOpen(service) {
      const send = testRequester(service);
      const { pk } = await send(saleBillOps.save, { jsonparam: { ...customer, details } });
      const offset = { finpay_cash: 600, finpay_verifysum: -300, finpay_verifybillids: pk };
      await send(saleBillOps.save, { jsonparam: { ...customer, details, ...offset } });
    },
  });
  await screen.findAllByText(/^#XS/);
  const unpaid = screen.queryAllByText('(Unpaid)').length;
  fireEvent.press(screen.getAllByText('Void')[0]!);
  fireEvent.press(await screen.findByText('Confirm'));
  await waitFor(() => expect(screen.queryAllByText('(Unpaid)')).toHaveLength(unpaid + 1));
});
