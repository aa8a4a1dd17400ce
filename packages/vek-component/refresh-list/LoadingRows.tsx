import type { Theme } from '@client/base/theme/theme';
import { useStyles } from '@client/base/theme/theme';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

/** Delay before showing the skeleton, so that fast loads don't flash it. */
const PATIENCE = 300;
const ROWS = ['40%', '55%', '35%', '50%', '45%', '60%'] as const;

/** A static skeleton for the first rows. */
export function LoadingRows() {
  const styles = useStyles(getStyles);
  const [isLate, setLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setLate(true), PATIENCE);
    return () => clearTimeout(timer);
  }, []);
  if (!isLate) return null;
  return (
    <View aria-busy testID="loading-rows">
      {ROWS.map((width) => (
        <View key={width} style={styles.row}>
          <View style={[styles.bar, { width }]} />
          <View style={[styles.bar, styles.short]} />
        </View>
      ))}
    </View>
  );
}

const getStyles = ({ colors, radius, space }: Theme) =>
  StyleSheet.create({
    row: {
      height: 60,
      justifyContent: 'center',
      gap: 10,
      paddingHorizontal: space.hSpacingSm,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    bar: { height: 12, borderRadius: radius.radiusXs, backgroundColor: colors.grayColor },
    short: { width: '25%' },
  });
