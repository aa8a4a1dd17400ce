/*
 * Runs the store against a local test service that starts once, is reset after each test and stops
 * at the end, after the global data is cleared. Each test starts a loaded session, prepares its
 * data by adding rows to the seeded locations or by replacing the answer to one operation, and
 * then resolves the store and loads it.
 */
import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { locationOps } from '@client/contract/locations';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { locations } from '../../../../local-server/seed/locations';
import { TestService } from '../../../../local-server/testing';
import { StorageAdminStore } from './StorageAdminStore';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterEach(() => service.reset());
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});

test('a large warehouse is loaded whole, and each marked label is printed once per copy', async () => {
  const set = await startLoadedTestSession(service);
  const table = set.table(locations);
  // All 1001 names begin with 'Z-', so the locations come back in one area 'Z' that can be marked
  // as a whole.
  const added = Array.from({ length: 1001 }, (_, index) =>
    table.add({ invId: '1', name: `Z-${index}`, locatNo: `HWZ${index}`, capacity: '', delFlag: '0' }),
  );
  const store = container.resolve(StorageAdminStore);
  await store.load();
  store.checkDist({ name: 'Z', checked: false });
  expect(store.checkedLocationIds).toHaveLength(added.length);

  const last = added.at(-1)!;
  // The whole area is marked by now, so the same call unmarks it. Only the name of the argument
  // counts, not its checked flag.
  store.checkDist({ name: 'Z', checked: true });
  store.setSearchText(last.name.toLowerCase());
  // The search leaves 'Z-1000' alone in the section, so one location is marked and two copies
  // repeat one id.
  store.checkSection(store.storageList[0]!);
  store.setPrintCount(2);
  expect(store.printedIds).toBe(`${last.id},${last.id}`);
});

test('locations are listed in the area that the service names, without disabled and special ones', async () => {
  await startLoadedTestSession(service);
  const shelves = [
    { id: '1', name: 'A-01-01' },
    { id: '2', name: 'A-01-02', delFlag: 1 },
  ];
  // The first row is dropped for its place, 'A-01-02' for its delFlag, and 'B' because it has no
  // locations.
  const rows = [
    { areaCode: 'Default', locats: [{ id: '-1', name: 'Default' }] },
    { areaCode: 'A', locats: shelves },
    { areaCode: 'B' },
  ];
  service.change(locationOps.areas, { data: { rows } });
  const store = container.resolve(StorageAdminStore);
  await store.load();
  expect(store.dist).toEqual([{ name: 'A', checked: false }]);
  expect(store.storageList).toMatchObject([{ name: 'A', rows: [[{ name: 'A-01-01' }]] }]);
});

test('a location whose name has no area is listed in a section without a name', async () => {
  const set = await startLoadedTestSession(service);
  set.table(locations).add({ invId: '1', name: 'A1', locatNo: 'HWA1', capacity: '', delFlag: '0' });
  const store = container.resolve(StorageAdminStore);
  await store.load();
  store.setSearchText('A1');
  expect(store.storageList).toMatchObject([{ name: '', rows: [[{ name: 'A1' }]] }]);
});
