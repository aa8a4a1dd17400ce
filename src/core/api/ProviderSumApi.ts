/*
 * Reads what is open with providers, from totals or shops down to lines and a single bill, and
 * maintains the adjustments. The two halves use separate contracts, so after saving or disabling
 * an adjustment a caller must fetch the balances again to see its effect.
 */
import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { providerBalanceOps } from '@client/contract/balances';
import { dueAdjustOps } from '@client/contract/moneyBills';

/** Balances and statements of providers, and the corrections of their balances. */
@singleton()
export class ProviderSumApi {
  readonly fetchProviderTotalCreditList = sender(providerBalanceOps.totals);
  readonly fetchProviderShopCreditList = sender(providerBalanceOps.byShop);
  readonly fetchProviderTotalCreditDetails = sender(providerBalanceOps.lines);
  readonly fetchProviderTotalCreditDetailsForm = sender(providerBalanceOps.bill);
  readonly addOrEditDueAdjust = sender(dueAdjustOps.save);
  readonly getDueAdjustEditModel = sender(dueAdjustOps.load);
  readonly fetchDueAdjustManageData = sender(dueAdjustOps.list);
  readonly disableDueAdjust = sender(dueAdjustOps.disable);
}
