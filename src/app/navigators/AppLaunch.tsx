import { createNavigatorFactory, StackRouter, useNavigationBuilder } from '@react-navigation/native';
import { type PropsWithChildren, useEffect } from 'react';
import { homeRoutes } from '@/app/routes/homeRoutes';
import { tabRoutes } from '@/app/routes/tabRoutes';
import { storedSession } from '@/core/session/storedSession';
import { LaunchScreen } from '@/pages/login-flow/launch/LaunchScreen';

/** Fetches the home's code while the last session is restored. */
async function preloadHome(): Promise<void> {
  try {
    await storedSession.load();
    await Promise.all([homeRoutes.HomeTab(), tabRoutes.HomeTab()]);
  } catch {
    // No session is stored, or the code can't be fetched, which the home page reports when it opens.
  }
}

/** Has one page, so it renders no header, cards or gestures. They would delay the first screen. */
function SinglePageNavigator({ children }: PropsWithChildren) {
  const { state, descriptors, NavigationContent } = useNavigationBuilder(StackRouter, { children });
  const [route] = state.routes;
  return <NavigationContent>{route && descriptors[route.key]?.render()}</NavigationContent>;
}

const { Navigator, Screen } = createNavigatorFactory(SinglePageNavigator)();

export function AppLaunch() {
  useEffect(() => {
    preloadHome();
  }, []);
  return (
    <Navigator>
      <Screen name="Launch" component={LaunchScreen} />
    </Navigator>
  );
}
