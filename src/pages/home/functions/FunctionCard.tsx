import { scaledSizes, widestWord } from '@client/base/theme/fitText';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import type { HomeFunction } from '@/core/params/catalogues';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface FunctionCardProps {
  items: HomeFunction[];
  onItemClick(item: HomeFunction): void;
}

const FEWEST_IN_ROW = 4;
const LEAST_WIDTH = 120;
const CARD_PADDING = 10;
const CELL_PADDING = 2;
const SMALLEST = 11;

/** A grid of functions, each an icon above its name: four per row on a phone, more on a pad. */
export function FunctionCard({ items, onItemClick }: FunctionCardProps) {
  const styles = useStyles(getStyles);
  const { colors, fonts, space, fontScaleFactor } = useTheme();
  const { width } = useWindowDimensions();
  const inRow = Math.max(FEWEST_IN_ROW, Math.floor(width / LEAST_WIDTH));
  const room = (width - 2 * (space.hSpacingSm + CARD_PADDING)) / inRow - 2 * CELL_PADDING;
  // A name may wrap, but never inside a word.
  const fontSize =
    scaledSizes([fonts.sizeAssist, SMALLEST], fontScaleFactor).find((size) =>
      items.every(({ name }) => widestWord(name, size) <= room),
    ) ?? SMALLEST;
  return (
    <View style={styles.card}>
      {items.map((item) => (
        <Pressable
          key={item.key}
          role="button"
          testID={`home_${item.key}_btn`}
          style={({ pressed }) => [styles.cell, { width: `${100 / inRow}%` }, pressed && styles.pressed]}
          onPress={() => onItemClick(item)}
        >
          <View style={styles.icon}>
            <IconFont name={item.source ?? ''} size={24} color={colors.navKeyInfoColor} />
          </View>
          <EText disableScale numberOfLines={3} style={[styles.name, { fontSize }]}>
            {item.name}
          </EText>
        </Pressable>
      ))}
    </View>
  );
}

const getStyles = ({ colors, radius, space }: Theme) =>
  StyleSheet.create({
    card: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      margin: space.hSpacingSm,
      padding: CARD_PADDING,
      borderRadius: radius.radiusCard,
      backgroundColor: colors.primaryBackgroundColor,
    },
    cell: { alignItems: 'center', gap: 6, paddingVertical: 10, paddingHorizontal: CELL_PADDING },
    pressed: { opacity: 0.6 },
    icon: {
      width: 44,
      height: 44,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: radius.radiusCard,
      backgroundColor: colors.lightOrangeBackgColor,
    },
    name: { textAlign: 'center', color: colors.primaryInfoColor },
  });
