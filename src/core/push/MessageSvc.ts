/*
 * Links the device to the push service and passes on the messages meant for this user or device.
 * `start` adds the listeners and registers the device; the server's answers fill `userInfo`,
 * against which the address of each incoming message is checked. Live messages are dispatched
 * directly, while offline ones pass through a pause that thins out repeats. Tapped notifications
 * go straight to the dispatcher. Most failures are logged and not thrown, since the listeners have
 * no caller that could handle them.
 */
import { getPushUrl } from '@client/base/config/networkConfig';
import { singleton } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { i18n } from '@client/base/i18n/i18n';
import { LogTypeEnum, loganLogger } from '@client/base/log/loganLogger';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import type { Id } from '@client/contract/session';
import { customerChat } from '@client/platform/customer-chat';
import { push } from '@client/platform/push';
import type { ClickedNotice, PushEvent } from '@client/platform/push/types';
import { UserApi } from '@/core/api/UserApi';
import { printConnection } from '@/core/print/printServices';
import { UserStore } from '@/core/session/UserStore';
import { BuryingPointSvc } from '@/core/usage/BuryingPointSvc';
import { debounceBothEdges } from './debounceBothEdges';
import { type AddressedMessage, PushBizType, type PushMessage } from './PushMessage';
import { pushMessageDispatcher } from './pushMessageDispatcher';

/** The service's number for the Android client. */
const prodType = '70';
/**
 * Used for ids that come without a channel of their own, as opposed to those of a phone vendor.
 */
const DEFAULT_CHANNEL = 'getui';
/**
 * In milliseconds.
 */
const OFFLINE_WAIT = 3000;

const logPush = (text: string) => loganLogger.log(LogTypeEnum.MessagePushLog, text);
const logFailure = (text: string) => loganLogger.log(LogTypeEnum.CrashLog, text);

/** Registers this device with the service, and receives push messages for the user or the device. */
@singleton()
export class MessageSvc {
  /** The device's id at the push service. */
  clientId?: string;
  /** The device's id at the phone vendor's push service. */
  androidCid = '';
  pushChannelCode?: string;
  /** The identities that a message may be addressed to; 0 until known. */
  readonly userInfo: Record<'userEmbGuid' | 'deviceEmbGuid' | 'userEmbGuidOA', Id> = {
    userEmbGuid: 0,
    deviceEmbGuid: 0,
    userEmbGuidOA: 0,
  };
  /**
   * One debounced handler per subject, under the key built in `handlerOffLineMessage`, so that
   * messages about one thing don't delay or replace those about another.
   */
  private readonly offLineMessagesMap = new Map<string, (message: PushMessage) => void>();
  private subscriptions: { remove(): void }[] = [];

  constructor(
    private readonly userStore: UserStore,
    private readonly userApi: UserApi,
    private readonly buryingPointSvc: BuryingPointSvc,
  ) {}

  /** Needs a session; may be called again at any time. */
  start(): void {
    // Removes earlier listeners first; otherwise a second start would handle each event twice.
    this.stop();
    // Added before `initPush`, so that an id reported during initialisation isn't missed.
    this.subscriptions = [
      push.addListener('registeClientId', this.onRegistered),
      push.addListener('GeTuiSdkDidReceiveSlience', this.handleMessage),
      push.addListener('receiveRemoteNotification', this.onNotification),
      push.addListener('clickRemoteNotification', this.onClick),
    ];
    push.initPush(getPushUrl());
    this.registerClient();
    // On a restart the vendor's id is already known, so it is only registered again; the vendor
    // service isn't started a second time.
    if (this.androidCid && this.pushChannelCode) this.uploadClientId(this.androidCid, this.pushChannelCode);
    else this.startAndroidPush();
  }

  /** Call before the session's stores are dropped. */
  stop(): void {
    for (const subscription of this.subscriptions) subscription.remove();
    this.subscriptions = [];
    pushMessageDispatcher.destroy();
    logPush(i18n.t('notificationsStopped'));
  }

  /** Handles a raw event from the push service. */
  handleMessage = (event: PushEvent): void => {
    // Logged before parsing, so that the raw event is on record even if it is unreadable or meant
    // for someone else.
    logPush(JSON.stringify({ type: 'origin', message: event }));
    try {
      const { type, userInfo } = event;
      // Checked before the address, as this request stands in the notification itself and needs no
      // readable message.
      if (type === 'apns' && userInfo?.disconnect === '1') {
        printConnection.service?.handleRemoteDisconnect(String(userInfo.pushId));
      }
      const message: AddressedMessage = JSON.parse(event.payload ?? userInfo?.payloadMsg ?? '');
      if (!this.isForMe(message.to.guid)) return;
      logPush(`收到消息：${JSON.stringify(message)}`);
      // Leaves before the disconnect below: a request that arrived while the client was not
      // running is out of date and must not cut a present connection. It is still dispatched.
      if (userInfo?.offLine === 'YES' && message.msgBean) {
        this.handlerOffLineMessage(message);
        return;
      }
      // Throws if there is no `msgBean`; the message then ends in the crash log like one that
      // can't be parsed.
      const { bizType, pushId } = message.msgBean;
      kwlog(`biztype = ${bizType}`);
      if (bizType === PushBizType.printerDisconnect) {
        printConnection.service?.handleRemoteDisconnect(String(pushId));
      }
      this.dispatch(message);
    } catch (error) {
      const { message } = error as Error;
      logFailure(
        `消息解析错误：${JSON.stringify(message)}${i18n.t('messageContent')}：${JSON.stringify(event)}`,
      );
    }
  };

  /**
   * Intended: of several offline messages about the same thing, only the first and the last are dispatched. Those that name
   * different roles or parameters are about different things.
   */
  async handlerOffLineMessage(message: PushMessage): Promise<void> {
    try {
      const { user } = this.userStore;
      if (!user) return;
      // Set before the message is dispatched, so that subscribers can tell it from a live one.
      message.offLine = true;
      const { bizType, body, metas } = message.msgBean;
      const { val = '', code, codes, roleIds } = body ?? {};
      const subject = [metas?.tagOne ?? message.metas?.tagOne, code, codes, roleIds];
      // Missing parts stay as empty places and keep the others in position. User 7, type 155,
      // `val` "a", tag "155" and role 3 give "7_155_a_155___3"; role 5 gives another key and so a
      // handler of its own.
      const key = [user.id, bizType, val, ...subject].join('_');
      let handler = this.offLineMessagesMap.get(key);
      if (!handler) {
        // Works on the message handed to it, not on the one that created the handler, since the
        // last of a series is dispatched later by this same function.
        handler = debounceBothEdges((held) => {
          logPush(JSON.stringify({ type: 'handle', message: held }));
          this.dispatch(held);
        }, OFFLINE_WAIT);
        this.offLineMessagesMap.set(key, handler);
      }
      handler(message);
    } catch (error) {
      logFailure(`离线消息解析错误：${(error as Error).message}`);
    }
  }

  /** Registers the device's push id with the service, and stores the identities that it returns. */
  async uploadClientId(cid: string, pushChannelCode = DEFAULT_CHANNEL): Promise<void> {
    // Without an id there is nothing to register, and the identities stay as they are.
    if (!cid) return;
    kwlog(`kwlog:uploadClientId:ok:${cid}`);
    try {
      const { userEmbGuid, deviceEmbGuid } = await this.userApi.uploadClientId({ cid, pushChannelCode });
      // Leaves `userEmbGuidOA` alone, which comes from `saveTokenGuid`. After a failure the old
      // values remain, so `onRegistered` tries again while they are 0.
      Object.assign(this.userInfo, { userEmbGuid, deviceEmbGuid });
    } catch (error) {
      kwlog(`kwlog:uploadClientId:error:${cid} ${JSON.stringify(error)}`);
    }
  }

  /** Ensures that the identity for the device token is known. Without a client id, `callback` is not called. */
  async saveTokenGuid(callback: (isKnown: boolean) => void): Promise<void> {
    try {
      // A stored identity saves the request, so the server is asked only until it has answered
      // once for this user.
      const stored = await this.userStore.loadUserEmbGuidOA();
      if (stored) {
        this.userInfo.userEmbGuidOA = stored;
        callback(true);
        return;
      }
      const token = await this.userStore.getDeviceToken();
      const cid = await push.getClientId();
      if (!cid) return;
      this.clientId = cid;
      const mac = this.userStore.user?.mac ?? '';
      const { userEmbGuid } = await this.userApi.saveTokenGuid({ cid, token, prodType, mac });
      // Only a real identity is kept and stored. Otherwise the field keeps its value and the next
      // registration asks again.
      if (isIdSet(userEmbGuid)) {
        this.userInfo.userEmbGuidOA = userEmbGuid;
        this.userStore.saveUserEmbGuidOA(userEmbGuid);
      }
      callback(isIdSet(userEmbGuid));
    } catch (error) {
      kwlog(`saveTokenGuid: ${error}`);
      callback(false);
    }
  }

  /** Opens the support chat. */
  showChatScreen(): void {
    this.buryingPointSvc.pointUMEvent('OnlineService');
    customerChat
      .open(i18n.t('onlineCustomerService'), i18n.t('shopApp'))
      .catch(() => alertHelper.alert(i18n.t('_push.noChat')));
  }

  /** Starts the vendor push service, which also works when the client is not running. */
  async startAndroidPush(): Promise<void> {
    try {
      const client = await push.startVendorPush(i18n.t('_desktop.messages'));
      // Nothing to do on a device without a vendor push service.
      if (!client) return;
      // Kept before the upload, so that a later `start` can repeat the registration even if this
      // one fails.
      this.androidCid = client.cid;
      this.pushChannelCode = client.pushChannelCode;
      await this.uploadClientId(client.cid, client.pushChannelCode);
    } catch (error) {
      logPush(`startAndroidPush: ${error}`);
    }
  }

  private async registerClient(): Promise<void> {
    // An id from an earlier registration takes precedence over asking the push service again.
    const cid = this.clientId || (await push.getClientId());
    if (cid) await this.registerAs(cid);
  }

  private async registerAs(cid: string): Promise<void> {
    this.clientId = cid;
    await this.uploadClientId(cid);
    // Runs after the upload and only while the identity is unknown. The result is needed in
    // `userInfo` alone, hence the empty callback.
    if (!isIdSet(this.userInfo.userEmbGuidOA)) await this.saveTokenGuid(() => {});
  }

  private readonly onRegistered = (cid: string): void => {
    logPush(`通知注册成功： registeClientId:${cid}`);
    const { userEmbGuid, deviceEmbGuid } = this.userInfo;
    // The same id is skipped only if both identities have arrived. If the upload for "device-1"
    // failed, they are still 0, and the next report of "device-1" registers it again.
    if (cid === this.clientId && isIdSet(userEmbGuid) && isIdSet(deviceEmbGuid)) {
      logPush('clientId相同，不再重复上传');
      return;
    }
    this.registerAs(cid);
  };

  private readonly onNotification = (event: PushEvent): void => {
    // An event of type "cid" carries a new id for the device instead of a message; if the id is
    // missing, it is ignored.
    if (event.type !== 'cid') this.handleMessage(event);
    else if (event.cid) this.registerAs(event.cid);
  };

  private readonly onClick = (notice: ClickedNotice): void => {
    // A sender or `jid` marks a chat notification; anything else becomes a notice with just its
    // tag and title. A tapped notification names no addressee, so it bypasses `isForMe`.
    const { jid, fromUser, fromUserGuid, msgContext, tagOne, title } = notice;
    const msgBean =
      jid || fromUser
        ? { bizType: PushBizType.chat, body: { jid, fromUser, fromUserGuid, msgContext } }
        : { bizType: PushBizType.notice, body: { tagOne, title } };
    pushMessageDispatcher.handleMessage({ clicked: true, offLine: true, msgBean });
  };

  /** Identities may be numbers or strings. */
  private isForMe(guid: Id): boolean {
    // The check for a set id comes first, because identities that are still 0 would otherwise
    // match a message addressed to 0. 55 and "55" count as the same.
    return isIdSet(guid) && Object.values(this.userInfo).some((own) => sameId(own, guid));
  }

  private dispatch(message: PushMessage): void {
    // Emitted before the message is handed on, so listeners of the event run ahead of the
    // dispatcher's subscribers.
    if (message.msgBean.bizType === PushBizType.authStatusChanged) {
      DeviceEventEmitter.emit(EventTypes.AuthStatusChangedEvent);
    }
    pushMessageDispatcher.handleMessage(message);
  }
}
