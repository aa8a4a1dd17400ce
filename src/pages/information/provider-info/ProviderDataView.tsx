/*
 * Shows what was bought from a provider in the chosen shop and period: filters, a band of figures,
 * and below it either a goods table or a breakdown by class and season. The store owns the
 * filters, the sort order and the loaded data, and its setters request nothing. Handlers here
 * therefore change the store first and then start the loads. Failed loads end in an alert, and
 * without the purchase detail permission the view requests nothing.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useTranslation } from '@client/base/i18n/localization';
import { numberUtil } from '@client/base/math/numberUtil';
import { useLatestCallback } from '@client/base/util/useLatestCallback';
import { permissionMap } from '@client/contract/permissions';
import { DateDisplay } from '@client/vek-component/date-range-picker/DateDisplay';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { TableView, type TableViewColumn } from '@client/vek-component/table/TableView';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { observer } from 'mobx-react-lite';
import { useEffect, useMemo, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { ChartBlock } from '@/components/charts/ChartBlock';
import { PieChart } from '@/components/charts/PieChart';
import { RankedBars } from '@/components/charts/RankedBars';
import { FigureBand } from '@/components/figure-band/FigureBand';
import { NoPermissionView } from '@/components/no-permission/NoPermissionView';
import { ShopDisplay } from '@/components/shop-selector/ShopDisplay';
import { useNavigation } from '@/core/navigation/useNavigation';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { defaultPeriod, type ProviderInfoStore } from './ProviderInfoStore';
import type { GoodsItem } from './providerFigures';
import { StyleLabel } from './StyleLabel';

interface ProviderDataProps {
  store: ProviderInfoStore;
}

/**
 * The failure is caught here, so callers may drop the promise without leaving a rejection
 * unhandled.
 */
const loadGoods = (store: ProviderInfoStore, refresh: boolean) =>
  store.loadPurchaseGoodsData(refresh).catch(alertHelper.alert);

/**
 * The four requests run side by side. `Promise.all` rejects with the first failure, so several
 * failures in one round give one alert, while the requests that succeed still fill their part of
 * the store.
 */
const loadAll = (store: ProviderInfoStore) =>
  Promise.all([
    store.loadPurchaseGoodsData(true),
    store.loadStatisticsData(),
    store.loadPieClassData(),
    store.loadGoodsSpreadData(),
  ]).catch(alertHelper.alert);

/** What was bought from a provider in a shop and period. */
function ProviderData({ store }: ProviderDataProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const maySee = useGlobalData(PermissionSvc).hasPermission(permissionMap.purchase.detail.id);
  // `defaultPeriod` is passed uncalled, so React runs it once on mount and the reset period stays
  // the same object across renders.
  const [resetDate] = useState(defaultPeriod);
  // 0 is the goods table and 1 the breakdown, in the order of the tab titles below.
  const [tab, setTab] = useState(0);

  useEffect(() => {
    if (maySee) void loadAll(store);
  }, [store, maySee]);
  // Bill changes reload all four data sets, since a new or changed bill can alter each of them.
  useBillChanges('providers', () => {
    if (maySee) void loadAll(store);
  });

  // This return has to stay below the hooks, because React needs the same hooks in the same order
  // on every render. That is why the effect and the bill listener check `maySee` themselves.
  if (!maySee) return <NoPermissionView />;
  return (
    <>
      <View style={styles.filters}>
        <ShopDisplay
          curShop={store.currentShopId}
          shopData={store.shopData}
          showAllShop={store.mayChooseAllShops}
          onConfirm={(shop) => {
            // The shop has to be set before loading, because the store builds its request
            // parameters as soon as a load starts. The other order would fetch the previous shop
            // again. The same goes for the period below.
            store.setShop(shop);
            void loadAll(store);
          }}
        />
        <DateDisplay
          date={store.DateItem}
          resetDate={resetDate}
          showDetail
          onConfirm={(period) => {
            store.setPeriod(period);
            void loadAll(store);
          }}
        />
      </View>
      <FigureBand
        columns={3}
        figures={store.basicData.map(({ title, value, showUnit }) => ({
          label: title,
          value: showUnit ? store.bizParamsStore.moneyText(value) : numberUtil.toThousands(value),
        }))}
      />
      <TabsView
        items={[t('goodsBought'), t('_partner.breakdown')].map((title) => ({ key: title, item: { title } }))}
        activeItemIndex={tab}
        containerStyle={styles.tabs}
        onTabItemClick={setTab}
      />
      {tab === 0 ? <GoodsTable store={store} /> : <Breakdown store={store} />}
    </>
  );
}

export const ProviderDataView = observer(ProviderData);

const GoodsTable = observer(function GoodsTable({ store }: ProviderDataProps) {
  const { t } = useTranslation();
  const navigation = useNavigation();

  // A press on a column header replaces `store.columns`, which is what makes this list be built
  // again with the new sort mark. Otherwise the table keeps getting the same array.
  const columns = useMemo<TableViewColumn<GoodsItem>[]>(
    () => [
      {
        dataIndex: 'code',
        title: t('goods'),
        width: 170,
        disableSort: true,
        render: ({ originalData }) => <StyleLabel {...originalData} />,
      },
      ...store.columns,
    ],
    [t, store.columns],
  );

  // The scope is read when the row is pressed, so the detail page covers the shop and period
  // chosen at that moment. Only the fields named here travel as parameters, not the whole row.
  const openDetail = useLatestCallback(
    ({ originalData: { styleId, code, name, fileid, main_optime } }: GoodsItem) =>
      navigation.navigate('GoodsPurchaseDetail', {
        ...{ styleId, code, name, fileid, main_optime },
        scope: store.scope,
        dwxxname: store.providerItem?.nameshort,
      }),
  );

  // The new order has to be in the store before the load reads it. The list starts again from its
  // first page, because further pages in the new order would not continue the rows already shown.
  function sortBy(column: TableViewColumn<GoodsItem>) {
    store.onColSortItemClick(column);
    void loadGoods(store, true);
  }

  // Pulling down reloads the figures and charts along with the goods, while reaching the end asks
  // only for the next page of goods.
  return (
    <TableView
      data={store.purchaseGoodsData}
      columns={columns}
      rowHeight={60}
      hideIndex
      fixedLeftColumn={1}
      refreshState={store.refreshState}
      ListEmptyComponent={<EmptyView />}
      onSortChange={sortBy}
      onHeaderRefresh={() => loadAll(store)}
      onFooterRefresh={() => loadGoods(store, false)}
      onRowClick={openDetail}
    />
  );
});

/**
 * Both lists are read from the store in the parameter list. That is still part of the observed
 * render, so replacing either one redraws the charts.
 */
const Breakdown = observer(function Breakdown({ store: { pieData, goodsSpreadData } }: ProviderDataProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // The class slices decide for both charts: without them the season bars are left out as well.
  if (!pieData.length) return <EmptyView />;
  return (
    <ScrollView contentContainerStyle={styles.charts}>
      <ChartBlock title={t('class')} subTitle={t('numUnit')}>
        <PieChart slices={pieData} />
      </ChartBlock>
      <ChartBlock title={t('season')} subTitle={t('numUnit')}>
        <RankedBars
          items={goodsSpreadData.map(({ name, num }) => ({ title: name || t('other'), value: num }))}
        />
      </ChartBlock>
    </ScrollView>
  );
});

const getStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    filters: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      gap: 8,
      paddingTop: 8,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    tabs: { marginTop: 8 },
    charts: { gap: 8 },
  });
