/*
 * Draws a place in the ranking: a medal with the number on it if MEDALS has an entry for the
 * place, and plain text otherwise. Both forms take at least SIZE in width, so they line up in a
 * column.
 */
import { EText } from '@client/vek-component/text/EText';
import type { KitTheme } from '@client/vek-component/theme/theme';
import { useKitStyles } from '@client/vek-component/theme/useKitTheme';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';

/**
 * The path and the circle are drawn in coordinates for this size, with no viewBox to scale them,
 * so a new size needs new coordinates too.
 */
const SIZE = 32;

/** Gold, silver and bronze. */
const MEDALS = [
  { face: '#FFD65C', rim: '#D99A00' },
  { face: '#E3E7ED', rim: '#97A1AF' },
  { face: '#F2BE96', rim: '#BC7540' },
];

/** A medal for the first three places, and the number for the others. */
export function Rank({ rank }: { rank: string | number }) {
  const styles = useKitStyles(getStyles);
  // A text is converted first, so '1' gives index 0, the gold medal. Rank 4 gives index 3, rank 0
  // gives -1 and a text that is not a number gives NaN; none of these has an entry, so the rank is
  // shown as it came.
  const medal = MEDALS[Number(rank) - 1];
  if (!medal) return <EText style={styles.number}>{rank}</EText>;
  return (
    <View testID={`medal_${rank}`} style={styles.medal}>
      <Svg width={SIZE} height={SIZE} style={StyleSheet.absoluteFill}>
        <Path d="M7 1h7l2 5 2-5h7l-5 11h-8z" fill={medal.rim} />
        <Circle cx={16} cy={20} r={10.5} fill={medal.face} stroke={medal.rim} strokeWidth={1.6} />
      </Svg>
      <EText disableScale style={styles.place}>
        {rank}
      </EText>
    </View>
  );
}

const getStyles = ({ colors, fonts }: KitTheme) =>
  StyleSheet.create({
    number: {
      minWidth: SIZE,
      textAlign: 'center',
      fontSize: fonts.sizeAssist,
      color: colors.primaryInfoColor,
    },
    medal: { width: SIZE, height: SIZE, paddingTop: 8, alignItems: 'center', justifyContent: 'center' },
    place: { fontSize: 12, fontWeight: '700', color: '#3D2B00' },
  });
