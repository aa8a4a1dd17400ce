import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { LONGEST_SIDE, offerPhotos } from '@/components/form-edit/offerPhotos';

export const GOODS_FORM = 'goodsForm';

interface PictureOffer {
  /** See `offerPhotos`. */
  form?: string;
  room: number;
  /** The pictures are uploaded later. */
  isDeferred: boolean;
  add(paths: string[]): Promise<unknown>;
  /** Absent if there is no AI library. */
  openLibrary?(): void;
}

/** Offers the camera, the album and the AI library for a style's pictures, and reports the outcome. */
export function offerPictures({ form, room, isDeferred, add, openLibrary }: PictureOffer): void {
  if (room <= 0) {
    toast.show(i18n.t('mediaLimitReached'));
    return;
  }
  offerPhotos({
    form,
    limit: room,
    side: { camera: LONGEST_SIDE, album: LONGEST_SIDE },
    extra: openLibrary && { title: i18n.t('aigcPickImageLib'), onPress: openLibrary },
    onPicked: (paths) =>
      runWithLoading(() => add(paths), { success: isDeferred ? undefined : i18n.t('uploaded') }),
  });
}
