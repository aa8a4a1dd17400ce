import { container } from '@client/base/container/storeContainer';
import { EventTypes } from '@client/base/events/EventTypes';
import { emitOnBoth } from '@client/base/events/emitOnBoth';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';

/** Fetches the prices that the server has changed, and tells the lists. Never rejects. */
export async function syncRepricedGoods(): Promise<void> {
  // If this fails, the next synchronisation brings the prices.
  await container
    .resolve(DBSyncSvc)
    .syncDataWithTypes(['dres_style', 'dres_style_detail_price'])
    .catch((error) => kwlog(`sync after repricing: ${error}`));
  emitOnBoth(EventTypes.GoodsDidChangedEvent);
}
