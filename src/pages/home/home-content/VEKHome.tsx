import { container, useLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import { DemoButton } from '@/pages/login-flow/account-set/DemoButton';
import { MyAssistantStore } from '@/pages/mine/settings/service/MyAssistantStore';
import type { TabsViewPageStore } from '../home-tab/TabsViewPageStore';
import { AssistantButton } from './AssistantButton';
import { AssistantUpdates } from './AssistantUpdates';
import { FloatingButton, floatingHeight } from './FloatingButton';
import { FloatingLayer } from './FloatingLayer';
import { HomeContent } from './HomeContent';
import { ScrollMotion } from './ScrollMotion';
import { logHomeFailure } from './useHomeLoading';

/** The home of the shop mode: its content, and the entries that float above it. */
export const VEKHome = observer(function VEKHome() {
  const store = useLocalStore<TabsViewPageStore>();
  const { t } = useTranslation();
  const { isCheckAccount, customHomePageConfig } = store.userStore;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the flag is read from the configuration
  useEffect(() => void store.getMoreFunctionFlag().catch(logHomeFailure), [store, customHomePageConfig]);

  const [motion] = useState(() => new ScrollMotion());
  useEffect(() => motion.stop, [motion]);

  const [assistant] = useState(() => container.resolve(MyAssistantStore));
  const showsSearch = store.moreFunctionFlag && !isCheckAccount;
  function search() {
    store.burySvc.sendBuyingPointMessage({ event: 'vek-other', key: 'gatherfunction' });
    master_navigate('GatherFunction');
  }

  return (
    <View style={styles.page}>
      <AssistantUpdates store={assistant} />
      <HomeContent firstFreeLevel={showsSearch || assistant.showAssistant ? 1 : 0} motion={motion} />
      <FloatingLayer motion={motion}>
        {showsSearch && (
          <FloatingButton
            label={t('homeSearch')}
            icon="search"
            level={0}
            testID="home_search_btn"
            onPress={search}
          />
        )}
        <View style={styles.demo}>
          <DemoButton />
        </View>
        {assistant.showAssistant && <AssistantButton store={assistant} hasSearch={showsSearch} />}
      </FloatingLayer>
    </View>
  );
});

const styles = StyleSheet.create({
  page: { flex: 1 },
  demo: {
    position: 'absolute',
    left: 12,
    // The other two buttons stand beside it.
    right: floatingHeight(2),
    bottom: 12,
    alignItems: 'flex-start',
    pointerEvents: 'box-none',
  },
});
