/*
 * Puts the main push stack and the cover pages into one outer stack. The view for duo windows is
 * loaded lazily, so a loading page stands in until its code has arrived.
 */
import { lazy, Suspense } from 'react';
import { coverRoutes } from '@/app/routes/launchRoutes';
import { PageLoading } from '@/app/routes/PageLoading';
import { routeEntries } from '@/app/routes/routeEntries';
import { renderMainPushStack, withDuoRootPage } from './duo/duoRootPages';
import { MainPushStack } from './MainPushStack';
import { RouteStack } from './RouteStack';
import { cardStackOptions } from './screenOptions';

/**
 * `lazy` expects a default export, so the named one is wrapped.
 */
const DuoMainView = lazy(async () => ({ default: (await import('./duo/DuoMainView')).DuoMainView }));

const AppMainPushStack = () => (
  <Suspense fallback={<PageLoading />}>
    {renderMainPushStack(
      () => (
        <MainPushStack />
      ),
      DuoMainView,
    )}
  </Suspense>
);

/**
 * No initial route is named, so the first entry is the page shown at the start and has to stay
 * first.
 */
const entries = [
  { name: 'AppMainPushStack', getComponent: () => AppMainPushStack },
  ...routeEntries(coverRoutes).map(({ name, getComponent }) => ({
    name,
    getComponent: () => withDuoRootPage(getComponent()),
  })),
];

/** The main navigator: the push stack, with the full-screen pages above it. */
export function AppMain() {
  return <RouteStack entries={entries} screenOptions={cardStackOptions} />;
}
