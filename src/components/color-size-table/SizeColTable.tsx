/*
 * Shows stock rows as a matrix in a sheet that slides up from the bottom. The view hands the rows
 * to a local store, draws the layout that the store holds, and falls back to a layout from the
 * props while there is none. Switching the view and choosing statistics go through the store, and
 * as an observer the view follows it. Both actions can be started from the words above the table
 * or through `ref`.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { slideModal } from '@client/base/dialogs/slideModal';
import { useTranslation } from '@client/base/i18n/localization';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import type { StockRow } from '@client/contract/goodsStatistics';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { type Ref, useEffect, useImperativeHandle } from 'react';
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { SizeColTableStore } from './SizeColTableStore';
import { showStatisticSetting } from './showStatisticSetting';
import type { MatrixLayout } from './stockMatrix';

/** A ready layout is shown until the remembered settings are read, and when there are no rows to build one from. */
export interface SizeColTableProps extends Partial<MatrixLayout> {
  /**
   * Lets a host start the same two actions from controls of its own.
   */
  ref?: Ref<{ toggleMode(): void; settingAlert(): void }>;
  title?: string;
  /** The stock rows of one style in one shop. */
  originDataList?: readonly StockRow[];
  /** The order of the sizes, for when the local dictionary has none of them. */
  orderSizes?: readonly string[];
  /** The user has chosen other statistics. */
  changeMode?(keys: string[]): void;
  onClose?(): void;
}

const SizeColTableView = observer(function SizeColTableView(props: SizeColTableProps) {
  const { originDataList, orderSizes } = props;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { height } = useWindowDimensions();
  const store = useLocalStore<SizeColTableStore>();
  // Compares by reference, so a host that builds a new array in each render would open the store
  // again each time. `void` discards the result, since an effect may return nothing but a cleanup
  // function.
  useEffect(() => void store.open(originDataList, orderSizes), [store, originDataList, orderSizes]);

  const toggleMode = () => void store.toggleMode();
  const settingAlert = () =>
    showStatisticSetting(store.allRowData, store.statistics, (keys) => {
      // The store gets the keys first, so this matrix changes even when no host listens;
      // `changeMode` then lets the host bring its own tables in line.
      store.setChosenKeys(keys);
      props.changeMode?.(keys);
    });
  // Without a dependency list the handle is renewed after each render, so it calls the current
  // `changeMode` and not that of the first render.
  useImperativeHandle(props.ref, () => ({ toggleMode, settingAlert }));

  // The layout is taken whole from one source, never mixed. The empty defaults let the sheet open
  // before either has anything to show.
  const { colArr = [], colHeightArr = [], colItemArr = [], colItemHeightArr = [] } = store.layout ?? props;
  // The first entry holds the row labels and the others are columns of figures: `[['size', 'S',
  // 'M'], ['stock', 3, 0]]` gives three labels and one column.
  const [labels = [], ...figures] = colItemArr;
  // `cells` and `heights` run in parallel, and index 0 is the head. The head text is also the key,
  // so the columns of figures need different heads. The left column brings its own heights, which
  // lets one cell stand beside several rows.
  const column = (
    cells: readonly (string | number)[],
    heights: readonly number[],
    style: StyleProp<ViewStyle>,
  ) => (
    <View key={cells[0]} style={style}>
      {cells.map((text, row) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a cell has no identity but its position
        <View key={row} style={[styles.cell, row === 0 && styles.head, { height: heights[row] }]}>
          <EText numberOfLines={2} style={[styles.text, Number(text) === 0 && styles.zero]}>
            {text}
          </EText>
        </View>
      ))}
    </View>
  );

  // The sideways scroll view holds the figures alone and lies inside the vertical one, so the two
  // left columns stay in place sideways yet move up and down with the figures.
  return (
    <ModalWrap title={props.title ?? t('stock')} style={{ height: 0.7 * height }} onClose={props.onClose}>
      <View style={styles.buttons}>
        <HeaderWord text={t('switchView')} onPress={toggleMode} />
        <HeaderWord text={t('chooseFigures')} onPress={settingAlert} />
      </View>
      <ScrollView>
        <View style={styles.table}>
          {column(colArr, colHeightArr, styles.colors)}
          {column(labels, colItemHeightArr, styles.labels)}
          <ScrollView horizontal contentContainerStyle={styles.figures}>
            {figures.map((cells) => column(cells, colItemHeightArr, styles.figure))}
          </ScrollView>
        </View>
      </ScrollView>
    </ModalWrap>
  );
});

/** The stock of one style as a matrix, with the sizes in rows or in columns. */
export const SizeColTable = withLocalStore(SizeColTableView, SizeColTableStore);

/**
 * `onClose` may refer to `sheet` because it runs on a later press, when the constant has been
 * assigned.
 */
export function showSizeColTable(props: Omit<SizeColTableProps, 'onClose'>): void {
  const sheet = slideModal.show(<SizeColTable {...props} onClose={() => sheet.hide()} />, {
    slideModalType: 'bottom',
    containerStyle: pageColumn,
  });
}

/**
 * The table draws the top and left lines and each cell its right and bottom ones, so neighbouring
 * cells share a single line.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    buttons: { flexDirection: 'row', justifyContent: 'space-between', paddingHorizontal: 5 },
    table: {
      flexDirection: 'row',
      marginHorizontal: 15,
      marginBottom: 10,
      borderTopWidth: 1,
      borderLeftWidth: 1,
      borderColor: colors.divideLineColor,
    },
    colors: { width: 60 },
    labels: { minWidth: 44, maxWidth: 110 },
    figures: { flexGrow: 1 },
    figure: { flexGrow: 1, minWidth: 44 },
    cell: {
      paddingHorizontal: 4,
      justifyContent: 'center',
      overflow: 'hidden',
      borderRightWidth: 1,
      borderBottomWidth: 1,
      borderColor: colors.divideLineColor,
    },
    head: { backgroundColor: colors.primaryGroupBackgroundColor },
    text: {
      fontSize: fonts.font12,
      textAlign: 'center',
      color: colors.secondaryInfoColor,
      fontVariant: ['tabular-nums'],
    },
    zero: { color: colors.tertiaryInfoColor },
  });
