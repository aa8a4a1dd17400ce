/*
 * Shows a count in a rounded box whose proportions follow the font size: at 100 the box is at
 * least 300 wide, with a padding of 20 above and below.
 */
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/** The number of tags read, large enough to be seen from the reader. */
export function TagCount({ count, fontSize }: { count: number; fontSize: number }) {
  const styles = useStyles(getStyles);
  return (
    <View style={[styles.box, { minWidth: 3 * fontSize, paddingVertical: fontSize / 5 }]}>
      <EText disableScale testID="rfid_count" style={[styles.count, { fontSize }]}>
        {String(count)}
      </EText>
    </View>
  );
}

/**
 * Digits of equal width keep the number from shifting while the count runs up.
 */
const getStyles = ({ colors, radius }: Theme) =>
  StyleSheet.create({
    box: {
      alignSelf: 'center',
      alignItems: 'center',
      paddingHorizontal: 16,
      borderRadius: radius.radiusModal,
      backgroundColor: colors.primaryThemeColor,
    },
    count: { fontWeight: '700', fontVariant: ['tabular-nums'], color: colors.depthBgInfoColor },
  });
