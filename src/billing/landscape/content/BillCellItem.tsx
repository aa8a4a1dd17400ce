/*
 * Shows one line of a bill with inputs for quantity, price and discount, and with chips for what
 * is special about it. Typed text runs through the change functions of lineEdits, which answer
 * with a changed copy of the line or with a message. A copy goes to edits.skuDidChanged together
 * with the row and its index, and a message appears as a toast. The row object is not changed in
 * place, so whoever receives the copy has to bring it into the bill.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { numberOf } from '@client/base/math/numberOf';
import { FocusChain } from '@client/vek-component/number-keys/FocusChain';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { skuNames } from '@/billing/lines/lineText';
import { StatusChips } from '@/components/table-list-cell/StatusChips';
import { useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import {
  type BillLine,
  hasUniqueCode,
  isReturnRow,
  isSpecialPriceSKU,
  locationsText,
} from '../../lines/billLine';
import type { LineRow } from '../../lines/listRows';
import { packsText } from '../../lines/packsText';
import { GoodsRowFrame } from '../../widgets/goods/GoodsRowFrame';
import { shownUnit } from '../../widgets/goods/SkuListCell';
import { getStyles } from './contentStyles';
import { FigureCell } from './FigureCell';
import type { LineArea } from './LineArea';
import {
  canEditRemark,
  changeDiscount,
  changeNum,
  changePrice,
  type LineEdit,
  priceEditable,
} from './lineEdits';
import { RowButton } from './RowButton';

/**
 * The order in which the fields are given to the focus chain. It is the same for each row and is
 * therefore built once, outside the component.
 */
const FIELDS = ['num', 'price', 'discount'].map((key) => ({ key }));

interface BillCellItemProps {
  row: LineRow;
  area: LineArea;
}

/** One colour and size of a style, edited in place. It re-renders only when its row is replaced. */
export const BillCellItem = observer(function BillCellItem({ row, area }: BillCellItemProps) {
  const { store, rows, edits, columns } = area;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { rowKey, skuIndex } = row;
  // The initialiser runs on mount only, so the inputs of this row share one chain across renders.
  const [chain] = useState(() => new FocusChain());
  // The remark comes first, then the notes from the options, and empty ones are dropped before
  // joining. A remark "A" with the notes "" and "B" gives "A · B".
  const notes = [row.rem, ...(rows.lineNotes?.(row) ?? [])].filter(Boolean).join(' · ');
  // A locked line loses its three inputs and the remark button, since each of them depends on this
  // flag. The delete button depends on rows.isReadOnly instead.
  const isOpen = !rows.isLineLocked?.(row);
  const canEditPrice = isOpen && priceEditable(rows.canEditPrice, edits.canEditPriceOf, row);
  const canEditDiscount = isOpen && !isSpecialPriceSKU(row) && store.canEditDiscountOf(row);

  // Every edit of the row ends here, the remark included, so accepted copies and refusals are
  // handled in one place.
  function apply(edit: LineEdit) {
    if (typeof edit === 'string') toast.show(edit);
    else edits.skuDidChanged(row, edit, skuIndex);
  }

  // Builds the input props of one figure. It is called only behind a permission, as in
  // canEditPrice && input(...), so a figure that is only shown gets false and does not ask the
  // chain for a ref. The name doubles as the translation key of the label. Tab runs the chain's
  // submit handler, so both keys act alike.
  const input = (name: 'num' | 'price' | 'discount', change: (text: string) => LineEdit) => {
    const { ref, onSubmitEditing } = chain.inputProps(name, () => FIELDS);
    return {
      ref,
      label: t(name),
      testID: `${rowKey}_${name}`,
      onChange: (text: string) => apply(change(text)),
      onTab: onSubmitEditing,
    };
  };

  function askRemark() {
    alertHelper.alertInput({
      title: t('remark'),
      placeholder: t('inputOne', { name: t('remark') }),
      defaultValue: row.rem,
      // The remark passes through no change function: the copy is made right here and its amounts
      // stay as they are.
      confirmHandler: (rem) => apply({ ...row, rem }),
    });
  }

  // The unit is given only while the money columns are hidden. A discount that is missing or 0 is
  // shown as 1, the factor that leaves a price unchanged. When the options bring their own
  // onDeleteLine, it replaces the store's deletion and does not run in addition to it.
  return (
    <GoodsRowFrame rowKey={rowKey} rightItems={rows.rightItems?.(row, skuIndex)} style={styles.lineRow}>
      <View style={styles.names}>
        <EText style={styles.text}>{skuNames(row)}</EText>
        <LineMarks row={row} area={area} />
        {notes && <EText style={styles.caption}>{notes}</EText>}
      </View>
      {isOpen && canEditRemark(store, row) && (
        <RowButton icon="edit" label={t('remark')} testID={`${rowKey}_rem`} onPress={askRemark} />
      )}
      <FigureCell
        column="num"
        value={numberOf(row.num)}
        unit={columns.money ? undefined : shownUnit(row, store)}
        input={isOpen && input('num', (text) => changeNum(store, row, text, edits))}
      />
      {columns.money && (
        <FigureCell
          column="price"
          value={numberOf(row.price)}
          input={canEditPrice && input('price', (text) => changePrice(store, row, text))}
        />
      )}
      {columns.discount && (
        <FigureCell
          column="discount"
          value={numberOf(row.discount) || 1}
          input={canEditDiscount && input('discount', (text) => changeDiscount(store, row, text))}
        />
      )}
      {columns.money && <FigureCell column="total" value={store.getPriceDescLabel(row).total} />}
      {rows.isReadOnly ? (
        <View style={styles.action} />
      ) : (
        <RowButton
          icon="close"
          label={t('delete')}
          testID={`${rowKey}_delete`}
          onPress={() =>
            rows.onDeleteLine ? rows.onDeleteLine(row) : store.deleteSKU(row.mat_propdres_styleid, skuIndex)
          }
        />
      )}
    </GoodsRowFrame>
  );
});

/**
 * Serves the pack chip twice: as the source of its text and, when it is 0, as the reason to hide
 * it.
 */
const packsOf = (line: BillLine) => numberOf(line.groupnum);

/**
 * An observer of its own, so that what it reads from the store while rendering, such as
 * useByGroup, is tracked here and not by the row around it.
 */
const LineMarks = observer(function LineMarks({ row, area: { store, rows } }: BillCellItemProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const isReturn = isReturnRow(row);
  // With a count such as 3 the chip names the days; with 0 or none it falls back to the general
  // text. Either way it needs a return that is beyond its limit.
  const days = row.beyondBackLimitDays;
  const location = t('location');
  // The two counts follow different rules: restNum is hidden when it is 0, while originNum is
  // hidden only when it is undefined, so an original count of 0 still gets its chip. The link for
  // choosing a location appears on returns only, and only if the options ask for it.
  return (
    <>
      <StatusChips
        style={own.chips}
        tags={[
          { title: t('goodsReturn'), hide: !isReturn, style: { color: colors.greenColor } },
          {
            title: days ? t('overdueByDays', { count: days }) : t('pastReturnPeriod'),
            hide: !isReturn || !row.isBeyondBackLimit,
            style: { color: colors.dangerColor },
          },
          { title: t('_scan.uniCode'), hide: !hasUniqueCode(row) },
          { title: packsText(packsOf(row)), hide: !store.useByGroup || !packsOf(row) },
          { title: location, value: locationsText(row), hide: !locationsText(row) },
          { title: rows.restNumLabel, value: row.restNum, hide: !numberOf(row.restNum) },
          { title: rows.originNumLabel, value: row.originNum, hide: row.originNum === undefined },
        ]}
      />
      {rows.showWmsLocation && isReturn && (
        <Pressable role="button" hitSlop={10} onPress={() => rows.onLocationChange?.(row)}>
          <EText style={[styles.caption, styles.link]}>
            {row.wmsLocatName
              ? t('labelValue', { label: location, value: row.wmsLocatName })
              : t('selectOne', { name: location })}
          </EText>
        </Pressable>
      )}
    </>
  );
});

const own = StyleSheet.create({ chips: { flexShrink: 1, flexWrap: 'wrap' } });
