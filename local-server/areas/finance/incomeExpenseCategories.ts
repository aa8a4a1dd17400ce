/*
 * Answers the listing, loading and saving of income and expense categories, all from one table of
 * the account set.
 */
import { incomeExpenseOps } from '@client/contract/incomeExpense';
import { answer } from '../../core/answer';
import { Refusal } from '../../core/Refusal';
import { listOf } from '../../core/selectRows';
import { incomeExpenseCategories } from '../../seed/incomeExpense';
import { saveNamed } from '../dictionaries/saveNamed';

export const incomeExpenseCategoryAnswers = [
  answer(incomeExpenseOps.categories, (params, { set }) =>
    listOf(set.table(incomeExpenseCategories).all(), params, { search: { name: ['name'] } }),
  ),
  answer(incomeExpenseOps.loadCategory, ({ pk }, { set }) => set.table(incomeExpenseCategories).get(pk)),
  answer(incomeExpenseOps.saveCategory, ({ pk, jsonparam }, call) => {
    // Undefined for a new category, so the type check below concerns edits alone.
    const stored = pk ? call.set.table(incomeExpenseCategories).get(pk) : undefined;
    // A submission that leaves the type out passes, since it asks for no change.
    if (stored && jsonparam.inouttype && jsonparam.inouttype !== stored.inouttype) {
      throw new Refusal(['收支类型不能修改', "The type of a category can't be changed."]);
    }
    return saveNamed(call, incomeExpenseCategories, {
      id: pk,
      fields: jsonparam,
      // Entries count as siblings only within one type, so an income category is not held against
      // an expense category.
      isSibling: (other, entry) => other.inouttype === entry.inouttype,
    });
  }),
];
