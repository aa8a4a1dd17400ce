/*
 * Draws the header of one style in the picking list: picture, code, name, locations and the summed
 * quantities. It keeps no state of its own. Whether it is open comes with `item`, and a press only
 * calls `onPress`, so the owner of the list has to change the expanded state and pass the item in
 * again.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import { ImageView } from '@/components/image-view/ImageView';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { StyleRow } from './groupDetailsByStyle';

/**
 * The picture is 72 high and the vertical padding adds 16, which makes 88. That is below the
 * minimum height of 104, so the picture alone does not stretch the row.
 */
const PICTURE = 72;

/** A style of a picking bill. A press opens its rows. */
export function PickingSpuHeaderCell({ item, onPress }: { item: StyleRow; onPress(): void }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  // The picked quantity is nested in the text of the other sums, so the three wrap as one
  // paragraph while it keeps its own colour and weight. The arrow is turned only while open;
  // otherwise the style is false, which React Native ignores.
  return (
    <Pressable role="button" aria-expanded={item.isExpand} style={styles.row} onPress={onPress}>
      <ImageView disabled docIDs={item.fileid} urls={item.imgUrls} style={styles.picture} />
      <View style={styles.texts}>
        <EText numberOfLines={1} style={styles.code}>
          {item.styleCode}
        </EText>
        <EText numberOfLines={1} style={styles.name}>
          {item.styleName}
        </EText>
        <EText numberOfLines={1} style={styles.name}>
          {item.locatNames}
        </EText>
        <EText style={styles.name}>
          {punctuate`${t('stock')}：${item.invNumSum}  ${t('quantityToPick')}：${item.planNumSum}  `}
          <EText style={styles.picked}>{punctuate`${t('pickedQuantity')}：${item.pickedNumSum}`}</EText>
        </EText>
      </View>
      <IconFont
        name="zhankai"
        size={20}
        color={colors.secondaryInfoColor}
        style={item.isExpand && styles.turned}
      />
    </Pressable>
  );
}

const getStyles = ({ colors, fonts, space, radius }: Theme) =>
  StyleSheet.create({
    row: {
      minHeight: 104,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      marginTop: 8,
      paddingVertical: 8,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    picture: { width: PICTURE, height: PICTURE, borderRadius: radius.radiusXs },
    texts: { flex: 1, gap: 2 },
    code: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    name: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    picked: { fontSize: fonts.sizeAssist, fontWeight: '600', color: colors.navKeyInfoColor },
    turned: { transform: [{ rotate: '-180deg' }] },
  });
