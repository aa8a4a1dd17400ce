import type { TrackEntry } from '@client/contract/logistics';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/** "2026-03-12 10:30:00" as the day "03-12" and the time "10:30". */
function trackTimes(acceptTime: string): [day: string, time: string] {
  const [date = '', time = ''] = acceptTime.split(' ');
  return [date.length > 8 ? date.slice(5, 10) : date, time.slice(0, 5)];
}

/** The messages of a parcel as a time line. Draws nothing without messages. */
export function LogisticsTrack({ list = [] }: { list?: readonly TrackEntry[] }) {
  const styles = useStyles(getStyles);
  if (!list.length) return null;
  return (
    <View style={styles.list}>
      {list.map(({ acceptTime, acceptStation, otherText }) => {
        const [day, time] = trackTimes(acceptTime);
        return (
          <View key={`${acceptTime}_${acceptStation}`} style={styles.entry}>
            <View style={styles.times}>
              <EText style={styles.day}>{day}</EText>
              {time ? <EText style={styles.time}>{time}</EText> : null}
            </View>
            <View style={styles.message}>
              <View style={styles.dot} />
              <EText style={styles.station}>{acceptStation}</EText>
              {otherText ? <EText style={styles.time}>{otherText}</EText> : null}
            </View>
          </View>
        );
      })}
    </View>
  );
}

const LINE = 2;
const DOT = 10;
const GAP = 30;

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    list: { padding: space.hSpacingSm },
    entry: { flexDirection: 'row', gap: 12 },
    times: { width: 73, alignItems: 'flex-end' },
    day: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor, fontVariant: ['tabular-nums'] },
    time: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor, fontVariant: ['tabular-nums'] },
    message: {
      flex: 1,
      minHeight: 70 + GAP,
      paddingLeft: 12,
      paddingBottom: GAP,
      borderLeftWidth: LINE,
      borderLeftColor: colors.divideLineColor,
    },
    dot: {
      position: 'absolute',
      top: 0,
      left: -(DOT + LINE) / 2,
      width: DOT,
      height: DOT,
      borderRadius: DOT / 2,
      backgroundColor: colors.primaryThemeColor,
    },
    station: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
  });
