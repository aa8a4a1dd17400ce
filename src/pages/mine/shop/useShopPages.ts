/*
 * Offers the ways into the shop form. `onAddShopClick` and `edit` check the right first and open
 * nothing without it, while `openForm` checks nothing, so its callers must have done so.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { permissionMap } from '@client/contract/permissions';
import { useNavigation } from '@/core/navigation/useNavigation';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { checkRight } from '../organization/checkRight';
import { checkAddShopPermission } from './shopChanges';

/** Opens the shop form. A save updates the session's shop lists; pages follow it by `ShopDidChangedEvent`. */
export function useShopPages() {
  const navigation = useNavigation();
  const userStore = useGlobalData(UserStore);
  const permissionSvc = useGlobalData(PermissionSvc);

  // Without an `id` the form is for a new shop.
  const openForm = (id?: string) =>
    navigation.navigate('ShopAdd', {
      id,
      // A failed reload of the session's lists is shown as an alert and doesn't reject, so the
      // form needn't handle it.
      completeHandler: () => userStore.loadBasicParamData().catch((error) => alertHelper.alert(error)),
    });

  return {
    openForm,
    onAddShopClick() {
      if (checkAddShopPermission(permissionSvc, userStore)) openForm();
    },
    edit(id: string) {
      if (checkRight(permissionMap.basicMessage.shop.edit, 'hasNoPermissionEditGoodsProps')) openForm(id);
    },
  };
}
