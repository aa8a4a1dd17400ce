import { injectable } from '@client/base/container/storeContainer';
import type { Navigation } from '@/core/navigation/Navigation';
import type { OperatedBill } from '@/pages/bill-center/by-bill/ByBillListStore';
import { rowActionRunners } from '@/pages/bill-detail-view/sharedBillActions';
import { SaleBillFormStore } from './SaleBillFormStore';
import { savedBillActions } from './savedBillActions';

/** The operations that a list offers on one sales bill. */
@injectable()
export class SaleBillOperator {
  constructor(private readonly store: SaleBillFormStore) {}

  /** `bill.key` is the bill's id. `refresh` runs after an operation has changed the bill. */
  getOperator(bill: OperatedBill, navigation: Navigation, refresh: () => unknown) {
    const { store } = this;
    const { key: id, invdisflag } = bill;
    const isMarked = invdisflag === undefined ? undefined : invdisflag === '1';
    if (!id) return void kwlog('getOperator error: billId null');
    const actions = savedBillActions(store, {
      navigation,
      openCopy: navigation.navigate,
      onChanged: refresh,
    });
    const { byId, loaded } = rowActionRunners(store, id);

    return {
      end: byId(actions.finish),
      end_owe: byId(actions.finish),
      copy: byId(actions.copy),
      copyas: byId(actions.copyAs),
      editHistory: byId(actions.billChangeHistory),
      setInvdisflag: loaded(() => actions.setInvdisflag(isMarked)),
      picking: loaded(actions.wmsPick),
      printPreview: byId(actions.printPreview),
      printBarcode: byId(actions.printAllBarcodes),
    };
  }
}
