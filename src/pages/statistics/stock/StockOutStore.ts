/*
 * Binds the shared alert list to the short type and makes a screen of it, with the count and sums
 * in its bar; loading and columns come from the base class.
 */
import { injectable } from '@client/base/container/storeContainer';
import { StockAlertType } from '@client/contract/messages';
import { reportScreen } from '@/components/report/reportScreen';
import { InventoryApi } from '@/core/api/InventoryApi';
import { StockAlertStore, StockStatisticsHeaderView } from './StockAlertStore';

/** The styles whose stock is below the lower limit. */
@injectable()
export class StockOutStore extends StockAlertStore {
  constructor(api: InventoryApi) {
    super(api, StockAlertType.short);
  }
}

export const StockOutScreen = reportScreen(StockOutStore, { Bar: StockStatisticsHeaderView });
