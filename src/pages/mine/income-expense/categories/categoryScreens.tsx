/*
 * Connects the category store to the shared dictionary list and edit screen. Editing pushes the
 * edit route, whose params are reshaped here for the shared screen.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { DictionaryList } from '../../dictionaries/entries/DictionaryList';
import { entryEditScreenOf } from '../../dictionaries/entries/entryEditScreenOf';
import { IncomeExpenseType } from '../IncomeExpenseType';
import { IncomeExpenseCategoryStore } from './IncomeExpenseCategoryStore';

function CategoryList({ navigation }: ScreenProps<'IncomeExpenseCategoryList'>) {
  return (
    <DictionaryList
      store={useLocalStore<IncomeExpenseCategoryStore>()}
      onEdit={(params) => navigation.push('IncomeExpenseCategoryEdit', params)}
    />
  );
}

export const IncomeExpenseCategoryListScreen = withLocalStore(CategoryList, IncomeExpenseCategoryStore);

/**
 * Made once, outside the render: a component created anew on each render would be mounted again
 * and lose its state.
 */
const EntryEdit = entryEditScreenOf(IncomeExpenseCategoryStore);

export function IncomeExpenseCategoryEditScreen({
  navigation,
  route: { params = {} },
}: ScreenProps<'IncomeExpenseCategoryEdit'>) {
  // The type is turned into the form's isExpense value, and the remaining params are passed on as
  // they are.
  const { type, completeHandler, ...edited } = params;
  // Without a type the category starts as an expense.
  const values = { isExpense: type === IncomeExpenseType.income ? '0' : '1' };
  return (
    <EntryEdit
      navigation={navigation}
      route={{ params: { completeHanlder: completeHandler, values, ...edited } }}
    />
  );
}
