/*
 * Draws the lower part of the customer page as a single section list: the overview scrolls away as
 * the list header, and the tabs stay pinned as the section header. The active key of the store
 * selects which tab's rows and refresh state are shown, and reaching the end asks the store for
 * more of that tab. Each row is drawn by its shape and by the tab, which also decide what a tap
 * opens. If a tab has no rows, the header fills the space with a placeholder.
 */
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { RefreshListView } from '@client/vek-component/refresh-list/RefreshListView';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { observer } from 'mobx-react-lite';
import { type ReactElement, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { BillType } from '@/billing/BillType';
import { NoPermissionView } from '@/components/no-permission/NoPermissionView';
import { showExpandSlide } from '@/components/table-list-cell/TableCellExpandSlide';
import { TableListCell } from '@/components/table-list-cell/TableListCell';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import { useNavigation } from '@/core/navigation/useNavigation';
import { DeliveryBillItem } from '@/pages/bill-detail-view/deliveries/DeliveryBillItem';
import {
  type DeliveryCardData,
  isDelivery,
  type ParsedDeliveryRow,
} from '@/pages/bill-detail-view/deliveries/deliveryCard';
import { mayUseDelivery } from '@/pages/bill-detail-view/deliveries/deliveryRights';
import { showBillDetailPanel } from '@/pages/bill-detail-view/panel/BillDetailModalView';
import { salesBillsOf } from '@/pages/bill-detail-view/salesBillsOf';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { CustomerInfoStore } from './CustomerInfoStore';
import { ETabs } from './ETabs';
import { OwedStyle } from './OwedStyle';
import { OweGoodsItem } from './OweGoodsItem';
import { isCollection } from './paymentRow';
import { TabTools } from './TabTools';
import { type KnownBill, useOpenSaleBill } from './useOpenSaleBill';
import { usePinnedTabs } from './usePinnedTabs';

/**
 * The three shapes are told apart at run time: OwedStyle by its class, table rows by having
 * originData, and what remains is a delivery or order card. A new shape needs a branch in both
 * keyOf and renderRow.
 */
type Row = OwedStyle | DeliveryCardData | TableListCellItem<KnownBill & { type?: string }>;

interface StoreProps {
  store: CustomerInfoStore;
}

/**
 * Gives the id of a row within its tab. The list puts the tab key in front, so a bill and a
 * delivery with the same id still get different keys.
 */
function keyOf(row: Row): string {
  if (row instanceof OwedStyle) return row.data.styleId;
  return String('originData' in row ? row.key : row.id);
}

/** The overview, the pinned tabs and the active tab's rows, as one list. */
export const CustomerTabList = observer(function CustomerTabList({
  store,
  overview,
}: StoreProps & { overview: ReactElement }) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const openSaleBill = useOpenSaleBill();
  const key = store.activeKey;
  const { rows, refreshState } = store.tabs[key];
  // Keeps the same section array until the rows are replaced, so other renders do not hand the
  // list new data.
  const sections = useMemo((): { data: readonly Row[] }[] => [{ data: rows }], [rows]);
  const { allSizes } = store;
  const styles = useStyles(getStyles);
  const pinned = usePinnedTabs(rows[0]);

  const openOrder = (id: string) => master_navigate('SaleOrderBillForm', { id });

  // The order of the checks matters. The right to see details comes first, so without it nothing
  // opens but a toast. Horizontal mode then takes the panel, even for users who can edit bills. In
  // the other mode, editors get the form and everyone else the detail page.
  function openDelivery({ id, printCount, shareFlag, salesBillInfos }: ParsedDeliveryRow) {
    const billType = BillType.SaleDeliver;
    const { horizontalMode, isCanEditBill } = store.userStore;
    if (!mayUseDelivery('detail')) toast.show(t('noPermission'));
    else if (horizontalMode)
      showBillDetailPanel({
        billType,
        id,
        navigation,
        deliverSaleBillInfos: salesBillsOf(salesBillInfos),
      });
    else if (isCanEditBill) master_navigate('SaleDeliverBillForm', { pk: id });
    else navigation.push('NewBillDetail', { id, billType, printCount, shareCount: shareFlag });
  }

  function renderRow(row: Row) {
    if (row instanceof OwedStyle) return <OweGoodsItem item={row} />;
    // Deliveries and orders share one card, so isDelivery picks what a tap on its header opens.
    if (!('originData' in row)) {
      const open = () => (isDelivery(row) ? openDelivery(row) : openOrder(row.id));
      return <DeliveryBillItem data={row} allSizes={allSizes} dwId={store.id} onHeaderClick={open} />;
    }
    const id = String(row.key);
    // Rows that isCollection rejects stay visible but cannot be tapped.
    if (key === 'proceeds') {
      return (
        <TableListCell
          item={row}
          disabled={!isCollection(row.originData)}
          onClick={() => navigation.navigate('CollectionRecordDetail', { id })}
        />
      );
    }
    // Past this line the key is 'bills' or 'orderingHistory', the two tabs whose rows open a bill
    // and expand to show lines. The lines are passed as a loader, not as data.
    if (key !== 'bills' && key !== 'orderingHistory') return <TableListCell item={row} disabled />;
    return (
      <TableListCell
        item={row}
        onClick={() => (key === 'bills' ? openSaleBill(id, row.originData) : openOrder(id))}
        onExpandItemClick={() => showExpandSlide(row, () => store.loadLines(key, id))}
      />
    );
  }

  // The frame takes the header's background when there are no rows, so the area below the
  // placeholder matches it. The list is told it is idle in that case, because the placeholder
  // already shows loading and errors. The false passed to loadTabData at the end of the list sets
  // this call apart from the retry in the header, which omits it.
  return (
    <View style={[styles.frame, !rows.length && styles.header]} onLayout={pinned.onFrameLayout}>
      <RefreshListView<Row>
        {...pinned.listProps}
        mode="SectionList"
        testID="customer-tab-list"
        sections={sections}
        stickySectionHeadersEnabled
        ListHeaderComponent={<View onLayout={pinned.onOverviewLayout}>{overview}</View>}
        renderSectionHeader={() => <TabHeader store={store} />}
        renderItem={({ item }) => (
          <>
            {renderRow(item)}
            <DividerLineH />
          </>
        )}
        keyExtractor={(row) => `${key} ${keyOf(row)}`}
        getItemType={() => key}
        refreshState={rows.length ? refreshState : RefreshState.Idle}
        keyboardShouldPersistTaps="handled"
        onFooterRefresh={() => store.loadTabData(key, false)}
      />
    </View>
  );
});

/**
 * Reads the tab state from the store itself, so as an observer it redraws on a change without
 * relying on the list to render it again.
 */
const TabHeader = observer(function TabHeader({ store }: StoreProps) {
  const styles = useStyles(getStyles);
  const { height } = useWindowDimensions();
  const key = store.activeKey;
  const { rows, pageNo, error } = store.tabs[key];

  // The permission is checked first, so a forbidden tab does not appear as empty or loading. A
  // pageNo above 0 with no rows counts as an empty result; at 0 the load status is shown, with the
  // error if there is one and a way to retry.
  function placeholder() {
    if (!store.maySee(key)) return <NoPermissionView />;
    return pageNo ? <EmptyView /> : <LoadStatus error={error} onRetry={() => store.loadTabData(key)} />;
  }

  return (
    <View style={styles.header}>
      <ETabs
        data={store.secondTabData}
        activeIndex={store.activeSecondTabIndex}
        onItemClick={(index) => store.onSecondTabClick(index)}
      />
      <TabTools store={store} />
      {!rows.length && <View style={{ height: height / 2 }}>{placeholder()}</View>}
    </View>
  );
});

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({ frame: { flex: 1 }, header: { backgroundColor: colors.primaryBackgroundColor } });
