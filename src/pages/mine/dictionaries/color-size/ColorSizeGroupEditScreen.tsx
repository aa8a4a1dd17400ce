/*
 * Edits one colour or size group together with the items in it. The fields write straight into the
 * store's `currentGroup`, which must be set for anything but the header to appear, and the save
 * button sends the group's own values. Items go another way: each is saved by its dialog at once,
 * after which the store reloads and both lists, enabled and disabled, are drawn anew.
 */
import { useModuleStore, withModuleStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { joinWords } from '@client/base/i18n/joinWords';
import { useTranslation } from '@client/base/i18n/localization';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { EnabledCell, SortOrderCell } from '../entryCells';
import { runSave } from '../saveAndRefresh';
import { ColorSizeEditStore } from './ColorSizeEditStore';
import type { DictItem } from './colorSizeModel';
import { GroupItem } from './GroupItem';
import { itemDialogTitle, showEditDialog } from './showEditDialog';

const ColorSizeGroupEdit = observer(function ColorSizeGroupEdit({
  navigation,
}: ScreenProps<'ColorSizeGroupEdit'>) {
  const { t } = useTranslation();
  const store = useModuleStore<ColorSizeEditStore>();
  const { currentGroupData: group, currentGroupDisableData: disabled } = store;

  // The group may come from a list that was searched or that hides disabled items, so its full
  // contents are read on entry.
  useEffect(() => {
    store.updateCurrentGroup().catch((error) => alertHelper.alert(error));
  }, [store]);

  // Fills the dialog before showing it. Without an item it starts blank, and `setInputValue` also
  // drops the values left from an earlier edit.
  function editItem(item?: DictItem) {
    if (item) store.fillFrom(item);
    else store.setInputValue();
    // International size is left out because `onGroupEditItem` saves through the general
    // interface, which is not sent that field.
    showEditDialog(store, {
      title: itemDialogTitle(store),
      omit: 'internationalSize',
      // The group's `sid` is passed only for a new item, since the store takes any parent given
      // here as a request to add.
      save: () => store.onGroupEditItem(item ?? {}, item ? undefined : group?.sid),
    });
  }

  // Leaves only when `runSave` reports success. Otherwise the page stays open with the input
  // intact.
  async function save() {
    if (await runSave(() => store.onEditGroup(true))) navigation.goBack();
  }

  // Clearing the sort order stores 0, because `Number('')` is 0, and 0 is shown as an empty field
  // again. Both item lists are given a `delflag` of 0, so switching the group off does not change
  // what they receive.
  return (
    <HeaderPage
      titleItem={joinWords(itemDialogTitle(store), t('groupSuffix'))}
      hasFoot
      onGoBack={askBeforeLeaving(store)}
    >
      {group && (
        <>
          <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.column}>
            <FormEditCell
              type="input"
              title={t('name')}
              value={group.name}
              onInput={(name) => store.setCurrentGroup({ name })}
            />
            <DividerLineH />
            <SortOrderCell
              placeholder={t('enterSortNumber')}
              value={String(group.parenttypeid || '')}
              onChange={(digits) => store.setCurrentGroup({ parenttypeid: Number(digits) })}
            />
            <DividerLineH />
            <EnabledCell
              value={!group.delflag}
              disabled={!store.may('disable')}
              onChange={(isOn) => store.setCurrentGroup({ delflag: isOn ? 0 : 1 })}
            />
            <GroupItem
              isEdit
              data={{ ...group, name: store.title, delflag: 0 }}
              onPressEditItem={editItem}
              onPressAddNewItem={() => editItem()}
            />
            {disabled && disabled.datas.length > 0 && (
              <GroupItem
                isEdit
                data={{ ...disabled, name: t('disabledStop'), delflag: 0 }}
                onPressEditItem={editItem}
              />
            )}
          </ScrollView>
          <FootBar underForm>
            <Button kind="main" text={t('save')} onPress={save} />
          </FootBar>
        </>
      )}
    </HeaderPage>
  );
});

/**
 * The component reads its store with `useModuleStore`, so it is exported wrapped together with the
 * store class.
 */
export const ColorSizeGroupEditScreen = withModuleStore(ColorSizeGroupEdit, ColorSizeEditStore);

const styles = StyleSheet.create({
  column: { ...pageColumn, paddingVertical: 8 },
});
