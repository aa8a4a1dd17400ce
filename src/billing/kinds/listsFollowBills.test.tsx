import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { customerOps } from '@client/contract/customers';
import { goodsOps } from '@client/contract/goods';
import { providerOps } from '@client/contract/providers';
import { act, waitFor } from '@testing-library/react-native';
import { renderPage } from '@/app/testing/renderPage';

const { saleBillDidChangedSuccessEvent: sale, PurchaseBillDidChangedEvent: purchase } = EventTypes;

test.each([
  ['CustomerList', customerOps.list, sale],
  ['ProviderList', providerOps.list, purchase],
  ['GoodsList', goodsOps.list, sale],
] as const)('%s shows the new balances or stock after a bill', async (route, operation, event) => {
  const service = await renderPage(route, undefined);
  const firstPages = () => service.callsOf(operation).filter(({ params }) => params.curpageno === '1');
  await waitFor(() => expect(firstPages()).toHaveLength(1));
  act(() => DeviceEventEmitter.emit(event, { pk: '1' }));
  await waitFor(() => expect(firstPages()).toHaveLength(2));
});
