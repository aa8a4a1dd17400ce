/*
 * Draws one style as a list row: picture, code and name, a wrapping line of stock facts, and two
 * large figures at the right. It is memoized, so a row renders again only when a prop, the theme
 * or the language changes. The parent decides through `showSales` whether the sold quantity is
 * visible, and through `onPress` whether the row reacts at all.
 */
import { useTranslation } from '@client/base/i18n/localization';
import type { ReplenishStyle } from '@client/contract/replenish';
import { EText } from '@client/vek-component/text/EText';
import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { ImageView } from '@/components/image-view/ImageView';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { HIDDEN } from '../hidden';

interface GoodsListItemProps {
  style: ReplenishStyle;
  /**
   * When false, the sold figure is replaced by the placeholder, while its title and place remain.
   */
  showSales: boolean;
  /**
   * Gets the style as an argument, so that one function can serve all rows. A new function for
   * each render would defeat `memo`.
   */
  onPress?(style: ReplenishStyle): void;
}

/** A style that may be bought again, with its stock, owed and sold quantities. */
export const GoodsListItem = memo(function GoodsListItem({ style, showSales, onPress }: GoodsListItemProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // `|| 0` shows a missing quantity as 0. The texts also serve as React keys, and their labels
  // keep two equal quantities apart.
  const facts = [
    // A figure stays on the line of the last word of its label.
    `${t('availableStock')}\u00a0${style.availableInvNum || 0}`,
    `${t('stock')}\u00a0${style.invNum || 0}`,
    style.marketDate,
  ];
  const figures = [
    { title: t('customersOwedGoods'), value: style.oweDwxxNum },
    { title: t('replenishSold'), value: showSales ? style.salesNum : HIDDEN },
  ];
  // The picture lies outside the `Pressable`, so a press on it doesn't call `onPress`. Without a
  // handler, the rest of the row is disabled and has no button role.
  return (
    <View style={styles.row}>
      <ImageView docIDs={style.styleFileId} docUrls={style.fileUrl} style={styles.picture} />
      <Pressable
        role={onPress && 'button'}
        disabled={!onPress}
        style={({ pressed }) => [styles.body, pressed && styles.pressed]}
        onPress={() => onPress?.(style)}
      >
        <View style={styles.texts}>
          <EText numberOfLines={1} style={styles.code}>
            {style.styleCode}
          </EText>
          <EText numberOfLines={1} style={styles.name}>
            {style.styleName}
          </EText>
          <View style={styles.facts}>
            {facts.map((fact) => (
              <EText key={fact} style={styles.fact}>
                {fact}
              </EText>
            ))}
          </View>
        </View>
        <View style={styles.figures}>
          {figures.map(({ title, value }) => (
            <View key={title} style={styles.figure}>
              <EText style={styles.value}>{value}</EText>
              {/* At the system's larger text sizes, a word would not fit. */}
              <EText allowFontScaling={false} numberOfLines={2} style={[styles.fact, styles.title]}>
                {title}
              </EText>
            </View>
          ))}
        </View>
      </Pressable>
    </View>
  );
});

/**
 * `body` wraps, so the figures drop below the texts when both don't fit side by side. Before font
 * scaling, a phone needs 90 for the texts, a gap of 8 and 70 + 8 + 70 for the figures, 246 in all.
 * The minimum width of the texts grows with the font, so larger text wraps sooner instead of being
 * squeezed, and `flex-end` keeps wrapped figures at the right.
 */
const getStyles = ({ colors, fonts, fontFunScaling, radius, space, isPadLayout }: Theme) =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    body: {
      flex: 1,
      minHeight: 72,
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      justifyContent: 'flex-end',
      gap: 8,
      paddingVertical: 8,
    },
    pressed: { backgroundColor: colors.primaryGroupBackgroundColor },
    picture: { width: 44, height: 44, borderRadius: radius.radiusXs },
    texts: { flexGrow: 1, flexBasis: 0, minWidth: fontFunScaling(90), gap: 1 },
    code: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    name: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
    facts: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 10 },
    fact: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
    figures: { flexDirection: 'row', gap: 8 },
    figure: { width: isPadLayout() ? 110 : fontFunScaling(70), alignItems: 'flex-end' },
    value: {
      fontSize: fonts.sizeSum,
      fontWeight: '600',
      fontVariant: ['tabular-nums'],
      color: colors.primaryInfoColor,
    },
    title: { textAlign: 'right' },
  });
