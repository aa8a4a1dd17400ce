/*
 * Binds the package tracking operations to senders for the store; the statuses need no arguments,
 * as their dictionary source is fixed here.
 */
import { send, sender } from '@client/base/request/send';
import { packageTrackingOps } from '@client/contract/packageTracking';

export const trackPackageApi = {
  fetchAvailabelPackageStatus: () => send(packageTrackingOps.statuses, { dictSource: 211 }),
  fetchPackageList: sender(packageTrackingOps.packages),
  setPackFlag: sender(packageTrackingOps.setStatus),
  updatePackFlows: sender(packageTrackingOps.updateRecords),
};
