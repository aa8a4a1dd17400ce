import type { CustomerFilter } from '@/core/database/dao/CustomerDao';
import type { StaffFilter } from '@/core/database/dao/StaffDao';
import type { UserStore } from '@/core/session/UserStore';
import type { BizParamsStore } from './BizParamsStore';

/** Limits a query to the customers that the user may choose. */
export function customerScope(userStore: UserStore, bizParams: BizParamsStore): CustomerFilter {
  if (userStore.isGM) return {};
  const separation = bizParams.value('sales_diff_client_byinvid');
  if (separation === '1') return { invid: userStore.user?.invid, showFlag: true };
  return separation === '2' ? { dwxxRange: userStore.basicDictModel.dwxxRange } : {};
}

/** Limits a query to the staff that the user may choose. */
export function staffScope(userStore: UserStore, bizParams: BizParamsStore): StaffFilter {
  const isByShop = bizParams.isOn('sales_acstaff_byshop');
  return isByShop && !userStore.isGM ? { depid: userStore.user?.depid } : {};
}
