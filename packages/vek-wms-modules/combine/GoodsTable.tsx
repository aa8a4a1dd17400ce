/*
 * Draws goods as a table with a head row and one line for each SKU. A generic table takes the
 * columns and rows; the two exported tables differ just in their row type and in the number
 * columns they add to the shared SKU columns. No state is kept here, so the tables follow the rows
 * they are given.
 */
import { i18n } from '@client/base/i18n/i18n';
import { type Theme, useStyles } from '@client/base/theme/theme';
import type { OrderSkuRow, PickedGoodsRow } from '@client/contract/pickingBills';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';

interface Column<Row> {
  title: string;
  /**
   * Also serves as the React key of the cell, so two columns of a table must not share a field.
   */
  field: keyof Row & string;
  isNumber?: boolean;
  /** Drawn in the danger colour. */
  isMarked?: boolean;
}

interface GoodsTableProps<Row> {
  columns: readonly Column<Row>[];
  rows: readonly Row[];
}

function GoodsTable<Row extends object>({ columns, rows }: GoodsTableProps<Row>) {
  const styles = useStyles(getStyles);
  // Without rows the head is left out as well, and the empty view stands alone.
  if (!rows.length) return <EmptyView />;
  // Later styles win: `code` replaces the width of `cell`, and `marked` its colour. The head adds
  // `title` after these, so the title of a marked column keeps the secondary colour.
  const cell = ({ field, isNumber, isMarked }: Column<Row>) => [
    styles.cell,
    field === 'styleCode' && styles.code,
    isNumber && styles.number,
    isMarked && styles.marked,
  ];
  return (
    <View>
      <View style={[styles.row, styles.head]}>
        {columns.map((column) => (
          <EText key={column.field} numberOfLines={2} style={[cell(column), styles.title]}>
            {column.title}
          </EText>
        ))}
      </View>
      {rows.map((row, index) => (
        <View key={index} style={styles.row}>
          {columns.map((column) => (
            <EText key={column.field} numberOfLines={1} style={cell(column)}>
              {String(row[column.field])}
            </EText>
          ))}
        </View>
      ))}
    </View>
  );
}

/**
 * A function, so that the titles are translated when a table renders and not once when the module
 * loads. `as const` keeps the field names as literals, which lets them be checked against the row
 * type.
 */
const skuColumns = () =>
  [
    { title: i18n.t('styleNo'), field: 'styleCode' },
    { title: i18n.t('colorField'), field: 'color' },
    { title: i18n.t('sizeField'), field: 'size' },
  ] as const;

/** What is planned and picked of each SKU of picking bills. */
export const PickedGoodsTable = ({ rows }: { rows: readonly PickedGoodsRow[] }) => (
  <GoodsTable
    rows={rows}
    columns={[
      ...skuColumns(),
      { title: i18n.t('quantityToDeliver'), field: 'planNum', isNumber: true },
      { title: i18n.t('pickedQuantity'), field: 'actualNum', isNumber: true, isMarked: true },
    ]}
  />
);

/** How much of each SKU of an order is open, delivered and picked. */
export const OrderSkuTable = ({ rows }: { rows: readonly OrderSkuRow[] }) => (
  <GoodsTable
    rows={rows}
    columns={[
      ...skuColumns(),
      { title: i18n.t('quantityToDeliver'), field: 'pendingNum', isNumber: true },
      { title: i18n.t('order_detail_delivered'), field: 'deliveredNum', isNumber: true },
      { title: i18n.t('pickedQuantity'), field: 'pickedNum', isNumber: true },
    ]}
  />
);

/**
 * The widths are shares of the row: with five columns the style code gets 1.8 of 5.8 parts, with
 * six columns 1.8 of 6.8. Head and body rows use the same shares and gaps, which keeps the columns
 * aligned.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    row: {
      minHeight: 40,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 6,
      paddingHorizontal: space.hSpacingSm,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
    },
    head: { minHeight: 32, backgroundColor: colors.primaryGroupBackgroundColor },
    cell: { flex: 1, fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
    code: { flex: 1.8 },
    title: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
    number: { textAlign: 'right', fontVariant: ['tabular-nums'] },
    marked: { color: colors.dangerColor },
  });
