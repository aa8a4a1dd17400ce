/*
 * Shows the list of top-ups and links it to the edit screen. The list component gets the store for
 * its data, a callback that asks before voiding, and one that opens a bill with the params it is
 * given.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { MoneyBillList } from '../money-bill/MoneyBillList';
import { RechargeBillManageStore } from './RechargeBillManageStore';

/** The money that customers have paid in advance. */
function RechargeBillManage({ navigation }: ScreenProps<'RechargeBillManage'>) {
  const { t } = useTranslation();
  const { disableTopUp } = permissionMap.basicMessage.customer;
  // The permission becomes a text for the list: undefined means that voiding is allowed, otherwise
  // the list receives the reason for refusing.
  const mayDisable = useGlobalData(PermissionSvc).hasPermission(disableTopUp.id);
  const store = useLocalStore<RechargeBillManageStore>();
  return (
    <MoneyBillList
      title={t('topUps')}
      store={store}
      disableRefusal={mayDisable ? undefined : t('noOperationPermission')}
      askToVoid={(id) => store.askToVoid(id)}
      onOpen={(params) => navigation.navigate('RechargeBillEdit', params)}
    />
  );
}

export const RechargeBilllManageManageScreen = withLocalStore(RechargeBillManage, RechargeBillManageStore);
