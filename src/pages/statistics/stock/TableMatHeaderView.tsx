/*
 * Shows one article as a card with its picture on the left and its texts on the right. Name and
 * code have one line each and are cut off if longer, while the two extra texts may wrap.
 */
import { EText } from '@client/vek-component/text/EText';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { ImageView } from '@/components/image-view/ImageView';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface TableMatHeaderViewProps {
  /** The style's pictures and their signed addresses. */
  fileid?: string;
  thumbUrl?: string;
  name?: string;
  code?: string;
  ext1?: string;
  ext2?: string;
  /**
   * Applied after the card's own style, so it can override the padding or the background.
   */
  matStyle?: StyleProp<ViewStyle>;
}

/** The goods that the list below is about. */
export function TableMatHeaderView({
  fileid,
  thumbUrl,
  name,
  code,
  ext1,
  ext2,
  matStyle,
}: TableMatHeaderViewProps) {
  const styles = useStyles(getStyles);
  const { isPadLayout } = useTheme();
  // A pad gets larger fonts only; the picture stays at 100 by 100.
  const isPad = isPadLayout();
  // Shared by both extra texts. An empty or missing one is not rendered at all, since an empty
  // line would still take up height and a gap.
  const extStyle = [styles.ext, isPad && styles.padExt];
  return (
    <View style={[styles.card, matStyle]}>
      <ImageView docIDs={fileid} docUrls={thumbUrl} style={styles.picture} />
      <View style={styles.texts}>
        <EText numberOfLines={1} style={[styles.name, isPad && styles.padName]}>
          {name}
        </EText>
        <EText numberOfLines={1} style={[styles.code, isPad && styles.padName]}>
          {code}
        </EText>
        {ext1 ? <EText style={extStyle}>{ext1}</EText> : null}
        {ext2 ? <EText style={extStyle}>{ext2}</EText> : null}
      </View>
    </View>
  );
}

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    card: {
      flexDirection: 'row',
      gap: 10,
      paddingVertical: 10,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    picture: { width: 100, height: 100 },
    texts: { flex: 1, gap: 4 },
    name: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    code: { fontSize: fonts.sizeBase, color: colors.secondaryInfoColor },
    ext: { fontSize: fonts.font13, color: colors.secondaryInfoColor },
    padName: { fontSize: fonts.font17 },
    padExt: { fontSize: fonts.font15 },
  });
