/*
 * Configures the shared money bill list for provider adjustments: where rows come from, how one is
 * voided, which field is the amount, and how rows are titled and filtered.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { BalanceAdjustmentRow } from '@client/contract/moneyBills';
import { permissionMap } from '@client/contract/permissions';
import { dueAdjustKind } from '@/billing/kinds/moneyBillKinds';
import { providerRow } from '@/components/list-filter/rowMakers';
import { ProviderSumApi } from '@/core/api/ProviderSumApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { MoneyBillListStore } from '../money-bill/MoneyBillListStore';

@injectable()
export class DueAdjustManageStore extends MoneyBillListStore<BalanceAdjustmentRow> {
  constructor(
    api: ProviderSumApi,
    bizParamsStore: BizParamsStore,
    userStore: UserStore,
    permissionSvc: PermissionSvc,
  ) {
    // Renamed to what the base class expects. Taken out of the object, both functions must work
    // without `this`.
    const { fetchDueAdjustManageData: list, disableDueAdjust: disable } = api;
    super({ kind: dueAdjustKind, amountField: 'money', list, disable }, bizParamsStore, userStore);
    // Read once, when the store is built; a permission that changes later shows only in a new
    // store.
    this.fastAddBtnHidden = !permissionSvc.hasPermission(permissionMap.finance.dueAdjust.edit.id);
    this.updateSearchConfig({ placeholder: i18n.t('_finance.searchSupplier') });
  }

  protected titleOf({ dwname }: BalanceAdjustmentRow) {
    return dwname;
  }

  /**
   * The key is the field under which the chosen provider is held, the same one as in the edit
   * form.
   */
  protected ownFilters() {
    return [providerRow('dwid')];
  }
}
