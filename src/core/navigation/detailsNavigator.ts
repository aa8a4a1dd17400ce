import { Navigator } from './Navigator';

/** The navigator of the pad layout's right pane, bound while that pane is mounted. */
const detailsNavigator = new Navigator();

export const {
  isMounted: isDetailsNavigatorMounted,
  push: detailsPush,
  navigate: detailsNavigate,
  replace: detailsReplace,
  reset: detailsReset,
  setNavigator: setDetailsNavigator,
  popByScreenName,
} = detailsNavigator;
