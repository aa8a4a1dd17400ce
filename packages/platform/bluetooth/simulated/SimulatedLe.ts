/*
 * Plays the LE central role of a simulated phone, adding characteristics and notifications to the
 * shared scans and links. A caller scans, connects, starts a notification and then writes. Writes
 * are checked against the characteristic's properties and the packet size before they reach the
 * device. Data from the device passes on once a notification was started on the link.
 */
import { BluetoothError } from '../BluetoothError';
import type {
  AdapterState,
  CharacteristicId,
  CharacteristicProperty,
  DeviceData,
  LeBluetooth,
  Peripheral,
} from '../types';
import type { SimulatedDevice } from './SimulatedDevice';
import { type SimulatedPhone, SimulatedRadio } from './SimulatedRadio';

const peripheralOf = ({ id, name, manufacturerData, isTaken }: SimulatedDevice): Peripheral => ({
  id,
  name,
  rssi: -60,
  isConnectable: !isTaken,
  manufacturerData,
});

export class SimulatedLe extends SimulatedRadio implements LeBluetooth {
  readonly onScanStopped = this.scanEnded.add;
  readonly onPeripheralLost = this.lost.add;
  readonly onNotification = this.data.add;
  /** By peripheral id, the characteristics whose notifications were started on the current link. */
  readonly notifying = new Map<string, string[]>();

  constructor(phone: SimulatedPhone) {
    super(phone, 'le');
  }

  onStateChanged(listener: (state: AdapterState) => void) {
    return this.enabledChanged.add((isEnabled) => listener(isEnabled ? 'on' : 'off'));
  }

  onPeripheralFound(listener: (peripheral: Peripheral) => void) {
    return this.found.add((device) => listener(peripheralOf(device)));
  }

  /**
   * The simulated adapter needs no preparation.
   */
  async start() {}

  async state(): Promise<AdapterState> {
    return this.phone.isEnabled ? 'on' : 'off';
  }

  async scan(seconds: number) {
    this.phone.assertReady();
    this.beginScan(seconds * 1000);
  }

  async stopScan() {
    this.endScan();
  }

  async connect(id: string) {
    // The entry outlives a disconnect, so a new link must drop it here, or data would arrive
    // before `startNotification`. Connecting again over an open link keeps it.
    if (!this.links.has(id)) this.notifying.delete(id);
    await this.open(id);
  }

  async requestMtu(id: string) {
    // Checks the link and nothing more; the device's `packetSize` still limits each write.
    this.linked(id);
  }

  async disconnect(id: string) {
    this.close(id);
  }

  async connectedPeripherals() {
    return [...this.links.values()].map(peripheralOf);
  }

  async characteristics(id: string) {
    return [...this.linked(id).characteristics];
  }

  async startNotification(id: string, source: CharacteristicId) {
    this.assertProperty(id, source, 'Notify');
    this.notifying.set(id, [...(this.notifying.get(id) ?? []), source.characteristic]);
  }

  async write(id: string, target: CharacteristicId, bytes: Uint8Array, withResponse: boolean) {
    this.assertProperty(id, target, withResponse ? 'Write' : 'WriteWithoutResponse');
    // With the default of 128, a write of 128 bytes passes and one of 129 is rejected before the
    // device sees it.
    if (bytes.length > this.linked(id).packetSize) {
      throw new BluetoothError('writeFailed', `${bytes.length} bytes exceed the packet size`);
    }
    await this.transmit(id, bytes);
  }

  protected override deliver(data: DeviceData): void {
    // The check is per peripheral: one started characteristic lets all its data through.
    if (this.notifying.has(data.id)) super.deliver(data);
  }

  private assertProperty(id: string, wanted: CharacteristicId, property: CharacteristicProperty): void {
    // Both ids are compared as exact strings, so the case of the letters matters.
    const found = this.linked(id).characteristics.find(
      ({ service, characteristic }) => service === wanted.service && characteristic === wanted.characteristic,
    );
    if (!found?.properties.includes(property)) {
      throw new BluetoothError('other', `${wanted.characteristic} lacks the property ${property}`);
    }
  }
}
