/*
 * Supplies the handlers that need the full detail page: annotations, settlement, tracking and owed
 * goods. Like the shared handlers, they are built from a snapshot of the store's bill and must be
 * built again after a load. Saves go through the store and are followed by a reload even when they
 * fail, though the two save helpers differ in whether they wait for it.
 */
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { numberOf } from '@client/base/math/numberOf';
import { isIdSet } from '@client/base/util/isIdSet';
import { partnerOf, remarkOf, restOf } from '@/billing/SavedBill';
import { showCentredPanel } from '@/components/side-panel/showCentredPanel';
import { detail_reset } from '@/core/navigation/masterDetailNav';
import type { RouteParams } from '@/core/navigation/RouteParamList';
import { paramPlace } from '@/pages/mine/settings/params/paramTree';
import { showAccessoryView, showRemark } from './annotationSheets';
import type { ActionHost } from './billActions';
import type { NewBillDetailStore, SaveFields } from './NewBillDetailStore';

/**
 * The width is used twice, for the panel itself and as a parameter of the route inside it, so both
 * stay in step.
 */
const COLLECT_PANEL = { width: 540, height: 560 };

/** The actions that only the detail page has. Each reports its own outcome. */
export function pageActions(
  store: NewBillDetailStore,
  { navigation, reload }: Pick<ActionHost, 'navigation' | 'reload'>,
) {
  const { t } = i18n;
  const { billId, billType, data: bill = {} } = store;

  // Passed to the sheets as their save callback.
  async function annotate(fields: SaveFields) {
    try {
      await store.save(fields);
    } catch (error) {
      // The next try needs the bill as a colleague has changed it.
      void reload();
      // Thrown on so that the sheet sees the failure, shows it and keeps the input. Swallowing it
      // would close the sheet as if the save had worked.
      throw error;
    }
    // Awaited, so the sheet closes only once the page has the new bill.
    await reload();
  }

  // The reload isn't awaited, so the payment screen gets its answer at once. An error from the
  // save still reaches that screen, because finally doesn't catch it.
  async function saveSettlement(fields: SaveFields) {
    try {
      await store.save(fields);
    } finally {
      // Also after a failure, since only the response may have been lost.
      void reload();
    }
  }

  return {
    remark: () =>
      showRemark({ rem: remarkOf(bill), onSaveClick: (remark) => annotate({ isFile: false, remark }) }),

    fileid: () =>
      showAccessoryView({ fileid: bill.fileid, onSaveClick: (fileid) => annotate({ isFile: true, fileid }) }),

    // With a linked unpaid bill, a balance of 80 opens that bill and one of -80 goes on to the
    // payment screen. That screen opens in a centred panel in horizontal mode and as a route
    // otherwise.
    settle() {
      const { unpaidbillid: unpaidId } = bill;
      // A deposit is offset where the unpaid bill is paid.
      if (isIdSet(unpaidId) && numberOf(bill.finpay_balance) > 0)
        return navigation.push('NewBillDetail', { id: unpaidId });
      const params: RouteParams<'CollectPayment'> = {
        customer: store.customerInfo,
        isFromBill: false,
        billId,
        oweMoney: bill.finpay_balance,
        billType,
        save: saveSettlement,
      };
      if (!store.userStore.horizontalMode) return detail_reset('CollectPayment', params);
      showCentredPanel(
        { route: 'CollectPayment', params: { ...params, width: COLLECT_PANEL.width } },
        { ...COLLECT_PANEL, maskClosable: false },
      );
    },

    collectRecord: () => navigation.navigate('CollectionRecordScreen', { billId, billData: bill }),

    // The optional key is handed on to the tracking page; without it activeKey is undefined.
    changeTrack(activeKey?: 'send') {
      const { billno, orderno, shopid } = bill;
      navigation.push('BillChangeTrack', {
        billid: billId,
        billno,
        orderno,
        billType: Number(store.kind.serverType),
        activeKey,
        shopid,
      });
    },

    // The button also shows when only one of the two conditions holds, so both are checked here.
    // Missing owed goods are reported first, as turning on the setting wouldn't help then.
    oweEdit() {
      if (restOf(bill) <= 0) return toast.show(t('billHasNoOwedGoods'));
      if (!store.bizParamStore.isSeparateMode) {
        const place = paramPlace('sales_deliver_separate_mode');
        return toast.show(t('turnOnSeparateDelivery', { place }));
      }
      const { id: dwId, name: dwName } = partnerOf(bill) ?? {};
      navigation.navigate('OweEditor', {
        dwId,
        dwName,
        balance: store.customerInfo?.balance,
        billNo: bill.billno,
      });
    },

    async deleteOweReopen() {
      const title = t('sale_bill_split_owe_confirm_title');
      if (!(await askToConfirm(t('sale_bill_split_owe_confirm_message'), { title }))) return;
      const { ok } = await runWithLoading(() => store.deleteOweAndReopen(), {
        success: t('sale_bill_split_owe_success'),
        // The error's own message is preferred; an empty one gives way to the text about missing
        // permission.
        failure: (error) => toast.show(error.message || t('sale_bill_split_owe_no_permission')),
      });
      // The page is left only after a success. After a failure it stays open for another try.
      if (ok) navigation.goBack();
    },
  };
}
