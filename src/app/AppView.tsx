import { container, onGlobalDataClear } from '@client/base/container/storeContainer';
import { observer } from 'mobx-react-lite';
import { useSyncExternalStore } from 'react';
import { BaseDataProgress } from '@/components/base-data-progress/BaseDataProgress';
import { AppLaunchState, UserStore } from '@/core/session/UserStore';
import { AppIndustry } from './navigators/AppIndustry';
import { AppLaunch } from './navigators/AppLaunch';
import { AppLogin } from './navigators/AppLogin';
import { AppMain } from './navigators/AppMain';

const currentUserStore = () => container.resolve(UserStore);

/** Shows the navigator of the session's launch state. It outlives sessions, and with each comes a new store. */
export const AppView = observer(function AppView() {
  const userStore = useSyncExternalStore(onGlobalDataClear, currentUserStore);
  switch (userStore.launchState) {
    case AppLaunchState.AppLaunchStateLogOut:
      return <AppLogin />;
    case AppLaunchState.AppLaunchStateLogIn:
      return (
        <>
          <AppMain />
          <BaseDataProgress />
        </>
      );
    case AppLaunchState.AppLaunchStateIndustry:
      return <AppIndustry />;
    default:
      return <AppLaunch />;
  }
});
