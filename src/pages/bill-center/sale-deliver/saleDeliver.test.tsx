/*
 * Runs the delivery pages against the local test service. The first test compares what the page
 * shows with the service's own book and counts the requests after each change. The other two cover
 * refusals: a batch print with nothing selected and a print without the right to it.
 */
import { container } from '@client/base/container/storeContainer';
import { permissionMap, wmsDeliveryRights } from '@client/contract/permissions';
import { saleDeliveryOps } from '@client/contract/saleDeliveries';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { saleDeliveryKind as deliveryEvents } from '@/billing/kinds/saleDelivery';
import { UserStore } from '@/core/session/UserStore';
import { billNames } from '../../../../local-server/book/billRows';
import { bookOf } from '../../../../local-server/book/bookOf';
import { saleDeliveryKind } from '../../../../local-server/book/kinds/saleDelivery';
import type { TestService } from '../../../../local-server/testing';
import { BillCenterItemType } from '../BillCenterItemType';

/** The owner of a company with separate deliveries. */
const login = '13800000018';

/**
 * The last valid delivery in the book of account set 7008, the set that the first test also
 * changes. It needs at least one such delivery.
 */
const newestOf = (service: TestService) =>
  bookOf(service.state.accountSet('7008')).validBills(saleDeliveryKind).at(-1)!;

test('a delivery names its customer and its sales bill, follows a change once, and goes when it is disabled', async () => {
  // Both ends of the period are left blank, so the test doesn't depend on the date of the
  // delivery.
  const params = {
    type: BillCenterItemType.saleDeliver,
    filterParams: { prodate: { start: '', end: '' } },
  };
  const service = await renderPage('BillCenter', params, { login });
  const delivery = newestOf(service);
  const set = service.state.accountSet('7008');
  const book = bookOf(set);
  // The two spaces are the separator that the card puts between number and customer.
  const title = `#${delivery.billno}  ${billNames(set, delivery).partner}`;
  await screen.findByText(title);
  // Allows several matches, because the number of a sales bill can stand on more than one card.
  expect(screen.getAllByText(book.get(delivery.lines[0]!.source!.billId).billno)).not.toHaveLength(0);

  // The list requests its second page by itself, after the first load as after each reload.
  const firstPages = () =>
    service.callsOf(saleDeliveryOps.list).filter(({ params }) => params.curpageno === '1');
  deliveryEvents.event.emit({ pk: delivery.id });
  // Two first pages mean one load on opening and exactly one reload for the event.
  await waitFor(() => expect(firstPages()).toHaveLength(2));
  // Must come before the event, or the reload could still find the delivery valid.
  book.disable(delivery.id);
  deliveryEvents.event.emit({ pk: delivery.id });
  await waitFor(() => expect(screen.queryByText(title)).toBeNull());
  // Checked after the card is gone, so the second reload is done: one load and two reloads make
  // three.
  expect(firstPages()).toHaveLength(3);
});

test('a batch print without a checked delivery says so', async () => {
  await renderPage('SaleDeliverHistory', undefined, { login });
  fireEvent.press(await screen.findByLabelText('Batch actions'));
  fireEvent.press(await screen.findByText('Print'));
  // The hint appears in place of the confirmation, and the route below stays the same.
  await screen.findByText(/Please select/);
  expect(currentRoute().name).toBe('SaleDeliverHistory');
});

test('the panel of a pad refuses to print a delivery without the right to it', async () => {
  const params = {
    type: BillCenterItemType.saleDeliver,
    filterParams: { prodate: { start: '', end: '' } },
  };
  // Takes away both print rights, the one for sending goods and the one for warehouse deliveries,
  // so that neither can permit the action.
  const service = await renderPage('BillCenter', params, {
    login,
    pad: true,
    withoutRights: [permissionMap.sendGoods.bill.print.id, wmsDeliveryRights.print.id],
    // The setting has to be in place before the page is rendered, hence this hook.
    beforeOpen: () => container.resolve(UserStore).setValueByCode('landscape_list_split', 0),
  });
  // Anchored at the start but open at the end, since the customer's name follows the number in the
  // title.
  fireEvent.press(await screen.findByText(new RegExp(`^#${newestOf(service).billno}`)));
  fireEvent.press(await screen.findByTestId('bill_detail_print_btn', { includeHiddenElements: true }));
  await screen.findByText(/permission/, { includeHiddenElements: true });
});
