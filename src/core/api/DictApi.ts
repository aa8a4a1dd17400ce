import { injectable } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import { departmentOps } from '@client/contract/departments';

@injectable()
export class DictApi {
  fetchDepartmentData(params: object = {}) {
    return send(departmentOps.tree, params);
  }
}
