/*
 * Sets up the shared money bill list for transfers: the requests it uses, the field with the
 * amount and the texts of a row. The title names the account that the money leaves and the fact
 * below it the one that receives it.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { AccountTransferRow } from '@client/contract/moneyBills';
import { accountTransferKind } from '@/billing/kinds/moneyBillKinds';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { MoneyBillListStore } from '../money-bill/MoneyBillListStore';
import { TransferBillApi } from './TransferBillApi';

@injectable()
export class TransferBillListStore extends MoneyBillListStore<AccountTransferRow> {
  constructor(api: TransferBillApi, bizParamsStore: BizParamsStore, userStore: UserStore) {
    // Taken from `api` and not from `this`, which can't be used before `super`. The new names fit
    // the options of the base class.
    const { fetchTransferBillList: list, disableTransferBill: disable } = api;
    super({ kind: accountTransferKind, amountField: 'money', list, disable }, bizParamsStore, userStore);
    this.updateSearchConfig({ placeholder: i18n.t('_finance.searchTransfers') });
  }

  /**
   * `||` falls back to the bill number for an empty account name too, not just for a missing one.
   */
  protected titleOf({ outaccountname, billno }: AccountTransferRow) {
    return outaccountname || billno;
  }

  protected factsOf({ inaccountname }: AccountTransferRow) {
    return [{ title: `${i18n.t('_finance.toAccount')}:`, titleValue: inaccountname, width: '100%' as const }];
  }
}
