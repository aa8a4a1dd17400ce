import type { SceneId } from '../service/types';

/** What a host tells the scan screen's store. */
export interface ScanProps {
  /** Inside the add-printer screen: hides the printer type and the matched printer. */
  isAdd?: boolean;
  /** Allows the connection-model section. */
  needShowOneToMore?: boolean;
  /** The MAC address of a printer to match automatically. */
  matchBleAddress?: string;
  /** With `matchBleAddress`, offers the automatic set-up at mount. */
  isFromBT?: boolean;
  /** Shows only the upgrade card. */
  isPrintUpgrade?: boolean;
  /** Shows the card's close button from the start. */
  needClose?: boolean;
  /** The scene whose cached printer is forgotten when the user unmatches; the last printed one by default. */
  sceneId?: SceneId;
  matchSuccess?(match: { auto: boolean }): void;
}

declare module '@client/base/events/eventMaps' {
  interface DeviceEvents {
    matchSuccess: { auto: boolean };
    zr_onPrinterAdd: { type: 'zr_BTAddPrinter' | 'zr_autoAddPrinter' };
    /** From the host: upgrade the matched printer's firmware without asking. */
    FirmwareUpgrade: undefined;
  }
}
