/*
 * Shows a pressable filter icon and, once a filter is set, the count beside it in the same accent
 * colour. A count of zero, which is also the default, leaves the plain icon without a number or an
 * accessibility hint.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/** Opens a list's filter, and shows how many filters are set. */
export function FilterButton({ count = 0, onPress }: { count?: number; onPress?(): void }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  return (
    <Pressable
      role="button"
      aria-label={t('filter')}
      accessibilityHint={count ? t('filtersSet', { count }) : undefined}
      style={styles.button}
      onPress={onPress}
    >
      <IconFont name="filter" size={22} color={count ? colors.navKeyInfoColor : colors.primaryInfoColor} />
      {count > 0 && (
        <EText disableScale testID="filter-count" style={styles.count}>
          {count}
        </EText>
      )}
    </Pressable>
  );
}

/**
 * The fixed width holds the icon and the count side by side, while `minHeight` lets the button
 * grow with taller content.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    button: {
      width: 44,
      minHeight: 40,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
    },
    count: { fontSize: fonts.sizeSm, fontWeight: '700', color: colors.navKeyInfoColor },
  });
