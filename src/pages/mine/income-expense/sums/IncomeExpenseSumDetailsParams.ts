import type { Id } from '@client/contract/session';

export interface IncomeExpenseSumDetailsParams {
  /** The category; with a `billtype`, the class of the overview. */
  id: string;
  title?: string;
  prodate1?: string;
  prodate2?: string;
  accountInvid?: Id;
  /** A `MovementType`. */
  billtype?: string;
  /** "1" income, "2" expense. */
  inouttype?: string;
}
