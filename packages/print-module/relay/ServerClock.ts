/*
 * Takes one timestamp from the server, notes the phone's time beside it, and later tells whether a
 * job has expired by adding the time elapsed on the phone.
 */
import type { RelayJob } from '@client/contract/printRelay';
import { MqttLogUtl } from './MqttLogUtl';
import { requestServerTime } from './scheduleRequests';
import type { RelayProductInfo } from './types';

/** An estimate of the print server's clock, in epoch milliseconds. */
export class ServerClock {
  startServerTime = 0;
  private startClientTime = 0;

  /** Rejects and keeps the old estimate if the request fails. */
  async setUpStartTime(productInfo: RelayProductInfo): Promise<void> {
    const sent = Date.now();
    const timestamp = Number((await requestServerTime(productInfo)).data?.timestamp);
    if (!timestamp) throw new Error('The response has no server time');
    this.startClientTime = Date.now();
    // Half the round trip is added for the answer's way back: sent at 1000 and received at 1200, a
    // timestamp of 5000 gives 5100.
    this.startServerTime = timestamp + (this.startClientTime - sent) / 2;
    MqttLogUtl.i(`mqtt 开始时间 startServerTime ${this.startServerTime} ${this.startClientTime}`);
  }

  isLate({ time, checkTime, requireTimes }: RelayJob = {}): boolean {
    const now = this.startServerTime + (Date.now() - this.startClientTime);
    MqttLogUtl.i(`当前服务端时间: ${now} 数据下发时间: ${time} 超时时间：${requireTimes}`);
    // An undefined `time` or `requireTimes` becomes NaN, so the comparison fails and the job isn't
    // late.
    return Boolean(checkTime) && now - Number(time) > Number(requireTimes);
  }
}
