/*
 * Shows a searchable list and hands the chosen entries to the config's `onChange`. Typed text is
 * held here and passed to the store after a pause; the store then filters its rows or empties them
 * for a new server search, in which case the changed `key` mounts a fresh list that fetches page
 * 1. A press on a row either finishes at once or just marks the row until the confirm button is
 * pressed.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { useGuardedHandler } from '@client/base/util/useGuardedHandler';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SheetButtons } from '../drop-sheet/SheetButtons';
import { EmptyView } from '../list/EmptyView';
import { SearchInput } from '../list/SearchInput';
import { RefreshList } from '../refresh-list/RefreshList';
import type { SelectConfig, SelectEntry } from './SelectConfig';
import { SelectPageCell } from './SelectPageCell';
import { SelectPageStore, shouldShowMultiSelectAffordance } from './SelectPageStore';

/**
 * Applies to server searches only. Filtering on the device costs no request, so it waits 0 ms.
 */
const TYPING_PAUSE_MS = 300;
const DOUBLE_PRESS_MS = 1000;

interface SelectViewProps {
  /** Read once, on mount. */
  config: SelectConfig;
  onClose(): void;
}

/** The search field, the rows and the buttons of the select page. */
export const SelectView = withLocalStore(
  observer(function SelectView({ config, onClose }: SelectViewProps) {
    const store = useLocalStore<SelectPageStore>();
    // The `useState` initializer runs during the first render, so the store has its config before
    // `searchKey` and `rows` are read below. An effect would come too late for that.
    useState(() => store.setConfig(config));
    const [text, setText] = useState('');
    // This is also true for a single choice with `showCheckbox`: a press then replaces the marked
    // row, and the button still has to confirm it.
    const needsConfirm = shouldShowMultiSelectAffordance(config);

    useEffect(() => {
      // Each change of the text cancels the timer before it. Typing "a" and then "ab" within 300
      // ms searches for "ab" alone.
      const timer = setTimeout(() => store.setQuery(text), store.searchKey ? TYPING_PAUSE_MS : 0);
      return () => clearTimeout(timer);
    }, [store, text]);

    // The page is told to close before `onChange` runs. The entries are copied into a new array,
    // since the store's own is read-only; after a clear, confirming passes an empty array.
    const finish = useGuardedHandler((entries: readonly SelectEntry[]) => {
      onClose();
      config.onChange?.([...entries]);
    }, DOUBLE_PRESS_MS);

    return (
      <View style={styles.view}>
        <SearchInput
          placeholder={config.searchConfig?.placeholder}
          value={text}
          style={styles.search}
          onChange={setText}
        />
        <RefreshList
          // A new server-side search starts a new list.
          key={store.searchKey && store.query}
          initFetch
          data={store.rows}
          extraData={store.chosen}
          keyExtractor={({ id }) => String(id)}
          keyboardShouldPersistTaps="handled"
          pagination={{ page: store.page, hasMore: store.hasMore, onLoadData: (page) => store.load(page) }}
          ListEmptyComponent={<EmptyView emptyViewType={store.query ? 'SEARCH' : 'NODATA'} />}
          renderItem={({ item }) => (
            <SelectPageCell
              data={item}
              isSelected={store.isChosen(item)}
              showCheckbox={needsConfirm}
              onItemClick={() => (needsConfirm ? store.toggle(item) : finish([item]))}
            />
          )}
        />
        {needsConfirm && (
          <View style={styles.foot}>
            <SheetButtons
              title={`${i18n.t('clear')} (${store.chosen.length})`}
              onPress={() => store.clear()}
              onConfirm={() => finish(store.chosen)}
            />
          </View>
        )}
      </View>
    );
  }),
  SelectPageStore,
);

const styles = StyleSheet.create({
  view: { flex: 1 },
  search: { marginHorizontal: 10, marginVertical: 6 },
  foot: { paddingHorizontal: 10, paddingVertical: 6 },
});
