import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { inventoryOps } from '@client/contract/inventory';

@singleton()
export class InventoryApi {
  fetchInventoryDetails = sender(inventoryOps.loadStockTake);
  fetchCurrentInvList = sender(inventoryOps.current);
}
