import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import type { OpenRoute } from '@/core/navigation/RouteParamList';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { SectionStore } from './SectionStore';

/** Returns a function that opens the page behind a figure. A key without a page does nothing. */
export function useTargetScreen(store: SectionStore) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  return function navigateTargetScreen(key = ''): void {
    const target = store.configData[key];
    if (!target) return;
    const { screenPermId } = target;
    if (screenPermId && !store.permissionSvc.hasPermission(screenPermId)) {
      toast.show(t('i1wz0Q'), 2);
      return;
    }
    const { screen, payLoad } = store.linkOf(target);
    (navigation.navigate as OpenRoute)(screen, payLoad);
  };
}
