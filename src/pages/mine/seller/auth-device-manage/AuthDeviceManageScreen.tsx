/*
 * Lists the devices from which staff may log in and lets an entitled user remove one. Pressing the
 * word on a row leads through the check of the edit right and a confirmation to the store's
 * request, which runs under a loading indicator. The store takes the removed device out of its
 * rows, so the screen does not reload the list.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import type { LoginDevice } from '@client/contract/staff';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import { CustomerAvatar } from '@/components/customer-avatar/CustomerAvatar';
import { PageTableScreen } from '@/components/page-tableview/PageTableScreen';
import { useTheme } from '@/theme/useTheme';
import { checkRight } from '../../organization/checkRight';
import { OrgRow } from '../../organization/OrgRow';
import { AuthDeviceManageStore } from './AuthDeviceManageStore';

function AuthDeviceManage() {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const store = useLocalStore<AuthDeviceManageStore>();

  // The right is checked before the question, so a user without it is not asked to confirm
  // something they cannot do.
  function askToRemove(device: LoginDevice) {
    if (!checkRight(permissionMap.basicMessage.staff.edit)) return;
    // The request sits in the callback, so a device stays allowed unless the question is
    // confirmed.
    alertHelper.alertConfirm(
      t('_org.askRemoveDevice', { name: device.staffName, device: device.deviceName }),
      () => runWithLoading(() => store.removeDevice(device), { success: t('success').trim() }),
    );
  }

  // The rows are drawn here with OrgRow, which is why the store's row model needs no header or
  // content items, only a key and the device.
  return (
    <PageTableScreen<LoginDevice>
      title={t('_org.devices')}
      store={store}
      onRenderItemHandler={({ item: { originData: device } }) => (
        <OrgRow
          record={{ name: device.staffName }}
          picture={
            <CustomerAvatar
              name={device.staffName}
              bgColor={colors.grayColor}
              titleColor={colors.secondaryInfoColor}
            />
          }
          facts={[device.deviceName, dateUtil.stringFromDate(device.optime)]}
        >
          <HeaderWord
            text={t('selvoActionRemove')}
            style={{ color: colors.dangerColor }}
            onPress={() => askToRemove(device)}
          />
        </OrgRow>
      )}
    />
  );
}

export const AuthDeviceManageScreen = withLocalStore(AuthDeviceManage, AuthDeviceManageStore);
