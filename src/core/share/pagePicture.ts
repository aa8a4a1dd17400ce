import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { chatApp } from '@client/platform/chat-app';
import { ShareTarget } from '@client/platform/chat-app/types';
import { capturePage } from '@client/platform/page-capture';
import { type PageCaptureRequest, PageLoadError } from '@client/platform/page-capture/types';
import { UnavailableError } from '@client/platform/unavailable';
import { saveToAlbum } from '@client/vek-component/image/saveToAlbum';
import { shareLocalImage } from './sharing';

const CARD_WIDTH = 420;

/**
 * Captures the picture of a mini program card: the top of a page, within the chat app's size limit. Where cards can't be
 * opened, the picture is all that the recipient gets, so it shows the whole page. `wait`: milliseconds between the layout
 * and the capture of a card.
 */
export const captureCardPicture = (html: string, wait: number): Promise<string> =>
  capturePage({
    source: { html },
    width: CARD_WIDTH,
    format: 'jpg',
    ...(chatApp.opensCards ? { height: 336, quality: 0.1, wait } : { quality: 0.9 }),
  });

function failureText(error: unknown): string {
  if (error instanceof UnavailableError) return i18n.t('_share.foreignPage');
  return i18n.t(error instanceof PageLoadError ? 'loadFailedRetry' : '_share.pictureFailed');
}

/** The picture of a whole web page. It is captured once, however often it is shared or saved. */
export class PagePicture {
  private uri?: string;

  constructor(
    private readonly page: Omit<PageCaptureRequest, 'format' | 'quality'>,
    /** The file's name, without its extension. */
    private readonly name: string,
  ) {}

  /** Tells the user the outcome. */
  async save(): Promise<void> {
    const save = async () => saveToAlbum(await this.capture(), `${this.name}.jpg`);
    await runWithLoading(save, { success: i18n.t('savedToPhotos') });
  }

  /** Tells the user of a failure. `onShared` is called after a successful share. */
  async share(onShared?: () => void): Promise<void> {
    const { ok, value: shareImgUrl } = await runWithLoading(() => this.capture());
    if (!ok) return;
    shareLocalImage({ type: ShareTarget.chat, shareImgUrl, shareDesc: '' }, (isShared) => {
      if (isShared) onShared?.();
      else toast.show(i18n.t('shareImageFail'));
    });
  }

  private async capture(): Promise<string> {
    try {
      this.uri ??= await capturePage({ ...this.page, format: 'jpg', quality: 0.9 });
      return this.uri;
    } catch (error) {
      kwlog(`page picture: ${error}`);
      throw new Error(failureText(error));
    }
  }
}
