import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';

/** Records memory and connection state, to help diagnose reports of slowness. */
export async function noteDeviceState(): Promise<void> {
  kwlog(await deviceInfoUtil.logMemory());
}
