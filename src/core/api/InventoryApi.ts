/*
 * Covers stock from counting to reporting. Stock takes are saved and listed first, count handlings
 * and adjustments have operations of their own, and the remaining members read current stock, its
 * value, its flow and its alerts through stockOps.
 */
import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { countHandlingOps, inventoryOps, stockAdjustmentOps } from '@client/contract/inventory';
import { stockOps } from '@client/contract/stock';

@singleton()
export class InventoryApi {
  fetchInventoryDetails = sender(inventoryOps.loadStockTake);
  fetchInventoryList = sender(inventoryOps.stockTakes);
  saveInventory = sender(inventoryOps.saveStockTake);
  /**
   * Saves a count handling, not the stock take itself; that is saveInventory, which uses another
   * contract.
   */
  handleInventory = sender(countHandlingOps.save);
  fetchInventoryHandleList = sender(countHandlingOps.list);
  deleteInventoryHandle = sender(countHandlingOps.remove);
  saveInvAdjust = sender(stockAdjustmentOps.save);
  fetchInvAdjustList = sender(stockAdjustmentOps.list);

  /**
   * LocatOnApi.fetchSkuInvList sends this same operation.
   */
  fetchCurrentInvList = sender(stockOps.current);
  fetchCurrentSPUInvList = sender(stockOps.byStyle);
  fetchInvValueList = sender(stockOps.value);
  fetchInvValueDetails = sender(stockOps.valueBySku);
  fetchInvValueByPriceList = sender(stockOps.valueByPrice);

  fetchInvFlow = sender(stockOps.flow);
  fetchSkuInvFlowData = sender(stockOps.flowOfBill);
  fetchInvFlowList = sender(stockOps.flowBySku);
  fetchCheckProfitLossList = sender(stockOps.differences);

  fetchStockAlerts = sender(stockOps.alerts);
  fetchStockAlertDetail = sender(stockOps.alertDetail);
}
