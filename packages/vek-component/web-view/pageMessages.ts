import { ShareTarget } from '@client/platform/chat-app/types';
import { openAlbum } from '../camera/openAlbum';
import { openCamera } from '../camera/openCamera';
import { saveImage, showImageFailure } from '../image/saveImage';
import { shareImage } from '../image/shareImage';

/** The messages between a page of the service's web application and the client. */
export enum TBaseMessageTypeEnum {
  common_data = 'common_data',
  webLoaded = 'webLoaded',
  onClose = 'onClose',
  log = 'log',
  kwlog = 'kwlog',
  deviceInfo = 'deviceInfo',
  /** `data`: `{ isMultiple }`. Answered with `receiveClientImage`. */
  openCamera = 'openCamera',
  openAlbum = 'openAlbum',
  /** `data`: `{ fileIds }`, joined by ","; empty after a cancel or a failure. */
  receiveClientImage = 'receiveClientImage',
  /** `data` of this and the two shares: `{ image }`, a web URL or a data URL. */
  saveAlbum = 'saveAlbum',
  shareImageToWechatCircle = 'shareImageToWechatCircle',
  shareImageToWechatFriend = 'shareImageToWechatFriend',
}

/** The names under which a page stores the two messages that it receives after loading. */
export enum TStorageEnum {
  common_data = 'common_data',
  deviceInfo = 'deviceInfo',
}

export interface PageMessage {
  eventType?: string;
  data?: unknown;
}

/** Carries out a page's request for or about an image. Returns false for any other message. */
export function handleImageMessage(
  { eventType, data }: PageMessage,
  reply: (type: TBaseMessageTypeEnum, data: unknown) => void,
): boolean {
  const { isMultiple, image } = (data ?? {}) as { isMultiple?: boolean; image?: unknown };
  const sendIds = (fileIds = '') => reply(TBaseMessageTypeEnum.receiveClientImage, { fileIds });
  // A page must not be able to save or share the app's local files.
  const withImage = (use: (url: string) => void) =>
    typeof image === 'string' && /^(https?:\/\/|data:image\/)/.test(image)
      ? use(image)
      : kwlog(`${eventType}: no image`);

  switch (eventType) {
    case TBaseMessageTypeEnum.openCamera:
      openCamera({ isMultiple }).then((images) => sendIds(images.map(({ fileId }) => fileId).join(',')));
      return true;
    case TBaseMessageTypeEnum.openAlbum:
      openAlbum({ isMultiple }).then((choice) => sendIds(choice?.fileIds));
      return true;
    case TBaseMessageTypeEnum.saveAlbum:
      withImage((url) =>
        saveImage(url, url.startsWith('data:') ? 'base64' : undefined).catch(showImageFailure),
      );
      return true;
    case TBaseMessageTypeEnum.shareImageToWechatCircle:
      withImage((url) => shareImage(url, ShareTarget.timeline));
      return true;
    case TBaseMessageTypeEnum.shareImageToWechatFriend:
      withImage(shareImage);
      return true;
    default:
      return false;
  }
}
