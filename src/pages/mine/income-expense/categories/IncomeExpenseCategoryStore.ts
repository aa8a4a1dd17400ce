/*
 * Adapts the categories of income and expenses to the shared dictionary screens. The server tells
 * the direction by a number, the form by a switch, so withKind translates after loading and
 * saveEntry translates back. Saving and disabling go through the same request with different
 * fields.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { IncomeExpenseCategory } from '@client/contract/incomeExpense';
import { FormItemType, sameValue } from '@/components/form-edit/formItem';
import { DictionaryStore, type EntryFilter } from '../../dictionaries/entries/DictionaryStore';
import { type EntryValues, isDisabled } from '../../dictionaries/entries/EditableDictionary';
import { IncomeExpenseApi } from '../IncomeExpenseApi';
import { IncomeExpenseType } from '../IncomeExpenseType';

const { t } = i18n;

/** "1": for expenses. */
type Category = IncomeExpenseCategory & { isExpense: string };

/**
 * An inouttype of '2' gives isExpense '1'. Any other value, a missing one included, gives '0' and
 * so counts as income.
 */
const withKind = (category: IncomeExpenseCategory): Category => ({
  ...category,
  isExpense: Number(category.inouttype) === IncomeExpenseType.expense ? '1' : '0',
});

/** The categories of income and of expenses. */
@injectable()
export class IncomeExpenseCategoryStore extends DictionaryStore<Category> {
  constructor(private readonly api: IncomeExpenseApi) {
    super(t('categoryManagement'));
  }

  protected async fetchEntries(filter: EntryFilter) {
    // The filter is spread after the paging and wins where both have a field. An answer without
    // dataList counts as an empty page.
    const { dataList = [] } = await this.api.fetchIncomeExpenseCategoryListData({
      ...this.paging,
      ...filter,
    });
    return { dataList: dataList.map(withKind) };
  }

  async loadEntry(pk: string) {
    return withKind(await this.api.fetchIncomeExpenseCategoryData({ pk }));
  }

  protected tagsOf({ isExpense }: Category) {
    const { blueColor, greenColor } = this.theme.colors;
    return [
      isExpense === '1'
        ? { title: t('expenditure'), style: { color: blueColor } }
        : { title: t('income'), style: { color: greenColor } },
    ];
  }

  /**
   * The switch begins at '1', so a new category is for expenses unless other values are passed in.
   */
  formItems() {
    return [{ key: 'isExpense', title: t('expenditure'), type: FormItemType.switch, ...sameValue('1') }];
  }

  async saveEntry({ id, name, isExpense }: EntryValues<Category>) {
    // The reverse of withKind: '1' is sent as '2', anything else as '1'.
    const inouttype = String(isExpense === '1' ? IncomeExpenseType.expense : IncomeExpenseType.income);
    // Without an id no pk is sent, which marks the category as a new one.
    await this.api.saveIncomeExpenseCategoryData({ ...(id && { pk: id }), jsonparam: { name, inouttype } });
  }

  async toggleEntry(category: Category) {
    // Turns the present state round: a disabled category gets '0', an active one '1'. Name and
    // direction are not sent.
    const delflag = isDisabled(category) ? '0' : '1';
    await this.api.saveIncomeExpenseCategoryData({ pk: category.id, jsonparam: { delflag } });
  }
}
