/*
 * Builds the functions behind the buttons and links of the success page, for one store and one
 * navigation object. Bottom buttons all arrive at a single handler that branches on their type,
 * while the links have a function each. Work on the server goes through the store or a service,
 * mostly under a loading indicator, and changes that other pages display are announced through the
 * event of the bill's kind.
 */
import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { goHomeRoot } from '@client/base/window/duoNavigation';
import { DeliverType } from '@client/contract/DeliverType';
import type { PrintType } from '@client/contract/printTypes';
import { CommonActions } from '@react-navigation/native';
import { BillType } from '@/billing/BillType';
import { kindOf } from '@/billing/kinds/allKinds';
import type { PdfExport, SuccessButton } from '@/billing/save/BillSuccessConfig';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import type { Navigation } from '@/core/navigation/Navigation';
import { PrintSvc } from '@/core/print/PrintSvc';
import { UserEvent } from '@/core/usage/UserEventStatisticsSvc';
import { eSign } from '@/pages/bill-detail-view/e-signature/eSign';
import { eventType } from '@/pages/bill-detail-view/e-signature/signRequest';
import { showShareDocument } from '@/pages/bill-detail-view/share/ShareDocument';
import { askWaybillNumber } from '@/pages/logistics/askWaybillNumber';
import { showAggregatePay } from './aggregate-pay/AggregatePayMethodScreen';
import type { BillSuccessStore } from './BillSuccessStore';

/** What the buttons and links of the success page do. */
export function successActions(store: BillSuccessStore, navigation: Navigation) {
  const { pk = '', billNo, billType, dwid, addr, customerName, listScreen, payload } = store.config;

  /** Returns to the page if it is open, as the form of the saved bill usually is. */
  const goTo = (route: string, params?: object) =>
    navigation.dispatch(CommonActions.navigate(route, params, { pop: true }));

  // Printing a delivery bill needs its id under ids as well, plus the history flag; for other
  // types the spread of false adds nothing. After a save of several bills the event carries no pk,
  // since a single one would name only one of them.
  function print(printType: PrintType) {
    const param = { pk, ...(billType === BillType.SaleDeliver && { ids: pk, deliverHistory: true }) };
    // Lists show whether a bill was printed.
    const callback = () => kindOf(billType)?.event?.emit(store.billIds.length > 1 ? undefined : { pk });
    container.resolve(PrintSvc).printBill({ printType, param, callback }, navigation);
  }

  /** The lists and the customer's page still show the bill as it was saved. */
  function setPaid() {
    // Runs both when the panel reports a payment and when the bill turns out to be paid already.
    store.setAggregatePayStatus(true);
    kindOf(billType)?.event?.emit({ pk });
  }

  const inputLogisNo = () =>
    askWaybillNumber(
      {
        number: store.logisNo,
        placeholder: store.billIds.length > 1 ? i18n.t('oneWaybillNoForAllBills') : undefined,
        onConfirm(number) {
          // Storing an empty number would only remove the one that the bill has.
          if (!number) return toast.show(i18n.t('enterOrScanWaybillNo'));
          // The number must be in the store before the next call, which takes no argument.
          store.logisNo = number;
          void runWithLoading(() => store.setLogisNoToSaleDeliver());
        },
      },
      navigation,
    );

  function exportPdf(request: PdfExport) {
    toast.loading();
    void store.docSvc.downloadPdf(request.target, request, (error, source, shareUrl) => {
      // Comes before the check for a source, so the indicator disappears after a failure too. A
      // missing source means failure, and the error is then shown instead of the PDF page.
      toast.dismissLoading();
      if (!source) return alertHelper.alert(error);
      // The number is put in front only if the bill has one; otherwise the request's title stands
      // alone.
      const title = billNo ? punctuate`${i18n.t('billNoField')}：${billNo}-${request.title}` : request.title;
      navigation.navigate('PDF', { title, source, needShare: true, shareUrl });
    });
  }

  return {
    handleClickBottomBtn(item: SuccessButton) {
      switch (item.type) {
        case 'print':
          // Compares with undefined, so that a print type of 0 would still be printed.
          if (item.printType !== undefined) print(item.printType);
          return;
        case 'backRoot':
          goHomeRoot(navigation, () => master_navigate('HomeTab'));
          EventBus.emit(EventTypes.backToHomeTabEvent);
          return;
        case 'billAgain':
          // The empty list comes first, so goods in the item's payload replace it; without them
          // the form receives no goods.
          if (item.screen) goTo(item.screen, { skus: [], ...item.payload });
          return;
        case 'inputLogisNo':
          return inputLogisNo();
        case 'exportPdf':
          if (item.payload.target) exportPdf(item.payload);
      }
    },

    openList() {
      if (listScreen) goTo(listScreen, payload?.listScreen);
    },

    async sign() {
      const options = { isSeprateIpad: store.userStore.isSeprateIpad };
      await runWithLoading(() => eSign.show({ event: eventType.SALE, param: { pk }, navigation, options }));
    },

    openLogistics() {
      // Once logistics are set there is nothing to book, so the link leads to the details of the
      // existing shipment.
      if (store.isSetLogistics) return navigation.navigate('LogisticsBillDetail', { id: pk });
      const { unshippedIds, billInfo } = store;
      // Only bills not yet shipped are passed on, as one text: ids 7 and 9 become "7,9".
      const id = unshippedIds.join();
      const logisAddressId = billInfo?.logisAddressId;
      // Goods for several addresses go out in parcels of their own, so the page names their bills.
      const isMerge = store.billIds.length > 1 && !customerName;
      // Three bills without a customer name make a merge, which passes dwids and leaves out the
      // address fields. A single bill, or several with a customer name, takes the other form with
      // that one address.
      navigation.navigate(
        'SetLogistics',
        isMerge ? { id, dwids: dwid, isMerge } : { id, logisAddressId, dwid, billType, addr, customerName },
      );
      // Counts openings of the booking page only, as the details page returned earlier.
      store.userEventStatisticsSvc.onEventWithLabel(UserEvent.Logistics);
    },

    shareDelivery() {
      // Orders are delivered by sales bills.
      const isSale = store.config.deliverType === DeliverType.SaleOrder;
      showShareDocument({ billId: pk, billType: isSale ? BillType.Sale : BillType.SaleDeliver });
    },

    async collectPayment() {
      // Asks for the current status first, because the customer may have paid since the page was
      // opened.
      const { ok, value: isPaid } = await runWithLoading(() => store.getBillPayStatus());
      // With the status unknown, neither the panel is opened nor the bill marked as paid.
      if (!ok) return;
      if (!isPaid) return showAggregatePay({ billType, pk, billPayStatusChange: setPaid });
      alertHelper.alert(i18n.t('billAlreadyPaid'));
      setPaid();
    },
  };
}

/**
 * Derived from the returned object, so components that take the actions follow a change here
 * without a second declaration.
 */
export type SuccessActions = ReturnType<typeof successActions>;
