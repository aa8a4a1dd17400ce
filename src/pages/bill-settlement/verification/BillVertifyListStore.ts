import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { hasSameMembers } from '@client/base/util/hasSameMembers';
import type { billPaymentOps, VerifiableBill } from '@client/contract/billPayments';
import type { ParamsOf } from '@client/contract/operation';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { tradeSideOf } from '@/billing/goods/billKinds';
import type { VertifyData } from '@/billing/money/payFill';
import type { VerificationParams } from '@/billing/save/openVerification';
import {
  type ListQuestion,
  type PageAnswer,
  PageTableBaseStore,
} from '@/components/page-tableview/PageTableBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { DwxxApi } from '@/core/api/DwxxApi';
import { BizParamsStore, HIDDEN_MONEY } from '@/core/params/BizParamsStore';
import { BillVertifyListFilterStore } from './BillVertifyListFilterStore';

const LOOKUP_PAGE_SIZE = 200;

type ListParams = Pick<VerificationParams, 'dwid' | 'billId' | 'billType' | 'defaultCheckedIds'>;

/** A customer's or provider's earlier bills with an open amount, and those of them that the user has checked. */
@injectable()
export class BillVertifyListStore extends PageTableBaseStore<VerifiableBill> {
  routeParam: ListParams = { dwid: '', defaultCheckedIds: [] };

  /**
   * The open amounts of the checked bills, by id. They outlive the rows, which a reload or a filter replaces. A bill
   * that was checked before the list opened has no amount until a response contains it.
   */
  protected readonly checked = observable.map<string, string | undefined>();

  constructor(
    private readonly api: DwxxApi,
    readonly filterStore: BillVertifyListFilterStore,
    readonly bizParamsStore: BizParamsStore,
  ) {
    super();
    makeObservable(this);
    this.updateSearchConfig({ hidden: true });
  }

  @action setRouteParam(params: ListParams) {
    this.routeParam = params;
    this.checked.replace(params.defaultCheckedIds.map((id) => [String(id), undefined]));
    this.filterStore.isOfProvider = this.isOfProvider;
  }

  private get isOfProvider(): boolean {
    return tradeSideOf(this.routeParam.billType) === 'purchase';
  }

  /** The customer, and the bill for which the others are chosen. */
  protected get subject(): ParamsOf<typeof billPaymentOps.verifiableBills> {
    const { dwid, billId: selfid } = this.routeParam;
    return { dwid, selfid };
  }

  protected requestPage({ filter }: ListQuestion) {
    return this.api.fetchVertiferBills({ ...this.getCommonParam(), ...this.subject, ...filter });
  }

  protected onPageLoaded({ dataList = [] }: PageAnswer<VerifiableBill, object>) {
    this.takeAmounts(dataList);
  }

  /** The amounts of earlier bills have a right of their own, unlike those of the bill that is being made. */
  shownAmount(amount: number | string): string {
    const right = this.isOfProvider ? 'purprice' : 'salesshowmoney';
    return this.bizParamsStore.isShowMoney()
      ? this.bizParamsStore.transformFieldToSymbol(right, amount)
      : HIDDEN_MONEY;
  }

  getItemFormModel(bill: VerifiableBill): TableListCellItem<VerifiableBill> {
    const { colors } = this.theme;
    const isDebt = Number(bill.balance) < 0;
    return {
      key: bill.id,
      originData: bill,
      checked: this.checked.has(bill.id),
      header: { title: `#${bill.billno}`, note: bill.typename },
      contentItems: [
        { title: i18n.t('date'), titleValue: bill.prodate },
        { title: i18n.t(this.isOfProvider ? 'provider' : 'customer'), titleValue: bill.dwname },
        { title: i18n.t('totalSum'), titleValue: this.shownAmount(bill.totalmoney) },
        {
          title: isDebt ? i18n.t('debt') : i18n.t('balance'),
          titleValue: this.shownAmount(Math.abs(Number(bill.balance))),
          titleValueStlye: { color: isDebt ? colors.redColor : colors.greenColor, fontWeight: '600' },
        },
      ],
    };
  }

  @action checkItemForKey(key: string) {
    const bill = this.rowsMap.get(key)?.originData;
    if (!bill) return;
    if (!this.checked.delete(key)) this.checked.set(key, bill.balance);
    this.updateItemPropsForItem(this.getItemFormModel(bill));
  }

  get hasChanges(): boolean {
    return !hasSameMembers(this.checked.keys(), this.routeParam.defaultCheckedIds.map(String));
  }

  /** Includes bills that the current rows do not show. */
  get checkedCount(): number {
    return this.checked.size;
  }

  /** Above 0 a deduction, below 0 a repayment. */
  @computed get totalSum(): number {
    return decimalMath.plus(0, ...[...this.checked.values()].map((amount) => amount ?? 0));
  }

  /** Finds the amounts of checked bills that no loaded page contained, and unchecks those that are no longer open. */
  async loadCheckedAmounts(): Promise<void> {
    for (let curpageno = 1; this.idsWithoutAmount.length; curpageno++) {
      const { dataList = [] } = await this.api.fetchVertiferBills({
        ...this.subject,
        curpageno,
        pagesize: LOOKUP_PAGE_SIZE,
      });
      runInAction(() => {
        this.takeAmounts(dataList);
        if (dataList.length < LOOKUP_PAGE_SIZE)
          for (const id of this.idsWithoutAmount) this.checked.delete(id);
      });
    }
  }

  /** Rejects if the amount of a checked bill cannot be loaded. */
  async getVertifyData(): Promise<Required<VertifyData>> {
    await this.loadCheckedAmounts();
    return { finpay_verifysum: this.totalSum, finpay_verifybillids: [...this.checked.keys()].join(',') };
  }

  private get idsWithoutAmount(): string[] {
    return [...this.checked.keys()].filter((id) => this.checked.get(id) === undefined);
  }

  private takeAmounts(bills: readonly VerifiableBill[]) {
    for (const { id, balance } of bills) if (this.checked.has(id)) this.checked.set(id, balance);
  }
}
