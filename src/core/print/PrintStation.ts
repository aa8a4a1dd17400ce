import type { RelayCallbacks, RelayProductInfo } from '@client/print-module/relay/types';

/** The cloud-print relay, which makes this device the print station of its Bluetooth printers. */
export interface PrintStation {
  setDebug(isOn: boolean, log: (text: string) => void): void;
  /** While the relay runs, another call only refreshes its product information. */
  init(productInfo: RelayProductInfo, callbacks: RelayCallbacks): Promise<void>;
  /** Tells other relays, each given as "host:port?printer", to release that printer. */
  disconnectPrinter(addresses: string[]): unknown;
  /** The app has gone to the background, or has come back. */
  pause(): void;
  resume(): void;
}
