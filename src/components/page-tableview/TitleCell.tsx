/*
 * Renders one table cell from a row: an optional picture followed by a title of at most two lines.
 * The same content goes into either a plain view or a pressable link, depending on whether the row
 * has a `screen`. The cell does not navigate by itself; it leaves that to `onPress`.
 */
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import { ImageView } from '@/components/image-view/ImageView';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface TitleCellProps {
  row: TableListCellItem;
  onPress(): void;
}

/** The title of a row in a table, with the picture of a style. It can be pressed if it opens a page. */
export function TitleCell({ row, onPress }: TitleCellProps) {
  const styles = useStyles(getStyles);
  // The header's title fills in only when `title` is undefined; an empty title stays empty.
  const { title = row.header?.title, screen, hasGoodsInfo, docIDs, docUrls, docIndex } = row;
  const content = (
    <>
      {hasGoodsInfo && (
        <ImageView docIDs={docIDs} docUrls={docUrls} index={docIndex} style={styles.picture} />
      )}
      <EText numberOfLines={2} style={[styles.title, screen && styles.link]}>
        {title}
      </EText>
    </>
  );
  // Without a `screen` the cell has no link role, and `onPress` is never called.
  if (!screen) return <View style={styles.cell}>{content}</View>;
  return (
    <Pressable role="link" style={styles.cell} onPress={onPress}>
      {content}
    </Pressable>
  );
}

const getStyles = ({ colors, fonts, radius }: Theme) =>
  StyleSheet.create({
    cell: { minHeight: 44, alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', gap: 6 },
    picture: { width: 36, height: 36, borderRadius: radius.radiusXs },
    title: { flexShrink: 1, fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
    link: { color: colors.navKeyInfoColor },
  });
