/*
 * Draws one list row for the goods of a SKU: picture on the left, style code and name beside it,
 * and below them colour and size with the stock figure. The component keeps no state and handles
 * no presses, so what it shows follows from `info`, the current translation and the theme.
 */
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import { numberOf } from '@client/base/math/numberOf';
import type { LocationGoods } from '@client/contract/locations';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';
import { ImageView } from '@/components/image-view/ImageView';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/** The goods of one SKU and how many lie at the location. */
export function GoodsListCell({ info }: { info: LocationGoods }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // Code and name are cut after one line, while colour and size may take two, so long texts cannot
  // stretch the row without limit.
  return (
    <View style={styles.row}>
      <ImageView docIDs={info.fileid} urls={info.imgUrls} style={styles.picture} />
      <View style={styles.texts}>
        <EText numberOfLines={1} style={styles.code}>
          {info.styleCode}
        </EText>
        <EText numberOfLines={1} style={styles.fact}>
          {info.styleName}
        </EText>
        <View style={styles.line}>
          <EText numberOfLines={2} style={styles.sku}>
            {joinTexts([info.color, info.size], '/')}
          </EText>
          <EText style={styles.num}>{`${t('stock')} ${numberOf(info.invNum)}`}</EText>
        </View>
      </View>
    </View>
  );
}

/**
 * The picture of 72 plus twice the padding of 6 makes 84, which with the hairline border still
 * fits the minimum height of 85. Change these numbers together. `flex: 1` on `sku` takes the spare
 * width and so pushes the stock figure to the right edge.
 */
const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    row: {
      minHeight: 85,
      flexDirection: 'row',
      gap: 8,
      paddingHorizontal: space.hSpacingSm,
      paddingVertical: 6,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    picture: { width: 72, height: 72, borderRadius: radius.radiusSm },
    texts: { flex: 1, justifyContent: 'space-between' },
    code: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    fact: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    sku: { flex: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    num: { fontSize: fonts.sizeBase, color: colors.navKeyInfoColor, fontVariant: ['tabular-nums'] },
  });
