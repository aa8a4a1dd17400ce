import { type Caller, isManager } from '../core/rights';
import { staff } from '../seed/organisation';

/** A manager sees the given shops, or all of them; anyone else only their own. */
export function shopFilter(caller: Caller, shopIds: string[] = []): (shopId: string) => boolean {
  if (!isManager(caller)) {
    const { depid } = caller.set.table(staff).get(caller.session.login.staffId);
    return (shopId) => shopId === depid;
  }
  return (shopId) => !shopIds.length || shopIds.includes(shopId);
}
