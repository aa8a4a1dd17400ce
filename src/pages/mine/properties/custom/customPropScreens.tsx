/*
 * Provides the list of custom properties and the form that adds or edits one. The list takes the
 * owner from the route, checks the permission and opens the form with the owner, an optional id
 * and a reload callback. The form keeps its input in CustomPropEditStore, and the inputs write
 * each change straight back to it. After a successful save the callback refreshes the list, and
 * only the edit of a stored property closes the page.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import { DropDownBase } from '@client/ui/drop-down/dropDownBase';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import { observer } from 'mobx-react-lite';
import { useCallback, useLayoutEffect } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { InputRow } from '@/components/setting-rows/InputRow';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { SettingRow, SwitchRow } from '@/components/setting-rows/SettingRow';
import { SettingsPage } from '@/components/setting-rows/SettingsPage';
import { settingScreenStyles } from '@/components/setting-rows/settingScreenStyles';
import { WhenLoaded } from '@/components/when-loaded/WhenLoaded';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { DictionaryList } from '../../dictionaries/entries/DictionaryList';
import { PropOwner } from '../propOwner';
import { CustomPropEditStore } from './CustomPropEditStore';
import { CustomPropListStore } from './CustomPropListStore';

function CustomPropList({ navigation, route }: ScreenProps<'CustomPropList'>) {
  const { t } = useTranslation();
  const store = useLocalStore<CustomPropListStore>();
  const { parentid } = route.params;
  // Layout effects run before the passive effects of the same commit, those of child components
  // included. A fetch that the list starts in such an effect therefore finds the owner already
  // set.
  useLayoutEffect(() => store.setOwner(parentid), [store, parentid]);

  return (
    <DictionaryList
      store={store}
      onEdit={({ entry, completeHanlder: onReload }) => {
        // No entry means that a new property is wanted, which has a permission of its own. The
        // form then gets an undefined id and opens blank.
        if (!(entry ? store.canEdit : store.canAdd)) toast.show(t('noOperationPermission'));
        else navigation.navigate('CustomPropEdit', { parentid, id: entry && String(entry.id), onReload });
      }}
    />
  );
}

/**
 * Edits the options of a choice type. The rows are addressed by their position, and the text lives
 * in the store, so after a removal the following rows simply show the values that have moved up.
 */
const Options = observer(function Options({ store }: { store: CustomPropEditStore }) {
  const { t } = useTranslation();
  const styles = useStyles(settingScreenStyles);
  const { colors } = useTheme();
  return (
    <SettingCard caption={t('_properties.options')}>
      {store.children.map(({ name }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: new options have no id, and the inputs hold no state
        <View key={index} style={styles.row}>
          <ETextInput
            aria-label={`${t('_properties.options')} ${index + 1}`}
            value={name}
            maxLength={30}
            placeholder={t('inputOne', { name: t('name') })}
            placeholderTextColor={colors.placeholderColor}
            style={[styles.input, own.option]}
            onChangeText={(text) => store.updateChild(index, text)}
          />
          <Pressable
            role="button"
            aria-label={joinTexts([t('delete'), name])}
            hitSlop={12}
            onPress={() => store.removeChild(index)}
          >
            <IconFont name="delete" size={20} color={colors.dangerColor} />
          </Pressable>
        </View>
      ))}
      <SettingRow label={t('_properties.addOption')} onPress={() => store.addChild()}>
        <IconFont name="add" size={20} color={colors.navKeyInfoColor} />
      </SettingRow>
    </SettingCard>
  );
});

/**
 * The id decides between two forms. Without one, the type can be chosen from a drop-down and a
 * hint is shown below. With one, the type is plain text and a switch sets `delflag`, where on
 * means '0' and off means '1'.
 */
const CustomPropEdit = observer(function CustomPropEdit({
  navigation,
  route,
}: ScreenProps<'CustomPropEdit'>) {
  const { t } = useTranslation();
  const styles = useStyles(settingScreenStyles);
  const { colors } = useTheme();
  const store = useLocalStore<CustomPropEditStore>();
  const { parentid, id, onReload } = route.params;
  // Memoised so that WhenLoaded gets the same function on each render, until the owner or the id
  // changes.
  const load = useCallback(() => store.open(parentid, id), [store, parentid, id]);
  // Read during render, so that the observer redraws the form when the store replaces `item`.
  const { item, dataTypeOptions } = store;
  // The title of the field layout page for this owner, which the hint for new properties mentions.
  const layoutPage =
    parentid === PropOwner.goods ? '_goods.goodsPropPersonal' : '_customer.customerPropPersonal';

  function chooseType(index: number) {
    // The drop-down gets only the names, in the order of `dataTypeOptions`, so its index leads
    // back to the code. An index without an option clears the type.
    store.updateItemValueForKey('parenttypeid', String(dataTypeOptions[index]?.value ?? ''));
    // Has to come after the update, since `needsChildren` reads the new type. A choice type starts
    // with one empty option row, while rows entered before are kept.
    if (store.needsChildren && !store.children.length) store.addChild();
  }

  async function save() {
    // Stops before any request and shows the first fault that the store finds.
    if (store.fault) return toast.show(store.fault);
    const { ok } = await runWithLoading(() => store.save(), { success: t('recordSaved'), failure: 'toast' });
    // A failure has already been reported in a toast. The page stays open with the input, and the
    // list is not reloaded.
    if (!ok) return;
    onReload?.();
    // After a new property the page stays open for the next one.
    if (id) navigation.goBack();
  }

  // `askBeforeLeaving` gets the store itself, whose `hasChanges` tells whether input would be
  // lost.
  return (
    <SettingsPage
      title={store.title}
      footer={<Button kind="main" text={t('save')} onPress={save} />}
      onGoBack={askBeforeLeaving(store)}
    >
      <WhenLoaded load={load}>
        <SettingCard>
          <InputRow
            label={t('name')}
            value={item.name}
            maxLength={20}
            onChangeText={(name) => store.updateItemValueForKey('name', name)}
          />
          {/* Records hold values of the stored type, so it cannot change. */}
          {id ? (
            <SettingRow label={t('type')} value={store.parentTypeName} />
          ) : (
            <DropDownBase
              options={dataTypeOptions.map(({ name }) => name)}
              dropdownStyle={own.types}
              onSelect={chooseType}
            >
              <SettingRow label={t('type')} value={store.parentTypeName || t('selectPrefix').trim()}>
                <IconFont name="unfold" size={16} color={colors.secondaryInfoColor} />
              </SettingRow>
            </DropDownBase>
          )}
          <SettingRow label={t('_properties.owner')} value={store.parentidName} />
          {id ? (
            <SwitchRow
              label={t('stateEnabled')}
              isOn={item.delflag === '0'}
              onChange={(isOn) => store.updateItemValueForKey('delflag', isOn ? '0' : '1')}
            />
          ) : null}
        </SettingCard>
        {store.needsChildren && <Options store={store} />}
        {!id && (
          <EText style={[styles.note, styles.caption]}>
            {t('_properties.tickHint', { name: t(layoutPage) })}
          </EText>
        )}
      </WhenLoaded>
    </SettingsPage>
  );
});

/**
 * Each screen is paired with the store class that its component names in `useLocalStore`.
 */
export const CustomPropListScreen = withLocalStore(CustomPropList, CustomPropListStore);
export const CustomPropEditScreen = withLocalStore(CustomPropEdit, CustomPropEditStore);

/**
 * A minimum width of 0 lets the input shrink below the width of its content where layout follows
 * CSS, so that the delete button keeps its place in the row.
 */
const own = StyleSheet.create({ option: { flex: 1, minWidth: 0 }, types: { width: 200 } });
