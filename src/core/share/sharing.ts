import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { chatApp } from '@client/platform/chat-app';
import { PressNeededError, type ShareTarget } from '@client/platform/chat-app/types';
import { UnavailableError } from '@client/platform/unavailable';

/** Called when the chat app has finished. A failure may include its error. */
export type ShareCallback = (isShared: boolean, error?: unknown) => void;

export interface SharedImage {
  type: ShareTarget;
  /** Path or URL of the image. */
  shareImgUrl: string;
  shareDesc?: string;
}

const PNG = 'data:image/png;base64,';

/** The user closed the share sheet. */
const isDeclined = (error: unknown) =>
  error instanceof Error && (error.name === 'AbortError' || /did not share|cancel/i.test(error.message));

/** Reports the result to the caller, and tells the user if this device cannot share at all. */
export function settleShare(sharing: Promise<void>, callback?: ShareCallback): void {
  sharing.then(
    () => callback?.(true),
    (error) => {
      if (error instanceof PressNeededError) {
        const decline = () => callback?.(false, error);
        alertHelper.alertConfirm(i18n.t('_share.ready'), () => settleShare(error.goOn(), callback), decline);
        return;
      }
      callback?.(false, error);
      // Override any failure toast from the caller: a cancellation needs none, and an unsupported device gets the
      // reason.
      if (isDeclined(error)) toast.dismiss();
      if (error instanceof UnavailableError) {
        toast.dismiss();
        alertHelper.alert(i18n.t('_share.unavailable'));
      }
    },
  );
}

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
  const start = shareBase64ImgStr.indexOf(PNG);
  const data = start < 0 ? shareBase64ImgStr : shareBase64ImgStr.slice(start + PNG.length);
  shareImage({ ...image, shareImgUrl: PNG + data }, callback);
}

export function shareText(
  { type, text }: { type: ShareTarget; text: string },
  callback?: ShareCallback,
): void {
  settleShare(chatApp.share({ text }, type), callback);
}

/** The chat app's code in calls that take one of several apps. */
export const CHAT_APP = 2;

export function isInstall(platform: number, callback: (isInstalled: boolean) => void): void {
  if (platform !== CHAT_APP) callback(false);
  else chatApp.isInstalled().then(callback, () => callback(false));
}
