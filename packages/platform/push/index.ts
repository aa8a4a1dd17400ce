import { deviceInfo } from '../device';
import { PushConnection } from './PushConnection';
import type { ClickedNotice, PushClient, PushService } from './types';

/** The channel that `app.json` names, too. */
const CHANNEL = 'messages';

/** While the client runs it has its own connection; Google's service wakes it otherwise, on phones that have it. */
class AndroidPush extends PushConnection {
  private isFollowing = false;

  override async startVendorPush(noticesName: string): Promise<PushClient> {
    const notifications = await import('expo-notifications');
    this.follow(notifications);
    // The system asks the user only once there is a channel.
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
    // The tap that started the client came before anybody listened.
    const first = notifications.getLastNotificationResponse();
    if (first) click(first);
  }
}

export const push: PushService = new AndroidPush(() => deviceInfo.uniqueId);
