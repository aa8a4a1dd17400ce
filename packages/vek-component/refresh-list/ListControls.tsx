import { observer } from 'mobx-react-lite';
import type { ComponentProps, ReactNode } from 'react';
import { ListFilterView } from '../filter/ListFilterView';
import type { FormValues } from '../form/formSnapshot';
import type { FormInstance } from '../form/useCustomForm';
import { ListSearchBar } from '../list/ListSearchBar';
import { SortBar } from '../list/SortBar';
import { pressSortItem } from '../list/sortItems';
import type { RefreshListStore } from './RefreshListStore';

interface ListControlsProps {
  store: Pick<
    RefreshListStore<unknown>,
    | 'searchKey'
    | 'setSearchKey'
    | 'date'
    | 'setDate'
    | 'sortOptions'
    | 'setSortOptions'
    | 'filterConfigs'
    | 'filterValue'
    | 'setFilterValue'
  >;
  form: FormInstance<FormValues>;
  saveKey: string;
  /** What differs from a search field that sets the store's search text. */
  searchBar?: ComponentProps<typeof ListSearchBar>;
  /** Opens the page's picker for a "custom" filter. */
  openPicker?(name: string, setValue: (value: unknown) => void): void;
  /** Between the search bar and the filter bar, such as tabs. */
  children?: ReactNode;
}

/** The search field, period, sort options and filter of a `RefreshListStore`. */
export const ListControls = observer(function ListControls(props: ListControlsProps) {
  const { store, form, saveKey, searchBar, openPicker, children } = props;
  return (
    <>
      <ListSearchBar
        filterHidden
        showDate
        showAllDate
        value={store.searchKey}
        date={store.date}
        onChangeText={(text) => store.setSearchKey(text)}
        onDateChange={(date) => store.setDate(date)}
        {...searchBar}
      />
      {children}
      <ListFilterView
        showFilterBtn
        saveKey={saveKey}
        form={form}
        configs={store.filterConfigs}
        value={store.filterValue}
        topLeftNode={
          <SortBar
            items={store.sortOptions}
            onItemClick={(item) => store.setSortOptions(pressSortItem(store.sortOptions, item))}
          />
        }
        handleClickCell={openPicker}
        onChange={(values) => store.setFilterValue(values)}
      />
    </>
  );
});
