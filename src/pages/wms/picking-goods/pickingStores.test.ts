/*
 * Drives the two picking stores against a local service that is started anew for each test, and
 * checks the counts, flags and stage that result. Most tests go through `openTask`, which starts
 * the sample task before loading it, since counting needs a task in progress with its rows
 * present. They then change, hold or fail an answer of the service and look at the store again
 * after a reload or a confirmation. Counts live in `__pickedNum` on the rows of the store, and
 * several tests check what a reload does to them.
 */
import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { passedWarning } from '@client/base/request/passedWarning';
import type { AnswerOf } from '@client/contract/operation';
import { ORDERS_CLOSED, pickingTaskOps } from '@client/contract/pickingTasks';
import { saleOrderOps } from '@client/contract/saleOrders';
import { PickingBillFlag, PickingWaveFlag } from '@client/contract/warehouse';
import { soundPlayer } from '@client/platform/sound/simulator';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { bookOf } from '../../../../local-server/book/bookOf';
import { skus } from '../../../../local-server/seed/goods';
import { samplePickingTask } from '../../../../local-server/seed/samplePickingTask';
import { uniCodeOf } from '../../../../local-server/seed/uniCodes';
import { TestService } from '../../../../local-server/testing';
import { testRequester } from '../../../../local-server/testRequester';
import { PickingNoLocStore } from './PickingNoLocStore';
import { PickingStore } from './PickingStore';

const KEEPER = '13800000011';

let service: TestService;
beforeEach(async () => {
  service = await TestService.start();
});
// Spies sit on shared objects such as `alertHelper` and `toast`, so they would reach into the next
// test if they were not restored here.
afterEach(async () => {
  jest.restoreAllMocks();
  clearGlobalData();
  await service.stop();
});

/** The sample task with the same SKU on two shelves, the second of them for two customers. */
async function openTask(params?: Record<string, string>) {
  const set = await startLoadedTestSession(service, { mobile: KEEPER, params });
  const store = container.resolve(PickingStore);
  store.routeParams = samplePickingTask(set, 'location');
  await store.startPicking();
  await store.loadDetail(true);
  // A row is matched to its SKU by style, colour and size together, as any one of them can be
  // shared by several SKUs. The tests need the SKU for its barcode and for building unique codes.
  const { styleid, colorid, sizeid } = store.rows[0]!;
  const sku = set
    .table(skus)
    .all()
    .find((one) => one.styleid === styleid && one.colorid === colorid && one.sizeid === sizeid)!;
  return { store, sku, set };
}

/**
 * A row that was not counted has no `__pickedNum` at all; it is shown as 0 here so that the lists
 * can be compared.
 */
const countsOf = (store: PickingStore) => store.rows.map(({ __pickedNum = 0 }) => __pickedNum);

test('a unique code counts once, and goes with the piece that is taken back', async () => {
  const { store, sku } = await openTask({ enable_uni_code: '1' });
  const alert = jest.spyOn(alertHelper, 'alert').mockImplementation(() => {});
  const [first, second] = [uniCodeOf(sku.id, 1), uniCodeOf(sku.id, 2)];
  // The three scans start without waiting for each other, so the repeated code arrives while its
  // first scan may still be running. It has to be refused even then: one alert, and a count of 2
  // instead of 3.
  await Promise.all([first, first, second].map((code) => store.handleScanCode(code)));
  expect(alert.mock.calls).toEqual([[i18n.t('uniqueCodeUsed')]]);
  const [row] = store.rows;
  expect(row).toMatchObject({ __pickedNum: 2, uniCode: expect.arrayContaining([first, second]) });

  // Lowering the count from 2 to 1 has to drop a code as well, or the row would hold more codes
  // than pieces. Which of the two goes is left open.
  store.updatePickNum(row!, 1);
  expect(row!.uniCode).toHaveLength(1);
});

test('goods that are picked at another location are refused with its name', async () => {
  const { store, sku } = await openTask();
  const show = jest.spyOn(toast, 'show');
  const [first, second] = store.info!.locats;
  // Once the rows of the first location are confirmed, the SKU is still to be picked at the
  // second. The first is then made current again, so that the scan is judged from there and the
  // refusal has another location to name.
  await store.confirmPickCount(first!.details);
  store.setCurrentLocation(first!);
  expect(await store.handleScanCode(sku.barcode)).toBeUndefined();
  expect(show.mock.lastCall?.[0]).toBe(`These goods are picked at ${second!.name}`);
  expect(soundPlayer.played.at(-1)).toBe('add_mat_failure.mp3');
});

test('with all locations listed, scans fill the rows of every customer, and a reload keeps the counts', async () => {
  const { store, sku } = await openTask();
  store.setLocatFlatMode(true);
  // Each scan is awaited, so the five pieces are spread in a fixed way: 3 to the first row, then 1
  // to each of the other two. The sixth finds no row with room, yields undefined and leaves the
  // counts as they are, also after the reload.
  for (let count = 0; count < 5; count += 1) await store.handleScanCode(sku.barcode);
  expect(countsOf(store)).toEqual([3, 1, 1]);
  expect(await store.handleScanCode(sku.barcode)).toBeUndefined();
  await store.loadDetail();
  expect(countsOf(store)).toEqual([3, 1, 1]);
});

test('a line that moves to another location starts there with nothing counted', async () => {
  const { store } = await openTask();
  const [moved, other] = store.rows;
  store.updatePickNum(moved!, 1);
  store.updatePickNum(other!, 1);
  // A count belongs to a row at its location. After the move the first row has a new location and
  // no count, while the other row keeps both its location and its 1.
  await store.regenPicking(moved!);
  await store.loadDetail();
  // Rows are looked up by id after the reload because their order may differ. `moved` still holds
  // the location from before, which is what the new one is compared with.
  const rowOf = (id?: string) => store.rows.find(({ locatNumOpDetId }) => locatNumOpDetId === id)!;
  expect(rowOf(moved!.locatNumOpDetId).locatId).not.toBe(moved!.locatId);
  expect(rowOf(moved!.locatNumOpDetId).__pickedNum).toBeUndefined();
  expect(rowOf(other!.locatNumOpDetId)).toMatchObject({ locatId: other!.locatId, __pickedNum: 1 });
});

test('a task ends only when all of its rows are recorded', async () => {
  const { store } = await openTask();
  store.setAllPickOut();
  const [first, ...others] = store.rows;
  // The answer to the first confirmation is held back until `respond` is called, so the second
  // one, for all other rows, is answered first. It must return false, since one row is not
  // recorded yet; the late answer then completes the task, and that call returns true.
  const respond = service.hold(pickingTaskOps.confirmRows);
  const slow = store.confirmPickCount([first!]);
  expect(await store.confirmPickCount(others)).toBe(false);
  respond();
  expect(await slow).toBe(true);
  expect(store.stage).toBe('picked');
});

type TaskAnswer = AnswerOf<typeof pickingTaskOps.detail>;

// Each case lays `fields` over the task and `locations` over its locations by index, so `[{}, {
// details: undefined }]` takes the rows from the second location only. An unknown send flag does
// not keep the task from ending, but unknown rows do, because nobody can tell whether they are
// picked.
test.each<[string, object, object[], boolean, string]>([
  ['that does not say what was sent', { sendFlag: undefined }, [{}, {}], true, 'picked'],
  ['of which the rows of a location are unknown', {}, [{}, { details: undefined }], false, 'picking'],
])('the end of a task %s', async (_, fields, locations, hasEnded, stage) => {
  const { store } = await openTask();
  // The overriding fields are spread last, so that an explicit `undefined` replaces the value from
  // the service.
  service.change(pickingTaskOps.detail, ({ data }: TaskAnswer) => ({
    data: {
      ...data!,
      ...fields,
      locats: data!.locats.map((locat, index) => ({ ...locat, ...locations[index] })),
    },
  }));
  await store.loadDetail();
  store.setAllPickOut();
  expect(await store.confirmPickCount(store.rows)).toBe(hasEnded);
  expect(store.stage).toBe(stage);
});

test('a task that is loaded again without its locations has no rows, and does not end', async () => {
  const { store } = await openTask();
  // The confirmation is still waiting while the reload empties the rows. A check that every row is
  // done would hold for an empty list, so having no rows must not count as being finished.
  const respond = service.hold(pickingTaskOps.confirmRows);
  const confirming = store.confirmPickCount(store.rows.slice(0, 1));
  service.change(pickingTaskOps.detail, ({ data }: TaskAnswer) => ({
    data: { ...data!, locats: undefined },
  }));
  await store.loadDetail();
  expect(store.rows).toEqual([]);
  respond();
  expect(await confirming).toBe(false);
});

test('where rows have no ids of their own, only the confirmed one is picked', async () => {
  const { store } = await openTask();
  // Without `locatNumOpDetId` all rows have the same id, undefined. Matching by id alone would
  // then mark each of them as picked when one is confirmed; the flags below show that only the
  // middle row changes.
  service.change(pickingTaskOps.detail, ({ data }: TaskAnswer) => ({
    data: {
      ...data!,
      locats: data!.locats.map((locat) => ({
        ...locat,
        details: locat.details.map(({ locatNumOpDetId: _, ...row }) => row),
      })),
    },
  }));
  await store.loadDetail();
  // The local service knows rows by their ids only.
  service.respond(pickingTaskOps.confirmRows, { code: 0 });
  store.setAllPickOut();
  expect(await store.confirmPickCount([store.rows[1]!])).toBe(false);
  const { Picking, Completed } = PickingWaveFlag;
  expect(store.rows.map(({ flag }) => flag)).toEqual([Picking, Completed, Picking]);
});

test('a task is sent without its finished orders once the user agrees', async () => {
  const { store, set } = await openTask();
  store.setAllPickOut();
  await store.confirmPickCount(store.rows);
  const { sourceId } = bookOf(set).get(store.rows[0]!.pickingBillId);
  // The order is finished by a separate requester, behind the back of the store, which still
  // offers it for sending. The first attempt is therefore rejected with `ORDERS_CLOSED`, and the
  // second passes that same warning along as the user's consent.
  await testRequester(service, KEEPER)(saleOrderOps.finish, { pk: sourceId! });
  await expect(store.confirmStockOutByWave()).rejects.toMatchObject({ msgId: ORDERS_CLOSED });
  await store.confirmStockOutByWave(passedWarning(ORDERS_CLOSED));
  await store.loadDetail();
  expect(store.stage).toBe('sent');
});

// A task that is picked but not completed has no stage, so `usePickingSteps` asks nothing about it
// unless its goods are reserved.
test.each([
  ['cancelled', PickingWaveFlag.Cancelled, 'cancelled'],
  ['picked, but not completed', PickingWaveFlag.Picked, undefined],
])('the stage of a task that is %s', async (_, flag, stage) => {
  const { store } = await openTask();
  service.change(pickingTaskOps.detail, ({ data }: TaskAnswer) => ({ data: { ...data!, flag } }));
  await store.loadDetail();
  expect(store.stage).toBe(stage);
});

test('the rest of a task can be picked while some of its goods are reserved', async () => {
  const { store, set } = await openTask();
  const { pickingBillId } = store.rows.at(-1)!;
  // Only the bill of the last row is marked as picked and reserved. The stage stays "picking" for
  // the others, so `isReserved` has to be read separately from the stage.
  bookOf(set).mark(String(pickingBillId), { picking: PickingBillFlag.Picked, isReserved: true });
  await store.loadDetail();
  expect(store).toMatchObject({ stage: 'picking', isReserved: true });
});

test('a failed confirmation of a row reads the bill again and keeps what was counted', async () => {
  const set = await startLoadedTestSession(service, { params: { wms_picking_simple_row_confirm: '1' } });
  const { waveId, billIds } = samplePickingTask(set, 'rows');
  const store = container.resolve(PickingNoLocStore);
  // The ids are joined by "," because the route takes several bills as one string.
  store.routeParams = { waveId, pickingbillIds: billIds.join() };
  await store.startPicking();
  await store.loadDetail();
  const [first, second] = store.rows;
  store.updatePickNum(first!.detId, 2);
  store.updatePickNum(second!.detId, 1);
  jest.spyOn(alertHelper, 'alert').mockImplementation(() => {});
  // The confirmation of the first row fails after 2 and 1 pieces were counted. Both counts must
  // survive, including that of the row which was not being confirmed, and no row may be marked as
  // confirmed.
  service.fail(pickingTaskOps.confirmLine, { code: -1, msg: 'busy' });
  await store.confirmDet(first!.detId, 'manual');
  expect(store.rows.map(({ __pickedNum, simpleConfirmed }) => [__pickedNum, simpleConfirmed])).toEqual([
    [2, false],
    [1, false],
    [undefined, false],
  ]);
  await store.confirmDet(first!.detId, 'manual');
  // Reverting takes back the count together with the mark, and leaves the count undefined, as in a
  // row that was not touched, instead of 0.
  await store.revertDet(first!.detId);
  expect(store.rows[0]).toMatchObject({ __pickedNum: undefined, simpleConfirmed: false });
});
