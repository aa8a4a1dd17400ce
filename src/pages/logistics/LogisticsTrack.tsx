/*
 * Turns tracking entries into a column of events, one TrackLine for each entry in the order given.
 * The time is passed on as text, which TrackLine splits into a day and a clock, while the station
 * and the optional further text become its children.
 */
import type { TrackEntry } from '@client/contract/logistics';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { TrackLine } from './TrackLine';

/** The messages of a parcel as a time line. Draws nothing without messages. */
export function LogisticsTrack({ list = [] }: { list?: readonly TrackEntry[] }) {
  const styles = useStyles(getStyles);
  // The styles come from a hook, which has to run on each render, so this return must stay below
  // it.
  if (!list.length) return null;
  return (
    <View style={styles.list}>
      {list.map(({ acceptTime, acceptStation, otherText }) => (
        <TrackLine key={`${acceptTime}_${acceptStation}`} time={acceptTime}>
          <EText style={styles.station}>{acceptStation}</EText>
          {otherText ? <EText style={styles.other}>{otherText}</EText> : null}
        </TrackLine>
      ))}
    </View>
  );
}

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    list: { padding: space.hSpacingSm },
    station: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    other: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
  });
