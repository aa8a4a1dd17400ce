import type { PrinterConfig } from '@client/contract/printerConfig';
import type { PrintLanguage, PrintTemplate } from '@client/contract/printing';
import type { PrintUse } from '../service/modelRules';
import type { BleSection } from '../service/types';

/** What the host offers on the add-printer screen, and how it saves. */
export interface PrintConfigStore {
  /** The scenes to offer; all of them when missing or empty. */
  getSupportScene(): readonly (string | number)[] | undefined;
  getAllScenes(): readonly PrintUse[];
  getConfigData(): Promise<{ enableCloud?: boolean }>;
  /** "1" offers the print program. */
  getEnableBTServer(): Promise<string>;
  /** "1" offers the Bluetooth program. */
  getEnablePrintApp(): Promise<string>;
  getPrintLanguages(): Promise<readonly PrintLanguage[]>;
  getTemplates(scene: number): Promise<readonly PrintTemplate[]>;
  /** Opens a scanner, whose text the host emits as the device event "ble_scan_result". */
  scanCode(): void;
  /**
   * Validates and saves, and reports the outcome. Resolves with the saved configuration, or with nothing.
   * `sections` are those of the embedded Bluetooth view.
   */
  saveConfig(config: PrinterConfig, sections?: readonly BleSection[]): Promise<PrinterConfig | undefined>;
}

declare module '@client/base/events/eventMaps' {
  interface DeviceEvents {
    ble_scan_result: string;
    ble_templateSelected: { templateid?: number };
    /** The user has closed the tip that ends the set-up of a print program. */
    ble_complete_config: { type: 'zr_BLEPrintServer' };
  }
}
