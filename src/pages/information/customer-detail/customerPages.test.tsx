/*
 * Renders customer and provider pages and checks what the user sees and what reaches the service.
 * `renderPage` returns that service, so a test can alter or fail its answers between two user
 * steps and read the recorded calls afterwards. Loading and saving are asynchronous, so a step
 * waits for a text, a cell or a call before the next one relies on it.
 */
import { container } from '@client/base/container/storeContainer';
import { customerOps } from '@client/contract/customers';
import { permissionMap } from '@client/contract/permissions';
import { providerOps } from '@client/contract/providers';
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import { CustomerStatisticsStore } from './CustomerStatisticsStore';

const { customer, provider } = permissionMap.basicMessage;

test.each([
  ['CustomerDetail', '2002', customer.detail, 'More'],
  ['ProviderDetail', '9001', provider.detail, 'Statement'],
] as const)('%s leaves out the form with its tab without the detail right', async (route, id, right, tab) => {
  await renderPage(route, { id }, { withoutRights: [right.id] });
  await screen.findByText(tab);
  await screen.findByText('View statement');
  // The two searches above wait until the page has loaded. Without them these absence checks would
  // also pass on a page that is still empty.
  expect(screen.queryByText('Details')).toBeNull();
  expect(screen.queryByText('Save')).toBeNull();
});

test.each([
  ['CustomerDetail', '2002', 'customer_form', customerOps.save],
  ['ProviderDetail', '9001', 'provider_form', providerOps.save],
] as const)('%s stays open after a save, and saves again', async (route, id, form, operation) => {
  const service = await renderPage(route, { id });
  for (const [field, text] of [
    ['nameshort', 'North Mill'],
    ['rem', 'Closed on Mondays'],
  ]) {
    // `/./` matches a placeholder of any wording, so the test ID alone decides which field is
    // typed into.
    const cell = within(await screen.findByTestId(`${form}_${field}`));
    fireEvent.changeText(cell.getByPlaceholderText(/./), text);
    await pressText('Save');
    await screen.findByText('Saved');
  }
  expect(currentRoute().name).toBe(route);
  // `toMatchObject` compares the length of arrays, so this also proves that there were exactly two
  // saves. The second must still carry the name typed in the first round.
  expect(service.callsOf(operation).map(({ params }) => params['jsonparam'])).toMatchObject([
    { nameshort: 'North Mill' },
    { nameshort: 'North Mill', rem: 'Closed on Mondays' },
  ]);
});

test('a contact that was saved before is changed by the next save, not added again', async () => {
  const service = await renderPage('CustomerDetail', { id: '2002' });
  await pressText('Add contact');
  const enterPhone = (text: string) => fireEvent.changeText(screen.getByPlaceholderText('Phone'), text);
  enterPhone('7700900');
  await pressText('Save');
  await screen.findByText('Saved');
  enterPhone('7700901');
  await pressText('Save');
  // Counting the calls tells the second save from the first, which another search for the same
  // "Saved" could not do.
  await waitFor(() => expect(service.callsOf(customerOps.save)).toHaveLength(2));
  // `expect.anything()` refuses null and undefined, so the contact must carry an id by now. A list
  // of one entry rules out a second copy.
  expect(service.callsOf(customerOps.save)[1]!.params['jsonparam']).toMatchObject({
    dwxxLinkmanList: [{ id: expect.anything(), phone: '7700901' }],
  });
});

test('the page closes after a save if the customer can not be loaded again', async () => {
  // Starts at the list so that a page lies below the detail page and closing has somewhere to
  // lead.
  const service = await renderPage('CustomerList', undefined);
  act(() => masterNavigator.navigate('CustomerDetail', { id: '2002' }));
  const cell = within(await screen.findByTestId('customer_form_rem'));
  fireEvent.changeText(cell.getByPlaceholderText(/./), 'Closed on Mondays');
  // The save itself loads the customer once.
  service.change(customerOps.load, {});
  // Queued behind the unchanged answer, so the failure meets the load that follows the save.
  service.fail(customerOps.load, { code: -1, msg: 'Busy' });
  await pressText('Save');
  await screen.findByText('Saved');
  await waitFor(() => expect(currentRoute().name).toBe('CustomerList'));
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
  // The code `dwxx_has_child` must arrive as words, followed by the name. `.*` does not cross a
  // line break, so both parts stand on one line.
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
  // Loads a store by hand, so the check rests on its data and not on how the page displays an
  // empty balance.
  const store = container.resolve(CustomerStatisticsStore);
  store.id = '2002';
  await store.loadDetailMessage();
  await waitFor(() => expect(store.basicData).toMatchObject({ balance: '', score: 0 }));
});
