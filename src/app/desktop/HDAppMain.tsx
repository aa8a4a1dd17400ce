import { RouteStack } from '@/app/navigators/RouteStack';
import { cardStackOptions } from '@/app/navigators/screenOptions';
import { coverRoutes } from '@/app/routes/launchRoutes';
import { routeEntries } from '@/app/routes/routeEntries';
import { HDPageContainer } from './HDPageContainer';

const entries = [
  { name: 'AppMainPushStack', getComponent: () => HDPageContainer },
  ...routeEntries(coverRoutes),
];

export function HDAppMain() {
  return <RouteStack entries={entries} screenOptions={cardStackOptions} />;
}
