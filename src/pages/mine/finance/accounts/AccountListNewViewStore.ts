/*
 * Supplies the accounts grouped by type, along with the rules on who may open or switch them.
 * `requestPage` fetches the accounts of the chosen shop in one answer and turns them into groups,
 * which the table treats as its rows. The cards hand a group's accounts back to `isLocked`, so the
 * lock is judged by the same accounts that are on display.
 */
import { injectable } from '@client/base/container/storeContainer';
import { groupBy } from '@client/base/util/groupBy';
import { type AccountRow, AccountType } from '@client/contract/accounts';
import { permissionMap } from '@client/contract/permissions';
import type { Id } from '@client/contract/session';
import type { GlyphName } from '@client/vek-component/icon/svgData';
import { action, makeObservable, observable } from 'mobx';
import { PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { typeidGroup } from '../../settings/params/PayItemsSettingStore';
import { AccountApi } from './AccountApi';
import { isAccountEnabled } from './accountState';
import { accountTypeIcon } from './accountTypeIcon';
import { switchAccount } from './switchAccount';

/** The accounts of one type. */
export interface AccountGroup {
  /** An `AccountType`, or the name of a type without a known code. */
  typeidVal: string;
  /**
   * Not empty, since `requestPage` makes a group only for a type that occurs among the accounts.
   */
  accItemList: AccountRow[];
}

const rights = permissionMap.basicMessage.account;

/** The settlement accounts of one shop or of all, by type. */
@injectable()
export class AccountListNewViewStore extends PageTableBaseStore<AccountGroup> {
  /** "0": all shops. */
  @observable shopId: Id = '0';

  constructor(
    private readonly api: AccountApi,
    readonly userStore: UserStore,
    private readonly permissionSvc: PermissionSvc,
  ) {
    super();
    makeObservable(this);
    this.fastAddBtnHidden = !permissionSvc.hasPermission(rights.add.id);
    // Leaves the loading to the page, which starts it when it gets the focus.
    this.autoLoadEnable = false;
    this.updateSearchConfig({ hidden: true });
  }

  get hasEditPerm(): boolean {
    return this.permissionSvc.hasPermission(rights.edit.id);
  }
  get hasDetailPerm(): boolean {
    return this.permissionSvc.hasPermission(rights.detail.id);
  }
  get singleShop(): boolean {
    return !this.userStore.hasShopChoice;
  }

  /**
   * Changes only the choice. The groups stay those of the former shop until the caller loads
   * again.
   */
  @action setShop(id: Id) {
    this.shopId = id;
  }

  setUpFilterSearchData(): void {
    this.setFilterRows([]);
  }

  /** Loads all accounts at once, since the locks below depend on all of a type. */
  protected async requestPage() {
    // `Number('0')` is 0, so the choice of all shops sends an empty `jsonparam`, while shop "12"
    // sends `{ invid: '12' }`.
    const { dataList = [] } = await this.api.getAccountListData({
      pagesize: 0,
      jsonparam: Number(this.shopId) ? { invid: this.shopId } : {},
    });
    // `||` passes over an empty code as well as a missing one: the type's name is used next, and
    // `AccountType.ZERO` if there is no name either.
    const byType = groupBy(dataList, ({ typeidVal, typeid }) => typeidVal || typeid || AccountType.ZERO);
    // A set keeps the order of insertion and drops duplicates. So the known types come first, in
    // the order of `AccountType`, and the others follow in the order in which they turn up.
    const types = new Set([...Object.values<string>(AccountType), ...byType.keys()]);
    // An empty array adds nothing in `flatMap`, which removes the known types without accounts.
    const groups = [...types].flatMap((typeidVal) => {
      const accItemList = byType.get(typeidVal);
      return accItemList ? { typeidVal, accItemList } : [];
    });
    return { dataList: groups };
  }

  /**
   * The single answer holds everything, so there is no second page to ask for.
   */
  protected isLastPage() {
    return true;
  }

  /**
   * The type can serve as the key because the set above lets each one through only once.
   */
  getItemFormModel(group: AccountGroup): TableListCellItem<AccountGroup> {
    return { key: group.typeidVal, originData: group };
  }

  /**
   * An empty type must not reach the lookup, since `Number('')` is 0 and would find the entry at
   * 0. A type that isn't a number becomes NaN, finds nothing and is shown as it is.
   */
  getAccountTypeInfo(type: string): { accTypeName: string; imgSource: GlyphName } {
    return { accTypeName: (type && typeidGroup()[Number(type)]) ?? type, imgSource: accountTypeIcon(type) };
  }

  judgeOnlyOneAccEnable(accounts: readonly AccountRow[]): boolean {
    return accounts.filter(isAccountEnabled).length === 1;
  }

  /**
   * Expects accounts of a single type, as the list of a group is. With two enabled accounts in the
   * shop the count is 2 and the answer false, however many other shops there are.
   */
  judgeOnlyOneShopEnable(shopId: string, accounts: readonly AccountRow[]): boolean {
    return this.judgeOnlyOneAccEnable(accounts.filter(({ invid }) => invid === shopId));
  }

  /** Whether the user can't switch the account. The last enabled one of its type in a shop stays enabled. */
  isLocked(account: AccountRow, accounts: readonly AccountRow[]): boolean {
    if (!this.hasEditPerm) return true;
    // A disabled account isn't locked here, so it can be enabled whatever the state of the others.
    return isAccountEnabled(account) && this.judgeOnlyOneShopEnable(account.invid, accounts);
  }

  /**
   * The page calls this for enabling too. `switchAccount` gets the account, and with it the
   * present state.
   */
  disableAccount(account: AccountRow): Promise<void> {
    return switchAccount(this.api, this.userStore, account);
  }
}
