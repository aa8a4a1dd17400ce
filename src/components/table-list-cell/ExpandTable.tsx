/*
 * Draws a header line of column titles and then the content, which may mix two shapes. A plain
 * line is an array of cells laid out side by side, while a group is a nested object that `Group`
 * spreads over value, parts and leaves. Both shapes use the same flex columns, which keeps them
 * under their titles without measured widths. A cell with a badge gets extra height, and
 * `TableBadge` is placed over its corner.
 */
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { TableBadge } from './TableBadge';
import type { ExpandGroup, ExpandLine, TableListCellItem } from './TableListCellItem';

interface ExpandTableProps {
  item: Pick<TableListCellItem, 'expandHeaderItems' | 'expandContentItems'>;
  /** Uses the row's background. */
  transparent?: boolean;
}

/**
 * Plain lines are arrays, which have no `data` property, so this one test separates the two
 * shapes. A line type that gained a `data` property would be drawn as a group.
 */
const isGroup = (content: ExpandLine | ExpandGroup): content is ExpandGroup => 'data' in content;

/** The lines of an expanded row: a plain table, or grouped by day, colour and size. */
export function ExpandTable({ item, transparent }: ExpandTableProps) {
  const styles = useStyles(getStyles);
  // The type is an array of the union, so one `map` can handle both shapes. Without content the
  // list is empty and only the titles are drawn.
  const content: readonly (ExpandLine | ExpandGroup)[] = item.expandContentItems ?? [];
  return (
    <View style={[styles.table, transparent && styles.transparent]}>
      <View style={styles.line}>
        {item.expandHeaderItems?.map((title, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: titles may repeat
          <EText key={index} numberOfLines={2} style={[styles.cell, styles.head]}>
            {title}
          </EText>
        ))}
      </View>
      {content.map((each, index) =>
        isGroup(each) ? (
          <Group key={each.value} group={each} />
        ) : (
          // biome-ignore lint/suspicious/noArrayIndexKey: lines are identified only by position
          <View key={index} style={styles.line}>
            {each.map(({ key, value, color, badge }, column) => (
              <View key={key ?? column} style={[styles.box, badge && styles.badged]}>
                <EText numberOfLines={3} style={[styles.text, color !== undefined && { color }]}>
                  {value}
                </EText>
                {badge && <TableBadge text={badge.text} />}
              </View>
            ))}
          </View>
        ),
      )}
    </View>
  );
}

/**
 * The group's value stands once at the left, centred beside all its parts. The group's badge is
 * repeated on each part's value, not on the group's own. Keys join the values of the levels above,
 * so values should be unique within their parent.
 */
function Group({ group }: { group: ExpandGroup }) {
  const styles = useStyles(getStyles);
  return (
    <View style={styles.line}>
      <EText style={styles.cell}>{group.value}</EText>
      <View style={styles.subGroups}>
        {group.data.map((part) => (
          <View key={`${group.value}_${part.value}`} style={styles.part}>
            <View style={[styles.box, group.badge && styles.badged]}>
              <EText style={styles.text}>{part.value}</EText>
              {group.badge && <TableBadge text={group.badge.text} />}
            </View>
            <View style={styles.leaves}>
              {part.data.map((leaf) => (
                <View key={`${group.value}_${part.value}_${leaf.mat_size}`} style={styles.part}>
                  <EText style={styles.cell}>{leaf.mat_size}</EText>
                  <EText style={styles.cell}>{leaf.num}</EText>
                </View>
              ))}
            </View>
          </View>
        ))}
      </View>
    </View>
  );
}

/**
 * The flex numbers give a group four columns of about equal width. In a table 400 wide, the
 * group's value takes 1 of 4 shares, or 100, and `subGroups` takes 300. A part splits that 1 to 2
 * into 100 for its value and 200 for `leaves`, where size and number get 100 each. Changing one of
 * these numbers moves groups out of line with their titles, which fit when there are four.
 */
const getStyles = ({ colors, fonts, radius }: Theme) => {
  // `as const` keeps `textAlign` as the literal 'center', which the style types need; a plain
  // string would be rejected.
  const text = { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor, textAlign: 'center' } as const;
  return StyleSheet.create({
    table: {
      marginTop: 8,
      borderRadius: radius.radiusXs,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    transparent: { backgroundColor: colors.transparent },
    line: {
      flexDirection: 'row',
      alignItems: 'center',
      paddingVertical: 6,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
    },
    box: { flex: 1, paddingHorizontal: 2 },
    // Room for the badge, which would cover the value in a narrow column.
    badged: { paddingVertical: 11 },
    text,
    cell: { flex: 1, paddingHorizontal: 2, ...text },
    head: { fontWeight: '600' },
    subGroups: { flex: 3 },
    leaves: { flex: 2 },
    part: { flexDirection: 'row', alignItems: 'center', paddingVertical: 2 },
  });
};
