import { injectable } from '@client/base/container/storeContainer';
import type { Navigation } from '@/core/navigation/Navigation';
import { rowActionRunners } from '@/pages/bill-detail-view/sharedBillActions';
import { PurchaseBillFormStore } from './PurchaseBillFormStore';
import { savedPurchaseActions } from './savedPurchaseActions';

/** The operations that a list offers on one purchase bill. */
@injectable()
export class PurchageBillOperator {
  constructor(private readonly store: PurchaseBillFormStore) {}

  /** `row.key` is the bill's id. `refresh` runs after an operation has changed the bill. */
  getOperator(row: { key?: string }, navigation: Navigation, refresh: () => unknown) {
    if (!row.key) return void kwlog('getOperator error: billId null');
    const context = { navigation, openCopy: navigation.navigate, onChanged: refresh };
    const actions = savedPurchaseActions(this.store, context);
    const { byId } = rowActionRunners(this.store, row.key);
    return {
      copy: byId(actions.copy),
      copyas: byId(actions.copyAs),
      editHistory: byId(actions.billChangeHistory),
      printPreview: byId(actions.printPreview),
      printBarCode: byId(actions.printAllBarcodes),
    };
  }
}
