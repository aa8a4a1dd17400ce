import { container } from '@client/base/container/storeContainer';
import { locationCountOps, locationOps } from '@client/contract/locations';
import { camera } from '@client/platform/camera/simulator';
import { keyValueStore } from '@client/platform/key-value/simulator';
import { soundPlayer } from '@client/platform/sound/simulator';
import { tellScan } from '@client/vek-component/scan/scanChannel';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Dimensions } from 'react-native';
import { changeAppState } from '@/app/testing/changeAppState';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, killAndRelaunch, renderPage } from '@/app/testing/renderPage';
import { master_dispatch, master_navigate } from '@/core/navigation/masterDetailNav';
import { UserStore } from '@/core/session/UserStore';
import { idsOf } from '../../../../local-server/book/Bill';
import { pickingBillKind } from '../../../../local-server/book/kinds/pickingBill';
import { purchaseKind } from '../../../../local-server/book/kinds/purchase';
import { pricedLine } from '../../../../local-server/book/lines';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { skus } from '../../../../local-server/seed/goods';
import { TestShop } from '../../../../local-server/TestShop';

beforeEach(() => {
  soundPlayer.played = [];
});

const BARCODE = '6900000000014';
const withScanner = () => container.resolve(UserStore).setValueByCode('pda_mode', 1);

async function showCamera(code: string) {
  fireEvent.press(await screen.findByLabelText('Scan location'));
  await waitFor(() => expect(camera.running.size).toBe(1));
  await act(async () => camera.show(code));
}

async function scan(...codes: string[]) {
  for (const code of codes) await showCamera(code);
  await screen.findByText('Selected 1');
}

test('the camera button of the location takes goods, too, but no other location for a count', async () => {
  await renderPage('VAVUzo_StockInventoryForm', undefined, { login: ENGLISH_LOGIN });
  await scan('CWN:A-01', 'CWN:A-02', BARCODE);
  screen.getByText('A-01');
});

test.each([
  ['VAVUzo_OnShellForm', ['CWN:A-01'], 'A-01'],
  ['VAVUzo_StockInventoryForm', ['CWN:A-01'], 'A-01'],
  ['VAVUzo_StockTransferForm', ['CWN:A-01', 'CWN:A-02'], 'A-01 → A-02'],
] as const)('%s refuses the label of another shelf audibly', async (route, labels, chosen) => {
  await renderPage(route, undefined, { login: ENGLISH_LOGIN, beforeOpen: withScanner });
  for (const label of labels) {
    await act(async () => tellScan(label));
    await screen.findByText(label.slice(4));
  }
  expect(soundPlayer.played).toEqual([]);
  await act(async () => tellScan('CWN:A-03'));
  await screen.findByText(`Chosen already: ${chosen}. Save these goods before you scan another location`);
  expect(soundPlayer.played).toEqual(['add_mat_failure.mp3']);
});

test('a scanned location goes to the field whose list is open, and the list closes', async () => {
  await renderPage('VAVUzo_StockTransferForm', undefined, { login: ENGLISH_LOGIN, beforeOpen: withScanner });
  await pressText('To location');
  await screen.findByTestId('location-search');
  await act(async () => tellScan(BARCODE));
  await screen.findByText(/^Not added/, { includeHiddenElements: true });
  await act(async () => tellScan('CWN:A-02'));
  await waitFor(() => expect(screen.queryByTestId('location-search')).toBeNull());
  screen.getByText('A-02');
  expect(screen.getAllByText('Select location')).toHaveLength(1);
});

test('"Confirm" waits for the last piece, and pieces that are scanned after it are refused', async () => {
  const service = await renderPage('VAVUzo_StockInventoryForm', undefined, {
    login: ENGLISH_LOGIN,
    beforeOpen: withScanner,
  });
  const scanPiece = () => act(async () => tellScan(BARCODE));
  const refused = (reason: RegExp) => screen.findByText(reason, { includeHiddenElements: true });
  await act(async () => tellScan('CWN:A-01'));
  await screen.findByText('A-01');
  await scanPiece();
  await screen.findByText('Selected 1');

  await pressText('Confirm');
  await scanPiece();
  await refused(/^Not added. Close the open window/);
  await pressText('Cancel');

  const releaseLookup = service.hold(locationOps.jobGoods);
  await scanPiece();
  await pressText('Confirm');
  expect(screen.queryByText('Listed goods only')).toBeNull();
  releaseLookup();
  const releaseSave = service.hold(locationCountOps.create);
  await pressText('Listed goods only');
  await waitFor(() => expect(service.callsOf(locationCountOps.create)).toHaveLength(1));
  expect(service.callsOf(locationCountOps.create)[0]?.params.jsonParam).toMatchObject({
    details: [{ num: 2 }],
  });
  soundPlayer.played = [];
  await scanPiece();
  await refused(/^Not added. The bill is still/);
  expect(soundPlayer.played).toEqual(['add_mat_failure.mp3']);
  releaseSave();
  await screen.findByText('Selected 0');
});

test('"Confirm" does not go on after a refused piece, or once the form was left', async () => {
  const service = await renderPage('VAVUzo_StockInventoryForm', undefined, {
    login: ENGLISH_LOGIN,
    beforeOpen: withScanner,
  });
  await act(async () => tellScan('CWN:A-01'));
  await screen.findByText('A-01');
  const confirmDuringLookup = async (code: string) => {
    const release = service.hold(locationOps.jobGoods);
    await act(async () => tellScan(code));
    await pressText('Confirm');
    return release;
  };
  const refusePiece = await confirmDuringLookup('6999999999999');
  refusePiece();
  await screen.findByText(/^No matching goods/);
  await waitFor(() => expect(screen.getByTestId('confirm-goods')).not.toBeBusy());
  expect(screen.queryByText('Listed goods only')).toBeNull();

  const countPiece = await confirmDuringLookup(BARCODE);
  await act(async () => master_dispatch({ type: 'GO_BACK' }));
  await waitFor(() => expect(currentRoute().name).not.toBe('VAVUzo_StockInventoryForm'));
  countPiece();
  await screen.findByText(/^Added/);
  expect(screen.queryByText('Listed goods only')).toBeNull();
  // The draft is written after a pause, and must not be offered to the next test.
  const stored = () => [...keyValueStore.values.values()].join();
  await waitFor(() => expect(stored()).toMatch(/"shoppingCarList":\[\{/));
  // The page closes with an animation, whose end must not close the next test's page.
  await waitFor(() =>
    expect(screen.queryByTestId('confirm-goods', { includeHiddenElements: true })).toBeNull(),
  );
});

test('a count without pieces that a picker may have is saved only after a question', async () => {
  const service = await renderPage('VAVUzo_StockInventoryForm', undefined, {
    login: ENGLISH_LOGIN,
    beforeLaunch(started) {
      const { book, set } = new TestShop(started);
      const sku = set
        .table(skus)
        .all()
        .find(({ barcode }) => barcode === BARCODE)!;
      const line = pricedLine(idsOf(sku), { num: '3', price: '6', cost: '6' });
      const lines = [{ ...line, extra: { wmsLocatId: '1' } }];
      for (const kind of [purchaseKind, pickingBillKind])
        book.post(kind, { shopId: '1', lines }, { operatorId: '101' });
    },
  });
  await showCamera('CWN:A-01');
  // Nobody has counted them yet.
  expect(await screen.findByTestId(/^goods_[\d_]+$/)).toHaveTextContent('');
  await scan(BARCODE);
  await pressText('Confirm');
  await pressText('Listed goods only');
  await screen.findByText(/A picker may have some of them/);
  expect(service.callsOf(locationCountOps.create)).toEqual([]);
  await pressText('Confirm');
  await waitFor(() => expect(service.callsOf(locationCountOps.create)).toHaveLength(1));
});

test('a count whose save had no response is not offered as an unfinished one', async () => {
  const service = await renderPage('VAVUzo_StockInventoryForm', undefined, { login: ENGLISH_LOGIN });
  await scan('CWN:A-01', BARCODE);
  service.loseAnswer(locationCountOps.create, 3);
  await pressText('Confirm');
  await pressText('Listed goods only');
  await screen.findByText(/network|connect/i);
  await pressText('Confirm');
  await act(async () => master_dispatch({ type: 'GO_BACK' }));
  await waitFor(() => expect(currentRoute().name).not.toBe('VAVUzo_StockInventoryForm'));
  await act(async () => master_navigate('VAVUzo_StockInventoryForm'));
  await screen.findByText(/^The last save had no response.*A-01/s);
});

test('another location to move goods from drops the entered quantities only after a question', async () => {
  await renderPage('VAVUzo_StockTransferForm', undefined, {
    login: ENGLISH_LOGIN,
    beforeLaunch(service) {
      const { book, set } = new TestShop(service);
      const line = pricedLine(idsOf(set.table(skus).all()[0]!), { num: '3', price: '6', cost: '6' });
      const lines = [{ ...line, extra: { wmsLocatId: '1' } }];
      book.post(purchaseKind, { shopId: '1', lines }, { operatorId: '101' });
    },
  });
  const scanFrom = async (label: string) => {
    fireEvent.press((await screen.findAllByLabelText('Scan location'))[0]!);
    await waitFor(() => expect(camera.running.size).toBe(1));
    await act(async () => camera.show(label));
  };
  await scanFrom('CWN:A-01');
  fireEvent.press(await screen.findByTestId(/^goods_.*_plus$/));
  await scanFrom('CWN:A-02');
  await screen.findByText(/^Change the location/);
  await pressText('Cancel');
  await screen.findByText('Selected 1');
  screen.getByText('A-01');
});

test('entered quantities are not dropped without a question, and do not come back afterwards', async () => {
  await renderPage('VAVUzo_OnShellForm', undefined, { login: ENGLISH_LOGIN });
  const [plus] = await screen.findAllByTestId(/^goods_.*_plus$/);
  fireEvent.press(plus!);
  await waitFor(() => expect([...keyValueStore.values.keys()].join()).toContain('ONSHELF-draft'));
  fireEvent.press(screen.getByText('Several locations'));
  await screen.findByText('What you have entered is dropped. Continue?');
  await pressText('Cancel');
  await screen.findByText('Selected 1');
  expect(screen.getByRole('tab', { name: 'One location' })).toBeSelected();
  const goBack = async () => fireEvent.press((await screen.findAllByLabelText('Back')).at(-1)!);
  await goBack();
  await screen.findByText(/not saved/);
  fireEvent.press(screen.getByText('Cancel'));
  expect(currentRoute().name).toBe('VAVUzo_OnShellForm');
  await goBack();
  await screen.findByText(/not saved/);
  fireEvent.press(screen.getByText('Confirm'));
  await waitFor(() => expect(currentRoute().name).not.toBe('VAVUzo_OnShellForm'));
  await act(async () => master_navigate('VAVUzo_OnShellForm'));
  await screen.findAllByTestId(/^goods_.*_plus$/);
  expect(screen.queryByText(/unsaved entries/)).toBeNull();
});

test('a put-away to several locations is still one after the system has ended the app', async () => {
  await renderPage('VAVUzo_OnShellForm', undefined, { login: ENGLISH_LOGIN });
  fireEvent.press(await screen.findByText('Several locations'));
  const [plus] = await screen.findAllByTestId(/^goods_.*_plus$/);
  fireEvent.press(plus!);
  changeAppState('background');
  await killAndRelaunch(ENGLISH_LOGIN);
  await act(async () => master_navigate('VAVUzo_OnShellForm'));
  await pressText('Carry on');
  await screen.findByText('Selected 1');
  expect(screen.getByRole('tab', { name: 'Several locations' })).toBeSelected();
});

function onPhone() {
  const window = { width: 360, height: 640, scale: 1, fontScale: 1 };
  Dimensions.set({ window, screen: window });
  return withScanner();
}

test('on a phone, a search hides the fields of the form until it ends or they are needed', async () => {
  await renderPage('VAVUzo_OnShellForm', undefined, { login: ENGLISH_LOGIN, beforeOpen: onPhone });
  const search = (text: string) => fireEvent.changeText(screen.getByTestId('goods-search'), text);
  const isFormShown = () => screen.queryByText('Put-away location') !== null;
  fireEvent.press((await screen.findAllByTestId(/^goods_.*_plus$/))[0]!);
  search('B');
  expect(isFormShown()).toBe(false);
  search('no such style');
  await waitFor(() => expect(isFormShown()).toBe(true));
  search('');
  await screen.findAllByTestId(/^goods_.*_plus$/);
  expect(isFormShown()).toBe(true);

  search('B');
  await act(async () => tellScan('CWN:A-02'));
  await screen.findByText('A-02');
  search('B2');
  expect(isFormShown()).toBe(false);
  fireEvent.press(screen.getByTestId('confirm-goods'));
  await pressText('Cancel');
  await waitFor(() => expect(isFormShown()).toBe(true));
});

test('on a phone, a search leaves the field of a location that is still to be chosen', async () => {
  await renderPage('VAVUzo_StockInventoryForm', undefined, { login: ENGLISH_LOGIN, beforeOpen: onPhone });
  fireEvent.changeText(await screen.findByTestId('goods-search'), 'B');
  screen.getByText('Select location');
});
