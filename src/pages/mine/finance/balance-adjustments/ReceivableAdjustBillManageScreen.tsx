/*
 * Lists the corrections of customer debts and opens the form for a new or a stored one. The store
 * brings the rows and the filters; the screen adds the title, the navigation and the text that
 * refuses voiding.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { MoneyBillList } from '../money-bill/MoneyBillList';
import { ReceivableAdjustBillManageStore } from './ReceivableAdjustBillManageStore';

const { disable } = permissionMap.finance.receivableAdjust;

/** The corrections of what customers owe. */
function ReceivableAdjustBillManage({ navigation }: ScreenProps<'ReceivableAdjustBillManage'>) {
  const { t } = useTranslation();
  // Decides only about voiding. Opening is not checked here: the edit screen gives its form the
  // right that it needs.
  const mayDisable = useGlobalData(PermissionSvc).hasPermission(disable.id);
  return (
    <MoneyBillList
      title={t('_table.ReceivableAdjustBillManage')}
      store={useLocalStore<ReceivableAdjustBillManageStore>()}
      disableRefusal={mayDisable ? undefined : t('noOperationPermission')}
      onOpen={(params) => navigation.navigate('ReceivableAdjustBillEdit', params)}
    />
  );
}

export const ReceivableAdjustBillManageScreen = withLocalStore(
  ReceivableAdjustBillManage,
  ReceivableAdjustBillManageStore,
);
