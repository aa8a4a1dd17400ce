import { container } from '@client/base/container/storeContainer';
import { mergedReceiptOps } from '@client/contract/mergedReceipts';
import { PartnerKind } from '@client/contract/values';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { testLine } from '@/billing/lines/testLines';
import { PurchaseOrderApi } from '@/core/api/PurchaseOrderApi';
import { shops } from '../../../../local-server/seed/organisation';
import { newPartner, partners } from '../../../../local-server/seed/partners';

/** Receives orders together, in the shop application. */
const MERGED = { login: '13800000019', epid: '7002' };

test('a SKU of two orders is received with the quantities that were set for each of them', async () => {
  const mill = { dwid: '', dwName: 'Mill' };
  const service = await renderPage('PurchaseBillByOrderList', mill, {
    login: MERGED.login,
    beforeLaunch({ state }) {
      const set = state.accountSet(MERGED.epid);
      const fields = newPartner(set, PartnerKind.provider);
      mill.dwid = set.table(partners).add({ ...fields, name: mill.dwName }).id;
    },
    async beforeOpen() {
      const { savePurchaseOrderForm } = container.resolve(PurchaseOrderApi);
      for (const num of [2, 3]) {
        const details = [testLine({ sku: '10001_2_3', num, price: 20 })];
        await savePurchaseOrderForm({ jsonparam: { action: 'add', dwid: mill.dwid, details } });
      }
    },
  });
  await screen.findByText('To receive: 5');
  await pressText('Stock in (0)');
  await screen.findByText('Select the goods to receive first');

  await pressText(/ \/ /);
  const [first] = await screen.findAllByTestId(/^order_\d+_plus$/);
  fireEvent.press(first!);
  await pressText('Confirm');
  fireEvent.press(await screen.findByTestId('check-all'));
  await pressText('Stock in (6)');
  await screen.findByText(/only 2 still to receive|最多可入库2件/);

  await pressText('Confirm');
  fireEvent.press(await screen.findByLabelText('Back'));
  await screen.findByText(/not saved/);
  await pressText('Cancel');
  fireEvent.press(await screen.findByTestId(/^line_.+_minus$/));
  await pressText('Stock in (5)');
  await screen.findByText(/Styles: 1 .* 5/);
  const sent = service.callsOf(mergedReceiptOps.save).map(({ params }) => {
    const { details } = params['jsonParam'] as { details: { num: number }[] };
    return details.map(({ num }) => num);
  });
  expect(sent).toEqual([
    [3, 3],
    [2, 3],
  ]);
  await pressText('Purchase bills');
  await waitFor(() => expect(currentRoute().name).toBe('BillCenter'));
});

test('a clerk who may not see suppliers can limit the list to one, but not choose by name', async () => {
  const service = await renderPage('PurchaseBillByOrderList', undefined, {
    login: '13800000017',
    beforeLaunch: ({ state }) => state.accountSet('7007').params.set('pur_order_pured_mode', '4'),
  });
  fireEvent.press((await screen.findAllByText(/^To receive \d+ styles/))[0]!);
  await waitFor(() =>
    expect(service.callsOf(mergedReceiptOps.list).at(-1)?.params['dwids']).toMatch(/^\d+$/),
  );
  expect(screen.queryByText('Redgate Garments')).toBeNull();
  fireEvent.press(screen.getByLabelText(/^Filter/));
  await pressText('******');
  // The drawer, which is open again, hides the message from assistive tools.
  await screen.findByText("You don't have permission", { includeHiddenElements: true });
  await screen.findByText('******');
});

test('a typed style is searched for without Enter', async () => {
  const service = await renderPage('PurchaseBillByOrderList', undefined, { login: MERGED.login });
  fireEvent.changeText(await screen.findByPlaceholderText('Search style no. or name'), 'K2612');
  await waitFor(() =>
    expect(service.callsOf(mergedReceiptOps.list).at(-1)?.params['styleName']).toBe('K2612'),
  );
});

test('a list that could not be loaded offers to try again', async () => {
  await renderPage('PurchaseBillByOrderList', undefined, {
    login: MERGED.login,
    beforeLaunch: (service) => service.fail(mergedReceiptOps.list, { code: -1, msg: 'The server is busy' }),
  });
  await pressText('Confirm');
  await pressText('Try again');
  await screen.findByText(/^To receive: [1-9]/);
});

test('the form asks before another shop is chosen, because that drops what was checked', async () => {
  const service = await renderPage('PurchaseBillByOrderList', undefined, { login: MERGED.login });
  const { id, name } = service.state.accountSet(MERGED.epid).table(shops).all()[0]!;
  const listedShop = () => service.callsOf(mergedReceiptOps.list).at(-1)?.params['invids'] ?? '';
  const chooseShop = async (answer: string) => {
    fireEvent.press(await screen.findByLabelText(/^Filter/));
    await pressText('Select shop');
    await waitFor(() => expect(currentRoute().name).toBe('ShopSelect'));
    await pressText(name);
    await pressText('Confirm');
    fireEvent.press(await screen.findByTestId('filter-confirm'));
    await screen.findByText(/is dropped/);
    await pressText(answer);
  };
  await screen.findByText(/^To receive: [1-9]/);
  fireEvent.press(screen.getByTestId('check-all'));
  fireEvent.press(screen.getByLabelText(/^Filter/));
  fireEvent.press(await screen.findByTestId('filter-confirm'));
  await waitFor(() => expect(service.callsOf(mergedReceiptOps.list)).toHaveLength(2));
  await chooseShop('Cancel');
  await screen.findByText(/^Stock in \([1-9]/);
  expect(listedShop()).toBe('');
  await chooseShop('Confirm');
  await screen.findByText('Stock in (0)');
  await waitFor(() => expect(listedShop()).toBe(id));
});
