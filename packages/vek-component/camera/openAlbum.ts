import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import { choosePhotos, fitChosenPhotos, processImages } from './pickedImages';

export interface AlbumChoice {
  /** A text when exactly one image was chosen. */
  path: string | string[];
  /** Joined by ",", in the order of choice. */
  fileIds: string;
}

/** Lets the user choose photos and uploads them. Resolves with nothing after a cancel or a failure, which it shows. */
export async function openAlbum({
  isMultiple,
}: {
  isMultiple?: boolean;
} = {}): Promise<AlbumChoice | undefined> {
  const photos = await choosePhotos(isMultiple);
  if (photos.length === 0) return undefined;
  const { value: images } = await runWithLoading(
    async () => processImages(await fitChosenPhotos(photos), { submitDoc: true }),
    { loading: i18n.t('uploading'), success: i18n.t('albumPictureUploaded'), failure: 'toast' },
  );
  if (!images) return undefined;
  const paths = images.map(({ path }) => path);
  return { path: paths.length === 1 ? paths[0]! : paths, fileIds: images.map(({ fileId }) => fileId).join() };
}
