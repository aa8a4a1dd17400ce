/*
 * Plays the classic Bluetooth of a simulated phone on top of the scans and links of
 * `SimulatedRadio`. Calls first pass the phone's readiness check where a real adapter is needed,
 * then work on the devices in range. Found devices and incoming data reach the caller through
 * listeners, while a discovery's promise tells when it is over.
 */
import { BluetoothError } from '../BluetoothError';
import type { ClassicBluetooth, ClassicDevice } from '../types';
import { type SimulatedPhone, SimulatedRadio } from './SimulatedRadio';

const DISCOVERY_MS = 12_000;

/**
 * Copies the two public fields, so that simulator state such as `isBonded` stays out of what
 * callers get.
 */
const plain = ({ id, name }: ClassicDevice): ClassicDevice => ({ id, name });

export class SimulatedClassic extends SimulatedRadio implements ClassicBluetooth {
  readonly onEnabledChanged = this.enabledChanged.add;
  readonly onDeviceLost = this.lost.add;
  readonly onData = this.data.add;

  constructor(phone: SimulatedPhone) {
    super(phone, 'classic');
  }

  onDeviceFound(listener: (device: ClassicDevice) => void) {
    return this.found.add((device) => listener(plain(device)));
  }

  async isEnabled() {
    return this.phone.isEnabled;
  }

  async requestEnable() {
    return this.phone.promptToEnable();
  }

  async bondedDevices() {
    this.phone.assertReady();
    return this.devices.filter(({ isBonded }) => isBonded).map(plain);
  }

  async discover() {
    this.phone.assertReady();
    if (this.isScanning) throw new BluetoothError('discoveryRunning');
    this.beginScan(DISCOVERY_MS);
    await new Promise<void>((resolve) => {
      // `scanEnded` fires on timeout, on `cancelDiscovery` and when the adapter goes off, so each
      // of these resolves the promise.
      const unsubscribe = this.scanEnded.add(() => {
        unsubscribe();
        resolve();
      });
    });
  }

  async cancelDiscovery() {
    this.phone.assertReady();
    this.endScan();
  }

  async pair(id: string) {
    this.phone.assertReady();
    const device = this.devices.find((each) => each.id === id);
    // An earlier bond survives: a bonded device that is off still yields true, an unknown id
    // false.
    if (device?.isOn && !device.refusesPairing) device.isBonded = true;
    return device?.isBonded ?? false;
  }

  async connect(id: string) {
    return plain(await this.open(id));
  }

  async disconnect(id: string) {
    return this.close(id);
  }

  write(id: string, bytes: Uint8Array) {
    return this.transmit(id, bytes);
  }
}
