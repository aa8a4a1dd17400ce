import { deviceInfo } from '@client/platform/device';
import { isDuoModel } from './duoModel';

let duo: boolean | undefined;

/** Whether the client runs on a foldable phone. The result is cached. */
export function isDuoHardware(): boolean {
  duo ??= isDuoModel();
  return duo || deviceInfo.simulatedFoldable !== undefined;
}
