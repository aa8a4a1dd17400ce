import type { PrinterModelId } from './printers';

export enum ConnectType {
  bluetooth = 1,
  program = 2,
  cloud = 3,
  bluetoothProgram = 4,
}

export enum ConfigScene {
  common = 0,
  ticket = 1,
  barcode = 2,
  express = 3,
  packageSticker = 4,
  locationBarcode = 5,
}

export interface PrinterParams {
  /** The configuration's title. */
  rem?: string;
  /** The Bluetooth printer's name, password and MAC address. */
  name?: string;
  password?: string;
  mac?: string;
  /** The Bluetooth device id under which this device matched the printer. */
  printerMac?: string;
  /** The print program's address, client id and scanned configuration code. */
  ipaddr?: string;
  port?: string;
  proxyId?: string;
  printConfig?: string;
  pauseTime?: number;
  /** The USB port of a cloud print box; empty for its default. */
  devicePort?: string;
}

/** One printer, set up for one scene on one device. The server sends `params` as JSON text: `PrinterConfig<string>`. */
export interface PrinterConfig<Params = PrinterParams> {
  /** Absent until the configuration is saved. Ids are compared as texts. */
  id?: number;
  clientDeviceNo?: string;
  connectTypeId: ConnectType;
  scene: ConfigScene;
  /** The printer model; empty for a cloud printer. */
  printerTypeId?: number | string;
  printerType?: PrinterModelId;
  printCount?: number;
  /** The Bluetooth name, or the cloud print box's device number. */
  code?: string;
  templateId?: number;
  templateComFlag?: number;
  printChannelId?: number;
  multipleLabelPrint?: number;
  /** The language of the printed texts; empty for the company's own. */
  printLanguage?: string;
  params?: Params;
}
