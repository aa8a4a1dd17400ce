import { locationCountOps } from '@client/contract/locations';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { locationCountKind } from '../../../../../local-server/book/kinds/locationCount';
import { putAwayKind } from '../../../../../local-server/book/kinds/putAway';
import { pricedLine } from '../../../../../local-server/book/lines';
import { ENGLISH_LOGIN } from '../../../../../local-server/seed/accounts';
import { COAT, TestShop } from '../../../../../local-server/TestShop';

async function open(route: 'VAVUzo_OnShellList' | 'VAVUzo_StockInventoryList') {
  let shop!: TestShop;
  const service = await renderPage(route, undefined, {
    login: ENGLISH_LOGIN,
    beforeLaunch(service) {
      shop = new TestShop(service);
      shop.set.params.set('wms_mode', '1');
      const sku = { styleId: COAT, colorId: '1', sizeId: '1' };
      const line = { ...pricedLine(sku, { num: '2', price: '6', cost: '6' }), extra: { onLocatId: '1' } };
      shop.book.post(putAwayKind, { shopId: '1', lines: [line] }, { operatorId: '101' });
    },
  });
  return { shop, service };
}

/** Counts a piece at the default location, and returns the saved count. */
async function countPiece({ book }: TestShop) {
  fireEvent.press(await screen.findByLabelText('New bill'));
  await pressText('Select location');
  await pressText('Default location');
  fireEvent.press((await screen.findAllByLabelText(/\+1$/))[0]!);
  await screen.findByText('Selected 1');
  await pressText('Confirm');
  await pressText('Listed goods only');
  const newest = () => book.bills(locationCountKind).at(-1)!;
  await waitFor(() => expect(newest().shopId).toBe('1'));
  return newest();
}

test('a new count is listed as soon as it is saved, and can be cancelled there', async () => {
  const { shop } = await open('VAVUzo_StockInventoryList');
  const { billno, id } = await countPiece(shop);
  fireEvent.press(await screen.findByLabelText('Back'));
  await screen.findByText(billno);
  await pressText('Cancel count');
  await pressText('Confirm');
  await screen.findByText('Cancelled');
  expect(shop.book.get(id).state).toBe('1');
});

test('a count whose response was lost is listed when the user goes back', async () => {
  const { shop, service } = await open('VAVUzo_StockInventoryList');
  service.loseAnswer(locationCountOps.create, 20);
  const { billno } = await countPiece(shop);
  await screen.findByText(/can't be reached/, undefined, { timeout: 30_000 });
  await pressText('Confirm');
  fireEvent.press(await screen.findByLabelText('Back'));
  await screen.findByText(billno);
});

test('a filter names all of its locations, and their picker opens with them', async () => {
  await open('VAVUzo_OnShellList');
  fireEvent.press(await screen.findByLabelText('Filter'));
  await pressText('Select location');
  fireEvent.press(await screen.findByRole('checkbox', { name: 'A-01', checked: false }));
  await pressText('Confirm');
  await pressText('A-01');
  await screen.findByRole('checkbox', { name: 'A-01', checked: true });
  fireEvent.press(screen.getByRole('checkbox', { name: 'A-02', checked: false }));
  await pressText('Confirm');
  await screen.findByText('A-01,A-02');
});

test('a saved put-away opens with its location and quantities, and takes no input', async () => {
  const { shop } = await open('VAVUzo_OnShellList');
  const bill = shop.book.validBills(putAwayKind).at(-1)!;
  await pressText(bill.billno);
  await waitFor(() => expect(currentRoute()).toMatchObject({ params: { id: bill.id, viewType: 'view' } }));
  await screen.findByText('A-01');
  expect(screen.queryByLabelText(/\+1$/)).toBeNull();
});
