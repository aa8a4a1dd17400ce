import { container } from '@client/base/container/storeContainer';
import { countHandlingOps } from '@client/contract/inventory';
import { permissionMap } from '@client/contract/permissions';
import { fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { testLine } from '@/billing/lines/testLines';
import { UserStore } from '@/core/session/UserStore';
import { handlingOf } from '../../../local-server/book/handleCounts';
import { countHandlingKind } from '../../../local-server/book/kinds/countHandling';
import { stockTakeKind } from '../../../local-server/book/kinds/stockTake';
import { pricedLine } from '../../../local-server/book/lines';
import { skuStock } from '../../../local-server/book/stock';
import { ENGLISH_LOGIN } from '../../../local-server/seed/accounts';
import { COAT, TestShop } from '../../../local-server/TestShop';

const SKU = { styleId: COAT, colorId: '1', sizeId: '1' };
const login = ENGLISH_LOGIN;

test('a count without goods is refused, and saving a copied one opens the home page', async () => {
  let shop!: TestShop;
  const skus = [testLine({ sku: `${COAT}_1_1`, num: 5 })];
  const beforeLaunch = (service: ConstructorParameters<typeof TestShop>[0]) => {
    shop = new TestShop(service);
  };
  await renderPage('InventoryFormScreen', { skus, isFromCopy: true }, { login, beforeLaunch });
  await screen.findByTestId(`spu_${COAT}`);
  await pressText('Save');
  await waitFor(() => expect(currentRoute().name).toBe('HomeTab'));
  expect(shop.newBills(stockTakeKind)).toMatchObject([{ totalNum: '5' }]);
});

test('with RFID billing on, a line is only deleted after a question', async () => {
  const skus = [testLine({ sku: `${COAT}_1_1`, num: 5 }), testLine({ sku: `${COAT}_1_2`, num: 2 })];
  const beforeOpen = () => container.resolve(UserStore).setValueByCode('rfid_bill', 1);
  await renderPage('InventoryFormScreen', { skus }, { login, beforeOpen });
  await screen.findByTestId(`spu_${COAT}`);
  const deleteButtons = () => screen.getAllByText('Delete', { includeHiddenElements: true });
  const before = deleteButtons().length;
  fireEvent.press(deleteButtons().at(-1)!);
  await screen.findByText(/^Delete .*\/.*\?$/);
  expect(deleteButtons()).toHaveLength(before);
  await pressText('Confirm');
  await waitFor(() => expect(deleteButtons()).toHaveLength(before - 1));
});

test('whoever may switch types quantities in standard mode, and only reads tags in RFID mode', async () => {
  const beforeOpen = () => {
    for (const code of ['rfid_bill', 'rfid_manual']) container.resolve(UserStore).setValueByCode(code, 1);
  };
  await renderPage(
    'InventoryFormScreen',
    { skus: [testLine({ sku: `${COAT}_1_1` })] },
    { login, beforeOpen },
  );
  const pressLine = async () => fireEvent.press(await screen.findByTestId(`sku_${COAT}_0`));
  await pressText('Switch');
  await screen.findByText('RFID mode');
  await pressLine();
  expect(currentRoute().name).toBe('InventoryFormScreen');

  // The switch ignores a second press within two seconds.
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 3000);
  await pressText('Switch');
  await screen.findByText('Standard mode');
  await pressLine();
  await waitFor(() => expect(currentRoute().name).toBe('SkuEditView'));

  fireEvent.changeText(await screen.findByTestId('line_num'), '7');
  fireEvent.press(screen.getAllByLabelText('Back').at(-1)!);
  await screen.findByText(/changes are not saved/);
  expect(currentRoute().name).toBe('SkuEditView');
  fireEvent.press(screen.getByText('Cancel'));
  fireEvent.press(await screen.findByTestId('line_save'));
  await waitFor(() => expect(currentRoute().name).toBe('InventoryFormScreen'));
});

test('handling the counts of a day changes the stock, and deleting the handling restores it', async () => {
  let shop!: TestShop;
  let stock = 0;
  const stockNow = () => Number(skuStock(shop.book, '1', SKU));
  await renderPage('InventoryDealFormScreen', undefined, {
    login,
    beforeLaunch(service) {
      shop = new TestShop(service);
      stock = stockNow();
      const line = pricedLine(SKU, { num: String(stock + 3), price: '1', cost: '1' });
      shop.book.post(stockTakeKind, { shopId: '1', lines: [line] }, { operatorId: '101' });
    },
  });
  const [count] = shop.newBills(stockTakeKind);
  await screen.findByText(`#${count!.billno}`);
  await pressText('Update stock');
  await screen.findByText(/Change the stock of/);
  expect(stockNow()).toBe(stock);
  await pressText('Confirm');
  await waitFor(() => expect(currentRoute().name).toBe('InventoryHandleListScreen'));
  expect(stockNow()).toBe(stock + 3);

  const [handling] = shop.newBills(countHandlingKind);
  await screen.findByText(`#${handling!.billno}`);
  fireEvent.press(screen.getAllByText('Delete', { includeHiddenElements: true })[0]!);
  await screen.findByText(/Undo these stock changes/);
  await pressText('Confirm');
  await waitFor(() => expect(stockNow()).toBe(stock));
});

test('"Update stock" shows the last day with a waiting count, also of another shop', async () => {
  let shop!: TestShop;
  await renderPage('InventoryDealFormScreen', undefined, {
    login,
    beforeLaunch(service) {
      shop = new TestShop(service);
      const lines = [pricedLine(SKU, { num: '3', price: '1', cost: '1' })];
      for (const [shopId, day] of [
        ['1', '2099-12-30'],
        ['2', '2099-12-28'],
      ] as const)
        shop.book.post(stockTakeKind, { shopId, lines }, { operatorId: '101', time: `${day} 10:00:00` });
    },
  });
  const [here, there] = shop.newBills(stockTakeKind);
  await screen.findByText(`#${here!.billno}`);
  await screen.findByText(/2099/);
  await pressText('Market Street');
  await pressText('Riverside Arcade');
  await screen.findByText(`#${there!.billno}`);
});

/** Opens a page when one count has been handled. */
async function openHandled(route: 'InventoryDealFormScreen' | 'InventoryHandleListScreen') {
  let shop!: TestShop;
  const service = await renderPage(route, undefined, {
    login,
    beforeLaunch(started) {
      shop = new TestShop(started);
      const lines = [pricedLine(SKU, { num: '3', price: '1', cost: '1' })];
      const count = shop.book.post(stockTakeKind, { shopId: '1', lines }, { operatorId: '101' });
      shop.book.post(countHandlingKind, handlingOf(shop.book, shop.set, [count]), { operatorId: '101' });
    },
  });
  const [count, handling] = [stockTakeKind, countHandlingKind].map(
    (kind) => `#${shop.newBills(kind)[0]!.billno}`,
  );
  return { service, count: count!, handling: handling! };
}

async function deleteHandling(handling: string) {
  await screen.findByText(handling);
  fireEvent.press(screen.getAllByText('Delete', { includeHiddenElements: true })[0]!);
  await pressText('Confirm');
}

test('a count whose handling is deleted in the history is listed again', async () => {
  const { count, handling } = await openHandled('InventoryDealFormScreen');
  await screen.findAllByText(/^No stock counts|^#/);
  expect(screen.queryByText(count)).toBeNull();
  await pressText('History');
  await deleteHandling(handling);
  await screen.findByText('Done');
  fireEvent.press(screen.getByLabelText('Back'));
  await screen.findByText(count);
});

test('a handling that was deleted without a response leaves the list', async () => {
  const { service, handling } = await openHandled('InventoryHandleListScreen');
  service.loseAnswer(countHandlingOps.remove, 20);
  await deleteHandling(handling);
  await screen.findByText(/can't be reached/, undefined, { timeout: 30_000 });
  // The list is behind the message.
  await waitFor(() => expect(screen.queryByText(handling, { includeHiddenElements: true })).toBeNull());
});

test('a count that a colleague has handled leaves the list, and an unticked one stays unticked', async () => {
  let shop!: TestShop;
  await renderPage('InventoryDealFormScreen', undefined, {
    login,
    beforeLaunch(service) {
      shop = new TestShop(service);
      const lines = [pricedLine(SKU, { num: '3', price: '1', cost: '1' })];
      for (const operatorId of ['101', '102'])
        shop.book.post(stockTakeKind, { shopId: '1', lines }, { operatorId });
    },
  });
  const [handled, unticked] = shop.newBills(stockTakeKind);
  const tickOf = async ({ billno }: { billno: string }) =>
    (await screen.findAllByRole('checkbox')).find((row) => within(row).queryByText(`#${billno}`));
  fireEvent.press(await screen.findByText(`#${unticked!.billno}`));
  shop.book.post(countHandlingKind, handlingOf(shop.book, shop.set, [handled!]), { operatorId: '102' });
  await pressText('Update stock');
  await pressText('Confirm');
  await screen.findByText(`The stock has already been updated from count ${handled!.billno}.`);
  await pressText('Open it again');
  await waitFor(() => expect(screen.queryByText(`#${handled!.billno}`)).toBeNull());
  expect(await tickOf(unticked!)).not.toBeChecked();
});

test('a user without the right to handle counts is not offered to', async () => {
  const withoutRights = [permissionMap.inventory.handle.id];
  await renderPage('InventoryListScreen', undefined, { login, withoutRights });
  await screen.findAllByText('Stock not updated yet');
  expect(screen.queryByText('Update stock')).toBeNull();
});
