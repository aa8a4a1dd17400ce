/*
 * Checks against a local test service how long the statistics filter lives, by reading the
 * parameters of the recorded requests.
 */
import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { partnerOps } from '@client/contract/partners';
import { startTestSession } from '@/core/session/testSession';
import { TestService } from '../../../../local-server/testing';
import { StatisticsListStore } from './StatisticsListStore';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

/** Opens the page, and returns what it asks for. */
async function open(brandid?: string) {
  // Each call resolves the page's store anew, so a brand can carry over only through the shared
  // filter store.
  const store = container.resolve(StatisticsListStore);
  if (brandid) store.filterStore!.changeFilterParam('brandid', brandid, 'Brand');
  await store.load(true);
  return service.callsOf(partnerOps.statistics).at(-1)!.params;
}

test('the filter outlives the page, but not the session', async () => {
  startTestSession(service);
  expect(await open('2')).toMatchObject({ brandid: '2', pageSize: '24' });
  expect(await open()).toMatchObject({ brandid: '2' });
  // Drops the singletons, and the filter with them. The session is started again before the next
  // load.
  clearGlobalData();
  startTestSession(service);
  expect(await open()).not.toHaveProperty('brandid');
});
