import type { FilterDefaults } from '@/components/list-filter/filterRow';
import type { BillCenterItemType } from './BillCenterItemType';
import type { BillCenterTabKey } from './BillCenterTab';

export interface BillCenterParams {
  /** Default: sales bills. */
  type?: BillCenterItemType;
  /** The tab that opens first. */
  tab?: BillCenterTabKey;
  /** The list's initial filters, by the keys of their rows. */
  filterParams?: FilterDefaults;
  /** Hides the choice of another kind. */
  hideSwitch?: boolean;
  /** Hides the choice of another tab. */
  hideTabs?: boolean;
}
