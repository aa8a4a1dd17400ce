import { useTranslation } from '@client/base/i18n/localization';
import { ListFilterView } from '@client/vek-component/filter/ListFilterView';
import type { FormValues } from '@client/vek-component/form/formSnapshot';
import { useCustomForm } from '@client/vek-component/form/useCustomForm';
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { ListSearchBar } from '@client/vek-component/list/ListSearchBar';
import { RefreshList } from '@client/vek-component/refresh-list/RefreshList';
import type { RefreshListStore } from '@client/vek-component/refresh-list/RefreshListStore';
import { observer } from 'mobx-react-lite';
import type { ReactElement, ReactNode } from 'react';
import { View } from 'react-native';
import { useTheme } from '@/theme/useTheme';

interface FinderListProps<Row> {
  store: RefreshListStore<Row>;
  /** The key under which the arrangement of the filter is stored. Without it there is no filter. */
  saveKey?: string;
  /** The rows have a day, and can be limited to a period. */
  hasPeriod?: boolean;
  /** Rendered between the search bar and the rows. */
  children?: ReactNode;
  keyOf(row: Row): string;
  renderRow(row: Row): ReactElement;
}

/** A list of the item finder with its search bar. */
export const FinderList = observer(function FinderList<Row>(props: FinderListProps<Row>) {
  const { store, saveKey, hasPeriod, children, keyOf, renderRow } = props;
  const { t } = useTranslation();
  const [form] = useCustomForm<FormValues>();
  const backgroundColor = useTheme().colors.primaryBackgroundColor;
  return (
    <View style={{ flex: 1, backgroundColor }}>
      <ListSearchBar
        filterHidden
        showDate={hasPeriod}
        showAllDate={hasPeriod}
        date={store.date}
        value={store.searchKey}
        placeholder={t('_finder.search')}
        onChangeText={(text) => store.setSearchKey(text)}
        onDateChange={(date) => store.setDate(date)}
      />
      {saveKey && (
        <ListFilterView
          showFilterBtn
          saveKey={saveKey}
          form={form}
          configs={store.filterConfigs}
          value={store.filterValue}
          topLeftNode={children}
          onChange={(values) => store.setFilterValue(values)}
        />
      )}
      <RefreshList
        initFetch
        data={store.list}
        pagination={store.pagination}
        keyExtractor={keyOf}
        ListEmptyComponent={<EmptyView emptyViewType={store.searchKey ? 'SEARCH' : 'NODATA'} />}
        renderItem={({ item }) => (
          <>
            {renderRow(item)}
            <DividerLineH />
          </>
        )}
      />
    </View>
  );
});
