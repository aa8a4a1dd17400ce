/*
 * Draws the category pages: the tree, the form, the choice of a parent, the import, and two
 * pickers that hand their result to a callback from the route. The first four share one module
 * store, so a category is put into `currentItem` before navigation and the form and parent pages
 * work on it there, without route params. The multi-check picker has a store of its own, and the
 * area picker uses a different one. Trees reload on the change event rather than through callbacks
 * between these pages.
 */
import {
  useLocalStore,
  useModuleStore,
  withLocalStore,
  withModuleStore,
} from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useTranslation } from '@client/base/i18n/localization';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { LoadingRows } from '@client/vek-component/refresh-list/LoadingRows';
import { observer } from 'mobx-react-lite';
import { type RefObject, useCallback, useEffect, useRef } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { Button } from '@/components/button/Button';
import { ButtonRow } from '@/components/button/ButtonRow';
import { FootBar } from '@/components/foot-bar/FootBar';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { AskToLeave } from '@/components/navigation-header/useBackRequest';
import { type TreeCheckListHandle, TreeCheckListView } from '@/components/tree-check-list/TreeCheckListView';
import type { TreeEntry } from '@/components/tree-check-list/treeItems';
import { WhenLoaded } from '@/components/when-loaded/WhenLoaded';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { useFirstSync } from '@/hooks/useFirstSync';
import { EnabledCell, SortOrderCell } from '../entryCells';
import { ShowDisabledRow } from '../ShowDisabledRow';
import { runSave } from '../saveAndRefresh';
import { CategoryAreaStore } from './CategoryAreaStore';
import { CategoryStore } from './CategoryStore';
import type { CategoryNode } from './categoryTreeOf';

/** Loads a tree on mount, after the first sync and after every change of categories. Returns a skeleton while it loads. */
function useTree(store: CategoryStore | CategoryAreaStore) {
  // The promise needs no handler, as both stores catch a failed read themselves.
  useEffect(() => {
    store.getCategoryTree();
  }, [store]);
  useEvent(EventBus, EventTypes.CartoryDidChangedEvent, () => store.getCategoryTree());
  const isSyncing = useFirstSync(() => store.getCategoryTree());
  // An empty array is truthy, so an empty tree counts as loaded. The callers are observers, and
  // reading `list` during their render is what draws the page again when the tree arrives.
  return store.list && !isSyncing ? undefined : <LoadingRows />;
}

const Category = observer(function Category({ navigation }: ScreenProps<'Category'>) {
  const { t } = useTranslation();
  const store = useModuleStore<CategoryStore>();
  const placeholder = useTree(store);

  // The store must hold the item before the page opens, since `CategoryEdit` reads it on its first
  // render. Without a node, a new category starts.
  function edit(node?: CategoryNode) {
    store.edit(node);
    navigation.navigate('CategoryEdit');
  }

  // The add button wraps `edit` in a function of its own, so that nothing the button passes can be
  // taken for a node.
  return (
    <HeaderPage titleItem={t('_dictionary.categories')} hasFoot>
      <TreeCheckListView<CategoryNode>
        data={store.categoryList}
        enableSearchBar
        header={
          <ShowDisabledRow
            checked={store.isShowDisableItem}
            onChange={(isShown) => store.setShowDisableItem(isShown)}
          />
        }
        placeholder={placeholder}
        tapItemHandler={edit}
      />
      <FootBar>
        <ButtonRow
          buttons={[
            { text: t('_dictionary.importStandard'), onPress: () => navigation.navigate('CategoryImport') },
            { text: t('add').trim(), kind: 'main', onPress: () => edit() },
          ]}
        />
      </FootBar>
    </HeaderPage>
  );
});

const CategoryEdit = observer(function CategoryEdit({ navigation }: ScreenProps<'CategoryEdit'>) {
  const { t } = useTranslation();
  const store = useModuleStore<CategoryStore>();
  const { code, value, parentName, showorder, isEnabled } = store.currentItem;

  async function save() {
    // Without success the form stays open and keeps its input.
    if (await runSave(() => store.saveCategory())) navigation.goBack();
  }

  // The switch for enabling appears only for a category that has a `code`; a new one starts
  // enabled. A category without a parent has an empty `parentName`, which is shown as the top
  // level.
  return (
    <HeaderPage titleItem={t('class')} hasFoot onGoBack={askBeforeLeaving(store)}>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.column}>
        <FormEditCell
          type="input"
          isRequired
          title={t('name')}
          placeholder={t('inputOne', { name: t('name') })}
          value={value}
          onInput={(text) => store.change({ value: text })}
        />
        <DividerLineH />
        <FormEditCell
          title={t('parentCategory')}
          value={parentName || t('_dictionary.topLevel')}
          onItemClick={() => navigation.navigate('CategoryParent')}
        />
        <DividerLineH />
        <SortOrderCell
          placeholder={t('_dictionary.largerFirst')}
          value={showorder}
          onChange={(digits) => store.change({ showorder: digits })}
        />
        {code && (
          <>
            <DividerLineH />
            <EnabledCell value={isEnabled} onChange={(isOn) => store.change({ isEnabled: isOn })} />
          </>
        )}
      </ScrollView>
      <FootBar underForm>
        <Button kind="main" text={t('save')} onPress={save} />
      </FootBar>
    </HeaderPage>
  );
});

const CategoryParent = observer(function CategoryParent({ navigation }: ScreenProps<'CategoryParent'>) {
  const { t } = useTranslation();
  const store = useModuleStore<CategoryStore>();

  function choose(parent?: TreeEntry) {
    try {
      // `chooseParent` checks before it changes anything, so a refused parent leaves the item as
      // it was. The page then stays open and the message appears as a toast.
      store.chooseParent(parent);
      if (navigation.canGoBack()) navigation.goBack();
    } catch (error) {
      toast.show((error as Error).message);
    }
  }

  // `selectItem` passes the present parent to the tree. The header item calls `choose` with no
  // argument, which moves the category to the top level.
  return (
    <HeaderPage
      titleItem={t('parentCategory')}
      rightItem={t('_dictionary.topLevel')}
      onRightItemClick={() => choose()}
    >
      <TreeCheckListView
        data={store.categoryList}
        selectItem={{ code: store.currentItem.parentCode }}
        tapItemHandler={choose}
      />
    </HeaderPage>
  );
});

/** Asks before the ticks of a tree are dropped. */
const askAboutTicks =
  (tree: RefObject<TreeCheckListHandle | null>): AskToLeave =>
  (done, quietly) =>
    askBeforeLeaving({ hasChanges: tree.current?.hasChanges ?? false })(done, quietly);

const CategoryImport = observer(function CategoryImport({ navigation }: ScreenProps<'CategoryImport'>) {
  const { t } = useTranslation();
  const store = useModuleStore<CategoryStore>();
  // Kept the same between renders, so that `WhenLoaded` is not handed a new `load` each time.
  const load = useCallback(() => store.loadStandardCategoryTree(), [store]);
  // The ticks live in the tree and not in the store, so a back request asks this handle about them
  // at the moment it is made.
  const tree = useRef<TreeCheckListHandle>(null);

  async function confirm({ selectedItems }: { selectedItems: TreeEntry[] }) {
    // `importCategories` throws when nothing is ticked, so the page goes back only after a copy
    // that went through.
    if (await runSave(() => store.importCategories(selectedItems))) navigation.goBack();
  }

  return (
    <HeaderPage titleItem={t('_dictionary.importStandard')} hasFoot onGoBack={askAboutTicks(tree)}>
      <WhenLoaded load={load}>
        <TreeCheckListView
          ref={tree}
          data={store.importList}
          enableSearchBar
          enableMultiSelect
          onConfirm={confirm}
          onCancel={() => navigation.goBack()}
        />
      </WhenLoaded>
    </HeaderPage>
  );
});

const CategoryMultiCheck = observer(function CategoryMultiCheck({
  navigation,
  route,
}: ScreenProps<'CategoryMultiCheck'>) {
  const { t } = useTranslation();
  // A separate instance: the switch for disabled categories on the category page has no effect
  // here, and this picker leaves the item being edited there alone.
  const store = useLocalStore<CategoryStore>();
  const placeholder = useTree(store);
  const tree = useRef<TreeCheckListHandle>(null);

  // The header item ticks everything through the tree's handle; `?.` covers a press while no tree
  // is mounted.
  return (
    <HeaderPage
      titleItem={t('selectTitle', { name: t('class') })}
      onGoBack={askAboutTicks(tree)}
      rightItem={t('selectAll')}
      onRightItemClick={() => tree.current?.checkAll()}
      hasFoot
    >
      <TreeCheckListView
        ref={tree}
        data={store.categoryList}
        defaultSelectItems={route.params.selectedItems}
        enableSearchBar
        enableMultiSelect
        marksOwnChoice
        placeholder={placeholder}
        onCancel={() => navigation.goBack()}
        onConfirm={(result) => {
          // Going back comes first, so that a callback which navigates starts from the page below
          // and its new page is not the one removed.
          navigation.goBack();
          route.params.callback(result);
        }}
      />
    </HeaderPage>
  );
});

const CategoryArea = observer(function CategoryArea({ navigation, route }: ScreenProps<'CategoryArea'>) {
  const { t } = useTranslation();
  const store = useModuleStore<CategoryAreaStore>();
  const placeholder = useTree(store);

  return (
    <HeaderPage titleItem={t('region')}>
      <TreeCheckListView
        data={store.list}
        placeholder={placeholder}
        tapItemHandler={(node) => {
          // The receiver gets a shallow copy: it can change the node's own fields without touching
          // the store, but `items` is still shared. The callback runs before the page goes back
          // and may be absent.
          route.params?.callback?.({ ...node });
          navigation.goBack();
        }}
      />
    </HeaderPage>
  );
});

export const CategoryScreen = withModuleStore(Category, CategoryStore);
export const CategoryEditScreen = withModuleStore(CategoryEdit, CategoryStore);
export const CategoryParentScreen = withModuleStore(CategoryParent, CategoryStore);
export const CategoryImportScreen = withModuleStore(CategoryImport, CategoryStore);
export const CategoryMultiCheckScreen = withLocalStore(CategoryMultiCheck, CategoryStore);
export const CategoryAreaScreen = withModuleStore(CategoryArea, CategoryAreaStore);

const styles = StyleSheet.create({
  column: { ...pageColumn, paddingVertical: 8 },
});
