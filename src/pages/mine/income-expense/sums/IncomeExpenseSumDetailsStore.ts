import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { SumDetail } from '@client/contract/incomeExpense';
import { action, makeObservable, observable } from 'mobx';
import { type ListQuestion, PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { IncomeExpenseApi } from '../IncomeExpenseApi';
import type { IncomeExpenseSumDetailsParams } from './IncomeExpenseSumDetailsParams';

const { t } = i18n;

/** The bills behind one category, or behind one class of the overview. */
@injectable()
export class IncomeExpenseSumDetailsStore extends PageTableBaseStore<SumDetail> {
  @observable title = t('juv91i1');
  private param: object = {};

  constructor(
    private readonly api: IncomeExpenseApi,
    private readonly bizParamsStore: BizParamsStore,
    private readonly userStore: UserStore,
  ) {
    super();
    makeObservable(this);
    this.updateSearchConfig({ hidden: true });
  }

  /** Call it before the first load. */
  @action setParam(params: IncomeExpenseSumDetailsParams) {
    const { id, title, prodate1, prodate2, accountInvid: invid, billtype, inouttype } = params;
    this.title = title || t('juv91i1');
    this.param = { prodate1, prodate2, invid, ...(billtype ? { billtype, inouttype } : { catid: id }) };
  }

  setUpFilterSearchData(): void {
    this.setFilterRows([]);
  }

  protected requestPage({ sort }: ListQuestion) {
    return this.api.fetchIncomeExpenseSumDetailsData({ ...this.getCommonParam(), ...sort, ...this.param });
  }

  protected getBottomItems({ money }: Partial<SumDetail>) {
    return [{ title: t('totalSum'), titleValue: this.bizParamsStore.moneyText(money) }];
  }

  getItemFormModel(detail: SumDetail): TableListCellItem<SumDetail> {
    const { id, billno, billtype, dwname, accountname, invname, prodate, money, rem } = detail;
    const fact = (title: string, titleValue: string) =>
      titleValue ? [{ title: `${title}:`, titleValue }] : [];
    return {
      key: id,
      originData: detail,
      header: { title: dwname || billtype },
      contentItems: [
        { title: t('money'), titleValue: this.bizParamsStore.moneyText(money), isFigure: true },
        ...fact(t('billNo'), billno),
        ...fact(t('date'), prodate),
        ...fact(t('account'), accountname),
        ...(this.userStore.isMultiShop ? fact(t('shop'), invname) : []),
        ...fact(t('remark'), rem),
      ],
    };
  }
}
