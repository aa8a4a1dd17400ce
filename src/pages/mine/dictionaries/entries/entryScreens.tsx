/*
 * Wires each dictionary store to its list screen and edit screen. The two screens of a dictionary
 * share no state directly: the list pushes the edit route with params, and the callback in them
 * reloads the list after a change. Logistics companies have a list of their own because that page
 * can also work as a picker.
 */
import { type StoreClass, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useLayoutEffect } from 'react';
import type { Navigation, ScreenProps } from '@/core/navigation/Navigation';
import { BrandEditStore } from './BrandEditStore';
import { CustomerCateStore } from './CustomerCateStore';
import { DictionaryList } from './DictionaryList';
import type { DictionaryStore } from './DictionaryStore';
import type { DictEntry } from './EditableDictionary';
import { entryEditScreenOf } from './entryEditScreenOf';
import { type LogisEntry, logisListStore } from './logisListStore';
import { PackageStatusStore } from './PackageStatusStore';
import { UnitStore } from './UnitStore';

/**
 * The store class and the edit route must belong to the same dictionary, since the types accept
 * any pairing of the routes listed here.
 */
function listScreenOf<Entry extends DictEntry>(
  Store: StoreClass<DictionaryStore<Entry>>,
  editRoute: 'BrandEdit' | 'CustomerCateEdit' | 'PackageStatusEdit' | 'UnitEdit',
) {
  function EntryList({ navigation }: { navigation: Pick<Navigation, 'push'> }) {
    return (
      <DictionaryList
        store={useLocalStore<DictionaryStore>()}
        onEdit={(params) => navigation.push(editRoute, params)}
      />
    );
  }
  return withLocalStore(EntryList, Store);
}

function LogisList({ navigation, route: { params } }: ScreenProps<'LogisList'>) {
  const store = useLocalStore<logisListStore>();
  const isPicking = params?.mode === 'singleSelect';
  // A layout effect runs before the screen is painted, so a picker does not flash the sort bar.
  // Nothing puts the bar back if the mode changes later.
  useLayoutEffect(() => {
    if (isPicking) store.hideSortBar();
  }, [store, isPicking]);

  function pick(company: LogisEntry) {
    // The callback takes a list, so the one picked company is wrapped in an array. It runs before
    // the page goes back, and the check on canGoBack covers a page with nothing beneath it.
    params?.completeHanlder?.([company]);
    if (navigation.canGoBack()) navigation.goBack();
  }

  return (
    <DictionaryList
      store={store}
      onEdit={(edited) => navigation.push('LogisEdit', edited)}
      onPick={isPicking ? pick : undefined}
    />
  );
}

export const BrandListScreen = listScreenOf(BrandEditStore, 'BrandEdit');
export const BrandEditScreen = entryEditScreenOf(BrandEditStore);
export const CustomerCateScreen = listScreenOf(CustomerCateStore, 'CustomerCateEdit');
export const CustomerCateEditScreen = entryEditScreenOf(CustomerCateStore);
export const LogisListScreen = withLocalStore(LogisList, logisListStore);
export const LogisEditScreen = entryEditScreenOf(logisListStore);
export const PackageStatusSettingScreen = listScreenOf(PackageStatusStore, 'PackageStatusEdit');
export const PackageStatusEditScreen = entryEditScreenOf(PackageStatusStore);
export const UnitScreen = listScreenOf(UnitStore, 'UnitEdit');
export const UnitEditScreen = entryEditScreenOf(UnitStore);
