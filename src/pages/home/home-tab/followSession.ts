/*
 * Ties the home tab to a running session: it sets up printing and usage tracking, starts several
 * loads, subscribes to device events and pushes, and returns one function that ends those
 * subscriptions. The loads are not awaited, so the caller gets the clean-up at once and a failed
 * load ends as a log line. An account with isCheckAccount set skips printing and tracking but gets
 * the rest. When the real name is verified, the reminder flag is cleared first and the dependent
 * data is reloaded afterwards.
 */
import { container } from '@client/base/container/storeContainer';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import type { ProductInfo } from '@client/user-action/ProductInfo';
import { UserActionSvc } from '@client/user-action/UserActionSvc';
import { reaction, runInAction } from 'mobx';
import { Platform } from 'react-native';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { printConnection } from '@/core/print/printServices';
import { UserStore } from '@/core/session/UserStore';
import { ShareSvc } from '@/core/share/ShareSvc';
import { buryBigFont } from './buryBigFont';
import { followPushes } from './followPushes';
import type { TabsViewPageStore } from './TabsViewPageStore';

const noteFailure = (error: unknown) => kwlog(`home tab: ${error}`);

function startPrinting() {
  // Compares with the text '0', so a '1' or a missing parameter leaves the one-to-many mode off.
  const isOneToMany = container.resolve(BizParamsStore).value('sc_one2MoreDispatch') === '0';
  // Without a print service the three calls below are skipped.
  const printSvc = printConnection.service;
  printSvc?.setBlePrintConfig();
  printSvc?.getPrintConfig();
  printSvc?.setBleOne2MoreModel(isOneToMany);
}

const userNow = () => container.resolve(UserStore).user;

/** Getters, because tracking outlives sessions and a session's id can change. */
const productInfo: ProductInfo = {
  get sessionId() {
    return userNow()?.sessionid;
  },
  get deviceNo() {
    return userNow()?.mac;
  },
  get sn() {
    return userNow()?.sn;
  },
};

function initUserActionSvc() {
  UserActionSvc.getInstance().init(productInfo, { log: (text) => kwlog(text) });
}

/** Prefetches the logos for shared cards. The shop's record arrives some time after login. */
function followLogos(userStore: UserStore): () => void {
  const shareSvc = container.resolve(ShareSvc);
  shareSvc.setup();
  // The effect runs when the URL itself changes; other updates of the user record do not fetch the
  // logo again.
  return reaction(
    () => userStore.user?.shopDetailsMessage?.logoUrl,
    () => shareSvc.fetchShopMiniProgramLogoImage(),
  );
}

/** Reloads the data that may change once the real name is verified. */
const requestCache = () =>
  Promise.all([
    container.resolve(PermissionSvc).loadPermissionIds(),
    container.resolve(BizParamsStore).loadSystemParams(false),
  ]);

async function closeReminder(store: TabsViewPageStore) {
  kwlog(`认证成功关闭实名认证弹窗= ${store.shouldAuthRemind}`);
  // The event can arrive while no reminder is due; then nothing is changed or reloaded.
  if (!store.shouldAuthRemind) return;
  const { userStore } = store;
  // One action, so observers see the flag and the level change together. Clearing the flag also
  // closes an open verification card, which waits for exactly that.
  runInAction(() => {
    store.shouldAuthRemind = false;
    userStore.basicDictModel.crmRealNameLevel = '20';
  });
  await Promise.all([userStore.loadBasicParamData(), requestCache()]);
}

/** Starts printing and usage tracking, and listens to session events until the returned function is called. */
export function followSession(store: TabsViewPageStore): () => void {
  const { userStore, burySvc } = store;
  if (!userStore.isCheckAccount) {
    startPrinting();
    initUserActionSvc();
  }
  userStore.loadAccountList().catch(noteFailure);
  userStore.loadMiniprogamShareConfig().catch(noteFailure);
  buryBigFont(burySvc).catch(noteFailure);

  const listeners = [
    DeviceEventEmitter.addListener(EventTypes.AuthStatusChangedEvent, () =>
      closeReminder(store).catch(noteFailure),
    ),
    DeviceEventEmitter.addListener(EventTypes.ServerLineChange, ({ lineUrl }) => {
      kwlog(`线路切换成功----${lineUrl}`);
      userStore.switchServerLine(lineUrl);
    }),
  ];
  const stopPushes = followPushes();
  // A browser's share sheet shows no logos.
  const stopLogos = Platform.OS === 'android' ? followLogos(userStore) : undefined;
  // stopLogos is undefined on platforms other than Android, hence the optional call.
  return () => {
    for (const listener of listeners) listener.remove();
    stopPushes();
    stopLogos?.();
  };
}
