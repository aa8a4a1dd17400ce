/*
 * Drives the owed-goods page as a user would, against a local test service, and checks what
 * appears on the screen. The tests open the page through renderPage, whose beforeOpen hook
 * prepares the service before the first load.
 */
import { container } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { owedGoodsOps } from '@client/contract/owedGoods';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { renderPage } from '@/app/testing/renderPage';
import { testLine } from '@/billing/lines/testLines';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { SEPARATE_DELIVERY_LOGIN } from '../../../../local-server/seed/accounts';

test('a failed load offers a retry, and does not say that nothing is owed', async () => {
  await renderPage(
    'OweEditor',
    {},
    {
      login: SEPARATE_DELIVERY_LOGIN,
      // Set before the page opens, so that the very first load is the one that fails.
      beforeOpen: (service) => service.fail(owedGoodsOps.bills, { code: -1, msg: 'Busy' }),
    },
  );
  await screen.findByText('Busy');
  await pressText('Confirm');
  await pressText('Try again');
  await screen.findAllByText(/^#/);
});

test('a press on a line marks it in batch mode only, and the mark stays when the page loads again', async () => {
  const dwId = '2002';
  const service = await renderPage(
    'OweEditor',
    { dwId },
    {
      login: SEPARATE_DELIVERY_LOGIN,
      async beforeOpen() {
        const details = [testLine({ sku: '10001_1_1', num: 2 })];
        await container.resolve(SaleFlowApi).saveSalesBillForm({
          jsonparam: { action: 'add', dwid: dwId, details },
        });
      },
    },
  );
  const line = 'One colour / One size';
  fireEvent.press(await screen.findByText(line));
  // getByRole throws if no such checkbox exists, so these bare calls are checks too. The press
  // before batch mode must leave the line unmarked.
  screen.getByRole('checkbox', { name: line, checked: false });
  await pressText('Batch actions');
  fireEvent.press(screen.getByText(line));
  screen.getByRole('checkbox', { name: line, checked: true });
  const loads = () => service.callsOf(owedGoodsOps.bills).length;
  // Counted before the event, so that the loads of opening the page are not taken for the reload.
  const before = loads();
  act(() => EventBus.emit('ChangeWithoutAnswer'));
  await waitFor(() => expect(loads()).toBeGreaterThan(before));
  screen.getByRole('checkbox', { name: line, checked: true });
});
