/*
 * Draws one line of a staff member's sales, with the picture on the left and the name, details and
 * figures beside it. The row arrives with its picture fields already filled in by
 * SellerDetailStore, so this component only formats and lays out.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { EText } from '@client/vek-component/text/EText';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { ImageView } from '@/components/image-view/ImageView';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { SaleRow } from './SellerDetailStore';

/**
 * memo compares the row by identity, so changed figures have to arrive in a new object; a change
 * inside the old one would not cause a redraw by itself.
 */
export const SellerSaleRow = memo(function SellerSaleRow({ row }: { row: SaleRow }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const params = useGlobalData(BizParamsStore);
  // Empty details are filtered out before joining, so code "A1" without a colour in size "M" reads
  // "A1 M" with a single space. A missing quantity is shown as 0.
  return (
    <View style={styles.row}>
      <ImageView docIDs={row.fileid} index={row.docIndex} style={styles.picture} />
      <View style={styles.texts}>
        <EText numberOfLines={1} style={styles.name}>
          {row.mat_name}
        </EText>
        <EText style={styles.facts}>
          {[row.mat_code, row.mat_color, row.mat_size].filter(Boolean).join(' ')}
        </EText>
        <EText
          style={styles.figures}
        >{punctuate`${t('money')}：${params.moneyText(row.mat_money)} ${t('num')}：${row.num || 0} `}</EText>
      </View>
    </View>
  );
});

/**
 * Tabular figures give each digit the same width.
 */
const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      paddingVertical: 8,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    picture: { width: 56, height: 56, borderRadius: radius.radiusXs },
    texts: { flex: 1, gap: 2 },
    name: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    facts: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    figures: { fontSize: fonts.sizeAssist, fontVariant: ['tabular-nums'], color: colors.primaryInfoColor },
  });
