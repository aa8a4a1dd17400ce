/*
 * Shows the separate stores of the shop given in the route, with an edit icon and a switch for
 * each and a button to add one. Each change goes through the same `save`, which shows a loading
 * state and hands the fields to `SeparateStore`. The store then replaces its list, and the
 * observing component draws it again. Changes are possible only with the right to edit shops,
 * which is checked at the moment of the press.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useUnclearChanges } from '@client/base/events/useUnclearChanges';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { permissionMap } from '@client/contract/permissions';
import type { SubStore } from '@client/contract/shops';
import { Switch } from '@client/ui/switch/Switch';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { observer } from 'mobx-react-lite';
import { useCallback } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { WhenLoaded } from '@/components/when-loaded/WhenLoaded';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { checkRight } from '../organization/checkRight';
import { isDisabled } from '../organization/enabling';
import { SeparateStore } from './SeparateStore';

/**
 * Adding also asks for the edit right, as a separate store counts as part of its shop.
 */
const mayEdit = () => checkRight(permissionMap.basicMessage.shop.edit);

const SeparateStores = observer(function SeparateStores({ route: { params } }: ScreenProps<'SeparateStore'>) {
  const { t } = useTranslation();
  const store = useLocalStore<SeparateStore>();
  // Keeps the same function between renders, since it is handed to both `useUnclearChanges` and
  // `WhenLoaded`. It changes only with the store or the shop.
  const load = useCallback(() => store.load(params.shopId), [store, params.shopId]);
  useUnclearChanges(load);

  // Takes its type from the method of the store, so both accept the same fields.
  const save: SeparateStore['save'] = async (separate) => {
    await runWithLoading(() => store.save(separate), { success: t('recordSaved') });
  };

  // Serves both adding and renaming. Without a separate store the title is that for adding, the
  // field starts empty, and the missing `id` makes the store add a record.
  function askForName(separate?: SubStore) {
    if (!mayEdit()) return;
    alertHelper.alertInput({
      title: t(separate ? 'edit' : '_org.addSeparateStore'),
      placeholder: t('inputOne', { name: t('name') }),
      defaultValue: separate?.name,
      confirmHandler(text) {
        // Spaces at the ends are cut off first, so a name of spaces alone counts as empty: nothing
        // is sent and a toast says why.
        const name = text.trim();
        if (name) save({ id: separate?.id, name });
        else toast.show(`${t('name')}${t('cannotBeEmptySuffix')}`);
      },
    });
  }

  // The switch shows the state from the store and not one of its own. Without the right,
  // `mayEdit()` is false and no save follows, so the stored value stays. Switching on sends
  // `delflag` '0' and switching off '1', without a name, which the store fills in.
  return (
    <HeaderPage
      titleItem={t('separateStores')}
      footer={
        <FootBar underForm>
          <Button kind="main" text={t('_org.addSeparateStore')} onPress={() => askForName()} />
        </FootBar>
      }
    >
      <ScrollView contentContainerStyle={styles.column}>
        <WhenLoaded load={load}>
          {store.stores.length === 0 && <EmptyView />}
          {store.stores.map((separate, index) => (
            <View key={separate.id}>
              {index > 0 && <DividerLineH />}
              <FormEditCell
                arrowHidden
                title={separate.name}
                titleBoxStyle={styles.name}
                value={
                  <View style={styles.controls}>
                    <HeaderIcon
                      name="edit"
                      label={punctuate`${t('edit')}：${separate.name}`}
                      onPress={() => askForName(separate)}
                    />
                    <Switch
                      aria-label={punctuate`${t('enable')}：${separate.name}`}
                      value={!isDisabled(separate)}
                      onChange={(isOn) => mayEdit() && save({ id: separate.id, delflag: isOn ? '0' : '1' })}
                    />
                  </View>
                }
              />
            </View>
          ))}
        </WhenLoaded>
      </ScrollView>
    </HeaderPage>
  );
});

/**
 * Provides the `SeparateStore` that `useLocalStore` picks up inside the component.
 */
export const SeparateStoreScreen = withLocalStore(SeparateStores, SeparateStore);

/**
 * The name takes 60% of the row, which leaves room for the icon and the switch at its right end.
 */
const styles = StyleSheet.create({
  column: { ...pageColumn, paddingVertical: 8 },
  name: { width: '60%' },
  controls: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', gap: 8 },
});
