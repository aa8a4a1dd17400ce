import type { ParamListBase } from '@react-navigation/native';
import type { StackNavigationProp } from '@react-navigation/stack';
import type { OpenRoute, RouteName, RouteParams } from './RouteParamList';

type Opener = 'navigate' | 'push' | 'replace' | 'popTo';

/** A screen's navigation object, with route names and parameters checked against `RouteParamList`. */
export interface Navigation
  extends Omit<StackNavigationProp<ParamListBase>, Opener>,
    Record<Opener, OpenRoute> {}

/** The props that the navigator passes to the screen of a route. */
export interface ScreenProps<Name extends RouteName> {
  navigation: Navigation;
  route: { key: string; name: Name; params: RouteParams<Name> };
}
