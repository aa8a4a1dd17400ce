import { concatBytes, toLatin1 } from '../../bytes';
import { Listeners } from '../../Listeners';
import { BluetoothError } from '../BluetoothError';
import { type Link, SimulatedDevice } from './SimulatedDevice';

const VERSION_PROBE = '\x1dIA';
const UPGRADE_HANDSHAKE = '\x1dIz';
const UPGRADE_HEADER_BYTES = 20;

export class SimulatedPrinter extends SimulatedDevice {
  /** When set, the first write of each link must be this text. */
  password?: string;
  firmwareVersion = '1.0.0';
  /** Whether the printer answers the handshake of a firmware transfer. */
  isUpgradable = false;
  /** The printer switches off in the first write that would take `printed` beyond this many bytes. */
  switchOffAfterBytes?: number;
  /** Print data as it arrives. */
  readonly onPrinted = new Listeners<Uint8Array>();
  private readonly printData: Uint8Array[] = [];
  private printedLength = 0;
  private isUnlocked = false;
  private upgrade?: { chunks: Uint8Array[]; length: number };

  /** All print data so far, without passwords, probes and firmware. */
  get printed(): Uint8Array {
    return concatBytes(this.printData);
  }

  override opened(link: Link): void {
    super.opened(link);
    this.isUnlocked = !this.password;
    this.upgrade = undefined;
  }

  override receive(bytes: Uint8Array): void {
    super.receive(bytes);
    const command = bytes.length === 3 ? toLatin1(bytes) : undefined;
    if (!this.isUnlocked) this.unlock(bytes);
    else if (this.upgrade) this.takeFirmware(this.upgrade, bytes);
    else if (command === VERSION_PROBE) this.send(this.firmwareVersion);
    else if (command === UPGRADE_HANDSHAKE) this.beginUpgrade();
    else this.print(bytes);
  }

  private unlock(bytes: Uint8Array): void {
    if (toLatin1(bytes) !== this.password) throw new BluetoothError('writeFailed', 'Wrong password');
    this.isUnlocked = true;
  }

  private print(bytes: Uint8Array): void {
    if (this.printedLength + bytes.length > (this.switchOffAfterBytes ?? Number.POSITIVE_INFINITY)) {
      this.switchOffAfterBytes = undefined;
      this.switchOff();
      throw new BluetoothError('writeFailed', 'Broken pipe');
    }
    this.printData.push(bytes);
    this.printedLength += bytes.length;
    this.onPrinted.emit(bytes);
  }

  private beginUpgrade(): void {
    if (!this.isUpgradable) return;
    this.upgrade = { chunks: [], length: 0 };
    this.send('FW-READY');
  }

  /** The header holds the image's length at byte 4 and its byte sum at byte 8. The image's first line is its version. */
  private takeFirmware(upgrade: { chunks: Uint8Array[]; length: number }, bytes: Uint8Array): void {
    upgrade.chunks.push(bytes);
    upgrade.length += bytes.length;
    if (upgrade.length < UPGRADE_HEADER_BYTES) return;
    const header = new DataView(concatBytes(upgrade.chunks.slice(0, UPGRADE_HEADER_BYTES)).buffer);
    if (upgrade.length < UPGRADE_HEADER_BYTES + header.getUint32(4)) return;

    const image = concatBytes(upgrade.chunks).subarray(UPGRADE_HEADER_BYTES);
    const isIntact = image.reduce((sum, byte) => sum + byte, 0) === header.getUint32(8);
    this.upgrade = undefined;
    if (isIntact) this.firmwareVersion = toLatin1(image.subarray(0, image.indexOf(0x0a)));
    this.send(isIntact ? 'FW-DONE' : 'FW-FAILED');
  }
}
