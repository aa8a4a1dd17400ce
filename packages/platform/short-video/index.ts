/*
 * Records or picks a video on a phone and returns its URI, length and cover image. Both paths end
 * in `describe`, which passes a cancelled pick through as undefined and goes without a cover if
 * `coverOf` fails.
 */
import { ImageManipulator } from 'expo-image-manipulator';
import { type ImagePickerAsset, requestCameraPermissionsAsync } from 'expo-image-picker';
import { CameraClosedError } from '../image-picker/types';
import { COVER, openAlbum, openCamera } from './systemPicker';
import type { ShortVideo } from './types';

async function coverOf(uri: string): Promise<string | undefined> {
  const { createVideoPlayer } = await import('expo-video');
  const player = createVideoPlayer(uri);
  try {
    const [frame] = await player.generateThumbnailsAsync(0, { maxWidth: COVER.side, maxHeight: COVER.side });
    if (!frame) return undefined;
    const image = await ImageManipulator.manipulate(frame).renderAsync();
    return (await image.saveAsync({ compress: COVER.quality })).uri;
  } finally {
    // The player holds native resources until it is released. This also runs after a failure or
    // when there is no frame.
    player.release();
  }
}

/**
 * The picker gives milliseconds: 12500 becomes 12.5 seconds, and a missing duration becomes 0.
 */
const describe = async (asset?: ImagePickerAsset) =>
  asset && {
    uri: asset.uri,
    seconds: (asset.duration ?? 0) / 1000,
    coverUri: await coverOf(asset.uri).catch(() => undefined),
  };

export const shortVideo: ShortVideo = {
  async record(maxSeconds) {
    const { granted } = await requestCameraPermissionsAsync();
    if (!granted) throw new CameraClosedError();
    return describe(await openCamera(maxSeconds));
  },
  select: async () => describe(await openAlbum()),
};
