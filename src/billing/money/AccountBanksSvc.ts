import { injectable } from '@client/base/container/storeContainer';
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

export const banksFor = (banks: readonly SettlementAccount[], use: number) =>
  banks.filter(({ parentid }) => [use, BOTH].includes(Number(parentid ?? BOTH)));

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

  get busitypeid(): number {
    return tradeSideOf(this.billType) === 'purchase' ? Side.purchase : Side.sale;
  }

  @computed get billAccounts(): SettlementAccount[] {
    const sides = [this.busitypeid, BOTH];
    return this.userStore.accountList.filter(
      ({ id, busitypeid }) => sides.includes(Number(busitypeid)) && !this.hiddenAccounts.ids.has(String(id)),
    );
  }

  get banks() {
    return this.ofType('1');
  }
  get cardBanks() {
    return banksFor(this.banks, BankUse.card);
  }
  get remitBanks() {
    return banksFor(this.banks, BankUse.remit);
  }
  get wxBanks() {
    return this.ofType('3');
  }
  get alipayBanks() {
    return this.ofType('4');
  }
  get mobilePayBanks() {
    return this.ofType('5');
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
  accountsFor(payKey: string): SettlementAccount[] {
    const way = findPayWay(payKey);
    return way?.accounts ? this[way.accounts] : [];
  }

  defaultAccountFor(payKey: string): SettlementAccount | undefined {
    return defaultOf(this.accountsFor(payKey));
  }

  private ofType(type: string) {
    return this.billAccounts.filter(({ typeid }) => String(typeid) === type);
  }
}
