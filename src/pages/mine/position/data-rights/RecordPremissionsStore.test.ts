import { container } from '@client/base/container/storeContainer';
import { roleOps } from '@client/contract/roles';
import { startTestSession } from '@/core/session/testSession';
import { TestService } from '../../../../../local-server/testing';
import { RecordPremissionsStore } from './RecordPremissionsStore';

const REFUSAL = { code: -1, msg: 'Not now' };

let service: TestService;
let store: RecordPremissionsStore;
beforeAll(async () => {
  service = await TestService.start();
  startTestSession(service);
});
beforeEach(() => {
  service.reset();
  store = container.resolve(RecordPremissionsStore);
  store.roleId = '3';
});
afterAll(() => service.stop());

const sent = () => service.callsOf(roleOps.saveDataRights).map(({ params }) => params.jsonParam);

test('saves the ticks of the opened functions only', async () => {
  await store.init();
  store.clickItem(0, 1);
  store.checkItem(0, 1);
  store.checkItem(1, 2);
  store.clickItem(1, 1);
  store.checkItem(0, 2);

  await store.clickItem(2, 0);
  expect(store.childRows2).toEqual([]);
  store.checkItem(0, 1);
  store.checkItem(1, 1);
  await store.save();

  const dataList = [
    { roleId: '3', target: store.rows[0]!.id, depIds: '2,warehouses' },
    { roleId: '3', target: store.rows[2]!.id, depIds: '' },
  ];
  expect(sent()).toEqual([{ roleId: '3', dataList }]);

  await store.init();
  expect(
    store.childRows1.map(({ checked, children }) => [checked, children?.map((shop) => shop.checked)]),
  ).toEqual([
    [0, [0, 1]],
    [1, [0]],
  ]);
});

test('hides functions whose id is negative or no number', async () => {
  const rows = [-1, 'all', 0, '21'].map((id) => ({ id, name: String(id) }));
  service.change(roleOps.dataRightFunctions, { data: { rows } });
  await store.init();
  expect(store.rows.map(({ id }) => id)).toEqual(['0', '21']);
});

test('requests a function once, and stores a late response in the function that asked', async () => {
  await store.init();
  service.reset();
  const release = service.hold(roleOps.dataRightTree);
  const taps = [store.clickItem(1, 0), store.clickItem(1, 0), store.clickItem(0, 0)];
  const shown = store.childRows1;
  release();
  await Promise.all(taps);
  expect(store.childRows1).toBe(shown);
  await store.clickItem(1, 0);
  expect(store.childRows1).toHaveLength(2);
  expect(service.callsOf(roleOps.dataRightTree)).toHaveLength(1);
});

test('requests a function again after a failure or a response without a list', async () => {
  await store.init();
  service.fail(roleOps.dataRightTree, REFUSAL);
  await expect(store.clickItem(1, 0)).rejects.toThrow('Not now');
  service.change(roleOps.dataRightTree, { data: { rows: null } });
  await store.clickItem(1, 0);
  expect(store.rows[1]?.children).toBeUndefined();
  await store.clickItem(1, 0);
  expect(store.childRows1).toHaveLength(2);
});

test('sends nothing after a failed load', async () => {
  service.fail(roleOps.dataRightTree, REFUSAL);
  await expect(store.init()).rejects.toThrow('Not now');
  await expect(store.save()).rejects.toThrow('Could not save');
  expect(sent()).toEqual([]);
});
