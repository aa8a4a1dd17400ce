/*
 * Renders the controls above the goods list: search with its type and filters, the class, the sort
 * order and, when the store asks for it, a period. The bars keep no state of their own; they show
 * what the store holds, write choices back to it and then ask the loading object to refresh.
 * Filter, class and picture search are only reported to the page through the click handlers.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { GoodsSearchLabel } from '@client/contract/selectMats';
import { ListSearchBar } from '@client/vek-component/list/ListSearchBar';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import type { usePageLoading } from '@/components/page-tableview/usePageLoading';
import { BarChoice, BarPicker } from '@/components/sort-bar/BarChoice';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { GoodsListStore } from './GoodsListStore';
import { salePeriods } from './listOptions';
import { ALL_CLASSES } from './showClassTreeSelect';

interface GoodsListBarsProps {
  store: GoodsListStore;
  loading: ReturnType<typeof usePageLoading>;
  onFilterClick(): void;
  onClassClick(): void;
  onPictureClick(): void;
}

/** The search bar, and under it the class, the order and the period of the order by sales. */
export const GoodsListBars = observer(function GoodsListBars({ store, loading, ...on }: GoodsListBarsProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // Without a chosen class the title falls back to "all classes", and the missing id counts as
  // ALL_CLASSES, so the picker is not marked as chosen.
  const { selectItem } = store.allCategoryData;
  // The selected order is the item with its checked flag set; findIndex gives -1 if there is none.
  const sorts = store.smartSortData.items;
  const periods = salePeriods();
  return (
    <View style={styles.bars}>
      <ListSearchBar
        value={store.searchText}
        placeholder={store.searchType.placeHolder}
        keyboardType={store.searchType.type === GoodsSearchLabel.price ? 'decimal-pad' : 'default'}
        filterCount={store.appliedFilters.length}
        filterTypeProps={{
          options: store.searchTypes.map(({ title }) => title),
          selectedIndex: store.searchTypeIndex,
          onSelect(index) {
            // Also changes the placeholder, and the keyboard: searching by price brings up the
            // decimal pad.
            store.chooseSearchType(index);
            // With an empty search box there is no text for the new type to apply to, so the list
            // is not reloaded.
            if (store.searchText) loading.refresh();
          },
        }}
        insertAfterDate={
          store.bizParamsStore.isOpenImageSearchMode() && (
            <HeaderIcon name="camera" label={t('_param.sc_image_search')} onPress={on.onPictureClick} />
          )
        }
        onChangeText={loading.search}
        onFilterClick={on.onFilterClick}
      />
      <View style={styles.choices}>
        <BarPicker
          testID="style-class"
          title={selectItem?.name ?? t('allClass')}
          isChosen={(selectItem?.id ?? ALL_CLASSES) !== ALL_CLASSES}
          onPress={on.onClassClick}
        />
        <BarChoice
          testID="style-sort"
          titles={sorts.map(({ title }) => title)}
          index={sorts.findIndex(({ checked }) => checked)}
          onSelect={(index) => {
            // The choice is stored before the refresh starts; in the reverse order the load could
            // still read the previous sort.
            store.chooseSort(index);
            loading.refresh();
          }}
        />
        {store.showDateRangeTiems && (
          <BarChoice
            testID="style-period"
            titles={periods.map(({ title }) => title)}
            index={periods.findIndex(({ days }) => days === store.timeRangeValue)}
            onSelect={(index) => {
              // The index refers to the periods of this same render, whose titles were passed to
              // the bar, so the entry exists. The store keeps the number of days, not the index,
              // and the selected title is found again by comparing days.
              store.setTimeRangeValue(periods[index]!.days);
              loading.refresh();
            }}
          />
        )}
      </View>
    </View>
  );
});

const getStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    bars: {
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    choices: { flexDirection: 'row', gap: 12, paddingHorizontal: space.hSpacingSm },
  });
