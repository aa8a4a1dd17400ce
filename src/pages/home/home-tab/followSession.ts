import { container } from '@client/base/container/storeContainer';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { runInAction } from 'mobx';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { printConnection } from '@/core/print/printServices';
import type { UserStore } from '@/core/session/UserStore';
import { userActions } from '@/core/usage/userActions';
import { buryBigFont } from './buryBigFont';
import type { TabsViewPageStore } from './TabsViewPageStore';

const noteFailure = (error: unknown) => kwlog(`home tab: ${error}`);

function startPrinting() {
  const isOneToMany =
    container.resolve(BizParamsStore).hasSystemParamPermission('sc_one2MoreDispatch').val === '0';
  const printSvc = printConnection.service;
  printSvc?.setBlePrintConfig();
  printSvc?.getPrintConfig();
  printSvc?.setBleOne2MoreModel(isOneToMany);
}

function initUserActionSvc({ user }: UserStore) {
  const productInfo = { sessionId: user?.sessionid, deviceNo: user?.mac, sn: user?.sn };
  userActions.service?.init(productInfo, { log: (text) => kwlog(text) });
}

/** Asks anew for what the service may answer differently once the real name is verified. */
const requestCache = () =>
  Promise.all([
    container.resolve(PermissionSvc).loadPermissionIds(),
    container.resolve(BizParamsStore).loadSystemParams(false),
  ]);

async function closeReminder(store: TabsViewPageStore) {
  kwlog(`认证成功关闭实名认证弹窗= ${store.shouldAuthRemind}`);
  if (!store.shouldAuthRemind) return;
  const { userStore } = store;
  runInAction(() => {
    store.shouldAuthRemind = false;
    userStore.basicDictModel.crmRealNameLevel = '20';
  });
  await Promise.all([userStore.loadBasicParamData(), requestCache()]);
}

/** Starts printing and counting, and follows what concerns the session until the returned function is called. */
export function followSession(store: TabsViewPageStore): () => void {
  const { userStore, burySvc } = store;
  if (!userStore.isCheckAccount) {
    startPrinting();
    initUserActionSvc(userStore);
  }
  userStore.loadAccountList().catch(noteFailure);
  buryBigFont(burySvc).catch(noteFailure);

  const listeners = [
    DeviceEventEmitter.addListener(EventTypes.AuthStatusChangedEvent, () =>
      closeReminder(store).catch(noteFailure),
    ),
    DeviceEventEmitter.addListener(EventTypes.ServerLineChange, (lineUrl: string) => {
      kwlog(`线路切换成功----${lineUrl}`);
      userStore.switchServerLine(lineUrl);
    }),
  ];
  return () => {
    for (const listener of listeners) listener.remove();
  };
}
