import { customerOps } from '@client/contract/customers';
import { permissionMap } from '@client/contract/permissions';
import { saleOrderOps } from '@client/contract/saleOrders';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import type { RouteParams } from '@/core/navigation/RouteParamList';

test('without its right the ordering tab asks for nothing, and the owed goods are still counted', async () => {
  const withoutRights = [permissionMap.basicMessage.customer.orderingHistory.id];
  const service = await renderPage('CustomerInfoNew2', { id: '2002', secondTabIndex: 3 }, { withoutRights });
  await screen.findAllByText(/permission/i);
  await screen.findAllByText(/Owed goods \(\d+\)/);
  expect(service.callsOf(saleOrderOps.list)).toHaveLength(0);
});

test('collecting hands on the chosen bills, and loads the customer again afterwards', async () => {
  const service = await renderPage('CustomerInfoNew2', { id: '2002' });
  fireEvent.press(await screen.findByText('Payment'));
  const vertifyData = { finpay_verifysum: '-5', finpay_verifybillids: '1' };
  const { completeHanlder } = currentRoute().params as RouteParams<'VertifyListNew'>;
  act(() => completeHanlder(vertifyData as Parameters<typeof completeHanlder>[0]));
  expect(currentRoute()).toMatchObject({
    name: 'CollectPayment',
    params: { vertifyData, customer: { id: '2002' } },
  });
  act(() => (currentRoute().params as RouteParams<'CollectPayment'>).completeCallBack?.());
  await waitFor(() => expect(service.callsOf(customerOps.load)).toHaveLength(2));
});
