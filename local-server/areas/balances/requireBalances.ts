import { Refusal } from '../../core/Refusal';
import { type BalanceRight, type Caller, seesAmounts } from '../../core/rights';

/** For operations that are of no use without balances. */
export function requireBalances(caller: Caller, right: BalanceRight = 'show_customer_balance'): void {
  if (seesAmounts(caller, right)) return;
  throw new Refusal(['没有查看余额的权限', 'You have no permission to see balances.']);
}
