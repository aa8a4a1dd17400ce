/*
 * Follows the app's state changes to time periods of use and adds each period to a stored total
 * for the day. When the app starts or returns to the foreground, `reportInfo` looks for the latest
 * earlier day and sends its total together with that day's line changes. A past day is deleted
 * only after its report succeeds. Request timings take a separate path through
 * `RequestLogUploader`, which is flushed when the app goes to the background. `init` must run
 * first, because it supplies the product info and the log and starts the listener.
 */
import { getLogServerUrl } from '@client/base/config/networkConfig';
import { dateUtil } from '@client/base/date/dateUtil';
import { netRequest } from '@client/base/request/netRequest';
import type { RequestRecord } from '@client/base/request/requestConfig';
import { logServer } from '@client/contract/usage';
import { AppState, type AppStateStatus } from 'react-native';
import { getLocationInfo, getWifiInfo } from './deviceInformation';
import type { ProductInfo } from './ProductInfo';
import { RequestLogUploader } from './RequestLogUploader';
import { DayRecords, type Days, load } from './storage';

interface UserActionCallBack {
  log(text: string): void;
}

interface LineChange {
  code: string;
  newLineUrl: string;
  oldLineUrl?: string;
}

/** Measures how long the client is in use, and reports each day's figures on the next day. */
export class UserActionSvc {
  private static instance?: UserActionSvc;

  static getInstance(): UserActionSvc {
    UserActionSvc.instance ??= new UserActionSvc();
    return UserActionSvc.instance;
  }

  productInfo?: ProductInfo;
  userActionCallBack?: UserActionCallBack;
  /**
   * Does nothing until `init` replaces it, so methods can log before then without a check.
   */
  logToFile: UserActionCallBack['log'] = () => {};
  /** Start of the current usage period, in milliseconds. */
  appEnterForegroundTime: number | null = null;
  currentAppState: AppStateStatus = AppState.currentState;
  private appStateChangeListener?: { remove(): void };

  /** Seconds of use. */
  private readonly activeTime = new DayRecords<number>('UserActiveTime');
  private readonly lineChanges = new DayRecords<LineChange[]>('SDN_LINE_CHANGE');
  private readonly requestLog = new RequestLogUploader();
  /** Days that are being reported. */
  private readonly underWay = new Set<string>();

  /** Runs once per process. `productInfo` is read for each report, so it can reflect the current user. */
  init(productInfo: ProductInfo, callBack: UserActionCallBack): void {
    // The product info stays set after `stopListening`, so an instance can be initialised only
    // once.
    if (this.productInfo || this.appStateChangeListener) return;
    this.productInfo = productInfo;
    this.userActionCallBack = callBack;
    this.logToFile = (text) => callBack.log(text);
    this.logToFile('UserActionSvc 初始化');
    // The listener reports only changes of state, so the first period has to be started here.
    this.appEnterForegroundTime = Date.now();
    this.reportInfo();
    this.appStateChangeListener = AppState.addEventListener('change', this.handleAppStateChange);
  }

  stopListening(): void {
    this.appStateChangeListener?.remove();
    this.appStateChangeListener = undefined;
  }

  /**
   * An arrow property keeps `this` when the function is handed to `AppState` as a listener.
   */
  handleAppStateChange = async (state: AppStateStatus): Promise<void> => {
    // Set both before any await, because the user may return in the meantime.
    const lastState = this.currentAppState;
    this.currentAppState = state;
    if (state === 'active' && (lastState === 'inactive' || lastState === 'background')) {
      this.appEnterForegroundTime = Date.now();
      this.logToFile('应用从后台切换到前台');
      this.reportInfo();
    } else if (state === 'background') {
      const start = this.appEnterForegroundTime;
      // Clearing the start means that a second background event without a return in between adds
      // no time.
      this.appEnterForegroundTime = null;
      if (start !== null) {
        const seconds = ((Date.now() - start) / 1000).toFixed(3);
        this.logToFile(`本次活跃时长: ${seconds}秒`);
        // The duration is stored before the upload begins, so a slow network can't hold it back.
        await this.recordSessionDuration(seconds);
      }
      this.logToFile('应用进入后台');
      await this.requestLog.flushNow();
    }
  };

  /** Adds seconds to today's usage time. */
  async recordSessionDuration(seconds: string): Promise<void> {
    try {
      // The day is fixed before the change is queued, so a period still counts for this day if its
      // turn comes after midnight.
      const today = dateUtil.currentDate();
      await this.activeTime.change((days) => {
        // The old total is rounded to milliseconds first, so that floating-point errors don't
        // build up: 0.30000000000000004 becomes 0.3 before the next period is added.
        days[today] = Number((days[today] ?? 0).toFixed(3)) + Number(seconds);
        this.logToFile(`当天累计活跃时长: ${days[today]}秒`);
      });
    } catch (error) {
      // The error ends here, so the background handler still goes on to flush the request timings.
      this.logToFile(`记录使用时长出错: ${(error as Error).message}`);
    }
  }

  /**
   * Day keys are zero-padded with the year first, so comparing and sorting them as text gives date
   * order. The result is null if no day before today is stored.
   */
  async getLastRecordBeforeTodayByKey<Value>(name: string): Promise<{ date: string; data: Value } | null> {
    const days = (await load<Days<Value>>(name)) ?? {};
    const today = dateUtil.currentDate();
    const date = Object.keys(days)
      .filter((day) => day < today)
      .sort()
      .at(-1);
    return date === undefined ? null : { date, data: days[date]! };
  }

  /** Reports the last day of use, as long as today has no usage yet. */
  async reportInfo(): Promise<void> {
    const activeTimes = await this.activeTime.load();
    // Today's entry appears when the first period of the day has been recorded. Until then every
    // start or return to the foreground may try again; afterwards this sends nothing, and
    // `reportAllDay` can still send the days that remain.
    if (activeTimes[dateUtil.currentDate()] !== undefined) return;
    const last = await this.getLastRecordBeforeTodayByKey<number>(this.activeTime.name);
    this.logToFile(`last lastDayActiveTime = ${JSON.stringify(last)}`);
    if (!last) return;
    this.logToFile('开始上报前一天信息');
    await this.reportInfoByDate(last.date);
  }

  /** If the report fails, the day is kept for a later attempt. */
  async reportInfoByDate(date: string): Promise<void> {
    // The check and the `add` run without an await between them, so overlapping calls can't both
    // send the same day. The later call returns at once and doesn't wait for the first.
    if (this.underWay.has(date)) return;
    this.underWay.add(date);
    try {
      await this.sendReport(date);
      // Today's total is still growing, so it is kept and will be reported again with its final
      // value. The `finally` block releases the date on this path too.
      if (date === dateUtil.currentDate()) return;
      // `change` reads the stored days again, so usage added while the report was being sent is
      // not overwritten.
      await this.activeTime.change((days) => delete days[date]);
      await this.lineChanges.change((days) => delete days[date]);
    } catch (error) {
      // Resolving instead of rejecting lets `reportAllDay` continue with the next day after a
      // failure.
      this.logToFile(`${date}: ${error}`);
    } finally {
      this.underWay.delete(date);
    }
  }

  /**
   * Sends today's figures so far. Nothing is deleted, so it can be called repeatedly.
   */
  reportToDay(): Promise<void> {
    return this.reportInfoByDate(dateUtil.currentDate());
  }

  async reportAllDay(): Promise<void> {
    // The list of days is read once, and the reports go out one after another.
    for (const date of Object.keys(await this.activeTime.load())) await this.reportInfoByDate(date);
  }

  /**
   * Returns before the entry is stored. Quick successive switches are all kept, because `change`
   * runs the updates in order and each appends to the previous result.
   */
  onLineChange(code: string, newLineUrl: string, oldLineUrl?: string): void {
    const entry = { code, newLineUrl, oldLineUrl };
    const today = dateUtil.currentDate();
    this.logToFile(`记录切换线路 ${JSON.stringify(entry)}`);
    this.lineChanges
      .change((days) => {
        days[today] = [...(days[today] ?? []), entry];
      })
      .catch((error) => this.logToFile(`onLineChange: ${error}`));
  }

  recordFetchTime(record: RequestRecord): void {
    // These requests leave no timing, so they can neither fill a batch nor start its timer.
    if (record.url.includes('/clog/')) return;
    // The product info is passed with each record, so an upload uses what the latest record
    // brought.
    this.requestLog.recordLog(this.productInfo, record, this.logToFile);
  }

  private async sendReport(date: string): Promise<void> {
    const [activeTimes, lineChanges] = await Promise.all([this.activeTime.load(), this.lineChanges.load()]);
    this.logToFile(`活跃数据: ${JSON.stringify(activeTimes)}`);
    this.logToFile(`线路切换: ${JSON.stringify(lineChanges)}`);
    const { sn, deviceNo: zrCode, sessionId = '' } = this.productInfo ?? {};
    // Later entries win, so `proDate` and the other named fields replace any of the same name in
    // the product info. A day without entries reports 0 seconds and an empty list.
    const jsonParam = {
      ...this.productInfo,
      proDate: date,
      sn,
      zrCode,
      activeSecond: activeTimes[date] ?? 0,
      lineSwitchSet: lineChanges[date] ?? [],
      ...(await getLocationInfo()),
      ...(await getWifiInfo()),
    };
    const { path, apiKey } = logServer.dailyReport;
    const url = getLogServerUrl() + path;
    // A rejection passes to `reportInfoByDate`, which then keeps the day.
    const answer = await netRequest.get(url, { urlParams: { apiKey, sessionId }, jsonParam });
    this.logToFile(`上报结果：${JSON.stringify(answer)}`);
  }
}
