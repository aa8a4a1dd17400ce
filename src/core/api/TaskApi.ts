/*
 * Fetches the task backlog through one operation of the task contract.
 */
import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { taskOps } from '@client/contract/tasks';

@singleton()
export class TaskApi {
  loadTaskData = sender(taskOps.backlog);
}
