import { container } from '@client/base/container/storeContainer';
import { EventTypes } from '@client/base/events/EventTypes';
import { emitOnBoth } from '@client/base/events/emitOnBoth';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';

/**
 * Synchronises the local goods tables, then tells the lists; without `pk` any style may have changed. Never rejects:
 * a failed synchronisation only skips `onSynchronised`.
 */
export async function announceGoodsChange(pk?: string, onSynchronised?: () => void): Promise<void> {
  try {
    await container
      .resolve(DBSyncSvc)
      .syncDataWithTypes(['dres_style', 'dres_style_detail', 'dres_style_detail_price']);
    onSynchronised?.();
  } catch (error) {
    kwlog(`handleSaveSuccess:${(error as Error).message}`);
  }
  emitOnBoth(EventTypes.GoodsDidChangedEvent, { pk });
}
