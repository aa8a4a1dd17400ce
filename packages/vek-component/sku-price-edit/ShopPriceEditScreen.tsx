/*
 * Shows shops as rows and prices as columns, and lets the user change one cell or a whole column.
 * The store takes copies of the host's rows on mount; each accepted edit replaces rows there, and
 * the observing screen passes the new ones down to its cells. Each cell keeps the text as it was
 * typed apart from the rounded price in the store. Nothing goes back to the host until Close is
 * pressed.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { useKeyboardHeight } from '@client/base/dialogs/useKeyboardHeight';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { hasUnclearComma } from '@client/base/math/typedNumber';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect, useRef, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { alertInput } from '../dialogs/kitAlert';
import { useParams } from '../flow/useParams';
import { Page } from '../layout/Page';
import { HeaderWord } from '../navigation/HeaderWord';
import { NavigationHeader } from '../navigation/NavigationHeader';
import { EText } from '../text/EText';
import { ETextInput } from '../text/ETextInput';
import type { KitTheme } from '../theme/theme';
import { useKitStyles } from '../theme/useKitTheme';
import {
  type SetPriceEntry,
  ShopPrcieEditStore,
  type ShopPriceParams,
  type ShopPriceRow,
} from './ShopPrcieEditStore';

const { t } = i18n;

/** A grid of prices per shop. It saves nothing: closing it passes the rows to the flow's `completeHandler`. */
export const ShopPriceEditScreen = withLocalStore(
  observer(function ShopPriceEditScreen({ isFromDetail = false }: { isFromDetail?: boolean }) {
    const store = useLocalStore<ShopPrcieEditStore>();
    const styles = useKitStyles(getStyles);
    const params = useParams<ShopPriceParams>()?.bizParams;
    const keyboardHeight = useKeyboardHeight();
    // Runs before the first paint, so the empty grid is not seen. `params` is left out of the
    // dependencies on purpose: running again for a new object would overwrite the user's edits
    // with the host's rows.
    useLayoutEffect(() => store.setRouteParam(params), [store]);
    // Brings the shops of a price group together: groups A, B, A are shown as A, A, B. All columns
    // must be drawn from this one array, or a price would stand beside the wrong shop.
    // `store.rows` keeps the host's order, and that is the order Close passes back.
    const rows = store.sections.flatMap(({ data }) => data);

    const askForColumn = ({ key, title }: SetPriceEntry) =>
      alertInput({
        title,
        keyboardType: 'numeric',
        // A text that is no number changes nothing. Otherwise the rounded price goes into every
        // row, whatever was there before.
        confirmHandler(text) {
          const price = store.priceOf(text);
          if (price !== undefined) store.setColumn(key, price);
        },
      });

    // Draws one of the two columns that stay in place while the prices scroll sideways. It begins
    // with a head cell of the same height as those of the price columns, which keeps the rows
    // level.
    const fixedColumn = (title: string, field: 'pricegroup' | 'show_invid') => (
      <View style={styles.fixed}>
        <View style={[styles.cell, styles.head]}>
          <EText numberOfLines={1} style={styles.headText}>
            {title}
          </EText>
        </View>
        {rows.map((row) => (
          <View key={row.key} style={styles.cell}>
            <EText numberOfLines={2} style={styles.name}>
              {row[field]}
            </EText>
          </View>
        ))}
      </View>
    );

    return (
      <Page pageMode="safeArea">
        <NavigationHeader
          centredTitle
          ignoreFocusAwareStatusBar
          titleItem={t(isFromDetail ? 'shopPrices' : 'editShopPrices')}
          leftItem={<HeaderWord text={t('close')} onPress={() => params?.completeHandler?.(store.rows)} />}
        />
        <ScrollView
          keyboardShouldPersistTaps="handled"
          style={{ marginBottom: keyboardHeight }}
          contentContainerStyle={styles.grid}
        >
          {fixedColumn(t('priceGroup'), 'pricegroup')}
          {fixedColumn(t('shopField'), 'show_invid')}
          <ScrollView
            horizontal
            keyboardShouldPersistTaps="handled"
            style={styles.prices}
            contentContainerStyle={styles.priceColumns}
          >
            {store.columns.map((column) => {
              // Governs the column's heading as well as its cells, so a read-only column cannot be
              // filled through the prompt either.
              const isEditable = !isFromDetail && !store.isPriceReadOnly(column.key);
              return (
                <View key={column.key} style={styles.priceColumn}>
                  <Pressable
                    role="button"
                    disabled={!isEditable}
                    style={[styles.cell, styles.head]}
                    onPress={() => askForColumn(column)}
                  >
                    <EText
                      numberOfLines={2}
                      style={[styles.headText, styles.figure, isEditable && styles.link]}
                    >
                      {column.title}
                    </EText>
                  </Pressable>
                  {rows.map((row) => (
                    <PriceCell
                      key={row.key}
                      store={store}
                      row={row}
                      column={column}
                      isEditable={isEditable}
                    />
                  ))}
                </View>
              );
            })}
          </ScrollView>
        </ScrollView>
      </Page>
    );
  }),
  ShopPrcieEditStore,
);

interface PriceCellProps {
  store: ShopPrcieEditStore;
  /**
   * Replaced by a new object when one of its prices changes, never altered in place.
   */
  row: ShopPriceRow;
  column: SetPriceEntry;
  isEditable: boolean;
}

/**
 * An input for one price, which has to show what the user types while the store holds the rounded
 * value. It does not observe the store itself: a new price, typed here or set for the column,
 * arrives through `row`.
 */
function PriceCell({ store, row, column, isEditable }: PriceCellProps) {
  const styles = useKitStyles(getStyles);
  // `||` turns an empty text into '0' as well as a missing price.
  const stored = row[column.key] || '0';
  // The typed text is shown for as long as the stored price is its rounded value.
  const [typed, setTyped] = useState<{ text: string; price: string }>();
  // Moves only on focus, not with each keystroke, so it still holds the price from before the
  // current edit.
  const priceBefore = useRef(stored);

  // Runs on each change of the text. '12.50' is stored as '12.5' and kept as typed, because
  // showing the rounded text at once would take away the zero just entered. An emptied field is
  // stored as '0' but stays empty on show.
  function type(text: string) {
    // A price that may mean a thousand stays on show, but does not replace the one before.
    const price = hasUnclearComma(text) ? priceBefore.current : store.priceOf(text || '0');
    if (store.priceOf(text || '0') === undefined) toast.show(t('numValidTips'), 2);
    // Leaves both the typed text and the store alone, so the controlled input goes back to the
    // last accepted text: after '12.50', typing '12.50x' still shows '12.50'.
    if (price === undefined) return;
    // Both must receive the same price. The input shows the typed text only while the two are
    // equal, so when the column prompt later sets another price, that one appears instead.
    setTyped({ text, price });
    store.setItemValueForKey(row.key, column.key, price);
  }

  // Blur drops the typed text, and the stored price takes its place: '12.50' becomes '12.5'.
  return (
    <View style={styles.cell}>
      <ETextInput
        selectTextOnFocus
        accessibilityLabel={punctuate`${row.show_invid}：${column.title}`}
        keyboardType="numeric"
        editable={isEditable}
        value={typed?.price === stored ? typed.text : stored}
        style={[styles.input, styles.figure, isEditable && styles.editable]}
        onChangeText={type}
        onFocus={() => {
          // With '9' stored at this point, typing '1,000' first stores '1' for its first digit,
          // and the ambiguous full text then puts '9' back.
          priceBefore.current = stored;
        }}
        onBlur={() => setTyped(undefined)}
      />
    </View>
  );
}

/**
 * `cell` is shared by the headings, the fixed columns and the price cells. Give none of them a
 * height of its own, or the rows of neighbouring columns drift apart.
 */
const getStyles = ({ colors, fonts, radius, fontFunScaling }: KitTheme) =>
  StyleSheet.create({
    grid: { flexDirection: 'row', alignItems: 'flex-start' },
    fixed: { width: '22%', maxWidth: 170 },
    prices: { flex: 1 },
    priceColumns: { flexGrow: 1 },
    priceColumn: { flexGrow: 1, width: fontFunScaling(96) },
    // The columns are separate views, so their rows line up only with a fixed height.
    cell: {
      height: fontFunScaling(50),
      justifyContent: 'center',
      paddingHorizontal: 6,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
    },
    head: { backgroundColor: colors.primaryGroupBackgroundColor },
    headText: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
    link: { textDecorationLine: 'underline', color: colors.navKeyInfoColor },
    name: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
    figure: { textAlign: 'right', fontVariant: ['tabular-nums'] },
    input: {
      width: '100%',
      minHeight: 36,
      paddingHorizontal: 6,
      fontSize: fonts.sizeBase,
      color: colors.primaryInfoColor,
    },
    editable: { borderRadius: radius.radiusXs, backgroundColor: colors.primaryGroupBackgroundColor },
  });
