/*
 * Feeds the plain table of accounts, loaded page by page. The constructor turns the rights to add
 * and to see details into settings of the table, while the right to edit is checked for each row
 * and decides whether it has a swipe action. Texts come from the injected localization getter,
 * which is called again for each row instead of being kept from the constructor.
 */
import { inject, injectable } from '@client/base/container/storeContainer';
import { type LocalizationContextGetter, LocalizationToken } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import type { AccountRow } from '@client/contract/accounts';
import { permissionMap } from '@client/contract/permissions';
import { DEFAULT_SORT, sortItemsOf } from '@client/vek-component/list/sortItems';
import { type ListQuestion, PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { AccountApi } from './AccountApi';
import { isAccountEnabled, isDefaultAccount } from './accountState';
import { switchAccount } from './switchAccount';

const rights = permissionMap.basicMessage.account;

/**
 * Colours both the text and the border of the chip on a default account.
 */
const DEFAULT_COLOR = '#297DCC';

/** All settlement accounts, one row each. */
@injectable()
export class AccountListViewStore extends PageTableBaseStore<AccountRow> {
  constructor(
    private readonly api: AccountApi,
    @inject(LocalizationToken) private readonly localContext: LocalizationContextGetter,
    private readonly userStore: UserStore,
    private readonly permissionSvc: PermissionSvc,
  ) {
    super();
    const { t } = this.localContext();
    this.fastAddBtnHidden = !permissionSvc.hasPermission(rights.add.id);
    // Without the right to see details, the rows can't be opened.
    this.disabled = !permissionSvc.hasPermission(rights.detail.id);
    // The page loads the list itself when it gets the focus.
    this.autoLoadEnable = false;
    this.updateSearchConfig({ hidden: true, sortFilterHidden: true });
    this.sortItems = sortItemsOf([
      [DEFAULT_SORT, t('default')],
      ['invname', t('shop')],
      ['typeid', t('accountType')],
      // Intended: the server sorts by balance under this name.
      ['code', t('balance')],
    ]);
  }

  setUpFilterSearchData(): void {
    this.setFilterRows([]);
  }

  /**
   * The page number and size are read from the store at the time of the call, so they have to be
   * up to date before it. Only the sort is taken from the question; the empty `jsonparam` sets no
   * shop.
   */
  protected requestPage({ sort }: ListQuestion) {
    const { pageNo: curpageno, pageSize: pagesize } = this;
    return this.api.getAccountListData({ curpageno, pagesize, ...sort, jsonparam: {} });
  }

  /**
   * An arrow function in a field keeps its `this` wherever it is handed on. It needs nothing of
   * the row but `originData`, and it serves enabling as well as disabling.
   */
  readonly disableAccount = ({ originData }: Pick<TableListCellItem<AccountRow>, 'originData'>) =>
    switchAccount(this.api, this.userStore, originData);

  getItemFormModel(account: AccountRow): TableListCellItem<AccountRow> {
    const { t } = this.localContext();
    const { colors } = this.theme;
    const isEnabled = isAccountEnabled(account);
    // Offers the opposite of the present state, so an enabled account gets the action to stop it.
    const action = isEnabled ? { text: t('disableStop') } : { text: t('enable'), backgroundColor: 'green' };
    // Both chips are in the list for every account, and an empty title stands for one that doesn't
    // apply: a default account that is enabled has the title for "default" and then "". The line
    // for the short name is hidden if there is none. Without the right to edit, the list of swipe
    // actions is empty.
    return {
      key: account.id,
      originData: account,
      header: {
        title: account.typeid,
        tags: [
          {
            title: isDefaultAccount(account) ? t('default') : '',
            style: { color: DEFAULT_COLOR, borderColor: DEFAULT_COLOR },
          },
          { title: isEnabled ? '' : t('disabledStop'), style: { color: colors.secondaryInfoColor } },
        ],
      },
      contentItems: [
        { title: punctuate`${t('name')}：`, titleValue: account.name },
        {
          title: punctuate`${t('accountShortName')}：`,
          titleValue: account.nameshort,
          hide: !account.nameshort,
        },
        { title: punctuate`${t('shop')}：`, titleValue: account.invname },
      ],
      swipeoutItems: this.permissionSvc.hasPermission(rights.edit.id) ? [action] : [],
    };
  }
}
