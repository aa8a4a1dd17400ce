/*
 * Delivers simulated pushes to a rendered app and checks what the user sees or where the
 * navigation ends. Before the tests the session, the system parameters, the screens and the push
 * listener are set up in that order, and the listener is stopped afterwards.
 */
import { container } from '@client/base/container/storeContainer';
import { DialogHost } from '@client/base/dialogs/DialogHost';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { send } from '@client/base/request/send';
import { paramOps } from '@client/contract/params';
import { push } from '@client/platform/push/simulator';
import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { GoodsItemCellV } from '@/components/goods-item-cell/GoodsItemCellV';
import { master_get_root_state } from '@/core/navigation/masterDetailNav';
import { setMasterNavigator } from '@/core/navigation/masterNavigator';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { MessageSvc } from '@/core/push/MessageSvc';
import { startTestSession } from '@/core/session/testSession';
import { TestService } from '../../../../local-server/testing';
import { followPushes } from './followPushes';

let service: TestService;
let stop: () => void;
let me: number;

const Stack = createStackNavigator();
const Goods = () => <GoodsItemCellV item={{ name: 'Coat', price: 99 }} width={300} />;
const Empty = () => null;

beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());
beforeEach(async () => {
  service.reset();
  startTestSession(service);
  // The prices on the first screen need the currency symbol, so the parameters are loaded before
  // rendering.
  await container.resolve(BizParamsStore).loadSystemParams(false);
  render(
    <LocalizationProvider>
      <NavigationContainer ref={setMasterNavigator}>
        <Stack.Navigator screenOptions={{ headerShown: false, animation: 'none' }}>
          <Stack.Screen name="HomeTab" component={Goods} />
          <Stack.Screen name="IMWebView" component={Empty} />
        </Stack.Navigator>
        <DialogHost />
      </NavigationContainer>
    </LocalizationProvider>,
  );
  stop = followPushes();
  const { userInfo } = container.resolve(MessageSvc);
  // The user's message identity arrives asynchronously. Without this wait, me could be read too
  // early and the pushes would be addressed to the wrong id.
  await waitFor(() => expect(userInfo.userEmbGuidOA).not.toBe(0));
  me = Number(userInfo.userEmbGuid);
});
afterEach(() => act(() => stop()));

/**
 * Builds the message that reports a changed currency symbol to the user with the given guid.
 */
const changed = (guid: number) => ({
  to: { guid },
  msgBean: { bizType: 126, metas: { tagOne: '126' }, body: { code: 'sc_money_symbol' } },
});

test('a changed parameter updates the prices on screen when it is pushed to this user', async () => {
  expect(screen.getByText('¥99')).toBeTruthy();
  await send(paramOps.save, { code: 'sc_money_symbol', val: '$' });
  // Forgets the requests so far, including the save itself, so that the next check can expect
  // none. The saved '$' is kept and appears after the reload.
  service.reset();

  // A push for another user must cause neither a request nor a change on screen, and gets 50 ms to
  // show that it does not.
  push.deliver(changed(me + 1));
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(service.calls).toEqual([]);
  expect(screen.getByText('¥99')).toBeTruthy();

  // A burst of changes causes two loads, however large it is.
  for (let count = 0; count < 5; count += 1) push.deliver(changed(me));
  await screen.findByText('$99');
  // Gives a third load the time to show up before the loads are counted.
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  const loads = service
    .callsOf(paramOps.system)
    .filter(({ params }) => String(params['codes']).includes('sc_money_symbol'));
  expect(loads).toHaveLength(2);
});

test('a chat notification opens the chat, whether tapped in the app or in the system', async () => {
  // The last route of the root state is the screen on top, so its parameters tell which chat is
  // open.
  const chatWith = () => master_get_root_state()?.routes.at(-1)?.params;
  const body = { jid: 'chen', msgContext: 'Are the coats in?' };
  act(() => push.deliver({ to: { guid: me }, msgBean: { bizType: 111, body } }));
  fireEvent.press(await screen.findByText('Are the coats in?'));
  expect(chatWith()).toEqual({ targetUserId: 'chen' });

  // A tap in the system's own list arrives as a different event that names the sender in fromUser,
  // not in jid. Both must end up as targetUserId.
  act(() => push.emit('clickRemoteNotification', { fromUser: 'li' }));
  expect(chatWith()).toEqual({ targetUserId: 'li' });
});
