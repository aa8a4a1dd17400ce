import { memo, useCallback, useEffect, useRef } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles } from '../theme/useKitTheme';

interface WheelProps {
  /** For screen readers. */
  name: string;
  labels: readonly string[];
  index: number;
  onChange(index: number): void;
  maxWidth: number;
  testID?: string;
}

const ROW = 40;
/** Rows above and below the selected one. */
const ROWS_BESIDE = 2;
export const WHEEL_HEIGHT = (2 * ROWS_BESIDE + 1) * ROW;
/** Milliseconds without movement after which a scroll counts as finished. */
const REST = 120;

/** A scrolling column of values. The one in the middle is selected. */
export function Wheel({ name, labels, index, onChange, maxWidth, testID }: WheelProps) {
  const styles = useKitStyles(getStyles);
  const list = useRef<ScrollView>(null);
  const offset = useRef(-1);
  const resting = useRef<ReturnType<typeof setTimeout>>(undefined);

  const turnTo = useCallback(
    (row: number, animated = true) => list.current?.scrollTo({ y: row * ROW, animated }),
    [],
  );

  useEffect(() => {
    // Sync the position when another wheel has changed this one's value or rows.
    if (Math.round(offset.current / ROW) !== index) turnTo(index, offset.current >= 0);
  }, [index, labels.length]);
  useEffect(() => () => clearTimeout(resting.current), []);

  function follow(y: number) {
    offset.current = y;
    const row = Math.max(0, Math.min(labels.length - 1, Math.round(y / ROW)));
    if (row !== index) onChange(row);
    clearTimeout(resting.current);
    resting.current = setTimeout(() => {
      if (Math.abs(offset.current - row * ROW) > 1) turnTo(row);
    }, REST);
  }

  return (
    <View style={[styles.wheel, { maxWidth }]}>
      <View style={styles.middle} />
      <ScrollView
        ref={list}
        testID={testID}
        // One tab stop; the browser's arrow keys scroll it row by row.
        tabIndex={0}
        role="spinbutton"
        aria-label={name}
        aria-valuenow={index}
        aria-valuetext={labels[index]}
        showsVerticalScrollIndicator={false}
        snapToInterval={ROW}
        decelerationRate="fast"
        scrollEventThrottle={16}
        contentContainerStyle={styles.rows}
        onScroll={({ nativeEvent }) => follow(nativeEvent.contentOffset.y)}
      >
        {labels.map((label, row) => (
          <WheelRow key={label} label={label} row={row} isChosen={row === index} onPress={turnTo} />
        ))}
      </ScrollView>
    </View>
  );
}

interface WheelRowProps {
  label: string;
  row: number;
  isChosen: boolean;
  onPress(row: number): void;
}

/** Memoised, because the wheel re-renders on every scroll step and may have two hundred rows. */
const WheelRow = memo(function WheelRow({ label, row, isChosen, onPress }: WheelRowProps) {
  const styles = useKitStyles(getStyles);
  return (
    <Pressable accessible={false} tabIndex={-1} style={styles.row} onPress={() => onPress(row)}>
      <EText numberOfLines={1} style={[styles.text, isChosen && styles.chosen]}>
        {label}
      </EText>
    </Pressable>
  );
});

const getStyles = ({ colors, fonts, radius }: KitTheme) =>
  StyleSheet.create({
    wheel: { flex: 1, height: WHEEL_HEIGHT },
    middle: {
      position: 'absolute',
      top: ROWS_BESIDE * ROW,
      right: 2,
      left: 2,
      height: ROW,
      borderRadius: radius.radiusSm,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    rows: { paddingVertical: ROWS_BESIDE * ROW },
    row: { height: ROW, alignItems: 'center', justifyContent: 'center' },
    text: { fontSize: fonts.sizeBase, color: colors.secondaryInfoColor },
    chosen: { color: colors.primaryInfoColor, fontWeight: '600' },
  });
