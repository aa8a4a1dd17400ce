import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { SumDetail } from '@client/contract/incomeExpense';
import { type ListQuestion, PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { rowFact } from '../../finance/money-bill/rowFact';
import { IncomeExpenseApi } from '../IncomeExpenseApi';
import type { IncomeExpenseSumDetailsParams } from './IncomeExpenseSumDetailsParams';

const { t } = i18n;

/** The bills behind one category, or behind one class of the overview. */
@injectable()
export class IncomeExpenseSumDetailsStore extends PageTableBaseStore<SumDetail> {
  private param: object = {};

  constructor(
    private readonly api: IncomeExpenseApi,
    private readonly bizParamsStore: BizParamsStore,
    private readonly userStore: UserStore,
  ) {
    super();
    this.title = t('incomeExpenseSummary');
    this.updateSearchConfig({ hidden: true });
  }

  /** Call it before the first load. */
  setParam(params: IncomeExpenseSumDetailsParams) {
    const { id, prodate1, prodate2, accountInvid, billtype, inouttype } = params;
    const invid = Number(accountInvid) ? accountInvid : '';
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
    return {
      key: id,
      originData: detail,
      header: { title: dwname || billtype },
      contentItems: [
        { title: t('money'), titleValue: this.bizParamsStore.moneyText(money), isFigure: true },
        ...rowFact(t('billNo'), billno),
        ...rowFact(t('date'), prodate),
        ...rowFact(t('account'), accountname),
        ...(this.userStore.isMultiShop ? rowFact(t('shop'), invname) : []),
        ...rowFact(t('remark'), rem),
      ],
    };
  }
}
