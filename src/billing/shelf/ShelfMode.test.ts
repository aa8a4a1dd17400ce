/*
 * Checks how a bill's put-away mode and locations behave, by running ShelfMode inside a small
 * receipt form against the local test service. `open` seeds the stored mode and location, starts a
 * session and opens a new bill; the tests then change lines, shop or mode and read the outcome
 * from the form's items and lines. Stored values and shop rules arrive asynchronously, so
 * expectations that depend on them wait unless the test awaited the call itself. The session and
 * its service are shared by the tests, and `open` has to come first in each.
 */
import { container, injectable } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { localStorage } from '@client/base/storage/localStorage';
import { locationOps } from '@client/contract/locations';
import { paramOps } from '@client/contract/params';
import type { SaleBillRecord } from '@client/contract/saleBills';
import { waitFor } from '@testing-library/react-native';
import { AppMode, AppStore } from '@/core/app/AppStore';
import { saveOwn } from '@/core/session/ownStored';
import type { DraftRecord } from '../draft/draftRecord';
import { testLine } from '../lines/testLines';
import type { ScannedLocation } from '../scan/locationScan';
import { billSession } from '../testBillSession';
import { TestBillStore } from '../testBillStore';
import { OnShellTypeEnum } from './OnShellType';
import { ShelfMode, shelfItems } from './ShelfMode';

const session = billSession();
const { None, ByOrder, ByStyle } = OnShellTypeEnum;
const LOCATION = { id: '5', name: 'A-05' };

/**
 * The least form that ShelfMode can work with: it adds the two items and passes on each event that
 * ShelfMode has to hear of. `shopId` is a plain field, so changing it does nothing until
 * `shopChanged`, `loadShopRules` or a new bill reads it.
 */
@injectable()
class ReceiptStore extends TestBillStore {
  locationScanEnabled = true;
  shopId = '1';
  readonly shelf = new ShelfMode(this, { name: 'purchase', usesLastLocation: () => true });

  protected buildItems(bill?: SaleBillRecord) {
    return [...super.buildItems(bill), ...shelfItems()];
  }
  /**
   * The items must exist before `open`, which writes the mode and location into them. Only an
   * edited bill is handed over as a record; without one, ShelfMode treats the bill as new and
   * restores the last choices.
   */
  setup() {
    super.setup();
    this.shelf.open(this.isEdit ? this.formModel : undefined);
  }
  /**
   * The rules are read after the draft is back, because reading them shows the mode again from
   * what the items then hold.
   */
  restoreDraft(draft: DraftRecord) {
    super.restoreDraft(draft);
    this.shelf.loadShopRules();
  }
  protected afterLinesSet() {
    this.shelf.linesChanged();
  }
  getLocationScanInvId() {
    return this.shopId;
  }
  getLocationScanOnMode() {
    return String(this.shelf.wmsLocatOnMode);
  }
  isLocationScanReadonly() {
    return this.shelf.isReadOnly;
  }
  /**
   * The location is also stored as the last one, which the next new bill starts with.
   */
  applyLocatToFormHead(location: ScannedLocation) {
    super.applyLocatToFormHead(location);
    this.shelf.saveLastLocatByOrder(location);
  }
}

/**
 * Opens a new bill with the given stored choices. They are written before the store gets its
 * model, because opening a new bill starts reading them at once. `params` can override the default
 * `wms_mode` of '1'.
 */
async function open(stored?: { mode?: number; location?: object }, params?: Record<string, string>) {
  await session.open({ wms_mode: '1', ...params });
  container.resolve(AppStore).setCurrentAppMode(AppMode.WMS_PRO);
  for (const [key, data] of Object.entries({
    'wmsLocatOnMode-purchase': stored?.mode,
    'wmsLastLocat-purchase': stored?.location,
  })) {
    // A value that isn't given is removed, so that one stored by an earlier test doesn't reach
    // this bill. The check is for undefined because the mode None is 0 and can be stored too.
    if (data === undefined) await localStorage.remove({ key });
    else await saveOwn(key, data);
  }
  const store = container.resolve(ReceiptStore);
  store.setModel(null);
  return store;
}

/**
 * The mode and location items as short texts: a visible, locked mode ByOrder reads '1 disabled',
 * and a visible location that isn't chosen yet reads ''.
 */
const shown = (store: ReceiptStore) =>
  ['wmsLocatOnMode', 'wmsLocatId'].map((key) => {
    const { hidden, disabled, paramValue } = store.fromItemsMap.get(key)!;
    return hidden ? 'hidden' : `${paramValue}${disabled ? ' disabled' : ''}`;
  });

test('each new bill starts with the last mode and location, and a loaded one keeps its own', async () => {
  const store = await open({ mode: ByOrder, location: { id: -1, name: 'Default' } });
  await waitFor(() => expect(shown(store)).toEqual(['1', '-1']));

  const own = { pk: '7', wmsLocatId: '5', details: [testLine()] };
  const load = (fields: object) => store.setModel({ ...own, ...fields } as unknown as SaleBillRecord);
  // Without the pending flag the bill counts as saved, so both items are locked.
  load({ wmsLocatOnMode: ByOrder });
  expect(shown(store)).toEqual(['1 disabled', '5 disabled']);
  // A saved bill with mode None hides both items, while the pending one below still shows its
  // mode, '0', because it can be changed.
  load({ wmsLocatOnMode: None });
  expect(shown(store)).toEqual(['hidden', 'hidden']);
  load({ wmsLocatOnMode: None, invalidflag: '9' });
  expect(shown(store)).toEqual(['0', 'hidden']);

  // The return line would end the mode of an open bill, but a read-only one keeps it. No
  // recommendation is requested either, since `open` marked the styles of the loaded lines as
  // already asked for.
  load({ wmsLocatOnMode: ByStyle });
  await store.setSkus([...store.skus, testLine({ num: -1 })]);
  expect(shown(store)).toEqual(['2 disabled', 'hidden']);
  expect(session.service.callsOf(locationOps.recommended)).toEqual([]);

  // The id is the same as that of the stored 'Default', so only the name proves that the new bill
  // took the later choice.
  store.applyLocatToFormHead({ id: -1, name: 'Other' });
  store.setModel(null);
  await waitFor(() => expect(store.fromItemsMap.get('wmsLocatId')?.value).toBe('Other'));
});

test('the rules of the receiving shop decide which modes there are', async () => {
  // ByStyle was stored, but the limit takes it off the list, so the first option, None, is used
  // instead.
  const store = await open({ mode: ByStyle }, { wms_locat_on_mode_limit: '1' });
  const offered = () => store.shelf.onShellTypeOptions.map(({ id }) => id);
  await waitFor(() =>
    expect([offered(), shown(store)]).toEqual([
      [None, ByOrder],
      ['0', 'hidden'],
    ]),
  );

  // Sets what the service answers about a shop's rules and then moves the form there. The caller
  // still has to make ShelfMode read them.
  const moveTo = (shopId: string, rules: Record<string, string>) => {
    const dataList = Object.entries(rules).map(([name, val]) => ({ name, val }));
    session.service.change(paramOps.system, { dataList });
    store.shopId = shopId;
  };
  moveTo('2', { wms_mode: '1' });
  await store.shelf.shopChanged();
  expect(offered()).toEqual([None, ByOrder, ByStyle]);
  // The location is visible now but empty, because the change of shop dropped the former one.
  store.shelf.setWmsLocatOnMode(ByOrder, 'One location');
  expect(shown(store)).toEqual(['1', '']);
  // Shop 3 has no locations, so the mode reads as None and both items are hidden. The item itself
  // still holds 1, which is why ByOrder is back in shop 4.
  moveTo('3', { wms_mode: '0' });
  await store.shelf.shopChanged();
  expect([store.getLocationScanOnMode(), ...shown(store)]).toEqual(['0', 'hidden', 'hidden']);
  moveTo('4', { wms_mode: '1', wms_locat_on_mode_limit: '1' });
  await store.shelf.shopChanged();
  expect([offered(), ...shown(store)]).toEqual([[None, ByOrder], '1', '']);
  moveTo('3', { wms_mode: '0' });
  await store.shelf.shopChanged();

  // This draft comes from a shop without locations, although its mode item holds ByOrder.
  // Restoring it must read that shop's rules again, or the mode would count.
  const draft = store.buildDraft();
  store.shopId = '1';
  store.setModel(null);
  await waitFor(() => expect(shown(store)).toEqual(['1', '']));
  moveTo('3', { wms_mode: '0' });
  store.restoreDraft(draft);
  await waitFor(() => expect(store.getLocationScanOnMode()).toBe('0'));
});

test.each([
  [ByOrder, 'choose a location first', (store: ReceiptStore) => store.applyLocatToFormHead(LOCATION)],
  [
    ByStyle,
    'choose a location for each item',
    (store: ReceiptStore) => store.setLocatForSPU(store.spus[0]!, LOCATION),
  ],
])('a bill of mode %s is not saved without a location', async (mode, message, choose) => {
  const toasts = jest.spyOn(toast, 'show');
  const store = await open();
  // With no recommendation to fill in, the ByStyle bill stays without a location until the test
  // chooses one.
  session.service.change(locationOps.recommended, { data: { rows: [] } });
  await store.setSkus([testLine()]);
  // In mode None the goods need no location, so the same line passes here and fails once a mode is
  // set.
  expect(store.shelf.checkLocations()).toBe(true);
  store.shelf.setWmsLocatOnMode(mode, 'Mode');
  expect(store.shelf.checkLocations()).toBe(false);
  expect(toasts).toHaveBeenLastCalledWith(expect.stringContaining(message), 2);
  choose(store);
  expect(store.shelf.checkLocations()).toBe(true);
});

test('a bill with returns has no mode, whether it was restored or chosen', async () => {
  const toasts = jest.spyOn(toast, 'show');
  const store = await open({ mode: ByOrder });
  await waitFor(() => expect(store.shelf.wmsLocatOnMode).toBe(ByOrder));
  // A negative quantity makes the line a return, which resets the mode and shows the first toast.
  // The refused choice below shows the second.
  await store.setSkus([testLine({ num: -1 })]);
  expect(store.shelf.wmsLocatOnMode).toBe(None);
  store.shelf.setWmsLocatOnMode(ByStyle, 'By style');
  expect(store.shelf.wmsLocatOnMode).toBe(None);
  expect(toasts).toHaveBeenCalledTimes(2);

  // Removing the return doesn't bring the former mode back; it has to be chosen again.
  await store.setSkus([testLine()]);
  await store.shelf.shopChanged();
  store.shelf.setWmsLocatOnMode(ByOrder, 'One location');
  expect(store.shelf.wmsLocatOnMode).toBe(ByOrder);
});

test('a recommended or chosen location outlasts the lines of its style; that of a former shop is dropped', async () => {
  const store = await open();
  const { service } = session;
  const located = (id?: string) => waitFor(() => expect(store.skus[0]?.wmsLocatId).toBe(id));
  const asked = (count: number) =>
    waitFor(() => expect(service.callsOf(locationOps.recommended)).toHaveLength(count));
  const rows = (id: string) => ({ data: { rows: [{ id, name: id }] } });
  store.shelf.setWmsLocatOnMode(ByStyle, 'By style');

  // The answer for shop 1 is held back until the form has moved to shop 2. It must then be
  // ignored, as the shop it was asked for no longer matches.
  const answerFormerShop = service.hold(locationOps.recommended, rows('former'));
  await store.setSkus([testLine()]);
  await asked(1);
  store.shopId = '2';
  // A failed request takes the style off the asked ones, so the next load asks a third time. After
  // that success the count stays at 3, however often the load is repeated.
  service.fail(locationOps.recommended, { code: -1, msg: 'busy' });
  await store.shelf.shopChanged();
  await asked(2);
  answerFormerShop();

  service.change(locationOps.recommended, rows('own'));
  await waitFor(async () => {
    await store.shelf.loadLastLocatForSpus();
    expect(service.callsOf(locationOps.recommended)).toHaveLength(3);
  });
  await located('own');
  // The new lines carry no location. ShelfMode puts back the one it remembers for the style.
  await store.setSkus([testLine(), testLine({ sku: '2_1_1' })]);
  expect(store.skus[0]?.wmsLocatId).toBe('own');
  store.shelf.setLocation(store.spus[0]!, LOCATION);
  await store.setSkus([testLine({ num: 2 })]);
  expect(store.skus[0]?.wmsLocatId).toBe('5');
  store.shopId = '3';
  // Not awaited on purpose: the locations are dropped before the first request, so the line has
  // lost its own right after the call.
  void store.shelf.shopChanged();
  expect(store.skus[0]?.wmsLocatId).toBeUndefined();
});

test('lines are sent to the location of their style and, in the other modes, to none of their own', async () => {
  const store = await open();
  store.shelf.setWmsLocatOnMode(ByStyle, 'By style');
  await store.setSkus([testLine({ sku: '10001_2_3' })]);
  store.setLocatForSPU(store.spus[0]!, { id: '5', name: 'A-5' });
  // The added line has no location itself, yet both are sent with '5', because the location is
  // looked up for the whole style.
  await store.setSkus([testLine({ sku: '10001_2_4' }), ...store.skus]);
  const sent = () => store.skus.map((line) => store.shelf.locatedLine(line).wmsLocatId);
  expect(sent()).toEqual(['5', '5']);

  // The lines in the form may still hold '5', but `locatedLine` clears it in any mode other than
  // ByStyle.
  store.shelf.setWmsLocatOnMode(ByOrder, 'One location');
  expect(sent()).toEqual([undefined, undefined]);
});

test('the chosen locations stay when the bill is opened again, unless another shop receives it now', async () => {
  const store = await open();
  session.service.change(locationOps.recommended, { data: { rows: [] } }, 3);
  // `keepChoices` has to run before `setModel`, which resets the mode and forgets the locations.
  // `restore` runs once the lines are back, and does nothing if the shop differs from the one
  // noted at the start.
  const openAgain = async (shopId: string) => {
    await store.setSkus([testLine()]);
    store.shelf.setWmsLocatOnMode(ByStyle, 'By style');
    store.setLocatForSPU(store.spus[0]!, LOCATION);
    const restore = store.shelf.keepChoices();
    store.shopId = shopId;
    store.setModel(null);
    await store.setSkus([testLine()]);
    restore();
    return store.shelf.locatedLine(store.skus[0]!).wmsLocatId;
  };
  expect(await openAgain('1')).toBe('5');
  expect(await openAgain('2')).toBeUndefined();
});
