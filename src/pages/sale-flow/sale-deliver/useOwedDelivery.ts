/*
 * Connects the buttons and scanners of the delivery page to its store. Codes from the scan page
 * and from booked scans share one handler, while RFID tags go to the store by a path of their own.
 * The hook keeps no state: each handler reads the store's current choice when it runs. Delivering
 * and setting aside both pass through the same readiness check before anything is saved.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { DeliverType } from '@client/contract/DeliverType';
import type { OwedBill } from '@client/contract/owedGoods';
import { PrintType } from '@client/contract/printTypes';
import { linesToBook } from '@client/vek-component/line-choice/askAboutHidden';
import { BillType } from '@/billing/BillType';
import { RFIDResultViewModal } from '@/billing/rfid/RFIDResultViewModal';
import { scanFeedback } from '@/billing/scan/scanFeedback';
import { useBookedScans } from '@/billing/scan/useBookedScans';
import type { Navigation } from '@/core/navigation/Navigation';
import type { PrintSvc } from '@/core/print/PrintSvc';
import { deliverAndShow } from './deliverAndShow';
import { isCharge, toBillLine } from './owedGroups';
import { showRfidScanFailedModal } from './RfidScanFailedModal';
import type { DeliverGroup, SaleDeliverNewBillStore } from './SaleDeliverNewBillStore';

/** The handlers of the page's buttons and scanners. */
export function useOwedDelivery(store: SaleDeliverNewBillStore, navigation: Navigation, printSvc: PrintSvc) {
  const { t } = useTranslation();

  /** Tells the user what is missing. Other charges can be sent without goods. */
  function isReady(groups: readonly DeliverGroup[]): boolean {
    // One usable line is enough: quantities 0, 0 and 2 pass. If lines exist but all are at 0 and
    // none is a charge, the user is asked for a quantity, and with no lines at all to select
    // goods.
    const lines = groups.flatMap((group) => group.lines);
    const isReady = lines.some(({ detail, num }) => num > 0 || isCharge(detail));
    if (!isReady) toast.show(t(lines.length ? 'enterOwedDeliveryQuantityFirst' : 'selectGoodsFirst'), 2);
    return isReady;
  }

  async function handleCode(code: string) {
    try {
      const { type, info } = await store.scanDataSvc.parseCode({ code });
      // The await matters: returning the bare promise would let a rejection bypass the catch
      // below, and the scanner would give no sign of failure.
      if (type === 'goodsCode') return await store.handleGoodsCodeScan({ code });
      if (type !== 'billCode') return scanFeedback.unknown();
      // The id is stored first because load takes no argument and can learn of it only through the
      // store.
      store.setBillId({ billId: info.billId ?? '' });
      await store.load();
    } catch (error) {
      scanFeedback.failed(error as Error);
    }
  }

  useBookedScans(handleCode);

  return {
    async deliver() {
      // If no lines come back, groups is falsy too and the delivery ends here without a message.
      const lines = await linesToBook(store.choice, ({ bill }) => bill.dwName);
      const groups = lines && store.groupsOf(lines);
      // The callback may run twice with the same groups: first with an empty passed, then with
      // skipMsgIds once the user has confirmed a warning.
      if (groups && isReady(groups)) await deliverAndShow((passed) => store.save(groups, passed), navigation);
    },

    async setAside() {
      const groups = store.checkGroupData;
      // Checked before the question, so the user is never asked to confirm an empty choice.
      if (!isReady(groups)) return;
      if (!(await askToConfirm(t('_deliver.setAsideQuestion', { num: store.checkedTotalNum })))) return;
      await runWithLoading(() => store.saveToWaitDeliver(groups), { success: t('added') });
    },

    async toggleLock(bill: OwedBill) {
      // The text is chosen before the call, because isLocked may answer differently once the lock
      // has been toggled.
      const success = store.isLocked(bill) ? t('unlockSuccess') : t('lockSuccess');
      const { ok, value: refusal } = await runWithLoading(() => store.toggleLock(bill));
      // A call can succeed and still resolve with a refusal, so that is looked at first. Testing
      // only ok would report success for a lock that was refused.
      if (refusal) alertHelper.alert(refusal);
      else if (ok) toast.success(success);
    },

    scan() {
      navigation.navigate('Scan', {
        shouldGoBackWhenRecieve: true,
        type: 'barcode',
        completeHanlder: handleCode,
      });
    },

    // Charges are left out of the lines given to the reader, since they are not goods that could
    // carry a tag. The toast appears only if the store reports no failed reads; otherwise those
    // are listed in a dialog.
    readTags() {
      RFIDResultViewModal.showRFIDResultView({
        isWant: true,
        isDeliver: true,
        billType: BillType.SaleOrder,
        skus: store.choice.lines.filter((line) => !isCharge(line)).map(toBillLine),
        navigation,
        onConfirm(tags) {
          const failed = store.handleRfidScan(tags);
          if (failed.length) showRfidScanFailedModal({ res: failed });
          else toast.success(t('added'), 2);
        },
      });
    },

    async print() {
      // With no bill checked, the joined ids are empty and the user is told to choose bills. The
      // same bills are later passed to onPrinted.
      const bills = store.checkedRows;
      const ids = bills.map(({ id }) => id).join();
      if (!ids) return toast.show(t('chooseBillsToPrint'));
      if (!(await askToConfirm(t('_bill.askToPrint')))) return;
      const isOrder = store.pageMode === DeliverType.SaleOrder;
      const printType = isOrder ? PrintType.SaleOrderOwingBill : PrintType.SaleWaitDeliver;
      // The ids travel under different names: orders use ids together with the deliver type, other
      // bills use pk.
      const param = isOrder ? { ids, deliverType: DeliverType.SaleOrder } : { pk: ids };
      // The promise is not awaited, so its rejection has to be caught here to reach the user as an
      // alert.
      const callback = () => void store.onPrinted(bills).catch(alertHelper.alert);
      printSvc.printBill({ printType, param, callback }, navigation);
    },
  };
}
