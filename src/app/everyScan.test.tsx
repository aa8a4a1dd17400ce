/*
 * Sends codes to the pages of the rendered app and expects an answer to each. The first test opens
 * page after page and scans four codes on each, where an answer is a change on the screen or a
 * sound. The second covers pages with a question, an alert or a loading message, and expects a
 * text that refuses the code. Messages and layers are closed after each scan, because what is left
 * of one would distort the next result.
 */
import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { layers } from '@client/base/dialogs/layers';
import { toast, toastMessage } from '@client/base/dialogs/toast';
import { OwedGrouping } from '@client/contract/owedGoods';
import { AppMode } from '@client/contract/values';
import { soundPlayer } from '@client/platform/sound/simulator';
import { tellScan } from '@client/vek-component/scan/scanChannel';
import { act, screen, waitFor } from '@testing-library/react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { BillType } from '@/billing/BillType';
import { AppStore } from '@/core/app/AppStore';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import { UserStore } from '@/core/session/UserStore';
import { ENGLISH_LOGIN } from '../../local-server/seed/accounts';

const GOODS = '6900000000014';
const LOCATION = 'CWN:A-01';
const PARCEL = 'https://example.com/p?bId=999999';
const UNKNOWN = '9999999999999';

const { navigate } = masterNavigator;
const barcodes = {
  ...{ colorIds: '1', colorNames: 'Red', sizeIds: '1,2', sizeNames: 'S,M' },
  items: [],
  completeHandler() {},
};

/**
 * How each page that takes scans opens, and a code of a kind that it may not expect. Pages that need a bill or a task
 * have such tests of their own. The pages that lie above another one hand their codes to it. "Add printer" pauses after
 * each code.
 */
const PAGES: [() => void, string][] = [
  [() => navigate('HomeTab', undefined), PARCEL],
  [() => navigate('VAVUzo_OnShellForm', undefined), LOCATION],
  [() => navigate('VAVUzo_StockTransferForm', undefined), LOCATION],
  [() => navigate('VAVUzo_StockInventoryForm', undefined), LOCATION],
  [() => navigate('VAVUzo_WarehouseAdmin', undefined), PARCEL],
  [() => navigate('VAVUzo_TrackPackage', undefined), LOCATION],
  [() => navigate('VAVUzo_SearchGoods', undefined), PARCEL],
  [() => navigate('WMSSearchGoods', undefined), PARCEL],
  [() => navigate('VAVUzo_PickingTasks', undefined), LOCATION],
  [() => navigate('VAVUzo_SendGoods', { tab: 'shipped' }), LOCATION],
  [() => navigate('VAVUzo_OtherStockOutPicking', undefined), LOCATION],
  [() => navigate('LostAndFoundBind', undefined), LOCATION],
  [() => navigate('LostAndFoundFind', undefined), LOCATION],
  [() => navigate('LostAndFoundHistory', undefined), LOCATION],
  [() => navigate('LostAndFoundHistory', { initialTab: 'audit' }), LOCATION],
  [() => navigate('LostAndFoundTagList', undefined), LOCATION],
  [() => navigate('SaleBillForm', undefined), LOCATION],
  [() => navigate('SaleDeliverNewOwe', undefined), LOCATION],
  [() => navigate('CheckGoods', undefined), LOCATION],
  [() => navigate('GoodsBarCodeInput', barcodes), LOCATION],
  [() => navigate('ScanBillingPage', { billType: BillType.Sale, completeHanlder() {} }), LOCATION],
  [() => navigate('MixScan', undefined), LOCATION],
  [() => navigate('SmartScanner', undefined), LOCATION],
];

/** The texts and field values of the app. */
function shown(): string {
  // With the route's name among the texts, going to another page counts as a change even if both
  // pages show the same.
  const texts: unknown[] = [currentRoute().name];
  const read = (node: unknown) => {
    if (typeof node === 'string') texts.push(node);
    else if (Array.isArray(node)) node.forEach(read);
    else if (node && typeof node === 'object') {
      const { props, children } = node as { props: Record<string, unknown>; children: unknown };
      // What is typed into a field is in its value property and not among its children.
      texts.push(props['value']);
      read(children);
    }
  };
  read(screen.toJSON());
  return JSON.stringify(texts);
}

/** Whether the page has changed, or a message came with a sound. */
async function isAnswered(code: string): Promise<boolean> {
  const before = shown();
  // Remembers the number of sounds, since the list of played ones keeps growing.
  const { length } = soundPlayer.played;
  await act(async () => tellScan(code));
  const isSilent = () => soundPlayer.played.length === length;
  const hasMessage = () => Boolean(toastMessage.getSnapshot() || layers.front?.kind === 'dialog');
  // Waits until the screen differs from before and no message stands there without a sound. A
  // changed page may thus stay silent, but a message may not. If that does not happen within two
  // seconds, a sound alone still counts as an answer, for example when the screen shows the same
  // as before.
  return waitFor(() => expect(shown() === before || (hasMessage() && isSilent())).toBe(false), {
    timeout: 2000,
  }).then(
    () => true,
    () => !isSilent(),
  );
}

test('every scan changes what the page shows, or is refused with a text and a sound', async () => {
  await renderPage('HomeTab', undefined, {
    login: ENGLISH_LOGIN,
    beforeLaunch: () => container.resolve(AppStore).setLoginMode(AppMode.WMS_PRO),
    beforeOpen: () => container.resolve(UserStore).setValueByCode('pda_mode', 1),
  });
  const ignored: string[] = [];
  for (const [open, other] of PAGES) {
    await act(async () => open());
    const { name } = currentRoute();
    // The goods are scanned twice, because a repeated code needs an answer as well, even if it
    // adds nothing new.
    for (const code of [UNKNOWN, other, GOODS, GOODS]) {
      if (!(await isAnswered(code))) ignored.push(`${name}: ${code}`);
      // A message that stays would be taken for one that belongs to the next code.
      await act(async () => {
        toast.dismiss();
        for (const { id } of layers.staying) void layers.close(id);
      });
      // The layers are closed without waiting for them, so the next scan has to wait until they
      // are gone.
      await waitFor(() => expect(layers.getSnapshot()).toEqual([]));
      // A code may lead to another page. The next one has to meet the page under test again.
      if (currentRoute().name !== name) await act(async () => open());
    }
  }
  expect(ignored).toEqual([]);
});

test('pages that keep what is scanned refuse codes during a question, an alert and a save', async () => {
  await renderPage('HomeTab', undefined, {
    login: ENGLISH_LOGIN,
    beforeOpen: () => container.resolve(UserStore).setValueByCode('pda_mode', 1),
  });
  // What covers the page, with the start of the text that has to refuse a code meanwhile. A dialog
  // can be closed by the user, a save cannot, so the texts differ.
  const covers: [() => void, RegExp][] = [
    [() => alertHelper.alertConfirm('Carry on?'), /^Not added. Close/],
    [() => alertHelper.alert('More than what is owed'), /^Not added. Close/],
    [() => toast.loading(), /^Not added. The bill is/],
  ];
  const pages = [
    () => navigate('VAVUzo_OnShellForm', undefined),
    () => navigate('SaleDeliverNewOwe', undefined),
    () => navigate('SaleDeliverDetail', { disType: OwedGrouping.style }),
    () => navigate('SetLogistics', { type: 'fillCode', id: '1' }),
  ];
  for (const open of pages) {
    await act(async () => open());
    // A message from opening the page has to go first, or it could be mistaken for the answer to a
    // scan.
    await waitFor(() => expect(toastMessage.getSnapshot()).toBeUndefined());
    for (const [cover, text] of covers) {
      act(cover);
      await act(async () => tellScan(GOODS));
      // The text is compared, not just its presence, because the loading message may itself be
      // what the snapshot holds.
      expect(toastMessage.getSnapshot()?.text).toMatch(text);
      // Takes away the cover as well as the refusal, so that the next cover is tested alone.
      await act(async () => {
        toast.dismiss();
        for (const { id } of layers.staying) void layers.close(id);
      });
    }
  }
});
