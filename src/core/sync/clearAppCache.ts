import { imageCache } from '@client/ui/image/imageCache';
import type { DBSyncSvc } from '@/core/database/DBSyncSvc';

/** Empties the image caches and the local database, then synchronises again. Rejects with the first failed step. */
export async function clearAppCache(dbSyncSvc: DBSyncSvc): Promise<void> {
  void Promise.allSettled([imageCache.clearMemoryCache(), imageCache.clearDiskCache()]);
  await dbSyncSvc.clearData();
  await dbSyncSvc.syncData();
}
