/*
 * Shows the classic statement form as a full page, for the type that the route passes. The page
 * gets its own store from `withLocalStore`, fills it in a layout effect and hands it to the view.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { PaneSafeAreaView } from '@/components/split-view/PaneSafeAreaView';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { StatementsStoreClassic } from './StatementsStoreClassic';
import { StatementsType } from './StatementsType';
import { StatementsViewClassic } from './StatementsViewClassic';

const Statement = observer(function Statement({ route }: ScreenProps<'Statement'>) {
  const { type } = route.params;
  const { t } = useTranslation();
  const store = useLocalStore<StatementsStoreClassic>();
  const title = t(type === StatementsType.StatementsTypeCustomer ? 'customerStatement' : 'supplierStatement');

  // A layout effect runs before the paint. Title and type must be set before `setup`, which builds
  // the rows from the type.
  useLayoutEffect(() => {
    store.setNavTitle(title);
    store.title = title;
    store.statementsType = type;
    // Not awaited: the rows exist as soon as `setup` returns, and the remembered type follows when
    // storage has answered.
    void store.setup();
  }, [store, title, type]);

  return (
    <View style={styles.page}>
      <NavigationHeader titleItem={store.navTitle} statusBarStyle="dark-content" />
      <PaneSafeAreaView edges={['left', 'right']} style={styles.page}>
        <StatementsViewClassic store={store} statementsType={type} />
      </PaneSafeAreaView>
    </View>
  );
});

export const StatementScreen = withLocalStore(Statement, StatementsStoreClassic);

const styles = StyleSheet.create({ page: { flex: 1 } });
