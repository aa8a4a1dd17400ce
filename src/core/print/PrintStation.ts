export interface RelayProductInfo {
  product: string;
  productVersion: string;
  deviceNo?: string;
  sn?: string | number;
  productCode: string;
  printUrl: string;
  sessionId?: string;
}

/** A job that another device sent to this device's Bluetooth printer. */
export interface RelayJob {
  sceneType?: number | string;
  macOrName?: string;
  fromClientDeviceNo?: string;
  globalId?: string;
  reTry?: unknown;
  content?: string;
}

/** None of them throws. */
export interface RelayCallbacks {
  uploadLogFile(days: number): void;
  disConnectPrinter(command: unknown): void;
  printByData(command: { content?: RelayJob }): void;
}

/** The cloud-print relay, which makes this device the print station of its Bluetooth printers. */
export interface PrintStation {
  setDebug(isOn: boolean, log: (text: string) => void): void;
  /** While the relay runs, another call only refreshes its product information. */
  init(productInfo: RelayProductInfo, callbacks: RelayCallbacks): Promise<void>;
  /** Tells other relays, each given as "host:port?printer", to release that printer. */
  disconnectPrinter(addresses: string[]): unknown;
}
