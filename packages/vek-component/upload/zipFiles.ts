/**
 * Compresses files one after another into a zip held in memory, yielding to the event loop after
 * each chunk.
 */
const PIECE = 256 * 1024;

export interface ZippedFile {
  name: string;
  content: Uint8Array;
}

/** Zips files in chunks, so that the UI stays responsive. */
export async function zipFiles(files: readonly ZippedFile[]): Promise<Uint8Array> {
  const { Zip, ZipDeflate } = await import('fflate');
  const packed: Uint8Array[] = [];
  const zip = new Zip((error, piece) => {
    if (error) throw error;
    packed.push(piece);
  });
  for (const { name, content } of files) {
    const entry = new ZipDeflate(name);
    zip.add(entry);
    let end = 0;
    // The body runs at least once, so an empty file still gets its final push. A file of 600 KiB
    // goes in as 256, 256 and 88.
    do {
      const start = end;
      end = Math.min(start + PIECE, content.length);
      entry.push(content.subarray(start, end), end === content.length);
      await new Promise((resolve) => setTimeout(resolve));
    } while (end < content.length);
  }
  zip.end();

  // `ZipDeflate` works synchronously, so all output has arrived by now.
  const whole = new Uint8Array(packed.reduce((length, piece) => length + piece.length, 0));
  let at = 0;
  for (const piece of packed) {
    whole.set(piece, at);
    at += piece.length;
  }
  return whole;
}
