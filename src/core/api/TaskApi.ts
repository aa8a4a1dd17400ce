import { singleton } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import type { ParamsOf } from '@client/contract/operation';
import { taskOps } from '@client/contract/tasks';

@singleton()
export class TaskApi {
  loadTaskData(params: ParamsOf<typeof taskOps.backlog> = {}) {
    return send(taskOps.backlog, params);
  }
}
