/*
 * Chooses the navigator from the launch state of the session. As a MobX observer it renders again
 * when that state changes, so signing in or out replaces the navigator without a navigation call
 * here. Its first render also starts the listeners of the whole app, and its effects drop stores
 * at logout and announce the mode flags to listeners outside React.
 */
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { BaseDataProgress } from '@/components/base-data-progress/BaseDataProgress';
import { AppStore } from '@/core/app/AppStore';
import { printFloatBall } from '@/core/print/printServices';
import { dropStoresAtLogout } from '@/core/session/endSession';
import { AppLaunchState, UserStore } from '@/core/session/UserStore';
import { useCurrentStore } from '@/hooks/useCurrentStore';
import { watchApp } from './app-state/watchApp';
import { HDAppMain } from './desktop/HDAppMain';
import { useLinkingEvent } from './navigation/useLinkingEvent';
import { AppIndustry } from './navigators/AppIndustry';
import { AppLaunch } from './navigators/AppLaunch';
import { AppLogin } from './navigators/AppLogin';
import { AppMain } from './navigators/AppMain';

const LoggedInView = observer(function LoggedInView({ isDesktop }: { isDesktop: boolean }) {
  // The slot holds a component, filled in by `registerPrinting`. Without one, no ball is drawn.
  const PrintFloatBall = printFloatBall.service;
  return (
    <>
      {isDesktop ? <HDAppMain /> : <AppMain />}
      <BaseDataProgress />
      {PrintFloatBall && <PrintFloatBall />}
    </>
  );
});

/**
 * Kept in the module rather than in the component, because the listeners are never removed and a
 * remounted view would add them a second time.
 */
let isWatched = false;

/** Runs during the first render, because the effects of child pages run before this view's own. */
function watchOnce() {
  // The flag is set only after `watchApp` has returned, so if it throws, a later mount tries
  // again.
  if (!isWatched) watchApp();
  isWatched = true;
}

/** Shows the navigator of the session's launch state. */
export const AppView = observer(function AppView() {
  // React calls an initializer only while mounting, which is all that is needed here. The state
  // itself stays undefined.
  useState(watchOnce);
  useLinkingEvent();
  const userStore = useCurrentStore(UserStore);
  const { launchState, isProProductMode } = userStore;
  const { isWms, isVavUzo, showMode, showAppVersion } = useCurrentStore(AppStore);

  kwlog(`userStore.launchState: ${launchState} 当前时间：${new Date().toISOString()}`);
  kwlog(`isProProductMode:${isProProductMode}`);
  kwlog(`当前版本: ${showAppVersion}`);

  useEffect(() => dropStoresAtLogout(userStore), [userStore]);
  useEffect(() => kwlog(`launchState changed, now: ${launchState}`), [launchState]);
  useEffect(() => {
    // Sent after the first render and again when one of the three flags changes, not on every
    // render.
    DeviceEventEmitter.emit(EventTypes.ThemeChanged, { isPro: isProProductMode, isWms, isVavUzo });
  }, [isProProductMode, isWms, isVavUzo]);

  switch (launchState) {
    case AppLaunchState.AppLaunchStateLogOut:
      return <AppLogin />;
    case AppLaunchState.AppLaunchStateLogIn:
      return <LoggedInView isDesktop={showMode === 'desktop'} />;
    case AppLaunchState.AppLaunchStateIndustry:
      return <AppIndustry />;
    // Covers the states without a case of their own, such as the time before a stored session has
    // been restored.
    default:
      return <AppLaunch />;
  }
});
