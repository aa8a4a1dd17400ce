import { useGlobalData } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import { titleWord } from '@client/base/theme/fitText';
import { KeyboardAvoidingView } from '@client/platform/keyboard';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { FocusChain } from '@client/vek-component/number-keys/FocusChain';
import { Table, type TableColumn } from '@client/vek-component/table/Table';
import { EText } from '@client/vek-component/text/EText';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import { observer } from 'mobx-react-lite';
import { type ReactNode, type Ref, useMemo, useRef } from 'react';
import { PixelRatio, Pressable, StyleSheet, View } from 'react-native';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { SkuTableStore } from './SkuTableStore';
import type { Sku } from './skuAxes';
import { isTypedNumber, roundedText } from './typedNumber';

export interface SkuColumn<Field extends string> {
  field: Field;
  title: string;
  /** Stays the same at every text size, because buttons and barcodes do. */
  width?: number;
  /** Makes it a column of numbers, rounded to this many decimals. Its header sets the whole column. */
  decimals?: number;
  /** An emptied number becomes 0. */
  isZeroWhenEmpty?: boolean;
  readOnly?: boolean;
  headerRef?: Ref<View>;
  /** A control after the input. */
  renderAfter?(sku: Sku): ReactNode;
}

interface SkuTableProps<Field extends string> {
  store: SkuTableStore<Field>;
  /** The rows in display order. */
  skus: readonly Sku[];
  /** Keep the list stable between renders. */
  columns: readonly SkuColumn<Field>[];
  groupBy?: 'color' | 'size';
  /** A control under a group's name. `sku` is the group's first row. */
  renderGroupAction?(sku: Sku): ReactNode;
}

/** On both sides of a column's title. */
const HEAD_PADDING = 24;

/** Inputs for each colour and size of a style. */
export function SkuTable<Field extends string>(props: SkuTableProps<Field>) {
  const { store, skus, columns, groupBy = 'color', renderGroupAction } = props;
  const styles = useStyles(getStyles);
  const { fonts, fontScaleFactor } = useTheme();
  const bizParams = useGlobalData(BizParamsStore);

  const latest = useRef(skus);
  latest.current = skus;

  const tableColumns = useMemo((): TableColumn<Sku>[] => {
    // Two columns of figures fit on a narrow phone with large text, too.
    const [nameWidth, sizeWidth, least] = columns.length <= 2 ? [74, 54, 74] : [80, 60, 100];
    // By this the table enlarges its columns.
    const fontScale = Math.max(1, fontScaleFactor * PixelRatio.getFontScale());
    const color = { key: 'colorName' as const, title: bizParams.getColorName() };
    const size = { key: 'sizeName' as const, title: bizParams.getSizeName() };
    const [outer, inner] = groupBy === 'color' ? [color, size] : [size, color];
    // A title wraps between words only.
    const widthFor = (title: string, leastWidth: number) =>
      Math.max(leastWidth, Math.ceil(titleWord(title, fonts.sizeAssist)) + HEAD_PADDING);
    return [
      {
        ...outer,
        width: widthFor(outer.title, nameWidth),
        fixed: 'left',
        mergeOnGroup: true,
        render: ({ item }) => (
          <>
            <EText numberOfLines={2} style={styles.label}>
              {item[outer.key]}
            </EText>
            {renderGroupAction?.(item)}
          </>
        ),
      },
      { ...inner, width: widthFor(inner.title, inner === size ? sizeWidth : nameWidth), fixed: 'left' },
      ...columns.map((column): TableColumn<Sku> => {
        const chain = new FocusChain();
        const rows = () => latest.current;
        return {
          key: column.field,
          width: column.width ? column.width / fontScale : widthFor(column.title, least),
          title: <ColumnHead store={store} column={column} />,
          // A recycled row must not keep the focus of another SKU.
          render: ({ item }) => (
            <Cell key={item.key} store={store} column={column} sku={item} chain={chain} rows={rows} />
          ),
        };
      }),
    ];
  }, [store, columns, groupBy, renderGroupAction, bizParams, styles, fonts, fontScaleFactor]);

  return (
    <KeyboardAvoidingView
      automaticOffset
      behavior="padding"
      style={[styles.table, columns.length <= 2 && styles.narrow]}
    >
      <Table
        columns={tableColumns}
        data={skus}
        groupOptions={{ groupKey: `${groupBy}Id`, valueKey: `${groupBy}Name` }}
        headerHeight={44}
        rowHeight={50}
      />
    </KeyboardAvoidingView>
  );
}

interface ColumnProps<Field extends string> {
  store: SkuTableStore<Field>;
  column: SkuColumn<Field>;
}

function ColumnHead<Field extends string>({ store, column }: ColumnProps<Field>) {
  const { field, title, decimals, readOnly, headerRef } = column;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const canSet = decimals !== undefined && !readOnly;

  const handleClickHeaderItem = () =>
    alertHelper.alertInput({
      title,
      keyboardType: 'numeric',
      confirmHandler(text) {
        if (!isTypedNumber(text)) toast.show(t('numValidTips'), 2);
        else if (text) store.setColumn(field, roundedText(text, decimals ?? 0));
      },
    });

  return (
    <Pressable
      ref={headerRef}
      collapsable={false}
      role={canSet ? 'button' : undefined}
      disabled={!canSet}
      style={styles.head}
      onPress={handleClickHeaderItem}
    >
      <EText
        numberOfLines={2}
        style={[styles.title, decimals !== undefined && styles.figureTitle, canSet && styles.link]}
      >
        {title}
      </EText>
    </Pressable>
  );
}

interface CellProps<Field extends string> extends ColumnProps<Field> {
  sku: Sku;
  /** The inputs of the column. */
  chain: FocusChain;
  rows(): readonly Sku[];
}

const Cell = observer(function Cell<Field extends string>(props: CellProps<Field>) {
  const { store, column, sku, chain, rows } = props;
  const { field, decimals, readOnly } = column;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const isNumeric = decimals !== undefined;
  const text = store.textOf(sku.key, field);

  function change(typed: string) {
    if (isNumeric && !isTypedNumber(typed)) toast.show(t('numValidTips'), 2);
    else store.setItemValueForKey(sku.key, field, typed);
  }

  function round() {
    if (!isNumeric || readOnly || (!text && !column.isZeroWhenEmpty)) return;
    store.setItemValueForKey(sku.key, field, roundedText(text, decimals));
  }

  const isLast = rows().at(-1)?.key === sku.key;
  const { ref, onSubmitEditing } = chain.inputProps(sku.key, rows, isLast);

  return (
    <View style={styles.cell}>
      <ETextInput
        ref={ref}
        aria-label={joinTexts([sku.colorName, sku.sizeName, column.title])}
        value={text}
        editable={!readOnly}
        tabIndex={readOnly ? -1 : undefined}
        returnKeyType={isLast ? 'done' : 'next'}
        submitBehavior={isLast ? 'blurAndSubmit' : 'submit'}
        onSubmitEditing={onSubmitEditing}
        keyboardType={isNumeric ? 'numeric' : 'default'}
        autoCapitalize="none"
        // Columns of text are for barcodes, which a scanner may type.
        autoCorrect={isNumeric ? undefined : false}
        selectTextOnFocus
        onChangeText={change}
        onBlur={round}
        style={[styles.input, isNumeric ? styles.figure : styles.code, !readOnly && styles.editable]}
        testID={`sku_${sku.key}_${field}`}
      />
      {column.renderAfter?.(sku)}
    </View>
  );
});

const getStyles = ({ colors, fonts, fontScaleFactor }: Theme) =>
  StyleSheet.create({
    table: { flex: 1 },
    narrow: pageColumn,
    label: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor, textAlign: 'center' },
    head: { alignSelf: 'stretch', minHeight: 44, justifyContent: 'center' },
    title: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor, textAlign: 'center' },
    figureTitle: { paddingRight: 8, textAlign: 'right' },
    link: { color: colors.navKeyInfoColor, textDecorationLine: 'underline' },
    cell: { alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center' },
    input: {
      flex: 1,
      minWidth: 0,
      minHeight: 36,
      paddingVertical: 0,
      paddingHorizontal: 8,
      borderRadius: 4,
      fontSize: fonts.sizeBase,
      color: colors.primaryInfoColor,
    },
    figure: { textAlign: 'right', fontVariant: ['tabular-nums'] },
    // Keeps its size at every text size, because a barcode of 13 digits fills its field on a phone.
    code: { fontSize: fonts.sizeBase / fontScaleFactor / PixelRatio.getFontScale() },
    editable: { backgroundColor: colors.primaryGroupBackgroundColor },
  });
