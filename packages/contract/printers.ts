import { assumed } from './assumed';
import { byApiKey, type ServerResult } from './operation';

/** Model ids are numbers, except for "80" and "90". They are compared exactly. */
export type PrinterModelId = number | '80' | '90';

export function printerModelId(id: string | number): PrinterModelId {
  const text = String(id);
  return text === '80' || text === '90' ? text : Number(id);
}

export interface PrinterTypeRow {
  id: PrinterModelId;
  name: string;
}

/** The printer models by their display names. */
export const printerTypesData: readonly PrinterTypeRow[] = [
  { id: 120, name: '思普瑞特890' },
  { id: 180, name: '芝柯HDT334' },
  { id: 190, name: '芝柯XT423' },
  { id: 200, name: '思普瑞特 POS587' },
  { id: 260, name: '芝柯CS3' },
  { id: 250, name: '思普瑞特 TL21' },
  { id: 270, name: '思普瑞特 L53i' },
  { id: 280, name: '思普瑞特 TL54' },
  { id: 290, name: '思普瑞特 TL54_80' },
  { id: 300, name: '芝柯CC3' },
  { id: 310, name: '芝柯CC4' },
  { id: 320, name: '芝柯CD41' },
  { id: 360, name: '思普瑞特 L36' },
  { id: 380, name: '汉印 N31BT' },
  { id: 410, name: '优博讯K329' },
  { id: 440, name: '思普瑞特 TL58' },
  { id: 460, name: 'Tavro98' },
  { id: 600, name: 'TavroZ4' },
  { id: 610, name: '毕索龙418' },
];

/** A printer that is registered to the account. */
export interface OwnPrinter {
  mac?: string;
  btPassword?: string;
  printerType?: PrinterModelId;
}

/** Milliseconds between the end of a print and the release of the printer. */
export interface DisconnectDelay {
  printerType: PrinterModelId;
  disconnectDelayIos: number;
  disconnectDelayAndroid: number;
}

export interface FirmwareCheck {
  /** 0 or missing: there is no new firmware. */
  upgradeFlag?: number;
  upgradeUrl?: string;
  name?: string;
}

type Rows<Row> = ServerResult<{ rows?: Row[] }>;

export const printerOps = {
  types: byApiKey<object, Rows<PrinterTypeRow>>(assumed('qv-print-printerType-list'), {
    numbers: { id: printerModelId },
  }),
  ownPrinters: byApiKey<{ sn?: string }, Rows<OwnPrinter>>('qv-print-printer-list', {
    numbers: { printerType: printerModelId },
  }),
  /** Sent to the print server's own address. */
  disconnectDelays: byApiKey<object, Rows<DisconnectDelay>>('qv-printV2-config-printerTypeConfigs', {
    numbers: { disconnectDelayAndroid: 1, disconnectDelayIos: 1, printerType: printerModelId },
  }),
  checkFirmware: byApiKey<{ mac?: string; printerType?: PrinterModelId }, ServerResult<FirmwareCheck>>(
    'qv-print-printerFirmware-checkUpgrade',
    { server: 'confc', numbers: { upgradeFlag: 1 } },
  ),
};

/** A POST to the log server, with the report as `jsonParam`. */
export const printerConnectionReport = {
  path: 'clog/api.do',
  apiKey: 'qv-log-add-bluetooth-printer-conn',
} as const;
