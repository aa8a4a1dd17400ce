import { numberUtil } from '@client/base/math/numberUtil';
import { EText } from '@client/vek-component/text/EText';
import { Suspense, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/theme/useTheme';
import { axisTicks, labelWidth } from './chartData';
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
  /** A thin line with small dots over a faint area. */
  isFine?: boolean;
  /** The theme's by default. */
  color?: string;
}

const LABEL_SIZE = 11;
const LABEL_ROW = 22;
const LABEL_COLOR = 'rgba(0, 0, 0, 0.45)';

/** A line chart of one series. Where the x labels would overlap, only the last and every n-th before it are shown. */
export function TrendChart(props: TrendChartProps) {
  const { points, height = 235, width: given, isArea, isFine } = props;
  const { colors } = useTheme();
  const { color = colors.primaryThemeColor } = props;
  const [measured, setMeasured] = useState(0);
  const width = given ?? measured;

  const ticks = axisTicks(points.map(({ y }) => y));
  const yLabels = ticks.map(numberUtil.toThousands);
  const lowest = ticks[0]!;
  const [axisWidth, xWidth] = [labelWidth(yLabels), labelWidth(points.map(({ x }) => x))];
  const edge = xWidth / 2;
  const spacing = (width - axisWidth - xWidth) / Math.max(points.length - 1, 1);
  const labelStep = Math.ceil(xWidth / spacing);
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
            color={color}
            thickness={isFine ? 1 : 2}
            dataPointsColor={color}
            dataPointsRadius={isFine ? 1 : 2}
            hideDataPoints={isArea && points.length > 1}
            curved={isArea}
            curveType={QUADRATIC}
            areaChart={isArea || isFine}
            startFillColor={color}
            endFillColor={color}
            startOpacity={isFine ? 0.2 : 0.3}
            endOpacity={isFine ? 0.2 : 0.3}
          />
          {xLabels.map(({ text, left }) => (
            <EText
              key={left}
              disableScale
              numberOfLines={1}
              style={[styles.label, styles.xLabel, { left, width: xWidth }]}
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
