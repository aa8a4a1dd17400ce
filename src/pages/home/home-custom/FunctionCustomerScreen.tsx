/*
 * Lets the user pick the functions of the two classic menu lists and switch the search button. The
 * component keeps no state of its own: it draws from a `FunctionCustomerStore`, and taps go back
 * to that store, whose replaced menu makes the observer draw again. Edits stay in the store until
 * the save button sends them. A tab decides which list the cards show and which one a tap changes.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { SwitchRow } from '@/components/setting-rows/SettingRow';
import { settingScreenStyles } from '@/components/setting-rows/settingScreenStyles';
import type { ScreenProps } from '@/core/navigation/Navigation';
import type { HomeFunction } from '@/core/params/catalogues';
import { useStyles } from '@/theme/withPropsStyles';
import { FunctionCard, FunctionSectionCard } from '../functions/FunctionCard';
import { getFunctionSections } from '../functions/functionTable';
import { FunctionCustomerStore, MENU_LISTS } from './FunctionCustomerStore';

/** The editor of the classic home menu. */
const FunctionCustomer = observer(function FunctionCustomer({ navigation }: ScreenProps<'FunctionCustomer'>) {
  const store = useLocalStore<FunctionCustomerStore>();
  const { t } = useTranslation();
  const pageStyles = useStyles(settingScreenStyles);
  const { list, chosenItems } = store;
  // `void` makes the effect return undefined, because React would take a returned promise for a
  // cleanup function. A failed load is shown in an alert, and the store keeps the menu it had.
  useEffect(() => void store.load().catch(alertHelper.alert), [store]);

  const remove = ({ key }: HomeFunction) => store.remove(key);
  function add({ key }: HomeFunction) {
    // The store refuses an item when the edited list is full, for example a sixth one in the top
    // row, which holds 5.
    if (!store.add(key)) toast.show(t('_home.listFull', { count: list.capacity }));
  }
  // Puts the defaults into both lists, not just the one on the open tab. Nothing is sent until the
  // user saves.
  function reset() {
    store.reset();
    toast.show(t('standardLayoutRestored'));
  }
  async function save() {
    // A failed save, such as one with an empty list, keeps the editor open with its edits. On
    // success the store has already renewed its stored text, so `hasChanges` is false before the
    // screen goes back.
    const { ok } = await runWithLoading(() => store.save(), { success: t('saveSuccess') });
    if (ok) navigation.goBack();
  }

  // While the list has room, an undefined entry is added after the chosen items: 4 of 5 gives five
  // entries, and 5 of 5 gives no extra one. The tabs are made from `MENU_LISTS`, so a tab's index
  // is also the index that `chooseList` expects.
  return (
    <View style={pageStyles.page}>
      <NavigationHeader
        titleItem={t('customizeHome')}
        onGoBack={askBeforeLeaving(store)}
        rightItem={t('reset')}
        onRightItemClick={reset}
      />
      <TabsView
        items={MENU_LISTS.map(({ field, text }) => ({ key: field, item: { title: t(text) } }))}
        onTabItemClick={(index) => store.chooseList(index)}
      />
      <ScrollView contentContainerStyle={styles.content}>
        <SettingCard>
          <SwitchRow
            label={t('_home.searchButton')}
            isOn={store.menu.showsMore}
            onChange={(showsMore) => store.change({ showsMore })}
          />
        </SettingCard>
        <EText style={[pageStyles.note, pageStyles.caption]}>{t('_home.chooseFunctions')}</EText>
        <FunctionCard
          title={t(list.text)}
          desc={`${chosenItems.length}/${list.capacity}`}
          items={chosenItems.length < list.capacity ? [...chosenItems, undefined] : chosenItems}
          contanierStyle={styles.upper}
          onItemClick={remove}
          onCancelClick={remove}
        />
        <FunctionSectionCard
          title={t('addFunction')}
          sections={getFunctionSections(store.otherItems)}
          contanierStyles={styles.lower}
          onItemClick={add}
          onAddClick={add}
        />
      </ScrollView>
      <FootBar>
        <Button kind="main" text={t('save')} onPress={save} />
      </FootBar>
    </View>
  );
});

export const FunctionCustomerScreen = withLocalStore(FunctionCustomer, FunctionCustomerStore);

const styles = StyleSheet.create({
  content: { paddingBottom: 8 },
  upper: { borderBottomLeftRadius: 0, borderBottomRightRadius: 0 },
  lower: { marginTop: StyleSheet.hairlineWidth, borderTopLeftRadius: 0, borderTopRightRadius: 0 },
});
