import { container } from '@client/base/container/storeContainer';
import { master_push } from '@/core/navigation/masterDetailNav';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import { AppLaunchState, UserStore } from '@/core/session/UserStore';
import { offeredFunctions } from '@/pages/home/functions/functionRights';
import { openFunctionItem } from '@/pages/home/functions/handleFunctionItemClick';
import { openWhenReady } from './addressedPage';

const { AppLaunchStateInit, AppLaunchStateLogIn } = AppLaunchState;

/** A link names a function's key or its route. Web pages share one route, so they need the key. */
function functionOn(name: string) {
  const items = offeredFunctions();
  return (
    items.find(({ key }) => key === name) ??
    items.find(({ screen }) => screen === name && screen !== 'WebView')
  );
}

/**
 * Handles a link such as `vek://open?route=CustomerList`. Any app or web page can send one, so it can do no
 * more than a tap in the applications tab: it opens a function that the logged-in user may use, on top of the
 * current page and without parameters.
 */
export function openLink(url: string): void {
  const screen = /[?&]route=(\w+)/.exec(url)?.[1];
  if (!screen) return;
  openWhenReady(() => {
    const { launchState } = container.resolve(UserStore);
    if (launchState === AppLaunchStateInit) return false;
    const item = launchState === AppLaunchStateLogIn ? functionOn(screen) : undefined;
    if (!item) return true;
    if (!masterNavigator.knows(item.screen)) return false;
    openFunctionItem(item, master_push);
    return true;
  });
}
