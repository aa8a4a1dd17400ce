import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { saleBillOps } from '@client/contract/saleBills';
import { act, waitFor } from '@testing-library/react-native';
import { renderPage } from '@/app/testing/renderPage';

test('the list reloads when a sales bill has changed', async () => {
  const service = await renderPage('SaleBillList', undefined, { beforeOpen: (service) => service.reset() });
  const firstPages = () =>
    service.callsOf(saleBillOps.list).filter(({ params }) => params['curpageno'] === '1');
  await waitFor(() => expect(firstPages()).toHaveLength(1));

  act(() => DeviceEventEmitter.emit(EventTypes.saleBillDidChangedSuccessEvent, { pk: '1' }));
  await waitFor(() => expect(firstPages()).toHaveLength(2));
});
