import { singleton } from '@client/base/container/storeContainer';
import { send, sender } from '@client/base/request/send';
import type { ParamsOf } from '@client/contract/operation';
import { packageStatusOps } from '@client/contract/packageTracking';

/** The dictionary of package statuses. */
@singleton()
export class PackageApi {
  fetchPackageStatusList(params: ParamsOf<typeof packageStatusOps.list> = {}) {
    return send(packageStatusOps.list, { pageSize: 0, ...params });
  }
  updatePackageStatus = sender(packageStatusOps.save);
  disablePackageStatus = sender(packageStatusOps.disable);
  enablePackageStatus = sender(packageStatusOps.enable);
}
