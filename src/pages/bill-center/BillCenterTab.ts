import type { ComponentType } from 'react';
import type { FilterDefaults } from '@/components/list-filter/filterRow';
import type { BillCenterKindStore } from './BillCenterKindStore';

export type BillCenterTabKey = 'byBill' | 'byDetails' | 'byPending';

export interface BillCenterTabProps {
  superStore: BillCenterKindStore;
  filterParams?: FilterDefaults;
}

/** A tab of one kind of bill. */
export interface BillCenterTab {
  key: BillCenterTabKey;
  right: { id: string };
  /** Each of them shows the tab, too. */
  otherRights?: readonly { id: string }[];
  Body: ComponentType<BillCenterTabProps>;
}
