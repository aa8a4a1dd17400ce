/*
 * Decides whether a function may open its route directly. The handler looks up a check by route
 * name: true lets the caller navigate, false means the check has dealt with the request itself, by
 * a toast or a dialog.
 */
import { container } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { permissionMap } from '@client/contract/permissions';
import type { RouteName } from '@/core/navigation/RouteParamList';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { showPurchaseBillFormSelectModal } from './PurchaseSelectModal';

/** Checks that run before a function opens its route. One that returns false has already told the user. */
const checkMap: Partial<Record<RouteName, () => boolean>> = {
  PurchaseBillForm() {
    if (!container.resolve(PermissionSvc).hasPermission(permissionMap.purchase.add.id)) {
      toast.show(i18n.t('notPermitted'));
      return false;
    }
    // An account flagged `isCheckAccount` goes straight to the form, whatever the parameter says.
    const offersChoice =
      !container.resolve(UserStore).isCheckAccount &&
      container.resolve(BizParamsStore).isOn('prue_save_open_type');
    // The dialog navigates by itself, so the caller must not.
    if (offersChoice) showPurchaseBillFormSelectModal();
    return !offersChoice;
  },
};

/**
 * A route without a check may open.
 */
export const specialFuncCheckHandler = (screen: RouteName): boolean => checkMap[screen]?.() ?? true;

export const useSpecialFuncPrevCheck = () => ({ checkMap, specialFuncCheckHandler });
