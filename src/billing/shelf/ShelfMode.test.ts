import { container, injectable } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { localStorage } from '@client/base/storage/localStorage';
import { locationOps } from '@client/contract/locations';
import type { SaleBillRecord } from '@client/contract/saleBills';
import { waitFor } from '@testing-library/react-native';
import { saveOwn } from '@/core/session/ownStored';
import { testLine } from '../lines/testLines';
import { billSession } from '../testBillSession';
import { TestBillStore } from '../testBillStore';
import { OnShellTypeEnum } from './OnShellType';
import { ShelfMode, shelfItems } from './ShelfMode';

const session = billSession();
const { None, ByOrder, ByStyle } = OnShellTypeEnum;

@injectable()
class ReceiptStore extends TestBillStore {
  shopId = '1';
  readonly shelf = new ShelfMode(this, { name: 'purchase', usesLastLocation: () => true });

  protected buildItems(bill?: SaleBillRecord) {
    return [...super.buildItems(bill), ...shelfItems()];
  }
  setup() {
    super.setup();
    this.shelf.open(this.isEdit ? this.formModel : undefined);
  }
  protected afterLinesSet() {
    this.shelf.linesChanged();
  }
  getLocationScanInvId() {
    return this.shopId;
  }
}

async function open(stored?: { mode?: number; location?: object }) {
  await session.open();
  for (const [key, data] of Object.entries({
    'wmsLocatOnMode-purchase': stored?.mode,
    'wmsLastLocat-purchase': stored?.location,
  })) {
    if (data === undefined) await localStorage.remove({ key });
    else await saveOwn(key, data);
  }
  const store = container.resolve(ReceiptStore);
  store.setModel(null);
  return store;
}

const paramOf = (store: ReceiptStore, key: string) => store.fromItemsMap.get(key)?.paramValue;

test('each new bill starts with the last mode and location, and a saved one keeps its own', async () => {
  const store = await open({ mode: ByOrder, location: { id: -1, name: 'Default' } });
  await waitFor(() =>
    expect([store.shelf.wmsLocatOnMode, paramOf(store, 'wmsLocatId')]).toEqual([ByOrder, -1]),
  );

  store.setModel({ pk: '7', wmsLocatOnMode: ByStyle } as unknown as SaleBillRecord);
  expect([store.shelf.wmsLocatOnMode, paramOf(store, 'wmsLocatId')]).toEqual([ByStyle, '']);
  expect(store.fromItemsMap.get('wmsLocatOnMode')?.disabled).toBe(true);
});

test('a bill with returns has no mode, whether it was restored or chosen', async () => {
  const toasts = jest.spyOn(toast, 'show');
  const store = await open({ mode: ByOrder });
  await waitFor(() => expect(store.shelf.wmsLocatOnMode).toBe(ByOrder));
  await store.setSkus([testLine({ num: -1 })]);
  expect(store.shelf.wmsLocatOnMode).toBe(None);
  store.shelf.setWmsLocatOnMode(ByStyle, 'By style');
  expect(store.shelf.wmsLocatOnMode).toBe(None);
  expect(toasts).toHaveBeenCalledTimes(2);

  await store.setSkus([testLine()]);
  store.shelf.shopChanged(true);
  store.shelf.setWmsLocatOnMode(ByOrder, 'One location');
  expect(store.shelf.wmsLocatOnMode).toBe(ByOrder);
});

test('a recommendation for the former shop is dropped, and a failed one is asked for again', async () => {
  const store = await open();
  const { service } = session;
  const located = (id?: string) => waitFor(() => expect(store.skus[0]?.wmsLocatId).toBe(id));
  const asked = (count: number) =>
    waitFor(() => expect(service.callsOf(locationOps.recommended)).toHaveLength(count));
  const rows = (id: string) => ({ data: { rows: [{ id, name: id }] } });
  store.shelf.setWmsLocatOnMode(ByStyle, 'By style');

  const answerFormerShop = service.hold(locationOps.recommended, rows('former'));
  await store.setSkus([testLine()]);
  await asked(1);
  store.shopId = '2';
  service.fail(locationOps.recommended, { code: -1, msg: 'busy' });
  store.shelf.shopChanged();
  await asked(2);
  answerFormerShop();

  service.change(locationOps.recommended, rows('own'));
  await waitFor(async () => {
    await store.shelf.loadLastLocatForSpus();
    expect(service.callsOf(locationOps.recommended)).toHaveLength(3);
  });
  await located('own');
  store.shopId = '3';
  store.shelf.shopChanged();
  expect(store.skus[0]?.wmsLocatId).toBeUndefined();
});
