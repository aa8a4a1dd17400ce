import { fromLatin1 } from '../../bytes';
import type { Characteristic, ClassicDevice } from '../types';

/** The phone's end of an open link. */
export interface Link {
  deliver(bytes: Uint8Array): void;
  drop(): void;
}

/** A device in range. Every public field may be changed while it is in use. */
export class SimulatedDevice implements ClassicDevice {
  radios: readonly ('classic' | 'le')[] = ['classic', 'le'];
  isOn = true;
  isBonded = false;
  /** Another phone holds the device's only link. */
  isTaken = false;
  refusesPairing = false;
  /** A connect stays pending until it is cancelled. */
  neverAnswers = false;
  connectDelayMs = 0;
  writeDelayMs = 0;
  manufacturerData?: Uint8Array;
  /** The largest write that the device takes over Bluetooth LE. */
  packetSize = 128;
  characteristics: readonly Characteristic[] = [
    { service: '180a', characteristic: '2a29', properties: ['Read'] },
    { service: 'ff00', characteristic: 'ff01', properties: ['Notify'] },
    { service: 'ff00', characteristic: 'ff02', properties: ['Write', 'WriteWithoutResponse'] },
  ];
  /** Every write that arrived, in order. */
  readonly writes: Uint8Array[] = [];
  /** How many links were opened. */
  connectCount = 0;
  private link?: Link;

  constructor(
    public name: string,
    readonly id: string,
  ) {}

  get isConnected(): boolean {
    return this.link !== undefined;
  }

  /** Changes fields and returns the device, for use in a list. */
  with(fields: Partial<this>): this {
    return Object.assign(this, fields);
  }

  /** Sends data to the connected phone, as a scanner does with a code. */
  send(data: string | Uint8Array): void {
    this.link?.deliver(typeof data === 'string' ? fromLatin1(data) : data);
  }

  switchOff(): void {
    this.isOn = false;
    this.link?.drop();
  }

  switchOn(): void {
    this.isOn = true;
  }

  opened(link: Link): void {
    this.link = link;
    this.connectCount += 1;
  }

  closed(): void {
    this.link = undefined;
  }

  /** Throws to refuse the write. */
  receive(bytes: Uint8Array): void {
    this.writes.push(bytes);
  }
}
