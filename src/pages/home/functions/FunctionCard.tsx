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

/** Functions as icons above their names, four in a row of a phone and more on a pad. */
export function FunctionCard({ items, onItemClick }: FunctionCardProps) {
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const { width } = useWindowDimensions();
  const inRow = Math.max(FEWEST_IN_ROW, Math.floor(width / LEAST_WIDTH));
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
          <EText numberOfLines={2} style={styles.name}>
            {item.name}
          </EText>
        </Pressable>
      ))}
    </View>
  );
}

const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    card: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      margin: space.hSpacingSm,
      padding: 10,
      borderRadius: radius.radiusCard,
      backgroundColor: colors.primaryBackgroundColor,
    },
    cell: { alignItems: 'center', gap: 6, paddingVertical: 10, paddingHorizontal: 2 },
    pressed: { opacity: 0.6 },
    icon: {
      width: 44,
      height: 44,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: radius.radiusCard,
      backgroundColor: colors.lightOrangeBackgColor,
    },
    name: { textAlign: 'center', fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
  });
