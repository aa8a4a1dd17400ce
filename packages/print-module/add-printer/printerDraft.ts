import { ConfigScene, ConnectType, type PrinterConfig } from '@client/contract/printerConfig';

/** The fields of the printer that is being added or edited. */
export interface PrinterDraft {
  id?: number;
  connectTypeId: ConnectType;
  scene: string;
  /** The configuration code as it was read. */
  printConfig: string;
  clientId: string;
  /** The device code of a cloud printer. */
  code: string;
  ipaddr: string;
  port: string;
  printerTypeId: string;
  printerTypeName: string;
  printnum: string;
  rem: string;
  password: string;
  printLanguage: string;
  devicePort: string;
  templateid?: number;
}

export const isProgramType = (type: ConnectType): boolean =>
  type === ConnectType.program || type === ConnectType.bluetoothProgram;

export function draftOf(config: Partial<PrinterConfig> = {}): PrinterDraft {
  const { connectTypeId = ConnectType.bluetooth, code = '', params = {} } = config;
  const isBluetoothProgram = connectTypeId === ConnectType.bluetoothProgram;
  return {
    id: config.id,
    connectTypeId,
    scene: String(config.scene || ConfigScene.ticket),
    printConfig: params.printConfig ?? '',
    clientId: params.proxyId ?? '',
    code: connectTypeId === ConnectType.cloud ? code : '',
    ipaddr: params.ipaddr ?? '',
    port: params.port ?? '',
    printerTypeId: String(config.printerTypeId ?? ''),
    printerTypeName: (isBluetoothProgram && params.name) || '',
    printnum: String(config.printCount || 1),
    // A title that the user did not type must follow the printer.
    rem: isBluetoothProgram || params.rem === code ? '' : (params.rem ?? ''),
    password: params.password ?? '',
    printLanguage: config.printLanguage ?? '',
    devicePort: params.devicePort ?? '',
    templateid: config.templateId,
  };
}

/** Keeps only the fields of the draft's connect type. `opened` is the configuration that the draft started from. */
export function configOf(draft: PrinterDraft, opened?: PrinterConfig): PrinterConfig {
  const { id, connectTypeId, code, rem, ipaddr, port, printConfig, devicePort } = draft;
  const kept = opened?.connectTypeId === connectTypeId ? opened : undefined;
  const config = {
    ...kept,
    id,
    connectTypeId,
    scene: Number(draft.scene),
    printCount: Number(draft.printnum),
    printLanguage: draft.printLanguage,
    templateId: draft.templateid,
  };
  const params = { ...kept?.params, rem };
  if (connectTypeId === ConnectType.bluetooth) {
    return { ...config, params: { ...params, password: draft.password || undefined } };
  }
  if (connectTypeId === ConnectType.cloud) {
    return { ...config, code: code.trim(), params: { ...params, printConfig, devicePort } };
  }
  const program = { ipaddr, port, printConfig, proxyId: draft.clientId, name: draft.printerTypeName };
  return { ...config, printerTypeId: draft.printerTypeId, params: { ...params, ...program } };
}
