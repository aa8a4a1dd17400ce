import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { i18n } from '@client/base/i18n/i18n';
import { isIdSet } from '@client/base/util/isIdSet';
import { kindOf } from '@/billing/kinds/allKinds';
import type { CustomerBillStore } from '@/billing/sales/CustomerBillStore';
import {
  type ActionContext,
  billChanger,
  type SharedActionOptions,
  sharedBillActions,
} from '@/pages/bill-detail-view/sharedBillActions';

/** What the actions on a sales bill and on a sale order differ in. */
interface SavedSaleOptions extends SharedActionOptions {
  finishBill(bill: { pk: string }): Promise<unknown>;
}

/** The actions that a saved sales bill and a saved order share. Each reports its own outcome. */
export function savedSaleActions(
  store: CustomerBillStore,
  context: ActionContext,
  options: SavedSaleOptions,
) {
  const { t } = i18n;
  const change = billChanger(store, context);

  return {
    ...sharedBillActions(store, context, options),

    async finish() {
      const question = kindOf(store.billType)?.detail?.finish?.question;
      if (question && (await askToConfirm(t(question))))
        await change((pk) => options.finishBill({ pk }), t('orderEnded'));
    },

    async refund() {
      if (await askToConfirm(t('refundRemindText')))
        await change((pk) => store.api.refundAggregatePay({ pk }), t('refundDone'));
    },

    wmsPick() {
      const { billNo, prodate, invid, invName } = store.savedBill;
      context.navigation.navigate('WMSModule', {
        billNo,
        prodate,
        ...(isIdSet(invid) && { invid, invName }),
      });
    },
  };
}
