/*
 * Draws the colours and sizes of one style as rows, received lines and the own lines split from
 * them alike. `lineRows` flattens the style into rows that carry their place, and that place goes
 * out with nearly every press. The table changes nothing itself: taking a line, choosing another
 * colour or size and opening a price are all left to the caller's callbacks. Which price a row
 * shows, and whether its names can be pressed, is worked out anew on each render.
 */
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import { numberOf } from '@client/base/math/numberOf';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import { Figure, useFigureWidths } from '@/billing/widgets/goods/Figure';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { ScanSku, ScanSpu } from './ScanSpu';
import { hasStylePrice, type LinePlace, lineRows } from './spuLines';

/**
 * In a `LinePlace`, `ownIndex` is negative for a received line and counts from 0 for an own one.
 * `onEditOneDetailItem` gets no `ownIndex`, so its handler can tell the two apart only by the line
 * itself.
 */
interface SkuTableProps {
  spu: ScanSpu;
  showsPrices: boolean;
  onCheckedSKU(place: LinePlace): void;
  onEditOneDetailItem(line: ScanSku, index: number): void;
  goToSelectColor(place: LinePlace): void;
  goToSelectSize(place: LinePlace): void;
  onPressSKU(line: ScanSku, place: LinePlace): void;
}

/** The colours and sizes of a style, each to be taken or left. */
export function SkuTable({ spu, showsPrices, ...props }: SkuTableProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  // With prices shown, the last column is at least as wide as a total, otherwise 40. Its box is
  // drawn even when a row has no edit button, so the columns before it stay aligned from row to
  // row.
  const widths = useFigureWidths();
  return (
    <View style={styles.table}>
      {lineRows(spu).map(({ line, index, ownIndex }) => {
        const place = { index, ownIndex };
        // Once a received line is split, its own lines carry the colours and sizes, so its two
        // names can no longer be pressed. Its check box and price still can.
        const isSplit = ownIndex < 0 && line.colorSizeEdited;
        // A style with a price of its own shows that price on each row. The prices of the lines
        // count only without one.
        const price = hasStylePrice(spu) ? spu.price : line.price;
        // The key joins both indexes: "2_-1" is the received line at 2, "2_0" its first own line.
        return (
          <View key={`${index}_${ownIndex}`} style={[styles.row, ownIndex >= 0 && styles.own]}>
            <Pressable
              role="checkbox"
              aria-checked={line.checked}
              aria-label={joinTexts([line.color, line.size])}
              style={styles.check}
              onPress={() => props.onCheckedSKU(place)}
            >
              <CheckBox checked={line.checked} />
            </Pressable>
            <Cell disabled={isSplit} onPress={() => props.goToSelectColor(place)}>
              {line.color}
            </Cell>
            <Cell disabled={isSplit} onPress={() => props.goToSelectSize(place)}>
              {line.size}
            </Cell>
            <Figure column="num" value={line.num} />
            {showsPrices && (
              <Pressable role="button" style={styles.price} onPress={() => props.onPressSKU(line, place)}>
                <Figure column="price" value={numberOf(price)} style={styles.link} />
              </Pressable>
            )}
            {/* Below the amount of the style. */}
            <View style={[styles.edit, showsPrices && { minWidth: widths.total }]}>
              {line.showColorSizeEdit && !spu.normalColorSize && numberOf(line.num) > 0 && (
                <Pressable
                  role="button"
                  aria-label={t('edit')}
                  hitSlop={12}
                  onPress={() => props.onEditOneDetailItem(line, index)}
                >
                  <IconFont name="edit" size={18} color={colors.navKeyInfoColor} />
                </Pressable>
              )}
            </View>
          </View>
        );
      })}
    </View>
  );
}

/**
 * An empty name is drawn as "-", so the cell still shows something to press.
 */
function Cell({ disabled, onPress, children }: { disabled?: boolean; onPress(): void; children: string }) {
  const styles = useStyles(getStyles);
  return (
    <Pressable role="button" disabled={disabled} style={styles.cell} onPress={onPress}>
      <EText numberOfLines={2} style={styles.text}>
        {children || '-'}
      </EText>
    </Pressable>
  );
}

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    table: { paddingHorizontal: space.hSpacingSm },
    row: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      borderTopWidth: StyleSheet.hairlineWidth,
      borderColor: colors.divideLineColor,
    },
    own: { paddingLeft: 16, backgroundColor: colors.primaryGroupBackgroundColor },
    check: { width: 36, minHeight: 44, justifyContent: 'center' },
    cell: { flex: 1, minHeight: 44, justifyContent: 'center', paddingRight: 6 },
    text: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    price: { minHeight: 44, justifyContent: 'center' },
    link: { color: colors.navKeyInfoColor },
    edit: { minWidth: 40, alignItems: 'flex-end' },
  });
