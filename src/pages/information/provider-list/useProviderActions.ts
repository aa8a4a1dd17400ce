/*
 * Builds the callbacks that open a provider's edit page, bills, due adjustment and statement.
 * Callbacks made by `allowed` check a right and then either navigate or show a toast. The hook
 * opens nothing itself; the caller attaches the callbacks to its buttons.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import { useNavigation } from '@/core/navigation/useNavigation';
import { PermissionSvc } from '@/core/params/PermissionSvc';

/** Opens the pages that concern one provider. Without the right a toast is shown instead. */
export function useProviderActions({ id, name }: { id: string; name: string }, onBalanceChange: () => void) {
  const { t } = useTranslation();
  const { navigate } = useNavigation();
  const permissionSvc = useGlobalData(PermissionSvc);
  const { purchase, purchaseOrder, basicMessage } = permissionMap;
  // The bill forms expect this object under `dwItem`, while the bill lists take it directly as
  // their route parameters.
  const provider = { dwid: id, dwName: name };

  // Returns a function, so the right is checked at the press and not at render.
  const allowed = (right: { id: string }, run: () => void) => () => {
    if (permissionSvc.hasPermission(right.id)) run();
    else toast.show(t('noPermission'));
  };

  return {
    edit: allowed(basicMessage.provider.edit, () => navigate('ProviderAdd', { id })),
    purchase: allowed(purchase.add, () => navigate('PurchaseBillForm', { dwItem: provider })),
    purchaseOrder: allowed(purchaseOrder.add, () => navigate('PurchaseOrderBillForm', { dwItem: provider })),
    purchaseBills: allowed(purchase.detail, () => navigate('PurchaseBillList', provider)),
    purchasePending: allowed(purchaseOrder.detail, () => navigate('PurchaseBillByOrderList', provider)),
    // This page takes the provider as `id` and `title` instead of `dwid` and `dwName`.
    // `onBalanceChange` travels along as its completion handler, which lets the caller refresh
    // what it shows.
    pay: () =>
      navigate('DueAdjustEdit', { providerItem: { id, title: name }, completeHandler: onBalanceChange }),
    /** Wraps the caller's way of showing the statement. */
    statement: (show: () => void) => allowed(basicMessage.provider.statement, show),
  };
}
