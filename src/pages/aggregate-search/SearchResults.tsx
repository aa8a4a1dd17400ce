import { useTranslation } from '@client/base/i18n/localization';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { DISMISS_MODE } from '@client/platform/keyboard';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { RefreshListView } from '@client/vek-component/refresh-list/RefreshListView';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, ScrollView, View } from 'react-native';
import { getNumberOfCols } from '@/components/goods-item-cell/getNumberOfCols';
import { useStyles } from '@/theme/withPropsStyles';
import { HitCell, type HitPicker } from './HitCell';
import { AggrregateType, kindTitles } from './LocalSearch';
import { type OverviewLimit, THREE_ROWS } from './overviewLimit';
import type { SearchStore } from './SearchStore';
import { toastFailure } from './searchActions';
import { GRID_EDGE, searchStyles } from './searchStyles';

interface ResultsProps {
  store: SearchStore;
  picker?: HitPicker;
  /** How many goods the overview shows. */
  goodsLimit?: OverviewLimit;
}

function showTab(store: SearchStore, type: AggrregateType) {
  store.setType(type);
  toastFailure(store.search());
}

interface TabsProps {
  store: SearchStore;
  onChange?(): void;
}

export const SearchTabs = observer(function SearchTabs({ store, onChange }: TabsProps) {
  const { t } = useTranslation();
  const { tabs } = store;
  return (
    <TabsView
      items={tabs.map((key) => ({ key, item: { title: t(kindTitles[key]) } }))}
      activeItemIndex={tabs.indexOf(store.type)}
      onTabItemClick={(index) => {
        onChange?.();
        showTab(store, tabs[index] ?? AggrregateType.All);
      }}
    />
  );
});

const Overview = observer(function Overview({ store, picker, goodsLimit = THREE_ROWS }: ResultsProps) {
  const styles = useStyles(searchStyles);
  const { t } = useTranslation();
  const sections = [...store.searchResultMap].filter(([, hits]) => hits.length > 0);
  if (!sections.length) return <EmptyView emptyViewType="SEARCH" />;
  return (
    <ScrollView keyboardDismissMode={DISMISS_MODE} keyboardShouldPersistTaps="handled">
      {sections.map(([type, hits]) => {
        const isGoods = type === AggrregateType.Goods;
        const { shown, moreAbove } = isGoods ? goodsLimit : THREE_ROWS;
        return (
          <View key={type} style={styles.card}>
            <View style={styles.line}>
              <EText style={styles.title}>{t(kindTitles[type])}</EText>
              {hits.length > moreAbove && (
                <Pressable
                  role="button"
                  hitSlop={12}
                  testID={`more-${type}`}
                  onPress={() => showTab(store, type)}
                >
                  <EText style={styles.link}>{t('more')}</EText>
                </Pressable>
              )}
            </View>
            <View style={isGoods && styles.grid}>
              {hits.slice(0, shown).map((hit) => (
                <HitCell key={hit.id} store={store} hit={hit} picker={picker} />
              ))}
            </View>
          </View>
        );
      })}
    </ScrollView>
  );
});

/** The hits of the active tab: the first ones of every kind, or the paged list of one kind. */
export const SearchResults = observer(function SearchResults(props: ResultsProps) {
  const { store, picker } = props;
  const styles = useStyles(searchStyles);
  const goodsColumns = getNumberOfCols(useWindowDimensions().width - 2 * GRID_EDGE);
  if (!store.keyWord) return null;
  if (store.type === AggrregateType.All) return <Overview {...props} />;
  if (!store.currentTabList.length) return <EmptyView emptyViewType="SEARCH" />;
  const columns = store.type === AggrregateType.Goods ? goodsColumns : 1;
  return (
    <RefreshListView
      key={`${store.type}-${columns}-${store.keyWord}-${store.priceOrder}`}
      data={store.currentTabList}
      contentContainerStyle={store.type === AggrregateType.Goods ? styles.gridList : undefined}
      numColumns={columns}
      keyExtractor={(hit) => hit.id}
      renderItem={({ item }) => <HitCell store={store} hit={item} picker={picker} />}
      refreshState={store.refreshState}
      onHeaderRefresh={() => toastFailure(store.search())}
      onFooterRefresh={() => toastFailure(store.loadMore())}
      keyboardShouldPersistTaps="handled"
    />
  );
});
