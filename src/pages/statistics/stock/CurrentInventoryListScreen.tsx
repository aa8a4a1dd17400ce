/*
 * Shows the current stock of a style by colour and size, and on another tab the flow of its stock.
 * Stock, flow and goods header load separately, so each can fail or arrive without the others. A
 * confirmed filter or a change to bills reloads stock and flow together, whichever tab is open.
 * Pressing a cell of the stock table opens the flow of that colour and size.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import type { CurrentStockRow } from '@client/contract/stock';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { FilterButton } from '@client/vek-component/list/FilterButton';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { observer } from 'mobx-react-lite';
import { useEffect, useMemo, useState } from 'react';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { ColorSizeTable } from '@/components/color-size-table/ColorSizeTable';
import { FigureBand } from '@/components/figure-band/FigureBand';
import { showFilterDrawer } from '@/components/list-filter/showFilterDrawer';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { CurrentInventoryListStore } from './CurrentInventoryListStore';
import { StyleFlowList } from './StyleFlowList';
import { skuFlowParams } from './skuFlowParams';
import { TableMatHeaderView } from './TableMatHeaderView';

const CurrentInventoryList = observer(function CurrentInventoryList({
  route,
  navigation,
}: ScreenProps<'CurrentInventoryList'>) {
  const { t } = useTranslation();
  const { height } = useWindowDimensions();
  const store = useLocalStore<CurrentInventoryListStore>();
  const { filterStore, goodsInfo, dataList } = store;
  // Set before the first render, which loads the stock.
  useState(() => {
    store.routeParam = route.params;
    store.windowHeight = height;
  });
  // The load puts its rows into the store and its own result is not used. The true merely marks
  // that it has finished, so that an unfinished load can be told from an empty stock.
  const { value: isLoaded, error, reload } = useLoaded(() => store.load().then(() => true));
  // Memoised so that the object stays the same between renders. The loader is made from it, and
  // the effect below runs again whenever the loader changes.
  const flow = useMemo(() => ({ load: (isFirst: boolean) => store.loadInvFlow(isFirst) }), [store]);
  const loadFlow = useListLoad(flow);
  useEffect(() => void loadFlow(true), [loadFlow]);
  useEffect(() => {
    // Only the header needs the goods, so a failure is logged and the stock and the flow stay
    // usable.
    store.loadGoodsInfo().catch((error) => kwlog(`loadGoodsInfo: ${error}`));
  }, [store]);

  // Reloads both lists, because the hidden tab would otherwise keep rows from the earlier filter
  // or the earlier bills. The goods header isn't loaded again.
  function refresh() {
    reload();
    void loadFlow(true);
  }
  useBillChanges('stock', refresh);
  const openFilter = () => showFilterDrawer({ store: filterStore, navigation, onConfirm: refresh });

  // Some rows may give no parameters for the flow page; pressing one of those does nothing.
  function openFlow(row: CurrentStockRow) {
    const params = skuFlowParams(row);
    if (params) navigation.push('CurrentInventoryFlow', params);
  }

  // The order matters: the list is also empty before the first load, so the load status is checked
  // before the view for an empty stock.
  function stock() {
    if (!isLoaded) return <LoadStatus error={error} onRetry={reload} />;
    if (!dataList.length) return <EmptyView />;
    return (
      <ColorSizeTable
        dataList={dataList}
        tabData={store.tabData}
        keyFields="invnum"
        onItemClick={openFlow}
        onFooterRefresh={store.getPartData}
      />
    );
  }

  // The header, figures and tabs stay in place whatever the state of the stock. The index of a
  // pressed tab comes from the same tabItems that it is looked up in, so the entry exists. Any tab
  // other than 'invDetails' shows the flow.
  return (
    <HeaderPage
      titleItem={store.title}
      rightItem={<FilterButton count={filterStore.describeFilters().length} onPress={openFilter} />}
    >
      <TableMatHeaderView
        fileid={goodsInfo.stylefileid}
        name={goodsInfo.propdresStyleName}
        code={goodsInfo.propdresStyleCode}
        ext1={goodsInfo.inventoryName && punctuate`${t('shopField')}：${goodsInfo.inventoryName}`}
      />
      <FigureBand figures={store.figures} />
      <TabsView
        items={store.tabItems}
        activeItemIndex={store.tabIndex}
        onTabItemClick={(index) => store.setTabMode(store.tabItems[index]!.key)}
      />
      {store.tabMode === 'invDetails' ? stock() : <StyleFlowList load={loadFlow} />}
    </HeaderPage>
  );
});

/**
 * The filter drawer's store is reached through this page's store, so both belong to the same page.
 */
export const CurrentInventoryListScreen = withLocalStore(CurrentInventoryList, CurrentInventoryListStore);
