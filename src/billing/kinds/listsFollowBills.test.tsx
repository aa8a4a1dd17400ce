/*
 * Checks that open lists load again after bills change, by rendering whole pages against a fake
 * service and counting the requests it receives. One test emits change events by hand; the other
 * lets a save fail and waits for the network to return.
 */
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { i18n } from '@client/base/i18n/i18n';
import { send } from '@client/base/request/send';
import { customerOps } from '@client/contract/customers';
import { goodsOps } from '@client/contract/goods';
import { topUpOps } from '@client/contract/moneyBills';
import { providerOps } from '@client/contract/providers';
import { shopOps } from '@client/contract/shops';
import { act, screen, waitFor } from '@testing-library/react-native';
import { renderPage } from '@/app/testing/renderPage';

/**
 * The goods list is tried with the sale event only, the provider list with the purchase event.
 */
const { saleBillDidChangedSuccessEvent: sale, PurchaseBillDidChangedEvent: purchase } = EventTypes;

test.each([
  ['CustomerList', customerOps.list, sale],
  ['ProviderList', providerOps.list, purchase],
  ['GoodsList', goodsOps.list, sale],
] as const)('%s shows the new balances or stock after a bill', async (route, operation, event) => {
  // Only requests for page 1 count, so loading further pages cannot pass for a reload. The first
  // must have arrived before the event is sent; the count then goes from 1 to 2.
  const service = await renderPage(route, undefined);
  const firstPages = () => service.callsOf(operation).filter(({ params }) => params.curpageno === '1');
  await waitFor(() => expect(firstPages()).toHaveLength(1));
  act(() => DeviceEventEmitter.emit(event, { pk: '1' }));
  await waitFor(() => expect(firstPages()).toHaveLength(2));
});

test('a list shows a bill that was saved without a response, once the network is back', async () => {
  const service = await renderPage('RechargeBillManage', undefined);
  await screen.findByText(i18n.t('totalSum'));
  service.loseAnswer(topUpOps.save, 3);
  service.fail(topUpOps.list, 'disconnect', Number.POSITIVE_INFINITY);
  await act(() => expect(send(topUpOps.save, { jsonparam: {} })).rejects.toThrow());
  // The list could not load again either.
  await screen.findByText(/network|connect/i);
  // From here requests succeed again. The next one concerns shops, not top-ups, so the list has to
  // reload by itself.
  service.reset();
  await act(() => send(shopOps.list, {}));
  await waitFor(() => expect(service.callsOf(topUpOps.list)).not.toHaveLength(0));
});
