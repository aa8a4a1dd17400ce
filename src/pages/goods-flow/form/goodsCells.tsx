/*
 * Provides the goods form's own cells for text input, choosing and media, registered by item type
 * in goodsCells. Each cell takes its store from useLocalStore. Input goes straight to the store,
 * while a tap on a choosing cell goes through the choosers, which update the store once something
 * is picked.
 */
import { useLocalStore } from '@client/base/container/storeContainer';
import { punctuateList } from '@client/base/i18n/punctuate';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { observer } from 'mobx-react-lite';
import { Keyboard, StyleSheet, View } from 'react-native';
import { ClearButton } from '@/components/form-edit/cells/CellButtons';
import { type FormCellProps, textOf } from '@/components/form-edit/cells/FormCellProps';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { GoodsMediaGrid } from '../media/GoodsMediaGrid';
import { clearItem, handleChooseForItem } from './choosers';
import type { GoodsFormStore } from './GoodsFormStore';
import type { GoodsItemsStore } from './GoodsItemsStore';
import { type GoodsFormItem, GoodsFormItemType } from './items/goodsFormItem';
import { ScanButton } from './ScanButton';

/**
 * The shared cell props know only a general item, so the cast relies on these cells being used in
 * goods forms.
 */
const useCell = ({ item }: FormCellProps) => ({
  item: item as Readonly<GoodsFormItem>,
  store: useLocalStore<GoodsItemsStore<object>>(),
});

/**
 * ChooseCell overrides `value` from here, so its own prop has to come after the spread.
 */
const commonProps = ({
  title,
  value,
  placeholder,
  disabled,
  isRequired,
  subTitle,
}: Readonly<GoodsFormItem>) => ({
  title,
  value: textOf(value),
  placeholder,
  disabled,
  isRequired,
  subTitle,
});

/** A style has several of them. */
const AXES: readonly string[] = ['colorids', 'sizeids'];

/**
 * Observes the store because the warning text can change while the item stays the same. Only the
 * cell of the style's code shows that warning.
 */
const InputCell = observer(function InputCell(props: FormCellProps) {
  const { item, store } = useCell(props);
  const styles = useStyles(getStyles);
  // Typed and scanned text take the same path, so a scan is handled just like typing.
  const take = (text: string) => store.handleInputForItem(item.key, text);
  return (
    <View style={styles.row}>
      <FormEditCell
        {...commonProps(item)}
        type="input"
        keyboardType={item.keyboardType}
        validator={item.valueCheckProcessHandler}
        warnText={item.key === store.codeKey ? store.warnText : undefined}
        onInput={take}
        warpStyle={styles.cell}
        valueTextStlye={item.canScan && styles.beforeScan}
      />
      {item.canScan && <ScanButton onCode={take} style={styles.scan} />}
    </View>
  );
});

function ChooseCell(props: FormCellProps) {
  const cell = useCell(props);
  const { item } = cell;
  const navigation = useNavigation();
  // An item that is empty, disabled or marked noDel gets no clear button. GoodsItemBuilder marks
  // the colours and sizes of an existing style that way.
  const canClear = Boolean(item.value) && !item.noDel && !item.disabled;
  return (
    <FormEditCell
      {...commonProps(item)}
      value={AXES.includes(item.key) ? punctuateList(textOf(item.value)) : textOf(item.value)}
      valueAction={canClear && <ClearButton slopX={5} onPress={() => clearItem(cell)} />}
      onValueClick={() => {
        // Closes the keyboard that an input cell may have left open before a page or alert
        // appears.
        Keyboard.dismiss();
        handleChooseForItem({ ...cell, navigation });
      }}
    />
  );
}

/**
 * The grid receives the chosen colours from the store, so observing it keeps the grid in step with
 * them. Videos are left out when the store has `ids`.
 */
const MediaCell = observer(function MediaCell({ item }: FormCellProps) {
  const store = useLocalStore<GoodsFormStore>();
  const { colorIds, colorNames } = store.chosenAxes;
  return (
    <GoodsMediaGrid
      media={store.media}
      colorIds={colorIds}
      colorNames={colorNames}
      isRequired={item.isRequired}
      withoutVideos={Boolean(store.ids)}
    />
  );
});

/** The cells that differ from those of other forms. */
export const goodsCells = {
  [GoodsFormItemType.input]: InputCell,
  [GoodsFormItemType.choose]: ChooseCell,
  [GoodsFormItemType.GoodsFormItemTypeAction]: ChooseCell,
  [GoodsFormItemType.imageOrVideo]: MediaCell,
};

/**
 * The scan button lies over the right end of the input, and the padding of `beforeScan` keeps the
 * text from running beneath it.
 */
const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', backgroundColor: colors.primaryBackgroundColor },
    cell: { flex: 1 },
    beforeScan: { paddingRight: 36 },
    scan: { position: 'absolute', right: 0 },
  });
