/*
 * Shows the sales and stock cards of a section and, below them, a ranking of best or slow sellers.
 * SectionPage loads the card figures through the store and calls refreshList after a pull or a
 * bill change, while GoodsRanking itself requests the list again when its tab or filters change.
 * Both components share one GoodsSumStore, so shop and period apply to cards and ranking alike.
 * The tab held in the store picks the heads, widths, rows and the models behind a row press, and
 * these have to stay in step.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { useScreenFocus } from '@client/vek-component/navigation/useScreenFocus';
import { LoadingRows } from '@client/vek-component/refresh-list/LoadingRows';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { LabelledSwitch } from '@/components/labelled-switch/LabelledSwitch';
import { type ListTableHead, ListTableView } from '@/components/sort-bar/ListTableView';
import { useNavigation } from '@/core/navigation/useNavigation';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { useFocusEffect } from '@/hooks/useFocusEffect';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { CardGrid } from './CardGrid';
import { GoodsSumStore, type GoodsTab } from './GoodsSumStore';
import { canGotoGoodsDetail, getListStyleId } from './goodsDetail';
import { MoreLink } from './MoreLink';
import { SectionPage } from './SectionPage';
import { useTargetScreen } from './useTargetScreen';

/**
 * The order matters in both directions: the active tab is found by its position here, and a click
 * reports a position that is turned back into a key. A click on index 1, for example, sets
 * 'saleBad'.
 */
const TABS: readonly { key: GoodsTab; title: TextKey }[] = [
  { key: 'saleGood', title: '_table.saleWellTable' },
  { key: 'saleBad', title: '_home.slowSellers' },
];

/**
 * It has to render inside the wrapper at the end, because useLocalStore takes the store from
 * there. The ranking is a separate observer, so a change that only the ranking reads doesn't
 * render the cards again.
 */
const GoodsSum = observer(function GoodsSum() {
  const { t } = useTranslation();
  const store = useLocalStore<GoodsSumStore>();
  return (
    <SectionPage store={store} onReload={store.refreshList}>
      <CardGrid
        store={store}
        groups={[
          {
            key: 'sale',
            title: t('sale'),
            explain: t('explainBizSale'),
            itemList: store.goodsSaleData,
          },
          {
            key: 'stock',
            title: t('stock'),
            explain: t('_statistics.explainStock'),
            itemList: store.goodsInvData,
          },
        ]}
      />
      <GoodsRanking store={store} />
    </SectionPage>
  );
});

/** The best or the slow sellers, with a link to the whole list. */
const GoodsRanking = observer(function GoodsRanking({ store }: { store: GoodsSumStore }) {
  const { t } = useTranslation();
  const theme = useTheme();
  const styles = useStyles(getStyles);
  const navigation = useNavigation();
  const permissionSvc = useGlobalData(PermissionSvc);
  const navigateTargetScreen = useTargetScreen(store);
  const { tabMode, groupByShop, currentShopId, startDate, endDate } = store;
  const isBest = tabMode === 'saleGood';

  // A layout effect runs before the screen is painted, so the store has the current theme by then.
  // It runs again when the theme changes.
  useLayoutEffect(() => store.saveTheme(theme), [store, theme]);
  // The list depends on more than the card figures do, such as the tab and the grouping by shop,
  // so it has its own effect with these values. A value added to the list's request belongs here
  // too, or its change would leave old rows on the screen.
  useFocusEffect(useScreenFocus(), store.refreshList, [
    tabMode,
    groupByShop,
    currentShopId,
    startDate,
    endDate,
  ]);

  // The row is a position in the models, not in the cells shown, so both have to keep the same
  // order within a tab. A row without an id, or a user who may not see the details, makes the
  // press do nothing.
  function openStyle(row: number) {
    const id = getListStyleId(isBest ? store.saleGoodModels : store.saleBadModels, row);
    if (id && canGotoGoodsDetail(permissionSvc)) navigation.navigate('GoodsDetails', { id });
  }
  const right = (title: string): ListTableHead => ({ title, align: 'right' });
  // Together with the '#' and goods columns put in front, the best sellers have five columns and
  // the slow sellers six. The widths chosen by the same flag must match these counts.
  const heads: ListTableHead[] = isBest
    ? [right(t('num')), right(t('money')), right(t('launchDateInSales'))]
    : [
        right(t('_statistics.lastSold')),
        right(t('_statistics.daysUnsold')),
        right(t('launchDateInSales')),
        right(t('stock')),
      ];
  // The keys are the values of listState, one element for each. Retry requests the list alone and
  // leaves the card figures as they are.
  const empty = {
    loading: <LoadingRows />,
    loaded: <EmptyView />,
    failed: <EmptyView emptyViewType="FAILED" actionTitle={t('retry')} onActionHandler={store.refreshList} />,
  };
  // The table is keyed by the tab, so a switch mounts a new one instead of reusing a table with
  // another number of columns. Its own scrolling is off because it lies inside the ScrollView of
  // SectionPage.
  return (
    <View style={styles.card}>
      <TabsView
        items={TABS.map(({ key, title }) => ({ key, item: { title: t(title) } }))}
        activeItemIndex={TABS.findIndex(({ key }) => key === tabMode)}
        onTabItemClick={(index) => store.setTabMode(TABS[index]!.key)}
      />
      <View style={styles.tools}>
        {isBest && store.needShowShopPicker && (
          <View style={styles.switch}>
            <LabelledSwitch
              label={t('differentShop')}
              value={groupByShop}
              onChange={(value) => store.setGroupByShop(value)}
            />
          </View>
        )}
        <View style={styles.link}>
          <MoreLink title={t('_statistics.wholeList')} onPress={() => navigateTargetScreen(tabMode)} />
        </View>
      </View>
      <ListTableView
        key={tabMode}
        tableHead={[{ title: '#' }, { title: t('goods') }, ...heads]}
        widthArr={isBest ? store.getsaleGoodWidthArr() : store.getsaleBadWidthArr()}
        dataList={isBest ? store.saleGoodList : store.saleBadlist}
        flexLayout
        flatlistScrollEnabled={false}
        itemClick={openStyle}
        ListEmptyComponent={empty[store.listState]}
      />
    </View>
  );
});

export const GoodsSumView = withLocalStore(GoodsSum, GoodsSumStore);

/**
 * The automatic margin keeps the link at the right edge even when the switch is absent, as it is
 * for the slow sellers. The switch may shrink, so a long label doesn't push the link out.
 */
const getStyles = ({ colors, radius, space }: Theme) =>
  StyleSheet.create({
    card: {
      marginHorizontal: space.hSpacingSm,
      borderRadius: radius.radiusCard,
      overflow: 'hidden',
      backgroundColor: colors.cardBackgroundColor,
    },
    tools: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      paddingRight: space.hSpacingSm,
    },
    switch: { flexShrink: 1 },
    link: { marginLeft: 'auto' },
  });
