import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useTranslation } from '@client/base/i18n/localization';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { UserAvatar } from '@/components/user-avatar/UserAvatar';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import { useNavigation } from '@/core/navigation/useNavigation';
import { AppModeButton } from '@/pages/home/app-mode/AppModeButton';
import { VEKHome } from '@/pages/home/home-content/VEKHome';
import { followSession } from './followSession';
import { executeRemined } from './reminders';
import { startSession } from './startSession';
import { TabsViewPageStore } from './TabsViewPageStore';
import { useBackToLeave } from './useBackToLeave';

/** The first main tab. It mounts after login and starts the session's services. */
function HomeTabFrame() {
  const store = useLocalStore<TabsViewPageStore>();
  const navigation = useNavigation();
  const { t } = useTranslation();
  useBackToLeave(store);

  useEffect(() => {
    let isMounted = true;
    startSession(store.userStore);
    const stopFollowing = followSession(store);
    executeRemined(store, () => isMounted);
    return () => {
      isMounted = false;
      stopFollowing();
      store.dispose();
    };
  }, [store]);

  // Going home from a page must open this tab, not the tab that was last active.
  useEvent(EventBus, EventTypes.backToHomeTabEvent, () => navigation.navigate('HomeTab'));

  return (
    <>
      <NavigationHeader
        titleItem={<UserAvatar style={styles.avatar} onClick={() => master_navigate('PersonalCenter')} />}
        rightItem={
          <View style={styles.actions}>
            {!store.userStore.isCheckAccount && (
              <HeaderIcon
                name="search"
                label={t('search').trim()}
                onPress={() => master_navigate('AggregateSearch')}
              />
            )}
            <HeaderIcon
              name="bell"
              label={t('_desktop.messages')}
              onPress={() => master_navigate('HomeMessageList')}
            />
            <AppModeButton />
          </View>
        }
      />
      <VEKHome />
    </>
  );
}

export const HomeTab = withLocalStore(HomeTabFrame, TabsViewPageStore);

const styles = StyleSheet.create({
  avatar: { marginLeft: 10 },
  actions: { flexDirection: 'row', alignItems: 'center' },
});
