import { toError } from '@client/platform/crash-report/toError';
import type { DBSyncSvc } from '@/core/database/DBSyncSvc';

/** Updates the local table that pickers read. Never rejects: the change is saved by then. */
export async function syncPartners(dbSvc: DBSyncSvc): Promise<void> {
  try {
    await dbSvc.syncDataWithType('sc_dwxx');
  } catch (error) {
    kwlog(`sc_dwxx:handleSaveSuccess:${toError(error).message}`);
  }
}
