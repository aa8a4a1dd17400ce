import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { send } from '@client/base/request/send';
import { customerOps } from '@client/contract/customers';
import { goodsOps } from '@client/contract/goods';
import { topUpOps } from '@client/contract/moneyBills';
import { providerOps } from '@client/contract/providers';
import { shopOps } from '@client/contract/shops';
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

test('a list shows a bill that was saved without a response, once the network is back', async () => {
  const service = await renderPage('RechargeBillManage', undefined);
  const lists = () => service.callsOf(topUpOps.list).length;
  await waitFor(() => expect(lists()).toBe(1));
  service.loseAnswer(topUpOps.save, 3);
  service.fail(topUpOps.list, 'disconnect', 3);
  await act(async () => {
    await expect(send(topUpOps.save, { jsonparam: {} })).rejects.toThrow();
  });
  // Three attempts on the first reload, which fails, too.
  await waitFor(() => expect(lists()).toBe(4));
  await act(() => send(shopOps.list, {}));
  await waitFor(() => expect(lists()).toBe(5));
});
