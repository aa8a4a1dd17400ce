/*
 * Narrows the user's settlement accounts to those that one bill may use, and splits them by way of
 * payment. `setBillType` settles the trade side; accounts of the other side drop out first, then
 * hidden ones, and the lists and defaults are built from what remains. The bill type is
 * observable, so the computed lists follow when it changes. Lookups by pay key go through the same
 * list functions as the getters, so both give the same accounts.
 */
import { injectable } from '@client/base/container/storeContainer';
import { numberOf } from '@client/base/math/numberOf';
import type { SettlementAccount } from '@client/contract/session';
import { action, computed, makeObservable, observable } from 'mobx';
import { HiddenAccountsStore } from '@/core/params/HiddenAccountsStore';
import { UserStore } from '@/core/session/UserStore';
import type { BillType } from '../BillType';
import { tradeSideOf } from '../goods/billKinds';
import { findPayWay } from './payWays';

/** Values of an account's `busitypeid`, and of a bank account's `parentid`. */
const BOTH = 0;
const Side = { sale: 1, purchase: 2 };
export const BankUse = { card: 1, remit: 2 };

/**
 * An account with `parentid` 0 serves both uses: for cards 1 and 0 pass, for remittances 2 and 0.
 */
export const banksFor = (banks: readonly SettlementAccount[], use: number) =>
  banks.filter(({ parentid }) => [use, BOTH].includes(numberOf(parentid)));

const ofType = (type: string) => (accounts: readonly SettlementAccount[]) =>
  accounts.filter(({ typeid }) => String(typeid) === type);

/**
 * The keys are the names that a pay way gives in its `accounts`, and `accountsFor` looks them up
 * here, so the two must be renamed together. Only type 1 is split further by use.
 */
const accountLists = {
  cardBanks: (accounts: readonly SettlementAccount[]) => banksFor(ofType('1')(accounts), BankUse.card),
  remitBanks: (accounts: readonly SettlementAccount[]) => banksFor(ofType('1')(accounts), BankUse.remit),
  wxBanks: ofType('3'),
  alipayBanks: ofType('4'),
  mobilePayBanks: ofType('5'),
};

/**
 * If no account is marked as the default, the first one counts as it. An empty list gives
 * undefined.
 */
const defaultOf = (accounts: SettlementAccount[]) =>
  accounts.find(({ isdefault }) => String(isdefault) === '1') ?? accounts[0];

/** The settlement accounts that one bill may use, by pay way. Each bill store has its own. */
@injectable()
export class AccountBanksSvc {
  @observable billType?: BillType;

  constructor(
    private readonly userStore: UserStore,
    private readonly hiddenAccounts: HiddenAccountsStore,
  ) {
    makeObservable(this);
  }

  @action setBillType(billType: BillType) {
    this.billType = billType;
  }

  /**
   * Whatever is not a purchase counts as a sale.
   */
  get busitypeid(): number {
    return tradeSideOf(this.billType) === 'purchase' ? Side.purchase : Side.sale;
  }

  /**
   * Still includes the hidden accounts, which `isHidden` needs to tell a pay way with everything
   * hidden from one that has no accounts.
   */
  @computed private get allAccounts(): SettlementAccount[] {
    const sides = [this.busitypeid, BOTH];
    return this.userStore.accountList.filter(({ busitypeid }) => sides.includes(numberOf(busitypeid)));
  }

  /**
   * A Set compares without conversion, so the id is made a string before the lookup.
   */
  @computed get billAccounts(): SettlementAccount[] {
    return this.allAccounts.filter(({ id }) => !this.hiddenAccounts.ids.has(String(id)));
  }

  /**
   * All accounts of type 1, whether for cards, remittances or both.
   */
  get banks() {
    return ofType('1')(this.billAccounts);
  }
  get cardBanks() {
    return accountLists.cardBanks(this.billAccounts);
  }
  get remitBanks() {
    return accountLists.remitBanks(this.billAccounts);
  }
  get wxBanks() {
    return accountLists.wxBanks(this.billAccounts);
  }
  get alipayBanks() {
    return accountLists.alipayBanks(this.billAccounts);
  }
  get mobilePayBanks() {
    return accountLists.mobilePayBanks(this.billAccounts);
  }

  get defaultWxBank() {
    return defaultOf(this.wxBanks);
  }
  get defaultCardBank() {
    return defaultOf(this.cardBanks);
  }
  get defaultRemitBank() {
    return defaultOf(this.remitBanks);
  }
  get defaultAlipayBank() {
    return defaultOf(this.alipayBanks);
  }
  get defaultMobilePayBank() {
    return defaultOf(this.mobilePayBanks);
  }

  /** The accounts offered for a pay item, by its key; none for a pay way without accounts. */
  accountsFor(payKey: string, accounts = this.billAccounts): SettlementAccount[] {
    const way = findPayWay(payKey);
    // The accounts are a parameter so that `isHidden` can ask the same question of the unfiltered
    // list.
    return way?.accounts ? accountLists[way.accounts](accounts) : [];
  }

  /** The pay way has accounts, but all of them are hidden on bills. */
  isHidden(payKey: string): boolean {
    // With two accounts of a pay way, both hidden, the first list is empty and the second has 2,
    // which gives true. With no accounts at all both are empty, which gives false.
    return !this.accountsFor(payKey).length && this.accountsFor(payKey, this.allAccounts).length > 0;
  }

  defaultAccountFor(payKey: string): SettlementAccount | undefined {
    // Undefined if the pay way has no accounts or all of them are hidden, so a hidden account is
    // not chosen even when it is marked as the default.
    return defaultOf(this.accountsFor(payKey));
  }
}
