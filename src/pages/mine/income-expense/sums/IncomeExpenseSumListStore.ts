import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { CategorySum } from '@client/contract/incomeExpense';
import { DEFAULT_SORT, sortItemsOf } from '@client/vek-component/list/sortItems';
import { choiceRow, dateRow, option, shopRow } from '@/components/list-filter/rowMakers';
import { type ListQuestion, PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { IncomeExpenseApi } from '../IncomeExpenseApi';
import { IncomeExpenseType } from '../IncomeExpenseType';

const { t } = i18n;

/** Income and expenses outside the trade, by category. */
@injectable()
export class IncomeExpenseSumListStore extends PageTableBaseStore<CategorySum> {
  /** Limits the list to one category. */
  catid?: string;

  constructor(
    private readonly api: IncomeExpenseApi,
    private readonly bizParamsStore: BizParamsStore,
  ) {
    super();
    this.title = t('incomeExpenseSummary');
    this.updateSearchConfig({ hidden: true });
    this.sortItems = sortItemsOf([
      [DEFAULT_SORT, t('default')],
      ['inouttype', t('type')],
      ['money', t('money')],
    ]);
  }

  setUpFilterSearchData(): void {
    this.setFilterRows([
      dateRow(),
      shopRow('invid'),
      choiceRow(
        'inouttype',
        t('type'),
        option(t('all'), '', true),
        option(t('income'), String(IncomeExpenseType.income)),
        option(t('expenditure'), String(IncomeExpenseType.expense)),
      ),
    ]);
  }

  protected requestPage({ sort, filter }: ListQuestion) {
    const { catid } = this;
    return this.api.fetchIncomeExpenseSumListData({
      ...this.getCommonParam(),
      ...sort,
      ...filter,
      ...(catid && { catid }),
    });
  }

  getItemFormModel(sum: CategorySum): TableListCellItem<CategorySum> {
    const { id, name, inouttype, money } = sum;
    const isIncome = Number(inouttype) === IncomeExpenseType.income;
    const { colors } = this.theme;
    return {
      key: id,
      originData: sum,
      header: { title: name },
      contentItems: [
        {
          title: t(isIncome ? 'income' : 'expenditure'),
          titleValue: this.bizParamsStore.moneyText(money),
          titleValueStlye: { color: isIncome ? colors.redColor : colors.greenColor },
          isFigure: true,
        },
      ],
    };
  }
}
