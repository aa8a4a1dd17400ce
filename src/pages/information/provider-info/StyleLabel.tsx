/*
 * Draws one style as a row, with its picture on the left and its code above its name beside it. It
 * takes just the three fields it shows, so a whole goods row or a smaller object will do. Colours,
 * font sizes and the corner radius come from the theme through `useStyles`.
 */
import type { ProviderGoodsRow } from '@client/contract/providers';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';
import { ImageView } from '@/components/image-view/ImageView';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

export type StyleFacts = Pick<ProviderGoodsRow, 'code' | 'name' | 'fileid'>;

/** A style's picture, number and name. */
export function StyleLabel({ code, name, fileid }: StyleFacts) {
  const styles = useStyles(getStyles);
  return (
    <View style={styles.label}>
      <ImageView docIDs={fileid} disabled style={styles.picture} />
      <View style={styles.texts}>
        <EText numberOfLines={1} style={styles.code}>
          {code}
        </EText>
        <EText numberOfLines={1} style={styles.name}>
          {name}
        </EText>
      </View>
    </View>
  );
}

/**
 * `flex: 1` gives the texts the width left by the 44-wide picture and the gap of 8, so a long name
 * is cut within the row instead of widening it.
 */
const getStyles = ({ colors, fonts, radius }: Theme) =>
  StyleSheet.create({
    label: { alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', gap: 8 },
    picture: { width: 44, height: 44, borderRadius: radius.radiusXs },
    texts: { flex: 1 },
    code: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    name: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
