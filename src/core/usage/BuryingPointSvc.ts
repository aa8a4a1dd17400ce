/*
 * Reports usage events together with the session they happen in. The public shorthands all end in
 * `send`, which adds the product, platform and user, and they differ only in the event type they
 * set.
 */
import { getNetworkConfig } from '@client/base/config/networkConfig';
import { container, singleton } from '@client/base/container/storeContainer';
import { doMd } from '@client/base/request/doMd';
import { Platform } from 'react-native';
import type { UserStore } from '@/core/session/UserStore';

interface UsageEvent {
  eventType?: string;
  eventLabel: string;
  num1?: number;
  /** Where in the client it happened. */
  path1?: string;
}

/** Usage tracking. Fire and forget: failures are ignored. */
@singleton()
export class BuryingPointSvc {
  send(event: UsageEvent) {
    // Looked up on each call, so an event carries the session of that moment. Without a user, the
    // user fields are undefined.
    const { user, epid } = container.resolve<UserStore>('UserStore');
    doMd({
      productCode: `${getNetworkConfig().productCode}_${Platform.OS}`,
      epId: epid,
      sn: user?.sn,
      userId: user?.id,
      zrCode: user?.mac,
      ...event,
    });
  }

  sendBuyingPointMessage({ event, key }: { event?: string; key: string }) {
    this.send({ eventType: event, eventLabel: key });
  }

  buyingPoint(key: string) {
    this.send({ eventLabel: key });
  }

  pointUMEvent(name: string) {
    this.send({ eventType: 'um', eventLabel: name });
  }
}
