/*
 * Runs both score stores against a local test service, without rendering a page. The service
 * starts once and is reset before each test, so points changed by one test do not reach the next.
 * Each test opens a form or a history for the same customer and compares the points before and
 * after.
 */
import { container } from '@client/base/container/storeContainer';
import { scoreOps } from '@client/contract/scores';
import { ScoreApi } from '@/core/api/ScoreApi';
import { startTestSession } from '@/core/session/testSession';
import { TestService } from '../../../../local-server/testing';
import { CustomerScoreAdjustEditStore } from './CustomerScoreAdjustEditStore';
import { CustomerScoreDetailsStore } from './CustomerScoreDetailsStore';
import type { ScoreListStore } from './ScoreListStore';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
beforeEach(() => {
  service.reset();
  startTestSession(service);
});
afterAll(() => service.stop());

/**
 * Sets the customer by hand, as `useScoreList` does on a page. This has to come before the load,
 * whose requests send it.
 */
async function loaded<Store extends ScoreListStore>(store: Store) {
  store.dwid = '2002';
  await store.load(true);
  return store;
}
const openForm = () => loaded(container.resolve(CustomerScoreAdjustEditStore));
const openHistory = () => loaded(container.resolve(CustomerScoreDetailsStore));

test('an adjustment heads the history, which adds up to the new points', async () => {
  const form = await openForm();
  const before = Number(form.score);
  form.edit({ deducts: true, points: '5', rem: 'Gift' });
  await form.save();

  const { score, rows } = await openHistory();
  expect(Number(score)).toBe(before - 5);
  expect(rows[0]?.originData).toMatchObject({ score: '-5', rem: 'Gift' });
  // The signed changes must add up to the current points, so the first page has to hold this
  // customer's whole history.
  expect(rows.reduce((sum, { originData }) => sum + Number(originData.score), 0)).toBe(before - 5);
});

// The first four inputs yield no change at all. The last is a valid number, but exceeds the
// customer's points and fails the later check.
test.each([
  [{ points: '' }, /whole number/],
  [{ points: '0' }, /whole number/],
  [{ points: '1.5' }, /whole number/],
  [{ points: '-3' }, /whole number/],
  [{ points: '999999', deducts: true }, /that many points/],
])('%j is not sent', async (fields, message) => {
  const form = await openForm();
  form.edit(fields);
  await expect(form.save()).rejects.toThrow(message);
  expect(service.callsOf(scoreOps.adjust)).toEqual([]);
});

test('points that a colleague has taken meanwhile are not taken again', async () => {
  // Both forms load before the colleague saves, so both have seen the same points. Starting from
  // 20, the colleague leaves 15, and the first save of 6 is refused with a message naming 15. The
  // form keeps the 6 and now shows 9 as the result, and the second save goes through.
  const [colleague, form] = [await openForm(), await openForm()];
  const before = Number(form.score);
  colleague.edit({ deducts: true, points: '5' });
  await colleague.save();

  form.edit({ deducts: true, points: '6', rem: 'Gift' });
  await expect(form.save()).rejects.toThrow(String(before - 5));
  expect([form.form.points, form.scoreAfter]).toEqual(['6', before - 11]);
  await form.save();
  expect((await openForm()).score).toBe(String(before - 11));
});

test('a clearing can be undone once', async () => {
  const before = (await openForm()).score;
  await container.resolve(ScoreApi).clearScore();
  // Opened after the clearing, so that the clearing is its newest row.
  const form = await openForm();
  const clearing = form.rows[0]!.originData;
  expect([form.score, clearing.cancelFlag]).toEqual(['0', '1']);

  await form.undoClearing(clearing.id);
  // The second attempt must fail, or the points could be given back twice.
  await expect(form.undoClearing(clearing.id)).rejects.toThrow();
  expect((await openForm()).score).toBe(before);
});
