/*
 * Shows one style of the bill as a summary row: its name and marks, a fold button, and its
 * quantity, price and money. A typed price is first checked by changePrice and then handed to the
 * store by style id; deleting and folding go to the store with the same id. What the row may show
 * or allow comes from the shared area object, so its columns match those of the heads and of the
 * line rows.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { numberOf } from '@client/base/math/numberOf';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { ImageView } from '@/components/image-view/ImageView';
import { StatusChips } from '@/components/table-list-cell/StatusChips';
import { useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { getSingleSPUPriceDesc, isSpecialPriceSKU } from '../../lines/billLine';
import type { StyleRow } from '../../lines/listRows';
import { GoodsRowFrame } from '../../widgets/goods/GoodsRowFrame';
import { styleItem } from '../../widgets/goods/SkuListCell';
import { StyleNotes } from '../../widgets/goods/StyleNotes';
import { getStyles } from './contentStyles';
import { FigureCell } from './FigureCell';
import type { LineArea } from './LineArea';
import { changePrice, priceEditable } from './lineEdits';
import { RowButton } from './RowButton';

/** The row of one style, with the sums of its lines. Its price input sets the price of all of them. */
export const BillCellHeader = observer(function BillCellHeader({
  spu,
  area,
}: {
  spu: StyleRow;
  area: LineArea;
}) {
  const { store, rows, edits, columns } = area;
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const { mat_propdres_styleid: styleId, details } = spu;
  const item = styleItem(spu, store, rows);
  const { code } = item;
  // A single line that is locked or may not be priced makes the price of the whole style
  // read-only, because the input would write to all of them. With three lines of which one is
  // locked, every() gives false and the price is shown as plain text. Where isLineLocked is not
  // given, no line counts as locked.
  const canEditPrice =
    !isSpecialPriceSKU(spu) &&
    details.every(
      (line) => priceEditable(rows.canEditPrice, edits.canEditPriceOf, line) && !rows.isLineLocked?.(line),
    );

  function setPrice(text: string) {
    // The style row stands in for a line here. Only the price of the result is passed on; the
    // other amounts worked out for the style row are dropped. A string is a refusal, and the store
    // is then left alone.
    const edit = changePrice(store, spu, text);
    if (typeof edit === 'string') toast.show(edit);
    else store.updateSPUPriceForID(styleId, numberOf(edit.price));
  }

  function remove() {
    // Wrapped in a function so that it can run at once or as the answer to the question. A style
    // with one line goes without asking; from two lines on the user has to confirm.
    const deleteStyle = () => store.deleteSPUForID(styleId);
    if (details.length > 1) alertHelper.alertConfirm(t('bill.deleteStyle', { name: code }), deleteStyle);
    else deleteStyle();
  }

  // The discount cell gets no value: it only keeps its column's width, so that the total stays
  // under its head. For the same reason a read-only row puts an empty View where the delete button
  // would be.
  return (
    <GoodsRowFrame
      rowKey={spu.rowKey}
      rightItems={rows.styleItems?.(spu)}
      style={styles.styleRow}
      onPress={() => rows.onPressItem?.(spu)}
    >
      {columns.picture && <ImageView docIDs={spu.mat_propdres_style_fileid} style={own.picture} />}
      <View style={styles.names}>
        <EText numberOfLines={columns.picture ? 1 : 2} style={[styles.text, own.title]}>
          <EText style={styles.caption}>{`${item.key}. `}</EText>
          <EText style={[styles.text, styles.strong]}>{code}</EText>
          {` ${item.name ?? ''}`}
        </EText>
        <StyleNotes item={item} />
        <StatusChips
          tags={[
            { title: t('specialOffer'), hide: !isSpecialPriceSKU(spu), style: { color: colors.dangerColor } },
            {
              title: t('_list._tag.replenishment'),
              hide: spu.repFlag !== '1',
              style: { color: colors.blueColor },
            },
          ]}
        />
        {rows.styleMark?.(spu)}
      </View>
      <View style={!spu.isExpand && own.folded}>
        <RowButton
          icon="unfold"
          label={spu.isExpand ? t('packUp') : t('expand')}
          testID={`${spu.rowKey}_fold`}
          onPress={() => store.changeSPUArrowState(styleId)}
        />
      </View>
      <FigureCell column="num" value={spu.totalNum} unit={item.unit} isStrong />
      {columns.money && (
        <FigureCell
          column="price"
          value={getSingleSPUPriceDesc(spu)}
          input={canEditPrice && { label: t('price'), testID: `${spu.rowKey}_price`, onChange: setPrice }}
        />
      )}
      {columns.discount && <FigureCell column="discount" />}
      {columns.money && <FigureCell column="total" value={spu.totalSum} isStrong />}
      {rows.isReadOnly ? (
        <View style={styles.action} />
      ) : (
        <RowButton icon="delete" label={t('delete')} testID={`${spu.rowKey}_delete`} onPress={remove} />
      )}
    </GoodsRowFrame>
  );
});

/**
 * The folded style turns the unfold icon by a quarter, so one icon serves both states.
 */
const own = StyleSheet.create({
  picture: { width: 44, height: 44, marginRight: 8, borderRadius: 4 },
  title: { flexShrink: 1 },
  folded: { transform: [{ rotate: '-90deg' }] },
});
