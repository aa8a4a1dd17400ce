/*
 * Opens the scan page on a press and passes the caller's `onCode` along as a route parameter, so
 * the code goes straight to the caller and the button keeps no state.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { Pressable, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import { useTheme } from '@/theme/useTheme';

/** Reads one code with the camera. */
export function ScanButton({ onCode, style }: { onCode(code: string): void; style?: StyleProp<ViewStyle> }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const scan = () =>
    master_navigate('Scan', { type: 'barcode', shouldGoBackWhenRecieve: true, completeHanlder: onCode });
  return (
    <Pressable role="button" aria-label={t('_scan.title')} style={[styles.button, style]} onPress={scan}>
      <IconFont name="scan" size={20} color={colors.navKeyInfoColor} />
    </Pressable>
  );
}

/**
 * The 20-point icon is centred in a 44-point square, which makes the touch area larger than the
 * picture.
 */
const styles = StyleSheet.create({
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
