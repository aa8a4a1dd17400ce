import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';

/** Notes memory and connection: what a report of slowness is judged by. */
export async function noteDeviceState(): Promise<void> {
  kwlog(await deviceInfoUtil.logMemory());
}
