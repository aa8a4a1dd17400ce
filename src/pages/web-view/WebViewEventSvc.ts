import { getNetworkConfigParams } from '@client/base/config/networkConfig';
import { singleton } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { ShareTarget } from '@client/platform/chat-app/types';
import type { WebPageMessage } from '@client/platform/web-view/types';
import { FileSvc } from '@/core/documents/FileSvc';
import { ShareSvc } from '@/core/share/ShareSvc';
import { isKnownPage } from './isKnownPage';
import { showPageQrCode } from './showPageQrCode';

export interface PageEvent {
  eventType?: string;
  data?: unknown;
}

export enum TBizMessageTypeEnum {
  showWechartQrCode = 'showWechartQrCode',
  saveSuccess = 'saveSuccess',
}

const SAVE_IMAGE = 'saveImage';
const SHARE_WECHAT = 'shareWechat';

/** The payload of "shareWechat" and "showWechartQrCode": a link, or without `url` only the image. */
interface PageContent {
  url?: string;
  title?: string;
  desc?: string;
  imageUrl?: string;
}

export function toastShareFailure(isShared: boolean): void {
  if (!isShared) toast.show(i18n.t('sharingFailed'), 2);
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
  constructor(
    private readonly shareSvc: ShareSvc,
    private readonly fileSvc: FileSvc,
  ) {}

  isVekWebview(url: string): boolean {
    return url.includes(getNetworkConfigParams().vekWebView);
  }

  /** Passes screen-specific events to `fallback`. Rejects with a message for the user. */
  async handleEvent(event: WebPageMessage, fallback?: (event: PageEvent) => unknown): Promise<void> {
    const message = eventIn(event);
    if (!message) return;
    const content: PageContent = message.data ?? {};
    switch (isKnownPage(event.nativeEvent.url) && message.eventType) {
      case SAVE_IMAGE:
        await this.fileSvc.saveImage(String(message.data));
        toast.success(i18n.t('recordSaved'));
        break;
      case SHARE_WECHAT:
        this.share(content);
        break;
      case TBizMessageTypeEnum.showWechartQrCode:
        if (!content.url) throw new Error(i18n.t('somethingWentWrong'));
        showPageQrCode(String(content.url), String(content.title ?? i18n.t('qrCode')));
        break;
      case TBizMessageTypeEnum.saveSuccess:
        toast.success(i18n.t('saveSuccess'));
        break;
      default:
        await fallback?.(message);
    }
  }

  private share({ url, title, desc, imageUrl }: PageContent) {
    if (url) {
      const link = { shareUrlLink: url, shareTitle: title, shareDesc: desc, shareThumbUrl: imageUrl };
      this.shareSvc.shareUrlLink({ ...link, type: ShareTarget.chat }, toastShareFailure);
    } else if (imageUrl) this.shareSvc.shareImageURLs([imageUrl], toastShareFailure);
    else toastShareFailure(false);
  }
}
