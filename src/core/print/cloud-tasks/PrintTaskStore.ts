import { onGlobalDataClear, singleton } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast, toastMessage } from '@client/base/dialogs/toast';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { i18n } from '@client/base/i18n/i18n';
import { LatestRequest } from '@client/base/request/LatestRequest';
import type {
  CloudTaskMeta,
  CloudTaskPage,
  CloudTaskQuery,
  CloudTaskSummary,
  PrintTaskId,
  ReprintResult,
} from '@client/contract/printTasks';
import { toError } from '@client/platform/crash-report/toError';
import type { EventSubscription } from '@client/platform/Emitter';
import { computePrintTaskBadge, type PrintTaskBadge } from '@client/print-module/sdk/printTaskBadge';
import {
  buildPrinterStatusAlertMessage,
  pickUnnotifiedFailIds,
  reprintResultText,
} from '@client/print-module/task-list/cloudRows';
import {
  chunkRetryIds,
  decidePolling,
  EMPTY_PRINT_TASK_SUMMARY,
  isCircuitBreakerError,
  isPendingActive,
  logTask,
  resolveBackoffPlan,
  resolvePollIntervalSeconds,
} from '@client/print-module/task-list/pollRules';
import { action, computed, makeObservable, observable } from 'mobx';
import { BlePrintHost } from '../BlePrintHost';
import { PrintApi } from '../PrintApi';
import type { CloudPrintTasks } from '../printServices';
import { getPrintBallState, type PrintBallState } from './getPrintBallState';
import { extractPrintTaskListData, extractReprintResults, extractUpdatedCount } from './taskResponses';

const logFailure = (text: string, error: unknown) => logTask(`${text}: ${toError(error).message}`);

/** Follows this device's cloud print tasks, and merges them with the Bluetooth tasks into the float ball's state. */
@singleton()
export class PrintTaskStore implements CloudPrintTasks {
  @observable.ref summary: CloudTaskSummary = EMPTY_PRINT_TASK_SUMMARY;
  @observable.ref meta: CloudTaskMeta = {};
  @observable.ref badge: PrintTaskBadge | null = null;
  /** When the last cloud print was submitted; 0 once its poll has ended. */
  @observable pendingStartedAt = 0;
  isPrinterFaulty = false;
  private pendingBaseFailCount = 0;
  private pollStartAt = 0;
  private pollFailures = 0;
  /** A new window has started since the last poll was sent, so its response must not end the polling. */
  private isNewWindow = false;
  /** Stays set while its poll waits for the response, so that no second one is armed. */
  private timer?: ReturnType<typeof setTimeout>;
  private reloadTaskSubscription?: EventSubscription;
  private isDisposed = false;
  private isAsking = false;
  private readonly loads = new LatestRequest();

  constructor(
    readonly printApi: PrintApi,
    private readonly bleHost: BlePrintHost,
  ) {
    makeObservable(this);
    const unsubscribe = onGlobalDataClear(() => {
      unsubscribe();
      this.dispose();
    });
  }

  @computed get ball(): PrintBallState {
    return getPrintBallState(this.badge);
  }

  get polling(): boolean {
    return this.timer !== undefined;
  }

  /** A print was submitted a short while ago, and no task has failed since. */
  get cloudPending(): boolean {
    return this.pendingActive && this.summary.failCount <= this.pendingBaseFailCount;
  }

  /** Never rejects. */
  async init(): Promise<void> {
    this.isDisposed = false;
    this.reloadTaskSubscription ??= DeviceEventEmitter.addListener('reloadTaskInfoData', () =>
      this.recomputeBadge(this.summary),
    );
    try {
      const { summary } = await this.refreshSummary();
      if (summary.unfinishedCount > 0) this.startPolling({ immediate: false });
    } catch (error) {
      logFailure('首次查询失败', error);
    }
  }

  dispose(): void {
    this.isDisposed = true;
    this.reloadTaskSubscription?.remove();
    this.reloadTaskSubscription = undefined;
    this.stopPolling();
  }

  /** Loads a page of tasks, and takes over its summary unless a newer one was requested. */
  async loadPage(query: CloudTaskQuery): Promise<CloudTaskPage> {
    const isLatest = this.loads.start();
    const page = extractPrintTaskListData(await this.printApi.listPrintTasks(query));
    if (isLatest() && !this.isDisposed) this.applyCloudPage(page);
    return page;
  }

  refreshSummary(): Promise<CloudTaskPage> {
    return this.loadPage({ pageSize: 0 });
  }

  @action applyCloudPage({ summary, meta }: CloudTaskPage): void {
    this.summary = summary;
    this.meta = meta;
    this.bleHost.service?.setCloudTaskSummary(summary);
    this.recomputeBadge(summary);
  }

  @action setBadge(badge?: PrintTaskBadge | null): void {
    this.badge = badge ?? null;
  }

  recomputeBadge(summary: CloudTaskSummary): void {
    this.setBadge(computePrintTaskBadge(this.bleHost.service?.printerTasks, summary));
  }

  @action notePrintSubmitted(): void {
    this.isPrinterFaulty = false;
    this.pendingStartedAt = Date.now();
    this.pendingBaseFailCount = this.summary.failCount;
    logTask('检测到云打印提交，置 pending 并起轮询');
    this.startPolling();
  }

  @action clearPending(reason: string): void {
    if (!this.pendingStartedAt) return;
    logTask(`清除 pending 兜底可见态（${reason}），球此后只由服务端汇总决定显隐`);
    this.pendingStartedAt = 0;
  }

  /** Shows an alert if one of the printers is not ready. Never rejects. */
  async checkPrinterStatusAsync(printerConfigIds?: readonly string[]): Promise<void> {
    if (!printerConfigIds?.length) return;
    try {
      const { data } = await this.printApi.checkPrinterStatus(printerConfigIds);
      const message = buildPrinterStatusAlertMessage(data?.val);
      if (!message || this.isDisposed) return;
      logTask(`打印机状态异常，提示用户检查: ${message}`);
      this.isPrinterFaulty = true;
      if (toastMessage.getSnapshot()?.mark === 'success') toast.dismiss();
      alertHelper.alertWithTitle(i18n.t('printerStatusAbnormalTitle'), message);
    } catch (error) {
      logFailure('打印机状态查询失败，按无异常处理', error);
    }
  }

  /** Starts a new poll window. A running poll goes on in it. */
  startPolling({ immediate = true } = {}): void {
    this.pollStartAt = Date.now();
    this.pollFailures = 0;
    this.isNewWindow = true;
    if (!this.polling && !this.isDisposed) this.arm(immediate ? 0 : this.intervalAfter(0));
  }

  stopPolling(): void {
    clearTimeout(this.timer);
    this.timer = undefined;
  }

  async fetchUnnotifiedFailIds(): Promise<PrintTaskId[]> {
    const { rows } = await this.loadPage({ pageNo: 1, pageSize: 100, onlyFail: true });
    return pickUnnotifiedFailIds(rows);
  }

  /** Sends one reprint call, and polls for its outcome even if the task list is closed meanwhile. */
  async reprint(ids: readonly PrintTaskId[]): Promise<ReprintResult[]> {
    try {
      return extractReprintResults(await this.printApi.reprintPrintTask(ids));
    } finally {
      // A summary that was requested before the reprint is out of date.
      this.loads.start();
      this.startPolling({ immediate: false });
    }
  }

  /** Rejects at the first call that fails. The service may still refuse single tasks, as the results say. */
  async retryIds(ids: readonly PrintTaskId[]): Promise<ReprintResult[]> {
    const results: ReprintResult[] = [];
    for (const chunk of chunkRetryIds(ids, this.meta.batchRetrySize))
      results.push(...(await this.reprint(chunk)));
    await this.refreshSummary();
    return results;
  }

  /** Resolves with the number of cleared tasks. */
  async clearFailed(): Promise<number> {
    const count = extractUpdatedCount(await this.printApi.clearFailedPrintTasks());
    this.clearPending('cleared');
    this.startPolling();
    return count;
  }

  private get pendingActive(): boolean {
    return isPendingActive(this.pendingStartedAt, Date.now(), this.meta.pollTimeoutSeconds);
  }

  private intervalAfter(consecutiveFailures: number): number {
    const baseIntervalSeconds = resolvePollIntervalSeconds(this.meta.pollIntervalSeconds);
    return resolveBackoffPlan({ consecutiveFailures, baseIntervalSeconds }).intervalSeconds;
  }

  private arm(seconds: number): void {
    this.timer = setTimeout(() => void this.tick(), seconds * 1000);
  }

  private async tick(): Promise<void> {
    const { timer } = this;
    this.isNewWindow = false;
    // The store's own summary may be older than this one, if a newer request is still running.
    const { summary, error } = await this.refreshSummary().then(
      (page) => ({ summary: page.summary, error: undefined }),
      (thrown) => ({ summary: this.summary, error: toError(thrown) }),
    );
    if (this.timer !== timer) return;
    if (error) {
      this.pollFailures += 1;
      logFailure('轮询失败', error);
    }

    const decision = decidePolling({
      summary,
      elapsedSeconds: (Date.now() - this.pollStartAt) / 1000,
      pollTimeoutSeconds: this.meta.pollTimeoutSeconds,
      pendingActive: this.pendingActive,
    });
    const isRefused = isCircuitBreakerError(error);
    if ((decision.shouldContinue || this.isNewWindow) && !isRefused)
      return this.arm(this.intervalAfter(error ? this.pollFailures : 0));
    this.stopPolling();
    this.clearPending(isRefused ? 'refused' : decision.stopReason);
    if (decision.shouldPopup) await this.offerRetry();
  }

  /** Tells the user of the failed tasks, once. */
  private async offerRetry(): Promise<void> {
    if (this.isAsking) return;
    this.isAsking = true;
    try {
      const ids = await this.fetchUnnotifiedFailIds();
      if (!ids.length || this.isDisposed) return;
      // Before the question: a task that is printed again and fails again must count as a new failure.
      await this.printApi.markPrintTasksNotified(ids).catch((error) => logFailure('标记已通知失败', error));
      if (this.isDisposed) return;
      const wantsRetry = await askToConfirm(i18n.t('_print.list.failedNotice', { count: ids.length }), {
        title: i18n.t('_print.task.failed'),
        confirmTitle: i18n.t('_print.task.printAgain'),
      });
      if (!wantsRetry || this.isDisposed) return;
      const { value: results = [] } = await runWithLoading(() => this.retryIds(ids));
      const refusals = results.filter(({ success }) => success === false).map(reprintResultText);
      if (refusals.length) alertHelper.alert([...new Set(refusals)].join('\n'));
    } catch (error) {
      logFailure('失败任务查询失败', error);
    } finally {
      this.isAsking = false;
    }
  }
}
