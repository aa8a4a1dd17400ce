/*
 * Binds the shared alert list to the over type and makes a screen of it, with the count and sums
 * in its bar; loading and columns come from the base class.
 */
import { injectable } from '@client/base/container/storeContainer';
import { StockAlertType } from '@client/contract/messages';
import { reportScreen } from '@/components/report/reportScreen';
import { InventoryApi } from '@/core/api/InventoryApi';
import { StockAlertStore, StockStatisticsHeaderView } from './StockAlertStore';

/** The styles whose stock is above the upper limit. */
@injectable()
export class StockInStore extends StockAlertStore {
  constructor(api: InventoryApi) {
    super(api, StockAlertType.over);
  }
}

export const StockInScreen = reportScreen(StockInStore, { Bar: StockStatisticsHeaderView });
