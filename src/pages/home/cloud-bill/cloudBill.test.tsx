/*
 * Drives the catalogue screen through simulators of the web page and the chat app, with a local
 * service behind them. Messages are sent as the page would send them, and the tests look at the
 * resulting cards, launches, routes, toasts and logins. Failures are set on the simulators or the
 * service beforehand, so their order relative to the messages matters.
 */
import { container } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { cloudBillOps } from '@client/contract/goods';
import { settingOps } from '@client/contract/settings';
import { chatApp } from '@client/platform/chat-app/simulator';
import { shownPage } from '@client/platform/web-view/simulator';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { currentRoute, type PageOptions, renderPage } from '@/app/testing/renderPage';
import { master_push } from '@/core/navigation/masterDetailNav';
import { GoodsListStore } from '@/pages/goods-flow/list/GoodsListStore';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';

/**
 * Sends one message and lets its effects settle; without `from` it comes from the shown page
 * itself.
 */
const say = (eventType: string, data?: unknown, from?: string) =>
  act(async () => void shownPage.say({ eventType, data }, from));

/**
 * Resets the chat app first, since its recorded cards and launches outlive a test, and waits until
 * the configuration has loaded and the web page is there.
 */
async function openCatalogue(options?: PageOptions) {
  chatApp.reset();
  const service = await renderPage('CloudBill', undefined, options);
  await screen.findByTestId('web-page');
  return service;
}

// Takes the spy off `toast.show` again.
afterEach(() => jest.restoreAllMocks());

test('handles the messages of its own page and ignores those of other sites', async () => {
  const service = await openCatalogue();
  const card = { title: 'Spring', userName: 'from_page', path: 'p', miniProgramType: 2 };
  // The stranger's address carries the page's own URL in its query, so a check that merely
  // searched for that URL would let these messages through.
  for (const eventType of ['shareWxMiniProgram', 'launchMini', 'openVEKBill', 'shareWechat'])
    await say(eventType, { ...card, url: 'https://a.example' }, `https://stranger.example/?${shownPage.url}`);
  expect(service.callsOf(cloudBillOps.originalId)).toEqual([]);
  expect([chatApp.launched, chatApp.shares, currentRoute().name]).toEqual([[], [], 'CloudBill']);

  // Holding the id request keeps the first share unfinished, so the second message meets the busy
  // flag and its card is dropped.
  const release = service.hold(cloudBillOps.originalId);
  await say('shareWxMiniProgram', card);
  await say('shareWxMiniProgram', { ...card, title: 'Ignored' });
  release();
  await waitFor(() => expect(chatApp.cards).toHaveLength(1));
  // With the request failing, the next card must fall back to the id sent by the page.
  service.fail(cloudBillOps.originalId, { code: -1, msg: 'Busy' });
  await say('shareWxMiniProgram', card);
  await waitFor(() => expect(chatApp.cards).toHaveLength(2));
  expect(chatApp.cards).toMatchObject([
    { title: 'Spring', userName: 'sample_catalogue', miniProgramType: '2' },
    { title: 'Spring', userName: 'from_page' },
  ]);

  // '1' is read as the number 1, and the unreadable 'x' falls back to 0.
  for (const miniprogramType of ['1', 'x']) await say('launchMini', { ...card, miniprogramType });
  expect(chatApp.launched.map(({ miniProgramType }) => miniProgramType)).toEqual([1, 0]);
  await say('shareWechat', { url: 'https://a.example' });
  expect(chatApp.shares).toMatchObject([{ content: { url: 'https://a.example' } }]);
  await say('setTitle', 'New arrivals');
  screen.getByText('New arrivals');
  await say('openVEKBill');
  expect(currentRoute()).toMatchObject({ name: 'SaleBillByOrderList', params: { shopId: '1' } });
});

test('reports failures, and shows the error page only when it cannot go back', async () => {
  await openCatalogue();
  const shown = jest.spyOn(toast, 'show');
  chatApp.failure = new Error('refused');
  await say('launchMini', { userName: 'a', path: 'p' });
  // Cut off in the middle, so parsing fails and the toast shows the parser's message.
  await act(async () => shownPage.say('{"eventType":'));
  // One step of history lets the first failure end in going back with a toast. The next failure
  // finds none left, so the error page replaces the web page until it is retried.
  shownPage.historyDepth = 1;
  act(() => shownPage.fail(-2));
  expect(shown.mock.calls.map(([text]) => text)).toEqual([
    'Could not open the mini program, please try again',
    expect.stringContaining('JSON'),
    'Something went wrong, please try again (-2)',
  ]);

  screen.getByTestId('web-page');
  act(() => shownPage.fail(-2));
  expect(screen.queryByTestId('web-page')).toBeNull();
  fireEvent.press(screen.getByText('Tap to try again'));
  screen.getByTestId('web-page');
});

test('loads its page again when it is opened after goods were listed', async () => {
  const service = await openCatalogue({ login: ENGLISH_LOGIN });
  // Each load of the page needs one trust login, so the number of logins shows how often it was
  // loaded.
  const numLogins = () => service.callsOf(settingOps.marketTrustLogin).length;
  expect(numLogins()).toBe(1);
  act(() => master_push('GoodsList'));
  const store = container.resolve(GoodsListStore);
  // Lists goods while the catalogue lies beneath the goods list, so the change has to wait.
  await act(() => store.marketGoodsToCloudBill(true, '10003'));
  expect(numLogins()).toBe(1);
  // Going back brings the catalogue into focus, which is the moment when the second login is due.
  fireEvent.press(await screen.findByTestId('header_back'));
  await waitFor(() => expect(numLogins()).toBe(2));
});
