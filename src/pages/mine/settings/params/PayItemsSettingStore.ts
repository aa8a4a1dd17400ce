/*
 * Prepares the data of the pay item settings: the user's settlement accounts under their account
 * type names, and the ids of the accounts that are hidden. Accounts come from the user store,
 * while hiding is read from and written to the hidden accounts store, so no copy is kept here.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { numberOf } from '@client/base/math/numberOf';
import type { SettlementAccount } from '@client/contract/session';
import { HiddenAccountsStore } from '@/core/params/HiddenAccountsStore';
import { UserStore } from '@/core/session/UserStore';
import { ParamValueStore } from './ParamValueStore';

const { t } = i18n;

/** The name of each account type, indexed by `typeid`. */
export const typeidGroup = (): string[] => [
  t('cash'),
  t('_shop.bank'),
  t('codPayment'),
  t('weChatPay'),
  t('alipayAccount'),
  t('mobilePayment'),
];

@injectable()
export class PayItemsSettingStore {
  constructor(
    /** For the pay way that is filled in by default. */
    readonly param: ParamValueStore,
    private readonly userStore: UserStore,
    private readonly hiddenAccounts: HiddenAccountsStore,
  ) {}

  get needHideAccountIds(): ReadonlySet<string> {
    return this.hiddenAccounts.ids;
  }

  /** The account types that have accounts. */
  get accountGroups(): { title: string; accounts: SettlementAccount[] }[] {
    const { accountList } = this.userStore;
    // The position in the list is the type, so empty groups may only be dropped after the mapping.
    // An account whose typeid is outside 0 to 5 appears in no group.
    return typeidGroup()
      .map((title, type) => ({
        title,
        accounts: accountList.filter(({ typeid }) => numberOf(typeid) === type),
      }))
      .filter(({ accounts }) => accounts.length);
  }

  /**
   * Selected means hidden here: adding an id hides the account.
   */
  addSelectedAccountId(id: string): Promise<void> {
    return this.hiddenAccounts.setHidden(id, true);
  }

  removeSelectedAccountId(id: string): Promise<void> {
    return this.hiddenAccounts.setHidden(id, false);
  }
}
