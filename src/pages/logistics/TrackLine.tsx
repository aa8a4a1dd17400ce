/*
 * Draws one event of a time line: day and clock on the left, then a dot on a vertical line with
 * the children beside it. The line is the left border of the event's box, so it grows with the
 * content, and consecutive events join into one line.
 */
import { EText } from '@client/vek-component/text/EText';
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/** "2026-03-12 10:30:00" as the day "03-12" and the time "10:30". */
function timesOf(moment: string): [day: string, time: string] {
  // The defaults cover a missing part: an empty moment gives an empty day and an empty clock, and
  // the clock is then not drawn.
  const [date = '', time = ''] = moment.split(' ');
  // A date longer than 8 characters is cut to its characters 5 to 9, which drops the year. A
  // shorter one, such as "03-12", stays whole.
  return [date.length > 8 ? date.slice(5, 10) : date, time.slice(0, 5)];
}

interface TrackLineProps {
  /** Date and time, separated by a space. */
  time?: string;
  /** False greys out the dot, for example of all events but the newest. */
  isHighlighted?: boolean;
  /**
   * Hides the line below the dot and lifts the minimum height. The border only turns transparent
   * and keeps its width, so the children stay aligned with those of other events.
   */
  isLast?: boolean;
}

/** An event on a time line. */
export function TrackLine({
  time = '',
  isHighlighted = true,
  isLast = false,
  children,
}: PropsWithChildren<TrackLineProps>) {
  const styles = useStyles(getStyles);
  const [day, clock] = timesOf(time);
  return (
    <View style={styles.entry}>
      <View style={styles.times}>
        <EText style={styles.day}>{day}</EText>
        {clock ? <EText style={styles.clock}>{clock}</EText> : null}
      </View>
      <View style={[styles.event, isLast && styles.last]}>
        <View style={[styles.dot, !isHighlighted && styles.past]} />
        {children}
      </View>
    </View>
  );
}

const LINE = 2;
/**
 * The dot is placed from the inner edge of the border: left is -(10 + 2) / 2 = -6, so its centre
 * lies at -1, the middle of the 2 wide line.
 */
const DOT = 10;
/**
 * Space below an event. It is padding and counts towards the minimum height, so 70 + 30 leaves 70
 * for the content.
 */
const GAP = 30;

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    entry: { flexDirection: 'row', gap: 12 },
    times: { width: 73, alignItems: 'flex-end' },
    day: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor, fontVariant: ['tabular-nums'] },
    clock: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor, fontVariant: ['tabular-nums'] },
    event: {
      flex: 1,
      minHeight: 70 + GAP,
      paddingLeft: 12,
      paddingBottom: GAP,
      borderLeftWidth: LINE,
      borderLeftColor: colors.divideLineColor,
    },
    last: { minHeight: 0, borderLeftColor: colors.transparent },
    dot: {
      position: 'absolute',
      top: 0,
      left: -(DOT + LINE) / 2,
      width: DOT,
      height: DOT,
      borderRadius: DOT / 2,
      backgroundColor: colors.primaryThemeColor,
    },
    past: { backgroundColor: colors.divideLineColor },
  });
