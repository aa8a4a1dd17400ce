/*
 * Tests the match store without a screen, along with the row rules and the local goods check it
 * works with. One test service runs for the whole file and is reset before each test; a test
 * alters its answers, data or timing and then calls the store as the page would. The cases
 * concentrate on outcomes that are hard to reach by pressing: late answers, odd values from the
 * service and failed reads.
 */
import { container } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import type { AnswerOf } from '@client/contract/operation';
import { type SelvoDetail, selvoOps } from '@client/contract/selvo';
import { waitFor } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { BillType } from '@/billing/BillType';
import type { BillFormParams } from '@/billing/screen/BillFormParams';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { startTestSession } from '@/core/session/testSession';
import { skus, styles } from '../../../local-server/seed/goods';
import { TestService } from '../../../local-server/testing';
import { ensureSelvoLocalGoods } from './localGoodsGuard';
import { SelvoMatchStore } from './SelvoMatchStore';
import { getRowView, isMatched } from './selvoRows';

const CODE = 'SELVO:7002.800044';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());
// The reset comes first, so that each session starts on the service's initial state.
beforeEach(() => {
  service.reset();
  startTestSession(service);
});

/**
 * All three own IDs. The cases below show that they are needed but not enough: MANUAL with just a
 * style is unmatched, and COLOR_PENDING is unmatched even with all three.
 */
const ownSku = { localStyleId: 9, localColorId: '2', localSizeId: '4' };

test.each([
  ['MANUAL', ownSku, true],
  ['MANUAL', { localStyleId: 9 }, false],
  ['COLOR_PENDING', ownSku, false],
  ['STYLE_DISABLED', ownSku, false],
])('a line in the state %s with %j is matched: %s', (matchState, own, expected) => {
  expect(isMatched({ matchState, ...own })).toBe(expected);
});

// The row has no own style of its own, so code A and the name Coat in the description can come
// only from the first candidate.
test('a line whose proposed style has no colours and sizes names it and asks for both', () => {
  const candidates = [{ styleId: 9, code: 'A', name: 'Coat', fileid: '' }];
  const row = { matchState: 'COLOR_PENDING', candidates, colorName: 'Red', sizeName: 'M' };
  expect(getRowView(row as SelvoDetail, false, { canCreateGoods: true })).toMatchObject({
    descI18nKey: 'selvoDescColorPendingBoth',
    descParams: { styleCode: 'A', styleName: 'Coat', color: 'Red', size: 'M' },
  });
});

// The mark comes in several types. The text '0' and the empty array are both true in JavaScript,
// so a plain truth test would report skipped charges for them.
test.each([
  [undefined, false],
  ['', false],
  ['0', false],
  [false, false],
  [[], false],
  ['1', true],
  [2, true],
  [true, true],
  [[{ name: 'Freight' }], true],
])('the mark %j of skipped charges means %s', async (specialSkipped, expected) => {
  service.change<AnswerOf<typeof selvoOps.preview>>(selvoOps.preview, ({ data }) => ({
    data: { ...data, specialSkipped },
  }));
  const store = container.resolve(SelvoMatchStore);
  await store.open(CODE);
  expect(store.hasSkippedCharges).toBe(expected);
});

// Covers two overlaps: a save that is answered after another bill was opened, and a preview that
// is answered after a newer one. In both, the bill opened last must stay as it is.
test('a late answer for the former code changes nothing', async () => {
  const store = container.resolve(SelvoMatchStore);
  await store.open(CODE);
  const [row] = store.details;
  // The save is held back while the second bill opens, so its answer arrives for a bill that is no
  // longer shown and must not enter sessionRels.
  const release = service.hold(selvoOps.saveRel);
  const relating = store.confirmRelate(row!, '9003', '2', '4');
  await store.open('SELVO:7002.800510');
  release();
  await relating;
  expect(store.sessionRels).toEqual([]);
  expect(store.src?.sn).toBe('800510');

  // The older preview is released after the newer one has finished. Without a check for the latest
  // request, its answer would put the first bill back.
  const releaseFirst = service.hold(selvoOps.preview);
  const first = store.open(CODE);
  await store.open('SELVO:7002.800510');
  releaseFirst();
  await first;
  expect(store.src?.sn).toBe('800510');
});

// The bill's line is doubled in the store, then an own style with the partner's code is added to
// the service. Relating the first line should also make the store match its twin.
test('a new style also matches the other lines of the partner style', async () => {
  const store = container.resolve(SelvoMatchStore);
  await store.open(CODE);
  const [row] = store.details.filter(({ styleCode }) => styleCode === 'HZ105');
  // The copy needs a rowKey of its own, as the lines are told apart by it. The change runs as a
  // MobX action because details is observable state.
  runInAction(() => {
    store.details = [...store.details, { ...row!, rowKey: 'second' }];
  });

  // The spread seed rows fill the fields that don't matter here; the values after them win. Style
  // 9100 gets exactly one colour, 12, and one size, 5, and the SKU joins the two.
  const set = service.state.accountSet('7001');
  const [color, size] = ['12', '5'];
  const style = {
    ...set.table(styles).get('9001'),
    id: '9100',
    code: 'HZ105',
    colorids: color,
    sizeids: size,
  };
  set.table(styles).add(style);
  set
    .table(skus)
    .add({ ...set.table(skus).all()[0]!, id: '1', styleid: '9100', colorid: color, sizeid: size });
  await store.relateAfterCreateGoods(row!, {
    ...{
      styleId: '9100',
      code: 'HZ105',
      name: '',
      colorId: color,
      colorName: '藏青',
      sizeId: size,
      sizeName: 'L',
    },
    ...{ colorSids: [color], colorNames: ['藏青'], sizeSids: [size], sizeNames: ['L'] },
  });
  const states = () =>
    store.details.filter(({ styleCode }) => styleCode === 'HZ105').map(({ matchState }) => matchState);
  // The first line is RELATED by the explicit choice, the second AUTO_EXACT by matching. waitFor
  // allows the second to change after the call above has resolved.
  await waitFor(() => expect(states()).toEqual(['RELATED', 'AUTO_EXACT']));
});

// The same bill is exported twice with different types: a sales bill keeps the returned -1, a
// stock count gets no negative line.
test.each([
  ['a sales bill', [-1], BillType.Sale],
  ['a stock count', [], BillType.check],
])('%s receives the returned quantities %j', async (_, returned, billType) => {
  await startLoadedTestSession(service);
  // The empty implementation stops real navigation, so the parameters meant for the bill form can
  // be read from the call.
  const navigate = jest.spyOn(masterNavigator, 'navigate').mockImplementation(() => {});
  const store = container.resolve(SelvoMatchStore);
  await store.open(CODE);
  await store.chooseBillType(String(billType));
  const { skus: lines = [] } = navigate.mock.lastCall![1] as BillFormParams;
  // Restored after the call was read and before the expectations, so a failing one does not leave
  // navigation replaced for later tests.
  navigate.mockRestore();
  // Without this, an export with no lines at all would pass the stock count case.
  expect(lines.length).toBeGreaterThan(0);
  expect(lines.map(({ num }) => Number(num)).filter((num) => num < 0)).toEqual(returned);
});

test('a toast says that the own style has no SKU of the chosen colour and size', async () => {
  const show = jest.spyOn(toast, 'show');
  const store = container.resolve(SelvoMatchStore);
  await store.open(CODE);
  // The own style has both, in other SKUs.
  const { styleid } = service.state.accountSet('7001').table(skus).all()[0]!;
  // The missing SKU is a normal result and not a rejection. Since the colour and size sheet closes
  // on matched alone, it stays open here and the toast tells why.
  expect(await store.confirmRelate(store.details[0]!, styleid, '999', '999')).toBe('colorPending');
  expect(show).toHaveBeenCalledWith(i18n.t('selvoSkuMissing'));
  show.mockRestore();
});

// Two different codes share the not-found text, while a foreign bill has its own. loading must be
// false as well, so the page can offer a retry instead of waiting.
test.each([
  ['SELVO:7002.1', 'selvoErrorNotFound'],
  ['SELVO:7009.800044', 'selvoErrorNotFound'],
  ['SELVO:7002.800001', 'selvoErrorForeign'],
])('the code %s is explained by %s', async (code, errorKey) => {
  const store = container.resolve(SelvoMatchStore);
  await store.open(code);
  expect(store).toMatchObject({ errorKey, loading: false });
});

// Each inner list answers one read of the local IDs: the first before the sync, the second after
// it. Numbers count as equal to the same IDs in text, as [1, 2] satisfies '1' and '2'. A failed
// first read lets the user go on, but a failed second one does not, because '2' is already known
// to be missing.
test.each([
  ['has all styles', [['1', '2']], { ok: true, synced: false }],
  ['gets them', [['1'], [1, 2]], { ok: true, synced: true }],
  ['still lacks one', [[], ['1']], { ok: false, reason: 'stillMissing', missing: ['2'] }],
  ['cannot be read', [], { ok: true, synced: false }],
  ['cannot be read after the sync', [[1]], { ok: false, reason: 'syncFailed', missing: ['2'] }],
])('the local database %s', async (_, found, result) => {
  // A copy, because shift below takes the answers out one by one and would otherwise empty the
  // test table.
  const reads = [...found];
  // When no list is left, shift gives undefined and the read rejects. An empty list is still an
  // answer, meaning that no style was found.
  const fetchLocalIds = async () => reads.shift() ?? Promise.reject(new Error('closed'));
  // The sync does nothing; its effect is played by the second list.
  const operations = { fetchLocalIds, sync: async () => {}, log: () => {} };
  expect(await ensureSelvoLocalGoods(['1', '2'], operations)).toEqual(result);
});
