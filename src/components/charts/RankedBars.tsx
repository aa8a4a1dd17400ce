import { numberUtil } from '@client/base/math/numberUtil';
import { EText } from '@client/vek-component/text/EText';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

export interface RankedItem {
  title: string;
  value: string | number;
}

const MOST_ROWS = 10;
const PODIUM = [
  ['#F7B500', '#FCDB00'],
  ['#FF5500', '#FF8E00'],
  ['#4F71F2', '#87AAFA'],
] as const;

/** The first ten items as horizontal bars. The largest of all items sets the full length. */
export function RankedBars({ items }: { items: readonly RankedItem[] }) {
  const { unableBackgroundColor } = useTheme().colors;
  const styles = useStyles(getStyles);
  const largest = Math.max(0, ...items.map(({ value }) => numberUtil.getNumber(value)));

  return items.slice(0, MOST_ROWS).map(({ title, value }, rank) => (
    <View key={title} style={styles.row}>
      <EText numberOfLines={2} style={styles.title}>
        {title}
      </EText>
      <View style={styles.area}>
        {Number(value) > 0 && (
          <LinearGradient
            colors={PODIUM[rank] ?? [unableBackgroundColor, unableBackgroundColor]}
            start={{ x: 0, y: 0 }}
            end={{ x: 1, y: 0 }}
            style={[styles.bar, { width: `${(Number(value) * 100) / largest}%` }]}
          />
        )}
      </View>
      <EText style={styles.value}>{numberUtil.toThousands(value)}</EText>
    </View>
  ));
}

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', gap: 6, paddingVertical: 4 },
    title: { width: '23%', fontSize: fonts.sizeSm, color: colors.secondaryInfoColor, textAlign: 'center' },
    area: { flex: 1, height: 25 },
    bar: { flex: 1, minWidth: 2, borderRadius: 2 },
    value: {
      minWidth: '12%',
      fontSize: fonts.sizeAssist,
      fontWeight: '700',
      color: colors.navKeyInfoColor,
      textAlign: 'right',
      fontVariant: ['tabular-nums'],
    },
  });
