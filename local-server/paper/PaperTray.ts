import { readPaper } from './readPaper';
import type { Sheet } from './sheet';

/** What one printer has printed during one connection. */
export interface Printout {
  printer: string;
  sheets: Sheet[];
  /** The characters in a line, on paper that is narrower than usual. */
  columns?: number;
  /** Why the rest of the data could not be read. */
  fault?: string;
}

interface Stream extends Pick<Printout, 'printer' | 'columns'> {
  chunks: Uint8Array[];
}

/** The bytes that sample printers have received. */
export class PaperTray {
  private readonly streams = new Map<string | symbol, Stream>();

  /** Calls with the same `link` continue one stream. Without it the bytes are a printout of their own. */
  add(printer: string, bytes: Uint8Array, { link, columns }: { link?: string; columns?: number } = {}): void {
    const key = link === undefined ? Symbol(printer) : `${printer} ${link}`;
    const stream = this.streams.get(key) ?? { printer, columns, chunks: [] };
    stream.chunks.push(bytes);
    this.streams.set(key, stream);
  }

  /** The oldest first. */
  printouts(): Printout[] {
    return [...this.streams.values()].map(({ chunks, ...stream }) => {
      const sheets: Sheet[] = [];
      try {
        return { ...stream, sheets: readPaper(Buffer.concat(chunks), sheets) };
      } catch (error) {
        return { ...stream, sheets, fault: String(error) };
      }
    });
  }
}
