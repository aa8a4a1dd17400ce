/*
 * Feeds a table of accounts and their balances that is only for reading. `requestPage` puts the
 * paging fields, the chosen sort and the shop filter into one request, and `getItemFormModel`
 * turns an account from the answer into a cell. The rows and the line at the bottom both write
 * amounts with `moneyText`, so they look alike.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { AccountRow } from '@client/contract/accounts';
import { DEFAULT_SORT, sortItemsOf } from '@client/vek-component/list/sortItems';
import { shopRow } from '@/components/list-filter/rowMakers';
import { type ListQuestion, PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { AccountApi } from './AccountApi';

const { t } = i18n;

@injectable()
export class AccountBalanceStore extends PageTableBaseStore<AccountRow> {
  constructor(
    private readonly api: AccountApi,
    private readonly bizParamsStore: BizParamsStore,
    private readonly userStore: UserStore,
  ) {
    super();
    this.title = t('_finance.accountBalances');
    // The rows lead nowhere: the screen passes no handler for a press.
    this.disabled = true;
    this.updateSearchConfig({ hidden: true });
    this.sortItems = sortItemsOf([
      [DEFAULT_SORT, t('default')],
      ['balance', t('balance')],
      ['typeid', t('accountType')],
    ]);
  }

  setUpFilterSearchData(): void {
    this.setFilterRows([shopRow('invid')]);
  }

  /**
   * The order of the spreads matters: where keys are equal, the sort and the filter win over the
   * common params.
   */
  protected requestPage({ sort, filter }: ListQuestion) {
    return this.api.fetchAccountBalanceList({ ...this.getCommonParam(), ...sort, ...filter });
  }

  /**
   * The row is partial, so `balance` may be missing, and `moneyText` then gets undefined.
   */
  protected getBottomItems({ balance }: Partial<AccountRow>) {
    return [{ title: t('_finance.accountBalances'), titleValue: this.bizParamsStore.moneyText(balance) }];
  }

  /**
   * The shop line is added only for a user with several shops, who sees three lines per account;
   * others see two.
   */
  getItemFormModel(account: AccountRow): TableListCellItem<AccountRow> {
    const { id, name, typeid, invname, balance } = account;
    return {
      key: id,
      originData: account,
      header: { title: name },
      contentItems: [
        { title: `${t('balance')}:`, titleValue: this.bizParamsStore.moneyText(balance), isFigure: true },
        { title: `${t('accountType')}:`, titleValue: typeid },
        ...(this.userStore.isMultiShop ? [{ title: `${t('shop')}:`, titleValue: invname }] : []),
      ],
    };
  }
}
