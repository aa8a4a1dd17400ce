/*
 * Drives the settings pages through their visible texts against a local test service. Each page
 * test opens a page by name with `renderPage`, presses or types as a user would, and then checks
 * the route, the stores and database of the device, or the state and recorded calls of the
 * service. Hooks passed to `renderPage` prepare data before the launch or before the page opens,
 * and `change`, `fail` and `hold` alter what the service answers. Much of the state sits in the
 * shared container and in modules, so tests read it back from there instead of from the rendered
 * page.
 */
import { container } from '@client/base/container/storeContainer';
import { layers } from '@client/base/dialogs/layers';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { netRequest } from '@client/base/request/netRequest';
import { homeOps } from '@client/contract/home';
import { offeredParams } from '@client/contract/offeredParams';
import { paramOps } from '@client/contract/params';
import { permissionMap } from '@client/contract/permissions';
import { settingOps } from '@client/contract/settings';
import { userDataOps } from '@client/contract/userData';
import { AppBits } from '@client/contract/values';
import { logFile } from '@client/platform/log-file/simulator';
import { shownPage } from '@client/platform/web-view/simulator';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { payWayItems } from '@/billing/items/itemMakers';
import { AccountBanksSvc } from '@/billing/money/AccountBanksSvc';
import { PayKey } from '@/billing/money/payWays';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { biometry } from '@/core/session/biometry';
import { keptPasswords } from '@/core/session/keptPasswords';
import { lastLogin } from '@/core/session/lastLogin';
import { UserStore } from '@/core/session/UserStore';
import { GoodsUploadQueueStore } from '@/pages/goods-flow/upload-queue/GoodsUploadQueueStore';
import type { UploadTask } from '@/pages/goods-flow/upload-queue/uploadTask';
import { bookOf } from '../../../../local-server/book/bookOf';
import { SEPARATE_DELIVERY_LOGIN } from '../../../../local-server/seed/accounts';
import { styles } from '../../../../local-server/seed/goods';
import { partners } from '../../../../local-server/seed/partners';
import type { TestService } from '../../../../local-server/testing';
import { getOfferedParams } from './params/paramTree';

const OWNER = '13800000001';

/**
 * Waits until the text appears and presses its last match in the tree. Several elements can carry
 * the same text, such as a button on the page and one in a dialog, and the one rendered last is
 * taken. If nothing matches in time, `findAllByText` rejects and the test fails here.
 */
const press = async (text: string | RegExp) => {
  const element = (await screen.findAllByText(text)).at(-1)!;
  await act(async () => fireEvent.press(element));
};
const type = (label: string, text: string) =>
  act(async () => fireEvent.changeText(screen.getByLabelText(label), text));
const untilLoggedOut = () => waitFor(() => expect(currentRoute().name).toBe('Login'));
/**
 * Stores biometric login with a password for `OWNER`. It is passed as `beforeOpen`, so the page
 * finds the choice already made when it opens.
 */
const withBiometry = () =>
  biometry.setConfig(OWNER, { isOpenBiometry: true, hasPwd: true, password: '123456' });

// The biometric choice is stored under the login, so one left behind would be found by the next
// test that signs in as `OWNER`.
afterEach(() => biometry.remove(OWNER));

describe('the settings page', () => {
  // The second column is both part of the title and the expected password: keeping biometry on
  // keeps '123456', turning it off leaves `undefined`.
  test.each([
    ['Log out and keep it on', '123456'],
    ['Log out and turn off', undefined],
  ])('"%s" leaves the stored password %s', async (button, password) => {
    await renderPage('Setting', undefined, { beforeOpen: withBiometry });
    await press('Sign out');
    await press(button);
    await untilLoggedOut();
    expect(await keptPasswords.get(OWNER)).toBe(password);
    // For '123456' the expression gives `true`, for `undefined` it gives `undefined`. The second
    // row therefore passes if the whole entry is gone, but not if the flag is still `true`.
    expect(biometry.info.configByUser[OWNER]?.isOpenBiometry).toBe(password && true);
  });

  test('the back key only closes the biometric question', async () => {
    await renderPage('Setting', undefined, { beforeOpen: withBiometry });
    await press('Sign out');
    // Closes the open question by its id, without pressing either of its buttons. `void` drops the
    // result, so that `act` gets a callback that returns nothing.
    await act(() => void layers.close(layers.staying[0]!.id));
    // The route is checked only after the layers are gone; checked earlier, a logout that follows
    // the closing would be missed.
    await waitFor(() => expect(layers.getSnapshot()).toEqual([]));
    expect(currentRoute().name).toBe('Setting');
    expect(biometry.info.configByUser[OWNER]?.isOpenBiometry).toBe(true);
  });

  test('pictures that are still uploading are mentioned before the user changes the company or logs out', async () => {
    await renderPage('PersonalCenter', undefined, { login: '13800000002' });
    // Only the fields the test needs are filled in, hence the cast below. A failed task counts as
    // unfinished too, even with no pending images.
    const task: Partial<UploadTask> = { status: 'failed', pendingImages: [], failedIndices: [] };
    act(() =>
      runInAction(() => {
        // The queue is replaced directly in the shared store, so no real upload has to be started.
        // The change is wrapped in an action because the store is observed.
        container.resolve(GoodsUploadQueueStore).tasks = [task as UploadTask];
      }),
    );
    // Choosing another company must first bring up the question. Cancelling it has to leave the
    // user in company 7001.
    await press('Company');
    await press('杭州分公司');
    await screen.findByText(/still uploading/);
    await press('Cancel');
    // Takes down what the portal still shows, so that the second half starts from the plain page.
    await act(() => modalPortal.hide());
    expect(container.resolve(UserStore).bizUnitId).toBe('7001');

    // The same task is still in the queue, so logging out asks as well. This time the question is
    // confirmed, which shows that it warns but does not block.
    await press('Sign out');
    await screen.findByText(/still uploading/);
    await press('Confirm');
    await untilLoggedOut();
  });

  test.each([
    ['1.0.0', 'You have the latest version'],
    ['1.0.1', 'A new version is here'],
    ['', 'A new version is here'],
  ])('the server version "%s" shows "%s"', async (version, text) => {
    const service = await renderPage('Setting', undefined);
    // The release is replaced after the page has opened and before the press, so a version read
    // while opening would not be the one under test.
    service.change(homeOps.clientRelease, { data: { version } });
    await press('Version');
    await screen.findByText(text);
  });
});

test('a phone is not offered the settings of a pad, and a switch is stored on the device', async () => {
  await renderPage('PersonalSettingScreen', undefined);
  const toggle = await screen.findByLabelText('Large text for goods');
  // Fires the event of the switch itself, since a press on its label would not carry the new
  // value.
  await act(async () => fireEvent(toggle, 'valueChange', true));
  // `queryByText` returns null for a missing text, where `getByText` would throw before the
  // expectation is reached.
  expect(screen.queryByText('Two-pane layout')).toBeNull();
  // Reads the settings back through the store instead of looking at the switch. The value is kept
  // as the number 1, not as `true`.
  const [group] = await container.resolve(UserStore).loadPersonalSettingMessage();
  expect(group?.data).toContainEqual(expect.objectContaining({ code: 'big_font_goods', value: 1 }));
});

describe('system parameters', () => {
  test('the tree offers every parameter once, and the limit of lines only where it applies', () => {
    // Replaces the user in the shared store by one that has nothing but `appBits`, then collects
    // the codes of the tree. `getOfferedParams` takes no argument, so the session is the only way
    // to steer it.
    const offeredIn = (appBits: AppBits) => {
      runInAction(() => Object.assign(container.resolve(UserStore), { user: { appBits } }));
      return getOfferedParams().map(({ code }) => code);
    };
    // Both sides are sorted because the order of the tree is not the point here. A code that
    // appears twice makes the left list longer and fails the comparison, as does a missing one.
    expect(offeredIn(AppBits.Pro).sort()).toEqual(Object.keys(offeredParams).sort());
    expect(offeredIn(AppBits.Altimo)).not.toContain('max_manyadd_rownum');
  });

  test('a choice is saved, followed by the session and announced', async () => {
    const onChanged = jest.fn();
    // The listener has to be in place before the choice is made, or the announcement would be
    // missed.
    const subscription = DeviceEventEmitter.addListener(EventTypes.SYS_PARAMS_CHANGED, onChanged);
    await renderPage('ParamGroup', undefined);
    await press('Sales');
    await press('Quick billing');
    // Asking for the unchecked radio proves that the parameter was off before the press. Waiting
    // for the checked one then shows that the choice was taken over.
    fireEvent.press(await screen.findByRole('radio', { name: 'On', checked: false }));
    await screen.findByRole('radio', { name: 'On', checked: true });
    expect(container.resolve(BizParamsStore).isQuickBilling()).toBe(true);
    // Comparing the whole list of calls also proves that the change is announced once. Note the
    // value: 'On' is announced as '0' for this parameter, and `isQuickBilling` is true with it.
    expect(onChanged.mock.calls).toEqual([[{ code: 'sc_quick_billing_mode', data: '0' }]]);
    subscription.remove();
  });

  test('separate delivery bills are not switched off without naming the pieces that sales still owe', async () => {
    // The login belongs to seeded data with separate delivery, where sales still have pieces to
    // deliver.
    const service = await renderPage(
      'ParamValue',
      { code: 'sales_deliver_separate_mode' },
      { login: SEPARATE_DELIVERY_LOGIN },
    );
    await press('Off');
    // The pattern wants a first digit from 1 to 9, so a message that names 0 pieces does not pass.
    await screen.findByText(/still to deliver: [1-9]/);
    await press('Cancel');
    // Cancelling must stop before the request. The second round then confirms the same question,
    // and the mode is off in the session.
    expect(service.callsOf(paramOps.save)).toEqual([]);
    await press('Off');
    await press('Confirm');
    await waitFor(() => expect(container.resolve(BizParamsStore).getUseSaleSeparate()).toBe(false));
  });

  test.each([
    ['sc_money_symbol', () => screen.findByDisplayValue('¥')],
    ['sales_show_ext_price', () => screen.findByRole('radio', { name: 'On', checked: true })],
  ] as const)('the value of %s that applies is shown before one was saved', async (code, find) => {
    // Takes the value and `sid` out of the reply, which is how the page meets a parameter that was
    // never saved. It is done before opening, so the first load already gets this reply.
    const leaveOut = { val: undefined, sid: undefined };
    const beforeOpen = (service: TestService) => service.change(paramOps.detail, leaveOut);
    await renderPage('ParamValue', { code }, { beforeOpen });
    await find();
  });

  test('recalculated prices are also used for bills on this device', async () => {
    const service = await renderPage('ParamValue', { code: 'sc_price_digits' });
    const set = service.state.accountSet(String(container.resolve(UserStore).user?.epid));
    const [style] = set.table(styles).all();
    // The price is changed only in the data of the service. The rounded price can therefore reach
    // the local database only if the page fetches goods again after the recalculation.
    set.table(styles).change(style!.id, { stdprice1: '7.259' });
    await press('Recalculate prices');
    await press('Confirm');
    await screen.findByText('Goods prices updated');
    // Reads the goods from the database of the device, where bills take them from: 7.259 has
    // become 7.26, rounded to two digits.
    const stored = await container.resolve(GoodsDao).getGoodsWithID(style!.id);
    expect(stored?.stdprice1).toBe('7.26');
  });

  test('a rejected save changes nothing', async () => {
    const service = await renderPage('ParamValue', { code: 'sales_by_group' });
    // Makes the save answer with an error code and a message. The message must be shown, and the
    // session must keep the old value.
    service.fail(paramOps.save, { code: -1, msg: 'Locked' });
    await press('On');
    await screen.findByText('Locked');
    expect(container.resolve(BizParamsStore).isSaleGroup()).toBe(false);
  });

  // Each row has one obstacle only. '3x' is typed with all rights in place, so the check of the
  // number stops it; '30' lies within 0 to 3650, so the missing right is what stops it.
  test.each([
    ['letters', '3x', [], /whole number from 0 to 3650/],
    ['a missing right', '30', [permissionMap.settings.systemParams.id], /permission/],
  ])('nothing is sent with %s', async (_, value, withoutRights, message) => {
    const service = await renderPage('ParamValue', { code: 'sales_backmat_expiredays' }, { withoutRights });
    fireEvent.changeText(await screen.findByDisplayValue('0'), value);
    await press('Save');
    await screen.findByText(message);
    expect(service.callsOf(paramOps.save)).toEqual([]);
  });

  test('bills do not offer a hidden account, nor its pay way if it has no other one', async () => {
    await renderPage('PayItemsSetting', undefined);
    const accounts = container.resolve(AccountBanksSvc);
    // The test depends on exactly one Alipay account being seeded: hiding it leaves the pay way
    // without any account.
    await waitFor(() => expect(accounts.alipayBanks).toHaveLength(1));
    // Builds the pay way items anew at each call, so the same check can be used before and after
    // the account is hidden. An item that is present but marked hidden does not count as offered.
    const offersAlipay = () =>
      payWayItems(undefined, accounts).some(({ key, hidden }) => key === PayKey.alipay && !hidden);
    expect(offersAlipay()).toBe(true);
    // Pressing the name of the account switches it to hidden; no dialog has to be confirmed.
    await press(accounts.alipayBanks[0]!.name);
    await waitFor(() => expect(accounts.alipayBanks).toEqual([]));
    expect(offersAlipay()).toBe(false);
  });

  test('clearing the points sets those of all customers to 0', async () => {
    const service = await renderPage('CustomerScoreSetting', undefined);
    await press('Clear all points');
    await press('Confirm');
    // Collects the distinct scores of all partners. The result equals the set of '0' only if there
    // are partners and each has that score, so an empty table would fail too.
    const scores = () =>
      new Set(
        service.state
          .accountSet('7001')
          .table(partners)
          .all()
          .map(({ score }) => score),
      );
    await waitFor(() => expect(scores()).toEqual(new Set(['0'])));
  });
});

test('the service page goes back in its own history before it closes', async () => {
  await renderPage('MyCustomerService', undefined);
  await screen.findByTestId('web-page');
  // Pretends that the web page has one step of history. The first press uses it up, going from 1
  // to 0 and staying on the page; the second finds none left and closes the page.
  shownPage.historyDepth = 1;
  const goBack = () => act(async () => fireEvent.press(screen.getAllByLabelText('Back').at(-1)!));
  await goBack();
  expect([shownPage.historyDepth, currentRoute().name]).toEqual([0, 'MyCustomerService']);
  await goBack();
  expect(currentRoute().name).not.toBe('MyCustomerService');
});

test('the AI service page opens without waiting for the sales contact', async () => {
  // Starts as a function that does nothing and gets its real value in `beforeOpen`, because the
  // service is handed over there.
  let release = () => {};
  await renderPage('MyCustomerService', undefined, {
    beforeOpen(service) {
      const user = container.resolve(UserStore);
      runInAction(() => {
        user.basicDictModel = { ...user.basicDictModel, enableAiCustomerService: '1' };
      });
      // Holds back the reply with the sales contact. The web page has to appear while the request
      // is still open, and the reply is let go only afterwards.
      release = service.hold(userDataOps.salesContacts);
    },
  });
  await screen.findByTestId('web-page');
  release();
});

describe('the login account', () => {
  test('a changed password replaces the stored ones and is never logged', async () => {
    const service = await renderPage('PasswordModify', undefined, { beforeOpen: withBiometry });
    // Now the old password is stored in two places, by biometry and as the last login. Both must
    // be replaced, or a later login would send the old one.
    await lastLogin.save({ code: OWNER, password: '123456' });
    await screen.findByText('Current password');
    await type('Current password', '123456');
    // The characters # and & have a meaning in URLs and form data, so the exact comparison with
    // the stored login shows that they arrive unharmed.
    await type('New password', 'ab#secret&x');
    await type('Repeat it', 'ab#secret&x');
    await press('Save');
    await screen.findByText('Saved');
    expect(service.state.logins[0]?.password).toBe('ab#secret&x');
    expect([await keptPasswords.get(OWNER), (await lastLogin.load())?.password]).toEqual([
      'ab#secret&x',
      'ab#secret&x',
    ]);
    // Searching for the middle part alone also finds the password where # and & were written in an
    // encoded form.
    expect(logFile.entries.filter(({ text }) => text.includes('secret'))).toEqual([]);
  });

  test("the staff page asks for the current password if it is opened for one's own login", async () => {
    // The phone is that of the logged-in user, so the page opened for staff has to treat this as a
    // change of one's own password.
    await renderPage('PasswordModifySeller', { code: '1', name: 'Owner', phone: OWNER, userId: '101' });
    expect(await screen.findByText('Current password')).toBeOnTheScreen();
  });

  test("a colleague's password is not changed without the right to edit staff", async () => {
    const seller = { code: '5', name: 'Ann', phone: '13800000005', userId: '103' };
    const withoutRights = [permissionMap.basicMessage.staff.edit.id];
    const service = await renderPage('PasswordModifySeller', seller, { withoutRights });
    await screen.findByText('New password');
    // The two entries match, so the missing right is the only thing left to stop the change.
    await type('New password', 'abcdef');
    await type('Repeat it', 'abcdef');
    await press('Save');
    await screen.findByText(/permission/);
    expect(service.callsOf(settingOps.changeStaffPassword)).toEqual([]);
  });

  test('after unlinking the chat app, requests and the next launch use the new session id', async () => {
    const service = await renderPage('CurrentAccount', undefined, {
      // The link is set before the launch, so it exists on the service by the time the app signs
      // in.
      beforeLaunch: ({ state }) =>
        state.chatBindings.set(OWNER, { unionId: 'u', openId: 'o', nickName: 'Ann' }),
    });
    const userStore = container.resolve(UserStore);
    // The id has to be noted before unlinking, since the comparison below needs the old one.
    const before = userStore.user?.sessionid;
    await press('Ann');
    await press('Confirm');
    await screen.findByText('Unlinked');
    // Reads the stored session, which the next launch starts from, and not the one in memory. The
    // service must know its id and assign it to the same login, and a request sent afterwards must
    // still succeed.
    const { sessionid } = (await userStore.loadLastUserMessage()) ?? {};
    expect(sessionid).not.toBe(before);
    expect(service.state.session(sessionid).login.mobile).toBe(OWNER);
    await expect(userStore.loadAccountList()).resolves.not.toEqual([]);
  });

  test('deleting the account leaves no session or password on the device', async () => {
    await renderPage('CurrentAccount', undefined, { beforeOpen: withBiometry });
    await lastLogin.save({ code: OWNER, password: '123456' });
    await press('Delete account');
    await press('Confirm');
    await untilLoggedOut();
    // Loading may reject when no session is stored. That is turned into `undefined`, so a
    // rejection and an empty result both count as no session.
    const session = await container
      .resolve(UserStore)
      .loadLastUserMessage()
      .catch(() => undefined);
    expect([session?.sessionid, await keptPasswords.get(OWNER), (await lastLogin.load())?.password]).toEqual([
      undefined,
      undefined,
      undefined,
    ]);
  });
});

test('a dead line is rejected, and a working one is used from then on', async () => {
  await renderPage('NetworkLine', undefined, { login: '13800000009' });
  const [deadLine] = await screen.findAllByText('Line 1');
  // The address in use is noted first: it must stay the same after the dead line and differ after
  // the working one.
  const before = netRequest.getBaseUrl();
  fireEvent.press(deadLine!);
  await screen.findByText(/isn't working/);
  expect(netRequest.getBaseUrl()).toBe(before);

  // Closes the message about the dead line before another line is chosen.
  await press('Confirm');
  await press('Line 3');
  await screen.findByText('Line 3 · In use');
  expect(netRequest.getBaseUrl()).not.toBe(before);
});

describe('the data clean', () => {
  // Goes through all steps up to the code dialog and returns the service for the checks. The
  // countdown for sending again appears once a code was requested, so callers can type right away.
  async function openCodeDialog() {
    const service = await renderPage('DataClean', undefined);
    await press('Goods');
    await press('Clear business data');
    await press('I understand and agree');
    await press('Confirm');
    await press('Get code');
    await screen.findByText(/^Resend in/);
    return service;
  }

  test('needs the right code, deletes what is not kept, also on the device, and logs out', async () => {
    const service = await openCodeDialog();
    const set = service.state.accountSet('7001');
    // The style is read before the clean, because its id is needed later to look for it on the
    // device.
    const [style] = set.table(styles).all();
    // No button is pressed after typing: the fourth digit is enough to have the code checked. A
    // wrong code must not lead to a clean request.
    await type('Code', '1234');
    await screen.findByText('The code is wrong');
    expect(service.callsOf(settingOps.clean)).toEqual([]);

    await type('Code', '8888');
    await screen.findByText(/signed out/);
    // `toBeFalsy` accepts both null and `undefined` for goods that are not found.
    expect(await container.resolve(GoodsDao).getGoodsWithID(style!.id)).toBeFalsy();
    expect([bookOf(set).movements, set.table(styles).all()]).toEqual([[], []]);
    // The partners were not chosen for deletion, so they must survive while goods and movements
    // are gone.
    expect(set.table(partners).all()).not.toEqual([]);
    await untilLoggedOut();
  });

  test('is sent once, even if the connection breaks', async () => {
    const service = await openCodeDialog();
    // After a broken connection nobody can tell whether the service has already deleted the data.
    // The request must therefore not be repeated by itself, and exactly one call may be recorded.
    service.fail(settingOps.clean, 'disconnect');
    await type('Code', '8888');
    await screen.findByText(/could not be cleared/);
    expect(service.callsOf(settingOps.clean)).toHaveLength(1);
  });
});
