import { container } from '@client/base/container/storeContainer';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import { AppLaunchState, UserStore } from '@/core/session/UserStore';
import { offeredFunctions } from '@/pages/home/functions/functionRights';
import { openFunctionItem } from '@/pages/home/functions/handleFunctionItemClick';
import { master_push } from '@/core/navigation/masterDetailNav';
import { openWhenReady } from './addressedPage';

const { AppLaunchStateInit, AppLaunchStateLogIn } = AppLaunchState;

/** Functions that share a route, such as web pages, are told apart by their key. */
function functionOn(name: string) {
  const items = offeredFunctions();
  return items.find(({ key }) => key === name) ?? items.find(({ screen }) => screen === name);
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
