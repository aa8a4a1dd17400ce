import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { locationOps } from '@client/contract/locations';
import { SALE_BACK_LOCAT_ID } from '@client/contract/warehouse';
import { waitFor } from '@testing-library/react-native';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { locations } from '../../../../local-server/seed/locations';
import { TestService } from '../../../../local-server/testing';
import { fillOf } from './LocCell';
import { WarehouseStore } from './WarehouseStore';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});

async function start(params?: Record<string, string>) {
  const set = await startLoadedTestSession(service, { params });
  const table = set.table(locations);
  for (let number = 1; number <= 12; number++) {
    const name = `C-${String(number).padStart(2, '0')}`;
    if (table.all().some((one) => one.name === name)) continue;
    table.add({ invId: '1', name, locatNo: `HW1${number}`, capacity: '10', delFlag: '0' });
  }
  const store = container.resolve(WarehouseStore);
  await store.loadAll();
  return { store, set };
}

const names = ({ locList }: WarehouseStore) => locList.map(({ name }) => name);

test('an area shows its locations page by page, and a checked one stays checked across a search', async () => {
  const { store } = await start();
  expect([store.areaList.map(({ name }) => name), store.currentArea?.name]).toEqual([['A', 'B', 'C'], 'A']);
  await store.setCurrentArea({ name: 'C' });
  await store.load(2);
  expect(names(store)).toHaveLength(12);

  const [first] = store.locList;
  store.setMultiSelect(true);
  store.checked.toggle(first!);
  store.searchKey = 'C-01';
  await store.reload();
  expect([names(store), store.checked.isAll]).toEqual([['C-01'], true]);
  store.checked.toggle(store.locList[0]!);
  expect([store.checkedIds, store.checked.isAll]).toEqual([[], false]);
});

test('a search that begins in one area finds the locations of all', async () => {
  const { store } = await start();
  store.setSearchKey('B-01');
  await waitFor(() => expect(names(store)).toEqual(['B-01']));
});

test('an area whose locations are all disabled gives way to all areas, and returns with the empty ones', async () => {
  const { store, set } = await start();
  await store.setCurrentArea({ name: 'B' });
  store.setMultiSelect(true);
  store.checkAll();
  await store.disbaleLoc();
  expect([store.currentArea?.isAll, store.multiSelect, store.areaList]).toEqual([
    true,
    false,
    [{ name: 'A' }, { name: 'C' }],
  ]);
  expect(names(store)).not.toContain('B-01');
  for (const { id } of set.table(locations).all()) set.table(locations).change(id, { delFlag: '0' });
});

test.each([
  ['1', false, true],
  ['0', false, false],
  ['1', true, false],
])(
  'with the parameter %s and the location listed: %s, returned goods have an entry: %s',
  async (param, isListed, isShown) => {
    await startLoadedTestSession(service, { params: { wms_one_click_return_enabled: param } });
    const store = container.resolve(WarehouseStore);
    if (isListed) {
      const rows = [{ id: String(SALE_BACK_LOCAT_ID), name: 'Returns' }];
      service.change(locationOps.list, { data: { rows } });
    }
    await store.loadSaleBackEntry();
    expect(Boolean(store.saleBackEntryName)).toBe(isShown);
  },
);

test.each([
  [5, 4, 125],
  [0, 4, 0],
  [1, 3, 34],
  [5, '', 0],
])('a location with %s pieces and room for %s is filled to %s%%', (invNum, capacity, fill) => {
  expect(fillOf({ id: '1', name: 'A', invNum, capacity })).toBe(fill);
});
