import type { Id } from '@client/contract/session';

export interface IncomeExpenseFlowParams {
  /** Empty for all accounts. */
  accountid?: Id;
  /** 1 income, 2 expense. */
  inOutType?: number;
  accountInvid?: string;
  prodate1?: string;
  prodate2?: string;
  isAllSaleFlow?: boolean;
}
