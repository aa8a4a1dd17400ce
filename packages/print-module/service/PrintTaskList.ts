import { dateUtil } from '@client/base/date/dateUtil';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { i18n } from '@client/base/i18n/i18n';
import { randomUuid } from '@client/base/util/randomUuid';
import { sameId } from '@client/base/util/sameId';
import { TaskState } from '../sdk/constants';
import { parseBillNoFromContent, parseGlobalIdFromContent } from '../sdk/globalIds';
import { PrintCode } from '../sdk/PrintError';
import {
  type CloudTaskCounts,
  computePrintTaskBadge,
  isCloudTask,
  isFinished,
  NoticeCode,
  printTaskBadgeChanged,
  resolveCloudSyncNotify,
  shouldNotifyBleEnqueue,
} from '../sdk/printTaskBadge';
import { sceneNameOf } from './modelRules';
import type { PrintBleState } from './PrintBleState';
import type { PrintCall } from './PrintCall';
import type { PrinterConnection } from './PrinterConnection';
import type { PrintReports } from './PrintReports';
import { storedTasks } from './storedTasks';
import type { ListedTask } from './types';

/** This host keeps failed tasks whatever its options say. */
const PAD_APP = 'dozarad';

const failureOf = ({ stateMsg }: ListedTask) => ({
  code: PrintCode.taskFailed,
  message: stateMsg || i18n.t('_print.task.failed'),
});

/** The same for each print of a bill, a statement or labels. A bill's content may have changed since the last print. */
const documentOf = ({ content = '' }: ListedTask): string =>
  parseBillNoFromContent(content) || content.replace(parseGlobalIdFromContent(content), '');

/** Whether a later print of the same document leaves nothing to repeat for a failed task. */
const replaces = (task: ListedTask, failed: ListedTask): boolean =>
  task !== failed &&
  sameId(task.sceneId, failed.sceneId) &&
  documentOf(task) === documentOf(failed) &&
  (!failed.isForEachPrinter || task.deviceId === failed.deviceId);

/** The Bluetooth and cloud tasks of the session, in memory and stored. */
export class PrintTaskList {
  /** The cloud tasks, the Bluetooth tasks that failed in earlier runs, and those of the current run. */
  printerTasks: readonly ListedTask[] = [];
  cloudTasks: ListedTask[] = [];
  cloudTaskSummary?: CloudTaskCounts;
  /** The calls that are still finding printers for their contents. No printer is released meanwhile. */
  queueingCalls = 0;
  private readonly calls = new Map<ListedTask, PrintCall>();
  private readonly ofEndedSessions = new WeakSet<ListedTask>();

  constructor(
    private readonly state: PrintBleState,
    private readonly connection: PrinterConnection,
    private readonly reports: PrintReports,
  ) {}

  get failePrinterTasks(): readonly ListedTask[] {
    return this.queue.failPrintTasks;
  }

  /** Hands a new or a failed Bluetooth task to the SDK's queue. The SDK must have been started. */
  enqueue(task: ListedTask, call?: PrintCall): void {
    this.connection.cancelRelease();
    Object.assign(task, { taskId: randomUuid(), epid: this.state.productInfo.epid });
    if (shouldNotifyBleEnqueue(this.printerTasks)) {
      this.sendTaskNotify(i18n.t('_print.task.added'), NoticeCode.printing, true);
    }
    this.state.logHandle(JSON.stringify([task.contentType, task.content, task.deviceId]));
    const billNo = parseBillNoFromContent(task.content) || '未知';
    this.state.logHandle(`已添加打印任务-${task.globalId}scene${task.sceneId} billNo=${billNo}`);
    if (call) {
      call.taskAdded();
      this.calls.set(task, call);
    }
    this.state.tavroPrintSvc.addPrintTask(this.decorate(task));
    this.reports.postTask(task, 'add');
    this.publish();
  }

  addPrinterTasks(cloudTask: ListedTask): void {
    this.cloudTasks.push(Object.assign(this.decorate(cloudTask), { epid: this.state.productInfo.epid }));
    this.publish();
  }

  /** Lists the unprinted tasks of an earlier session as failed. */
  restore(tasks: readonly ListedTask[]): void {
    for (const task of tasks) {
      task.state = TaskState.fail;
      (isCloudTask(task) ? this.cloudTasks : this.queue.failPrintTasks).push(task);
    }
    this.publish();
  }

  /** The SDK's callback after every change of a task's state. */
  refreshPrintTask(task: ListedTask): void {
    if (this.ofEndedSessions.has(task)) {
      if (isFinished(task)) this.queue.remove(task);
      storedTasks.update(task);
      return;
    }
    this.decorate(task);
    if (isFinished(task)) {
      for (const failed of this.failePrinterTasks) if (replaces(task, failed)) this.queue.remove(failed);
    }
    this.publish();
    if (!isFinished(task)) return;

    const hasFailed = task.state === TaskState.fail;
    this.reports.postTask(task, hasFailed ? 'fail' : 'success');
    this.settle(task, hasFailed);
    if (hasFailed) this.announceFailure(task);
    if (this.queue.printTasks.length) return;
    this.queue.allPrintTasks = [];
    if (!this.failePrinterTasks.length && !hasFailed) {
      this.sendTaskNotify(i18n.t('_print.task.finished'), NoticeCode.idle, true);
    }
    this.releaseWhenIdle();
  }

  releaseWhenIdle(): void {
    if (!this.queueingCalls && !this.queue.printTasks.length) this.connection.backgroundDisConnect();
  }

  /** Empties the list, the stored list and the SDK's queue. The callers of dropped tasks hear of a failure. */
  clearAllTask(): void {
    this.dropTasks();
    this.publish();
  }

  /** Forgets the tasks that have printed or failed. */
  clearFinished(): void {
    this.cloudTasks = this.cloudTasks.filter((task) => !isFinished(task));
    for (const task of this.bluetoothTasks().filter(isFinished)) this.queue.remove(task);
    this.publish();
  }

  /** Drops the tasks from memory only: their account set is offered the unfinished ones at its next session. */
  endSession(): void {
    this.dropTasks();
    for (const running of this.queue.printTasks) this.ofEndedSessions.add(running);
    this.calls.clear();
    this.printerTasks = [];
    this.cloudTaskSummary = undefined;
  }

  /** Rebuilds `printerTasks`, stores it and tells the listeners. */
  publish(): void {
    this.printerTasks = [...this.cloudTasks, ...this.bluetoothTasks()];
    storedTasks.save(this.state.productInfo.epid, this.printerTasks);
    DeviceEventEmitter.emit('reloadTaskInfoData');
  }

  sendTaskNotify(showMsg: string, showCode: NoticeCode, task: boolean, syncOnly = false): void {
    const { needQueue, KWRNDeviceModule } = this.state.options;
    if (!needQueue) return;
    const { unfinishedCount, hasFail } = this.badge;
    KWRNDeviceModule?.updateTaskList?.({ showMsg, showCode, task, unfinishedCount, hasFail, syncOnly });
  }

  setCloudTaskSummary(summary?: CloudTaskCounts | null): void {
    const before = this.badge;
    this.cloudTaskSummary = summary ?? undefined;
    if (!printTaskBadgeChanged(before, this.badge)) return;
    const { showMsg, showCode, task } = resolveCloudSyncNotify(this.badge);
    this.sendTaskNotify(showMsg, showCode, task, true);
  }

  /** Sets the fields that the task list shows, in place. */
  decorate(task: ListedTask): ListedTask {
    const scene = Number(task.sceneId);
    if (scene === 1 && task.content) task.billNo = parseBillNoFromContent(task.content);
    return Object.assign(task, { printDate: dateUtil.currentTime(), sceneName: sceneNameOf(scene) });
  }

  private get queue() {
    return this.state.tavroPrintSvc.printTaskSvc;
  }

  private get badge() {
    return computePrintTaskBadge(this.printerTasks, this.cloudTaskSummary);
  }

  private bluetoothTasks(): ListedTask[] {
    const { failPrintTasks, allPrintTasks } = this.queue;
    const tasks = [...failPrintTasks.filter((task) => !allPrintTasks.includes(task)), ...allPrintTasks];
    return tasks.filter((task) => !this.ofEndedSessions.has(task));
  }

  private dropTasks(): void {
    this.cloudTasks = [];
    for (const dropped of this.queue.clear()) this.settle(dropped, true);
  }

  private settle(task: ListedTask, hasFailed: boolean): void {
    const call = this.calls.get(task);
    this.calls.delete(task);
    call?.settle(hasFailed ? failureOf(task) : undefined);
  }

  private announceFailure(task: ListedTask): void {
    const { message } = failureOf(task);
    if (this.state.options.keepFailedTaskOnPrintFail || this.state.getApplicationCode() === PAD_APP) {
      this.sendTaskNotify(message, NoticeCode.failure, true);
      return;
    }
    toast.dismiss();
    alertHelper.alert(message);
    this.clearAllTask();
  }
}
