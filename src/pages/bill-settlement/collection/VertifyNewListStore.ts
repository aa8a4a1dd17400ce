import { injectable } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import type { Period } from '@client/base/date/periods';
import { i18n } from '@client/base/i18n/i18n';
import { numberOf } from '@client/base/math/numberOf';
import type { VerifiableBill } from '@client/contract/billPayments';
import { action, computed, makeObservable, observable } from 'mobx';
import type { ListQuestion, PageAnswer } from '@/components/page-tableview/PageTableBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { DwxxApi } from '@/core/api/DwxxApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { BillVertifyListFilterStore } from '../verification/BillVertifyListFilterStore';
import { BillVertifyListStore } from '../verification/BillVertifyListStore';
import type { VerifyData } from './CollectPaymentParams';

const BY_DATE = 1;

/** A customer's earlier bills for a payment: the newest first, or by date, where the oldest debts come first. */
@injectable()
export class VertifyNewListStore extends BillVertifyListStore {
  readonly tabItems = [
    { key: 'bill', item: { title: i18n.t('_list._filter.byBill') } },
    { key: 'date', item: { title: i18n.t('Az+9Rg') } },
  ];
  readonly optionList = [
    { key: '', title: i18n.t('all') },
    { key: '0', title: i18n.t('owe') },
    { key: '1', title: i18n.t('surplus') },
  ];

  @observable startDate = '';
  @observable endDate = '';
  @observable activeItemIndex = 0;
  /** A key of `optionList`; only applied to the first tab. */
  @observable balancetype = '';
  @observable count = 0;

  constructor(api: DwxxApi, filterStore: BillVertifyListFilterStore, bizParamsStore: BizParamsStore) {
    super(api, filterStore, bizParamsStore);
    makeObservable(this);
  }

  @computed get DateItem(): Period {
    return { start: this.startDate, end: this.endDate };
  }
  get isByDate(): boolean {
    return this.activeItemIndex === BY_DATE;
  }

  @action setPeriod({ start, end }: Period) {
    this.startDate = start ? dateUtil.stringFromDate(start) : '';
    this.endDate = end ? dateUtil.stringFromDate(end) : '';
  }
  @action setActiveItemIndex(index: number) {
    this.activeItemIndex = index;
  }
  @action setBalancetype(key: string) {
    this.balancetype = key;
  }

  protected get subject() {
    const subject = super.subject;
    return subject.selfid ? { ...subject, isCollection: 1 as const } : subject;
  }

  protected getQuestion(): ListQuestion {
    const { startDate: prodate1, endDate: prodate2, balancetype, isByDate } = this;
    return {
      sort: isByDate ? { sortField: 'prodate', sortfieldOrder: 0 } : {},
      searchText: '',
      filter: { prodate1, prodate2, ...(!isByDate && { balancetype }) },
    };
  }

  protected requestPage({ sort, filter, searchText }: ListQuestion) {
    return super.requestPage({ sort, searchText, filter: { ...sort, ...filter } });
  }

  protected onPageLoaded(answer: PageAnswer<VerifiableBill, object>) {
    super.onPageLoaded(answer);
    this.count = answer.count ?? 0;
  }

  getItemFormModel(bill: VerifiableBill): TableListCellItem<VerifiableBill> {
    const { t } = i18n;
    const row = super.getItemFormModel(bill);
    const isDebt = numberOf(bill.balance) < 0;
    const quantity = `${Math.abs(numberOf(bill.totalnum))}${t('numUnit')}`;
    return {
      ...row,
      header: { title: [`#${bill.billno}`, bill.seller].filter(Boolean).join('  |  '), note: bill.typename },
      contentItems: [
        {
          isFigure: true,
          title: isDebt ? t('_list._tag.owe') : t('surplus'),
          titleValue: this.shownAmount(Math.abs(numberOf(bill.balance))),
          titleValueStlye: { color: isDebt ? this.theme.colors.redColor : this.theme.colors.blueColor },
        },
        { hideTitle: true, titleValue: bill.optime },
        {
          title: t('sendGoods'),
          titleValue: `${quantity}/${this.shownAmount(Math.abs(numberOf(bill.totalmoney)))}`,
          hide: !this.isByDate || !numberOf(bill.totalnum),
        },
      ],
    };
  }

  async getVertifyData(): Promise<VerifyData> {
    const data = await super.getVertifyData();
    if (!this.isByDate) return data;
    const amounts = [...this.checked].map(([billId, balance]) => ({ billId, verifyMoney: balance ?? 0 }));
    return { ...data, finpayVerifyBillDateList: amounts };
  }
}
