import type { EntryEditParams } from '../../dictionaries/entries/EditableDictionary';
import type { IncomeExpenseType } from '../IncomeExpenseType';

export interface IncomeExpenseCategoryParams extends EntryEditParams {
  /** What a new category is for. */
  type?: IncomeExpenseType;
  /** Called after a save. */
  completeHandler?(): void;
}
