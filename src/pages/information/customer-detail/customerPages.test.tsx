import { container } from '@client/base/container/storeContainer';
import { customerOps } from '@client/contract/customers';
import { permissionMap } from '@client/contract/permissions';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { renderPage } from '@/app/testing/renderPage';
import { CustomerStatisticsStore } from './CustomerStatisticsStore';

const { customer, provider } = permissionMap.basicMessage;

test.each([
  ['CustomerDetail', '2002', customer.detail, 'More'],
  ['ProviderDetail', '9001', provider.detail, 'Statement'],
] as const)('%s leaves out the form with its tab without the detail right', async (route, id, right, tab) => {
  await renderPage(route, { id }, { withoutRights: [right.id] });
  await screen.findByText(tab);
  await screen.findByText('View statement');
  expect(screen.queryByText('Details')).toBeNull();
  expect(screen.queryByText('Save')).toBeNull();
});

test('an edit of several customers names those that were skipped', async () => {
  const completeHandler = jest.fn();
  await renderPage(
    'CustomerAdd',
    { ids: '2002,2003', completeHandler },
    {
      beforeOpen: (service) =>
        service.change(customerOps.batchEdit, {
          successCount: 1,
          skipped: [{ name: 'Ann', reason: 'dwxx_has_child' }],
        }),
    },
  );
  fireEvent.press(await screen.findByText('Save'));
  await screen.findByText(/Customers changed: 1.*Already has sub-customers: Ann/);
  expect(completeHandler).toHaveBeenCalledTimes(1);
});

test('the portrait switches its trend; a balance of 0 stays empty and missing points are 0', async () => {
  const service = await renderPage('CustomerStatistics', { id: '2002', showPortrait: true });
  await screen.findByText('Points');
  fireEvent.press(await screen.findByText('By visits'));
  await screen.findByText('次');

  service.change(customerOps.load, { lastbalance: '0' });
  service.change(customerOps.balanceAndScore, { score: undefined });
  const store = container.resolve(CustomerStatisticsStore);
  store.id = '2002';
  await store.loadDetailMessage();
  await waitFor(() => expect(store.basicData).toMatchObject({ balance: '', score: 0 }));
});
