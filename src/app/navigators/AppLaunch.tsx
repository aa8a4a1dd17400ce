import { useEffect } from 'react';
import { homeRoutes } from '@/app/routes/homeRoutes';
import { tabRoutes } from '@/app/routes/tabRoutes';
import { storedSession } from '@/core/session/storedSession';
import { LaunchScreen } from '@/pages/login-flow/launch/LaunchScreen';
import { RouteStack } from './RouteStack';
import { commonScreenOptions } from './screenOptions';

// A page with a loader renders an empty page first.
const entries = [{ name: 'Launch', getComponent: () => LaunchScreen }];

/** Fetches the home's code while the last session is restored. */
async function preloadHome(): Promise<void> {
  try {
    await storedSession.load();
    await Promise.all([homeRoutes.HomeTab(), tabRoutes.HomeTab()]);
  } catch {
    // No session is stored, or the code can't be fetched, which the home page reports when it opens.
  }
}

export function AppLaunch() {
  useEffect(() => {
    preloadHome();
  }, []);
  return <RouteStack entries={entries} screenOptions={commonScreenOptions} />;
}
