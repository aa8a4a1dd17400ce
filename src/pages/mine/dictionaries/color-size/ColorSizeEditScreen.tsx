/*
 * Shows the colours or sizes in their groups, either to maintain them or to pick from them. The
 * route params set the mode, the store holds the groups, the search and the selection, and a press
 * on an item ends in `pressItem`, which picks, toggles or opens the dialog. On opening, the store
 * is set up first, then the given ids are preselected and the groups loaded; later searches and
 * refreshes go through `source`. Picked items reach the opener through `leave`.
 */
import { useModuleStore, withModuleStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { joinWords } from '@client/base/i18n/joinWords';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { ListSearchBar } from '@client/vek-component/list/ListSearchBar';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import { LoadingRows } from '@client/vek-component/refresh-list/LoadingRows';
import { RefreshListView } from '@client/vek-component/refresh-list/RefreshListView';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { splitIds } from '@/components/entity-picker/pickerRow';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { usePageLoading } from '@/components/page-tableview/usePageLoading';
import { showWithNewRecords } from '@/core/database/newRecords';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { useFirstSync } from '@/hooks/useFirstSync';
import { LabelledCheck, ShowDisabledRow } from '../ShowDisabledRow';
import { runSave } from '../saveAndRefresh';
import { ColorSizeEditStore } from './ColorSizeEditStore';
import { type DictGroup, type DictItem, EmptyDataType } from './colorSizeModel';
import { emptySearchTexts } from './emptySearchTexts';
import { GroupItem } from './GroupItem';
import { itemDialogTitle, showEditDialog } from './showEditDialog';

const ColorSizeEdit = observer(function ColorSizeEdit({ navigation, route }: ScreenProps<'ColorSizeEdit'>) {
  const { callback, isSingle, isSingleChoose, propNameHandler } = route.params;
  const { t } = useTranslation();
  const store = useModuleStore<ColorSizeEditStore>();
  // Taken from the first render only, so that later changes of the params do not open the store
  // again and disturb the selection.
  const [{ editType, ids }] = useState(route.params);
  // `??` lets an explicit false stand, which `||` would override.
  const isEdit = route.params.isEdit ?? !callback;
  const picksOne = Boolean(isSingle || isSingleChoose);
  const hasLeft = useRef(false);
  // Memoised so that `usePageLoading` gets the same object on each render.
  const source = useMemo(
    () => ({
      load: () => store.onShowDisableItem(),
      setSearchText(text: string) {
        // The empty status belongs to the previous search text, so it is reset before the new text
        // goes in.
        store.resetEmptyStatus();
        store.setSearchText(text);
      },
    }),
    [store],
  );
  const loading = usePageLoading(source);
  const isSyncing = useFirstSync(loading.refresh);

  // A layout effect runs before the screen is painted, so what the module store still holds from
  // an earlier page does not show first.
  useLayoutEffect(() => {
    store.open(editType, isEdit);
    let isOpen = true;
    // Kept outside `show`, so that a further call goes on with what `preselect` returned instead
    // of starting over with the full list.
    let missing = splitIds(String(ids ?? ''));
    async function show() {
      // The next page may share the store.
      if (!isOpen) return;
      // The preselection comes first, so that it is in place when the groups load.
      missing = await store.preselect(missing);
      await store.getBaseData();
    }
    showWithNewRecords([store.kind.records], show).catch(alertHelper.alert);
    return () => {
      // Stops a `show` that starts after the page has closed; one already past its check runs on.
      isOpen = false;
    };
  }, [store, editType, isEdit, ids]);

  function leave(chosen: DictItem[]) {
    // A second tap while the page is closing would deliver a choice again and go back one page too
    // far.
    if (hasLeft.current) return;
    // Set before the callback runs, so that a repeated call during it is caught. With no page to
    // go back to it stays false, and later picks are still delivered.
    hasLeft.current = navigation.canGoBack();
    if (chosen.length) callback?.(chosen);
    if (hasLeft.current) navigation.goBack();
  }

  function rename() {
    alertHelper.alertInput({
      title: t('changeName'),
      defaultValue: store.title,
      async confirmHandler(text) {
        const name = text.trim();
        // A blank name ends here without a request, and the opener hears of the new name only
        // after a successful save.
        if (name && (await runSave(() => store.savePropName(store.kind.nameParam, name))))
          propNameHandler?.(name);
      },
    });
  }

  function addGroup() {
    // The dialog takes its inputs from the store, so they are cleared first; otherwise a new group
    // would start with the values entered last.
    store.setInputValue('', '', undefined, '', '', true);
    showEditDialog(store, {
      title: joinWords(t('addPrefix'), store.title.toLowerCase(), t('groupSuffix')),
      save: () => store.onEditGroup(false),
    });
  }

  function showItemDialog(group?: DictGroup, item?: DictItem) {
    // Starts as the group the dialog was opened from and follows the user's choice in it. `save`
    // reads the variable when it runs, so the last choice counts; with neither, it stays
    // undefined.
    let parentid = group?.sid;
    store.setDropName(group?.name ?? '');
    showEditDialog(store, {
      title: itemDialogTitle(store, !item),
      onChooseGroup({ sid }) {
        parentid = sid;
      },
      save: () => store.onEditItem({ id: item?.id, parentid }, !item, false, true),
    });
  }

  // The empty view passes the searched text as `name`, which saves typing it again; otherwise the
  // name starts blank.
  function addItem(group?: DictGroup, name = '') {
    store.setInputValue(name);
    showItemDialog(group);
  }

  // The order matters: picking one item wins even when `isEdit` is true, then picking several
  // toggles the item, and only then does maintenance open the dialog. Without the right to edit, a
  // press in maintenance does nothing.
  function pressItem(group: DictGroup, item: DictItem) {
    if (picksOne) leave([item]);
    else if (!isEdit) store.saveSelected({ ...item, isSelected: !item.isSelected });
    else if (store.may('edit')) {
      store.fillFrom(item);
      showItemDialog(group, item);
    }
  }

  function openGroup(group: DictGroup) {
    // The group goes to the next page through the store, so it is set before navigating.
    store.openGroup(group);
    navigation.navigate('ColorSizeGroupEdit');
  }

  function renderEmpty() {
    const { emptyDataType, emptyDisableItem, searchText } = store;
    if (isSyncing) return <LoadingRows />;
    // No status means that there is no result to report yet, so nothing is drawn rather than a
    // notice that nothing was found.
    if (emptyDataType === undefined) return null;
    const texts = emptySearchTexts(store, emptyDataType);
    const act = () => {
      // Without a disabled match the action adds an item; with one it asks first and then enables
      // that entry.
      if (!emptyDisableItem) return addItem(undefined, searchText);
      // The action title may end in a question mark of either width. That mark is cut off before
      // the new one is added, so "Enable it?" does not end in two.
      const question = punctuate`${joinWords(t('confirm'), texts.actionTitle).replace(/[?？]$/, '')}？`;
      alertHelper.alertConfirm(question, () =>
        runSave(() => store.enableOneItem(emptyDisableItem, emptyDataType)),
      );
    };
    // Adding and enabling need different rights. Without the right one the view gets no handler
    // for its action.
    const mayAct = store.may(emptyDataType === EmptyDataType.Default ? 'add' : 'disable');
    return <EmptyView emptyViewType="SEARCH" {...texts} onActionHandler={mayAct ? act : undefined} />;
  }

  // Shown behind the confirm label: "(3)" for three items, and nothing for none.
  const count = store.selectedItems.length;
  const picksMany = !isEdit && !picksOne;
  return (
    <HeaderPage
      titleItem={store.title}
      onGoBack={askBeforeLeaving({ hasChanges: store.hasNewSelection })}
      rightItem={
        <View style={styles.actions}>
          {isEdit && store.may('edit') && <HeaderIcon name="edit" label={t('changeName')} onPress={rename} />}
          {isEdit && store.may('add') && <HeaderWord text={t('_dictionary.addGroup')} onPress={addGroup} />}
          {picksMany && (
            <HeaderWord
              text={`${t('confirm').trim()}${count ? ` (${count})` : ''}`}
              onPress={() => leave(store.selectedItems)}
            />
          )}
        </View>
      }
    >
      <ListSearchBar
        filterHidden
        value={store.searchText}
        placeholder={joinWords(t('enterNamePrefix'), store.title.toLowerCase(), t('nameSuffix'))}
        testID="color-size-search"
        onChangeText={loading.search}
      />
      <ShowDisabledRow
        checked={store.isShowDisableItem}
        onChange={(isShown) => {
          // The setting changes before the refresh, so that the new load goes by it.
          store.setShowDisableItem(isShown);
          loading.refresh();
        }}
      >
        {picksMany && (
          <LabelledCheck
            label={t('selectAll')}
            checked={store.isAllChecked}
            onChange={(all) => store.checkedAll(all)}
          />
        )}
      </ShowDisabledRow>
      <View style={styles.list}>
        <RefreshListView
          data={store.groupDatas}
          keyExtractor={({ id }) => id}
          keyboardShouldPersistTaps="handled"
          ListEmptyComponent={renderEmpty()}
          renderItem={({ item: group }) => (
            <GroupItem
              data={group}
              isEdit={isEdit}
              needEdit={!isSingleChoose && store.may('edit')}
              hideSelectAll={picksOne}
              onPressEditItem={(item) => pressItem(group, item)}
              onPressAddNewItem={() => addItem(group)}
              onPressEditGroupItem={openGroup}
              onJudgeGroupSeleVal={(shown) => store.judgeGroupSeleVal(shown)}
              onSelectOneGroup={(selected) => store.handleSelectOneGroup(selected, group)}
            />
          )}
        />
      </View>
    </HeaderPage>
  );
});

export const ColorSizeEditScreen = withModuleStore(ColorSizeEdit, ColorSizeEditStore);

const styles = StyleSheet.create({
  actions: { flexDirection: 'row', alignItems: 'center' },
  list: { flex: 1 },
});
