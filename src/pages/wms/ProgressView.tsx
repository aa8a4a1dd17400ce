/*
 * Draws a horizontal bar with its percentage to the right and, if wanted, a pair of titles
 * underneath. One clamped number feeds the bar's width, the accessibility value and the text, so
 * the three can't disagree. Colours and font sizes come from the theme through getStyles.
 */
import { numberOf } from '@client/base/math/numberOf';
import { hexToRGBA } from '@client/base/util/appUtils';
import { EText } from '@client/vek-component/text/EText';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface ProgressViewProps {
  /** In percent. */
  progress?: number | string;
  /** Both titles are shown below the bar, or none. */
  leftTitle?: string;
  /**
   * An empty title counts as a missing one, so it hides the other title too.
   */
  rightTitle?: string;
  barHeight?: number;
  leftTitleStyle?: StyleProp<TextStyle>;
  rightTitleStyle?: StyleProp<TextStyle>;
  percentTextStyle?: StyleProp<TextStyle>;
  style?: StyleProp<ViewStyle>;
}

/** A bar with its percentage. */
export function ProgressView({
  progress,
  leftTitle,
  rightTitle,
  barHeight = 12,
  ...props
}: ProgressViewProps) {
  const styles = useStyles(getStyles);
  // Text is turned into a number first, and undefined or text such as 'abc' ends as 0. The clamp
  // then keeps the bar inside its track: 100.5 gives 100 and -5 gives 0. Nothing is rounded, so
  // '33.30' is shown as 33.3%.
  const percent = Math.min(100, Math.max(0, numberOf(progress)));
  return (
    <View style={[styles.row, props.style]}>
      <View style={styles.column}>
        <View
          role="progressbar"
          aria-valuemin={0}
          aria-valuemax={100}
          aria-valuenow={percent}
          style={[styles.track, { height: barHeight }]}
        >
          <View style={[styles.bar, { width: `${percent}%` }]} />
        </View>
        {leftTitle && rightTitle ? (
          <View style={styles.titles}>
            <EText style={[styles.leftTitle, props.leftTitleStyle]}>{leftTitle}</EText>
            <EText style={[styles.rightTitle, props.rightTitleStyle]}>{rightTitle}</EText>
          </View>
        ) : null}
      </View>
      <EText style={[styles.percent, props.percentTextStyle]}>{`${percent}%`}</EText>
    </View>
  );
}

/**
 * The column takes the width that the percentage text leaves over. The track hides its overflow,
 * so the bar is cut to the rounded ends even when it is very narrow.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', gap: 8 },
    column: { flex: 1, justifyContent: 'center', gap: 4 },
    track: { borderRadius: 6, overflow: 'hidden', backgroundColor: colors.divideLineColor },
    bar: { height: '100%', borderRadius: 6, backgroundColor: colors.primaryThemeColor },
    titles: { flexDirection: 'row', justifyContent: 'space-between' },
    leftTitle: { fontSize: fonts.sizeAssist, color: hexToRGBA(colors.primaryThemeColor, 0.7) },
    rightTitle: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    percent: { fontSize: fonts.sizeBase, fontWeight: '500', color: colors.primaryInfoColor },
  });
