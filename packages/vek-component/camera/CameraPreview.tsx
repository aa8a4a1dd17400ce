/*
 * Switches between a running camera and a panel that explains why there is none. A failure
 * reported by the camera replaces the whole preview, and clearing it with retry mounts the camera
 * again. The torch is controlled here, through state that the flash button changes and the camera
 * receives.
 */
import { i18n } from '@client/base/i18n/i18n';
import { Camera } from '@client/platform/camera';
import type { CameraDevice, CameraFailure, CameraProps } from '@client/platform/camera/types';
import { imagePicker } from '@client/platform/image-picker';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ActionButton } from '../controls/ActionButton';
import { IconFont } from '../icon/IconFont';
import { useScreenFocus } from '../navigation/useScreenFocus';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles } from '../theme/useKitTheme';
import { FlashButton, type FlashValue } from './cameraButtons';
import { cameraColors } from './cameraColors';

/**
 * `torch` is left out because the component sets it itself. `onFailure` is declared anew to make
 * it optional.
 */
export interface CameraPreviewProps extends Omit<CameraProps, 'torch' | 'onFailure'> {
  /** The preview shows the failure itself. */
  onFailure?(failure: CameraFailure): void;
  /** Offered where the camera can't work. On a phone, the album can also take a photo. */
  onAlbum?(): void;
  /** The distance of the torch button from the top. */
  torchTop?: number;
  /** Rendered over the picture while the camera works. */
  children?: ReactNode;
}

/**
 * The literal types let the compiler check the text keys, and a new kind of failure needs an entry
 * here.
 */
const FAILURE_TEXTS = {
  denied: 'allowCamera',
  insecure: 'cameraNeedsHttps',
  unavailable: 'cameraUnavailable',
} as const;

export const cameraFailureText = (failure: CameraFailure): string => i18n.t(FAILURE_TEXTS[failure]);

/** The camera with its torch button, or the reason why it cannot be used. It runs only while its screen has the focus. */
export function CameraPreview({
  style,
  children,
  onReady,
  onFailure,
  onAlbum,
  torchTop,
  ...cameraProps
}: CameraPreviewProps) {
  const styles = useKitStyles(getStyles);
  const isFocused = useScreenFocus();
  // While this is set, the camera is not rendered at all.
  const [failure, setFailure] = useState<CameraFailure>();
  const [device, setDevice] = useState<CameraDevice>();
  // The choice is held outside the camera, so it is applied again when the camera returns after a
  // retry or a change of focus.
  const [flash, setFlash] = useState<FlashValue>('off');

  if (failure) {
    // Another attempt can't help on an insecure page, so the album takes the place of retry if the
    // caller offers it. The other failures get a retry button.
    const isHopeless = failure === 'insecure';
    // The settings button appears only after a denial, and only where the platform's image picker
    // can open the settings.
    return (
      <View style={[styles.preview, styles.failed, style]}>
        <IconFont name="camera" size={40} color={cameraColors.text} />
        <EText style={styles.reason}>{cameraFailureText(failure)}</EText>
        {isHopeless && onAlbum && <EText style={styles.reason}>{i18n.t('photographInAlbum')}</EText>}
        <View style={styles.actions}>
          {isHopeless ? (
            onAlbum && <ActionButton type="outlined" title={i18n.t('album')} onPress={onAlbum} />
          ) : (
            <ActionButton type="outlined" title={i18n.t('retry')} onPress={() => setFailure(undefined)} />
          )}
          {failure === 'denied' && imagePicker.openSettings && (
            <ActionButton
              type="outlined"
              title={i18n.t('openSettings')}
              onPress={() => imagePicker.openSettings?.()}
            />
          )}
        </View>
      </View>
    );
  }

  // Losing the focus unmounts the camera, but the children and the torch button stay. Later
  // siblings are drawn on top, so the children cover the picture and the button lies over both.
  return (
    <View style={[styles.preview, style]}>
      {isFocused && (
        <Camera
          {...cameraProps}
          style={StyleSheet.absoluteFill}
          torch={flash === 'on'}
          onReady={(ready) => {
            // Kept for the torch button as well as passed on, since the caller's `onReady` was
            // taken out of `cameraProps`.
            setDevice(ready);
            onReady?.(ready);
          }}
          onFailure={(reason) => {
            // The next render shows the failure panel in place of the camera. The caller is told
            // as well, but need not react.
            setFailure(reason);
            onFailure?.(reason);
          }}
        />
      )}
      {children}
      <FlashButton device={device} value={flash} top={torchTop} onChange={setFlash} />
    </View>
  );
}

/**
 * `failed` adds to `preview` and keeps its dark-or-light background from `cameraColors`, and the
 * caller's style comes last in both states.
 */
const getStyles = ({ fonts, space }: KitTheme) =>
  StyleSheet.create({
    preview: { overflow: 'hidden', backgroundColor: cameraColors.background },
    failed: { alignItems: 'center', justifyContent: 'center', gap: 12, padding: space.hSpacingMd },
    reason: { fontSize: fonts.sizeBase, color: cameraColors.text, textAlign: 'center' },
    actions: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 12 },
  });
