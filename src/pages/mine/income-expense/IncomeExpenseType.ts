/** The direction of money, as the server numbers it. */
export enum IncomeExpenseType {
  income = 1,
  expense,
}
