import { container } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { EventBus } from '@client/base/events/EventBus';
import { deviceLocation } from '@client/platform/location';
import { originOf } from '@client/platform/web-view/originOf';
import type { WebPageMessage } from '@client/platform/web-view/types';
import { type ShareCard, ShareSvc } from '@/core/share/ShareSvc';
import { SCAN_EVENT } from '@/pages/scan/scanBridge';
import { AppMarketEventType } from './AppMarketEventType';
import { isKnownPage } from './isKnownPage';
import { PageScanner } from './PageScanner';
import { type PageEvent, WebViewEventSvc } from './WebViewEventSvc';

/** The screen that shows the page. */
export interface PageHost {
  /** The URL that was opened. */
  url: string;
  /** The opener's message handler. Returning true closes the screen. */
  onMessage?(message: WebPageMessage): unknown;
  /** Posts a message to the page, if its origin is `origin`. */
  post(text: string, origin: string): void;
  /** Omitted by a screen that its page may not close. */
  goBack?(): void;
  setTitle(title: string): void;
  hideHeader?(): void;
  /** The screen's own handlers, by event type. They replace the default ones, and serve only the service's pages. */
  handlers?: ReadonlyMap<string | undefined, (data: unknown) => unknown>;
}

const POSITION = { highAccuracy: true, timeout: 20_000, maximumAge: 1000 };

function shareCard(data: unknown) {
  const { title, desc, thumImageUrl, webpageUrl, path, userName, miniProgramType } = data as ShareCard;
  container.resolve(ShareSvc).shareMiniProgram({
    ...{ title, desc, thumImageUrl, webpageUrl, path, userName },
    platformType: 1,
    miniProgramType: String(miniProgramType),
  });
}

/** Handles a web page's messages. Any page may set its title and close; only the service's own may do more. */
export class PageBridge {
  private isClosing = false;
  private readonly scanner = new PageScanner();

  constructor(private readonly host: PageHost) {}

  handleMessage = async (message: WebPageMessage): Promise<void> => {
    if (this.isClosing) return;
    const { url } = message.nativeEvent;
    const origin = originOf(url);
    try {
      // The opener only receives messages from the page it opened or from a known one, not from any later page.
      const isExpected = origin === originOf(this.host.url) || isKnownPage(url);
      if (isExpected && this.host.onMessage?.(message) === true) {
        this.close();
        return;
      }
      await container
        .resolve(WebViewEventSvc)
        .handleEvent(message, (event) => this.answer(event, url, origin ?? ''));
    } catch (error) {
      toast.show((error as Error).message, 2);
    }
  };

  private close() {
    if (!this.host.goBack) return;
    this.isClosing = true;
    this.host.goBack();
  }

  private answer({ eventType, data }: PageEvent, url: string, origin: string): unknown {
    switch (eventType) {
      case AppMarketEventType.setPageTitle:
        return this.host.setTitle(String(data ?? ''));
      case AppMarketEventType.closeApp:
        return this.close();
    }
    if (!isKnownPage(url)) return undefined;
    const handler = this.host.handlers?.get(eventType);
    if (handler) return handler(data);
    const post = (text: string) => this.host.post(text, origin);
    switch (eventType) {
      // Without the header a page could impersonate the client's own UI.
      case AppMarketEventType.HIDE_TITLE:
        return this.host.hideHeader?.();
      case SCAN_EVENT.OPEN:
        return this.scanner.open(data, post);
      case SCAN_EVENT.CLOSE:
        return this.scanner.close();
      case AppMarketEventType.shareWxMiniProgram:
      case AppMarketEventType.shareMiniProgramForShopMall:
        return shareCard(data);
      case AppMarketEventType.REUEST_LOCATION:
        return this.requestUserLocation(eventType, post);
      case AppMarketEventType.consigneePayParamChange:
        return EventBus.emit(eventType);
    }
    return undefined;
  }

  private async requestUserLocation(eventType: string, post: (text: string) => void) {
    const tell = (data: object) => post(JSON.stringify({ eventType, data }));
    try {
      const position = await deviceLocation.current(POSITION);
      kwlog(`requestUserLocation=${JSON.stringify(position)}`);
      tell({ isSuccess: true, message: 'success', position });
    } catch (error) {
      tell({ isSuccess: false, message: (error as Error).message });
    }
  }
}
