/*
 * Stands between the app and the relay, whose module is imported only when init runs. Until that
 * import is done, pausing, resuming and releasing printers have no effect on the relay. Changes of
 * the print address are written into the running relay, and clearing the global data ends it for
 * good on this instance.
 */
import { onGlobalDataClear, singleton } from '@client/base/container/storeContainer';
import { startBackgroundTimer } from '@client/platform/background-timer';
import { MqttLogUtl } from '@client/print-module/relay/MqttLogUtl';
import type { MqttSvc } from '@client/print-module/relay/MqttSvc';
import type { RelayCallbacks, RelayProductInfo } from '@client/print-module/relay/types';
import { holdPrintAddress } from '@/core/session/printAddresses';
import type { PrintStation } from './PrintStation';

/** A system dialog sends the app to the background for a moment, which must not end the connection. */
const STOP_DELAY_MS = 5000;

/** Loads the relay on first use, and runs it for the length of this session. */
@singleton()
export class PrintStationHost implements PrintStation {
  private relay?: MqttSvc;
  private hasEnded = false;
  private isPaused = false;
  private cancelStop?: () => void;

  constructor() {
    const releaseAddress = holdPrintAddress((printUrl) => {
      if (this.relay?.productInfo) this.relay.productInfo.printUrl = printUrl;
    });
    const unsubscribe = onGlobalDataClear(() => {
      unsubscribe();
      releaseAddress();
      this.clearMqttTimer();
      this.hasEnded = true;
      this.relay?.endSession();
      this.relay = undefined;
    });
  }

  setDebug(isOn: boolean, log: (text: string) => void): void {
    MqttLogUtl.setDebug(isOn, log);
  }

  async init(productInfo: RelayProductInfo, callbacks: RelayCallbacks): Promise<void> {
    const { MqttSvc } = await import('@client/print-module/relay/MqttSvc');
    // The session may end while the import is pending. The clear listener has then already run, so
    // a relay started now would have nothing to end it.
    if (this.hasEnded) return;
    this.relay = MqttSvc.getInstance();
    await this.relay.init(productInfo, callbacks);
  }

  async disconnectPrinter(addresses: string[]): Promise<void> {
    await this.relay?.disconnectPrinter(addresses);
  }

  pause(): void {
    // A second pause within the delay starts the 5 seconds anew instead of leaving two timers.
    this.clearMqttTimer();
    if (!this.relay || this.isPaused) return;
    this.cancelStop = startBackgroundTimer(() => {
      this.isPaused = true;
      this.relay?.disconnectMqtt();
    }, STOP_DELAY_MS);
  }

  resume(): void {
    this.clearMqttTimer();
    // Reconnects only if the stop has really happened; a return within the delay finds the
    // connection still open.
    if (this.isPaused) this.relay?.reConnectMqtt();
    this.isPaused = false;
  }

  /** Cancels the stop that `pause` has scheduled. */
  clearMqttTimer(): void {
    this.cancelStop?.();
    this.cancelStop = undefined;
  }
}
