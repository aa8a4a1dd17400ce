import { AppMainPushStackScreens } from './AppMainPushStackScreens';
import { RouteStack } from './RouteStack';
import { mainPushStackScreenOptions } from './screenOptions';

export function MainPushStack() {
  return (
    <RouteStack
      entries={AppMainPushStackScreens()}
      initialRouteName="HomeTab"
      screenOptions={mainPushStackScreenOptions()}
    />
  );
}
