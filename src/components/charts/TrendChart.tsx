import { numberUtil } from '@client/base/math/numberUtil';
import { EText } from '@client/vek-component/text/EText';
import { Suspense, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/theme/useTheme';
import { axisTicks } from './chartData';
import { LineChart } from './lazyCharts';

export interface TrendPoint {
  /** The label under the point; may be empty. */
  x: string;
  y: number;
}

export interface TrendChartProps {
  points: readonly TrendPoint[];
  height?: number;
  /** The parent's width by default. */
  width?: number;
  /** A smoothed line over a tinted area, without dots. */
  isArea?: boolean;
}

const LABEL_SIZE = 11;
const LETTER_WIDTH = 6.6;
const LABEL_ROW = 22;
const LABEL_COLOR = 'rgba(0, 0, 0, 0.45)';

/** A line chart of one series. Where the x labels would overlap, only the last and every n-th before it are shown. */
export function TrendChart({ points, height = 235, width: given, isArea }: TrendChartProps) {
  const { colors } = useTheme();
  const [measured, setMeasured] = useState(0);
  const width = given ?? measured;

  const ticks = axisTicks(points.map(({ y }) => y));
  const yLabels = ticks.map(numberUtil.toThousands);
  const lowest = ticks[0]!;
  const widthOf = (texts: string[]) => Math.max(1, ...texts.map(({ length }) => length)) * LETTER_WIDTH + 4;
  const [axisWidth, labelWidth] = [widthOf(yLabels), widthOf(points.map(({ x }) => x))];
  const edge = labelWidth / 2;
  const spacing = (width - axisWidth - labelWidth) / Math.max(points.length - 1, 1);
  const labelStep = Math.ceil(labelWidth / spacing);
  const xLabels = points
    .map(({ x }, index) => ({ text: x, left: axisWidth + index * spacing }))
    .filter((_, index) => (points.length - 1 - index) % labelStep === 0);

  return (
    <View
      role="img"
      aria-label={points.map(({ x, y }) => `${x} ${y}`).join(', ')}
      style={[styles.chart, { height, width: given }]}
      onLayout={({ nativeEvent }) => setMeasured(nativeEvent.layout.width)}
    >
      {spacing > 0 && points.length > 0 && (
        <Suspense>
          <LineChart
            // The values are shifted, because the library adds height for negative ones.
            data={points.map(({ y }) => ({ value: y - lowest }))}
            maxValue={ticks.at(-1)! - lowest}
            noOfSections={ticks.length - 1}
            yAxisLabelTexts={yLabels}
            yAxisLabelWidth={axisWidth}
            yAxisTextStyle={styles.label}
            yAxisThickness={0}
            xAxisColor={colors.borderColor}
            xAxisThickness={0.5}
            rulesType="solid"
            rulesThickness={0.5}
            rulesColor={colors.borderColor}
            width={width - axisWidth}
            height={height - LABEL_ROW - 12}
            spacing={spacing}
            initialSpacing={edge}
            endSpacing={0}
            disableScroll
            color={colors.primaryThemeColor}
            thickness={2}
            dataPointsColor={colors.primaryThemeColor}
            dataPointsRadius={2}
            hideDataPoints={isArea && points.length > 1}
            curved={isArea}
            curveType={QUADRATIC}
            areaChart={isArea}
            startFillColor={colors.primaryThemeColor}
            endFillColor={colors.primaryThemeColor}
            startOpacity={0.3}
            endOpacity={0.3}
          />
          {xLabels.map(({ text, left }) => (
            <EText
              key={left}
              disableScale
              numberOfLines={1}
              style={[styles.label, styles.xLabel, { left, width: labelWidth }]}
            >
              {text}
            </EText>
          ))}
        </Suspense>
      )}
    </View>
  );
}

/** Unlike the library's cubic curve, it never overshoots the points. */
const QUADRATIC = 1;

const styles = StyleSheet.create({
  chart: { overflow: 'hidden' },
  label: { fontSize: LABEL_SIZE, color: LABEL_COLOR },
  xLabel: { position: 'absolute', bottom: 0, textAlign: 'center' },
});
