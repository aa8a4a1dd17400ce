import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import { voidQuestion } from '@/components/void-question/voidQuestion';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { MoneyBillList } from '../money-bill/MoneyBillList';
import { RechargeBillManageStore } from './RechargeBillManageStore';

/** The money that customers have paid in advance. */
function RechargeBillManage({ navigation }: ScreenProps<'RechargeBillManage'>) {
  const { t } = useTranslation();
  const { disableTopUp } = permissionMap.basicMessage.customer;
  const mayDisable = useGlobalData(PermissionSvc).hasPermission(disableTopUp.id);
  return (
    <MoneyBillList
      title={t('topUps')}
      store={useLocalStore<RechargeBillManageStore>()}
      disableRefusal={mayDisable ? undefined : t('noOperationPermission')}
      voidQuestion={({ paysum }) => voidQuestion([{ amount: paysum }], 'sale')}
      onOpen={(params) => navigation.navigate('RechargeBillEdit', params)}
    />
  );
}

export const RechargeBilllManageManageScreen = withLocalStore(RechargeBillManage, RechargeBillManageStore);
