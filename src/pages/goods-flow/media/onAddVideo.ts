/*
 * Gets an upload signature if the form has none, then lets the user choose a source for the video.
 * Recording and the album need the signature; the library does not, so the sheet still opens
 * without one when a library is given.
 */
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { actionSheet } from '@client/ui/action-sheet/actionSheet';
import type { GoodsFormMedia } from './GoodsFormMedia';
import { UGCModule } from './UGCModule';

const { t } = i18n;

const MAX_SECONDS = 60;

/** Offers recording, the album and, if `openLibrary` is given, the AI library for a video. */
export async function onAddVideo(media: GoodsFormMedia, openLibrary?: () => void): Promise<void> {
  if (!media.videoUploadSign) await media.syncVideoSign();
  const sign = media.videoUploadSign;
  if (!sign && !openLibrary) return toast.show(t('cannotAddVideosNow'), 2);

  async function add(source: 'record' | 'select') {
    if (!sign) return toast.show(t('cannotAddVideosNow'), 2);
    try {
      const video = await UGCModule[source](sign, MAX_SECONDS);
      // An empty result adds nothing and shows no message; only a thrown error does.
      if (video) media.addVideo(video);
    } catch (error) {
      toast.show((error as Error).message || t('getVideoFailed'), 2);
    }
  }

  // Titles and actions share one list, so the chosen index finds its action even when the library
  // is absent. An index outside the list runs nothing.
  const choices = [
    { title: t('recordVideo'), run: () => add('record') },
    { title: t('choose'), run: () => add('select') },
    ...(openLibrary ? [{ title: t('aigcPickVideoLib'), run: openLibrary }] : []),
  ];
  actionSheet.showActionSheetWithOptions(
    { title: t('selectedHintPrefix'), options: choices.map(({ title }) => title), cancelText: t('cancel') },
    (index) => choices[index]?.run(),
  );
}
