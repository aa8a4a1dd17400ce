/*
 * Draws a decorative wall of clothing outlines behind other content and moves it past the window
 * once. `GarmentWall` works out how much of the wall lies outside the window, and that distance
 * sets both the movement and its duration. `Garments` draws the full wall as one SVG, which the
 * animated view shifts as a whole. The wall moves sideways in landscape and vertically otherwise.
 */
import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';
import { memo } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import Svg, { G, Path } from 'react-native-svg';
import { useTheme } from '@/theme/useTheme';
import { usePassingBy } from './usePassingBy';

interface Size {
  width: number;
  height: number;
}

/** Outlines on a 24 grid. */
const GARMENTS = [
  'M9 4.5 3.8 7.3l1.7 4L8 10.3v9.2h8v-9.2l2.5 1 1.7-4L15 4.5a3 3 0 0 1-6 0z',
  'M9 3v3.2L7.6 11l1.2 2.2L5.6 21h12.8l-3.2-7.8 1.2-2.2L15 6.2V3M9 5.4c1.6 1.9 4.4 1.9 6 0M8.8 13.2h6.4',
  'M7.8 3h8.4l1.6 18h-4.2L12 9.5 10.4 21H6.2zM7.6 6h8.8',
  'M12 8.2V7.3a2.2 2.2 0 1 0-2.2-2.2M12 8.2l8.6 6.5a1.2 1.2 0 0 1-.7 2.2H4.1a1.2 1.2 0 0 1-.7-2.2z',
  'M9.2 3 5 5.4 3.5 18.5h3.3V21h10.4v-2.5h3.3L19 5.4 14.8 3 12 7zM12 7v14M6.8 18.5V9.5M17.2 18.5V9.5',
  'M8.2 5h7.6v2.6L19 19.5H5L8.2 7.6zM8.2 7.6h7.6M10.3 7.6 9.2 19.5M13.7 7.6l1.1 11.9',
  'M5.2 8.2h13.6L20 20.5H4zM9 10.5V7a3 3 0 0 1 6 0v3.5',
];
/**
 * Each outline is drawn 52 points wide in a cell of 104, which leaves 26 free on every side.
 */
const STEP = 104;
const DRAWN = 52;

/** Milliseconds for each point that the wall moves. */
const PACE = { upright: 68, landscape: 80 };
/**
 * Length of the wall in points along the direction in which it moves.
 */
const LENGTH = { phone: 1283, pad: 2364, landscape: 1550 };

/**
 * The props are plain numbers and a string, so `memo` skips drawing the SVG again while they stay
 * equal.
 */
const Garments = memo(function Garments({ width, height, color }: Size & { color: string }) {
  // The extra column fills the gap left by shifted rows. At a width of 390, four columns would end
  // at 364 in an odd row; five reach 468.
  const columns = Math.ceil(width / STEP) + 1;
  const rows = Math.ceil(height / STEP) + 1;
  const places = Array.from({ length: columns * rows }, (_, index) => ({
    column: index % columns,
    row: Math.floor(index / columns),
  }));
  return (
    <Svg
      width={width}
      height={height}
      stroke={color}
      strokeOpacity={0.24}
      strokeWidth={0.8}
      strokeLinejoin="round"
      fill="none"
    >
      {places.map(({ column, row }) => {
        // Odd rows start half a step to the left: column 0 has x = 26 in row 0 and -26 in row 1.
        const x = column * STEP - (row % 2 ? STEP / 2 : 0) + (STEP - DRAWN) / 2;
        const y = row * STEP + (STEP - DRAWN) / 2;
        // The outline index moves by 3 per column and 5 per row, modulo the 7 outlines, so direct
        // neighbours always differ.
        return (
          <G key={`${column}-${row}`} transform={`translate(${x} ${y}) scale(${DRAWN / 24})`}>
            <Path d={GARMENTS[(column * 3 + row * 5) % GARMENTS.length]} strokeLinecap="round" />
          </G>
        );
      })}
    </Svg>
  );
});

/** A background of garments, longer than the window, that scrolls past slowly once. */
export function GarmentWall({ width, height }: Size) {
  const { colors } = useTheme();
  const isLandscape = width > height;
  const length = isLandscape ? LENGTH.landscape : LENGTH[deviceInfoUtil.isPadSize() ? 'pad' : 'phone'];
  // An upright phone window 800 high hides 1283 - 800 = 483 points, which pass in 483 × 68 = 32844
  // ms. A window longer than the wall gives 0, so nothing moves.
  const hidden = Math.max(0, length - (isLandscape ? width : height));
  const passing = usePassingBy({
    by: hidden,
    duration: hidden * (isLandscape ? PACE.landscape : PACE.upright),
    axis: isLandscape ? 'translateX' : 'translateY',
  });
  const wall = isLandscape ? { width: width + hidden, height } : { width, height: height + hidden };
  return (
    <View style={[styles.window, { backgroundColor: colors.lightOrangeBackgroundColor }]} aria-hidden>
      <Animated.View style={[wall, passing]}>
        <Garments {...wall} color={colors.primaryThemeColor} />
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  window: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0, overflow: 'hidden' },
});
