/*
 * Shows a sheet with a tab for each kind of target, a search field and a paged list with
 * checkboxes. All of its state sits in a `TagSelectStore` that is local to the view, so taps
 * change nothing for the caller until confirmation. Then the sheet closes, and the kind is handed
 * over together with the chosen rows.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { slideModal } from '@client/base/dialogs/slideModal';
import { i18n } from '@client/base/i18n/i18n';
import { Radio } from '@client/vek-component/controls/Radio';
import { TallSheet } from '@client/vek-component/dialogs/TallSheet';
import { SheetButtons } from '@client/vek-component/drop-sheet/SheetButtons';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { SearchInput } from '@client/vek-component/list/SearchInput';
import { RefreshList } from '@client/vek-component/refresh-list/RefreshList';
import { SelectPageCell } from '@client/vek-component/select/SelectPageCell';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { TagSelectStore, type Targets } from './TagSelectStore';

interface TargetSelectorProps {
  value?: Targets;
  /** Called once, when the user confirms. */
  onChange(targets: Targets): void;
}

/** Lets the user choose whom goods are sent to: customers, shops or providers. */
export function showTargetSelector(props: TargetSelectorProps): void {
  // The sheet has a search field of its own, so a keyboard left open by the page beneath is put
  // away first.
  Keyboard.dismiss();
  const sheet = slideModal.show(<TagSelectorView {...props} onClose={() => sheet.hide()} />, {
    maskClosable: false,
  });
}

/**
 * The wrapper provides the store that `useLocalStore` reads inside, and the observer renders again
 * when the observed choice, tab or list changes.
 */
const TagSelectorView = withLocalStore(
  observer(function TagSelectorView({ value, onChange, onClose }: TargetSelectorProps & { onClose(): void }) {
    const store = useLocalStore<TagSelectStore>();
    // Uses the state's initial function as a step that runs on mounting, not on later renders. It
    // has to happen during the first render and not in an effect: the fields are read just below,
    // and the list's first request must already see the right kind.
    useState(() => store.open(value));
    const { currentTabKey, searchKey, selectedItems, selectedIds } = store;

    function confirm() {
      // Closes first, so the caller can open something else from `onChange` without this sheet in
      // the way.
      onClose();
      // Hands over a copy, which fits the mutable array in `Targets` and keeps changes by the
      // caller out of the store's own array. An empty choice is valid and gives an empty `value`.
      onChange({ type: currentTabKey, value: [...selectedItems] });
    }

    // The list gets `selectedIds` as extra data because a tap on a row leaves the rows themselves
    // unchanged; the set is a new object after each change of the choice, which tells the list to
    // draw its checkboxes again. The count on the clear button covers all chosen rows, including
    // those that the current search hides.
    return (
      <TallSheet title={i18n.t('recipient')} onClose={onClose}>
        <Radio datas={store.tabs} onSelectChanged={({ key }) => store.setCurrentTabKey(key)} />
        <SearchInput
          placeholder={i18n.t('searchName')}
          value={searchKey}
          style={styles.search}
          onChange={(text) => store.setSearchKey(text)}
        />
        <RefreshList
          initFetch
          data={store.list}
          extraData={selectedIds}
          pagination={store.pagination}
          keyExtractor={({ id }) => id}
          keyboardShouldPersistTaps="handled"
          ListEmptyComponent={<EmptyView emptyViewType={searchKey ? 'SEARCH' : 'NODATA'} />}
          renderItem={({ item }) => (
            <SelectPageCell
              showCheckbox
              data={item}
              isSelected={selectedIds.has(String(item.id))}
              onItemClick={(row) => store.handleChecked(row)}
            />
          )}
        />
        <View style={styles.foot}>
          <SheetButtons
            title={`${i18n.t('clear')} (${selectedItems.length})`}
            onPress={() => store.setSelectedItems([])}
            onConfirm={confirm}
          />
        </View>
      </TallSheet>
    );
  }),
  TagSelectStore,
);

const styles = StyleSheet.create({
  search: { marginHorizontal: 10, marginBottom: 6 },
  foot: { paddingHorizontal: 10, paddingVertical: 6 },
});
