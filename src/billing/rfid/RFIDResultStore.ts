/*
 * Runs one reading of RFID tags, from starting the reader to handing the goods to the bill. Reader
 * events add tags to `readTags` and move `scanState`. When the reading ends, or in the background
 * while it runs in single or counting mode, the whole tag list is checked and the answer replaces
 * `result` in one piece; the view's lists and figures are computed from it. `readCount` against
 * `result.tagCount` tells whether tags came in since. `open` comes first and `close` last, after
 * which late answers are dropped and `confirm` hands nothing over.
 */
import { container } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { sumField } from '@client/base/math/sumField';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { sameId } from '@client/base/util/sameId';
import type { BoundTags, SkuNames } from '@client/contract/rfid';
import { action, computed, makeObservable, observable } from 'mobx';
import { skuNames } from '@/billing/lines/lineText';
import { ReaderSession } from '@/core/rfid/ReaderSession';
import { RFIDApi } from '@/core/rfid/RFIDApi';
import { ScanStateType, scanStateOf } from '@/core/rfid/ScanStateType';
import { Timers } from '@/core/rfid/Timers';
import type { ChosenStyle } from '../goods/pickingParams';
import { type BillLine } from '../lines/billLine';
import { tagsOf } from '../lines/lineCodes';
import { getRFIDSkus, refreshSkuPrice } from './handBack';
import { type RFIDResultProps, RFIDSearchType, type TagGroup } from './RFIDResultProps';
import { Tunnel } from './Tunnel';
import {
  getSpuListNoPrice,
  matchAgainst,
  sortArrayReverseOptimized,
  toTagLine,
  withValidTags,
} from './tagLines';

const { wait, scan, pause, stop, startTunnel, end, waring } = ScanStateType;

const LISTEN_MS = 600;
const WARM_UP_MS = 1000;
const FIRST_POLL_MS = 800;
const POLL_MS = 2000;

/** A tag that cannot be used: it is not bound, or its `goods` are not being counted. */
export interface TagWarning {
  epc: string;
  goods?: SkuNames;
}

interface CheckResult {
  /** How many tags of the read list it covers. */
  tagCount: number;
  groups: TagGroup[];
  /** In deliver mode, the bill's lines of which nothing was read. */
  unread: BillLine[];
  warnings: TagWarning[];
  /** Tags that this bill may not take. */
  filteredCount: number;
}

const NOTHING_READ: CheckResult = { tagCount: 0, groups: [], unread: [], warnings: [], filteredCount: 0 };

const epcsOf = (rows: readonly BoundTags[]) => rows.flatMap((row) => row.bindRfidList);

/** One opening of the sheet that reads tags for a bill. */
export class RFIDResultStore {
  @observable scanState = wait;
  @observable readCount = 0;
  /** The lists follow the reading, and there is no step that finishes it. */
  @observable isSingleMode = false;
  /** The goods to count. */
  @observable.ref checkedIds: readonly ChosenStyle[] = [];
  /**
   * Observed by reference: a check has to set a new object, as a change inside the old one would
   * not be noticed.
   */
  @observable.ref result = NOTHING_READ;

  readonly reader = new ReaderSession({
    listenAfterMs: LISTEN_MS,
    onTags: (epcs) => this.addTags(epcs),
    onState: (type) => this.handleState(type),
    onTick: () => this.isSingleMode && this.checkInBackground('live list error'),
  });
  /**
   * Has to stay below `reader`, because field initialisers run in order and this one reads it.
   */
  readonly tunnel = this.reader.isTunnel
    ? new Tunnel({
        isReading: () => this.scanState === scan,
        onReady: () => this.startTunnelRFID(),
        startReading: () => this.reader.start(),
        finishReading: () => this.stopScan(),
        onAlarm: () => this.setState(wait),
      })
    : undefined;
  /** Goods are put on the desk reader one by one. */
  readonly offersSingleMode = this.reader.type === 'bf';

  /** In the order first read. */
  private readonly readTags: Set<string>;
  /**
   * Tags of lines already held by the bill. `addTags` skips them, so goods on the bill are not
   * counted twice.
   */
  private readonly ignored: ReadonlySet<string>;
  private readonly timers = new Timers<'warmUp' | 'power' | 'poll'>();
  private readonly checks = new LatestRequest();
  private isCheckingInBackground = false;
  private isFinishing = false;
  private isStopRequested = false;

  /**
   * `ignored` depends on `heldLines`, which reads `props` and `tunnel`, so it is filled here after
   * the fields. Tags from `rfidList` count as read but unchecked: with 5 of them `readCount` is 5
   * against a `tagCount` of 0, and `confirm` will check them even if the reader never ran.
   */
  constructor(readonly props: RFIDResultProps) {
    this.readTags = new Set(props.rfidList);
    this.readCount = this.readTags.size;
    this.ignored = new Set(this.heldLines.flatMap(tagsOf));
    this.isSingleMode = this.offersSingleMode;
    makeObservable(this);
  }

  /** The lines that the reads are added to. */
  private get heldLines(): readonly BillLine[] {
    // In deliver mode the bill's lines are what the reads are compared with, so their tags must
    // stay readable. A tunnel without form rules hands back its reads alone.
    const { isDeliver, form, skus = [] } = this.props;
    return isDeliver || (this.tunnel && !form) ? [] : skus;
  }

  get countsChosenGoods(): boolean {
    return Boolean(this.props.isCheck && !this.props.isCheckAll);
  }

  @computed get lines() {
    return this.result.groups.flatMap(({ data }) => data);
  }

  /** In deliver mode: the reads that are on the bill, those that are not, and the bill's lines without a read. */
  @computed get matchLists() {
    // `originNum` is tested against undefined, so a line whose `originNum` is 0 still counts as
    // matched.
    return {
      matched: this.lines.filter(({ originNum }) => originNum !== undefined),
      unmatched: this.lines.filter(({ originNum }) => originNum === undefined),
      unread: this.result.unread,
    };
  }

  get spuCount(): number {
    return this.result.groups.length;
  }
  get skuCount(): number {
    // In deliver mode goods that are not on the bill are left out: 3 matched and 2 unmatched
    // pieces give 3 here and 2 in `unMatchCount`.
    return sumField(this.props.isDeliver ? this.matchLists.matched : this.lines, 'num');
  }
  get unMatchCount(): number {
    return this.props.isDeliver ? sumField(this.matchLists.unmatched, 'num') : 0;
  }
  get unFindCount(): number {
    return sumField(this.result.unread, 'num');
  }

  /** Closing the sheet would drop goods that were read, or tags that may belong to goods. */
  get holdsGoods(): boolean {
    return this.scanState !== wait && (this.hasUncheckedTags || this.spuCount > 0);
  }

  /** "A01(3,Red/M×2,Red/L×1);A02(0)" */
  @computed get countsText(): string {
    const countsOf = ({ id, code }: ChosenStyle) => {
      // A chosen style without a group was not read yet and shows as 0, so the text names each
      // chosen style from the start.
      const group = this.result.groups.find((each) => sameId(each.mat_propdres_styleid, id));
      const details = (group?.data ?? []).map((line) => `${skuNames(line, '/')}×${line.num}`);
      return `${code}(${[group?.num ?? 0, ...details].join(',')})`;
    };
    return this.checkedIds.map(countsOf).join(';');
  }

  // Life cycle

  open(): void {
    kwlog(`skus------${this.props.skus?.length ?? 0} rfidList------${[...this.readTags]}`);
    this.reader.open();
    if (this.reader.type === 'ybx') {
      toast.loading();
      this.timers.after('warmUp', WARM_UP_MS, toast.dismissLoading);
    }
    this.tunnel?.open();
    this.timers.after('power', WARM_UP_MS, () =>
      this.reader.initRFIDPower(this.offersSingleMode ? 'ignore' : 'show'),
    );
  }

  close(): void {
    // Asked before `cancelAll`, which would remove the timer that shows whether the loading
    // message is still up.
    if (this.timers.has('warmUp')) toast.dismissLoading();
    this.timers.cancelAll();
    // Starting a new check without sending one makes the running ones outdated, so their answers
    // no longer reach `result`.
    this.checks.start();
    if (this.reader.isOpen) this.tunnel?.close();
    this.reader.close();
  }

  // Controls

  @action toggleSingleMode(): void {
    this.isSingleMode = !this.isSingleMode;
  }

  @action chooseGoods(goods: readonly ChosenStyle[]): void {
    this.checkedIds = goods.map(({ id, name, code }) => ({ id, name, code }));
  }

  /** Drops what was read and reads again. */
  retryScan(): void {
    // `reset` refuses when goods must be chosen first, and then neither the tunnel nor the reader
    // is touched.
    if (!this.reset()) return;
    this.tunnel?.resetTunel();
    // A reader that is already running keeps going and simply fills the emptied list.
    if (this.scanState !== scan) this.reader.start();
  }

  togglePause(): void {
    if (this.scanState === pause) this.reader.start();
    else this.reader.stop(true);
  }

  /** Ends the reading. A running reader may still deliver tags, so its "stop" event starts the check. */
  stopScan(): void {
    if (this.scanState === scan) this.reader.stop();
    else void this.finish();
  }

  startTunnelRFID(): void {
    if (!this.reset()) return;
    this.setState(startTunnel);
    this.tunnel?.startCycle();
  }

  stopTunnel(): void {
    // Remembered so that the reader's "stop" event leads back to `wait` in `handleStop` instead of
    // starting a check of the tags. `reset` clears it for the next cycle.
    this.isStopRequested = this.scanState === scan;
    if (this.isStopRequested) this.reader.stop();
    this.tunnel?.release();
    // A finished check stays on show, so stopping the tunnel does not take its result or warnings
    // away.
    if (this.scanState !== end && this.scanState !== waring) this.setState(wait);
  }

  endReview(): void {
    this.setState(end);
  }

  /** Hands the result to the caller. False, after telling the user, when that failed. */
  async confirm(): Promise<boolean> {
    const { props } = this;
    const { ok } = await runWithLoading(async () => {
      if (this.scanState === scan) this.reader.stop(true);
      // Tags that came in after the last check are checked now, else the shown result is used as
      // it is. A failure here makes `ok` false.
      const { groups } = this.hasUncheckedTags ? await this.getListDatas() : this.result;
      // Grouped goods are handed over without the form's prices, which apply to single lines.
      const reads = props.type === RFIDSearchType.goods ? [] : await this.pricedByForm(groups);
      // The sheet may have closed during the requests, and then the bill must not receive the
      // goods any more.
      if (!this.reader.isOpen) return;
      if (props.type === RFIDSearchType.goods) props.onConfirm(groups);
      else props.onConfirm(getRFIDSkus(this.heldLines, reads, props.billType, props.form?.merging));
    });
    return ok;
  }

  private pricedByForm(groups: readonly TagGroup[]) {
    // Lines pass unchanged without form rules or without the style's `matModel`. `Promise.all`
    // keeps their order, and one failed price fails the whole confirmation, so the bill gets
    // either all lines or none.
    const { form } = this.props;
    return Promise.all(
      groups.flatMap(({ data, matModel }) =>
        data.map((line) => (form && matModel ? form.priceLine(line, matModel) : line)),
      ),
    );
  }

  /** False, after telling the user, while the goods to count are not chosen. */
  @action private reset(): boolean {
    if (this.countsChosenGoods && !this.checkedIds.length) {
      toast.show(i18n.t('selectGoodsToCount'));
      return false;
    }
    // Makes a check of the old tags outdated, so that its late answer cannot fill the emptied
    // result again.
    this.checks.start();
    this.readTags.clear();
    this.readCount = 0;
    this.result = NOTHING_READ;
    this.isStopRequested = false;
    this.reader.forget();
    this.reader.clearTimeout();
    return true;
  }

  // Reader events

  private addTags(epcs: readonly string[]) {
    // The set drops repeated reads. Suppose 10 tags are known and the reader reports one of them,
    // one held by the bill and one new: the set grows to 11, 1 is acknowledged and `readCount`
    // becomes 11.
    for (const epc of epcs) if (!this.ignored.has(epc)) this.readTags.add(epc);
    // Needs the old `readCount` to find the number of new tags, so it comes before the update.
    this.reader.acknowledge(this.readTags.size - this.readCount);
    this.readCount = this.readTags.size;
  }

  private handleState(type: string) {
    if (type === 'onKeyDown') return this.handleKey();
    // Starts by itself only from `wait`, so a later "initScan" cannot drop tags that were read. A
    // tunnel begins through its own `onReady`.
    if (type === 'initScan')
      return this.props.autoScan && !this.tunnel && this.scanState === wait && this.retryScan();
    const state = scanStateOf(type);
    if (state === stop || state === ScanStateType.fail) void this.handleStop();
    else if (state) this.setState(state);
  }

  /** The device's key starts, pauses and continues; it never drops what was read. */
  private handleKey() {
    // A tunnel runs its own cycle, so the key does nothing there. It is also without effect once
    // the reading has stopped or ended.
    if (this.tunnel) return;
    if (this.scanState === wait) this.retryScan();
    else if (this.scanState === scan || this.scanState === pause) this.togglePause();
  }

  private handleStop() {
    // A requested stop comes first and skips the check. In single mode a stop is just a pause,
    // since the lists are already kept up to date.
    if (this.isStopRequested) this.setState(wait);
    else if (this.isSingleMode) this.setState(pause);
    else return this.finish();
  }

  @action private setState(state: ScanStateType) {
    this.scanState = state;
    // Polling keeps the counts of the chosen goods current. A timer that is already running is
    // left alone, so a repeated state does not put off the next poll.
    const polls = this.countsChosenGoods && (state === scan || state === waring);
    if (!polls) this.timers.cancel('poll');
    else if (!this.timers.has('poll'))
      this.timers.every(
        'poll',
        POLL_MS,
        () => this.checkInBackground('styleCount poll error'),
        FIRST_POLL_MS,
      );
  }

  // Checking the tags

  private get hasUncheckedTags(): boolean {
    // Comparing the two counts is enough, because the set only grows until `reset` brings both
    // back to 0.
    return this.readCount !== this.result.tagCount;
  }

  /** After a failure the state stays `stop`, from which the user can finish again. */
  private async finish() {
    // Stop events and presses may overlap, and this lets one final check run at a time.
    if (this.isFinishing) return;
    this.isFinishing = true;
    this.tunnel?.resetTunel();
    this.setState(stop);
    const { ok } = await runWithLoading(() => this.getListDatas());
    this.isFinishing = false;
    // The user may have started again or closed the sheet meanwhile, so the state moves on only if
    // it is still `stop`.
    if (ok && this.reader.isOpen && this.scanState === stop)
      this.setState(this.result.warnings.length ? waring : end);
  }

  private async checkInBackground(logLabel: string) {
    // Lets a slow check finish instead of making it outdated with a newer one, and leaves the
    // field to the final check. Without new tags no request is sent.
    if (this.isCheckingInBackground || this.isFinishing || !this.hasUncheckedTags) return;
    this.isCheckingInBackground = true;
    // A failure is only logged. `tagCount` stays behind `readCount`, so the next tick or poll
    // tries again.
    await this.getListDatas().catch((error) => kwlog(`${logLabel} ${error}`));
    this.isCheckingInBackground = false;
  }

  private async getListDatas() {
    const isLatest = this.checks.start();
    // A copy, because tags may arrive during the request. With 20 sent and 3 more read meanwhile,
    // `tagCount` becomes 20 against 23, so the 3 still count as unchecked.
    const epcs = [...this.readTags];
    const response = epcs.length
      ? await container.resolve(RFIDApi).checkRFIDBind({ jsonParam: epcs, forBill: '1' })
      : undefined;
    const result = await this.resultOf(epcs, response?.data?.rows ?? []);
    // An outdated answer does not replace a newer one on screen, yet its own caller still gets it.
    if (isLatest()) this.setResult(result);
    return result;
  }

  @action private setResult(result: CheckResult) {
    this.result = result;
  }

  private async resultOf(epcs: string[], rows: readonly BoundTags[]): Promise<CheckResult> {
    const { isDeliver, skus = [] } = this.props;
    const isCounted = ({ styleId }: BoundTags) =>
      !this.countsChosenGoods || this.checkedIds.some(({ id }) => sameId(id, styleId));
    // Built from all rows, before the choice is applied, so that a warning can name goods that are
    // bound but not being counted.
    const goodsByTag = new Map(rows.flatMap((row) => row.bindRfidList.map((epc) => [epc, row] as const)));
    const counted = rows.filter(isCounted);
    const countedTags = new Set(epcsOf(counted));
    const valid = withValidTags(counted, this.props);
    const { lines, unread } = matchAgainst(valid.map(toTagLine), isDeliver ? skus : []);
    const groups = await refreshSkuPrice(getSpuListNoPrice(lines), this.props);
    // Take 10 tags: 6 bound to counted goods, 1 to other goods, 3 unbound. That gives 4 warnings,
    // one of them with `goods`. If `withValidTags` keeps 5 of the 6, `filteredCount` is 1, and
    // that tag is no warning.
    return {
      tagCount: epcs.length,
      groups: this.isSingleMode ? sortArrayReverseOptimized(groups, epcs) : groups,
      unread,
      warnings: epcs
        .filter((epc) => !countedTags.has(epc))
        .map((epc) => ({ epc, goods: goodsByTag.get(epc) })),
      filteredCount: countedTags.size - epcsOf(valid).length,
    };
  }
}
