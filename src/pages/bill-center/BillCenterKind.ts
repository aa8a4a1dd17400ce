import type { TextKey } from '@client/base/i18n/packs/TextKey';
import type { BillCenterItemType } from './BillCenterItemType';
import type { BillCenterKindStore } from './BillCenterKindStore';
import type { BillCenterTab } from './BillCenterTab';

/** A kind of bill that the bill centre lists. */
export interface BillCenterKind {
  type: BillCenterItemType;
  title: TextKey;
  tabs: readonly BillCenterTab[];
  /** For a kind with operations on several checked bills. */
  Store?: new (
    tabs: readonly BillCenterTab[],
  ) => BillCenterKindStore;
}
