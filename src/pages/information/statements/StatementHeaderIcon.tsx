/*
 * Renders a bill icon that navigates to the 'Statement' route with the given type, which the
 * screen there reads from its params.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { observer } from 'mobx-react-lite';
import { useNavigation } from '@/core/navigation/useNavigation';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { StatementsType } from './StatementsType';

/** Opens the statement page from the header of the customer or provider list. Hidden without the right. */
export const StatementHeaderIcon = observer(function StatementHeaderIcon({ type }: { type: StatementsType }) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const permissionSvc = useGlobalData(PermissionSvc);
  const isCustomer = type === StatementsType.StatementsTypeCustomer;
  // The type picks the permission and, below, the label; a type other than customer takes the
  // provider entry.
  const { statement } = permissionMap.basicMessage[isCustomer ? 'customer' : 'provider'];
  // This early return has to stay below the hooks, because React needs the same hooks to run on
  // each render.
  if (!permissionSvc.hasPermission(statement.id)) return null;
  return (
    <HeaderIcon
      name="bill"
      label={t(isCustomer ? 'customerStatement' : 'supplierStatement')}
      onPress={() => navigation.navigate('Statement', { type })}
    />
  );
});
