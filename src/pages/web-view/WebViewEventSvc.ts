import { getNetworkConfigParams } from '@client/base/config/networkConfig';
import { singleton } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import type { WebPageMessage } from '@client/platform/web-view/types';
import { FileSvc } from '@/core/documents/FileSvc';
import { isKnownPage } from './isKnownPage';

export interface PageEvent {
  eventType?: string;
  data?: unknown;
}

/** Parses a page's JSON message. Undefined for a message that is not JSON. */
function eventIn({ nativeEvent }: WebPageMessage): PageEvent | undefined {
  try {
    return nativeEvent.data.includes('{') ? JSON.parse(nativeEvent.data) : undefined;
  } catch (error) {
    // Any page can post anything; only the service's own pages are expected to send JSON.
    if (isKnownPage(nativeEvent.url)) throw error;
    return undefined;
  }
}

/** Handles the events that any page of the service may send, wherever it is shown. */
@singleton()
export class WebViewEventSvc {
  constructor(private readonly fileSvc: FileSvc) {}

  isVekWebview(url: string): boolean {
    return url.includes(getNetworkConfigParams().vekWebView);
  }

  /** Passes screen-specific events to `fallback`. Rejects with a message for the user. */
  async handleEvent(event: WebPageMessage, fallback?: (event: PageEvent) => unknown): Promise<void> {
    const message = eventIn(event);
    if (!message) return;
    if (message.eventType === 'saveImage' && isKnownPage(event.nativeEvent.url)) {
      await this.fileSvc.saveImage(String(message.data));
      toast.success(i18n.t('saveSuscess'));
      return;
    }
    await fallback?.(message);
  }
}
