/*
 * Shows a live camera preview with a shutter and an album button and hands the resulting images to
 * `onGetPic`. Both ways of getting a picture pass a function to `handleImage`, which runs it and
 * sends its images through `processImages` with the view's own props as the options. One busy flag
 * covers both ways and holds back both buttons while images are being worked on. The shutter also
 * waits until the preview has reported that it is ready.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import { useInsets } from '@client/base/window/useInsets';
import type { CameraHandle } from '@client/platform/camera/types';
import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import {
  ActivityIndicator,
  type GestureResponderEvent,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { CameraPreview } from './CameraPreview';
import { AlbumnButton, TakePhotoButton } from './cameraButtons';
import { cameraColors } from './cameraColors';
import {
  choosePhotos,
  fitChosenPhotos,
  type ImageProcessing,
  type PickedImage,
  processImages,
} from './pickedImages';

export const FOCUS_SIZE = 72;
const FOCUS_MARKER_MS = 1000;

export interface TakePhotoViewProps extends ImageProcessing {
  /** Called once per photo or album choice, unless the view was unmounted meanwhile. */
  onGetPic(images: PickedImage[]): void;
  /**
   * Shows a loading dialog instead of the spinner over the preview. Despite the name it applies to
   * album choices too.
   */
  showLoadingAfterTakePhoto?: boolean;
  /** The album button allows several images. */
  isMultiple?: boolean;
  hideAlbumn?: boolean;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<{ takePhoto(): Promise<void> }>;
}

/** The camera with shutter and album button. It reports failures itself; the album also works without a camera. */
export function TakePhotoView(props: TakePhotoViewProps) {
  const camera = useRef<CameraHandle>(null);
  // Goes back to false when the preview fails, which disables the shutter again.
  const [isReady, setIsReady] = useState(false);
  const [marker, setMarker] = useState<{ left: number; top: number }>();
  const { isBusy, handleImage } = useImageHandler(props);
  const { bottom } = useInsets();

  // Each tap stores a new object, so this runs again even for the same spot: the cleanup drops the
  // old timer, and the marker stays for a full second after the latest tap.
  useEffect(() => {
    if (!marker) return;
    const timer = setTimeout(() => setMarker(undefined), FOCUS_MARKER_MS);
    return () => clearTimeout(timer);
  }, [marker]);

  const takePhoto = () =>
    handleImage(async () => {
      // A missing camera handle and a failed capture both end up without a photo, so the user gets
      // one general message while the cause goes to the log.
      const photo = await camera.current?.takePhoto().catch((error) => kwlog(`takePhoto error: ${error}`));
      if (!photo) throw new Error(i18n.t('cameraUnavailable'));
      return [{ path: photo.uri, width: photo.width, height: photo.height }];
    });
  useImperativeHandle(props.ref, () => ({ takePhoto }));

  async function handleChooseAlbum() {
    const photos = await choosePhotos(props.isMultiple);
    // Fitting runs inside `handleImage`, so that its failures are reported there. An empty choice,
    // which can also mean a cancelled or failed picker, does not set the busy flag.
    if (photos.length > 0) await handleImage(() => fitChosenPhotos(photos));
    else kwlog('图片为空');
  }

  function handleClickCamera({ nativeEvent: { locationX: x, locationY: y } }: GestureResponderEvent) {
    // Centres the square on the tap: with a size of 72, a tap at x 100 and y 200 gives left 64 and
    // top 164. The camera gets the tapped point itself.
    setMarker({ left: Math.floor(x - FOCUS_SIZE / 2), top: Math.floor(y - FOCUS_SIZE / 2) });
    camera.current?.focus({ x, y });
  }

  return (
    <View style={[styles.view, props.style]}>
      <CameraPreview
        ref={camera}
        style={styles.preview}
        onReady={() => setIsReady(true)}
        onFailure={() => setIsReady(false)}
      >
        <View
          style={StyleSheet.absoluteFill}
          onStartShouldSetResponder={() => true}
          onResponderRelease={handleClickCamera}
        />
        {marker && <View style={[styles.marker, marker]} />}
      </CameraPreview>
      {isBusy && !props.showLoadingAfterTakePhoto && (
        <ActivityIndicator size="large" color={cameraColors.text} style={styles.busy} />
      )}
      <View style={[styles.bar, { marginBottom: bottom }]}>
        <View style={styles.side}>
          <AlbumnButton hide={props.hideAlbumn} onPress={isBusy ? undefined : handleChooseAlbum} />
        </View>
        <TakePhotoButton disabled={!isReady || isBusy} onTakePhoto={takePhoto} />
        <View style={styles.side} />
      </View>
    </View>
  );
}

function useImageHandler(props: TakePhotoViewProps) {
  const [isBusy, setIsBusy] = useState(false);
  const isMounted = useRef(true);
  useEffect(() => {
    // Set again here because React may run the cleanup and then the effect once more on the same
    // component, as Strict Mode does in development; the ref would otherwise stay false and no
    // image would be delivered.
    isMounted.current = true;
    return () => {
      isMounted.current = false;
    };
  }, []);

  async function handleImage(obtain: () => Promise<PickedImage[]>) {
    // `obtain` is called inside `work`, so a failed capture is handled in the same way as failed
    // processing.
    const work = async () => processImages(await obtain(), props);
    setIsBusy(true);
    const images = props.showLoadingAfterTakePhoto
      ? (await runWithLoading(work, { loading: i18n.t('processingPictures') })).value
      : await work().catch((error) => alertHelper.alert(error));
    setIsBusy(false);
    // The work goes on after an unmount, for example when the surrounding sheet is closed
    // meanwhile; its images are then dropped.
    if (images && isMounted.current) props.onGetPic(images);
  }

  return { isBusy, handleImage };
}

const styles = StyleSheet.create({
  view: { flex: 1, backgroundColor: cameraColors.background },
  preview: { flex: 1, marginHorizontal: 10, borderRadius: 8 },
  marker: {
    position: 'absolute',
    width: FOCUS_SIZE,
    height: FOCUS_SIZE,
    borderWidth: 1,
    borderColor: 'yellow',
    pointerEvents: 'none',
  },
  busy: { position: 'absolute', inset: 0, pointerEvents: 'none' },
  bar: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 30, paddingVertical: 20 },
  side: { flex: 1, alignItems: 'flex-start' },
});
