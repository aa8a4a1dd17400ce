import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { isText } from '@client/base/storage/shapes';
import { imagePicker } from '@client/platform/image-picker';
import { CameraClosedError, type PickedPhoto } from '@client/platform/image-picker/types';
import { resizeImage } from '@client/platform/image-resizer';
import { actionSheet } from '@client/ui/action-sheet/actionSheet';
import { CHOOSE_IMAGE_GRID_VIEW, type ImageGridTexts } from './imageGridTexts';

interface PhotoOffer {
  /** Maximum number of photos from the album. */
  limit: number;
  /** Maximum side length of photos from the camera and from the album. By default they are not resized. */
  side?: { camera?: number; album?: number };
  texts?: ImageGridTexts;
  loadingText?: string;
  /** A further source, after the camera and the album. */
  extra?: { title: string; onPress(): void };
  /** Names the form for `takeLostPhotos`. */
  form?: string;
  /** Called with the photos as local files. Not called if the user cancels. */
  onPicked(files: string[]): void;
}

/** The form that has opened the camera or the album last. */
const ASKING_FORM_KEY = 'photosAskedBy';

/** Large enough to read a document, small enough to upload on a weak network. */
export const LONGEST_SIDE = 1920;

const QUALITY = 0.85;

async function shrink({ uri, width, height }: PickedPhoto, side: number): Promise<string> {
  if (Math.max(width, height) <= side) return uri;
  return (await resizeImage(uri, { maxWidth: side, maxHeight: side, quality: QUALITY })).uri;
}

/** One at a time, because a camera image can exhaust a cheap phone's memory. */
async function shrinkAll(photos: readonly PickedPhoto[], side: number): Promise<string[]> {
  const files: string[] = [];
  for (const photo of photos) files.push(await shrink(photo, side));
  return files;
}

/** The photos that a form has asked for when the system ended the app, as local files. */
export async function takeLostPhotos(form: string): Promise<string[]> {
  if ((await loadStored(ASKING_FORM_KEY, isText)) !== form) return [];
  return shrinkAll((await imagePicker.takeLostPhotos?.()) ?? [], LONGEST_SIDE);
}

function tellWhy(error: unknown, texts: ImageGridTexts) {
  if (!(error instanceof CameraClosedError)) alertHelper.alert(error as Error);
  else if (!imagePicker.openSettings)
    alertHelper.alertWithTitle(texts.unableToUseCamera, texts.settingAllowCamera);
  else {
    alertHelper.alertConfirm(texts.settingAllowCamera, () => imagePicker.openSettings?.(), undefined, {
      title: texts.unableToUseCamera,
      confirmTitle: texts.goToSetting,
      cancleTitle: texts.cancelToSetting,
    });
  }
}

/** Lets the user take a photo or pick from the album. */
export function offerPhotos({ limit, side = {}, extra, form = '', onPicked, ...words }: PhotoOffer): void {
  const { texts = CHOOSE_IMAGE_GRID_VIEW.textDict } = words;
  const { loadingText = CHOOSE_IMAGE_GRID_VIEW.loadingLabelText } = words;

  async function get(isCamera: boolean) {
    const longest = isCamera ? side.camera : side.album;
    void localStorage.save({ key: ASKING_FORM_KEY, data: form });
    try {
      const photos = await (isCamera ? imagePicker.takePhoto() : imagePicker.pickPhotos(limit));
      if (!photos.length) return;
      if (!longest) {
        onPicked(photos.map(({ uri }) => uri));
        return;
      }
      toast.loading(loadingText);
      const files = await shrinkAll(photos, longest);
      toast.dismiss();
      onPicked(files);
    } catch (error) {
      toast.dismiss();
      tellWhy(error, texts);
    }
  }

  actionSheet.showActionSheetWithOptions(
    {
      title: texts.pleaseSelect,
      options: [texts.photograph, texts.selectFromAlbum, ...(extra ? [extra.title] : [])],
      cancelText: texts.cancelText,
    },
    (index) => {
      if (index < 2) get(index === 0);
      else if (index === 2) extra?.onPress();
    },
  );
}
