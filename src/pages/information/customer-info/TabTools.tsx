/*
 * Picks the tools for the active tab and connects them to the store. A tab with a `HistorySearch`
 * gets a search row, the owed goods get a sort bar, and what remains shows the total paid. In the
 * search row each change goes into the `HistorySearch` first and then causes a reload, because
 * changing the search does not load anything by itself.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { ListSearchBar } from '@client/vek-component/list/ListSearchBar';
import { SortBar } from '@client/vek-component/list/SortBar';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useMemo } from 'react';
import { StyleSheet } from 'react-native';
import { usePageLoading } from '@/components/page-tableview/usePageLoading';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { CustomerInfoStore, TabKey } from './CustomerInfoStore';
import { type HistorySearch, SEARCH_TYPES } from './HistorySearch';

/** The row under the tabs: the active tab's sorting, search or sum. */
export const TabTools = observer(function TabTools({ store }: { store: CustomerInfoStore }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const key = store.activeKey;
  const search = store.searches[key];
  // Without the right to see the tab its tools are left out as well, so this comes before the
  // other cases.
  if (!store.maySee(key)) return null;
  // The key mounts a new row for each tab, so the loading state of one tab is not carried over to
  // the next.
  if (search) return <SearchRow key={key} store={store} tab={key} search={search} />;
  if (key === 'owe')
    return <SortBar items={store.oweSortBarItems} onItemClick={(item) => store.sortOweGoods(item)} />;
  const value = store.bizParamsStore.moneyText(store.totalProceed);
  return <EText style={styles.sum}>{t('labelValue', { label: t('totalPaid'), value })}</EText>;
});

interface SearchRowProps {
  store: CustomerInfoStore;
  tab: TabKey;
  search: HistorySearch;
}

const SearchRow = observer(function SearchRow({ store, tab, search }: SearchRowProps) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  // The memo keeps the same object between renders, and a new one is made only when the store, tab
  // or search changes. Setting the text this way passes no style id, so an id chosen earlier is
  // cleared.
  const loading = usePageLoading(
    useMemo(
      () => ({ load: () => store.loadTabData(tab), setSearchText: (text: string) => search.setText(text) }),
      [store, tab, search],
    ),
  );

  const pickStyle = () =>
    navigation.navigate('SelectMats', {
      mode: 'singleChoose',
      // Closing the choice without a style leaves the search as it was. Otherwise name and id are
      // set together, as the filter sends the id while the field shows the name.
      onChoose([style]) {
        if (!style) return;
        search.setText(style.name, style.id);
        void loading.refresh();
      },
    });

  const kinds = {
    selectedIndex: search.typeIndex,
    options: SEARCH_TYPES.map(({ text }) => t(text)),
    // `chooseType` also empties the text, so the reload starts without the old search term.
    onSelect(index: number) {
      search.chooseType(index);
      void loading.refresh();
    },
  };

  return (
    <ListSearchBar
      value={search.text}
      placeholder={search.storageKey ? t('search') : t('inputOne', { name: t('styleName') })}
      testID="customer-history-search"
      filterHidden
      filterTypeProps={search.storageKey ? kinds : undefined}
      showDate
      showAllDate
      date={search.date}
      onPick={search.isByStyle ? pickStyle : undefined}
      onChangeText={loading.search}
      onDateChange={(date) => {
        search.setDate(date);
        void loading.refresh();
      }}
    />
  );
});

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    sum: {
      padding: space.hSpacingSm,
      textAlign: 'right',
      fontSize: fonts.sizeAssist,
      color: colors.secondaryInfoColor,
    },
  });
