import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { i18n } from '@client/base/i18n/i18n';
import { sameId } from '@client/base/util/sameId';
import { permissionMap } from '@client/contract/permissions';
import type { Shop } from '@client/contract/shops';
import type { ShopApi } from '@/core/api/ShopApi';
import type { PermissionSvc } from '@/core/params/PermissionSvc';
import type { UserStore } from '@/core/session/UserStore';
import { checkRight } from '../organization/checkRight';
import { isDisabled } from '../organization/enabling';

const rights = permissionMap.basicMessage.shop;

/** Whether the user may add shops. If not, says so, except in the pro edition. */
export function checkAddShopPermission(permissionSvc: PermissionSvc, userStore: UserStore): boolean {
  const mayAdd = permissionSvc.hasPermission(rights.add.id);
  if (!mayAdd && !userStore.isProProductMode) alertHelper.alert(i18n.t('noPermissionToAddShops'));
  return mayAdd;
}

/** Updates the session's shop lists and tells the open pages. Never rejects, because the change is saved. */
export async function announceShopChange(userStore: UserStore, pk: string): Promise<void> {
  await userStore.loadBasicParamData().catch((error) => kwlog(`loadBasicParamData: ${error.message}`));
  EventBus.emit(EventTypes.ShopDidChangedEvent, { pk });
}

/** Disables a shop that is in use, and enables a disabled one. Rejects for the shop in which the user works. */
export async function operateShop(api: ShopApi, userStore: UserStore, shop: Shop): Promise<void> {
  const pk = String(shop.id);
  // New bills would go on being saved there, and no list of shops would offer it.
  if (!isDisabled(shop) && sameId(pk, userStore.user?.invid)) throw new Error(i18n.t('_org.ownShop'));
  await (isDisabled(shop) ? api.enableShop({ pk }) : api.disableShop({ pk }));
  await announceShopChange(userStore, pk);
}

/** Checks the right, asks before a shop is disabled, and then runs `operate` and shows its outcome. */
export function askToOperateShop(shop: Shop, operate: () => Promise<void>): void {
  if (!checkRight(rights.edit)) return;
  const run = () => runWithLoading(operate, { success: i18n.t('success').trim() });
  if (isDisabled(shop)) run();
  else alertHelper.alertConfirm(i18n.t('_org.askDisableShop', { name: shop.name }), run);
}
