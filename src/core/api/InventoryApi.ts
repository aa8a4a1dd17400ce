import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { countHandlingOps, inventoryOps, stockAdjustmentOps } from '@client/contract/inventory';

@singleton()
export class InventoryApi {
  fetchInventoryDetails = sender(inventoryOps.loadStockTake);
  fetchInventoryList = sender(inventoryOps.stockTakes);
  saveInventory = sender(inventoryOps.saveStockTake);
  handleInventory = sender(countHandlingOps.save);
  fetchInventoryHandleList = sender(countHandlingOps.list);
  deleteInventoryHandle = sender(countHandlingOps.remove);
  saveInvAdjust = sender(stockAdjustmentOps.save);
  fetchInvAdjustList = sender(stockAdjustmentOps.list);
  fetchCurrentInvList = sender(inventoryOps.current);
}
