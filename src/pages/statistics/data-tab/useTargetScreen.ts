/*
 * Turns the key of a figure into a navigation: the store's configData gives the target, the
 * target's permission is checked, and linkOf then supplies the screen and payload to open.
 */
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import type { OpenRoute, RouteLink } from '@/core/navigation/RouteParamList';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { PermissionSvc } from '@/core/params/PermissionSvc';

interface Targets<Target> {
  readonly configData: Partial<Record<string, Target>>;
  readonly permissionSvc: PermissionSvc;
  linkOf(target: Target): RouteLink;
}

/** Returns a function that opens the page behind a figure. A key without a page does nothing. */
export function useTargetScreen<Target extends { screenPermId?: string }>(store: Targets<Target>) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  return function navigateTargetScreen(key = ''): void {
    const target = store.configData[key];
    if (!target) return;
    const { screenPermId } = target;
    // A target without a screenPermId opens without a check. With one, a user who lacks the
    // permission gets a toast and stays on the page.
    if (screenPermId && !store.permissionSvc.hasPermission(screenPermId)) {
      toast.show(t('noStatisticsPermission'), 2);
      return;
    }
    const { screen, payLoad } = store.linkOf(target);
    (navigation.navigate as OpenRoute)(screen, payLoad);
  };
}
