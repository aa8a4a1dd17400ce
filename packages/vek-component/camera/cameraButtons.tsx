/*
 * Draws the controls for a camera view: an album button, a torch switch and a round shutter. The
 * first two share one layout, an icon above its caption, and all three are built on
 * `ThrottleButton`. They keep no state of their own here, so the parent decides what is hidden,
 * disabled or switched on and gets told about presses.
 */
import { i18n } from '@client/base/i18n/i18n';
import type { CameraDevice } from '@client/platform/camera/types';
import { LinearGradient } from 'expo-linear-gradient';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { ThrottleButton } from '../controls/ThrottleButton';
import { IconFont } from '../icon/IconFont';
import { EText } from '../text/EText';
import { cameraColors } from './cameraColors';

export const TAKE_PHOTO_BUTTON_SIZE = 72;
/**
 * The button is 72 wide with a border of 4 on each side, which leaves 64 inside; a disc of 58
 * keeps a gap of 3 all round.
 */
const SHUTTER_DISC_SIZE = TAKE_PHOTO_BUTTON_SIZE - 14;
const SHUTTER_INTERVAL_MS = 1000;

export type FlashValue = 'on' | 'off';

interface CaptionedButtonProps {
  icon: 'xiangce' | 'weidianliang' | 'yidianliang';
  caption: string;
  onPress?: () => unknown;
  style?: StyleProp<ViewStyle>;
}

/**
 * The caption doubles as the accessibility label, so screen readers announce the text that is
 * shown.
 */
function CaptionedButton({ icon, caption, onPress, style }: CaptionedButtonProps) {
  return (
    <ThrottleButton accessibilityLabel={caption} style={[styles.captioned, style]} onPress={onPress}>
      <IconFont name={icon} size={24} color={cameraColors.text} />
      <EText style={styles.caption}>{caption}</EText>
    </ThrottleButton>
  );
}

/**
 * Without `onPress` the button stays visible but has nothing to call; `TakePhotoView` uses this
 * while it is busy.
 */
export function AlbumnButton({ hide, onPress }: { hide?: boolean; onPress?: () => unknown }) {
  return hide ? <View /> : <CaptionedButton icon="xiangce" caption={i18n.t('album')} onPress={onPress} />;
}

interface FlashButtonProps {
  device?: CameraDevice;
  value: FlashValue;
  /**
   * Distance from the top edge of the parent, as the button is positioned absolutely.
   */
  top?: number;
  onChange(value: FlashValue): void;
}

/**
 * Renders nothing while no device is known or the device has no torch. A press only reports the
 * opposite value; the icon changes once the parent passes that value back in.
 */
export function FlashButton({ device, value, top = 10, onChange }: FlashButtonProps) {
  if (!device?.hasTorch) return null;
  return (
    <CaptionedButton
      icon={value === 'on' ? 'yidianliang' : 'weidianliang'}
      caption={i18n.t('cameraLight')}
      style={[styles.flash, { top }]}
      onPress={() => onChange(value === 'on' ? 'off' : 'on')}
    />
  );
}

/**
 * `disabled` goes to the button and also fades the shutter to 40 percent, so the user can see that
 * it is not available yet.
 */
export function TakePhotoButton({ onTakePhoto, disabled }: { onTakePhoto(): unknown; disabled?: boolean }) {
  return (
    <ThrottleButton
      accessibilityLabel={i18n.t('takePhoto')}
      interval={SHUTTER_INTERVAL_MS}
      disabled={disabled}
      style={[styles.shutter, disabled && styles.disabled]}
      onPress={onTakePhoto}
    >
      <LinearGradient
        colors={['#FFA87C', '#FF5500']}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 0 }}
        style={styles.disc}
      />
    </ThrottleButton>
  );
}

const styles = StyleSheet.create({
  captioned: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center', gap: 2 },
  caption: { fontSize: 12, color: cameraColors.text, textAlign: 'center' },
  flash: {
    position: 'absolute',
    left: 20,
    padding: 6,
    borderRadius: 8,
    backgroundColor: cameraColors.shade,
  },
  shutter: {
    width: TAKE_PHOTO_BUTTON_SIZE,
    height: TAKE_PHOTO_BUTTON_SIZE,
    borderRadius: TAKE_PHOTO_BUTTON_SIZE / 2,
    borderWidth: 4,
    borderColor: cameraColors.text,
    alignItems: 'center',
    justifyContent: 'center',
  },
  disabled: { opacity: 0.4 },
  disc: { width: SHUTTER_DISC_SIZE, height: SHUTTER_DISC_SIZE, borderRadius: SHUTTER_DISC_SIZE / 2 },
});
