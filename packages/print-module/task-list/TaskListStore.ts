/*
 * Holds the state behind the print task view and runs the cloud requests. `mount` must come first,
 * because `set`, through which the shown state changes, does nothing while the store is unmounted.
 * A load ends in `takePage` or in an error, and both may plan the next poll, which loads again, so
 * at most one timer is pending. Reprints update rows and summary locally, invalidate loads already
 * under way and restart the polling. `LatestRequest` decides whose answer still counts.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { i18n } from '@client/base/i18n/i18n';
import { LatestRequest } from '@client/base/request/LatestRequest';
import type {
  CloudTaskMeta,
  CloudTaskPage,
  CloudTaskQuery,
  CloudTaskRow,
  CloudTaskSummary,
  PrintTaskId,
  ReprintResult,
} from '@client/contract/printTasks';
import type { EventSubscription } from '@client/platform/Emitter';
import { action, computed, makeObservable, observable } from 'mobx';
import { TaskState } from '../sdk/constants';
import { computePrintTaskBadge, type PrintTaskBadge, wholeCount } from '../sdk/printTaskBadge';
import type { PrintBleSvc } from '../service/PrintBleSvc';
import type { ListedTask } from '../service/types';
import {
  adjustSummaryAfterReprint,
  applyCloudReprintResults,
  type CloudSub,
  cloudBatchRetryIds,
  cloudRowKey,
  cloudRowReprintId,
  normalizeCloudRows,
  reprintResultText,
} from './cloudRows';
import {
  APP_PRINT_TASK_DIMENSION,
  decidePolling,
  EMPTY_PRINT_TASK_SUMMARY,
  isCircuitBreakerError,
  normalizeCloudSummary,
  resolveBackoffPlan,
  resolvePollIntervalSeconds,
} from './pollRules';
import { builtInTexts, type PrintTaskTexts } from './taskTexts';

/**
 * Used when `cloudPageSize` is missing, zero or negative.
 */
const DEFAULT_PAGE_SIZE = 100;

export type TaskTab = 'ble' | 'cloud';

export interface TaskListProps {
  /** False hides the bar that switches between the channels. */
  showTabs?: boolean;
  texts?: Partial<PrintTaskTexts>;
  cloudTaskFetcher?(query: CloudTaskQuery): Promise<CloudTaskPage>;
  /**
   * Results are matched to `ids` by position unless a result brings its own id.
   */
  cloudTaskReprint?(ids: PrintTaskId[]): Promise<ReprintResult[]>;
  cloudTaskClear?(): Promise<unknown>;
  cloudPageSize?: number;
  /** Passed on to `cloudTaskFetcher`. */
  source?: string;
  /** A cloud print was just submitted, and the server may not list it yet. */
  cloudPending?: boolean;
  /**
   * Called after each page that is taken over and after each reprint that returned results, but
   * not when Bluetooth tasks change.
   */
  onSummaryChange?(badge: PrintTaskBadge): void;
}

type ShownState = Pick<
  TaskListStore,
  | 'activeTab'
  | 'selectedIndex'
  | 'allTask'
  | 'cloudSub'
  | 'cloudRows'
  | 'cloudTotal'
  | 'cloudSummary'
  | 'cloudMeta'
  | 'cloudLoading'
  | 'cloudError'
  | 'reprintingKeys'
  | 'cloudBatchReprinting'
  | 'confirmedBacklog'
>;

const messageOf = (error: unknown) => (error as Partial<Error> | undefined)?.message;

/** The state of `PrintTaskView`: the Bluetooth tasks, and the cloud tasks with their polling and reprints. */
export class TaskListStore {
  @observable activeTab: TaskTab;
  /** The Bluetooth sub-tab: 0 all, 1 not printed, 2 printed. */
  @observable selectedIndex = 0;
  /**
   * Observed by reference: a task changed in place goes unnoticed until `updatePrintList` sets a
   * new array.
   */
  @observable.ref allTask: readonly ListedTask[];
  @observable cloudSub: CloudSub = 'all';
  @observable.ref cloudRows: readonly CloudTaskRow[] = [];
  @observable cloudTotal = 0;
  @observable.ref cloudSummary: CloudTaskSummary = EMPTY_PRINT_TASK_SUMMARY;
  @observable.ref cloudMeta: CloudTaskMeta = {};
  /** True during a full load, but not during a poll. */
  @observable cloudLoading = false;
  @observable cloudError = '';
  /**
   * The rows being retried one by one. `cloudBatchReprinting` covers a retry of them all.
   */
  @observable.ref reprintingKeys: readonly string[] = [];
  @observable cloudBatchReprinting = false;
  /** The size of the backlog when the user acknowledged it. */
  @observable confirmedBacklog = 0;
  private mounted = false;
  private reloadDataSubscription?: EventSubscription;
  private cloudPollTimer?: ReturnType<typeof setTimeout>;
  /** The sum of the planned waits, not clock time. */
  private cloudPollElapsedSeconds = 0;
  /**
   * Failed loads in a row. They lengthen the wait before the next poll, and a page that arrives
   * sets them back to 0.
   */
  private cloudPollFailures = 0;
  private readonly loads = new LatestRequest();

  constructor(
    readonly service: PrintBleSvc,
    public props: TaskListProps,
  ) {
    this.allTask = service.printerTasks;
    const hasBleFailure = this.allTask.some(({ state }) => state === TaskState.fail);
    // Opens on the cloud tab when it can be loaded, unless a failed Bluetooth task needs the
    // user's attention.
    this.activeTab = props.cloudTaskFetcher && !hasBleFailure ? 'cloud' : 'ble';
    makeObservable(this);
  }

  /**
   * Not a computed value: `props` is not observable, so a cached result could miss new texts.
   */
  get texts(): PrintTaskTexts {
    return { ...builtInTexts(), ...this.props.texts };
  }

  /** Every task that has not printed, the waiting ones included. */
  @computed get faileList(): ListedTask[] {
    return this.allTask.filter(({ state }) => state !== TaskState.success);
  }

  @computed get successList(): ListedTask[] {
    return this.allTask.filter(({ state }) => state === TaskState.success);
  }

  /** The rows of the Bluetooth sub-tab, the waiting ones last. */
  @computed get taskList(): ListedTask[] {
    // The order matches `selectedIndex`; an index outside it shows all tasks.
    const source = [this.allTask, this.faileList, this.successList][this.selectedIndex] ?? this.allTask;
    const isWaiting = ({ state }: ListedTask) => state === TaskState.add;
    return [...source.filter((task) => !isWaiting(task)), ...source.filter(isWaiting)];
  }

  /** Leaves out the rows whose own retry is under way, which would print twice. */
  @computed get batchRetryIds(): PrintTaskId[] {
    const idle = this.cloudRows.filter((row) => !this.reprintingKeys.includes(cloudRowKey(row)));
    return cloudBatchRetryIds(idle, this.cloudMeta.batchRetrySize);
  }

  /** Empty when the backlog bar is hidden. */
  get backlogTip(): string {
    // A missing size becomes NaN, which fails `count > 0` and hides the bar. After 3 was confirmed
    // the bar stays hidden at 3 and returns at 4.
    const count = Number(this.cloudMeta.pendingAutoReprint);
    if (!(count > 0) || count === this.confirmedBacklog) return '';
    return (this.cloudMeta.autoReprintTipText || this.texts.backlogTipTemplate).replace('{n}', String(count));
  }

  mount(): void {
    // Must precede `updatePrintList`, whose change would otherwise be ignored.
    this.mounted = true;
    this.updatePrintList();
    this.reloadDataSubscription = DeviceEventEmitter.addListener('reloadTaskInfoData', () =>
      this.updatePrintList(),
    );
    // The tab bar shows the number of cloud tasks.
    const { cloudTaskFetcher, showTabs = true } = this.props;
    if (cloudTaskFetcher && (showTabs || this.activeTab === 'cloud')) void this.loadCloudTasks();
  }

  unmount(): void {
    this.mounted = false;
    this.reloadDataSubscription?.remove();
    clearTimeout(this.cloudPollTimer);
  }

  updatePrintList(): void {
    // The copy gives a new reference, so observers react even if the service changed its own array
    // in place.
    this.set({ allTask: [...this.service.printerTasks] });
  }

  switchTab(activeTab: TaskTab): void {
    if (activeTab === this.activeTab) return;
    this.set({ activeTab });
    // Each switch to the cloud tab makes a full load, since polling ends while the other tab is
    // active.
    if (activeTab === 'cloud') void this.loadCloudTasks();
  }

  tabsActiveIndexChanged(selectedIndex: number): void {
    this.set({ selectedIndex });
  }

  switchCloudSub(cloudSub: CloudSub): void {
    this.set({ cloudSub });
  }

  confirmBacklog(): void {
    this.set({ confirmedBacklog: Number(this.cloudMeta.pendingAutoReprint) });
  }

  /** `silent` marks a poll. Never rejects. */
  async loadCloudTasks(silent = false): Promise<void> {
    const { cloudTaskFetcher, cloudPageSize = 0, source } = this.props;
    // A full load gives the polling its whole time allowance again, whereas a poll uses it up.
    if (!silent) this.cloudPollElapsedSeconds = 0;
    if (!cloudTaskFetcher) return this.set({ cloudLoading: false, cloudError: this.texts.noFetcher });
    if (!silent) this.set({ cloudLoading: true, cloudError: '' });

    // The end of this load plans the next poll. A timer left running would start a second one in
    // between.
    clearTimeout(this.cloudPollTimer);
    const isLatest = this.loads.start();
    const pageSize = cloudPageSize > 0 ? cloudPageSize : DEFAULT_PAGE_SIZE;
    try {
      const query = { pageNo: 1, pageSize, onlyFail: false, dimension: APP_PRINT_TASK_DIMENSION, source };
      const page = await cloudTaskFetcher(query);
      // An answer that was overtaken by a newer request, or arrives after unmounting, is dropped
      // without a trace.
      if (this.mounted && isLatest()) this.takePage(page);
    } catch (error) {
      if (!this.mounted || !isLatest()) return;
      this.cloudPollFailures += 1;
      // A non-empty `texts.loadFail` wins over the message of the error. The rows already shown
      // stay in place.
      const cloudError = this.texts.loadFail || messageOf(error) || i18n.t('_print.list.loadFail');
      this.set({ cloudLoading: false, cloudError });
      // After a refusal no poll follows. A pull, a switch to this tab or a successful reprint
      // starts polling again.
      if (!isCircuitBreakerError(error)) this.scheduleCloudPoll();
    }
  }

  /** Also true for every row while all are being retried. */
  isReprinting(row: CloudTaskRow): boolean {
    return this.cloudBatchReprinting || this.reprintingKeys.includes(cloudRowKey(row));
  }

  async retryCloudTask(row: CloudTaskRow): Promise<void> {
    const id = cloudRowReprintId(row);
    if (id === null || this.isReprinting(row)) return;
    const key = cloudRowKey(row);
    // Set before the first `await`, so that a second press in the meantime finds the row busy.
    this.set({ reprintingKeys: [...this.reprintingKeys, key] });
    const [result] = await this.reprint([id]);
    this.set({ reprintingKeys: this.reprintingKeys.filter((each) => each !== key) });
    // No result means that `reprint` has already reported the failure, so a second alert is
    // avoided.
    if (result?.success === false) alertHelper.alert(reprintResultText(result));
  }

  async retryAllCloudFailed(): Promise<void> {
    // Read before the batch flag is set. Rows with a retry of their own are already left out.
    const ids = this.batchRetryIds;
    if (this.cloudBatchReprinting || !ids.length) return;
    this.set({ cloudBatchReprinting: true });
    await this.reprint(ids);
    this.set({ cloudBatchReprinting: false });
  }

  async clearCloudFailed(): Promise<void> {
    if (!this.props.cloudTaskClear) return;
    try {
      await this.props.cloudTaskClear();
    } catch (error) {
      return alertHelper.alert(messageOf(error) || i18n.t('_print.list.clearFail'));
    }
    // A full load fetches the rows and counts anew instead of guessing what the server has
    // removed.
    if (this.mounted) await this.loadCloudTasks();
  }

  /**
   * As one action, the changes reach observers together, so rows and summary are not seen out of
   * step.
   */
  @action private set(changes: Partial<ShownState>): void {
    if (this.mounted) Object.assign(this, changes);
  }

  private takePage({ rows, total, summary, meta }: CloudTaskPage): void {
    const cloudRows = normalizeCloudRows(rows);
    this.cloudPollFailures = 0;
    // A total that is missing or 0 falls back to the number of rows received.
    this.set({
      cloudRows,
      cloudTotal: wholeCount(total) || cloudRows.length,
      cloudSummary: normalizeCloudSummary(summary),
      cloudMeta: meta ?? {},
      cloudLoading: false,
      cloudError: '',
    });
    // Comes after `set`, because the decision to poll and the interval depend on the new summary
    // and meta.
    this.scheduleCloudPoll();
    this.publishSummary();
  }

  /** Reports a failed request itself, and then resolves with no results. */
  private async reprint(ids: PrintTaskId[]): Promise<ReprintResult[]> {
    let results: ReprintResult[] | undefined;
    try {
      results = await this.props.cloudTaskReprint?.(ids);
    } catch (error) {
      alertHelper.alert(messageOf(error) || this.texts.reprintFailFallback);
    }
    // A failed request leaves rows and counts as they were, and the poll timer already running
    // carries on.
    if (!results || !this.mounted) return results ?? [];

    // A load that started before the reprint would show these tasks as failed again.
    this.loads.start();
    // For the ids [1, 2] the second result gets id 2, unless it names one itself.
    const named = results.map((result, index) => ({ id: ids[index], ...result }));
    // `cloudLoading` is cleared here because a load invalidated above no longer does it.
    this.set({
      cloudRows: applyCloudReprintResults(this.cloudRows, named),
      cloudSummary: adjustSummaryAfterReprint(this.cloudSummary, named),
      cloudLoading: false,
    });
    this.publishSummary();
    this.cloudPollElapsedSeconds = 0;
    this.scheduleCloudPoll();
    return results;
  }

  private scheduleCloudPoll(): void {
    clearTimeout(this.cloudPollTimer);
    const { shouldContinue } = decidePolling({
      summary: this.cloudSummary,
      elapsedSeconds: this.cloudPollElapsedSeconds,
      pollTimeoutSeconds: this.cloudMeta.pollTimeoutSeconds,
      pendingActive: this.props.cloudPending,
    });
    // The old timer is already cleared, so returning here ends the polling.
    if (this.activeTab !== 'cloud' || !shouldContinue) return;

    const { intervalSeconds } = resolveBackoffPlan({
      consecutiveFailures: this.cloudPollFailures,
      baseIntervalSeconds: resolvePollIntervalSeconds(this.cloudMeta.pollIntervalSeconds),
    });
    // Added in advance: with waits of 5 and 5 seconds the second decision already sees 5 elapsed,
    // whatever time the requests took.
    this.cloudPollElapsedSeconds += intervalSeconds;
    this.cloudPollTimer = setTimeout(() => {
      if (this.activeTab !== 'cloud') return;
      // A poll during a reprint could show old states, so it waits another interval, which counts
      // as elapsed too.
      if (this.reprintingKeys.length || this.cloudBatchReprinting) this.scheduleCloudPoll();
      else void this.loadCloudTasks(true);
    }, intervalSeconds * 1000);
  }

  private publishSummary(): void {
    const { service, cloudSummary } = this;
    // The service gets the cloud counts as well, while the host receives one badge computed from
    // both channels.
    service.setCloudTaskSummary(cloudSummary);
    this.props.onSummaryChange?.(computePrintTaskBadge(service.printerTasks, cloudSummary));
  }
}
