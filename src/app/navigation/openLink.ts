import { container } from '@client/base/container/storeContainer';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { AppLaunchState, UserStore } from '@/core/session/UserStore';
import { isOffered } from '@/pages/home/functions/functionRights';
import { openWhenReady } from './addressedPage';

const { AppLaunchStateInit, AppLaunchStateLogIn } = AppLaunchState;

function functionOn(screen: string) {
  const bizParamsStore = container.resolve(BizParamsStore);
  const rights = { bizParamsStore, permissionSvc: container.resolve(PermissionSvc) };
  return bizParamsStore.functionList.find((item) => item.screen === screen && isOffered(item, rights));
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
    masterNavigator.push(item.screen, item.payLoad);
    return true;
  });
}
