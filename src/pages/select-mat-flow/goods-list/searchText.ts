/*
 * Clears the goods search in both places that hold it: the search text in the store, and the text
 * in the search bar, reached through a handle that may be null.
 */
import type { SearchBarHandle } from '@client/vek-component/list/ListSearchBar';
import type { SelectMatsStore } from '../list/SelectMatsStore';

type Input = Pick<SearchBarHandle, 'clear'> | null;

export function clearSearchText(store: SelectMatsStore, input: Input): void {
  store.setSearchText('');
  input?.clear();
}

/** Returns whether there was a text to clear. */
export function clearSearchTextIfNeeded(store: SelectMatsStore, input: Input): boolean {
  if (!store.searchText) return false;
  clearSearchText(store, input);
  return true;
}

/**
 * The bar is emptied by hand here, while the store gets nothing but the new index.
 */
export function handleSearchTypeChange(store: SelectMatsStore, input: Input, index: number): void {
  store.changeSearchType(index);
  input?.clear();
}
