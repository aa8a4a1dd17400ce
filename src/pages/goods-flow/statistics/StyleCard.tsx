/*
 * Lays out the card that heads the pages about one style: the picture at the left, the texts in
 * the remaining width. It holds no state and loads nothing, so what it shows depends entirely on
 * the caller's props.
 */
import { EText } from '@client/vek-component/text/EText';
import type { DocUrl } from '@client/vek-component/upload/imageUrls';
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { ImageView } from '@/components/image-view/ImageView';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface StyleCardProps {
  /**
   * May be missing, or lack a picture; the card then keeps its layout, with the image box still
   * 100 by 100 and the facts still listed.
   */
  goods?: { code: string; name: string; fileid?: string; fileSignedArr?: readonly DocUrl[] };
  /**
   * One line per entry, in the given order. The text itself is the React key, so two equal facts
   * in one card would clash.
   */
  facts: readonly string[];
}

/** A style's picture, number and name with further lines. The children stand at the right. */
export function StyleCard({ goods, facts, children }: PropsWithChildren<StyleCardProps>) {
  const styles = useStyles(getStyles);
  return (
    <View style={styles.card}>
      <ImageView docIDs={goods?.fileid} imageInfoArr={goods?.fileSignedArr} style={styles.image} />
      <View style={styles.texts}>
        <View style={styles.top}>
          <EText numberOfLines={1} style={[styles.name, styles.code]}>
            {goods?.code}
          </EText>
          {children}
        </View>
        <EText numberOfLines={1} style={styles.name}>
          {goods?.name}
        </EText>
        {facts.map((fact) => (
          <EText key={fact} style={styles.fact}>
            {fact}
          </EText>
        ))}
      </View>
    </View>
  );
}

/**
 * In the top row the code may shrink to one cut line, and the children wrap below it when both
 * don't fit side by side. The texts column takes the width left by the fixed image.
 */
const getStyles = ({ colors, fonts, space, radius }: Theme) =>
  StyleSheet.create({
    card: {
      padding: space.hSpacingSm,
      flexDirection: 'row',
      gap: 12,
      backgroundColor: colors.primaryBackgroundColor,
    },
    image: { width: 100, height: 100, borderRadius: radius.radiusXs },
    texts: { flex: 1, justifyContent: 'center', gap: 4 },
    top: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      justifyContent: 'space-between',
      columnGap: 8,
    },
    name: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    code: { flexShrink: 1, fontWeight: '600' },
    fact: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
