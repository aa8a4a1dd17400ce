/*
 * Exercises the message list store against a local test service, and the card layout and day text
 * directly. One service and session serve all tests here, and the store is resolved before each of
 * them. The paging tests steer the service by failing or holding its list answer, then compare
 * what the store holds.
 */
import { container } from '@client/base/container/storeContainer';
import { type MessageBody, MessageTag, messageOps } from '@client/contract/messages';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { waitFor } from '@testing-library/react-native';
import { startTestSession } from '@/core/session/testSession';
import { TestService } from '../../../../local-server/testing';
import { HomeMessageListStore } from './HomeMessageListStore';
import { dayText, messageLayout } from './messageLayout';

let service: TestService;
let store: HomeMessageListStore;
beforeAll(async () => {
  service = await TestService.start();
  startTestSession(service);
});
beforeEach(() => {
  store = container.resolve(HomeMessageListStore);
});
afterAll(() => service.stop());

/**
 * Flattens the day groups back into one list, in the order in which they are shown.
 */
const shown = () => store.list.flatMap(({ messageList }) => messageList);

test('pages through every message with one group per day, and repeats a failed page', async () => {
  await store.load(true);
  // The second page fails once. The store has to return to Idle, or the loop below could not ask
  // for that page again.
  service.fail(messageOps.list, { code: -1, msg: 'Busy' });
  await expect(store.load(false)).rejects.toThrow('Busy');
  expect(store.refreshState).toBe(RefreshState.Idle);
  while (store.refreshState !== RefreshState.NoMoreData) await store.load(false);

  // The ids must run 1, 2, 3 and so on without a gap, so a page skipped or added twice after the
  // failure would show up here.
  expect(shown().map(({ id }) => Number(id))).toEqual(shown().map((_, index) => index + 1));
  expect(new Set(shown().map(({ tagOne }) => tagOne))).toEqual(new Set(Object.values(MessageTag)));
  expect(store.list).toHaveLength(14);
});

test('a late page is dropped after a refresh, and a like survives it', async () => {
  await store.load(true);
  // The list answer is kept back until release is called, which lets the refresh below overtake
  // the page requested first.
  const release = service.hold(messageOps.list);
  const sent = service.callsOf(messageOps.list).length;
  const late = store.load(false);
  // The late request must have reached the service before the refresh starts, otherwise there
  // would be nothing to overtake.
  await waitFor(() => expect(service.callsOf(messageOps.list)).toHaveLength(sent + 1));

  // A function rather than a value, so each use looks at the list as it is at that moment.
  const bigOrder = () => shown().find(({ tagOne }) => tagOne === MessageTag.bigOrder)!;
  expect(bigOrder().body).toMatchObject({ likeFlag: '0', likerStr: '' });
  await store.addLikeMsg(bigOrder());
  const liked = bigOrder();
  expect(liked.body).toMatchObject({ likeFlag: '1', likerStr: expect.stringMatching(/./) });

  await store.load(true);
  release();
  await late;
  // Twenty is the first page alone; a late page that was still added would make the list longer.
  expect(shown()).toHaveLength(20);
  // The refreshed message has to carry the like as well, with the same flag and the same names as
  // before the refresh.
  expect(bigOrder()).toEqual(liked);
});

const goods = { styleCode: 'A1', styleName: 'Coat', colorName: 'Red', num: '3' };

// The columns are the case name, the message's tagOne, its body, a text that the card must
// contain, and the expected link.
test.each<[string, string, MessageBody | undefined, string, object | undefined]>([
  [
    'an overstock',
    '89',
    { stockAlertType: '1', data: [{ ...goods, sizeName: 'M' }] },
    'A1  Coat  RedM  Stock over 3',
    { screen: 'StockIn' },
  ],
  [
    'a shortage without a size',
    '89',
    { stockAlertType: '2', data: [goods] },
    'A1  Coat  Stock short by 3',
    { screen: 'StockOut' },
  ],
  ['an alert tagged in its body', '7', { tagOne: '89', stockAlertType: '2' }, '', { screen: 'StockOut' }],
  ['an unknown alert type', '89', { stockAlertType: '3' }, '', undefined],
  ['an unknown kind', '7', { stockAlertType: '1' }, '', undefined],
  [
    'a new order without a phone',
    '40',
    { orderId: '5' },
    'Phone: -',
    { screen: 'SaleOrderBillForm', payLoad: { id: '5' } },
  ],
  ['a new order without a body', '40', undefined, 'Customer: ', undefined],
])('the card of %s', (_, tagOne, body, expected, link) => {
  const layout = messageLayout({ id: '1', tagOne, body });
  const text = layout.lines
    .flat()
    .map((span) => span.text)
    .join('');
  // Every string contains '', so the rows with an empty expected text really check the link and
  // the absence of "undefined".
  expect(text).toContain(expected);
  expect(text).not.toContain('undefined');
  expect(layout.link).toEqual(link);
});

test('the day pill drops the year', () => {
  expect(['2026-03-04', '2026-03-04 10:00', '20260304'].map(dayText)).toEqual(['03-04', '03-04 10:00', '']);
});
