/*
 * Ties the shared adjustment form to providers: it loads and saves through the provider API, while
 * the base class builds the rows, checks the amount and attaches the debt.
 */
import { injectable } from '@client/base/container/storeContainer';
import { makeObservable, override } from 'mobx';
import { dueAdjustKind } from '@/billing/kinds/moneyBillKinds';
import { ChooseItemType } from '@/components/form-edit/formItem';
import { ProviderSumApi } from '@/core/api/ProviderSumApi';
import { UserStore } from '@/core/session/UserStore';
import { BalanceAdjustFormStore } from './BalanceAdjustFormStore';

@injectable()
export class DueAdjustEditStore extends BalanceAdjustFormStore {
  constructor(
    private readonly api: ProviderSumApi,
    userStore: UserStore,
  ) {
    super(dueAdjustKind, userStore, ChooseItemType.provider);
    makeObservable(this);
  }

  protected fetchBill(pk: string) {
    return this.api.getDueAdjustEditModel({ pk });
  }

  @override override async save() {
    // The API function is handed over detached from its object, so it must work without `this`.
    return this.adjust(this.api.addOrEditDueAdjust);
  }
}
