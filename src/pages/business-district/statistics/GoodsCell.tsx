/*
 * Draws one cell of the statistics grid: the goods cell on top and a line for each entry of
 * FIGURES beneath it. The entries come from the list store, so the cells, the sort items and the
 * totals name the same figures in the same order.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { numberUtil } from '@client/base/math/numberUtil';
import type { PartnerStatisticsRow } from '@client/contract/partners';
import { EText } from '@client/vek-component/text/EText';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { GoodsItemCellV } from '@/components/goods-item-cell/GoodsItemCellV';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { FIGURES } from './StatisticsListStore';

interface GoodsCellProps {
  /**
   * The data of the goods, not a React Native style. The props are compared shallowly, so a row
   * changed in place isn't redrawn; pass a new object.
   */
  style: PartnerStatisticsRow;
  /** Width of the grid. */
  width: number;
  /**
   * Must be above 0, as the width is divided by it: 900 wide with 3 columns gives cells of 300.
   */
  columns: number;
}

/** A style with its four figures. */
export const GoodsCell = memo(function GoodsCell({ style, width, columns }: GoodsCellProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  return (
    <View style={{ width: width / columns }}>
      <GoodsItemCellV item={style} width={width} priceHidden invnumHidden />
      <View style={styles.figures}>
        {FIGURES.map(({ key, title }) => (
          <View key={key} style={styles.line}>
            <EText numberOfLines={2} style={styles.title}>
              {t(title)}
            </EText>
            <EText style={styles.value}>{numberUtil.toThousands(style[key])}</EText>
          </View>
        ))}
      </View>
    </View>
  );
});

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    figures: { paddingHorizontal: 8, paddingBottom: 12 },
    line: { flexDirection: 'row', alignItems: 'center', gap: 4 },
    title: { flex: 1, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    value: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor, fontVariant: ['tabular-nums'] },
  });
