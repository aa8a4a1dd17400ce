/*
 * Lays out titles and values as lines of two columns, the title in 38% of a line and the value in
 * the rest.
 */
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';
import { Label, type LabelProps } from '@/components/label/Label';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/**
 * The title is also the React key of its line, so it must be unique within one list.
 */
type InfoRow = { title: string } & Pick<LabelProps, 'value' | 'type'>;

/**
 * The cap keeps a value near its title on a wide screen: at 370 the title column takes about 141.
 */
const ROW_WIDTH = 370;

/** Titles with their values. Rows without a value are left out. */
export function InfoRows({ rows }: { rows: readonly InfoRow[] }) {
  // The filter goes by truthiness, so an empty string drops its row just like undefined does,
  // while the string '0' keeps it.
  const styles = useStyles(getStyles);
  return (
    <View style={styles.rows}>
      {rows
        .filter(({ value }) => value)
        .map(({ title, ...label }) => (
          <View key={title} style={styles.row}>
            <EText style={styles.title}>{title}</EText>
            <View style={styles.value}>
              <Label {...label} style={styles.valueText} />
            </View>
          </View>
        ))}
    </View>
  );
}

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    rows: { gap: 8, padding: space.hSpacingSm },
    row: { maxWidth: ROW_WIDTH, flexDirection: 'row', gap: 8 },
    title: { width: '38%', fontSize: fonts.sizeBase, color: colors.secondaryInfoColor },
    value: { flex: 1 },
    valueText: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
  });
