import type { AccountSet } from './AccountSet';

/** Whether the company delivers sold goods with bills of their own. */
export const deliversSeparately = (set: AccountSet) => set.param('sales_deliver_separate_mode') === '1';
