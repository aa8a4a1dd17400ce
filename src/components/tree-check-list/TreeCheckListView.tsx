/*
 * Turns `data` into a tree, derives the visible rows from the search text and the toggled
 * branches, and draws each with `TreeRowView`. In a multiple choice a tap changes only the local
 * selection, which reaches the caller through `onConfirm`. In a single choice a tap goes straight
 * to `tapItemHandler`, and the mark follows the `selectItem` that the caller passes.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { containsText } from '@client/base/util/containsText';
import { hasSameMembers } from '@client/base/util/hasSameMembers';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { ListSearchBar } from '@client/vek-component/list/ListSearchBar';
import { RefreshListView } from '@client/vek-component/refresh-list/RefreshListView';
import { memo, type ReactElement, type Ref, useImperativeHandle, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ButtonRow } from '@/components/button/ButtonRow';
import { FootBar } from '@/components/foot-bar/FootBar';
import { TreeRowView } from './TreeRowView';
import {
  checkAll,
  codeOf,
  codesLeadingTo,
  flatDataToTree,
  getItemChecked,
  getListData,
  setItemChecked,
  type TreeEntry,
  type TreeItem,
  type TreeNode,
} from './treeItems';

export interface TreeCheckListHandle {
  checkAll(): void;
  /** The user has changed a multiple choice. */
  readonly hasChanges: boolean;
}

export interface TreeCheckListProps<Item extends TreeItem<Item> = TreeNode> {
  /** Roots with their `items`, or a flat list linked by `parentCode`. */
  data?: readonly Item[];
  /**
   * Read once for the initial selection. A later value does not reset the choice, but `hasChanges`
   * compares with it.
   */
  defaultSelectItems?: readonly TreeEntry[];
  /** The item that is marked in a single choice. */
  selectItem?: Partial<TreeEntry>;
  enableSearchBar?: boolean;
  enableMultiSelect?: boolean;
  /** An item that is not chosen itself has an empty box, a tap on a chosen one clears its branch, and `checkAll` adds to the choice. */
  marksOwnChoice?: boolean;
  /** Shown between the search bar and the rows. */
  header?: ReactElement;
  /** Called for a tap in a single choice. */
  tapItemHandler?(item: Item): void;
  onConfirm?(result: { selectedItems: TreeEntry[] }): void;
  onCancel?(): void;
  /** Shown while `data` is empty. */
  placeholder?: ReactElement;
  ref?: Ref<TreeCheckListHandle>;
}

function TreeCheckList<Item extends TreeItem<Item>>(props: TreeCheckListProps<Item>) {
  const { data, selectItem, enableMultiSelect, marksOwnChoice } = props;
  const { t } = useTranslation();
  // Depends on the identity of `data`: a caller that passes a new array on each render has the
  // tree and the rows rebuilt each time.
  const tree = useMemo(() => flatDataToTree(data ?? []), [data]);
  const [selection, setSelection] = useState<TreeEntry[]>([...(props.defaultSelectItems ?? [])]);
  // Fixed at the first render, so that checking or tapping items does not open branches under the
  // user's finger.
  const [initialCodes] = useState([...selection.map(codeOf), String(selectItem?.code)]);
  const [searchText, setSearchText] = useState('');
  // Holds only the branches whose arrow was pressed, by code: true is opened, false is closed. For
  // a code that is absent, `rows` falls back to the search path or `isExpand`.
  const [toggled, setToggled] = useState<Record<string, boolean>>({});
  const keyword = searchText.trim();

  const rows = useMemo(() => {
    // Branches open by themselves down to the search matches or, without a search, to the initial selection.
    const isTarget = (item: Item) =>
      keyword ? containsText(item.value, keyword) : initialCodes.includes(codeOf(item));
    // Contains the targets as well as their ancestors.
    const onPath = new Set(codesLeadingTo(tree, isTarget));
    // Asks about the children, not the item, so a target is not opened for its own sake. With 1 >
    // 11 > 111 and the target 11, `onPath` holds 1 and 11: 1 opens and 11 stays closed.
    const leadsOn = (item: Item) => item.items?.some((child) => onPath.has(codeOf(child))) ?? false;
    // Stops at the topmost match of a branch and takes everything under it, so a match can still
    // be opened to show children that do not match themselves.
    const belowMatch = (items: readonly Item[]): TreeEntry[] =>
      items.flatMap((item) => (isTarget(item) ? checkAll([item]) : belowMatch(item.items ?? [])));
    // While searching, only ancestors of matches, the matches and their descendants may appear.
    // Undefined without a search, which lets every item through.
    const shown = keyword ? new Set([...onPath, ...belowMatch(tree).map(codeOf)]) : undefined;
    return getListData(
      tree,
      (item) => toggled[codeOf(item)] ?? (leadsOn(item) || Boolean(item.isExpand)),
      (item) => shown?.has(codeOf(item)) ?? true,
    );
  }, [tree, keyword, toggled, initialCodes]);

  // Has no dependency list, so the handle is renewed on each render and `hasChanges` reflects the
  // current selection.
  useImperativeHandle(props.ref, () => ({
    // With `marksOwnChoice` the chosen entries come first and are kept, even if the tree lacks
    // them. Otherwise the entries of the tree replace the selection.
    checkAll: () => setSelection((chosen) => checkAll([...(marksOwnChoice ? chosen : []), ...tree])),
    hasChanges: !hasSameMembers(selection.map(codeOf), (props.defaultSelectItems ?? []).map(codeOf)),
  }));

  function search(text: string) {
    setSearchText(text);
    // Toggles made under the previous text are dropped, since a branch closed by hand would hide
    // the new matches in it.
    setToggled({});
  }

  const selectedCodes = new Set(selection.map(codeOf));
  const noMatch = (
    <EmptyView emptyViewType="SEARCH" actionTitle={t('clear')} onActionHandler={() => search('')} />
  );

  return (
    <View style={styles.fill}>
      {props.enableSearchBar && (
        <ListSearchBar
          filterHidden
          value={searchText}
          placeholder={t('searchName')}
          testID="tree-search"
          onChangeText={search}
        />
      )}
      {props.header}
      <View style={styles.fill}>
        <RefreshListView
          data={rows}
          keyExtractor={({ item }) => codeOf(item)}
          keyboardShouldPersistTaps="handled"
          ListEmptyComponent={tree.length ? noMatch : (props.placeholder ?? <EmptyView />)}
          renderItem={({ item: row }) => {
            const { item } = row;
            const isChosen = selectedCodes.has(codeOf(item));
            // With `marksOwnChoice` an item that is not chosen gets false even if descendants are
            // chosen, while a chosen one can still be "mixed". Undefined makes the row leave out
            // the box.
            const checked = enableMultiSelect
              ? (isChosen || !marksOwnChoice) && getItemChecked(item, selectedCodes)
              : undefined;
            // A "mixed" box without `marksOwnChoice` does not clear: the tap selects the rest of
            // the branch, and the next tap clears it.
            const clears = marksOwnChoice ? isChosen : checked === true;
            return (
              <TreeRowView
                row={row}
                keyword={keyword}
                checked={checked}
                isCurrent={!enableMultiSelect && codeOf(item) === String(selectItem?.code)}
                onToggle={() => setToggled({ ...toggled, [codeOf(item)]: !row.isExpanded })}
                onPress={() => {
                  if (enableMultiSelect) setSelection(setItemChecked(selection, item, !clears));
                  else props.tapItemHandler?.(item);
                }}
              />
            );
          }}
        />
      </View>
      {enableMultiSelect && (
        <FootBar>
          <ButtonRow
            buttons={[
              { text: t('cancel'), onPress: props.onCancel },
              {
                text: t('confirm'),
                kind: 'main',
                // Default entries that are not in `data` are handed back too, unless `checkAll`
                // has replaced the selection.
                onPress: () => props.onConfirm?.({ selectedItems: selection }),
              },
            ]}
          />
        </FootBar>
      )}
    </View>
  );
}

/** A searchable tree for a single choice by tap, or a multiple choice with check boxes, cancel and confirm. */
export const TreeCheckListView = memo(TreeCheckList) as typeof TreeCheckList;

const styles = StyleSheet.create({ fill: { flex: 1 } });
