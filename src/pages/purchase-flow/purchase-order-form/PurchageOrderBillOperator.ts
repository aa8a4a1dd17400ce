import { injectable } from '@client/base/container/storeContainer';
import type { Navigation } from '@/core/navigation/Navigation';
import { rowActionRunners } from '@/pages/bill-detail-view/sharedBillActions';
import { PurchaseOrderBillFormStore } from './PurchaseOrderBillFormStore';
import { savedPurchaseOrderActions } from './savedPurchaseOrderActions';

/** The operations that a list offers on one purchase order. */
@injectable()
export class PurchageOrderBillOperator {
  constructor(private readonly store: PurchaseOrderBillFormStore) {}

  /** `row.key` is the order's id. `refresh` runs after an operation has changed the order. */
  getOperator(row: { key?: string }, navigation: Navigation, refresh: () => unknown) {
    if (!row.key) return void kwlog('getOperator error: billId null');
    const context = { navigation, openCopy: navigation.navigate, onChanged: refresh };
    const actions = savedPurchaseOrderActions(this.store, context);
    const { byId } = rowActionRunners(this.store, row.key);
    return {
      copy: byId(actions.copy),
      copyas: byId(actions.copyAs),
      editHistory: byId(actions.billChangeHistory),
      end: byId(actions.finish),
    };
  }
}
