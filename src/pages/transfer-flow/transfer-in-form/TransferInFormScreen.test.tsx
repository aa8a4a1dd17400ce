/*
 * Drives the receiving page of a transfer through the screen against a test service. `open` lets
 * one shop send a transfer, receives it too if asked, and then shows it to the manager of the
 * second shop. It hands back the `TestShop`, through which a test reads the bills that a save has
 * added, or changes the sent transfer while the page is open. Results are checked on the current
 * route, the sound player and the stored bills.
 */
import { container } from '@client/base/container/storeContainer';
import type { BillLineBody } from '@client/contract/bills';
import { transferInOps, transferOutOps } from '@client/contract/transfers';
import { soundPlayer } from '@client/platform/sound/simulator';
import { tellScan } from '@client/vek-component/scan/scanChannel';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { BillType } from '@/billing/BillType';
import { OnShellTypeEnum } from '@/billing/shelf/OnShellType';
import { AppMode, AppStore } from '@/core/app/AppStore';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import { saveOwn } from '@/core/session/ownStored';
import { UserStore } from '@/core/session/UserStore';
import type { Bill } from '../../../../local-server/book/Bill';
import { transferInKind } from '../../../../local-server/book/kinds/transferIn';
import { transferOutKind } from '../../../../local-server/book/kinds/transferOut';
import { ENGLISH_LOGIN, SECOND_SHOP_LOGIN } from '../../../../local-server/seed/accounts';
import { styles } from '../../../../local-server/seed/goods';
import { COAT, TestShop } from '../../../../local-server/TestShop';
import type { TestService } from '../../../../local-server/testing';
import { testRequester } from '../../../../local-server/testRequester';

/**
 * One coat in two sizes: 2 + 3 = 5 pieces, the total that the receipt must have. The copied bill
 * must list them in this order too.
 */
const details: BillLineBody[] = [
  { mat_propdres_styleid: COAT, mat_propdres_colorid: '1', mat_propdres_sizeid: '1', num: 2, price: 100 },
  { mat_propdres_styleid: COAT, mat_propdres_colorid: '1', mat_propdres_sizeid: '2', num: 3, price: 100 },
];

/** Opens a transfer to the second shop, or its receipt, as the manager there. */
async function open({
  isReceived = false,
  withoutRights = [] as string[],
  mode = AppMode.VEK,
  lastMode = undefined as OnShellTypeEnum | undefined,
} = {}) {
  // `beforeLaunch` fills this while `renderPage` runs, so it may be read only after that call has
  // been awaited.
  let shop!: TestShop;
  // The id is known only once the bill is saved, so `beforeLaunch` writes it into this same
  // object. A receipt has no bill type here, which the page takes as "already received".
  const params = { id: '', billType: isReceived ? undefined : BillType.transferWaiting };
  await renderPage('TransferInForm', params, {
    login: SECOND_SHOP_LOGIN,
    withoutRights,
    async beforeLaunch(service: TestService) {
      shop = new TestShop(service);
      if (mode === AppMode.WMS_PRO) shop.set.params.set('wms_mode', '1');
      // Sent under another login than the page's: shop 1 sends, and shop 2 opens the page.
      const send = testRequester(service, ENGLISH_LOGIN);
      const body = { action: 'add' as const, shopid: '1', invidref: '2', remark: 'by van', details };
      params.id = (await send(transferOutOps.save, { jsonparam: body })).pk;
      if (!isReceived) return;
      const bill = await send(transferInOps.loadWaiting, { jsonparam: { pk: params.id } });
      // Each receipt line names the transfer line that it comes from, as the store's `sendBill`
      // does with `billid`.
      const lines = bill.details.map((line) => ({ ...line, billid: line.pk }));
      params.id = (
        await send(transferInOps.save, { jsonparam: { action: 'add', billid: bill.pk, details: lines } })
      ).pk;
    },
    async beforeOpen() {
      // The key ends in the `name` that `TransferInFormStore` gives its `ShelfMode`, so the two
      // must change together.
      if (lastMode !== undefined) await saveOwn('wmsLocatOnMode-transfer-in', lastMode);
      container.resolve(AppStore).setCurrentAppMode(mode);
      container.resolve(UserStore).setValueByCode('pda_mode', 1);
    },
  });
  // The goods appear once the bill has loaded. Waiting for them here lets the tests use `getBy`
  // queries straight away.
  await screen.findByTestId(`spu_${COAT}`);
  return shop;
}

test('a waiting transfer is received into the shop that it was sent to', async () => {
  const shop = await open();
  expect(screen.getByDisplayValue('by van')).toBeTruthy();
  await pressText('Confirm receipt');
  // The page goes back only after the save, so the receipt exists from here on.
  await waitFor(() => expect(currentRoute().name).not.toBe('TransferInForm'));
  const [receipt, ...others] = shop.newBills(transferInKind);
  expect(others).toEqual([]);
  // The shops are swapped: sent with shop 1 and `invidref` 2, the receipt belongs to shop 2 and
  // has `invidref` 1.
  expect(receipt).toMatchObject({ shopId: '2', totalNum: '5', remark: 'by van', extra: { invidref: '1' } });
});

test('a scan of goods on a waiting transfer is refused audibly, since all of them are received', async () => {
  const shop = await open();
  await act(async () => tellScan(shop.barcodeOf(COAT)));
  await screen.findByText(/^Not counted/);
  // Exactly one sound: the location scan and the refusal must not both answer the same code.
  expect(soundPlayer.played).toHaveLength(1);
});

test('goods that are added to a waiting transfer have the price of transfers', async () => {
  const shop = await open();
  fireEvent.press(screen.getByTestId('bill_add_goods'));
  fireEvent.press((await screen.findAllByTestId(/^goods_/))[0]!);
  fireEvent.press((await screen.findAllByTestId(/^num_\d.*_plus$/))[0]!);
  await pressText('Add');
  // "Done" is pressed on the goods list, so that page must be the current one again.
  await waitFor(() => expect(currentRoute().name).toBe('SelectMats'));
  await pressText('Done');
  await pressText('Confirm receipt');
  await waitFor(() => expect(shop.newBills(transferInKind)).toHaveLength(1));
  const added = shop.newBills(transferInKind)[0]!.lines.at(-1)!;
  // The test takes whichever goods come first in the list, so the expected price is looked up by
  // the style of the saved line.
  expect([added.num, added.price]).toEqual(['1', shop.set.table(styles).get(added.styleId).purprice]);
});

test('in a warehouse the goods are put on one location', async () => {
  const shop = await open({ mode: AppMode.WMS_PRO });
  await pressText('Put-away method');
  await pressText('All on one location');
  await screen.findByText('Default location');
  await pressText('Confirm receipt');
  await waitFor(() => expect(shop.newBills(transferInKind)).toHaveLength(1));
  // No location is picked by hand, so the saved one must be the start location that the store gave
  // to its `ShelfMode`.
  expect(shop.newBills(transferInKind)[0]!.extra).toMatchObject({ wmsLocatOnMode: '1', wmsLocatId: '-1' });
});

test('a transfer that has only taken the last put-away method is left without a question', async () => {
  await open({ mode: AppMode.WMS_PRO, lastMode: OnShellTypeEnum.ByOrder });
  await screen.findByText('All on one location');
  // A question about unsaved input would keep the page open, and the wait below would then fail.
  await act(async () => masterNavigator.dispatch({ type: 'GO_BACK' }));
  await waitFor(() => expect(currentRoute().name).not.toBe('TransferInForm'));
});

test('a corrected transfer that is opened again keeps the note, and says that removed goods come back', async () => {
  const shop = await open();
  fireEvent.changeText(screen.getByDisplayValue('by van'), 'One box is torn');
  // These are the lines as first sent. Each `correct` starts from them and replaces only the first
  // number, so '1' gives 1 + 3 = 4 pieces and '4' gives 4 + 3 = 7.
  const [{ id, lines }] = shop.newBills(transferOutKind) as [Bill];
  const correct = (num: string) =>
    shop.book.edit(id, { lines: [{ ...lines[0]!, num }, lines[1]!] }, { operatorId: '101' });
  // The transfer was changed after the page had loaded it, so confirming brings up a question
  // instead of a receipt. Two size rows show that the whole transfer has been loaded again.
  const openAgain = async (question: RegExp) => {
    await pressText('Confirm receipt');
    await screen.findByText(question);
    await pressText('Open it again');
    await waitFor(() => expect(screen.queryAllByTestId(/^sku_/)).toHaveLength(2));
  };
  correct('1');
  // Only the note was changed so far, and it is kept, so the question ends without naming any lost
  // input.
  await openAgain(/\)\.$/);
  // The buttons count as hidden, hence the option. The second match is the one that removes a
  // single size, as the drop from two rows to one shows.
  const [, firstLine] = screen.getAllByText('Delete', { includeHiddenElements: true });
  fireEvent.press(firstLine!);
  await waitFor(() => expect(screen.queryAllByTestId(/^sku_/)).toHaveLength(1));
  correct('4');
  // A removed line is input that opening again drops, so now the question names the goods.
  await openAgain(/\)\. “Open it again” drops your input: Goods$/);
  await pressText('Confirm receipt');
  await waitFor(() => expect(shop.newBills(transferInKind)).toHaveLength(1));
  expect(shop.newBills(transferInKind)[0]).toMatchObject({ totalNum: '7', remark: 'One box is torn' });
});

test('a received transfer is only shown, and can be copied', async () => {
  await open({ isReceived: true });
  expect(screen.queryByText('Confirm receipt')).toBeNull();
  fireEvent.press(screen.getByTestId(`spu_${COAT}`));
  // Gives a page change that the press might have started the time to happen; without it the route
  // check could pass too early.
  await act(async () => {});
  expect(currentRoute().name).toBe('TransferInForm');
  fireEvent.press(screen.getByLabelText('More'));
  await pressText('Copy as');
  await pressText('Sales bill');
  await waitFor(() => expect(currentRoute().name).toBe('SaleBillForm'));
  // The copy has the numbers of the two lines, 2 and 3, as text.
  expect(currentRoute().params).toMatchObject({
    isCopyFormPurchage: true,
    skus: [{ num: '2' }, { num: '3' }],
  });
});
