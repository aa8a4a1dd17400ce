/*
 * Turns bills, links, videos, images and ready-made cards into calls on `chatApp`. A card travels
 * from its caller or `billCard` through `shareMiniProgram` to `withLocalImages`, which swaps image
 * URLs for downloaded files where it can and fills gaps with a logo. The two logo fields are
 * shared state: `setup` starts loading them without waiting, and a card shared before they arrive
 * goes out with whatever is there. Each logo comes first from local storage, then from a new
 * download.
 */
import { getChatAppId, getProductLogoUrl, getSmallProductLogoUrl } from '@client/base/config/networkConfig';
import { singleton } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { isText } from '@client/base/storage/shapes';
import { chatApp } from '@client/platform/chat-app';
import {
  type MiniProgram,
  type MiniProgramCard,
  type SharedContent,
  ShareTarget,
} from '@client/platform/chat-app/types';
import { crashReport } from '@client/platform/crash-report';
import { files } from '@client/platform/files';
import { photoAlbum } from '@client/platform/photo-album';
import { type ShareCallback, settleShare } from '@client/vek-component/share/settleShare';
import { Platform } from 'react-native';
import { FileSvc } from '@/core/documents/FileSvc';
import { saveImageURLs } from '@/core/documents/saveImageURLs';
import { UserStore } from '@/core/session/UserStore';
import {
  compressImageForWxMini,
  ensureHdUnderWxLimit,
  ensureThumbUnderWxLimit,
  isWebAddress,
  localFileSize,
  toAddress,
  toPath,
} from './cardImages';
import { resolveImageGuards, WX_HD_MAX_BYTES, WX_THUMB_MAX_BYTES } from './shareImageGuards';
import { isInstall, shareLocalImage, shareNetImg } from './sharing';

/** A card as passed by pages. */
export interface ShareCard extends Omit<MiniProgramCard, 'ownPicture' | 'ownUrl'> {
  /** URL of the large image. */
  hdImageUrl?: string;
  /** Shrinks the images to the chat app's size limits. */
  guardImageSize?: boolean;
}

interface SharedBill {
  title: string;
  pk: string;
  /** "2" a sale order, "5" a purchase order, "1" every other bill. */
  type: string;
}

interface SharedBillPreview extends SharedBill {
  /** File of the captured preview. */
  image: string;
  /**
   * With `disableThumImageUrl`, the preview serves only as the large image, and the thumbnail
   * falls back to a logo.
   */
  options?: { disableThumImageUrl?: boolean };
  /** Whether the purchase price and the provider are shown, "1" or "0". */
  hasPurprice?: string;
  hasProvider?: string;
}

interface SharedVideo {
  type: ShareTarget;
  title: string;
  videoUrl: string;
  thumImage?: string;
  shareDesc?: string;
}

interface SharedLink {
  type: ShareTarget;
  shareUrlLink: string;
  shareThumbUrl?: string;
  shareTitle?: string;
  shareDesc?: string;
}

/** The share board's own codes for the chat app's targets. */
export enum BoardTarget {
  chat = 2,
  timeline = 3,
}

const ALL_TARGETS = [BoardTarget.chat, BoardTarget.timeline];

interface SharedBoard {
  text?: string;
  img?: string;
  url?: string;
  title?: string;
  list?: readonly BoardTarget[];
}

const PRODUCT_LOGO_KEY = 'fetchMiniProgramLogoImage';
/** The maximum size of a shop logo on iOS, in bytes. */
const IOS_LOGO_MAX_BYTES = 128_000;

/**
 * Exactly 128,000 bytes already counts as too large. An unknown size does not, so a logo that
 * can't be measured is kept as it is.
 */
const isAboveIosLimit = (size: number | undefined) =>
  Platform.OS === 'ios' && size !== undefined && size >= IOS_LOGO_MAX_BYTES;

const loadPath = (key: string) => loadStored(key, isText);

/** Why a share failed, for the crash reporter. */
const reasonOf = (error: unknown) =>
  (typeof error === 'string' ? error : (error as Error | undefined)?.message) || i18n.t('sharingFailed');

/** Shares mini program cards, images, links and videos to the chat app. */
@singleton()
export class ShareSvc {
  /** Logo files for cards that have no image of their own. */
  miniprogramLogo?: string;
  /**
   * Undefined until a logo is loaded, null once the user turns out to have no logo URL. Both make
   * cards fall back to `miniprogramLogo`.
   */
  shopMiniprogramLogo?: string | null;

  readonly isInstall = isInstall;
  readonly shareLocalImage = shareLocalImage;
  readonly shareNetImg = shareNetImg;
  readonly saveImageURLs = saveImageURLs;

  constructor(
    private readonly userStore: UserStore,
    private readonly fileSvc: FileSvc,
  ) {}

  /** Folder for logos and downscaled images. */
  get shareImageDir(): string {
    return files.documents;
  }

  /**
   * Returns before any logo is there. The two fetches fill different fields and storage keys, so
   * it doesn't matter which ends first.
   */
  setup(): void {
    this.fetchMiniProgramLogoImage();
    this.fetchShopMiniProgramLogoImage();
  }

  async fetchMiniProgramLogoImage(): Promise<void> {
    // The stored path serves cards during the download and remains in use if no file comes back.
    // Storage is read only while the field is empty.
    this.miniprogramLogo ??= await loadPath(PRODUCT_LOGO_KEY);
    const url = getProductLogoUrl();
    const path = url && (await this.toLocalImagePath(url, 'relay.jpg'));
    if (!path) return;
    this.miniprogramLogo = path;
    localStorage.save({ key: PRODUCT_LOGO_KEY, data: path });
  }

  async fetchShopMiniProgramLogoImage(): Promise<void> {
    const { mobile, shopDetailsMessage } = this.userStore.user ?? {};
    const url = shopDetailsMessage?.logoUrl;
    if (!url) {
      // Drops a logo loaded earlier, so that cards don't show it for a user who has none.
      this.shopMiniprogramLogo = null;
      return;
    }
    // The mobile number in the key keeps one user's stored logo path from being loaded for
    // another.
    const key = `${mobile}-fetchMiniProgramLogoImage1`;
    this.shopMiniprogramLogo = (await loadPath(key)) ?? this.shopMiniprogramLogo;
    const path = await this.toLocalImagePath(url, 'vekshoplogo.png');
    if (!path) return;
    try {
      // Only an iOS logo of 128,000 bytes or more is scaled down, to a PNG of at most 250 pixels a
      // side; any other file is used unchanged.
      const isTooLarge = isAboveIosLimit(await localFileSize(path));
      const logo = isTooLarge ? await compressImageForWxMini(path, this.shareImageDir) : { path };
      await this.saveShopMiniprogramLogoForKey(key, logo.path);
    } catch (error) {
      kwlog(`fetchShopMiniProgramLogoImage: ${error}`);
    }
  }

  /** Stores a shop's logo unless it is too large. */
  async saveShopMiniprogramLogoForKey(key: string, path: string): Promise<void> {
    // Measured again because a scaled-down PNG can still be too large. In that case the previous
    // logo stays in the field and in storage.
    const size = await localFileSize(path);
    if (isAboveIosLimit(size)) {
      kwlog(`kwlog:saveShopMiniprogramLogoForKey:${JSON.stringify({ path, size })}`);
      return;
    }
    this.shopMiniprogramLogo = path;
    localStorage.save({ key, data: path });
  }

  /** Returns a local file path without the scheme, or undefined if the download fails. */
  async toLocalImagePath(address: string, fileName: string): Promise<string | undefined> {
    const file = isWebAddress(address) ? await this.fileSvc.downLoadImage(address, fileName) : address;
    return file && toPath(file);
  }

  /**
   * The chat app is called only after the images have been dealt with. The promise doesn't wait
   * for the share itself, so the outcome reaches the caller through `callback` alone.
   */
  async shareMiniProgram(card: ShareCard, callback?: ShareCallback): Promise<void> {
    kwlog(`小程序分享开始--${JSON.stringify(card)}`);
    settleShare(chatApp.shareMiniProgram(await this.withLocalImages(card)), (isShared, error) => {
      kwlog(`小程序分享回调--success=${isShared},error=${error}`);
      if (!isShared) {
        // `reasonOf` accepts a string or an error object and falls back to the general failure
        // text, so the report has a message even when the chat app gives no reason.
        crashReport.captureException(new Error(reasonOf(error)), { tags: { type: 'share_mini' } });
        kwlog(`小程序分享失败--${error}`);
      }
      callback?.(isShared, error);
    });
  }

  /**
   * Takes no callback: a failure shows up only in the log and the crash report.
   */
  shareBillToMiniProgram(bill: SharedBill): void {
    this.shareMiniProgram(this.billCard(bill));
  }

  shareBillWithPreviewImageToMiniProgram(
    { image, options, hasPurprice, hasProvider, ...bill }: SharedBillPreview,
    callback?: ShareCallback,
  ): void {
    const card = this.billCard(bill);
    // Appending with `&` works because `billCard` has already opened the query with `?`. A sale
    // order with a hidden price ends in `&type=2&hasPurprice=0`.
    if (hasPurprice !== undefined) card.path += `&hasPurprice=${hasPurprice}`;
    if (hasProvider !== undefined) card.path += `&hasProvider=${hasProvider}`;
    // Set as a file and not as `hdImageUrl`, so `withLocalImages` takes it over without a download
    // and prefers it to the logo.
    card.hdImageDataFilePath = toPath(image);
    if (!options?.disableThumImageUrl) card.thumImageUrl = toAddress(toPath(image));
    kwlog(`分享参数----${JSON.stringify(card)}`);
    this.shareMiniProgram(card, callback);
  }

  /** Rejects if the images cannot be loaded or shared. */
  async startShareImagesToTimeLine(urls: readonly string[], options: SharedContent = {}): Promise<void> {
    try {
      // Without album permission the promise resolves and nothing is shared, just as when the user
      // declines the question below.
      if (!(await photoAlbum.isAllowed())) return;
      toast.loading(`${i18n.t('downloadingPictures')}...`);
      // The index in the file name keeps parallel downloads apart. A single failed download
      // rejects the whole set, so an incomplete selection is never shared.
      const images = await Promise.all(
        urls.map((url, index) => this.fetchImage(url, `timeline_${index}.png`)),
      );
      toast.dismiss();
      if (!(await askToConfirm(i18n.t('sharePicturesToMoments')))) return;
      // `images` comes last so that it replaces any images in `options`.
      await chatApp.share({ ...options, images }, ShareTarget.timeline);
    } catch (error) {
      // A failed download skips the dismissal above, which would leave the loading toast on
      // screen.
      toast.dismiss();
      kwlog(`分享图片至朋友圈error: ${(error as Error).message}`);
      throw error;
    }
  }

  shareBoard({ text, img, url, title, list = ALL_TARGETS }: SharedBoard, callback?: ShareCallback): void {
    settleShare(
      chatApp.shareBoard({ text, thumbnail: img, url, title }, list),
      callback,
      i18n.t('_share.textUnavailable'),
    );
  }

  /**
   * The caller isn't told the outcome; the callback passed on here just logs it.
   */
  shareVideoLink({ type, title, videoUrl, thumImage, shareDesc }: SharedVideo): void {
    const content = { title, text: shareDesc, url: videoUrl, isVideo: true, thumbnail: thumImage };
    settleShare(
      chatApp.share(content, type),
      (isShared, error) => kwlog(`video isOK--${isShared}msg=${error ?? ''}`),
      i18n.t('_share.textUnavailable'),
    );
  }

  /** The chat app accepts at most nine. */
  shareImageURLs(images: readonly string[], callback?: ShareCallback): void {
    settleShare(chatApp.share({ images }, ShareTarget.chat), callback);
  }

  shareUrlLink(link: SharedLink, callback?: ShareCallback): void {
    const { type, shareUrlLink, shareTitle, shareDesc } = link;
    // `||` makes an empty thumbnail URL fall back to the small product logo too.
    const thumbnail = link.shareThumbUrl || getSmallProductLogoUrl();
    settleShare(
      chatApp.share({ title: shareTitle, text: shareDesc, url: shareUrlLink, thumbnail }, type),
      callback,
      i18n.t('_share.textUnavailable'),
    );
  }

  launchMiniProgram(program: MiniProgram, callback?: ShareCallback): void {
    // Spread last below, so on Android this app id replaces one given in `program`. On other
    // platforms `program` goes through unchanged.
    const appId = Platform.OS === 'android' ? { appId: getChatAppId() } : {};
    this.launchZRShopMiniProgram({ ...program, ...appId }, callback);
  }

  /** Launches a mini program without the client's app id. */
  launchZRShopMiniProgram(program: MiniProgram, callback?: ShareCallback): void {
    // Both handlers sit in one `then`, so an exception thrown by `callback(true)` doesn't lead to
    // a second call with false.
    chatApp.launchMiniProgram(program).then(
      () => callback?.(true),
      (error) => callback?.(false, error),
    );
  }

  /**
   * Reads the user and business unit at the time of the call, so the path fits the current
   * session. It sets no image; unless the caller adds one, the card gets a logo.
   */
  private billCard({ title, pk, type }: SharedBill): ShareCard {
    const { user, bizUnitId, miniprogamShareConfig } = this.userStore;
    const { path, userName, webPageUrl, miniProgramType } = miniprogamShareConfig;
    return {
      title: String(title),
      desc: '',
      userName,
      webpageUrl: webPageUrl,
      platformType: '1',
      miniProgramType: String(miniProgramType),
      path: `${path}?sn=${user?.sn}&epid=${bizUnitId}&pk=${pk}&type=${type}`,
    };
  }

  /** The card with its images replaced by local files, where they can be downloaded. */
  private async withLocalImages({
    hdImageUrl,
    guardImageSize,
    ...card
  }: ShareCard): Promise<MiniProgramCard> {
    const logo = this.shopMiniprogramLogo || this.miniprogramLogo;
    const guards = resolveImageGuards(Platform.OS, guardImageSize);
    let thumb = logo && toAddress(logo);
    // A file supplied with the card, such as a bill preview, comes before the logo. A downloaded
    // `hdImageUrl` replaces either below.
    let hd = card.hdImageDataFilePath ?? logo;
    let thumbFile: string | undefined;

    if (card.thumImageUrl) {
      thumb = card.thumImageUrl;
      // Keeps naming the downloaded file even when `thumb` moves on to a smaller copy. If there is
      // no file, `thumb` stays the remote URL.
      thumbFile = await this.toLocalImagePath(thumb, 'share_thumb.jpg');
      if (thumbFile) thumb = toAddress(guards.thumb ? await ensureThumbUnderWxLimit(thumbFile) : thumbFile);
      else kwlog(`分享缩略图取本地文件失败，改用远程地址：${thumb}`);
    }
    if (hdImageUrl) {
      // With equal URLs the first download is reused at full size, not the 240-pixel thumbnail. If
      // that download failed, `thumbFile` is undefined and the URL is tried once more.
      const isSame = thumbFile && hdImageUrl === card.thumImageUrl;
      const hdFile = isSame ? thumbFile : await this.toLocalImagePath(hdImageUrl, 'share_hd.jpg');
      if (hdFile) hd = guards.hd ? await ensureHdUnderWxLimit(hdFile) : hdFile;
      else kwlog(`分享高清图下载失败，回退：${hdImageUrl}`);
    }

    // Also true when there is neither a logo nor a large image, since both are then undefined.
    const isLogo = hd === logo;
    // Used for the log line only. A remote or unreadable image counts as 0 bytes, so it is never
    // logged as above the limit.
    const [thumbSize = 0, hdSize = 0] = [await localFileSize(thumb), await localFileSize(hd)];
    const report = {
      platform: Platform.OS,
      guards,
      thumb,
      thumbSize,
      isThumbAboveLimit: thumbSize > WX_THUMB_MAX_BYTES,
      hd,
      hdSize,
      isHdAboveLimit: hdSize > WX_HD_MAX_BYTES,
      isSameFile: thumb !== undefined && toPath(thumb) === hd,
      isLogo,
    };
    kwlog(`小程序分享最终参数--${JSON.stringify(report)}`);
    // A logo doesn't count as the card's own picture. The thumbnail stands in if the card brought
    // one, otherwise there is none.
    const ownPicture = isLogo ? card.thumImageUrl && thumb : hd;
    // Bill cards take their URL from this same configuration, so they have no `ownUrl`.
    const isGeneralUrl = card.webpageUrl === this.userStore.miniprogamShareConfig.webPageUrl;
    const ownUrl = isGeneralUrl ? undefined : card.webpageUrl;
    return { ...card, thumImageUrl: thumb, hdImageDataFilePath: hd, ownPicture, ownUrl };
  }

  /**
   * Turns a missing file into a rejection, which stops `startShareImagesToTimeLine` before it asks
   * the user.
   */
  private async fetchImage(url: string, fileName: string): Promise<string> {
    const path = await this.toLocalImagePath(url, fileName);
    if (!path) throw new Error(i18n.t('_file.downloadFailed'));
    return path;
  }
}
