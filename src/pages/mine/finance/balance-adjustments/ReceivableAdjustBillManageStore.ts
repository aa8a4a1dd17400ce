/*
 * Configures the shared money bill list for customer adjustments: the API gives the rows and the
 * voiding, and the customer names each row and is its filter.
 */
import { injectable } from '@client/base/container/storeContainer';
import type { BalanceAdjustmentRow } from '@client/contract/moneyBills';
import { permissionMap } from '@client/contract/permissions';
import { receivableAdjustKind } from '@/billing/kinds/moneyBillKinds';
import { customerRow } from '@/components/list-filter/rowMakers';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { MoneyBillListStore } from '../money-bill/MoneyBillListStore';
import { ReceivableAdjustBillApi } from './ReceivableAdjustBillApi';

@injectable()
export class ReceivableAdjustBillManageStore extends MoneyBillListStore<BalanceAdjustmentRow> {
  constructor(
    api: ReceivableAdjustBillApi,
    bizParamsStore: BizParamsStore,
    userStore: UserStore,
    permissionSvc: PermissionSvc,
  ) {
    // Both are function fields of the API, so they keep working once taken out of it.
    const { list, disable } = api;
    super({ kind: receivableAdjustKind, amountField: 'money', list, disable }, bizParamsStore, userStore);
    // Evaluated while the store is built, so a change of permissions takes effect with the next
    // store.
    this.fastAddBtnHidden = !permissionSvc.hasPermission(permissionMap.finance.receivableAdjust.add.id);
  }

  protected titleOf({ dwname }: BalanceAdjustmentRow) {
    return dwname;
  }

  protected ownFilters() {
    return [customerRow('dwid')];
  }
}
