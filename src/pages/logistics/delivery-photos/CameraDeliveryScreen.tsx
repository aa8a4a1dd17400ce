/*
 * Takes delivery photos with the camera, prints the store's watermark on them and uploads them. A
 * shot passes through `taken`: first with its lines alone while the camera works, then with the
 * picture, which mounts `StampedPhoto`; the stamped URI goes to the store and `taken` is cleared
 * for the next shot. The store holds the photos, the address and the time, and has to be started
 * with the route's parameters before it locates the phone. A successful upload leaves the page and
 * reports the ids and the address to the opener.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { useInsets } from '@client/base/window/useInsets';
import type { CameraHandle } from '@client/platform/camera/types';
import type { PickedPhoto } from '@client/platform/image-picker/types';
import { KWImage } from '@client/ui/image/KWImage';
import { CameraPreview } from '@client/vek-component/camera/CameraPreview';
import { TakePhotoButton } from '@client/vek-component/camera/cameraButtons';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { RemovePictureButton } from '@/components/form-edit/RemovePictureButton';
import type { ScreenProps } from '@/core/navigation/Navigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { CameraDeliveryStore } from './CameraDeliveryStore';
import { StampedPhoto, Watermark } from './StampedPhoto';

/**
 * The time on the preview can lag by up to ten seconds, which is why `takePhoto` refreshes it
 * itself.
 */
const CLOCK_MS = 10_000;
const BACK_SIZE = 44;

const CameraDelivery = observer(function CameraDelivery({
  navigation,
  route: { params },
}: ScreenProps<'CameraDelivery'>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const store = useLocalStore<CameraDeliveryStore>();
  const camera = useRef<CameraHandle>(null);
  // Keeps the buttons at least 20 from the top where the inset is smaller. With an inset of 0 the
  // back button starts at 20 and the torch at 20 + 44 + 8 = 72, just below it.
  const backTop = Math.max(useInsets().top, 20);
  // Goes back to false when the camera fails, which disables the shutter until the camera reports
  // that it is ready again.
  const [isReady, setIsReady] = useState(false);
  /** The photo that is being taken or stamped. */
  const [taken, setTaken] = useState<{ photo?: PickedPhoto; lines: readonly string[] }>();

  useEffect(() => {
    // Locating can outlast the page. Without this flag, a late failure would call `goBack` a
    // second time, after the user has already left.
    let isOpen = true;
    // Sets the bill number, the limit and the stored photos before anything reads them. It
    // replaces the photo list, so running it again drops photos that aren't uploaded yet.
    store.start(params);
    void store.locate().then((canStay) => {
      if (!canStay && isOpen) navigation.goBack();
    });
    const clock = setInterval(() => store.updateTime(), CLOCK_MS);
    return () => {
      isOpen = false;
      clearInterval(clock);
    };
  }, [store, params, navigation]);

  // Serves failures of both the camera and the stamping. Clearing `taken` unmounts the stamping
  // view and lets the user try again; photos that were added before stay.
  function reportPhoto(error: unknown) {
    kwlog(`delivery photo error: ${error}`);
    setTaken(undefined);
    alertHelper.alert(t('cameraUnavailable'));
  }

  async function takePhoto() {
    // One shot at a time: `taken` stays set until the stamped picture is stored or has failed.
    if (taken) return;
    if (store.refusal) return toast.show(store.refusal);
    // Must come before `watermark` is read, or the photo would carry the time of the last clock
    // tick.
    store.updateTime();
    // Keeps the lines of this moment. The clock may tick while the camera works, but the printed
    // time remains that of the shot.
    const lines = store.watermark;
    setTaken({ lines });
    try {
      const photo = await camera.current?.takePhoto();
      // Without a mounted camera the optional call gives undefined. Throwing sends this case down
      // the same path as a failed shot, so `taken` doesn't stay set.
      if (!photo) throw new Error('There is no camera');
      setTaken({ photo, lines });
    } catch (error) {
      reportPhoto(error);
    }
  }

  async function upload() {
    // Until the phone is located, `store.address` may hold a progress or error text, which would
    // otherwise reach `onUploadSuccess` as the address.
    if (!store.isLocated) return toast.show(t('waitForAddressBeforeUpload'));
    if (!store.photos.length) return toast.show(t('takePhotoFirst'));
    const { ok, value } = await runWithLoading(() => store.upload(), { loading: t('uploadingPhotos') });
    // The page stays open with its photos, so the user can press the button again.
    if (!ok) return;
    // Leaves first: if the callback opens a page of its own, a later `goBack` would close that one
    // instead.
    navigation.goBack();
    params.onUploadSuccess(value, store.address);
  }

  return (
    <View style={styles.page}>
      {taken?.photo && (
        <StampedPhoto
          photo={taken.photo}
          lines={taken.lines}
          onGetUri={(uri) => {
            store.add(uri);
            setTaken(undefined);
          }}
          onError={reportPhoto}
        />
      )}
      <View style={styles.preview}>
        <CameraPreview
          ref={camera}
          style={styles.preview}
          torchTop={backTop + BACK_SIZE + 8}
          onReady={() => setIsReady(true)}
          onFailure={() => setIsReady(false)}
        >
          <Watermark lines={store.watermark} style={styles.watermark} />
        </CameraPreview>
        <BackButton top={backTop} onPress={() => navigation.goBack()} />
      </View>
      <View style={styles.bar}>
        <TakePhotoButton disabled={!isReady || taken !== undefined} onTakePhoto={takePhoto} />
        <EText style={styles.tips}>{t('_logistics.photoTips')}</EText>
        {store.photos.length > 0 && (
          <View style={styles.photos}>
            {store.photos.map((photo) => (
              <View key={photo} style={styles.photo}>
                <KWImage source={store.addressOf(photo)} style={StyleSheet.absoluteFill} />
                <RemovePictureButton onPress={() => store.remove(photo)} />
              </View>
            ))}
          </View>
        )}
      </View>
      <FootBar underForm>
        <Button kind="main" text={t('_logistics.uploadPhotos')} onPress={upload} />
      </FootBar>
    </View>
  );
});

function BackButton({ top, onPress }: { top: number; onPress(): void }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  return (
    <Pressable role="button" aria-label={t('back')} style={[styles.back, { top }]} onPress={onPress}>
      <IconFont name="back" size={24} color="#ffffff" />
    </Pressable>
  );
}

/**
 * `useLocalStore` in the component relies on this wrapper to supply the store, so routes must use
 * this export.
 */
export const CameraDeliveryScreen = withLocalStore(CameraDelivery, CameraDeliveryStore);

/**
 * `page` clips its content because the stamped copy is laid out 540 wide, which can exceed the
 * width of a phone.
 */
const getStyles = ({ colors, fonts, radius }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, overflow: 'hidden', backgroundColor: colors.primaryBackgroundColor },
    preview: { flex: 1 },
    watermark: { position: 'absolute', left: 0, right: 0, bottom: 0 },
    back: {
      position: 'absolute',
      left: 16,
      width: BACK_SIZE,
      height: BACK_SIZE,
      borderRadius: BACK_SIZE / 2,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: 'rgba(0,0,0,0.4)',
    },
    bar: { alignItems: 'center', gap: 8, padding: 12, backgroundColor: '#000000' },
    tips: { fontSize: fonts.sizeSm, color: '#ffffff', textAlign: 'center' },
    photos: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 12 },
    photo: { width: 64, height: 64, borderRadius: radius.radiusXs, overflow: 'hidden' },
  });
