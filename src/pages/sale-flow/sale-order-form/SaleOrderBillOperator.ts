import { injectable } from '@client/base/container/storeContainer';
import type { Navigation } from '@/core/navigation/Navigation';
import { rowActionRunners } from '@/pages/bill-detail-view/sharedBillActions';
import { SaleOrderBillFormStore } from './SaleOrderBillFormStore';
import { savedOrderActions } from './savedOrderActions';

/** The operations that a list offers on one sale order. */
@injectable()
export class SaleOrderBillOperator {
  constructor(private readonly store: SaleOrderBillFormStore) {}

  /** `row.key` is the order's id. `refresh` runs after an operation has changed the order. */
  getOperator(row: { key?: string }, navigation: Navigation, refresh: () => unknown) {
    if (!row.key) return void kwlog('getOperator error: billId null');
    const context = { navigation, openCopy: navigation.navigate, onChanged: refresh };
    const actions = savedOrderActions(this.store, context);
    const { byId } = rowActionRunners(this.store, row.key);
    return {
      end: byId(actions.finish),
      copy: byId(actions.copy),
      copyas: byId(actions.copyAs),
      editHistory: byId(actions.billChangeHistory),
      printPreview: byId(actions.printPreview),
    };
  }
}
