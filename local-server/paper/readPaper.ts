import { ByteReader, decodeGbk } from './ByteReader';
import { readLabel, startsLabel } from './readLabel';
import type { Alignment, PaperItem, Sheet } from './sheet';

const PREFIXES: Partial<Record<number, string>> = { 27: 'ESC', 28: 'FS', 29: 'GS' };
const ALIGNMENTS: Alignment[] = ['left', 'center', 'right'];

/** Commands that change nothing that the reader keeps, with their number of parameter bytes. */
const SETTINGS: Partial<Record<string, number>> = {
  'ESC -': 1,
  'ESC 2': 0,
  'ESC 3': 1,
  'ESC E': 1,
  'ESC J': 1,
  'ESC M': 1,
  'ESC t': 1,
  'GS B': 1,
  'GS H': 1,
  'GS h': 1,
  'GS w': 1,
};

/** Interprets ESC/POS as a printer does. It shares no table with the client's writer, so that it can check it. */
class PaperReader {
  private receipt?: Sheet;
  private text: number[] = [];
  private align: Alignment = 'left';
  private size = 0;
  private lineSize = 0;
  private isChineseMode = false;
  private storedQrCode?: string;

  constructor(
    private readonly reader: ByteReader,
    private readonly sheets: Sheet[],
  ) {}

  read(): void {
    const { reader } = this;
    while (!reader.atEnd) {
      if (!this.text.length && startsLabel(reader)) {
        this.sheets.push(readLabel(reader));
        this.receipt = undefined;
        continue;
      }
      const byte = reader.byte();
      const prefix = PREFIXES[byte];
      if (prefix) this.run(`${prefix} ${String.fromCharCode(reader.byte())}`);
      else if (byte === 0x0a) this.endLine();
      else if (byte !== 0x0d) this.addCharacter(byte);
    }
    if (this.text.length) this.endLine();
  }

  private run(command: string): void {
    const { reader } = this;
    switch (command) {
      case 'ESC @':
        this.receipt = undefined;
        this.align = 'left';
        this.size = 0;
        break;
      case 'ESC a':
        this.align = ALIGNMENTS[reader.byte() % 48] ?? reader.fail('Unknown alignment');
        break;
      case 'FS &':
      case 'FS .':
        this.isChineseMode = command === 'FS &';
        break;
      case 'GS !':
        this.size = reader.byte();
        break;
      case 'GS (':
        this.readQrFunction();
        break;
      case 'GS k':
        this.readBarcode();
        break;
      case 'GS v':
        this.readRaster();
        break;
      case 'GS V':
        if (reader.byte() >= 65) reader.byte();
        this.receipt = undefined;
        break;
      default:
        reader.take(SETTINGS[command] ?? reader.fail(`Unknown command ${command}`));
    }
  }

  private addCharacter(byte: number): void {
    if (byte < 0x20 || byte === 0x7f || (byte > 0x7f && !this.isChineseMode)) {
      this.reader.fail(`Unknown byte ${byte}`);
    }
    this.text.push(byte);
    if (byte > 0x7f) this.text.push(this.reader.byte());
    this.lineSize = this.size;
  }

  private endLine(): void {
    const scale = { widthScale: (this.lineSize >> 4) + 1, heightScale: (this.lineSize & 0x0f) + 1 };
    this.add({ kind: 'line', text: decodeGbk(this.text), ...scale });
    this.text = [];
    this.lineSize = 0;
  }

  private readQrFunction(): void {
    const { reader } = this;
    if (reader.peek(1) !== 'k') reader.fail('Unknown GS ( function');
    reader.byte();
    const body = reader.take(reader.word());
    const [symbol, name = 0] = body;
    if (symbol !== 49 || ![65, 67, 69, 80, 81].includes(name)) reader.fail('Unknown QR code function');
    if (name === 80) this.storedQrCode = body.subarray(3).toString('utf8');
    if (name === 81)
      this.add({ kind: 'qrcode', text: this.storedQrCode ?? reader.fail('No QR code is stored') });
  }

  private readBarcode(): void {
    const { reader } = this;
    const system = reader.byte();
    const data = (system >= 65 ? reader.take(reader.byte()) : reader.until(0)).toString('latin1');
    const isCode128 = system === 73;
    if (isCode128 && !/^\{[AB]([^{]|\{[{AB])+$/.test(data)) reader.fail('Malformed CODE128 data');
    const text = isCode128 ? data.replace(/\{(.)/g, (_, next) => (next === '{' ? '{' : '')) : data;
    this.add({ kind: 'barcode', text });
  }

  private readRaster(): void {
    const { reader } = this;
    if (reader.byte() !== 48 || reader.byte() !== 0) reader.fail('Unknown raster mode');
    const width = reader.word() * 8;
    const height = reader.word();
    const bits = reader.take((width / 8) * height);
    const dots = Uint8Array.from(
      { length: width * height },
      (_, dot) => (bits[dot >> 3]! >> (7 - (dot % 8))) & 1,
    );
    this.add({ kind: 'picture', width, height, dots });
  }

  private add(item: PaperItem): void {
    if (!this.receipt) {
      this.receipt = { items: [] };
      this.sheets.push(this.receipt);
    }
    this.receipt.items.push({ ...item, align: this.align });
  }
}

/**
 * Turns what a printer has received, ESC/POS and CPCL, into sheets. Throws at the first byte that it does not
 * understand; `sheets` then holds what was read until there.
 */
export function readPaper(bytes: Uint8Array, sheets: Sheet[] = []): Sheet[] {
  new PaperReader(new ByteReader(bytes), sheets).read();
  return sheets;
}
