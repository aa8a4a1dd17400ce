import { i18n } from '@client/base/i18n/i18n';
import { isIdSet } from '@client/base/util/isIdSet';
import { ConfigScene, ConnectType, type PrinterConfig } from '@client/contract/printerConfig';
import { PRINT_CHANNEL_ID } from '@client/contract/printing';

/** The connections that the settings offer for a new configuration. */
export const printConnectType = {
  printConnectTypeBluetooth: ConnectType.bluetooth,
  printConnectTypeCloud: ConnectType.cloud,
  printConnectTypeNewBT: ConnectType.bluetoothProgram,
} as const;

/** The Bluetooth printer that is matched when a configuration is saved. */
export interface MatchedPrinter {
  deviceId: string;
  mac?: string;
  typeId?: PrinterConfig['printerTypeId'];
}

export const newConfig = (connectTypeId: ConnectType): PrinterConfig => ({
  connectTypeId,
  scene: ConfigScene.ticket,
  printCount: 1,
});

export const isProgram = ({ connectTypeId }: PrinterConfig): boolean =>
  connectTypeId === ConnectType.program || connectTypeId === ConnectType.bluetoothProgram;

/** Names the matched printer in a configuration. What described another printer is dropped. */
export function withPrinterName(config: PrinterConfig, name: string | undefined): PrinterConfig {
  const { rem, mac, password, ...others } = config.params ?? {};
  const oldName = config.code || others.name;
  const isSame = !oldName || oldName === name;
  if (!name) return config;
  const params = {
    ...others,
    name,
    rem: rem && rem !== oldName ? rem : name,
    ...(isSame && { mac, password }),
  };
  return { ...config, code: name, params };
}

/** What keeps a configuration from being saved, as a message for the user. */
export function faultOf(config: PrinterConfig, printer?: MatchedPrinter): string | undefined {
  const { connectTypeId, code, params } = config;
  if (connectTypeId === ConnectType.cloud) return code ? undefined : i18n.t('deviceNumberRequired');
  if (connectTypeId === ConnectType.bluetooth) return printer?.typeId ? undefined : i18n.t('selectPrintType');
  if (!params?.ipaddr) return i18n.t('inputIP');
  if (!params.port) return i18n.t('portRequired');
  return connectTypeId === ConnectType.bluetoothProgram && !isIdSet(params.proxyId)
    ? i18n.t('printTestTip')
    : undefined;
}

/** The record that the server keeps. `printer` is given for a Bluetooth configuration only. */
export function configToSave(config: PrinterConfig, printer?: MatchedPrinter): PrinterConfig {
  const { id, connectTypeId, code, printLanguage, params = {} } = config;
  const isCloud = connectTypeId === ConnectType.cloud;
  const fixedTitle = connectTypeId === ConnectType.bluetoothProgram && i18n.t('printProgram');
  return {
    id,
    printerTypeId: isCloud ? '' : (printer?.typeId ?? config.printerTypeId),
    templateComFlag: config.templateComFlag ?? 1,
    printChannelId: PRINT_CHANNEL_ID,
    connectTypeId,
    templateId: config.templateId || 1,
    printCount: config.printCount || 1,
    code,
    scene: config.scene || ConfigScene.ticket,
    printLanguage,
    params: {
      pauseTime: params.pauseTime ?? 0,
      rem: fixedTitle || params.rem || code,
      password: params.password,
      name: params.name,
      ipaddr: params.ipaddr,
      port: params.port,
      proxyId: params.proxyId ?? '',
      printConfig: params.printConfig ?? '',
      // On Bluetooth LE the address is known only after a scan has seen the printer.
      mac: printer && (printer.mac || params.mac),
      printerMac: printer?.deviceId ?? '',
      devicePort: isCloud ? (params.devicePort ?? '') : undefined,
    },
  };
}

/** Whether two configurations name the same cloud printer for the same purpose, so that each print has to ask which to use. */
export function isSameCloudPrinter(one: PrinterConfig, other: PrinterConfig): boolean {
  const identityOf = ({ connectTypeId, code, scene, params }: PrinterConfig) =>
    connectTypeId === ConnectType.cloud && code
      ? [code, scene || ConfigScene.ticket, params?.devicePort ?? ''].join()
      : undefined;
  const identity = identityOf(one);
  return identity !== undefined && identity === identityOf(other);
}
