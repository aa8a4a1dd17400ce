import { type StoreClass, withLocalStore } from '@client/base/container/storeContainer';
import type { ComponentType } from 'react';
import type { PendingBillListStore } from '@/pages/pending-bills/PendingBillListStore';
import { PendingBills, type PendingBillsProps } from '@/pages/pending-bills/PendingBills';
import type { BillCenterTabProps } from './BillCenterTab';

/** The tab of a `PendingBillListStore`. */
export const pendingTab = (
  Store: StoreClass<PendingBillListStore>,
  kind: PendingBillsProps['kind'],
): ComponentType<BillCenterTabProps> =>
  withLocalStore(() => <PendingBills kind={kind} underFloatingBar />, Store);
