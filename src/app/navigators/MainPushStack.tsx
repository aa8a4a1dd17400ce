/*
 * Shows the main stack from `HomeTab` on, and passes `DetailStack` down through a context, so that
 * a page inside can show a second stack of these routes.
 */
import { DetailStackContext } from '@/components/split-view/DetailStackContext';
import { AppMainPushStackScreens } from './AppMainPushStackScreens';
import { DetailStack } from './DetailStack';
import { RouteStack } from './RouteStack';
import { mainPushStackScreenOptions } from './screenOptions';

export function MainPushStack() {
  return (
    <DetailStackContext value={DetailStack}>
      <RouteStack
        entries={AppMainPushStackScreens()}
        initialRouteName="HomeTab"
        screenOptions={mainPushStackScreenOptions()}
      />
    </DetailStackContext>
  );
}
