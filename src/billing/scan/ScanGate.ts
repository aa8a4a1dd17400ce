import { i18n } from '@client/base/i18n/i18n';
import { action, makeObservable, observable } from 'mobx';

/** "pda": the scan key of a handheld terminal. "scanner": a Bluetooth scanner. */
export type ScanInput = 'camera' | 'scanner' | 'pda';

/** The unique codes that one scan has reserved. Only that scan releases them. */
export interface CodeClaim {
  reserve(code: string): void;
  release(): void;
}

/**
 * Lets camera codes in one at a time, because the camera sees the same code many times. Each code of a scanner is a
 * piece. Also keeps one unique code from being handled twice at once.
 */
export class ScanGate {
  @observable scanEnable = true;
  lastHandleDataTime = 0;
  readonly _pendingUniCodes = new Set<string>();

  /** `Scan_Interval_Duration` is the least time between two camera codes, in seconds. */
  constructor(public Scan_Interval_Duration = 0.5) {
    makeObservable(this);
  }

  @action setScanEnable(isOpen: boolean) {
    this.scanEnable = isOpen;
  }

  /** Whether a code may be handled now; if so, the gate closes for the camera. Throws for an empty camera code. */
  admit(code: string, input: ScanInput): boolean {
    if (input !== 'camera') return true;
    if (!this.scanEnable) return false;
    if (!code.trim()) throw new Error(i18n.t('noBarcodeRead'));
    const now = Date.now();
    if (now - this.lastHandleDataTime < this.Scan_Interval_Duration * 1000) return false;
    this.lastHandleDataTime = now;
    this.setScanEnable(false);
    return true;
  }

  newClaim(): CodeClaim {
    const reserved: string[] = [];
    return {
      reserve: (code) => {
        reserved.push(code);
        this._pendingUniCodes.add(code);
      },
      release: () => {
        for (const code of reserved.splice(0)) this._pendingUniCodes.delete(code);
      },
    };
  }
}
