/*
 * Builds, checks and sends the form for moving money from one account to another. `setup` fills
 * the items from the loaded bill, or with today's date for a new one, and then fetches the
 * accounts that both drop-downs offer. `save` checks the amount and the two accounts in those
 * items before it submits the record. The chosen account ids live in the `paramValue` of the items
 * in `rowsMap`, which `marks`, `setup` and `save` share.
 */
import { injectable } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import { joinTexts } from '@client/base/i18n/joinTexts';
import type { AccountTransfer } from '@client/contract/moneyBills';
import { computed, makeObservable, override } from 'mobx';
import { accountTransferKind } from '@/billing/kinds/moneyBillKinds';
import {
  DropDownType,
  type FormItem,
  FormItemType,
  type FormOption,
  sameValue,
} from '@/components/form-edit/formItem';
import { typed } from '@/components/form-edit/RecordFormStore';
import { UserStore } from '@/core/session/UserStore';
import { AccountApi } from '../accounts/AccountApi';
import { isAccountEnabled } from '../accounts/accountState';
import { amountInput, checkAmount } from '../money-bill/amountInput';
import { dateItem, remarkItem } from '../money-bill/billItems';
import { type LoadedBill, MoneyBillFormStore } from '../money-bill/MoneyBillFormStore';
import { TransferBillApi } from './TransferBillApi';

const { t } = i18n;

/** A transfer between settlement accounts. The page that shows it and the one that edits it share the store. */
@injectable()
export class TransferBillAddStore extends MoneyBillFormStore<AccountTransfer & LoadedBill> {
  static readonly moduleName = 'TransferBillAddStore';

  constructor(
    private readonly api: TransferBillApi,
    userStore: UserStore,
    private readonly accountApi: AccountApi,
  ) {
    super(accountTransferKind, userStore);
    makeObservable(this);
  }

  /** The id of the bill that is shown or edited; unset for a new one. */
  get pk(): string | undefined {
    return this.id || undefined;
  }

  async load(): Promise<void> {
    await this.loadGoodsForm();
  }

  protected fetchBill(pk: string) {
    return this.api.fetachTransferBillDetail({ pk });
  }

  /**
   * Joins the two account ids with a comma into a single mark, so the ids "3" and "7" give
   * `['3,7']`. A missing item leaves its side empty: before `setup` has added the items, the mark
   * is ",".
   */
  protected override get marks() {
    return [['outaccountid', 'inaccountid'].map((key) => this.rowsMap.get(key)?.paramValue).join()];
  }

  @override override async setup() {
    super.setup();
    // A loaded bill is taken as it is, with no date filled in; only a new one gets today's.
    const bill: Partial<AccountTransfer> = this.model ?? { prodate: dateUtil.currentDate() };
    const account = {
      type: FormItemType.dropDown,
      dropDownType: DropDownType.custom,
      placeholder: t('selectAccount'),
      isRequired: true,
    };
    this.addItems([
      {
        ...typed(t('_finance.fromAccount')),
        ...account,
        key: 'outaccountid',
        value: bill.show_outaccountid ?? '',
        paramValue: bill.outaccountid ?? '',
      },
      {
        ...typed(t('_finance.toAccount')),
        ...account,
        key: 'inaccountid',
        value: bill.show_inaccountid ?? '',
        paramValue: bill.inaccountid ?? '',
      },
      { ...typed(t('money')), ...amountInput, key: 'money', isRequired: true, ...sameValue(bill.money) },
      dateItem(bill),
      remarkItem('rem', bill.rem),
    ]);
    // Comes after `addItems`, so the form has its fields while the accounts load, and the options
    // have items to be attached to. Both drop-downs offer the same list, so it is `save` that
    // refuses equal choices.
    const dropdownItems = await this.loadAccounts();
    for (const key of ['outaccountid', 'inaccountid']) this.updateItemPropsForKey(key, { dropdownItems });
  }

  /** The accounts in use of all shops. */
  private async loadAccounts(): Promise<FormOption[]> {
    // `pagesize: 0` asks for the whole list in one answer. An answer without `dataList` leaves the
    // drop-downs with no options.
    const { dataList = [] } = await this.accountApi.getAccountListData({ pagesize: 0 });
    // The shop name in brackets tells accounts of different shops apart, so it is left out unless
    // the user has several shops.
    return dataList.filter(isAccountEnabled).map(({ id, name, invname }) => ({
      id,
      name: joinTexts([name, this.userStore.isMultiShop && invname && `(${invname})`]),
    }));
  }

  @computed get rowsList(): readonly Readonly<FormItem>[] {
    return [...this.rowsMap.values()];
  }

  /**
   * Both checks throw before anything is sent. The accounts are compared by id, not by the name
   * shown.
   */
  @override override async save() {
    checkAmount(this.rowsMap.get('money'));
    if (this.rowsMap.get('outaccountid')?.paramValue === this.rowsMap.get('inaccountid')?.paramValue) {
      throw new Error(t('_finance.sameAccount'));
    }
    // A new bill takes its id from the answer's `pk`. An answer without one keeps the id that was
    // there.
    const answer = await this.submit(this.api.saveTransferBill, this.recordToSend());
    // The page below shows the saved bill.
    this.id = answer?.pk ?? this.id;
    return answer;
  }
}
