/*
 * Draws one goods cell of a table: a picture of 40 by 40, and beside it the name above the code,
 * each cut to one line. The styles that come with the cell stand last in each style array, so they
 * override those from the theme.
 */
import { EText } from '@client/vek-component/text/EText';
import { type ImageStyle, Pressable, type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { ImageView } from '@/components/image-view/ImageView';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

export interface GoodsCell {
  /**
   * `ListTableView` recognises goods by the presence of the key `styleCode` or `styleName`, so an
   * object needs at least one of them, even if its value is undefined.
   */
  styleCode?: string;
  styleName?: string;
  docIDs?: string;
  docUrl?: string;
  urls?: readonly string[];
  imgStyle?: StyleProp<ImageStyle>;
  styleCodeStyle?: StyleProp<TextStyle>;
  styleNameStyle?: StyleProp<TextStyle>;
}

/** The picture, name and number of a style in a table. Without `onPress`, a press goes to the row. */
export function GoodsTableCell({ cell, onPress }: { cell: GoodsCell; onPress?(): void }) {
  const styles = useStyles(getStyles);
  // A `Pressable` claims the touch even without a handler, which would keep the press from the
  // row. A plain `View` lets it through.
  const Texts = onPress ? Pressable : View;
  return (
    <View style={styles.goods}>
      <ImageView
        docIDs={cell.docIDs}
        docUrls={cell.docUrl}
        urls={cell.urls}
        style={[styles.image, cell.imgStyle]}
      />
      <Texts style={styles.texts} onPress={onPress}>
        <EText numberOfLines={1} style={[styles.name, cell.styleNameStyle]}>
          {cell.styleName}
        </EText>
        <EText numberOfLines={1} style={[styles.code, cell.styleCodeStyle]}>
          {cell.styleCode}
        </EText>
      </Texts>
    </View>
  );
}

const getStyles = ({ colors, fonts, radius }: Theme) =>
  StyleSheet.create({
    goods: { width: '100%', flexGrow: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
    image: { width: 40, height: 40, borderRadius: radius.radiusXs },
    texts: { flexGrow: 1, flexShrink: 1, justifyContent: 'center' },
    name: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
    code: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
  });
