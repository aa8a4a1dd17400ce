/*
 * Draws a narrow gradient strip just outside a fixed block, opaque at the block and fading out
 * over the scrolling columns.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';
import type { FixedSide } from './tableLayout';

const WIDTH = 5;
const SHADOW = ['#e9e9e9', 'rgba(233, 233, 233, 0)'] as const;
const [LEFT, RIGHT] = [
  { x: 0, y: 0 },
  { x: 1, y: 0 },
];

/** The shadow beside the inner edge of a fixed block. */
export function Seperate({ position }: { position: FixedSide }) {
  // The gradient runs away from the block, so its direction flips for a block on the right.
  const [start, end] = position === 'left' ? [LEFT, RIGHT] : [RIGHT, LEFT];
  return <LinearGradient colors={SHADOW} start={start} end={end} style={[styles.strip, styles[position]]} />;
}

const styles = StyleSheet.create({
  strip: { position: 'absolute', top: 0, bottom: 0, width: WIDTH, pointerEvents: 'none' },
  left: { right: -WIDTH },
  right: { left: -WIDTH },
});
