import { singleton } from '@client/base/container/storeContainer';
import { send, sender } from '@client/base/request/send';
import type { ParamsOf } from '@client/contract/operation';
import { packageStatusOps, packageTrackingOps } from '@client/contract/packageTracking';

/** Parcels, and the dictionary of their statuses. */
@singleton()
export class PackageApi {
  fetchPackageStatusList(params: ParamsOf<typeof packageStatusOps.list> = {}) {
    return send(packageStatusOps.list, { pageSize: 0, ...params });
  }
  updatePackageStatus = sender(packageStatusOps.save);
  disablePackageStatus = sender(packageStatusOps.disable);
  enablePackageStatus = sender(packageStatusOps.enable);

  fetchBillPackageStatus = sender(packageTrackingOps.records);
  updateBillPackageStatus = sender(packageTrackingOps.setStatus);
  /** One row for each parcel. */
  fetchPackageList = sender(packageTrackingOps.packages);
  /** One row for each colour and size in a parcel. */
  fetchPackageGoods = sender(packageTrackingOps.goods);
}
