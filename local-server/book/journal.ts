import type { OpType } from '@client/contract/billHistory';
import type { Call } from '../core/answer';
import type { Bill, BillMarks } from './Bill';
import type { StockMovement } from './entries';

/** Who changes a bill. */
export interface Author {
  /** Empty when it is no staff member, such as a customer who pays. */
  operatorId: string;
  /** Defaults to now. */
  time?: string;
}

export const authorOf = ({ session }: Pick<Call, 'session'>): Author => ({
  operatorId: session.login.staffId,
});

/** A print or a share. */
export interface Output {
  opType: OpType;
  printer?: { name: string; connection: string; copies: number };
}

export type BillChange =
  | { action: 'post' | 'disable' }
  | { action: 'edit'; before: Bill }
  | { action: 'mark'; marks: Partial<BillMarks> }
  | ({ action: 'output' } & Output);

/** One thing that happened to a bill. `bill` is its state afterwards, with the stock `movements` that it then has. */
export type JournalEntry = BillChange &
  Required<Author> & { bill: Bill; movements: readonly StockMovement[] };
