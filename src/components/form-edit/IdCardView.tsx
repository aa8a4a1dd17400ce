/*
 * Shows one image on a black screen, with buttons to change or delete it over the lower edge when
 * it can be edited. It keeps no state: each tap or button goes to a callback, and the owner closes
 * the view.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';
import { PhotoPager } from '@client/vek-component/photo-browser/PhotoPager';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { useTheme } from '@/theme/useTheme';

interface IdCardViewProps {
  url: string;
  onClose(): void;
  /** Without these callbacks the image is read-only. */
  onChange?(): void;
  /**
   * Its button is shown only together with the one for onChange, so it has no effect when given
   * alone.
   */
  onRemove?(): void;
}

/** A full-screen image of a card. A tap closes it. */
export function IdCardView({ url, onClose, onChange, onRemove }: IdCardViewProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { width } = useWindowDimensions();
  const size = deviceInfoUtil.isPadSize() ? { width: 200, height: 50 } : { width: 163, height: 36 };
  const button = [styles.button, size, { minHeight: size.height }];
  // The pager gets a list of one, so 0 is its only valid start. The footer is positioned
  // absolutely and takes the window's width, so that its buttons are centred on the screen.
  return (
    <View style={styles.screen}>
      <PhotoPager photos={[url]} initial={0} onTap={onClose} />
      {onChange && (
        <View style={[styles.foot, { width }]}>
          <Button kind="main" text={t('changePic')} style={button} onPress={onChange} />
          <Button
            text={t('delete')}
            style={[button, { backgroundColor: colors.primaryGroupBackgroundColor }]}
            onPress={onRemove}
          />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#000000' },
  foot: { position: 'absolute', bottom: 34, flexDirection: 'row', justifyContent: 'center', gap: 16 },
  button: { borderRadius: 4 },
});
