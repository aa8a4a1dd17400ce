import { alertHelper } from '@client/base/dialogs/alertHelper';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useTranslation } from '@client/base/i18n/localization';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { NumberInput } from '@client/vek-component/number-input/NumberInput';
import type { NumberChange } from '@client/vek-component/number-input/numberChange';
import { LoadingRows } from '@client/vek-component/refresh-list/LoadingRows';
import { type ListHandle, RefreshListView } from '@client/vek-component/refresh-list/RefreshListView';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { EText } from '@client/vek-component/text/EText';
import { useRef, useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { GoodsCell } from '../goods-list/GoodsCell';
import type { EntryOptions } from '../goods-list/SelectMatsFlow';
import { CANCEL_REQUEST_KEY } from '../list/goodsQuery';
import { totalNumOf } from '../list/pickedLines';
import type { CellLook, GoodsListItem } from '../list/SelectMatsStore';
import { messageOf } from '../messageOf';
import { takesQuantityInRow } from './changeQuickQuantity';

interface SelectFreeColorSizeProps {
  data: readonly GoodsListItem[];
  look: CellLook;
  noBeNegative?: boolean;
  /** In a stock count, no quantity is not the same as 0. */
  takesZero?: boolean;
  /** Loads the first page or the next one, and resolves with its rows. */
  getData(refresh: boolean): Promise<readonly unknown[]>;
  onNumChange(entry: GoodsListItem, change: NumberChange): void;
  /** Opens the colour and size page. */
  onMutiClick(entry: GoodsListItem, options?: EntryOptions): void;
}

const SCROLL_DELAY_MS = 66;

/** The goods list of quick billing: a style with one SKU takes its quantity in its row. */
export function SelectFreeColorSize({ data, getData, ...rowProps }: SelectFreeColorSizeProps) {
  const list = useRef<ListHandle>(null);
  const [refreshState, setRefreshState] = useState<RefreshState>();

  async function getListData(refresh: boolean) {
    try {
      const rows = await getData(refresh);
      if (refresh)
        setTimeout(() => list.current?.scrollToOffset({ offset: 0, animated: false }), SCROLL_DELAY_MS);
      setRefreshState(rows.length ? RefreshState.Idle : RefreshState.NoMoreData);
    } catch (error) {
      setRefreshState(RefreshState.Idle);
      if (error !== CANCEL_REQUEST_KEY && list.current) alertHelper.alert(messageOf(error));
    }
  }

  function load(state: RefreshState) {
    setRefreshState(state);
    getListData(state === RefreshState.HeaderRefreshing);
  }

  useEvent(EventBus, EventTypes.QuickBillingUpdate, () => getListData(true));

  return (
    <RefreshListView
      listRef={list}
      testID="goods-list"
      data={data}
      renderItem={({ item }) => <QuickRow entry={item} {...rowProps} />}
      keyExtractor={({ id }) => id}
      getItemType={(entry) => (takesQuantityInRow(entry) ? 'stepper' : 'button')}
      refreshState={refreshState}
      keyboardShouldPersistTaps="handled"
      ListEmptyComponent={refreshState ? <EmptyView emptyViewType="NODATA" /> : <LoadingRows />}
      onHeaderRefresh={() => load(RefreshState.HeaderRefreshing)}
      onFooterRefresh={load}
    />
  );
}

type QuickRowProps = Omit<SelectFreeColorSizeProps, 'data' | 'getData'> & { entry: GoodsListItem };

function QuickRow({ entry, look, noBeNegative, takesZero, onNumChange, onMutiClick }: QuickRowProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const quantity = totalNumOf(entry.details);
  const label = `${entry.code} ${t('num')}`;

  // A row with a stepper needs the page only for the stock.
  const showInvnum = () => onMutiClick(entry, { onlyShowInv: true });

  if (takesQuantityInRow(entry)) {
    return (
      <GoodsCell row={entry} look={look} onPress={look.stock ? showInvnum : () => onMutiClick(entry)}>
        <NumberInput
          value={quantity}
          showValue={takesZero && !entry.details.length ? '' : undefined}
          fieldKey={entry.id}
          testID={`quantity_${entry.code}`}
          accessibilityLabel={label}
          isNegative={!noBeNegative}
          minusDisabled={noBeNegative && quantity <= 0}
          onChange={(change) => onNumChange(entry, change)}
        />
      </GoodsCell>
    );
  }
  return (
    <GoodsCell row={entry} look={look} onPress={() => onMutiClick(entry)}>
      <Pressable role="button" aria-label={label} style={styles.open} onPress={() => onMutiClick(entry)}>
        {entry.details.length > 0 && <EText style={styles.quantity}>{quantity}</EText>}
        <IconFont name="open" size={18} color={colors.secondaryInfoColor} style={styles.arrow} />
      </Pressable>
    </GoodsCell>
  );
}

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    open: { minHeight: 44, flexDirection: 'row', alignItems: 'center' },
    quantity: {
      paddingRight: 5,
      fontSize: fonts.sizeBase,
      fontWeight: '600',
      color: colors.primaryInfoColor,
      fontVariant: ['tabular-nums'],
    },
    arrow: { marginHorizontal: 13 },
  });
