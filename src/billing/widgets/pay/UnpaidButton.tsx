import { useTranslation } from '@client/base/i18n/localization';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/** The button that empties the amounts of all pay ways. */
export function UnpaidButton({ onPress }: { onPress(): void }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  return (
    <Pressable role="button" hitSlop={9} style={styles.button} onPress={() => onPress()}>
      <EText style={styles.text}>{t('leaveUnpaid')}</EText>
    </Pressable>
  );
}

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    button: {
      flexShrink: 1,
      minWidth: 55,
      minHeight: 26,
      paddingHorizontal: 8,
      alignItems: 'center',
      justifyContent: 'center',
      borderWidth: 1,
      borderRadius: 13,
      borderColor: colors.dangerColor,
    },
    text: { textAlign: 'center', fontSize: fonts.sizeAssist, color: colors.dangerColor },
  });
