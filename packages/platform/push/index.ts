import { AppState } from 'react-native';
import { deviceInfo } from '../device';
import { PushConnection } from './PushConnection';
import type { ClickedNotice, PushClient, PushService } from './types';

/** Must match the channel in `app.json`. */
const CHANNEL = 'messages';

/** Uses its own connection while the client runs, and Google's push service, where available, when it does not. */
class AndroidPush extends PushConnection {
  private isFollowing = false;
  private appState?: { remove(): void };

  override initPush(serverUrl: string): void {
    super.initPush(serverUrl);
    // A sleeping phone loses connections without a close event.
    this.appState ??= AppState.addEventListener('change', (state) => {
      if (state === 'active') this.reconnect();
    });
  }

  override async startVendorPush(noticesName: string): Promise<PushClient> {
    const notifications = await import('expo-notifications');
    this.follow(notifications);
    // The system only prompts for permission once a channel exists.
    await notifications.setNotificationChannelAsync(CHANNEL, {
      name: noticesName,
      importance: notifications.AndroidImportance.HIGH,
    });
    await notifications.requestPermissionsAsync();
    const { data } = await notifications.getDevicePushTokenAsync();
    return { cid: data, pushChannelCode: 'fcm' };
  }

  private follow(notifications: typeof import('expo-notifications')): void {
    if (this.isFollowing) return;
    this.isFollowing = true;
    const click = ({ notification }: { notification: { request: { content: { data?: object } } } }) => {
      notifications.clearLastNotificationResponse();
      this.emit('clickRemoteNotification', notification.request.content.data as ClickedNotice);
    };
    notifications.addNotificationReceivedListener(({ request }) => {
      const { payload } = (request.content.data ?? {}) as { payload?: string };
      if (payload) this.emit('receiveRemoteNotification', { type: 'payload', payload });
    });
    notifications.addNotificationResponseReceivedListener(click);
    // The tap that launched the client happened before any listener was registered.
    const first = notifications.getLastNotificationResponse();
    if (first) click(first);
  }
}

export const push: PushService = new AndroidPush(() => deviceInfo.uniqueId);
