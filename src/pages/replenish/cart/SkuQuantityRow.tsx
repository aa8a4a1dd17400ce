/*
 * Lays out one row of the cart's table, for goods and for titles alike, so that the columns of
 * both follow the same widths. The caller supplies ready cells, and `isTitle` switches text style,
 * background and font scaling. The last column has a fixed width for the quantity field, and the
 * others share what is left.
 */
import { EText } from '@client/vek-component/text/EText';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

export interface SkuQuantityRowProps {
  /** Titles keep their size, since larger ones would widen the columns beyond those below. */
  isTitle?: boolean;
  /** Left out where all rows are of one style. */
  styleCode?: string;
  colorAndSize: string;
  /** Owed to customers. */
  unsend: ReactNode;
  availableInv: ReactNode;
  /**
   * A string is wrapped in text of the row's style. Other nodes are placed in a `View` as they
   * are, so they must bring their own text element.
   */
  chooseNum: ReactNode;
  /**
   * Without it, the style code is neither underlined nor pressable.
   */
  onPressStyle?(): void;
}

/** A SKU with its figures and the quantity to buy, or the titles above such rows. */
export function SkuQuantityRow({ isTitle, styleCode, onPressStyle, ...cells }: SkuQuantityRowProps) {
  const styles = useStyles(getStyles);
  const text = isTitle ? styles.title : styles.text;
  const scaling = { disableScale: isTitle, allowFontScaling: !isTitle };
  const { chooseNum } = cells;
  // Only an undefined `styleCode` drops the column. An empty string keeps it, so the cells after
  // it stay under their titles.
  return (
    <View style={[styles.row, isTitle && styles.titles]}>
      {styleCode !== undefined && (
        <EText
          {...scaling}
          numberOfLines={2}
          style={[text, styles.wide, onPressStyle && styles.code]}
          onPress={onPressStyle}
        >
          {styleCode}
        </EText>
      )}
      <EText {...scaling} style={[text, styles.wide]}>
        {cells.colorAndSize}
      </EText>
      <EText {...scaling} numberOfLines={2} style={[text, styles.narrow, styles.figure]}>
        {cells.unsend}
      </EText>
      <EText {...scaling} numberOfLines={2} style={[text, styles.wide, styles.figure]}>
        {cells.availableInv}
      </EText>
      <View style={styles.quantity}>
        {typeof chooseNum === 'string' ? (
          <EText {...scaling} style={text}>
            {chooseNum}
          </EText>
        ) : (
          chooseNum
        )}
      </View>
    </View>
  );
}

/** What a narrow stepper takes. */
const STEPPER_WIDTH = 112;

/**
 * With a basis of 0, the content has no say in the widths, which keeps the rows aligned. If 380 is
 * left for the four flexible cells, they get 100, 100, 80 and 100, from shares of 10, 10, 8 and
 * 10.
 */
const getStyles = ({ colors, fonts, space, isPadLayout }: Theme) =>
  StyleSheet.create({
    row: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      gap: isPadLayout() ? 12 : 4,
      paddingHorizontal: space.hSpacingSm,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    titles: { minHeight: 32, backgroundColor: colors.primaryGroupBackgroundColor },
    text: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
    title: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
    code: { fontSize: fonts.sizeSm, textDecorationLine: 'underline' },
    wide: { flexGrow: 10, flexBasis: 0 },
    narrow: { flexGrow: 8, flexBasis: 0 },
    figure: { textAlign: 'right', fontVariant: ['tabular-nums'] },
    quantity: { width: STEPPER_WIDTH, alignItems: 'flex-end' },
  });
