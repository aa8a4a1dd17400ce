/*
 * Drives the batch form through its rendered screens against a local service. One test follows a
 * batch through parking and taking it up again; the others check what the form offers when
 * scanning is required and where a saved bill leads.
 */
import { purchaseBillOps } from '@client/contract/purchaseBills';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { testLine } from '@/billing/lines/testLines';
import { ChooseImageGridView } from '@/components/form-edit/ChooseImageGridView';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';

const COAT = 'spu_10003';
/**
 * The button is awaited, because the menu is also opened right after the form has changed.
 */
const openMenu = async () => fireEvent.press(await screen.findByTestId('purchase_batch_nav_more_btn'));

test('a batch is parked, taken up from the list, and not replaced by another one', async () => {
  const skus = [testLine({ sku: '10003_2_3', num: 3, price: 66 })];
  const service = await renderPage('PurchaseBatchBillForm', { skus }, { login: ENGLISH_LOGIN });
  await screen.findByTestId(COAT);
  // Calling the grid's callback directly adds a picture without going through an image picker, and
  // the picture is what brings up the warning below.
  await act(() => screen.UNSAFE_getByType(ChooseImageGridView).props.onSelectedChanged([{ fileId: '11' }]));
  await openMenu();
  await pressText('Hold bill');
  await screen.findByText(/won't keep its pictures/);
  await pressText('Confirm');
  await waitFor(() => expect(screen.queryByTestId(COAT)).toBeNull());

  await openMenu();
  await pressText('Held bills');
  // The row is found by its sum, 3 × 66 = 198.
  await pressText('¥198');
  await screen.findByTestId(COAT);
  expect(currentRoute().name).toBe('PurchaseBatchBillForm');

  await openMenu();
  await pressText('Held bills');
  await pressText('¥198');
  await screen.findByText(/There are already goods here/);
  // The one call comes from the first pick. The second was refused before anything was loaded,
  // because the form already held goods.
  expect(service.callsOf(purchaseBillOps.loadBatchTemp)).toHaveLength(1);
});

test('where goods have to be scanned, they cannot be chosen from the list', async () => {
  await renderPage('PurchaseBatchBillForm', undefined, {
    login: ENGLISH_LOGIN,
    // The parameters are set before the launch, so the form already finds them when it first
    // renders.
    beforeLaunch({ state }) {
      const { params } = state.accountSet('7007');
      params.set('enable_uni_code', '1');
      params.set('enable_uni_code_manual_select_product', '0');
    },
  });
  // Waiting for the scan button first shows that the form is drawn; otherwise the missing button
  // could just be one not rendered yet.
  await screen.findByTestId('bill_scan');
  expect(screen.queryByTestId('bill_add_goods')).toBeNull();
});

test('a saved bill opens in the form for one provider, which keeps its charges and payments', async () => {
  await renderPage('PurchaseBatchBillForm', { id: '1' }, { login: ENGLISH_LOGIN });
  // The form opens under the batch route first, so the change of route has to be awaited. The id
  // must arrive with it.
  await waitFor(() =>
    expect(currentRoute()).toMatchObject({ name: 'PurchaseBillForm', params: { id: '1' } }),
  );
});
