import { fromBase64, toHex } from '@client/platform/bytes';
import { osRules } from '../sdk/osRules';
import { DeviceType } from '../sdk/printerModels';
import { withTimeout } from '../sdk/timers';
import { connectErrors } from './connectErrors';
import type { PrintBleState } from './PrintBleState';

const FREE = '021103';
const BUSY = '021303';
const WAIT_MS = 20_000;

/** Follows the free and busy notifications of the model A80, on the systems that must wait for it. */
export class A80Watch {
  isFree = true;
  private stopObserving?: () => void;

  constructor(private readonly state: PrintBleState) {}

  /** Resolves when the printer is free, and rejects if it stays busy for 20 s. */
  async checkIsFree(): Promise<void> {
    if (!this.applies || this.isFree) return;
    let stop = () => {};
    const free = new Promise<void>((resolve) => {
      stop = this.observe('checkIsFree', resolve);
    });
    await withTimeout(free, WAIT_MS, () => {
      this.isFree = true;
      this.state.logHandle('checkIsFree timeout');
      return connectErrors.timedOut();
    }).finally(stop);
  }

  addA80FreeObserver(): void {
    if (!this.applies) return;
    this.stopObserving?.();
    this.stopObserving = this.observe('addA80FreeObserver');
  }

  reset(): void {
    this.stopObserving?.();
    this.isFree = true;
  }

  private get applies(): boolean {
    return osRules().waitsForA80 && this.state.currDefaultPrinterType?.id === DeviceType.A80;
  }

  private observe(logName: string, onFree?: () => void): () => void {
    const transport = this.state.tavroPrintSvc.communicateSvc;
    const key = transport.addNotifyObserver((data) => {
      const hex = toHex(fromBase64(data));
      this.state.logHandle(`${logName} the cmd is ${hex}`);
      if (hex === FREE || hex === BUSY) this.isFree = hex === FREE;
      if (hex === FREE) onFree?.();
    });
    return () => transport.removeNotifyObserver(key);
  }
}
