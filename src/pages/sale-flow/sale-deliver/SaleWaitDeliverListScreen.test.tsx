import { waitDeliverOps } from '@client/contract/owedGoods';
import { waitFor } from '@testing-library/react-native';
import { renderPage } from '@/app/testing/renderPage';
import { SEPARATE_DELIVERY_LOGIN } from '../../../../local-server/seed/accounts';

test('the list is limited to the customer that the page is opened for', async () => {
  const dwxx = { dwId: '2002', dwName: 'Regular' };
  const service = await renderPage('SaleWaitDeliverList', { dwxx }, { login: SEPARATE_DELIVERY_LOGIN });
  await waitFor(() => expect(service.callsOf(waitDeliverOps.saleList)).toHaveLength(1));
  expect(service.callsOf(waitDeliverOps.saleList)[0]!.params['jsonParam']).toMatchObject({ dwId: '2002' });
});
