/*
 * Draws the sale and purchase tabs of a style's statistics. Both put their blocks into a shared
 * frame, which holds the filters and the sums and shows the blocks only once the store has figures
 * for the chosen period and shop; until then it shows the load status or the failure. A control
 * that changes what is loaded first writes the choice to the store and then calls refresh, because
 * the store does not reload by itself.
 */
import { dateUtil } from '@client/base/date/dateUtil';
import { slideModal } from '@client/base/dialogs/slideModal';
import { useTranslation } from '@client/base/i18n/localization';
import type { BuyerRow } from '@client/contract/goodsStatistics';
import { DateDisplay } from '@client/vek-component/date-range-picker/DateDisplay';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import { TableView } from '@client/vek-component/table/TableView';
import { observer } from 'mobx-react-lite';
import { type PropsWithChildren, useCallback } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { ChartBlock } from '@/components/charts/ChartBlock';
import { PieChart } from '@/components/charts/PieChart';
import { TrendChart } from '@/components/charts/TrendChart';
import { ColorSizeTable } from '@/components/color-size-table/ColorSizeTable';
import { FigureBand } from '@/components/figure-band/FigureBand';
import { ShopDisplay } from '@/components/shop-selector/ShopDisplay';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { BuyerListSheet } from './buyers/BuyerListSheet';
import { type GoodsStatisticStore, TOP_BUYERS } from './GoodsStatisticStore';

/**
 * The tabs call refresh after a change of period, shop or buyer sort, and to retry a failed load.
 */
interface TabProps {
  store: GoodsStatisticStore;
  refresh(): void;
}

/** The period, the shop and the sums, above the tab's own blocks. */
const FigureTab = observer(function FigureTab({ store, refresh, children }: PropsWithChildren<TabProps>) {
  const styles = useStyles(getStyles);
  // Sales have six sums, which fill three columns. Purchases have two or four, depending on
  // whether costs may be shown, and fill two.
  const isSale = store.selectedTab.tab === 'sale';
  return (
    <ScrollView contentContainerStyle={styles.blocks}>
      <View style={styles.block}>
        <View style={styles.filters}>
          {/* The purchase tab keeps a shop chosen on the sale tab, and must say so. */}
          {store.userStore.hasShopChoice && (isSale || store.shopId !== '0') && (
            <ShopDisplay
              testID="figures_shop"
              curShop={store.shopId}
              shopData={store.shopList.filter(({ id }) => Number(id) > 0)}
              onConfirm={({ value }) => {
                // The shop has to be set first, because refresh reads it from the store for its
                // requests.
                store.setShop(value);
                refresh();
              }}
            />
          )}
          <DateDisplay
            testID="figures_period"
            showDetail
            style={styles.period}
            date={{ start: store.startDate, end: store.endDate }}
            onConfirm={({ start, end }) => {
              // The store keeps the period as strings, so the picked dates are converted before
              // they are set.
              store.setPeriod(dateUtil.stringFromDate(start), dateUtil.stringFromDate(end));
              refresh();
            }}
          />
        </View>
        {store.hasFigures && <FigureBand figures={store.sumData} columns={isSale ? 3 : 2} />}
      </View>
      {store.hasFigures ? children : <LoadStatus error={store.failure} onRetry={refresh} />}
    </ScrollView>
  );
});

/**
 * The short table and the sheet with all buyers share their columns and their click handler, so a
 * buyer opens the same detail page from either.
 */
const Buyers = observer(function Buyers({ store, refresh }: TabProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const navigation = useNavigation();
  const rows = store.saleInfoData.customerBuyRows;

  const handleClickCustomerBuyItem = useCallback(
    (buyer: BuyerRow) => {
      // Missing texts become empty strings. The two values with || further down also replace an
      // empty string by '0', which a default would not do.
      const { dwid, dwxxname = '', main_optime = '', salenum = '', saleSum = '', buytimes = '' } = buyer;
      // Period and shop are read from the store at the moment of the press, so the detail page
      // covers the same range as the chosen filters.
      navigation.navigate('GoodsCustomerBuyDetails', {
        ...store.getCustomerTakeGoodsParams(),
        ...{ dwxxname, main_optime, salenum, saleSum, buytimes },
        clientid: dwid,
        marketdate: store.header?.marketdate ?? '',
        backnum: buyer.backnum || '0',
        backSum: buyer.backSum || '0',
      });
    },
    [navigation, store],
  );
  // The sheet's content is built on the press and starts with the columns, including their sort,
  // and the filters of that moment.
  const showCustomerTakeGoodsDetail = () =>
    slideModal.show(
      <BuyerListSheet
        headerRows={store.customerBuyTableHeaderRows}
        params={store.getCustomerTakeGoodsParams()}
        handleClickCustomerBuyItem={handleClickCustomerBuyItem}
      />,
    );

  // The comparison yields false for an empty list; a bare length would yield 0, which React Native
  // cannot render outside a Text. The link to all buyers appears at exactly five rows, because a
  // full page may have more behind it, while four rows are known to be all.
  return (
    rows.length > 0 && (
      <View style={styles.block}>
        <ChartBlock title={t('someOneDistribution', { name: t('_goods.takeGoodsCustomer') })} />
        <TableView
          hideIndex
          scrollEnabled={false}
          fixedLeftColumn={1}
          data={rows}
          columns={store.customerBuyTableHeaderRows}
          onRowClick={handleClickCustomerBuyItem}
          onSortChange={(column) => {
            // This only marks the column. The rows are not sorted here: the order goes out with
            // the next request, so without refresh they would stay as they are.
            store.sortBuyers(column);
            refresh();
          }}
        />
        {rows.length === TOP_BUYERS && (
          <View style={styles.more}>
            <HeaderWord text={t('seeAllCustomers')} onPress={showCustomerTakeGoodsDetail} />
          </View>
        )}
      </View>
    )
  );
});

/**
 * The trend arrives after the other figures, and its block stays away until it has points. Trend
 * and buyers do not depend on the details, so they can stand above the empty view.
 */
export const SaleTab = observer(function SaleTab(props: TabProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { store } = props;
  const { goodsSaleTrendData: trend, bizParamsStore } = store;
  const { details } = store.saleInfoData;
  // The trend ignores the shop, also for a user who is limited to one of several.
  const trendExceedsShop = store.shopId !== '0' && (store.userStore.basicDictModel.inv?.length ?? 0) > 1;
  // The keys are strings for the tabs and become the store's index again on a press. Any index
  // other than 1 means amount, as in the store.
  const measures = [
    { key: '0', title: t('money'), checked: store.pieTabIndex !== 1 },
    { key: '1', title: t('num'), checked: store.pieTabIndex === 1 },
  ];
  // The colour pie and the size pie share one measure, so switching one to quantity switches the
  // other too.
  const pie = (name: string, slices: GoodsStatisticStore['colorPieData']) => (
    <ChartBlock
      title={t('someOneDistribution', { name })}
      tabs={measures}
      onTabPress={(key) => store.setPieTabIndex(Number(key))}
    >
      <PieChart slices={slices} />
    </ChartBlock>
  );

  // The x label keeps characters 5 to 9 of the day, so yyyy-mm-dd becomes mm-dd. The quantity may
  // be a string and is converted for the chart.
  return (
    <FigureTab {...props}>
      {trend.length > 0 && (
        <ChartBlock title={t('_goods.saleTrends')} subTitle={trendExceedsShop ? t('allShops') : undefined}>
          <TrendChart
            isArea
            height={200}
            points={trend.map(({ proDate, salesNum }) => ({
              x: proDate.slice(5, 10),
              y: Number(salesNum),
            }))}
          />
        </ChartBlock>
      )}
      <Buyers {...props} />
      {details.length ? (
        <>
          <View style={styles.block}>
            <ChartBlock title={t('_table.saleDetail')} />
            <ColorSizeTable tabData={store.tabData} dataList={details} keyFields="saleNum" />
          </View>
          {pie(bizParamsStore.getColorName(), store.colorPieData)}
          {pie(bizParamsStore.getSizeName(), store.sizePieData)}
        </>
      ) : (
        <EmptyView />
      )}
    </FigureTab>
  );
});

/**
 * The columns come from the store, which leaves out the money columns if costs may not be shown.
 */
export const PurchaseTab = observer(function PurchaseTab(props: TabProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { purchaseTabData, purchaseInfoData } = props.store;
  return (
    <FigureTab {...props}>
      {purchaseInfoData.details.length ? (
        <View style={styles.block}>
          <ChartBlock title={t('someOneDistribution', { name: t('_table.purchase') })} />
          <ColorSizeTable
            tabData={purchaseTabData}
            dataList={purchaseInfoData.details}
            keyFields="purchaseNum"
          />
        </View>
      ) : (
        <EmptyView />
      )}
    </FigureTab>
  );
});

/**
 * The automatic left margin pushes the period to the right edge, with or without a shop beside it.
 */
const getStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    blocks: { gap: 8, paddingVertical: 8 },
    block: { backgroundColor: colors.primaryBackgroundColor },
    filters: {
      paddingTop: 8,
      paddingHorizontal: space.hSpacingSm,
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      gap: 8,
    },
    period: { marginLeft: 'auto' },
    more: { alignItems: 'center' },
  });
