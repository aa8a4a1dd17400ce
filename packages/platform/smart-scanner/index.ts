import { bluetooth } from '@client/platform/bluetooth';
import { beforeCode } from '../handheld-scanner/beforeCode';
import { Listeners, type Unsubscribe } from '../Listeners';
import { CodeStream } from './CodeStream';

const codes = new Listeners<string>();
const lost = new Listeners<string>();
/** By address, the function that stops listening to a connected scanner. */
const links = new Map<string, Unsubscribe>();

function unlink(mac: string) {
  links.get(mac)?.();
  links.delete(mac);
}

function link(mac: string) {
  unlink(mac);
  const { classic } = bluetooth;
  const stream = new CodeStream((code) => {
    beforeCode.emit();
    codes.emit(code);
  });
  const lose = () => {
    unlink(mac);
    lost.emit(mac);
  };
  const subscriptions = [
    classic.onData(({ id, bytes }) => id === mac && stream.push(bytes)),
    classic.onDeviceLost((id) => id === mac && lose()),
    classic.onEnabledChanged((isEnabled) => isEnabled || lose()),
  ];
  links.set(mac, () => {
    stream.close();
    for (const unsubscribe of subscriptions) unsubscribe();
  });
}

/** Barcode scanners in serial-port mode. It stands on the Bluetooth facility, and in tests on its simulator. */
export const smartScannerModule = {
  /** Rejects as the Bluetooth facility does. */
  async connetWithDeviceId(mac: string): Promise<void> {
    if (!(await bluetooth.classic.isConnected(mac))) await bluetooth.classic.connect(mac);
    link(mac);
  },

  async disConnectDeviceId(mac: string): Promise<void> {
    unlink(mac);
    await bluetooth.classic.disconnect(mac);
  },

  onCode: codes.add,
  /** The address of a scanner that was switched off or left the range. */
  onLost: lost.add,
};
