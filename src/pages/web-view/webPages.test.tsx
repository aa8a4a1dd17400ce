/*
 * Runs the web page screens in a stack navigator against simulators of the web view, the device's
 * location and the chat app. `say` sends a message as the page would, `received` takes what the
 * client posted back, and `pages` names the routes on the stack. Each test starts with a newly
 * rendered navigator and an empty list of posted messages.
 */
import { getNetworkConfigParams } from '@client/base/config/networkConfig';
import { container } from '@client/base/container/storeContainer';
import { DialogHost } from '@client/base/dialogs/DialogHost';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { chatApp } from '@client/platform/chat-app/simulator';
import { deviceLocation } from '@client/platform/location/simulator';
import { shownPage } from '@client/platform/web-view/simulator';
import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { master_get_root_state, master_push } from '@/core/navigation/masterDetailNav';
import { setMasterNavigator } from '@/core/navigation/masterNavigator';
import { UserStore } from '@/core/session/UserStore';
import { EWebView } from './EWebView';
import { WebViewScreen } from './WebViewScreen';

/**
 * The address comes from the network configuration, so isKnownPage accepts its origin; the origin
 * of `STRANGER` is meant to be refused.
 */
const KNOWN = `${getNetworkConfigParams().vekWebView}/bill?sessionid=7`;
const STRANGER = 'https://stranger.example/page';

const Stack = createStackNavigator();
/**
 * Serves as both HomeTab and Scan. The tests play the Scan screen themselves by calling the
 * callbacks in its route parameters.
 */
const Empty = () => null;
const STATUS_BAR = 24;

beforeEach(() => {
  // The list belongs to the simulator and outlives a test, so it is emptied in place.
  shownPage.received.length = 0;
  render(
    <SafeAreaInsetsContext.Provider value={{ top: STATUS_BAR, right: 0, bottom: 0, left: 0 }}>
      <LocalizationProvider>
        <NavigationContainer ref={setMasterNavigator}>
          <Stack.Navigator screenOptions={{ headerShown: false, animation: 'none' }}>
            <Stack.Screen name="HomeTab" component={Empty} />
            <Stack.Screen name="WebView" component={WebViewScreen as unknown as typeof Empty} />
            <Stack.Screen name="EWebView" component={EWebView as unknown as typeof Empty} />
            <Stack.Screen name="Scan" component={Empty} />
          </Stack.Navigator>
          <DialogHost />
        </NavigationContainer>
      </LocalizationProvider>
    </SafeAreaInsetsContext.Provider>,
  );
});

/**
 * `params` is spread last, so a test can replace the URL or the title.
 */
const open = (params: object) => act(() => master_push('WebView', { url: KNOWN, title: 'Help', ...params }));
/**
 * `from` names another sender's URL. The async act lets the promises started by the message
 * handler proceed before the test goes on.
 */
const say = (eventType: string, data?: unknown, from?: string) =>
  act(async () => shownPage.say({ eventType, data }, from));
const pages = () => master_get_root_state()?.routes.map(({ name }) => name);
/**
 * Takes the messages out of the list, so a second call returns just those posted since the first.
 */
const received = () => shownPage.received.splice(0).map((text) => JSON.parse(text));

interface ScanParams {
  type: string;
  completeHanlder(code: string): void;
  onClose(reason: string): void;
  registerCloser(close: (reason: string) => void): void;
}
/**
 * Takes the newest Scan route, because an earlier one can still be on the stack.
 */
const scanPage = () =>
  master_get_root_state()?.routes.findLast(({ name }) => name === 'Scan')?.params as ScanParams;

describe('the service’s page', () => {
  test('sets its title, hides the header and closes once', async () => {
    open({});
    expect(screen.getByText('Help')).toBeTruthy();
    await say('setPageTitle', 'Bill 7');
    expect(screen.getByText('Bill 7')).toBeTruthy();
    await say('HIDE_TITLE');
    expect(screen.queryByText('Bill 7')).toBeNull();
    open({});
    // Holds on to one sender, so that both messages below come from the same page.
    const { say: sayAsClosed } = shownPage;
    // The second message arrives when the bridge is already closing and is ignored. Going back
    // twice would leave just HomeTab instead of the first WebView.
    await act(async () => {
      sayAsClosed({ eventType: 'closeApp' });
      sayAsClosed({ eventType: 'closeApp' });
    });
    expect(pages()).toEqual(['HomeTab', 'WebView']);
  });

  // The columns are the name, the request's data, the expected scan type, the scanned code and the
  // data posted to the page. '690' stays a string although it is valid JSON, and '{a' stays as
  // scanned because it cannot be parsed.
  test.each([
    ['a barcode unless it says otherwise', undefined, 'barcode', '690', '690'],
    ['a QR code, whose JSON becomes an object', { codeType: 'qrcode' }, 'qrcode', '{"a":1}', { a: 1 }],
    ['a code that only looks like JSON', { codeType: 'qrcode' }, 'qrcode', '{a', '{a'],
  ])('requests a single scan: %s', async (_, data, type, code, answer) => {
    open({});
    await say('openScanQRCodeDialog', data);
    expect(scanPage()).toMatchObject({ type, shouldGoBackWhenRecieve: true });
    scanPage().completeHanlder(code);
    expect(received()).toEqual([{ eventType: 'scannedQRCode', scopeCode: 'newChain', data: answer }]);
  });

  test('scans continuously until it stops, in one dialog at a time', async () => {
    open({});
    const openScan = () => say('openScanQRCodeDialog', { mode: 'continuous' });
    // No session exists yet, so this must post nothing; the expected messages below begin with the
    // first code.
    await say('closeScanQRCodeDialog');
    await openScan();
    const scan = scanPage();
    // Behaves like a Scan screen that reports its closing, which is what ends the session.
    const close = jest.fn((reason: string) => scan.onClose(reason));
    scan.registerCloser(close);
    // 'A1 ' is posted as 'A1', the following 'A1' is dropped as a repeat, and 'B2' is posted: two
    // messages for three scans.
    for (const code of ['A1 ', 'A1', 'B2']) scan.completeHanlder(code);
    await openScan();
    expect(pages()?.filter((name) => name === 'Scan')).toHaveLength(1);
    await say('closeScanQRCodeDialog');
    expect(received()).toEqual([
      { eventType: 'scannedQRCode', data: 'A1' },
      { eventType: 'scannedQRCode', data: 'B2' },
      { eventType: 'scanQRCodeError', data: { code: 'SCAN_ALREADY_OPEN', message: '已有扫码会话进行中' } },
      { eventType: 'scanQRCodeDialogClosed', data: { reason: 'webview_closed' } },
    ]);
    // The first Scan route is still on the stack, as nothing here pops it. A second one shows that
    // the closed session no longer blocks a new scan.
    await openScan();
    expect(pages()?.filter((name) => name === 'Scan')).toHaveLength(2);
  });

  test("receives the device's position, or the error", async () => {
    open({});
    await say('REUEST_LOCATION');
    // Makes the simulated device refuse its position.
    deviceLocation.isOpen = false;
    await say('REUEST_LOCATION');
    // Restored before the expectations, so a failing one does not leave the simulator switched off
    // for later tests.
    deviceLocation.isOpen = true;
    expect(received()).toEqual([
      {
        eventType: 'REUEST_LOCATION',
        data: { isSuccess: true, message: 'success', position: deviceLocation.position },
      },
      {
        eventType: 'REUEST_LOCATION',
        data: { isSuccess: false, message: 'Location permission was not granted' },
      },
    ]);
  });

  test('shares a card', async () => {
    open({});
    await say('shareWxMiniProgram', { title: 'Bill', miniProgramType: 0, sessionid: '7' });
    // The bridge starts the sharing without awaiting it, so the card may appear after `say` has
    // returned.
    await waitFor(() => expect(chatApp.cards).toHaveLength(1));
    // `sessionid` is gone because the bridge copies just the named fields, and the number 0 has
    // become the string '0'. Fields left undefined do not matter to `toEqual`.
    expect(chatApp.cards[0]).toEqual({ title: 'Bill', platformType: 1, miniProgramType: '0' });
  });
});

test('a third-party page may only set its title and close', async () => {
  open({ url: STRANGER });
  await say('setPageTitle', 'News');
  // Ignored for a foreign page, so the title set before is still visible.
  await say('HIDE_TITLE');
  expect(screen.getByText('News')).toBeTruthy();
  // Neither request may have an effect: no Scan route is pushed and nothing is posted back.
  await say('openScanQRCodeDialog');
  await say('REUEST_LOCATION');
  expect(pages()).toEqual(['HomeTab', 'WebView']);
  expect(shownPage.received).toEqual([]);
  await say('closeApp');
  expect(pages()).toEqual(['HomeTab']);
});

test("the opener receives its page's messages first and may close it, but not those of another origin", async () => {
  // The first result, 1, is truthy but not `true`, so the message goes on to the bridge and sets
  // the title. From the second call on, `true` closes the screen.
  const onMessage = jest.fn().mockReturnValueOnce(1).mockReturnValue(true);
  open({ onMessage });
  // This origin is neither the opened page's nor a known one, so the opener is left out.
  await say('setPageTitle', 'Pay', STRANGER);
  expect(onMessage).not.toHaveBeenCalled();
  await say('setPageTitle', 'Paid');
  expect(screen.getByText('Paid')).toBeTruthy();
  await say('setPageTitle', 'Done');
  expect(onMessage).toHaveBeenCalledTimes(2);
  expect(pages()).toEqual(['HomeTab']);
});

test('a page without a header begins below the status bar', async () => {
  // Adds up the top padding of the native views around the page. Composite components are skipped
  // because they pass the same style on, which would count it twice.
  const topPadding = () => {
    let sum = 0;
    for (let view = screen.getByTestId('web-page').parent; view; view = view.parent)
      if (typeof view.type === 'string')
        sum += Number(StyleSheet.flatten(view.props['style'])?.paddingTop ?? 0);
    return sum;
  };
  open({});
  expect(topPadding()).toBe(0);
  await say('HIDE_TITLE');
  expect(topPadding()).toBe(STATUS_BAR);
  open({ hideNav: true });
  expect(topPadding()).toBe(STATUS_BAR);
});

test('a non-web URL shows no page', () => {
  // Such a URL has no web origin, so WebPageView starts in its failed state.
  open({ url: 'javascript:alert(1)' });
  expect(screen.queryByTestId('web-page')).toBeNull();
  expect(screen.getByText("This page can't be opened")).toBeTruthy();
});

test('a page of the web application receives the current user once it has loaded', async () => {
  const userStore = container.resolve(UserStore);
  // `powerids` and `sessionid` are not among the fields picked for `userInfo`, just as `bossPhone`
  // below is not among the picked dictionaries.
  const user = { id: '101', name: 'Chen', invid: '1', cluster: 'c1', powerids: '320', sessionid: 's1' };
  userStore.user = user;
  userStore.basicDictModel = { sql_year: [{ id: '1', name: '2026' }], bossPhone: '138' };
  const onMessage = jest.fn();
  act(() =>
    master_push('EWebView', { route: '/staff', bizParams: { _cid: 'own', staffId: '7' }, onMessage }),
  );
  expect(shownPage.url).toContain('/#/staff?');
  // The opener's `_cid` has replaced the user's cluster 'c1'.
  expect(decodeURIComponent(shownPage.url)).toContain('{"_cid":"own","staffId":"7"}');

  // The session data answers `webLoaded`, but not when a foreign page sends it.
  await say('webLoaded', undefined, STRANGER);
  expect(shownPage.received).toEqual([]);
  await say('webLoaded');
  const [{ data }] = received();
  expect(data.requestCommonParam).toMatchObject({ sessionid: 's1' });
  // The cluster arrives as `_cid`, and fields the user lacks, such as `rolename`, are left out.
  expect(data.userInfo).toEqual({ id: '101', name: 'Chen', invid: '1', _cid: 'c1' });
  expect(data.basicDictModel).toEqual({ sql_year: [{ id: '1', name: '2026' }] });

  await say('saved', 5);
  // Here the opener gets the parsed event, whereas a bridged page's opener gets the raw message.
  expect(onMessage).toHaveBeenCalledWith({ eventType: 'saved', data: 5 });
  await say('onClose');
  await waitFor(() => expect(pages()).toEqual(['HomeTab']));
});

test('malformed JSON from a foreign page is ignored', async () => {
  const show = jest.spyOn(toast, 'show');
  open({});
  // The text contains a brace, so parsing is tried and fails. For a known page the error would
  // reach the user as a toast.
  await act(async () => shownPage.say('{x', STRANGER));
  expect(show).not.toHaveBeenCalled();
});

// The browser case reports its loads without a URL, the Android case with one.
test.each([
  ['a browser', undefined, undefined],
  ['Android', KNOWN, STRANGER],
])(
  'on %s, a close button appears when the web application leads to a foreign page',
  async (_, own, foreign) => {
    const close = () => screen.queryByLabelText(i18n.t('close'));
    act(() => master_push('EWebView', { route: '/staff' }));
    act(() => shownPage.load(own));
    await say('webLoaded');
    expect(close()).toBeNull();
    // Unlike the first load, this one is not followed by `webLoaded`. In the browser case that is
    // the sole difference between the two pages.
    act(() => shownPage.load(foreign));
    fireEvent.press(close()!);
    await waitFor(() => expect(pages()).toEqual(['HomeTab']));
  },
);
