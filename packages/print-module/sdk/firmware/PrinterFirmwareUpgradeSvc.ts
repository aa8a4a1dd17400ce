import { send } from '@client/base/request/send';
import type { ParamsOf } from '@client/contract/operation';
import { type PrinterModelId, printerOps } from '@client/contract/printers';
import { fromBase64, toHex } from '@client/platform/bytes';
import { logFailure } from '../PrintLogUtl';
import { TavroPrintSvc } from '../TavroPrintSvc';
import type { DeviceRef } from '../transport/CommunicateBase';
import { idRequest } from './idRequest';

const FIRMWARE_VERSION_ID = 0x41;
const PROBE_TIMEOUT_MS = 1000;
/** Marks status notifications, which are not the answer to the probe. */
const STATUS_MARK = 'feea';
const UNKNOWN_VERSION = '-1';

export const firmwareCheckUpgrade = (params: ParamsOf<typeof printerOps.checkFirmware> = {}) =>
  send(printerOps.checkFirmware, params);

export const PrinterFirmwareUpgradeSvc = {
  firmwareCheckUpgrade: (mac: string, printerType: PrinterModelId) =>
    firmwareCheckUpgrade({ mac, printerType }),

  /** The version that a connected printer reports, or "-1". Always "-1" over classic Bluetooth. */
  loadLocalFirmwareVer(device: DeviceRef, sdk = TavroPrintSvc.getInstance()): Promise<string> {
    const transport = sdk.communicateSvc;
    return new Promise((resolve) => {
      const finish = (version: string) => {
        clearTimeout(timer);
        transport.removeNotifyObserver(observer);
        resolve(version);
      };
      const timer = setTimeout(() => finish(UNKNOWN_VERSION), PROBE_TIMEOUT_MS);
      const observer = transport.addNotifyObserver((data) => {
        const bytes = fromBase64(data);
        if (!toHex(bytes).includes(STATUS_MARK)) finish(new TextDecoder().decode(bytes));
      });
      logFailure(sdk.writeByDevice(device, idRequest(FIRMWARE_VERSION_ID)), '读取固件版本失败 ');
    });
  },
};
