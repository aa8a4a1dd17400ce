import { container } from '@client/base/container/storeContainer';
import { selvoOps } from '@client/contract/selvo';
import { startTestSession } from '@/core/session/testSession';
import { TestService } from '../../../local-server/testing';
import { ensureSelvoLocalGoods } from './localGoodsGuard';
import { SelvoMatchStore } from './SelvoMatchStore';

const CODE = 'SELVO:7002.800044';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());
beforeEach(() => {
  service.reset();
  startTestSession(service);
});

test('a late answer for the former code changes nothing', async () => {
  const store = container.resolve(SelvoMatchStore);
  await store.open(CODE);
  const [row] = store.details;
  const release = service.hold(selvoOps.saveRel);
  const relating = store.confirmRelate(row!, '9003', '2', '4');
  await store.open('SELVO:7002.800510');
  release();
  await relating;
  expect(store.sessionRels).toEqual([]);
  expect(store.src?.sn).toBe('800510');

  const releaseFirst = service.hold(selvoOps.preview);
  const first = store.open(CODE);
  await store.open('SELVO:7002.800510');
  releaseFirst();
  await first;
  expect(store.src?.sn).toBe('800510');
});

test.each([
  ['SELVO:7002.1', 'selvoErrorNotFound'],
  ['SELVO:7009.800044', 'selvoErrorNotFound'],
  ['SELVO:7002.800001', 'selvoErrorForeign'],
])('the code %s is explained by %s', async (code, errorKey) => {
  const store = container.resolve(SelvoMatchStore);
  await store.open(code);
  expect(store).toMatchObject({ errorKey, loading: false });
});

test.each([
  ['has all styles', [['1', '2']], { ok: true, synced: false }],
  ['gets them', [['1'], [1, 2]], { ok: true, synced: true }],
  ['still lacks one', [[], ['1']], { ok: false, reason: 'stillMissing', missing: ['2'] }],
  ['cannot be read', [], { ok: true, synced: false }],
  ['cannot be read after the sync', [[1]], { ok: false, reason: 'syncFailed', missing: ['2'] }],
])('the local database %s', async (_, found, result) => {
  const reads = [...found];
  const fetchLocalIds = async () => reads.shift() ?? Promise.reject(new Error('closed'));
  const operations = { fetchLocalIds, sync: async () => {}, log: () => {} };
  expect(await ensureSelvoLocalGoods(['1', '2'], operations)).toEqual(result);
});
