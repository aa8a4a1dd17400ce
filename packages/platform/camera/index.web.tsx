import { type RefObject, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { View } from 'react-native';
import { createDecoder } from './browserDecoder';
import { type CameraAccess, type CameraProps, CODE_TYPES } from './types';

// The browser build of expo-camera is not used: it is fixed to 640 x 480, leaves the camera running when it is
// unmounted during start-up, and loads its decoder from a CDN.

const PAUSE_BETWEEN_FRAMES_MS = 120;
const PHOTO_QUALITY = 0.8;
const VIDEO_STYLE = { position: 'absolute', width: '100%', height: '100%', objectFit: 'cover' } as const;

/** Constraints of the Image Capture API, which the DOM types lack. Browsers ignore those they cannot meet. */
interface CaptureConstraints extends MediaTrackConstraintSet {
  torch?: boolean;
  pointsOfInterest?: { x: number; y: number }[];
}

/** Rejects on plain HTTP, where browsers have no `mediaDevices`. */
const openStream = async () =>
  navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment', width: { ideal: 1280 } } });

function stop(stream: MediaStream) {
  for (const track of stream.getTracks()) track.stop();
}

async function constrain(track: MediaStreamTrack | undefined, constraints: CaptureConstraints) {
  await track?.applyConstraints({ ...track.getConstraints(), advanced: [constraints] }).catch(() => {});
}

export const camera: CameraAccess = {
  async hasPermission() {
    // Some browsers can't be asked about the camera.
    const status = await navigator.permissions?.query({ name: 'camera' }).catch(() => undefined);
    return status?.state !== 'denied';
  },
  requestPermission: () =>
    openStream().then(
      (stream) => {
        stop(stream);
        return true;
      },
      () => false,
    ),
  async readCodes(uri) {
    const decode = await createDecoder(CODE_TYPES);
    const image = await createImageBitmap(await (await fetch(uri)).blob());
    const codes = await decode(image).finally(() => image.close());
    return codes.map(({ value }) => value);
  },
};

export function Camera(props: CameraProps) {
  const { ref, style, torch = false } = props;
  const latest = useRef(props);
  latest.current = props;
  const video = useRef<HTMLVideoElement>(null);
  const track = useCameraTrack(video, latest);
  useDecoding(video, latest, track && props.codeTypes?.join());

  useEffect(() => {
    if (track && hasTorch(track)) constrain(track, { torch });
  }, [track, torch]);

  useImperativeHandle(ref, () => ({
    takePhoto: () => capture(video.current),
    async focus({ x, y }) {
      const { clientWidth = 1, clientHeight = 1 } = video.current ?? {};
      await constrain(track, { pointsOfInterest: [{ x: x / clientWidth, y: y / clientHeight }] });
    },
  }));

  return (
    <View style={style}>
      <video ref={video} autoPlay muted playsInline style={VIDEO_STYLE} />
    </View>
  );
}

const hasTorch = (track: MediaStreamTrack) => Boolean(Reflect.get(track.getCapabilities?.() ?? {}, 'torch'));

/** Runs the camera in the video element, and returns its track once it shows frames. */
function useCameraTrack(video: RefObject<HTMLVideoElement | null>, props: RefObject<CameraProps>) {
  const [track, setTrack] = useState<MediaStreamTrack>();

  useEffect(() => {
    let isMounted = true;
    const opening = openStream();
    opening.then(
      (stream) => {
        const [opened] = stream.getVideoTracks();
        if (!isMounted || !video.current || !opened) return;
        opened.onended = () => props.current.onFailure('unavailable');
        video.current.srcObject = stream;
        video.current.onloadeddata = () => {
          setTrack(opened);
          props.current.onReady?.({ hasTorch: hasTorch(opened) });
        };
      },
      (error: Error) => {
        if (!isMounted) return;
        if (!isSecureContext) props.current.onFailure('insecure');
        else props.current.onFailure(error.name === 'NotAllowedError' ? 'denied' : 'unavailable');
      },
    );
    return () => {
      isMounted = false;
      opening.then(stop, () => {});
    };
  }, [video, props]);

  return track;
}

/** Decodes frames while there is a `typesKey`, and starts over when it changes. */
function useDecoding(
  video: RefObject<HTMLVideoElement | null>,
  props: RefObject<CameraProps>,
  typesKey: string | undefined,
) {
  useEffect(() => {
    if (!typesKey) return;
    let isRunning = true;
    async function run() {
      const decode = await createDecoder(props.current.codeTypes ?? []);
      while (isRunning && video.current) {
        // A frame cannot be decoded while the tab is being hidden or the camera restarts.
        const codes = await decode(video.current).catch(() => undefined);
        if (isRunning && codes) props.current.onCodes?.(codes);
        await new Promise((resolve) => setTimeout(resolve, PAUSE_BETWEEN_FRAMES_MS));
      }
    }
    run().catch(() => isRunning && props.current.onFailure('unavailable'));
    return () => {
      isRunning = false;
    };
  }, [video, props, typesKey]);
}

async function capture(video: HTMLVideoElement | null) {
  if (!video?.videoWidth) throw new Error('The camera is not ready');
  const { videoWidth: width, videoHeight: height } = video;
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  canvas.getContext('2d')?.drawImage(video, 0, 0);
  const file = await new Promise<Blob | null>((resolve) =>
    canvas.toBlob(resolve, 'image/jpeg', PHOTO_QUALITY),
  );
  if (!file) throw new Error('The frame could not be encoded');
  return { uri: URL.createObjectURL(file), width, height };
}
