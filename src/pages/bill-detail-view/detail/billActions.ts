/*
 * Builds the handlers behind a bill's action buttons, keyed by action. Each handler works on the
 * store for data and requests, and on the host for whatever depends on where the buttons are
 * shown: navigation, closing, reloading and opening a copy. Handlers that change the bill mostly
 * follow one path: ask, send the request under a loading indicator, then reload only if it
 * succeeded. Handlers that open a route close the host first.
 */
import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { numberOf } from '@client/base/math/numberOf';
import { isIdSet } from '@client/base/util/isIdSet';
import { BillType } from '@/billing/BillType';
import type { BillFormRoute } from '@/billing/kinds/defineKind';
import { labelLines } from '@/billing/lines/labelSections';
import { isSet, partnerOf } from '@/billing/SavedBill';
import { askToVoid } from '@/billing/save/askToVoid';
import type { BillFormParams } from '@/billing/screen/BillFormParams';
import { type CopySource, type CopyTarget, copyAs, copyOriginOf, copyTo } from '@/billing/screen/copyAs';
import type { Navigation } from '@/core/navigation/Navigation';
import type { OpenRoute, RouteName, RouteParams } from '@/core/navigation/RouteParamList';
import { type LabelSection, openBillLabels } from '@/core/print/openBillLabels';
import { PrintBarcodeType } from '@/core/print/PrintBarcodeType';
import { PrintSvc } from '@/core/print/PrintSvc';
import { BuryingPointSvc } from '@/core/usage/BuryingPointSvc';
import { mayUseDelivery } from '../deliveries/deliveryRights';
import { eSign } from '../e-signature/eSign';
import { eventType } from '../e-signature/signRequest';
import { billETicketModal } from '../e-ticket/BillETicketModalView';
import { changeHistoryOf } from '../history/changeHistoryOf';
import { showPrintPreview } from '../preview/PreviewPrintContent';
import { shareBill } from '../share/shareBill';
import type { BillDetailStore } from './BillDetailStore';
import { terminatesPartly } from './billButtons';
import type { StyleEntry } from './styleEntries';

/** What the actions of the page and of the side panel differ in. */
export interface ActionHost {
  navigation: Navigation;
  /** Closes whatever would cover a route or a dialog that an action opens. */
  close(): unknown;
  /** Loads the bill again, and reports its own failure. */
  reload(): Promise<unknown>;
  /**
   * Receives the target form and its prepared parameters; isCopyAs tells a copy into a chosen kind
   * from a plain copy.
   */
  openCopy(route: BillFormRoute, params: BillFormParams, isCopyAs: boolean): void;
  /**
   * Offered by copyas only. A plain copy goes to the form of the bill's own kind.
   */
  copyTargets: readonly CopyTarget[];
  /** Replaces the share sheet of the electronic ticket. */
  onShareTicket?(): void;
  /**
   * Runs first after printing, before the change is announced and the bill is reloaded.
   */
  onPrinted?(): void;
  /**
   * Runs after the bill has been voided, and is awaited. No reload follows it here, so the host
   * decides what becomes of the view.
   */
  onDisabled(): unknown;
}

export const COPY_TARGETS: readonly CopyTarget[] = [
  'sale',
  'saleOrder',
  'purchase',
  'purchaseOrder',
  'transferOut',
  'inventory',
  'saleReturn',
];

/**
 * Maps a style's summary and lines to the names that the label page takes. The count is the summed
 * quantity of all lines, so lines of 2 and 3 pieces give 5.
 */
const labelSection = ({ overData: style, data }: StyleEntry): LabelSection => ({
  overData: {
    styleCode: style.show_mat_propdres_styleid,
    styleName: style.mat_propdres_style_name,
    count: style.num,
    styleId: style.mat_propdres_styleid,
    fileId: style.mat_propdres_style_fileid,
  },
  data: labelLines(data),
});

/** The actions that the detail page and the side panel share. Each reports its own outcome. */
export function billActions(store: BillDetailStore, host: ActionHost) {
  const { t } = i18n;
  // These values are read once, when billActions is called. A later load doesn't change bill in
  // handlers that already exist, so the handlers must be built again to see new data. The empty
  // default keeps them from throwing before a bill is there.
  const { billId, billType, kind, detail, tradeSide, data: bill = {} } = store;
  // Undefined for a kind without a form of its own: copy then does nothing, and edit falls back to
  // the delivery form.
  const form = kind.routes?.form;
  const printSvc = container.resolve(PrintSvc);

  // The host is closed before the route opens, so that it can't cover it. The print service and
  // the label page get this function too, and their routes open the same way.
  const navigate: OpenRoute = (name: RouteName, params?: RouteParams<RouteName>) => {
    host.close();
    host.navigation.navigate(name, params);
  };

  // A declined question or a failed request ends here without a reload, so the shown bill stays as
  // it was.
  async function change(question: string, request: () => Promise<unknown>, success: string) {
    if ((await askToConfirm(question)) && (await runWithLoading(request, { success })).ok)
      await host.reload();
  }

  const copySource = (isCopyAs: boolean): CopySource => ({
    // A copied purchase keeps the discounts that were agreed with the provider.
    lines: (route, isReturn) =>
      store.getCopyData(isCopyAs ? route : undefined, isReturn, tradeSide === 'purchase'),
    customer: tradeSide === 'sale' ? store.customerInfo : undefined,
    // Works without a partner as well: dwId and dwName are then undefined.
    editOwedGoods() {
      const { id: dwId, name: dwName } = partnerOf(bill) ?? {};
      navigate('OweEditor', { dwId, dwName, billNo: bill.billno });
    },
    skipsStockCheck: tradeSide !== 'sale',
    // A plain copy of a purchase keeps its prices.
    origin: isCopyAs || tradeSide === 'sale' ? copyOriginOf(kind) : {},
    // The route is spread in last, so routeOfCopiedBill wins over a value of that name in the
    // prepared parameters.
    open(route, params) {
      host.close();
      host.openCopy(route, { ...params, routeOfCopiedBill: route }, isCopyAs);
    },
  });

  const share = () => shareBill(billId, billType);

  // The right is checked before the question, so that nobody confirms a print that is then
  // refused. Only deliveries need the extra right; a kind without a print type is turned down with
  // the same message.
  async function print() {
    const { printType } = kind;
    const deliverHistory = billType === BillType.SaleDeliver;
    if (printType === undefined || (deliverHistory && !mayUseDelivery('print')))
      return toast.show(t('noPermission'));
    if (!(await askToConfirm(t('_bill.askToPrint')))) return;
    const callback = () => {
      host.onPrinted?.();
      // Lists show whether a bill was printed.
      store.announceChange();
      // Not awaited, since reload reports its own failure and the print service has nothing to
      // wait for.
      void host.reload();
    };
    const request = {
      printType,
      param: { pk: billId, deliverHistory },
      callback,
      navigateCallBack: host.close,
    };
    printSvc.printBill(request, { navigate });
  }

  // Two action keys open this one page, as different callers list different keys.
  const openTerminations = () => navigate('FinishRecord', { billId, billType });

  return {
    share,
    print,
    finishRecord: openTerminations,
    partlyTerminalRecord: openTerminations,
    copy: () => form && copyTo(copySource(false), form),
    copyas: () => copyAs(copySource(true), host.copyTargets),
    printPreView: () => showPrintPreview({ pk: billId, type: billType }),

    edit() {
      // The sales form takes an additional flag, so it is told apart from the other forms. A kind
      // without a form is treated as a delivery, and needs the right to see delivery details.
      if (form === 'SaleBillForm') navigate(form, { id: billId, isOnlyReturnGoods: false });
      else if (form) navigate(form, { id: billId });
      else if (mayUseDelivery('detail')) navigate('SaleDeliverBillForm', { pk: billId });
      else toast.show(t('noPermission'));
    },

    openPartner() {
      const partner = partnerOf(bill);
      if (partner)
        navigate(tradeSide === 'purchase' ? 'ProviderInfo' : 'CustomerInfoNew2', { id: partner.id });
    },

    checkTicket() {
      // A ticket that is still open is dismissed before the new one is shown with this bill's
      // callbacks.
      billETicketModal.dismiss();
      const onShareClick = host.onShareTicket ?? share;
      billETicketModal.show({ billid: billId, billType, onPrintClick: print, onShareClick });
    },

    // Where the account terminates line by line, a page takes over and no question is asked here.
    // Otherwise the whole bill is finished after a confirmation, and the host is closed beforehand
    // so that it doesn't cover the dialog. The usage message goes out before the question, hence
    // also when the user then declines.
    async finish() {
      const { finish } = detail;
      if (!finish) return;
      if (terminatesPartly(store)) return navigate('SaleFinishOwe', { billId, billType });
      host.close();
      if (finish.usagePoint) container.resolve(BuryingPointSvc).sendBuyingPointMessage(finish.usagePoint);
      await change(t(finish.question), () => store.finishBill(), t('orderEnded'));
    },

    eSingture() {
      host.close();
      const { navigation } = host;
      return runWithLoading(() => eSign.show({ event: eventType.SALE, param: { pk: billId }, navigation }));
    },

    changeHistory: () => navigate('BillChangeHistory', changeHistoryOf(kind, billId)),

    /** Opens the page that sets how many labels each line gets. */
    printBarcode: () =>
      openBillLabels(
        printSvc,
        { navigate },
        { skus: [...store.spuMap.values()].map(labelSection), billType },
      ),

    /** Prints one label for each piece that the bill takes, at once. */
    printBarCode: () =>
      printSvc.showPrintAlertByConfigs({
        type: PrintBarcodeType.PRINT_BATCH,
        skus: [...store.spuMap.values()].flatMap(({ data }) => data).filter(({ num }) => numberOf(num) > 0),
      }),

    // The same store call is made for setting and for undoing the mark; only the question depends
    // on the current state. The mark for delivered goods works alike.
    setInvdisflag: () =>
      change(
        t(isSet(bill.invdisflag) ? 'confirmUndoReadyMark' : 'confirmMarkGoodsReady'),
        () => store.setInvdisflag(),
        t('billActionDone'),
      ),

    setShipflag: () =>
      change(
        t(isSet(bill.mainextend_shipFlag) ? 'confirmUndoDeliveredMark' : 'confirmMarkDelivered'),
        () => store.setShipFlag(),
        t('billActionDone'),
      ),

    // A bill without a payment number can't be refunded and gets an explanation instead of the
    // question.
    async refund() {
      if (!bill.paymentNo) return alertHelper.alert(t('refundErrorText'));
      if (!(await askToConfirm(t('refundRemindText')))) return;
      if (!(await runWithLoading(() => store.refundAggregatePay())).ok) return;
      // The alert isn't awaited, so the bill is loaded again while the message may still be on
      // screen. Closing the host is left to the alert.
      alertHelper.alert(t('refundDone'), host.close);
      await host.reload();
    },

    // Uses the same test as the button's title, so "view" leads to the existing record and "fill
    // in" to the form. Only the form needs the address.
    logistics() {
      const { dwid = '', addr, logisAddressId } = bill;
      if (store.hasLogistics) navigate('LogisticsBillDetail', { id: billId, dwid });
      else navigate('SetLogistics', { id: billId, dwid, addr, logisAddressId });
    },

    async discard() {
      // Gives askToVoid a way to fetch the bill anew. It returns store.data as it is after the
      // load, since bill still holds the earlier state.
      const load = async () => {
        await store.load();
        return store.data;
      };
      if (!(await askToVoid(kind, billId, load))) return;
      const { ok } = await runWithLoading(() => store.disableBill(), { success: t('voided') });
      if (ok) await host.onDisabled();
    },

    // A sales bill is identified by billno, any other kind by orderno. The warehouse fields are
    // left out altogether when no warehouse id is set, rather than sent empty.
    wmsPick() {
      const { billno, orderno, prodate, invid, show_invid: invName } = bill;
      const billNo = billType === BillType.Sale ? billno : orderno;
      navigate('WMSModule', { billNo, prodate, ...(isIdSet(invid) && { invid, invName }) });
    },
  };
}
