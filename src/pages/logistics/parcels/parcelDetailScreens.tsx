/*
 * Shows a bill read-only, with a button that changes the status of its parcel. Two screens share
 * ParcelBill and differ in their store: one holds a sales bill, the other a delivery that needs
 * its own way of loading. ParcelBill opens the bill through useBillOpening and watches the bill
 * number in the store. That number is the sign that the bill has loaded: it brings up the button
 * and, after a scan, opens the status sheet.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { useLatestCallback } from '@client/base/util/useLatestCallback';
import { PackChangeType } from '@client/contract/packageTracking';
import type { Id } from '@client/contract/session';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import type { CoreBillFormStore } from '@/billing/CoreBillFormStore';
import { scanFeedback } from '@/billing/scan/scanFeedback';
import { BillFormFrame } from '@/billing/screen/BillFormFrame';
import { useBillOpening } from '@/billing/screen/useBillOpening';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { useNavigation } from '@/core/navigation/useNavigation';
import { SaleDeliverBillFormStore } from '@/pages/sale-flow/sale-deliver-form/SaleDeliverBillFormStore';
import { packagesUpdateModal } from '../status-update/packagesUpdateModal';
import { PackageTrackSaleBillStore } from './PackageTrackSaleBillStore';

export interface ParcelDetailParams {
  /** The delivered bill. */
  id: Id;
  /** The parcel was scanned: the sheet with its status opens as soon as the bill has loaded. */
  isAutoOpenPackActionsheet?: boolean;
}

interface ParcelBillProps {
  /**
   * Just the bill number is read from the form here. Both levels are optional because there is no
   * form model until a bill has loaded.
   */
  store: CoreBillFormStore & { readonly formModel?: { billno?: string } };
  params: ParcelDetailParams;
  restNumLabel?: string;
  /**
   * Left out for a sales bill. A delivery passes its own function, since its store takes the bill
   * from route parameters.
   */
  load?(): Promise<unknown>;
}

/** A read-only bill with the status of its parcel. */
const ParcelBill = observer(function ParcelBill({ store, params, restNumLabel, load }: ParcelBillProps) {
  const { id: billId, isAutoOpenPackActionsheet: isScanned = false } = params;
  const { t } = useTranslation();
  const navigation = useNavigation();
  const billNo = store.formModel?.billno;
  useBillOpening(store, { id: String(billId) }, { load });

  const changeStatus = useLatestCallback(() => {
    // The sheet needs the bill number, so a call before the bill has loaded does nothing.
    if (!billNo) return;
    // The type follows how the page was reached. After a scan, the button in the bottom bar sends
    // SCAN too, not just the sheet that opened by itself.
    const setType = isScanned ? PackChangeType.SCAN : PackChangeType.MANUAL;
    packagesUpdateModal.show({ title: t('parcelStatus'), setType, billId, billNo, navigation });
  });
  // On the first render of a scanned parcel billNo is still undefined and nothing opens. The
  // effect runs again when the number arrives, which works because the component is an observer of
  // the store.
  useEffect(() => {
    if (isScanned && billNo) changeStatus();
  }, [isScanned, billNo, changeStatus]);

  return (
    <BillFormFrame
      store={store}
      config={{
        headerRight: (
          <HeaderWord
            text={t('operationHistory')}
            onPress={() => navigation.navigate('OperationRecord', { billId })}
          />
        ),
        // The goods are sent already.
        onScannerCode: scanFeedback.notCounted,
        rows: { isReadOnly: true, restNumLabel },
        bottomBar: {
          showConfirm: billNo !== undefined,
          confirmTitle: t('changePackageStatus'),
          onConfimClick: changeStatus,
        },
      }}
    />
  );
});

export const SaleBillDetailScreen = withLocalStore(function SaleBillDetail({
  route: { params },
}: ScreenProps<'PackageTrackSaleBillDetail'>) {
  const store = useLocalStore<PackageTrackSaleBillStore>();
  const { t } = useTranslation();
  return <ParcelBill store={store} params={params} restNumLabel={t('_statistics.unDeliver')} />;
}, PackageTrackSaleBillStore);

export const SaleDeliveryDetailScreen = withLocalStore(function SaleDeliveryDetail({
  route: { params },
}: ScreenProps<'PackageTrackDeliveryDetail'>) {
  const store = useLocalStore<SaleDeliverBillFormStore>();
  return (
    <ParcelBill
      store={store}
      params={params}
      load={() => {
        // The parameters have to be set before load() runs, as they carry the id of the bill to
        // fetch.
        store.setRouteParam({ pk: params.id, disabled: true, hideFileIdItem: true });
        return store.load();
      }}
    />
  );
}, SaleDeliverBillFormStore);
