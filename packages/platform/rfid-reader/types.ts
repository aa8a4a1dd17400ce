export interface RFIDEvent {
  listEPCId?: string[];
  /** A state ("scan", "pause", "stop", "fail"), "initScan" when ready, "onKeyDown" for the device's key, or "tunnel". */
  type?: string;
  /** "1" with "initScan" when the reader has opened. */
  val?: string;
  log?: string;
  toast?: string;
}

export interface TunnelControls {
  /** The status is 16 characters, each "0" or "1"; see `TunnelFlag`. */
  getTunnelStatus(callback: (status: string) => void): void;
  openEntryFrontDoor(): void;
  openExportFrontDoor(): void;
  closeEntryFrontDoor(): void;
  closeExportFrontDoor(): void;
  startFrontTransport(): void;
  startMiddleTransport(): void;
  startBackTransport(): void;
  stopFrontTransport(): void;
  stopMiddleTransport(): void;
  stopBackTransport(): void;
}

export const TUNNEL_STATUS_LENGTH = 16;

/** Positions in the tunnel's status. Each name says what "1" means. */
export enum TunnelFlag {
  goodsInside = 1,
  backConveyorFree = 2,
  entryOpen = 4,
  conveyorsReady = 5,
  blocked = 12,
  operational = 13,
  exitOpen = 15,
}

/** A UHF reader. It reports each tag once until that tag is cleared. */
export interface RFIDReader extends TunnelControls {
  /** When false, every operation throws `UnavailableError`. */
  readonly isAvailable: boolean;
  /** `type` is "ybx", "bf", or contains "ttySMT" for a tunnel. */
  initRFID(type: string): void;
  closeRFID(): void;
  addRFIDEmit(listener: (event: RFIDEvent) => void): { remove(): void };
  /** Detaches all listeners. */
  removeRFIDEmit(): void;
  startRFIDScan(): void;
  stopRFIDScan(pause?: boolean): void;
  playVoice(): void;
  clearRFIDData(): void;
  /** `ids` are EPCs joined by ",". */
  clearRFIDDataByEpcIds(ids: string): void;
  getPower(callback: (power: number) => void): void;
  setPower(power: number): void;
}
