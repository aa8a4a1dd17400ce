/*
 * Tests the lost-and-found helpers by themselves and the pages against the local server. The
 * helpers get plain values, fixed times and mocked binding calls; the page tests render a route,
 * type or press as a user would, and check the screen or the requests that the service recorded.
 * Tag T0001 serves as the one that already has a parcel, and `boundParcel` looks up its bill.
 * Waiting queries such as `findByText` separate the steps, because the answers arrive
 * asynchronously.
 */
import { i18n } from '@client/base/i18n/i18n';
import { KWError } from '@client/base/request/KWError';
import { itemFinderOps, LightTagCode, TAG_IN_USE } from '@client/contract/itemFinder';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { bookOf } from '../../../../local-server/book/bookOf';
import { pickingBillKind } from '../../../../local-server/book/kinds/pickingBill';
import { sendingBills } from '../../../../local-server/book/picking/sendPicked';
import { bindWithConfirmUnbind } from './bindWithConfirmUnbind';
import { formatMultiValue } from './finderTexts';
import { LostAndFoundApi } from './LostAndFoundApi';
import { LostAndFoundFindStore } from './LostAndFoundFindStore';
import { getCachedVerify, parseCallTagResponse, rememberVerify } from './lightTags';

const { t } = i18n;

// Blank texts and the number 7 are dropped and repeats merged before counting: `['A', 'B', 'A',
// 7]` leaves A and B, while `['A', 'A']` is one value and gets no count.
test.each([
  [undefined, 'all', '-'],
  [['', ' '], undefined, '-'],
  [['A', 'B', 'A', 7], 'all', 'A, B'],
  [['A', 'A'], undefined, 'A'],
  [['A', 'B'], undefined, 'A and 2'],
] as const)('%j (%s) is shown as %s', (values, mode, text) => {
  expect(formatMultiValue(values, mode, (count) => `and ${count}`)).toBe(text);
});

test('only answers about the tag itself are remembered, for a minute', () => {
  const texts = { rateLimited: 'wait', failed: 'dark' };
  const results = [
    LightTagCode.LIT,
    LightTagCode.UNKNOWN_TAG,
    LightTagCode.TOO_OFTEN,
    LightTagCode.NO_REPLY,
  ].map((code) => parseCallTagResponse({ code }, texts));
  expect(results.map(({ status, message }) => [status, message])).toEqual([
    ['ok', ''],
    ['invalid', 'dark'],
    ['limited', 'wait'],
    ['failed', 'dark'],
  ]);
  // Stored at time 0, so the entries for the first two answers run out at 60,000; the other two
  // are not stored.
  for (const [index, result] of results.entries()) rememberVerify(`tag${index}`, result, 0);
  expect([0, 1, 2, 3].map((index) => getCachedVerify(`tag${index}`, 59_999)?.status)).toEqual([
    'ok',
    'invalid',
    undefined,
    undefined,
  ]);
  // The limit itself is already too late, as the time must be below it.
  expect(getCachedVerify('tag0', 60_000)).toBeUndefined();
});

test('a tag is taken from another parcel only after a confirmation', async () => {
  const params = { tagCode: 'T1', pickingBillId: '7' };
  // Refuses the first bind and accepts later ones; each further `mockRejectedValueOnce` puts one
  // more refusal in front of that.
  const bindPackage = jest
    .fn()
    .mockRejectedValueOnce(new KWError({ errorCode: TAG_IN_USE }))
    .mockResolvedValue({});
  const unbindPackage = jest.fn().mockResolvedValue({});
  const api = { bindPackage, unbindPackage };
  expect(await bindWithConfirmUnbind(api, params, async () => false)).toEqual({ cancelled: true });
  expect(unbindPackage).not.toHaveBeenCalled();

  // One refusal for the first attempt; the bind after the release falls back to the accepting
  // answer.
  bindPackage.mockRejectedValueOnce(new KWError({ errorCode: TAG_IN_USE }));
  await bindWithConfirmUnbind(api, params, async () => true);
  expect(unbindPackage).toHaveBeenCalledWith({ tagCode: 'T1', unbindType: 2 });

  // Another error code must pass through although `confirm` would agree, so the count of releases
  // stays at one.
  bindPackage.mockRejectedValueOnce(new KWError({ errorCode: -1 }));
  await expect(bindWithConfirmUnbind(api, params, async () => true)).rejects.toThrow();
  expect(unbindPackage).toHaveBeenCalledTimes(1);
});

/**
 * Fires the submit event too, which `changeText` does not send.
 */
const enter = async (label: string, text: string) => {
  const field = await screen.findByLabelText(label);
  fireEvent.changeText(field, text);
  fireEvent(field, 'submitEditing');
};

/** A picking list that has a tag. */
const boundParcel = async () => (await LostAndFoundApi.resolvePackage({ code: 'T0001' })).data!;

test('a tag is bound to the bill that was found, not to one that was typed over', async () => {
  const service = await renderPage('LostAndFoundBind', undefined);
  const { pickingBillNo } = await boundParcel();
  await enter(t('pickingList'), pickingBillNo);
  await screen.findByDisplayValue(`#${pickingBillNo}`);
  await enter(t('lostAndFound_tag_code'), 'T0005');
  await screen.findByText(t('_finder.lit'));

  // No submit follows, so the field now differs from the bill that was looked up, and neither
  // press below may send a bind.
  fireEvent.changeText(await screen.findByLabelText(t('pickingList')), `${pickingBillNo}0`);
  await pressText(t('link'));
  await pressText(t('confirm'));
  expect(service.callsOf(itemFinderOps.bind)).toHaveLength(0);

  // Typing the found number back is enough; no new lookup is submitted.
  fireEvent.changeText(await screen.findByLabelText(t('pickingList')), pickingBillNo);
  await pressText(t('link'));
  await waitFor(() => expect(service.callsOf(itemFinderOps.bind)).toHaveLength(1));
  await waitFor(() => expect(screen.getByLabelText(t('pickingList')).props.value).toBe(''));
});

test('finding a parcel lights its tag, and an unknown number clears what was found', async () => {
  await renderPage('LostAndFoundFind', undefined);
  const { pickingBillNo } = await boundParcel();
  const search = async (text: string) => {
    const field = await screen.findByTestId('list-search');
    fireEvent.changeText(field, text);
    fireEvent(field, 'submitEditing');
  };
  await search(pickingBillNo);
  await screen.findByText(t('_finder.lit'));
  await search('no such parcel');
  await screen.findByText(t('nothingFound'));
  expect(screen.queryByText('T0001')).toBeNull();
});

test('a parcel is found by the codes on its papers', async () => {
  const service = await renderPage('LostAndFoundFind', undefined);
  const book = bookOf(service.state.accountSet('7001'));
  const sentWith = sendingBills(book);
  // Needs a picking bill that also has a sending bill, to have both ids for the codes below.
  const picking = book.validBills(pickingBillKind).find(sentWith)!;
  const { id: deliveryId } = sentWith(picking)!;
  await LostAndFoundApi.bindPackage({ tagCode: 'T0009', pickingBillId: picking.id });

  const tagsOf = async (code: string) =>
    (await LostAndFoundApi.findPackage({ code })).data!.map(({ tagCode }) => tagCode);
  const link = 'https://example.com/d/land';
  // The picking id is read behind `JHD:` and `pId`, the delivery id behind `bId`. Each lookup must
  // also leave an audit record for exactly the scanned code.
  for (const code of [`JHD:${picking.id}`, `${link}?pId=${picking.id}`, `${link}?bId=${deliveryId}`]) {
    expect(await tagsOf(code)).toEqual(['T0009']);
    const audits = await LostAndFoundApi.getAuditList({ scanCode: code, pageNo: 1, pageSize: 1 });
    expect(audits.data!.list).toMatchObject([{ tagCode: 'T0009', isFound: 1 }]);
  }
  // The prefix decides the kind of id: a delivery id behind `JHD:` finds nothing.
  expect(await tagsOf(`JHD:${deliveryId}`)).toEqual([]);
});

test('a scanned code without a parcel keeps the earlier result', async () => {
  await renderPage('LostAndFoundFind', undefined);
  // A store apart from the rendered page, so that `handleSearch` can be called directly.
  const store = new LostAndFoundFindStore();
  await store.handleSearch('T0001');
  expect(store.items).toMatchObject([{ tagCode: 'T0001' }]);
  await store.handleSearch('no such parcel');
  expect(store.items).toMatchObject([{ tagCode: 'T0001' }]);
});

test('a tag that is released is free in the list', async () => {
  await renderPage('LostAndFoundTagList', undefined);
  const { pickingBillNo } = await boundParcel();
  await screen.findByText(new RegExp(pickingBillNo));
  fireEvent.press((await screen.findAllByText(t('unlinkTag')))[0]!);
  await pressText(t('confirm'));
  // The bill number leaves the screen only once the list has been reloaded after the release.
  await waitFor(() => expect(screen.queryByText(new RegExp(pickingBillNo))).toBeNull());
  fireEvent.press(await screen.findByText('T0001'));
  await waitFor(() => expect(currentRoute()).toMatchObject({ params: { tagCode: 'T0001' } }));
  await screen.findByText(t('unlinkTag'));
});
