/*
 * Lays the translated word for a voided bill, large, tilted and half transparent, over the middle
 * of its parent. The layer is absolutely positioned with inset 0, so it fills the parent without
 * taking up space, and it has to be rendered after the content it covers, as MoneyBillForm does.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/** The mark over a bill that has been disabled. It lets presses through. */
export function DisabledStamp() {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  return (
    <View style={styles.layer}>
      <EText style={styles.stamp}>{t('voided')}</EText>
    </View>
  );
}

/**
 * May stand below the component, because it is first read when the component renders.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    layer: {
      position: 'absolute',
      inset: 0,
      alignItems: 'center',
      justifyContent: 'center',
      pointerEvents: 'none',
    },
    stamp: {
      paddingHorizontal: 16,
      paddingVertical: 6,
      borderWidth: 3,
      borderRadius: 8,
      borderColor: colors.dangerColor,
      fontSize: fonts.sizeDisplayXl,
      fontWeight: '700',
      color: colors.dangerColor,
      opacity: 0.6,
      transform: [{ rotate: '-15deg' }],
    },
  });
