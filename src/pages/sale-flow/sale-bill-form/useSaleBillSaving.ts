import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import type { BillFormItem } from '@/billing/items/billFormItem';
import { askPayment } from '@/billing/items/itemPickers';
import { PayKey } from '@/billing/money/payWays';
import { hasVerifycode, storedValuePay } from '@/billing/sales/storedValue';
import { checkOpenWithoutPartner } from '@/billing/save/checkPayment';
import {
  checkBusinessDate,
  checkLastPrice,
  checkNotEmpty,
  checkQuantities,
  checkReturnLines,
  savePendingBill,
} from '@/billing/save/saveChecks';
import { NEW_BILL } from '@/billing/screen/BillFormParams';
import { isStraightSave, useSaveRoad } from '@/billing/screen/useSaveRoad';
import { detail_navigate } from '@/core/navigation/masterDetailNav';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { SaleBillFormStore } from './SaleBillFormStore';

/** The main button, the pending save and the pay-way block of the sales bill. */
export function useSaleBillSaving(store: SaleBillFormStore) {
  const navigation = useNavigation();
  const skipsSettlement = store.appStore.isWms || store.isReturnRestocked;
  /** `checkMoneyNow` asks about money that no pay field holds yet. Until it is answered, the balance seems to pay it. */
  const asksAboutMoney = () => !skipsSettlement && store.payment.unseenMoney?.isFilledIn === false;
  /** Only a bill that was saved before stays on the form. */
  const keepsBill = store.isEdit && !store.isFromPending;

  function startNextBill() {
    navigation.setParams({ ...NEW_BILL, oweEdit: undefined, billAgainWithCustomer: undefined });
  }

  const road = useSaveRoad(store, {
    checks: [
      checkNotEmpty,
      // On the settlement page the payment is still to change, so the code is asked for there.
      () => !isStraightSave(store) || asksAboutMoney() || hasVerifycode(store),
      checkLastPrice,
      checkBusinessDate,
      checkQuantities,
      checkReturnLines,
    ],
    skipsSettlement,
    maySave: () => (skipsSettlement || hasVerifycode(store)) && checkOpenWithoutPartner(store),
    settlement: () => ({
      ...storedValuePay(store),
      disableCloseWhenSave: () => !asksAboutMoney() && store.checkNeedVerifycode(),
      onFormItemValueClick,
    }),
    afterSaved: keepsBill ? undefined : startNextBill,
  });

  function handleClickAgencyItem() {
    const { agencyPayData: agency, waybillNo, totalsum, amountToCollect } = store;
    // The settlement panel of a pad has closed for the page.
    const isPanel = store.usertStore.horizontalMode;
    detail_navigate('SaleBillAgencyEdit', {
      data: {
        logis_billno: waybillNo,
        ...agency,
        totalsum: String(totalsum),
        finpay_agency: String(amountToCollect || ''),
      },
      editCompletedHandler: () => isPanel && road.showSettlement(),
      completeHandler(result) {
        store.setAgencyPayData(result);
        if (isPanel) road.showSettlement();
        else EventBus.emit(EventTypes.BillSettlementForceUpdate);
      },
    });
  }

  function onFormItemValueClick(item: BillFormItem) {
    if (item.key === PayKey.agency) handleClickAgencyItem();
    else askPayment(item, store, () => store.refreshBalancePayItem());
  }

  const park = () => savePendingBill(store, startNextBill, { listsReturns: true });

  const { onFormItemTitleClick, handleUnPay } = storedValuePay(store);
  const showsPayment = store.bizParamStore.isShowMoney() && isStraightSave(store);
  return {
    ...road,
    park,
    payment: showsPayment && { onFormItemTitleClick, onFormItemValueClick, handleUnPay },
  };
}
