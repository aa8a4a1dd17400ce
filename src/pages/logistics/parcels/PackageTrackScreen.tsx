/*
 * Shows the parcel of one bill together with its waybill. Both are fetched in one load, and until
 * that gives a value the page has just a title and the load status. Then the parcel fills the card
 * at the top and the waybill, if it has a code, fills the part below. The foot bar leads to the
 * operation records and to the sheet that changes the status.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { useUnclearChanges } from '@client/base/events/useUnclearChanges';
import { useTranslation } from '@client/base/i18n/localization';
import { PackChangeType } from '@client/contract/packageTracking';
import type { Id } from '@client/contract/session';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { ScrollView } from 'react-native';
import { ButtonRow } from '@/components/button/ButtonRow';
import { FootBar } from '@/components/foot-bar/FootBar';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { SettingRow } from '@/components/setting-rows/SettingRow';
import { settingScreenStyles } from '@/components/setting-rows/settingScreenStyles';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { useStyles } from '@/theme/withPropsStyles';
import { LogisticsApi } from '../LogisticsApi';
import { PackageApi } from '../PackageApi';
import { packagesUpdateModal } from '../status-update/packagesUpdateModal';
import { WaybillFacts } from '../waybill-detail/WaybillFacts';

export interface PackageTrackParams {
  billId: Id;
}

/** The parcel of a bill: its status, and the track of its waybill. */
export function PackageTrackScreen({ navigation, route }: ScreenProps<'PackageTrack'>) {
  const { billId } = route.params;
  const { t } = useTranslation();
  const styles = useStyles(settingScreenStyles);
  const packageApi = useGlobalData(PackageApi);
  const logisticsApi = useGlobalData(LogisticsApi);
  const { value, error, reload } = useLoaded(async () => {
    // The two requests don't depend on each other, so they run side by side. If either fails the
    // whole load fails, and a retry sends both again.
    const [{ data: parcels }, { data: waybill }] = await Promise.all([
      packageApi.fetchPackageList({ jsonParam: { id: String(billId) } }),
      logisticsApi.fetchLogisticsBill({ billId }),
    ]);
    // The list request is reused with the id of the bill as its filter, so the parcel is the first
    // row. The optional steps also cover a response without data or without rows.
    const parcel = parcels?.rows?.[0];
    // A missing parcel is raised as an error so that it takes the same way as a failed request:
    // the message appears in the load status, with a retry. A missing waybill is no error and gets
    // an empty view further down.
    if (!parcel) throw new Error(t('_logistics.noParcel'));
    return { parcel, waybill };
  }, String(billId));
  useUnclearChanges(reload);
  const title = t('_logistics.track');

  if (!value) {
    return (
      <HeaderPage titleItem={title}>
        <LoadStatus error={error} onRetry={reload} />
      </HeaderPage>
    );
  }
  const { parcel, waybill } = value;
  const { billno, dwname, packFlagName, packTime } = parcel;
  // The sheet gets this page's navigation, and goes back with it after a save, so a successful
  // change also leaves this page. MANUAL records that the status was chosen by hand and not after
  // a scan.
  const changeStatus = () =>
    packagesUpdateModal.show({
      title: t('parcelStatus'),
      setType: PackChangeType.MANUAL,
      billId,
      billNo: billno,
      navigation,
    });
  const footer = (
    <FootBar underForm>
      <ButtonRow
        buttons={[
          { text: t('operationHistory'), onPress: () => navigation.navigate('OperationRecord', { billId }) },
          { kind: 'main', text: t('changePackageStatus'), onPress: changeStatus },
        ]}
      />
    </FootBar>
  );
  return (
    <HeaderPage titleItem={title} footer={footer}>
      <ScrollView contentContainerStyle={styles.column}>
        <SettingCard>
          <SettingRow
            label={t('parcelStatus')}
            note={packTime}
            value={packFlagName || t('_logistics.noStatus')}
          />
          <SettingRow label={t('parcelBillNo')} value={billno} />
          <SettingRow label={t('customer')} value={dwname} />
        </SettingCard>
        {waybill?.logisBillCode ? (
          <WaybillFacts
            logisticsBillCode={waybill.logisBillCode}
            providerId={waybill.providerId}
            checkPhoneNo={waybill.checkPhoneNo}
          />
        ) : (
          <EmptyView desc={t('_logistics.noWaybill')} />
        )}
      </ScrollView>
    </HeaderPage>
  );
}
