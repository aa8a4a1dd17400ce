import { decimalMath } from '@client/base/math/decimalMath';
import { numberUtil } from '@client/base/math/numberUtil';
import { EText } from '@client/vek-component/text/EText';
import { Suspense } from 'react';
import { StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { PieSlice } from './chartData';
import { Pie } from './lazyCharts';

interface PieChartProps {
  /** `percent` replaces the share that the legend works out. */
  slices: readonly (PieSlice & { percent?: string })[];
  /** The diameter. */
  size?: number;
  donut?: boolean;
}

/** A pie beside its legend. A slice that is not above 0, as after returns, is only in the legend. */
export function PieChart({ slices, size = 132, donut }: PieChartProps) {
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const drawn = slices.filter(({ sum }) => sum > 0).map(({ sum, color }) => ({ value: sum, color }));
  const total = decimalMath.plus(0, ...drawn.map(({ value }) => value));
  const shareOf = (sum: number) => (sum > 0 ? `${((100 * sum) / total).toFixed(1)}%` : '');

  return (
    <View style={styles.chart}>
      <View aria-hidden style={{ width: size, height: size }}>
        <Suspense>
          <Pie
            data={drawn.length ? drawn : [{ value: 1, color: colors.unableBackgroundColor }]}
            radius={size / 2}
            donut={donut}
            innerRadius={donut ? 0.3 * size : 0}
            innerCircleColor={colors.primaryBackgroundColor}
          />
        </Suspense>
      </View>
      <View style={styles.legend}>
        {slices.map(({ name, sum, color, percent }) => (
          <View key={`${name} ${color}`} style={styles.entry}>
            <View style={[styles.dot, { backgroundColor: color }]} />
            <EText numberOfLines={1} style={styles.name}>
              {name}
            </EText>
            <EText style={styles.figure}>{numberUtil.toThousands(sum)}</EText>
            <EText style={[styles.figure, styles.share]}>{percent ?? shareOf(sum)}</EText>
          </View>
        ))}
      </View>
    </View>
  );
}

const getStyles = ({ colors, fonts, fontFunScaling }: Theme) =>
  StyleSheet.create({
    chart: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      justifyContent: 'center',
      gap: 16,
    },
    legend: { flexGrow: 1, flexBasis: fontFunScaling(180), maxWidth: 420, gap: 4 },
    entry: { flexDirection: 'row', alignItems: 'center', gap: 6 },
    dot: { width: 8, height: 8, borderRadius: 4 },
    name: { flex: 1, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    figure: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor, fontVariant: ['tabular-nums'] },
    share: { minWidth: fontFunScaling(48), textAlign: 'right', color: colors.secondaryInfoColor },
  });
