/*
 * Shares a single image or a text with a target of the chat app and leaves the outcome to
 * `settleShare`. The image functions all end in `shareImage`, which hands a path, URL or data URL
 * on as it is.
 */
import { i18n } from '@client/base/i18n/i18n';
import { chatApp } from '@client/platform/chat-app';
import type { ShareTarget } from '@client/platform/chat-app/types';
import { type ShareCallback, settleShare } from '@client/vek-component/share/settleShare';

export interface SharedImage {
  type: ShareTarget;
  /** Path or URL of the image. */
  shareImgUrl: string;
  shareDesc?: string;
}

const PNG = 'data:image/png;base64,';

function shareImage({ type, shareImgUrl, shareDesc }: SharedImage, callback?: ShareCallback): void {
  settleShare(chatApp.share({ text: shareDesc, images: [shareImgUrl] }, type), callback);
}

export const shareLocalImage = shareImage;
export const shareNetImg = shareImage;

interface SharedBase64Image extends Omit<SharedImage, 'shareImgUrl'> {
  /** A PNG, with or without the data URL prefix. */
  shareBase64ImgStr: string;
}

export function shareBase64Img(
  { shareBase64ImgStr, ...image }: SharedBase64Image,
  callback?: ShareCallback,
): void {
  // Gives one form for both inputs: `AAAA` and `data:image/png;base64,AAAA` each end up as the
  // latter. Text before the prefix is dropped.
  const start = shareBase64ImgStr.indexOf(PNG);
  const data = start < 0 ? shareBase64ImgStr : shareBase64ImgStr.slice(start + PNG.length);
  shareImage({ ...image, shareImgUrl: PNG + data }, callback);
}

export function shareText(
  { type, text }: { type: ShareTarget; text: string },
  callback?: ShareCallback,
): void {
  settleShare(chatApp.share({ text }, type), callback, i18n.t('_share.textUnavailable'));
}

/** The chat app's code in calls that take one of several apps. */
export const CHAT_APP = 2;

export function isInstall(platform: number, callback: (isInstalled: boolean) => void): void {
  // Another app's code is answered with false at once, before this function returns. A failed
  // query also counts as not installed.
  if (platform !== CHAT_APP) callback(false);
  else chatApp.isInstalled().then(callback, () => callback(false));
}
