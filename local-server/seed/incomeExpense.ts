/*
 * Builds the starting table of income and expense categories in the wording of the account set,
 * each marked with one of the two codes below.
 */
import type { IncomeExpenseCategory } from '@client/contract/incomeExpense';
import { defineTable } from '../core/AccountSet';

/** The values of `inouttype`. */
export const INCOME = '1';
export const EXPENSE = '2';

/**
 * Ids count through the joined list: 1 and 2 are income, 3 to 6 expenses, 7 income again.
 */
export const incomeExpenseCategories = defineTable<IncomeExpenseCategory>('incomeExpenseCategories', (set) =>
  [
    ...set
      .sayEach(['包装销售,其他收入', 'Sale of packaging,Other income'])
      .map((name) => ({ name, inouttype: INCOME })),
    ...set
      .sayEach(['房租,工资,运费,清洁', 'Rent,Wages,Freight,Cleaning'])
      .map((name) => ({ name, inouttype: EXPENSE })),
    { name: set.say(['股东投入', "Owner's capital"]), inouttype: INCOME },
  ].map((category, index) => ({ ...category, id: String(index + 1), delflag: '0' })),
);
