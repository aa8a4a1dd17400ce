import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useTranslation } from '@client/base/i18n/localization';
import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { SpecialGoodsScreenView } from './SpecialGoodsScreenView';
import { SpecialGoodsStore } from './SpecialGoodsStore';

function SpecialGoodsPage({ navigation, route }: ScreenProps<'SpecialGoods'>) {
  const { t } = useTranslation();
  const store = useLocalStore<SpecialGoodsStore>();
  const { completeHanlder } = route.params;

  // Unlike a "blur" listener, this also runs when the page is removed without losing focus first.
  useFocusEffect(
    useCallback(() => () => completeHanlder?.(store.getAvailableItems()), [completeHanlder, store]),
  );

  const editKinds = () => {
    Keyboard.dismiss();
    navigation.navigate('SpecialGoodsEdit', { completeHanlder: () => store.load().catch(alertHelper.alert) });
  };

  return (
    <View style={styles.page}>
      <NavigationHeader
        titleItem={t('_billing.otherCharges')}
        needHomeBackItem={false}
        onGoBack={(done) => done(store.checkAmounts())}
        rightItem={t('edit')}
        onRightItemClick={editKinds}
      />
      <SpecialGoodsScreenView route={route} store={store} />
    </View>
  );
}

/** The other charges of a bill. They go back to the bill each time the page is left. */
export const SpecialGoodsScreen = withLocalStore(SpecialGoodsPage, SpecialGoodsStore);

const styles = StyleSheet.create({ page: { flex: 1 } });
