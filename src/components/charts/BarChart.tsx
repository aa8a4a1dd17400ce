import { numberUtil } from '@client/base/math/numberUtil';
import { Suspense, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/theme/useTheme';
import { axisTicks, labelWidth } from './chartData';
import { Bars } from './lazyCharts';
import type { TrendPoint } from './TrendChart';

interface BarChartProps {
  bars: readonly TrendPoint[];
  color: string;
  height?: number;
}

const LABEL_SIZE = 10;
const LABEL_ROW = 22;
const WIDEST_SLOT = 80;

/** Upright bars with their values above them. It scrolls sideways if the labels need more than its width. */
export function BarChart({ bars, color, height = 200 }: BarChartProps) {
  const { colors } = useTheme();
  const [width, setWidth] = useState(0);
  const ticks = axisTicks(bars.map(({ y }) => y));
  const yLabels = ticks.map(numberUtil.toThousands);
  const axisWidth = labelWidth(yLabels);
  const area = width - axisWidth;
  const slot = Math.max(Math.min(area / bars.length, WIDEST_SLOT), labelWidth(bars.map(({ x }) => x)));
  return (
    <View
      role="img"
      aria-label={bars.map(({ x, y }) => `${x} ${y}`).join(', ')}
      style={{ height }}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
    >
      {width > 0 && (
        <Suspense>
          <Bars
            data={bars.map(({ x, y }) => ({ value: y, label: x }))}
            maxValue={ticks.at(-1)!}
            noOfSections={ticks.length - 1}
            yAxisLabelTexts={yLabels}
            yAxisLabelWidth={axisWidth}
            yAxisTextStyle={styles.label}
            yAxisThickness={0}
            xAxisLabelTextStyle={styles.label}
            xAxisColor={colors.borderColor}
            xAxisThickness={0.5}
            hideRules
            width={area}
            height={height - LABEL_ROW - 24}
            barWidth={slot / 2}
            spacing={slot / 2}
            initialSpacing={slot / 4}
            endSpacing={0}
            overflowTop={16}
            frontColor={color}
            showValuesAsTopLabel
            topLabelTextStyle={styles.label}
          />
        </Suspense>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ label: { fontSize: LABEL_SIZE, color: 'rgba(0, 0, 0, 0.45)' } });
