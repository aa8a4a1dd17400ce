import { imageCache } from '@client/ui/image/imageCache';
import type { DBSyncSvc } from '@/core/database/DBSyncSvc';

/**
 * Empties the image caches and downloads the local database again. Its rows stay until the new ones have arrived, so that a
 * device on a poor line can go on selling. Rejects if a table could not be loaded.
 */
export async function clearAppCache(dbSyncSvc: DBSyncSvc): Promise<void> {
  void Promise.allSettled([imageCache.clearMemoryCache(), imageCache.clearDiskCache()]);
  await dbSyncSvc.syncData(true);
}
