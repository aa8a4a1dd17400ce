/*
 * Records or picks a video in a browser, then loads it into a detached video element to read its
 * length and draw a cover on a canvas. `loadFirstFrame` resolves on success, error and timeout
 * alike, so `coverOf` must check that there is a frame to draw.
 */
import { COVER, openAlbum, openCamera } from './systemPicker';
import type { PickedVideo, ShortVideo } from './types';

/** Mobile browsers may decode nothing until playback starts. */
const DECODE_TIMEOUT = 3000;

const loadFirstFrame = (uri: string) =>
  new Promise<HTMLVideoElement>((resolve) => {
    const video = Object.assign(document.createElement('video'), { muted: true, preload: 'auto', src: uri });
    const done = () => resolve(video);
    video.onloadeddata = () => {
      // The frame can be drawn only after a seek.
      video.currentTime = 0.01;
    };
    video.onseeked = done;
    video.onerror = done;
    // Only the first `resolve` counts, so this timer may fire late without effect.
    setTimeout(done, DECODE_TIMEOUT);
  });

async function coverOf(video: HTMLVideoElement): Promise<string | undefined> {
  if (video.readyState < video.HAVE_CURRENT_DATA || !video.videoWidth) return undefined;
  // A 1920×1080 video gets the scale 0.375 and a 720×405 cover. The limit of 1 keeps small videos
  // from being enlarged.
  const scale = Math.min(1, COVER.side / Math.max(video.videoWidth, video.videoHeight));
  const canvas = document.createElement('canvas');
  canvas.width = video.videoWidth * scale;
  canvas.height = video.videoHeight * scale;
  canvas.getContext('2d')?.drawImage(video, 0, 0, canvas.width, canvas.height);
  const blob = await new Promise<Blob | null>((resolve) =>
    canvas.toBlob(resolve, 'image/jpeg', COVER.quality),
  );
  return blob ? URL.createObjectURL(blob) : undefined;
}

async function describe(asset?: { uri: string }): Promise<PickedVideo | undefined> {
  if (!asset) return undefined;
  const video = await loadFirstFrame(asset.uri);
  // The duration is NaN until the metadata has loaded, and can be Infinity for a stream of unknown
  // length; both become 0.
  const seconds = Number.isFinite(video.duration) ? video.duration : 0;
  return { uri: asset.uri, seconds, coverUri: await coverOf(video) };
}

export const shortVideo: ShortVideo = {
  record: async (maxSeconds) => describe(await openCamera(maxSeconds)),
  select: async () => describe(await openAlbum()),
};
