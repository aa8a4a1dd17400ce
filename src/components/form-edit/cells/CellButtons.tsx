/*
 * Small buttons that sit beside a form value: one leaves the clearing to its caller, the other
 * copies a text to the clipboard and reports it.
 */
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { clipboard } from '@client/platform/clipboard';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet } from 'react-native';
import { useTheme } from '@/theme/useTheme';

/**
 * `slopX` widens the touch area on the left only; the right side stays at 3 so that it does not
 * take taps meant for what follows.
 */
export function ClearButton({ onPress, slopX }: { onPress(): void; slopX: number }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('clear')}
      // The arrow of the row may follow.
      hitSlop={{ top: 10, bottom: 10, left: slopX, right: 3 }}
      onPress={onPress}
      testID="clear_value"
    >
      <IconFont name="shanchu" size={18} color={colors.arrowBackgroundColor} />
    </Pressable>
  );
}

export function CopyButton({ text }: { text: string }) {
  const { t } = useTranslation();
  const { colors, fonts } = useTheme();
  // The message waits for the clipboard, so a copy that fails is not announced as done.
  async function copy() {
    await clipboard.copy(text);
    toast.success(t('copiedToClipboard'));
  }
  return (
    <Pressable accessibilityRole="button" hitSlop={10} style={styles.copy} onPress={copy}>
      <IconFont name="copy" size={16} color={colors.blueColor} />
      <EText style={{ fontSize: fonts.sizeAssist, color: colors.blueColor }}>{t('copy')}</EText>
    </Pressable>
  );
}

const styles = StyleSheet.create({ copy: { flexDirection: 'row', alignItems: 'center', gap: 3 } });
