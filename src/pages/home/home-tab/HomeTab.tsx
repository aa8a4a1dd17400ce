/*
 * Mounts the first main tab, starts the session's services from it and shows the home that belongs
 * to the current application mode. One store is created around the tab and shared with the shop
 * home, and it is disposed when the tab goes away.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { observer } from 'mobx-react-lite';
import { lazy, Suspense, useEffect } from 'react';
import { AppMode, AppStore } from '@/core/app/AppStore';
import { useNavigation } from '@/core/navigation/useNavigation';
import { followSession } from './followSession';
import { executeRemined } from './reminders';
import { ShopHome } from './ShopHome';
import { startSession } from './startSession';
import { TabsViewPageStore } from './TabsViewPageStore';
import { useBackToLeave } from './useBackToLeave';

/** The home of each application mode. */
const homes = {
  [AppMode.VEK]: ShopHome,
  [AppMode.WMS]: lazy(async () => ({ default: (await import('@/pages/wms/home/WMSHome')).WMSHome })),
  [AppMode.WMS_PRO]: lazy(async () => ({
    default: (await import('@/pages/wms/home/VAVUzoHome')).VAVUzoHome,
  })),
};

/** The first main tab. It mounts after login and starts the session's services. */
const HomeTabFrame = observer(function HomeTabFrame() {
  const store = useLocalStore<TabsViewPageStore>();
  const navigation = useNavigation();
  useBackToLeave(store);

  // The session starts before anything follows it. The reminders run on asynchronously, so they
  // get a function that tells whether the tab is still mounted, and the cleanup turns it to false
  // before it stops the rest.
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

  const { currentMode } = useGlobalData(AppStore);
  // The two warehouse homes are loaded on first use, and the Suspense below shows nothing until
  // they arrive.
  const Home = homes[currentMode];
  return (
    <Suspense>
      <Home />
    </Suspense>
  );
});

export const HomeTab = withLocalStore(HomeTabFrame, TabsViewPageStore);
