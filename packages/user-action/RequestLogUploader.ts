/*
 * Collects request timings in memory and posts them to the log server, either when a batch is full
 * or after a maximum wait. A flush merges the queue with records left in storage, saves the
 * result, posts it and then clears the storage. A failed post therefore leaves its records for a
 * later flush.
 */
import { getLogServerUrl } from '@client/base/config/networkConfig';
import { dateUtil } from '@client/base/date/dateUtil';
import { netRequest } from '@client/base/request/netRequest';
import type { RequestRecord } from '@client/base/request/requestConfig';
import { logServer } from '@client/contract/usage';
import type { ProductInfo } from './ProductInfo';
import { load, save } from './storage';

interface RequestTime {
  url: string;
  operation?: string;
  /** Elapsed milliseconds. */
  time: number;
  finishedAt: string;
  error?: string;
}

const STORED_NAME = 'REQUEST_TIME';
const BATCH = 50;
const LONGEST_WAIT = 60_000;
/** Maximum number of unsent records. The oldest are dropped first. */
const MOST_KEPT = 500;

/** Uploads request timings in batches. */
export class RequestLogUploader {
  private readonly queue: RequestTime[] = [];
  private timer?: ReturnType<typeof setTimeout>;
  /**
   * Flushes are chained on this promise because each one reads and rewrites the same stored list;
   * two at once could overwrite each other's records.
   */
  private lastFlush: Promise<void> = Promise.resolve();
  private productInfo?: ProductInfo;
  private log: (text: string) => void = () => {};

  recordLog(productInfo: ProductInfo | undefined, record: RequestRecord, log: (text: string) => void): void {
    this.productInfo = productInfo;
    this.log = log;
    const { url, operation, time, error } = record;
    this.queue.push({ url, operation, time, finishedAt: dateUtil.currentTime(), error: error?.type });
    // The 50th queued record triggers a flush at once. Below that, `??=` keeps the timer started
    // by the first record, so later records don't push the deadline back.
    if (this.queue.length >= BATCH) this.flushNow();
    else this.timer ??= setTimeout(() => this.flushNow(), LONGEST_WAIT);
  }

  /** Never rejects. */
  flushNow(): Promise<void> {
    clearTimeout(this.timer);
    this.timer = undefined;
    // With an empty queue no new flush starts, and the caller gets the previous one to wait for.
    if (this.queue.length) {
      this.lastFlush = this.lastFlush
        .then(() => this.flush())
        .catch((error) => this.log(`RequestLogUploader: ${error}`));
    }
    return this.lastFlush;
  }

  private async flush(): Promise<void> {
    const kept = (await load<RequestTime[]>(STORED_NAME)) ?? [];
    // `splice(0)` empties the queue as it copies it, so records that arrive during the save or the
    // upload wait for the next flush. With 480 kept and 50 new records, the first 30 of the 530
    // are dropped.
    const records = [...kept, ...this.queue.splice(0)].slice(-MOST_KEPT);
    // Persist first: the system may kill a backgrounded app before the response arrives.
    await save(STORED_NAME, records);
    const { sessionId, deviceNo: zrCode, sn } = this.productInfo ?? {};
    await netRequest.postFullUrl(
      getLogServerUrl() + logServer.requestTimes.path,
      { urlParams: { sessionId: sessionId ?? '' }, sn, zrCode, records },
      { repeatTimes: 0, httpHeader: { 'Content-Type': 'application/json' } },
    );
    // Reached only if the post succeeded. After a rejection the saved records stay and come first
    // in the next upload.
    await save(STORED_NAME, []);
  }
}
