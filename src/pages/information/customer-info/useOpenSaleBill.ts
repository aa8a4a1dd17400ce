import { useGlobalData } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import { BillType } from '@/billing/BillType';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import { useNavigation } from '@/core/navigation/useNavigation';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';

/** Opens a sales bill in its form or as a detail page, as the user has chosen. A form does not fit into a pane. */
export function useOpenSaleBill(): (id: string, orderNo?: string) => void {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const userStore = useGlobalData(UserStore);
  const permissionSvc = useGlobalData(PermissionSvc);
  return (id, orderNo) => {
    if (!permissionSvc.hasPermission(permissionMap.sale.detail.id)) toast.show(t('noPermission'));
    else if (userStore.isCanEditBill) master_navigate('SaleBillForm', { id });
    else navigation.push('NewBillDetail', { id, orderNo, billType: BillType.Sale });
  };
}
