/*
 * Records a waybill number that the user already has, instead of ordering a parcel. The number is
 * typed or scanned into the shared `SetLogisticsStore`, which then looks up the company it belongs
 * to. Saving needs a number and a phone number. What follows depends on whether the save returns a
 * company: with one the waybill's page opens, without one the form just closes. Both ways end with
 * the same event, so that lists can load again.
 */
import { useLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useTranslation } from '@client/base/i18n/localization';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { scanSound } from '@client/vek-component/scan/scanSound';
import { observer } from 'mobx-react-lite';
import { ScrollView, View } from 'react-native';
import { useBookedScans } from '@/billing/scan/useBookedScans';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { settingScreenStyles } from '@/components/setting-rows/settingScreenStyles';
import type { Navigation } from '@/core/navigation/Navigation';
import { useStyles } from '@/theme/withPropsStyles';
import { ParcelBills } from './ParcelBills';
import type { SetLogisticsStore } from './SetLogisticsStore';

export const FillNumberTab = observer(function FillNumberTab({ navigation }: { navigation: Navigation }) {
  const { t } = useTranslation();
  const styles = useStyles(settingScreenStyles);
  const store = useLocalStore<SetLogisticsStore>();

  // Runs when either input loses focus and after a scan. An empty number asks nothing, and a
  // failed lookup is shown as an alert but doesn't stop the user from saving.
  function findCompany() {
    if (store.number) store.getProviderInfo().catch(alertHelper.alert);
  }

  // Shared by the scan page and `useBookedScans`. An empty code is ignored, so the number already
  // entered stays. The number must be set before `findCompany`, which reads it from the store.
  function takeCode(code: string | undefined) {
    if (!code) return;
    store.setNumber(code);
    scanSound.playSound(scanSound.ADD_MAT_SUCCESS_FILE);
    findCompany();
  }
  useBookedScans(takeCode);

  const scan = () =>
    navigation.navigate('Scan', {
      shouldGoBackWhenRecieve: true,
      type: 'barcode',
      completeHanlder: takeCode,
    });

  // Number and phone number are read before the request, so the event carries the number as it was
  // when the user pressed save, even if the input changes meanwhile.
  async function save() {
    const { number, mobile, routeParams } = store;
    const billIds = routeParams.id;
    if (!number) return alertHelper.alert(t('waybillNoRequired'));
    if (!mobile) return alertHelper.alert(t('waybillPhoneRequired'));
    const { ok, value: company } = await runWithLoading(() => store.save());
    if (!ok) return;
    // The save worked but gave no company. The event then has `manually` set and carries neither a
    // company nor an order id.
    if (!company) {
      navigation.goBack();
      EventBus.emit(EventTypes.LogisticsBillingSuccessed, {
        billIds,
        logisticsBillCode: number,
        manually: true,
      });
      return;
    }
    // Replaces the form, so that going back from the waybill doesn't lead to a form that has
    // already been saved.
    navigation.replace('LogisticsBillDetail', { id: String(billIds) });
    // `logisticsBillId` is read from the store only now, after the save, whereas `number` was
    // taken before it.
    EventBus.emit(EventTypes.LogisticsBillingSuccessed, {
      billIds,
      bizOrderId: store.logisticsBillId,
      logisticsBillCode: number,
      providerId: company.providerId,
    });
  }

  return (
    <View style={styles.page}>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.column}>
        <SettingCard>
          <FormEditCell
            arrowHidden
            title={t('logisticsCompany')}
            value={store.numberProvider?.name}
            placeholder={t('foundFromWaybillNo')}
          />
          <FormEditCell
            type="input"
            testID="waybillNumber"
            title={t('waybillNo')}
            value={store.number}
            placeholder={t('waybillNoHint')}
            valueAction={<HeaderIcon name="scan" label={t('_scan.title')} onPress={scan} />}
            onInput={(text) => store.setNumber(text)}
            onInputBlur={findCompany}
          />
          {!store.isMobileHidden && (
            <FormEditCell
              type="input"
              testID="waybillPhone"
              title={t('phoneNumber')}
              question={t('trackingPhoneHint')}
              value={store.mobile}
              placeholder={t('waybillPhoneHint')}
              keyboardType="phone-pad"
              onInput={(text) => store.setMobile(text)}
              onInputBlur={findCompany}
            />
          )}
        </SettingCard>
        <ParcelBills />
      </ScrollView>
      <FootBar underForm>
        <Button kind="main" text={t('save')} onPress={save} />
      </FootBar>
    </View>
  );
});
