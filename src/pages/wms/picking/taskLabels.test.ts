/*
 * Checks that the labels of a picking task cover its goods completely, for tasks with shelf
 * locations and for tasks with plain rows. Each case signs in to a local server, creates a sample
 * task, loads it as the app would, and compares the label counts with the planned number.
 */
import { clearGlobalData } from '@client/base/container/storeContainer';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { samplePickingTask } from '../../../../local-server/seed/samplePickingTask';
import { TestService } from '../../../../local-server/testing';
import { PickingApi } from './PickingApi';
import { labelsOf, loadTaskGoods } from './taskLabels';

let service: TestService;
beforeEach(async () => {
  service = await TestService.start();
});
// The global stores are cleared before the server stops, so the next case starts with new ones.
afterEach(async () => {
  clearGlobalData();
  await service.stop();
});

// The first task has one SKU on two shelves.
test.each([
  { kind: 'location', mobile: '13800000011' },
  { kind: 'rows', mobile: '13800000001' },
] as const)('a task picked by $kind has a label for each piece, by style', async ({ kind, mobile }) => {
  const set = await startLoadedTestSession(service, { mobile });
  const { billIds } = samplePickingTask(set, kind);
  const { data } = await PickingApi.fetchPickingGoodsList({ jsonParam: { pickingBillId: billIds[0]! } });
  const task = data!.rows[0]!;
  const labels = labelsOf(await loadTaskGoods(task, kind === 'location'));
  const styleIds = labels.map(({ overData }) => overData.styleId);
  // A style that appeared in two sections would make the set smaller than the list.
  expect(new Set(styleIds).size).toBe(styleIds.length);
  const total = (nums: number[]) => nums.reduce((sum, num) => sum + num, 0);
  // The pieces are counted twice, by the totals of the sections here and by their single lines
  // below. Both must give the planned number, so goods lost or doubled in grouping would show.
  expect(total(labels.map(({ overData }) => Number(overData.count)))).toBe(task.planNum);
  expect(total(labels.flatMap(({ data }) => data.map(({ num }) => num)))).toBe(task.planNum);
});
