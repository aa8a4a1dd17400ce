/*
 * Renders the rows in which quantities and prices are typed, either for the current colour or,
 * with `switchShowMode`, for all colours in one list. The store holds all values: rows read their
 * item from it and send typed text and steps back through the functions of `typedValues`, which
 * lead to new items and so to new rows. The title row uses the same functions without an item, to
 * reach all rows. One `Entry` object carries the store and the two focus chains down to the rows.
 */
import { joinWords } from '@client/base/i18n/joinWords';
import { useTranslation } from '@client/base/i18n/localization';
import { pageSize } from '@client/base/window/pageSize';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { FocusChain } from '@client/vek-component/number-keys/FocusChain';
import { KeyboardAvoidScrollView } from '@client/vek-component/number-keys/KeyboardAvoidScrollView';
import { computed } from 'mobx';
import { observer } from 'mobx-react-lite';
import { type ReactElement, useCallback, useMemo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { unitFactor } from '@/billing/money/lineAmount';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { type ColorSection, isOneHand, isReturnItem, type SizeItem } from '../detail/colorSections';
import type { SelectMatDetailStore } from '../detail/SelectMatDetailStore';
import { describeStock } from './describeStock';
import { SUMS_HEIGHT } from './EntryFootBar';
import { showInventoryDescription } from './InventoryDescription';
import { SelectMatColorsView } from './SelectMatColorsView';
import { SizeQuantityRow } from './SizeQuantityRow';
import { enterQuantity, enterRowPrice, refusesReturn, stepQuantity } from './typedValues';
import { UnitRow } from './UnitRow';

interface ColorSizeListProps {
  store: SelectMatDetailStore;
  usePoperKeyBoard: boolean;
  /** Scrolls with the rows. With it, so does the rest that is above them. */
  head?: ReactElement;
}

/** What all rows share. It is stable, so a key press re-renders only the rows whose item has changed. */
interface Entry extends Omit<ColorSizeListProps, 'head'> {
  /**
   * Two separate chains, so quantity fields are linked with quantity fields and price fields with
   * price fields.
   */
  quantities: FocusChain;
  prices: FocusChain;
}

const ROW_HEIGHT = 44;
/** A lower page, as on a phone that is held sideways, has no space for two rows above the number keys. */
const TWO_ROWS_HEIGHT = 360;

/**
 * Must name the same rows as `Rows` renders, since the focus chains and the test for the last row
 * go by it.
 */
const rowsOf = (store: SelectMatDetailStore) => (store.switchShowMode ? store.allSizeItems : store.sizeItems);
const keyOf = ({ key }: SizeItem) => key;

/** The entry tab: the unit, the colours, and one row per size of the current colour or of all colours. */
export const ColorSizeList = observer(function ColorSizeList({
  store,
  usePoperKeyBoard,
  head: pageHead,
}: ColorSizeListProps) {
  const styles = useStyles(getStyles);
  // A new object here would give every row a new prop and fresh, empty focus chains, so it is made
  // again only for another store or keyboard setting.
  const entry = useMemo(
    (): Entry => ({ store, usePoperKeyBoard, quantities: new FocusChain(), prices: new FocusChain() }),
    [store, usePoperKeyBoard],
  );
  // With a page head, everything above the rows moves into the scroll view and the colours may
  // take unlimited space. Without one, the head stays fixed above the rows.
  const scrollsAsOne = pageHead !== undefined;
  const head = (
    <View style={styles.head}>
      {pageHead}
      <UnitRow store={store} />
      {!store.switchShowMode && <Colors store={store} isUnlimited={scrollsAsOne} />}
      <TitleRow entry={entry} />
    </View>
  );
  return (
    <View style={styles.list}>
      {!scrollsAsOne && head}
      <Rows entry={entry} head={scrollsAsOne ? head : undefined} />
    </View>
  );
});

const Rows = observer(function Rows({ entry, head }: { entry: Entry; head?: ReactElement }) {
  const { store } = entry;
  // Depends on `entry` alone; the item comes in as an argument, so the function stays the same
  // from one key press to the next.
  const renderItem = useCallback(
    ({ item }: { item: SizeItem }) => (
      <View style={pageColumn}>
        <LineRow entry={entry} item={item} />
      </View>
    ),
    [entry],
  );
  // Keeps the row after the one that is typed into in view, too.
  const offsetTop = SUMS_HEIGHT + (pageSize().height < TWO_ROWS_HEIGHT ? 0 : ROW_HEIGHT);
  // All colours are handed over as data with a render function. The few sizes of one colour are
  // rendered directly as children.
  if (store.switchShowMode) {
    return (
      <KeyboardAvoidScrollView
        offsetTop={offsetTop}
        data={store.allSizeItems}
        keyExtractor={keyOf}
        renderItem={renderItem}
        ListHeaderComponent={head}
      />
    );
  }
  return (
    <KeyboardAvoidScrollView
      mode="ScrollView"
      offsetTop={offsetTop}
      returnsToFirst={head !== undefined}
      contentContainerStyle={pageColumn}
    >
      {head}
      {store.sizeItems.map((item) => (
        <LineRow key={item.key} entry={entry} item={item} />
      ))}
    </KeyboardAvoidScrollView>
  );
});

const Colors = observer(function Colors({
  store,
  isUnlimited,
}: {
  store: SelectMatDetailStore;
  isUnlimited: boolean;
}) {
  // The store selects by position, so `items` below has to be `colorsizeSections` in its own
  // order.
  const select = useCallback(
    (_: ColorSection, index: number) => store.selctedColorSectionItemAtIndex(index),
    [store],
  );
  // The chooser is no observer, so it cannot follow the marks itself.
  const bought = store.isSpuColor
    ? store.colorsizeSections.filter((section) => store.getGoodsColorStyle(section))
    : [];
  return (
    <SelectMatColorsView
      items={store.colorsizeSections}
      colorPropName={store.bizParamsStore.getColorName()}
      invHidden={store.invHidden}
      isSpuColor={store.isSpuColor}
      getGoodsStyle={(section) => bought.includes(section)}
      isUnlimited={isUnlimited}
      mutipleEnable={store.mutipleSelectEnable}
      onItemClick={select}
      onMutipleSwitchChanged={(on) => store.setMutipleSelectEnable(on)}
    />
  );
});

/** Its inputs and buttons apply to all rows below it. */
const TitleRow = observer(function TitleRow({ entry: { store, usePoperKeyBoard } }: { entry: Entry }) {
  const { t } = useTranslation();
  const { bizParamsStore, invHidden } = store;
  // If the description cannot be loaded, this is only logged and nothing opens.
  const explainStock = () =>
    describeStock(store).then(showInventoryDescription, (error) => kwlog(`stock description: ${error}`));
  const price = {
    usePoperKeyBoard,
    testID: 'price_all',
    showValue: t('price'),
    confirmHandlerOk: (text: string) => enterRowPrice(store, text),
  };
  // `action` is null, not undefined, when the rows have return buttons, and undefined in the same
  // case as theirs, so titles and rows agree on that column.
  return (
    <SizeQuantityRow
      kind="titles"
      colorName={store.switchShowMode ? bizParamsStore.getColorName() : undefined}
      title={bizParamsStore.getSizeName()}
      subTitle={invHidden ? undefined : t('stock')}
      questionClick={store.showQuestion && !invHidden ? explainStock : undefined}
      price={store.canShowPrice(false) ? price : undefined}
      quantity={{
        usePoperKeyBoard,
        testID: 'num_all',
        accessibilityLabel: t('allRows'),
        showValue: t(store.useByGroup ? 'packsColumn' : 'quantityShort'),
        // Steps and typed numbers count packs in group entry and pieces otherwise, as the column
        // title says.
        onStep: (step) => stepQuantity(store, step),
        confirmHandlerOk: (text) => enterQuantity(store, text),
      }}
      action={store.canUseNewStyle ? null : undefined}
    />
  );
});

/**
 * `observer` also memoizes the component. As `entry` is stable, a row renders again for a new item
 * or for a change in something that it reads from the store.
 */
const LineRow = observer(function LineRow({ entry, item }: { entry: Entry; item: SizeItem }) {
  const { store, usePoperKeyBoard, quantities, prices } = entry;
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const { key, num, numberOfGroup, show_mat_propdres_sizeid: size = '' } = item;
  const { useByGroup } = store;
  // Stock, the mark for known goods and the return button belong to plain size rows, not to
  // one-hand or return rows.
  const isSize = !isOneHand(item) && !isReturnItem(item);
  const factor = unitFactor(store.currentUnit ?? {});
  const title = isReturnItem(item) ? `${size} ${t('goodsReturn')}` : size;
  // The computed value turns the whole list into a yes or no. The row is rendered again when that
  // answer changes, not whenever any item in the list does.
  const isLast = useMemo(() => computed(() => rowsOf(store).at(-1)?.key === key), [store, key]).get();
  // Where 0 is a valid count, a size that nobody has typed into shows an empty field, to tell it
  // from one counted as 0.
  const isUncounted = store.takesZero && num === 0 && !item.isTyped;
  // For display only: 3 in a unit of 12 reads "3*12", while the value of the field stays 3. A 0, a
  // factor of 1 and group entry need no such text.
  const packedNum = !useByGroup && factor > 1 && num !== 0 ? `${num}*${factor}` : undefined;

  // The list is passed as a function, so the chain can ask for the rows as they are at that
  // moment.
  const chained = (chain: FocusChain) => ({
    usePoperKeyBoard,
    ...chain.inputProps(key, () => rowsOf(store), isLast),
  });
  // A one-hand row sets quantities only. Its price is a disabled dash and does not join the price
  // chain.
  const price = isOneHand(item)
    ? { value: '-', disabled: true }
    : {
        ...chained(prices),
        testID: `price_${key}`,
        accessibilityLabel: `${title} ${t('price')}`,
        value: item.price,
        confirmHandlerOk: (text: string) => enterRowPrice(store, text, item),
      };
  const ownPrice = store.ownPriceOf(item);
  const pieces = (count: number) => joinWords(String(count), t('numUnit'));
  // Parts that do not apply are false or undefined and are filtered out below. In group entry the
  // field shows packs, so the pieces are told here: 2 packs of 2 pieces show 2 in the field and 4
  // pieces in this text.
  const facts = [
    useByGroup && numberOfGroup > 0 && `(${pieces(numberOfGroup)}/${t('handUnit')})`,
    useByGroup && num !== 0 && pieces(num),
    ownPrice !== undefined && store.bizParamsStore.priceText(ownPrice),
  ];
  // This is false where no return can be added: on one-hand and return rows, and where quantities
  // may not be negative.
  const addReturn = isSize && !store.noBeNegative && (
    <Pressable
      role="button"
      aria-label={`${size} ${t('goodsReturn')}`}
      testID={`return_${key}`}
      style={styles.addReturn}
      onPress={() => store.addReturnItemBatch(item)}
    >
      <IconFont name="return" size={20} color={colors.greenColor} />
    </Pressable>
  );

  // Minus is disabled only at 0 or below, and only if the row refuses returns, so a quantity above
  // 0 can still be reduced.
  return (
    <SizeQuantityRow
      kind={isOneHand(item) ? 'color' : isReturnItem(item) ? 'return' : undefined}
      colorName={store.switchShowMode ? item.show_mat_propdres_colorid : undefined}
      title={title}
      titleAccessText={facts.filter(Boolean).join(' ')}
      isSpuColorSize={isSize && store.isSpuColorSize && store.getGoodsStyle(item)}
      subTitle={store.invHidden || !isSize ? undefined : (item.invnum ?? 0)}
      price={store.canShowPrice(false) ? price : undefined}
      quantity={{
        ...chained(quantities),
        fieldKey: key,
        testID: `num_${key}`,
        accessibilityLabel: title,
        value: useByGroup ? item.groupnum : num,
        showValue: isUncounted ? '' : packedNum,
        minusDisabled: num <= 0 && refusesReturn(store, item),
        onStep: (step) => stepQuantity(store, step, item),
        confirmHandlerOk: (text) => enterQuantity(store, text, item),
      }}
      action={store.canUseNewStyle ? addReturn : undefined}
    />
  );
});

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    list: { flex: 1 },
    head: { ...pageColumn, backgroundColor: colors.primaryBackgroundColor },
    addReturn: { minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  });
