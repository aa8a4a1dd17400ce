/*
 * Wraps the form for one kind of charge. The kind from the route goes into the store,
 * `FormEditView` shows the store's items, and saving tells the opener before the page goes back.
 * The same store is given to `askBeforeLeaving` for the header's back button.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { FormEditView } from '@/components/form-edit/FormEditView';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { SpecialGoodsDetailEditStore } from './SpecialGoodsDetailEditStore';

function SpecialGoodsDetailEditPage({ navigation, route }: ScreenProps<'SpecialGoodsDetailEdit'>) {
  const { kind, completeHanlder } = route.params ?? {};
  const { t } = useTranslation();
  const store = useLocalStore<SpecialGoodsDetailEditStore>();
  // A layout effect, so the store holds the kind before the first paint. It runs again if the
  // route brings another kind, and the store then starts over with that one.
  useLayoutEffect(() => void store.open(kind), [store, kind]);

  const save = async () => {
    const { ok } = await runWithLoading(() => store.save(), { success: t('saveSuccess') });
    // A failed save, as with an empty name, leaves the form open with its input and does not call
    // the opener.
    if (!ok) return;
    completeHanlder?.();
    navigation.goBack();
  };

  return (
    <View style={styles.page}>
      <NavigationHeader
        titleItem={t('chargeKind')}
        needHomeBackItem={false}
        onGoBack={askBeforeLeaving(store)}
      />
      <FormEditView store={store} onSave={save} />
    </View>
  );
}

/** Adds or edits a kind of other charge. */
export const SpecialGoodsDetailEditScreen = withLocalStore(
  SpecialGoodsDetailEditPage,
  SpecialGoodsDetailEditStore,
);

const styles = StyleSheet.create({ page: { flex: 1 } });
