/*
 * Turns bills, label commands and single labels into prints on a Bluetooth printer. Queued prints
 * share one routine that finds a printer for each content in turn, starts the SDK and hands a task
 * to the task list, while a direct print connects the matched printer itself and sends its label
 * at once. Both ways carry a `PrintCall`, whose count starts at 1 for the call itself, so it must
 * be settled once here after the last content. The count of queueing calls lives in the task list
 * and holds back the release of printers until every call has finished queueing.
 */
import { i18n } from '@client/base/i18n/i18n';
import { toError } from '@client/platform/crash-report/toError';
import { TcpContentType } from '../sdk/constants';
import {
  checkGlobalIdAlignment,
  type ResolvedGlobalId,
  resolveGlobalId,
  splitGlobalIds,
} from '../sdk/globalIds';
import { codeOf, PrintCode, PrintError } from '../sdk/PrintError';
import { NoticeCode } from '../sdk/printTaskBadge';
import type { PrintTagOptions } from '../sdk/TavroPrintSvc';
import { connectErrors } from './connectErrors';
import type { PrintBleState } from './PrintBleState';
import { PrintCall } from './PrintCall';
import type { PrinterConnection } from './PrinterConnection';
import type { PrinterFinder } from './PrinterFinder';
import type { PrinterResolver } from './PrinterResolver';
import type { PrintReports } from './PrintReports';
import type { PrintTaskList } from './PrintTaskList';
import type { PrintCallback, PrintOptions, PrintOutcome } from './types';

/**
 * Null, undefined and empty entries are skipped, but they keep their position, because global ids
 * are matched to contents by index.
 */
type Contents = string | readonly (string | null | undefined)[];

export interface DirectPrintOptions extends Pick<PrintOptions, 'sceneId' | 'macAddress' | 'printerId'> {
  contentType?: PrintTagOptions['contentType'];
}

/**
 * Accepts whatever was thrown. The code may be undefined, which `announce` treats as a generic
 * failure.
 */
const outcomeOf = (error: unknown): PrintOutcome => ({
  code: codeOf(error),
  message: toError(error).message,
});

/** Turns the callers' contents into print tasks. Every call reports through its callback and never rejects. */
export class PrintJobs {
  constructor(
    private readonly state: PrintBleState,
    private readonly list: PrintTaskList,
    private readonly resolver: PrinterResolver,
    private readonly connection: PrinterConnection,
    private readonly finder: PrinterFinder,
    private readonly reports: PrintReports,
  ) {}

  /** Queues one task per non-empty XML bill template, and resolves when they are queued. */
  printBills(contents: Contents, callback?: PrintCallback, options: PrintOptions = {}): Promise<void> {
    return this.queue(TcpContentType.bill, contents, new PrintCall(callback), options);
  }

  /** The same for CPCL labels. */
  printCommand(contents: Contents, callback?: PrintCallback, options: PrintOptions = {}): Promise<void> {
    return this.queue(TcpContentType.barcode, contents, new PrintCall(callback), options);
  }

  /** Prints one label directly, outside the queue. */
  async printTag(content = '', options: DirectPrintOptions = {}, callback?: PrintCallback): Promise<void> {
    const { state, connection } = this;
    // No task is added to this call, so its count stays at 1 and the one `settle` that runs below
    // ends it: the callback hears a single outcome.
    const call = new PrintCall(callback);
    try {
      await connection.checkPermission();
      await this.printConnnect(options);
      const { currMatchBleDeviceID: deviceId, currDefaultPrinterType = {} } = state;
      await state.tavroPrintSvc.printTag(content, currDefaultPrinterType, { ...options, deviceId });
    } catch (error) {
      // Not awaited, so that the caller hears of the failure without waiting for the printer to
      // let go.
      void connection.disConnect();
      call.settle(outcomeOf(error));
      return;
    }
    // In the one-to-many model the link is closed before success is reported; in the one-to-one
    // model it stays open for the next print.
    if (state.bleOne2MoreModel) await connection.disConnect();
    call.settle();
  }

  /** Makes sure that the matched printer is connected before a direct print. */
  async printConnnect({ sceneId, macAddress, printerId }: DirectPrintOptions = {}): Promise<void> {
    const { state, connection } = this;
    if (state.options.needScene) await this.resolver.getPrintDeviceId(sceneId, macAddress, printerId);
    // Checked after the resolver has run, because this goes by the printer and type held in the
    // state, not by the resolver's return value.
    if (!state.currMatchBleDeviceID || !state.currDefaultPrinterType) throw connectErrors.noPrinter();
    // A release timer left from an earlier print would otherwise disconnect the printer in the
    // middle of this one.
    connection.cancelRelease();
    try {
      await connection.connectToDevice();
    } catch (error) {
      // The printer's advertisement tells the server whether somebody else holds it.
      if (codeOf(error) === PrintCode.unreachable)
        this.finder.startScan(undefined, state.currMatchBleDeviceID);
      void connection.disConnect();
      throw error;
    }
    void this.reports.postConnectSuccess();
  }

  /**
   * Contents are handled one after another. A content without a printer is noted and the loop goes
   * on; a thrown error ends the loop, though tasks already queued stay queued. With three contents
   * and no printer for the second, the call's count goes from 1 to 3, the final `settle` reports
   * the failure, and the other two tasks then print without a success report.
   */
  private async queue(
    contentType: TcpContentType,
    contents: Contents,
    call: PrintCall,
    options: PrintOptions,
  ) {
    const { state, list, connection } = this;
    // Kept to compare by identity after the awaits below: a different options object means that
    // another session has begun.
    const session = state.options;
    const texts = typeof contents === 'string' ? [contents] : contents;
    const globalIds = this.globalIdsOf(contentType, texts, options);
    let failure: PrintOutcome | undefined;
    state.sceneId = options.sceneId;
    // From here until the matching decrement `releaseWhenIdle` does nothing, even if the SDK's
    // queue runs empty between two contents.
    list.queueingCalls += 1;
    connection.cancelRelease();
    try {
      await connection.checkPermission();
      for (const [index, content] of texts.entries()) {
        if (!content) continue;
        if (contentType === TcpContentType.bill) await connection.a80.checkIsFree();
        const globalId = globalIds[index]?.globalId;
        const printer = await this.printerFor(options, globalId);
        // Must come after the last await and before `enqueue`, which stamps the task with the epid
        // current at that moment.
        if (state.options !== session) throw new PrintError(i18n.t('_print.task.failed'));
        if (!printer) failure = outcomeOf(connectErrors.noPrinter());
        else
          list.enqueue(
            {
              sceneId: options.sceneId,
              contentType,
              content,
              globalId,
              reTry: options.retry,
              isForEachPrinter: options.isForEachPrinter,
              ...printer,
            },
            call,
          );
      }
    } catch (error) {
      failure = outcomeOf(error);
    }
    // Has to precede `releaseWhenIdle`, which reads this count. With two calls queueing at once it
    // falls from 2 to 1, and only the later one can release the printers.
    list.queueingCalls -= 1;
    list.releaseWhenIdle();
    if (failure) this.announce(failure);
    call.settle(failure);
  }

  /**
   * Gives undefined unless both a device id and a type id are known. The SDK is started here
   * because `enqueue` needs it running.
   */
  private async printerFor({ sceneId, macAddress, printerId }: PrintOptions, globalId?: string) {
    const { state } = this;
    state.logHandle(`开始添加打印任务-${globalId}scene${sceneId}`);
    const printer = await this.resolver.getPrintDeviceId(sceneId, macAddress, printerId);
    state.logHandle(`打印机信息-${JSON.stringify(printer)}`);
    if (!printer?.deviceId)
      void this.reports.postBlePrintData({ error: '未获取到打印机UUID' }, 'fail', globalId);
    if (!printer?.deviceId || !printer.typeId) return undefined;
    await state.startSdk();
    return { deviceId: printer.deviceId, printerType: printer.typeId };
  }

  /**
   * Returns one entry per content, empty ones included, so that the caller's index fits.
   * Misaligned or missing ids are only logged and never stop a print.
   */
  private globalIdsOf(contentType: TcpContentType, contents: readonly unknown[], options: PrintOptions) {
    const name = contentType === TcpContentType.bill ? 'printBills' : 'printCommand';
    const given = splitGlobalIds(options.globalIds);
    const warning = checkGlobalIdAlignment(given.length, contents.length);
    if (warning) this.state.logHandle(`${name}: ${warning}`);

    const resolved = contents.map((content, index) => resolveGlobalId(content, given, index));
    const count = (test: (id: ResolvedGlobalId) => boolean) => resolved.filter(test).length;
    const degraded = count((id) => id.degraded);
    if (degraded && contentType === TcpContentType.bill) {
      this.state.logHandle(
        `printBills: globalId 非单据自带 ${degraded} 单，其中取不到 globalId ${count((id) => !id.globalId)} 单，共 ${contents.length} 单（取不到的单打印失败后无法云端重打）`,
      );
    }
    return resolved;
  }

  private announce({ code, message }: PrintOutcome): void {
    // Failures without a code and unreachable printers get a general hint to retry; for other
    // codes the error's own message tells the user more.
    const isGeneric = code === undefined || code === PrintCode.unreachable;
    this.list.sendTaskNotify(isGeneric ? i18n.t('_print.task.retryHint') : message, NoticeCode.failure, true);
  }
}
