import { readPaper } from './readPaper';
import type { Sheet } from './sheet';

/** What one printer has printed during one connection. */
export interface Printout {
  printer: string;
  sheets: Sheet[];
  /** Why the rest of the data could not be read. */
  fault?: string;
}

/** The bytes that sample printers have received. */
export class PaperTray {
  private readonly streams = new Map<string | symbol, { printer: string; chunks: Uint8Array[] }>();

  /** Calls with the same `link` continue one stream. Without it the bytes are a printout of their own. */
  add(printer: string, bytes: Uint8Array, link?: string): void {
    const key = link === undefined ? Symbol(printer) : `${printer} ${link}`;
    const stream = this.streams.get(key) ?? { printer, chunks: [] };
    stream.chunks.push(bytes);
    this.streams.set(key, stream);
  }

  /** The oldest first. */
  printouts(): Printout[] {
    return [...this.streams.values()].map(({ printer, chunks }) => {
      const sheets: Sheet[] = [];
      try {
        return { printer, sheets: readPaper(Buffer.concat(chunks), sheets) };
      } catch (error) {
        return { printer, sheets, fault: String(error) };
      }
    });
  }
}
