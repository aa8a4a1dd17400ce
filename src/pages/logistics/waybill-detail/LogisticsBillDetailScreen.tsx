/*
 * Shows the waybill of one bill and lets the user print or cancel it. The store loads the waybill
 * by the id from the route, and the page draws from `store.bill`, which has three states:
 * undefined until a load has succeeded, null if the bill has no waybill, otherwise the waybill.
 * With null the page leads on to the form that makes one. Cancelling runs through the store first,
 * and other pages hear of it only once that has succeeded.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useUnclearChanges } from '@client/base/events/useUnclearChanges';
import { useTranslation } from '@client/base/i18n/localization';
import type { Id } from '@client/contract/session';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { observer } from 'mobx-react-lite';
import { ScrollView, View } from 'react-native';
import { ButtonRow } from '@/components/button/ButtonRow';
import { FootBar } from '@/components/foot-bar/FootBar';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { SettingRow } from '@/components/setting-rows/SettingRow';
import { settingScreenStyles } from '@/components/setting-rows/settingScreenStyles';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { useStyles } from '@/theme/withPropsStyles';
import { printWaybill } from '../printWaybill';
import { LogisticsBillDetailStore } from './LogisticsBillDetailStore';
import { WaybillFacts } from './WaybillFacts';

/**
 * `dwid` plays no part in loading the waybill. It is only handed on to the form that opens when
 * the bill has none.
 */
export interface LogisticsBillDetailParams {
  /** The bill that the waybill belongs to. */
  id: Id;
  /** The customer. */
  dwid?: Id;
  /** Called after the waybill has been cancelled. */
  callBack?(): void;
}

export const LogisticsBillDetailScreen = withLocalStore(
  observer(function LogisticsBillDetail({ navigation, route }: ScreenProps<'LogisticsBillDetail'>) {
    const { t } = useTranslation();
    const styles = useStyles(settingScreenStyles);
    const store = useLocalStore<LogisticsBillDetailStore>();
    // An `Id` need not be a string, but the store's `load` takes one. The same text is the key of
    // the load, the id in the cancel event and the id for printing.
    const id = String(route.params.id);
    const { error, reload } = useLoaded(() => store.load(id), id);
    useUnclearChanges(reload);
    const { bill } = store;

    // Each step depends on the one before: a refusal or a failed request returns early, so the
    // page stays open and nobody is told of a cancellation that did not happen. The event and
    // `callBack` come before `goBack`, so listeners are told before the page is left.
    async function cancel() {
      if (!(await askToConfirm(t('_logistics.askToCancel')))) return;
      if (!(await runWithLoading(() => store.cancelBill(), { success: t('shippingCancelled') })).ok) return;
      EventBus.emit(EventTypes.LogisticsBillingSuccessed, { billIds: id, isCancel: true });
      route.params.callBack?.();
      navigation.goBack();
    }

    // Covers both states without a waybill. Null is an answer, so the user is offered the form,
    // which replaces this page so that going back doesn't return to the empty view. Undefined
    // means nothing has loaded yet, and `LoadStatus` gets the error, if there is one, along with a
    // way to retry.
    if (!bill)
      return (
        <View style={styles.page}>
          <NavigationHeader titleItem={t('_logistics.title')} />
          {bill === null ? (
            <EmptyView
              desc={t('_logistics.noWaybill')}
              actionTitle={t('_table.FillLogis')}
              onActionHandler={() => navigation.replace('SetLogistics', { id, dwid: route.params.dwid })}
            />
          ) : (
            <LoadStatus error={error} onRetry={reload} />
          )}
        </View>
      );

    // Pairs of label and value; the label is also the React key of its row, so no two may be the
    // same. Bill numbers "A1,A2" become "A1, A2", and times are cut to 16 characters, which ends
    // "YYYY-MM-DD HH:mm:ss" at the minutes. Payer and pickup time are added only if `ordered` is
    // set: a `payType` of 1 names the receiver, 0 the sender.
    const facts = [
      [t('logisticsCompany'), bill.providerName || t('_logistics.typedNumber')],
      [t('parcelBillNo'), bill.billNos?.replaceAll(',', ', ')],
      [t('customer'), bill.customerName],
      [t('date'), bill.optime?.slice(0, 16)],
      ...(bill.ordered
        ? [
            [t('_logistics.payer'), t(bill.payType ? '_logistics.receiver' : '_logistics.sender')],
            [t('pickupTime'), bill.pickStartTime?.slice(0, 16) ?? t('anyTime')],
          ]
        : []),
    ];
    return (
      <View style={styles.page}>
        <NavigationHeader titleItem={t('_logistics.title')} />
        <ScrollView contentContainerStyle={[styles.column, { paddingBottom: 16 }]}>
          <WaybillFacts
            logisticsBillCode={bill.logisBillCode ?? ''}
            providerId={bill.providerId}
            checkPhoneNo={bill.checkPhoneNo}
            sendItem={bill.sendItem}
            receiveItem={bill.receiveItem}
          >
            {facts.map(([label = '', value]) => (
              <SettingRow key={label} label={label} value={value} />
            ))}
          </WaybillFacts>
        </ScrollView>
        <FootBar underForm>
          <ButtonRow
            buttons={[
              { kind: 'delete', text: t('_logistics.cancel'), onPress: cancel },
              { kind: 'main', text: t('_logistics.print'), onPress: () => printWaybill(id, navigation) },
            ]}
          />
        </FootBar>
      </View>
    );
  }),
  LogisticsBillDetailStore,
);
