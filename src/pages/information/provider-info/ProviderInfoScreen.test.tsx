/*
 * Renders the provider page against the local test service and checks that a purchase made
 * elsewhere reaches the open page once the purchase event is emitted.
 */
import { providerOps } from '@client/contract/providers';
import { purchaseBillOps } from '@client/contract/purchaseBills';
import { act, screen } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { renderPage } from '@/app/testing/renderPage';
import { purchaseKind } from '@/billing/kinds/purchase';
import { scarves } from '../../../../local-server/areas/sales/testSales';
import { testRequester } from '../../../../local-server/testRequester';

test("the page shows the provider's balance and figures after a purchase", async () => {
  const service = await renderPage('ProviderInfo', { id: '9001' });
  await screen.findByText('Opening balance due');
  await pressText('Figures');
  await screen.findByText('Goods bought');
  const request = testRequester(service);
  const jsonparam = { action: 'add' as const, dwid: '9001', details: [scarves(1, 12345)] };
  // The bill is saved by a direct request, so the page hears nothing of it yet.
  const { pk } = await request(purchaseBillOps.save, { jsonparam });
  const { balance } = await request(providerOps.load, { pk: '9001', action: 'edit' });
  // The pattern leaves out the sign and adds separators: -12345 is looked for as 12,345.
  const shown = new RegExp(Math.abs(Number(balance)).toLocaleString('en'));
  // Not finding the new balance here shows that it is the event below that brings it in.
  expect(screen.queryByText(shown)).toBeNull();
  act(() => purchaseKind.event.emit({ pk }));
  await screen.findByText(shown);
  await screen.findByText(/12,345/);
});
