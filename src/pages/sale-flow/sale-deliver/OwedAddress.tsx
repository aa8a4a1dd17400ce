/*
 * Shows an address of at most two lines beside a copy icon; the whole row is one button that puts
 * the text on the clipboard and reports the outcome in a toast.
 */
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { clipboard } from '@client/platform/clipboard';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/** The address of a bill that owes goods. A press copies it. */
export function OwedAddress({ addr }: { addr: string }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  // The second argument of then handles a failed copy, and passes the reason itself to the toast.
  // The full address is copied, even if the display cuts it off.
  const copy = () => clipboard.copy(addr).then(() => toast.show(t('copiedToClipboard')), toast.show);
  return (
    <Pressable role="button" aria-label={t('copy')} hitSlop={8} style={styles.line} onPress={copy}>
      <EText numberOfLines={2} style={styles.text}>
        {addr}
      </EText>
      <IconFont name="copy" size={16} color={colors.secondaryInfoColor} />
    </Pressable>
  );
}

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    text: { flex: 1, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
