/*
 * Simulates a whole phone: adapter, permissions, user and devices in range. Both radios get this
 * object as their phone and read its devices and state at the time of each call, so a change here
 * affects them at once. Tests set `user` to choose the answers and read `prompts` to see what was
 * asked. The exported instance is shared, so its state lasts until `reset`.
 */
import { BluetoothError } from './BluetoothError';
import { SimulatedClassic } from './simulated/SimulatedClassic';
import type { SimulatedDevice } from './simulated/SimulatedDevice';
import { SimulatedLe } from './simulated/SimulatedLe';
import { SimulatedPrinter } from './simulated/SimulatedPrinter';
import type { SimulatedPhone } from './simulated/SimulatedRadio';
import { sampleDevices } from './simulated/sampleDevices';
import type { Bluetooth, BluetoothPermissions } from './types';

/**
 * A function, so that each reset gets a fresh object and changed answers do not carry over.
 */
const defaultUser = () => ({
  grantsBluetooth: true,
  grantsLocation: true,
  enablesAdapter: true,
  hasLocationOn: true,
});

/** A phone's Bluetooth adapter with the devices in its range. */
class BluetoothSimulator implements Bluetooth, SimulatedPhone {
  readonly isAvailable = true;
  devices: SimulatedDevice[] = sampleDevices();
  isEnabled = true;
  /** How the user answers the system's prompts. */
  user = defaultUser();
  /** The system prompts that were requested, in order. */
  prompts: ('bluetooth' | 'location' | 'enable')[] = [];

  readonly classic = new SimulatedClassic(this);
  readonly le = new SimulatedLe(this);
  readonly permissions: BluetoothPermissions = {
    requestBluetooth: async () => {
      this.prompts.push('bluetooth');
      return this.user.grantsBluetooth;
    },
    requestLocation: async () => {
      this.prompts.push('location');
      return this.user.grantsLocation;
    },
    isLocationOn: async () => this.user.hasLocationOn,
  };

  /** Drops all links, scans and listeners, and puts `devices` in range. */
  reset(devices: SimulatedDevice[] = sampleDevices()): void {
    this.classic.reset();
    this.le.reset();
    this.devices = devices;
    // Set directly rather than through `setEnabled`, so no adapter event is sent.
    this.isEnabled = true;
    this.user = defaultUser();
    this.prompts = [];
  }

  device(name: string): SimulatedDevice {
    const device = this.devices.find((each) => each.name === name);
    if (!device) throw new Error(`No simulated device is named ${name}`);
    return device;
  }

  printer(name: string): SimulatedPrinter {
    const device = this.device(name);
    if (!(device instanceof SimulatedPrinter)) throw new Error(`${name} is not a printer`);
    return device;
  }

  setEnabled(isEnabled: boolean): void {
    if (isEnabled === this.isEnabled) return;
    // Must change before the radios are told, because `adapterChanged` reads it from here.
    this.isEnabled = isEnabled;
    this.classic.adapterChanged();
    this.le.adapterChanged();
  }

  promptToEnable(): boolean {
    this.prompts.push('enable');
    if (this.user.enablesAdapter) this.setEnabled(true);
    // If the user declines, the current state is returned, so an adapter that is already on still
    // gives true.
    return this.isEnabled;
  }

  assertReady(): void {
    // The permission comes first: without it, an adapter that is off is reported as
    // `noPermission`.
    if (!this.user.grantsBluetooth) throw new BluetoothError('noPermission');
    if (!this.isEnabled) throw new BluetoothError('adapterOff');
  }
}

export const bluetooth = new BluetoothSimulator();
