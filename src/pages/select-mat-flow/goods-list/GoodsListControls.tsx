/*
 * Offers the ways to narrow or reorder the goods list: scene tabs, category, order, display
 * settings and filter. Each control changes the store first and then asks the flow to reload,
 * since the load reads its conditions from the store. The parts that show store data are observers
 * of their own, so a new filter count, for instance, doesn't redraw the tabs.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { FilterButton } from '@client/vek-component/list/FilterButton';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { BarChoice } from '@/components/sort-bar/BarChoice';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { SelectMatsFlow } from './SelectMatsFlow';
import { showFilter } from './showFilter';
import { showPropertySettingModal } from './showPropertySettingModal';

interface FlowProps {
  flow: SelectMatsFlow;
}

/** The scene tabs, and under them the category, the order, the display settings and the filter. */
export function GoodsListControls({ flow }: FlowProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { store } = flow;

  // Reads the settings at the press, so the modal starts from the current ones although this
  // component isn't an observer.
  function openSettings() {
    showPropertySettingModal({
      setting: store.attributeSetting,
      customProps: store.userStore.goodsCustomProps,
      onConfirm(setting) {
        // Saved before the reload, which has to run with the new settings. It is a plain refresh,
        // not a search, so a list with a single style doesn't open that style.
        store.saveAttributeSetting(setting);
        flow.refresh();
      },
    });
  }

  return (
    <View style={styles.controls}>
      <SceneTabs flow={flow} />
      <View style={styles.bar}>
        <View style={styles.choices}>
          <CategoryChoice flow={flow} />
          <SortChoice flow={flow} />
        </View>
        <HeaderIcon name="settings" label={t('goodsList.settings')} onPress={openSettings} />
        <Filter flow={flow} />
      </View>
    </View>
  );
}

const SceneTabs = observer(function SceneTabs({ flow }: FlowProps) {
  const { sceneData, activeItemIndex } = flow.store;
  // With one scene or none there is nothing to switch between.
  if (sceneData.length <= 1) return null;
  return (
    <TabsView
      items={sceneData.map(({ key, title }) => ({ key, item: { title } }))}
      activeItemIndex={activeItemIndex}
      onTabItemClick={(index) => flow.tabsActiveIndexChanged(index)}
    />
  );
});

const CategoryChoice = observer(function CategoryChoice({ flow }: FlowProps) {
  const { t } = useTranslation();
  const { store } = flow;
  const categories = store.allCategoryData.items;
  // Before the categories have loaded, the bar shows the single title for all classes, findIndex
  // gives -1, and opening the bar starts the load. With three categories the length 3 ends the ||
  // early, and nothing is loaded again.
  return (
    <BarChoice
      testID="goods-category"
      titles={categories.length ? categories.map(({ name }) => name) : [t('allClass')]}
      index={categories.findIndex(({ checked }) => checked)}
      onOpen={() => categories.length || store.loadCategoryData()}
      onSelect={(index) => {
        // Both the category and the filter's class are settled before the reload, so one request
        // covers both changes.
        store.didCheckCategoryAtIndex(index);
        store.filterStore.clearClass();
        flow.handleHeaderRefresh();
      }}
    />
  );
});

const SortChoice = observer(function SortChoice({ flow }: FlowProps) {
  const { store } = flow;
  const sorts = store.smartSortData.items;
  return (
    <BarChoice
      testID="goods-sort"
      titles={sorts.map(({ title }) => title)}
      index={sorts.findIndex(({ checked }) => checked)}
      onSelect={(index) => {
        // handleHeaderRefresh marks the reload as a search: if a text is typed and exactly one
        // style matches, the flow may open that style at once. In quick billing it emits the
        // update event instead.
        store.didCheckSmartSortItemAtIndex(index);
        flow.handleHeaderRefresh();
      }}
    />
  );
});

const Filter = observer(function Filter({ flow }: FlowProps) {
  return (
    <FilterButton count={flow.store.filterStore.appliedFilters.length} onPress={() => showFilter(flow)} />
  );
});

const getStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    controls: {
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    bar: { flexDirection: 'row', alignItems: 'center', paddingLeft: space.hSpacingSm },
    choices: { flex: 1, flexDirection: 'row', gap: 16 },
  });
