import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { useLatestCallback } from '@client/base/util/useLatestCallback';
import type { StyleToReceive } from '@client/contract/mergedReceipts';
import { linesToBook } from '@client/vek-component/line-choice/askAboutHidden';
import { LineChoiceList } from '@client/vek-component/line-choice/LineChoiceList';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { ListSearchBar } from '@client/vek-component/list/ListSearchBar';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { SortBar } from '@client/vek-component/list/SortBar';
import type { ListHandle } from '@client/vek-component/refresh-list/RefreshListView';
import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { purchaseOrderKind } from '@/billing/kinds/purchaseOrder';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { showFilterDrawer } from '@/components/list-filter/showFilterDrawer';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { usePageLoading } from '@/components/page-tableview/usePageLoading';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { BillCenterItemType } from '@/pages/bill-center/BillCenterItemType';
import { type ListedSku, MultiStockInStore } from './MultiStockInStore';
import { showStockInDetail } from './StockInDetailModal';
import { StockInFoot } from './StockInFoot';
import { showStockInSuccess } from './StockInSuccessModal';
import { StyleToReceiveHead } from './StyleToReceiveHead';

const MultiStockInProps = observer(function MultiStockInProps({
  navigation,
  route,
}: ScreenProps<'PurchaseBillByOrderList'>) {
  const { t } = useTranslation();
  const params = useGlobalData(BizParamsStore);
  const store = useLocalStore<MultiStockInStore>();
  const { list, choice, filterStore } = store;

  const listRef = useRef<ListHandle>(null);
  const { refresh: reload, loadMore, search: searchFor } = usePageLoading(store, listRef);

  const open = useLatestCallback(() => {
    store.startWith(route.params);
    reload();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: other parameters name another provider
  useEffect(open, [open, route.params]);
  useBillChanges(
    purchaseOrderKind,
    () => {
      if (list.wasRequested) list.reloadShown().catch(alertHelper.alert);
    },
    { sendsBills: true },
  );

  function search(change: () => void) {
    change();
    reload();
  }

  function openFilter() {
    const { value = '', paramValue } = filterStore.filterRowsMap.get('invids') ?? {};
    const shopsOf = () => filterStore.getFilterParam()['invids'];
    const shops = shopsOf();
    async function confirm() {
      if (shopsOf() !== shops && choice.hasChanges) {
        if (await askToConfirm(t('_location.dropEntered'))) store.forgetInput();
        else filterStore.changeFilterParam('invids', paramValue, value);
      }
      reload();
    }
    showFilterDrawer({
      store: filterStore,
      navigation,
      onConfirm: () => void confirm(),
      openPicker(_row, onChosen) {
        onChosen({});
        toast.show(t('notPermitted'));
      },
    });
  }

  function openOrders(sku: ListedSku) {
    const style = list.rows.find(({ lines }) => lines?.includes(sku))?.head;
    if (!style) return;
    showStockInDetail({
      style,
      data: sku,
      nums: store.numsOf(sku),
      onChangeDetails: (nums) => store.changeDetails(sku, nums),
    });
  }

  async function receive() {
    Keyboard.dismiss();
    const styleOf = (sku: ListedSku) => list.unlisted.find(({ lines }) => lines?.includes(sku))?.head;
    const chosen = await linesToBook(choice, (sku) => styleOf(sku)?.styleCode);
    if (!chosen) return;
    if (!store.checkedDetails(chosen).length) return toast.show(t('selectGoodsToReceiveFirst'), 1);
    const info = store.getChckedGoodsInfo(chosen);
    const { value: isSaved } = await runWithLoading(() => store.save(chosen));
    if (!isSaved) return;
    showStockInSuccess({
      info,
      viewPurchaseOrder: () => navigation.navigate('BillCenter', { type: BillCenterItemType.purchage }),
    });
  }

  return (
    <HeaderPage
      titleItem={t('_billing.purchaseByOrderBill')}
      onGoBack={askBeforeLeaving(store)}
      footer={<StockInFoot store={store} onReceive={receive} />}
    >
      <ListSearchBar
        filterHidden
        showDate
        showAllDate
        value={store.searchText}
        placeholder={t('searchStyleToStockIn')}
        keyboardType={store.params.userStore.usesFullKeyboardForGoods ? 'default' : 'numeric'}
        date={store.date}
        onChangeText={searchFor}
        onSubmit={reload}
        clearContent={() => search(() => store.setSearchText(''))}
        onDateChange={({ start, end }) => search(() => store.setDate(start, end))}
      />
      <SortBar
        items={store.sortItems}
        rightFilterVisible
        filterCount={filterStore.describeFilters().length}
        onRightFilterClick={openFilter}
        onItemClick={(item) => search(() => store.onSortItemClick(item))}
      />
      <View style={styles.list}>
        <LineChoiceList<ListedSku, StyleToReceive>
          choice={choice}
          refreshState={list.refreshState}
          onHeaderRefresh={reload}
          onFooterRefresh={loadMore}
          listRef={listRef}
          titles={{ colorName: params.getColorName(), sizeName: params.getSizeName(), num: t('num') }}
          renderHead={(style) => (
            <StyleToReceiveHead
              store={store}
              style={style}
              onFilterProvider={() => search(() => store.toggleProvider(style))}
            />
          )}
          lineProps={({ colorName, sizeName, restNum }) => ({
            textAttr: { colorName, sizeName, num: restNum },
          })}
          onPressTexts={(sku) => sku && openOrders(sku)}
          ListEmptyComponent={
            list.pageNo ? <EmptyView /> : <LoadStatus error={list.error} onRetry={reload} />
          }
        />
      </View>
    </HeaderPage>
  );
});

/** Receives goods of several purchase orders at once. */
export const MultiStockInPropsScreen = withLocalStore(MultiStockInProps, MultiStockInStore);

const styles = StyleSheet.create({ list: { flex: 1 } });
