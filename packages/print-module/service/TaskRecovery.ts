import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { i18n } from '@client/base/i18n/i18n';
import { randomUuid } from '@client/base/util/randomUuid';
import { ConfigScene } from '@client/contract/printerConfig';
import { toError } from '@client/platform/crash-report/toError';
import { Alert } from '../alert/Alert';
import { TaskState } from '../sdk/constants';
import {
  collectPendingCloudTaskIds,
  isCloudTask,
  isFinished,
  summarizePrintTasks,
} from '../sdk/printTaskBadge';
import type { PrintBleState } from './PrintBleState';
import type { PrintTaskList } from './PrintTaskList';
import { storedTasks } from './storedTasks';
import type { CloudProgress, CloudTaskState, ListedTask } from './types';

const POLL_INTERVAL_MS = 5000;

const isUnprinted = ({ state }: ListedTask) => state !== TaskState.success;

function applyStates(tasks: readonly ListedTask[], rows: readonly CloudTaskState[]): void {
  for (const { taskId, status } of rows) {
    const task = tasks.find((each) => each.taskId === taskId);
    if (task)
      task.state = [TaskState.success, TaskState.fail].find((state) => state === status) ?? TaskState.add;
  }
}

/** Polls the states of cloud tasks, and offers to print failed tasks again. */
export class TaskRecovery {
  private queryPrintTimer?: ReturnType<typeof setInterval>;

  constructor(
    private readonly state: PrintBleState,
    private readonly list: PrintTaskList,
  ) {}

  /** Asks for the states of the unfinished cloud tasks now and every 5 s, until none is left. */
  startQueryPrintTask(): void {
    const poll = () => void this.loadPrintTaskState(collectPendingCloudTaskIds(this.list.cloudTasks));
    this.queryPrintTimer ??= setInterval(poll, POLL_INTERVAL_MS);
    poll();
  }

  stopQueryPrint(): void {
    clearInterval(this.queryPrintTimer);
    this.queryPrintTimer = undefined;
  }

  async loadPrintTaskState(taskIds: string[]): Promise<void> {
    const rows = await this.queryStates(taskIds);
    // A slow response must not reopen a task, or end a run, that a newer one has finished.
    const pending = collectPendingCloudTaskIds(this.list.cloudTasks);
    this.updatePrintTaskSate(rows.filter(({ taskId = '' }) => pending.includes(taskId)));
  }

  updatePrintTaskSate(rows: readonly CloudTaskState[]): void {
    if (!rows.length) return;
    const { list, state } = this;
    state.logHandle(`queryData=${JSON.stringify(rows)}`);
    applyStates(list.cloudTasks, rows);
    const { total, pending } = summarizePrintTasks(list.printerTasks);
    this.reportProgress({ current: total - pending || 1, total });
    const unfinished = list.cloudTasks.filter((task) => !isFinished(task));
    state.logHandle(`unPrintTasks=${unfinished.length}`);
    if (!unfinished.length) {
      this.reportProgress();
      this.stopQueryPrint();
      this.doPrintComplete();
    }
    list.publish();
  }

  /** With "fail", ends the cloud run whose request has failed: its unfinished tasks count as failed. */
  updateProcessPrintState(processState: string): void {
    if (processState !== TaskState.fail) return;
    for (const task of this.list.cloudTasks) if (!isFinished(task)) task.state = TaskState.fail;
    this.reportProgress();
    this.list.publish();
  }

  doPrintComplete(): void {
    const { total, success, failed, pending } = summarizePrintTasks(this.list.printerTasks);
    if (failed) {
      this.offerRetry(
        i18n.t('_print.task.ended'),
        i18n.t('_print.task.endedQuestion', { total, success, failed }),
      );
      return;
    }
    if (pending) {
      this.state.logHandle(
        `doPrintComplete: 存在未终结任务被按成功收口 pending=${pending} success=${success} total=${total}`,
      );
    }
    this.list.clearFinished();
  }

  /** Offers the unprinted tasks of this account set's earlier sessions. */
  async checkPrintResult(): Promise<void> {
    const { options, productInfo } = this.state;
    const stored = await this.loadStoredTasks();
    if (!stored.length) return;
    const cloudIds = stored.filter(isUnprinted).flatMap((task) => (isCloudTask(task) && task.taskId) || []);
    applyStates(stored, await this.queryStates(cloudIds));
    if (options !== this.state.options || productInfo.epid !== this.state.productInfo.epid) return;

    const unprinted = stored.filter(isUnprinted);
    this.list.restore(unprinted);
    if (!unprinted.length) return;
    this.offerRetry(
      i18n.t('_print.notice'),
      i18n.t('_print.task.earlierQuestion', { count: unprinted.length }),
    );
  }

  /** Prints all failed tasks again. */
  async reTryPrint(): Promise<void> {
    const { list, state } = this;
    if (list.failePrinterTasks.length) await state.startSdk();
    for (const task of list.failePrinterTasks) list.enqueue(task);

    const resent = list.cloudTasks.filter(({ state }) => state === TaskState.fail);
    for (const task of resent)
      Object.assign(list.decorate(task), { state: TaskState.add, taskId: randomUuid() });
    list.cloudTasks = list.cloudTasks.filter(isUnprinted);
    list.publish();
    try {
      await this.resend(resent);
    } catch (error) {
      state.logHandle(`reTryPrint ${toError(error).message}`);
      this.stopQueryPrint();
      this.updateProcessPrintState(TaskState.fail);
    }
  }

  /** Prints one failed Bluetooth task again. A task that is no longer failed is left alone. */
  async retryPrintTask(task: ListedTask): Promise<void> {
    await this.state.startSdk();
    if (this.list.failePrinterTasks.includes(task)) this.list.enqueue(task);
  }

  /** The failed tasks are not offered again. */
  cancelReTryPrint(): void {
    this.list.clearFinished();
  }

  private async loadStoredTasks(): Promise<ListedTask[]> {
    const stored = await storedTasks.load(this.state.productInfo.epid);
    return stored.filter(({ taskId }) => !this.list.printerTasks.some((task) => task.taskId === taskId));
  }

  /** Package stickers go as one batch, which is then polled. */
  private async resend(tasks: ListedTask[]): Promise<void> {
    const { options } = this.state;
    if (!tasks.length) return;
    if (!options.doPrintData) throw new Error('The host cannot send cloud prints');
    const packages = tasks.filter(({ sceneId }) => Number(sceneId) === ConfigScene.packageSticker);
    for (const task of tasks.filter((each) => !packages.includes(each))) {
      await options.doPrintData(task.params ?? {});
      // Its request carries no task id, so no poll could ever finish it.
      task.state = TaskState.success;
      this.list.publish();
    }
    if (!packages.length) return;

    const printTasks = packages.map(({ pk, taskId }) => ({ billId: pk, taskId }));
    const request = { ...packages.at(-1)?.params, jsonparam: { async: '1', printTasks } };
    this.state.logHandle(`doPrintData -${JSON.stringify(request)}`);
    const result = await options.doPrintData(request);
    if ('error' in result && result.error) throw toError(result.error);
    this.startQueryPrintTask();
  }

  /** Empty after a failure. */
  private async queryStates(taskIds: string[]): Promise<CloudTaskState[]> {
    try {
      return (taskIds.length && (await this.state.options.queryPrintState?.(taskIds))?.data?.rows) || [];
    } catch (error) {
      this.state.logHandle(`loadPrintTaskState error${toError(error).message}`);
      return [];
    }
  }

  private reportProgress(progress?: CloudProgress): void {
    this.state.options.KWRNDeviceModule?.updatePrintProcess?.(progress ?? {});
    DeviceEventEmitter.emit('updatePrintProcess', progress);
  }

  private offerRetry(title: string, message: string): void {
    Alert.alert({
      title,
      message,
      maskClosable: false,
      buttons: [
        { text: i18n.t('cancel'), onPress: () => this.cancelReTryPrint() },
        { text: i18n.t('_print.task.printAgain'), onPress: () => this.reTryPrint() },
      ],
    });
  }
}
