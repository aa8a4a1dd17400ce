/*
 * Lists one customer's earlier bills under two tabs and turns the checked ones into the data that
 * settles a payment. Tab, balance key and period are plain state: the setters here change it
 * without requesting a page themselves. `getQuestion` turns that state into sort and filter,
 * `requestPage` sends them, and `onPageLoaded` takes amounts and count from the answer. The
 * checked amounts live in the base class and are shared by both tabs, so switching tabs does not
 * clear them.
 */
import { injectable } from '@client/base/container/storeContainer';
import { ChosenPeriod } from '@client/base/date/ChosenPeriod';
import type { Period } from '@client/base/date/periods';
import { i18n } from '@client/base/i18n/i18n';
import type { VerifiableBill } from '@client/contract/billPayments';
import { action, computed, makeObservable, observable } from 'mobx';
import type { VertifyData } from '@/billing/money/payFill';
import type { ListQuestion, PageAnswer } from '@/components/page-tableview/PageTableBaseStore';
import { DwxxApi } from '@/core/api/DwxxApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { BillVertifyListFilterStore } from '../verification/BillVertifyListFilterStore';
import { BillVertifyListStore } from '../verification/BillVertifyListStore';
import type { VerifyData } from './CollectPaymentParams';

/**
 * The index of the date tab in `tabItems`; it has to follow if the tabs are reordered.
 */
const BY_DATE = 1;

/** A customer's earlier bills for a payment: the newest first, or by date, where the oldest debts come first. */
@injectable()
export class VertifyNewListStore extends BillVertifyListStore {
  readonly tabItems = [
    { key: 'bill', item: { title: i18n.t('_list._filter.byBill') } },
    { key: 'date', item: { title: i18n.t('byDate') } },
  ];
  readonly optionList = [
    { key: '', title: i18n.t('all') },
    { key: '0', title: i18n.t('debt') },
    { key: '1', title: i18n.t('balance') },
  ];

  private readonly dates = new ChosenPeriod(() => ({ start: '', end: '' }));
  @observable activeItemIndex = 0;
  /** A key of `optionList`; only applied to the first tab. */
  @observable balancetype = '';
  @observable count = 0;

  constructor(api: DwxxApi, filterStore: BillVertifyListFilterStore, bizParamsStore: BizParamsStore) {
    super(api, filterStore, bizParamsStore);
    makeObservable(this);
  }

  @computed get DateItem(): Period {
    return { start: this.dates.start, end: this.dates.end };
  }
  get isByDate(): boolean {
    return this.activeItemIndex === BY_DATE;
  }

  setPeriod(period: Period) {
    this.dates.choose(period);
  }

  moveDatesOn(): boolean {
    return this.dates.moveOn();
  }

  @action setActiveItemIndex(index: number) {
    this.activeItemIndex = index;
  }
  @action setBalancetype(key: string) {
    this.balancetype = key;
  }

  /**
   * The base class also uses this for the lookup of missing amounts, so the flag reaches both
   * kinds of request. Without a bill that the payment belongs to, it is left out.
   */
  protected get subject() {
    const subject = super.subject;
    return subject.selfid ? { ...subject, isCollection: 1 as const } : subject;
  }

  /**
   * The period applies to both tabs. With tab 1 and balance key '0', the key is not sent, but it
   * stays stored and applies again on tab 0.
   */
  protected getQuestion(): ListQuestion {
    const { balancetype, isByDate } = this;
    const { start: prodate1, end: prodate2 } = this.dates;
    return {
      sort: isByDate ? { sortField: 'prodate', sortfieldOrder: 0 } : {},
      searchText: '',
      filter: { prodate1, prodate2, ...(!isByDate && { balancetype }) },
    };
  }

  /**
   * The base method forwards the filter alone, so the sort fields have to travel inside it or they
   * would be lost.
   */
  protected requestPage({ sort, filter, searchText }: ListQuestion) {
    return super.requestPage({ sort, searchText, filter: { ...sort, ...filter, search_count: 1 } });
  }

  protected onPageLoaded(answer: PageAnswer<VerifiableBill, object>) {
    super.onPageLoaded(answer);
    this.count = answer.count ?? 0;
  }

  /**
   * The base call comes first because it fills in missing amounts and unchecks bills that are no
   * longer open. The date tab then adds an amount per bill, sign included: a checked debt of 10 is
   * sent as -10.
   */
  async getVertifyData(): Promise<Required<VertifyData> & VerifyData> {
    const data = await super.getVertifyData();
    if (!this.isByDate) return data;
    const amounts = [...this.checked].map(([billId, balance]) => ({ billId, verifyMoney: balance ?? 0 }));
    return { ...data, finpayVerifyBillDateList: amounts };
  }
}
