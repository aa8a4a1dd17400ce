import { useGlobalData } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import type { SaleBillRow } from '@client/contract/saleBills';
import { BillType } from '@/billing/BillType';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import { useNavigation } from '@/core/navigation/useNavigation';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';

/** What a list may know of a bill. */
export type KnownBill = Partial<Pick<SaleBillRow, 'billno' | 'orderNo' | 'printCount' | 'shareFlag'>>;

/** Opens a sales bill in its form or as a detail page, as the user has chosen. A form does not fit into a pane. */
export function useOpenSaleBill(): (id: string, known?: KnownBill) => void {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const userStore = useGlobalData(UserStore);
  const permissionSvc = useGlobalData(PermissionSvc);
  return (id, { billno, orderNo, printCount, shareFlag: shareCount } = {}) => {
    if (!permissionSvc.hasPermission(permissionMap.sale.detail.id)) toast.show(t('noPermission'));
    else if (userStore.isCanEditBill) master_navigate('SaleBillForm', { id });
    else {
      const known = { billno, orderNo, printCount, shareCount };
      navigation.push('NewBillDetail', { id, billType: BillType.Sale, ...known });
    }
  };
}
