/*
 * Shows the name of the person who picks the goods, as a plain line or as a button. The presence
 * of onPress alone decides which of the two it is.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface PickerLineProps {
  name: string;
  /** Changes the picker. Absent where the user may not. */
  onPress?(): void;
}

/** Who picks the goods. */
export function PickerLine({ name, onPress }: PickerLineProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  // Without onPress the line has no button role, is disabled and lacks the icon, so it neither
  // looks nor is announced as something to press.
  return (
    <Pressable role={onPress && 'button'} disabled={!onPress} style={styles.line} onPress={onPress}>
      <EText style={styles.name}>{punctuate`${t('pickingStaff')}：${name}`}</EText>
      {onPress && <IconFont name="bianji" size={18} color={colors.dangerColor} />}
    </Pressable>
  );
}

/**
 * Built from the theme, so colours, font size and padding follow it. The minimum height keeps the
 * line easy to tap even with small text.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    line: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    name: { fontSize: fonts.sizeBase, fontWeight: '700', color: colors.dangerColor },
  });
