/*
 * Lists the corrections of debts to providers and opens them for editing. The store supplies the
 * rows, while the screen turns permissions into refusals: a text for voiding, and a toast for
 * opening a stored bill. Without an id the parameters ask for a new adjustment, which goes
 * straight to the form.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { MoneyBillList } from '../money-bill/MoneyBillList';
import { DueAdjustManageStore } from './DueAdjustManageStore';

/**
 * The two rights are separate: a user may be allowed to void an adjustment without being allowed
 * to edit it, or the reverse.
 */
const { edit, disable } = permissionMap.finance.dueAdjust;

const REFUSAL_SECONDS = 2;

/** The corrections of what providers are owed. */
function DueAdjustManage({ navigation }: ScreenProps<'DueAdjustManage'>) {
  const { t } = useTranslation();
  const permissionSvc = useGlobalData(PermissionSvc);
  return (
    <MoneyBillList
      title={t('_table.DueAdjustManage')}
      store={useLocalStore<DueAdjustManageStore>()}
      disableRefusal={permissionSvc.hasPermission(disable.id) ? undefined : t('noPermissionToVoid')}
      onOpen={(params) => {
        // Without the right, the button for a new adjustment is hidden.
        if (params.id && !permissionSvc.hasPermission(edit.id))
          toast.show(t('noPermissionToEdit'), REFUSAL_SECONDS);
        else navigation.navigate('DueAdjustEdit', params);
      }}
    />
  );
}

export const DueAdjustManageScreen = withLocalStore(DueAdjustManage, DueAdjustManageStore);
