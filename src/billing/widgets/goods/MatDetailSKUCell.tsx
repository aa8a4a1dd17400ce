/*
 * Renders one colour and size of a style: names and tags, then either one ready text or the
 * columns for quantity, price and total, with a line of notes below. The columns use the same
 * Figure as the style's header, so the numbers line up. The press area and swipe actions come from
 * GoodsRowFrame. The variant for RFID bills is the same cell with the unique code taken out.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { numberOf } from '@client/base/math/numberOf';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import { StatusChips } from '@/components/table-list-cell/StatusChips';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { type Amount } from '../../lines/billLine';
import { Figure } from './Figure';
import { GoodsRowFrame, type GoodsRowProps } from './GoodsRowFrame';

/**
 * The line as display data. Apart from the names, which may be blank, and the figures, each field
 * adds a tag or a note only when it is set.
 */
export interface SkuCellItem {
  colorName?: string;
  sizeName?: string;
  /** The quantity or the calculation, as a ready text. Without it `num`, `price` and `total` stand in columns. */
  desc?: string;
  /**
   * These three columns are independent: an undefined price or total drops out while the quantity
   * stays.
   */
  num?: Amount;
  /** Stands behind `num`. */
  unit?: string;
  price?: Amount;
  total?: Amount;
  /** How the price came about: "100 × 0.8". */
  priceNote?: string;
  remark?: string;
  /**
   * Added after the remark, at the end of the notes.
   */
  notes?: readonly string[];
  /**
   * Adds the return tag and suppresses the replenishment tag. It does not change the sign of the
   * figures.
   */
  isReturn?: boolean;
  /** "1": the customer has bought the SKU before. */
  repFlag?: string;
  /**
   * The note for it is what MatDetailSimpleSKUCell leaves out.
   */
  _fromUniCode?: string;
  /** Shown when the cell has a `restNumLabel`. */
  restNum?: Amount;
  isBeyondBackLimit?: boolean;
  /**
   * A received quantity of 0 is still shown, unlike a restNum of 0.
   */
  recvnum?: Amount;
  /**
   * Needs originNumTitle as well; without a title it is not shown.
   */
  originNum?: Amount;
  originNumTitle?: string;
  /**
   * Appears as a plain note, or in the location button when onLocationChange is given, but not in
   * both.
   */
  locationNames?: string;
  /** The last line of its style. */
  needBottomSpace?: boolean;
}

export interface MatDetailSKUCellProps extends GoodsRowProps {
  item: SkuCellItem;
  /**
   * Turns the note for restNum on and supplies its label.
   */
  restNumLabel?: string;
  /**
   * Removes the divider, which GoodsRowFrame draws at the top of the row despite this name.
   */
  hideBottomBorder?: boolean;
  onPressOneDetailItem?(): void;
  onDeleteOneDetailItem?(): void;
  /** Makes the storage location a button. */
  onLocationChange?(): void;
}

/** One colour and size of a style. */
export function MatDetailSKUCell({ item, restNumLabel, onLocationChange, ...props }: MatDetailSKUCellProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  // Gives an empty text when the label or the value is missing, which the filter below then drops.
  // 0 counts as a value.
  const labelled = (label: string | undefined, value: Amount | undefined) =>
    label && value !== undefined && value !== '' ? t('labelValue', { label, value }) : '';
  // The order here is the order on screen, joined by " · ". A restNum of 0 becomes undefined
  // through the || and so disappears, while a recvnum of 0 passes through labelled and stays.
  const notes = [
    item.priceNote,
    labelled(item.originNumTitle, item.originNum),
    labelled(t('received'), item.recvnum),
    labelled(restNumLabel, numberOf(item.restNum) || undefined),
    labelled(t('_scan.uniCode'), item._fromUniCode),
    !onLocationChange && item.locationNames,
    item.remark,
    ...(item.notes ?? []),
  ].filter(Boolean);

  // Only an undefined desc brings up the columns; an empty text still counts as a ready text and
  // hides them. The location button stands inside the row's press area and has its own handler,
  // with a prompt to choose where no location is set.
  return (
    <GoodsRowFrame
      rowKey={props.rowKey}
      rightItems={props.rightItems}
      style={[props.hideBottomBorder && styles.borderless, item.needBottomSpace && styles.last]}
      onPress={props.onPressOneDetailItem}
      onDelete={props.onDeleteOneDetailItem}
    >
      <View style={styles.body}>
        <View style={styles.line}>
          <View style={styles.names}>
            <EText style={styles.name}>{[item.colorName, item.sizeName].filter(Boolean).join(' / ')}</EText>
            <StatusChips
              style={styles.tags}
              tags={[
                { title: t('goodsReturn'), hide: !item.isReturn, style: { color: colors.greenColor } },
                {
                  title: t('pastReturnPeriod'),
                  hide: !item.isBeyondBackLimit,
                  style: { color: colors.dangerColor },
                },
                {
                  title: t('_list._tag.replenishment'),
                  hide: item.repFlag !== '1' || item.isReturn,
                  style: { color: colors.blueColor },
                },
              ]}
            />
          </View>
          {item.desc === undefined ? (
            <>
              <Figure column="num" value={item.num} unit={item.unit} />
              <Figure column="price" value={item.price} />
              <Figure column="total" value={item.total} />
            </>
          ) : (
            <Figure column="num" value={item.desc} />
          )}
        </View>
        {notes.length > 0 && <EText style={styles.notes}>{notes.join(' · ')}</EText>}
        {onLocationChange && (
          <Pressable role="button" hitSlop={10} style={styles.location} onPress={() => onLocationChange()}>
            <EText style={[styles.notes, styles.link]}>
              {labelled(t('location'), item.locationNames) || t('selectOne', { name: t('location') })}
            </EText>
          </Pressable>
        )}
      </View>
    </GoodsRowFrame>
  );
}

/** The line of an RFID bill, whose many codes are not listed. */
export function MatDetailSimpleSKUCell({ item, ...props }: MatDetailSKUCellProps) {
  // Overrides the code in a copy, so the caller's item keeps it.
  return <MatDetailSKUCell {...props} item={{ ...item, _fromUniCode: undefined }} />;
}

/**
 * The names take the width that the figures leave and wrap within it, which keeps the figures in
 * their columns.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    borderless: { borderTopWidth: 0 },
    last: { paddingBottom: 8 },
    body: { flex: 1, paddingLeft: 12 },
    line: { flexDirection: 'row', alignItems: 'center' },
    names: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 4 },
    name: { flexShrink: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    tags: { flexShrink: 1, flexWrap: 'wrap' },
    notes: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
    location: { alignSelf: 'flex-start', paddingVertical: 4 },
    link: { color: colors.blueColor },
  });
