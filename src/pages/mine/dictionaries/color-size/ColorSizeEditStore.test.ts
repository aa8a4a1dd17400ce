/*
 * Runs the colour and size store against a test service that is started before each test and
 * stopped after it. A test opens the store with the helper `open`, then does what the pages do:
 * fill the dialog, save, search or select. Outcomes are read in two places, the calls that the
 * service recorded and the groups that the store shows after reloading. Names such as Turquoise
 * and ids such as 102 are not created here, so the session's data has to contain them.
 */
import { container } from '@client/base/container/storeContainer';
import { goodsBaseDataOps } from '@client/contract/goodsBaseData';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { TestService } from '../../../../../local-server/testing';
import { NotRefreshedError } from '../saveAndRefresh';
import { ColorSizeEditStore } from './ColorSizeEditStore';
import { EditType, EmptyDataType, itemsOf } from './colorSizeModel';

const { EditTypeColor: COLOR, EditTypeSize: SIZE } = EditType;

let service: TestService;
beforeEach(async () => {
  service = await TestService.start();
});
afterEach(() => service.stop());

/**
 * The session is loaded before the store is opened, because opening reads the title from the
 * company parameters and `getBaseData` reads the groups. Passing false for `isEdit` opens the
 * store for picking.
 */
async function open(type: EditType, params?: Record<string, string>, isEdit = true) {
  await startLoadedTestSession(service, { mobile: '13800000015', params });
  const store = container.resolve(ColorSizeEditStore);
  store.open(type, isEdit);
  await store.getBaseData();
  return store;
}

const namesIn = (store: ColorSizeEditStore) => store.groupDatas.flatMap(itemsOf).map(({ name }) => name);
/**
 * `groupDatas` builds new copies of its items, so look an item up again after a save instead of
 * keeping an earlier result.
 */
const itemNamed = (store: ColorSizeEditStore, name: string) =>
  store.groupDatas.flatMap(itemsOf).find((item) => item.name === name)!;

/**
 * A load that finds something leaves the former empty status alone, so the status has to be
 * cleared before each search.
 */
function search(store: ColorSizeEditStore, text: string) {
  store.resetEmptyStatus();
  store.setSearchText(text);
  return store.onShowDisableItem();
}

test('an empty search result names the disabled record, and enabling saves the group before its item', async () => {
  const store = await open(COLOR);
  // One search for each outcome of `judgeEmptyType`. "Neon" is not the full name of an item, so
  // only the group is offered, while "Neon green" matches a disabled item exactly and brings both.
  for (const [text, judgement, name] of [
    ['Zebra', EmptyDataType.Default, undefined],
    ['Turq', EmptyDataType.ItemDisable, 'Turquoise'],
    ['Neon', EmptyDataType.GroupDisable, 'Neons'],
    ['Neon green', EmptyDataType.GroupAndItemDisable, 'Neons'],
  ] as const) {
    await search(store, text);
    expect([store.groupDatas, store.emptyDataType, store.emptyDisableItem?.name]).toEqual([
      [],
      judgement,
      name,
    ]);
  }

  // Continues from the last search of the loop, so the record is the group Neons holding just Neon
  // green.
  await store.enableOneItem(store.emptyDisableItem!, store.emptyDataType!);
  expect(service.callsOf(goodsBaseDataOps.saveDict).map(({ params }) => params['jsonparam'])).toMatchObject([
    { typeid: '631', name: 'Neons' },
    { typeid: '601', name: 'Neon green' },
  ]);
  // The search text still applies to the list, whereas `allGroupDatas` dates from the load without
  // a search.
  expect(namesIn(store)).toEqual(['Neon green']);
  expect(store.allGroupDatas.length).toBeGreaterThan(1);
});

test('a size needs its pieces per pack; the list page and the group page send it differently', async () => {
  const store = await open(SIZE, { sales_by_group: '1' });
  const size = itemNamed(store, 'M');
  store.fillFrom(size);
  // As numbers these are 0, 0 and NaN. None is above 0, and each is refused before a request, so
  // the first recorded call below is the valid save.
  for (const pieces of ['', '0', 'two']) {
    store.setInputText('num', pieces);
    await expect(store.onEditItem(size, false, false, true)).rejects.toThrow('must be more than 0');
  }
  store.setInputText('num', '3');
  await store.onEditItem({ id: size.id, parentid: '103' }, false, false, true);
  expect(service.callsOf(goodsBaseDataOps.saveSize)[0]?.params).toMatchObject({
    action: 'edit',
    jsonparam: { pk: size.id },
  });
  expect(itemNamed(store, 'M')).toMatchObject({ num: 3, parentid: '103', internationalSize: '165/84A' });

  // The group page does not ask for pieces: an empty input is sent as 0, under `id` instead of
  // `pk`.
  store.setInputText('num', '');
  await store.onGroupEditItem(itemNamed(store, 'M'));
  expect(service.callsOf(goodsBaseDataOps.saveDict)[0]?.params).toMatchObject({ jsonparam: { id: size.id } });
  expect(itemNamed(store, 'M').num).toBe(0);
});

test('a disabled size group is enabled from a search although it has no pieces per pack', async () => {
  const store = await open(SIZE, { sales_by_group: '1' });
  // `openGroup` was not called, so there are no starting values to merge with and this copy is
  // sent as it stands.
  store.setCurrentGroup({ ...store.groupDatas[1]!, delflag: 1 });
  await store.onEditGroup(true);
  await search(store, '3XL');
  await store.enableOneItem(store.emptyDisableItem!, store.emptyDataType!);
  expect(namesIn(store)).toEqual(['3XL']);
});

test('a new colour needs a name and a group, and a failed synchronisation is not a failed save', async () => {
  const store = await open(COLOR);
  store.setInputValue(' ');
  await expect(store.onEditItem({ parentid: '102' }, true, false, true)).rejects.toThrow('enter a name');
  store.setInputValue('Ash');
  await expect(store.onEditItem({}, true, false, true)).rejects.toThrow('choose a group');
  expect(service.callsOf(goodsBaseDataOps.saveDict)).toEqual([]);

  // The server accepts the record and only the local update fails. The repeated save below is
  // refused as a duplicate, which proves that the first one was stored.
  jest.spyOn(container.resolve(DBSyncSvc), 'syncDataWithTypes').mockRejectedValueOnce(new Error('Offline'));
  await expect(store.onEditItem({ parentid: '102' }, true, false, true)).rejects.toBeInstanceOf(
    NotRefreshedError,
  );
  await expect(store.onEditItem({ parentid: '102' }, true, false, true)).rejects.toThrow('already exists');
});

test.each([
  [COLOR, '102'],
  [SIZE, '103'],
])('while picking, a new item of kind %s is selected', async (type, parentid) => {
  const store = await open(type, {}, false);
  store.setInputValue('Ash');
  await store.onEditItem({ parentid }, true, false, true);
  expect(store.selectedItems.map(({ name }) => name)).toEqual(['Ash']);
});

test('the choice keeps a disabled colour and survives a search', async () => {
  const store = await open(COLOR);
  await store.preselect(['27', '2']);
  await search(store, 'Red');
  // Covers only what the search shows. `isAllChecked` is limited in the same way, so it turns
  // false once the search is cleared.
  store.checkedAll(true);
  expect(store.isAllChecked).toBe(true);
  await search(store, '');
  store.saveSelected({ ...itemNamed(store, 'Black'), isSelected: false });
  expect(store.selectedItems.map(({ name }) => name)).toEqual(['Turquoise', 'Red']);
  expect([itemNamed(store, 'Red').isSelected, store.isAllChecked]).toEqual([true, false]);
});

test('a slow search does not replace a newer one', async () => {
  const store = await open(COLOR);
  // A search without results runs a second query, so it ends last.
  await Promise.all([search(store, 'Zebra'), search(store, 'Navy')]);
  expect([namesIn(store), store.emptyDataType]).toEqual([['Navy'], undefined]);
});

test('a renamed property is used by the rest of the client', async () => {
  const store = await open(COLOR);
  // The parameter is also written to `BizParamsStore`, so the new word is there without loading
  // the session again.
  await store.savePropName(store.kind.nameParam, 'Shade');
  expect([store.title, container.resolve(BizParamsStore).getColorName()]).toEqual(['Shade', 'Shade']);
});
