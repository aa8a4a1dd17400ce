/*
 * Tests the commission ranking page against the local test service, judging it by the requests it
 * sends and by what it passes to the detail page. The first test counts the first-page requests
 * after each press and compares their parameters. The second stores choices before launch, opens a
 * staff member and plays the web page's side of the message exchange.
 */
import { localStorage } from '@client/base/storage/localStorage';
import { commissionOps } from '@client/contract/commission';
import { shownPage } from '@client/platform/web-view/simulator';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { renderPage } from '@/app/testing/renderPage';
import type { TestService } from '../../../local-server/testing';

const login = '13800000015';

/**
 * Requests for later pages are left out, so each reload of the ranking counts once however far the
 * list has paged. The parameter is compared as the string '1'.
 */
const firstPages = (service: TestService) =>
  service
    .callsOf(commissionOps.ranking)
    .map(({ params }) => params)
    .filter(({ pageNo }) => pageNo === '1');

test('a sort takes one request per press, and a sort by name follows the tab', async () => {
  const service = await renderPage('vek-commission', undefined, { login });
  await screen.findByText('Mia Walker');
  screen.getByTestId('medal_3');
  const presses = [
    ['button', 'Salesperson'],
    ['tab', 'Designer'],
    ['button', 'Designer'],
    ['button', 'Designer'],
  ] as const;
  // The launch has already made one request, so the press at index 0 must bring the count to 2 and
  // the last one, at index 3, to 5. Waiting after each press keeps the requests in order.
  for (const [index, [role, name]] of presses.entries()) {
    fireEvent.press(screen.getByRole(role, { name }));
    await waitFor(() => expect(firstPages(service)).toHaveLength(index + 2));
  }
  await screen.findByText('Lena Hart');
  // `filter(Boolean)` drops absent parameters but keeps the string '0', which is truthy. The last
  // three rows show the cycle of the name sort: '0', then '1', then no sort at all.
  expect(
    firstPages(service).map(({ ruleType, orderBy, orderByDesc, shopid, roleId }) =>
      [ruleType, orderBy, orderByDesc, shopid, roleId].filter(Boolean),
    ),
  ).toEqual([
    ['1'],
    ['1', 'deliverName', '0'],
    ['2', 'designerName', '0'],
    ['2', 'designerName', '1'],
    ['2'],
  ]);
});

test("restores only this company's choices, and passes the shop and the session to the detail page", async () => {
  const service = await renderPage('vek-commission', undefined, {
    login,
    // Both choices are stored with id '2', yet only the shop is expected in the request below; the
    // stored role must be dropped.
    async beforeLaunch() {
      await localStorage.save({ key: 'CommissionRankingShop', data: { id: '2', name: 'Riverside Arcade' } });
      await localStorage.save({ key: 'CommissionRankingRole', data: { id: '2', name: 'Tailor' } });
    },
  });
  fireEvent.press(await screen.findByText('Jack Turner'));
  const [{ shopid, roleId, prodate1, prodate2, sessionid } = {}] = firstPages(service);
  expect([shopid, roleId]).toEqual(['2', undefined]);

  await screen.findByTestId('web-page');
  // The page's route and query stand behind the '#', so `URL.searchParams` would not find them;
  // the text is split by hand instead.
  const [route, query] = shownPage.url.split('#')[1]!.split('?');
  expect(route).toBe('/staff-commission/detail');
  expect(JSON.parse(new URLSearchParams(query).get('bizParams')!)).toEqual({
    ...{ staffId: '104', inSlide: '1', ruleType: 1 },
    ...{ shopId: '2', dateStart: prodate1, dateEnd: prodate2 },
  });
  act(() => shownPage.say({ eventType: 'webLoaded' }));
  expect(JSON.parse(shownPage.received[0]!).data).toMatchObject({
    requestCommonParam: { sessionid },
    userInfo: { id: '101' },
  });
  act(() => shownPage.say({ eventType: 'onClose' }));
  await waitFor(() => expect(screen.queryByTestId('web-page')).toBeNull());
});
