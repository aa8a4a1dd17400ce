/*
 * Works out the main tabs from the user, the permissions and the mode, then adds page and
 * translated label to those that remain. Nothing is cached between renders, so the result follows
 * the stores whenever the observing caller renders again.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { permissionMap } from '@client/contract/permissions';
import type { Page } from '@/app/routes/route';
import { routeEntries } from '@/app/routes/routeEntries';
import { type TabName, tabRoutes } from '@/app/routes/tabRoutes';
import { AppStore } from '@/core/app/AppStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';

export interface VekTab {
  name: TabName;
  component: Page;
  options: { tabBarLabel: string };
}

/**
 * Holds the getters, not the pages: a page is asked for only when its tab is shown. Each name in
 * the list below must be in `tabRoutes`, or the lookup fails.
 */
const screens = new Map(routeEntries(tabRoutes).map(({ name, getComponent }) => [name, getComponent]));

/** The main tabs that the user may see, in order. The warehouse modes have only the home. The caller must be an observer. */
export function useVekTabs(): VekTab[] {
  const { t } = useTranslation();
  const { isCheckAccount } = useGlobalData(UserStore);
  const permissionSvc = useGlobalData(PermissionSvc);
  const { isVEK } = useGlobalData(AppStore);
  // The order here is the order on screen, and a tab without `hide` is shown to every user.
  const tabs: { name: TabName; label: TextKey; hide?: boolean }[] = [
    { name: 'HomeTab', label: 'home' },
    {
      name: 'CloudBillTab',
      label: 'cloud_bill',
      hide: isCheckAccount || !permissionSvc.hasPermission(permissionMap.cloudBill.id),
    },
    { name: 'TaskTab', label: 'task' },
    { name: 'InformationTab', label: 'data' },
    {
      name: 'ApplicationTab',
      label: 'apps',
      hide: isCheckAccount || !permissionSvc.permissionIds.includes(permissionMap.application.id),
    },
  ];
  return tabs
    .filter(({ name, hide }) => !hide && (isVEK || name === 'HomeTab'))
    .map(({ name, label }) => ({
      name,
      component: screens.get(name)!(),
      options: { tabBarLabel: t(label) },
    }));
}
