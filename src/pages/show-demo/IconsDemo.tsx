/*
 * Draws a grid with a cell for each key of `SVG_DATA`, showing the icon in three sizes and three
 * ways of colouring: a pair of colours, none given, and a single one. New icons appear without a
 * change here.
 */
import { IconFont } from '@client/vek-component/icon/IconFont';
import { SVG_DATA } from '@client/vek-component/icon/svgData';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/theme/useTheme';
import { DemoPage } from './DemoPage';

/**
 * The names double as React keys, so `anyOther` must not also be a key of `SVG_DATA`.
 */
export function IconsDemo() {
  const { colors } = useTheme();
  return (
    <DemoPage title="IconFont">
      <View style={styles.grid}>
        {[...Object.keys(SVG_DATA), 'anyOther'].map((name) => (
          <View key={name} style={styles.cell}>
            <View style={styles.row}>
              <IconFont name={name} size={40} color={[colors.primaryThemeColor, '#fff']} />
              <IconFont name={name} size={24} />
              <IconFont name={name} size={16} color={colors.secondaryInfoColor} />
            </View>
            <EText numberOfLines={1} style={styles.name}>
              {name}
            </EText>
          </View>
        ))}
      </View>
    </DemoPage>
  );
}

/**
 * The cell width follows from the icons: 40 + 24 + 16 plus two gaps of 6 makes 92, which fits into
 * the 96 left of 108 after the padding. A larger icon needs a wider cell.
 */
const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  cell: { width: 108, padding: 6, borderRadius: 8, backgroundColor: '#fff' },
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: 6 },
  name: { fontSize: 11 },
});
