import type { Id } from '@client/contract/session';
import { comparer, runInAction } from 'mobx';
import type { BillLine } from '@/billing/lines/billLine';
import type { SelectMatsStore } from '../list/SelectMatsStore';

/** Passes the picked lines to the bill, and remembers which lines the bill has. */
export class BillHandOver {
  private billLines: readonly BillLine[] = [];

  constructor(private readonly store: SelectMatsStore) {}

  get isChanged(): boolean {
    return !comparer.structural(this.store.checkedSkus, this.billLines);
  }

  /** The picked lines are the bill's lines now. */
  markAsHandedOver() {
    this.billLines = this.store.checkedSkus;
  }

  /** Applies a change that the bill has made itself, which is therefore no reason for a hand-over. */
  followBill(change: () => void) {
    const { isChanged } = this;
    runInAction(change);
    if (!isChanged) this.markAsHandedOver();
  }

  /** `styleId` names a style that was just added. */
  handOver(styleId?: Id) {
    this.markAsHandedOver();
    const copies = this.billLines.map((line) => ({ ...line }));
    this.store.navigateParam.completeHanlder?.(copies, styleId);
  }

  onNonQuickBillingComplete(styleId?: Id) {
    if (this.isChanged) this.handOver(styleId);
  }
}
