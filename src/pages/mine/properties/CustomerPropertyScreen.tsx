/*
 * Draws a settings page of navigation rows for the data kept about customers, grouped into two
 * cards. A tap changes nothing here, it only hands over to another screen. The row for customer
 * classes depends on a permission, while the other rows are drawn without a check on this page.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import { observer } from 'mobx-react-lite';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { SettingRow } from '@/components/setting-rows/SettingRow';
import { SettingsPage } from '@/components/setting-rows/SettingsPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { PropOwner } from './propOwner';

export const CustomerPropertyScreen = observer(function CustomerPropertyScreen({
  navigation,
}: ScreenProps<'CustomerProperty'>) {
  const { t } = useTranslation();
  const permissionSvc = useGlobalData(PermissionSvc);

  // CustomPropList serves goods and customers alike, so its row passes PropOwner.customer. With
  // PropOwner.goods the list would fetch the goods properties and check the goods permissions.
  return (
    <SettingsPage title={t('_mine.customerAttribute')}>
      <SettingCard>
        <SettingRow
          label={t('_customer.customerPropPersonal')}
          onPress={() => navigation.navigate('CustomerPropsCustom')}
        />
        {permissionSvc.hasPermission(permissionMap.customerProperty.customerCategory.id) && (
          <SettingRow
            label={t('_customer.customerClass')}
            onPress={() => navigation.navigate('CustomerCate')}
          />
        )}
      </SettingCard>
      <SettingCard>
        <SettingRow label={t('region')} onPress={() => navigation.navigate('CategoryArea')} />
        <SettingRow
          label={t('_properties.custom')}
          onPress={() => navigation.navigate('CustomPropList', { parentid: PropOwner.customer })}
        />
      </SettingCard>
    </SettingsPage>
  );
});
