/*
 * Feeds the list of top-ups: it gives the shared money bill list its requests and amount field,
 * and adds the facts, filters and sums that belong to top-ups. Voiding from the list first loads
 * the bill, then asks the user; the answer goes back to the caller, and askToVoid itself voids
 * nothing.
 */
import { injectable } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import type { TopUpRow } from '@client/contract/moneyBills';
import { permissionMap } from '@client/contract/permissions';
import { topUpKind } from '@/billing/kinds/moneyBillKinds';
import { paymentsOn } from '@/billing/money/receivedOn';
import { clerkRow, customerRow } from '@/components/list-filter/rowMakers';
import { voidQuestion } from '@/components/void-question/voidQuestion';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { MoneyBillListStore } from '../money-bill/MoneyBillListStore';
import { RechargeBillApi } from './RechargeBillApi';
import { withBillPayments } from './withBillPayments';

const { t } = i18n;

@injectable()
export class RechargeBillManageStore extends MoneyBillListStore<TopUpRow> {
  constructor(
    private readonly api: RechargeBillApi,
    bizParamsStore: BizParamsStore,
    userStore: UserStore,
    permissionSvc: PermissionSvc,
  ) {
    // Both requests are taken from the parameter, because a constructor cannot use this before
    // super has run.
    const { fetchRechargeBillList: list, disableRechargeBill: disable } = api;
    super({ kind: topUpKind, amountField: 'paysum', list, disable }, bizParamsStore, userStore);
    // The add button needs the same permission that the edit screen passes to its form.
    this.fastAddBtnHidden = !permissionSvc.hasPermission(permissionMap.basicMessage.customer.collect.id);
  }

  /** Loads the top-up first: its row does not tell how it was paid. */
  async askToVoid(pk: string): Promise<boolean> {
    // If the load fails, ok is false and the user is not asked; the result is then false, the same
    // as for a refusal.
    const { ok, value } = await runWithLoading(() => this.api.getRechargeBillDetail({ pk }));
    return ok && askToConfirm(voidQuestion(paymentsOn(withBillPayments(value)), 'sale'));
  }

  protected titleOf({ dwname }: TopUpRow) {
    return dwname;
  }

  protected factsOf({ givesum, sellername }: TopUpRow) {
    // The bonus is hidden for the text '0'; the clerk stays in either case.
    return [
      {
        title: `${t('bonusAmount')}:`,
        titleValue: this.bizParamsStore.moneyText(givesum),
        hide: givesum === '0',
      },
      { title: `${t('clerk')}:`, titleValue: sellername },
    ];
  }

  protected ownFilters() {
    return [customerRow('dwid'), clerkRow('deliver')];
  }

  protected getBottomItems(sums: Partial<TopUpRow>) {
    const bonus = { title: t('bonusAmount'), titleValue: this.bizParamsStore.moneyText(sums.givesum) };
    // The sum of the bonuses follows the sums of the shared list. The field may be missing from
    // sums, so moneyText has to cope with undefined.
    return [...super.getBottomItems(sums), bonus];
  }
}
