import { injectable } from '@client/base/container/storeContainer';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { sumField } from '@client/base/math/sumField';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import type { VerifiableBill } from '@client/contract/billPayments';
import { permissionMap } from '@client/contract/permissions';
import { action, makeObservable, observable, runInAction } from 'mobx';
import { BillType } from '@/billing/BillType';
import type { BillPartner } from '@/billing/billRecord';
import { tradeSideOf } from '@/billing/goods/billKinds';
import { kindOf } from '@/billing/kinds/allKinds';
import type { SumGroups } from '@/billing/money/bottomSums';
import { amountDue, type VertifyData } from '@/billing/money/payFill';
import { splitIds } from '@/components/entity-picker/pickerRow';
import { DwxxApi } from '@/core/api/DwxxApi';
import { PurchaseFlowApi } from '@/core/api/PurchaseFlowApi';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';

/** The `balancetype` of bills that have money left over. */
const SURPLUS = '1';
const MOST_OPEN_BILLS = 500;

/** What the settlement page displays. The bill itself stays in its form's store. */
@injectable()
export class BillSettlementStore {
  @observable customerHasVertifyBill = false;
  /** It is not known whether the customer has open bills, such as an order with a deposit. */
  @observable hasVerifyCheckFailed = false;
  /** The partner's documents with money left over. Only loaded for a bill that delivers an order. */
  @observable.ref private surpluses: readonly VerifiableBill[] = [];
  /** The pay item whose input has the focus; -1 for none. */
  @observable currentFocusIndex = -1;
  @observable.ref vertifyData: VertifyData = {};
  /** Quantities, total, amount paid with the verified sum, what is left over or owed, and what is paid now. */
  @observable.ref bottomSumItems: SumGroups = [];
  @observable.ref customer: Partial<BillPartner> = {};
  billType = BillType.Sale;
  offsetByOthers = 0;

  constructor(
    private readonly dwxxApi: DwxxApi,
    private readonly saleApi: SaleFlowApi,
    readonly userStore: UserStore,
    private readonly purchaseApi: PurchaseFlowApi,
    readonly bizParamsStore: BizParamsStore,
    private readonly permissionSvc: PermissionSvc,
  ) {
    makeObservable(this);
  }

  @action setCurrentFocusIndex(index: number) {
    this.currentFocusIndex = index;
  }

  @action setVertifyData(data: VertifyData = {}) {
    this.vertifyData = data;
  }

  @action setBottomSumItems(groups: SumGroups) {
    this.bottomSumItems = groups;
  }

  /** Loads a missing balance and writes it into the given record, which is the form's. */
  @action async setCustomer(customer?: BillPartner): Promise<void> {
    this.customer = { ...customer };
    if (!customer || !isIdSet(customer.id) || customer.balance !== undefined) return;
    const { balance, score } = await (this.isPurchase
      ? this.purchaseApi
      : this.saleApi
    ).fetchCustomerBalanceAndScore({
      dwid: customer.id,
      shopid: this.userStore.user?.invid,
    });
    runInAction(() => {
      this.customer = Object.assign(customer, { balance, score });
    });
  }

  /** `selfid` is the bill being edited, which cannot verify itself. Never rejects: see `hasVerifyCheckFailed`. */
  async checkCustomerHasVertifyBill(customer?: BillPartner, selfid?: string): Promise<void> {
    const dwid = customer?.id;
    const countOpenBills = async () => {
      if (!isIdSet(dwid)) return 0;
      const request = { dwid, selfid, search_list: 0, search_count: 1, pagesize: 0 } as const;
      return (await this.dwxxApi.fetchVertiferBills(request)).count ?? 0;
    };
    const count = await countOpenBills().catch((error) => void kwlog(`open bills: ${error}`));
    runInAction(() => {
      this.customerHasVertifyBill = Boolean(count);
      this.hasVerifyCheckFailed = count === undefined;
    });
  }

  /** Rejects if the request fails. */
  async loadSurpluses(customer: BillPartner | undefined): Promise<void> {
    if (!customer || !isIdSet(customer.id)) return;
    const request = { dwid: customer.id, balancetype: SURPLUS, curpageno: 1, pagesize: MOST_OPEN_BILLS };
    const { dataList = [] } = await this.dwxxApi.fetchVertiferBills(request);
    runInAction(() => {
      this.surpluses = dataList;
    });
  }

  /** What the bill does not use of the order's deposit, and of other credit. That may be left of the deposit, too. */
  unusedOf(orderId: string): { deposit: number; credit: number } {
    const used = splitIds(this.vertifyData.finpay_verifybillids);
    const unused = this.surpluses.filter(({ id }) => !used.includes(String(id)));
    const isOfOrder = ({ id }: VerifiableBill) => sameId(id, orderId);
    return {
      deposit: sumField(unused.filter(isOfOrder), 'balance'),
      credit: sumField(
        unused.filter((bill) => !isOfOrder(bill)),
        'balance',
      ),
    };
  }

  /** An existing verification can be changed even when no other bill is open. */
  get canVerify(): boolean {
    if (!this.mayVerify) return false;
    return this.customerHasVertifyBill || Boolean(this.vertifyData.finpay_verifybillids);
  }

  /** The form offers verification in its own menu with this right. */
  get mayVerify(): boolean {
    const right = kindOf(this.billType)?.rights?.verify;
    return !right || this.permissionSvc.hasPermission(right.id);
  }

  get isPurchase(): boolean {
    return tradeSideOf(this.billType) === 'purchase';
  }

  hasBalancePermission(): boolean {
    if (tradeSideOf(this.billType) === 'sale') return this.bizParamsStore.hasCustomerBalance();
    return this.isPurchase && this.permissionSvc.hasPermission(permissionMap.basicMessage.provider.credit.id);
  }

  get amountDue(): number {
    const total = numberOf(this.bottomSumItems[1]?.[0]?.value);
    const due = decimalMath.minus(total, this.offsetByOthers);
    return amountDue(due, numberOf(this.vertifyData.finpay_verifysum));
  }
}
