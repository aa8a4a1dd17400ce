import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useEffect } from 'react';
import { NotBuiltScreen } from '@/app/routes/NotBuiltScreen';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { AppModeButton } from '@/pages/home/app-mode/AppModeButton';
import { followSession } from './followSession';
import { executeRemined } from './reminders';
import { startSession } from './startSession';
import { TabsViewPageStore } from './TabsViewPageStore';
import { useBackToLeave } from './useBackToLeave';

/** The first main tab. It mounts when somebody has logged in, and starts what a session needs. */
function HomeTabFrame() {
  const store = useLocalStore<TabsViewPageStore>();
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

  return (
    <>
      <NavigationHeader rightItem={<AppModeButton />} />
      <NotBuiltScreen />
    </>
  );
}

export const HomeTab = withLocalStore(HomeTabFrame, TabsViewPageStore);
