import { useTranslation } from '@client/base/i18n/localization';
import { type Theme, useStyles, useTheme } from '@client/base/theme/theme';
import { Pressable, StyleSheet } from 'react-native';
import { IconFont } from '../icon/IconFont';
import { EText } from '../text/EText';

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
