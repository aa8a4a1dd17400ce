/*
 * Checks the user's rights when restocking is requested, and then either pushes the goods picking
 * page set up for a purchase order or shows a toast.
 */
import { container } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { permissionMap } from '@client/contract/permissions';
import { BillType } from '@/billing/BillType';
import type { SelectMatDetailParams } from '@/billing/goods/pickingParams';
import type { Navigation } from '@/core/navigation/Navigation';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';

/** Starts a purchase order for one style, or says that the user may not. */
export function openRestock(
  navigation: Pick<Navigation, 'push'>,
  style: Pick<SelectMatDetailParams, 'styleid' | 'dwid' | 'dwName' | 'originModel'>,
): void {
  const bizParams = container.resolve(BizParamsStore);
  const permissions = container.resolve(PermissionSvc);
  // One of the two price rights is enough here, but it does not replace the right to create a
  // bill: both conditions must hold.
  const maySee = bizParams.isSensitivePurprice() || bizParams.isSensitiveProvide();
  const mayPurchase = permissions.hasPermission(permissionMap.purchase.add.id);
  const mayOrder = permissions.hasPermission(permissionMap.purchaseOrder.add.id);
  if (!maySee || !(mayPurchase || mayOrder)) {
    toast.show(i18n.t('noPermission'));
    return;
  }
  // The fixed fields follow the spread, so `style` cannot override them. `needSecond` is false for
  // a user who may add purchase orders but not purchases.
  navigation.push('SelectMatDetail', {
    ...style,
    billType: BillType.PurchaseOrder,
    hideAddBottomBtn: true,
    needPushBilling: true,
    needSecond: mayPurchase,
  });
}
