import { i18n } from '@client/base/i18n/i18n';
import { toError } from '@client/platform/crash-report/toError';
import { PrinterCommandSvc } from './commands/PrinterCommandSvc';
import { TaskState, TcpContentType } from './constants';
import { PrintError, radioFailure } from './PrintError';
import { describeError, logFailure, PrintLogUtl } from './PrintLogUtl';
import { printEventMd } from './printMd';
import { sleep, withTimeout } from './timers';
import type { CommunicateBase } from './transport/CommunicateBase';
import { writePieces } from './transport/writePieces';
import type { PrintTask } from './types';

const PAUSE_MS = 300;
const CONNECT_TIMEOUT_MS = 20_000;

export interface QueueOwner {
  readonly communicateSvc: CommunicateBase;
  /** Called after every change of a task's state. */
  refreshPrintTask(task: PrintTask): void;
  /** Called when the queue has run empty. */
  safeDoDisConnect(): Promise<void>;
}

const isQueued = ({ state = TaskState.add }: PrintTask) => state === TaskState.add;

/** Prints tasks one at a time, in the order of adding. A failure never stops it. */
export class PrintTaskSvc {
  /** The tasks that are queued or printing. */
  printTasks: PrintTask[] = [];
  /** Every task since the print service last emptied this list. */
  allPrintTasks: PrintTask[] = [];
  /** Failed tasks stay here until they are added again, removed or cleared. */
  failPrintTasks: PrintTask[] = [];
  isPrinting = false;
  lastPrintTime = 0;
  private currentTask?: PrintTask;
  private lastWrite: Promise<unknown> = Promise.resolve();

  constructor(private readonly owner: QueueOwner) {}

  add(task: PrintTask): void {
    this.remove(task);
    task.state = TaskState.add;
    task.stateMsg = undefined;
    this.printTasks.push(task);
    this.allPrintTasks.push(task);
    // The task's state tells the failure.
    this.doPrint().catch(() => {});
  }

  /** Forgets a task that is not being printed. */
  remove(task: PrintTask): void {
    const others = (tasks: PrintTask[]) => tasks.filter((each) => each !== task);
    this.printTasks = others(this.printTasks);
    this.allPrintTasks = others(this.allPrintTasks);
    this.failPrintTasks = others(this.failPrintTasks);
  }

  /** Forgets all tasks but the one being printed, and returns the queued ones that now never print. */
  clear(): PrintTask[] {
    const dropped = this.printTasks.filter((task) => task !== this.currentTask);
    this.printTasks = this.printTasks.filter((task) => task === this.currentTask);
    this.allPrintTasks = [...this.printTasks];
    this.failPrintTasks = [];
    return dropped;
  }

  /** Runs `work` when no task is being written, and holds the next task back until it has settled. */
  exclusively<Result>(work: () => Promise<Result>): Promise<Result> {
    const result = this.lastWrite.then(work);
    this.lastWrite = result.catch(() => {});
    return result;
  }

  /** Settles when the queue has run empty, and rejects with the last failure. Returns at once if a pass is running. */
  async doPrint(): Promise<void> {
    let failure: Error | undefined;
    let task = this.nextTask();
    if (!task) return;
    do {
      this.isPrinting = true;
      failure = (await this.runPass(task)) ?? failure;
      await this.checkAndSleep();
      this.isPrinting = false;
      task = this.nextTask();
    } while (task);
    await this.owner.safeDoDisConnect();
    if (failure) throw failure;
  }

  async checkAndSleep(): Promise<void> {
    if (!this.printTasks.length) return;
    PrintLogUtl.i('批量打印中，单据间等待300ms再发送下一单');
    await sleep(PAUSE_MS);
  }

  /** Whether the printer is connected after one attempt. Rejects if the phone's own Bluetooth is the cause. */
  async printCheck(deviceId: string): Promise<boolean> {
    const transport = this.owner.communicateSvc;
    try {
      await withTimeout(transport.connect(deviceId), CONNECT_TIMEOUT_MS);
      return true;
    } catch (error) {
      const cause = radioFailure(error);
      if (cause) throw cause;
      logFailure(transport.disconnect(deviceId), '断开蓝牙失败 ');
      return false;
    }
  }

  async doPrintOneTask(task: PrintTask): Promise<void> {
    const { content = '', contentType = TcpContentType.bill, printerType, deviceId = '' } = task;
    const transport = this.owner.communicateSvc;
    // The XML parser and the GBK table load with the first print.
    const { PrinterParseSvc } = await import('./PrinterParseSvc');
    const command = await PrinterParseSvc.parse(content, contentType, printerType, transport.logoType);
    await writePieces(transport, deviceId, PrinterCommandSvc.split(command, transport.pieceSize));
  }

  refreshPrintTask(task: PrintTask): void {
    try {
      this.owner.refreshPrintTask(task);
    } catch (error) {
      // A failing listener must neither stop the queue nor turn a printed task into a failed one.
      PrintLogUtl.e(`refreshPrintTask ${describeError(error)}`);
    }
  }

  /** Settles a failure. The other tasks of the same printer still get their own try. */
  printSameDeviceTask(task: PrintTask, error: Error): void {
    task.stateMsg ||= error.message;
    this.failPrintTasks.push(task);
    this.finish(task, TaskState.fail);
  }

  private nextTask(): PrintTask | undefined {
    PrintLogUtl.i(`doPrint: 剩余任务数 ${this.printTasks.length} 打印进行状态: ${this.isPrinting}`);
    return this.isPrinting ? undefined : this.printTasks.find(isQueued);
  }

  /** Resolves with the task's failure, if any. */
  private async runPass(task: PrintTask): Promise<Error | undefined> {
    const started = Date.now();
    this.lastPrintTime = started;
    this.currentTask = task;
    PrintLogUtl.i(`doPrint 打印机:${task.deviceId} 时间:${started}`);
    let failure: Error | undefined;
    try {
      await this.exclusively(() => this.connectAndPrint(task));
      PrintLogUtl.i(`打印任务执行完成:${task.globalId}`);
      this.finish(task, TaskState.success);
    } catch (error) {
      failure = toError(error);
      this.printSameDeviceTask(task, failure);
      PrintLogUtl.i(`doPrint打印异常 ${failure.message}`);
    }
    this.lastPrintTime = Date.now();
    PrintLogUtl.i(`打印完成时间:${this.lastPrintTime} 耗时:${this.lastPrintTime - started}`);
    return failure;
  }

  private async connectAndPrint(task: PrintTask): Promise<void> {
    if (!(await this.printCheck(task.deviceId ?? '')))
      throw new PrintError(i18n.t('_print.sdk.cannotConnect'));
    task.state = TaskState.printing;
    this.refreshPrintTask(task);
    await this.doPrintOneTask(task);
  }

  private finish(task: PrintTask, state: TaskState): void {
    this.currentTask = undefined;
    this.printTasks = this.printTasks.filter((each) => each !== task);
    task.state = state;
    printEventMd(task);
    this.refreshPrintTask(task);
  }
}
