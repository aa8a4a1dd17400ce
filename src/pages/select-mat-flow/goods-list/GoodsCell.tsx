/*
 * Draws one style as a row: picture, code and name, price and stock, and at the right a check box
 * or a control that the caller passes. The look decides which facts appear, and the row's own data
 * whether there is anything to show for them. The cell keeps no state; a press goes to the caller,
 * who passes the new checked value back.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { numberOf } from '@client/base/math/numberOf';
import { sameId } from '@client/base/util/sameId';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { EText } from '@client/vek-component/text/EText';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { ImageView } from '@/components/image-view/ImageView';
import { HighLightText } from '@/components/label/HighLightText';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { CellLook, GoodsListRow } from '../list/SelectMatsStore';

interface GoodsCellProps {
  /**
   * Price and stock may still be absent when the row is first drawn; the cell then leaves their
   * places empty.
   */
  row: GoodsListRow;
  look: CellLook;
  /** The quantity that is picked of the style. */
  pickedText?: string;
  /** Given in a list with check boxes. */
  checked?: boolean;
  /**
   * Covers names, figures and check box. The picture and the children lie outside the pressable
   * area, so enlarging a picture or using the control doesn't count as a press on the style.
   */
  onPress(): void;
  /** A control at the right end; the price then moves under the name. */
  children?: ReactNode;
}

/** A style in a list that goods are picked from. */
export function GoodsCell({ row, look, pickedText, checked, onPress, children }: GoodsCellProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const params = useGlobalData(BizParamsStore);
  // A ready description wins over the number and merely gets the currency symbol: with the symbol
  // "$", "10-20" becomes "$10-20". Otherwise priceText formats the number. A price that is missing
  // or the number 0 gives no price at all.
  const priceText = row.priceDesc
    ? `${params.moneySymbol}${row.priceDesc}`
    : row.price && params.priceText(numberOf(row.price));
  // Built once and placed in one of two spots: in the right-hand column, or in small type under
  // the name when children take up the right end.
  const price = look.price && priceText && (
    <EText style={children ? styles.smallPrice : styles.price}>{priceText}</EText>
  );
  // Compared with undefined rather than tested for truth, so that a stock of 0 is shown as 0 while
  // a stock that hasn't arrived shows nothing.
  const stock = look.stock && row.invnum !== undefined && (
    <EText style={styles.fact}>{`${t('stock')} ${numberOf(row.invnum)}`}</EText>
  );

  // An undefined checked means a list without check boxes and gives a plain button; false is an
  // unticked box. Passing false where no choice is meant would therefore draw a box and change the
  // role that screen readers announce.
  return (
    <View style={styles.cell}>
      {look.picture && <ImageView mode="modal" docIDs={row.fileid} style={styles.picture} />}
      <Pressable
        role={checked === undefined ? 'button' : 'checkbox'}
        aria-checked={checked}
        testID={`goods_${row.code}`}
        style={({ pressed }) => [styles.body, pressed && styles.pressed]}
        onPress={onPress}
      >
        <View style={styles.names}>
          <View style={[styles.line, styles.wrapping]}>
            <HighLightText
              text={row.code}
              highlight={look.highlight}
              numberOfLines={1}
              textStyle={styles.code}
            />
            {sameId(row.special, 1) && (
              <EText numberOfLines={1} style={styles.special}>
                {t('specialOffer')}
              </EText>
            )}
            {Boolean(pickedText) && <EText style={styles.picked}>{pickedText}</EText>}
          </View>
          <HighLightText
            text={row.name}
            highlight={look.highlight}
            numberOfLines={1}
            textStyle={styles.fact}
          />
          {children && (
            <View style={[styles.line, styles.wrapping]}>
              {price}
              {stock}
            </View>
          )}
        </View>
        {!children && (
          <View style={styles.figures}>
            {price}
            {stock}
          </View>
        )}
        {checked !== undefined && <CheckBox checked={checked} />}
      </Pressable>
      {children}
    </View>
  );
}

/**
 * The body has a minimum height, not a fixed one, so a row can grow when the picked quantity wraps
 * under the code. Tabular digits have equal widths, which keeps the right-aligned figures of
 * neighbouring rows in line. The picked label needs overflow hidden, as iOS otherwise doesn't clip
 * a text's background to its rounded corners.
 */
const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    cell: {
      flexDirection: 'row',
      alignItems: 'center',
      paddingLeft: space.hSpacingSm,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    picture: { width: 52, height: 52, marginRight: 10, borderRadius: radius.radiusXs },
    body: {
      flex: 1,
      minHeight: 68,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      paddingVertical: 6,
      paddingRight: space.hSpacingSm,
    },
    pressed: { opacity: 0.6 },
    names: { flex: 1, gap: 2 },
    line: { flexDirection: 'row', alignItems: 'center', columnGap: 6 },
    wrapping: { flexWrap: 'wrap' },
    figures: { alignItems: 'flex-end', gap: 2 },
    code: { flexShrink: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    fact: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor, fontVariant: ['tabular-nums'] },
    price: {
      fontSize: fonts.sizeSum,
      fontWeight: '600',
      color: colors.primaryInfoColor,
      fontVariant: ['tabular-nums'],
    },
    smallPrice: { fontSize: fonts.sizeAssist, fontWeight: '600', color: colors.primaryInfoColor },
    special: { flexShrink: 100, fontSize: fonts.sizeIcontext, color: colors.dangerColor },
    picked: {
      paddingHorizontal: 6,
      borderRadius: 9,
      overflow: 'hidden',
      fontSize: fonts.sizeSm,
      fontWeight: '600',
      color: colors.navKeyInfoColor,
      backgroundColor: colors.lightOrangeBackgColor,
    },
  });
