/*
 * Ties the shared adjustment form to customers: the API loads and saves, and the partner type
 * passed to the base class decides how the sign of the debt is read.
 */
import { injectable } from '@client/base/container/storeContainer';
import { makeObservable, override } from 'mobx';
import { receivableAdjustKind } from '@/billing/kinds/moneyBillKinds';
import { ChooseItemType } from '@/components/form-edit/formItem';
import { UserStore } from '@/core/session/UserStore';
import { BalanceAdjustFormStore } from './BalanceAdjustFormStore';
import { ReceivableAdjustBillApi } from './ReceivableAdjustBillApi';

@injectable()
export class ReceivableAdjustBillEditStore extends BalanceAdjustFormStore {
  constructor(
    private readonly api: ReceivableAdjustBillApi,
    userStore: UserStore,
  ) {
    super(receivableAdjustKind, userStore, ChooseItemType.customer);
    // Needed here as well, because `save` carries a MobX decorator in this class.
    makeObservable(this);
  }

  protected fetchBill(pk: string) {
    return this.api.load({ pk });
  }

  @override override async save() {
    return this.adjust(this.api.save);
  }
}
