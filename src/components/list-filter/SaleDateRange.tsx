import { useTranslation } from '@client/base/i18n/localization';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface SaleDateRangeProps {
  /** How many days back. */
  value?: number;
  onChange(days: number): void;
}

const CHOICES = [
  [0, '_filter.today'],
  [1, '_filter.yesterday'],
  [7, '_filter.inSevenDays'],
  [15, 'lastFifteenDays'],
  [30, '_filter.inThirtyDays'],
] as const;

/** Selects how many days of sales to include. */
export function SaleDateRange({ value, onChange }: SaleDateRangeProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  return (
    <View style={styles.row}>
      {CHOICES.map(([days, title]) => {
        const selected = days === value;
        return (
          <Pressable
            key={days}
            role="button"
            aria-pressed={selected}
            style={[styles.choice, selected && styles.selected]}
            onPress={() => onChange(days)}
          >
            <EText numberOfLines={2} style={[styles.text, selected && styles.selectedText]}>
              {t(title)}
            </EText>
          </Pressable>
        );
      })}
    </View>
  );
}

const getStyles = ({ colors, fonts, radius }: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', gap: 6 },
    choice: {
      flex: 1,
      minHeight: 36,
      paddingHorizontal: 2,
      alignItems: 'center',
      justifyContent: 'center',
      borderWidth: 1,
      borderColor: colors.primaryGroupBackgroundColor,
      borderRadius: radius.radiusSm,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    selected: { borderColor: colors.primaryThemeColor, backgroundColor: colors.lightOrangeBackgroundColor },
    text: { fontSize: fonts.sizeSm, color: colors.primaryInfoColor, textAlign: 'center' },
    selectedText: { color: colors.navKeyInfoColor, fontWeight: '600' },
  });
