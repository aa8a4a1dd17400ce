/*
 * Opens the warehouse module on the local server and checks what its delivery tab offers. The
 * tests change the server's state or answers in `beforeOpen`, so the page meets them from its
 * first request. They cover sending goods with the jump to logistics, a user with fewer rights,
 * and a retry after failed settings.
 */
import { paramOps } from '@client/contract/params';
import { permissionMap } from '@client/contract/permissions';
import { pickingDeliveryOps } from '@client/contract/pickingBills';
import { userDataOps } from '@client/contract/userData';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { bookOf } from '../../../../local-server/book/bookOf';
import { pickingBillKind } from '../../../../local-server/book/kinds/pickingBill';

/**
 * Waits for the tab, which appears only after the settings have loaded.
 */
const openToDeliver = async () => fireEvent.press(await screen.findByRole('tab', { name: 'To deliver' }));

test('goods are sent from the list, and the logistics follow where the shop wants it', async () => {
  const service = await renderPage('WMSModule', undefined, {
    login: '13800000015',
    // Switches on the jump to logistics and gives the source orders an address of their own, so
    // that it can be told from the customer's.
    beforeOpen: ({ state }) => {
      const set = state.accountSet('7007');
      set.params.set('wms_after_deliver_jump_express', '1');
      const book = bookOf(set);
      // Several picking bills can share a source; the set has each order edited once.
      for (const sourceId of new Set(book.validBills(pickingBillKind).map((bill) => bill.sourceId))) {
        const order = book.find(sourceId);
        if (order)
          book.edit(order.id, { extra: { ...order.extra, addr: 'Pier 7, Leeds' } }, { operatorId: '101' });
      }
    },
  });
  await openToDeliver();
  // The list can hold several bills to deliver, and the first will do.
  const [deliver] = await screen.findAllByText('Deliver');
  fireEvent.press(deliver!);
  await screen.findByText(/Deliver the goods of bill/);
  await pressText('Confirm');
  await waitFor(() => expect(currentRoute().name).toBe('SetLogistics'));
  expect(service.callsOf(pickingDeliveryOps.confirm)).toHaveLength(1);
  // The name can go on in brackets, and only the part before " (" is looked for below: "Shop (2)"
  // gives "Shop".
  const { customerName, addr } = currentRoute().params as { customerName: string; addr: string };
  // The order's address, not the customer's.
  expect(addr).toBe('Pier 7, Leeds');
  // The receiver of the waybill.
  await screen.findByText(new RegExp(customerName.split(' (')[0]!));
});

test('a user without the right can look at picked goods but not send them', async () => {
  const { checkGoods } = permissionMap.warehouse.sending;
  await renderPage('WMSModule', undefined, {
    login: '13800000015',
    // Leaves the user a single right, the one for checking goods.
    beforeOpen: (running) => running.change(userDataOps.permissions, { powerids: checkGoods.id }),
  });
  await openToDeliver();
  // Waits for the list first. `queryByText` does not wait, so on a page still loading the two
  // checks below would pass without proving anything.
  await screen.findAllByText('Check goods');
  expect(screen.queryByText('Deliver')).toBeNull();
  expect(screen.queryByText('Combine deliveries')).toBeNull();
});

test('settings that fail to load are requested again', async () => {
  await renderPage('WMSModule', undefined, {
    login: '13800000015',
    beforeOpen: (running) => running.fail(paramOps.system, { code: -1, msg: 'Closed' }),
  });
  // The tab can only appear if the press leads to a new request that succeeds.
  fireEvent.press(await screen.findByText('Try again'));
  await screen.findByRole('tab', { name: 'To deliver' });
});
